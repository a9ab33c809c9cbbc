/*
 * Opens the buyout window and turns its result into the decision: Yes confirms, and whatever else
 * reaches the callback declines, such as the Undefined of a forced close.
 */
namespace Mercavia;

/// <summary>The window closes with Yes when the player buys.</summary>
[Strategy(TurnType.Repurchase)]
public sealed class GuiRepurchaseStrategySelector(StrategySeat seat)
    : GuiStrategySelector<RepurchaseTurnConfig, RepurchaseTurnDecision>(seat)
{
    protected override void Ask(RepurchaseTurnConfig config) =>
        Open(
            LogicAtomWindowGameplay.WndBuyout,
            result => Answer(new RepurchaseTurnDecision(result == WindowResult.Yes, config.Timestamp)),
            config
        );
}
