using System.Security.Cryptography;
using System.Text;

namespace Mercavia.Services;

/// <summary>The residents as rivals, who fill a leaderboard while there are few people. What they win in matches has nothing to do with it.</summary>
/// <param name="Count">The table has so many places with them.</param>
/// <param name="Shape">The best ends with the whole of <paramref name="Best"/>, place p with (1 - p/Count) to this power of it.</param>
/// <param name="Best">By statistic. Leagues share one, which counts in their stakes.</param>
sealed record Rivals(int Count, double Shape, IReadOnlyDictionary<string, int> Best)
{
    const string League = "league";

    /// <summary>
    /// What all of them have at present in a version of a statistic, best first: it grows evenly until that ends. Nobody where none are planned.
    /// </summary>
    public IEnumerable<LeaderboardEntry> Find(BackendCall call, string statistic, int version)
    {
        var (best, unit) = FindBest(statistic);
        if (best == 0 || FindTimes(call, statistic, version) is not var (start, end))
            return [];
        double grown = Math.Clamp((call.Now - start) / (end - start), 0, 1);
        return Residents
            .All.Take(Count)
            // Each time they come in another order, the same on every server.
            .OrderBy(resident => BitConverter.ToInt64(SHA256.HashData(Encoding.UTF8.GetBytes($"{statistic} {version} {resident.Id}"))))
            .Select(
                (resident, place) =>
                    new LeaderboardEntry(
                        place,
                        (int)Math.Ceiling(best * Math.Pow(1 - (double)place / Count, Shape) * grown) * unit,
                        resident.Profile
                    )
            );
    }

    (int Best, int Unit) FindBest(string statistic) =>
        Best.TryGetValue(statistic, out int best) ? (best, 1)
        : LeagueDefinition.All.Values.FirstOrDefault(league => league.Leaderboards.Contains(statistic)) is { } league
            ? (Best[League], league.Bet)
        : (0, 0);

    static (DateTime Start, DateTime End)? FindTimes(BackendCall call, string statistic, int version)
    {
        if (call.Statistics.EndOf(statistic, version - 1) is not { } start || call.Statistics.EndOf(statistic, version) is not { } end)
            return null;
        // Cups can't be won on all days of a week.
        return statistic == Tournaments.Points && new TournamentWeek(call.Calendar, start) is var week
            ? (week.Start, week.End)
            : (start, end);
    }
}
