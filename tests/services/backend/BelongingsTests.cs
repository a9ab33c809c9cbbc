/*
 * Checks what players own: buying and using up items, turning duplicates into stardust, and
 * redeeming codes. Requests go through the client and game functions through Call, while test.give
 * hands out what a test needs. The tests keep a running account of a new player's 5000 ch and 10
 * gg, so a changed price or gift, or an added step, shifts the figures after it.
 */
using System.Text.Json.Nodes;

namespace Mercavia.Services.Tests;

public abstract class BelongingsTests : BackendTest
{
    protected BelongingsTests(string store)
        : base(store) => TestFunctions.Register();

    [Fact]
    public async Task Items_are_bought_at_their_price_used_up_and_remembered()
    {
        var ann = await SignIn("Ann");
        await ann.Client.Ask(new PurchaseItem("booster_double", "gg", 3));
        await ann.Client.Ask(new PurchaseItem("booster_double", "gg", 3));
        // A wrong price or currency is refused instead of being corrected. After two purchases at
        // 3 there are 4 gold left, so taking 5 fails as well.
        Assert.NotNull(await ann.Client.Error(new PurchaseItem("booster_double", "gg", 0)));
        Assert.NotNull(await ann.Client.Error(new PurchaseItem("booster_double", "ch", 3)));
        Assert.NotNull(await ann.Client.Error(new SubtractCurrency("gg", 5)));
        // Both purchases end up in one pile with two uses; Single would throw if there were two
        // piles.
        var pile = (await ann.Client.Ask(new GetInventory())).Items.Single();
        Assert.Equal(("booster_double", 2), (pile.ItemId, pile.RemainingUses));

        var bob = await SignIn("Bob");
        // An instance can be used up by its owner alone, even if another player knows its id.
        Assert.NotNull(await bob.Client.Error(new ConsumeItem(pile.InstanceId, 1)));
        Assert.Equal(1, (await ann.Client.Ask(new ConsumeItem(pile.InstanceId, 1))).RemainingUses);
        // Asking for more uses than are left takes none, so the last one can still be consumed.
        Assert.NotNull(await ann.Client.Error(new ConsumeItem(pile.InstanceId, 2)));
        Assert.Equal(0, (await ann.Client.Ask(new ConsumeItem(pile.InstanceId, 1))).RemainingUses);
        Assert.Equal(3, (await ann.Client.Ask(new SubtractCurrency("gg", 1))).Balance);

        string[] keys = ["ChipsHistory[0]", "GoldHistory[1]", "ItemsHistory[0]"];
        var histories = await ann.Client.Ask(new GetUserData(keys, UserDataStore.ReadOnly));
        Assert.Equal([5000], Numbers(histories[keys[0]], "Change"));
        // Newest first: 1 subtracted, two boosters at 3, and the 10 of the start. The refused
        // attempts left no entry. Gold is kept one level deeper than chips, under "google".
        Assert.Equal([-1, -3, -3, 10], Numbers(JsonNode.Parse(histories[keys[1]])!["google"]!.ToJsonString(), "Change"));
        // Two purchases and two uses that went through.
        Assert.Equal(4, JsonNode.Parse(histories[keys[2]])!.AsArray().Count);
        Assert.Empty(await bob.Client.Ask(new GetUserData(keys, UserDataStore.ReadOnly, ann.Id)));
    }

    [Fact]
    public async Task An_item_is_made_ones_own_once_and_then_turns_to_stardust()
    {
        var ann = await SignIn("Ann");
        var choice = new { Platform = "PlayfabItems", DefinitionID = "character_02_03" };
        // Refused as long as she doesn't have the item.
        Assert.NotNull(await ann.Refusal("ActivateItem", choice));
        await ann.Call("test.give", new Dictionary<string, int> { ["character_02_03"] = 2 });
        Assert.Equal("character_02_03", (string?)(await ann.Call("ActivateItem", choice))!["DefinitionID"]);
        // The first copy was activated for good, so the second is exchanged for 25 stardust, and
        // ActivatedItems still lists the item once.
        Assert.Equal("25", (string?)(await ann.Call("ActivateItem", choice))!["stardust"]);
        Assert.Equal(25, await ann.Balance("SD"));
        var data = await ann.Client.Ask(new GetUserData(["ActivatedItems"], UserDataStore.ReadOnly));
        Assert.Equal("""["character_02_03"]""", data["ActivatedItems"]);
        // Items without a rarity are left out of the answer.
        var rarities = await ann.Call("getItemsRarities", new[] { "character_02_03", "Item_100", "booster_double" });
        Assert.Equal("""{"character_02_03":"2"}""", rarities!.ToJsonString());
    }

    [Fact]
    public async Task Codes_are_redeemed_once_and_guessed_in_vain()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        async Task<string?> Redeem(TestPlayer player, string code) =>
            (string?)(await player.Call("tryRedeemUniversalPromocode", code))!["Error"];
        // Case and surrounding blanks don't matter, so the second spelling counts as the same
        // code.
        Assert.Equal(["None", "AlreadyRedeemed"], [await Redeem(ann, "mercavia"), await Redeem(ann, "MERCAVIA ")]);
        Assert.Equal("None", await Redeem(bob, "MERCAVIA"));
        Assert.Equal("Expired", await Redeem(ann, "HARBOUR-LIGHTS"));
        // 5000 of the start and 1000 for the one code that worked; the repeated and the expired
        // one gave nothing.
        Assert.Equal(6000, await ann.Balance("ch"));

        const string coupon = "FIRST-GUEST-OF-THE-GRAND-HOTEL";
        // Unlike the code above, which Bob could use after Ann, a coupon is spent for everybody
        // once one player has it.
        Assert.Equal(["gift_suitcase"], await ann.Client.Ask(new RedeemCoupon(coupon)));
        Assert.Equal(BackendErrorCode.SpentCode, await bob.Client.Error(new RedeemCoupon(coupon)));
        Assert.Equal(BackendErrorCode.UnknownCode, await bob.Client.Error(new RedeemCoupon("FIRST")));
        // The suitcase adds 2000 chips to 6000 and 10 gold to 10.
        Assert.Equal((8000, 20), (await ann.Balance("ch"), await ann.Balance("gg")));
        Assert.Equal(2000, (int?)(await ann.Call("getParsedPromocodeGiftsContent"))!["gift_suitcase"]!["chips"]);

        // One was wrong already.
        Service.Settings = Service.Settings with { Limits = new() { WrongCodesPerHour = 3 } };
        // Both ways of redeeming share one count: "FIRST" was the first miss, and these two make
        // three.
        Assert.Equal(
            ("CodeNotFound", BackendErrorCode.UnknownCode),
            (await Redeem(bob, "GUESS"), await bob.Client.Error(new RedeemCoupon("GUESS")))
        );
        // At the limit even codes that exist are turned away, so the answer gives nothing away
        // about them.
        Assert.Equal(
            ("InvalidParameters", BackendErrorCode.TooMany),
            (await Redeem(bob, "MERCAVIA"), await bob.Client.Error(new RedeemCoupon(coupon)))
        );
        // Just past the hour in which misses count. AlreadyRedeemed instead of InvalidParameters
        // shows that the block is over and the earlier redemption is still known.
        Clock.Now += TimeSpan.FromHours(1.1);
        bob = await SignIn("Bob");
        Assert.Equal("AlreadyRedeemed", await Redeem(bob, "MERCAVIA"));
    }

    /// <summary>
    /// Keeps the order of the entries and throws if one lacks the member or holds no whole number
    /// there.
    /// </summary>
    static IEnumerable<int> Numbers(string json, string member) =>
        JsonNode.Parse(json)!.AsArray().Select(entry => entry![member]!.GetValue<int>());
}

public sealed class BelongingsOnSqlite() : BelongingsTests(Sqlite);

public sealed class BelongingsOnPostgres() : BelongingsTests(Postgres);
