namespace Mercavia.Services;

/// <summary>Prizes for whoever comes back, one a day, round and round. Days begin at midnight UTC; a missed one loses nothing.</summary>
static class DailyBonus
{
    static IReadOnlyList<IReadOnlyDictionary<string, int>> Track => Content.Get<List<Dictionary<string, int>>>("DailyBonus");

    [CloudFunction("getDailyReward")]
    static DailyReward Get(BackendCall call)
    {
        var taken = Read(call);
        return new(IsDue(call, taken) ? Track : [], taken.Count % Track.Count + 1);
    }

    [CloudFunction("receiveDailyRewards")]
    static void Receive(BackendCall call)
    {
        var taken = Read(call);
        if (!IsDue(call, taken))
            throw new FunctionException("Today's bonus has been taken");
        call.Data.WriteState(call.PlayerId, "DailyBonus", new Taken(call.Now, taken.Count + 1));
        call.Grant(Track[taken.Count % Track.Count], "daily bonus");
    }

    static bool IsDue(BackendCall call, Taken taken) => taken.Last.Date < call.Now.Date;

    static Taken Read(BackendCall call) =>
        call.Data.ReadState<Taken>(call.PlayerId, "DailyBonus")
        // On his first day a player has his welcome.
        ?? new(call.Database.First<DateTime>($"select created from account where id = {call.PlayerId}"), 0);

    sealed record Taken(DateTime Last, int Count);
}

/// <param name="Progression">What each day brings: amounts by currency or item. Empty when there is nothing to take today.</param>
/// <param name="Day">The one to be taken next, from 1.</param>
[JsonCamelCase]
public sealed record DailyReward(IReadOnlyList<IReadOnlyDictionary<string, int>> Progression, int Day);
