namespace Mercavia;

/// <summary>The cells of a match, each with its place as its id.</summary>
public sealed class Map
{
    readonly Cell[] _cells;
    readonly int[]?[] _distances;

    /// <param name="config">One without fault.</param>
    public Map(MapConfig config)
    {
        MapConfig = config;
        _cells =
        [
            .. config.AllCells.Select(raw => new Cell(
                raw.CellData,
                raw.CellNameLocalizationKey,
                config.AllCells.Count(other => other.CellData.CellType == raw.CellData.CellType)
            )),
        ];
        _distances = new int[_cells.Length][];
        foreach (var cell in _cells)
            cell.AddBonuses(this);
    }

    public MapConfig MapConfig { get; }

    /// <summary>In the order of the map, which every choice among cells keeps.</summary>
    public IReadOnlyList<Cell> GetAllCells() => _cells;

    /// <summary>Null for an id that isn't there, -1 among them.</summary>
    public Cell? GetCellById(int id) => id >= 0 && id < _cells.Length ? _cells[id] : null;

    /// <summary>The first cell of a type; null without one.</summary>
    public Cell? GetCell(CellType type) => Array.Find(_cells, cell => cell.CellData.CellType == type);

    public Cell? GetCell(Func<Cell, bool> condition) => _cells.FirstOrDefault(condition);

    public IReadOnlyList<Cell> GetCellsByCondition(Func<Cell, bool> condition) => [.. _cells.Where(condition)];

    /// <summary>The cells that a pawn enters on the shortest way, the target last. Null when there is no way.</summary>
    public IReadOnlyList<Cell>? GetPath(int from, int to)
    {
        int[] distances = _distances[to] ??= GetDistancesTo(to);
        if (distances[from] < 0)
            return null;
        var path = new List<Cell>();
        while (from != to)
        {
            from = _cells[from].CellData.NextCellsArray.First(next => distances[next] == distances[from] - 1);
            path.Add(_cells[from]);
        }
        return path;
    }

    /// <summary>The cells that a pawn enters by a throw of the dice.</summary>
    public IReadOnlyList<Cell> GetPathByOffset(int from, int steps)
    {
        var path = new List<Cell>();
        for (int i = 0; i < steps; i++)
        {
            from = _cells[from].CellData.NextCellsArray[0];
            path.Add(_cells[from]);
        }
        return path;
    }

    // -1 where the target can't be reached from.
    int[] GetDistancesTo(int target)
    {
        int[] distances = new int[_cells.Length];
        Array.Fill(distances, -1);
        distances[target] = 0;
        var reached = new Queue<int>([target]);
        while (reached.TryDequeue(out int cell))
            for (int before = 0; before < _cells.Length; before++)
                if (distances[before] < 0 && _cells[before].CellData.NextCellsArray.Contains(cell))
                {
                    distances[before] = distances[cell] + 1;
                    reached.Enqueue(before);
                }
        return distances;
    }
}
