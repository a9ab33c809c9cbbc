/*
 * Walks one player through the five daily prizes, setting the clock by hand. Ask gives the number
 * of entries in "progression", 5 while a prize waits and 0 otherwise, and the number of the day
 * whose prize is next. After the fifth it is 1 again.
 */
namespace Mercavia.Services.Tests;

public abstract class DailyBonusTests(string store) : BackendTest(store)
{
    [Fact]
    public async Task Each_day_brings_its_prize_once_and_a_missed_one_loses_nothing()
    {
        var ann = await SignIn("Ann");
        Assert.Equal((0, 1), await Ask());
        Assert.NotNull(await ann.Refusal("receiveDailyRewards", new { multiplier = 1 }));

        Clock.Now = Clock.Now.UtcDateTime.Date.AddDays(1);
        Assert.Equal((5, 1), await Ask());
        int chips = await ann.Balance("ch");
        // Impatient, and with a wish of his own.
        var refusals = await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => ann.Refusal("receiveDailyRewards", new { multiplier = 4 })));
        // Of four claims at once, one succeeds and pays 400 chips.
        Assert.Single(refusals, refusal => refusal == null);
        Assert.Equal(chips + 400, await ann.Balance("ch"));
        // The last tick before midnight still belongs to the claimed day.
        Clock.Now = Clock.Now.AddDays(1).AddTicks(-1);
        Assert.Equal((0, 2), await Ask());

        for (int day = 2; day <= 5; day++)
        {
            // Goes on by two, three, four and then five days. Though days are missed, the next
            // prize in the row is still the one offered.
            Clock.Now = Clock.Now.AddDays(day);
            Assert.Equal((5, day), await Ask());
            await ann.Call("receiveDailyRewards", new { multiplier = 1 });
        }
        Assert.Equal((chips + 4300, 15, 20), (await ann.Balance("ch"), await ann.Balance("gg"), await ann.Balance("SD")));
        Assert.Equal((0, 1), await Ask());

        async Task<(int Days, int Day)> Ask()
        {
            var reply = (await ann.Call("getDailyReward"))!;
            return (reply["progression"]!.AsArray().Count, int.Parse((string)reply["daysCount"]!));
        }
    }
}

public sealed class DailyBonusTestsOnSqlite() : DailyBonusTests(BackendTest.Sqlite);

public sealed class DailyBonusTestsOnPostgres() : DailyBonusTests(BackendTest.Postgres);
