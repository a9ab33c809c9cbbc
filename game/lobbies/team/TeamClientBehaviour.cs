using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;
using R3;

namespace Mercavia;

/// <summary>
/// How a pair of friends comes to play against another one. Each pair has a room of its own, where each of them sets his stake aside. The leader of
/// one finds the other's, both of his pair go there, and once four are there who play for the same the room service counts down to the match. If
/// somebody goes before it begins, each pair that is still whole looks for others.
/// </summary>
public abstract class TeamClientBehaviour : Entity, IDisposable
{
    const float WAIT_FOR_REMAINING_PLAYERS_TIMEOUT = 5;

    /// <summary>Seconds that the leader has to be home before his friend, and how often he gets them.</summary>
    const float HeadStart = 2;
    const int HeadStarts = 4;

    /// <summary>Seconds in which the friend has to be back in the pair's own room.</summary>
    const double MAX_TIME_TO_WAIT_ON_REJOIN = 10;

    /// <summary>The same for the leader, who may have come to others, waited there, and gone home again, all over a slow line.</summary>
    const double LongestWay = 20;

    readonly IDisposable _messages;

    // Where the pair has met.
    readonly string _region;
    Routine? _wait,
        _way,
        _reunion;
    string _ownRoom = "";

    // The room that he is on his way to.
    string? _goal;
    string? _friendUserId;

    // The table where the service has counted last, as others join it.
    string? _counted;
    int _headStarts;
    bool _isDisposed;

    // What the player wants to play for; null while he doesn't. His stake is set aside a moment later.
    string? _agreed;
    bool _hasStake;

    protected TeamClientBehaviour(IContext context, RoomSettings room)
        : base(context)
    {
        (RoomSettings, _region) = (room, RealtimeMultiplayerBackend.CurrentRegionCode);
        _messages = GameplayMessaging.Observe(MessageCode.TeamMatchMasterFindRoom, OnMasterFindRoom);
        room.PlayerPropertiesChanged += OnSeatsChanged;
        room.RoomPropertiesChanged += OnTableChanged;
        FindFriend();
        CheckChips();
    }

    /// <summary>Whether the countdown is seen, and the seconds that are left.</summary>
    public event Action<bool, double>? CountdownChanged;

    /// <summary>His stake couldn't be set aside: he isn't ready after all.</summary>
    public event Action? ReadyFailed;

    /// <summary>His own pair plays for something else than he has agreed to, or is another one.</summary>
    public event Action? TermsChanged;

    /// <summary>The leader has thought better of it a moment too late: his friend has set out, and comes home soon.</summary>
    public event Action? FriendSent;

    /// <summary>The friend hasn't come home with him.</summary>
    public event Action? FriendLost;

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
            if (value)
                SetStakeAside();
            else
                TakeStakeBack();
        }
    }

    /// <summary>What is played in the present room, and for how much. Elsewhere the same may be played for nothing.</summary>
    string Terms => $"{RoomSettings.GameModeSettings.IsForChips} {RoomSettings.GameModeSettings.Terms}";

    /// <summary>The pair is on its way from one room to another: what the seats say doesn't count.</summary>
    public bool IsConnectionInProcess { get; protected set; }

    public bool IsCountingDown { get; private set; }

    /// <summary>The pair sits in the room of another one.</summary>
    public bool IsGuest
    {
        get;
        private set => FastReconnector.IsVisiting = field = value;
    }

    protected RoomSettings RoomSettings { get; }

    /// <summary>The other one of the pair, as the present room knows him; null when he isn't there.</summary>
    protected RoomMember? Friend => Client.Room?.Members.FirstOrDefault(member => member.UserId == _friendUserId);

    /// <summary>Whoever sits at the player's side.</summary>
    RoomMember? Partner =>
        Client.Room is { } room && room.Find(room.OwnNumber) is { } own
            ? room.Members.FirstOrDefault(member => member != own && member.Seat / 2 == own.Seat / 2)
            : null;

    /// <inheritdoc cref="Friend"/>
    public RoomPlayerInfo? FriendSeat => Seats.FirstOrDefault(seat => seat.GameServiceId == _friendUserId);

    protected IReadOnlyList<RoomPlayerInfo> Seats => RoomSettings.RoomPlayersSettings.RoomPlayerInfos;

    protected RoomClient Client => Context.Get<RoomClient>()!;

    public virtual void Dispose()
    {
        _isDisposed = true;
        FastReconnector.IsVisiting = false;
        DropCountdown();
        BetManager.BetConfirmed -= OnBetConfirmed;
        // The match takes the stake along.
        if (IsReady && RoomSettings.CurrentRoomState < RoomState.ConfirmStart && !StartupManager.IsLedBack)
            BetManager.CancelReadyToStart();
        _wait?.Stop();
        _reunion?.Stop();
        _messages.Dispose();
        RoomSettings.PlayerPropertiesChanged -= OnSeatsChanged;
        RoomSettings.RoomPropertiesChanged -= OnTableChanged;
        StopJoining();
        (CountdownChanged, ReadyFailed, FriendLost, FriendSent, TermsChanged) = (null, null, null, null, null);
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

    void SetStakeAside()
    {
        (_agreed, _hasStake) = (Terms, false);
        BetManager.BetConfirmed += OnBetConfirmed;
        BetManager.ReadyToStart(RoomSettings.GameModeSettings);
    }

    void OnBetConfirmed(bool isSetAside)
    {
        BetManager.BetConfirmed -= OnBetConfirmed;
        Log.Info($"Bet confirmed. Data is null: {!isSetAside}");
        // The others mustn't wait for a stake that isn't there.
        _hasStake = isSetAside;
        if (isSetAside)
            OnSeatsChanged();
        else
            ReadyFailed.Raise(World);
    }

    void TakeStakeBack()
    {
        (_agreed, _hasStake) = (null, false);
        BetManager.BetConfirmed -= OnBetConfirmed;
        BetManager.CancelReadyToStart();
        RoomSettings.ChangePlayerReady(RoomSettings.MyPlayerId, false);
    }

    /// <summary>Says that he plays. Others see it then.</summary>
    void Agree()
    {
        if (_agreed != Terms)
        {
            Log.Error($"Here they play for {Terms}, not {_agreed}");
            if (IsGuest)
                GoHome();
            else
                TermsChanged.Raise(World);
            return;
        }
        RoomSettings.ChangePlayerReady(RoomSettings.MyPlayerId, true);
    }

    // Others could lead the pair away, or somebody who doesn't want to play.
    void OnMasterFindRoom(GameplayEventData message)
    {
        if (message.SenderID != RoomSettings.MasterClientId || message.Content is not string id || IsConnectionInProcess || IsGuest)
            return;
        if (_agreed == null)
        {
            if (LeadsPair)
                FriendSent.Raise(World);
            else
                AwaitLeader();
            return;
        }
        Log.Info($"{GetType().Name}.OnMasterFindRoom");
        _ownRoom = RoomManagement.CurrentRoom!.Id;
        IsGuest = true;
        Go(id);
    }

    void Go(string roomId)
    {
        IsConnectionInProcess = true;
        _goal = roomId;
        _way?.Stop();
        _way = CoroutineManager.StartCoroutine(Travel(roomId));
    }

    IEnumerator Travel(string roomId)
    {
        RoomManagement.LeaveRoom();
        yield return Wait.Until(() => RoomManagement.CurrentRoom == null);
        if (!RealtimeMultiplayerBackend.IsConnected)
            RealtimeMultiplayerBackend.Connect(_region);
        yield return Wait.Until(() => RealtimeMultiplayerBackend.IsInsideLobby);
        Log.Info($"{GetType().Name}.OnExitToLobby");
        if (_friendUserId == null)
            Log.Warning($"{GetType().Name}. Frined UserId is not defined");
        RoomManagement.JoinedRoom += OnJoined;
        RoomManagement.JoinRoomFailed += OnJoinFailed;
        // Whoever comes first keeps the other's seat.
        RoomManagement.JoinRoom(roomId, _friendUserId is { } friend ? [friend] : []);
    }

    /// <summary>
    /// The player's line is gone, and his seat with it. On his way he goes on with another line, and from others' table he goes home. False when he was
    /// at home already.
    /// </summary>
    public bool TryGoOn()
    {
        _wait?.Stop();
        if (IsCountingDown)
        {
            DropCountdown();
            StartupManager.ForgetCurrentRoom();
        }
        if (_goal is { } goal)
        {
            StopJoining();
            Go(goal);
        }
        else if (IsGuest)
            GoHome();
        else
            return false;
        return true;
    }

    /// <summary>It may have begun all the same, with his stake: then he is led there.</summary>
    public void FindMatch() => new RunningMatch(Context).FindStake(_counted);

    void StopJoining()
    {
        _way?.Stop();
        RoomManagement.StopLooking();
        _goal = null;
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

    /// <summary>Nothing came of the other pair: the player is back in the room of his own one, and his friend soon will be.</summary>
    protected virtual void OnRejoinedWaitingRoom()
    {
        IsConnectionInProcess = true;
        _reunion = CoroutineManager.StartCoroutine(WaitForFriend());
    }

    /// <summary>He sets out just now, though the player has thought better of it, and comes home soon.</summary>
    void AwaitLeader()
    {
        IsConnectionInProcess = true;
        double due = World.Clock.RealTime + WAIT_FOR_REMAINING_PLAYERS_TIMEOUT;
        _reunion = CoroutineManager.StartCoroutine(Run());

        IEnumerator Run()
        {
            yield return Wait.Until(() => Partner == null || World.Clock.RealTime > due);
            yield return WaitForFriend();
        }
    }

    IEnumerator WaitForFriend()
    {
        double due = World.Clock.RealTime + (LeadsPair ? MAX_TIME_TO_WAIT_ON_REJOIN : LongestWay);
        // Somebody else may have come.
        yield return Wait.Until(() => Partner != null || World.Clock.RealTime > due);
        if (Friend == null && LeadsPair)
        {
            Log.Error("Friend didn't rejoined waiting room in time, quiting");
            FriendLost.Raise(World);
            yield break;
        }
        if (Friend != null)
            Log.Info("Both players rejoined to room, trying to find room again");
        IsConnectionInProcess = false;
        OnSeatsChanged();
    }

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
            (IsConnectionInProcess, _goal) = (true, _ownRoom);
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

    /// <summary>Goes back into the pair's own room, which stands empty for a while.</summary>
    public void GoHome()
    {
        _wait?.Stop();
        if (!IsGuest)
            return;
        // A friend stays for a moment longer, and nobody should count on him.
        RoomSettings.ChangePlayerReady(RoomSettings.MyPlayerId, false);
        (IsGuest, _headStarts) = (false, 0);
        GoHomeIn(LeadsPair ? 0 : HeadStart);
    }

    void GoHomeIn(float seconds)
    {
        _headStarts++;
        (IsConnectionInProcess, _goal) = (true, _ownRoom);
        _wait = CoroutineManager.WaitForSeconds(seconds, () => Go(_ownRoom));
    }

    protected abstract bool LeadsPair { get; }

    /// <summary>Somebody is still to come. If he doesn't, the pair looks elsewhere.</summary>
    void WaitForOthers()
    {
        _wait?.Stop();
        _wait = CoroutineManager.WaitForSeconds(WAIT_FOR_REMAINING_PLAYERS_TIMEOUT, () =>
        {
            // He's back in a moment, or goes home then.
            if (FastReconnector.Reconnecting)
                return;
            Log.Error("Timed out while waiting for remaining players, disconnecting");
            GoHome();
        });
    }

    /// <summary>Whoever sits beside the player in the pair's own room.</summary>
    void FindFriend()
    {
        if (IsGuest || Client.Room == null)
            return;
        string? before = _friendUserId;
        _friendUserId = Partner?.UserId;
        if (_agreed != null && before != null && _friendUserId != null && _friendUserId != before)
            TermsChanged.Raise(World);
    }

    /// <summary>He was cut off for a moment. The room may have missed what he said last.</summary>
    public void OnBack()
    {
        if (IsGuest && !IsCountingDown)
            WaitForOthers();
        if (IsConnectionInProcess)
            return;
        if (_hasStake)
            Agree();
        else if (_agreed == null)
            RoomSettings.ChangePlayerReady(RoomSettings.MyPlayerId, false);
    }

    protected virtual void OnSeatsChanged()
    {
        if (IsConnectionInProcess || RoomSettings.CurrentRoomState >= RoomState.ConfirmStart)
            return;
        FindFriend();
        // Another room, another seat.
        if (_hasStake && RoomSettings.RoomPlayersSettings.GetRoomPlayerInfo(RoomSettings.MyPlayerId) is { IsReady: false })
            Agree();
        // Here they play for something else: he is on his way home.
        if (IsConnectionInProcess)
            return;
        if (RoomSettings.Countdown is { } countdown)
        {
            // A pair plays together, or not at all.
            if (IsGuest && (Friend == null || Friend != Partner))
                GiveUpCountdown();
            else
                ShowCountdown(countdown);
            return;
        }
        if (IsCountingDown)
            GiveUpCountdown();
    }

    void GiveUpCountdown()
    {
        bool wasGuest = IsGuest;
        DropCountdown();
        GoHome();
        if (wasGuest)
            FindMatch();
    }

    void ShowCountdown((long End, double Seconds) countdown)
    {
        if (!StartMatchTimerHandler.IsNews(countdown))
            return;
        _wait?.Stop();
        if (!IsCountingDown)
        {
            (IsCountingDown, _counted) = (true, StartupManager.IdForJoin);
            StartMatchTimerHandler.TimerChanged += OnTimerChanged;
            StartMatchTimerHandler.TimerElapsed += () => CountdownChanged.Raise(World, true, 0);
            // If the program ends, he has to find back to his stake.
            StartupManager.RememberCurrentRoom();
        }
        StartMatchTimerHandler.Initialize(countdown);
    }

    void OnTimerChanged(double seconds) => CountdownChanged.Raise(World, true, seconds);

    void OnTableChanged()
    {
        // Who is on his way home already has no match there.
        if (IsConnectionInProcess)
            return;
        bool isBeginning = RoomSettings.CurrentRoomState == RoomState.ConfirmStart;
        // Who has thought better of it may be too late.
        if (IsGuest && _agreed != Terms && !(isBeginning && _agreed == null))
            GoHome();
        else if (isBeginning)
            Start();
        else
            OnSeatsChanged();
    }

    void Start()
    {
        RoomSettings.CurrentRoomState = RoomState.ConfirmStart;
        StartMatchTimerHandler.Release();
        StopCounting();
        StartupManager.RememberCurrentRoom();
        StartupManager.StartIfAllReady(LogicAtomWindowLobby.WndWithBetAndFriend);
    }

    void DropCountdown()
    {
        if (!IsCountingDown)
            return;
        StartMatchTimerHandler.Release();
        StopCounting();
        if (!StartupManager.IsLedBack)
            StartupManager.ForgetCurrentRoom();
    }

    void StopCounting()
    {
        IsCountingDown = false;
        StartMatchTimerHandler.TimerChanged -= OnTimerChanged;
        CountdownChanged.Raise(World, false, 0);
    }
}
