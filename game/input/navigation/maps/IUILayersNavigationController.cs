namespace Mercavia;

/// <summary>
/// Sees to it that gamepads and keys always have the focus somewhere: in the window that opened last, back on the button that opened it when
/// it closes, on what lies nearest when a control vanishes.
/// </summary>
public interface IUILayersNavigationController
{
    /// <summary>A map got the focus.</summary>
    event Action<IActivatableSortingNavigation>? MapActivated;

    /// <summary>Makes a map known by its name.</summary>
    void AddMap(NavigationMap map);

    void RemoveMap(NavigationMap map);

    /// <summary>The next window of that name begins anew.</summary>
    void ResetMapSavedData(NavigationMap map);

    /// <summary>Looks for a place for the focus until there is one.</summary>
    void StartToTrackAvaliableNavigationMaps();

    /// <summary>Gives the focus to the nearest map in a direction.</summary>
    /// <param name="from">An element or a map.</param>
    /// <param name="activateClosest">Begins there with what lies nearest.</param>
    bool MoveToOtherNavMap(IActivatableNavigation from, Direction direction, bool activateClosest);

    /// <summary>Gives the focus to the map of that name.</summary>
    bool SwitchNavigationMap(string mapName, out NavigationMap? map);

    /// <summary>False while nobody uses a pad.</summary>
    bool SwitchNavigationMap(IActivatableSortingNavigation map);

    /// <summary>Keeps the focus away from a map until it is switched to again.</summary>
    void RemoveNavigationMap(IActivatableSortingNavigation map);

    /// <summary>Allows or forbids <see cref="NavigateHome"/>.</summary>
    void SetCanBackHomeState(bool state);

    /// <summary>Gives the focus to the highest map that can take it.</summary>
    bool RefreshMapsSelection();

    /// <summary>Takes the focus from the windows to the board, until a control gets it again. False without a board.</summary>
    bool GoToBoard();

    void NavigateHome();

    void NavigatePlayerProfile();
}
