using Mercavia.Engine;

namespace Mercavia;

/// <summary>How a window shows a cell that nobody can buy.</summary>
/// <param name="GroundSpriteName">What the picture stands on.</param>
public sealed record SpecialCellSkinData(CellType CellType, string SpriteName, string GroundSpriteName, string DescriptionLocaleKey);

/// <summary>The special cells of a board as windows show them. A kind that the board doesn't have gives null.</summary>
public sealed class SpecialCellsSkinsConfig : Asset
{
    readonly List<SpecialCellSkinData> _data = [];

    public SpecialCellSkinData? GetData(CellType cellType) => _data.Find(data => data.CellType == cellType);

    public string? GetSpriteName(CellType cellType) => GetData(cellType)?.SpriteName;

    public string? GetGroundSprite(CellType cellType) => GetData(cellType)?.GroundSpriteName;

    public string? GetDescriptionLocaleKey(CellType cellType) => GetData(cellType)?.DescriptionLocaleKey;
}
