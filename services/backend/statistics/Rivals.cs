namespace Mercavia.Services;

/// <summary>Made-up players who fill a leaderboard while there are few real ones.</summary>
/// <param name="Count">The table has so many places with them.</param>
/// <param name="Shape">The best ends with the whole of <paramref name="Best"/>, place p with (1 - p/Count) to this power of it.</param>
/// <param name="Best">By statistic. Leagues share one, which counts in their stakes.</param>
sealed record Rivals(int Count, double Shape, IReadOnlyDictionary<string, int> Best);
