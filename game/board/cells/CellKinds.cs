namespace Mercavia;

/// <summary>What a cell of the board is. Stored as numbers; 11 is no type.</summary>
public enum CellType
{
    City = 0,
    Start = 1,
    Resort = 2,
    Island = 3,
    Chance = 4,
    Tournament = 5,
    TravelNextTurn = 6,
    Tax = 7,
    RogueTrap = 8,
    Travel = 9,
    Obelisk = 10,
    Court = 12,
    TeaParty = 13,
    TravelWonderland = 14,
    AliceRoom = 15,
}

/// <summary>The theme in which a cell is drawn and named.</summary>
public enum CellSkin
{
    Classic = 0,
    Fantasy = 1,
    Wonderland = 2,
}

/// <summary>The colour group of a cell. Whoever owns a whole group of cities has a monopoly there.</summary>
public enum CellSuit
{
    Service = 1,
    ResortsSuit1 = 2,
    ResortsSuit2 = 3,
    ResortsSuit3 = 4,
    ResortsSuit4 = 5,
    Suit1 = 10,
    Suit2 = 20,
    Suit3 = 30,
    Suit4 = 40,
    Suit5 = 50,
    Suit6 = 60,
    Suit7 = 70,
    Suit8 = 80,
}

/// <summary>Which buildings of a decoration set stand on a cell, by its place on the board.</summary>
public enum BuildingsGroup
{
    UNDEFINED = 0,
    NoBuilding = 1,
    BottomLeftFirst = 2,
    BottomLeftSecond = 3,
    TopLeftFirst = 4,
    TopLeftSecond = 5,
    TopRightFirst = 6,
    TopRightSecond = 7,
    BottomRightFirst = 8,
    BottomRightSecond = 9,
    ResortFirst = 10,
    ResortSecond = 11,
    ResortThird = 12,
    ResortFourth = 13,
}

/// <summary>What happens to a player who passes or reaches a cell, besides the cell's own commands.</summary>
public enum CellPassRewardType
{
    LapsCounterIncrease = 1,
    DecrementBlackout = 2,
}

/// <summary>Which value a cell's control bonus changes for its owner.</summary>
public enum CellControlBonusType
{
    ModifyCellPassMoneyReward = 0,
    ModifyCellRentDynamic = 1,
    ModifyPlayerPayCellRent = 2,
    ModifyBoosterDoubleCooldown = 3,
}

/// <summary>What multiplies the rent of a cell.</summary>
public enum CellMultiplier
{
    Tournament = 0,
    Festivale = 1,
    Monopoly = 2,
}

/// <summary>Whether a cell can be bought out from its owner, and if not, why.</summary>
public enum RepurchaseOptions
{
    Available = 0,
    UnavailableShield = 1,
    UnavailableMoney = 2,
    UnavailableOther = 3,
}
