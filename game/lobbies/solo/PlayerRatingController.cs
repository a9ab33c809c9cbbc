using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows who has the most chips this month, while the player hasn't decided yet what to play.</summary>
public sealed class PlayerRatingController(IUIBinder binder, SceneObject placeholder, IContext context)
    : ScreenElement<PlayerRatingView>(binder, placeholder, context)
{
    GetLeaderboardCommand? _request;

    protected override string ViewPrefabName => PlayerRatingView.Name;

    protected override void AfterShow()
    {
        // The stake of a search that was given up comes back a moment later.
        CurrencyDataProvider.CurrencyDataUpdated += ShowLeagues;
        ShowLeagues(null, false);
        Request();
    }

    void ShowLeagues(object? sender, bool isUnconfirmed) =>
        View.ShowLeagues(LeagueManager, CurrencyDataProvider.GetCurrencyValue(VirtualCurrency.Chips.ID));

    void Request()
    {
        View.Table.ShowLoading();
        _request = new GetLeaderboardCommand(Context, MercaviaStatistics.MonthlyChips)
            .OnSuccess(board => View.Table.Show(this, board, Formatter.FormatInt))
            .OnFailure(_ => View.Table.ShowFailure(Request));
        _request.Execute();
    }

    protected override void AfterHide()
    {
        CurrencyDataProvider.CurrencyDataUpdated -= ShowLeagues;
        _request?.Dispose();
    }
}
