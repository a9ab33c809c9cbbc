using Mercavia.Services;

namespace Mercavia;

/// <summary>What changes with the season.</summary>
public static class CalendarExtension
{
    /// <summary>Item of the emoji that the season brings.</summary>
    public static string GetSeasonSmile(this ICalendar calendar) => calendar.Season == CalendarSeason.Winter ? Seasons.WinterEmoji : "373";
}
