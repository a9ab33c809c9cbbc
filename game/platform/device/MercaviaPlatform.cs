namespace Mercavia;

/// <summary>Where a client runs, as rooms and settings call it.</summary>
public enum MercaviaPlatform
{
    Undefined = 0,
    Android = 1,
    IOS = 2,
    Steam_windows = 3,
    Steam_mac = 4,
    NintendoSwitch = 5,
    Playstation = 6,
    Xbox = 7,

    /// <summary>No platform, but the wish to meet them all.</summary>
    Any = 8,
}

/// <summary>The platform of this client.</summary>
public static class MVPlatform
{
    // Linux plays along with Windows.
    public static MercaviaPlatform Current => OperatingSystem.IsMacOS() ? MercaviaPlatform.Steam_mac : MercaviaPlatform.Steam_windows;
}
