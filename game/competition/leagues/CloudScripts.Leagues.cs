namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript SyncLeaguesCurrentIterations => new("SyncLeaguesCurrentIterations");
    public static CloudScript TrackLeagueGame => new("trackLeagueGame");
}
