namespace Mercavia.Services;

/// <summary>Reads which day, week and month it is, for whoever shows what they bring.</summary>
public sealed record GetCalendar : BackendRequest<CalendarPage>
{
    internal override CalendarPage Answer(BackendCall call)
    {
        PeriodNow Read(Period period)
        {
            int number = call.Today(period);
            return new(number, call.Calendar.StartOf(period, number + 1));
        }
        return new(call.Now, Read(Period.Day), Read(Period.Week), Read(Period.Month));
    }
}

/// <param name="Time">When this was so, by the server's clock.</param>
public sealed record CalendarPage(DateTime Time, PeriodNow Day, PeriodNow Week, PeriodNow Month)
{
    public PeriodNow this[Period period] =>
        period switch
        {
            Period.Week => Week,
            Period.Month => Month,
            _ => Day,
        };
}

/// <param name="Ends">In UTC. The next one begins then.</param>
public sealed record PeriodNow(int Number, DateTime Ends);
