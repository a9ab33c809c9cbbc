using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Whom the player can't meet in a league for a while: he has played against them often enough.</summary>
public interface ILeagueExcludingPlayersService
{
    /// <summary>Tells their ids; none when they can't be had.</summary>
    void GetExcludedPlayers(string leagueID, Action<IReadOnlyList<string>> onSuccess);
}

/// <inheritdoc cref="ILeagueExcludingPlayersService"/>
public sealed class LeagueExcludingPlayersService(IContext context) : Entity(context), ILeagueExcludingPlayersService
{
    // Every match changes the lists, so they're asked for whenever they're needed.
    public void GetExcludedPlayers(string leagueID, Action<IReadOnlyList<string>> onSuccess)
    {
        string key = UserDataKeys.Config.LeaguesExcludedPlayers;
        GameService.RequestUserData(
            null,
            DataAccessLevel.Readonly,
            [key],
            (_, data) =>
                onSuccess(
                    data.TryGetValue(key, out string? json)
                        ? BackendJson.Read<List<LeagueExcludedPlayersData>>(json).Find(list => list.LeagueId == leagueID)?.ExcludedPlayers
                            ?? []
                        : []
                ),
            error =>
            {
                Log.Error("#leagues nobody knows whom the player has met: " + error);
                onSuccess([]);
            }
        );
    }

    /// <summary>Has the backend forget whom the player met in weeks that are over.</summary>
    public void SyncWithCurrentLeagues() =>
        GameService.ExecuteCloudScript(
            CloudScripts.SyncLeaguesCurrentIterations.OnFailure(error =>
                Log.Error("ERROR SyncLeaguesCurrentIterationsExcludedPlayers: " + error)
            )
        );
}
