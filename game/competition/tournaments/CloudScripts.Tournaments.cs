namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript GetTournamentBet => new("getTournamentBet");
    public static CloudScript<Dictionary<string, string>> GetTournamentMapData => new("getTournamentMapData");
    public static CloudScript InitLocalTournamentManager => new("initLocalTournamentManager");
}
