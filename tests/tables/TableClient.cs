using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Tests.Match;

/// <summary>What the clients of one match have in common.</summary>
/// <param name="Room">Its name. The first client makes it.</param>
/// <param name="Load">What the match is made from.</param>
/// <param name="Time">By which the clients' clocks are set.</param>
public sealed record ClientTable(IRooms Rooms, string Room, Func<World, GameModeSettings, MatchContent> Load, TimeProvider Time)
{
    public TimeSpan ReturnLimit { get; set; } = TimeSpan.FromMinutes(10);

    /// <summary>Sees a client's board before each decision changes it.</summary>
    public Action<TableClient, ModelModification> Decided { get; init; } = (_, _) => { };

    /// <summary>Hears of exceptions.</summary>
    public Action<string> Failed { get; init; } = _ => { };
}

/// <summary>
/// One client of a match over a room, with a world of its own and a screen that nobody watches. Its player leaves all decisions to the
/// rules.
/// </summary>
public sealed class TableClient : ILogSender, IReportSystem, IDisposable
{
    readonly ClientTable _table;

    /// <param name="seed">Of all that this client decides by chance.</param>
    public TableClient(ClientTable table, string userId, int seed, bool makesRoom)
    {
        _table = table;
        Game = new TestGame(new WorldOptions { Seed = seed, StartTime = table.Time.GetUtcNow() });
        Game.World.Log.Written += line =>
        {
            if (line.Kind == LogKind.Exception)
                table.Failed($"{line.Message}\n{line.Stack}");
            if (line.Message.StartsWith("Send Log Request", StringComparison.Ordinal))
                LogsNoted++;
        };
        Connection = table.Rooms.CreateClient(userId);
        Connection.ConnectedToMaster += () =>
        {
            if (makesRoom)
                Connection.CreateRoom(
                    table.Room,
                    "lobby",
                    new RoomOptions(4, new Dictionary<string, object?>(), [], PlayerTimeToLive: 5000)
                );
            else
                Connection.JoinRoom(table.Room);
        };
        Connection.RoomRefused += (_, reason, _) =>
        {
            // A moment later the seat may be gone.
            if (reason == RoomRefusal.UserInside)
                Connection.RejoinRoom(table.Room);
            else
                Connection.JoinRoom(table.Room);
        };
        Do(() =>
        {
            var context = Game.Context;
            context.AddSingle(() => new Config());
            context.AddSingle(() => new Variables(context));
            context.AddSingle<IReadOnlyDefs>(() => new DefData { ReconnectionTimeInterval = table.ReturnLimit });
            context.AddSingle<IVersionNumberProvider>(() => new VersionNumberProvider(context));
            context.AddSingle<ILogSender>(() => this);
            context.AddSingle<IReportSystem>(() => this);
            context.AddSingle<IMatchViews>(() => new HeadlessViews());
            context.Add(() => Game.World.Time);
            Messages = new GameplayMessaging(Connection, Game.World.Log);
            Room = new RoomSettings(Connection, Messages, 4, Game.World.Log);
            Room.RoomPlayersSettings.PlayerPropertiesAdded += seat => seat.IsBot |= seat.Id == Room.MyPlayerId;
            Connection.Connect("eu", "1");
        });
    }

    public TestGame Game { get; }
    public RoomClient Connection { get; }
    public GameplayMessaging Messages { get; private set; } = null!;
    public RoomSettings Room { get; private set; } = null!;

    /// <summary>Null before it plays.</summary>
    public GameplayManager? Match { get; private set; }

    /// <summary><see cref="Match"/> is there, and has no board yet.</summary>
    public event Action? Made;

    public PlayerDecisionReceiver? Decisions => Match?.Decisions;
    public BoardManagerBase? Board => Match?.BoardManager;

    /// <summary>It lives through so many frames at once.</summary>
    public int Pace { get; init; } = 1;

    /// <summary>Until it's back in the match.</summary>
    public bool IsReturning { get; set; }

    /// <summary>Its board was spoilt: it needn't agree with the others.</summary>
    public bool IsWrong { get; set; }

    public bool HasFailed { get; private set; }

    /// <summary>Seconds before a client that was cut off finds a line again.</summary>
    public double TimeAway { get; set; }

    public int StepsLost { get; private set; }
    public int LogsSent { get; private set; }

    /// <summary>How often it wrote down how the match stood, because the master asked for it.</summary>
    public int LogsNoted { get; private set; }

    /// <summary>The accounts that it has reported.</summary>
    public List<string> Suspects { get; } = [];

    void ILogSender.SendLog(Action<string> onComplete, Action onFailure)
    {
        LogsSent++;
        onComplete("log");
    }

    void IReportSystem.ReportPlayer(ReportEventID eventID, ReportMessage message, params ReportService[] services) =>
        Suspects.Add(message.UserID!);

    void IReportSystem.SendFeedback(string subject, string message) => throw new NotSupportedException();

    void IReportSystem.SendRestoreAccountRequest(string subject, ReportMessage message, Action onComplete, Action onFailure) =>
        throw new NotSupportedException();

    void IReportSystem.SendLog(ReportMessage message, Action onComplete, Action onFailure) => throw new NotSupportedException();

    public void Do(Action action) => Game.Do(action);

    public void Step(double seconds)
    {
        Do(Connection.Pump);
        if (Connection.State == RoomClientState.Disconnected && (TimeAway -= seconds) <= 0)
            Connection.ReconnectAndRejoin();
        if (IsReturning && Match == null && Room.KnowsSeats)
        {
            var seat = Room.RoomPlayersSettings.RoomPlayerInfos.FirstOrDefault(seat => seat.RTMultiplayerUserID == Connection.UserId);
            // Nobody is left who could tell the seats.
            if (seat == null)
                HasFailed = true;
            else
                Do(() =>
                {
                    Make();
                    Match!.InitReconstruction(seat.Id!);
                });
        }
        Game.World.Step(seconds);
        IsReturning &= Match?.GameView == null;
    }

    public void Start() =>
        Do(() =>
        {
            Make();
            Match!.Start();
        });

    void Make()
    {
        Match = new GameplayManager(Game.Context, Room, Messages, _table.Load(Game.World, Room.GameModeSettings));
        Match.GameLeft += _ => HasFailed = true;
        Match.History.AddedModification += entry =>
        {
            if (!IsWrong)
                _table.Decided(this, entry);
        };
        Match.Decisions.StepLost += () =>
        {
            StepsLost++;
            IsWrong = false;
        };
        Made?.Invoke();
    }

    /// <summary>Ends the program without a word.</summary>
    public void Dispose()
    {
        Connection.Cut();
        Game.Dispose();
    }
}
