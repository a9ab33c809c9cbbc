/*
 * Runs the game against an in-process backend and checks what the main menu shows and where it
 * leads: badges, banners, the wheel's timer, the online count, the question on leaving and the
 * focus of a pad. Each test builds its own backend and game and waits for readiness first. Changes
 * are made inside World.Do, and results are polled with Until, because windows and replies need
 * further steps to arrive.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;
using Mercavia.Tests.Input;
using static Mercavia.LogicAtomWindowLobby;

namespace Mercavia.Tests.Menus;

public class MainMenuTests
{
    /// <summary>
    /// Keys for two independent sources of waiting things, unknown to the menu, so the badge has to
    /// work from the counts alone.
    /// </summary>
    enum Prize
    {
        Daily,
        Weekly,
    }

    [Fact]
    public void A_button_says_how_much_waits_behind_it_until_it_has_been_seen()
    {
        using var backend = new BackendService();
        using var run = new GameRun(new InProcessConnection(backend));
        run.Until(() => run.IsReady);
        // Null means a missing button as well as a missing badge, so waiting for "1" first proves
        // that the button is there.
        string? Badge(EventSource button) =>
            run.Services.LobbyUIManager.GetWindow(WndMainMenu).GetElement(button)?.GetInChildren<Badge>()?.Content;

        // News.
        run.Until(() => Badge(EventSource.WndMainMenuNotificationsBtn) == "1");
        run.World.Do(() => run.Services.LobbyUIManager.ShowWindow(WndNotifications));
        run.Until(() => Badge(EventSource.WndMainMenuNotificationsBtn) == null);

        // Whatever else somebody has to say, the menu knows nothing of it.
        foreach (
            var (what, count, all) in new (Enum, int, string?)[]
            {
                (Prize.Daily, 2, "2"),
                (Prize.Weekly, 1, "3"),
                (Prize.Daily, 99, "99+"),
                (Prize.Daily, 0, "1"),
                (Prize.Weekly, 0, null),
            }
        )
        {
            // Set replaces the count of one source and the badge shows the sum: 2, then 2 + 1 = 3,
            // then 99 + 1 as "99+", then 0 + 1 = 1, and no badge at zero.
            run.World.Do(() => run.Services.WaitingThings.Set(WndRules, what, count));
            Assert.Equal(all, Badge(EventSource.WndMainMenuRulesBtn));
        }
    }

    [Fact]
    public void Every_tournament_has_its_banner_and_a_wheel_turned_to_the_end_tells_when_it_turns_again()
    {
        CloudFunctions.Register(typeof(MainMenuTests));
        var clock = new ShiftedClock(hour: 12);
        using var backend = new BackendService(time: clock);
        using var run = new GameRun(new InProcessConnection(backend));
        // Tournament and day arrive separately from readiness, and the steps below need both.
        run.Until(() => run is { IsReady: true, Services: { TournamentManager.Tournament: not null, GameDays.Today: not null } });
        // Sprite names carry two digits, so set 3 needs Skin03.
        Assert.All(Content.Get<int[]>("CupSets"), set => Assert.NotNull(run.World.Assets.Load<Sprite>($"Tournaments/Skin{set:00}")));
        run.World.Do(() => Assert.NotNull(run.Services.TournamentManager.GetTournamentBanner()));

        bool Waits() =>
            run.Services.LobbyUIManager.GetWindow(WndMainMenu).GetElement(EventSource.WndMainMenuFortune)!.GetInChildren<TimerView>()
            != null;
        Assert.False(Waits());
        // The spins are used up on the backend without the client's doing. It must ask for the
        // wheel again, and does so in OnSuccess, since an earlier request could still read the
        // unturned wheel.
        run.World.Do(() =>
            run.Services.GameService.ExecuteCloudScript(
                new CloudScript("test.turnAll").OnSuccess(() => run.Services.FortuneRouletteManager.RequestData())
            )
        );
        run.Until(Waits);
        // Twelve o'clock plus 13 hours passes midnight, so Follow finds a new day and the timer
        // has to go.
        clock.Ahead += TimeSpan.FromHours(13);
        run.World.Do(() => run.Services.GameDays.Follow());
        run.Until(() => !Waits());
    }

    [CloudFunction("test.turnAll")]
    static void TurnAll(BackendCall call)
    {
        // The tickets are granted before the visit is made, so SpinsLeft can take them in and one
        // call uses up everything.
        call.Grant(new Dictionary<string, int> { ["fortune_roulette_ticket"] = 10 }, "sample");
        var wheel = new RouletteVisit(call, "Fortune");
        wheel.Spin(wheel.Data.SpinsLeft);
    }

    [Fact]
    public void Who_rests_in_the_menu_sees_how_many_are_online_and_tells_his_region_once()
    {
        int told = 0;
        using var backend = new BackendService();
        var rooms = new InMemoryRooms();
        // Counts the requests that name the region tag and returns null, which leaves the answer
        // to the backend.
        using var ann = new GameRun(new BackendLine(backend, (_, body) =>
            {
                told += body.Contains("SelectConnectedRegionTag") ? 1 : 0;
                return null;
            }), rooms);
        bool Counts(int players) =>
            ann
                .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Engine.Text>())
                .Any(text => text.Content.EndsWith($": {players}"));
        ann.Until(() => ann.IsReady && Counts(1));
        double start = ann.World.Clock.RealTime;
        // A minute of game time in the menu gives a repeated report of the region the chance to
        // show up in the count.
        ann.Until(() => ann.World.Clock.RealTime > start + 60);
        using var bob = new GameRun(new InProcessConnection(backend), rooms);
        // Bob's services may not exist yet on the first polls, hence the null check. Both games
        // share the same rooms, or Ann could not count him.
        bob.Until(() => bob.Services.RealtimeMultiplayerBackend?.IsInsideLobby == true);
        ann.Until(() => Counts(2));
        Assert.Equal(1, told);
    }

    [Fact]
    public void Who_presses_back_twice_is_asked_once_whether_he_leaves()
    {
        using var backend = new BackendService();
        using var run = new GameRun(new InProcessConnection(backend));
        run.Until(() => run.IsReady);
        for (int i = 0; i < 2; i++)
            run.World.Do(() => run.Services.LobbyUIManager.EscapeTopWindow());
        run.Until(() => run.Buttons.Contains("gui_btn_no"));
        run.Press("gui_btn_no");
        // Two seconds of steps let a second question appear, had the second press queued one.
        for (int i = 0; i < 20; i++)
            run.World.Step(.1);
        Assert.DoesNotContain("gui_btn_no", run.Buttons);
    }

    /// <summary>Lobbies close the menu before they open, other screens after that.</summary>
    [Theory]
    [InlineData(EventSource.LeaguesPlayButton, WndLeaguesLobby), InlineData(EventSource.WndMainMenuHallOfFameBtn, WndLeaderBoard)]
    public void Who_comes_home_by_pad_stands_at_the_button_by_which_he_left(EventSource button, LogicAtomWindowLobby screen)
    {
        using var backend = new BackendService();
        using var run = new GameRun(new InProcessConnection(backend));
        run.Until(() => run.IsReady);
        var player = new PadPlayer(run.World);
        var windows = run.Services.LobbyUIManager;
        // Looked up again at each call, because the menu closes and reopens in between.
        SceneObject? Door() => windows.GetWindow(WndMainMenu).GetElement(button);
        run.World.Selection.Select(Door());
        player.Press("south");
        run.Until(() => windows.IsWindowOpened(screen) && !windows.IsWindowOpened(WndMainMenu));
        player.Wait(1);
        player.Press("east");
        run.Until(() => windows.IsWindowOpened(WndMainMenu));
        player.Wait(1);
        // Without this check, a missing button and a missing focus would count as equal.
        Assert.NotNull(player.Focus);
        Assert.Equal(Door(), player.Focus);
    }
}
