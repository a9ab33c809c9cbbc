namespace Mercavia;

/// <summary>Who is best at something.</summary>
public interface ILeaderboard
{
    string StatisticName { get; }

    IReadOnlyList<ILeaderboardEntry> EntriesArray { get; }

    /// <summary>The signed-in player's own; null when he has none.</summary>
    ILeaderboardEntry? User { get; }

    /// <summary>When it begins anew, in UTC; null for never.</summary>
    DateTime? ResetTime { get; }

    int Version { get; }
}

/// <summary>One player of a leaderboard.</summary>
public interface ILeaderboardEntry
{
    string PlayerId { get; }

    string? DisplayName { get; }

    string? AvatarUrl { get; }

    int StatValue { get; }

    /// <summary>0 for the best.</summary>
    int Position { get; }
}

/// <summary>Loads leaderboards for everybody who listens, whoever asked.</summary>
public interface ILeaderboardService
{
    event EventHandler<ILeaderboard> Success;

    event EventHandler<(string StatisticName, string Error)> Fail;

    event EventHandler<(string StatisticName, int Version)> LeaderboardCurrentVersionLoaded;

    /// <param name="version">0 for the present one.</param>
    void GetLeaderboard(string statisticName, int maxEntries, bool includePlayer, int version);

    void GetLeaderboardCurrentVersion(string statisticName);

    /// <summary>Whether the player has a value in a version that is over. One of the callbacks runs, once.</summary>
    void CheckStatisticCertainVersion(string statisticName, uint version, Action onSuccess, Action onFailure);
}
