/*
 * Follows a player through the daily pawn offer: she reads it, names it as wanted, buys its key
 * with gold and exchanges the key for the pawn. The abstract class holds the tests, and the two
 * sealed classes at the end run them on their own database. The tests set the shared Clock to an
 * hour before midnight UTC, so that a small step leads into the next day and its new offer.
 */
namespace Mercavia.Services.Tests;

public abstract class OfferTests(string store) : BackendTest(store)
{
    static readonly DateTimeOffset Evening = new(2030, 1, 5, 23, 0, 0, TimeSpan.Zero);

    static async Task<OfferPreset> GetOffer(TestPlayer player) =>
        BackendJson.Read<OfferPreset>((await player.Call("GetActiveOfferJson"))!.ToJsonString());

    /// <summary>
    /// The price is read from the catalogue, so a purchase that is refused isn't refused for a
    /// wrong price.
    /// </summary>
    static PurchaseItem KeyTo(OfferPreset offer) =>
        new(offer.ProductForPurchase, "gg", Catalogue.Find(offer.ProductForPurchase)!.Prices!["gg"]);

    /// <summary>What the game says before it buys.</summary>
    static Task Want(TestPlayer player, string offer) =>
        player.Client.Ask(new UpdateUserData(new Dictionary<string, string?> { [PersonalOffers.Wanted] = offer }));

    static async Task<int> Count(TestPlayer player, string item) =>
        (await player.Client.Ask(new GetInventory())).Items.Count(owned => owned.ItemId == item);

    async Task<TestPlayer> SignInRich(string name)
    {
        var player = await SignIn(name);
        // A new account has 10 gold already, so this makes the 500 from which the tests count.
        await player.Call("test.give", new Dictionary<string, int> { ["gold"] = 490 });
        return player;
    }

    [Fact]
    public async Task Each_day_one_missing_pawn_is_paid_once_and_given_once()
    {
        Clock.Now = Evening;
        var ann = await SignInRich("Ann");
        var offer = await GetOffer(ann);
        Assert.Equal(Evening.AddHours(1).UtcDateTime, offer.EndsAt);
        Assert.Equal(offer.ID, (await GetOffer(ann)).ID);
        string pawn = offer.Main.ItemID;
        Assert.NotNull(await ann.Refusal("ExchangeRMKeyForOfferContent", new OfferKey(offer.ID)));

        await Want(ann, offer.ID);
        var twin = await TestPlayer.SignIn(new InProcessConnection(Second), "Ann");
        // Two sessions of one account buy the same key at once through two services. One of them
        // must fail, and the balance below shows that a single price was taken.
        var errors = await Task.WhenAll(Task.Run(() => ann.Client.Error(KeyTo(offer))), Task.Run(() => twin.Client.Error(KeyTo(offer))));
        Assert.Single(errors, error => error == null);
        int left = 500 - (int)KeyTo(offer).Price;
        Assert.Equal(left, await ann.Balance("gg"));

        // It comes also when he asks for it only the next day.
        Clock.Now = Evening.AddHours(2);
        ann = await ann.Renew();
        // The same request object is sent twice, like a repeat after a lost answer, and must get
        // the pawn in its answer both times. A new request for the same offer is refused, and the
        // inventory holds one pawn and no key.
        var request = ann.Request("ExchangeRMKeyForOfferContent", new OfferKey(offer.ID));
        Assert.Contains(pawn, (await ann.Client.Ask(request)).Result);
        Assert.Contains(pawn, (await ann.Client.Ask(request)).Result);
        Assert.NotNull(await ann.Refusal("ExchangeRMKeyForOfferContent", new OfferKey(offer.ID)));
        Assert.Equal((1, 0), (await Count(ann, pawn), await Count(ann, offer.ProductForPurchase)));
        Assert.Equal(left, await ann.Balance("gg"));
    }

    [Fact]
    public async Task Nobody_pays_for_another_offer_than_he_sees_or_for_what_he_has()
    {
        Clock.Now = Evening;
        var ann = await SignInRich("Ann");
        var seen = await GetOffer(ann);
        await Want(ann, seen.ID);
        Clock.Now = Evening.AddHours(1);
        var present = await GetOffer(ann);
        Assert.NotEqual(seen.ID, present.ID);
        // The first is the offer she named, but its day has ended at exactly midnight. The second
        // is today's, but she hasn't named it. The third has a product that isn't the one on
        // offer.
        foreach (
            var offer in new[]
            {
                seen,
                present,
                present with
                {
                    ProductForPurchase = present.ProductForPurchase == "Offer_1" ? "Offer_2" : "Offer_1",
                },
            }
        )
            Assert.NotNull(await ann.Client.Error(KeyTo(offer)));

        // It was in a chest.
        await ann.Call("test.give", new Dictionary<string, int> { [present.Main.ItemID] = 1 });
        await Want(ann, present.ID);
        // Now the offer is today's and named, so what refuses the purchase is that she owns the
        // pawn.
        Assert.NotNull(await ann.Client.Error(KeyTo(present)));
        var nothing = await GetOffer(ann);
        Assert.Equal((true, present.EndsAt), (nothing.IsEmpty, nothing.EndsAt));
        Assert.Equal(500, await ann.Balance("gg"));
    }

    [Fact]
    public async Task Who_has_all_pawns_is_offered_nothing_until_midnight()
    {
        Clock.Now = Evening;
        var ann = await SignIn("Ann");
        await ann.Call(
            "test.give",
            Catalogue.Items.Where(item => item.ItemId.StartsWith("character_")).ToDictionary(item => item.ItemId, _ => 1)
        );
        var offer = await GetOffer(ann);
        Assert.Equal((true, Evening.AddHours(1).UtcDateTime), (offer.IsEmpty, offer.EndsAt));
    }
}

public sealed class OffersOnSqlite() : OfferTests(Sqlite);

public sealed class OffersOnPostgres() : OfferTests(Postgres);
