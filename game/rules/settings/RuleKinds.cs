namespace Mercavia;

/// <summary>Rules that follow each throw of the dice, in the order in which a rule set lists them.</summary>
public enum ThrowDiceRule
{
    ThrowDiceAgainIfEquals = 0,
    SendPlayerToJailIfTooManyEquals = 1,
}

/// <summary>Changes made to the map when a match is laid out.</summary>
public enum MapModifyRule
{
    Festivales = 0,
}

/// <summary>Ways to win that a rule set can name.</summary>
public enum WinConditionType
{
    LineMonopolyExceptServices = 0,
    TrippleMonopoly = 1,
    ResortsMonopoly = 2,
    OthersHaveBankrupted = 3,
}

/// <summary>How long turns and matches last.</summary>
public enum GameTimeMode
{
    QuickGame = 30,
    NormalGame = 60,
    LongGame = 120,
}

/// <summary>How many boosters a match allows.</summary>
public enum GadgetsMode
{
    NoGadgets = 0,
    GadgetsQuick = 1,
    GadgetsStandard = 2,
    Unrestricted = 3,
    Custom = 4,
}
