namespace Mercavia;

/// <summary>Remembers where the focus was in each window, by the window's name.</summary>
public sealed class NavigationSaver
{
    readonly Dictionary<string, NavigationMap.SavedData> _savedDatas = new();

    /// <summary>Only a map that has the focus can tell.</summary>
    public void SetSavedData(NavigationMap map)
    {
        if (map.IsActive && map.GetSaveData() is { SelectedInHierarchy.Count: > 0 } data)
            _savedDatas[map.Object.Name] = data;
    }

    public void ResetSavedData(NavigationMap map) => _savedDatas.Remove(map.Object.Name);

    public bool TryToReloadPreviousNavigationMapState(NavigationMap map) =>
        _savedDatas.TryGetValue(map.Object.Name, out var data)
        // It may be asked for again.
        && map.TryToApplySavedData(data with { SelectedInHierarchy = new(data.SelectedInHierarchy) });
}
