using Mercavia.Engine;

namespace Mercavia;

/// <summary>How cells are made and dressed, theme by theme.</summary>
public sealed class CellsCatalog : Asset
{
    readonly Dictionary<CellSkin, CellsConfig> _skins = new();

    /// <summary>Null, with a line in the log, for a theme that isn't there.</summary>
    public CellsConfig? Of(CellSkin skin)
    {
        if (_skins.TryGetValue(skin, out var config))
            return config;
        World.Current?.Log.Error($"Cells configs catalog doesn't contain config for skin {skin}");
        return null;
    }
}

/// <summary>The cells of one theme.</summary>
public sealed class CellsConfig
{
    readonly string _cell = "", _pictures = "";
    readonly Dictionary<CellType, string> _cellsByType = new();
    readonly Dictionary<CellType, string> _picturesByType = new();
    readonly Dictionary<CellSuit, string> _picturesBySuit = new();
    readonly WindowViewsConfig _windowViews = new();

    /// <summary>How windows show the cells that nobody can buy.</summary>
    public SpecialCellsSkinsConfig SpecialCells { get; private set; } = new();

    /// <summary>Which windows show and sell cells.</summary>
    public IWindowViewsConfig WindowViews => _windowViews;

    /// <summary>Template of a kind of cell.</summary>
    public string GetCellViewName(CellType type) => _cellsByType.GetValueOrDefault(type, _cell);

    /// <summary>Name of a cell's picture: that of its type, where the type has one, else that of its suit. Null for neither.</summary>
    public string? GetSkinName(CellType type, CellSuit suit) =>
        (_picturesByType.GetValueOrDefault(type) ?? _picturesBySuit.GetValueOrDefault(suit)) is { } name ? _pictures + name : null;
}
