using Mercavia.Engine;

namespace Mercavia;

/// <summary>Opens the list of a drop-down, where the chosen option gets the focus, or closes it, which gives the focus back.</summary>
[LinkAction(NavigationLink.ActionType.DropdownSelection)]
public sealed class DropdownSelectionAction(
    Dropdown dropdown,
    DropdownSelectionAction.DropdownActionType actionType = DropdownSelectionAction.DropdownActionType.Open
) : NavigationAction
{
    public enum DropdownActionType
    {
        Open = 0,
        Close = 1,
    }

    public override void Do()
    {
        if (actionType == DropdownActionType.Open)
            dropdown.Show();
        else
            dropdown.Hide();
    }
}
