/*
 * Keeps UITopPanel in step with the lobby and acts on its buttons. Initialize creates the view,
 * sets its first state and then subscribes to changes of user, screen, match and lobby and to the
 * game's tick, pairing each subscription with its removal at close. A change of screen decides the
 * title, the left button and _isInMenu; the tick only renews the exit button, from _isInMenu and
 * the full-screen state. Presses open windows, navigate or ask whether to quit, and Escape chooses
 * between going back and that same question.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Keeps the panel over the menus up to date, and leads where its buttons say.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndTopPanel)]
public sealed class UITopPanelController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    /// <summary>They count as letters, and yet a name of them shows nothing: the braille blank and the Hangul filler.</summary>
    const string InvisibleLetters = "\u2800\u3164";

    /// <summary>Lets the press of the button end before the question comes.</summary>
    const double ExitDelay = .1;

    UITopPanel _uiTopPanel = null!;
    /// <summary>
    /// The last question about quitting, null until the first one. Ask looks at it so as not to put
    /// a second over one that is still open.
    /// </summary>
    DialogHandle? _question;
    bool _isInMenu;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _uiTopPanel = CreateView<UITopPanel>(binder, WindowNames.UITopPanel, GUILayer.TopPanel);
        // What has no window behind it is not offered: profile, store and tasks each depend on
        // whether the lobby has theirs.
        _uiTopPanel.ShowProfile(LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndPlayerProfile));
        _uiTopPanel.ShowStore(LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndStore));
        _uiTopPanel.ShowTasks(LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndDailyTasks));
        _uiTopPanel.FollowTasks(WaitingThings.Behind(LogicAtomWindowLobby.WndDailyTasks));
        // Called by hand to give the panel a first state before any event comes. Undefined stands
        // for the menu, so neither left button is shown and the empty title is not used.
        OnScreenChanged("", ButtonState.Undefined);
        UpdateUserName();
        this.ShowAvatar(AvatarBehaviours.TopPanel, new MyAvatarConfig(UserInfo, _uiTopPanel.AvatarPlaceHolder.Object));
        _uiTopPanel.Purse.Follow(UserResources);
        // The handlers use the view, so they are attached only once it exists. Each needs its
        // AtClose, or the event would go on calling a panel that has been closed.
        UserInfo.Changed += OnUserChanged;
        AtClose(() => UserInfo.Changed -= OnUserChanged);
        GameLoop.Tick += OnTick;
        AtClose(() => GameLoop.Tick -= OnTick);
        ScreenManager.ScreenChanged += OnScreenChanged;
        AtClose(() => ScreenManager.ScreenChanged -= OnScreenChanged);
        StartMatchNotifier.NotifyEvent += OnMatchStarts;
        AtClose(() => StartMatchNotifier.NotifyEvent -= OnMatchStarts);
        LobbyBlockedNotifier.NotifyEvent += OnLobbyBlocked;
        AtClose(() => LobbyBlockedNotifier.NotifyEvent -= OnLobbyBlocked);
    }

    /// <summary>
    /// Store and profile go through OpenScreen, which lets the main menu close first; tasks and
    /// options are shown directly.
    /// </summary>
    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.HudStoreBtn, () => OpenScreen(LogicAtomWindowLobby.WndStore));
        binder.BindAction(EventSource.HudProfileBigBtn, () => OpenScreen(LogicAtomWindowLobby.WndPlayerProfile));
        binder.BindAction(EventSource.HudTasksBtn, () => LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndDailyTasks));
        binder.BindAction(EventSource.HudOptionsBtn, () => LobbyUIManager.Show(new GameOptions()));
        binder.BindAction(EventSource.HudCloseBtn, AskToQuit);
        binder.BindAction(EventSource.TopPanelBackButton, ScreenManager.BackNavigation);
        binder.BindAction(EventSource.TopPanelHomeButton, ScreenManager.HomeNavigation);
    }

    void OnUserChanged(object? sender, EventArgs e) => UpdateUserName();

    /// <summary>
    /// The event tells that a match is starting, while the view asks whether the buttons may be
    /// used, hence the negation. OnLobbyBlocked turns its value round in the same way.
    /// </summary>
    void OnMatchStarts(object? sender, bool isStarting) => _uiTopPanel.SetMatchInteractable(!isStarting);

    void OnLobbyBlocked(object? sender, bool isBlocked) => _uiTopPanel.SetLobbyTimerInteractable(!isBlocked);

    void UpdateUserName()
    {
        Log.Info($"{nameof(UpdateUserName)}: {UserInfo.Name}");
        // One such letter anywhere is enough to replace the whole name, even if the rest can be
        // read. The default is written back to UserInfo, not just shown, and this happens before
        // the label is set.
        if (UserInfo.Name.AsSpan().ContainsAny(InvisibleLetters))
            UserInfo.Name = Mercavia.UserInfo.DefaultName;
        _uiTopPanel.SetPlayerName(UserInfo.Name);
    }

    /// <summary>
    /// Full screen can be switched without a change of screen, so the exit button is checked on
    /// each tick.
    /// </summary>
    void OnTick(object? sender, double seconds) => ShowExit();

    /// <summary>A window has the system's own button for that; over a full screen there is no other.</summary>
    void ShowExit() => _uiTopPanel.SetExitButtonActive(_isInMenu && World.Screen.FullScreen);

    /// <summary>
    /// Back shows only the back button, Home only the home button, and Undefined neither. _isInMenu
    /// must be set before ShowExit, which reads it.
    /// </summary>
    void OnScreenChanged(LocaleKey title, ButtonState button)
    {
        _isInMenu = button == ButtonState.Undefined;
        ShowExit();
        _uiTopPanel.ShowBackButton(button == ButtonState.Back);
        _uiTopPanel.ShowHomeButton(button == ButtonState.Home);
        // The menu itself wears the name of the game.
        _uiTopPanel.SetScreenRxLocale(button == ButtonState.Undefined ? default : title);
    }

    void AskToQuit()
    {
        // Each press starts its own routine, and the check comes after the wait. With two presses
        // within .1 seconds, the first routine opens the question and the second finds it open and
        // does nothing. World.Quit is handed to the question, not called here.
        _uiTopPanel.StartRoutine(Ask());

        IEnumerator Ask()
        {
            yield return Wait.Seconds(ExitDelay);
            // He may press twice before it comes.
            if (_question is not { IsOpen: true })
                _question = LobbyUIManager.Ask(
                    new DialogData(Emoji.WavingHand, Locales.GameUI.MainmenuDlgExitHeader)
                        .WithDescription(Locales.GameUI.MainmenuDlgExit)
                        .InDoubt(),
                    World.Quit
                );
        }
    }

    /// <summary>Opens a screen, or opens it afresh.</summary>
    void OpenScreen(LogicAtomWindowLobby id)
    {
        // Checked before anything moves, so that the main menu does not play its closing animation
        // with no screen to follow.
        if (!LobbyUIManager.HasWindow(id))
            return;
        // With the main menu there, Reopen is its callback and waits for the closing animation;
        // otherwise it runs at once.
        if (LobbyUIManager.GetWindow(LogicAtomWindowLobby.WndMainMenu) is UIMainMenuController menu)
            menu.ShowCloseAnimation(Reopen);
        else
            Reopen();

        void Reopen()
        {
            // An open window is shown again only from the callback of its own Close, so the new
            // showing does not run into the old one.
            if (LobbyUIManager.IsWindowOpened(id))
                LobbyUIManager.GetWindow(id).Close(() => LobbyUIManager.ShowWindow(id));
            else
                LobbyUIManager.ShowWindow(id);
        }
    }

    public override int InputOrder => _uiTopPanel.Alive() && IsVisible ? 0 : -1;

    /// <summary>
    /// A left button that is visible and usable means going back. Failing that, the question about
    /// quitting comes only if nothing but this panel and the main menu is open; with the daily
    /// tasks open over the menu, for example, nothing happens here.
    /// </summary>
    public override void Escape()
    {
        if (_uiTopPanel.IsHomeButtonShowed || _uiTopPanel.BackButtonShowed)
            ScreenManager.GoBack();
        else if (LobbyUIManager.OpenedWindows.All(window => window == this || window.TypeWindow == LogicAtomWindowLobby.WndMainMenu))
            AskToQuit();
    }
}
