namespace Mercavia;

/// <inheritdoc/>
[Strategy(TurnType.PlayerForRoyalGift)]
public sealed class BotPlayerForRoyalGiftStrategySelector(StrategySeat seat)
    : BotPlayerStrategySelector<PlayerForRoyalGiftTurnConfig, PlayerForRoyalGiftTurnDecision>(seat);
