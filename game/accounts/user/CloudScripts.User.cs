using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<SteamProfile> GetSteamPlayerSummary => new("getSteamPlayerSummary");
}
