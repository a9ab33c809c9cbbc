namespace Mercavia.Services;

/// <summary>Tournaments. None is planned.</summary>
static class TournamentFunctions
{
    /// <summary>The present tournament, or an empty reply.</summary>
    [CloudFunction("initLocalTournamentManager")]
    static void GetTournament(BackendCall call) { }

    /// <summary>Ids of the tournaments' boards by name.</summary>
    [CloudFunction("getTournamentMapData")]
    static Dictionary<string, string> GetMaps(BackendCall call) => [];
}
