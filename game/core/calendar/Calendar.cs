/*
 * Works out the season from the moment handed to the constructor.
 */
using Mercavia.Services;

namespace Mercavia;

public sealed class Calendar(DateTime now) : ICalendar
{
    public CalendarSeason Season => Seasons.IsWinter(now) ? CalendarSeason.Winter : CalendarSeason.Common;
}
