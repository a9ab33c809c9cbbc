/*
 * Keeps what the server says about the day's prizes and works out from it which of them the player
 * can take. Each login and each new day run Initialize, which asks for today's prizes, settings,
 * the schedule and what was taken. Stages and counts aren't stored: they are computed on each call
 * from the taken prizes and the state of DailyTaskManager. When either changes, Tell renews the
 * counts of waiting things and then raises the event.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <inheritdoc cref="IDailyRewardsManager"/>
public sealed class DailyRewardsManager : Entity, IDailyRewardsManager
{
    /// <summary>By task and by card. Null until the server has said so.</summary>
    IReadOnlyDictionary<string, bool>? _received;
    IReadOnlyList<DailyLimitedDateRewardData> _schedule = [];
    int _passLength;

    public DailyRewardsManager(IContext context)
        : base(context)
    {
        // Finishing a task can make a prize ready without any answer about rewards, so the counts
        // are renewed then, too.
        DailyTaskManager.Changed += Tell;
        GameService.ExecuteAfterEachLogin(() => Initialize());
        GameDays.Began += period =>
        {
            if (period == Period.Day)
                Initialize();
        };
    }

    public event Action? ReceivedRewardsStateUpdated;

    public bool IsInitialized => RewardsContent.Count > 0;

    public DailyRewardsSettings? RewardsSettings { get; private set; }

    /// <summary>
    /// Cut at each read, so a new length holds without asking the server again: with 30 days known
    /// and a length of 7 it gives 7, with 0 all 30.
    /// </summary>
    public IReadOnlyList<DailyLimitedDateRewardData> RewardsSchedule => _passLength > 0 ? [.. _schedule.Take(_passLength)] : _schedule;

    public IReadOnlyDictionary<DailyRewardType, DailyPrize> RewardsContent { get; private set; } =
        new Dictionary<DailyRewardType, DailyPrize>();

    public void SetDailyPassLength(int length) => _passLength = length;

    /// <summary>
    /// The requests don't wait for each other, and each answer stores its own part, so callers
    /// can't rely on their order. Only a failure of the full schedule reaches onFailure; the others
    /// are just logged.
    /// </summary>
    public void Initialize(Action? onFailure = null)
    {
        // It may have been another player's, or yesterday's.
        _received = null;
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetCurrentDailyRewards.MakeSeveralAttempts()
                .OnSuccess(preset =>
                {
                    // Every value of the enum gets an entry, so a new one needs its key in
                    // DailyTaskUtils as well.
                    RewardsContent = Enum.GetValues<DailyRewardType>()
                        .ToDictionary(type => type, type => DailyTaskUtils.GetContentByType(preset, type));
                    Tell();
                })
                .OnFailure(error => Complain("getCurrentDailyRewards", error))
        );
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetDailyRewardsSchedule.MakeSeveralAttempts()
                .OnSuccess(settings => RewardsSettings = settings)
                .OnFailure(error => Complain("getDailyRewardsSchedule", error))
        );
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetFullDailyRewardsSchedule.MakeSeveralAttempts()
                .OnSuccess(schedule =>
                {
                    _schedule = schedule;
                    Tell();
                })
                .OnFailure(error =>
                {
                    Complain("getFullDailyRewardsSchedule", error);
                    onFailure?.Invoke();
                })
        );
        RequestReceivedRewardsState();
    }

    /// <summary>
    /// PrizeCardManager calls this after an exchange, whether it worked or not: what was taken is
    /// read from the server and isn't marked here.
    /// </summary>
    public void RequestReceivedRewardsState() =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetReceivedDailyRewards.MakeSeveralAttempts()
                .OnSuccess(received =>
                {
                    _received = received;
                    Tell();
                })
                .OnFailure(error => Complain("getReceivedDailyRewards", error))
        );

    /// <summary>
    /// Ready goes first, so Taken means that the goal is reached and nothing is left to take. Until
    /// the server has answered it is Locked.
    /// </summary>
    public PrizeStage GetStage(DailyRewardType type) =>
        CountAvailable(type) > 0 ? PrizeStage.Ready
        : _received != null && IsReached(type) ? PrizeStage.Taken
        : PrizeStage.Locked;

    /// <summary>
    /// Single tasks count one by one: three completed with one collected give 2. Other kinds give 1
    /// or 0, and a key missing from the answer counts as not taken.
    /// </summary>
    public int CountAvailable(DailyRewardType type) =>
        _received == null ? 0
        : type == DailyRewardType.IndividualTasks
            ? DailyTaskManager.Tasks.Values.Count(task => task.IsCompleted && !IsTaskRewardCollected(task.ID))
        : IsReached(type) && !_received.GetValueOrDefault(DailyTaskUtils.GetKey(type)) ? 1
        : 0;

    public bool IsRewardAvailable() => Enum.GetValues<DailyRewardType>().Any(type => CountAvailable(type) > 0);

    /// <summary>
    /// False also while nothing is known, which is why CountAvailable checks for null before it
    /// asks this.
    /// </summary>
    public bool IsTaskRewardCollected(string taskId) => _received?.GetValueOrDefault(taskId) ?? false;

    public IWindowRequest<LogicAtomWindowLobby> GetPreview(DailyPrize prize, Phrase title)
    {
        // Only a single entry with an amount of 1 is shown as a chest; two of the same chest go to
        // the general preview.
        if (prize.Content is [{ Value: 1 } only] && SkinIndicatorFactory.GetDefinition(only.Type) is LootboxDefinition chest)
            return new LootboxPreview(chest);
        var finest = SkinIndicatorFactory.Describe(prize.Content).MaxBy(thing => thing.Rank);
        return new StackContentPreview(
            title,
            finest?.Picture ?? Emoji.WrappedGift,
            new LootboxExternalSettings(prize.Content, BackendStore)
        );
    }

    /// <summary>
    /// Compares by the order of DailyTaskState, so a later state satisfies an earlier goal.
    /// IndividualTasks falls under AllCompleted, so GetStage can't call it Taken before every task
    /// is done.
    /// </summary>
    bool IsReached(DailyRewardType type) =>
        DailyTaskManager.IsInitialized
        && DailyTaskManager.TasksCompletionState
            >= (
                type is DailyRewardType.ThreeTasksReward or DailyRewardType.BonusTasksReward
                    ? DailyTaskState.FirstStepCompleted
                    : DailyTaskState.AllCompleted
            );

    void Tell()
    {
        foreach (var type in Enum.GetValues<DailyRewardType>())
            WaitingThings.Set(LogicAtomWindowLobby.WndDailyTasks, type, CountAvailable(type));
        ReceivedRewardsStateUpdated.Raise(World);
    }

    void Complain(string function, string error) => Log.Error($"Failed to get data for daily rewards manager, key: {function}. {error}");
}
