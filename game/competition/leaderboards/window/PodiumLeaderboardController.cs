/*
 * Fills the ratings that have a podium: the table, and the first three players on piers.
 * BaseLeaderboard makes the request and calls Initialize when board and awards are there, and
 * again at a Refresh. The sealed controllers add their statistic and texts, and the daily one also
 * the number for its rules.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>A rating whose places bring what the backend's table of awards says.</summary>
/// <param name="best">Said below the name of the first.</param>
public abstract class PodiumLeaderboardController<TView>(
    IContext context,
    TView view,
    string statistic,
    LocaleKey title,
    LocaleKey rules,
    LocaleKey best = default
) : BaseLeaderboard<TView>(context, view, statistic, title, rules)
    where TView : PodiumView
{
    protected override void Initialize(ILeaderboard leaderboard, Func<int, IReadOnlyList<Thing>> prizes)
    {
        View.Table.Show(this, leaderboard, prizes: prizes);
        // With fewer than three entries the list is shorter and the other piers are left out.
        // Where best is given it replaces the first player's statistic; the second and third keep
        // theirs.
        View.ShowBest(
            [.. leaderboard.EntriesArray.Take(3).Select(entry => LeaderboardPlayerData.Of(entry, isMe: false, prizes: prizes))],
            player => player.LeaderboardPlace == 1 && !best.IsEmpty ? best : player.PlayerStatistic,
            player =>
            {
                // Read anew at each Refresh, so a change of the option shows at once. The player's
                // own face stays, and null has the view draw a plain pawn.
                if (Variables.DoHideAvatars && player.PlayfabId != UserInfo.MasterId)
                    return null;
                var character = this.FindCharacter(player.PlayfabId, player.AvatarUrl);
                return CharactersViewProvider.CreateUiCharacterView(character.ItemId, character.DefaultColor);
            }
        );
    }
}

/// <summary>The best match of the day counts.</summary>
public sealed class DailyLeaderboardController(IContext context, DailyLeaderboardView view)
    : PodiumLeaderboardController<DailyLeaderboardView>(
        context,
        view,
        MercaviaStatistics.Daily,
        "leaderboard_txt_tab_daily_top",
        "leaderboard_txt_daily_description",
        "leaderboard_txt_daily_top_best_player"
    )
{
    protected override object?[] RuleNumbers => [MatchRatings.MostTurns];
}

/// <summary>What came in this month counts, also if it's spent.</summary>
public sealed class StardustLeaderboardController(IContext context, StardustLeaderboardView view)
    : PodiumLeaderboardController<StardustLeaderboardView>(
        context,
        view,
        MercaviaStatistics.StarDust,
        "leaderboard_txt_tab_stardust",
        "leaderboard_txt_stardust_description"
    );
