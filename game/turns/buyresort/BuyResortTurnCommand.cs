namespace Mercavia;

/// <summary>A resort or an obelisk that nobody owns.</summary>
/// <param name="level">The level that it will get.</param>
public sealed class BuyResortTurnConfig(IBoardManager board, Player player, Cell cell, int level) : TurnConfig<BuyResortTurnDecision>(board)
{
    public Player Player { get; } = player;
    public Cell Cell { get; } = cell;
    public int Level { get; } = level;

    public int Price => Cell.Building!.GetPriceToUpgrade(Level);

    public PurchaseOption CanBuy =>
        !Player.PlayerInventory.IsEnoughMoney(Price) ? PurchaseOption.UnavailableMoney
        : Cell.Building!.Level < Level ? PurchaseOption.Available
        : PurchaseOption.UnavailableOther;

    public override BuyResortTurnDecision Check(BuyResortTurnDecision decision) => decision;
}

/// <summary>A player may buy a resort or an obelisk. Never hands the turn on.</summary>
public sealed class BuyResortTurnCommand(IBoardManager board, Cell cell) : TurnCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        if (cell.Owner != null)
        {
            Complete();
            return;
        }
        int level = Map.Cells.Count(other => other.CellData.CellType == cell.CellData.CellType && other.Team == player.Team);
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
                BoardManager.InvestMoney(player, config.Price);
                BoardManager.SetCellLevelAndOwner(cell.Id, level, player);
            }
            Complete();
        });
    }
}

/// <summary>Bots buy where the rules let them.</summary>
[Strategy(TurnType.BuyResort)]
public sealed class BotBuyResortStrategySelector(StrategySeat seat) : BotStrategySelector<BuyResortTurnConfig, BuyResortTurnDecision>(seat)
{
    protected override BuyResortTurnDecision Decide(BuyResortTurnConfig config) => new(Seat.Rules.CanBotsBuild, config.Timestamp);
}

/// <summary>The window closes with Yes to buy.</summary>
[Strategy(TurnType.BuyResort)]
public sealed class GuiBuyResortStrategySelector(StrategySeat seat) : GuiStrategySelector<BuyResortTurnConfig, BuyResortTurnDecision>(seat)
{
    protected override void Ask(BuyResortTurnConfig config) =>
        Open(LogicAtomWindowGameplay.WndBuyResort, result => Answer(new BuyResortTurnDecision(result == WindowResult.Yes, config.Timestamp)), config);
}
