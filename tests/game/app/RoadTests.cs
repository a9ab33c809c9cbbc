using Mercavia.Services;

namespace Mercavia.Tests.App;

public sealed class RoadTests : IDisposable
{
    readonly BackendService _backend = new();

    public void Dispose() => _backend.Dispose();

    [Theory]
    [InlineData(GameState.Exit, false, null)]
    [InlineData(GameState.Kicked, false, "afk_txt_notice")]
    [InlineData(GameState.MainMenu, true, null)]
    // There is no such match any more.
    [InlineData(GameState.Disconnected, false, "reconnect_txt_fail_description")]
    [InlineData(GameState.Disconnected, false, "reconnect_txt_table_closed", true, true)]
    [InlineData(GameState.Disconnected, false, "endgamerequest_txt_error", false)]
    [InlineData(GameState.PlayerLeft, false, "lobby_txt_player_left_error", false)]
    [InlineData(GameState.Start, true, null)]
    public void After_a_match_the_player_learns_why_it_ended(
        GameState state,
        bool keepsRoom,
        string? notice,
        bool hasRoom = true,
        bool isWaiting = false
    )
    {
        using var run = new GameRun(new InProcessConnection(_backend));
        run.Until(() => run.IsReady);
        run.World.Do(() =>
        {
            run.Services.Variables.SavedRoomData = hasRoom
                ? new SavedRoomData("account", "12abcdef", "player", false, 0, null, isWaiting)
                : null;
            // A question that was open when the match ended must not keep the notice away.
            if (state == GameState.Kicked)
                run.Services.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndModalDialog, new DialogData().WithDescription("gui_btn_ok"));
            run.Services.GameStateNotifier.Notify(state);
        });
        for (int i = 0; i < 60; i++)
            run.World.Step(.1);
        Assert.Equal(keepsRoom, run.Services.Variables.SavedRoomData != null);
        run.World.Do(() =>
        {
            var texts = run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Engine.Text>()).Select(text => text.Content).ToList();
            foreach (
                string key in new[]
                {
                    "afk_txt_notice",
                    "endgamerequest_txt_error",
                    "lobby_txt_player_left_error",
                    "reconnect_txt_fail_description",
                    "reconnect_txt_table_closed",
                }
            )
                Assert.Equal(key == notice, texts.Contains(Localization.GetTranslation(key)));
        });
    }
}
