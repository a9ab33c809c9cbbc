using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Tests.Match;

/// <summary>One client of a <see cref="RoomMatch"/>, with a world and a screen of its own. Its player leaves all decisions to the rules.</summary>
public sealed class RoomMatchClient : IDisposable
{
    readonly RoomMatch _match;
    HeadlessView? _view;
    LostSeats _lost = null!;
    ReturnDesk? _desk;

    public RoomMatchClient(RoomMatch match, string userId)
    {
        _match = match;
        Game = new TestGame(new WorldOptions { Seed = match.Seed + match.Clients.Count, StartTime = match.World.Time.GetUtcNow() });
        Game.World.Log.Written += line =>
        {
            if (line.Kind == LogKind.Exception)
                match.Fault ??= line.Stack;
        };
        Connection = match.Rooms.CreateClient(userId);
        Connection.ConnectedToMaster += () =>
        {
            if (match.Clients[0] == this && !IsReturning)
                Connection.CreateRoom("r00m", "lobby", new RoomOptions(4, new Dictionary<string, object?>(), [], PlayerTimeToLive: 5000));
            else
                Connection.JoinRoom("r00m");
        };
        Connection.RoomRefused += (_, reason, _) =>
        {
            // A moment later the seat may be gone.
            if (reason == RoomRefusal.UserInside)
                Connection.RejoinRoom("r00m");
            else
                Connection.JoinRoom("r00m");
        };
        Do(() =>
        {
            Messages = new GameplayMessaging(Connection, Game.World.Log);
            Room = new RoomSettings(Connection, Messages, 4, Game.World.Log);
            Room.RoomPlayersSettings.PlayerPropertiesAdded += seat =>
            {
                if (!seat.IsConnected && Board?.PlayersHolder.GetPlayerById(seat.Id) is { } player)
                    Replace([player]);
            };
            Room.MasterSwitched += () => Replace([.. Board?.PlayersHolder.Players.Where(player => !player.IsConnected) ?? []]);
            Connection.Connect("eu", "1");
        });
    }

    public TestGame Game { get; }
    public RoomClient Connection { get; }
    public GameplayMessaging Messages { get; private set; } = null!;
    public RoomSettings Room { get; private set; } = null!;
    public DecisionLog? Decisions { get; private set; }
    public BoardManager? Board { get; private set; }
    public MatchReturn? Return { get; private set; }

    /// <summary>It lives through so many frames at once.</summary>
    public int Pace { get; init; } = 1;

    /// <summary>Until it's back in the match.</summary>
    public bool IsReturning { get; set; }

    /// <summary>Its board was spoilt: it needn't agree with the others.</summary>
    public bool IsWrong { get; set; }

    public bool HasFailed { get; private set; }
    public int StepsLost { get; private set; }
    public List<string> Suspects { get; } = [];

    public void Do(Action action) => Game.Do(action);

    public void Step(double seconds)
    {
        Do(Connection.Pump);
        if (IsReturning && Return == null && Room.KnowsSeats)
            Do(ComeBack);
        Game.World.Step(seconds);
    }

    public void Start()
    {
        Decisions = CreateDecisions();
        Board = CreateBoard();
        ShowBoard();
        Board.Events.PlayerCreated += UpdateBehaviour;
        Board.Initialize();
    }

    void ComeBack()
    {
        Decisions = CreateDecisions();
        var seat = Room.RoomPlayersSettings.RoomPlayerInfos.First(seat => seat.RTMultiplayerUserID == Connection.UserId);
        Room.ChangePlayerId(seat.Id!);
        Return = new MatchReturn(Game.Context, Room, Messages, Decisions);
        Return.Failed += () => HasFailed = true;
        Return.HistoryObtained += _ => PlayAgain();
        Return.Completed += () =>
        {
            IsReturning = false;
            Resume();
        };
    }

    DecisionLog CreateDecisions()
    {
        _lost = new LostSeats(Room, Messages, Game.World.Time, _match.ReturnLimit);
        var decisions = new DecisionLog(Game.Context, Room, Messages, RoomSeed.Of(Room.RoomId));
        decisions.EntryAdded += entry =>
        {
            if (!IsWrong)
                _match.Compare(this, entry.Index);
        };
        decisions.Suspected += seat => Suspects.Add(seat.Id!);
        decisions.Failed += () => HasFailed = true;
        decisions.StepLost += () =>
        {
            StepsLost++;
            IsWrong = false;
            Board!.Release();
            decisions.Rewind();
            PlayAgain();
        };
        decisions.CaughtUp += () =>
        {
            if (!IsReturning)
                Resume();
        };
        return decisions;
    }

    BoardManager CreateBoard()
    {
        var content = new MatchContent(_match.Map, _match.Rules, _match.Cards, new CardsCatalog(), new PricesConfig(), TestMaps.Times(Game.World));
        return new BoardManager(Game.Context, Room, content, RoomSeed.Of(Room.RoomId), Decisions!);
    }

    void PlayAgain()
    {
        _view?.Dispose();
        _view = null;
        Board = CreateBoard();
        Board.BoardCommandsFacade.IsHurrying = true;
        Board.Initialize(isRebuild: true);
    }

    void Resume()
    {
        Board!.BoardCommandsFacade.IsHurrying = false;
        ShowBoard();
        Board.PlayersHolder.Players.ForEach(UpdateBehaviour);
        Board.SetPlayerDecisionReceiver(Decisions!);
    }

    void ShowBoard()
    {
        _view = new HeadlessView(Game.Context, Board!.Events);
        _desk?.Dispose();
        _desk = new ReturnDesk(Board, Decisions!, Messages, _lost);
    }

    // The master plays those who are gone.
    void Replace(IReadOnlyCollection<Player> players)
    {
        if (_view == null)
            return;
        players.ForEach(UpdateBehaviour);
        Board!.BoardCommandsFacade.ReinitializeCurrentCommand(players);
    }

    void UpdateBehaviour(Player player)
    {
        player.PlayerBehaviour?.Release();
        player.PlayerBehaviour =
            player.NetPlayer.IsLocal || !player.IsConnected && Messages.IsMasterClient
                ? new PlayerBehaviour(player, Board!, _view!, Decisions!, null)
                : null;
    }

    public void Dispose()
    {
        _match.Rooms.Cut(Connection.UserId);
        Game.Dispose();
    }
}
