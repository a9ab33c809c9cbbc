using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Lobbies;

/// <summary>People in games of their own, who meet over one backend and one service for rooms.</summary>
public abstract class LobbyTests : IDisposable
{
    /// <summary>The button by which somebody agrees to play.</summary>
    protected const string Play = "createroom_btn_create_matchmaking";

    const double Frame = .1;

    readonly Hour _hour = new();
    readonly Referee _referee = new();
    readonly InMemoryRooms _rooms;
    readonly RoomMatches _matches;
    readonly BackendService _backend;
    readonly List<GameRun> _runs = [];
    readonly List<Guest> _guests = [];
    int _invited;

    protected IReadOnlyList<Guest> Guests => _guests;

    protected InMemoryRooms Rooms => _rooms;

    protected BackendService Backend => _backend;

    /// <summary>The backend's.</summary>
    protected ShiftedClock Clock { get; } = new();

    /// <summary>So many seconds have passed for everybody.</summary>
    protected Action<double>? Stepped { get; set; }

    protected LobbyTests()
    {
        _rooms = new InMemoryRooms(
            _hour,
            new Random(1).Next,
            new()
            {
                FindPlayers = _referee.FindPlayers,
                Begin = match => Task.FromResult(_backend!.Begin(match)),
                Fits = _ => _matches!.Version == null,
            }
        );
        _matches = new RoomMatches(_rooms);
        _backend = new BackendService(time: Clock, matches: _matches);
    }

    /// <summary>Goes with the worlds of the players.</summary>
    sealed class Hour : TimeProvider
    {
        public TimeSpan Passed { get; set; }

        public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch.AddYears(60) + Passed;

        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override long GetTimestamp() => Passed.Ticks;
    }

    /// <summary>His line breaks, and nobody gets another before <see cref="Mend"/>.</summary>
    /// <param name="isNoticed">Else the others go on believing that he is there.</param>
    protected void Cut(Guest guest, bool isNoticed = true)
    {
        (_rooms.IsReachable, _rooms.NoticesLosses) = (false, isNoticed);
        guest.World.Do(() => guest.Game.Context.Get<RoomClient>()!.Cut());
    }

    /// <summary>From now on each message takes up to so many milliseconds.</summary>
    protected void Slow(Random random, int most) => _rooms.Delay = () => random.Next(most);

    protected void Mend() => (_rooms.IsReachable, _rooms.NoticesLosses) = (true, true);

    /// <summary>His program ends.</summary>
    /// <param name="isKilled">Without a word.</param>
    protected void Lose(Guest guest, bool isKilled = true)
    {
        _guests.Remove(guest);
        if (isKilled)
            guest.World.Do(() =>
            {
                var client = guest.Game.Context.Get<RoomClient>()!;
                client.Cut();
                // It hears of it, and so can't say farewell.
                client.Pump();
            });
        guest.World.Dispose();
    }

    public void Dispose()
    {
        _guests.ForEach(guest => guest.World.Dispose());
        _backend.Dispose();
        _referee.Dispose();
        string faults = string.Join('\n', _guests.SelectMany(guest => guest.Faults));
        Assert.True(faults == "", faults);
    }

    /// <summary>A dialog has told him so.</summary>
    protected static bool HasRead(Guest guest, string text) =>
        guest.Lines.Any(line => line.EndsWith("description: " + text, StringComparison.Ordinal));

    /// <summary>The server crashes under all who were cut off, and starts anew.</summary>
    protected void Restart()
    {
        _rooms.Restart();
        _backend.TakeRooms(_ => []);
    }

    /// <summary>A server of another version takes over.</summary>
    protected void Update()
    {
        _matches.Version = "another";
        _rooms.Replace();
    }

    /// <summary>What the referee says of the match that somebody plays.</summary>
    protected MatchVerdict Judge(Guest guest) => _referee.Judge(_rooms.FindMatch(guest.Game.UserInfo.MasterId)!.Value.Log);

    protected void Invite(int count)
    {
        for (int i = 0; i < count; i++)
            Invite();
    }

    /// <param name="dataFolder">Of the guest's machine, if he may come again.</param>
    /// <param name="greets">Lets things open by themselves in the menu.</param>
    /// <param name="line">Of his own to the backend.</param>
    protected Guest Invite(string? dataFolder = null, bool greets = false, IBackendConnection? line = null)
    {
        var run = new GameRun(line ?? new InProcessConnection(_backend), _rooms, dataFolder, greets: greets, seed: ++_invited);
        run.Until(() => run.IsReady);
        _runs.Add(run);
        _guests.Add(new Guest(run.World));
        return _guests[^1];
    }

    /// <summary>Answers to one function come when the test says so.</summary>
    protected sealed class SlowLine(BackendService backend, string function, Task answered) : IBackendConnection
    {
        public Task Answered { get; set; } = answered;

        public async Task<string> Exchange(BackendMessage message, CancellationToken cancel)
        {
            if (message.Operation == function || message.Body.Contains(function, StringComparison.Ordinal))
                await Answered.ConfigureAwait(false);
            return backend.Handle(message);
        }
    }

    /// <summary>Another line of somebody's, without his game. It's at the tables at once.</summary>
    protected RoomClient Hire(Guest owner)
    {
        var client = Rooms.CreateClient(owner.Game.UserInfo.MasterId);
        Connect(client);
        while (client.State != RoomClientState.OnMaster)
            client.Pump();
        return client;
    }

    /// <summary>Where the guests play.</summary>
    protected void Connect(RoomClient client)
    {
        var game = Guests[0].Game;
        client.Connect(game.RealtimeMultiplayerBackend.CurrentRegionCode, game.Context.Get<IVersionNumberProvider>()!.MultiplayerVersion);
    }

    /// <summary>He says who he is, and whether he plays.</summary>
    /// <param name="highestBet">That he can pay, by its place in the ladder.</param>
    protected static void Agree(RoomClient client, bool isWilling = true, int highestBet = 0)
    {
        var card = new RoomPlayerInfo
        {
            Id = $"{client.Room!.OwnNumber}",
            GameServiceId = client.UserId,
            IconId = PlayerGenerator.UsualPawn,
            League = highestBet,
        };
        client.SendEvent((byte)MessageCode.PlayerConnected, PhotonSerializer.Serialize(card), EventReceivers.All);
        client.Agree(isWilling);
    }

    protected void Wait(double seconds)
    {
        for (double time = 0; time < seconds; time += Frame)
        {
            _hour.Passed += TimeSpan.FromSeconds(Frame);
            _guests.ForEach(guest => guest.World.Step(Frame));
            Stepped?.Invoke(Frame);
            // The backend answers in real time, which the guests' mustn't outrun.
            if (_runs.Exists(run => run.IsWaiting))
                Thread.Sleep(1);
            else
                Thread.Yield();
        }
    }

    /// <summary>His machine sleeps for so many seconds, and loses the line. What had come until then lies ready when it wakes.</summary>
    protected void Sleep(Guest guest, double seconds)
    {
        _guests.Remove(guest);
        Wait(seconds);
        guest.World.Do(() => guest.Game.Context.Get<RoomClient>()!.Cut());
        guest.World.Step(seconds);
        _guests.Add(guest);
    }

    protected bool WaitFor(Func<bool> condition, double seconds)
    {
        for (double time = 0; time < seconds; time += Frame)
        {
            if (condition())
                return true;
            Wait(Frame);
        }
        return false;
    }

    /// <summary>What random presses may press, beside questions.</summary>
    protected abstract bool IsOfThisTest(Guest guest, Selectable control);

    /// <summary>Presses whatever there is for a while, and walks out again; then once more.</summary>
    protected void PressAnything(int players)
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
                    guest.World.Do(() => Fiddle(guest, random));
                foreach (var (i, guest) in _guests.Index())
                    hasPlayed[i] |= guest.IsPlaying;
            }
            foreach (var (i, guest) in _guests.Index())
            {
                bool isInMenu = false;
                for (int second = 0; second < 90 && !isInMenu; second++)
                {
                    Wait(1);
                    guest.World.Do(() =>
                    {
                        isInMenu = guest.IsInMenu;
                        // The countdown may end while he goes.
                        hasPlayed[i] |= guest.IsPlaying;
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

    protected void Press(Guest guest, string button) => Press(guest, control => control.Object.Name == button);

    /// <summary>As soon as it can be pressed.</summary>
    protected void Press(Guest guest, Predicate<Selectable> which)
    {
        Assert.True(WaitFor(() => guest.TryPress(which), 40), Describe(guest));
    }

    /// <summary>From the menu, with whoever else wants to.</summary>
    protected void PlaySolo(Guest guest)
    {
        Press(guest, control => guest.IsMenuButton(control, EventSource.WndMainMenuNewSoloGameBtn));
        Press(guest, Play);
    }

    /// <param name="bet">In the ladder of his lobby.</param>
    protected void Choose(Guest host, int bet)
    {
        Press(host, control => control.Object.GetInParents<UIBetButton>()?.Id == bet);
        Wait(2);
    }

    void Fiddle(Guest guest, Random random)
    {
        switch (random.Next(40))
        {
            case < 6:
                // Two at once, now and then.
                var all = guest.Clickable;
                for (int i = random.Next(4) == 0 ? 2 : 1; i > 0 && all.Count > 0; i--)
                    if (all[random.Next(all.Count)] is var control && IsAllowed(guest, control))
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

    bool IsAllowed(Guest guest, Selectable control) =>
        control.Object.GetInParents<UIModalDialog>() != null ? control.Object.Name != "gui_btn_yes" : IsOfThisTest(guest, control);

    /// <summary>Leaves the match, answers questions with the first button, gives up an unsaved board, or goes back.</summary>
    protected static void WalkOut(Guest guest)
    {
        if (guest.IsPlaying)
            guest.Game.StartupManager.LeaveGame(GameState.MainMenu);
        else if (
            guest.Game.LobbyUIManager.OpenedWindows.Any(window =>
                window is ITableLobby or { TypeWindow: LogicAtomWindowLobby.WndMapEditor }
            ) && Press("gui_btn_yes")
        )
            return;
        else if (guest.Clickable.FirstOrDefault(control => control.Object.GetInParents<UIModalDialog>() != null) is { } answer)
            Guest.Press(answer);
        else
            guest.Game.LobbyUIManager.EscapeTopWindow();

        bool Press(string name) => guest.TryPress(control => control.Object.Name == name);
    }

    protected static bool Reads(Guest guest, string text) =>
        guest.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Engine.Text>()).Any(line => line.Content == text);

    protected static string Describe(Guest guest)
    {
        string state = "";
        guest.World.Do(() =>
            state =
                $"{string.Join(" ", guest.Game.LobbyUIManager.OpenedWindows.Select(window => $"{window.TypeWindow}:{window.IsVisible}"))}\n"
                + $"can press {string.Join(" ", guest.Clickable.Select(control => control.Object.Name))}\n"
                + string.Join("\n", guest.Lines.TakeLast(60))
        );
        return state;
    }
}
