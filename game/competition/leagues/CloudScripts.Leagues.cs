/*
 * Names the backend's scripts for leagues; each read makes a new object, so handlers aren't shared
 * between calls.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript SyncLeaguesCurrentIterations => new("SyncLeaguesCurrentIterations");
    public static CloudScript<string, Nothing> TrackLeagueGame => new("trackLeagueGame");
}
