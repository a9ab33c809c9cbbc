/*
 * Decides with an empty booster list, upon which ThrowDiceTurnCommand lands the throw that already
 * lies there.
 */
namespace Mercavia;

/// <summary>Bots take what they throw.</summary>
[Strategy(TurnType.ThrowAgain)]
public sealed class BotThrowAgainStrategySelector(StrategySeat seat)
    : BotStrategySelector<ThrowAgainTurnConfig, ThrowDiceTurnDecision>(seat)
{
    protected override ThrowDiceTurnDecision Decide(ThrowAgainTurnConfig config) => new([], config.Timestamp);
}
