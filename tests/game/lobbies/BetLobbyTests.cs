using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Lobbies;

/// <summary>People who find each other at tables with a bet.</summary>
public sealed class BetLobbyTests : IDisposable
{
    const double Frame = .1;

    readonly BackendService _backend = new();
    readonly Hour _hour = new();
    readonly List<Guest> _guests = [];

    /// <summary>Goes with the worlds of the players.</summary>
    sealed class Hour : TimeProvider
    {
        public TimeSpan Passed { get; set; }

        public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch.AddYears(60) + Passed;

        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override long GetTimestamp() => Passed.Ticks;
    }

    sealed class Guest(GameRun run)
    {
        public GameRun Run => run;

        public Entity Game { get; } = run.Services;

        public long Chips => Game.UserResources!.GetSubtractableResource(VirtualCurrency.Chips.ID).Value;

        public bool IsPlaying => Game.StartupManager.GamePlayManager != null;

        /// <summary>He can begin anew.</summary>
        public bool IsInMenu => Clickable.Any(IsSoloButton);

        public bool IsSoloButton(Selectable control) =>
            Game.LobbyUIManager.GetWindow(LogicAtomWindowLobby.WndMainMenu) is UIMainMenuController { IsVisible: true } menu
            && menu.GetElement(EventSource.WndMainMenuNewSoloGameBtn) == control.Object;

        /// <summary>What a pointer could press: nothing lies over it.</summary>
        public IReadOnlyList<Selectable> Clickable =>
            [
                .. run
                    .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Selectable>())
                    .Where(control => control is Button or Toggle && control.CanInteract && IsOnTop(control)),
            ];

        bool IsOnTop(Selectable control)
        {
            var corners = control.Rect.WorldCorners;
            var pixel = run.World.Camera.ToScreen(new System.Numerics.Vector3((corners[0] + corners[2]) / 2, 0));
            return run.World.Pointers.HitAt(new(pixel.X, pixel.Y)) is { } hit
                && run.World.Pointers.TakerOf(hit.Object, PointerKind.Click) == control.Object;
        }

        public static void Press(Selectable control)
        {
            if (control is Button button)
                button.Click();
            else
                ((Toggle)control).OnSubmit();
        }
    }

    public void Dispose()
    {
        _guests.ForEach(guest => guest.Run.Dispose());
        _backend.Dispose();
    }

    void Invite(int count)
    {
        var rooms = new InMemoryRooms(_hour);
        for (int i = 0; i < count; i++)
        {
            var run = new GameRun(new InProcessConnection(_backend), rooms);
            run.Until(() => run.IsReady);
            _guests.Add(new Guest(run));
        }
    }

    void Wait(double seconds)
    {
        for (double time = 0; time < seconds; time += Frame)
        {
            _hour.Passed += TimeSpan.FromSeconds(Frame);
            _guests.ForEach(guest => guest.Run.World.Step(Frame));
            Thread.Yield();
        }
    }

    bool WaitFor(Func<bool> condition, double seconds)
    {
        for (double time = 0; time < seconds; time += Frame)
        {
            if (condition())
                return true;
            Wait(Frame);
        }
        return false;
    }

    [Theory]
    [InlineData(1), InlineData(3)]
    public void Whatever_is_pressed_there_is_a_way_out_and_only_matches_cost_chips(int players)
    {
        Invite(players);
        var random = new Random(players);
        var chips = _guests.ConvertAll(guest => guest.Chips);
        var hasPlayed = new bool[_guests.Count];
        for (int round = 0; round < 8; round++)
        {
            for (int frame = 0; frame < 600; frame++)
            {
                Wait(Frame);
                foreach (var (i, guest) in _guests.Index())
                    guest.Run.World.Do(() => Fiddle(guest, random));
                foreach (var (i, guest) in _guests.Index())
                    hasPlayed[i] |= guest.IsPlaying;
            }
            foreach (var (i, guest) in _guests.Index())
            {
                bool isInMenu = false;
                for (int second = 0; second < 90 && !isInMenu; second++)
                {
                    Wait(1);
                    guest.Run.World.Do(() =>
                    {
                        isInMenu = guest.IsInMenu;
                        if (!isInMenu)
                            WalkOut(guest);
                    });
                }
                Assert.True(isInMenu, $"Player {i} is stuck in round {round}:\n{Describe(guest)}");
            }
        }
        Wait(10);
        foreach (var (i, guest) in _guests.Index())
            if (!hasPlayed[i])
                Assert.Equal(chips[i], guest.Chips);
    }

    [Fact]
    public void Who_vanishes_in_the_countdown_leaves_the_other_his_table()
    {
        Invite(2);
        var (left, lost) = (_guests[0], _guests[1]);
        foreach (var guest in _guests)
        {
            Press(guest, guest.IsSoloButton);
            Press(guest, "createroom_btn_create_matchmaking");
        }
        Assert.True(WaitFor(() => _guests.TrueForAll(guest => guest.Game.StartMatchTimerHandler.IsInitialized), 20));
        _guests.Remove(lost);
        lost.Run.World.Do(() => lost.Game.Context.Get<RoomClient>()!.Cut());
        Press(left, "gui_btn_cancel");
        lost.Run.Dispose();
        Assert.False(left.IsPlaying || left.Game.StartMatchTimerHandler.IsInitialized);
        Press(left, "createroom_txt_header");
    }

    [Fact]
    public void A_table_that_closes_while_somebody_joins_it_costs_him_nothing()
    {
        Invite(2);
        var (host, late) = (_guests[0], _guests[1]);
        long chips = late.Chips;
        Press(host, host.IsSoloButton);
        Press(host, "createroom_txt_header");
        Press(host, "createroom_btn_create_matchmaking");
        Press(late, late.IsSoloButton);
        Press(late, control => control.Object.Get<RoomInfoView>() is { IsEmpty: false });
        Press(host, "gui_btn_cancel");
        Press(late, "gui_btn_join");
        Press(late, "gui_btn_ok");
        Press(late, "createroom_txt_header");
        late.Run.World.Do(() => late.Game.ScreenManager.HomeNavigation());
        Wait(5);
        Assert.Equal(chips, late.Chips);
    }

    void Press(Guest guest, string button) => Press(guest, control => control.Object.Name == button);

    /// <summary>As soon as it can be pressed.</summary>
    void Press(Guest guest, Predicate<Selectable> which)
    {
        bool isDone = WaitFor(
            () =>
            {
                bool isPressed = false;
                guest.Run.World.Do(() =>
                {
                    if (guest.Clickable.FirstOrDefault(control => which(control)) is not { } control)
                        return;
                    Guest.Press(control);
                    isPressed = true;
                });
                return isPressed;
            },
            40
        );
        Assert.True(isDone, Describe(guest));
    }

    static void Fiddle(Guest guest, Random random)
    {
        switch (random.Next(40))
        {
            case < 6:
                // Two at once, now and then.
                var all = guest.Clickable;
                for (int i = random.Next(4) == 0 ? 2 : 1; i > 0 && all.Count > 0; i--)
                    if (all[random.Next(all.Count)] is var control && IsOfThisTest(guest, control))
                        Guest.Press(control);
                break;
            case 6:
                guest.Game.LobbyUIManager.EscapeTopWindow();
                break;
            case 7 when random.Next(8) == 0:
                guest.Game.Context.Get<RoomClient>()!.Cut();
                break;
        }
    }

    static bool IsOfThisTest(Guest guest, Selectable control) =>
        control.Object.GetInParents<SoloLobbyView>() != null
        || control.Object.GetInParents<UIModalDialog>() != null && control.Object.Name != "gui_btn_yes"
        || guest.IsSoloButton(control);

    /// <summary>Leaves the match, answers questions with the first button, or goes back.</summary>
    static void WalkOut(Guest guest)
    {
        if (guest.IsPlaying)
            guest.Game.StartupManager.LeaveGame(GameState.MainMenu);
        else if (guest.Clickable.FirstOrDefault(control => control.Object.GetInParents<UIModalDialog>() != null) is { } answer)
            Guest.Press(answer);
        else
            guest.Game.LobbyUIManager.EscapeTopWindow();
    }

    static string Describe(Guest guest)
    {
        string state = "";
        guest.Run.World.Do(() =>
            state =
                $"{string.Join(" ", guest.Game.LobbyUIManager.OpenedWindows.Select(window => $"{window.TypeWindow}:{window.IsVisible}"))}\n"
                + $"can press {string.Join(" ", guest.Clickable.Select(control => control.Object.Name))}\n"
                + string.Join("\n", guest.Run.Lines.TakeLast(60).Select(line => line.Message))
        );
        return state;
    }
}
