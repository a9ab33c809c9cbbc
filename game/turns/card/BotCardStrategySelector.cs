/*
 * Answers with no boosters, so CardTurnCommand counts zero passed over and takes card 0.
 */
namespace Mercavia;

/// <summary>Bots spend no boosters.</summary>
[Strategy(TurnType.Card)]
public sealed class BotCardStrategySelector(StrategySeat seat) : BotStrategySelector<CardTurnConfig, CardTurnDecision>(seat)
{
    protected override CardTurnDecision Decide(CardTurnConfig config) => new([], config.Timestamp);
}
