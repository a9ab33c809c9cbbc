namespace Mercavia;

/// <summary>The cells on which a player can lay a trap. He must take one.</summary>
public sealed class TrapTurnConfig(IBoardManager board, Player player, IReadOnlyList<Cell> cells) : TurnConfig<TrapTurnDecision>(board)
{
    public Player Player { get; } = player;

    /// <summary>Never empty.</summary>
    public IReadOnlyList<Cell> Cells { get; } = cells;

    public override TrapTurnDecision Check(TrapTurnDecision decision) =>
        Cells.Any(cell => cell.Id == decision.CellId) ? decision : new(true, Cells[0].Id, decision.TimeStamp);
}
