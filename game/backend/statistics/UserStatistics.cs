/*
 * Keeps one live number for each statistic that the backend names, and three numbers stored under
 * the player's data. After each login the numbers fall back to their defaults, a cloud script
 * runs, and then the names are requested. Their arrival leads to Take, which creates a provider
 * and a number for each new name and asks for its leaderboard. The answer travels back from
 * LeaderboardService through the provider's DataUpdated into the number, which raises its own
 * Changed.
 */
namespace Mercavia;

/// <summary>The player's statistics, each a number that changes by itself.</summary>
public interface IUserStatistics
{
    /// <summary>One of the numbers that the player's data keeps was replaced.</summary>
    event EventHandler Changed;

    /// <summary>Null until the backend has told that the player has it.</summary>
    ISecuredVar? GetStatistics(string name);

    /// <summary>Asks the backend anew.</summary>
    void UpdateStatistics();
}

/// <inheritdoc cref="IUserStatistics"/>
public sealed class UserStatistics : Entity, IUserStatistics
{
    /// <summary>A player has a dozen or two, and each is a question of its own.</summary>
    const int MostNames = 50;

    /// <summary>
    /// Has the same keys as the dictionary below, since Take fills both together. Entries stay for
    /// the life of this object, so whoever holds a number from GetStatistics goes on hearing its
    /// changes, even after another login.
    /// </summary>
    readonly Dictionary<string, StatisticsDataProvider> _statisticsDataProviders = [];
    readonly Dictionary<string, SecuredVarAsStatisticData> _statistics = [];

    public UserStatistics(IContext context)
        : base(context)
    {
        GamesPlayed = new SecuredValueAsPlayerData(Context, 0, "gamesPlayed", true, false);
        GamesEnded = new SecuredValueAsPlayerData(Context, 0, "gamesEnded", true, false);
        ChipsMaximumEver = new SecuredValueAsPlayerData(Context, 5000, "chipsMaximumEver", true, false);
        GameService.RecievePlayerStatistic += (_, names) => Take(names);
        GameService.ExecuteAfterEachLogin(() =>
        {
            // Resets before anything is requested, so that the previous player's values aren't
            // shown while the answers are on their way.
            foreach (var statistic in _statistics.Values)
                statistic.Forget();
            // The names are requested only once the script has ended, and also when it failed:
            // otherwise a failure would leave the numbers at their defaults.
            GameService.ExecuteCloudScript(
                CloudScripts.VerifyStardustStatistics.WithPayload(UserInfo.MasterId).MakeSeveralAttempts().OnAnyResult(UpdateStatistics)
            );
        });
    }

    public event EventHandler? Changed;

    public SecuredValueAsPlayerData GamesPlayed
    {
        get;
        set => Replace(ref field, value);
    }

    public SecuredValueAsPlayerData GamesEnded
    {
        get;
        set => Replace(ref field, value);
    }

    public SecuredValueAsPlayerData ChipsMaximumEver
    {
        get;
        set => Replace(ref field, value);
    }

    public ISecuredVar? GetStatistics(string name) => _statistics.GetValueOrDefault(name);

    public void UpdateStatistics()
    {
        LeaderboardService.Forget();
        GameService.RequestPlayerStatistics();
    }

    void Take(string[] names)
    {
        // Repeated names are dropped before the limit applies: of 60 different names the first 50
        // are requested, and the other 10 are passed over.
        foreach (string name in names.Distinct().Take(MostNames))
        {
            if (!_statisticsDataProviders.TryGetValue(name, out var provider))
            {
                _statisticsDataProviders[name] = provider = new StatisticsDataProvider(Context, name, 0);
                // Subscribes to the provider before the request below, so the number can't miss
                // the answer. It starts at 0 and is available from GetStatistics at once.
                _statistics[name] = new SecuredVarAsStatisticData(provider, 0);
            }
            // One entry is enough, because the number reads only the player's own value from the
            // leaderboard.
            provider.RequestUpdatedData(1);
        }
    }

    void Replace(ref SecuredValueAsPlayerData field, SecuredValueAsPlayerData value)
    {
        // Compares references: another object with the same name counts as a replacement. Set on
        // one of these objects doesn't pass through here, so it doesn't raise Changed.
        if (field == value)
            return;
        field = value;
        Changed?.Invoke(this, EventArgs.Empty);
    }
}

/// <summary>The player's own value of a statistic.</summary>
public sealed class SecuredVarAsStatisticData : ISecuredVar
{
    readonly int _defaultValue;

    public SecuredVarAsStatisticData(IStatisticsDataProvider statisticsDataProvider, int defaultValue)
    {
        Value = _defaultValue = defaultValue;
        statisticsDataProvider.DataUpdated += (_, leaderboard) => Set(leaderboard.User.StatValue);
    }

    public event EventHandler? Changed;

    public int Value { get; private set; }

    /// <summary>It was another player's.</summary>
    public void Forget() => Set(_defaultValue);

    void Set(int value)
    {
        // Raised for each answer and each Forget, even when the value is the same as before.
        Value = value;
        Changed?.Invoke(this, EventArgs.Empty);
    }
}
