namespace Mercavia;

/// <summary>Gives the focus to a map.</summary>
[LinkAction(NavigationLink.ActionType.SwitchToNavigationMap)]
public sealed class SwitchToNavmapAction(NavigationMap next) : NavigationAction
{
    public override void Do() => next.SwitchToNavigationMap(next);
}

/// <summary>Gives the focus to the nearest map in a direction.</summary>
/// <param name="from">By itself the owner's map.</param>
/// <param name="fromElementInHierarchy">Counts from the item of a menu instead of the whole menu.</param>
[LinkAction(NavigationLink.ActionType.SwitchToRootNavmapInDirection)]
public sealed class SwitchToRootNavmapInDirection(NavigationMap? from, Direction direction, bool fromElementInHierarchy) : NavigationAction
{
    public override void Do()
    {
        if ((from ?? ActivityIndicator.GetNavMap()) is { IsActive: true } map)
            map.TrySwitchToOther(direction, fromElementInHierarchy);
    }
}

/// <summary>Gives the focus to the first element of a group that can take it.</summary>
[LinkAction(NavigationLink.ActionType.SwitchToNavigationGroup)]
public sealed class SwitchToNavigationGroup(NavigationGroup next, bool deactivateCurrentActive = true) : NavigationAction
{
    public override void Do()
    {
        if (!ActivityIndicator.IsActive || next.GetValid() is not { } element)
            return;
        // First, for both may stand in the same menu.
        if (deactivateCurrentActive)
            ActivityIndicator.SetNotActive();
        element.SetActive();
    }
}

/// <summary>Has the first link of a kind done that an element or its menu has.</summary>
[LinkAction(NavigationLink.ActionType.FindAndPerformFirstValidLink)]
public sealed class FindAndPerformFirstValidLinkAction(NavigationElement element, NavigationLink.ActionType actionType) : NavigationAction
{
    public override void Do() => element.FindAndPerformFirstValidLink(actionType);
}

/// <summary>Lets an element look as if it had the focus.</summary>
[LinkAction(NavigationLink.ActionType.Selection)]
public sealed class SelectionAction(NavigationElement element) : NavigationAction
{
    public override void Do() => element.SetSelected(true);
}

/// <summary>Goes to the main menu.</summary>
[LinkAction(NavigationLink.ActionType.GetHome)]
public sealed class GetHomeAction(NavigationMap currentMap) : NavigationAction
{
    public override void Do()
    {
        if (currentMap.Object.ActiveInHierarchy)
            currentMap.NavigateHome();
    }
}

/// <summary>Goes to the player's profile.</summary>
[LinkAction(NavigationLink.ActionType.GetPlayerProfileWindow)]
public sealed class GetPlayerProfileWindowAction(NavigationMap currentMap) : NavigationAction
{
    public override void Do() => currentMap.NavigatePlayerProfile();
}
