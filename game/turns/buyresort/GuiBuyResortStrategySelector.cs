/*
 * Asks about the resort in a window. Any result but Yes is answered too, as a refusal, so that the
 * waiting turn can go on.
 */
namespace Mercavia;

/// <summary>The window closes with Yes to buy.</summary>
[Strategy(TurnType.BuyResort)]
public sealed class GuiBuyResortStrategySelector(StrategySeat seat) : GuiStrategySelector<BuyResortTurnConfig, BuyResortTurnDecision>(seat)
{
    protected override void Ask(BuyResortTurnConfig config) =>
        Open(
            LogicAtomWindowGameplay.WndBuyResort,
            result => Answer(new BuyResortTurnDecision(result == WindowResult.Yes, config.Timestamp)),
            config
        );
}
