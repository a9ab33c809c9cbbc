/*
 * Builds all parts of a match's board in its constructor, offers them through properties and takes
 * them down in Release. Initialize then seats the players, lays the board out and starts the first
 * turn, and GoToNextPlayer carries the match on from there. IsStopped is the flag they share: once
 * Stop sets it, no further turn is begun by these two. The match clock runs beside the turns,
 * started by PlayedTime.Began and sent out as text through Events.
 */
using R3;

namespace Mercavia;

/// <summary>
/// The model of one match, on one client: makes everything that belongs to the board, lays it out, hands the turn round and changes it.
/// Real matches and the lesson differ in who may begin a turn, and in what ends the match.
/// </summary>
public abstract partial class BoardManagerBase : Entity, IBoardManager
{
    readonly CellsUpdateManager _updates;
    readonly MatchContent _content;
    readonly IDisposable _clock;
    readonly ChanceCardsCommandsExecutor _chanceCardsExecutor;
    IReadOnlyList<IWinCondition> _winConditions = [];
    /// <summary>
    /// Keeps GoToNextPlayer from raising PlayerWonTime a second time when the match goes on after
    /// it.
    /// </summary>
    bool _isTimeTold;

    /// <param name="seed">The same on all clients of the room.</param>
    protected BoardManagerBase(IContext context, IRoomSettings room, MatchContent content, int seed, IPlayerDecisionReceiver receiver)
        : base(context)
    {
        // Comes first because RulesConfig, Prices and CardsCatalog read through this field, and
        // the lines below already use them.
        _content = content;
        RoomSettings = room;
        PlayerDecisionReceiver = receiver;
        Time = context.Get<TimeProvider>() ?? World.Time;
        Log.Info($"room seed: {seed}");
        Log.Info($"room server time: {Time.GetUtcNow():u}");
        Log.Info($"room local time: {Time.GetLocalNow():u}");
        // The deck below gets Chance.Common, and InitialLayout later draws the first player from
        // it. Clients with the same seed agree only while they draw in the same order, so a draw
        // made on one client alone sets it apart.
        Chance = new MatchChance(seed, Log);
        Map = new Map(content.Map);
        ChanceCardProvider = new ChanceCardProvider(
            new CardsDeckFactory(content.CardsCatalog, Chance.Common).Create(content.Cards, card => MoveCards.HasPlace(Map, card))
        );
        // IsTutorialBoard is virtual and is called here before a derived constructor's body has
        // run, so an override can't rely on anything set there.
        PlayersHolder = new PlayersHolder(IsTutorialBoard);
        Events = new BoardManagerEvents(Map);
        GameplayInventory = new GameplayInventory(Events);
        TournamentController = new GameTournamentController(RulesConfig.GeneralSettings.MaxTournamentModifier);
        GameplayTournaments = new GameplayTournaments(Events, TournamentController);
        // This object is handed out half built: PlayerMover, BoardPlayers, BoardCommandsFacade and
        // TurnBook are still null here. A constructor that receives it may read only what is
        // assigned above its own line.
        TrapProcessor = new TrapProcessor(this);
        CellsSelectorController = new CellsSelectorController(Map, Events);
        PlayerMover = new PlayerMover(this);
        BoardPlayers = new BoardPlayers(PlayersHolder, Map, BoardTurnCounter);
        BoardCommandsFacade = new BoardCommandsManager(this);
        TurnBook = new TurnBook(this);
        _updates = new CellsUpdateManager(Map, Events);
        _chanceCardsExecutor = new ChanceCardsCommandsExecutor(this);

        var mode = room.GameModeSettings.TimeMode;
        // A turn gets 15 seconds on top of the configured time, so 20 configured seconds become
        // 35.
        PlayedTime = new PlayedTime(content.Times.GetMatchDuration(mode), content.Times.GetTurnDuration(mode) + TimeSpan.FromSeconds(15));
        TimeProgress = new BoardTimeProgress(Time, World.Frames);
        PlayedTime.Began += StartClock;
        // The colon blinks once a second.
        _clock = TimeProgress.Subscribe(left =>
        {
            // Minutes are the total and don't wrap at an hour. With 124 seconds left this gives
            // "02:04", with 123 "02 03", and with 61 minutes "61:00".
            Events.InformGameTimeChanged($"{(int)left.TotalMinutes:d2}{(left.Seconds % 2 == 0 ? ':' : ' ')}{left.Seconds:d2}");
            if (left == TimeSpan.Zero)
                Log.Info("board timer finished");
        });
    }

    public TimeProvider Time { get; }
    public BoardManagerEvents Events { get; }
    public IRoomSettings RoomSettings { get; }
    public RulesConfig RulesConfig => _content.Rules;
    public PricesConfig Prices => _content.Prices;
    public Map Map { get; }
    public PlayersHolder PlayersHolder { get; }
    public MatchChance Chance { get; }
    public ChanceCardProvider ChanceCardProvider { get; }
    public override CardsCatalog CardsCatalog => _content.CardsCatalog;
    public GameplayInventory GameplayInventory { get; }
    public GameTournamentController TournamentController { get; }
    public GameplayTournaments GameplayTournaments { get; }
    public TrapProcessor TrapProcessor { get; }
    public PlayerMover PlayerMover { get; }
    public CellsSelectorController CellsSelectorController { get; }
    public BoardCommandsManager BoardCommandsFacade { get; }
    public BoardPlayers BoardPlayers { get; }
    public BoardTurnCounter BoardTurnCounter { get; } = new();
    public TurnBook TurnBook { get; }
    public BoardTimeProgress TimeProgress { get; }
    public PlayedTime PlayedTime { get; }
    public IPlayerDecisionReceiver PlayerDecisionReceiver { get; private set; }

    /// <summary>
    /// A league's own limit wins, even if it is 0, because only null falls through to the limit
    /// from the match times.
    /// </summary>
    public int MaxGadgets =>
        RoomSettings.GameModeSettings.LeagueGadgets?.MaximumUsesPerGame ?? _content.Times.GetMaxGadgets(RoomSettings.GameModeSettings);

    public virtual bool IsTutorialBoard => false;
    public Player CurrentActivePlayer => BoardPlayers.CurrentActivePlayer;

    /// <summary>The match's time is over, and ends it with the running turn.</summary>
    protected abstract bool CheckIsTimeGameOver();

    /// <summary>Until somebody has decided something, the players' clock stands still. Who comes back later finds it as the others see it.</summary>
    void StartClock(DateTimeOffset began)
    {
        if (IsTutorialBoard)
            return;
        // Counts from the shared start and keeps the result between zero and the full duration.
        // For a match of 10 minutes, a start 3 minutes ago leaves 7, one 12 minutes ago gives -2
        // and so zero, and one that lies 1 minute ahead of this clock gives 11 and so 10.
        var left = began + PlayedTime.Duration - Time.GetUtcNow();
        TimeProgress.Start(
            left < TimeSpan.Zero ? TimeSpan.Zero
            : left < PlayedTime.Duration ? left
            : PlayedTime.Duration
        );
    }

    public bool IsStopped { get; private set; }

    /// <summary>
    /// Only sets the flag and interrupts nothing: the turn code looks at it before it goes on.
    /// </summary>
    public void Stop() => IsStopped = true;

    public void Release()
    {
        Log.Info($"{GetType().Name}.Release");
        // Stopping comes first, so whatever still runs during the teardown sees a stopped match.
        // The win conditions are an empty list until the map rules are set up, so a match released
        // before that has none to dispose.
        Stop();
        foreach (var condition in _winConditions)
            condition.Dispose();
        _clock.Dispose();
        TimeProgress.Dispose();
        PlayersHolder.Release();
        PlayerDecisionReceiver.Release();
        BoardCommandsFacade.Release();
    }

    public void SetPlayerDecisionReceiver(IPlayerDecisionReceiver receiver)
    {
        Log.Info("SetPlayerDecisionReceiver: " + receiver.GetType().Name);
        // The new receiver must be in place before the current command is initialized again, or
        // that command would turn to the old one.
        PlayerDecisionReceiver = receiver;
        BoardCommandsFacade.ReinitializeCurrentCommand([CurrentActivePlayer]);
    }
}
