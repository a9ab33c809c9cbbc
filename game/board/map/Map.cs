namespace Mercavia;

/// <summary>The cells of a match, each with its place as its id.</summary>
public sealed class Map
{
    readonly Cell[] _cells;

    /// <param name="config">One without fault.</param>
    public Map(MapConfig config)
    {
        MapConfig = config;
        _cells =
        [
            .. config.AllCells.Select(raw => new Cell(
                raw.CellData,
                raw.CellNameLocalizationKey,
                config.GetRawCellsDataByCondition(other => other.CellData.CellType == raw.CellData.CellType).Count
            )),
        ];
        PathFinder = new MapPathFinder(_cells);
        foreach (var cell in _cells)
            cell.AddBonuses(this);
    }

    public MapConfig MapConfig { get; }

    public MapPathFinder PathFinder { get; }

    /// <summary>In the order of the map, which every choice among cells keeps.</summary>
    public IReadOnlyList<Cell> GetAllCells() => _cells;

    /// <summary>Null for an id that isn't there, -1 among them.</summary>
    public Cell? GetCellById(int id) => id >= 0 && id < _cells.Length ? _cells[id] : null;

    /// <summary>The first cell of a type; null without one.</summary>
    public Cell? GetCell(CellType type) => Array.Find(_cells, cell => cell.CellData.CellType == type);

    public Cell? GetCell(Func<Cell, bool> condition) => _cells.FirstOrDefault(condition);

    /// <summary>What a visitor would pay on a cell with light, were it somebody's and built up to a level.</summary>
    /// <param name="owner">Null for nobody's.</param>
    public double GetRentAt(Cell cell, int level, Player? owner) =>
        cell.GetRentAt(
            level,
            owner,
            hasMonopoly: owner != null
                && cell.IsMonopolizableCell()
                && _cells.All(other => other == cell || other.CellData.SuitId != cell.CellData.SuitId || other.Team == owner.Team)
        );

    public IReadOnlyList<Cell> GetCellsByCondition(Func<Cell, bool> condition) => [.. _cells.Where(condition)];
}
