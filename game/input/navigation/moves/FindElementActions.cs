using Mercavia.Engine;

namespace Mercavia;

/// <summary>Moves the focus to an element that is found when it is needed, in any map.</summary>
/// <param name="mapName">Empty for the owner's own map.</param>
public abstract class FindElementAction(string mapName) : NavigationAction
{
    protected NavigationMap? FindMap()
    {
        var own = ActivityIndicator.GetNavMap();
        if (mapName.Length == 0)
            return own;
        if (own?.SwitchToNavigationMap(mapName, out var found) == true)
            return found;
        Log.Error($"{GetType().Name} from {ActivityIndicator.Mono.Object} has incorrent _mapName");
        return null;
    }
}

/// <summary>Finds it by the names of its map and of its object.</summary>
/// <param name="elementName">Empty to change the map only.</param>
/// <param name="tryToClickButton">Then clicks the button of the map's first element that answers.</param>
[LinkAction(NavigationLink.ActionType.FindByName)]
public sealed class FindByNameAction(
    string mapName,
    string elementName,
    bool forbidSwitchNonInteractable = false,
    bool tryToClickButton = false
) : FindElementAction(mapName)
{
    public override void Do()
    {
        if (FindMap() is not { } map || elementName.Length == 0)
            return;
        if (!map.TrySwitchToElement(elementName, forbidSwitchNonInteractable))
            Log.Error($"FindByNameAction from {ActivityIndicator.Mono.Object} has incorrent _elementName");
        else if (tryToClickButton)
            map.GetFirstValidAndInteractableElement()?.Get<Button>()?.Clicked.Raise();
    }
}

/// <summary>Finds it by its place in the map, and on through the menus.</summary>
[LinkAction(NavigationLink.ActionType.FindByHierarchyIndices)]
public sealed class FindByHierarchyIndices(string mapName, int[] hierarchyIndices, bool forbidSwitchNonInteractable = false)
    : FindElementAction(mapName)
{
    public override void Do()
    {
        if (FindMap() is { } map && hierarchyIndices.Length > 0)
            map.TrySwitchToElement(forbidSwitchNonInteractable, hierarchyIndices);
    }
}
