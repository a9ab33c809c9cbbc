using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <inheritdoc cref="IScreenManager"/>
public sealed class ScreenManager : Entity, IScreenManager
{
    static readonly TimeSpan DelayBeforeRestoringWindows = TimeSpan.FromSeconds(.5);

    /// <summary>The screens that are open, the one that is seen last.</summary>
    readonly List<LogicAtomWindowLobby> _openedWindows = new();

    /// <summary>The way from the main menu to the screen that is seen: each gave way to the next one. Back leads along it.</summary>
    readonly List<LogicAtomWindowLobby> _trail = [];

    LogicAtomWindowLobby[] _windowsToRestore = [];
    bool _isInitializationAllowed = true;
    DialogHandle? _question;

    public ScreenManager(IContext context)
        : base(context)
    {
        LobbyUIManager.WindowOpened += OnOpened;
        LobbyUIManager.AfterWindowClosed += (window, _) => OnClosed(window);
        World.Closing = AskToClose;
    }

    public event Action<LocaleKey, ButtonState>? ScreenChanged;

    public event Action? ScreenInitialized;

    LogicAtomWindowLobby? Top => _openedWindows.Count > 0 ? _openedWindows[^1] : null;

    bool IsLobbyOpen => _openedWindows.Any(IsLobby);

    bool IsMapEditorOpen => _openedWindows.Any(IsMapEditor);

    static bool IsLobby(LogicAtomWindowLobby screen) => screen.Is(WindowTraits.Lobby);

    static bool IsMapEditor(LogicAtomWindowLobby screen) => screen.Is(WindowTraits.Editor);

    void OnOpened(IWindow<LogicAtomWindowLobby> window)
    {
        var id = window.TypeWindow;
        Log.Info($"OnOpenWindowEvent {id}");
        var key = UIScreensConfig.GetKey(id);
        Log.Info($"Key: {key}");
        if (key.IsEmpty)
            return;
        Log.Info($"_openedWindows.Contains({id}): {_openedWindows.Contains(id)}");
        if (id == Top)
            return;
        // Screens that are on their way out are seen for a moment longer.
        _openedWindows.RemoveAll(screen => screen == id || !LobbyUIManager.IsWindowOpened(screen));
        Log.Info("Opened windows:" + string.Concat(_openedWindows.Select(window => $"\n--{window}")));
        Log.Info($"Is lobby opened: {IsLobbyOpen}");
        Log.Info($"Is map editor opened: {IsMapEditorOpen}");
        // A lobby and the map editor wait below, with what lies over them. Other screens give way, and so do those whose lobby has gone.
        if (IsLobbyOpen || IsMapEditorOpen)
        {
            if (Top is { } covered)
                LobbyUIManager.GetWindow(covered).Visibility?.Hide();
        }
        else
        {
            if (id == LogicAtomWindowLobby.WndMainMenu)
                _trail.Clear();
            else if (_trail.IndexOf(id) is >= 0 and var place)
                _trail.RemoveRange(place, _trail.Count - place);
            else if (Top is { } origin and not LogicAtomWindowLobby.WndMainMenu)
                _trail.Add(origin);
            // Whoever joins a table has left all screens behind.
            else if (IsLobby(id))
                _trail.Clear();
            while (Top is { } left)
            {
                _openedWindows.Remove(left);
                LobbyUIManager.CloseWindow(left, WindowResult.Back);
            }
        }
        _openedWindows.Add(id);
        Announce();
    }

    void OnClosed(IWindow<LogicAtomWindowLobby> window)
    {
        // One that was opened anew meanwhile is still there.
        if (LobbyUIManager.IsWindowOpened(window.TypeWindow))
            return;
        if (window.TypeWindow != Top)
        {
            // A lobby has gone from below another screen, which stands for itself now.
            if (_openedWindows.Remove(window.TypeWindow))
                Announce();
            return;
        }
        _openedWindows.Remove(window.TypeWindow);
        // What waited below is seen again.
        if (Top is { } below && (IsLobbyOpen || IsMapEditorOpen))
        {
            LobbyUIManager.GetWindow(below).Visibility?.Show();
            Announce();
        }
    }

    /// <summary>A lobby or the map editor waits below a screen.</summary>
    bool IsOver(LogicAtomWindowLobby screen) => IsLobbyOpen && !IsLobby(screen) || IsMapEditorOpen && !IsMapEditor(screen);

    void Announce()
    {
        var id = Top ?? LogicAtomWindowLobby.WndMainMenu;
        var button =
            id == LogicAtomWindowLobby.WndMainMenu ? ButtonState.Undefined
            : IsOver(id) ? ButtonState.Back
            : ButtonState.Home;
        UIRoot.SetBackgroundState(id == LogicAtomWindowLobby.WndMainMenu ? UIBackgroundState.MainMenu : UIBackgroundState.None);
        ScreenChanged.Raise(World, UIScreensConfig.GetKey(id), button);
    }

    public void BackNavigation()
    {
        if (Top is { } top)
        {
            _openedWindows.Remove(top);
            LobbyUIManager.CloseWindow(top, WindowResult.Back);
        }
        if (Top is { } below)
            LobbyUIManager.GetWindow(below).Visibility?.Show();
        Announce();
    }

    public void GoBack()
    {
        if (Top is { } top && IsOver(top))
            BackNavigation();
        else if ((_trail.Count > 0 ? _trail[^1] : Top?.GetDoor()) is { } door && LobbyUIManager.HasWindow(door))
            Leave(() => LeaveFor(door));
        else
            HomeNavigation();
    }

    public void HomeNavigation() => Leave(() => LeaveFor(LogicAtomWindowLobby.WndMainMenu));

    public void PlayerProfileNavigation() => Leave(() => LeaveFor(LogicAtomWindowLobby.WndPlayerProfile));

    IEnumerable<ITableLobby> Tables => LobbyUIManager.OpenedWindows.OfType<ITableLobby>();

    bool HasStake => Tables.Any(static table => table.HasStake);

    /// <summary>What the player gives up, or others lose, when he goes. Empty for nothing.</summary>
    LocaleKey FindFarewell() =>
        HasStake ? "lobby_dlg_match_begins" : Tables.Select(static table => table.Farewell).FirstOrDefault(static words => !words.IsEmpty);

    /// <summary>Who closes the window again means it.</summary>
    bool AskToClose()
    {
        if (_question is { IsOpen: true } || FindFarewell().IsEmpty)
            return false;
        Ask(World.Quit);
        return true;
    }

    public void Leave(Action go)
    {
        if (IsMatchBeginning)
            return;
        if (FindFarewell().IsEmpty)
            go();
        else if (_question is not { IsOpen: true })
            Ask(go);
    }

    /// <summary>It takes the player's stake along: he can leave it when he sees it.</summary>
    bool IsMatchBeginning =>
        HasStake
        || StartupManager
            is {
                IsBusy: true,
                GamePlayManager: null,
                CurrentRoomSettings.CurrentRoomState: RoomState.ConfirmStart or RoomState.InProgress
            };

    void Ask(Action go)
    {
        var farewell = FindFarewell();
        _question = this.AskWhile(
            () => FindFarewell() == farewell,
            new DialogData(Emoji.Chair, Locales.GameUI.DialogTxtSureHeader).WithDescription(farewell).InDoubt(),
            go
        );
    }

    void LeaveFor(LogicAtomWindowLobby screen)
    {
        if (!_trail.Contains(screen))
            _trail.Clear();
        _openedWindows.Clear();
        LobbyUIManager.CloseWindowsByCondition(static window => window.TypeWindow != LogicAtomWindowLobby.WndTopPanel, WindowResult.Back);
        LobbyUIManager.EndQuestions();
        LobbyUIManager.ShowWindow(screen);
    }

    public void Reset()
    {
        Log.Info("ScreenManager.Reset");
        _windowsToRestore =
        [
            .. LobbyUIManager.OpenedWindows.Select(window => window.TypeWindow).Where(id => id.Is(WindowTraits.ComesBack)),
        ];
        _openedWindows.Clear();
        _trail.Clear();
        LobbyUIManager.CloseWindowsByCondition(static window => !window.TypeWindow.Is(WindowTraits.Lasting));
    }

    public void Initialize(bool restoreWindows)
    {
        Log.Info("ScreenManager.Initialize");
        if (_isInitializationAllowed)
        {
            LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndTopPanel);
            // A match that never began may have hidden it.
            LobbyUIManager.GetWindow(LogicAtomWindowLobby.WndTopPanel).Visibility?.Show();
            // Whoever left a table for the screen before it is there already.
            if (Top is not { } screen || IsLobby(screen) || !LobbyUIManager.IsWindowOpened(screen))
                LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndMainMenu);
            var windows = restoreWindows ? _windowsToRestore : [];
            if (windows.Length > 0)
                Observable
                    .Timer(DelayBeforeRestoringWindows, World.Time)
                    .Subscribe(_ => Array.ForEach(windows, id => LobbyUIManager.ShowWindow(id)));
        }
        _windowsToRestore = [];
        ScreenInitialized.Raise(World);
    }

    public void AllowInitialization(bool isAllowed) => _isInitializationAllowed = isAllowed;
}
