namespace Mercavia;

/// <summary>Finds the cells that a pawn enters on its way, the one where it ends last.</summary>
/// <param name="cells">Each at the place of its id.</param>
public sealed class MapPathFinder(IReadOnlyList<Cell> cells)
{
    // For each target how far every cell is from it, worked out when somebody first goes there.
    readonly int[]?[] _distances = new int[cells.Count][];

    /// <summary>The shortest way; null when there is none.</summary>
    public IReadOnlyList<Cell>? GetPath(int from, int to)
    {
        int[] distances = _distances[to] ??= GetDistancesTo(to);
        if (distances[from] < 0)
            return null;
        var path = new List<Cell>();
        while (from != to)
        {
            from = cells[from].CellData.NextCellsArray.First(next => distances[next] == distances[from] - 1);
            path.Add(cells[from]);
        }
        return path;
    }

    /// <summary>The way of a throw of the dice, which turns off nowhere.</summary>
    public IReadOnlyList<Cell> GetPathByOffset(int from, int steps)
    {
        var path = new List<Cell>();
        for (int i = 0; i < steps; i++)
        {
            from = cells[from].CellData.NextCellsArray[0];
            path.Add(cells[from]);
        }
        return path;
    }

    // -1 where the target can't be reached from.
    int[] GetDistancesTo(int target)
    {
        int[] distances = new int[cells.Count];
        Array.Fill(distances, -1);
        distances[target] = 0;
        var reached = new Queue<int>([target]);
        while (reached.TryDequeue(out int cell))
            for (int before = 0; before < cells.Count; before++)
                if (distances[before] < 0 && cells[before].CellData.NextCellsArray.Contains(cell))
                {
                    distances[before] = distances[cell] + 1;
                    reached.Enqueue(before);
                }
        return distances;
    }
}
