namespace Mercavia.Services;

/// <summary>What matches for chips bring to the lists of the day and of the leagues: just what the result has shown.</summary>
public static class MatchRatings
{
    /// <summary>
    /// A longer match doesn't count for the day: money grows with each turn, also for those who only wait. Hardly one takes so long in which anybody
    /// wants to win. The list's rules tell the number.
    /// </summary>
    public const int MostTurns = 150;

    [AfterMatch]
    static void Rate(BackendCall call, PlayedMatch match)
    {
        if (match.Match.Stake == 0)
            return;
        if (!match.Player.HasLeft && match.Result.Turns <= MostTurns && BoosterDebts.CanPay(call, match.Id))
            call.Statistics.Raise(match.Id, "Daily", match.Player.Score, match.Rated);
        if (match is { League: { } league, Won: > 0 })
            foreach (string rating in LeagueDefinition.All[league].Leaderboards)
                call.Statistics.Add(match.Id, rating, match.Won, match.Rated);
    }
}
