/*
 * Takes one player through a gold pass, from spending gold and claiming ranks to the end of the
 * month; the tests sit in an abstract class that the two sealed classes at the end run on one
 * store each.
 */
using System.Text.Json.Nodes;

namespace Mercavia.Services.Tests;

public abstract class GoldPassTests(string store) : BackendTest(store)
{
    [Fact]
    public async Task Each_month_spent_gold_brings_each_prize_once()
    {
        var ann = await SignIn("Ann");
        await ann.Call("test.give", new Dictionary<string, int> { ["gold"] = 500 });
        await ann.Client.Ask(new SubtractCurrency("gg", 49));
        // Progress is the gold spent, and the first rank opens at 50, so 49 is refused.
        Assert.NotNull(await ann.Refusal("grantGoldPassReward", "RankOne"));
        await ann.Client.Ask(new SubtractCurrency("gg", 1));
        Assert.NotNull(await ann.Refusal("grantGoldPassReward", "RankTwo"));
        Assert.NotNull(await ann.Refusal("grantGoldPassReward", "RankFour"));
        // Four claims race for one prize. A null refusal means success, so exactly one may be
        // null.
        string?[] refusals = await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => ann.Refusal("grantGoldPassReward", "RankOne")));
        Assert.Single(refusals, refusal => refusal == null);
        Assert.Equal(1, (await ann.Client.Ask(new GetInventory())).Items.Count(item => item.ItemId == "102"));
        Assert.Equal("""{"progress":50,"taken":["RankOne"]}""", (await Ask()).ToJsonString());

        var end = (DateTime)(await ann.Call("getCurrentGoldPassContent"))!["endDate"]!;
        // The end date already belongs to the next pass: one tick earlier the 50 still stand.
        Clock.Now = end.AddTicks(-1);
        Assert.Equal(50, (int)(await Ask())["progress"]!);
        Clock.Now = end;
        Assert.Equal("""{"progress":0,"taken":[]}""", (await Ask()).ToJsonString());

        async Task<JsonNode> Ask() => (await ann.Call("getPlayerCurrentGoldPassProgress"))!;
    }
}

public sealed class GoldPassTestsOnSqlite() : GoldPassTests(BackendTest.Sqlite);

public sealed class GoldPassTestsOnPostgres() : GoldPassTests(BackendTest.Postgres);
