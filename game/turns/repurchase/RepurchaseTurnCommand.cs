namespace Mercavia;

/// <summary>An opponent's city that can be bought out.</summary>
public sealed class RepurchaseTurnConfig(IBoardManager board, Player player, Cell cell) : TurnConfig<RepurchaseTurnDecision>(board)
{
    public Player Player { get; } = player;
    public Cell Cell { get; } = cell;

    public RepurchaseOptions RepurchaseAvailability
    {
        get
        {
            var answer = Cell.TryGetPriceToRepurchase(out int price);
            return answer == RepurchaseOptions.Available && !Player.PlayerInventory.IsEnoughMoney(price) ? RepurchaseOptions.UnavailableMoney : answer;
        }
    }

    public override RepurchaseTurnDecision Check(RepurchaseTurnDecision decision) => decision;
}

/// <summary>A player who paid the rent may buy the city out. Never hands the turn on.</summary>
public sealed class RepurchaseTurnCommand(IBoardManager board, Cell cell) : TurnCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var config = new RepurchaseTurnConfig(BoardManager, CurrentActivePlayer, cell);
        if (config.RepurchaseAvailability != RepurchaseOptions.Available)
        {
            Events.InformCantRepurchase(config.Player, config.RepurchaseAvailability);
            Complete();
            return;
        }
        Ask(TurnType.Repurchase, config, decision =>
        {
            if (decision.IsConfirmed)
                BoardManager.RepurchaseCell(cell.Id, config.Player);
            Complete();
        });
    }
}

/// <summary>Bots buy out whatever they can, where the rules let them build.</summary>
[Strategy(TurnType.Repurchase)]
public sealed class BotRepurchaseStrategySelector(StrategySeat seat) : BotStrategySelector<RepurchaseTurnConfig, RepurchaseTurnDecision>(seat)
{
    protected override RepurchaseTurnDecision Decide(RepurchaseTurnConfig config) => new(Seat.Rules.CanBotsBuild, config.Timestamp);
}

/// <summary>The window closes with Yes to buy.</summary>
[Strategy(TurnType.Repurchase)]
public sealed class GuiRepurchaseStrategySelector(StrategySeat seat) : GuiStrategySelector<RepurchaseTurnConfig, RepurchaseTurnDecision>(seat)
{
    protected override void Ask(RepurchaseTurnConfig config) =>
        Open(LogicAtomWindowGameplay.WndBuyout, result => Answer(new RepurchaseTurnDecision(result == WindowResult.Yes, config.Timestamp)), config);
}
