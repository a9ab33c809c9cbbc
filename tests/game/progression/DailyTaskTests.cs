/*
 * Follows the daily tasks from the backend to the menu: the count of waiting prizes, their cards,
 * the change at midnight and prizes that arrive during a match. DoTasks finishes tasks at the
 * backend and makes the game fetch them; after that the tests press buttons or call managers and
 * wait until Waiting shows the result. Ask runs a script to its end, which also lets a test act
 * behind the game's back. Dispose looks through the log, so an exception fails whichever test
 * caused it.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Progression;

public sealed class DailyTaskTests : IDisposable
{
    const string Collect = "daily_tasks_btn_collect",
        Accept = "daily_tasks_completed_btn_take";

    readonly ShiftedClock _clock = new(hour: 1);
    readonly BackendService _backend;
    readonly GameRun _run;

    public DailyTaskTests()
    {
        _backend = new BackendService(time: _clock);
        _run = new GameRun(new BackendLine(_backend));
        // The tasks may come later than the menu, and the tests read them at once.
        _run.Until(() => _run.IsReady && Tasks.IsInitialized);
    }

    public void Dispose()
    {
        // Compares stacks and not a count, so a failure shows where the exceptions came from. It
        // runs before the game is disposed, while the log holds only what the test did.
        Assert.Equal([], _run.Lines.Where(line => line.Kind == LogKind.Exception).Select(line => line.Stack));
        _run.Dispose();
        _backend.Dispose();
    }

    [Fact]
    public void Whoever_has_done_tasks_is_told_so_and_takes_everything_home()
    {
        Assert.Equal(0, Waiting);
        DoTasks(5);
        Open(LogicAtomWindowLobby.WndDailyTasks);
        // Five tasks make eight things waiting, as three make five and four make six in the tests
        // below. One card may settle several of them, so the loop takes the next number from
        // Waiting and asks only that it falls.
        for (int left = 8; left > 0; left = Waiting)
        {
            _run.Until(() => Waiting == left && _run.Buttons.Contains(Collect));
            _run.Press(Collect);
            _run.Until(() => _run.Buttons.Contains(Accept));
            _run.Press(Accept);
            // The button has to be gone as well, or the next round could press the one from this
            // card.
            _run.Until(() => Waiting < left && !_run.Buttons.Contains(Accept));
        }
        _run.Until(() => Purse == "5 500");
        Assert.DoesNotContain(Collect, _run.Buttons);
    }

    [Fact]
    public void The_backend_says_how_many_days_can_be_seen_ahead()
    {
        var rewards = _run.Services.DailyRewardsManager;
        // Seven days come from the backend first, so the three below can only be the work of
        // SetDailyPassLength.
        _run.Until(() => rewards.RewardsSchedule.Count == 7);
        rewards.SetDailyPassLength(3);
        Assert.Equal(3, rewards.RewardsSchedule.Count);
    }

    [Fact]
    public void Who_took_a_prize_elsewhere_is_told_so_and_can_go_on()
    {
        DoTasks(3);
        Open(LogicAtomWindowLobby.WndDailyTasks);
        _run.Until(() => Waiting == 5 && _run.Buttons.Contains(Collect));
        // The game has heard that the card is there before somebody else opens it.
        foreach (var type in new[] { "DailyRewardBonus", "DailyRewardThree", "DailyRewardPerTask" })
            Ask(done => CloudScripts.ExchangeRewardCards.WithPayload(new(type, 3)).OnSuccess(done));
        // The cards are already spent at the backend while the game still counts five. The
        // exchange is refused, so a dialog comes in place of the card window, and the count then
        // falls to zero.
        _run.World.Do(() => _run.Services.PrizeCardManager.ExchangePrizeCards("DailyRewardBonus", 1));
        _run.Until(() => IsOpen(LogicAtomWindowLobby.WndModalDialog) && !IsOpen(LogicAtomWindowLobby.WndExchangeCard));
        _run.Until(() => Waiting == 0 && !_run.Buttons.Contains(Collect));
    }

    [Fact]
    public void At_midnight_there_are_other_tasks_and_what_was_left_comes_by_letter()
    {
        DoTasks(4);
        Open(LogicAtomWindowLobby.WndDailyTasks);
        _run.Until(() => Waiting == 6);
        // A copy, to be compared with the keys after midnight.
        string[] before = [.. Tasks.Tasks.Keys];
        _clock.Ahead += TimeSpan.FromDays(1);
        // Comes after the clock has moved, since what is due depends on the time.
        _backend.RunDueWork();
        for (int minute = 0; minute < 11 && Waiting > 0; minute++)
            _run.World.Step(60);
        _run.Until(() => Waiting == 0 && !Tasks.Tasks.Keys.SequenceEqual(before));
        _run.World.Do(() => _run.Services.MailboxManager.RequestMail());
        // A function and not a value, so each wait counts again.
        int Letters() => _run.Services.WaitingThings.Count(LogicAtomWindowLobby.WndNotifications, MailKind.Letters);
        _run.Until(() => Letters() == 1);
        Assert.DoesNotContain(Collect, _run.Buttons);
        // Read isn't taken.
        var mailbox = _run.Services.MailboxManager;
        _run.World.Do(() => mailbox.MarkAllMailAsRead());
        _run.Until(() => !mailbox.HaveNewMail);
        // Reading clears HaveNewMail but leaves the letter counted; only taking its items brings
        // the count to zero.
        Assert.Equal(1, Letters());
        _run.World.Do(() => mailbox.TakeItems(mailbox.MessagesList[0].Id));
        _run.Until(() => Letters() == 0);
    }

    [Fact]
    public void A_prize_that_comes_during_a_match_waits_for_the_menu()
    {
        DoTasks(3);
        var game = _run.Services;
        _run.World.Do(() =>
        {
            // The run began without greetings, so a copy of Launch with Greets set takes its place
            // in the context before the match begins. Everything else in it stays as it was.
            var launch = game.Context.Get<Launch>()! with { Greets = true };
            game.Context.Add(() => launch);
            game.StartupManager.StartTestGame(UserMapData.Of(game.World, game.MapPresetProvider.Definitions.First()));
        });
        _run.Until(() => game.StartupManager.GamePlayManager != null);
        bool isDone = false;
        _run.World.Do(() => new ShowPrizeCardCommand("DailyRewardThree", 1, game.Context).OnDone(() => isDone = true).Execute());
        // The command reports that it is done although no window has opened: the card is kept, and
        // shown after LeaveGame.
        _run.Until(() => isDone);
        Assert.False(IsOpen(LogicAtomWindowLobby.WndExchangeCard));
        _run.World.Do(() => game.StartupManager.LeaveGame(GameState.Exit));
        _run.Until(() => IsOpen(LogicAtomWindowLobby.WndExchangeCard));
    }

    IDailyTaskManager Tasks => _run.Services.DailyTaskManager;

    int Waiting => _run.Services.WaitingThings.Count(LogicAtomWindowLobby.WndDailyTasks);

    string Purse =>
        _run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Purse>()).Single().Object.GetInChildren<Engine.Text>()!.Content;

    /// <summary>
    /// The backend finishes the tasks first and RequestTasks then brings them over. Without the
    /// last wait a test would read the old counts.
    /// </summary>
    void DoTasks(int count)
    {
        Ask(done => TaskDay.Finish.WithPayload(count).OnSuccess(done));
        _run.World.Do(() => Tasks.RequestTasks());
        _run.Until(() => Tasks.TasksCompleted == count);
    }

    /// <summary>
    /// Takes a function because the callback that ends the wait is made here and has to get into
    /// the caller's script. Only success ends the wait.
    /// </summary>
    void Ask(Func<Action, CloudScript> onSuccess)
    {
        bool isDone = false;
        _run.World.Do(() => _run.Services.GameService.ExecuteCloudScript(onSuccess(() => isDone = true)));
        _run.Until(() => isDone);
    }

    void Open(LogicAtomWindowLobby window) => _run.World.Do(() => _run.Services.LobbyUIManager.ShowWindow(window));

    bool IsOpen(LogicAtomWindowLobby window) => _run.Services.LobbyUIManager.IsWindowOpened(window);
}
