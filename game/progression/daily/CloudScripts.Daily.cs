using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript GetCurrentDailyRewards => new("getCurrentDailyRewards");
    public static CloudScript<DailyReward> GetDailyReward => new("getDailyReward");
    public static CloudScript GetDailyRewardsSchedule => new("getDailyRewardsSchedule");
    public static CloudScript GetFullDailyRewardsSchedule => new("getFullDailyRewardsSchedule");
    public static CloudScript GetReceivedDailyRewards => new("getReceivedDailyRewards");
    public static CloudScript ReceiveDailyRewards => new("receiveDailyRewards");
}
