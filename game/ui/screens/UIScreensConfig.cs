namespace Mercavia;

/// <summary>The titles of screens. A window that has none is no screen.</summary>
public static class UIScreensConfig
{
    public static LocaleKey GetKey(LogicAtomWindowLobby window) => window.GetTitle();
}
