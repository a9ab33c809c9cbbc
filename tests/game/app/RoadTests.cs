/*
 * Checks what the player is told when a match ends, and when the game may draw calmly. Each test
 * starts a game on the in-process backend, waits until it is ready, notifies it of a state or
 * changes the input, lets time pass and then inspects the screen. Says does the looking: it
 * compares the texts of the top scene with the translation of a key.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Tests.App;

public sealed class RoadTests : IDisposable
{
    readonly BackendService _backend = new();

    public void Dispose() => _backend.Dispose();

    /// <summary>
    /// A lost connection has three outcomes here: a saved room that cannot be joined again, a saved
    /// room that was still waiting and has closed, and no saved room at all. Only the main menu and
    /// the start of a match leave the saved room in place.
    /// </summary>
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
            // Has to be set before the notification, which judges by it.
            run.Services.Variables.SavedRoomData = hasRoom
                ? new SavedRoomData("account", "12abcdef", "player", false, 0, null, isWaiting)
                : null;
            run.Services.GameStateNotifier.Notify(state);
        });
        // Six seconds of game time for the answer of the backend and the dialog to arrive.
        for (int i = 0; i < 60; i++)
            run.World.Step(.1);
        Assert.Equal(keepsRoom, run.Services.Variables.SavedRoomData != null);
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
            Assert.Equal(key == notice, Says(run, key));
    }

    [Fact]
    public void Frames_are_spared_while_nobody_looks_closely()
    {
        using var run = new GameRun(new InProcessConnection(_backend));
        run.Until(() => run.IsReady);
        // Applies the change, lets steps of a tenth of a second pass and reports whether the
        // screen is calm then.
        bool IsCalmAfter(Action change, int steps)
        {
            run.World.Do(change);
            for (int i = 0; i < steps; i++)
                run.World.Step(.1);
            return run.World.Screen.Calm;
        }
        // The calls build on each other: four idle seconds calm the screen, a mouse move wakes it
        // within two steps, and a match keeps it awake for the same four seconds. Losing the focus
        // calms it even then.
        Assert.True(IsCalmAfter(static () => { }, 40));
        Assert.False(IsCalmAfter(() => run.World.Input.Mouse.MoveTo(new(100, 100)), 2));
        Assert.True(IsCalmAfter(static () => { }, 40));
        Assert.False(IsCalmAfter(() => run.Services.GameStateNotifier.Notify(GameState.Start), 40));
        Assert.True(IsCalmAfter(() => run.World.SetFocus(false), 2));
    }

    static bool Says(GameRun run, string key)
    {
        bool isSaid = false;
        run.World.Do(() =>
            isSaid = run
                .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Engine.Text>())
                .Any(text => text.Content == Localization.GetTranslation(key))
        );
        return isSaid;
    }

    [Theory]
    [InlineData(GameState.Kicked, "afk_txt_notice")]
    [InlineData(GameState.Disconnected, "endgamerequest_txt_error")]
    [InlineData(GameState.PlayerLeft, "lobby_txt_player_left_error")]
    public void Nothing_that_was_said_or_asked_keeps_the_reason_away(GameState state, string notice)
    {
        using var run = new GameRun(new InProcessConnection(_backend), greets: true);
        run.Until(() => run.IsReady);
        run.World.Do(() =>
        {
            var windows = run.Services.LobbyUIManager;
            run.Services.ScreenManager.Reset();
            // Both dialogs are there before the reason arrives, so the notice has to wait for its
            // turn and must not get lost behind them.
            windows.Tell(new DialogData(Emoji.Parrot, null).WithButton("said", ButtonCommands.Close));
            windows.Ask(new DialogData(Emoji.Parrot, null).WithDescription("bankrupt_txt_description").InRed(), static () => { });
            // The menu has something to ask, too.
            Logger.LoggerInstance.CrashListener.SetLastSessionCrashedFlag();
            run.Services.GameStateNotifier.Notify(state);
        });
        run.Until(() => run.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndMainMenu));
        // Closes the first dialog; the reason must then come up although the question and the
        // crash flag were there before it.
        run.Press("said");
        run.Until(() => Says(run, notice));
    }
}
