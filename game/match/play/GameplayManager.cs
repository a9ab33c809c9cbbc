using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// One match on one client, from a room whose seats are taken to its result: makes the board, its log and its view, decides who plays whom
/// here, and ends the match when somebody has won. Release it when the player has left; it can't begin again.
/// </summary>
public sealed partial class GameplayManager : Entity
{
    /// <summary>Seconds until the room will never tell that its lobby is closed.</summary>
    const double StartLimit = 10;

    /// <summary>Seconds from the lobby's end to the first turn, which don't count.</summary>
    const double LayoutTime = 3;

    readonly MatchContent _content;
    readonly GameplayMessaging _messages;
    readonly LostSeats _lost;
    readonly MatchWatch _watch;
    readonly PlayerDecisionSender _sender;

    // Of the room's name: entries of other matches don't pass for this one's.
    readonly int _seed;
    readonly Replay _replay;

    // Null where nobody plays for chips.
    readonly BetManager? _bets;
    HUDSmilesSender? _smiles;
    ReturnDesk? _desk;
    Routine? _start;

    // What its boards begin with.
    int _chance;

    // When the lobby closed, by the service's clock.
    DateTimeOffset _startedAt;
    MatchReturn? _return;
    Absence? _absence;
    VictoryWatch? _victory;
    ITasksSubscriber? _tasks;
    IDisposable? _achievements;

    // Where the match stood still last.
    int _frozenAt = -1;
    bool _isWindowBroken;

    /// <param name="content">What the room's mode names.</param>
    public GameplayManager(IContext context, RoomSettings room, GameplayMessaging messages, MatchContent content)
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
        _bets = context.Get<BetManager>();
        GadgetsManager = CreateGadgetManager();
        var limit = Defs?.ReconnectionTimeInterval ?? TimeSpan.Zero;
        Log.Info($"Reconnection time interval: {(int)limit.TotalSeconds}s");
        _lost = new LostSeats(context, room, messages, limit);
        _lost.TimeIsOver += OnReturnTimeIsOver;
        History = new ModelModificationHistory();
        Validator = new DecisionsValidator(context, room, History, _seed);
        Validator.PlayerReported += OnPlayerReported;
        Decisions = new PlayerDecisionReceiver(context, room, messages, Validator, History);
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
    public IGameViewConfig GameViewConfig => field ??= Dress(FindViewConfig());

    public bool IsGameOver => GameEndResolver is { IsGameOver: true };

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
        if (!CheckCurrentPlayerInfoIsValid())
        {
            Log.Error("Current player room info is invalid");
            StartFailed?.Invoke(FailReason.PlayerLeft);
            return;
        }
        Log.Info("Current player room info is valid. Start succeded");
        RoomSettings.GameModeSettings.CurrentRoomState = RoomState.InProgress;
        RoomSettings.UpdateRoomProperties();
        _start = CoroutineManager.StartCoroutine(Begin());
    }

    IEnumerator Begin()
    {
        // Whoever has just closed the lobby himself is ahead of the room.
        double due = World.Clock.RealTime + StartLimit;
        while (RoomSettings.Seed == null && World.Clock.RealTime < due)
        {
            // Whoever is cut off hears nothing: he comes back, or is led away.
            if (RoomSettings.RoomId == null)
                due = World.Clock.RealTime + StartLimit;
            yield return null;
        }
        if (RoomSettings.Seed is not { } seed)
        {
            StartFailed?.Invoke(FailReason.Canceled);
            yield break;
        }
        _chance = seed;
        _startedAt = DateTimeOffset.FromUnixTimeMilliseconds(_messages.Time);
        StartSucceeded?.Invoke();
        PrepareBoardManager();
        BoardManager.TimeAtStart = GetTimeLeft;
        ShowBoard(isUnderWay: false);
        BoardManager.Events.PlayerCreated += UpdatePlayerBehaviour;
        BoardManager.Initialize();
    }

    /// <summary>The same for all clients, however long each of them takes to lay out its board.</summary>
    TimeSpan GetTimeLeft()
    {
        var duration = _content.Times.GetMatchDuration(RoomSettings.GameModeSettings.TimeMode);
        var passed = Context.Get<TimeProvider>()!.GetUtcNow() - _startedAt - TimeSpan.FromSeconds(LayoutTime);
        return passed > TimeSpan.Zero ? duration - passed : duration;
    }

    /// <summary>Comes back into the match, to the seat that this client's player had before.</summary>
    public void InitReconstruction(string earlierId) => InitReconstruction(earlierId, mayWatch: false);

    void InitReconstruction(string earlierId, bool mayWatch)
    {
        RoomSettings.GameModeSettings.CurrentRoomState = RoomState.InProgress;
        // The master's word that it begins may have got lost with his line.
        if (RoomSettings.Seed == null)
            RoomSettings.UpdateRoomProperties();
        RoomSettings.ChangePlayerId(earlierId);
        _start?.Stop();
        _return?.Dispose();
        _return = new MatchReturn(Context, RoomSettings, _messages, Decisions, mayWatch);
        _return.HistoryObtained += log =>
        {
            _chance = RoomSettings.Seed ?? log.Seed;
            _startedAt = log.StartedAt;
            Rebuild(GetTimeLeft(), board => _absence = new Absence(board));
        };
        _return.Completed += () =>
        {
            _return = null;
            Resume();
            if (_absence is { } absence)
                GameView?.Welcome(absence.Describe());
            _absence = null;
            ReconstructionComplete?.Invoke();
        };
        _return.Failed += () =>
        {
            ReconstructionFailed?.Invoke();
            LeaveGame(GameState.Disconnected);
        };
    }

    /// <summary>Plays a recorded match again, up to its last decision. From there it goes on like any other.</summary>
    public void ReplayByHistory(Replay record)
    {
        RoomSettings.GameModeSettings.CurrentRoomState = RoomState.InProgress;
        _chance = record.Seed;
        Decisions.Load(record.History);
        Rebuild(_content.Times.GetMatchDuration(RoomSettings.GameModeSettings.TimeMode));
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
        _smiles = new HUDSmilesSender(PlayersHolder!, _messages, Variables.DoMuteEmojis);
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
    public string GetRecord() => "#replay: " + (_replay with { Seed = _chance }).ToBase64(History.ModelModifications);

    public void Release()
    {
        Log.Info(GetRecord());
        GameLeft = null;
        _start?.Stop();
        StopSettling();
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

    bool CheckCurrentPlayerInfoIsValid()
    {
        var (seats, id) = (RoomSettings.RoomPlayersSettings, RoomSettings.MyPlayerId);
        if (seats.GetRoomPlayerInfo(id) != null)
            return true;
        Log.Error("CheckCurrentPlayerInfoIsValid. Current client room player info is undefined (id: " + id + "). Must be defined");
        Log.Info("Trying to get player info by gameservice id: " + UserInfo.MasterId);
        if (seats.RoomPlayerInfos.FirstOrDefault(each => each.GameServiceId == UserInfo.MasterId) is not { } seat)
        {
            Log.Error("CheckCurrentPlayerInfoIsValid. Failed to get room player info by GameService id");
            return false;
        }
        Log.Info("CheckCurrentPlayerInfoIsValid. Room player info was found by GameService id");
        if (id.Length == 0)
        {
            Log.Error("CheckCurrentPlayerInfoIsValid. Current player id is undefined");
            return false;
        }
        string earlierId = seat.Id!;
        seat.AddIdToLast(earlierId);
        seat.Id = id;
        seats.SetPlayerProperties(seat.SlotIndex, seat);
        // The others must know him by it, too.
        RoomSettings.ChangePlayerId(earlierId);
        RoomSettings.TakeSeats();
        return true;
    }

    /// <summary>The water that an event demands shows everywhere until the match is over.</summary>
    IGameViewConfig Dress(IGameViewConfig config)
    {
        var mode = RoomSettings.GameModeSettings;
        if (
            (
                mode.Tournament ? TournamentManager.Tournament?.Data.Look
                : mode.League ? LeaguesService.Find(mode)?.Map
                : null
            ) is
            { } look
        )
        {
            Log.Info($"#gameview modifying gameview with {(mode.Tournament ? "tournament data" : "league data")}");
            config = config.Dress(World, look);
            AudioManager?.SetMusicCollection([look.Music]);
        }
        if (!string.IsNullOrWhiteSpace(config.EnforcedBackgroundId))
            SelectedBackgroundProvider.TryTemporarySelect(0, config.EnforcedBackgroundId);
        return config;
    }

    GameViewConfig FindViewConfig()
    {
        string modified = RoomSettings.GameModeSettings.GetModValue(ModificationConstants.GameViewModName);
        var map = RoomSettings.GameModeSettings.MapSettings;
        string name =
            modified.Length > 0 ? modified
            : map.IsCustomMap ? $"GameViewConfig_{OwnBoards.ThemeOf(_content.Map)}"
            : map.GameViewName;
        // The room can name anything.
        if (name.StartsWith("GameViewConfig_") && ResourceManager.Load<GameViewConfig>(name) is { } config)
        {
            Log.Info(
                (
                    modified.Length > 0
                        ? "#gameview loaded GameView from playfab modifications: "
                        : "#gameview no GameView modifications. using from room map: "
                ) + name
            );
            return config;
        }
        name = ModificationConstants.DefaultGameViewName;
        Log.Info("#gameview no GameView modifications. using default: " + name);
        return ResourceManager.Load<GameViewConfig>(name)!;
    }

    /// <param name="lesson">Decides for everybody there; null in a real match.</param>
    void PrepareBoardManager(IPlayerDecisionReceiver? lesson = null)
    {
        BoardManager =
            lesson == null
                ? new BoardManager(Context, RoomSettings, _content, _chance, Decisions)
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

    // What the others decided meanwhile, and who played this client's seats, is in the log of the room.
    void OnCameBack(string earlierId)
    {
        if (IsGameOver)
            return;
        Log.Info($"Back in the room. Taking the seat of {earlierId} again");
        Decisions.IsOnHold = true;
        if (BoardManager != null)
            SilencePlayers();
        // Who was watching still is.
        InitReconstruction(earlierId, mayWatch: true);
    }

    void PlayAgain()
    {
        var left = BoardManager.TimeProgress.CurrentValue;
        Decisions.Rewind();
        Rebuild(left);
    }

    /// <param name="watch">Gets the board before anything has happened on it.</param>
    void Rebuild(TimeSpan timeLeft, Action<BoardManagerBase>? watch = null)
    {
        ReleaseBoard();
        PrepareBoardManager();
        watch?.Invoke(BoardManager);
        BoardManager.BoardCommandsFacade.IsHurrying = true;
        BoardManager.TimeProgress.Start(timeLeft);
        BoardManager.Initialize(isRebuild: true);
    }

    // A window that got stuck is opened once more. If that doesn't help, its player decides nothing.
    void OnFrozen()
    {
        // Who was away for long comes back to a match that he plays anew in any case, with what he has missed.
        if (GameView == null || IsGameOver || _return != null)
            return;
        _isWindowBroken = _frozenAt == History.Length;
        _frozenAt = History.Length;
        PlayAgain();
    }

    void OnCaughtUp()
    {
        if (_return == null)
            Resume();
    }

    void Resume()
    {
        Log.Info("OnReconstructionComplete");
        BoardManager.BoardCommandsFacade.IsHurrying = false;
        ShowBoard(isUnderWay: true);
        foreach (var player in BoardManager.PlayersHolder.Players)
            UpdatePlayerBehaviour(player);
        if (_isWindowBroken && Decisions.Request is { Player.PlayerBehaviour: not null } request)
            _sender.ConfirmPlayerDecision(request.Player, request.GetEmptyAnswer());
        else
            BoardManager.SetPlayerDecisionReceiver(Decisions);
        _isWindowBroken = false;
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
        if (RoomSettings.GameModeSettings.IsNoBetMode() || _bets == null)
        {
            ShowResult(result);
            return;
        }
        _bets.GameFinished += ShowResult;
        _bets.UnableToFinishGame += InformUnableToEndGame;
        _bets.FinishGame(RoomSettings, result);
    }

    void ShowResult(ResultWindowData result)
    {
        // Whoever closes the program over it isn't led back, only to hear that he was late.
        new ForgetSavedRoomDataCommand(Context).Execute();
        // It may have changed them.
        Context.Get<IUserStatistics>()?.UpdateStatistics();
        BoardManager.Events.InformGameEnded(result);
    }

    void InformUnableToEndGame() => BoardManager.Events.InformUnableToEndGame();

    void OnUnableToEndGame()
    {
        Log.Info("GameplayManager. OnUnableToEndGame");
        new MobileWarningWindowHandler(
            Context,
            RoomSettings,
            _content.Times.GetMatchDuration(RoomSettings.GameModeSettings.TimeMode) - BoardManager.TimeProgress.CurrentValue,
            () => LeaveGame(GameState.MainMenu)
        ).Tell();
    }

    void StopSettling()
    {
        if (_bets == null)
            return;
        _bets.GameFinished -= ShowResult;
        _bets.UnableToFinishGame -= InformUnableToEndGame;
    }

    void OnWindowClosed(IWindow<LogicAtomWindowGameplay> window, WindowResult result)
    {
        if (window.TypeWindow == LogicAtomWindowGameplay.WndResult)
            LeaveGame(RoomSettings.GameModeSettings.League ? GameState.BackToLeagueLobby : GameState.Exit);
        else if (window.TypeWindow == LogicAtomWindowGameplay.WndGamePause && result == WindowResult.Quit)
            LeaveGame(GameState.Exit);
    }
}
