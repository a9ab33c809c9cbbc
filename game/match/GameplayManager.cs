using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// One match on one client, from a room whose seats are taken to its result: makes the board, its log and its view, decides who plays whom
/// here, and ends the match when somebody has won. Release it when the player has left; it can't begin again.
/// </summary>
public sealed class GameplayManager : Entity
{
    readonly MatchContent _content;
    readonly GameplayMessaging _messages;
    readonly LostSeats _lost;
    readonly MatchWatch _watch;
    readonly int _seed;
    readonly Replay _record;
    ReturnDesk? _desk;
    MatchReturn? _return;

    /// <param name="content">What the room's mode names.</param>
    public GameplayManager(IContext context, RoomSettings room, GameplayMessaging messages, MatchContent content)
        : base(context)
    {
        RoomSettings = room;
        _messages = messages;
        _content = content;
        _seed = RoomSeed.Of(room.RoomId);
        _record = new Replay(
            VersionNumberProvider.ApplicationVersion,
            Config.CommitHash,
            room.RoomId ?? "",
            _seed,
            room.GameModeSettings.ToTable(),
            [.. room.RoomPlayersSettings.RoomPlayerInfos.Select(seat => new RoomPlayerInfo(seat))]
        );
        GadgetsManager = new GadgetManager(context, room.GameModeSettings, content.Times);
        _lost = new LostSeats(room, messages, context.Get<TimeProvider>()!, Defs.ReconnectionTimeInterval);
        Decisions = new DecisionLog(context, room, messages, _seed);
        Decisions.StepLost += PlayAgain;
        Decisions.CaughtUp += OnCaughtUp;
        Decisions.Failed += () => LeaveGame(GameState.Disconnected);
        Decisions.Suspected += seat =>
        {
            if (seat.Id == room.MyPlayerId)
                LeaveGame(GameState.Kicked);
        };
        _watch = new MatchWatch(this, messages, content.Times.GetTurnDuration(room.GameModeSettings.TimeMode));
        _watch.StandstillReported += PlayAgain;
        room.RoomPlayersSettings.PlayerPropertiesAdded += OnSeatChanged;
        room.MasterSwitched += OnMasterSwitched;
    }

    /// <summary>The player leaves, for this reason. Whoever made the match takes him there and releases it.</summary>
    public event Action<GameState>? GameLeft;

    public RoomSettings RoomSettings { get; }

    public DecisionLog Decisions { get; }

    public GadgetManager GadgetsManager { get; }

    public BoardManagerBase BoardManager { get; private set; } = null!;

    public GameEndResolver GameEndResolver { get; private set; } = null!;

    /// <summary>Null while the board catches up with the match.</summary>
    public IMatchView? GameView { get; private set; }

    /// <summary>The windows of the present view.</summary>
    public IUIManager<LogicAtomWindowGameplay> UIManager { get; private set; } = null!;

    /// <summary>How the board is shown, as the room's mode names it.</summary>
    public GameViewConfig GameViewConfig => field ??= FindViewConfig();

    public bool IsMaster => RoomSettings.MasterPlayerId == RoomSettings.MyPlayerId;

    public bool IsGameOver => GameEndResolver is { IsGameOver: true };

    /// <summary>Begins the match, together with all clients of the room. False when this client has no seat.</summary>
    public bool Start()
    {
        if (RoomSettings.RoomPlayersSettings.GetRoomPlayerInfo(RoomSettings.MyPlayerId) == null)
        {
            Log.Error($"There is no seat for {RoomSettings.MyPlayerId}");
            return false;
        }
        RoomSettings.GameModeSettings.CurrentRoomState = RoomState.InProgress;
        RoomSettings.SendMode();
        MakeBoard();
        ShowBoard(isUnderWay: false);
        BoardManager.Events.PlayerCreated += UpdateBehaviour;
        BoardManager.Initialize();
        return true;
    }

    /// <summary>Comes back into the match, to the seat that this client's player had before.</summary>
    public void InitReconstruction(string earlierId)
    {
        RoomSettings.GameModeSettings.CurrentRoomState = RoomState.InProgress;
        RoomSettings.ChangePlayerId(earlierId);
        _return = new MatchReturn(Context, RoomSettings, _messages, Decisions);
        _return.HistoryObtained += Rebuild;
        _return.Completed += () =>
        {
            _return = null;
            Resume();
        };
        _return.Failed += () => LeaveGame(GameState.Disconnected);
    }

    /// <summary>Plays a recorded match again, up to its last decision. From there it goes on like any other.</summary>
    public void ReplayByHistory(Replay record)
    {
        RoomSettings.GameModeSettings.CurrentRoomState = RoomState.InProgress;
        if (!Decisions.Load([.. record.History.Select(step => new DecisionEntry(step.Index, step.PlayerId, step.Decision, _seed))]))
            throw new ArgumentException("The record is of another match.", nameof(record));
        Rebuild(_content.Times.GetMatchDuration(RoomSettings.GameModeSettings.TimeMode));
    }

    public void LeaveGame(GameState state) => GameLeft?.Invoke(state);

    /// <summary>Makes the windows of the match. They can ask for anything that stands here.</summary>
    public void AddWindows(IMatchView view)
    {
        _ = new GameplayWindowListener(Context, UIManager);
        UIManager.AddWindows(
            Context,
            typeof(GameplayManager).Assembly,
            this,
            view,
            BoardManager,
            BoardManager.Events,
            BoardManager.PlayersHolder,
            BoardManager.Prices,
            GameViewConfig,
            GameEndResolver,
            GadgetsManager,
            RoomSettings,
            _messages
        );
    }

    /// <summary>The match so far, for the log.</summary>
    public string GetRecord() => "#replay: " + _record.ToBase64(Decisions.Entries);

    public void Release()
    {
        Log.Info(GetRecord());
        GameLeft = null;
        RoomSettings.RoomPlayersSettings.PlayerPropertiesAdded -= OnSeatChanged;
        RoomSettings.MasterSwitched -= OnMasterSwitched;
        _return?.Dispose();
        _watch.Dispose();
        ReleaseBoard();
        Decisions.Dispose();
        _lost.Dispose();
        GadgetsManager.Dispose();
    }

    GameViewConfig FindViewConfig()
    {
        var mode = RoomSettings.GameModeSettings;
        string name = mode.GetModification("gameViewPath") is { Length: > 0 } modified ? modified : mode.MapSettings.GameViewName;
        Log.Info("#gameview " + name);
        // The room can name anything.
        return (name.StartsWith("GameViewConfig_") ? ResourceManager.Load<GameViewConfig>(name) : null)
            ?? ResourceManager.Load<GameViewConfig>(new MapSettings().GameViewName)!;
    }

    void MakeBoard()
    {
        BoardManager = new BoardManager(Context, RoomSettings, _content, _seed, Decisions);
        GameEndResolver = new GameEndResolver(BoardManager);
        GameEndResolver.GameFinished += OnGameFinished;
        var events = BoardManager.Events;
        events.PlayerWonTime += () => GameEndResolver.EndGame(WinType.Last);
        events.PlayerWonLine += () => GameEndResolver.EndGame(WinType.Line);
        events.PlayerWonTrippleMonopoly += () => GameEndResolver.EndGame(WinType.Tripple);
        events.PlayerWonResorts += () => GameEndResolver.EndGame(WinType.Resort);
        events.PlayerWonBankrupts += OnPlayerWonBankrupts;
    }

    void ShowBoard(bool isUnderWay)
    {
        UIManager = new UIManager<LogicAtomWindowGameplay>(World);
        UIManager.AfterWindowClosed += OnWindowClosed;
        GameView = Context.Get<IMatchViews>()!.Open(this, isUnderWay);
        _desk = new ReturnDesk(BoardManager, Decisions, _messages, _lost);
    }

    // Windows that close now must find nobody who would still decide.
    void ReleaseBoard()
    {
        if (BoardManager == null)
            return;
        SilencePlayers();
        Decisions.Release();
        _desk?.Dispose();
        _desk = null;
        if (GameView != null)
        {
            UIManager.AfterWindowClosed -= OnWindowClosed;
            UIManager.CloseAllWindows(WindowResult.Quit);
            GameView.Dispose();
            GameView = null;
        }
        BoardManager.Release();
    }

    void PlayAgain()
    {
        var left = BoardManager.TimeProgress.CurrentValue;
        Decisions.Rewind();
        Rebuild(left);
    }

    void Rebuild(TimeSpan timeLeft)
    {
        ReleaseBoard();
        MakeBoard();
        BoardManager.BoardCommandsFacade.IsHurrying = true;
        BoardManager.TimeProgress.Start(timeLeft);
        BoardManager.Initialize(isRebuild: true);
    }

    void OnCaughtUp()
    {
        if (_return == null)
            Resume();
    }

    void Resume()
    {
        BoardManager.BoardCommandsFacade.IsHurrying = false;
        ShowBoard(isUnderWay: true);
        foreach (var player in BoardManager.PlayersHolder.Players)
            UpdateBehaviour(player);
        BoardManager.SetPlayerDecisionReceiver(Decisions);
    }

    // Everybody is played by his own client, and those who are gone by the master.
    void UpdateBehaviour(Player player)
    {
        player.PlayerBehaviour?.Release();
        var away = player.NetPlayer.IsMine ? new AfkHandler(BoardManager.Events, () => LeaveGame(GameState.Kicked)) : null;
        player.PlayerBehaviour =
            player.NetPlayer.IsLocal || !player.IsConnected && IsMaster ? new PlayerBehaviour(player, BoardManager, GameView!, Decisions, away) : null;
    }

    void SilencePlayers()
    {
        foreach (var player in BoardManager.PlayersHolder.Players)
        {
            player.PlayerBehaviour?.Release();
            player.PlayerBehaviour = null;
        }
    }

    void OnSeatChanged(RoomPlayerInfo seat)
    {
        if (!seat.IsConnected)
            TakeOver(player => player.Id == seat.Id);
    }

    void OnMasterSwitched() => TakeOver(player => !player.IsConnected);

    void TakeOver(Func<Player, bool> condition)
    {
        if (GameView == null || IsGameOver)
            return;
        Player[] players = [.. BoardManager.PlayersHolder.Players.Where(condition)];
        players.ForEach(UpdateBehaviour);
        BoardManager.BoardCommandsFacade.ReinitializeCurrentCommand(players);
    }

    // Opponents who have only lost the line may come back, and are played until then.
    void OnPlayerWonBankrupts()
    {
        var players = BoardManager.PlayersHolder.Players;
        bool IsOut(Player player) => player.IsBankrupt || player.PlayerState == PlayerState.Left;
        if (players.Any(last => players.All(other => other.Team == last.Team || IsOut(other))))
            GameEndResolver.EndGame(WinType.Last);
    }

    void OnGameFinished(ResultWindowData result)
    {
        // The last decision may have come while the board caught up.
        if (GameView == null)
            ShowBoard(isUnderWay: true);
        RoomSettings.SendMode();
        Variables.GamesPlayed.Value += 1;
        Decisions.IsGameOver = true;
        SilencePlayers();
        Decisions.Release();
        BoardManager.BoardCommandsFacade.Release();
        BoardManager.Events.InformGameEnded(result);
    }

    void OnWindowClosed(IWindow<LogicAtomWindowGameplay> window, WindowResult result)
    {
        if (window.TypeWindow == LogicAtomWindowGameplay.WndResult)
            LeaveGame(RoomSettings.GameModeSettings.League ? GameState.BackToLeagueLobby : GameState.Exit);
        else if (window.TypeWindow == LogicAtomWindowGameplay.WndGamePause && result == WindowResult.Quit)
            LeaveGame(GameState.Exit);
    }
}
