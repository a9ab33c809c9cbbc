/*
 * Tells the client which prizes the daily tasks bring, read from content by the calendar's day
 * number. It only reads: PrizeCards marks prizes as taken, and gets their contents through the
 * same Read.
 */
namespace Mercavia.Services;

/// <summary>Tells what the tasks of this day and the next ones bring, and what the player has had of it.</summary>
static class DailyRewards
{
    /// <summary>Days that can be seen ahead, today included.</summary>
    const int DaysShown = 7;

    [CloudFunction("getCurrentDailyRewards")]
    static DailyRewardsPreset GetCurrent(BackendCall call) => Read(call, call.Today());

    /// <summary>
    /// The ids are day numbers, as in PrizeId. Hours lose their fraction but stay at least 1: a day
    /// of 30 minutes gives 1, not 0.
    /// </summary>
    [CloudFunction("getDailyRewardsSchedule")]
    static DailyRewardsSettings GetSettings(BackendCall call) =>
        new(
            [.. ComingDays(call).Select(day => $"{day}")],
            Math.Max(1, (int)call.Calendar.Day.TotalHours),
            call.Calendar.StartOf(Period.Day, call.Today())
        );

    [CloudFunction("getFullDailyRewardsSchedule")]
    static List<DailyLimitedDateRewardData> GetSchedule(BackendCall call) =>
        [
            .. ComingDays(call)
                .Select(day => new DailyLimitedDateRewardData(
                    call.Calendar.StartOf(Period.Day, day),
                    call.Calendar.StartOf(Period.Day, day + 1),
                    Read(call, day)
                )),
        ];

    /// <summary>
    /// A task or card is true once its prize was opened, not when it is merely earned.
    /// </summary>
    [CloudFunction("getReceivedDailyRewards")]
    static Dictionary<string, bool> GetReceived(BackendCall call) => new PrizeCards(call, call.PlayerId, call.Today()).Taken;

    public static DailyRewardsPreset Read(BackendCall call, int day) =>
        call.GetContent<DailyRewardsPreset>("DailyRewardsPreset", Period.Day, day) with
        {
            PrizeId = $"{day}",
        };

    static IEnumerable<int> ComingDays(BackendCall call) => Enumerable.Range(call.Today(), DaysShown);
}
