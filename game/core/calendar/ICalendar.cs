namespace Mercavia;

/// <summary>The season that the game dresses for.</summary>
public interface ICalendar
{
    CalendarSeason Season { get; }
}

public enum CalendarSeason
{
    Common = 0,
    Winter = 1,
}
