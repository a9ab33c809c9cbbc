namespace Mercavia;

/// <summary>How bots choose a cell. Among equal ones the first counts as the highest and the last as the lowest.</summary>
public static class CellSelector
{
    /// <summary>Null when there are none.</summary>
    public static Cell? GetCellWithMaxValue(IEnumerable<Cell> cells, Func<Cell, double> score) => cells.MaxBy(score);

    /// <summary>Null when there are none.</summary>
    public static Cell? GetCellWithMinValue(IEnumerable<Cell> cells, Func<Cell, double> score) => cells.Reverse().MinBy(score);
}
