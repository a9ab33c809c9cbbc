namespace Mercavia;

/// <summary>What the game-state notifier announces: where the player goes next, and why.</summary>
public enum GameState
{
    Undefined = 0,
    Start = 1,
    Exit = 2,
    Kicked = 3,
    MainMenu = 4,
    Disconnected = 5,
    RestartApplication = 6,
    Tutorial = 7,
    PlayerLeft = 8,
    BackToLeagueLobby = 9,
}
