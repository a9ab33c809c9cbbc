namespace Mercavia;

/// <summary>A player may buy a city or an Alice room, or build it up, by one level or several. Never hands the turn on.</summary>
public class BuyCityTurnCommand(IBoardManager board, Cell cell) : TurnCommand(board)
{
    /// <summary>Builds no higher than this; null for no limit.</summary>
    public int? MaxLevel { get; init; }

    protected virtual Player PayingPlayer => CurrentActivePlayer;

    protected virtual void InformCantPurchase(Player player, PurchaseOption reason) => Events.InformCantPurchase(player, reason);

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        var building = cell.Building!;
        if (building.Level == building.MaxLevel)
        {
            Complete();
            return;
        }
        var config = new BuyCityTurnConfig(BoardManager, cell, player, PayingPlayer, MaxLevel);
        if (config.CanBuy != PurchaseOption.Available)
        {
            InformCantPurchase(player, config.CanBuy);
            Complete();
            return;
        }
        Ask(cell.CellData.CellType == CellType.AliceRoom ? TurnType.BuyAliceRoom : TurnType.BuyCity, config, decision =>
        {
            if (decision.TargetLevel > building.Level)
            {
                BoardManager.InvestMoney(config.PayingPlayer, building.GetPriceToUpgrade(decision.TargetLevel));
                BoardManager.SetCellLevelAndOwner(cell.Id, decision.TargetLevel, player);
            }
            Complete();
        });
    }
}
