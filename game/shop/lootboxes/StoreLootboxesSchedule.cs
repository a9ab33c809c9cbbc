using System.Globalization;

namespace Mercavia;

/// <summary>A plan for chests: one group after another, round and round. The shop's own follow the backend's days instead.</summary>
/// <param name="Date">The first group's beginning, in UTC.</param>
/// <param name="Duration">Hours that each group stays.</param>
/// <param name="Schedule">Ids of the chests.</param>
public sealed record StoreLootboxesSchedule(DateTime Date, int Duration, IReadOnlyList<int[]> Schedule)
{
    bool IsPlanned => Duration > 0 && Schedule.Count > 0;

    public IReadOnlyList<string> GetActualLootboxes(DateTime now)
    {
        if (!IsPlanned)
            return [];
        int group = (int)Math.Floor((now - Date).TotalHours / Duration) % Schedule.Count;
        return [.. Schedule[Math.Abs(group)].Select(id => id.ToString(CultureInfo.InvariantCulture))];
    }

    /// <summary>Null when no others will come.</summary>
    public TimeSpan? GetTimeUntilNextLootboxes(DateTime now)
    {
        if (!IsPlanned)
            return null;
        double passed = Math.Max(0, Math.Ceiling((now - Date).TotalHours / Duration));
        return Date.AddHours(passed * Duration) - now;
    }
}
