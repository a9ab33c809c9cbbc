namespace Mercavia;

/// <summary>The last level of a city.</summary>
public sealed class BuyHotelTurnConfig(IBoardManager board, Player player, Cell cell) : TurnConfig<BuyHotelTurnDecision>(board)
{
    public Player Player { get; } = player;
    public Cell Cell { get; } = cell;

    public int Price => Cell.Building!.GetPriceToUpgrade(Cell.Building.MaxLevel);

    public PurchaseOption CanBuy =>
        Player.IsFirstRound || !Player.PlayerInventory.IsEnoughMoney(Price) ? PurchaseOption.UnavailableMoney : PurchaseOption.Available;

    public override BuyHotelTurnDecision Check(BuyHotelTurnDecision decision) => decision;
}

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
                BoardManager.InvestMoney(config.Player, config.Price);
                BoardManager.SetCellLevelAndOwner(cell.Id, cell.Building!.MaxLevel, config.Player);
            }
            Complete();
        });
    }
}

/// <summary>Bots build where the rules let them.</summary>
[Strategy(TurnType.BuyHotel)]
public sealed class BotBuyHotelStrategySelector(StrategySeat seat) : BotStrategySelector<BuyHotelTurnConfig, BuyHotelTurnDecision>(seat)
{
    protected override BuyHotelTurnDecision Decide(BuyHotelTurnConfig config) => new(Seat.Rules.CanBotsBuild, config.Timestamp);
}

/// <summary>The window closes with Yes to buy.</summary>
[Strategy(TurnType.BuyHotel)]
public sealed class GuiBuyHotelStrategySelector(StrategySeat seat) : GuiStrategySelector<BuyHotelTurnConfig, BuyHotelTurnDecision>(seat)
{
    protected override void Ask(BuyHotelTurnConfig config) =>
        Open(LogicAtomWindowGameplay.WndBuyHotel, result => Answer(new BuyHotelTurnDecision(result == WindowResult.Yes, config.Timestamp)), config);
}
