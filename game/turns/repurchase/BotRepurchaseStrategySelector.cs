namespace Mercavia;

/// <summary>Bots buy out whatever they can, where the rules let them build.</summary>
[Strategy(TurnType.Repurchase)]
public sealed class BotRepurchaseStrategySelector(StrategySeat seat)
    : BotStrategySelector<RepurchaseTurnConfig, RepurchaseTurnDecision>(seat)
{
    protected override RepurchaseTurnDecision Decide(RepurchaseTurnConfig config) => new(Seat.Rules.CanBotsBuild, config.Timestamp);
}
