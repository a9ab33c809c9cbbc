using Mercavia.Services;

namespace Mercavia;

/// <summary>Who is best at something.</summary>
public interface ILeaderboard
{
    /// <summary>The hundred best, in their order.</summary>
    IReadOnlyList<ILeaderboardEntry> EntriesArray { get; }

    /// <summary>The signed-in player's own, also when he is on no place yet.</summary>
    ILeaderboardEntry User { get; }

    /// <summary>When it begins anew, in UTC; null for never.</summary>
    DateTime? ResetTime { get; }

    string StatisticName { get; }

    /// <summary>The day, week or month that it is of.</summary>
    int Version { get; }
}

/// <summary>One player of a leaderboard.</summary>
public interface ILeaderboardEntry
{
    string PlayerId { get; }

    string? DisplayName { get; }

    string? AvatarUrl { get; }

    int StatValue { get; }

    /// <summary>0 for the best, <see cref="LeaderboardData.NoPosition"/> for who has nothing there.</summary>
    int Position { get; }
}

/// <summary>Reads leaderboards. Its events tell everybody who listens, whoever asked; whoever wants only his own answer takes <see cref="Read"/>.</summary>
public interface ILeaderboardService
{
    event EventHandler<(string StatisticName, string Error)> Fail;

    event EventHandler<ILeaderboard> Success;

    event EventHandler<(string StatisticName, IReadOnlyList<LeaderboardAward> Awards)> LeaderboardAwardsLoaded;

    event EventHandler<(string StatisticName, int Version)> LeaderboardCurrentVersionLoaded;

    event EventHandler<(string StatisticName, DateTime? ResetTime)> LeaderboardResetTimeLoaded;

    /// <summary>One of the callbacks runs, at once when the answer is still known from a moment ago.</summary>
    /// <param name="version">0 for the present one.</param>
    void Read(string statisticName, int version, Action<ILeaderboard> onSuccess, Action<string> onFailure);

    /// <summary>The same, answered by <see cref="Success"/> or <see cref="Fail"/>. There are always the hundred best and the player's own entry.</summary>
    void GetLeaderboard(string statisticName, int maxEntries, bool includePlayer, int version);

    /// <summary>What places of a rating bring when it begins anew. None when that can't be told.</summary>
    void ReadAwards(string statisticName, Action<IReadOnlyList<LeaderboardAward>> then);

    /// <summary>The same, answered by <see cref="LeaderboardAwardsLoaded"/> when there are any.</summary>
    void GetLeaderboardAwards(string statisticName);

    void GetLeaderboardResetTime(string statisticName);

    void GetLeaderboardCurrentVersion(string statisticName);

    /// <summary>Whether the player has a value in a version that is over. One of the callbacks runs, once.</summary>
    void CheckStatisticCertainVersion(string statisticName, uint version, Action? onSuccess, Action? onFailure);

    /// <summary>What was read before may have changed.</summary>
    void Forget();
}
