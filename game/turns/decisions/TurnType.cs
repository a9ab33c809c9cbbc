namespace Mercavia;

/// <summary>The kinds of decisions that a match asks of a player.</summary>
public enum TurnType
{
    Blackout = 0,
    BuyCity = 1,
    BuyHotel = 2,
    BuyResort = 3,
    Card = 4,
    Earthquake = 5,
    EscapeIsland = 6,
    ForceSell = 7,
    Pay = 8,
    PlayerForRoyalGift = 9,
    Repurchase = 10,
    RoyaleGift = 11,
    Sabotage = 12,
    Shield = 13,
    ThrowDice = 14,
    Tournament = 15,
    Travel = 16,
    UpgradeCity = 17,
    RogueTrap = 18,
    EscapeRogueTrap = 19,
    StartCell = 20,
    UpgradeRandomCity = 21,
    TeaParty = 22,
    RandomTravel = 23,
    BuyAliceRoom = 24,
    PlayerForWonderlandPortal = 25,
    PlayerForReportToQueen = 26,
    PlayerForRoyalRevenge = 27,
    PlayerForPardon = 28,
    PlayerForRoyalCroquet = 29,

    /// <summary>Reserved; nothing asks for it.</summary>
    QueensWhim = 30,

    CourtTrap = 31,

    /// <summary>Whether a throw stands, or the dice are thrown once more.</summary>
    ThrowAgain = 32,
}

/// <summary>How a debt is paid that cash doesn't cover.</summary>
public enum PayStrategy
{
    /// <summary>By selling the cells that the player picked.</summary>
    Manual = 0,

    /// <summary>By selling what the game picks.</summary>
    Auto = 1,

    Bankrupt = 2,
}

/// <summary>How an arrested player tries to get away.</summary>
public enum EscapeIslandStrategy
{
    Card = 0,
    Pay = 1,
    Roll = 2,
}

/// <summary>What landing on the start cell can bring.</summary>
public enum StartCellEffectType
{
    UpgradeRandomCity = 0,
    UpgradeChosenCity = 1,
    ThrowDiceExtra = 2,
}

/// <summary>Whether a player can buy, and if not, why.</summary>
public enum PurchaseOption
{
    Available = 0,
    UnavailableMoney = 1,
    UnavailableFirstLap = 2,
    UnavailableOther = 3,
}
