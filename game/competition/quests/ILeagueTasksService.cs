namespace Mercavia;

/// <summary>The quest of each league. The server counts; here they move along while the player is at the table.</summary>
public interface ILeagueTasksService
{
    /// <summary>There are other quests, or the server has told anew how far they are.</summary>
    event Action? Changed;

    /// <summary>By league.</summary>
    IReadOnlyDictionary<string, LeagueTaskData> Tasks { get; }

    /// <summary>Asks the server how far they are.</summary>
    void RequestTasks();

    /// <summary>Has the server count what was done, and asks how far the quests are then.</summary>
    void ForceUpload();

    /// <summary>Shows what was done. What isn't the league's quest is nothing.</summary>
    void Update(string leagueID, string taskId, int value);

    /// <summary>Takes what a quest brings that is done.</summary>
    /// <param name="callback">Told whether there was anything.</param>
    void GiveReward(string leagueId, Action<bool> callback);

    /// <summary>When all leagues have other quests, in UTC.</summary>
    DateTime GetQuestEndTime();
}
