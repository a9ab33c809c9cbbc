namespace Mercavia;

/// <summary>A toggle that hides or shows one style of a collection.</summary>
public interface IFilterData
{
    LocaleKey NameKey { get; }

    string IconOff { get; }

    string IconOn { get; }

    bool IsCurrentlyOn { get; }

    string SkinId { get; }
}

/// <summary>The toggles of one collection window.</summary>
public interface IFiltersProvider
{
    IFilterData[] FiltersDataArray { get; }

    /// <summary>Lasts until the window closes, unless it is saved.</summary>
    void UpdateFilter(string skinId, bool isOn);

    void SaveFilterSettings();
}

/// <summary>Has a toggle for each style of a set.</summary>
public sealed class FiltersProvider<T> : IFiltersProvider
{
    readonly Action<Dictionary<string, bool>>? _onSave;
    readonly FilterData[] _filtersArray;

    /// <param name="settings">What was saved, by style; null when nothing was. A style that isn't named shows.</param>
    public FiltersProvider(
        ISetProvider<T> setProvider,
        IReadOnlyDictionary<string, bool>? settings,
        Action<Dictionary<string, bool>>? onSave
    )
    {
        _onSave = onSave;
        _filtersArray =
        [
            .. setProvider.Skins.Select(skin => new FilterData(setProvider.GetSetDefinition(skin)!)
            {
                IsCurrentlyOn = settings == null || !settings.TryGetValue(skin, out bool isOn) || isOn,
            }),
        ];
        FiltersDataArray = [.. _filtersArray];
    }

    public IFilterData[] FiltersDataArray { get; }

    public void UpdateFilter(string skinId, bool isOn)
    {
        if (Array.Find(_filtersArray, filter => filter.SkinId == skinId) is { } filter)
            filter.IsCurrentlyOn = isOn;
    }

    public void SaveFilterSettings() =>
        _onSave?.Invoke(_filtersArray.ToDictionary(filter => filter.SkinId, filter => filter.IsCurrentlyOn));

    sealed class FilterData(IDefinitionsSet definitionsSet) : IFilterData
    {
        public LocaleKey NameKey => definitionsSet.KeySet;

        public string IconOff => definitionsSet.IconOff;

        public string IconOn => definitionsSet.IconOn;

        public bool IsCurrentlyOn { get; set; }

        public string SkinId => definitionsSet.SkinId;
    }
}
