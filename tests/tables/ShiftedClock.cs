namespace Mercavia.Tests;

/// <summary>The real time, and what a test adds to it.</summary>
public sealed class ShiftedClock : TimeProvider
{
    public ShiftedClock() { }

    /// <summary>Begins at that hour of tomorrow, so that no day ends by itself while a test runs.</summary>
    public ShiftedClock(int hour) => Ahead = DateTime.UtcNow.Date.AddDays(1).AddHours(hour) - DateTime.UtcNow;

    public TimeSpan Ahead { get; set; }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead;
}
