using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// One client of a room, with a world of its own and a screen that nobody watches. Its player leaves all decisions to the rules, as bots do.
/// Residents play so, and tests.
/// </summary>
public class HeadlessClient : ILogSender, IReportSystem, IDisposable
{
    readonly Func<World, GameModeSettings, MatchContent> _load;
    MatchHearing? _hearing;

    /// <param name="load">What the match is made from; null for what its mode names.</param>
    /// <param name="time">The service's clock; null for the world's, which must go with it.</param>
    /// <param name="thinking">Seconds that its player takes for each turn; null for none.</param>
    public HeadlessClient(
        RoomClient connection,
        WorldOptions options,
        Func<World, GameModeSettings, MatchContent>? load = null,
        TimeProvider? time = null,
        Func<double>? thinking = null
    )
    {
        _load = load ?? MatchContentLoader.Load;
        Connection = connection;
        World = new World(options);
        World.Do(() =>
        {
            Context = Mercavia.Context.Instance;
            var loop = new SceneObject(World, "GameLoop") { Persistent = true }.Add<GameLoop>();
            var routines = new SceneObject(World, "CoroutineManager") { Persistent = true }.Add<CoroutineManager>();
            Context.Add<IGameLoop>(() => loop);
            Context.Add<ICoroutineManager>(() => routines);
            Context.AddSingle(() => new Config());
            Context.AddSingle(() => new Variables(Context));
            Context.AddSingle<IReadOnlyDefs>(() => new DefData { ReconnectionTimeInterval = ReturnLimit });
            Context.AddSingle<IVersionNumberProvider>(() => new VersionNumberProvider(Context));
            Context.AddSingle<ILogSender>(() => this);
            Context.AddSingle<IReportSystem>(() => this);
            Context.AddSingle<IMatchViews>(() => new HeadlessViews(thinking));
            Context.Add(() => time ?? World.Time);
            Messages = new GameplayMessaging(connection, World.Log);
            Room = new RoomSettings(connection, Messages, MatchmakingConst.MaxPlayersInGameRoom, World.Log);
            _hearing = new MatchHearing(Context, connection, Room, Messages);
        });
    }

    public World World { get; }

    public IContext Context { get; private set; } = null!;

    public RoomClient Connection { get; }

    public GameplayMessaging Messages { get; private set; } = null!;

    public RoomSettings Room { get; private set; } = null!;

    /// <summary>Null before it plays.</summary>
    public GameplayManager? Match { get; private set; }

    /// <summary><see cref="Match"/> is there, and has no board yet.</summary>
    public event Action? Made;

    /// <summary>In which who was cut off finds his place in the match again.</summary>
    public TimeSpan ReturnLimit { get; set; } = TimeSpan.FromMinutes(10);

    public int LogsSent { get; private set; }

    /// <summary>The accounts that it has reported.</summary>
    public List<string> Suspects { get; } = [];

    public void Do(Action action) => World.Do(action);

    /// <summary>Hears what has come, and lets time pass.</summary>
    public virtual void Step(double seconds)
    {
        Do(Connection.Pump);
        World.Step(seconds);
    }

    /// <summary>Begins the match, together with all clients of the room.</summary>
    public void Start() => Do(() => Make().Start());

    /// <summary>Comes back into the match, to a seat that its player had before.</summary>
    public void Return(string seat) => Do(() => Make().InitReconstruction(seat));

    GameplayManager Make()
    {
        Match = new GameplayManager(Context, Room, Messages, _load(World, Room.GameModeSettings), _hearing);
        Made?.Invoke();
        return Match;
    }

    /// <summary>Ends the program without a word.</summary>
    public virtual void Dispose()
    {
        Connection.Cut();
        World.Dispose();
        GC.SuppressFinalize(this);
    }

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
}
