/*
 * Lists the backend scripts for public profiles, each typed by its argument and then its result;
 * every access creates a new description.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<string, PublicProfileData> GetPlayerPublicProfile => new("getPlayerPublicProfile");
    public static CloudScript<string, Dictionary<string, RecentGame>> GetRecentGamesInfo => new("GetRecentGamesInfo");
    public static CloudScript<ProfileShowcase, Nothing> UpdatePublicProfileShowcase => new("updatePublicProfileShowcase");
}
