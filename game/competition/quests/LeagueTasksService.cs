/*
 * Holds the quests as the server last told them, moved along locally by Update while the changes
 * gather in _deltas. ForceUpload sends those and then requests the quests again; RequestTasks and
 * GiveReward both end in SetTasks, which replaces the quests, counts the waiting rewards and
 * raises Changed. Update itself doesn't raise Changed: its progress is seen through the quest
 * object.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <inheritdoc cref="ILeagueTasksService"/>
public sealed class LeagueTasksService(IContext context) : Entity(context), ILeagueTasksService
{
    enum Waiting
    {
        Rewards,
    }

    readonly Dictionary<string, int> _deltas = [];
    readonly Dictionary<string, LeagueTaskData> _tasks = [];

    public event Action? Changed;

    public IReadOnlyDictionary<string, LeagueTaskData> Tasks => _tasks;

    public void RequestTasks() =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetLeaguesQuests.MakeSeveralAttempts()
                .OnSuccess(response => SetTasks(response.Quests))
                .OnFailure(error => Log.Error("#leagues.tasks error on get league quests: " + error))
        );

    void SetTasks(IReadOnlyDictionary<string, UserLeagueTaskState> states)
    {
        var settings = ResourceManager.Load<TasksDescriptionSettings>("LeaguesTasksDescriptions")!;
        // Only leagues in the answer that have something to do are replaced; the others keep the
        // quest they have.
        foreach (var (league, state) in states)
        {
            // Where there is nothing to do there is no quest.
            if (state.Quest.Count == 0)
                continue;
            if (_tasks.Remove(league, out var old))
                old.Dispose();
            string? map = LeaguesService.Leagues.GetValueOrDefault(league)?.Map.Map;
            _tasks[league] = new LeagueTaskData(league, settings.GetTaskDescription(state.Quest.Keys.First(), map), state);
        }
        WaitingThings.Set(
            LogicAtomWindowLobby.WndLeaguesLobby,
            Waiting.Rewards,
            _tasks.Values.Count(task => task.IsCompleted && !task.Reward.Collected)
        );
        Changed.Raise(World);
    }

    public void Update(string leagueID, string taskId, int value)
    {
        // Drops the value when the league has no quest, when the quest is completed already, or
        // when another task is meant.
        if (_tasks.GetValueOrDefault(leagueID) is not { IsCompleted: false } task || task.ID != taskId)
            return;
        task.Has += (ulong)value;
        _deltas[leagueID] = _deltas.GetValueOrDefault(leagueID) + value;
    }

    public void ForceUpload()
    {
        if (_deltas.Count == 0)
            return;
        // The payload is a copy, so clearing _deltas below doesn't empty what is being sent, and
        // what is done meanwhile counts towards the next upload.
        GameService.ExecuteCloudScript(
            CloudScripts
                .UpdateLeaguesTasks.WithPayload(new(_deltas))
                .MakeSeveralAttempts()
                .OnSuccess(RequestTasks)
                .OnFailure(error => Log.Error("#leagues.tasks the last match isn't counted yet: " + error))
        );
        _deltas.Clear();
    }

    public void GiveReward(string leagueId, Action<bool> callback) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .GiveRewardForQuest.WithPayload(new(leagueId))
                .MakeSeveralAttempts()
                .OnSuccess(response =>
                {
                    // Comes before the callback, so whoever is told finds the quests already up to
                    // date.
                    SetTasks(response.Progress);
                    callback(response.RewardIssued);
                })
                .OnFailure(error =>
                {
                    Log.Error("#leagues.tasks the reward can't be had: " + error);
                    callback(false);
                })
        );

    /// <summary>
    /// Without a present day the current time is given, so a countdown to it has nothing left.
    /// </summary>
    public DateTime GetQuestEndTime() => GameDays.Today?.Day.Ends ?? TimeProvider.GetTime();
}
