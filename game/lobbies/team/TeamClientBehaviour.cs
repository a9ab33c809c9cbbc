using Mercavia.Engine;
using Mercavia.Services;
using R3;

namespace Mercavia;

/// <summary>
/// How a pair of friends comes to play against another one. Each pair has a room of its own. The leader of one finds the other's, both of his
/// pair go there and say so (<see cref="MessageCode.StartPlay"/>), and once four are there everybody sets his stake aside while the match is
/// counted down to. If somebody goes before it begins, each pair that is still whole looks for others.
/// </summary>
public abstract class TeamClientBehaviour : Entity, IDisposable
{
    const float WAIT_FOR_REMAINING_PLAYERS_TIMEOUT = 5;

    /// <summary>Seconds that the leader has to be home before his friend, and how often he gets them.</summary>
    const float HeadStart = 2;
    const int HeadStarts = 4;

    readonly IDisposable _messages;
    Routine? _wait;
    string _ownRoom = "",
        _friendUserId = "";
    int _agreedBet,
        _headStarts;
    bool _isDisposed;

    protected TeamClientBehaviour(IContext context, RoomSettings room)
        : base(context)
    {
        RoomSettings = room;
        _messages = Disposable.Combine(
            GameplayMessaging.Observe(MessageCode.TeamMatchMasterFindRoom, OnMasterFindRoom),
            GameplayMessaging.Observe(MessageCode.StartPlay, _ => OnStartPlay())
        );
        room.PlayerPropertiesChanged += OnSeatsChanged;
        room.RoomPropertiesChanged += OnTableChanged;
        room.AllPlacesAreOccupied += OnNoSeat;
        CheckChips();
    }

    /// <summary>Whether the countdown is seen, and the seconds that are left.</summary>
    public event Action<bool, double>? CountdownChanged;

    /// <summary>The player wants to play, in whatever room the pair is.</summary>
    public bool IsReady
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Log.Info($"{GetType().Name}. Ready state changed: {value}");
            RoomSettings.ChangePlayerReady(RoomSettings.MyPlayerId, value);
        }
    }

    /// <summary>The pair is on its way from one room to another: what the seats say doesn't count.</summary>
    public bool IsConnectionInProcess { get; protected set; }

    public bool IsCountingDown { get; private set; }

    /// <summary>The pair sits in the room of another one.</summary>
    protected bool IsGuest { get; private set; }

    protected RoomSettings RoomSettings { get; }

    protected IReadOnlyList<RoomPlayerInfo> Seats => RoomSettings.RoomPlayersSettings.RoomPlayerInfos;

    protected RoomClient Client => Context.Get<RoomClient>()!;

    public virtual void Dispose()
    {
        _isDisposed = true;
        DropCountdown();
        _wait?.Stop();
        _messages.Dispose();
        RoomSettings.PlayerPropertiesChanged -= OnSeatsChanged;
        RoomSettings.RoomPropertiesChanged -= OnTableChanged;
        RoomSettings.AllPlacesAreOccupied -= OnNoSeat;
        StopJoining();
        CountdownChanged = null;
    }

    /// <summary>Whoever owes chips plays for none.</summary>
    void CheckChips() =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .ValidateNotNegativeChips.MakeSeveralAttempts()
                .OnFailure(error =>
                {
                    Log.Error(error);
                    if (!_isDisposed)
                        StartupManager.LeaveGame(GameState.MainMenu);
                })
        );

    // Others could lead the pair away.
    void OnMasterFindRoom(GameplayEventData message)
    {
        if (message.SenderID != RoomSettings.MasterClientId || message.Content is not string id || IsConnectionInProcess || IsGuest)
            return;
        Log.Info($"{GetType().Name}.OnMasterFindRoom");
        _ownRoom = RoomManagement.CurrentRoom!.Id;
        _friendUserId = Client.Room!.Members.FirstOrDefault(member => member.UserId != Client.UserId)?.UserId ?? "";
        _agreedBet = RoomSettings.GameModeSettings.BetValue;
        IsGuest = true;
        Go(id);
    }

    void Go(string roomId)
    {
        IsConnectionInProcess = true;
        new SequenceCommand { new LeaveRoomCommand(Context), new JoinLobbyCommand(Context) }
            .OnDone(() =>
            {
                if (!IsConnectionInProcess)
                    return;
                Log.Info($"{GetType().Name}.OnExitToLobby");
                if (_friendUserId.Length == 0)
                    Log.Warning($"{GetType().Name}. Frined UserId is not defined");
                RoomManagement.JoinedRoom += OnJoined;
                RoomManagement.JoinRoomFailed += OnJoinFailed;
                // Whoever comes first keeps the other's seat.
                RoomManagement.JoinRoom(roomId, _friendUserId.Length > 0 ? [_friendUserId] : []);
            })
            .Execute();
    }

    void StopJoining()
    {
        RoomManagement.JoinedRoom -= OnJoined;
        RoomManagement.JoinRoomFailed -= OnJoinFailed;
        RoomManagement.CreateRoomFailed -= OnJoinFailed;
        IsConnectionInProcess = false;
    }

    void OnJoined()
    {
        StopJoining();
        if (IsGuest)
        {
            Log.Info($"Join other team room was succeded. Current id: {RoomSettings.MyPlayerId}");
            WaitForOthers();
        }
        else
        {
            Log.Info($"{GetType().Name} OnRejoinedRoom");
            OnRejoinedWaitingRoom();
        }
        OnSeatsChanged();
    }

    /// <summary>Nothing came of the other pair: the player is back in the room of his own one.</summary>
    protected virtual void OnRejoinedWaitingRoom() { }

    void OnJoinFailed(ConnectionReason reason)
    {
        StopJoining();
        if (IsGuest)
        {
            Log.Info($"Join other team room was failed: {reason}");
            GoHome();
            return;
        }
        if (reason == ConnectionReason.RoomDoesNotExist && LeadsPair)
        {
            // It has closed meanwhile. The friend comes by its name.
            IsConnectionInProcess = true;
            RoomManagement.JoinedRoom += OnJoined;
            RoomManagement.CreateRoomFailed += OnJoinFailed;
            RoomManagement.CreateRoom(
                _ownRoom,
                RoomSettings.GameModeSettings.ToTable(),
                MatchmakingConst.MaxPlayersInWaitingRoomWithFriend
            );
            return;
        }
        if (reason == ConnectionReason.RoomDoesNotExist && _headStarts < HeadStarts)
        {
            GoHomeIn(HeadStart);
            return;
        }
        Log.Error("Failed to rejoin waiting room");
        HandleFinalFailure();
    }

    /// <summary>The pair has lost each other.</summary>
    protected void HandleFinalFailure()
    {
        Log.Error($"{GetType().Name} - {nameof(HandleFinalFailure)}");
        LobbyUIManager.SomethingWentWrong();
        StartupManager.LeaveGame(GameState.MainMenu);
    }

    void OnNoSeat() => GoHome();

    /// <summary>Goes back into the pair's own room, which stands empty for a while.</summary>
    void GoHome()
    {
        _wait?.Stop();
        if (!IsGuest)
            return;
        (IsGuest, _headStarts) = (false, 0);
        GoHomeIn(LeadsPair ? 0 : HeadStart);
    }

    void GoHomeIn(float seconds)
    {
        _headStarts++;
        IsConnectionInProcess = true;
        _wait = CoroutineManager.WaitForSeconds(seconds, () => Go(_ownRoom));
    }

    protected abstract bool LeadsPair { get; }

    /// <summary>Somebody is still to come. If he doesn't, there is no match.</summary>
    void WaitForOthers()
    {
        _wait?.Stop();
        _wait = CoroutineManager.WaitForSeconds(WAIT_FOR_REMAINING_PLAYERS_TIMEOUT, () =>
        {
            Log.Error("Timed out while waiting for remaining players, disconnecting");
            StartupManager.LeaveGame(GameState.PlayerLeft);
        });
    }

    protected virtual void OnSeatsChanged()
    {
        if (IsConnectionInProcess || RoomSettings.CurrentRoomState >= RoomState.ConfirmStart)
            return;
        // Another room, another seat.
        var seat = RoomSettings.RoomPlayersSettings.GetRoomPlayerInfo(RoomSettings.MyPlayerId);
        if (IsGuest && seat is not { IsReady: true })
            Log.Info(
                $"OnPlayerPropertiesUpdated: roomInfo = {seat == null}, roomInfo.Id = {seat?.Id}, playerId = {RoomSettings.MyPlayerId}"
            );
        if (IsGuest && seat == null)
            Log.Info("Client room info did not found yet");
        if (IsReady && seat is { IsReady: false })
        {
            RoomSettings.ChangePlayerReady(seat.Id, true);
            if (IsGuest)
            {
                Log.Info("Client room info was found");
                GameplayMessaging.SendEvent(MessageCode.StartPlay, null, EventReceivers.All);
            }
        }
        if (!IsCountingDown || Seats.Count >= RoomSettings.GameModeSettings.MinPlayersCountToStart)
            return;
        RoomSettings.CurrentRoomState = RoomState.Lobby;
        DropCountdown();
        if (Seats.Any(seat => seat.GameServiceId == _friendUserId))
            GoHome();
        else if (IsGuest)
            StartupManager.LeaveGame(GameState.PlayerLeft);
    }

    void OnStartPlay()
    {
        int needed = RoomSettings.GameModeSettings.MinPlayersCountToStart;
        Log.Info($"{GetType().Name}.OnStartPlay. Players to start game: {Seats.Count}/{needed}");
        if (IsConnectionInProcess || RoomSettings.CurrentRoomState >= RoomState.ConfirmStart)
            return;
        if (IsCountingDown)
        {
            Log.Warning("Match is already initialized");
            return;
        }
        if (Seats.Count < needed)
        {
            Log.Warning("Can't start gameplay: not enough players");
            if (IsGuest)
                WaitForOthers();
            return;
        }
        if (IsGuest && RoomSettings.GameModeSettings.BetValue != _agreedBet)
        {
            Log.Error($"The bet here is {RoomSettings.GameModeSettings.BetValue}, not {_agreedBet}");
            GoHome();
            return;
        }
        _wait?.Stop();
        IsCountingDown = true;
        RoomSettings.CurrentRoomState = RoomState.PreStartCountdown;
        StartMatchTimerHandler.TimerChanged += OnTimerChanged;
        StartMatchTimerHandler.TimerElapsed += OnTimerElapsed;
        StartMatchTimerHandler.Initialize();
        // There is a stake from now on: if the program ends, he has to find back to it.
        StartupManager.RememberCurrentRoom();
        BetManager.BetConfirmed += OnBetConfirmed;
        BetManager.ReadyToStart(RoomSettings.GameModeSettings);
    }

    void OnTimerChanged(double seconds) => CountdownChanged.Raise(World, true, seconds);

    // Only the master's countdown counts. If everybody went by his own, a pair would part when somebody goes at the last moment.
    void OnTimerElapsed()
    {
        if (RoomSettings.IsMaster)
            Start();
    }

    void OnTableChanged()
    {
        // Who is on his way home already has no match there.
        if (RoomSettings.CurrentRoomState == RoomState.ConfirmStart && !IsConnectionInProcess)
            Start();
    }

    void Start()
    {
        RoomSettings.CurrentRoomState = RoomState.ConfirmStart;
        StartMatchTimerHandler.Release();
        StopCounting();
        StartupManager.RememberCurrentRoom();
        StartupManager.StartIfAllReady(LogicAtomWindowLobby.WndWithBetAndFriend);
    }

    void OnBetConfirmed(bool isSetAside)
    {
        BetManager.BetConfirmed -= OnBetConfirmed;
        Log.Info($"Bet confirmed. Data is null: {!isSetAside}");
        // The others mustn't play for a stake that isn't there.
        if (!isSetAside)
            StartupManager.LeaveGame(GameState.PlayerLeft);
    }

    void DropCountdown()
    {
        if (!IsCountingDown)
            return;
        StartMatchTimerHandler.Release();
        StopCounting();
        if (StartupManager.IsLedBack)
            return;
        StartupManager.ForgetCurrentRoom();
        BetManager.CancelReadyToStart();
    }

    void StopCounting()
    {
        IsCountingDown = false;
        StartMatchTimerHandler.TimerChanged -= OnTimerChanged;
        StartMatchTimerHandler.TimerElapsed -= OnTimerElapsed;
        BetManager.BetConfirmed -= OnBetConfirmed;
        CountdownChanged.Raise(World, false, 0);
    }
}
