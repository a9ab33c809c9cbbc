/*
 * Checks when the daily bonus window opens in the menu and what becomes of the prize. The game
 * runs against a backend whose clock the tests push ahead, and ComeBack plays the return from a
 * match, upon which the game asks what is due. Answers counts the backend's replies in the log, so
 * a test can wait for the reply before it claims that nothing was offered. Window, flight and
 * purse are read anew from the running game at each look.
 */
using System.Numerics;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Progression;

public sealed class DailyBonusTests : IDisposable
{
    const string Take = "dailybonus_btn_reward";

    /// <summary>
    /// Shared with the backend, so adding to Ahead moves the backend's day while the game runs on.
    /// </summary>
    readonly ShiftedClock _clock = new(hour: 1);
    readonly BackendService _backend;
    readonly GameRun _run;

    public DailyBonusTests()
    {
        _backend = new BackendService(time: _clock);
        _run = new GameRun(new BackendLine(_backend), greets: true);
        _run.Until(() => _run.IsReady);
    }

    public void Dispose()
    {
        // The game goes first, since its line leads to the backend.
        _run.Dispose();
        _backend.Dispose();
    }

    [Fact]
    public void Whoever_comes_back_on_another_day_takes_his_bonus_home()
    {
        // Without waiting for the reply, a missing button would prove only that nobody had asked
        // yet.
        _run.Until(() => Answers == 1);
        Assert.DoesNotContain(Take, _run.Buttons);

        ComeBack(days: 1);
        _run.Until(() => _run.Buttons.Contains(Take));
        _run.Press(Take);
        _run.Until(() => IsFlying);
        // One more click, wherever, and he needn't look on. On a slow machine a question that has just been answered may still take one.
        while (IsFlying && IsOpen)
            ClickIntoCorner();
        // The window must close while the prizes are still in the air. Had the flight ended first,
        // the loop would have stopped too, and this fails.
        Assert.True(IsFlying && !IsOpen);
        _run.Until(() => Purse == "5 400");

        ComeBack(days: 0);
        // The third reply: one at the start, one on the new day, and one now on that same day,
        // when nothing is left to take.
        _run.Until(() => Answers == 3);
        Assert.DoesNotContain(Take, _run.Buttons);
    }

    [Fact]
    public void Whoever_stays_in_the_menu_gets_it_when_the_day_begins()
    {
        _run.Until(() => Answers == 1);
        _clock.Ahead += TimeSpan.FromDays(1);
        // Nobody comes back here, so the game has to notice the new day by itself. It gets up to
        // eleven minutes of its own time, a minute a step, and the wait below leaves room for the
        // reply.
        for (int minute = 0; minute < 11 && !IsOpen; minute++)
            _run.World.Step(60);
        _run.Until(() => IsOpen);
    }

    [Fact]
    public void Whoever_has_just_pressed_for_a_table_gets_it_when_he_comes_back()
    {
        _run.Until(() => Answers == 1);
        ComeBack(days: 1);
        // The press follows right after the reply, so the table's window gets in before the bonus
        // and the bonus has to wait for the way home.
        _run.Until(() => Answers == 2);
        _run.World.Do(() => Find<Engine.Button>().Single(button => button.Object.Name == "mainmenu_tab_new_table").Click());
        _run.Until(() => _run.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndWithoutBet));
        Assert.False(IsOpen);

        _run.World.Do(() => _run.Services.ScreenManager.HomeNavigation());
        _run.Until(() => IsOpen);
    }

    [Fact]
    public void Whoever_comes_back_too_late_for_his_match_gets_it_all_the_same()
    {
        using var folder = new DataFolder();
        // This run leaves a saved match in the folder and ends. The next run reads the same folder
        // and finds a match to return to.
        using (var cutOff = new GameRun(new BackendLine(_backend), dataFolder: folder.Path))
        {
            cutOff.Until(() => cutOff.IsReady);
            cutOff.World.Do(() =>
                cutOff.Services.Variables.SavedRoomData = SavedRoomData.Begin(cutOff.Services.UserInfo.MasterId, "12abcdef")
            );
        }
        // One day makes the bonus due and the saved match too old.
        _clock.Ahead += TimeSpan.FromDays(1);
        using var run = new GameRun(new BackendLine(_backend), dataFolder: folder.Path, greets: true);
        run.Until(() => run.Buttons.Contains("gui_btn_ok"));
        run.Press("gui_btn_ok");
        run.Until(() => run.Buttons.Contains(Take));
    }

    [Fact]
    public void It_comes_when_all_that_was_to_be_said_has_been_read()
    {
        _run.Until(() => Answers == 1);
        string[] sentences = ["first", "second"];
        _run.World.Do(() =>
        {
            foreach (string sentence in sentences)
                _run.Services.LobbyUIManager.Tell(new DialogData(Engine.Emoji.Parrot, null).WithButton(sentence, ButtonCommands.Close));
        });
        ComeBack(days: 1);
        foreach (string sentence in sentences)
        {
            _run.Until(() => _run.Buttons.Contains(sentence));
            _run.World.Step(1);
            // Still the one reply from the start: while a dialog is left to read, the game doesn't
            // even ask for the bonus.
            Assert.Equal(1, Answers);
            _run.Press(sentence);
        }
        _run.Until(() => IsOpen);
    }

    [Fact]
    public void Whoever_took_it_elsewhere_is_told_so_and_nothing_flies()
    {
        ComeBack(days: 1);
        _run.Until(() => _run.Buttons.Contains(Take));
        bool isTaken = false;
        // Takes the bonus straight from the backend, past the open window, which goes on offering
        // it. The press below is then refused.
        _run.World.Do(() =>
            _run.Services.GameService.ExecuteCloudScript(
                CloudScripts.ReceiveDailyRewards.WithPayload(new(1)).OnSuccess(() => isTaken = true)
            )
        );
        _run.Until(() => isTaken);
        _run.Press(Take);
        // On a slow machine he is first asked whether he wants to go on waiting.
        _run.Until(() => !IsOpen);
        Assert.True(_run.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog) && !IsFlying);
    }

    /// <summary>How often the backend has said what is due.</summary>
    int Answers => _run.Lines.Count(line => line.Message.Contains("[getDailyReward] => executed with"));

    bool IsOpen => _run.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndDailyBonus);

    bool IsFlying => Find<PrizeFlight>().Any();

    string Purse => Find<Purse>().Single().Object.GetInChildren<Engine.Text>()!.Content;

    /// <summary>
    /// Lazy, so the search runs over the top scenes each time the result is read.
    /// </summary>
    IEnumerable<T> Find<T>()
        where T : class => _run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<T>());

    void ClickIntoCorner()
    {
        var mouse = _run.World.Input.Mouse;
        mouse.MoveTo(Vector2.One);
        // Press and release get a step each, so the game sees both.
        foreach (bool isDown in new[] { true, false })
        {
            mouse.Left.Set(isDown);
            _run.World.Step(.05);
        }
    }

    /// <summary>From a match that has lasted a while.</summary>
    void ComeBack(int days)
    {
        // The clock has to move before the game hears of the exit, or the question would still
        // fall on the old day.
        _clock.Ahead += TimeSpan.FromDays(days);
        _run.World.Do(() => _run.Services.GameStateNotifier.Notify(GameState.Exit));
    }
}
