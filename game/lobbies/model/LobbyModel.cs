using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Base of what happens in a lobby: its button, the short locks after each press, and the limit within which a match must have begun. Each opening has
/// its own, from <see cref="Initialize"/> to <see cref="Release"/>.
/// </summary>
public abstract class LobbyModel(IContext context) : Entity(context)
{
    /// <summary>Milliseconds for which a table stands empty while its players are cut off.</summary>
    protected const int ROOM_WITH_FRIEND_TTL = 10_000;

    static readonly Wait WaitForSessionCheck = Wait.Seconds(.8);

    /// <summary>From the first word of a start to the match.</summary>
    static readonly Wait LaunchLimit = Wait.Seconds(60);

    /// <summary>Half tones by how many sit at the table: each makes it sound fuller.</summary>
    static readonly int[] SeatTones = [0, 0, 2, 4, 7];

    Routine? _cooldown,
        _catchFailedStart;
    bool _isPlay;
    int _seated;

    public event Action? StateChanged;

    /// <summary>The player can't stay at the table. Tells why, unless he knows.</summary>
    public event Action<IRxLocale?>? Closed;

    public PlayButtonState CurrentState { get; protected set; }

    public bool WithoutBoosters { get; protected set; }

    /// <summary>The player wants to play: he searches, waits or sits.</summary>
    public virtual bool IsPlay
    {
        get => _isPlay;
        protected set
        {
            if (_isPlay == value)
                return;
            _isPlay = value;
            StartMatchNotifier.Notify(value);
        }
    }

    public RoomSettings RoomSettings => LobbyParams.RoomSettings;

    /// <summary>Somebody else's table.</summary>
    public bool IsSlave => LobbyParams.IsSlave;

    protected LobbyParams LobbyParams { get; private set; } = null!;

    protected GameModeSettings GameModeSettings => RoomSettings.GameModeSettings;

    protected RoomPlayersSettings RoomPlayersSettings => RoomSettings.RoomPlayersSettings;

    protected IReadOnlyList<RoomPlayerInfo> RoomPlayerInfos => RoomPlayersSettings.RoomPlayerInfos;

    protected virtual GadgetsMode GadgetsMode =>
        WithoutBoosters ? GadgetsMode.NoGadgets
        : GameModeSettings.IsNoBetMode() ? GadgetsMode.Unrestricted
        : GameModeSettings.TimeMode == GameTimeMode.QuickGame ? GadgetsMode.GadgetsQuick
        : GadgetsMode.GadgetsStandard;

    public virtual void Initialize(LobbyParams lobby)
    {
        LobbyParams = lobby;
        _seated = RoomPlayerInfos.Count;
        Listen();
        RememberFriends();
        CoroutineManager.StartCoroutine(CheckSession());
        // It may have closed while its window was made. A table inside the program knows nothing of others, which the player may just be leaving.
        if (!StartupManager.IsPrivate && RoomManagement.CurrentRoom is { CurrentRoomState: >= RoomState.ConfirmStart })
            FollowOthers();
    }

    public virtual void Release()
    {
        StopCooldown();
        UILayersNavigation.SetCanBackHomeState(true);
        StopListening();
        StopWatch();
        StartupManager.ForgetFriends();
        IsPlay = false;
        LobbyBlockedNotifier.Notify(false);
        CurrentState = PlayButtonState.Undefined;
    }

    protected virtual void Listen()
    {
        RoomSettings.PlayersUpdated += OnPlayersChanged;
        RoomSettings.RoomStateChanged += OnRoomStateChanged;
        RoomSettings.PlayerPropertiesChanged += PlaySeats;
        RoomSettings.PlayerPropertiesChanged += OnSeatsChanged;
        RoomSettings.RoomPropertiesChanged += OnModeChanged;
        RoomSettings.AllPlacesAreOccupied += OnNoSeat;
        RoomSettings.PlayerDeleted += OnPlayerDeleted;
        RoomSettings.MasterSwitched += OnMasterSwitched;
        StartupManager.StartFailed += OnStartFailed;
        RealtimeMultiplayerBackend.Connected += OnConnected;
        RealtimeMultiplayerBackend.Disconnected += OnDisconnected;
        RoomManagement.LeftRoom += OnSeatLost;
    }

    /// <summary>A lobby that gives up its table does so first: nothing that follows from it is news.</summary>
    protected virtual void StopListening()
    {
        RoomSettings.PlayersUpdated -= OnPlayersChanged;
        RoomSettings.RoomStateChanged -= OnRoomStateChanged;
        RoomSettings.PlayerPropertiesChanged -= PlaySeats;
        RoomSettings.PlayerPropertiesChanged -= OnSeatsChanged;
        RoomSettings.RoomPropertiesChanged -= OnModeChanged;
        RoomSettings.AllPlacesAreOccupied -= OnNoSeat;
        RoomSettings.PlayerDeleted -= OnPlayerDeleted;
        RoomSettings.MasterSwitched -= OnMasterSwitched;
        StartupManager.StartFailed -= OnStartFailed;
        RealtimeMultiplayerBackend.Connected -= OnConnected;
        RealtimeMultiplayerBackend.Disconnected -= OnDisconnected;
        RoomManagement.LeftRoom -= OnSeatLost;
    }

    /// <summary>Lets the player hear who comes and goes, himself too.</summary>
    void PlaySeats()
    {
        int before = _seated;
        _seated = RoomPlayerInfos.Count;
        if (_seated != before)
            AudioManager?.PlayFx(_seated > before ? Sounds.SeatTaken : Sounds.SeatLeft, SeatTones[Math.Min(_seated, SeatTones.Length - 1)]);
        RememberFriends();
    }

    /// <summary>Strangers' tables remember the player from his stake on.</summary>
    void RememberFriends()
    {
        if (GameModeSettings.IsAmongFriends())
            StartupManager.RememberFriends();
    }

    protected virtual void OnSeatsChanged() { }

    /// <summary>Other rules, or the room's master says that the match begins.</summary>
    protected virtual void OnModeChanged() { }

    /// <summary>The table is full.</summary>
    protected virtual void OnNoSeat() { }

    /// <summary>Somebody was taken out, or went by himself: maybe this player.</summary>
    void OnPlayerDeleted(string id)
    {
        if (id == RoomSettings.MyPlayerId)
            Close(Locales.GameUI.LobbyTxtKickYourself);
    }

    /// <inheritdoc cref="Closed"/>
    protected void Close(IRxLocale? reason) => Closed.Raise(World, reason);

    protected virtual void OnMasterSwitched() { }

    /// <summary>No match came of it.</summary>
    protected virtual void OnStartFailed() { }

    /// <summary>The line is gone.</summary>
    protected virtual void OnDisconnected() { }

    void OnSeatLost()
    {
        if (!RoomManagement.HasLeft && !StartupManager.IsBusy && !StartupManager.IsPrivate && RealtimeMultiplayerBackend.IsConnected)
            OnSentHome();
    }

    /// <summary>He hasn't gone by himself: the room service has taken his seat.</summary>
    protected virtual void OnSentHome() => Close(Localization.GetRxLocale("lobby_txt_not_waited"));

    /// <summary>It was gone for a moment, and the player still has his seat. What he said last may not have been heard.</summary>
    protected virtual void OnBack() { }

    /// <summary>Lets the master's table play on another board, by the rules that suit it.</summary>
    /// <param name="made">What it consists of, where a player made it.</param>
    public virtual void ChangeMapSettings(IMapDefinition map, UserMapData? made = null)
    {
        string board = made == null ? "" : UserGeneratedContentMap.Pack(World, made);
        if (
            RoomSettings.CurrentRoomState == RoomState.Lobby
            && (map.Map != GameModeSettings.MapSettings.TableName || board != (GameModeSettings.MadeBoard ?? ""))
        )
            RoomSettings.ChangeMode(mode => mode.TakeBoard(World, map, board));
    }

    /// <summary>Sets what the button does. Lobbies lock themselves for a while with it, and then call back.</summary>
    public virtual void UpdatePlayButtonState(PlayButtonState state, Action? callback = null)
    {
        Log.Info($"UpdatePlayButtonState: {state}, currentState: {CurrentState}");
        if (IsBlockingState(state) && IsBlockingState(CurrentState))
            return;
        CurrentState = state;
        StateChanged.Raise(World);
    }

    protected static bool IsBlockingState(PlayButtonState state) =>
        state is PlayButtonState.BlockCancel or PlayButtonState.BlockCancelFirstPlayer;

    /// <summary>Nobody leaves for the menu meanwhile.</summary>
    protected void LockUI(double cooldown, Action? callback)
    {
        Log.Info("Lock UI".Highlight("aqua", true));
        StopCooldown();
        LobbyBlockedNotifier.Notify(true);
        StartCooldown(cooldown, callback);
    }

    protected void UnlockUI()
    {
        Log.Info("Unlock UI".Highlight("aqua", true));
        StopCooldown();
        LobbyBlockedNotifier.Notify(false);
    }

    /// <summary>The button rests for a moment.</summary>
    protected bool IsLocked => _cooldown is { Ended: false };

    protected void StartCooldown(double cooldown, Action? callback)
    {
        if (callback != null)
            _cooldown = CoroutineManager.StartCoroutine(Run());

        IEnumerator Run()
        {
            yield return Wait.Seconds(cooldown);
            callback();
        }
    }

    protected void StopCooldown()
    {
        _cooldown?.Stop();
        _cooldown = null;
    }

    IEnumerator CheckSession()
    {
        yield return WaitForSessionCheck;
        SessionObserver.CheckSessionKey();
    }

    void OnPlayersChanged() => SessionObserver.CheckSessionKey();

    void OnConnected(ConnectionStatus status)
    {
        if (status != ConnectionStatus.InRoom || RoomManagement.CurrentRoom is not { } room)
            return;
        if (room.CurrentRoomState < RoomState.ConfirmStart)
        {
            // His word that the match begins went down with the line.
            if (StartupManager.IsBusy && RoomSettings.IsMaster)
                RoomSettings.CurrentRoomState = RoomState.ConfirmStart;
            else
                OnBack();
            return;
        }
        FollowOthers();
    }

    /// <summary>They have gone on to the match without him.</summary>
    void FollowOthers()
    {
        StartupManager.RememberCurrentRoom();
        StartupManager.LeaveGame(GameState.Disconnected);
    }

    void OnRoomStateChanged(RoomState state)
    {
        if (state is RoomState.PreStartCountdown or RoomState.ConfirmStart)
            _catchFailedStart ??= CoroutineManager.StartCoroutine(ReconnectIfNeeded());
        else if (state is RoomState.Lobby or RoomState.InProgress && _catchFailedStart != null)
        {
            Log.Info("OnRoomStateChanged successfully transitioned to the next state, removing disconnect listener");
            StopWatch();
        }
    }

    void StopWatch()
    {
        _catchFailedStart?.Stop();
        _catchFailedStart = null;
    }

    IEnumerator ReconnectIfNeeded()
    {
        Log.Info("OnRoomStateChanged waiting to transition to next state...");
        yield return LaunchLimit;
        _catchFailedStart = null;
        Log.Error("Failed to move from ConfirmStart to InProgress in designated time, reconnection");
        ScreenManager.Reset();
        StartupManager.LeaveGame(GameState.Disconnected);
    }
}
