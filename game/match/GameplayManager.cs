using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// One match on one client, from a room whose seats are taken to its result: makes the board, its log and its view, decides who plays whom
/// here, and ends the match when somebody has won. Dispose it when the player has left; it can't begin again.
/// </summary>
public sealed class GameplayManager : Entity, IDisposable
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
        Room = room;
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
        Gadgets = new GadgetManager(context, room.GameModeSettings, content.Times);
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

    /// <summary>The player leaves, for this reason. Whoever made the match takes him there and disposes it.</summary>
    public event Action<GameState>? GameLeft;

    public RoomSettings Room { get; }

    public DecisionLog Decisions { get; }

    public GadgetManager Gadgets { get; }

    public BoardManagerBase Board { get; private set; } = null!;

    public GameEndResolver EndResolver { get; private set; } = null!;

    /// <summary>Null while the board catches up with the match.</summary>
    public IMatchView? View { get; private set; }

    /// <summary>The windows of the present view.</summary>
    public IUIManager<LogicAtomWindowGameplay> UIManager { get; private set; } = null!;

    /// <summary>How the board is shown, as the room's mode names it.</summary>
    public GameViewConfig ViewConfig => field ??= FindViewConfig();

    public bool IsMaster => Room.MasterPlayerId == Room.MyPlayerId;

    public bool IsGameOver => EndResolver is { IsGameOver: true };

    /// <summary>Begins the match, together with all clients of the room. False when this client has no seat.</summary>
    public bool Start()
    {
        if (Room.RoomPlayersSettings.GetRoomPlayerInfo(Room.MyPlayerId) == null)
        {
            Log.Error($"There is no seat for {Room.MyPlayerId}");
            return false;
        }
        Room.GameModeSettings.CurrentRoomState = RoomState.InProgress;
        Room.SendMode();
        MakeBoard();
        ShowBoard(isUnderWay: false);
        Board.Events.PlayerCreated += UpdateBehaviour;
        Board.Initialize();
        return true;
    }

    /// <summary>Comes back into the match, to the seat that this client's player had before.</summary>
    public void Return(string earlierId)
    {
        Room.GameModeSettings.CurrentRoomState = RoomState.InProgress;
        Room.ChangePlayerId(earlierId);
        _return = new MatchReturn(Context, Room, _messages, Decisions);
        _return.HistoryObtained += Rebuild;
        _return.Completed += () =>
        {
            _return = null;
            Resume();
        };
        _return.Failed += () => LeaveGame(GameState.Disconnected);
    }

    /// <summary>Plays a recorded match again, up to its last decision. From there it goes on like any other.</summary>
    public void PlayAgain(Replay record)
    {
        Room.GameModeSettings.CurrentRoomState = RoomState.InProgress;
        if (!Decisions.Load([.. record.History.Select(step => new DecisionEntry(step.Index, step.PlayerId, step.Decision, _seed))]))
            throw new ArgumentException("The record is of another match.", nameof(record));
        Rebuild(_content.Times.GetMatchDuration(Room.GameModeSettings.TimeMode));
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
            Board,
            Board.Events,
            Board.PlayersHolder,
            Board.Prices,
            ViewConfig,
            EndResolver,
            Gadgets,
            Room,
            _messages
        );
    }

    /// <summary>The match so far, for the log.</summary>
    public string GetRecord() => "#replay: " + _record.ToBase64(Decisions.Entries);

    public void Dispose()
    {
        Log.Info(GetRecord());
        GameLeft = null;
        Room.RoomPlayersSettings.PlayerPropertiesAdded -= OnSeatChanged;
        Room.MasterSwitched -= OnMasterSwitched;
        _return?.Dispose();
        _watch.Dispose();
        ReleaseBoard();
        Decisions.Dispose();
        _lost.Dispose();
        Gadgets.Dispose();
    }

    GameViewConfig FindViewConfig()
    {
        var mode = Room.GameModeSettings;
        string name = mode.GetModification("gameViewPath") is { Length: > 0 } modified ? modified : mode.MapSettings.GameViewName;
        Log.Info("#gameview " + name);
        // The room can name anything.
        return (name.StartsWith("GameViewConfig_") ? ResourceManager.Load<GameViewConfig>(name) : null)
            ?? ResourceManager.Load<GameViewConfig>(new MapSettings().GameViewName)!;
    }

    void MakeBoard()
    {
        Board = new BoardManager(Context, Room, _content, _seed, Decisions);
        EndResolver = new GameEndResolver(Board);
        EndResolver.GameFinished += OnGameFinished;
        var events = Board.Events;
        events.PlayerWonTime += () => EndResolver.EndGame(WinType.Last);
        events.PlayerWonLine += () => EndResolver.EndGame(WinType.Line);
        events.PlayerWonTrippleMonopoly += () => EndResolver.EndGame(WinType.Tripple);
        events.PlayerWonResorts += () => EndResolver.EndGame(WinType.Resort);
        events.PlayerWonBankrupts += OnPlayerWonBankrupts;
    }

    void ShowBoard(bool isUnderWay)
    {
        UIManager = new UIManager<LogicAtomWindowGameplay>(World);
        UIManager.AfterWindowClosed += OnWindowClosed;
        View = Context.Get<IMatchViews>()!.Open(this, isUnderWay);
        _desk = new ReturnDesk(Board, Decisions, _messages, _lost);
    }

    // Windows that close now must find nobody who would still decide.
    void ReleaseBoard()
    {
        if (Board == null)
            return;
        SilencePlayers();
        Decisions.Release();
        _desk?.Dispose();
        _desk = null;
        if (View != null)
        {
            UIManager.AfterWindowClosed -= OnWindowClosed;
            UIManager.CloseAllWindows(WindowResult.Quit);
            View.Dispose();
            View = null;
        }
        Board.Release();
    }

    void PlayAgain()
    {
        var left = Board.TimeProgress.Left.CurrentValue;
        Decisions.Rewind();
        Rebuild(left);
    }

    void Rebuild(TimeSpan timeLeft)
    {
        ReleaseBoard();
        MakeBoard();
        Board.BoardCommandsFacade.IsHurrying = true;
        Board.TimeProgress.Start(timeLeft);
        Board.Initialize(isRebuild: true);
    }

    void OnCaughtUp()
    {
        if (_return == null)
            Resume();
    }

    void Resume()
    {
        Board.BoardCommandsFacade.IsHurrying = false;
        ShowBoard(isUnderWay: true);
        foreach (var player in Board.PlayersHolder.Players)
            UpdateBehaviour(player);
        Board.SetPlayerDecisionReceiver(Decisions);
    }

    // Everybody is played by his own client, and those who are gone by the master.
    void UpdateBehaviour(Player player)
    {
        player.PlayerBehaviour?.Release();
        var away = player.NetPlayer.IsMine ? new AfkHandler(Board.Events, () => LeaveGame(GameState.Kicked)) : null;
        player.PlayerBehaviour =
            player.NetPlayer.IsLocal || !player.IsConnected && IsMaster ? new PlayerBehaviour(player, Board, View!, Decisions, away) : null;
    }

    void SilencePlayers()
    {
        foreach (var player in Board.PlayersHolder.Players)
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
        if (View == null || IsGameOver)
            return;
        Player[] players = [.. Board.PlayersHolder.Players.Where(condition)];
        players.ForEach(UpdateBehaviour);
        Board.BoardCommandsFacade.ReinitializeCurrentCommand(players);
    }

    // Opponents who have only lost the line may come back, and are played until then.
    void OnPlayerWonBankrupts()
    {
        var players = Board.PlayersHolder.Players;
        bool IsOut(Player player) => player.IsBankrupt || player.PlayerState == PlayerState.Left;
        if (players.Any(last => players.All(other => other.Team == last.Team || IsOut(other))))
            EndResolver.EndGame(WinType.Last);
    }

    void OnGameFinished(ResultWindowData result)
    {
        // The last decision may have come while the board caught up.
        if (View == null)
            ShowBoard(isUnderWay: true);
        Room.SendMode();
        Variables.GamesPlayed.Value += 1;
        Decisions.IsGameOver = true;
        SilencePlayers();
        Decisions.Release();
        Board.BoardCommandsFacade.Release();
        Board.Events.InformGameEnded(result);
    }

    void OnWindowClosed(IWindow<LogicAtomWindowGameplay> window, WindowResult result)
    {
        if (window.TypeWindow == LogicAtomWindowGameplay.WndResult)
            LeaveGame(Room.GameModeSettings.League ? GameState.BackToLeagueLobby : GameState.Exit);
        else if (window.TypeWindow == LogicAtomWindowGameplay.WndGamePause && result == WindowResult.Quit)
            LeaveGame(GameState.Exit);
    }
}
