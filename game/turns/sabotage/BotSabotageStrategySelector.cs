namespace Mercavia;

/// <inheritdoc/>
[Strategy(TurnType.Sabotage)]
public sealed class BotSabotageStrategySelector(StrategySeat seat)
    : BotCellStrategySelector<SabotageTurnConfig, SabotageTurnDecision>(seat);
