/*
 * Gives the exact strings by which statistics are requested and their answers recognised, and maps
 * some of them to their leaderboards. Upper and lower case count: "winCount" and "WinCount" would
 * be two statistics.
 */
namespace Mercavia;

/// <summary>What the backend calls the players' statistics.</summary>
public static class MercaviaStatistics
{
    public const string StarDust = "Stardust";
    public const string TournamentPoints = "tournamentPointsV22";
    public const string MonthlyChips = "MonthlyChips";
    public const string Daily = "Daily";
    public const string WinCount = "winCount";
    /// <summary>
    /// Has no entry in the dictionary below, so a lookup there finds nothing; GamesPlayedStatistic
    /// asks for it by name.
    /// </summary>
    public const string MonthlyGamesPlayed = "MonthlyGamesPlayed";
    public const string BattlePassPoints = "BattlePassPoints";

    /// <summary>Those that have a leaderboard of their own.</summary>
    public static IReadOnlyDictionary<string, Leaderboards> Statistics { get; } =
        new Dictionary<string, Leaderboards>
        {
            [WinCount] = Leaderboards.WinCount,
            [StarDust] = Leaderboards.StarDust,
            [MonthlyChips] = Leaderboards.MonthlyChips,
            [TournamentPoints] = Leaderboards.TournamentPoints,
            [Daily] = Leaderboards.Daily,
        };
}
