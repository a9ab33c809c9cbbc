namespace Mercavia;

/// <summary>Lets windows be heard as they open and close, and the boosters beside the dice when they are touched.</summary>
public sealed class WindowListener<TWindow> : Entity
    where TWindow : struct, Enum
{
    /// <param name="silent">Windows that make no sound: screens, and what is always there.</param>
    public WindowListener(IContext context, IUIManager<TWindow> manager, IReadOnlySet<TWindow> silent)
        : base(context)
    {
        void Play(TWindow window, string sound)
        {
            if (!silent.Contains(window))
                AudioManager?.PlayFx(sound);
        }
        manager.WindowOpened += window => Play(window.TypeWindow, "window_open");
        manager.BeforeWindowClosed += (window, _) => Play(window.TypeWindow, "window_close");
        manager.EventFromEventSource += (control, _) =>
        {
            if (SoundOf(control) is { } sound)
                AudioManager?.PlayFx(sound);
        };
    }

    static string? SoundOf(EventSource control) =>
        control switch
        {
            EventSource.WndDiceThrowReRollBtn or EventSource.WndDiceThrowEvenBtn or EventSource.WndDiceThrowOddBtn or EventSource.WndDiceThrowPairBtn =>
                "gadget_click",
            EventSource.WndDiceThrowEvenHighlightOn or EventSource.WndDiceThrowOddHighlightOn or EventSource.WndDiceThrowPairHighlightOn => "gadget_over",
            _ => null,
        };
}

/// <summary>Makes the listener of each family of windows.</summary>
public static class WindowListeners
{
    static readonly HashSet<LogicAtomWindowLobby> SilentInMenus =
    [
        LogicAtomWindowLobby.Undefined, LogicAtomWindowLobby.WndSplash, LogicAtomWindowLobby.WndConnecting, LogicAtomWindowLobby.WndMainMenu,
        LogicAtomWindowLobby.WndTopPanel, LogicAtomWindowLobby.WndBackground, LogicAtomWindowLobby.WndStore, LogicAtomWindowLobby.WndSinglePlayer,
        LogicAtomWindowLobby.WndHallOfFame, LogicAtomWindowLobby.WndLeaderBoard, LogicAtomWindowLobby.WndPlayerProfile,
        LogicAtomWindowLobby.WndWithBetAndFriend, LogicAtomWindowLobby.WndSocialPanel, LogicAtomWindowLobby.WndWithoutBet,
        LogicAtomWindowLobby.WndInventory, LogicAtomWindowLobby.WndChooseCharacter, LogicAtomWindowLobby.WndChooseDice, LogicAtomWindowLobby.WndTournament,
        LogicAtomWindowLobby.WndWithBetSolo, LogicAtomWindowLobby.WndBoardBackgrounds, LogicAtomWindowLobby.WndMapSelection,
        LogicAtomWindowLobby.WndLeaguesLobby,
    ];

    static readonly HashSet<LogicAtomWindowGameplay> SilentInMatches =
    [
        LogicAtomWindowGameplay.Undefined, LogicAtomWindowGameplay.WndGameHud, LogicAtomWindowGameplay.WndDiceSum,
        LogicAtomWindowGameplay.WndGamePlayInventory, LogicAtomWindowGameplay.TextFeedback, LogicAtomWindowGameplay.WndInfoHud,
    ];

    /// <summary>Lets the windows of the menus be heard.</summary>
    public static void MakeHeard(this IUIManager<LogicAtomWindowLobby> manager, IContext context) =>
        _ = new WindowListener<LogicAtomWindowLobby>(context, manager, SilentInMenus);

    /// <summary>Lets the windows of a match be heard.</summary>
    public static void MakeHeard(this IUIManager<LogicAtomWindowGameplay> manager, IContext context) =>
        _ = new WindowListener<LogicAtomWindowGameplay>(context, manager, SilentInMatches);
}
