/*
 * Rewrites the caller's own statistics: each function passes a rule for the new value to one
 * shared read-and-set helper, and the game sends no number.
 */
namespace Mercavia.Services;

/// <summary>Statistics that the backend keeps up to date when the game asks for it.</summary>
static class StatisticFunctions
{
    [CloudFunction("VerifyStardustStatistics")]
    static void VerifyStardust(BackendCall call) => Change(call, "Stardust", value => value);

    [CloudFunction("UpdateChipsStatistic")]
    static void UpdateChips(BackendCall call)
    {
        // The balance replaces the old value, so repeated calls don't add up.
        var chips = call.Inventory.Balance(call.PlayerId, Currencies.Chips);
        Change(call, "MonthlyChips", _ => chips);
    }

    [CloudFunction("UpdateMonthlyGamesPlayed")]
    static void UpdateGamesPlayed(BackendCall call) => Change(call, "MonthlyGamesPlayed", value => value + 1);

    static void Change(BackendCall call, string name, Func<int, int> change)
    {
        // A missing statistic counts as 0, so the first game counted gives 1.
        var value = call.Statistics.Read(call.PlayerId).FirstOrDefault(statistic => statistic.Name == name)?.Value ?? 0;
        call.Statistics.Set(call.PlayerId, name, change(value));
    }
}
