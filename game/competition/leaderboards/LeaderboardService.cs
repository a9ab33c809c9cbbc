using Mercavia.Services;

namespace Mercavia;

/// <inheritdoc cref="ILeaderboardService"/>
public sealed class LeaderboardService(IContext context) : Entity(context), ILeaderboardService
{
    public event EventHandler<ILeaderboard>? Success;

    public event EventHandler<(string StatisticName, string Error)>? Fail;

    public event EventHandler<(string StatisticName, int Version)>? LeaderboardCurrentVersionLoaded;

    BackendClient Client => Context.Get<BackendClient>()!;

    public async void GetLeaderboard(string statisticName, int maxEntries, bool includePlayer, int version)
    {
        int? wanted = version == 0 ? null : version;
        var best = await Client.Send(new GetLeaderboard(statisticName, maxEntries, wanted));
        if (!best.IsSuccess)
        {
            Refuse(statisticName, best.Error);
            return;
        }
        var user = best.Value.Entries.FirstOrDefault(IsUser);
        if (user == null && includePlayer)
        {
            var around = await Client.Send(new GetLeaderboard(statisticName, 1, wanted, AroundMe: true));
            if (!around.IsSuccess)
            {
                Refuse(statisticName, around.Error);
                return;
            }
            user = around.Value.Entries.FirstOrDefault(IsUser);
        }
        Success?.Invoke(this, new Leaderboard(best.Value, user, ProfanityFilter));
    }

    public async void GetLeaderboardCurrentVersion(string statisticName)
    {
        var page = await Client.Send(new GetLeaderboard(statisticName, 1));
        if (page.IsSuccess)
            LeaderboardCurrentVersionLoaded?.Invoke(this, (statisticName, page.Value.Version));
        else
            Refuse(statisticName, page.Error);
    }

    public async void CheckStatisticCertainVersion(string statisticName, uint version, Action onSuccess, Action onFailure)
    {
        var versions = await Client.Send(new GetStatisticVersions(statisticName));
        if (!versions.IsSuccess)
            Log.Error($"The versions of {statisticName} can't be read: {versions.Error}");
        if (versions.Value?.Find(found => found.Version == version) is { } own && !(own.Ends > TimeProvider.GetTime()))
            onSuccess();
        else
            onFailure();
    }

    bool IsUser(LeaderboardEntry entry) => entry.Player.PlayerId == UserInfo.MasterId;

    void Refuse(string statisticName, BackendError error)
    {
        Log.Error($"The leaderboard of {statisticName} can't be read: {error}");
        Fail?.Invoke(this, (statisticName, error.Message));
    }

    sealed class Leaderboard(LeaderboardPage page, LeaderboardEntry? user, IProfanityFilter filter) : ILeaderboard
    {
        public string StatisticName => page.Statistic;

        public IReadOnlyList<ILeaderboardEntry> EntriesArray { get; } = [.. page.Entries.Select(entry => new Entry(entry, filter))];

        public ILeaderboardEntry? User { get; } = user == null ? null : new Entry(user, filter);

        public DateTime? ResetTime => page.Ends;

        public int Version => page.Version;
    }

    sealed class Entry(LeaderboardEntry entry, IProfanityFilter filter) : ILeaderboardEntry
    {
        public string PlayerId => entry.Player.PlayerId;

        public string? DisplayName { get; } = entry.Player.DisplayName is { } name ? filter.CheckAndReplace(name) : null;

        public string? AvatarUrl => entry.Player.AvatarUrl;

        public int StatValue => entry.Value;

        public int Position => entry.Place;
    }
}
