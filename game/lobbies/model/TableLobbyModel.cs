using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Base of the lobbies where a player finds others who play for the same: it looks for a table and sits down there. Whoever came by its number sees
/// first what is played for, and agrees by the same button.
/// </summary>
public abstract class TableLobbyModel(IContext context) : StakeLobbyModel(context)
{
    CancellationTokenSource? _search;

    /// <summary>He got no table.</summary>
    public event Action<ConnectionReason>? FailedJoinRoom;

    /// <summary>It says what is played: his table, or the one that he looks for.</summary>
    public bool HasTable => IsPlay || IsAtTable;

    /// <summary>Why he didn't get the table that he chose, if he did.</summary>
    protected virtual ConnectionReason Refusal => default;

    /// <summary>What he looks for. Rooms fit that say the same.</summary>
    public abstract GameModeSettings MatchingConfig { get; }

    public override void Initialize(LobbyParams lobby)
    {
        base.Initialize(lobby);
        if (IsSlave && IsAtTable)
        {
            ReadTable();
            SitDown();
        }
        else
            UpdatePlayButtonState(PlayButtonState.Play);
        Announce();
    }

    public override void Release()
    {
        StopSearch();
        base.Release();
    }

    protected override void Listen()
    {
        base.Listen();
        RoomManagement.JoinedRoom += OnJoinedRoom;
        RoomManagement.LeftRoom += Announce;
        RealtimeMultiplayerBackend.Disconnected += StopSearch;
        RealtimeMultiplayerBackend.Connected += GoOnSearching;
    }

    protected override void StopListening()
    {
        base.StopListening();
        RoomManagement.JoinedRoom -= OnJoinedRoom;
        RoomManagement.LeftRoom -= Announce;
        RealtimeMultiplayerBackend.Disconnected -= StopSearch;
        RealtimeMultiplayerBackend.Connected -= GoOnSearching;
    }

    /// <summary>Shows what is played at the table where he sits.</summary>
    protected virtual void ReadTable() { }

    /// <summary>His table or his search changed.</summary>
    protected virtual void Announce() { }

    /// <summary>He has given up his table, or the search for one.</summary>
    protected virtual void OnStopped() { }

    /// <param name="giveUp">He doesn't want to play any more.</param>
    protected virtual ICommand CreateSearch(GameModeSettings config, CancellationToken giveUp) =>
        new FindOrCreateRoomBetCommand(Context, config, giveUp);

    protected override void Begin()
    {
        if (!IsAtTable)
            Search();
        else if (Agree())
            BetManager.ReadyToStart(GameModeSettings);
    }

    void Search()
    {
        var search = _search = new CancellationTokenSource();
        new SequenceCommand { new JoinLobbyCommand(Context), CreateSearch(MatchingConfig, search.Token) }
            .OnDone(() =>
            {
                if (search.IsCancellationRequested)
                    return;
                _search = null;
                if (!IsAtTable && RealtimeMultiplayerBackend.IsConnected)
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

    void StopSearch()
    {
        _search?.Cancel();
        _search = null;
    }

    /// <summary>Says that he plays for what the table says. False when that isn't what he sees: it may belong to another league.</summary>
    bool Agree()
    {
        var wanted = MatchingConfig;
        if (GameModeSettings.BetValue != wanted.BetValue || GameModeSettings.ModeTwoWithTwo != wanted.ModeTwoWithTwo)
        {
            OnSearchFailed();
            return false;
        }
        TellWhetherHePlays();
        StartupManager.RememberCurrentRoom();
        ReadTable();
        OnSeatsChanged();
        return true;
    }

    void OnSearchFailed(ConnectionReason reason = default)
    {
        var answer = BetManager.LastAnswer;
        StopPlaying();
        if (answer == StakeAnswer.Refused)
            TellOfLack();
        else
            FailedJoinRoom.Raise(World, answer == StakeAnswer.None ? ConnectionReason.PhotonDeclined : reason);
    }

    protected override void StopPlaying()
    {
        StopSearch();
        base.StopPlaying();
        OnStopped();
    }

    protected override void LeaveTable()
    {
        base.LeaveTable();
        if (IsAtTable)
            RoomManagement.LeaveRoom();
        RoomPlayersSettings.Release();
    }

    protected override void OnSeatsChanged()
    {
        base.OnSeatsChanged();
        if (IsAtTable)
            Announce();
    }

    protected override void OnModeChanged()
    {
        if (IsAtTable)
            ReadTable();
        base.OnModeChanged();
    }

    void OnJoinedRoom()
    {
        if (Agree())
            Announce();
    }

    protected override void OnSentHome() => Unseat();
}
