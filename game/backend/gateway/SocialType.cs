namespace Mercavia;

/// <summary>The store or platform whose account a player uses.</summary>
public enum SocialType
{
    Undefined = 0,
    PlayStationNetwork = 1,
    Steam = 2,
    Google = 3,
    AppleAppStore = 4,
    NintendoSwitch = 5,
    Xbox = 6,
    EGS = 7,
}
