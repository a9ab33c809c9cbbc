namespace Mercavia;

/// <summary>Winter lasts from 18 December to 8 January.</summary>
public sealed class Calendar(DateTime now) : ICalendar
{
    public CalendarSeason Season =>
        now is { Month: 12, Day: >= 18 } or { Month: 1, Day: <= 8 } ? CalendarSeason.Winter : CalendarSeason.Common;
}
