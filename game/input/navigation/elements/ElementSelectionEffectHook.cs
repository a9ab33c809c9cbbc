/*
 * Switches a set of outlines on and off with the focus of one element. OnStart subscribes and also
 * shows the present state, which covers an element that got the focus earlier.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Draws lines round things while an element has the focus.</summary>
public sealed class ElementSelectionEffectHook : Component
{
    public required NavigationElement Element { get; init; }

    public required IReadOnlyList<MercaviaOutline> SelectionEffects { get; init; }

    protected override void OnStart()
    {
        Element.ActivityChanged += Show;
        Show(Element.IsActive);
    }

    protected override void OnDestroy() => Element.ActivityChanged -= Show;

    /// <summary>For good.</summary>
    public void TurnSelectionOff()
    {
        // Unsubscribed first, so that later focus can't bring the outlines back; the second
        // removal in OnDestroy then does nothing.
        Element.ActivityChanged -= Show;
        Show(false);
        Enabled = false;
    }

    void Show(bool isActive)
    {
        foreach (var effect in SelectionEffects)
            effect.Enabled = isActive;
    }
}
