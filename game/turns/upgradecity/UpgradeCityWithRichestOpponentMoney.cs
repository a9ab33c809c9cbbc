/*
 * Lets a player upgrade his own city with the richest opponent's money, by replacing the payer,
 * the message and the purchase command in the inherited flow.
 */
namespace Mercavia;

/// <summary>The same at the expense of the richest opponent.</summary>
public sealed class UpgradeCityWithRichestOpponentMoney(IBoardManager board) : UpgradeCityTurnCommand(board)
{
    [Card(CardType.QueenWhim)]
    static void OnCard(CardPlay play)
    {
        play.ShowEffect();
        play.Start(new UpgradeCityWithRichestOpponentMoney(play.Board));
    }

    /// <summary>
    /// Searches anew on each read; the config keeps the opponent found when it was built, and his
    /// money decides which cities are offered.
    /// </summary>
    protected override Player PayingPlayer =>
        BuyCityWithRichestOpponentMoneyTurnCommand.FindRichestOpponent(PlayersHolder, CurrentActivePlayer);

    protected override void InformCantPay(Player player) => Events.InformOpponentCantPurchase(player, PurchaseOption.UnavailableMoney);

    protected override BuyCityTurnCommand BuildBuyCityCommand(Cell cell, int maxLevel) =>
        new BuyCityWithRichestOpponentMoneyTurnCommand(BoardManager, cell) { MaxLevel = maxLevel };
}
