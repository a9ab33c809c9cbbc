namespace Mercavia;

/// <summary>Where a player can fly, and for how much.</summary>
public sealed class TravelTurnConfig(IBoardManager board, Player player, uint price) : TurnConfig<TravelTurnDecision>(board)
{
    public Player Player { get; } = player;

    public uint Price { get; } = price;

    /// <summary>Property that is free or his side's.</summary>
    public IReadOnlyList<Cell> Cells { get; } = board.Map.GetCellsByCondition(cell =>
        cell.Building != null && (cell.Owner == null || cell.Team == player.Team)
    );

    public override TravelTurnDecision Check(TravelTurnDecision decision) =>
        Cells.Any(cell => cell.Id == decision.CellId) ? decision : new(-1, decision.TimeStamp);
}
