namespace Mercavia.Services;

/// <summary>
/// What each player has done in his matches, as the referee counted it: the only thing by which tasks and quests are done. A deed belongs to the
/// day on which its match began.
/// </summary>
static class DeedBook
{
    const string Key = "Deeds";

    /// <summary>Matches that began yesterday may end today, and their prizes come after that.</summary>
    const int DaysKept = 3;

    /// <summary>Sums by task.</summary>
    /// <param name="league">Null for all matches of the day.</param>
    public static IReadOnlyDictionary<string, long> Read(BackendCall call, string player, int day, string? league = null) =>
        ReadAll(call, player).GetValueOrDefault(Name(day, league)) ?? [];

    [AfterMatch]
    static void Add(BackendCall call, PlayedMatch match)
    {
        if (match.Player.Deeds is not { Count: > 0 } deeds || !BoosterDebts.CanPay(call, match.Id))
            return;
        int day = call.Calendar.Find(Period.Day, match.Began);
        var all = ReadAll(call, match.Id)
            .Where(sums => int.Parse(sums.Key.Split(' ')[0]) is var each && each > call.Today() - DaysKept && each <= call.Today() + 1)
            .ToDictionary();
        Sum(all, Name(day, null), deeds);
        if (match.League is { } league)
            Sum(all, Name(day, league), deeds);
        call.Data.WriteState(match.Id, Key, all);
    }

    static void Sum(Dictionary<string, Dictionary<string, long>> all, string name, IReadOnlyDictionary<string, long> deeds)
    {
        if (!all.TryGetValue(name, out var sums))
            all[name] = sums = [];
        foreach (var (task, value) in deeds)
            sums[task] = sums.GetValueOrDefault(task) + value;
    }

    static Dictionary<string, Dictionary<string, long>> ReadAll(BackendCall call, string player) =>
        call.Data.ReadState<Dictionary<string, Dictionary<string, long>>>(player, Key) ?? [];

    static string Name(int day, string? league) => league == null ? $"{day}" : $"{day} {league}";
}
