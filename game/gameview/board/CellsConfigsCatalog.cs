using Mercavia.Engine;

namespace Mercavia;

/// <summary>Tells how cells are made and dressed on each board. On a board that isn't there nothing is: null, with a line in the log.</summary>
public interface ICellViewCompositeProvider
{
    /// <summary>Template of a kind of cell.</summary>
    string? GetSpecialCellViewName(CellType type, CellSkin skin);

    /// <summary>Name of a cell's picture.</summary>
    string? GetBasicCellSkinName(CellType type, CellSuit suit, CellSkin skin);

    /// <summary>How windows show the cells that nobody can buy.</summary>
    SpecialCellsSkinsConfig? GetSpecialCellsSkinsConfig(CellSkin skin);

    /// <summary>Which windows show and sell cells.</summary>
    IWindowViewsConfig? GetWindowViewsConfig(CellSkin skin);
}

public sealed class CellsConfigsCatalog : Asset, ICellViewCompositeProvider
{
    /// <summary>All about the cells of one board.</summary>
    sealed class CellsCompositeConfig
    {
        readonly CellsConfig _cellsConfig = new();
        readonly CellSkinConfig _cellSkinConfig = new();
        readonly SpecialCellsSkinsConfig _specialCellsSkinsConfig = new();
        readonly WindowViewsConfig _windowViewsConfig = new();

        public CellsConfig CellsConfig => _cellsConfig;

        public CellSkinConfig CellSkinConfig => _cellSkinConfig;

        public SpecialCellsSkinsConfig SpecialCellsSkinsConfig => _specialCellsSkinsConfig;

        public WindowViewsConfig WindowViewsConfig => _windowViewsConfig;
    }

    readonly Dictionary<CellSkin, CellsCompositeConfig> _cellsConfigs = [];

    public string? GetSpecialCellViewName(CellType type, CellSkin skin) => Of(skin)?.CellsConfig.GetCellViewName(type);

    public string? GetBasicCellSkinName(CellType type, CellSuit suit, CellSkin skin) => Of(skin)?.CellSkinConfig.GetSkinName(type, suit);

    public SpecialCellsSkinsConfig? GetSpecialCellsSkinsConfig(CellSkin skin) => Of(skin)?.SpecialCellsSkinsConfig;

    public IWindowViewsConfig? GetWindowViewsConfig(CellSkin skin) => Of(skin)?.WindowViewsConfig;

    CellsCompositeConfig? Of(CellSkin skin)
    {
        if (_cellsConfigs.TryGetValue(skin, out var config))
            return config;
        World.Current?.Log.Error($"Cells configs catalog doesn't contain config for skin {skin}");
        return null;
    }
}
