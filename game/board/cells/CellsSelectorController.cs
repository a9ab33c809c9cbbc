namespace Mercavia;

/// <summary>How many cells may be tapped.</summary>
public enum TypeOfSelectCellsStrategy
{
    /// <summary>None, and nobody hears of taps.</summary>
    Undefined = 0,

    /// <summary>Nobody asks; a tap shows what a cell is.</summary>
    Default = 1,

    Single = 2,
    Multiple = 3,
}

/// <summary>The switch between the view, where cells are tapped, and whoever asks for them at the moment.</summary>
public sealed class CellsSelectorController
{
    readonly Map _map;
    readonly BoardManagerEvents _events;
    Action<IReadOnlyList<int>>? _onSelected;

    public CellsSelectorController(Map map, BoardManagerEvents events)
    {
        (_map, _events) = (map, events);
        _onSelected = DefaultNotifier.Notify;
    }

    /// <summary>How many cells may be tapped from now on, and which.</summary>
    public event Action<TypeOfSelectCellsStrategy, IReadOnlyList<int>>? StrategyChanged;

    /// <summary>Tells of cells that were tapped while nobody asked.</summary>
    public Notifier<IReadOnlyList<int>> DefaultNotifier { get; } = new();

    /// <summary>Lets cells be tapped.</summary>
    /// <param name="onSelected">Called for every tap until the next strategy.</param>
    /// <param name="highlightGivenCells">Greys out all others.</param>
    public void SelectStrategy(
        TypeOfSelectCellsStrategy type,
        IReadOnlyList<int> cellIds,
        Action<IReadOnlyList<int>>? onSelected,
        bool highlightGivenCells = true
    )
    {
        if (highlightGivenCells)
        {
            _events.SetBlackOrWhiteCells(cellIds, false);
            _events.SetBlackOrWhiteCells(Ids(cell => !cellIds.Contains(cell.Id)), true);
        }
        _onSelected = onSelected;
        StrategyChanged?.Invoke(type, cellIds);
    }

    /// <summary>Nobody asks any more. Only cells without light stay grey.</summary>
    public void ResetStrategy()
    {
        _events.SetBlackOrWhiteCells(Ids(cell => cell.BlackoutDuration > 0), true);
        _events.SetBlackOrWhiteCells(Ids(cell => cell.BlackoutDuration <= 0), false);
        SelectStrategy(TypeOfSelectCellsStrategy.Default, Ids(_ => true), DefaultNotifier.Notify, highlightGivenCells: false);
    }

    /// <summary>The view tells what was tapped.</summary>
    public void SetSelectedCells(IReadOnlyList<int> cellIds) => _onSelected?.Invoke(cellIds);

    int[] Ids(Func<Cell, bool> condition) => [.. _map.GetAllCells().Where(condition).Select(cell => cell.Id)];
}
