/*
 * Asks about the hotel in a window. Any result but Yes is answered too, as a refusal, so that the
 * waiting turn can go on.
 */
namespace Mercavia;

/// <summary>The window closes with Yes to buy.</summary>
[Strategy(TurnType.BuyHotel)]
public sealed class GuiBuyHotelStrategySelector(StrategySeat seat) : GuiStrategySelector<BuyHotelTurnConfig, BuyHotelTurnDecision>(seat)
{
    protected override void Ask(BuyHotelTurnConfig config) =>
        Open(
            LogicAtomWindowGameplay.WndBuyHotel,
            result => Answer(new BuyHotelTurnDecision(result == WindowResult.Yes, config.Timestamp)),
            config
        );
}
