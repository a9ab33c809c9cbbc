/*
 * Sells an unowned cell to the active player. The level comes from what his team holds, the config
 * judges price and level, and his answer is applied.
 */
namespace Mercavia;

/// <summary>A player may buy a resort or an obelisk. Never hands the turn on.</summary>
public sealed class BuyResortTurnCommand(IBoardManager board, Cell cell) : TurnCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        // An owned cell ends this command without a question or a message.
        if (cell.GetOwner() != null)
        {
            Complete();
            return;
        }
        // Counted before the purchase: with two cells of this type in the team, the new one gets
        // level 2.
        int level = Map.GetAllCells().Count(other => other.CellData.CellType == cell.CellData.CellType && other.Team == player.Team);
        var config = new BuyResortTurnConfig(BoardManager, player, cell, level);
        if (config.CanBuy != PurchaseOption.Available)
        {
            Events.InformCantPurchase(player, config.CanBuy);
            Complete();
            return;
        }
        Ask(TurnType.BuyResort, config, decision =>
        {
            if (decision.DoBuy)
            {
                BoardManager.InvestMoney(player, config.Price, cell);
                BoardManager.SetCellLevelAndOwner(cell.Id, level, player);
            }
            Complete();
        });
    }
}
