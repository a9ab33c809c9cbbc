/*
 * ShowLeaderboardTable starts with the present week, and each press of the switch button calls
 * Request for the other one. The answer for the present week brings the version number from which
 * the past week's is worked out, so the button stays locked until that is known. Both weeks share
 * one table, one button and one request at a time.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows who leads in a league, this week or in the last one, and what the places bring.</summary>
public sealed class LeaguesLeaderboardController(IUIBinder binder, SceneObject placeholder, IContext context)
    : ScreenElement<LeaguesLeaderboardView>(binder, placeholder, context)
{
    ILeague? _league;
    GetLeaderboardCommand? _request;

    /// <summary>Of the present week's table; null until it's known.</summary>
    int? _version;

    protected override string ViewPrefabName => LeaguesLeaderboardView.Name;

    protected override void AfterShow() => View.ShowPrizes = ShowPrizes;

    protected override void AfterHide() => _request?.Dispose();

    /// <summary>Begins with the present week.</summary>
    public void ShowLeaderboardTable(ILeague league)
    {
        (_league, _version) = (league, null);
        View.Timer.Run(TimeProvider, league.EndDate);
        Request(isPast: false);
    }

    void Request(bool isPast)
    {
        View.ShowState(isPast);
        View.SwitchLeagueButton.Interactable = false;
        View.SwitchLeagueButton.ClearBind(() => Request(!isPast));
        View.Table.ShowLoading();
        _request?.Dispose();
        // 0 asks for the present table; the past one is a version earlier, so after a present
        // version of 7 it asks for 6.
        _request = new GetLeaderboardCommand(Context, _league!.Leaderboard ?? "")
            .OfVersion(isPast ? _version!.Value - 1 : 0)
            .OnSuccess(board =>
            {
                if (!isPast)
                    _version = board.Version;
                View.SwitchLeagueButton.Interactable = true;
                View.Table.Show(this, board, prizes: place => SkinIndicatorFactory.Describe(FindPrizes(place)));
            })
            .OnFailure(_ =>
            {
                // Without a version there is no past table to ask for, so only the retry in the
                // table is left.
                View.SwitchLeagueButton.Interactable = _version != null;
                View.Table.ShowFailure(() => Request(isPast));
            });
        _request.Execute();
    }

    /// <summary>
    /// A missing To means a single place: From 4 with To 10 covers place 7, while From 1 alone
    /// covers just 1. A place without a reward gives an empty dictionary.
    /// </summary>
    Dictionary<string, ulong> FindPrizes(int place) =>
        _league!
            .Rewards.FirstOrDefault(reward => reward.Places.From <= place && place <= (reward.Places.To ?? reward.Places.From))
            ?.Items.ToDictionary(item => item.ItemID, item => (ulong)item.Amount)
        ?? [];

    void ShowPrizes(int place) => LobbyUIManager.Show(new ItemsPreview(FindPrizes(place), Locales.GameUI.LeaguesTableRewardsTitle));
}
