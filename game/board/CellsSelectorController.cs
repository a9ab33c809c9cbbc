namespace Mercavia;

/// <summary>How many cells may be tapped.</summary>
public enum TypeOfSelectCellsStrategy
{
    Undefined = 0,

    /// <summary>Nobody asks; a tap shows what a cell is.</summary>
    Default = 1,

    Single = 2,
    Multiple = 3,
}

/// <summary>The switch between the view, where cells are tapped, and whoever asks for them at the moment.</summary>
public sealed class CellsSelectorController(Map map, BoardManagerEvents events)
{
    Action<IReadOnlyList<int>>? _onSelected;

    /// <summary>How many cells may be tapped from now on, and which.</summary>
    public event Action<TypeOfSelectCellsStrategy, IReadOnlyList<int>>? StrategyChanged;

    /// <summary>Cells were tapped while nobody asked.</summary>
    public event Action<IReadOnlyList<int>>? DefaultSelected;

    /// <summary>Lets cells be tapped and greys out the others.</summary>
    /// <param name="onSelected">Called for every tap until the next strategy.</param>
    public void SelectStrategy(TypeOfSelectCellsStrategy type, IReadOnlyList<int> cellIds, Action<IReadOnlyList<int>> onSelected)
    {
        events.SetBlackOrWhiteCells(cellIds, false);
        events.SetBlackOrWhiteCells(Ids(cell => !cellIds.Contains(cell.Id)), true);
        _onSelected = onSelected;
        StrategyChanged?.Invoke(type, cellIds);
    }

    /// <summary>Nobody asks any more. Only cells without light stay grey.</summary>
    public void ResetStrategy()
    {
        events.SetBlackOrWhiteCells(Ids(cell => cell.BlackoutDuration > 0), true);
        events.SetBlackOrWhiteCells(Ids(cell => cell.BlackoutDuration <= 0), false);
        _onSelected = null;
        StrategyChanged?.Invoke(TypeOfSelectCellsStrategy.Default, Ids(_ => true));
    }

    /// <summary>The view tells what was tapped.</summary>
    public void SetSelectedCells(IReadOnlyList<int> cellIds) => (_onSelected ?? DefaultSelected)?.Invoke(cellIds);

    int[] Ids(Func<Cell, bool> condition) => [.. map.Cells.Where(condition).Select(cell => cell.Id)];
}
