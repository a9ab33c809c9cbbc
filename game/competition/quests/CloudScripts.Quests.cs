namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript GetLeaguesQuests => new("getLeaguesQuests");
    public static CloudScript GiveRewardForQuest => new("giveRewardForQuest");
    public static CloudScript UpdateLeaguesTasks => new("updateLeaguesTasks");
}
