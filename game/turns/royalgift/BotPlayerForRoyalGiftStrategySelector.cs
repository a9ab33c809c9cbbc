namespace Mercavia;

/// <summary>Bots have no favourites.</summary>
[Strategy(TurnType.PlayerForRoyalGift)]
public sealed class BotPlayerForRoyalGiftStrategySelector(StrategySeat seat)
    : BotStrategySelector<PlayerForRoyalGiftTurnConfig, PlayerForRoyalGiftTurnDecision>(seat)
{
    protected override PlayerForRoyalGiftTurnDecision Decide(PlayerForRoyalGiftTurnConfig config) =>
        new(config.Players.GetRandom()!.Id, config.Timestamp);
}
