namespace Mercavia.Services;

/// <summary>Gives cups for matches, by place. They lead through the investor pass.</summary>
static class MatchCups
{
    [AfterMatch]
    static void Give(BackendCall call, PlayedMatch match)
    {
        // Rivals who run away take nothing from who stays.
        if (match.Result.WinType == null)
            return;
        int cups = Count(call, match);
        if (match.Match.IsTournament)
            call.Statistics.Add(match.Id, Tournaments.Points, cups, match.Rated);
        // Who lets his other accounts win uses up his hour, too. A private match that came to nothing can be played again.
        if (cups == 0 && !match.Match.HasPrice || !IsAmongFirst(call, match) || cups == 0)
            return;
        call.Statistics.Add(match.Id, "BattlePassPoints", cups, match.Began);
    }

    /// <summary>What a place brings, as long as matches still bring any. A tournament has hours in which cups count double.</summary>
    public static int Count(BackendCall call, PlayedMatch played)
    {
        var (match, result) = (played.Match, played.Result);
        if (!played.IsFinished || result.Players.Count < 2 || !BoosterDebts.CanPay(call, played.Id))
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

    /// <summary>Only so many matches an hour bring a player cups, and so many private ones a day, however fast others give in to him.</summary>
    static bool IsAmongFirst(BackendCall call, PlayedMatch match)
    {
        var cups = Content.Get<Cups>("Cups");
        var (key, time, most) = match.Match.HasPrice
            ? ("MatchesThisHour", (int)(match.Began.Ticks / TimeSpan.TicksPerHour), cups.AnHour)
            : ("PrivateMatches", call.Calendar.Find(Period.Day, match.Began), cups.PrivateADay);
        var last = call.Data.ReadState<Matches>(match.Id, key);
        // A long match may have begun in the hour before the last one.
        var now = last != null && last.Day - time is 0 or 1 ? last with { Count = last.Count + 1 } : new Matches(time, 1);
        call.Data.WriteState(match.Id, key, now);
        return now.Count <= most;
    }

    /// <param name="Day">Its number, or that of the hour.</param>
    sealed record Matches(int Day, int Count);
}
