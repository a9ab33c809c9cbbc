/*
 * Keeps the day's tasks as the server last told them and moves them along locally while a match is
 * played. RequestTasks replaces the whole set after each login, when a day begins and after a
 * successful upload. UpdateTask advances one task and adds the amount to a pending dictionary,
 * which ForceUpdateTasks sends and empties. Changed follows a replaced set, Moved a single step.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <inheritdoc cref="IDailyTaskManager"/>
public sealed class DailyTaskManager : Entity, IDailyTaskManager
{
    readonly TasksDescriptionSettings _settings;
    readonly Dictionary<string, int> _tasksToUpdateOnServer = [];
    readonly OrderedDictionary<string, DailyTaskData> _tasks = [];
    DateTime _end;

    public DailyTaskManager(IContext context)
        : base(context)
    {
        _settings = ResourceManager.Load<TasksDescriptionSettings>("DailyTasksDescriptions")!;
        GameService.ExecuteAfterEachLogin(RequestTasks);
        GameDays.Began += period =>
        {
            if (period == Period.Day)
                RequestTasks();
        };
    }

    public event Action? Changed;

    public event Action<DailyTaskData>? Moved;

    public IReadOnlyDictionary<string, DailyTaskData> Tasks => _tasks;

    public double RemainingTime => Math.Max(0, (_end - TimeProvider.GetTime()).TotalSeconds);

    /// <summary>
    /// Rounds up: 5 tasks give (5 + 1) / 2 = 3, and 4 give 2.
    /// </summary>
    public int HalfTasksThreshold => (_tasks.Count + 1) / 2;

    public int TasksCompleted => _tasks.Values.Count(task => task.IsCompleted);

    public bool IsInitialized => _tasks.Count > 0;

    /// <summary>
    /// With 5 tasks, 0 to 2 completed are NoneCompleted, 3 or 4 FirstStepCompleted, 5 AllCompleted.
    /// Before tasks arrive both sides are 0, which gives AllCompleted, so ask IsInitialized first.
    /// </summary>
    public DailyTaskState TasksCompletionState =>
        TasksCompleted < HalfTasksThreshold ? DailyTaskState.NoneCompleted
        : TasksCompleted < _tasks.Count ? DailyTaskState.FirstStepCompleted
        : DailyTaskState.AllCompleted;

    public bool AwaitsMatch { get; private set; }

    public bool HasPlayerSeenTasks { get; set; } = true;

    public void UpdateTask(string taskID, int value)
    {
        if (_tasks.GetValueOrDefault(taskID) is not { IsCompleted: false } task)
            return;
        // Has stops at what the task needs, but the full amount is noted for the server: from 8 of
        // 10, a value of 5 shows 10 and adds 5.
        task.Has += (ulong)value;
        _tasksToUpdateOnServer[taskID] = _tasksToUpdateOnServer.GetValueOrDefault(taskID) + value;
        Moved.Raise(World, task);
    }

    public void ForceUpdateTasks(Action? onSuccess, Action<string>? onFailure)
    {
        if (_tasksToUpdateOnServer.Count == 0)
        {
            onSuccess?.Invoke();
            return;
        }
        // The payload is a copy, because the dictionary is emptied below without waiting for the
        // answer.
        GameService.ExecuteCloudScript(
            CloudScripts
                .UpdateTasksV2.WithPayload(new Dictionary<string, int>(_tasksToUpdateOnServer))
                .OnSuccess(() =>
                {
                    RequestTasks();
                    onSuccess?.Invoke();
                })
                .OnFailure(error => onFailure?.Invoke(error))
        );
        _tasksToUpdateOnServer.Clear();
    }

    public void RequestTasks() =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetTasks.MakeSeveralAttempts()
                .OnSuccess(set =>
                {
                    // Disposing ends what observers get from the old objects, so whoever holds a
                    // task must take the new one from Tasks after Changed.
                    foreach (var old in _tasks.Values)
                        old.Dispose();
                    _tasks.Clear();
                    foreach (var (id, state) in set.Tasks)
                        _tasks.Add(id, new DailyTaskData(id, _settings.GetTaskDescription(id), state));
                    // A fresh set turns this to false; any other leaves it as it was, and only a
                    // caller sets it back to true.
                    HasPlayerSeenTasks &= !set.IsFresh;
                    AwaitsMatch = set.AwaitsMatch;
                    // The server sends milliseconds left; kept as a point in time, they let
                    // RemainingTime count down without asking again.
                    _end = TimeProvider.GetTime().AddMilliseconds(set.RemainingTime);
                    Changed.Raise(World);
                })
                .OnFailure(error => Log.Error("The day's tasks don't come: " + error))
        );
}
