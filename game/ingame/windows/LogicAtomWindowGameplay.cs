/*
 * Names each window of a match by a fixed number, and marks some of them with the Silent trait.
 * ActiveWindowManager opens windows by these values and remembers the last one, so that it can
 * close an information window before the next opens.
 */
using static Mercavia.WindowTraits;

namespace Mercavia;

/// <summary>The windows of a match.</summary>
public enum LogicAtomWindowGameplay
{
    /// <summary>
    /// As 0 it is the default of the enum: ActiveWindowManager starts with it, and since it is no
    /// information window, the first opening closes nothing.
    /// </summary>
    [Traits(Silent)]
    Undefined = 0,

    [Traits(Silent)]
    WndGameHud = 1,
    WndFirstPlayerSelect = 2,
    WndGameSelectPlayerForRoyalGift = 3,

    [Traits(Silent)]
    WndDiceSum = 4,
    WndIslandEscape = 5,
    WndDiceThrow = 6,
    WndGamePause = 7,

    [Traits(Silent)]
    WndGamePlayInventory = 8,
    WndSelectCell = 9,
    WndGamePlayBuyCity = 10,

    [Traits(Silent)]
    TextFeedback = 11,

    [Traits(Silent)]
    WndResult = 12,
    WndCard = 13,
    DrawCard = 14,
    ApplyCard = 15,
    WndBuyResort = 16,
    WndInfoResort = 17,
    WndBuyout = 18,
    WndSellCell = 19,
    WndBuyHotel = 20,
    /// <summary>
    /// A new information window must also be added to ActiveWindowManager.IsInformation, or it
    /// stays when the next one opens.
    /// </summary>
    WndInfoCity = 21,
    WndSpecialCellInfo = 22,

    [Traits(Silent)]
    WndInfoHud = 23,

    [Traits(Silent)]
    WndTutorial = 24,
    WndDiceThrowTutorial = 25,
    WndCardViewTutorial = 26,
    WndStartCellEffectAcsept = 27,
    WndHudSmilesPanel = 28,
    WndRogueTrapEscape = 29,
    WndSelectCellConfirm = 30,
    WndWonderlandTravelEscape = 31,
    WndGamePlayBuyAliceRoom = 32,
    WndInfoAliceRoom = 33,
    WndGameSelectPlayerForWonderlandPortal = 34,
    WndGameSelectPlayerForReportToQueen = 35,
    WndGameSelectPlayerForRoyalRevenge = 36,
    WndGameSelectPlayerForPardon = 37,
    WndGameSelectPlayerForRoyalCroquet = 38,

    [Traits(Silent)]
    WndTaskNotes = 39,

    [Traits(Silent)]
    WndAchievementNotes = 40,

    [Traits(Silent)]
    WndThrowAgain = 41,
}
