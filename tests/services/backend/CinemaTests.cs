/*
 * Checks the cinema: tickets ("MT") earned by ProcessShowResult, the day's chests sold for them,
 * and pieces of the day's sets sold for stardust ("SD"). The tests move Clock.Now from day to day
 * and look at balances, the catalogue and refusals, also when two programs of one player call at
 * once. A null refusal or error means that the call succeeded. The class is abstract, and the two
 * sealed ones run it on their stores.
 */
namespace Mercavia.Services.Tests;

public abstract class CinemaTests(string store) : BackendTest(store)
{
    /// <summary>Midnight of a day whose first chest is 101.</summary>
    static readonly DateTimeOffset Day = new(2030, 7, 31, 0, 0, 0, TimeSpan.Zero);

    // Sent twice, one request would be one purchase.
    static PurchaseItem Chest(string id) => new(id, "MT", 4);

    [Fact]
    public async Task Four_presses_a_day_give_a_ticket_each_from_however_many_programs()
    {
        // An hour before midnight, so the count must start again after one hour and not after a
        // whole day.
        Clock.Now = Day.AddHours(23);
        var ann = await SignIn("Ann");
        // The same player and session in a second program, which must share the four tickets with
        // the first.
        var second = new TestPlayer(ann.Client, ann.Id, ann.SessionKey);
        // An answer was lost: the same call comes again.
        var call = ann.Request("ProcessShowResult");
        // One request object is sent twice and must count once, hence the balance of 1.
        await ann.Client.Ask(call);
        await ann.Client.Ask(call);
        Assert.Equal(1, await ann.Balance("MT"));
        // One of the day's four is used, so three of these six succeed, whichever program comes
        // first.
        var refusals = await Task.WhenAll(
            Enumerable.Range(0, 6).Select(i => Task.Run(() => (i % 2 == 0 ? ann : second).Refusal("ProcessShowResult")))
        );
        Assert.Equal(3, refusals.Count(refusal => refusal == null));
        Assert.Equal(4, await ann.Balance("MT"));
        var left = await ann.Call("getMovieTicketsLeft");
        Assert.Equal((0, Day.AddDays(1)), ((int)left!["count"]!, left["renewed"]!.GetValue<DateTimeOffset>()));

        Clock.Now = Day.AddDays(1);
        // The answer tells how many are left: 4 - 1 = 3.
        Assert.Equal(3, (int)(await ann.Call("ProcessShowResult"))!["count"]!);
        Assert.Equal(5, await ann.Balance("MT"));
    }

    [Fact]
    public async Task The_days_chests_are_sold_once_each_and_yesterdays_to_who_still_sees_them()
    {
        Clock.Now = Day.AddHours(23);
        var ann = await SignIn("Ann");
        await ann.Call("test.give", new Dictionary<string, int> { ["MT"] = 100 });
        // Finds the day's chests by their price of 4 tickets. Items without prices, or without one
        // in tickets, fall out.
        async Task<string[]> Shelf() =>
            [
                .. (await ann.Client.Ask(new GetCatalogue()))
                    .Where(item => item.Prices?.GetValueOrDefault("MT") == 4u)
                    .Select(item => item.ItemId),
            ];
        Assert.Equal(["101", "1701", "3301"], await Shelf());
        await ann.Client.Ask(Chest("101"));
        Assert.NotNull(await ann.Client.Error(Chest("101")));
        // This chest belongs to the next day and can't be bought early.
        Assert.NotNull(await ann.Client.Error(Chest("201")));

        Clock.Now = Day.AddDays(1);
        Assert.Equal(["201", "1801", "3401"], await Shelf());
        // 1701 is yesterday's and was not bought then, so it's still sold beside today's 201. Two
        // days after its own day, 3301 is refused.
        foreach (string chest in new[] { "1701", "201" })
            await ann.Client.Ask(Chest(chest));
        Clock.Now = Day.AddDays(2);
        Assert.NotNull(await ann.Client.Error(Chest("3301")));
        // Three chests were paid for, at 4 each: 100 - 12 = 88. The refused ones cost nothing.
        Assert.Equal(88, await ann.Balance("MT"));
    }

    [Fact]
    public async Task Only_what_a_player_lacks_of_the_days_sets_is_sold_to_him_once()
    {
        Clock.Now = Day;
        var ann = await SignIn("Ann");
        await ann.Call(
            "test.give",
            new Dictionary<string, int>
            {
                ["stardust"] = 10_000,
                ["dice_17_02"] = 1,
                ["character_17_01"] = 1,
            }
        );
        // The character is activated while the dice stay in the inventory. Both must count as
        // owned.
        await ann.Call("ActivateItem", new ItemActivation(null, null, "character_17_01", null, null));
        var pieces = (await ann.Client.Ask(new GetCatalogue())).Where(item => item.Prices?.ContainsKey("SD") == true).ToList();
        string[] ids = [.. pieces.Select(piece => piece.ItemId)];
        Assert.Contains("Promo_money_48_01", ids);
        Assert.Contains("Promo_dice_17_01", ids);
        Assert.DoesNotContain("Promo_dice_18_01", ids);
        foreach (string owned in new[] { "Promo_dice_17_02", "Promo_character_17_01", "Promo_buildings_01_01" })
        {
            Assert.DoesNotContain(owned, ids);
            // Being off the shelf isn't enough: asking for it by its id must fail too.
            Assert.NotNull(await ann.Client.Error(new PurchaseItem(owned, "SD", 40)));
        }

        // Two programs press at once.
        var errors = await Task.WhenAll(
            Enumerable.Range(0, 2).Select(_ => Task.Run(() => ann.Client.Error(new PurchaseItem("Promo_dice_17_01", "SD", 40))))
        );
        Assert.Single(errors, error => error == null);
        // The buyer names the price himself, and one that differs from the catalogue's is refused.
        Assert.NotNull(await ann.Client.Error(new PurchaseItem("Promo_dice_17_03", "SD", 1)));
        // One piece was paid for: 10,000 - 40.
        Assert.Equal(9960, await ann.Balance("SD"));
        Assert.Single((await ann.Client.Ask(new GetInventory())).Items, item => item.ItemId == "dice_17_01");
    }
}

public sealed class CinemaOnSqlite() : CinemaTests(Sqlite);

public sealed class CinemaOnPostgres() : CinemaTests(Postgres);
