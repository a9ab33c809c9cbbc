using Mercavia.Engine;

namespace Mercavia;

/// <summary>The lobby of two friends who look for two others to play with for chips. The host chooses the bet.</summary>
public sealed class TeamLobbyModel(IContext context) : StakeLobbyModel(context)
{
    /// <summary>Up to this one nobody has boosters.</summary>
    const int NoBoostersBetValue = 100;

    TeamClientBehaviour _clientBehaviour = null!;

    // What was played when the table spoke last.
    string _terms = "";

    // The host has chosen a stake, maybe before he came back to his table.
    bool _hasChosen = true;

    // The seat of a friend whom the host has sent away: who does so knows who has left.
    string? _sentAway;

    /// <summary>His host has come back as a guest, too: somebody has to lead.</summary>
    public event Action? LeadTaken;

    /// <summary>The host waits for a friend who can't pay what he has chosen.</summary>
    public event Action? FriendLacksChips;

    /// <summary>The bet changed, or what goes with it.</summary>
    public event Action? RoomPropertiesChanged;

    /// <summary>Tells the name of the friend who has gone.</summary>
    public event Action<string>? FriendLeft;

    /// <inheritdoc cref="TeamClientBehaviour.FriendSeat"/>
    public RoomPlayerInfo? FriendSeat => _clientBehaviour.FriendSeat;

    /// <summary>The pair waits for others.</summary>
    public bool IsSearching => IsPlay && FriendSeat is { IsReady: true, IsConnected: true };

    protected override bool AwaitsOthers => IsSearching;

    /// <summary>The player is ready, and his friend isn't yet, or is cut off.</summary>
    public bool IsWaitingForFriend => IsPlay && FriendSeat is { IsReady: false } or { IsConnected: false };

    /// <summary>He can pay the smallest stake.</summary>
    public bool CanPlay => BetChecker.CanSetBet(BetChecker.GetBetValueByIndex(0));

    /// <summary>Or, at his friend's table, the one that he has chosen.</summary>
    public bool CanBet => IsSlave ? CanPay : CanPlay;

    protected override int Stake => GameModeSettings.BetValue;

    protected override LogicAtomWindowLobby Lobby => LogicAtomWindowLobby.WndWithBetAndFriend;

    // What they play for depends on the friend.
    protected override PlayButtonState Offer =>
        RoomPlayerInfos.Count(seat => seat.IsIntroduced) < GameModeSettings.MinPlayersCountToStart / 2
            ? PlayButtonState.WaitResponse
            : PlayButtonState.Play;

    public override void Initialize(LobbyParams lobby)
    {
        _clientBehaviour = lobby.IsSlave
            ? new SlaveClientBehaviour(Context, lobby.RoomSettings)
            : new TeamClientBehaviour(Context, lobby.RoomSettings);
        BetChecker.Initialize(BetMode.ModeTeam);
        base.Initialize(lobby);
        _terms = GameModeSettings.Terms;
        LayTable();
        SitDown();
    }

    /// <summary>The host may come back to one that stands: what is played there holds.</summary>
    void LayTable()
    {
        if (IsSlave)
            return;
        RoomManagement.SetCurrentRoomTtl(ROOM_WITH_FRIEND_TTL);
        if (GameModeSettings.ModeTwoWithTwo)
            return;
        RoomSettings.ChangeMode(mode => (mode.TimeMode, mode.ModeTwoWithTwo) = (GameTimeMode.QuickGame, true));
        _hasChosen = false;
        Adapt();
    }

    public override void Release()
    {
        if (!IsSlave)
            RoomManagement.SetCurrentRoomTtl(0);
        _clientBehaviour.Dispose();
        base.Release();
    }

    protected override void Begin()
    {
        base.Begin();
        if (
            !IsSlave
            && FriendSeat is { IsIntroduced: true, IsBot: false, IsReady: false } friend
            && friend.League < BetChecker.GetIndexByBetValue(GameModeSettings.BetValue)
        )
            FriendLacksChips.Raise(World);
    }

    /// <summary>The host chooses.</summary>
    public void ChangeBet(int index)
    {
        _hasChosen = true;
        ConfirmStake(BetChecker.GetBetValueByIndex(index));
        SetBet(index);
    }

    void SetBet(int index) =>
        RoomSettings.ChangeMode(mode =>
        {
            (mode.BetIndex, mode.BetValue) = (index, BetChecker.GetBetValueByIndex(index));
            WithoutBoosters = mode.BetValue <= NoBoostersBetValue;
            mode.GadgetsMode = GadgetsMode;
        });

    /// <summary>Makes room for another friend.</summary>
    public void KickPlayer()
    {
        if (FriendSeat is not { } friend)
            return;
        _sentAway = friend.Id;
        RoomSettings.RemovePlayerFromSlot(friend.SlotIndex);
    }

    protected override void Listen()
    {
        base.Listen();
        UserResources?.UserResourcesChanged += OnResourcesChanged;
    }

    protected override void StopListening()
    {
        base.StopListening();
        UserResources?.UserResourcesChanged -= OnResourcesChanged;
    }

    void OnResourcesChanged(object? sender, EventArgs e) => TellHighestBet();

    public override void UpdatePlayButtonState(PlayButtonState state, Action? callback = null)
    {
        base.UpdatePlayButtonState(state, callback);
        TellHighestBet();
    }

    /// <summary>Others see at his seat what the player could stake.</summary>
    void TellHighestBet()
    {
        int highest = BetChecker.MaxPossibleBetIndex;
        // What he plays for is still his, and comes back in a moment when he has given that up.
        if (
            !IsPlay
            && CurrentState != PlayButtonState.CoolDown
            && RoomPlayersSettings.GetRoomPlayerInfo(RoomSettings.MyPlayerId) is { } seat
            && seat.League != highest
        )
            RoomSettings.UpdateCurrentPlayerProperty(nameof(RoomPlayerInfo.League), $"{highest}");
    }

    protected override void OnMasterSwitched() => OnSeatsChanged();

    protected override void OnSeatsChanged()
    {
        if (RoomSettings.CurrentRoomState >= RoomState.ConfirmStart)
            return;
        var gone = _clientBehaviour.Look();
        // The table was his.
        if (IsSlave && gone != null && FriendSeat == null)
        {
            Log.Info("Master left room in lobby, disconnecting...");
            Close(Locales.GameUI.LobbyMasterDisconnected(gone.DisplayedName));
            return;
        }
        if (IsSlave && RoomSettings.IsMaster)
        {
            LeadTaken.Raise(World);
            return;
        }
        if (gone != null)
            Miss(gone);
        Adapt();
        if (!IsLocked)
            Unblock();
        base.OnSeatsChanged();
    }

    /// <summary>Until the host chooses they play for the highest stake that both can pay, and beside a bot for the smallest.</summary>
    void Adapt()
    {
        if (IsSlave || IsPlay || _hasChosen || FriendSeat is { IsBot: false, IsReady: true })
            return;
        var pair = RoomPlayerInfos.Where(seat => seat.IsIntroduced && (seat == FriendSeat || seat.Id == RoomSettings.MyPlayerId));
        int highest = pair.Select(seat => seat.IsBot ? 0 : Math.Max(0, seat.League)).DefaultIfEmpty().Min();
        if (BetChecker.GetBetValueByIndex(highest) != GameModeSettings.BetValue)
            SetBet(highest);
    }

    /// <summary>Of people who have gone he hears by name.</summary>
    void Miss(RoomPlayerInfo friend)
    {
        bool isNamed = friend is { IsBot: false, IsIntroduced: true };
        if (IsPlay && isNamed)
            StopPlaying();
        else if (IsPlay)
            Unseat();
        if (isNamed && friend.Id != _sentAway)
            FriendLeft.Raise(World, friend.DisplayedName!);
    }

    protected override void OnModeChanged()
    {
        bool isOther = _terms != GameModeSettings.Terms;
        _terms = GameModeSettings.Terms;
        if (isOther && IsPlay)
            Unseat();
        else if (isOther && IsSlave)
        {
            // He may be about to agree to what stood there a moment ago.
            UpdatePlayButtonState(PlayButtonState.WaitResponse);
            StartCooldown(PressLock, Unblock);
        }
        // It says what it stakes.
        else if (!IsLocked)
            Unblock();
        RoomPropertiesChanged.Raise(World);
        base.OnModeChanged();
    }

    protected override void OnBack()
    {
        // His line may have swallowed it.
        LayTable();
        base.OnBack();
    }

    protected override void OnDisconnected()
    {
        if (StartupManager.IsLedBack)
            StartupManager.LeaveGame(GameState.Disconnected);
        else
        {
            // Else he reads in the menu that no table is open to him.
            if (!RealtimeMultiplayerBackend.IsOfOtherVersion)
                LobbyUIManager.TellLineLost();
            Close(null);
        }
    }
}
