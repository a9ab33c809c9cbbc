namespace Mercavia;

/// <inheritdoc/>
[Strategy(TurnType.ForceSell)]
public sealed class BotForceSellStrategySelector(StrategySeat seat)
    : BotCellStrategySelector<ForceSellTurnConfig, ForceSellTurnDecision>(seat);
