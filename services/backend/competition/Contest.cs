/*
 * Lists the contests and, for each, works out which places win what and how the winner's letter
 * reads. ContestPrizes picks from the list by period when a day, week or month ends and schedules
 * work under the statistic and the number, as in "Daily 12". When that work is due, it finds the
 * contest again by the statistic, asks ReadPrizes how far down the leaderboard to read, and later
 * asks again for each winner's prize. So a statistic must be unique here and contain no space.
 */
namespace Mercavia.Services;

/// <summary>A leaderboard whose places bring prizes when its day, week or month is over.</summary>
/// <param name="ReadPrizes">Those of one such time, by its number.</param>
/// <param name="Write">The letter to who has won, by the number and his place from 1, still without the prize.</param>
sealed record Contest(
    string Statistic,
    Period Period,
    Func<BackendCall, int, IEnumerable<PlacePrize>> ReadPrizes,
    Func<BackendCall, int, int, Mail> Write
)
{
    /// <summary>
    /// Both monthly contests use this text, so each has to pass the place as its one argument.
    /// </summary>
    const string Month = "letter_txt_monthly_chips";

    /// <summary>
    /// Built once, leagues included, while the prizes are read only when a delegate runs.
    /// Tournament ranges are split into single places because GoodsOf depends on the place: 4 to 6
    /// gives three prizes, and a range that ends before it begins gives none instead of throwing. A
    /// league reward without an end counts for its first place alone.
    /// </summary>
    public static IReadOnlyList<Contest> All { get; } =
    [
        new(
            "Daily",
            Period.Day,
            (_, _) => ReadAwards("Daily"),
            (_, _, place) =>
                new("notifications_txt_header_daily_top", "notifications_txt_description_daily_top_" + (place == 1 ? "best" : "other"))
        ),
        new(
            "Stardust",
            Period.Month,
            (_, _) => ReadAwards("Stardust"),
            (_, _, place) => new("leaderboard_txt_stardust", Month, [$"{place}"])
        ),
        new(
            MonthlyChips.Statistic,
            Period.Month,
            (_, _) => ReadAwards(MonthlyChips.Statistic),
            (_, _, place) => new("notifications_txt_header_chips_top", Month, [$"{place}"])
        ),
        new(
            Tournaments.Points,
            Period.Week,
            (call, week) =>
                call.GetContent<TournamentRules>("Tournament", Period.Week, week)
                    .PrizeTable.SelectMany(places =>
                        Enumerable
                            .Range(places.From, Math.Max(0, places.To - places.From + 1))
                            .Select(place => new PlacePrize(place, place, places.GoodsOf(place)))
                    ),
            (call, week, place) =>
                new(
                    "notifications_txt_tournament_results",
                    "notifications_txt_tournament_rewards",
                    [Tournaments.NameOf(call, week), $"{place}"]
                )
        ),
        .. LeagueDefinition.All.SelectMany(league =>
            league.Value.Leaderboards.Select(statistic => new Contest(
                statistic,
                Period.Week,
                (call, week) =>
                    call.GetContent<Dictionary<string, LeagueDefinition>>("Leagues", Period.Week, week)[league.Key]
                        .Rewards.Select(reward => new PlacePrize(
                            reward.Places.From,
                            reward.Places.To ?? reward.Places.From,
                            reward.Items.ToDictionary(item => item.ItemID, item => item.Amount)
                        )),
                (_, _, place) => new("league_name_title_" + league.Key, "letter_txt_league", [$"{place}"])
            ))
        ),
    ];

    /// <summary>
    /// Takes no period number, unlike the tournament and the leagues. A type named twice within one
    /// award makes ToDictionary throw.
    /// </summary>
    static IEnumerable<PlacePrize> ReadAwards(string statistic) =>
        Content
            .Get<Dictionary<string, LeaderboardAward[]>>("RatingAwards")[statistic]
            .Select(award => new PlacePrize(award.From, award.To, award.Awards.ToDictionary(item => item.Type, item => item.Value)));
}

/// <summary>What each of some places brings.</summary>
/// <param name="From">1 for the best.</param>
/// <param name="To">Inclusive.</param>
/// <param name="Goods">Amounts by currency or item.</param>
sealed record PlacePrize(int From, int To, IReadOnlyDictionary<string, int> Goods);
