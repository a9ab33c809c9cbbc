/*
 * Checks that a player who is down to 249 chips or fewer finds a letter with 500 at sign-in, up to
 * three times a day.
 */
namespace Mercavia.Services.Tests;

public abstract class RescueTests(string store) : BackendTest(store)
{
    [Fact]
    public async Task Who_has_lost_his_chips_gets_some_three_times_a_day()
    {
        var ann = await SignIn("Ann");
        await ann.Client.Ask(new SubtractCurrency("ch", 4750));
        ann = await SignIn("Ann");
        // 5000 - 4750 leaves 250, which brings no letter yet; the next day starts with one chip
        // less.
        Assert.Empty(await Read());

        Clock.Now = Clock.Now.UtcDateTime.Date.AddDays(1);
        await ann.Client.Ask(new SubtractCurrency("ch", 1));
        for (int day = 0; day < 2; day++)
        {
            for (int i = 0; i < 5; i++)
            {
                // While help lies in the box there is no more of it.
                foreach (string _ in new[] { "phone", "desk" })
                    ann = await SignIn("Ann");
                // The pattern doesn't match an empty list, so a round without a letter takes
                // nothing.
                if (await Read() is [.., var letter])
                    await ann.Call("getItemsFromMail", letter);
                // The very first letter meets the 249 chips left and makes 749, later ones make
                // 500, and the fourth and fifth rounds stay at 0.
                Assert.Equal(i < 3 ? 500 + (day + i == 0 ? 249 : 0) : 0, await ann.Balance("ch"));
                await ann.Client.Ask(new SubtractCurrency("ch", (uint)await ann.Balance("ch")));
            }
            Clock.Now = Clock.Now.AddDays(1);
        }

        async Task<string[]> Read() =>
            [
                .. (await ann.Call("getMails"))!["mail"]!
                    .AsArray()
                    .Where(letter => letter!["items"] != null)
                    .Select(letter => (string)letter!["id"]!),
            ];
    }
}

public sealed class RescueTestsOnSqlite() : RescueTests(BackendTest.Sqlite);

public sealed class RescueTestsOnPostgres() : RescueTests(BackendTest.Postgres);
