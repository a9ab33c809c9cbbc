/*
 * Opens the window in which a player chooses who gets a card; one class serves five turn types,
 * and the seat's current one decides which window it is.
 */
namespace Mercavia;

/// <summary>Each card has a window of its own.</summary>
[
    Strategy(TurnType.PlayerForWonderlandPortal),
    Strategy(TurnType.PlayerForReportToQueen),
    Strategy(TurnType.PlayerForRoyalRevenge),
    Strategy(TurnType.PlayerForPardon),
    Strategy(TurnType.PlayerForRoyalCroquet)
]
public sealed class GuiGivePlayerCardStrategySelector(StrategySeat seat)
    : GuiPlayerStrategySelector<GivePlayerCardTurnConfig, GivePlayerCardTurnDecision>(seat)
{
    /// <summary>
    /// The last arm takes PlayerForRoyalCroquet and whatever has no arm: a turn type added to the
    /// attributes alone would open the croquet window.
    /// </summary>
    protected override LogicAtomWindowGameplay WindowAtom =>
        Seat.TurnType switch
        {
            TurnType.PlayerForWonderlandPortal => LogicAtomWindowGameplay.WndGameSelectPlayerForWonderlandPortal,
            TurnType.PlayerForReportToQueen => LogicAtomWindowGameplay.WndGameSelectPlayerForReportToQueen,
            TurnType.PlayerForRoyalRevenge => LogicAtomWindowGameplay.WndGameSelectPlayerForRoyalRevenge,
            TurnType.PlayerForPardon => LogicAtomWindowGameplay.WndGameSelectPlayerForPardon,
            _ => LogicAtomWindowGameplay.WndGameSelectPlayerForRoyalCroquet,
        };
}
