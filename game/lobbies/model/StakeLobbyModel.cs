using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Base of the lobbies where everybody pays for the match. The player says by the button whether he plays for what the table says. All else is the room
/// service's word: who sits there, whether it counts on him, and when the match begins.
/// </summary>
public abstract class StakeLobbyModel(IContext context) : LobbyModel(context), IInRoomPlayersLobbyEvent
{
    /// <summary>
    /// Seconds for which a press of the button keeps it from being pressed again, lest a double click gives up what it began; how long one waits
    /// for the match itself; and the pause after a farewell. All else can be given up: stakes are taken when the match begins.
    /// </summary>
    protected const double PressLock = 1,
        BlockedCancelTimer = 15,
        CooldownTimer = 2;

    /// <summary>Seconds for which his letters are waited for before he hears where there are chips.</summary>
    const float MailLimit = 2;

    /// <summary>The match is on its way: nothing starts it twice.</summary>
    bool _isAllReadyAndStarted;

    /// <summary>The service counted on him when it told last who sits here.</summary>
    bool _hasAgreed;

    /// <summary>The highest stake that he has chosen here himself, or said yes to.</summary>
    int _confirmedStake;

    /// <summary>The player can't pay.</summary>
    public event Action? InsufficientFunds;

    /// <summary><see cref="LobbyModel.IsPlay"/> changed, or he knows now what he plays for.</summary>
    public event Action? ReadyChanged;

    /// <summary>He doesn't play any more, though he hasn't taken it back.</summary>
    public event Action? Unseated;

    public event Action<IReadOnlyList<RoomPlayerInfo>>? PlayersChanged;

    public event Action<StartFailedReason>? StartFailed;

    /// <summary>Tells whether a match is being counted down to, and its seconds. After the last one it begins.</summary>
    public event Action<bool, double>? CountdownChanged;

    public override bool IsPlay
    {
        protected set
        {
            if (IsPlay == value)
                return;
            Log.Info($"{GetType().Name}. Ready state changed: {value}");
            base.IsPlay = value;
            ReadyChanged.Raise(World);
        }
    }

    /// <summary>Also while the service hasn't heard yet that he has given it up, he has none.</summary>
    protected bool IsAtTable => RoomManagement is { CurrentRoom: not null, HasLeft: false };

    /// <summary>The window whose model this is.</summary>
    protected abstract LogicAtomWindowLobby Lobby { get; }

    /// <summary>What a match costs here, in chips.</summary>
    protected abstract int Stake { get; }

    /// <summary>Two win together.</summary>
    protected virtual bool HasPartners => GameModeSettings.ModeTwoWithTwo;

    /// <summary>For how many a new table is.</summary>
    protected virtual int NewSeats => MatchmakingConst.MaxPlayersInGameRoom;

    int Seats => RoomManagement.CurrentRoom?.MaxPlayers ?? NewSeats;

    /// <summary>
    /// What he gets if he wins, his own stake with it. Free seats may be taken until the match begins. Who plays for honour gets nothing from bots.
    /// </summary>
    public Stakes Prize
    {
        get
        {
            var own = RoomPlayersSettings.GetRoomPlayerInfo(RoomSettings.MyPlayerId);
            var rivals = RoomPlayerInfos
                .Where(seat => own != null && RoomSettings.GetTeamId(seat.SlotIndex) != RoomSettings.GetTeamId(own.SlotIndex))
                .ToList();
            bool isForHonour = BetManager.IsForHonour;
            int winners = HasPartners ? 2 : 1,
                idle = isForHonour ? rivals.Count(seat => seat.IsBot) : 0,
                least = Math.Max(rivals.Count, isForHonour ? 0 : winners) - idle,
                most = CurrentState == PlayButtonState.BlockCancel ? least : Seats - winners - idle;
            return new(Stake + Stake * least / winners, Stake + Stake * most / winners);
        }
    }

    /// <summary>Nobody can win his stake from him, or he theirs, if bots sit here. Among people he doesn't need to know.</summary>
    public bool IsForHonour => BetManager.IsForHonour && (RoomPlayerInfos.Count < Seats || RoomPlayerInfos.Any(static seat => seat.IsBot));

    /// <summary>He is still in the lobby, and doesn't play.</summary>
    bool IsIdle => CurrentState != PlayButtonState.Undefined && !IsPlay;

    /// <summary>He has what a match costs here.</summary>
    protected virtual bool CanPay => BetChecker.CanSetBet(Stake);

    /// <summary>He waits for strangers.</summary>
    protected virtual bool AwaitsOthers => IsPlay;

    /// <summary>What else he can do who might wait for ever: no bots come on this server. Empty while there is hope.</summary>
    public Phrase Advice =>
        !AwaitsOthers || Defs is not { HasResidents: false } ? default(Phrase)
        : RealtimeMultiplayerBackend.PlayersOnlineCount < 2 ? (LocaleKey)"lobby_txt_nobody_here"
        : GameModeSettings.MinPlayersCountToStart > 2 ? (LocaleKey)"lobby_txt_takes_four"
        : RoomPlayerInfos.Count < 2 ? (LocaleKey)"lobby_txt_nobody_waits"
        : default(Phrase);

    /// <summary>What the button does for who doesn't play.</summary>
    protected virtual PlayButtonState Offer => PlayButtonState.Play;

    public override void Release()
    {
        StopListening();
        StartMatchTimerHandler.Release();
        // The match takes table and stake along, also of whoever was cut off and is led back there.
        if (RoomSettings.CurrentRoomState != RoomState.InProgress && !StartupManager.IsLedBack)
            LeaveTable();
        base.Release();
    }

    protected override void Listen()
    {
        base.Listen();
        BetManager.BetConfirmed += OnBetConfirmed;
    }

    protected override void StopListening()
    {
        base.StopListening();
        BetManager.BetConfirmed -= OnBetConfirmed;
    }

    public override void UpdatePlayButtonState(PlayButtonState state, Action? callback = null)
    {
        base.UpdatePlayButtonState(state, callback);
        switch (state)
        {
            case PlayButtonState.WaitResponse when callback != null:
                LockUI(PressLock, callback);
                break;
            case PlayButtonState.BlockCancel:
                LockUI(BlockedCancelTimer, callback);
                break;
            case PlayButtonState.CoolDown:
                StopCooldown();
                StartCooldown(CooldownTimer, callback);
                break;
            default:
                UnlockUI();
                break;
        }
    }

    /// <summary>Lets the button work again as soon as it may.</summary>
    protected void Unblock()
    {
        if (!IsPlay)
            UpdatePlayButtonState(Offer);
        else if (_isAllReadyAndStarted)
            UpdatePlayButtonState(PlayButtonState.BlockCancel, Unblock);
        else
            UpdatePlayButtonState(PlayButtonState.Cancel);
    }

    /// <summary>Says that he plays, or takes it back. That costs nothing until the match begins.</summary>
    public void TogglePlay()
    {
        if (CurrentState is not (PlayButtonState.Play or PlayButtonState.Cancel))
            return;
        if (IsPlay)
            StopPlaying();
        else
            AskForStake(() =>
            {
                IsPlay = true;
                UpdatePlayButtonState(PlayButtonState.WaitResponse, Unblock);
                Begin();
            });
    }

    /// <summary>Nobody stakes more than half of his purse without having chosen that sum himself, or saying yes to it once.</summary>
    /// <param name="then">He can pay, and wants to.</param>
    public void AskForStake(Action then)
    {
        int stake = Stake;
        bool IsOffered() => CurrentState == PlayButtonState.Play && Stake == stake;
        void Agree()
        {
            ConfirmStake(stake);
            then();
        }
        if (!IsOffered())
            return;
        if (!CanPay)
            RefuseStake(() => AskForStake(then));
        else if (stake <= _confirmedStake || BetChecker.CanSetBet(stake * 2))
            Agree();
        else
            this.AskWhile(
                IsOffered,
                new DialogData(Coins.Chip, Locales.GameUI.DialogTxtSureHeader)
                    .WithDescription(Locales.GameUI.StoreDlgPriceChips(Formatter.FormatInt(stake)))
                    .InDoubt(),
                Agree
            );
    }

    /// <summary>He has chosen it, and needn't be asked.</summary>
    public void ConfirmStake(int stake) => _confirmedStake = Math.Max(_confirmedStake, stake);

    /// <summary>He sits at the table for whose match he wants to pay.</summary>
    protected virtual void Begin()
    {
        TellWhetherHePlays();
        BetManager.ReadyToStart(GameModeSettings);
    }

    protected void TellWhetherHePlays() => RoomSettings.ChangePlayerReady(RoomSettings.MyPlayerId, IsPlay);

    /// <summary>Shows the table where he sits. He may have been here before: then he still plays for what he has agreed to.</summary>
    protected void SitDown()
    {
        IsPlay = RoomSettings.HasAgreed;
        if (IsPlay)
            BetManager.ReadyToStart(GameModeSettings);
        Unblock();
        OnSeatsChanged();
    }

    protected virtual void StopPlaying()
    {
        StartMatchTimerHandler.Release();
        CountdownChanged.Raise(World, false, 0);
        IsPlay = _hasAgreed = _isAllReadyAndStarted = false;
        UpdatePlayButtonState(PlayButtonState.CoolDown, Unblock);
        LeaveTable();
        TellWhetherHePlays();
    }

    /// <summary>His chips are his again.</summary>
    protected virtual void LeaveTable()
    {
        StartupManager.ForgetCurrentRoom();
        BetManager.CancelReadyToStart();
    }

    /// <summary>The service doesn't count on him any more, or it's another match by now.</summary>
    protected void Unseat()
    {
        StopPlaying();
        RefuseStake(() => Unseated.Raise(World));
    }

    /// <summary>He can't pay, unless what he has staked before is just coming back to his purse.</summary>
    /// <param name="otherwise">He can pay after all.</param>
    protected void RefuseStake(Action otherwise)
    {
        CurrencyDataProvider.RequestUpdatedData(Look, Look);

        void Look()
        {
            if (!IsIdle)
                return;
            if (CanPay)
                otherwise();
            else
                TellOfLack();
        }
    }

    /// <summary>A letter with chips may have come since he was in the menu.</summary>
    protected void TellOfLack()
    {
        Log.Info("Funds are Insufficient");
        var known = MailboxManager.MessagesList;
        MailboxManager.RequestMail();
        CoroutineManager.WaitWhileWithTimeout(
            () => MailboxManager.MessagesList == known,
            _ =>
            {
                if (IsIdle)
                    InsufficientFunds.Raise(World);
            },
            MailLimit
        );
    }

    /// <summary>An answer that was lost changes nothing: when the match begins his purse is asked.</summary>
    void OnBetConfirmed(GameInfo? stake)
    {
        if (BetManager.LastAnswer == StakeAnswer.Refused && IsAtTable && !_isAllReadyAndStarted)
        {
            StopPlaying();
            TellOfLack();
        }
        else
            ReadyChanged.Raise(World);
    }

    protected override void OnSeatsChanged()
    {
        if (!IsAtTable || _isAllReadyAndStarted)
            return;
        bool hadAgreed = _hasAgreed;
        _hasAgreed = RoomSettings.HasAgreed;
        if (IsPlay && hadAgreed && !_hasAgreed)
            Unseat();
        RaisePlayersChanged();
        Follow();
    }

    void RaisePlayersChanged()
    {
        if (RoomPlayerInfos.Any(seat => seat.Id == RoomSettings.MyPlayerId))
            PlayersChanged.Raise(World, [.. RoomPlayerInfos.OrderBy(seat => seat.Id != RoomSettings.MyPlayerId)]);
    }

    protected override void OnModeChanged()
    {
        if (!IsAtTable)
            return;
        // He may have pressed the button before he could have heard of what he has just chosen.
        if (IsPlay && !RoomSettings.HasAgreed)
            TellWhetherHePlays();
        Follow();
    }

    protected override void OnBack()
    {
        OnModeChanged();
        TellWhetherHePlays();
    }

    /// <summary>Shows how far the room has come.</summary>
    void Follow()
    {
        if (RoomSettings.CurrentRoomState == RoomState.ConfirmStart)
            StartMatch();
        else if (_isAllReadyAndStarted)
            return;
        else if (IsPlay && RoomSettings.Countdown is { } countdown)
            OnCountdown(countdown);
        else if (StartMatchTimerHandler.IsInitialized || CurrentState == PlayButtonState.BlockCancel)
        {
            StartMatchTimerHandler.Release();
            CountdownChanged.Raise(World, false, 0);
            Unblock();
            // Friends who wait are remembered as such.
            if (GameModeSettings.IsAmongFriends())
                StartupManager.ForgetCurrentRoom();
            else
                StartupManager.RememberCurrentRoom();
        }
    }

    void OnCountdown((long End, double Seconds) countdown)
    {
        if (!StartMatchTimerHandler.IsNews(countdown))
            return;
        if (!StartMatchTimerHandler.IsInitialized)
        {
            // Who has just pressed the button may do so twice.
            if (CurrentState != PlayButtonState.WaitResponse)
                UpdatePlayButtonState(PlayButtonState.Cancel);
            StartMatchTimerHandler.TimerChanged += OnTimerChanged;
            StartMatchTimerHandler.TimerElapsed += OnTimerElapsed;
            // If the program ends, he has to find back to his stake.
            StartupManager.RememberCurrentRoom();
        }
        StartMatchTimerHandler.Initialize(countdown);
    }

    void OnTimerChanged(double seconds) => CountdownChanged.Raise(World, true, seconds);

    /// <summary>The stakes are being taken.</summary>
    void OnTimerElapsed()
    {
        CountdownChanged.Raise(World, true, 0);
        UpdatePlayButtonState(PlayButtonState.BlockCancel, Unblock);
    }

    /// <summary>Who has thought better of it may be too late.</summary>
    void StartMatch()
    {
        if (_isAllReadyAndStarted)
            return;
        _isAllReadyAndStarted = true;
        StartMatchTimerHandler.Release();
        CountdownChanged.Raise(World, true, 0);
        UpdatePlayButtonState(PlayButtonState.BlockCancel, Unblock);
        RoomSettings.CurrentRoomState = RoomState.ConfirmStart;
        StartupManager.RememberCurrentRoom();
        StartupManager.StartSoon(Lobby);
    }

    protected override void OnStartFailed()
    {
        StartFailed.Raise(World, StartFailedReason.Undefined);
        if (IsPlay)
            StopPlaying();
    }
}
