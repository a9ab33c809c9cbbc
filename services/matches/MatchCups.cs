namespace Mercavia.Services;

/// <summary>Gives cups for matches, by place. They lead through the investor pass.</summary>
static class MatchCups
{
    const string Key = "PrivateMatches";

    [AfterMatch]
    static void Give(BackendCall call, PlayedMatch match)
    {
        var cups = Content.Get<Cups>("Cups");
        if (!match.IsFinished || match.Result.Players.Count < 2)
            return;
        var places =
            match.Result.Settings?.ModeTwoWithTwo == true ? cups.Teams
            : match.Result.Players.Count == 2 ? cups.Two
            : cups.Four;
        if (match.Match.Stake > 0)
            call.Statistics.Add(match.Id, "BattlePassPoints", places[match.Place], match.Began);
        else if (CountPrivate(call, match) <= cups.PrivateADay)
            call.Statistics.Add(match.Id, "BattlePassPoints", (int)(places[match.Place] * cups.PrivateShare), match.Began);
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
