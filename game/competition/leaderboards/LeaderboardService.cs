/*
 * Answers questions about leaderboards from a short-lived store or from the backend. Boards,
 * current versions and reset times all go through Read, which cleans the names, keeps the board
 * and hands it to a callback; the event methods only turn that callback into an event. Awards come
 * from one table in the title data, which is kept whole once it has been read. Forget drops the
 * boards but not the awards.
 */
using Mercavia.Services;

namespace Mercavia;

/// <inheritdoc cref="ILeaderboardService"/>
public sealed class LeaderboardService(IContext context) : Entity(context), ILeaderboardService
{
    /// <summary>Seconds for which an answer will do.</summary>
    const float CACHE_LIFE_TIME = 30;

    /// <summary>
    /// The player is part of the key because a board holds his own entry, which mustn't be shown to
    /// whoever signs in next. Version is as asked, so 0 stays 0 whatever number the board has.
    /// </summary>
    Dictionary<(string Player, string Statistic, int Version), (ILeaderboard Board, double Time)> _boards = [];
    /// <summary>
    /// Empty until the first table is read, then replaced as a whole.
    /// </summary>
    IReadOnlyDictionary<string, IReadOnlyList<LeaderboardAward>> _awards = new Dictionary<string, IReadOnlyList<LeaderboardAward>>();

    public event EventHandler<(string StatisticName, string Error)>? Fail;

    public event EventHandler<ILeaderboard>? Success;

    public event EventHandler<(string StatisticName, IReadOnlyList<LeaderboardAward> Awards)>? LeaderboardAwardsLoaded;

    public event EventHandler<(string StatisticName, int Version)>? LeaderboardCurrentVersionLoaded;

    public event EventHandler<(string StatisticName, DateTime? ResetTime)>? LeaderboardResetTimeLoaded;

    BackendClient Client => Context.Get<BackendClient>()!;

    public async void Read(string statisticName, int version, Action<ILeaderboard> onSuccess, Action<string> onFailure)
    {
        var key = (UserInfo.MasterId, statisticName, version);
        // What was asked before others were forgotten is forgotten with them.
        var boards = _boards;
        // A board stored at time 100 is served while the clock is below 130. One asked for as
        // version 0 is refused earlier if its reset time has come.
        if (boards.TryGetValue(key, out var known) && IsFresh(key.version, known))
        {
            onSuccess(known.Board);
            return;
        }
        // The present version is 0 here but null for the backend.
        var page = await Client.Send(new GetLeaderboard(statisticName, version == 0 ? null : version));
        if (!page.IsSuccess)
        {
            // Failures aren't stored, so the next call asks the backend again.
            Log.Error($"The leaderboard of {statisticName} can't be read: {page.Error}");
            onFailure(page.Error.Message);
            return;
        }
        // Names go in and come back in the order of the entries, as LeaderboardData pairs them by
        // index. The board is stored and told only when they are there.
        ProfanityFilter.CheckAndReplaceAsync([.. page.Value.Entries.Select(entry => entry.Player.DisplayName)], names =>
        {
            var board = new LeaderboardData(page.Value, names, UserInfo);
            foreach (var old in boards.Where(old => !IsFresh(old.Key.Version, old.Value)).ToList())
                boards.Remove(old.Key);
            boards[key] = (board, World.Clock.Time);
            onSuccess(board);
        });
    }

    public void GetLeaderboard(string statisticName, int maxEntries, bool includePlayer, int version) =>
        Read(statisticName, version, board => Success?.Invoke(this, board), Refuse(statisticName));

    public void GetLeaderboardCurrentVersion(string statisticName)
    {
        // Takes the listeners at the time of asking: whoever subscribes before the answer comes
        // isn't told. A failure goes to those who listen to Fail when it happens.
        var listeners = LeaderboardCurrentVersionLoaded;
        Read(statisticName, 0, board => listeners?.Invoke(this, (statisticName, board.Version)), Refuse(statisticName));
    }

    public void GetLeaderboardResetTime(string statisticName)
    {
        var listeners = LeaderboardResetTimeLoaded;
        Read(statisticName, 0, board => listeners?.Invoke(this, (statisticName, board.ResetTime)), Refuse(statisticName));
    }

    public void GetLeaderboardAwards(string statisticName) => ReadAwards(statisticName, awards =>
        {
            if (awards.Count > 0)
                LeaderboardAwardsLoaded?.Invoke(this, (statisticName, awards));
        });

    public void ReadAwards(string statisticName, Action<IReadOnlyList<LeaderboardAward>> then)
    {
        if (_awards.TryGetValue(statisticName, out var known))
        {
            then(known);
            return;
        }
        string key = TitleDataKeys.Config.RatingAwards;
        GameService.RequestTitleData(
            [key],
            data =>
            {
                if (data.TryGetValue(key, out string? json))
                    CoroutineManager.StartCoroutine(new RatingAwardsFactory().CreateCoroutine(json, awards =>
                        {
                            // Keeps all ratings, not only the one asked for, so the others are
                            // answered at once from now on.
                            _awards = awards;
                            Finish(awards.GetValueOrDefault(statisticName) ?? []);
                        }));
                else
                    Finish([]);
            },
            _ => then([])
        );

        void Finish(IReadOnlyList<LeaderboardAward> awards)
        {
            // Told apart from a failed request, which gives an empty list without this message.
            if (awards.Count == 0)
                Log.Error("The award table has no awards for the statistic: " + statisticName);
            then(awards);
        }
    }

    public async void CheckStatisticCertainVersion(string statisticName, uint version, Action? onSuccess, Action? onFailure)
    {
        var versions = await Client.Send(new GetStatisticVersions(statisticName));
        if (!versions.IsSuccess)
            Log.Error($"The versions of {statisticName} can't be read: {versions.Error}");
        // The version must be among the player's own and not end in the future; one without an end
        // passes, as comparing null gives false. A failed request has no list and ends in
        // onFailure.
        if (versions.Value?.Find(found => found.Version == version) is { } own && !(own.Ends > TimeProvider.GetTime()))
            onSuccess?.Invoke();
        else
            onFailure?.Invoke();
    }

    /// <summary>
    /// A new dictionary rather than Clear, because a Read under way still holds the old one and
    /// would put its outdated answer back.
    /// </summary>
    public void Forget() => _boards = [];

    /// <summary>With its end the present one has become the last.</summary>
    bool IsFresh(int version, (ILeaderboard Board, double Time) known) =>
        World.Clock.Time < known.Time + CACHE_LIFE_TIME && !(version == 0 && known.Board.ResetTime <= TimeProvider.GetTime());

    /// <summary>
    /// Binds the statistic's name to the error, which Read's failure callback doesn't carry.
    /// </summary>
    Action<string> Refuse(string statisticName) => error => Fail?.Invoke(this, (statisticName, error));
}
