using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Fills a page of the rating window.</summary>
public interface IConcreteLeaderboardController
{
    /// <summary>Brings the page to the front, with the present table.</summary>
    void Show();

    void Hide();

    /// <summary>Shows the same table in the words and with the faces that the player wants to see now.</summary>
    void Refresh();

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
    Action? _show;

    protected TView View => view;

    /// <summary>What fills the places in the rules.</summary>
    protected virtual object?[] RuleNumbers => [];

    public void Show()
    {
        View.Object.Active = true;
        View.Rules.Clicked.Set(() =>
            LobbyUIManager.Tell(Emoji.Trophy, Localization.GetRxLocale(title), Localization.GetRxLocale(rules, RuleNumbers))
        );
        Request();
    }

    public void Hide() => View.Object.Active = false;

    public void Refresh() => _show?.Invoke();

    public void Release() => _request?.Dispose();

    /// <summary>Shows what is known without the table.</summary>
    protected virtual void Prepare() { }

    /// <summary>Shows a table that has come.</summary>
    /// <param name="prizes">What a place brings, from 1.</param>
    protected abstract void Initialize(ILeaderboard leaderboard, Func<int, IReadOnlyList<Thing>> prizes);

    void Request()
    {
        _show = null;
        Prepare();
        View.Timer.Object.Active = false;
        View.Table.ShowLoading();
        _request?.Dispose();
        _request = new GetLeaderboardCommand(Context, statistic)
            .OnSuccess(board =>
            {
                LeaderboardService.ReadAwards(statistic, awards =>
                {
                    if (!View.Alive())
                        return;
                    _show = () => Initialize(board, place => Describe(awards, place));
                    _show();
                });
                if (board.ResetTime is not { } end)
                    return;
                View.Timer.Object.Active = true;
                // The server's clock may be a moment behind.
                View.Timer.Run(TimeProvider, end, () => World.Tweens.Sequence(View).Rest(1).Call(Request));
            })
            .OnFailure(_ => View.Table.ShowFailure(Request));
        _request.Execute();
    }

    IReadOnlyList<Thing> Describe(IEnumerable<LeaderboardAward> awards, int place) =>
        awards.FirstOrDefault(award => award.From <= place && place <= award.To) is { } award
            ?
            [
                .. SkinIndicatorFactory
                    .Describe(award.Awards.ToDictionary(item => item.Type, item => (ulong)item.Value))
                    .Select(thing =>
                        thing with
                        {
                            Count = thing.ShortCount.IsEmpty ? "" : Formatter.MoneyToShortString((double)thing.Amount),
                        }
                    ),
            ]
            : [];
}
