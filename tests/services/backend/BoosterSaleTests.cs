/*
 * Checks the rules of the shop beyond plain prices: packs, the offer of the day, bonuses on gold,
 * and waiting times. The tests set the shared Clock by hand, since offers change at midnight and
 * waits end at a given moment. Where a refusal is expected for one of these rules, the player has
 * enough money, so that it can't come from an empty purse.
 */
namespace Mercavia.Services.Tests;

public abstract class BoosterSaleTests(string store) : BackendTest(store)
{
    /// <summary>Midnight of a day on which two doubles are sold for chips.</summary>
    static readonly DateTimeOffset DayOfDoubles = new(2030, 1, 5, 0, 0, 0, TimeSpan.Zero);

    // Sent twice, one request would be one purchase.
    static PurchaseItem Doubles => new("booster_for_chips_double", "ch", 600);

    /// <summary>
    /// Sold on the day after the doubles, and like them a new request on each access.
    /// </summary>
    static PurchaseItem Chances => new("booster_for_chips_chance", "ch", 600);

    [Fact]
    public async Task A_pack_is_as_many_boosters_for_those_who_can_pay()
    {
        TestFunctions.Register();
        var ann = await SignIn("Ann");
        // Refused with the 10 gold of the start. With 20 more she has 30, and 6 remain after
        // paying 24.
        Assert.NotNull(await ann.Client.Error(new PurchaseItem("boosters_10_double", "gg", 24)));
        await ann.Call("test.give", new Dictionary<string, int> { ["gold"] = 20 });
        await ann.Client.Ask(new PurchaseItem("boosters_10_double", "gg", 24));
        Assert.Equal(6, await ann.Balance("gg"));
        // The pack's own id doesn't reach the inventory; what arrives is ten uses of the single
        // booster.
        var pile = (await ann.Client.Ask(new GetInventory())).Items.Single();
        Assert.Equal(("booster_double", 10), (pile.ItemId, pile.RemainingUses));
    }

    [Fact]
    public async Task Each_day_has_one_offer_and_everybody_gets_it_once()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        // An hour before midnight it's still the day of the doubles, so the chances are refused.
        Clock.Now = DayOfDoubles.AddHours(23);
        Assert.NotNull(await ann.Client.Error(Chances));
        // Two presses at once, on two servers.
        var second = await TestPlayer.SignIn(new InProcessConnection(Second), "Ann");
        // On PostgreSQL the two requests meet in the store from separate servers; in memory Second
        // is the same service. One must win and one must fail, whichever comes first.
        var errors = await Task.WhenAll(Task.Run(() => ann.Client.Error(Doubles)), Task.Run(() => second.Client.Error(Doubles)));
        Assert.Single(errors, error => error == null);
        // 5000 less 600 once: the loser wasn't charged.
        Assert.Equal(4400, await ann.Balance("ch"));

        // No word of a client opens it again, or closes it for others.
        ann = await ann.Renew();
        // Function calls are checked against the session key, which a later sign-in replaces,
        // hence the Renew before this.
        await ann.Call("UseOffer");
        await ann.Call("SetStoreItemCooldown", new StoreItemCooldown("Boosters", Doubles.ItemId, "0.001"));
        Assert.NotNull(await ann.Client.Error(Doubles));
        await bob.Client.Ask(Doubles);

        // Midnight itself belongs to the new day.
        Clock.Now = DayOfDoubles.AddDays(1);
        Assert.NotNull(await ann.Client.Error(Doubles));
        await ann.Client.Ask(Chances);
        var ends = await ann.Call("GetStoreCooldowns", new StoreName("Boosters"));
        // Even an offer she hasn't bought is reported as waiting, until the next midnight, 7
        // January.
        Assert.Equal(DayOfDoubles.AddDays(2), ends!["booster_for_chips_throw_again"]!.GetValue<DateTimeOffset>());
    }

    [Fact]
    public async Task Gold_is_doubled_for_who_has_never_bought_so_much()
    {
        var ann = await SignIn("Ann");
        // 105,000 chips cover everything below, so the refusals come from the rules.
        await ann.Call("test.give", new Dictionary<string, int> { ["chips"] = 100_000 });
        await ann.Client.Ask(new PurchaseItem("Gold_02", "ch", 8700));
        // Having bought size 02 closes the bonus on the smaller size 01.
        foreach (string again in new[] { "Gold_First_01", "Gold_Returning_01" })
            Assert.NotNull(await ann.Client.Error(new PurchaseItem(again, "ch", 3000)));
        // Size 03 is larger than what she bought before, so it's doubled once to 120. After that
        // Gold_First_03 is closed too, and the plain Gold_03 gives 60.
        await ann.Client.Ask(new PurchaseItem("Gold_Special_03", "ch", 16800));
        Assert.NotNull(await ann.Client.Error(new PurchaseItem("Gold_First_03", "ch", 16800)));
        await ann.Client.Ask(new PurchaseItem("Gold_03", "ch", 16800));
        Assert.Equal(10 + 30 + 120 + 60, await ann.Balance("gg"));

        // After 30 days without a purchase the returning offer opens, and buying one closes the
        // others of its kind, even the larger.
        Clock.Now = Clock.Now.AddDays(30);
        await ann.Client.Ask(new PurchaseItem("Gold_Returning_01", "ch", 3000));
        Assert.NotNull(await ann.Client.Error(new PurchaseItem("Gold_Returning_02", "ch", 8700)));
    }

    [Fact]
    public async Task What_has_to_wait_is_told_and_not_sold()
    {
        var ann = await SignIn("Ann");
        const string single = "booster_double";
        static StoreItemCooldown Wait(string minutes) => new("Boosters", single, minutes);
        await ann.Call("SetStoreItemCooldown", Wait("1.5"));
        // A shorter wait must not cut the longer one: the end stays at 90 seconds, not 60.
        await ann.Call("SetStoreItemCooldown", Wait("1"));
        // Negative, not a number, too large for a time, and no number at all.
        foreach (string minutes in new[] { "-1", "NaN", "1e300", "soon" })
            Assert.NotNull(await ann.Refusal("SetStoreItemCooldown", Wait(minutes)));
        var ends = await ann.Call("GetStoreCooldowns", new StoreName("Boosters"));
        Assert.Equal(Clock.Now.AddSeconds(90), ends![single]!.GetValue<DateTimeOffset>());
        Assert.NotNull(await ann.Client.Error(new PurchaseItem(single, "gg", 3)));
        // The end is exclusive: at exactly 90 seconds the item is sold again.
        Clock.Now = Clock.Now.AddSeconds(90);
        await ann.Client.Ask(new PurchaseItem(single, "gg", 3));

        // A wish for longer than anybody waits ends no wait.
        ann = await SignIn("Bea");
        const string Tickets = "exchange_wnd_tickets_offer";
        await ann.Client.Ask(new PurchaseItem(Tickets, "gg", 10));
        // The tickets took all 10 gold, so without this the refusal below could come from lack of
        // money.
        await ann.Call("test.give", new Dictionary<string, int> { ["gold"] = 10 });
        // 31 days in minutes, 44640. The wait that the purchase began must hold regardless.
        await ann.Call("SetStoreItemCooldown", new StoreItemCooldown("", Tickets, $"{31 * 24 * 60}"));
        Assert.NotNull(await ann.Client.Error(new PurchaseItem(Tickets, "gg", 10)));
    }
}

public sealed class BoosterSaleOnSqlite() : BoosterSaleTests(Sqlite);

public sealed class BoosterSaleOnPostgres() : BoosterSaleTests(Postgres);
