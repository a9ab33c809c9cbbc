using Mercavia.Engine;

namespace Mercavia;

/// <summary>Fills a page of the rating window.</summary>
public interface IConcreteLeaderboardController
{
    /// <summary>Brings the page to the front, with the present table.</summary>
    void Show();

    void Hide();

    /// <summary>Nothing that comes later is shown.</summary>
    void Release();
}

/// <inheritdoc cref="IConcreteLeaderboardController"/>
/// <param name="statistic">By which the players are ranked.</param>
/// <param name="rules">Says how one comes to a place.</param>
public abstract class BaseLeaderboard<TView>(IContext context, TView view, string statistic, LocaleKey title, LocaleKey rules)
    : Entity(context),
        IConcreteLeaderboardController
    where TView : ConcreteLeaderBoardView
{
    GetLeaderboardCommand? _request;

    protected TView View => view;

    protected string Statistic => statistic;

    public void Show()
    {
        View.Object.Active = true;
        Prepare();
        View.Rules.Clicked.Set(() => LobbyUIManager.Tell(Emoji.Trophy, Localization.GetRxLocale(title), Localization.GetRxLocale(rules)));
        Request();
    }

    public void Hide() => View.Object.Active = false;

    public void Release() => _request?.Dispose();

    /// <summary>Shows what is known without the table.</summary>
    protected virtual void Prepare() { }

    /// <summary>Shows a table that has come.</summary>
    protected abstract void Initialize(ILeaderboard leaderboard);

    void Request()
    {
        View.Table.ShowLoading();
        _request?.Dispose();
        _request = new GetLeaderboardCommand(Context, statistic)
            .OnSuccess(board =>
            {
                Initialize(board);
                if (board.ResetTime is { } end)
                    // The server's clock may be a moment behind.
                    View.Timer.Run(TimeProvider, end, () => World.Tweens.Sequence(View).Rest(1).Call(Request));
            })
            .OnFailure(_ => View.Table.ShowFailure(Request));
        _request.Execute();
    }
}
