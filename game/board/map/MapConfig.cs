using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A board: its cells in order, each with its place as its id. Maps also come from other players, so ask for <see cref="FindFault"/>
/// before you play on one.
/// </summary>
public sealed class MapConfig : Asset
{
    const int MaxCells = 200;
    const int MaxLevels = 20;

    // All levels together stay within an int.
    const int MaxPrice = 100_000_000;

    RawCellData[] _cellsArray = [];

    public MapConfig() { }

    public MapConfig(IEnumerable<RawCellData> cells) => _cellsArray = [.. cells];

    public IReadOnlyList<RawCellData> AllCells => _cellsArray;

    public int CellsCount => _cellsArray.Length;

    /// <summary>Null, with a line in the log, for a place that the map doesn't have.</summary>
    public RawCellData? GetRawCellData(int index)
    {
        if (index >= 0 && index < CellsCount)
            return _cellsArray[index];
        World.Current?.Log.Error($"Requesting raw cell data index {index} is out of cellsArray range (length: {CellsCount})");
        return null;
    }

    /// <inheritdoc cref="GetRawCellData"/>
    public CellData? GetCellData(int index) => GetRawCellData(index)?.CellData;

    /// <summary>The name that a cell goes by; empty for a place that the map doesn't have.</summary>
    public LocaleKey GetCellNameLocalizationKey(int cellId) => GetRawCellData(cellId)?.CellNameLocalizationKey ?? LocaleKey.Empty;

    public IReadOnlyList<RawCellData> GetRawCellsDataByCondition(Func<RawCellData, bool> condition) => [.. _cellsArray.Where(condition)];

    public MapConfig CreateCopy() => new(_cellsArray.Select(cell => new RawCellData(cell.CellData.Copy(), cell.MetaPosition)));

    /// <summary>What makes this map unplayable, for the log; null when nothing does.</summary>
    public string? FindFault()
    {
        if (CellsCount is 0 or > MaxCells)
            return $"A map has 1 to {MaxCells} cells, not {CellsCount}.";
        for (int i = 0; i < CellsCount; i++)
            if (FindFault(_cellsArray[i]?.CellData, i) is { } fault)
                return $"Cell {i}: {fault}";
        return null;
    }

    string? FindFault(CellData? cell, int place)
    {
        if (cell == null)
            return "nothing is there.";
        if (cell.CellId != place)
            return $"its id is {cell.CellId}.";
        if (!Enum.IsDefined(cell.CellType))
            return $"there is no cell type {(int)cell.CellType}.";
        if (cell.NextCellsArray.Count == 0 || cell.NextCellsArray.Any(next => next < 0 || next >= CellsCount))
            return "it leads nowhere.";
        if (cell.LevelSettingsArray.Count > MaxLevels || cell.CellType.IsBuilding() && cell.LevelSettingsArray.Count == 0)
            return $"it has {cell.LevelSettingsArray.Count} building levels.";
        if (cell.LevelSettingsArray.Any(level => level.Price is < 0 or > MaxPrice || level.Rent is not (>= 0 and <= MaxPrice)))
            return "a price or rent is out of range.";
        if (cell.RepurchaseMultiplier is not (>= 0 and <= 100) || cell.RentControlBonusMultiplier is not (>= 0 and <= 100))
            return "a multiplier is out of range.";
        if (cell.TaxSettings.TaxAmount is not (>= 0 and <= 1) || cell.TournamentSettings.TournamentBonus is not (>= 0 and <= 100))
            return "a tax or bonus is out of range.";
        if (cell.TrapSettings.TrapDuration is < 0 or > 100)
            return "it holds players for too long.";
        return null;
    }
}
