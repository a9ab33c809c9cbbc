namespace Mercavia.Services;

/// <summary>What matches for chips bring to the numbers by which players are ranked.</summary>
static class MatchRatings
{
    [AfterMatch]
    static void Rate(BackendCall call, PlayedMatch match)
    {
        if (match.Match.Stake == 0)
            return;
        if (match.IsFinished)
            call.Statistics.Raise(match.Id, "Daily", match.Player.Score, match.Rated);
        if (match is { League: { } league, Won: > 0 })
            foreach (string rating in LeagueDefinition.All[league].Leaderboards)
                call.Statistics.Add(match.Id, rating, (long)(match.Won * match.Share), match.Rated);
    }
}
