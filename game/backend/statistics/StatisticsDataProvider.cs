/*
 * Asks the shared LeaderboardService for one statistic and passes its answers on through
 * DataUpdated. Answers are told apart by statistic name alone, so one that somebody else requested
 * also renews the stored answer and raises the event. A request made while the stored answer is
 * fresh is answered from it, before the call returns.
 */
namespace Mercavia;

/// <summary>The leaderboards of one statistic.</summary>
public interface IStatisticsDataProvider
{
    event EventHandler<ILeaderboard> DataUpdated;

    void RequestUpdatedData(int maxCount);
}

/// <inheritdoc cref="IStatisticsDataProvider"/>
public sealed class StatisticsDataProvider : Entity, IStatisticsDataProvider
{
    readonly string _statisticName;
    readonly TimeSpan _cacheStorageTime;
    ILeaderboard? _cached;
    double _lastUpdateTime;

    /// <param name="cacheStorageTimeInSeconds">For how long an answer will do; 0 to ask each time.</param>
    public StatisticsDataProvider(IContext context, string statisticName, uint cacheStorageTimeInSeconds)
        : base(context)
    {
        _statisticName = statisticName;
        _cacheStorageTime = TimeSpan.FromSeconds(cacheStorageTimeInSeconds);
        LeaderboardService.Success += (_, leaderboard) =>
        {
            if (leaderboard.StatisticName != _statisticName)
                return;
            _cached = leaderboard;
            _lastUpdateTime = World.Clock.Time;
            DataUpdated?.Invoke(this, leaderboard);
        };
    }

    public event EventHandler<ILeaderboard>? DataUpdated;

    public void RequestUpdatedData(int maxCount)
    {
        // With 60 seconds, an answer stored at 100 serves until just before 160. With 0 the
        // difference is never smaller, so LeaderboardService is asked each time.
        if (_cached != null && World.Clock.Time - _lastUpdateTime < _cacheStorageTime.TotalSeconds)
            DataUpdated?.Invoke(this, _cached);
        else
            LeaderboardService.GetLeaderboard(_statisticName, maxCount, true, 0);
    }
}
