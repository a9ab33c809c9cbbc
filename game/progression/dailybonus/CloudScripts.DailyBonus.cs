/*
 * Names the daily bonus's two backend calls; only the one that gives rewards is marked IsOrder.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<DailyReward> GetDailyReward => new("getDailyReward");
    public static CloudScript<DailyRewardClaim, Nothing> ReceiveDailyRewards => new("receiveDailyRewards") { IsOrder = true };
}
