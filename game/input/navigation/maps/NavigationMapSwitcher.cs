using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Decides which map has the focus: the highest one in which something can have it, and of equally high ones the latest. A map that
/// gets it back goes on where it was.
/// </summary>
public sealed class NavigationMapSwitcher(World world)
{
    readonly NavigationSaver _navigationSaver = new();

    /// <summary>The most important one first.</summary>
    readonly List<IActivatableSortingNavigation> _mapStack = new();

    /// <summary>A map got the focus.</summary>
    public event Action<IActivatableSortingNavigation>? MapActivated;

    /// <summary>The active ones, the highest first.</summary>
    public IEnumerable<IActivatableSortingNavigation> TryGetCurrentActiveMap() =>
        _mapStack.Where(static map => IsThere(map) && map.IsActive);

    static bool IsThere(IActivatableSortingNavigation map) => map.Mono.Alive();

    /// <summary>Puts a map above all others of its height, and gives the focus to the highest.</summary>
    public void TryAddActiveNavigationMap(IActivatableSortingNavigation map)
    {
        Save();
        Take(map);
        int below = _mapStack.FindIndex(other => other.NavigationOrder <= map.NavigationOrder);
        _mapStack.Insert(below < 0 ? _mapStack.Count : below, map);
        Select();
    }

    /// <summary>Puts a map below all others of its height, and leaves the focus where it is.</summary>
    public void InsertToStack(IActivatableSortingNavigation map)
    {
        Take(map);
        int above = _mapStack.FindLastIndex(other => other.NavigationOrder > map.NavigationOrder);
        _mapStack.Insert(above < 0 ? _mapStack.Count : above + 1, map);
    }

    public void TryRemoveNavigationMap(IActivatableSortingNavigation map)
    {
        Remove(map);
        Select();
    }

    void Take(IActivatableSortingNavigation map)
    {
        Remove(map);
        map.WasDestroyed += Remove;
    }

    void Remove(IActivatableSortingNavigation map)
    {
        map.WasDestroyed -= Remove;
        _mapStack.RemoveAll(other => other == map || !IsThere(other));
    }

    /// <summary>Gives the focus to the highest map that can take it.</summary>
    public bool Select()
    {
        if (_mapStack.Find(static map => IsThere(map) && map.IsValid()) is not { } winner)
        {
            InactivateAllMaps();
            return false;
        }
        SetActive(winner);
        return true;
    }

    /// <summary>Gives the focus to one map, and to those that may have it at the same time.</summary>
    /// <param name="at">
    /// Where it begins there, when that is chosen already. But from the tools beside a window one comes back to what it is for, not to what it would sell.
    /// </param>
    public void SetActive(IActivatableSortingNavigation winner, Selectable? at = null)
    {
        if (!_mapStack.Contains(winner))
            InsertToStack(winner);
        bool wasActive = winner.IsActive;
        int order = winner.NavigationOrder;
        bool Goes(IActivatableSortingNavigation map) =>
            map == winner || (map.NavigationOrder == order && map.IsParallelActivateMode) || map.CanActivateWithOrder(order);
        bool comesFromTools = false;
        foreach (var map in _mapStack.Where(map => map.IsActive && !Goes(map)).ToArray())
        {
            comesFromTools |= map is NavigationMap { YieldsFocus: true };
            if (map is NavigationMap left)
                _navigationSaver.SetSavedData(left);
            map.SetNotActive();
        }
        if (comesFromTools && at is TileButton { Spends: true })
            at = null;
        foreach (var map in _mapStack.Where(Goes).OrderBy(map => map != winner).ToArray())
            if (map is NavigationMap { IsActive: false } chosen && map == winner && at != null)
                chosen.SetActive(at);
            else if (!map.IsActive)
            {
                map.SetActive();
                if (map is NavigationMap back && !comesFromTools)
                    _navigationSaver.TryToReloadPreviousNavigationMapState(back);
            }
        if (!wasActive)
            MapActivated.Raise(world, winner);
    }

    public void InactivateAllMaps()
    {
        // A window that is about to go can't be asked later.
        Save();
        foreach (var map in _mapStack.ToArray())
            map.SetNotActive();
    }

    public void ResetSavedData(NavigationMap map) => _navigationSaver.ResetSavedData(map);

    void Save()
    {
        foreach (var map in _mapStack.OfType<NavigationMap>())
            _navigationSaver.SetSavedData(map);
    }

    public void Dispose()
    {
        InactivateAllMaps();
        foreach (var map in _mapStack.ToArray())
            Remove(map);
    }
}
