namespace Mercavia;

/// <summary>Where a player can hold a tournament, and what it costs him.</summary>
/// <param name="bonus">By how much it raises the multiplier.</param>
public sealed class TournamentTurnConfig(IBoardManager board, Player player, uint price, float bonus)
    : TurnConfig<TournamentTurnDecision>(board)
{
    const float MaxMultiplier = 10;

    public Player Player { get; } = player;

    public uint Price { get; } = price;

    public float Bonus { get; } = bonus;

    /// <summary>What his side owns, except where the rent has risen far enough already.</summary>
    public IReadOnlyList<Cell> Cells { get; } = board.Map.GetCellsByCondition(cell =>
        cell.Team == player.Team && cell.GetMultiplier(CellMultiplier.Tournament) + cell.GetMultiplier(CellMultiplier.Festivale) - 1 < MaxMultiplier
    );

    public override TournamentTurnDecision Check(TournamentTurnDecision decision) =>
        new(Cells.Any(cell => cell.Id == decision.CellId) ? decision.CellId : -1, decision.TimeStamp, Bonus);
}
