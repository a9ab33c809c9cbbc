namespace Mercavia.Services;

/// <summary>Reads who is best at something.</summary>
/// <param name="Count">Players to name.</param>
/// <param name="Version">Null for the present one.</param>
/// <param name="AroundMe">Names those round the signed-in player in place of the best; nobody when he has no value there.</param>
public sealed record GetLeaderboard(string Statistic, int Count, int? Version = null, bool AroundMe = false)
    : BackendRequest<LeaderboardPage>
{
    const int MaxCount = 100;

    internal override LeaderboardPage Answer(BackendCall call)
    {
        var version = Version ?? call.Statistics.VersionOf(Statistic);
        var count = Math.Clamp(Count, 1, MaxCount);
        var place = AroundMe ? call.Statistics.PlaceOf(call.PlayerId, Statistic, version) : 0;
        _ = call.PlayerId;
        return new(
            Statistic,
            version,
            call.Statistics.EndOf(Statistic, version),
            place == null ? [] : call.Statistics.Best(Statistic, version, AroundMe ? Math.Max(0, place.Value - count / 2) : 0, count)
        );
    }
}

/// <summary>A part of a leaderboard.</summary>
/// <param name="Ends">When it begins anew, in UTC; null for never.</param>
public sealed record LeaderboardPage(string Statistic, int Version, DateTime? Ends, IReadOnlyList<LeaderboardEntry> Entries);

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
