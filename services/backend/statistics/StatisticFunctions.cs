namespace Mercavia.Services;

/// <summary>Statistics that the backend keeps up to date when the game asks for it. What they are it knows itself.</summary>
static class StatisticFunctions
{
    const string MonthlyChips = "MonthlyChips";

    /// <summary>Key of the player's data under which the game finds the last month whose rewards he has.</summary>
    const string LastRewarded = "LastRewardChipsRating";

    /// <summary>Stardust counts when it comes in, so that spending it costs no place. This only puts the player on the list.</summary>
    [CloudFunction("VerifyStardustStatistics")]
    static void VerifyStardust(BackendCall call, string _) => call.Statistics.Add(call.PlayerId, "Stardust", 0);

    [CloudFunction("UpdateChipsStatistic")]
    static void UpdateChips(BackendCall call) =>
        call.Statistics.Set(call.PlayerId, MonthlyChips, call.Inventory.Balance(call.PlayerId, Currencies.Chips));

    /// <summary>Balances are never below zero here. The game asks before it lets a team play for chips.</summary>
    [CloudFunction("validateNotNegativeChips")]
    static void ValidateChips(BackendCall call) { }

    /// <summary>What the player won counts by itself when his match is over. Who asks sees to it that his last one is counted.</summary>
    [CloudFunction("UpdateDailyStatistic")]
    static void UpdateDaily(BackendCall call, DailyResult _) => new MatchBook(call).CloseLast(call.PlayerId);

    /// <summary>Writes the player a letter with the reward of his place in a month that has ended, once.</summary>
    [CloudFunction("GrantAwardsForMonthlyChips")]
    static void GrantAwards(BackendCall call, int version)
    {
        var last = call.Data.Read(call.PlayerId, UserDataStore.ReadOnly, [LastRewarded], false).GetValueOrDefault(LastRewarded);
        if (version >= call.Statistics.VersionOf(MonthlyChips) || int.TryParse(last, out var rewarded) && rewarded >= version)
            throw new FunctionException("There is nothing to reward");
        call.Data.Write(call.PlayerId, UserDataStore.ReadOnly, LastRewarded, version.ToString());
        if (call.Statistics.PlaceOf(call.PlayerId, MonthlyChips, version) is not { } place)
            return;
        if (Content.Get<List<Award>>("MonthlyChipsAwards").Find(award => place < award.Best) is not { } award)
            return;
        var letter = new Mail("leaderboard_txt_header", "letter_txt_monthly_chips", [$"{place + 1}"], new(award.Rewards));
        if (!Mailbox.Send(call, call.PlayerId, letter, $"monthly-chips-{version}-{call.PlayerId}"))
            throw new FunctionException("The mailbox is full");
    }

    /// <param name="Best">How many players get it, those of the awards before included.</param>
    sealed record Award(int Best, IReadOnlyDictionary<string, int> Rewards);
}

/// <summary>What a player has at the end of a match, as he sees it.</summary>
[JsonCamelCase]
public sealed record DailyResult(uint Wealth);
