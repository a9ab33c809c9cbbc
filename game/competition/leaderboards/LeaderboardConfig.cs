using Mercavia.Engine;

namespace Mercavia;

/// <summary>How long leaderboards are.</summary>
public interface ILeaderboardConfig
{
    int DefaultPlayersCount { get; }

    int PlayersToRequestCount { get; }

    /// <summary>Players behind this place read no number.</summary>
    int DisplayPlaceThreshold { get; }
}

public sealed class LeaderboardConfig : Asset, ILeaderboardConfig
{
    public int DefaultPlayersCount { get; private set; } = 3;

    public int PlayersToRequestCount { get; private set; } = 100;

    public int DisplayPlaceThreshold { get; private set; } = 100;

    /// <summary>The chips from which on a player belongs to each league, from the lowest.</summary>
    public List<int> LeagueChipsReq { get; private set; } = [0, 10_000, 30_000, 100_000, 1_000_000, 10_000_000, 100_000_000];
}
