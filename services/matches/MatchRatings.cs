namespace Mercavia.Services;

/// <summary>What matches for chips bring to the numbers by which players are ranked.</summary>
static class MatchRatings
{
    /// <summary>Most matches have about as many rounds. Later money only grows, for whoever is in no hurry to win.</summary>
    const double LongMatch = 40;

    [AfterMatch]
    static void Rate(BackendCall call, PlayedMatch match)
    {
        if (match.Match.Stake == 0)
            return;
        if (match.IsFinished && BoosterDebts.CanPay(call, match.Id))
            call.Statistics.Raise(match.Id, "Daily", (long)(match.Player.Score * Math.Min(1, LongMatch / match.Result.Turns)), match.Rated);
        if (match is { League: { } league, Won: > 0 } && match.Match.Unranked?.Contains(match.Id) != true)
            foreach (string rating in LeagueDefinition.All[league].Leaderboards)
                call.Statistics.Add(match.Id, rating, (long)(match.Won * match.Share), match.Rated);
    }
}
