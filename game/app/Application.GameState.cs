namespace Mercavia;

/// <summary>Where the player goes when a match is over for him, however that came about.</summary>
public sealed partial class Application
{
    void OnGameState(GameState state)
    {
        switch (state)
        {
            case GameState.Exit:
            case GameState.Kicked:
                Log.Info($"setting Variables.SavedRoomData = null; gameState: {state}");
                Variables.SavedRoomData = null;
                ShowMainMenu().Execute();
                break;
            case GameState.MainMenu:
            case GameState.Disconnected:
            case GameState.PlayerLeft:
            case GameState.BackToLeagueLobby:
                ShowMainMenu().Execute();
                break;
            case GameState.RestartApplication:
                Restart();
                break;
        }
    }

    /// <summary>Takes the road from the start again, without a way back into a match.</summary>
    void Restart()
    {
        LobbyUIManager.CloseAllWindows();
        new SequenceCommand { ShowConnecting(), GetLoadingCommand(), ShowMainMenu(), CloseConnecting() }.Execute();
    }
}
