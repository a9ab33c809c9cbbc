/*
 * Names the server scripts for the leagues' quests with their payload and answer types; each
 * access makes a new call object.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<LeagueTasksResponse> GetLeaguesQuests => new("getLeaguesQuests");
    public static CloudScript<LeagueQuestGiveRewardRequest, LeagueQuestGiveRewardResponse> GiveRewardForQuest =>
        new("giveRewardForQuest") { IsOrder = true };
    public static CloudScript<Dictionary<string, int>, Nothing> UpdateLeaguesTasks => new("updateLeaguesTasks");
}
