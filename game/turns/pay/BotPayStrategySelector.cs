namespace Mercavia;

/// <summary>Bots never give up while selling covers the debt.</summary>
[Strategy(TurnType.Pay)]
public sealed class BotPayStrategySelector(StrategySeat seat) : BotStrategySelector<PayTurnConfig, PayTurnDecision>(seat)
{
    protected override PayTurnDecision Decide(PayTurnConfig config) => config.GetDecision(PayStrategy.Auto);
}
