namespace Mercavia;

/// <inheritdoc/>
[Strategy(TurnType.Blackout)]
public sealed class BotBlackoutStrategySelector(StrategySeat seat)
    : BotCellStrategySelector<BlackoutTurnConfig, BlackoutTurnDecision>(seat);
