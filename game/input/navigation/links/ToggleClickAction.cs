/*
 * Flips a toggle, but only while ActivityIndicator is active and the toggle is enabled and
 * interactable; otherwise nothing changes.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Turns a switch over.</summary>
[LinkAction(NavigationLink.ActionType.ToggleClick)]
public sealed class ToggleClickAction(Toggle toggle) : NavigationAction
{
    public override void Do()
    {
        if (ActivityIndicator.IsActive && toggle is { CanInteract: true, ActiveAndEnabled: true })
            toggle.IsOn = !toggle.IsOn;
    }
}
