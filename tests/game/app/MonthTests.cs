/*
 * Plays a month of daily visits against an in-process backend whose clock is moved ahead a day at
 * a time. Each day the test goes to the main menu, compares the waiting letters with what the day
 * before left behind, finishes tasks, takes prizes, sometimes spends or plays, and opens the menu
 * windows. Control alternates between World.Do, which runs code inside the game, and Wait or
 * Until, which let game time pass so that answers and animations arrive. At the end the backend's
 * books, its complaints and the game's log must be free of faults.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.Lobbies;
using static Mercavia.LogicAtomWindowLobby;

namespace Mercavia.Tests.App;

/// <summary>Somebody comes back every day for a month, looks at everything and takes what is his.</summary>
public sealed class MonthTests : IDisposable
{
    const int Days = 31;
    const string Spin = "fortune_roulette_txt_spin_button";

    /// <summary>What takes a prize or leads to it, the last step first.</summary>
    static readonly string[] Takers =
    [
        "dailybonus_btn_reward",
        "notifications_btn_take",
        "daily_tasks_completed_btn_take",
        "fortune_roulette_skip_animation_btn_txt",
        "gui_btn_ok",
        "not_enough_gold_btn_later",
        "gui_btn_no",
    ];

    readonly ShiftedClock _clock = new();
    readonly BackendService _backend;
    readonly GameRun _run;
    readonly Guest _guest;
    /// <summary>
    /// Receives what the backend logs; the test expects it to be empty at the end.
    /// </summary>
    readonly List<string> _complaints = [];
    /// <summary>
    /// The fixed seed makes each run pick the same tasks and goods, so a failure can be repeated.
    /// </summary>
    readonly Random _random = new(1);

    /// <summary>
    /// Makes test.countBonuses known by its name before the first backend of this class is built.
    /// </summary>
    static MonthTests() => CloudFunctions.Register(typeof(MonthTests));

    public MonthTests()
    {
        // One month ends among these days, late enough for a prize, and none of them ends by itself.
        var now = DateTime.UtcNow;
        // On 20 March this leads to 10 April, 01:00. Thirty days later it is 10 May, so one month
        // end is crossed, and 23 hours are left before a day could end while the test runs.
        _clock.Ahead = new DateTime(now.Year, now.Month, 10, 1, 0, 0).AddMonths(1) - now;
        _backend = new BackendService(time: _clock, log: _complaints.Add);
        _run = new GameRun(new InProcessConnection(_backend), greets: true);
        _guest = new Guest(_run.World);
        // The tests may touch windows and services only after this.
        _run.Until(() => _run.IsReady);
    }

    IUIManager<LogicAtomWindowLobby> Windows => _run.Services.LobbyUIManager;

    int Month => new GameCalendar().Find(Period.Month, _clock.GetUtcNow().UtcDateTime);

    IWaitingThings Waiting => _run.Services.WaitingThings;

    public void Dispose()
    {
        // The game goes first, as its connection still talks to the backend.
        _run.Dispose();
        _backend.Dispose();
    }

    [Fact]
    public void Every_day_of_a_month_the_marks_tell_what_there_is_and_nothing_gets_lost()
    {
        // Carried from one day to the next: the tasks left untaken yesterday, and yesterday's
        // month. The largest integer keeps the first day from looking like a new month.
        int missed = 0,
            month = int.MaxValue;
        for (int day = 0; day < Days; day++)
        {
            if (day > 0)
                BeginDay();
            // Letters are counted only after the greeting windows are gone. Any number of missed
            // tasks makes one letter and a new month one more, so three missed tasks on the first
            // of a month give two.
            GoHome();
            // The month's stardust has brought him a prize.
            Assert.Equal(Math.Sign(missed) + (Month > month ? 1 : 0), Waiting.Count(WndNotifications, MailKind.Letters));
            month = Month;
            // Days 1, 4, 7 and so on pass without a finished task.
            if (day % 3 != 1)
                Ask(done => TaskDay.Finish.WithPayload(_random.Next(6)).OnSuccess(done));
            _run.World.Do(() => _run.Services.DailyTaskManager.RequestTasks());
            Wait(1);
            // On some days he only looks.
            if (day % 7 != 5)
            {
                // Skipped on days 5, 12, 19 and 26, which leaves something for the next day's
                // letter to bring.
                TakeAll();
                // Days 4, 14 and 24, none of which is a day for only looking. The second TakeAll
                // collects what the spending brought.
                if (day % 10 == 4)
                    Spend();
                TakeAll();
            }
            if (day == 8)
                Play();
            foreach (var window in _run.MenuWindows)
                Visit(window);
            // Read last, since tomorrow's letter depends on what is still there when the day ends.
            missed = Waiting.Count(WndDailyTasks);
        }
        // Thirty bonuses for 31 days, counted in the backend's database and not on the screen.
        Assert.Equal(Days - 1, CountBonuses());
        Assert.Equal([], _backend.FindWrongBalances());
        Assert.Equal([], _complaints);
        // The distinct messages become the text of the failure, so it names each fault once.
        string faults = string.Join('\n', _run.Lines.Where(IsFault).Select(line => line.Message).Distinct());
        Assert.True(faults == "", faults);
    }

    /// <summary>
    /// Lines above a warning are faults unless they carry the one known marker; information and
    /// warnings are faults only when they report a missing string.
    /// </summary>
    static bool IsFault(LogLine line) =>
        line.Kind is not (LogKind.Info or LogKind.Warning)
            // Where bots sit on all seats, the backend finds no player.
            ? !line.Message.Contains("[startGameV2NoBet]")
            : line.Message.StartsWith("String not found", StringComparison.Ordinal);

    void BeginDay()
    {
        // The clock moves first, so that the backend finds the work of the new day due and the
        // game then learns of a day that has already begun.
        _clock.Ahead += TimeSpan.FromDays(1);
        _backend.RunDueWork();
        // Noted before Follow, so that the wait below has the old day to compare with.
        int before = _run.Services.GameDays.Today![Period.Day].Number;
        _run.World.Do(() => _run.Services.GameDays.Follow());
        _run.Until(() => _run.Services.GameDays.Today![Period.Day].Number > before);
        // So long it takes until the game looks for letters.
        Wait(21);
    }

    /// <summary>Opens something and goes back.</summary>
    void Visit(LogicAtomWindowLobby window)
    {
        _run.World.Do(() => Windows.ShowWindow(window));
        Wait(1);
        GoHome();
    }

    void GoHome()
    {
        // Gives up after sixty tries of half a second each. Prizes are pressed before anything is
        // escaped, so that a window with a reward is not just closed.
        for (int i = 0; i < 60; i++)
        {
            if (_guest.IsInMenu)
                return;
            if (!PressAny(Takers))
                _run.World.Do(() => Windows.EscapeTopWindow());
            Wait(.5);
        }
        Assert.Fail(Describe());
    }

    /// <summary>Prizes bring tickets and chests, so he goes round until nothing waits any more.</summary>
    void TakeAll()
    {
        (LogicAtomWindowLobby Window, string Button)[] places =
        [
            (WndNotifications, "notifications_btn_take"),
            (WndDailyTasks, "daily_tasks_btn_collect"),
            (WndMainMenuFortuneRoulette, Spin),
            (WndTournamentRoulette, Spin),
        ];
        int round = 0;
        do
        {
            // Eight rounds are allowed. If something still waits after them, a mark does not go
            // out and the test fails here instead of looping forever.
            Assert.True(++round < 9, Describe());
            // Each place is visited even when its mark is at zero, because Use also checks that an
            // unmarked window offers nothing.
            foreach (var (window, button) in places)
                Use(window, button);
            OpenChests();
        } while (places.Any(place => Waiting.Count(place.Window) > 0) || Waiting.Count(WndInventory) > 0);
    }

    /// <summary>Presses every price that he can pay, and turns the wheel that takes chips.</summary>
    void Spend()
    {
        foreach (var store in new[] { WndChipsStore, WndBoostersStore, WndCinemaStore, WndCapitalistRoulette })
        {
            _run.World.Do(() => Windows.ShowWindow(store));
            Wait(1);
            for (int i = 0; i < 12; i++)
            {
                // Goods are looked up and pressed in the same call, so that the control cannot
                // vanish in between. With nothing to press, only time passes.
                _run.World.Do(() =>
                {
                    Selectable[] goods =
                    [
                        .. _guest.Clickable.Where(control =>
                            control is PriceButton || control.Object.Name is Spin or "storecinema_btn_get_ticket"
                        ),
                    ];
                    if (goods.Length > 0)
                        Guest.Press(goods[_random.Next(goods.Length)]);
                });
                Wait(1);
                // About six seconds for confirming the purchase and taking what it brings.
                for (int step = 0; step < 12; step++)
                {
                    PressAny(["gui_btn_yes", .. Takers]);
                    Wait(.5);
                }
            }
            GoHome();
        }
    }

    /// <summary>A private match, in which bots decide for him, too.</summary>
    void Play()
    {
        var startup = _run.Services.StartupManager;
        _run.World.Do(() => startup.StartGameWithoutBetMode());
        // The seats can be changed only once the room exists, has a player and the journey to it
        // is over.
        _run.Until(() => startup.CurrentRoomSettings is { RoomPlayersSettings.PlayerCount: > 0 } && !startup.IsTravelling);
        // He hears himself say who he is.
        _run.World.Step(.1);
        _run.World.Do(() =>
        {
            var seats = startup.CurrentRoomSettings!.RoomPlayersSettings;
            // With his own seat played by a bot and a second bot beside him, the match reaches its
            // result without any input.
            seats.GetRoomPlayerInfo(0)!.IsBot = true;
            seats.SetPlayerProperties(
                1,
                new RoomPlayerInfo
                {
                    Id = "1001",
                    IsBot = true,
                    OwnerId = startup.CurrentRoomSettings!.MyPlayerId,
                }
            );
            startup.Start(WndWithoutBet);
        });
        _run.Until(() => startup.GamePlayManager?.UIManager?.IsWindowOpened(LogicAtomWindowGameplay.WndResult) == true);
        _run.World.Do(() => startup.GamePlayManager!.UIManager.CloseWindow(LogicAtomWindowGameplay.WndResult, WindowResult.Quit));
        // Quitting is finished only when the room's settings are gone; going home earlier would
        // meet a match that is still being left.
        _run.Until(() => startup.CurrentRoomSettings == null);
        Wait(3);
        GoHome();
    }

    void OpenChests()
    {
        while (Waiting.Count(WndInventory) > 0)
        {
            // First throws if the mark counts chests of which none can be opened, so the mark is
            // tested here as well. A chest without a price, or with a price of zero, counts as one
            // that can be opened.
            var chest = _run.Services.LootboxesManager.Definitions.First(CanOpen);
            int count = CountOf(chest);
            _run.World.Do(() => Windows.Show(new OwnedLootbox(chest)));
            Wait(1);
            Assert.True(PressAny(["daily_gift_closed_btn_open_one"]), Describe());
            Wait(1);
            // The key costs gold.
            PressAny(["gui_btn_yes"]);
            Wait(1);
            GoHome();
            Wait(1);
            // Exactly one chest must be gone, which also catches a press that opened nothing.
            Assert.True(CountOf(chest) == count - 1, Describe());
        }
    }

    int CountOf(LootboxDefinition chest) => _run.Services.PlayerInventoryService.GetItemsQuantity(chest.ItemId);

    /// <summary>Some take more gold than he has.</summary>
    bool CanOpen(LootboxDefinition chest) =>
        CountOf(chest) > 0
        && (
            _run.Services.LootboxesManager.GetKeyPrice(chest, 1) is not { Value: > 0 } price
            || _run.Services.CurrencyDataProvider.CanSubtract(price.Currency.ID, (int)price.Value)
        );

    /// <summary>Takes what a window offers, which has to be what its mark said.</summary>
    void Use(LogicAtomWindowLobby window, string button)
    {
        // Read before the window opens, as taking things changes the count. For notifications only
        // letters count, since other kinds have nothing to take.
        bool waits = window == WndNotifications ? Waiting.Count(window, MailKind.Letters) > 0 : Waiting.Count(window) > 0;
        _run.World.Do(() => Windows.ShowWindow(window));
        Wait(1.5);
        bool isTaken = false;
        // Cards are dealt, and wheels turn, for some seconds.
        for (int idle = 0; idle < 16; idle++)
        {
            if (PressAny([.. Takers, button], out string? name))
            {
                // Other buttons, such as an OK on the way, are pressed but do not count as taking
                // what the mark promised.
                isTaken |= name == button;
                idle = 0;
            }
            Wait(.5);
        }
        // Fails both ways: a mark with nothing behind it, and something to take without a mark.
        Assert.True(waits == isTaken, $"{window}: {waits}, {isTaken}\n{Describe()}");
        GoHome();
    }

    bool PressAny(string[] buttons) => PressAny(buttons, out _);

    bool PressAny(string[] buttons, out string? name)
    {
        string? pressed = null;
        _run.World.Do(() =>
        {
            // The first clickable control with one of the names is pressed, so the order on the
            // screen decides and not the order of the names.
            if (_guest.Clickable.FirstOrDefault(control => buttons.Contains(control.Object.Name)) is not { } control)
                return;
            pressed = control.Object.Name;
            Guest.Press(control);
        });
        name = pressed;
        return pressed != null;
    }

    void Wait(double seconds)
    {
        // Small steps let animations and answers proceed as in play. Rounding in the subtraction
        // can add a step, so the time is approximate.
        for (double left = seconds; left > 0; left -= .1)
            _run.World.Step(.1);
    }

    /// <summary>
    /// Turns a cloud call into a blocking one: the caller puts the given action into its script's
    /// success handler, and the wait ends when that has run. An error does not end it.
    /// </summary>
    void Ask(Func<Action, CloudScript> onSuccess)
    {
        bool isDone = false;
        _run.World.Do(() => _run.Services.GameService.ExecuteCloudScript(onSuccess(() => isDone = true)));
        _run.Until(() => isDone);
    }

    int CountBonuses()
    {
        int count = -1;
        Ask(done =>
            new CloudScript<int>("test.countBonuses").OnSuccess(all =>
            {
                // Stored before done is called, so the count is there when Ask returns.
                count = all;
                done();
            })
        );
        return count;
    }

    /// <summary>
    /// Runs in the backend for the calling player and counts the booked changes themselves, so a
    /// bonus paid twice or not at all shows up.
    /// </summary>
    [CloudFunction("test.countBonuses")]
    static int CountBonuses(BackendCall call) =>
        call
            .Database.Rows<int>(
                $"select count(*) from balance_change where account = {call.PlayerId} and currency = 'ch' and reason = 'daily bonus'"
            )
            .Single();

    /// <summary>
    /// Text for failures: opened windows, controls that can be pressed and the last 40 lines.
    /// Callers pass it as an argument, so it is built even when their assertion holds.
    /// </summary>
    string Describe()
    {
        string state = "";
        _run.World.Do(() =>
            state =
                $"{string.Join(" ", Windows.OpenedWindows.Select(window => $"{window.TypeWindow}:{window.IsVisible}"))}\n"
                + $"can press {string.Join(" ", _guest.Clickable.Select(control => control.Object.Name))}\n"
                + string.Join("\n", _guest.Lines.TakeLast(40))
        );
        return state;
    }
}
