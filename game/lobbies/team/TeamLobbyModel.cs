using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The lobby of two friends who look for two others to play with for chips. The host chooses the bet. Both say that they are ready; then the
/// room service brings them together with others: see <see cref="TeamClientBehaviour"/>.
/// </summary>
public sealed class TeamLobbyModel(IContext context) : LobbyModel(context)
{
    /// <summary>Up to this one nobody has boosters.</summary>
    const int NoBoostersBetValue = 100;

    /// <summary>Between two presses of the button.</summary>
    const double CooldownTimer = 2;

    /// <summary>For which nobody takes back that he is ready.</summary>
    const double BlockedCancelTimer = 5;

    /// <summary>Seconds in which he sees that it's another stake.</summary>
    const double Glance = 1;

    /// <summary>For which who never says who he is keeps the friend's place: to the host it looks free.</summary>
    const float TimeToIntroduce = 20;

    readonly ProposedBet _proposedBet = new(context);

    TeamClientBehaviour? _clientBehaviour;
    Routine? _introduction;
    string? _friend,
        _host,
        _nameless;
    bool _isFriendBot,
        _isSentAway;
    int _betValue;

    // When the stake changed last without him.
    double _changedAt = double.MinValue;

    /// <summary>The player can't stay. Tells why, unless he knows.</summary>
    public event Action<IRxLocale?>? Closed;

    /// <inheritdoc cref="SlaveClientBehaviour.LeadTaken"/>
    public event Action? LeadTaken;

    public event Action? InsufficientFunds;

    /// <summary>The host waits for a friend who can't pay what he has chosen.</summary>
    public event Action? FriendLacksChips;

    public event Action? PlayersChanged;

    /// <summary>The bet changed, or what goes with it.</summary>
    public event Action? RoomPropertiesChanged;

    /// <summary>He plays for another bet, or with another friend, so he isn't ready any more.</summary>
    public event Action? MatchChanged;

    /// <summary>Tells the name of the friend who has gone.</summary>
    public event Action<string>? FriendLeft;

    public event Action<bool, double>? CountdownChanged;

    public event Action<StartFailedReason>? StartFailed;

    /// <inheritdoc cref="TeamClientBehaviour.FriendSeat"/>
    public RoomPlayerInfo? FriendSeat => _clientBehaviour?.FriendSeat;

    /// <summary>What a press on the large button stakes.</summary>
    public int NextStake => IsPlay ? 0 : GameModeSettings.BetValue;

    /// <summary>The pair waits for others.</summary>
    public bool IsSearching =>
        _clientBehaviour is { IsCountingDown: false, IsFriendAway: false }
        && RoomPlayerInfos.Count > 1
        && RoomPlayerInfos.All(seat => seat.IsReady);

    /// <summary>The player is ready, and his friend isn't yet, or is cut off.</summary>
    public bool IsWaitingForFriend => IsPlay && _clientBehaviour is { FriendSeat.IsReady: false } or { IsFriendAway: true };

    /// <summary>He can pay the smallest stake.</summary>
    public bool CanPlay => BetChecker.CanSetBet(BetChecker.GetBetValueByIndex(0));

    /// <summary>Or, at his friend's table, the one that he has chosen.</summary>
    public bool CanBet => IsSlave ? BetChecker.CanSetBet(GameModeSettings.BetValue) : CanPlay;

    public override bool IsPlay
    {
        get => base.IsPlay;
        protected set
        {
            if (base.IsPlay == value)
                return;
            base.IsPlay = value;
            _clientBehaviour?.IsReady = value;
        }
    }

    public override void Initialize(LobbyParams lobby)
    {
        // It hears of everything before the lobby does, which asks it where the pair is.
        _clientBehaviour = lobby.IsSlave
            ? new SlaveClientBehaviour(Context, lobby.RoomSettings)
            : new TeamClientBehaviour(Context, lobby.RoomSettings);
        base.Initialize(lobby);
        BetChecker.Initialize(BetMode.ModeTeam);
        if (_clientBehaviour is SlaveClientBehaviour slave)
        {
            slave.MasterLeft += () => Closed.Raise(World, Locales.GameUI.LobbyMasterDisconnected(_friend));
            slave.LeadTaken += () => LeadTaken.Raise(World);
        }
        else if (!GameModeSettings.ModeTwoWithTwo)
            LayTable();
        else
            ComeBack();
        _clientBehaviour.CountdownChanged += OnCountdown;
        _clientBehaviour.ReadyFailed += () =>
        {
            IsPlay = false;
            Rest();
            LobbyUIManager.SomethingWentWrong();
        };
        _clientBehaviour.TermsChanged += () => ThinkAgain(IsSlave);
        _betValue = GameModeSettings.BetValue;
        _changedAt = double.MinValue;
        _friend = _host = null;
        _isSentAway = false;
        // He may have sat here before, and been ready then.
        IsPlay = RoomSettings.HasAgreed;
        OnSeatsChanged();
    }

    void LayTable()
    {
        RoomManagement.SetCurrentRoomTtl(ROOM_WITH_FRIEND_TTL);
        RoomSettings.ChangeMode(mode =>
        {
            (mode.TimeMode, mode.ModeTwoWithTwo) = (GameTimeMode.QuickGame, true);
            ChooseBoosters(mode);
        });
        _proposedBet.Begin(GameModeSettings);
        ProposeBet();
    }

    void ComeBack()
    {
        RoomManagement.SetCurrentRoomTtl(ROOM_WITH_FRIEND_TTL);
        WithoutBoosters = GameModeSettings.BetValue <= NoBoostersBetValue;
        _proposedBet.End();
    }

    public override void Release()
    {
        StopListening();
        if (!IsSlave)
            RoomManagement.SetCurrentRoomTtl(0);
        _clientBehaviour?.Dispose();
        _clientBehaviour = null;
        _introduction?.Stop();
        _host = _nameless = null;
        PvpRegionSettingProvider.Follow(null);
        base.Release();
        (Closed, InsufficientFunds, PlayersChanged, RoomPropertiesChanged, FriendLeft) = (null, null, null, null, null);
        (CountdownChanged, StartFailed, LeadTaken) = (null, null, null);
        (MatchChanged, FriendLacksChips) = (null, null);
    }

    public override void UpdatePlayButtonState(PlayButtonState state, Action? callback = null)
    {
        base.UpdatePlayButtonState(state, callback);
        if (state is PlayButtonState.BlockCancel or PlayButtonState.BlockCancelFirstPlayer)
            LockUI(BlockedCancelTimer, callback);
        else if (state == PlayButtonState.CoolDown)
        {
            StopCooldown();
            StartCooldown(CooldownTimer, callback);
        }
        else if (state != PlayButtonState.Undefined && RoomSettings.CurrentRoomState < RoomState.ConfirmStart)
            UnlockUI();
    }

    /// <summary>Says that the player is ready, or takes it back. That costs nothing until the match begins.</summary>
    public void Play()
    {
        // He may have meant what stood there a moment ago.
        if (!IsPlay && World.Clock.RealTime < _changedAt + Glance)
            return;
        if (!IsPlay && !BetChecker.CanSetBet(GameModeSettings.BetValue))
        {
            Log.Info("Funds are Insufficient");
            InsufficientFunds.Raise(World);
            return;
        }
        if (
            !IsPlay
            && !IsSlave
            && FriendSeat is { IsIntroduced: true, IsBot: false, IsReady: false } friend
            && friend.League < BetChecker.GetIndexByBetValue(GameModeSettings.BetValue)
        )
            FriendLacksChips.Raise(World);
        GetReady(!IsPlay);
    }

    void GetReady(bool isReady)
    {
        IsPlay = isReady;
        UpdatePlayButtonState(isReady ? PlayButtonState.BlockCancel : PlayButtonState.CoolDown, Rest);
    }

    /// <param name="isTold">Else he knows: he has chosen it himself.</param>
    void ThinkAgain(bool isTold)
    {
        GetReady(false);
        if (isTold)
            MatchChanged.Raise(World);
    }

    /// <summary>What the button does while nothing hinders it.</summary>
    void Rest() =>
        UpdatePlayButtonState(
            IsPlay ? PlayButtonState.Cancel
            // What they play for depends on him.
            : RoomPlayerInfos.Count(seat => seat.IsIntroduced) < GameModeSettings.MinPlayersCountToStart / 2 ? PlayButtonState.WaitResponse
            : PlayButtonState.Play
        );

    void ProposeBet() => _proposedBet.Update(GameModeSettings, FriendSeat, index =>
        {
            int before = GameModeSettings.BetValue;
            SetBet(index);
            if (GameModeSettings.BetValue != before)
                _changedAt = World.Clock.RealTime;
        });

    /// <summary>The host chooses.</summary>
    public void ChangeBet(int index)
    {
        _proposedBet.End();
        SetBet(index);
    }

    void SetBet(int index) =>
        RoomSettings.ChangeMode(mode =>
        {
            (mode.BetIndex, mode.BetValue) = (index, BetChecker.GetBetValueByIndex(index));
            ChooseBoosters(mode);
        });

    void ChooseBoosters(GameModeSettings mode)
    {
        WithoutBoosters = mode.BetValue <= NoBoostersBetValue;
        mode.GadgetsMode = GadgetsMode;
    }

    /// <summary>Makes room for another friend. Who does so knows who has left.</summary>
    public void KickPlayer()
    {
        if (FriendSeat is not { } friend)
            return;
        _isSentAway = true;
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

    protected override void OnSentHome() => Closed.Raise(World, Localization.GetRxLocale("lobby_txt_not_waited"));

    void OnResourcesChanged(object? sender, EventArgs e) => TellHighestBet();

    /// <summary>Others see at his seat what the player could stake.</summary>
    void TellHighestBet()
    {
        int highest = BetChecker.MaxPossibleBetIndex;
        // What he plays for is still his.
        if (!IsPlay && RoomPlayersSettings.GetRoomPlayerInfo(RoomSettings.MyPlayerId) is { } seat && seat.League != highest)
            RoomSettings.UpdateCurrentPlayerProperty(nameof(RoomPlayerInfo.League), $"{highest}");
    }

    protected override void OnSeatsChanged()
    {
        // The behaviour, which hears it first, may have closed the lobby.
        if (_clientBehaviour == null || RoomSettings.CurrentRoomState >= RoomState.ConfirmStart)
            return;
        TellHighestBet();
        if (IsSlave && _host == null && RoomPlayersSettings.GetRoomPlayerInfo(RoomSettings.MasterClientId)?.GameServiceId is { } host)
            TakeRegionOf(_host = host);
        LookForFriend();
        AwaitIntroduction();
        if (!IsSlave && !IsPlay && _clientBehaviour.FriendSeat is not { IsReady: true })
            ProposeBet();
        if (CurrentState is not (PlayButtonState.CoolDown or PlayButtonState.BlockCancel))
            Rest();
        PlayersChanged.Raise(World);
    }

    void LookForFriend()
    {
        var friend = _clientBehaviour!.FriendSeat;
        string? gone = friend == null ? _friend : null;
        // A guest still reads who has closed the table.
        if (friend != null || !IsSlave)
            _friend = friend?.DisplayedName;
        // Of people who have gone he hears by name.
        if (gone != null && IsPlay)
            ThinkAgain(isTold: _isFriendBot);
        if (gone != null && !IsSlave && !_isFriendBot && !_isSentAway)
            FriendLeft.Raise(World, gone);
        if (friend == null)
            _isSentAway = false;
        _isFriendBot = friend is { IsBot: true };
    }

    /// <summary>He may be cut off meanwhile, or say it and take it back. Who has gone and come again has a new seat.</summary>
    void AwaitIntroduction()
    {
        if (FriendSeat is { IsIntroduced: true })
        {
            _introduction?.Stop();
            _nameless = null;
        }
        if (IsSlave || FriendSeat is not { IsIntroduced: false } nameless || nameless.Id == _nameless)
            return;
        // Another one has gone, or was sent away.
        _introduction?.Stop();
        _nameless = nameless.Id;
        _introduction = CoroutineManager.WaitForSeconds(TimeToIntroduce, () =>
        {
            if (FriendSeat is { IsIntroduced: false } friend && friend.Id == _nameless)
                KickPlayer();
            _nameless = null;
            OnSeatsChanged();
        });
    }

    /// <summary>Friends who have chosen different regions would part when their line breaks. He follows for as long as he sits there.</summary>
    void TakeRegionOf(string host) => PvpRegionSettingProvider.LoadUserPvpRegionSetting(host, region =>
        {
            if (_host != host || PvpRegionSettingProvider.EqualsSelectedPvpRegionSetting(region))
                return;
            Log.Info(
                $"Saving master Pvp Setting (Id: {host} - {region}). Current slave region: {PvpRegionSettingProvider.SelectedRegionSettingDef}"
            );
            PvpRegionSettingProvider.Follow(region);
        });

    protected override void OnModeChanged()
    {
        // Whoever was ready was so for another bet.
        if (_betValue != GameModeSettings.BetValue && IsPlay)
            ThinkAgain(IsSlave);
        if (_betValue != 0 && _betValue != GameModeSettings.BetValue && !RoomSettings.IsMaster)
            _changedAt = World.Clock.RealTime;
        _betValue = GameModeSettings.BetValue;
        RoomPropertiesChanged.Raise(World);
    }

    void OnCountdown(bool isVisible, double seconds)
    {
        if (isVisible && CurrentState != PlayButtonState.Cancel)
        {
            StopCooldown();
            UpdatePlayButtonState(PlayButtonState.Cancel);
        }
        CountdownChanged.Raise(World, isVisible, seconds);
        if (isVisible)
            return;
        if (RoomSettings.CurrentRoomState < RoomState.ConfirmStart)
        {
            Rest();
            return;
        }
        UpdatePlayButtonState(PlayButtonState.BlockCancel);
        CountdownChanged.Raise(World, true, 0);
    }

    protected override void OnPlayerDeleted(string id)
    {
        if (id == RoomSettings.MyPlayerId)
            Closed.Raise(World, Locales.GameUI.LobbyTxtKickYourself);
    }

    protected override void OnBack()
    {
        // His line may have swallowed it.
        if (!IsSlave && !GameModeSettings.ModeTwoWithTwo)
            LayTable();
        OnModeChanged();
        _clientBehaviour!.OnBack();
    }

    protected override void OnDisconnected()
    {
        if (StartupManager.IsLedBack)
            StartupManager.LeaveGame(GameState.Disconnected);
        else
        {
            LobbyUIManager.TellLineLost();
            Closed.Raise(World, null);
        }
    }

    protected override void OnStartFailed()
    {
        Log.Info($"TeamLobbyModel.OnStartFailed: RoomManagement.CurrentRoom is null = {RoomManagement.CurrentRoom == null}");
        StartFailed.Raise(World, StartFailedReason.Undefined);
    }
}
