namespace Mercavia.Services;

/// <summary>
/// Reads the hundred best at something, and where the signed-in player stands. What no list of the game shows, such as the gold that he has spent, is told
/// to himself alone.
/// </summary>
/// <param name="Version">Null for the present one, which begins anew with its day, week or month; the one before has a number less.</param>
public sealed record GetLeaderboard(string Statistic, int? Version = null) : BackendRequest<LeaderboardPage>
{
    const int Count = 100;

    /// <summary>People win prizes by it, or it stands on everybody's card.</summary>
    bool IsPublic => Statistic == MatchTally.Statistic || Contest.All.Any(contest => contest.Statistic == Statistic);

    internal override LeaderboardPage Answer(BackendCall call)
    {
        int current = call.Statistics.VersionOf(Statistic),
            version = Version ?? current;
        if (version < 0 || version > current)
            throw new BackendException(BackendErrorCode.InvalidRequest, "That time hasn't come yet.");
        var board = new Leaderboard(call, Statistic, version);
        var best = IsPublic ? board.Read(Count) : [];
        return new(
            Statistic,
            version,
            call.Statistics.EndOf(Statistic, version),
            best,
            best.Find(entry => entry.Player.PlayerId == call.PlayerId) ?? board.Find(call.PlayerId)
        );
    }
}

/// <summary>The top of a leaderboard.</summary>
/// <param name="Ends">When it begins anew, in UTC; null for never.</param>
/// <param name="Own">The signed-in player, wherever he stands; null for who has nothing there.</param>
public sealed record LeaderboardPage(
    string Statistic,
    int Version,
    DateTime? Ends,
    IReadOnlyList<LeaderboardEntry> Entries,
    LeaderboardEntry? Own
)
{
    /// <summary>So many places are counted. Whoever is behind them is told this one, counted from 0: nobody counts a hundred thousand for him.</summary>
    public const int Horizon = 1000;
}

/// <summary>One player of a leaderboard.</summary>
/// <param name="Place">0 for the best.</param>
public sealed record LeaderboardEntry(int Place, int Value, Profile Player);

/// <summary>Reads in which versions of a statistic the signed-in player has a value.</summary>
public sealed record GetStatisticVersions(string Statistic) : BackendRequest<List<StatisticVersion>>
{
    internal override List<StatisticVersion> Answer(BackendCall call) =>
        [
            .. call
                .Statistics.Versions(call.PlayerId, Statistic)
                .Select(version => new StatisticVersion(version, call.Statistics.EndOf(Statistic, version))),
        ];
}

/// <summary>A time in which a statistic was counted from its beginning.</summary>
/// <param name="Ends">In UTC; null for never.</param>
public sealed record StatisticVersion(int Version, DateTime? Ends);
