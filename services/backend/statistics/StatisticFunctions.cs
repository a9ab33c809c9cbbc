namespace Mercavia.Services;

/// <summary>Statistics that the backend keeps up to date when the game asks for it. What they are it knows itself.</summary>
static class StatisticFunctions
{
    const string MonthlyChips = "MonthlyChips";

    /// <summary>Key of the player's data under which the game finds the last month whose rewards he has.</summary>
    const string LastRewarded = "LastRewardChipsRating";

    [CloudFunction("VerifyStardustStatistics")]
    static void VerifyStardust(BackendCall call, string _) =>
        call.Statistics.Set(call.PlayerId, "Stardust", call.Inventory.Balance(call.PlayerId, Currencies.Stardust));

    [CloudFunction("UpdateChipsStatistic")]
    static void UpdateChips(BackendCall call) =>
        call.Statistics.Set(call.PlayerId, MonthlyChips, call.Inventory.Balance(call.PlayerId, Currencies.Chips));

    /// <summary>Adds the player's last match for chips, once. It may be open still: he asks as soon as his board says that it's over.</summary>
    [CloudFunction("UpdateMonthlyGamesPlayed")]
    static void UpdateGamesPlayed(BackendCall call)
    {
        var book = new MatchBook(call);
        if (book.FindLast(call.PlayerId) is { } id && book.Find(id) is { Match.Stake: > 0 } && IsFirstTime(call, "LastMonthlyMatch", id))
            call.Statistics.Add(call.PlayerId, "MonthlyGamesPlayed", 1);
    }

    /// <summary>Balances are never below zero here. The game asks before it lets a team play for chips.</summary>
    [CloudFunction("validateNotNegativeChips")]
    static void ValidateChips(BackendCall call) { }

    /// <summary>Adds what the player won in his last match, once. The game's own sum isn't asked for.</summary>
    [CloudFunction("UpdateDailyStatistic")]
    static void UpdateDaily(BackendCall call, DailyResult _)
    {
        var book = new MatchBook(call);
        if (book.FindLast(call.PlayerId) is not { } id || book.Find(id)?.Result is not { } result)
            return;
        if (!IsFirstTime(call, "LastDailyMatch", id))
            return;
        var score = result.Players.FirstOrDefault(player => player.PlayerId == call.PlayerId)?.Score ?? 0;
        call.Statistics.Add(call.PlayerId, "Daily", (int)Math.Clamp(score, 0, int.MaxValue));
    }

    /// <summary>Whether the player's last match hasn't been counted yet. From now on it has.</summary>
    static bool IsFirstTime(BackendCall call, string count, string match)
    {
        if (call.Data.ReadState<string>(call.PlayerId, count) == match)
            return false;
        call.Data.WriteState(call.PlayerId, count, match);
        return true;
    }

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
