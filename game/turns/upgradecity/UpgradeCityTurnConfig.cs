namespace Mercavia;

/// <summary>Which of his cities and Alice rooms a player can build up. Their next level must be paid for.</summary>
public sealed class UpgradeCityTurnConfig(IBoardManager board, Player player, Player payingPlayer)
    : CellTurnConfig<UpgradeCityTurnDecision>(
        board,
        cell =>
            cell.IsUpgradableForPlayer(player)
            && payingPlayer.PlayerInventory.IsEnoughMoney(cell.Building!.GetPriceToUpgrade(cell.Building.Level + 1)),
        (cellId, time) => new(cellId, time)
    )
{
    public Player Player { get; } = player;

    /// <summary>Most often the same; a card can make somebody else pay.</summary>
    public Player PayingPlayer { get; } = payingPlayer;
}
