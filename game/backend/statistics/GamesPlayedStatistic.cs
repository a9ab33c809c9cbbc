namespace Mercavia;

/// <summary>How many matches the player has played this month.</summary>
public interface IGamesPlayedStatistic
{
    event EventHandler<int> Updated;

    int Count { get; }

    /// <summary>Another match has been played.</summary>
    void Increase();
}

/// <inheritdoc cref="IGamesPlayedStatistic"/>
public sealed class GamesPlayedStatistic : Entity, IGamesPlayedStatistic
{
    public GamesPlayedStatistic(IContext context)
        : base(context)
    {
        LeaderboardService.Success += (_, leaderboard) =>
        {
            if (leaderboard.StatisticName == MercaviaStatistics.MonthlyGamesPlayed)
                Count = leaderboard.User.StatValue;
        };
        GameService.ExecuteAfterEachLogin(() =>
        {
            // They may have been another player's.
            Count = 0;
            Request();
        });
    }

    public event EventHandler<int>? Updated;

    public int Count
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            Updated?.Invoke(this, value);
        }
    }

    // The backend has counted the match when it took the stakes.
    public void Increase()
    {
        LeaderboardService.Forget();
        Request();
    }

    void Request() => LeaderboardService.GetLeaderboard(MercaviaStatistics.MonthlyGamesPlayed, 1, true, 0);
}
