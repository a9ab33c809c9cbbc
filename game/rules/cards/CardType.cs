/*
 * Names the kinds of chance cards and the looks of decks. CardEffects finds what a card does by
 * its kind, and CardsCatalog finds its look by deck and kind. CardsConfig.FindFault rejects a list
 * that holds None or a number not defined here.
 */
namespace Mercavia;

/// <summary>The chance cards.</summary>
public enum CardType
{
    None = -1,
    DiscountCoupon = 0,
    ForcedSale = 1,
    InvitationTravelNextTurn = 2,
    Sabotage = 3,
    HappyBirthday = 4,
    SelectWorldTournament = 5,
    StartOver = 6,
    Earthquake = 7,
    Shield = 8,
    ElectricityOutage = 9,
    RoadHome = 10,
    Fine = 11,
    TouristTrip = 12,
    BlackMark = 13,
    LuxuryTax = 14,
    LostIsland = 15,
    RoyalGift = 16,
    GoToWorldTournament = 17,
    UpgradeRandomCity = 18,
    RogueTrap = 19,
    UpgradeSelectedCity = 20,
    ThrowDiceAgain = 21,
    InvitationTravel = 22,
    RabbitHole = 23,
    CourtSession = 24,
    WonderlandPortal = 25,
    ReportToQueen = 26,
    RoyalRevenge = 27,
    Pardon = 28,
    MeetTheRabbit = 29,
    RoyalCroquet = 30,
    QueenWhim = 31,
    HappyBirthdayRandom = 32,
    MirrorReflection = 33,
}

/// <summary>The look of a deck.</summary>
public enum CardDeckType
{
    Classic = 0,
    Fantasy = 1,
    Wonderland = 2,
}
