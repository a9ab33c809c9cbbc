using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// One match on one client, from a room whose seats are taken to its result: makes the board, its log and its view, decides who plays whom
/// here, and ends the match when somebody has won. Release it when the player has left; it can't begin again.
/// </summary>
public sealed partial class GameplayManager : Entity
{
    readonly MatchContent _content;
    readonly GameplayMessaging _messages;
    readonly LostSeats _lost;
    readonly MatchWatch _watch;
    readonly PlayerDecisionSender _sender;

    // Of the room's name: entries of other matches don't pass for this one's.
    readonly int _seed;
    readonly Replay _replay;
    readonly MatchStart _start;
    readonly MatchSettlement _settlement;
    HUDSmilesSender? _smiles;
    ReturnDesk? _desk;
    VictoryWatch? _victory;
    ITasksSubscriber? _tasks;
    IDisposable? _achievements;

    /// <param name="content">What the room's mode names.</param>
    /// <param name="hearing">What was heard before; null for nothing.</param>
    public GameplayManager(
        IContext context,
        RoomSettings room,
        GameplayMessaging messages,
        MatchContent content,
        MatchHearing? hearing = null
    )
        : base(context)
    {
        RoomSettings = room;
        _messages = messages;
        _content = content;
        _seed = SeedByRoomIdCalculator.Calculate(room.RoomName);
        _replay = new Replay(
            VersionNumberProvider.ApplicationVersion,
            Config.CommitHash,
            room.RoomName,
            _seed,
            room.GameModeSettings.ToTable(),
            [.. room.RoomPlayersSettings.RoomPlayerInfos.Select(seat => new RoomPlayerInfo(seat))]
        );
        _start = new MatchStart(context, room);
        _settlement = new MatchSettlement(context, room);
        _settlement.Settled += result => BoardManager.Events.InformGameEnded(result);
        _settlement.Voided += () => new JoinFailure(context).TellThatStakeIsBack();
        _settlement.Failed += () => BoardManager.Events.InformUnableToEndGame();
        GadgetsManager = CreateGadgetManager();
        var limit = Defs?.ReconnectionTimeInterval ?? TimeSpan.Zero;
        Log.Info($"Reconnection time interval: {(int)limit.TotalSeconds}s");
        _lost = new LostSeats(context, room, messages, limit);
        _lost.TimeIsOver += OnReturnTimeIsOver;
        var heard = hearing?.Take() ?? new HeardMatch(context, room, messages);
        (History, Validator, Decisions) = (heard.History, heard.Validator, heard.Decisions);
        Validator.PlayerReported += OnPlayerReported;
        Decisions.StepLost += PlayAgain;
        Decisions.CaughtUp += OnCaughtUp;
        Decisions.Failed += Reconnect;
        _sender = new PlayerDecisionSender(context, room, messages, History, _seed);
        Decisions.AnswerMissing += request =>
        {
            // Whom this client plays it asks in its own time.
            if (request.Player.PlayerBehaviour == null)
                GameView?.WhenShown(() =>
                {
                    if (Decisions.Request == request)
                        _sender.ConfirmPlayerDecision(request.Player, request.GetEmptyAnswer());
                });
        };
        // Whoever is cut off comes back, or somebody else takes him out of the match.
        _sender.ConnectionLost += () =>
        {
            if (room.RoomId != null)
                LeaveGame(GameState.Disconnected);
        };
        _watch = new MatchWatch(this, messages, content.Times.GetTurnDuration(room.GameModeSettings.TimeMode));
        _watch.Frozen += OnFrozen;
        room.RoomPlayersSettings.PlayerPropertiesAdded += OnSeatChanged;
        room.MasterSwitched += OnMasterClientSwitched;
        room.CameBack += OnCameBack;
    }

    /// <summary>Why a match doesn't begin.</summary>
    public enum FailReason
    {
        Undefined = 0,
        Canceled = 1,
        PlayerLeft = 2,
    }

    /// <summary>The match begins: its board comes next.</summary>
    public event Action? StartSucceeded;

    public event Action<FailReason>? StartFailed;

    /// <summary>There is a board, still without players. It comes again whenever the match has to be played anew.</summary>
    public event Action? BoardManagerCreated;

    /// <summary>The board of a match that was under way is as everybody's, and can be seen.</summary>
    public event Action? ReconstructionComplete;

    /// <summary>The match doesn't take its player back.</summary>
    public event Action? ReconstructionFailed;

    /// <summary>The player leaves, for this reason. Whoever made the match takes him there and releases it.</summary>
    public event Action<GameState>? GameLeft;

    public event Action? Released;

    public RoomSettings RoomSettings { get; }

    /// <summary>What has been decided so far.</summary>
    public ModelModificationHistory History { get; }

    public DecisionsValidator Validator { get; }

    public PlayerDecisionReceiver Decisions { get; }

    public GadgetManager GadgetsManager { get; }

    public BoardManagerBase BoardManager { get; private set; } = null!;

    /// <summary>Null before there is a board. Each board has its own.</summary>
    public BoardManagerEvents? BoardManagerEvents => BoardManager?.Events;

    /// <inheritdoc cref="BoardManagerEvents"/>
    public PlayersHolder? PlayersHolder => BoardManager?.PlayersHolder;

    public GameEndResolver GameEndResolver { get; private set; } = null!;

    /// <summary>Null while the board catches up with the match.</summary>
    public IMatchView? GameView { get; private set; }

    /// <summary>The windows of the present view.</summary>
    public IUIManager<LogicAtomWindowGameplay> UIManager { get; private set; } = null!;

    /// <summary>How the board is shown, as the room's mode names it.</summary>
    public IGameViewConfig GameViewConfig => field ??= new MatchLook(Context, RoomSettings, _content.Map).Find();

    public bool IsGameOver => GameEndResolver is { IsGameOver: true };

    /// <summary>How long the match may last.</summary>
    TimeSpan Duration => _content.Times.GetMatchDuration(RoomSettings.GameModeSettings.TimeMode);

    /// <summary>Begins the match, together with all clients of the room.</summary>
    public void Start()
    {
        var seats = RoomSettings.RoomPlayersSettings.RoomPlayerInfos;
        Log.Info($"GameplayManager. Start. Players count: {seats.Count}");
        foreach (var seat in seats)
            Log.Info(seat.ToString());
        if (RoomSettings.GameModeSettings.CurrentRoomState < RoomState.ConfirmStart)
        {
            RoomSettings.GameModeSettings.CurrentRoomState = RoomState.ConfirmStart;
            RoomSettings.UpdateRoomProperties();
        }
        int lost = seats.Count(seat => seat.State == PlayerState.Disconnected);
        Log.Info(lost > 0 ? $"Was found {lost} disconnected players" : "No disconnected players was found");
        if (!_start.TakeSeat())
        {
            Log.Error("Current player room info is invalid");
            StartFailed?.Invoke(FailReason.PlayerLeft);
            return;
        }
        Log.Info("Current player room info is valid. Start succeded");
        RoomSettings.GameModeSettings.CurrentRoomState = RoomState.InProgress;
        RoomSettings.UpdateRoomProperties();
        _start.Wait(Begin);
    }

    void Begin(bool hasBegun)
    {
        if (!hasBegun)
        {
            StartFailed?.Invoke(FailReason.Canceled);
            return;
        }
        StartSucceeded?.Invoke();
        PrepareBoardManager();
        ShowBoard(isUnderWay: false);
        BoardManager.Events.PlayerCreated += UpdatePlayerBehaviour;
        BoardManager.Initialize();
    }

    /// <summary>Plays a recorded match again, up to its last decision. From there it goes on like any other.</summary>
    public void ReplayByHistory(Replay record)
    {
        RoomSettings.GameModeSettings.CurrentRoomState = RoomState.InProgress;
        _start.Chance = record.Seed;
        Decisions.Load(record.History);
        // As if it had just begun.
        Rebuild(board => board.PlayedTime.Began += _ => board.TimeProgress.Start(Duration));
    }

    /// <summary>Begins the lesson on a board that nobody sees yet, so that a script can hurry to where its player left it.</summary>
    /// <param name="script">Decides for everybody.</param>
    public void InitializeForTutorial(IPlayerDecisionReceiver script)
    {
        PrepareBoardManager(script);
        BoardManager.BoardCommandsFacade.IsHurrying = true;
        BoardManager.TimeProgress.Start(TimeSpan.FromHours(1));
        ((TutorialBoardManager)BoardManager).Begin();
    }

    /// <summary>Shows the lesson's board as it stands.</summary>
    public void ShowTutorial()
    {
        BoardManager.BoardCommandsFacade.IsHurrying = false;
        ShowBoard(isUnderWay: true);
        (GameView as IGameView)?.TurnTimer.Disable();
        // The view hears whose turn it is.
        BoardManager.SetPlayerDecisionReceiver(BoardManager.PlayerDecisionReceiver);
    }

    public void LeaveGame(GameState state) => GameLeft?.Invoke(state);

    /// <inheritdoc cref="GameEndResolver.GetWinners"/>
    public IReadOnlyList<Winner>? GetWinners(WinType winType) => GameEndResolver?.GetWinners(winType);

    /// <summary>Shows how fast the table answers, or hides it.</summary>
    public void EnablePing(bool isOn)
    {
        if (UIManager?.HasWindow(LogicAtomWindowGameplay.WndGameHud) == true)
            (UIManager.GetWindow(LogicAtomWindowGameplay.WndGameHud) as UIGameHUDController)?.EnablePing(isOn);
    }

    /// <summary>Makes the windows of the match. They can ask for anything that stands here.</summary>
    public void AddWindows(IMatchView view)
    {
        _ = new GameplayWindowListener(Context, UIManager);
        _smiles?.Dispose();
        _smiles = new HUDSmilesSender(PlayersHolder!, _messages, () => Variables.DoMuteEmojis)
        {
            MutedPlayers = () => BlockPlayersService?.MutedPlayers,
        };
        UIManager.AddWindows(
            Context,
            typeof(GameplayManager).Assembly,
            this,
            view,
            BoardManager,
            BoardManagerEvents!,
            PlayersHolder!,
            BoardManager.Prices,
            GameViewConfig,
            GameEndResolver,
            GadgetsManager,
            RoomSettings,
            _messages,
            _smiles
        );
    }

    /// <summary>The match so far, for the log.</summary>
    public string GetRecord() => "#replay: " + (_replay with { Seed = _start.Chance }).ToBase64(History.ModelModifications);

    public void Release()
    {
        Log.Info(GetRecord());
        GameLeft = null;
        _start.Stop();
        _settlement.Dispose();
        RoomSettings.RoomPlayersSettings.PlayerPropertiesAdded -= OnSeatChanged;
        RoomSettings.MasterSwitched -= OnMasterClientSwitched;
        RoomSettings.CameBack -= OnCameBack;
        _return?.Dispose();
        _watch.Release();
        ReleaseBoard();
        Decisions.Dispose();
        _lost.Dispose();
        _smiles?.Dispose();
        GadgetsManager.Dispose();
        Released?.Invoke();
    }

    /// <param name="lesson">Decides for everybody there; null in a real match.</param>
    void PrepareBoardManager(IPlayerDecisionReceiver? lesson = null)
    {
        BoardManager =
            lesson == null
                ? new BoardManager(Context, RoomSettings, _content, _start.Chance, Decisions)
                : new TutorialBoardManager(Context, RoomSettings, _content, lesson);
        GameEndResolver = new GameEndResolver(BoardManager);
        GameEndResolver.GameFinished += OnGameFinished;
        GameEndResolver.WinnerMissing += () => GameView?.AskToEndWithoutWinner(EndWithoutWinner);
        _victory = new VictoryWatch(BoardManager, Decisions);
        _victory.Won += GameEndResolver.EndGame;
        BoardManager.Events.ActivePlayerChanged += (player, _, _) => _watch.OnActivePlayerChanged(player);
        BoardManager.Events.UnableToEndGame += OnUnableToEndGame;
        BoardManagerCreated?.Invoke();
    }

    void ShowBoard(bool isUnderWay)
    {
        UIManager = new UIManager<LogicAtomWindowGameplay>(World);
        UIManager.AfterWindowClosed += OnWindowClosed;
        GameView = Context.Get<IMatchViews>()!.Open(this, isUnderWay);
        // After the view: what it says of tasks follows what they were done by.
        if (RoomSettings.GameModeSettings.HasTasks && !BoardManager.IsTutorialBoard && Context.Get<IDailyTaskManager>() != null)
            _tasks = new TasksSubscriber(Context, RoomSettings.GameModeSettings, BoardManager.Events);
        if (Context.Get<IAchievementManager>() != null)
            _achievements = RoomSettings.GameModeSettings.IsNoBetMode()
                ? new AchievementsSubscriberWithoutBet(Context, RoomSettings, _messages)
                : new BoardAchievementsSubscriber(Context, BoardManager, _messages);
        _desk = new ReturnDesk(BoardManager, Decisions, _messages, _lost);
    }

    // Windows that close now must find nobody who would still decide.
    void ReleaseBoard()
    {
        if (BoardManager == null)
            return;
        SilencePlayers();
        Decisions.Release();
        _tasks?.Release();
        _tasks = null;
        _achievements?.Dispose();
        _achievements = null;
        _desk?.Dispose();
        _desk = null;
        if (GameView != null)
        {
            UIManager.AfterWindowClosed -= OnWindowClosed;
            UIManager.CloseAllWindows(WindowResult.Quit);
            GameView.Dispose();
            GameView = null;
        }
        _victory?.Dispose();
        BoardManager.Release();
    }

    void EndWithoutWinner()
    {
        if (!IsGameOver)
            GameEndResolver.EndGame(WinType.None);
    }

    void OnGameFinished(ResultWindowData result)
    {
        Log.Info($"GameplayManager. OnGameFinished, {result}");
        // It may have ended while this client was away.
        if (GameView == null)
            ShowBoard(isUnderWay: true);
        if (_return != null)
        {
            _return.Dispose();
            _return = null;
            ReconstructionComplete?.Invoke();
        }
        RoomSettings.UpdateRoomProperties();
        Variables.GamesPlayed.Value += 1;
        Decisions.IsGameOver = true;
        SilencePlayers();
        Decisions.Release();
        BoardManager.BoardCommandsFacade.Release();
        _settlement.Settle(result);
        GameView?.WhenShown(_settlement.TellOfWait);
    }

    void OnUnableToEndGame()
    {
        Log.Info("GameplayManager. OnUnableToEndGame");
        var played = Duration - BoardManager.TimeProgress.CurrentValue;
        new MobileWarningWindowHandler(Context, RoomSettings, played, () => LeaveGame(GameState.MainMenu)).Tell();
    }

    void OnWindowClosed(IWindow<LogicAtomWindowGameplay> window, WindowResult result)
    {
        if (window.TypeWindow == LogicAtomWindowGameplay.WndResult)
            LeaveGame(RoomSettings.GameModeSettings.League ? GameState.BackToLeagueLobby : GameState.Exit);
        else if (window.TypeWindow == LogicAtomWindowGameplay.WndGamePause && result == WindowResult.Quit)
            LeaveGame(GameState.Exit);
    }
}
