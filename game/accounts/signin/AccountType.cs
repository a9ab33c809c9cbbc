namespace Mercavia;

/// <summary>The kind of account that a player signs in with. Stored as its number.</summary>
public enum AccountType
{
    Undefined = 0,
    Guest = 1,
    SignInWithApple = 2,
    GooglePlay = 3,
    Steam = 4,
    NintendoSwitch = 5,
    XboxOne = 6,
    PS4 = 7,
    EpicGames = 8,
}
