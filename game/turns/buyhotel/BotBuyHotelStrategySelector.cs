namespace Mercavia;

/// <summary>Bots build where the rules let them.</summary>
[Strategy(TurnType.BuyHotel)]
public sealed class BotBuyHotelStrategySelector(StrategySeat seat) : BotStrategySelector<BuyHotelTurnConfig, BuyHotelTurnDecision>(seat)
{
    protected override BuyHotelTurnDecision Decide(BuyHotelTurnConfig config) => new(Seat.Rules.CanBotsBuild, config.Timestamp);
}
