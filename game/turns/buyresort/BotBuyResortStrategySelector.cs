namespace Mercavia;

/// <summary>Bots buy where the rules let them.</summary>
[Strategy(TurnType.BuyResort)]
public sealed class BotBuyResortStrategySelector(StrategySeat seat) : BotStrategySelector<BuyResortTurnConfig, BuyResortTurnDecision>(seat)
{
    protected override BuyResortTurnDecision Decide(BuyResortTurnConfig config) => new(Seat.Rules.CanBotsBuild, config.Timestamp);
}
