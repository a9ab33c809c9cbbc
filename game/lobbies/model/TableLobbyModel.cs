using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Base of the lobbies where a player finds others who play for the same: it looks for a table and sits down there. Whoever came by its number sees
/// first what is played for, and agrees by the same button. The room service says when the match begins.
/// </summary>
public abstract partial class TableLobbyModel(IContext context) : LobbyModel(context), IInRoomPlayersLobbyEvent
{
    /// <summary>
    /// Seconds for which a press of the button keeps it from being pressed again, lest a double click gives up what it began; how long one waits
    /// for the match itself; and the pause after a farewell. All else can be given up: stakes are taken when the match begins.
    /// </summary>
    const double PressLock = 1,
        StartLock = 15,
        CoolDown = 2;

    /// <summary>The match is on its way: nothing starts it twice.</summary>
    bool _isAllReadyAndStarted;

    ICommand? _search;

    /// <summary>The <see cref="GameModeSettings.Terms"/> of this table for which he plays; null before he has said so.</summary>
    string? _agreed;

    /// <summary>The player can't pay.</summary>
    public event Action? InsufficientFunds;

    public event Action? JoinedRoom;

    public event Action? LeftRoom;

    /// <summary>He got no table.</summary>
    public event Action<ConnectionReason>? FailedJoinRoom;

    /// <summary><see cref="LobbyModel.IsPlay"/> changed, or he knows now what he plays for.</summary>
    public event Action? ReadyChanged;

    public event Action<IReadOnlyList<RoomPlayerInfo>>? PlayersChanged;

    public event Action<StartFailedReason>? StartFailed;

    /// <summary>The room service has taken his seat at the table: the others go on without him.</summary>
    public event Action? SentHome;

    /// <summary>Tells whether a match is being counted down to, and its seconds. After the last one it begins.</summary>
    public event Action<bool, double>? CountdownChanged;

    public override bool IsPlay
    {
        protected set
        {
            if (IsPlay == value)
                return;
            base.IsPlay = value;
            ReadyChanged.Raise(World);
        }
    }

    /// <summary>It says what is played: his table, or the one that he looks for.</summary>
    public bool HasTable => IsPlay || IsAtTable;

    /// <summary>Why he didn't get the table that he chose, if he did.</summary>
    protected virtual ConnectionReason Refusal => default;

    /// <summary>Also while the service hasn't heard yet that he has given it up, he has none.</summary>
    protected bool IsAtTable => RoomManagement is { CurrentRoom: not null, HasLeft: false };

    /// <summary>What he looks for. Rooms fit that say the same.</summary>
    public abstract GameModeSettings MatchingConfig { get; }

    /// <summary>The window whose model this is.</summary>
    protected abstract LogicAtomWindowLobby Lobby { get; }

    /// <summary>He has what a match costs here.</summary>
    protected abstract bool CanPay { get; }

    public override void Initialize(LobbyParams lobby)
    {
        base.Initialize(lobby);
        _isAllReadyAndStarted = false;
        bool isSeated = IsSlave && IsAtTable;
        // Who was cut off and is led back still plays for what he has agreed to.
        IsPlay = isSeated && RoomSettings.HasAgreed;
        _agreed = IsPlay ? GameModeSettings.Terms : null;
        if (isSeated)
            ReadTable();
        UpdatePlayButtonState(IsPlay ? PlayButtonState.Cancel : PlayButtonState.Play);
        if (isSeated)
            OnSeatsChanged();
        Announce();
    }

    public override void Release()
    {
        StopListening();
        // Unless he's on his way to another one.
        if (!StartupManager.IsTravelling)
            RoomManagement.GiveUpSearch();
        StopSearch();
        StartMatchTimerHandler.Release();
        // The match takes table and stake along, also of whoever was cut off and is led back there.
        if (RoomSettings.CurrentRoomState != RoomState.InProgress && !StartupManager.IsLedBack)
            LeaveTable();
        base.Release();
        (InsufficientFunds, JoinedRoom, LeftRoom, FailedJoinRoom, ReadyChanged) = (null, null, null, null, null);
        (PlayersChanged, StartFailed, CountdownChanged, SentHome) = (null, null, null, null);
    }

    protected override void Listen()
    {
        base.Listen();
        BetManager.BetConfirmed += OnBetConfirmed;
        RoomManagement.JoinedRoom += OnJoinedRoom;
        RoomManagement.LeftRoom += OnLeftRoom;
        RealtimeMultiplayerBackend.Connected += GoOnSearching;
    }

    protected override void StopListening()
    {
        base.StopListening();
        BetManager.BetConfirmed -= OnBetConfirmed;
        RoomManagement.JoinedRoom -= OnJoinedRoom;
        RoomManagement.LeftRoom -= OnLeftRoom;
        RealtimeMultiplayerBackend.Connected -= GoOnSearching;
    }

    public override void UpdatePlayButtonState(PlayButtonState state, Action? callback = null)
    {
        base.UpdatePlayButtonState(state, callback);
        switch (state)
        {
            case PlayButtonState.Play or PlayButtonState.Cancel:
                UnlockUI();
                break;
            case PlayButtonState.WaitResponse:
                LockUI(PressLock, callback);
                break;
            case PlayButtonState.BlockCancel:
                LockUI(StartLock, callback);
                break;
            case PlayButtonState.CoolDown:
                StopCooldown();
                StartCooldown(CoolDown, callback);
                break;
        }
    }

    /// <summary>Shows what is played at the table where he sits.</summary>
    protected virtual void ReadTable() { }

    /// <summary>His table or his search changed.</summary>
    protected virtual void Announce() { }

    /// <summary>He has given up his table, or the search for one.</summary>
    protected virtual void OnStopped() { }

    /// <param name="isStopped">He doesn't want to play any more.</param>
    protected virtual ICommand CreateSearch(GameModeSettings config, Func<bool> isStopped) =>
        new FindOrCreateRoomBetCommand(Context, config, static () => { }, isStopped);

    /// <summary>Looks for a table, or gives up what he has found.</summary>
    public void Play()
    {
        if (CurrentState is not (PlayButtonState.Play or PlayButtonState.Cancel))
            return;
        if (IsPlay)
        {
            StopPlaying();
            return;
        }
        if (!CanPay)
        {
            RefuseStake();
            return;
        }
        IsPlay = true;
        UpdatePlayButtonState(PlayButtonState.WaitResponse, Unblock);
        if (!IsAtTable)
            Search();
        else if (Agree())
            BetManager.ReadyToStart(GameModeSettings);
    }

    /// <summary>Lets the button work again as soon as it may.</summary>
    void Unblock()
    {
        if (!IsPlay)
            UpdatePlayButtonState(PlayButtonState.Play);
        else if (_isAllReadyAndStarted)
            UpdatePlayButtonState(PlayButtonState.BlockCancel, Unblock);
        else
            UpdatePlayButtonState(PlayButtonState.Cancel);
    }

    void Search()
    {
        SequenceCommand? search = null;
        // He may have given it up and begun another one.
        search = new SequenceCommand { new JoinLobbyCommand(Context), CreateSearch(MatchingConfig, () => !IsPlay || _search != search) };
        _search = search;
        search
            .OnDone(() =>
            {
                if (_search != search)
                    return;
                _search = null;
                if (IsPlay && !IsAtTable && RealtimeMultiplayerBackend.IsConnected)
                    OnSearchFailed(Refusal);
            })
            .Execute();
    }

    /// <summary>His line is back. If that takes long, he is led to the menu and reads why.</summary>
    void GoOnSearching(ConnectionStatus status)
    {
        if (status == ConnectionStatus.InLobby && IsPlay && _search == null && !IsAtTable)
            Search();
    }

    /// <summary>Whatever it still finds is left again.</summary>
    void StopSearch() => _search = null;

    /// <summary>Says that he plays for what the table says. False when that isn't what he sees: it may have changed, or belong to another league.</summary>
    bool Agree()
    {
        var wanted = MatchingConfig;
        if (GameModeSettings.BetValue != wanted.BetValue || GameModeSettings.ModeTwoWithTwo != wanted.ModeTwoWithTwo)
        {
            OnSearchFailed();
            return false;
        }
        _agreed = GameModeSettings.Terms;
        StartupManager.RememberCurrentRoom();
        ReadTable();
        OnSeatsChanged();
        return true;
    }

    /// <summary>He sits there already. An answer that was lost changes nothing: when the match begins his purse is asked.</summary>
    void OnBetConfirmed(GameInfo? stake)
    {
        if (BetManager.LastAnswer == StakeAnswer.Refused && IsAtTable && !_isAllReadyAndStarted)
            OnSearchFailed();
        else
            ReadyChanged.Raise(World);
    }

    protected void RefuseStake() => InsufficientFunds.Raise(World);

    void OnSearchFailed(ConnectionReason reason = default)
    {
        var answer = BetManager.LastAnswer;
        StopPlaying();
        if (answer == StakeAnswer.Refused)
            RefuseStake();
        else
            FailedJoinRoom.Raise(World, answer == StakeAnswer.None ? ConnectionReason.PhotonDeclined : reason);
    }

    /// <summary>Leaves the table, or the search for one.</summary>
    protected void StopPlaying()
    {
        StopSearch();
        StopCountdown();
        CountdownChanged.Raise(World, false, 0);
        IsPlay = false;
        (_isAllReadyAndStarted, _agreed) = (false, null);
        UpdatePlayButtonState(PlayButtonState.CoolDown, Unblock);
        StartupManager.ForgetCurrentRoom();
        LeaveTable();
        OnStopped();
    }

    void LeaveTable()
    {
        if (IsAtTable)
            RoomManagement.LeaveRoom();
        RoomPlayersSettings.Release();
        BetManager.CancelReadyToStart();
    }

    void OnJoinedRoom()
    {
        // He has given up meanwhile.
        if (!IsPlay)
        {
            LeaveTable();
            return;
        }
        if (!Agree())
            return;
        JoinedRoom.Raise(World);
        Announce();
    }

    void OnLeftRoom()
    {
        // Not of his own will. If it's the line, he will be led back. His farewell may be answered when he looks for the next table already.
        if (!RoomManagement.HasLeft && !_isAllReadyAndStarted && RealtimeMultiplayerBackend.IsConnected)
        {
            StopPlaying();
            if (CanPay)
                SentHome.Raise(World);
            else
                RefuseStake();
        }
        else
            Announce();
        LeftRoom.Raise(World);
    }
}
