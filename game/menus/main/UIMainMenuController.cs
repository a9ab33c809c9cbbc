using Mercavia.Engine;

namespace Mercavia;

/// <summary>Leads from the menu to the games and the other screens. Whatever the program lacks has no button.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndMainMenu)]
public sealed class UIMainMenuController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    const string LOCALIZATION_KEY_BUTTON_NO = "gui_btn_no",
        LOCALIZATION_KEY_BUTTON_YES = "gui_btn_yes",
        LOCALIZATION_KEY_BUTTON_OK = "gui_btn_ok",
        LOCALIZATION_KEY_TUTORIAL_COMPLETED = "mainmenu_dlg_tutorial_completed",
        LOCALIZATION_KEY_TUTORIAL_CALL = "mainmenu_dlg_tutorial_call",
        LOCALIZATION_KEY_ONLINE_PLAYERS = "mainmenu_txt_online_players",
        LOCALIZATION_KEY_LOCADING_HEADER_ERROR = "loading_txt_error_header",
        LOCALIZATION_KEY_LACKING_PRIVILEDGE = "network_dlg_steam_inventory_fail";

    /// <summary>Buttons that lead straight to another window.</summary>
    static readonly (EventSource Control, LogicAtomWindowLobby Window)[] Doors =
    [
        (EventSource.WndMainMenuHallOfFameBtn, LogicAtomWindowLobby.WndHallOfFame),
        (EventSource.WndMainMenuRulesBtn, LogicAtomWindowLobby.WndRules),
        (EventSource.WndMainMenuNotificationsBtn, LogicAtomWindowLobby.WndNotifications),
        (EventSource.WndMainMenuGoldPassBtn, LogicAtomWindowLobby.WndGoldStore),
        (EventSource.WndMainMenuFortune, LogicAtomWindowLobby.WndMainMenuFortuneRoulette),
        (EventSource.WndMainMenuCapitalistRoulette, LogicAtomWindowLobby.WndCapitalistRoulette),
    ];

    /// <summary>Buttons for whose window the menu makes way.</summary>
    static readonly (EventSource Control, LogicAtomWindowLobby Window)[] Screens =
    [
        (EventSource.WndMainMenuShopBtn, LogicAtomWindowLobby.WndStore),
        (EventSource.WndMainMenuMapEditor, LogicAtomWindowLobby.WndMapEditor),
        (EventSource.WndMainMenuTournamentBtn, LogicAtomWindowLobby.WndTournament),
    ];

    /// <summary>Who stands in the town: where, how large, in which colour. The player's own pawn is the last one.</summary>
    static readonly (PlayerColor Color, float A, float B, float Size)[] Places =
    [
        (PlayerColor.Red, 338, 222, 1.5f),
        (PlayerColor.Yellow, 212, 34, 1.75f),
        (PlayerColor.Green, 326, 140, 1.75f),
        (PlayerColor.Blue, 296, 50, 2.25f),
    ];

    readonly HashSet<MultiplayerAction> _multiplayerPermissionAwaiters = [];
    UIMainMenu _view = null!;

    /// <summary>A lobby is on its way: another press opens no second one.</summary>
    bool _isLobbyOpening;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _multiplayerPermissionAwaiters.Clear();
        _isLobbyOpening = false;
        _view = CreateView<UIMainMenu>(binder, WindowNames.UIMainMenuMobile, GUILayer.Windows);
        foreach (var (control, window) in Doors.Concat(Screens))
            _view.ShowButton(control, LobbyUIManager.HasWindow(window));
        _view.ShowButton(EventSource.WndMainMenuNewSoloGameBtn, LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndWithBetSolo));
        _view.ShowButton(EventSource.WndMainMenuNewTeamGameBtn, LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndWithBetAndFriend));
        _view.ShowButton(EventSource.LeaguesPlayButton, LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndLeaguesLobby));
        _view.ShowButton(EventSource.WndMainMenuTutorialBtn, false);
        AddPawns();
        Visibility!.VisibilityChanged += OnBack;
        ScreenManager.ScreenInitialized += OnBack;
    }

    protected override void OnClose() => ScreenManager.ScreenInitialized -= OnBack;

    // Maybe from a lobby that never opened.
    void OnBack()
    {
        _isLobbyOpening = false;
        _view.ShowButtons();
    }

    void AddPawns()
    {
        foreach (var (i, (color, a, b, size)) in Places.Index())
            _view.AddPawn(
                CharactersViewProvider.CreateUiCharacterView($"character_01_0{Places.Length - i}", color, UISource.None),
                color,
                a,
                b,
                size
            );
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndMainMenuNewPrivateTableBtn, () =>
            OpenLobby(MultiplayerAction.OpenPrivateTable, () => StartupManager.StartGameWithoutBetMode())
        );
        binder.BindAction(EventSource.WndMainMenuNewSoloGameBtn, () =>
            OpenLobby(MultiplayerAction.OpenSoloTable, () => StartupManager.StartGameWithBetMode(LogicAtomWindowLobby.WndWithBetSolo))
        );
        binder.BindAction(EventSource.WndMainMenuNewTeamGameBtn, () =>
        {
            BetChecker.Initialize(BetMode.ModeTeam);
            new CheckCanSetBetCommand(Context, BetMode.ModeTeam, BetChecker.GetBetValueByIndex(0))
                .OnSuccess(() =>
                    OpenLobby(MultiplayerAction.OpenTeamTable, () =>
                        StartupManager.StartGameWithBetMode(LogicAtomWindowLobby.WndWithBetAndFriend)
                    )
                )
                .Execute();
        });
        foreach (var (control, window) in Doors)
            binder.BindAction(control, () => LobbyUIManager.ShowWindow(window));
        foreach (var (control, window) in Screens)
            binder.BindAction(control, () => _view.ShowCloseAnimation(() => LobbyUIManager.ShowWindow(window)));
    }

    void OpenLobby(MultiplayerAction id, Action open) => PerformAfterMultiplayerPermissionsCheck(id, () =>
        {
            if (_isLobbyOpening)
                return;
            _isLobbyOpening = true;
            _view.ShowCloseAnimation(open);
        });

    /// <summary>Other presses of the same button are ignored until it is clear whether the player may.</summary>
    void PerformAfterMultiplayerPermissionsCheck(MultiplayerAction id, Action action)
    {
        if (!_multiplayerPermissionAwaiters.Add(id))
            return;
        _multiplayerPermissionAwaiters.Remove(id);
        action();
    }

    /// <summary>Lets the menu go before another screen comes.</summary>
    public void ShowCloseAnimation(Action callback)
    {
        if (IsActiveView)
            _view.ShowCloseAnimation(callback);
        else
            callback();
    }
}
