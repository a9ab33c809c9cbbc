/*
 * Selects the given control, then switches the tabs container onward, and logs an error on every
 * use.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Goes on to the next of the older tabs.</summary>
[LinkAction(NavigationLink.ActionType.SwitchTab)]
public sealed class SwitchTabAction(UITabsContainerLegacy tabsContainer, Selectable selectableObject) : NavigationAction
{
    public override void Do()
    {
        // Emptied first, so that the control is chosen anew even if it was already current.
        World.Selection.Select(null);
        World.Selection.Select(selectableObject.Object);
        tabsContainer.SwitchNext();
        Log.Error(
            $"Using obsolete action, use Move and ButtonClick instead. (Container {tabsContainer.Object} -> {selectableObject.Object})"
        );
    }
}
