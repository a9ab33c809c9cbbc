/*
 * Fills the menu's view with what the program and the account allow, keeps it up to date while it
 * is open, and ties each button to its action. Initialize creates the view first, since everything
 * after it writes to it, and pairs its event subscriptions with AtClose where they must end with
 * the window. Doors open their window directly, while screens and lobbies go through the view's
 * ShowCloseAnimation, which freezes the buttons before the next thing is opened. OnBack thaws them
 * again and clears the flag that keeps a second lobby from opening.
 */
using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Leads from the menu to the games and the other screens. Whatever the program lacks has no button.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndMainMenu)]
public sealed class UIMainMenuController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    /// <summary>Seconds between joining a table and its lobby.</summary>
    const double AWAIT_TIME_AFTER_JOINED_ROOM_BY_ID = 1;

    /// <summary>Buttons that lead straight to another window.</summary>
    static readonly (EventSource Control, LogicAtomWindowLobby Window)[] Doors =
    [
        (EventSource.WndMainMenuRulesBtn, LogicAtomWindowLobby.WndRules),
        (EventSource.WndMainMenuNotificationsBtn, LogicAtomWindowLobby.WndNotifications),
        (EventSource.WndStoreCinema, LogicAtomWindowLobby.WndCinemaStore),
        (EventSource.WndMainMenuGoldPassBtn, LogicAtomWindowLobby.WndGoldStore),
        (EventSource.WndMainMenuInvestorPassBtn, LogicAtomWindowLobby.InvestorPass),
        (EventSource.OpenExchangeWindow, LogicAtomWindowLobby.WndExchange),
    ];

    /// <summary>Buttons for whose window the menu makes way.</summary>
    static readonly (EventSource Control, LogicAtomWindowLobby Window)[] Screens =
    [
        (EventSource.WndMainMenuShopBtn, LogicAtomWindowLobby.WndStore),
        (EventSource.WndMainMenuHallOfFameBtn, LogicAtomWindowLobby.WndLeaderBoard),
        (EventSource.WndPlayerProfileOpenInventoryBtn, LogicAtomWindowLobby.WndInventory),
        (EventSource.WndMainMenuMapEditor, LogicAtomWindowLobby.WndMapEditor),
        (EventSource.WndMainMenuTournamentBtn, LogicAtomWindowLobby.WndTournament),
        (EventSource.WndMainMenuFortune, LogicAtomWindowLobby.WndMainMenuFortuneRoulette),
        (EventSource.WndMainMenuCapitalistRoulette, LogicAtomWindowLobby.WndCapitalistRoulette),
    ];

    /// <summary>Who stands in the town: where, how large, in which colour. The player's own pawn is the last one.</summary>
    static readonly (PlayerColor Color, float A, float B, float Size)[] Places =
    [
        (PlayerColor.Red, 338, 222, 1.5f),
        (PlayerColor.Yellow, 212, 34, 1.75f),
        (PlayerColor.Green, 326, 140, 1.75f),
        (PlayerColor.Blue, 296, 50, 2.25f),
    ];

    /// <summary>
    /// Set by Initialize; the handlers and actions below read it when they run, not when they are
    /// bound.
    /// </summary>
    UIMainMenu _view = null!;

    /// <summary>A lobby is on its way: another press opens no second one.</summary>
    bool _isLobbyOpening;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        // What a match or another screen has loaded isn't needed any more.
        ResourceManager.UnloadBundles();
        // Besides OnBack, only this clears the flag; left set, it would make every lobby button do
        // nothing.
        _isLobbyOpening = false;
        _view = CreateView<UIMainMenu>(binder, WindowNames.UIMainMenuMobile, GUILayer.Windows);
        // Must run after CreateView, whose template has filed the buttons by then. A window that
        // the program lacks takes its button away.
        foreach (var (control, window) in Doors.Concat(Screens))
            _view.ShowButton(control, LobbyUIManager.HasWindow(window));
        _view.ShowButton(EventSource.WndMainMenuNewSoloGameBtn, LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndWithBetSolo));
        _view.ShowButton(EventSource.WndMainMenuNewTeamGameBtn, LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndWithBetAndFriend));
        _view.ShowButton(EventSource.LeaguesPlayButton, LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndLeaguesLobby));
        _view.ShowTutorial(Variables.IsTutorialCompleted);
        // The pattern is also false where there is no share service, so the button's action can
        // use the service without asking.
        _view.ShowButton(EventSource.WndMainMenuInviteToPlay, ShareService is { CanInviteToPlay: true });
        _view.ShowButton(EventSource.WndMainMenuJoinUsButton, GameService.GetSocialType() == SocialType.Steam);
        _view.ShowButton(EventSource.WndAccountBtn, GameService.GetSocialType() == SocialType.Xbox);
        // The event tells only of changes, so the first state is set by hand. A guest sees the
        // button only with at least two supported kinds of account; with one there is nothing to
        // change to.
        UpdateSignInButton(this, Variables.AccountType);
        Variables.AccountTypeChanged += UpdateSignInButton;
        // Subscribed and removed as a named method, because a lambda written twice would be two
        // delegates and the removal would do nothing.
        AtClose(() => Variables.AccountTypeChanged -= UpdateSignInButton);
        // Null for next means that the wheel can be turned now, and the view then hides the timer.
        // Handing the result to AtClose ends the following with the window.
        AtClose(FortuneRouletteManager.FollowTurns(next => _view.UpdateRouletteState(TimeProvider, next)));
        _view.Offer.Follow(this, PlacingID.MainMenu);
        _view.Tournament.Follow(this);
        AddPawns();
        Visibility!.VisibilityChanged += OnBack;
        ScreenManager.ScreenInitialized += OnBack;
        AtClose(() => ScreenManager.ScreenInitialized -= OnBack);
        // Called once by hand for the same reason: the event comes only when the language changes.
        UpdateLinks(Localization.CurrentLanguageEntry);
        Localization.OnLanguageChange += UpdateLinks;
        AtClose(() => Localization.OnLanguageChange -= UpdateLinks);
        // Without a realtime backend nothing is subscribed, the count stays hidden, and
        // UpdatePlayersOnlineView, which reads the backend unchecked, isn't called.
        if (RealtimeMultiplayerBackend is { } line)
        {
            UpdatePlayersOnlineView();
            line.Connected += OnConnected;
            AtClose(() => line.Connected -= OnConnected);
            // Who hears of his friends hears how many are there in all.
            var friends = FriendsManager.PlayfabFriendStatusProvider;
            friends.Updated += UpdatePlayersOnlineView;
            AtClose(() => friends.Updated -= UpdatePlayersOnlineView);
        }
        UpdateNotificationsIndicator();
    }

    /// <summary>A guest may keep his account with a platform, where there is one.</summary>
    void UpdateSignInButton(object? sender, AccountType type) =>
        _view.ShowButton(EventSource.WndMainMenuSignInWithAppleButton, type == AccountType.Guest && AccountManager.Supported.Count() > 1);

    /// <summary>
    /// The language given is only the sign to build the links anew. ShowLinks destroys the former
    /// ones first, so repeated calls don't pile them up.
    /// </summary>
    void UpdateLinks(LanguageInfo language) => _view.ShowLinks(CommunityLinks.Of(Defs));

    /// <summary>
    /// Whatever the status says, the view is drawn from the backend's own state, so that gain and
    /// loss of the line take the same path.
    /// </summary>
    void OnConnected(ConnectionStatus status) => UpdatePlayersOnlineView();

    /// <summary>
    /// While disconnected, the empty phrase makes the view hide the label, and the plate with it if
    /// nothing else is on it.
    /// </summary>
    void UpdatePlayersOnlineView() =>
        _view.SetPlayersOnlineRxLocale(
            RealtimeMultiplayerBackend.IsConnected
                ? Locales.GameUI.MainmenuTxtOnlinePlayers(": " + Formatter.FormatInt(RealtimeMultiplayerBackend.PlayersOnlineCount))
                : default(Phrase)
        );

    /// <summary>Lets each button show what waits behind it, as letters do in the mailbox.</summary>
    void UpdateNotificationsIndicator()
    {
        // Follow looks the button up by its key and throws where it is missing, while ShowButton
        // passes over it. A new row in either table therefore needs a button filed in the view.
        foreach (var (control, window) in Doors.Concat(Screens))
            _view.Follow(control, WaitingThings.Behind(window));
        // In neither table, since its press opens a lobby and not a window, but it has a badge all
        // the same.
        _view.Follow(EventSource.LeaguesPlayButton, WaitingThings.Behind(LogicAtomWindowLobby.WndLeaguesLobby));
    }

    // Maybe from a lobby that never opened.
    void OnBack()
    {
        // Both locks go together: with the flag alone cleared, the frozen grid would still swallow
        // the presses.
        _isLobbyOpening = false;
        _view.ShowButtons();
    }

    void AddPawns()
    {
        // The player's own character is left out of the others, so that it doesn't stand there
        // twice.
        string own = CharacterIconIdProvider.GetCurrentIconId();
        var others = CharacterSet.Definitions.Where(pawn => pawn.IsAlwaysAvailable && pawn.ItemId != own).Select(pawn => pawn.ItemId);
        // Places has four rows, so at most three others are taken and the own pawn comes fourth,
        // in blue. With only two others it gets the third row, and Zip leaves the fourth empty.
        foreach (var (pawn, (color, a, b, size)) in others.Take(Places.Length - 1).Append(own).Zip(Places))
            _view.AddPawn(CharactersViewProvider.CreateUiCharacterView(pawn, color, UISource.None), color, a, b, size);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndMainMenuNewPrivateTableBtn, () => OpenLobby(() => StartupManager.StartGameWithoutBetMode()));
        binder.BindAction(EventSource.WndMainMenuNewSoloGameBtn, () =>
            OpenLobby(() => StartupManager.StartGameWithBetMode(LogicAtomWindowLobby.WndWithBetSolo))
        );
        binder.BindAction(EventSource.LeaguesPlayButton, () => OpenLobby(StartupManager.StartGameLeagueMode));
        // The smallest step comes first: the checker is initialized for the team mode, because the
        // bet at index 0 is read from it. The lobby opens only on success, so a failed check
        // leaves the menu unfrozen.
        binder.BindAction(EventSource.WndMainMenuNewTeamGameBtn, () =>
        {
            BetChecker.Initialize(BetMode.ModeTeam);
            new CheckCanSetBetCommand(Context, BetMode.ModeTeam, BetChecker.GetBetValueByIndex(0))
                .OnSuccess(() => OpenLobby(() => StartupManager.StartGameWithBetMode(LogicAtomWindowLobby.WndWithBetAndFriend)))
                .Execute();
        });
        // Goes past OpenLobby on purpose of its result: no flag is set and nothing frozen, so
        // after a number that leads nowhere the player can type another.
        binder.BindAction(EventSource.WndMainMenuJoinPrivateTableBtn, () => PerformAfterMultiplayerPermissionsCheck(JoinRoomByID));
        binder.BindAction(EventSource.WndMainMenuTutorialBtn, () => TutorialManager.Offer());
        binder.BindAction(EventSource.WndMainMenuInviteToPlay, () => ShareService.ShareInviteToPlay());
        binder.BindAction(EventSource.WndMainMenuJoinUsButton, () => LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndJoinUs));
        binder.BindAction(EventSource.WndAccountBtn, () => Log.Info("OnClickAccountButton"));
        // Only a new sign-in restarts the program; after any other result the menu goes on as it
        // was.
        binder.BindAction(EventSource.WndMainMenuSignInWithAppleButton, () => new AccountSwitcher(Context).Start(result =>
            {
                if (result == AccountSwitcherResult.Reauthenticated)
                    GameStateNotifier.Notify(GameState.RestartApplication);
            }));
        foreach (var (control, window) in Doors)
            binder.BindAction(control, () => LobbyUIManager.ShowWindow(window));
        // Each turn of the loop has its own window variable, so every action keeps its own target.
        // Unlike the doors, these freeze the grid first.
        foreach (var (control, window) in Screens)
            binder.BindAction(control, () => _view.ShowCloseAnimation(() => LobbyUIManager.ShowWindow(window)));
    }

    /// <summary>The menu stays until the table is there: many numbers lead nowhere.</summary>
    void JoinRoomByID()
    {
        Log.Info($"{nameof(UIMainMenuController)}.OnClickBtnJoinRoomByID. roomId: {_view.RoomToJoinId}");
        // Nobody called him there.
        InvitesHandler.ResetLastInviteRoomId();
        StartupManager.JoinRoom(_view.RoomToJoinId, AWAIT_TIME_AFTER_JOINED_ROOM_BY_ID);
    }

    /// <summary>
    /// The way into every lobby: permission first, then the flag, then the freeze, and open at
    /// last. A refused press returns before the flag is touched, so it locks nothing.
    /// </summary>
    void OpenLobby(Action open) =>
        PerformAfterMultiplayerPermissionsCheck(() =>
        {
            if (_isLobbyOpening)
                return;
            // Set before the call below, which runs open at once and not after some delay.
            _isLobbyOpening = true;
            _view.ShowCloseAnimation(open);
        });

    /// <summary>Some accounts may not play with others.</summary>
    void PerformAfterMultiplayerPermissionsCheck(Action action)
    {
        if (PermissionsChecker.CheckPermission(UserPermissions.MultiplayerPlay, nativeOnly: false))
            action();
        else
            LobbyUIManager.SomethingWentWrong();
    }

    /// <summary>
    /// The window is asked first, so that the view is read only while it is the active one.
    /// </summary>
    public bool IsLeaving => IsActiveView && _view.IsLeaving;

    /// <summary>Lets the menu go before another screen comes.</summary>
    public void ShowCloseAnimation(Action callback)
    {
        // Either way the callback runs once, so the caller may rely on its next screen being
        // opened.
        if (IsActiveView)
            _view.ShowCloseAnimation(callback);
        else
            callback();
    }
}
