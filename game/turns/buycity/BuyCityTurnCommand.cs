namespace Mercavia;

/// <summary>A player may buy a city or an Alice room, or build it up, by one level or several. Never hands the turn on.</summary>
public class BuyCityTurnCommand(IBoardManager board, Cell cell) : TurnCommand(board)
{
    /// <summary>Builds no higher than this; null for no limit.</summary>
    public int? MaxLevel { get; init; }

    protected virtual TurnType TurnType => TurnType.BuyCity;

    protected virtual Player PayingPlayer => CurrentActivePlayer;

    protected virtual BuyCityTurnConfig CreateConfig() => new(BoardManager, cell, CurrentActivePlayer, PayingPlayer, MaxLevel);

    protected virtual void InformCantPurchase(Player player, PurchaseOption reason) => Events.InformCantPurchase(player, reason);

    protected override void OnExecute(object?[] args)
    {
        var building = cell.Building!;
        if (building.Level == building.MaxLevel)
        {
            Complete();
            return;
        }
        var config = CreateConfig();
        if (config.CanBuy != PurchaseOption.Available)
        {
            InformCantPurchase(config.Player, config.CanBuy);
            Complete();
            return;
        }
        Ask(TurnType, config, decision =>
        {
            if (decision.TargetLevel > building.Level)
            {
                BoardManager.InvestMoney(config.PayingPlayer, building.GetPriceToUpgrade(decision.TargetLevel), cell);
                BoardManager.SetCellLevelAndOwner(cell.Id, decision.TargetLevel, config.Player);
            }
            Complete();
        });
    }
}
