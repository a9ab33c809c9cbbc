namespace Mercavia.Services;

/// <summary>Prizes for whoever comes back, one a day, round and round. A missed day loses nothing.</summary>
static class DailyBonus
{
    static IReadOnlyList<IReadOnlyList<Reward>> Track => Content.Get<DailyReward>("DailyReward").Progression;

    [CloudFunction("getDailyReward")]
    static DailyReward Get(BackendCall call)
    {
        var taken = Read(call);
        return new(IsDue(call, taken) ? Track : [], $"{taken.Count % Track.Count + 1}");
    }

    /// <summary>Everybody gets them once, whatever he asks for.</summary>
    [CloudFunction("receiveDailyRewards")]
    static void Receive(BackendCall call, DailyRewardClaim _)
    {
        var taken = Read(call);
        if (!IsDue(call, taken))
            throw new FunctionException("Today's bonus has been taken");
        call.Data.WriteState(call.PlayerId, "DailyBonus", new Taken(call.Now, taken.Count + 1));
        call.Grant(Track[taken.Count % Track.Count], "daily bonus");
    }

    static bool IsDue(BackendCall call, Taken taken) => call.IsNew(Period.Day, taken.Last);

    static Taken Read(BackendCall call) =>
        call.Data.ReadState<Taken>(call.PlayerId, "DailyBonus")
        // On his first day a player has his welcome.
        ?? new(call.Database.First<DateTime>($"select created from account where id = {call.PlayerId}"), 0);

    sealed record Taken(DateTime Last, int Count);
}

/// <param name="Progression">What each day brings. Empty when there is nothing to take today.</param>
/// <param name="DaysCount">The day to be taken next, from 1.</param>
/// <param name="EventRewards">More for those who come at a feast, by its name. There is none.</param>
[JsonCamelCase]
public sealed record DailyReward(
    IReadOnlyList<IReadOnlyList<Reward>> Progression,
    string DaysCount = "",
    IReadOnlyDictionary<string, IReadOnlyList<Reward>>? EventRewards = null
);

[JsonCamelCase]
public sealed record DailyRewardClaim(int Multiplier);
