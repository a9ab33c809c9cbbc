namespace Mercavia.Services;

/// <summary>The chips rating: who has most in his purse at the end of the month. It takes a few matches to be on it.</summary>
static class MonthlyChips
{
    public const string Statistic = "MonthlyChips";

    /// <summary>Counts the month's matches with a price.</summary>
    const string Games = "MonthlyGamesPlayed";

    const int GamesToBeRated = 5;

    /// <summary>Key of the player's data under which the game finds the last month that is settled with him.</summary>
    const string LastRewarded = "LastRewardChipsRating";

    /// <summary>A match begins, and the player's stake was just taken.</summary>
    public static void Begin(BackendCall call, string player)
    {
        call.Statistics.Add(player, Games, 1);
        if (call.Statistics.Get(player, Games) >= GamesToBeRated)
            call.Statistics.Set(player, Statistic, call.Inventory.Balance(player, Currencies.Chips));
    }

    /// <summary>A purse has changed: whoever is on the list stands there with what is in it.</summary>
    public static void Follow(BackendCall call, string player, long chips) => call.Statistics.Update(player, Statistic, chips);

    /// <summary>The month has ended with a stake on the table: what comes back from there was his then.</summary>
    [AfterMatch]
    static void Complete(BackendCall call, PlayedMatch match)
    {
        int month = call.Statistics.VersionOf(Statistic, match.Rated);
        if (month < call.Statistics.VersionOf(Statistic) && call.Statistics.Get(match.Id, Games, month) >= GamesToBeRated)
            call.Statistics.Add(match.Id, Statistic, match.Won + match.Match.Stake, match.Rated);
    }

    /// <summary>There is nothing to update: the list follows the purses by itself.</summary>
    [CloudFunction("UpdateChipsStatistic")]
    static void Update(BackendCall call) { }

    /// <summary>The prize comes by letter, to everybody by himself. A game that knows of a month which has ended asks for it, once.</summary>
    [CloudFunction("GrantAwardsForMonthlyChips")]
    static void GrantAwards(BackendCall call, int version)
    {
        var last = call.Data.Read(call.PlayerId, UserDataStore.ReadOnly, [LastRewarded], false).GetValueOrDefault(LastRewarded);
        if (version >= call.Statistics.VersionOf(Statistic) || int.TryParse(last, out var rewarded) && rewarded >= version)
            throw new FunctionException("There is nothing to reward");
        call.Data.Write(call.PlayerId, UserDataStore.ReadOnly, LastRewarded, version.ToString());
    }
}
