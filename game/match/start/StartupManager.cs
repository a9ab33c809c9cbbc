using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Takes the player from the menus or an invitation into a match, back into one that was interrupted, and out of it again.</summary>
public sealed partial class StartupManager(IContext context) : Entity(context)
{
    /// <summary>Seconds in which a lobby says goodbye. Somebody may still vanish.</summary>
    const float TIME_TO_WAIT_BEFORE_UPDATE_PLAYERS = 2;

    /// <summary>Seconds until a farewell has reached everybody, or never will.</summary>
    const double FarewellLimit = 3;

    const int FramesUntilPainted = 4;

    /// <summary>What the captain of the lesson plays with, unless his pupil does.</summary>
    const string CaptainsPawn = "character_18_01",
        OtherPawn = "character_01_03";

    // Only while the present room is one inside this program.
    PrivateRoom? _private;

    // The way from a button to a lobby or a board. There is one at a time.
    Routine? _road;

    // Where the players of the present room come from. It waits unseen while they meet.
    LogicAtomWindowLobby _typeLastWnd;
    bool _starting;
    bool _isLeaving;

    /// <summary>No match came of it; the player is on his way to the menus.</summary>
    public event Action? StartFailed;

    /// <summary>There is a new <see cref="CurrentRoomSettings"/>.</summary>
    public event Action? RoomWasBeenCreated;

    public event Action<RoomSettings>? GameStarted;

    /// <summary>There is a <see cref="GamePlayManager"/>, still without a board.</summary>
    public event Action? GameplayCreated;

    /// <summary>The player is back in a match that had been interrupted.</summary>
    public event Action? BoardReconstructionComplete;

    /// <summary>Null outside a match.</summary>
    public GameplayManager? GamePlayManager { get; private set; }

    /// <summary>Null outside lobbies and matches.</summary>
    public RoomSettings? CurrentRoomSettings { get; private set; }

    /// <summary>The player is on his way to a lobby or back into a match.</summary>
    public bool IsTravelling => _road is { Ended: false };

    /// <summary>The player is in a match, or on his way into one, to a lobby or out again.</summary>
    public bool IsBusy => GamePlayManager != null || _starting || _isLeaving || IsTravelling;

    public static bool CanPlay(GameModeSettings mode, int playersCount) => playersCount >= mode.MinPlayersCountToStart;

    /// <summary>Starts the match of a lobby for bets, unless somebody vanishes in the last seconds.</summary>
    public void StartIfAllReady(LogicAtomWindowLobby lobby)
    {
        if (CurrentRoomSettings is not { } room || IsBusy)
            return;
        _typeLastWnd = lobby;
        _road = CoroutineManager.StartCoroutine(Run());

        IEnumerator Run()
        {
            yield return Wait.RealSeconds(TIME_TO_WAIT_BEFORE_UPDATE_PLAYERS);
            _road = null;
            Start(lobby);
        }
    }

    /// <summary>Starts the match of the present room: its players meet, and the backend takes their stakes.</summary>
    /// <param name="lobby">Where they come from.</param>
    public void Start(LogicAtomWindowLobby lobby)
    {
        if (CurrentRoomSettings is not { } room || IsBusy)
            return;
        _starting = true;
        _typeLastWnd = lobby;
        if (_private == null)
        {
            RememberCurrentRoom();
            RealtimeMultiplayerBackend.Disconnected += OnDisconnected;
        }
        LobbyUIManager.CloseWindowsByCondition(static window => !window.TypeWindow.Is(WindowTraits.MeetsMatch));
        foreach (var id in new[] { lobby, LogicAtomWindowLobby.WndSocialPanel, LogicAtomWindowLobby.WndTopPanel })
            if (LobbyUIManager.HasWindow(id) && LobbyUIManager.GetWindow(id) is { IsActiveView: true } window)
                window.Visibility?.Hide();
        var versus = IVersusShowBehaviour.For(Context, room);
        versus.Initialized += () =>
        {
            // He may have left meanwhile.
            if (CurrentRoomSettings != room || _isLeaving)
                return;
            if (_private != null)
                Begin();
            else
                OpenMatch(room, Begin);
        };
        versus.Initialize();
    }

    /// <summary>Asks the backend for the match. Without one the player is led to the menu.</summary>
    void OpenMatch(RoomSettings room, Action begin)
    {
        void End(Action then)
        {
            BetManager.StartSucceeded -= Succeed;
            BetManager.StartCanceled -= Cancel;
            if (CurrentRoomSettings == room && !_isLeaving)
                then();
        }
        // Whoever is cut off just now comes back like anybody else: he may miss what is decided meanwhile.
        void Succeed() => End(FastReconnector.Reconnecting ? () => LeaveGame(GameState.Disconnected) : begin);
        void Cancel() =>
            End(() =>
            {
                if (CanPlay(room.GameModeSettings, room.RoomPlayersSettings.RoomPlayerInfos.Count(seat => seat.IsConnected)))
                {
                    FailToStart(GameplayManager.FailReason.Canceled);
                    return;
                }
                Log.Info(
                    "One or more players have disconnected during the match initialization, not enough players to start match or master is gone, canceling"
                );
                FailToStart(GameplayManager.FailReason.PlayerLeft);
            });
        BetManager.StartSucceeded += Succeed;
        BetManager.StartCanceled += Cancel;
        BetManager.StartGame(room);
    }

    void Begin()
    {
        var match = InitializeGameplay(CurrentRoomSettings!);
        match.StartSucceeded += OnStartSucceeded;
        match.StartFailed += FailToStart;
        match.Start();
    }

    /// <summary>Plays a recorded match again, with the player in the seat of its first client.</summary>
    public void StartReplay(Replay record)
    {
        if (IsBusy)
            return;
        var room = OpenPrivateRoom(record.RoomName);
        room.GameModeSettings.UpdateByTable(record.RoomProperties);
        foreach (var seat in record.Players)
            room.RoomPlayersSettings.SetPlayerProperties(seat.SlotIndex, seat);
        var match = InitializeGameplay(room);
        ShowMatch();
        match.ReplayByHistory(record);
    }

    /// <summary>Begins the lesson, unless the player is elsewhere. Its board isn't shown yet.</summary>
    /// <param name="script">Decides for both players.</param>
    public GameplayManager? StartTutorial(IPlayerDecisionReceiver script)
    {
        if (IsBusy)
            return null;
        var room = OpenPrivateRoom();
        var person = RoomPlayerInfoProvider.GetPlayerInfo(room.MyPlayerId, room.MyPlayerId);
        room.RoomPlayersSettings.SetPlayerProperties(0, person);
        room.RoomPlayersSettings.SetPlayerProperties(
            1,
            new RoomPlayerInfo
            {
                SlotIndex = 1,
                Id = "1001",
                IsBot = true,
                OwnerId = room.MyPlayerId,
                NickName = Localization.GetTranslation("tutorial_txt_bot_name"),
                IconId = person.IconId == CaptainsPawn ? OtherPawn : CaptainsPawn,
            }
        );
        var match = InitializeGameplay(room);
        ShowMatch();
        match.InitializeForTutorial(script);
        return match;
    }

    /// <summary>Leaves match and room, and says where the player goes. The match may be in the middle of a move: it ends with the frame.</summary>
    public void LeaveGame(GameState state)
    {
        Log.Info(
            $"{nameof(StartupManager)}.{nameof(LeaveGame)}. GameState: {state}. IsDisconnected: {!RealtimeMultiplayerBackend.IsConnected}. HasLeft: {HasLeft(state)}"
        );
        if (_isLeaving)
            return;
        _isLeaving = true;
        World.Routines.Start(Leave(state));
    }

    /// <summary>Who goes for good says so. Whoever only lost the line may come back.</summary>
    bool HasLeft(GameState state) =>
        state is GameState.Exit or GameState.Kicked && _private == null && RealtimeMultiplayerBackend.IsInsideRoom;

    IEnumerator Leave(GameState state)
    {
        _road?.Stop();
        yield return Wait.EndOfFrame;
        // Nothing more happens on his board, whatever the others are told.
        var match = GamePlayManager;
        GamePlayManager = null;
        match?.Release();
        if (HasLeft(state))
        {
            bool hasLeft = false;
            void OnLeft() => hasLeft = true;
            double due = World.Clock.RealTime + FarewellLimit;
            RealtimeMultiplayerBackend.Left += OnLeft;
            RealtimeMultiplayerBackend.Leave();
            if (!hasLeft)
                yield return Wait.Until(() => hasLeft || World.Clock.RealTime > due);
            RealtimeMultiplayerBackend.Left -= OnLeft;
        }
        FinalizeLeaveGame(state, isGivenUp: state == GameState.Exit && match is { IsGameOver: false });
    }

    void FinalizeLeaveGame(GameState state, bool isGivenUp)
    {
        (_starting, _isLeaving) = (false, false);
        LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndVersus);
        LobbyUIManager.CloseWindow(_typeLastWnd);
        if (_private == null && CurrentRoomSettings != null)
            LeaveSharedRoom(isGivenUp);
        Log.Info("LEAVE GAME");
        CloseRoom();
        GameStateNotifier.Notify(state);
    }

    /// <summary>Opens a room inside this program.</summary>
    /// <param name="name">Of the room; decisions of a recorded match fit only where it was played.</param>
    RoomSettings OpenPrivateRoom(string? name = null)
    {
        CloseRoom();
        _private = new PrivateRoom(Context, name ?? $"private{World.Random.NextInt64()}");
        return Open(_private.Settings);
    }

    RoomSettings Open(RoomSettings room)
    {
        CurrentRoomSettings = room;
        RoomWasBeenCreated?.Invoke();
        return room;
    }

    void CloseRoom()
    {
        CurrentRoomSettings?.Dispose();
        _private?.Dispose();
        (CurrentRoomSettings, _private) = (null, null);
    }

    /// <summary>Changes the mode of a new table as the backend wants it.</summary>
    /// <param name="condition">An event whose rules the match gets; empty for any other match.</param>
    public void Modify(GameModeSettings mode, string condition)
    {
        if (Defs?.GameModifications.FirstOrDefault(each => each.Condition.Contains(condition)) is not { Values: var values })
            return;
        Log.Info($"Condition met: {condition}, the modification with {values.Count} parameters will be used");
        foreach (var (key, value) in values)
            mode.AddModification(key, value);
    }

    GameplayManager InitializeGameplay(RoomSettings room)
    {
        var content = MatchContentLoader.Load(World, room.GameModeSettings);
        GamePlayManager = new GameplayManager(Context, room, _private?.Messages ?? GameplayMessaging, content);
        GamePlayManager.GameLeft += LeaveGame;
        GameplayCreated?.Invoke();
        return GamePlayManager;
    }

    void OnStartSucceeded()
    {
        _starting = false;
        GameStarted?.Invoke(CurrentRoomSettings!);
        ShowMatch();
    }

    void FailToStart(GameplayManager.FailReason reason)
    {
        Log.Info($"OnStartFailed: {reason}");
        _starting = false;
        // Nobody is led back there.
        ForgetCurrentRoom();
        StartFailed?.Invoke();
        LeaveGame(reason == GameplayManager.FailReason.PlayerLeft ? GameState.PlayerLeft : GameState.Disconnected);
    }

    // The menus give way to it.
    void ShowMatch()
    {
        ScreenManager.Reset();
        LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndTopPanel);
        // The board's first frames are long. Behind a screen that stands still nobody sees them.
        CoroutineManager.WaitForEndOfFrame(() => LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndVersus), FramesUntilPainted);
    }
}
