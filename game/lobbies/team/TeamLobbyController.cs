/*
 * Runs the lobby in which a pair plays two against two for chips, for the host or for his guest,
 * as LobbyParams.IsSlave says. Open sets up the bet group and listens to it, to LobbyModel and to
 * the player's resources; their events end in redraws, dialogs or the closing of the window.
 * UpdateUIState settles what may be changed now, and ShowPlayers draws piers, notice and bet from
 * RoomSettings and LobbyModel. What has to be undone is handed to AtClose where it is set up.
 */
using System.ComponentModel;
using System.Diagnostics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The lobby where two friends find two others to play with for chips.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndWithBetAndFriend)]
public sealed class TeamLobbyController(IContext context) : LobbyController<TeamLobbyModel, TeamLobbyView>(context), ITableLobby
{
    const string LOCALIZATION_KEY_CHIPS_NOT_ENOUGH = "lobby_txt_chips_not_enough_yourself",
        LOCALIZATION_KEY_NO_CHIPS = "lobby_txt_no_chips";

    /// <summary>Seconds until a friend is told that he can't pay what the host has chosen.</summary>
    const float Welcome = 2;

    /// <summary>
    /// The offer opened last. It is kept after it has closed, so IsOpen tells whether another may
    /// come; OnRoomPropertiesChanged disposes it once the player can bet.
    /// </summary>
    DialogHandle? _chipsOffer;

    protected override string GetViewAssetName => WindowNames.TeamLobbyMasterView;

    public LocaleKey Farewell => RoomSettings.GetFarewell();

    protected override TeamLobbyModel CreateModel() => new(Context);

    protected override void Open(IUIBinder binder, LobbyParams request)
    {
        base.Open(binder, request);
        BetGroupController.Initialize(binder, LobbyView.BetGroupPlaceholder, !LobbyParams.IsSlave, BetMode.ModeTeam);
        AtClose(BetGroupController.Release);
        BetGroupController.SetBetMode(BetMode.ModeTeam);
        LobbyModel.Closed += OnModelClosed;
        LobbyModel.LeadTaken += OnLeadTaken;
        LobbyModel.ReadyChanged += UpdateUIState;
        LobbyModel.RoomPropertiesChanged += OnRoomPropertiesChanged;
        LobbyModel.StateChanged += UpdateUIState;
        LobbyModel.FriendLacksChips += () => LobbyUIManager.TellWhatComesFirst(Locales.GameUI.LobbyTxtChipsNotEnoughFriend);
        LobbyModel.FriendLeft += OnFriendLeft;
        LobbyModel.Unseated += () => AtClose(LobbyUIManager.TellWhatComesFirst(Localization.GetRxLocale("lobby_txt_changed")!));
        // The price is a function because the bet can change while the button stands there:
        // BetValue is read anew at each call.
        var playButton = new TablePlayButtonPanelController(
            LobbyModel,
            () => new Price(VirtualCurrency.Chips.ID, RoomSettings.GameModeSettings.BetValue),
            binder,
            LobbyView.PlayButtonPanelPlaceholder,
            Context
        );
        Begin(binder, playButton);
        // Attached only after Begin, so what the bet group raises before this line doesn't reach
        // OnBetChanged.
        BetGroupController.BetChanged += OnBetChanged;
        BetGroupController.InsufficientFunds += OnInsufficientFunds;
        UserResources?.UserResourcesChanged += OnResourcesChanged;
        // Without this a change of resources would still call UpdateUIState on a closed lobby.
        // Where UserResources is null, both lines do nothing.
        AtClose(() => UserResources?.UserResourcesChanged -= OnResourcesChanged);
        ShowFriends(binder);
        // As he comes, the host's client looks for a bet that he can pay.
        var welcome = CoroutineManager.WaitForSeconds(LobbyParams.IsSlave ? Welcome : 0, () =>
        {
            // His purse shows what is left beside his stake.
            if (!LobbyModel.CanBet && !LobbyModel.IsPlay)
                OfferChips(LOCALIZATION_KEY_NO_CHIPS, leads: true);
        });
        // A guest may leave within the 2 seconds of Welcome; the timer would then offer chips over
        // a closed lobby.
        AtClose(() => welcome?.Stop());
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        // Any step above 0 takes the next icon, all others the previous one.
        binder.BindPawnSteps(step => SetPawn(step > 0 ? CharacterIconIdProvider.GetNextIconId() : CharacterIconIdProvider.GetPrevIconId()));
        binder.BindAction(EventSource.WndDummyPlayerPanelKickBtn, SendAway);
        binder.BindAction(EventSource.AddFriendWithIdButton, () => LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndAddFriendWithId));
    }

    /// <summary>
    /// The friend is passed as a function, so his seat is read when it is called, and not as it was
    /// when the button was pressed.
    /// </summary>
    void SendAway() => LobbyUIManager.SendAway(RoomSettings, () => LobbyModel.FriendSeat, LobbyModel.KickPlayer);

    /// <summary>
    /// The key is the member's own name, so renaming IconId changes what is written to the room,
    /// too.
    /// </summary>
    void SetPawn(string id) => RoomSettings.UpdateCurrentPlayerProperty(nameof(RoomPlayerInfo.IconId), id);

    void ShowFriends(IUIBinder binder)
    {
        bool isHost = !LobbyParams.IsSlave;
        string id = Context.Get<IRoomJoiner>()?.IdForJoin ?? "";
        LobbyView.ShowFriends(isHost, LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndAddFriendWithId));
        LobbyView.TableId.SetTextPanelTableID(id);
        // A guest sees the table's id but gets neither the friends panel nor the debug invitation.
        if (!isHost)
            return;
        LobbyUIManager.Show(
            new FriendsPanel(new StartData { Game = StartData.MODE_WITH_BET, Key = id }, RoomSettings, LobbyView.SocialPanelPlaceholder)
        );
        AtClose(() => LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndSocialPanel));
        if (!Config.DebugInviteFriends)
            return;
        LobbyView.AddDebugInvite(binder);
        binder.BindAction(EventSource.WndDummyWithBetDebugInviteButton, () => StartFriend(LobbyView.DebugInvitePath, id));
    }

    /// <summary>Starts a program with an invitation to the table as its argument.</summary>
    void StartFriend(string program, string table)
    {
        if (!File.Exists(program))
            return;
        // Next leaves out its upper bound, so the friend's id lies between 1 and 99.
        var invitation = new StartData
        {
            Game = StartData.MODE_WITH_BET,
            Key = table,
            FriendId = $"{World.Random.Next(1, 100)}",
        };
        // That the file exists doesn't mean that the system can run it: one that isn't executable
        // throws Win32Exception, which is logged so that the lobby goes on.
        try
        {
            // The invitation is one element of the argument list, so spaces wouldn't split it.
            // Disposing the Process only releases the handle; the started program runs on.
            using var process = Process.Start(program, [invitation.CreateInvitationStringFromData()]);
        }
        catch (Win32Exception e)
        {
            Log.Error($"{program} can't be started: {e.Message}");
        }
    }

    void OnBetChanged(int index, int value) => LobbyModel.ChangeBet(index);

    void OnResourcesChanged(object? sender, EventArgs e) => UpdateUIState();

    void OnRoomPropertiesChanged()
    {
        Refresh();
        // The host has chosen a bet that the player can pay.
        if (LobbyModel.CanBet)
            _chipsOffer?.Dispose();
    }

    /// <summary>Bets and friends are the host's to choose, until he is ready.</summary>
    void UpdateUIState()
    {
        // A guest can't change bets or friends at all, the host only while IsPlay is false.
        bool canChange = !LobbyParams.IsSlave && !LobbyModel.IsPlay;
        if (canChange)
            BetGroupController.UpdateAvailableBets();
        else
            BetGroupController.SetInteractable(false);
        // Relies on the order of RoomState: a value added before or after ConfirmStart decides by
        // its place whether the terms are shown.
        BetGroupController.ShowTerms(RoomSettings.CurrentRoomState < RoomState.ConfirmStart, LobbyModel.IsForHonour);
        FriendsManager.ChangeInteractableState(canChange);
        Refresh();
    }

    protected override void ShowPlayers()
    {
        var seats = RoomSettings.RoomPlayersSettings;
        // While the player has no seat yet, he is drawn as if he had slot 0.
        int own = seats.GetRoomPlayerInfo(RoomSettings.MyPlayerId)?.SlotIndex ?? 0;
        // The player stands on the left, his friend beside him.
        Show(LobbyView.Own[0], own, isSearching: false, isNamed: true);
        // Slots 0 and 1 are one pair, 2 and 3 the other. Flipping the lowest bit gives the
        // partner: 2 leads to 3, and 3 to 2.
        Show(LobbyView.Own[1], own ^ 1, isSearching: false, isNamed: true);
        // More than two in the room means that at least one rival has come. The expression for the
        // rivals' slots takes the other pair: from slot 1 it is (0 ^ 1) * 2 = 2, so 2 and 3; from
        // slot 3 it is 0 and 1.
        bool hasRivals = seats.PlayerCount > 2;
        for (int i = 0; i < 2; i++)
            Show(LobbyView.Rivals[i], (own / 2 ^ 1) * 2 + i, LobbyModel.IsSearching || hasRivals, isNamed: false);
        // The first case that fits wins, so the order matters: rivals silence all notices, being
        // alone comes before waiting for the friend, and that before the search. While Defs is
        // null, one who is alone reads that he may invite or wait.
        LobbyView.ShowNotice(
            // Their names stand there.
            hasRivals ? default
            : seats.PlayerCount < 2 && Defs is { HasResidents: false } ? Locales.GameUI.LobbyTxtInviteFriendFirst
            : seats.PlayerCount < 2 ? (LocaleKey)"lobby_txt_invite_friend_or_wait"
            : LobbyModel.IsWaitingForFriend ? (LocaleKey)"lobby_txt_waiting_friend"
            : LobbyModel.IsSearching ? Locales.GameUI.LobbyTxtWaiting2X2
            : default(Phrase)
        );
        LobbyView.ShowAdvice(LobbyModel.Advice);
        LobbyView.ShowSelectPawnButtons(!LobbyModel.IsPlay);
        // Goes by who is the room's master now, while UpdateUIState goes by how the lobby was
        // opened.
        LobbyView.ShowKickButton(RoomSettings.IsMaster && !LobbyModel.IsPlay && LobbyModel.FriendSeat != null);
        LobbyView.ShowMode(RoomSettings.GameModeSettings);
        BetGroupController.Select(RoomSettings.GameModeSettings.BetValue, LobbyModel.Prize);
        BetGroupController.SetLobbyPlayersCount(RealtimeMultiplayerBackend.PlayersOnlineCount);
    }

    /// <summary>
    /// Who sits there but hasn't been introduced is drawn as a free place, so a pier can look empty
    /// while its slot is taken.
    /// </summary>
    void Show(LobbyPier pier, int slot, bool isSearching, bool isNamed)
    {
        if (RoomSettings.RoomPlayersSettings.GetRoomPlayerInfo(slot) is { IsIntroduced: true } seat)
            pier.Show(this, seat, RoomSettings.GetColor(slot));
        else
            pier.ShowFree(isSearching, isNamed);
    }

    // The host can choose another bet.
    protected override void OnInsufficientFunds() => OfferChips(LOCALIZATION_KEY_CHIPS_NOT_ENOUGH, leads: LobbyParams.IsSlave);

    /// <param name="leads">Without chips there is nothing to do here.</param>
    void OfferChips(LocaleKey description, bool leads)
    {
        // The host may try one bet after another.
        if (_chipsOffer is { IsOpen: true })
            return;
        // With leads set, any answer but Yes closes the lobby, unless the player can pay by then.
        // AtClose takes the dialog away with the window.
        _chipsOffer = AtClose(LobbyUIManager.Tell(this.CreateChipsDialog(description, ButtonCommands.Close), answer =>
            {
                // The host may choose a smaller stake.
                if (leads && answer != WindowResult.Yes && !LobbyModel.CanPlay)
                    Close(WindowResult.Back);
            }));
    }

    void OnFriendLeft(string name) =>
        AtClose(LobbyUIManager.Tell(Emoji.WavingHand, Locales.GameUI.LobbyTxtEmptySlot, Locales.GameUI.LobbyClientDisconnected(name)));

    /// <summary>
    /// Open sets up bets and friends once, by IsSlave. A guest who becomes host therefore needs a
    /// new lobby, opened with isSlave: false after this one is closed.
    /// </summary>
    void OnLeadTaken()
    {
        Close();
        new LobbyWay(Context).Show(LogicAtomWindowLobby.WndWithBetAndFriend, isSlave: false);
    }

    void OnModelClosed(IRxLocale? reason)
    {
        // A null reason closes the lobby without a word. This message isn't handed to AtClose, as
        // the other dialogs here are, because the lobby closes right after it.
        if (reason != null)
            LobbyUIManager.TellNoSeat(reason);
        Close(WindowResult.Back);
    }
}
