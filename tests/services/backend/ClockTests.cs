/*
 * Lets clocks disagree, run ahead and jump, and checks that daily limits, prizes and the server's
 * time bear it. The first three tests set Clock.Now, which stands for the time of whichever server
 * is asked. The last one opens a server on a Machine, whose wall clock and elapsed time can be
 * moved separately, and on a shared store moves the database's clock as well. Told holds what the
 * server reported meanwhile.
 */
namespace Mercavia.Services.Tests;

/// <summary>What clocks do that differ, or go wrong.</summary>
public abstract class ClockTests(string store) : BackendTest(store)
{
    static readonly DateTimeOffset Midnight = new(2030, 1, 5, 0, 0, 0, TimeSpan.Zero);

    /// <summary>Two servers are asked in turn, whose clocks differ by a second.</summary>
    [Theory]
    [InlineData("ProcessShowResult", null, 4)]
    [InlineData("getRouletteReward", "Fortune", 10)]
    public async Task At_midnight_a_days_count_begins_once(string function, string? argument, int aDay)
    {
        Clock.Now = Midnight.AddHours(-1);
        var ann = await SignIn("Ann");
        await ann.Call("test.give", new Dictionary<string, int> { ["fortune_roulette_ticket"] = 50 });
        int given = 0;
        for (int i = 0; i < 50; i++)
        {
            // Even rounds are a second before midnight, odd ones at midnight, so the date changes
            // with each call.
            Clock.Now = Midnight.AddSeconds(i % 2 - 1);
            if (await ann.Refusal(function, argument) == null)
                given++;
        }
        // One day's count at least and two days' at most, so 4 to 8 for a limit of 4. If the count
        // began again at each change of date, all 50 calls would succeed.
        Assert.InRange(given, aDay, 2 * aDay);
    }

    [Fact]
    public async Task Nobody_waits_for_what_a_clock_wrote_that_was_weeks_ahead()
    {
        var day = Clock.Now;
        Clock.Now = day.AddDays(40);
        var ann = await SignIn("Ann");
        await ann.Call("test.give", new Dictionary<string, int> { ["101"] = 20, ["gold"] = 100 });
        string[] chests = [.. await FindChests()];
        await UseAll();
        // Back by 40 days: what was written above now lies in the future, and the same things must
        // work again at once.
        Clock.Now = day;
        ann = await SignIn("Ann");
        // UseAll reads this variable, so it has to hold the chests of the new day before the
        // second round.
        chests = [.. await FindChests()];
        await UseAll();

        async Task<IEnumerable<string>> FindChests() =>
            (await ann.Client.Ask(new GetCatalogue()))
                .Where(item => item.Prices?.GetValueOrDefault("MT") == 4u)
                .Select(item => item.ItemId);

        async Task UseAll()
        {
            // Four shows give the 4 tickets that the chest below costs.
            for (int i = 0; i < 4; i++)
                await ann.Call("ProcessShowResult");
            await ann.Client.Ask(new PurchaseItem(chests[0], "MT", 4));
            await ann.Call("tradePlayfabLootboxForTickets", new[] { new ExchangedItem("101", 5) });
            await ann.Client.Ask(new PurchaseItem("exchange_wnd_tickets_offer", "gg", 10));
            await ann.Call("getRouletteReward", "Fortune");
            var offer = await ann.Call("GetActiveOfferJson");
            Assert.InRange(offer!["endsAt"]!.GetValue<DateTimeOffset>(), Clock.Now, Clock.Now.AddDays(1));
        }
    }

    [Fact]
    public async Task A_day_that_a_clock_ended_too_early_has_its_prizes_once()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        await ann.Call("test.rate", new Statistic("Daily", 100_000_000));
        var now = Clock.Now;
        // The clock runs three days ahead, returns, and then really reaches the next day. Each
        // step counts from the same start.
        foreach (int days in new[] { 3, 0, 1 })
        {
            Clock.Now = now.AddDays(days);
            Service.RunDueWork();
            Clock.Now += TimeSpan.FromMinutes(1);
            Service.RunDueWork();
            // Bob's higher score comes after the early end of that day. When the day ends again he
            // must get no letter, and Ann no second one.
            if (days == 0)
                await bob.Call("test.rate", new Statistic("Daily", 200_000_000));
        }
        Assert.Equal((1, 0), (await CountLetters("Ann"), await CountLetters("Bob")));

        async Task<int> CountLetters(string name) => (await (await SignIn(name)).Call("getMails"))!["mail"]!.AsArray().Count;
    }

    [Fact]
    public async Task Servers_go_by_the_stores_clock_and_follow_it_in_no_jump()
    {
        var machine = new Machine();
        // Where both are one server, the machine's clock is moved instead of the store's.
        bool isShared = Second != Service;
        if (isShared)
        {
            // A function named like PostgreSQL's own adds the seconds of this table to the time.
            // Its body names the built-in one with its schema, so that it doesn't call itself.
            Execute("create table shift (seconds integer)");
            Execute("insert into shift values (0)");
            Execute(
                """
                create function clock_timestamp() returns timestamptz language sql as
                'select pg_catalog.clock_timestamp() + seconds * interval ''1 second'' from shift'
                """
            );
            // The machine is 50 minutes wrong from the start, which must not show in any answer.
            machine.Error = 3000;
        }
        var client = new BackendClient(new InProcessConnection(Open(machine)));
        Assert.InRange(await Ask(0), -1, 1);
        Assert.InRange(await Ask(0), -1, 1);
        Assert.Empty(Told);
        // The clock leaps by a day, yet the answer stays within a second of the right time and one
        // message tells of the jump.
        Assert.InRange(await Ask(24 * 60 * 60), -1, 1);
        Assert.Contains("jumped", Assert.Single(Told));

        // By how many seconds it's wrong, after a while.
        async Task<double> Ask(int ahead)
        {
            // Twenty seconds pass before each question. In the third, the shared store's clock is
            // 60 + 86,400 seconds ahead: a server that followed it would be wrong by 86,400, one
            // that doesn't by about 0.
            machine.Passed += 20;
            if (isShared)
                Execute($"update shift set seconds = {machine.Passed + ahead}");
            else
                machine.Error = ahead;
            return (await client.Ask(new GetServerTime()) - DateTime.UtcNow).TotalSeconds - machine.Passed;
        }
    }

    /// <summary>Of a server. All in seconds.</summary>
    sealed class Machine : TimeProvider
    {
        /// <summary>By which its clock is ahead.</summary>
        public int Error { get; set; }

        /// <summary>More than have really passed.</summary>
        public int Passed { get; set; }

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow().AddSeconds(Error + Passed);

        /// <summary>
        /// Leaves out Error, as elapsed time isn't touched by a wrongly set clock. That difference
        /// makes a jump recognizable. The frequency turns seconds into timestamp units.
        /// </summary>
        public override long GetTimestamp() => base.GetTimestamp() + Passed * TimestampFrequency;
    }
}

public sealed class ClockTestsOnSqlite() : ClockTests(Sqlite);

public sealed class ClockTestsOnPostgres() : ClockTests(Postgres);
