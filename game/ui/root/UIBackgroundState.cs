namespace Mercavia;

/// <summary>What goes on before the background of the menus. Skins show parts of themselves by it.</summary>
public enum UIBackgroundState
{
    None = 0,
    MainMenu = 1,
    InMatch = 2,
    InLeaguesLobby = 3,
}
