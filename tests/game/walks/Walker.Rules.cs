using System.Text.RegularExpressions;
using Mercavia.Engine;
using Mercavia.Tests.Lobbies;
using static Mercavia.LogicAtomWindowLobby;

namespace Mercavia.Tests.Walks;

// What always holds. A fault's first line is the same whenever the same goes wrong.
partial class Walker
{
    /// <summary>Seconds.</summary>
    const double LongestSpinner = 60;

    /// <summary>Errors in the log that belong to what a walk does: others decline, or are gone.</summary>
    static readonly string[] Expected =
    [
        "Failed to load account",
        "There is no such player",
        "FailedToConnectToPhoton",
        "Could not parse invite key",
        "Can't remove friend",
        "The match hasn't ended",
        "Could not send event",
        "Received force reconnect request",
    ];

    /// <summary>Windows of the menus that a match opens, too.</summary>
    static readonly LogicAtomWindowLobby[] OfMatches =
    [
        WndModalDialog,
        WndModalDialogRed,
        WndModalDialogGreen,
        WndOptions,
        WndMapQuickSettings,
        WndPublicPlayerProfile,
        WndReportPlayer,
        WndControlMenuPC,
        WndSendLog,
        WndRecentGameResult,
        WndCredits,
        WndRules,
        WndGoldStore,
        WndBoostersStore,
        WndChipsStore,
        WndChestContent,
        WndStackContentLootboxPreview,
        WndStackContentPreview,
        WndItemPreview,
        LogicAtomWindowLobby.UIItemsPreview,
        WndSelectServer,
    ];

    readonly List<LogLine> _errors = [];

    /// <summary>Where the player himself went by keys.</summary>
    readonly HashSet<SceneObject> _visited = [];

    long _chips;
    double _spinning;
    bool _hasPlayed,
        _hasBought;

    void Listen()
    {
        Me.World.Log.Written += line =>
        {
            if (line.Kind is LogKind.Error or LogKind.Assert && !Expected.Any(line.Message.Contains))
                _errors.Add(line);
        };
        Me.World.Selection.Answered += control => _hasBought |= control is TileButton { Spends: true };
        Stepped = seconds =>
        {
            _hasPlayed |= Me.IsPlaying;
            _spinning = Game.UIRoot.IsSpinnerVisible ? _spinning + seconds : 0;
        };
    }

    static bool IsOnBoard(Guest guest) => guest.Game.StartupManager.GamePlayManager is { GameView: not null };

    IUIManager<LogicAtomWindowGameplay>? MatchWindows => Read(static () => Context.Instance.Get<IUIManager<LogicAtomWindowGameplay>>());

    T Read<T>(Func<T> value)
    {
        T? read = default;
        Me.World.Do(() => read = value());
        return read!;
    }

    /// <summary>Does a step, and tells what is wrong then; null when all is well.</summary>
    public string? Do(string step)
    {
        string[] parts = step.Split(' ', 3);
        string deed = parts[1],
            how = parts.ElementAtOrDefault(2) ?? "";
        var focus = Read(() => Me.World.Selection.Current);
        bool hasSeat = Read(() => HasSeatToLose),
            isOver = Read(() => !Game.LobbyUIManager.HasDialogs() && Waiting is { IsVisible: false });
        Act(deed, how);
        Wait(double.Parse(parts[0], System.Globalization.CultureInfo.InvariantCulture));
        if (focus != null && how is "Up" or "Down" or "Left" or "Right" or "Tab" && Read(() => Me.World.Selection.Current) is { } visited)
            _visited.Add(visited);
        if (hasSeat && deed is "press" or "key" or "pad" && Read(() => IsSeatGone))
            return $"a seat was given up unasked\n  {Seen}";
        if (isOver && how is ("Escape" or "East") && Read(() => IsSeatGone && Waiting == null))
            return $"Back leads past what waits below\n  {Seen}";
        if (Look(deed, how) is not { } fault)
            return null;
        // It may be on its way.
        Wait(4);
        return Look(deed, how) is { } still && still.Split('\n')[0] == fault.Split('\n')[0] ? $"{still}\n  {Seen}" : null;
    }

    /// <summary>Over which other screens lie.</summary>
    IWindow<LogicAtomWindowLobby>? Waiting =>
        Game.LobbyUIManager.OpenedWindows.FirstOrDefault(static window =>
            window.TypeWindow.Is(WindowTraits.Lobby) || window.TypeWindow.Is(WindowTraits.Editor)
        );

    /// <summary>Somebody would lose it, and nobody has asked yet.</summary>
    bool HasSeatToLose =>
        !Me.IsPlaying
        && !Game.LobbyUIManager.HasDialogs()
        && Game.LobbyUIManager.OpenedWindows.OfType<ITableLobby>().Any(static table => !table.Farewell.IsEmpty);

    /// <summary>Whoever was sent away has a dialog before him that says so.</summary>
    bool IsSeatGone => !Me.IsPlaying && !IsInTransit && Game.StartupManager.IdForJoin == null && !Game.LobbyUIManager.HasDialogs();

    /// <summary>Nobody can do anything just now, and nothing is wrong with that.</summary>
    bool IsInTransit =>
        Game.UIRoot.IsSpinnerVisible
        || Game.StartupManager.GamePlayManager is { GameView: null }
        || Game.LobbyUIManager.IsWindowOpened(WndVersus)
        || Game.LobbyUIManager.IsWindowOpened(WndConnecting);

    string? Look(string deed, string how)
    {
        if (_errors.Count > 0)
        {
            var error = _errors[0];
            _errors.Clear();
            return $"an error in the log: {Numbers().Replace(error.Message.Split('\n')[0], "N")}\n{error.Stack}";
        }
        if (_spinning > LongestSpinner)
            return "a spinner for longer than a minute";
        return Read(() => IsInTransit ? null : (Me.IsPlaying ? LookOverMatch() : LookAtScreens()) ?? LookAtFocus(deed, how));
    }

    [GeneratedRegex("[0-9A-Fa-f]{8,}|[0-9]+")]
    private static partial Regex Numbers();

    string? LookOverMatch() =>
        Game.LobbyUIManager.OpenedWindows.FirstOrDefault(static window =>
            window.IsVisible && (IsScreen(window) || window.InputOrder > 0 && !OfMatches.Contains(window.TypeWindow))
        )
            is { } left
            ? $"{left.TypeWindow} lies over a match"
            : null;

    static bool IsScreen(IWindow<LogicAtomWindowLobby> window) => !window.TypeWindow.GetTitle().IsEmpty;

    string? LookAtScreens()
    {
        var windows = Game.LobbyUIManager;
        LogicAtomWindowLobby[] screens =
        [
            .. windows
                .OpenedWindows.Where(static window => window.IsVisible && IsScreen(window))
                .Select(static window => window.TypeWindow),
        ];
        // What a dialog says may come before the menu.
        if (screens.Length == 0 && windows.HasDialogs())
            return null;
        if (screens is not [var screen])
            return $"{screens.Length} screens are seen: {string.Join(" ", screens.Order())}";
        // It has a way out of its own.
        if (screen.Is(WindowTraits.Editor))
            return null;
        if (
            Me.World.Scenes.Top.Select(static root => root.GetInChildren<UITopPanel>()).FirstOrDefault(static panel => panel != null)
            is not { Object.ActiveInHierarchy: true } panel
        )
            return $"{screen} has no top panel";
        bool leadsAway = panel.IsHomeButtonShowed || panel.BackButtonShowed;
        if (screen == WndMainMenu)
            return leadsAway ? "the menu has a way back"
                : Game.StartupManager.IdForJoin != null ? "a seat is kept in the menu"
                : windows.OpenedWindows.FirstOrDefault(static window => !window.IsVisible) is { } hidden
                    ? $"{hidden.TypeWindow} stays hidden behind the menu"
                : null;
        // Nobody leaves while a match is counted down to.
        return leadsAway || Game.StartMatchTimerHandler.IsInitialized || !Game.Keys.Global.Back.IsEnabled
            ? null
            : $"{screen} has no way back";
    }

    string? LookAtFocus(string deed, string how)
    {
        // Options wait for a key that is to be bound.
        if (Game.LobbyUIManager.IsWindowOpened(WndOptions))
            return null;
        if (!Me.IsPlaying && Me.Clickable.Count == 0)
            return "nothing can be pressed";
        // Whoever has the mouse in his hand has no focus.
        if (deed is not ("key" or "pad") || how is "Escape" or "East" or "Start")
            return null;
        if (Me.World.Selection.Current is not { } focus)
            // On a board the keys go from cell to cell.
            return how is "Enter" or "South" or "Tab" || Me.World.Selection.Ground != null || !Game.Keys.Global.Back.IsEnabled
                ? null
                : "arrows find no focus";
        if (!focus.ActiveInHierarchy)
            return $"the focus is on something hidden: {focus.Name}";
        if (focus.Get<Selectable>() is { } control && Reach.IsCovered(control))
            return $"the focus is on something covered: {focus.Name}";
        return focus.Get<TileButton>() is { Spends: true } && !_visited.Contains(focus)
            ? $"the focus begins on a price in {WindowOf(focus.Get<Selectable>()!)}"
            : null;
    }

    /// <summary>Open windows of the menus and of the match, hidden ones in brackets.</summary>
    string Seen =>
        Read(() =>
            string.Join(
                " ",
                Game.LobbyUIManager.OpenedWindows.Select(static window =>
                    window.IsVisible ? $"{window.TypeWindow}" : $"({window.TypeWindow})"
                )
            )
            + $" | {string.Join(" ", Context.Instance.Get<IUIManager<LogicAtomWindowGameplay>>()?.OpenedWindows.Select(static window => $"{window.TypeWindow}") ?? [])}"
        );

    bool IsHome =>
        Read(() =>
            Me.IsInMenu
            && !Game.UIRoot.IsSpinnerVisible
            && !Game.LobbyUIManager.OpenedWindows.Any(static window => window.TypeWindow.Is(WindowTraits.Lobby))
        );

    /// <summary>Back leads home from everywhere, with the answers of boxes that don't know one without consequences. Tells where it doesn't.</summary>
    public string? GoHome(bool byPad)
    {
        const int MostPresses = 25;
        var way = new List<string>();
        for (int i = 0; i < MostPresses; i++)
        {
            // Where nobody can leave, something is about to begin.
            WaitFor(() => !IsInTransit && Game.Keys.Global.Back.IsEnabled, LongestSpinner);
            if (IsHome)
                break;
            string seen = Seen;
            bool isBack = way.Contains(seen);
            way.Add(seen);
            if (!(isBack && Read(Answer)))
                // The pad may belong to a guest at the same screen.
                Tap(byPad && i < MostPresses / 2 ? _pad.East : Me.World.Input.Keyboard[Key.Escape]);
            Wait(2);
        }
        if (!IsHome)
            return $"no way home from {Seen}\n  {string.Join("\n  ", way.Distinct())}";
        Wait(3);
        // Stakes come back where no match began.
        return !_hasPlayed && !_hasBought && Me.Chips < _chips ? $"{_chips - Me.Chips} chips are gone without a match" : null;
    }

    /// <summary>Yes, I want to leave.</summary>
    bool Answer()
    {
        string[] exits = [Localization.GetTranslation("tutorial_btn_skip"), Localization.GetTranslation("ingamemenu_btn_exit")];
        return Me.TryPress(static control => control.Object.Name == "gui_btn_yes")
            || Me.TryPress(static control => control.Object.GetInParents<UIModalDialog>() != null)
            || Me.TryPress(control => control.Object.GetAllInChildren<Engine.Text>().Any(text => exits.Contains(text.Content)))
            || Me.TryPress(static control => control.Object.Name == "gui_btn_ok");
    }
}
