using Mercavia.Engine;

namespace Mercavia;

/// <summary>How long leaderboards are.</summary>
public interface ILeaderboardConfig
{
    /// <summary>Rows that stay when a list is folded.</summary>
    int DefaultPlayersCount { get; }

    /// <summary>Rows of a whole list. The backend tells of a hundred at most.</summary>
    int PlayersToRequestCount { get; }

    /// <summary>Players behind this place read only that they are.</summary>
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
