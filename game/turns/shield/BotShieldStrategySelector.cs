namespace Mercavia;

/// <inheritdoc/>
[Strategy(TurnType.Shield)]
public sealed class BotShieldStrategySelector(StrategySeat seat) : BotCellStrategySelector<ShieldTurnConfig, ShieldTurnDecision>(seat);
