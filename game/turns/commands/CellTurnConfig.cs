namespace Mercavia;

/// <summary>A choice of one cell.</summary>
/// <param name="decide">Makes the decision for a cell's id and a time; -1 picks none.</param>
public abstract class CellTurnConfig<TDecision>(IBoardManager board, Func<Cell, bool> isOffered, Func<int, long, TDecision> decide)
    : TurnConfigBase<TDecision>(board)
    where TDecision : class, ITurnDecision, ICelledTurnDecision
{
    /// <summary>In the order of the map.</summary>
    public IReadOnlyList<Cell> Cells { get; } = board.Map.GetCellsByCondition(isOffered);

    public IReadOnlyList<int> CellIds => [.. Cells.Select(cell => cell.Id)];

    public TDecision Pick(int cellId) => decide(cellId, Timestamp);

    /// <summary>What a decision for any other cell counts as.</summary>
    protected virtual int DefaultCellId => -1;

    public override TDecision Check(TDecision decision) =>
        Cells.Any(cell => cell.Id == decision.CellId) ? decision : decide(DefaultCellId, decision.TimeStamp);
}
