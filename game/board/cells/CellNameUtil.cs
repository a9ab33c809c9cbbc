using Mercavia.Engine;

namespace Mercavia;

/// <summary>Finds names for cells that a map maker lays.</summary>
public static class CellNameUtil
{
    /// <summary>
    /// What the theme's own board calls such a cell: the one at the same place, if it's of this type, else any. Cities and resorts that
    /// aren't there have a name for all.
    /// </summary>
    public static LocaleKey GetCellLocalizedNameKey(CellType type, CellSkin skin, int cellId)
    {
        var board = World.Current!.Assets.Load<MapConfig>(skin + "Map")!;
        var cells = board.GetRawCellsDataByCondition(cell => cell.CellData.CellType == type);
        if (cells.FirstOrDefault(cell => cell.CellData.CellId == cellId) is { } there)
            return there.CellNameLocalizationKey;
        string name = skin.ToString().ToLowerInvariant();
        return type == CellType.City ? $"editor_cell_name_{name}_city_default"
            : cells.Count == 0 && (type, skin) != (CellType.Resort, CellSkin.Fantasy) ? "editor_cell_name_default"
            : type.IsBuilding() ? $"editor_cell_name_{name}_resort_default"
            : cells[cells.Count / 2].CellNameLocalizationKey;
    }
}
