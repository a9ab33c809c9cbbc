using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <inheritdoc cref="IScreenManager"/>
public sealed class ScreenManager : Entity, IScreenManager
{
    static readonly TimeSpan DelayBeforeRestoringWindows = TimeSpan.FromSeconds(.5);

    static readonly LogicAtomWindowLobby[] RoomLobbies =
    [
        LogicAtomWindowLobby.WndWithBetAndFriend, LogicAtomWindowLobby.WndWithBetSolo, LogicAtomWindowLobby.WndTournamentMatch,
        LogicAtomWindowLobby.WndWithoutBet, LogicAtomWindowLobby.WndLeaguesLobby,
    ];

    static readonly LogicAtomWindowLobby[] MapEditors = [LogicAtomWindowLobby.WndMapEditor, LogicAtomWindowLobby.WndDevTournamentMapEditor];

    /// <summary>What stays open when a match starts.</summary>
    static readonly LogicAtomWindowLobby[] Lasting =
    [
        LogicAtomWindowLobby.WndTopPanel, LogicAtomWindowLobby.WndModalDialog, LogicAtomWindowLobby.WndVersus, LogicAtomWindowLobby.WndMapEditor,
        LogicAtomWindowLobby.WndMapEditorLoadMap, LogicAtomWindowLobby.WndDevTournamentMapEditor,
    ];

    /// <summary>What the player finds open again when he comes back.</summary>
    static readonly LogicAtomWindowLobby[] Restorable = [LogicAtomWindowLobby.WndTournamentRoulette, LogicAtomWindowLobby.WndMainMenuFortuneRoulette];

    readonly UIScreensConfig _config;

    /// <summary>The screens that are open, the one that is seen last.</summary>
    readonly List<LogicAtomWindowLobby> _history = new();

    LogicAtomWindowLobby[] _toRestore = [];
    bool _allowed = true;

    public ScreenManager(IContext context)
        : base(context)
    {
        _config = World.Assets.Load<UIScreensConfig>("Configs/UIScreensConfig") ?? new UIScreensConfig();
        LobbyUIManager.WindowOpened += OnOpened;
        LobbyUIManager.AfterWindowClosed += (window, _) => OnClosed(window);
    }

    public event Action<LocaleKey, ButtonState>? ScreenChanged;

    public event Action? ScreenInitialized;

    LogicAtomWindowLobby? Top => _history.Count > 0 ? _history[^1] : null;

    bool IsLobbyOpen => _history.Any(RoomLobbies.Contains);

    bool IsMapEditorOpen => _history.Any(MapEditors.Contains);

    void OnOpened(IWindow<LogicAtomWindowLobby> window)
    {
        var id = window.TypeWindow;
        if (_config.GetKey(id).IsEmpty || id == Top)
            return;
        _history.Remove(id);
        // A lobby and the map editor wait below; other screens give way.
        if (Top is { } covered)
            if (IsLobbyOpen || IsMapEditorOpen)
                LobbyUIManager.GetWindow(covered).Visibility?.Hide();
            else
            {
                _history.Remove(covered);
                LobbyUIManager.CloseWindow(covered, WindowResult.Back);
            }
        _history.Add(id);
        Announce();
    }

    void OnClosed(IWindow<LogicAtomWindowLobby> window)
    {
        // One that was opened anew meanwhile is still there.
        if (window.TypeWindow != Top || LobbyUIManager.IsWindowOpened(window.TypeWindow))
            return;
        _history.Remove(window.TypeWindow);
        if (_history is [var last] && IsMapEditorOpen)
        {
            LobbyUIManager.GetWindow(last).Visibility?.Show();
            Announce();
        }
    }

    void Announce()
    {
        var id = Top ?? LogicAtomWindowLobby.WndMainMenu;
        var button =
            id == LogicAtomWindowLobby.WndMainMenu ? ButtonState.Undefined
            : IsLobbyOpen && !RoomLobbies.Contains(id) || IsMapEditorOpen && !MapEditors.Contains(id) ? ButtonState.Back
            : ButtonState.Home;
        ScreenChanged.Raise(World, _config.GetKey(id), button);
    }

    public void BackNavigation()
    {
        if (Top is { } top)
        {
            _history.Remove(top);
            LobbyUIManager.CloseWindow(top, WindowResult.Back);
        }
        if (Top is { } below)
            LobbyUIManager.GetWindow(below).Visibility?.Show();
        Announce();
    }

    public void HomeNavigation() => LeaveFor(LogicAtomWindowLobby.WndMainMenu);

    public void PlayerProfileNavigation() => LeaveFor(LogicAtomWindowLobby.WndPlayerProfile);

    void LeaveFor(LogicAtomWindowLobby screen)
    {
        _history.Clear();
        LobbyUIManager.CloseWindowsByCondition(static window => window.TypeWindow != LogicAtomWindowLobby.WndTopPanel, WindowResult.Back);
        LobbyUIManager.ShowWindow(screen);
    }

    public void Reset()
    {
        Log.Info("ScreenManager.Reset");
        _toRestore = [.. LobbyUIManager.OpenedWindows.Select(window => window.TypeWindow).Where(Restorable.Contains)];
        _history.Clear();
        LobbyUIManager.CloseWindowsByCondition(static window => !Lasting.Contains(window.TypeWindow));
    }

    public void Initialize(bool restoreWindows)
    {
        Log.Info("ScreenManager.Initialize");
        if (_allowed)
        {
            LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndTopPanel);
            LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndMainMenu);
            var windows = restoreWindows ? _toRestore : [];
            if (windows.Length > 0)
                Observable.Timer(DelayBeforeRestoringWindows, World.Time).Subscribe(_ => Array.ForEach(windows, id => LobbyUIManager.ShowWindow(id)));
        }
        _toRestore = [];
        ScreenInitialized.Raise(World);
    }

    public void AllowInitialization(bool isAllowed) => _allowed = isAllowed;
}
