/*
 * Puts the inherited city question for Alice rooms, with only the window swapped.
 */
namespace Mercavia;

/// <inheritdoc/>
[Strategy(TurnType.BuyAliceRoom)]
public sealed class GuiBuyAliceRoomStrategySelector(StrategySeat seat) : GuiBuyCityStrategySelector(seat)
{
    protected override LogicAtomWindowGameplay WindowAtom => LogicAtomWindowGameplay.WndGamePlayBuyAliceRoom;
}
