namespace Mercavia;

/// <summary>Bots build as high as they can, where the rules let them build.</summary>
[Strategy(TurnType.BuyCity), Strategy(TurnType.BuyAliceRoom)]
public sealed class BotBuyCityStrategySelector(StrategySeat seat) : BotStrategySelector<BuyCityTurnConfig, BuyCityTurnDecision>(seat)
{
    protected override BuyCityTurnDecision Decide(BuyCityTurnConfig config) =>
        new(config.MaxLevel > config.Cell.Building!.Level && Seat.Rules.CanBotsBuild ? config.MaxLevel : -1, config.Timestamp);
}
