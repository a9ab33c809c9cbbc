namespace Mercavia;

/// <summary>Lets the player see at once what his deeds in a match bring for his tasks and quests. What counts is the server's own count.</summary>
public interface ITasksSubscriber
{
    /// <summary>The match is over for this client: the server may count it.</summary>
    void Release();
}

/// <inheritdoc cref="ITasksSubscriber"/>
public sealed class TasksSubscriber : Entity, ITasksSubscriber
{
    readonly GameModeSettings _mode;
    readonly DeedWatch _deeds;
    readonly int? _day;

    public TasksSubscriber(IContext context, GameModeSettings mode, BoardManagerEvents events)
        : base(context)
    {
        (_mode, _day) = (mode, GameDays.Today?.Day.Number);
        _deeds = new DeedWatch(events, HandleTask);
    }

    public void Release()
    {
        _deeds.Dispose();
        DailyTaskManager.ForceUpdateTasks();
        LeaguesService.Tasks.ForceUpload();
    }

    void HandleTask(Player player, string task, int value)
    {
        // After midnight the match still counts for the tasks of the day on which it began, and these are others.
        if (!CanHandle(player) || GameDays.Today?.Day.Number != _day)
            return;
        DailyTaskManager.UpdateTask(task, value);
        if (LeaguesService.Find(_mode) is { } league)
            LeaguesService.Tasks.Update(league.ID, task, value);
    }

    /// <summary>Nobody else's deeds count for him, not even those of his guests.</summary>
    bool CanHandle(Player player) => player.NetPlayer.RoomInfo?.GameServiceId == UserInfo.MasterId && !player.IsBot;
}
