/*
 * Checks the two ways to tournament tickets ("TT"), trading five chests and buying the offer for
 * gold, each with its waiting time. The tests give the player what he needs, try trades that must
 * fail, and move the clock to where the next one is allowed. LootboxContentTests needs no store
 * and checks that what chests and their schedule name exists.
 */
using System.Text.Json.Nodes;

namespace Mercavia.Services.Tests;

public abstract class ExchangeTests : BackendTest
{
    protected ExchangeTests(string store)
        : base(store) => TestFunctions.Register();

    [Fact]
    public async Task Five_chests_bring_a_ticket_once_in_eight_hours()
    {
        var ann = await SignIn("Ann");
        await ann.Call(
            "test.give",
            new Dictionary<string, int>
            {
                ["101"] = 9,
                ["201"] = 3,
                ["booster_double"] = 5,
            }
        );
        // Gives the refusal, or null when the trade went through.
        Task<string?> Trade(params (string ItemId, int Count)[] things) =>
            ann.Refusal("tradePlayfabLootboxForTickets", things.Select(thing => new { itemId = thing.ItemId, count = thing.Count }));

        Assert.NotNull(await Trade(("101", 4)));
        // Adds up to five, but by way of a negative count.
        Assert.NotNull(await Trade(("101", 6), ("201", -1)));
        // Five chests, of which the player has three.
        Assert.NotNull(await Trade(("201", 5)));
        Assert.NotNull(await Trade(("booster_double", 5)));
        // He has enough for a second trade of five, though not of this mix, and one of the three
        // may succeed. It leaves 9 - 3 = 6 and 3 - 2 = 1.
        var refusals = await Task.WhenAll(Enumerable.Range(0, 3).Select(_ => Trade(("101", 3), ("201", 2))));
        Assert.Single(refusals, refusal => refusal == null);
        Assert.Equal(1, await ann.Balance("TT"));
        var left = (await ann.Client.Ask(new GetInventory())).Items.ToDictionary(item => item.ItemId, item => item.RemainingUses);
        Assert.Equal((6, 1, 5), (left["101"], left["201"], left["booster_double"]));
        Assert.Equal(Clock.Now.AddHours(8).UtcDateTime, (DateTime)(await ann.Call("getTournamentOfferCooldown"))![TicketExchange.Chests]!);

        // The wait is over at exactly eight hours, not a moment later.
        Clock.Now = Clock.Now.AddHours(8);
        Assert.Null(await Trade(("101", 5)));
    }

    [Fact]
    public async Task Tickets_are_sold_to_each_player_once_a_day()
    {
        var ann = await SignIn("Ann");
        // A request that is sent again is the same purchase.
        static PurchaseItem Offer() => new("exchange_wnd_tickets_offer", "gg", 10);
        await ann.Client.Ask(Offer());
        Assert.Equal(3, await ann.Balance("TT"));
        // Gold is given first, so that the refusal can't come from a lack of money.
        await ann.Call("test.give", new Dictionary<string, int> { ["gold"] = 20 });
        Assert.NotNull(await ann.Client.Error(Offer()));
        Clock.Now = Clock.Now.AddDays(1);
        await ann.Client.Ask(Offer());
    }
}

public sealed class ExchangeTestsOnSqlite() : ExchangeTests(BackendTest.Sqlite);

public sealed class ExchangeTestsOnPostgres() : ExchangeTests(BackendTest.Postgres);

public sealed class LootboxContentTests
{
    [Fact]
    public void All_that_chests_and_their_plan_name_can_be_given()
    {
        // "gadgets" is accepted by name, being looked up neither as a currency nor as an item.
        static bool Exists(string? id) => id == "gadgets" || Currencies.Find(id!) != null || Catalogue.Find(id!) != null;
        Assert.All(LootboxFunctions.All, chest =>
        {
            Assert.Equal(1, Catalogue.Find(chest.Key)!.Uses);
            // The place in this list is the number in the catalogue: "Rare" is 3 and no rarity 0.
            // An unknown word gives -1.
            Assert.Equal(
                Catalogue.Find(chest.Key)!.Rarity,
                Array.IndexOf(["", "Common", "Uncommon", "Rare", "Epic", "Legendary"], chest.Value.Rarity)
            );
            // "LootboxSkinFree" may stand as a price though nothing of that name is looked up.
            Assert.True(chest.Value.Price == "LootboxSkinFree" || Exists(chest.Value.Price), chest.Value.Price);
            Assert.All(chest.Value.Content!, entry => Assert.True(Exists(entry.Type), entry.Type));
        });
        // The schedule is a list of groups of ids, and each id must be a chest that
        // LootboxFunctions knows.
        var plan = JsonNode.Parse(Content.FindTitle("LootboxesSchedule")!)!["Schedule"]!.AsArray();
        Assert.All(plan.SelectMany(group => group!.AsArray()), id => Assert.Contains($"{id}", LootboxFunctions.All.Keys));
    }
}
