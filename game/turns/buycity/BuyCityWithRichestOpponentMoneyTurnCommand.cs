namespace Mercavia;

/// <summary>The active player builds, and the opponent with the most money pays.</summary>
public sealed class BuyCityWithRichestOpponentMoneyTurnCommand(IBoardManager board, Cell cell) : BuyCityTurnCommand(board, cell)
{
    protected override Player PayingPlayer =>
        PlayersHolder.Players.Where(player => player.Team != CurrentActivePlayer.Team).MaxBy(player => player.PlayerInventory.Money)!;

    protected override void InformCantPurchase(Player player, PurchaseOption reason) => Events.InformOpponentCantPurchase(player, reason);
}
