using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>What begins anew, for everybody at once.</summary>
[JsonConverter(typeof(JsonStringEnumConverter<Period>))]
public enum Period
{
    Day,
    Week,
    Month,
}

/// <summary>
/// Days, weeks and months of the game, each with its number. They're worked out from the time alone, so every server has the same, and they
/// never end. Day and week 0 begin on Monday, 6 January 2025, at midnight UTC; month 0 is that January.
/// </summary>
/// <param name="pace">How many times as fast as life they go by. All times that are given and taken are real ones.</param>
public sealed class GameCalendar(int pace = 1)
{
    const int DaysOfFourCenturies = 146_097,
        MonthsOfFourCenturies = 4800;

    static readonly DateTime Start = new(2025, 1, 6, 0, 0, 0, DateTimeKind.Utc),
        FirstMonth = new(2025, 1, 1);

    /// <summary>Real time from one midnight to the next.</summary>
    public TimeSpan Day { get; } = TimeSpan.FromDays(1) / pace;

    /// <summary>The number of the day, week or month that a time lies in.</summary>
    public int Find(Period period, DateTime time)
    {
        int day = (int)Math.Floor((time - Start) / Day);
        return period switch
        {
            Period.Week => (int)Math.Floor(day / 7.0),
            Period.Month => FindMonth(day + (Start - FirstMonth).Days),
            _ => day,
        };
    }

    /// <summary>When a day, week or month begins. The one before ends then.</summary>
    public DateTime StartOf(Period period, int number) =>
        Start
        + Day
            * period switch
            {
                Period.Week => number * 7,
                Period.Month => CountDays(number) - (Start - FirstMonth).Days,
                _ => number,
            };

    // Fast calendars come to years that DateTime doesn't know; every 400 years are alike.
    static int FindMonth(int day)
    {
        var (age, rest) = Split(day, DaysOfFourCenturies);
        var date = FirstMonth.AddDays(rest);
        return age * MonthsOfFourCenturies + (date.Year - FirstMonth.Year) * 12 + date.Month - 1;
    }

    static int CountDays(int months)
    {
        var (age, rest) = Split(months, MonthsOfFourCenturies);
        return age * DaysOfFourCenturies + (FirstMonth.AddMonths(rest) - FirstMonth).Days;
    }

    static (int Ages, int Left) Split(int number, int age)
    {
        int ages = (int)Math.Floor((double)number / age);
        return (ages, number - ages * age);
    }
}
