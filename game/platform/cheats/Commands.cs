namespace Mercavia.Cheats;

/// <summary>What those who develop the game need again and again. The servers believe none of it.</summary>
static class Commands
{
    [Cheat("Windows/Open")]
    static void Open(Entity game, LogicAtomWindowLobby window) => game.LobbyUIManager.ShowWindow(window);

    [Cheat("Windows/Close all")]
    static void CloseAll(Entity game) => game.LobbyUIManager.CloseAllWindows();

    [Cheat("Sounds/Play")]
    static void Play(Entity game, string name = "window_open", float pitch = 0) => game.AudioManager?.PlayFx(name, pitch);

    [Cheat("Sounds/Mute")]
    static void Mute(Entity game, bool isMuted = true) => game.AudioManager?.Mute(isMuted);

    [Cheat("Game/Speed")]
    static void SetSpeed(Entity game, double times = 1) => game.World.Clock.Scale = Math.Clamp(times, 0, 100);
}
