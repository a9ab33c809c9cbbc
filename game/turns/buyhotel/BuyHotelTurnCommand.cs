/*
 * Offers a hotel on one cell: the config decides whether it can be bought, the player answers, and
 * the purchase is applied. Every path ends in one Complete.
 */
namespace Mercavia;

/// <summary>A player may build the hotel of a city. Never hands the turn on.</summary>
public sealed class BuyHotelTurnCommand(IBoardManager board, Cell cell) : TurnCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var config = new BuyHotelTurnConfig(BoardManager, CurrentActivePlayer, cell);
        if (config.CanBuy != PurchaseOption.Available)
        {
            Events.InformCantPurchase(config.Player, config.CanBuy);
            Complete();
            return;
        }
        Ask(TurnType.BuyHotel, config, decision =>
        {
            if (decision.DoBuy)
            {
                // Price is worked out anew at each read, so pay before the level changes.
                BoardManager.InvestMoney(config.Player, config.Price, cell);
                BoardManager.SetCellLevelAndOwner(cell.Id, cell.Building!.MaxLevel, config.Player);
            }
            Complete();
        });
    }
}
