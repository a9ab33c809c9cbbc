/*
 * Names the window for picking the receiver; the base opens it only when there is more than one to
 * choose from.
 */
namespace Mercavia;

/// <inheritdoc/>
[Strategy(TurnType.PlayerForRoyalGift)]
public sealed class GuiPlayerForRoyalGiftStrategySelector(StrategySeat seat)
    : GuiPlayerStrategySelector<PlayerForRoyalGiftTurnConfig, PlayerForRoyalGiftTurnDecision>(seat)
{
    protected override LogicAtomWindowGameplay WindowAtom => LogicAtomWindowGameplay.WndGameSelectPlayerForRoyalGift;
}
