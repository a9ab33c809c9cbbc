namespace Mercavia.Services;

/// <summary>When the tournament of one week is played, in real time.</summary>
sealed class TournamentWeek
{
    readonly GameCalendar _calendar;
    readonly TournamentTimes _times = Content.Get<TournamentTimes>("TournamentTimes");

    /// <param name="time">In that week.</param>
    public TournamentWeek(GameCalendar calendar, DateTime time)
    {
        (_calendar, Number) = (calendar, calendar.Find(Period.Week, time));
        (Start, End) = (Find(_times.FirstDay, 0), Find(_times.LastDay, _times.EndHour));
    }

    public int Number { get; }

    public DateTime Start { get; }

    /// <summary>No match begins later. The last ones may still be played.</summary>
    public DateTime End { get; }

    /// <summary>The next week's begins to be announced.</summary>
    public DateTime Results => _calendar.StartOf(Period.Week, Number + 1);

    /// <summary>When cups count twice.</summary>
    public IEnumerable<MultiplierPeriod> DoubleCups =>
        _times.DoubleDays.Select(day => new MultiplierPeriod(Find(day, _times.DoubleHours[0]), Find(day, _times.DoubleHours[1])));

    public bool IsOn(DateTime time) => Start <= time && time < End;

    public bool IsDouble(DateTime time) => DoubleCups.Any(period => period.StartDate <= time && time < period.EndDate);

    /// <summary>How many times free tickets have been handed out by then. The first time is the start.</summary>
    public int CountHandouts(DateTime time) => (int)Math.Floor((time - Start) / HandoutPeriod) + 1;

    /// <summary>Null when there is none before the end.</summary>
    public DateTime? FindNextHandout(DateTime time) => Start + HandoutPeriod * CountHandouts(time) is var next && next < End ? next : null;

    TimeSpan HandoutPeriod => _calendar.Day * Tournaments.Rules.FreeTicketsPeriodTime / 24;

    /// <param name="day">0 is Monday.</param>
    DateTime Find(int day, int hour) => _calendar.StartOf(Period.Day, Number * 7 + day) + _calendar.Day * hour / 24;
}
