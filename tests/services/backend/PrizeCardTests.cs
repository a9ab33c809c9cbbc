/*
 * Checks that the prizes for a day's tasks reach a player exactly once, whether he opens the cards
 * himself or they come by letter. PlayFunctions adds backend functions that open and close
 * matches, so a test can choose how many tasks are done and on which day a match begins and ends.
 * Open and TakeLetters then fetch the prizes in their two ways, while moves of Clock and calls of
 * RunDueWork bring the end of the day. The two sealed classes run the same tests on SQLite and
 * PostgreSQL.
 */
using System.Text.Json.Nodes;

namespace Mercavia.Services.Tests;

public abstract class PrizeCardTests(string store) : BackendTest(store)
{
    static readonly string[] Kinds = ["DailyRewardPerTask", "DailyRewardThree", "DailyRewardBonus", "DailyRewardFive"];

    /// <summary>
    /// Runs once, before the first instance of either sealed class is made, so the functions are
    /// registered before a test calls them.
    /// </summary>
    static PrizeCardTests() => CloudFunctions.Register(typeof(PlayFunctions));

    [Fact]
    public async Task Each_card_brings_its_prize_once_when_it_is_earned()
    {
        var ann = await SignIn("Ann");
        Assert.NotNull(await Open(ann, "DailyRewardThree", 1));
        await ann.Call("test.doTasks", 3);
        Assert.Equal(3, (int)(await ann.Call("updateIndividualTasksStates"))!);
        // The JSON is compared as text, so a kind without a card has to be missing: three tasks
        // earn no DailyRewardFive.
        Assert.Equal(
            """{"DailyRewardPerTask":3,"DailyRewardThree":1,"DailyRewardBonus":1}""",
            (await ann.Call("getRewards"))!["unviewedCards"]!.ToJsonString()
        );
        foreach (var (kind, count) in new[] { ("DailyRewardFive", 1), ("DailyRewardBonus", -1), ("DailyRewardBonus", 0), ("gold", 1) })
            Assert.NotNull(await Open(ann, kind, count));

        // The answer may be lost, and he may go on at another device.
        var request = ann.Request("exchangeRewardCards", new { type = "DailyRewardBonus", count = 1 });
        // The very same request gets the same answer twice, while a new request for that card is
        // refused below. The balance shows a single payment: 5000 + 500 = 5500.
        Assert.Equal((await ann.Client.Ask(request)).Result, (await ann.Client.Ask(request)).Result);
        ann = await ann.Renew();
        Assert.NotNull(await Open(ann, "DailyRewardBonus", 1));
        Assert.Equal(5500, await ann.Balance("ch"));
        var received = (await ann.Call("getReceivedDailyRewards"))!.AsObject();
        Assert.Equal("DailyRewardBonus", received.Single(prize => (bool)prize.Value!).Key);
        Assert.Equal(8, received.Count);
    }

    [Fact]
    public async Task What_is_left_comes_by_letter_when_the_last_match_of_the_day_is_over()
    {
        Clock.Now = Clock.Now.UtcDateTime.Date.AddHours(23);
        var ann = await SignIn("Ann");
        await ann.Call("test.doTasks", 2);
        await ann.Call("test.begin");
        Clock.Now = Clock.Now.AddHours(2);
        Service.RunDueWork();
        ann = await SignIn("Ann");
        Assert.Empty(await ReadLetters(ann));
        // The match began at 23:00 and ends at 01:00. Its five tasks are counted from the first
        // one on and include the two done before, so the letter brings 5 tickets and not 7.
        await ann.Call("test.end", 5);
        // The second run must not send a second letter.
        for (int i = 0; i < 2; i++)
            Service.RunDueWork();
        var letter = Assert.Single(await ReadLetters(ann))!;
        Assert.Equal((5, 500), ((int)letter["items"]!["fortune_roulette_ticket"]!, (int)letter["items"]!["chips"]!));
        Assert.Equal("{}", (await ann.Call("getRewards"))!["unviewedCards"]!.ToJsonString());
    }

    /// <summary>He claims whatever comes to his mind, several things at once, for some weeks, some of which he doesn't play.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public async Task Whatever_he_does_he_gets_everything_once(int seed)
    {
        var random = new Random(seed);
        var (tickets, chips) = (0, 5000);
        for (int day = 0; day < 20; day++)
        {
            var client = await SignIn("Ann");
            await TakeLetters(client);
            var (done, played) = (random.Next(6), random.Next(6));
            for (int i = 0; i < 6; i++)
            {
                if (i == played)
                    await client.Call("test.doTasks", done);
                string kind = Kinds[random.Next(Kinds.Length)];
                // The counts, from -1 to 6, are drawn one after another while WhenAll walks the
                // sequence, so no two threads use the Random at once.
                await Task.WhenAll(Enumerable.Range(0, 3).Select(_ => Open(client, kind, random.Next(-1, 7))));
            }
            (tickets, chips) = (tickets + done, chips + (done >= 3 ? 500 : 0));
            // Midnight comes while he claims, or he is away for days.
            Clock.Now = Clock.Now.UtcDateTime.Date.AddDays(random.Next(10) == 0 ? 9 : 1).AddSeconds(random.Next(50_000));
            // A claim races with the due work of two services here. Whichever comes first, a card
            // may pay only once.
            await Task.WhenAll(
                Task.Run(Service.RunDueWork),
                Task.Run(Second.RunDueWork),
                Open(client, Kinds[random.Next(Kinds.Length)], 5)
            );
        }
        var ann = await SignIn("Ann");
        await TakeLetters(ann);
        // Each task done is worth one ticket, and three or more in a day another 500 chips: a day
        // with 4 tasks adds (4, 500), by card or by letter.
        Assert.Equal((tickets, chips), ((int)(await ann.Call("test.count", "fortune_roulette_ticket"))!, await ann.Balance("ch")));
    }

    /// <summary>
    /// Gives null when the claim is accepted and a text when it is refused.
    /// </summary>
    static Task<string?> Open(TestPlayer player, string type, int count) => player.Refusal("exchangeRewardCards", new { type, count });

    static async Task<JsonArray> ReadLetters(TestPlayer player) => (await player.Call("getMails"))!["mail"]!.AsArray();

    static async Task TakeLetters(TestPlayer player)
    {
        foreach (var letter in await ReadLetters(player))
            if (letter!["items"] != null)
                await player.Call("getItemsFromMail", (string)letter["id"]!);
    }

    static class PlayFunctions
    {
        /// <summary>Plays a match in which he does the first tasks of the day.</summary>
        [CloudFunction("test.doTasks")]
        static void Play(BackendCall call, int count)
        {
            Begin(call);
            End(call, count);
        }

        [CloudFunction("test.begin")]
        static void Begin(BackendCall call) =>
            new MatchBook(call).Open(new NotedMatch($"{Guid.CreateVersion7()}", $"{Guid.NewGuid()}", [call.PlayerId], 0));

        [CloudFunction("test.end")]
        static void End(BackendCall call, int count)
        {
            var book = new MatchBook(call);
            string id = book.FindLast(call.PlayerId)!;
            // Takes the tasks of the day on which the match began, not of the day on which it
            // ends, and credits the first ones with just the number each needs.
            var deeds = DailyTasks
                .Read(call, call.PlayerId, call.Calendar.Find(Period.Day, book.Find(id)!.Began))
                .Take(count)
                .ToDictionary(task => task.Key, task => (long)task.Value.Needs);
            book.Close(id, new MatchResult("Last", [new MatchPlayer(call.PlayerId, "1", true, false, false, 100, 0, Deeds: deeds)]));
        }

        [CloudFunction("test.count")]
        static int Count(BackendCall call, string item) => call.Inventory.Count(call.PlayerId, item);
    }
}

public sealed class PrizeCardTestsOnSqlite() : PrizeCardTests(BackendTest.Sqlite);

public sealed class PrizeCardTestsOnPostgres() : PrizeCardTests(BackendTest.Postgres);
