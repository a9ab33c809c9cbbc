/*
 * Makes an opponent pay for a city purchase. The inherited turn reads the payer from here, and a
 * refusal goes out through the opponent's event.
 */
namespace Mercavia;

/// <summary>The active player builds, and the opponent with the most money pays.</summary>
public sealed class BuyCityWithRichestOpponentMoneyTurnCommand(IBoardManager board, Cell cell) : BuyCityTurnCommand(board, cell)
{
    protected override Player PayingPlayer => FindRichestOpponent(PlayersHolder, CurrentActivePlayer);

    /// <summary>
    /// Teammates are left out; of 300, 500 and 500 the first 500 wins.
    /// </summary>
    public static Player FindRichestOpponent(PlayersHolder players, Player player) =>
        players.Players.Where(other => other.Team != player.Team).MaxBy(other => other.PlayerInventory.Money)!;

    protected override void InformCantPurchase(Player player, PurchaseOption reason) => Events.InformOpponentCantPurchase(player, reason);
}
