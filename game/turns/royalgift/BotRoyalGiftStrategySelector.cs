namespace Mercavia;

/// <inheritdoc/>
[Strategy(TurnType.RoyaleGift)]
public sealed class BotRoyalGiftStrategySelector(StrategySeat seat)
    : BotCellStrategySelector<RoyalGiftTurnConfig, RoyalGiftTurnDecision>(seat);
