namespace Mercavia.Services;

/// <summary>Tournaments. None is planned.</summary>
static class TournamentFunctions
{
    /// <summary>The present tournament, or an empty reply.</summary>
    [CloudFunction("initLocalTournamentManager")]
    static object? GetTournament(BackendCall call) => null;

    /// <summary>Ids of the tournaments' boards by name.</summary>
    [CloudFunction("getTournamentMapData")]
    static object GetMaps(BackendCall call) => new { };
}
