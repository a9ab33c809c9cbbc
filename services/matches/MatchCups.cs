namespace Mercavia.Services;

/// <summary>Gives cups for matches, by place. They lead through the investor pass.</summary>
static class MatchCups
{
    const string Key = "PrivateMatches";

    [AfterMatch]
    static void Give(BackendCall call, PlayedMatch match)
    {
        int cups = Count(call, match);
        if (cups == 0 || !match.Match.HasPrice && CountPrivate(call, match) > Content.Get<Cups>("Cups").PrivateADay)
            return;
        call.Statistics.Add(match.Id, "BattlePassPoints", cups, match.Began);
        if (match.Match.IsTournament)
            call.Statistics.Add(match.Id, Tournaments.Points, cups, match.Rated);
    }

    /// <summary>What a place brings, as long as private matches bring anything that day. A tournament has hours in which cups count double.</summary>
    public static int Count(BackendCall call, PlayedMatch played)
    {
        var (match, result) = (played.Match, played.Result);
        if (!played.IsFinished || result.Players.Count < 2)
            return 0;
        var cups = Content.Get<Cups>("Cups");
        var places =
            result.Settings?.ModeTwoWithTwo == true ? cups.Teams
            : result.Players.Count == 2 ? cups.Two
            : cups.Four;
        double share =
            !match.HasPrice ? cups.PrivateShare
            : match.IsTournament && new TournamentWeek(call.Calendar, played.Began).IsDouble(played.Began) ? 2
            : 1;
        return (int)(places[played.Place] * share);
    }

    /// <summary>The how many-th private match of its day it was for a player.</summary>
    static int CountPrivate(BackendCall call, PlayedMatch match)
    {
        int day = call.Calendar.Find(Period.Day, match.Began);
        var last = call.Data.ReadState<PrivateMatches>(match.Id, Key);
        var now = new PrivateMatches(day, last?.Day == day ? last.Count + 1 : 1);
        call.Data.WriteState(match.Id, Key, now);
        return now.Count;
    }

    sealed record PrivateMatches(int Day, int Count);
}
