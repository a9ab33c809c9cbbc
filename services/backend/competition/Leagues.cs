namespace Mercavia.Services;

/// <summary>The leagues in the present week. They are always the same; what is won in them begins anew.</summary>
public static class Leagues
{
    /// <summary>Key of the title data under which the game finds them, with the dates of the present week.</summary>
    const string TitleKey = "LeaguesCurrentIterations";

    const string Key = "Leagues";

    /// <summary>So often two players can meet in leagues. Who has reached that with somebody reads it while he looks for a rival.</summary>
    public const int MeetingsAWeek = 8;

    /// <summary>A league is known by its stake. Null for one that no league has.</summary>
    /// <param name="stake">In chips.</param>
    public static string? Find(int stake) => LeagueDefinition.All.FirstOrDefault(league => league.Value.Bet == stake).Key;

    /// <summary>The value of a key of the title data as JSON; null when it's another one.</summary>
    internal static string? FindTitle(BackendCall call, string key)
    {
        if (key != TitleKey)
            return null;
        int week = call.Today(Period.Week);
        return BackendJson.Write(
            Read(call, call.Today())
                .ToDictionary(
                    league => league.Key,
                    league =>
                        league.Value with
                        {
                            IterationId = $"week {week}",
                            StartDate = call.Calendar.StartOf(Period.Week, week),
                            EndDate = call.Calendar.StartOf(Period.Week, week + 1),
                        }
                )
        );
    }

    /// <summary>With the prizes of a day.</summary>
    internal static IReadOnlyDictionary<string, LeagueDefinition> Read(BackendCall call, int day) =>
        call.GetContent<Dictionary<string, LeagueDefinition>>(Key, Period.Day, day);
}
