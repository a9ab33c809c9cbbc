/*
 * Names the backend's statistics functions. Each access builds a new object, so nothing chained
 * onto one call reaches the next.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<int, Nothing> GrantAwardsForMonthlyChips => new("GrantAwardsForMonthlyChips");
    public static CloudScript UpdateChipsStatistic => new("UpdateChipsStatistic");
    public static CloudScript<string, Nothing> VerifyStardustStatistics => new("VerifyStardustStatistics");
}
