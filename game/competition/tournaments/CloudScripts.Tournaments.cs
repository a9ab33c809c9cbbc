/*
 * Names the backend scripts that tell of tournaments, each paired with the type its answer is read
 * into.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<TournamentBet> GetTournamentBet => new("getTournamentBet");
    public static CloudScript<Dictionary<string, string>> GetTournamentMapData => new("getTournamentMapData");
    public static CloudScript<TournamentData> InitLocalTournamentManager => new("initLocalTournamentManager");
}
