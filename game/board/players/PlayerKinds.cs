namespace Mercavia;

/// <summary>Whether the human behind a seat is there. It only rises until he comes back.</summary>
public enum PlayerState
{
    Connected = 0,
    Reconnecting = 1,
    Disconnected = 2,
    Left = 3,
}

/// <summary>The colour of a seat. The second blue and red belong to team matches.</summary>
public enum PlayerColor
{
    Undefined = -1,
    Blue = 0,
    Blue2 = 1,
    Green = 2,
    Red = 3,
    Red2 = 4,
    Yellow = 5,
}

/// <summary>The building style of a seat.</summary>
public enum BoardDecorationBuilding
{
    Classic = 0,
    Fantasy = 1,
    Wonderland = 2,
}

/// <summary>The money style of a seat.</summary>
public enum BoardDecorationMoney
{
    DollarBills = 0,
    FantasyCoins = 1,
    WonderlandCards = 2,
    AncientTales = 3,
}
