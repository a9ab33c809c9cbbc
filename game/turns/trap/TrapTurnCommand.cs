namespace Mercavia;

/// <summary>A player lays a trap for the others.</summary>
public abstract class TrapTurnCommand(IBoardManager board, TurnType turnType) : CellTurnCommand(board)
{
    const int CELL_CHOICES_NUMBER = 4;

    protected abstract Trap CreateTrap();

    protected override void OnExecute(object?[] args) =>
        Pick(
            turnType,
            new TrapTurnConfig(BoardManager, GetSelectableCells()),
            _ => { },
            cell => BoardManager.TrapProcessor.AddTrap(cell, CreateTrap())
        );

    /// <summary>A cell without a trap from each quarter of the board, drawn alike on every client.</summary>
    protected virtual IReadOnlyCollection<Cell> GetSelectableCells()
    {
        int size = Math.Max(1, Map.GetAllCells().Count / CELL_CHOICES_NUMBER);
        var offer = new List<Cell>();
        for (int quarter = 0; quarter < CELL_CHOICES_NUMBER; quarter++)
        {
            var free = Map.GetCellsByCondition(cell => cell.Traps.Count == 0 && cell.Id / size == quarter);
            if (free.Count > 0)
                offer.Add(free[BoardManager.Chance.Common.Next(0, free.Count)]);
        }
        return offer;
    }
}
