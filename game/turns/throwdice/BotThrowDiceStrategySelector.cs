/*
 * Decides with an empty booster list, for which GadgetsToRollApplier draws one throw without any
 * condition on it.
 */
namespace Mercavia;

/// <summary>Bots throw without boosters.</summary>
[Strategy(TurnType.ThrowDice)]
public sealed class BotThrowDiceStrategySelector(StrategySeat seat) : BotStrategySelector<ThrowDiceTurnConfig, ThrowDiceTurnDecision>(seat)
{
    protected override ThrowDiceTurnDecision Decide(ThrowDiceTurnConfig config) => new([], config.Timestamp);
}
