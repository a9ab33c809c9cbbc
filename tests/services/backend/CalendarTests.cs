/*
 * Checks how time is cut into days, weeks and months, and that work due at their ends is done
 * once. GameCalendarTests tries the arithmetic of GameCalendar without a store. CalendarTests lets
 * a year pass on the shared Clock with two servers at work, and reads from a player's balances how
 * often each period ended.
 */
using System.Globalization;

namespace Mercavia.Services.Tests;

public sealed class GameCalendarTests
{
    [Theory]
    [InlineData("2025-01-06", 0, 0, 0)]
    [InlineData("2025-01-05T23:59:59", -1, -1, 0)]
    [InlineData("2024-02-29", -312, -45, -11)]
    [InlineData("2026-12-24T10:00:00", 717, 102, 23)]
    public void It_begins_on_a_Monday_in_January_2025(string time, int day, int week, int month)
    {
        var calendar = new GameCalendar();
        // Parse leaves the kind open; this marks the time as UTC without shifting it.
        var utc = DateTime.SpecifyKind(DateTime.Parse(time, CultureInfo.InvariantCulture), DateTimeKind.Utc);
        // The expected order follows the values of Period. Numbers round down: 29 February 2024
        // lies 312 days before the start, which is 44.6 weeks and so week -45.
        Assert.Equal([day, week, month], Enum.GetValues<Period>().Select(period => calendar.Find(period, utc)));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1440)]
    [InlineData(17280)]
    public void However_fast_it_is_every_moment_lies_in_one_period(int pace)
    {
        // Seeding with the pace makes a failure repeatable.
        var (calendar, random) = (new GameCalendar(pace), new Random(pace));
        for (int i = 0; i < 1000; i++)
        {
            var time = new DateTime(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc) + TimeSpan.FromDays(10_000 * random.NextDouble());
            foreach (var period in Enum.GetValues<Period>())
            {
                int number = calendar.Find(period, time);
                var (start, end) = (calendar.StartOf(period, number), calendar.StartOf(period, number + 1));
                // InRange includes both ends, while a period stops one tick before the next
                // begins.
                Assert.InRange(time, start, end.AddTicks(-1));
                // One tick earlier must already fall into the period before, so there is neither
                // gap nor overlap.
                Assert.Equal([number - 1, number], new[] { start.AddTicks(-1), start }.Select(each => calendar.Find(period, each)));
            }
        }
    }
}

public abstract class CalendarTests(string store) : BackendTest(store)
{
    [Fact]
    public async Task What_ends_does_so_once_whatever_the_clocks_do()
    {
        await (await SignIn("Ann")).Call("test.save");
        var (end, random) = (new DateTimeOffset(2031, 1, 1, 0, 0, 0, TimeSpan.Zero), new Random(5));
        while (Clock.Now < end)
        {
            // Both servers find the same work at the same time; on SQLite it's one service called
            // twice at once.
            Parallel.Invoke(Service.RunDueWork, Second.RunDueWork);
            // Now and then nobody runs for weeks, or a clock is set back.
            var step = TimeSpan.FromHours(random.Next(10) == 0 ? random.Next(1000) : random.Next(-10, 90));
            // Stops exactly at the end, so that the number of periods passed doesn't depend on the
            // random steps.
            Clock.Now = Clock.Now + step < end ? Clock.Now + step : end;
        }
        // The loop leaves as soon as the clock reaches the end, before the work due at that moment
        // has run.
        Parallel.Invoke(Service.RunDueWork, Second.RunDueWork);
        // From 2 January 2030 to 1 January 2031 there are 364 midnights and 12 beginnings of a
        // month, hence 364 stardust and 12 chips on top of 5000.
        var player = await SignIn("Ann");
        // From the second of January on there were 52 Sundays.
        Assert.Equal((364, 10 + 52, 5012), (await player.Balance("SD"), await player.Balance("gg"), await player.Balance("ch")));
    }
}

public sealed class CalendarTestsOnSqlite() : CalendarTests(BackendTest.Sqlite);

public sealed class CalendarTestsOnPostgres() : CalendarTests(BackendTest.Postgres);
