using R3;

namespace Mercavia;

/// <summary>The leagues that a player can choose from. Nobody provides them yet.</summary>
public interface ILeaguesService
{
    /// <summary>The one that he plays in; null until they're known.</summary>
    ReadOnlyReactiveProperty<ILeague?> SelectedLeague { get; }

    ILeagueTasksService Tasks { get; }
}

public interface ILeague
{
    string ID { get; }
}

/// <summary>The quest of each league. The server counts; here they move along while the player is at the table.</summary>
public interface ILeagueTasksService
{
    void Update(string leagueID, string taskId, int value);

    /// <summary>Has the server count what was done.</summary>
    void ForceUpload();
}
