/*
 * Builds the view of a match in a fixed order: the windows are added before the view follows the
 * events, because handlers open them.
 */
namespace Mercavia;

/// <summary>Shows matches on the screen.</summary>
public sealed class GameViews : IMatchViews
{
    public IMatchView Open(GameplayManager match, bool isUnderWay)
    {
        var view = new GameView(match.Context, match.BoardManager, match.UIManager, match.GameViewConfig);
        view.LeaveWanted += () => match.LeaveGame(GameState.Exit);
        match.AddWindows(view);
        view.SetBoardManagerEventsSource(match.BoardManager.Events);
        if (isUnderWay)
            view.ShowAfterReconnect();
        // Only the last decision counts: the timer is told how long ago it was made. An empty
        // history leaves the timer alone.
        if (isUnderWay && match.History.ModelModifications is [.., { Decision.TimeStamp: var time }])
            view.TurnTimer.Join(match.Context.Get<TimeProvider>()!.GetUtcNow() - DateTimeOffset.FromUnixTimeMilliseconds(time));
        return view;
    }
}
