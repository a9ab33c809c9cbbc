/*
 * Fills the chips page in two steps: Prepare draws the leagues and the count of matches from what
 * is known without the table, and Initialize adds the place and the list once the board and its
 * awards have come. Prepare runs at each request, so it also hides the place and the fold button
 * that an earlier table left. Whether the list is folded is kept here, and so outlives a reload.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The month's chips: which league the player has reached, and who has most.</summary>
public sealed class ChipsLeaderboardController(IContext context, ChipsLeaderboardView view)
    : BaseLeaderboard<ChipsLeaderboardView>(
        context,
        view,
        MercaviaStatistics.MonthlyChips,
        "leaderboard_txt_tab_chips",
        "leaderboard_txt_chips_rating_description"
    )
{
    bool _isExpanded = true;

    protected override void Prepare()
    {
        int chips = CurrencyDataProvider.GetCurrencyValue(VirtualCurrency.Chips.ID);
        View.ShowLeagues(LeagueManager, chips, () =>
            CharactersViewProvider.CreateUiCharacterView(CharacterIconIdProvider.GetCurrentIconId(), PlayerColor.Blue)
        );
        ShowGames(ChipStatisticManager.MonthlyPlaysCount);
        // He may have played at another device, or left some matches.
        LeaderboardService.Read(MercaviaStatistics.MonthlyGamesPlayed, 0, board => ShowGames(board.User.StatValue), static _ => { });
        View.ShowPlace(null);
        View.ShowTop.Object.Active = false;
    }

    protected override void Initialize(ILeaderboard leaderboard, Func<int, IReadOnlyList<Thing>> prizes)
    {
        // Positions count from 0, so position 0 is told as place 1.
        View.ShowPlace(leaderboard.User.Position == LeaderboardData.NoPosition ? null : leaderboard.User.Position + 1);
        View.Table.Show(this, leaderboard, Formatter.FormatInt, prizes);
        View.ShowTop.Object.Active = leaderboard.EntriesArray.Count > 0;
        View.ShowTop.Clicked.Set(() => Fold(!_isExpanded));
        Fold(_isExpanded);
    }

    void ShowGames(int count)
    {
        int needed = ChipStatisticManager.MonthlyPlaysToBeatRating;
        // The answer may come when the page is gone. A count above the goal is cut to it: 25 of 20
        // reads 20 of 20.
        if (View.Alive())
            View.ShowGames(Math.Clamp(count, 0, needed), needed);
    }

    void Fold(bool isExpanded)
    {
        _isExpanded = isExpanded;
        View.Table.Fold(!isExpanded);
        View.SetShowTop100ButtonState(isExpanded);
    }
}
