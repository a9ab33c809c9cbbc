namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript GetCurrentDailyRewards => new("getCurrentDailyRewards");
    public static CloudScript GetDailyRewardsSchedule => new("getDailyRewardsSchedule");
    public static CloudScript GetFullDailyRewardsSchedule => new("getFullDailyRewardsSchedule");
    public static CloudScript GetReceivedDailyRewards => new("getReceivedDailyRewards");
}
