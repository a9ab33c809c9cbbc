using Mercavia.Engine;

namespace Mercavia;

/// <summary>Leads a beginner through his first purchase: first a level, then the button that buys. Nothing else answers.</summary>
public sealed class WindowBuyCityTutorialMode : Component
{
    public required IReadOnlyList<Selectable> Levels { get; init; }

    public required Selectable BuyButton { get; init; }

    public required Selectable CloseButton { get; init; }

    /// <summary>Only the first level can be chosen.</summary>
    public void ActivateModeTutorialStep1()
    {
        CloseButton.Object.Active = false;
        BuyButton.Interactable = false;
        for (int i = 0; i < Levels.Count; i++)
            Levels[i].TakesFocus = i == 0;
    }

    /// <summary>Only buying is left.</summary>
    public void ActivateModeTutorialStep2()
    {
        foreach (var level in Levels)
            level.Interactable = false;
        BuyButton.Interactable = true;
    }
}
