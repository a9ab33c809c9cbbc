/*
 * Ties each backend function of the daily rewards to the type of its answer; every read of a
 * property makes a new CloudScript.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<DailyRewardsPreset> GetCurrentDailyRewards => new("getCurrentDailyRewards");
    public static CloudScript<DailyRewardsSettings> GetDailyRewardsSchedule => new("getDailyRewardsSchedule");
    public static CloudScript<List<DailyLimitedDateRewardData>> GetFullDailyRewardsSchedule => new("getFullDailyRewardsSchedule");
    public static CloudScript<Dictionary<string, bool>> GetReceivedDailyRewards => new("getReceivedDailyRewards");
}
