namespace Mercavia;

public enum DailyTaskState
{
    NoneCompleted = 0,

    /// <summary>At least half of them.</summary>
    FirstStepCompleted = 1,
    AllCompleted = 2,
}

/// <summary>The day's tasks, and how far the player is with them. The server counts; here they move along while he plays.</summary>
public interface IDailyTaskManager
{
    /// <summary>There are other tasks, or the server has told anew how far they are.</summary>
    event Action? Changed;

    /// <summary>The player has come on with a task in a match.</summary>
    event Action<DailyTaskData>? Moved;

    /// <summary>By id, in the order of the day.</summary>
    IReadOnlyDictionary<string, DailyTaskData> Tasks { get; }

    /// <summary>Seconds until the day is over, and there are other tasks.</summary>
    double RemainingTime { get; }

    /// <summary>As many completed ones bring the first prize.</summary>
    int HalfTasksThreshold { get; }

    int TasksCompleted { get; }

    bool IsInitialized { get; }

    DailyTaskState TasksCompletionState { get; }

    /// <summary>A match goes on that the player has left. What he has done there counts when it ends.</summary>
    bool AwaitsMatch { get; }

    bool HasPlayerSeenTasks { get; set; }

    /// <summary>Shows what was done. Tasks that the day doesn't have are none.</summary>
    void UpdateTask(string taskID, int value);

    /// <summary>Asks the server how far they are.</summary>
    void RequestTasks();

    /// <summary>Has the server count what was done, and asks how far the tasks are then.</summary>
    void ForceUpdateTasks(Action? onSuccess = null, Action<string>? onFailure = null);
}
