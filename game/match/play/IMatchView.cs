namespace Mercavia;

/// <summary>
/// What a match asks of its view. The view also listens to <see cref="BoardManagerEvents"/> and answers the one that waits for it. Without a
/// screen a <see cref="HeadlessView"/> does all that. It's disposed with its board.
/// </summary>
public interface IMatchView : IDisposable
{
    /// <summary>
    /// Runs an action once everything that the board has told so far has been shown, at the earliest in the next frame.
    /// </summary>
    void WhenShown(Action action);

    /// <summary>Opens the window of a turn. When the player's time is over, the selector is asked for its default answer.</summary>
    ITurnWindow ShowWindowForPlayerTurn(LogicAtomWindowGameplay id, IForceStrategySelector selector, params object?[] arguments);

    /// <summary>The same, but the player's time runs on when the window closes: another window of the turn follows.</summary>
    ITurnWindow ShowWindowForPlayerTurnWithoutCallback(
        LogicAtomWindowGameplay id,
        IForceStrategySelector selector,
        params object?[] arguments
    );

    /// <summary>The player's time stops.</summary>
    void ForceEndTurnAction();

    /// <summary>The match should have ended, but nobody has won: asks this client's player whether to end it.</summary>
    /// <param name="end">Called when he wants that. Meanwhile the match may have found a winner.</param>
    void AskToEndWithoutWinner(Action end);

    /// <summary>This client's player is back in the match.</summary>
    /// <param name="changes">What he has by now that he hadn't, and the other way round; may be empty.</param>
    void Welcome(string changes);

    /// <summary>A player wants another booster than the match allows him.</summary>
    void TellThatNoGadgetsAreLeft();

    /// <summary>As he is called here, where equal names are numbered.</summary>
    string? NameOf(Player? player);

    /// <summary>How the map says a text.</summary>
    LocaleKey GetText(LocalesTypes type, params object?[] arguments);
}

/// <summary>Makes the views of matches.</summary>
public interface IMatchViews
{
    /// <summary>
    /// Shows the match's board. A view with a screen calls <see cref="GameplayManager.AddWindows"/> before it opens the first window.
    /// </summary>
    /// <param name="isUnderWay">The board is laid out: show it as it stands. Otherwise its events will tell.</param>
    IMatchView Open(GameplayManager match, bool isUnderWay);
}
