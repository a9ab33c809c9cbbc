/*
 * Checks the prize wheels: what a turn costs, how many there are in a day, what lands in the
 * player's purse and how things are traded for tickets. GetData reads the state of a wheel, Read
 * unpacks the prizes from a reply and ReadPurse counts what a player has, so the tests can compare
 * the purse before and after with the prizes announced. Moving Clock to the next day renews the
 * wheels. The chance test at the end needs no player and no store, and draws straight from the
 * planned prizes.
 */
using System.Text.Json;

namespace Mercavia.Services.Tests;

public abstract class RouletteTests(string store) : BackendTest(store)
{
    [Fact]
    public async Task A_ticket_wheel_turns_ten_times_a_day_and_gives_what_it_says()
    {
        var ann = await SignIn("Ann");
        Assert.Equal((1, 10), await Ask());
        var before = await ReadPurse(ann);
        // Impatient: only the free turn is there.
        string?[] refusals = await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => ann.Refusal("getRouletteReward", "Fortune")));
        // Four calls compete for one turn, and the null marks the only one that got it.
        Assert.Single(refusals, refusal => refusal == null);
        // Except compares name and count together, so what remains is the one entry that the prize
        // changed.
        Assert.Single((await ReadPurse(ann)).Except(before));
        Assert.Equal((0, 9), await Ask());

        await ann.Call("test.give", new Dictionary<string, int> { ["fortune_roulette_ticket"] = 12 });
        before = await ReadPurse(ann);
        // The answer gets lost, and the game asks again.
        var request = ann.Request("getRouletteReward", "Fortune");
        var first = await ann.Client.Ask(request);
        Assert.Equal(first.Result, (await ann.Client.Ask(request)).Result);
        // There were 12 tickets and 9 turns, and the repeated request used up one of each, not
        // two.
        Assert.Equal((11, 8), await Ask());
        var prizes = Read(first);
        foreach (var (prize, count) in Read(await ann.Client.Ask(ann.Request("getRouletteRewardsForAllSpins", "Fortune"))))
            prizes[prize] = prizes.GetValueOrDefault(prize) + count;
        foreach (var (prize, count) in prizes)
        {
            // Prizes call money by a name such as chips, while the purse keeps it under its code,
            // here ch. Things have no code and keep their names.
            string id = Currencies.Find(prize) ?? prize;
            before[id] = before.GetValueOrDefault(id) + count;
        }
        // One ticket went for the single turn and 8 for all the turns left: 12 - 1 - 8 = 3.
        before["fortune_roulette_ticket"] = 3;
        Assert.Equal(before.OrderBy(each => each.Key), (await ReadPurse(ann)).OrderBy(each => each.Key));
        Assert.Equal((3, 0), await Ask());
        Assert.NotNull(await ann.Refusal("getRouletteReward", "Fortune"));
        Assert.NotNull(await ann.Refusal("getRouletteRewardsForAllSpins", "Fortune"));

        Clock.Now = Clock.Now.UtcDateTime.Date.AddDays(1);
        // The free ticket of the new day joins the 3 that were left.
        Assert.Equal((4, 10), await Ask());

        async Task<(int, int)> Ask()
        {
            var data = await GetData(ann, "Fortune");
            return (data.TicketAmount, data.SpinsLeft);
        }
    }

    [Fact]
    public async Task The_chips_wheel_costs_twice_as_much_each_time_until_the_day_ends()
    {
        var ann = await SignIn("Ann");
        // Brings him to 8000 chips whatever he began with, enough for 1000 + 2000 + 4000 = 7000
        // even if he wins none.
        await ann.Call("test.give", new Dictionary<string, int> { ["chips"] = 8000 - await ann.Balance("ch") });
        foreach (int cost in new[] { 1000, 2000, 4000 })
        {
            Assert.Equal(cost, (await GetData(ann, "Capitalist")).CurrentSpinCost);
            int chips = await ann.Balance("ch");
            var prize = Read(await ann.Client.Ask(ann.Request("getRouletteReward", "Capitalist")));
            // The prize can be chips too, so it has to be added to what the turn took.
            Assert.Equal(chips - cost + prize.GetValueOrDefault("chips"), await ann.Balance("ch"));
        }
        Assert.NotNull(await ann.Refusal("getRouletteRewardsForAllSpins", "Capitalist"));
        Assert.NotNull(await ann.Refusal("getRouletteReward", "Roulettes"));

        Clock.Now = Clock.Now.UtcDateTime.Date.AddDays(1);
        Assert.Equal(1000, (await GetData(ann, "Capitalist")).CurrentSpinCost);
    }

    [Theory]
    [InlineData("Fortune", "101", 2, 10)]
    [InlineData("Tournament", "dice_03_05", 3, 5)]
    public async Task Things_become_tickets(string wheel, string thing, int price, int most)
    {
        var ann = await SignIn("Ann");
        await ann.Call("test.give", new Dictionary<string, int> { [thing] = 50, ["booster_double"] = 6 });
        Task<string?> Trade(string item, int count) =>
            ann.Refusal($"TradePlayfabItemsFor{wheel}RouletteTicket", new[] { new { itemId = item, count } });

        Assert.NotNull(await Trade("booster_double", 6));
        Assert.NotNull(await Trade(thing, price + 1));
        Assert.NotNull(await Trade(thing, -price));
        // He has 50 of the thing, so it is the limit that refuses and not a shortage: on Fortune
        // this asks 2 * 11 = 22 things for 11 tickets where 10 is the most.
        Assert.NotNull(await Trade(thing, price * (most + 1)));
        int had = (await GetData(ann, wheel)).TicketAmount;
        Assert.Null(await Trade(thing, price * 2));
        var data = await GetData(ann, wheel);
        Assert.Equal((had + 2, 2), (data.TicketAmount, data.ExchangedTickets));
        // Tickets he had before count towards the limit. With one on Fortune, 10 - 1 - 2 = 7 more
        // fill it, and the next trade is refused though he has things left.
        Assert.Null(await Trade(thing, price * (most - had - 2)));
        Assert.NotNull(await Trade(thing, price));
        Clock.Now = Clock.Now.UtcDateTime.Date.AddDays(1);
        Assert.Equal(0, (await GetData(ann, wheel)).ExchangedTickets);
    }

    [Fact]
    public async Task The_plan_begins_with_the_wheel_of_today()
    {
        var ann = await SignIn("Ann");
        var plan = (await ann.Call("getFullFortuneRouletteRewardsSchedule", "Tournament")).Deserialize<RouletteDay[]>(BackendJson.Options)!;
        var today = await GetData(ann, "Tournament");
        Assert.Equal(today.Content, plan[0].Content);
        Assert.Equal(today.EndDate, plan[0].EndDate);
        // The end of each day must be the start of the next, so the plan has no gap and no
        // overlap.
        Assert.Equal(plan.Skip(1).Select(day => day.StartDate), plan.SkipLast(1).Select(day => day.EndDate));
        Assert.NotEqual(plan[0].Content, plan[1].Content);
    }

    static async Task<RouletteData> GetData(TestPlayer player, string wheel) =>
        (await player.Call("getRouletteData", wheel)).Deserialize<RouletteData>(BackendJson.Options)!;

    /// <summary>
    /// The payload is JSON inside a string of the response, so it takes two readings. ToDictionary
    /// throws on a repeated type, so the reply for many turns must already have its prizes summed.
    /// </summary>
    static Dictionary<string, int> Read(FunctionReply reply) =>
        BackendJson
            .Read<Reward[]>(BackendJson.Read<CloudScriptResponse>(reply.Result!).PayloadJson!)
            .ToDictionary(prize => prize.Type, prize => prize.Value);

    /// <summary>Money and things.</summary>
    static async Task<Dictionary<string, int>> ReadPurse(TestPlayer player)
    {
        var all = await player.Client.Ask(new GetInventory());
        // Several stacks of one thing are added up, and an item without a number of uses counts as
        // 1. An item id equal to a currency code would make ToDictionary throw.
        return all
            .Items.GroupBy(item => item.ItemId)
            .Select(same => KeyValuePair.Create(same.Key, same.Sum(item => item.RemainingUses ?? 1)))
            .Concat(all.Balances)
            .ToDictionary();
    }
}

public sealed class RouletteTestsOnSqlite() : RouletteTests(BackendTest.Sqlite);

public sealed class RouletteTestsOnPostgres() : RouletteTests(BackendTest.Postgres);

public sealed class RouletteChanceTests
{
    [Theory]
    [InlineData("Fortune", "26 20 16 14 12 5 5 2")]
    [InlineData("Tournament", "30 20 16 14 10 5 4 1")]
    [InlineData("Capitalist", "26 22 20 14 8 5 4 1")]
    public void A_million_turns_fall_as_planned(string name, string chances)
    {
        const int Turns = 1_000_000;
        var wheel = new CalendarPrizes(new GameCalendar(), Period.Day, 0).Read<Dictionary<string, Roulette>>("Roulettes")[name];
        // The fixed seed repeats the same draws, so the result doesn't change from run to run.
        var random = new Random(1);
        var counts = Enumerable.Range(0, Turns).Select(_ => wheel.Draw(random)).CountBy(pie => pie).ToDictionary();
        Assert.Equal(chances, string.Join(' ', wheel.Content.Select(pie => pie.Weight).OrderDescending()));
        // The weights of each wheel add up to 100 and so are percentages: a weight of 26 allows
        // 258,000 to 262,000 of the million turns. A pie that was never drawn has no key in counts
        // and fails the test as well.
        Assert.All(wheel.Content, pie => Assert.Equal(pie.Weight, counts[pie] * 100.0 / Turns, .2));
    }
}
