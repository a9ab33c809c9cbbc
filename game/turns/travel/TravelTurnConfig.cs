namespace Mercavia;

/// <summary>Where a player can fly, and for how much: to property that is free or his side's.</summary>
public sealed class TravelTurnConfig(IBoardManager board, Player player, uint price)
    : CellTurnConfig<TravelTurnDecision>(
        board,
        cell => cell.Building != null && (cell.GetOwner() == null || cell.Team == player.Team),
        (cellId, time) => new(cellId, time)
    )
{
    public uint Price { get; } = price;

    /// <inheritdoc cref="TravelTurnCommand.UsesThrow"/>
    public bool UsesThrow { get; init; }
}
