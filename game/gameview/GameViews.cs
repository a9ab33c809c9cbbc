/*
 * Opens the view of a match in a fixed order: the overriders get the match's configs before the
 * view is built, and its windows are added before the board's events are handed over.
 */
namespace Mercavia;

/// <summary>Shows matches on the screen.</summary>
public sealed class GameViews : IMatchViews
{
    public IMatchView Open(GameplayManager match, bool isUnderWay)
    {
        (ImageOverrider.Config, TextOverrider.Config) = (match.ViewConfig.ImageOverrideConfig, match.ViewConfig.TextOverrideConfig);
        var view = new GameView(match.Context, match.Board, match.UIManager, match.ViewConfig);
        match.AddWindows(view);
        view.SetBoardManagerEventsSource(match.Board.Events);
        if (isUnderWay)
            view.ShowAfterReconnect();
        return view;
    }
}
