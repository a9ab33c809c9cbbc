using Mercavia.Engine;

namespace Mercavia;

/// <summary>Finds names for cells that a map maker lays.</summary>
public static class CellNameUtil
{
    const int Hotel = 4;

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
        // Each wonder has a name of its own, wherever it stands.
        if (type == CellType.Obelisk && cells.Count > 0)
            return cells.MinBy(cell => Math.Abs(cell.CellData.CellId - cellId))!.CellNameLocalizationKey;
        string name = skin.ToString().ToLowerInvariant();
        return (type, skin) == (CellType.Resort, CellSkin.Fantasy) ? "editor_cell_name_fantasy_camp_default"
            : type == CellType.City ? $"editor_cell_name_{name}_city_default"
            : cells.Count == 0 ? "editor_cell_name_default"
            : type.IsBuilding() ? $"editor_cell_name_{name}_resort_default"
            : cells[cells.Count / 2].CellNameLocalizationKey;
    }

    /// <summary>What a level of a city or room is called, wherever somebody reads of it.</summary>
    public static LocaleKey GetLevelNameKey(CellData cell, int level) =>
        cell.CellType == CellType.AliceRoom ? $"room_txt_info_level{level}"
        : level == Hotel && cell.CellSkin != CellSkin.Classic ? $"city_txt_info_house{level}_{cell.CellSkin}".ToLowerInvariant()
        : $"city_txt_info_house{level}";
}
