namespace Mercavia;

/// <summary>Where a player can hold a tournament, and what it costs him.</summary>
/// <param name="bonus">By how much it raises the multiplier.</param>
public sealed class TournamentTurnConfig(IBoardManager board, uint price, float bonus, Func<Cell, bool> isOffered)
    : CellTurnConfig<TournamentTurnDecision>(board, isOffered, (cellId, time) => new(cellId, time, bonus))
{
    const float MAX_MULTIPLIER = 10;

    /// <summary>In whatever his side owns, except where the rent has risen far enough already.</summary>
    public TournamentTurnConfig(IBoardManager board, Player player, uint price, float bonus)
        : this(board, price, bonus, cell =>
            cell.Team == player.Team
            && cell.GetMultiplier(CellMultiplier.Tournament) + cell.GetMultiplier(CellMultiplier.Festivale) - 1 < MAX_MULTIPLIER
        ) { }

    public uint Price { get; } = price;

    public float Bonus { get; } = bonus;
}
