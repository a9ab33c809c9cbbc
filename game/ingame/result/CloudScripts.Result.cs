/*
 * Each read of the property makes a new handle for the script that takes a daily result and
 * returns nothing.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<DailyResult, Nothing> UpdateDailyStatistic => new("UpdateDailyStatistic");
}
