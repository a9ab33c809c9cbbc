/*
 * Checks opening chests, turning spare pieces to stardust and trading, first rule by rule and then
 * with many players at once. Goods come from test.give, a wish goes out as a function call, and
 * the inventory afterwards shows whether it was carried out wholly or not at all. In the large
 * test, two programs for each player act at random over a lossy line and book every answer in a
 * shared Purse, which is compared with the server's inventory at the end. Two sealed classes run
 * the tests on one store each.
 */
using System.Text.Json.Nodes;

namespace Mercavia.Services.Tests;

public abstract class LootboxTests : BackendTest
{
    protected LootboxTests(string store)
        : base(store) => TestFunctions.Register();

    /// <summary>
    /// Gold is given as "gold" but appears as "gg" among the balances. An id named twice would make
    /// ToDictionary throw.
    /// </summary>
    static Task Give(TestPlayer player, params (string Id, int Count)[] goods) =>
        player.Call("test.give", goods.ToDictionary(good => good.Id, good => good.Count));

    /// <summary>
    /// One id can have several entries, so their uses are added up; an entry without a number of
    /// uses counts as one.
    /// </summary>
    static async Task<Dictionary<string, int>> Items(TestPlayer player) =>
        (await player.Client.Ask(new GetInventory()))
            .Items.GroupBy(item => item.ItemId)
            .ToDictionary(same => same.Key, same => same.Sum(item => item.RemainingUses ?? 1));

    [Fact]
    public async Task Keys_that_he_has_come_first_and_gold_pays_for_the_others()
    {
        var ann = await SignIn("Ann");
        // A new player has 10 gold, so she now holds 36, enough for exactly three keys at 12.
        await Give(ann, ("102", 12), ("LootboxKey_Epic", 1), ("gold", 26));
        // Each of these would cheat him or the others, or can't be paid.
        foreach (
            var wish in (LootboxOpening[])
                [
                    new("102", 3, 0),
                    new("102", 3, 36),
                    new("102", 3, -24),
                    new("102", 10, 108),
                    new("102", 11, 120),
                    new("102", 0, 0),
                    new("102", -1, 0),
                    new("101", 1, 0),
                    new("booster_double", 1, 0),
                ]
        )
            Assert.NotNull(await ann.Refusal("openLootboxes", wish));
        // Nine refusals must have taken nothing, not even the one key.
        Assert.Equal((36, 12, 1), (await ann.Balance("gg"), (await Items(ann))["102"], (await Items(ann))["LootboxKey_Epic"]));

        // The same request is sent twice, as after a lost answer. The second reply repeats the
        // first, and she pays once: 36 − 24 = 12 gold, 12 − 3 = 9 chests.
        var request = ann.Request("openLootboxes", new LootboxOpening("102", 3, 24));
        var answer = await ann.Client.Ask(request);
        Assert.Equal(answer.Result, (await ann.Client.Ask(request)).Result);
        var items = await Items(ann);
        Assert.Equal((12, 9, false), (await ann.Balance("gg"), items["102"], items.ContainsKey("LootboxKey_Epic")));
        Assert.Equal(3, Read(answer).Count);
        Assert.All(Read(answer), prize => Assert.Equal(4, Catalogue.Find(prize.Type)!.Rarity));
    }

    [Fact]
    public async Task The_last_chest_opens_in_one_window_only()
    {
        var ann = await SignIn("Ann");
        await Give(ann, ("101", 1));
        var refusals = await Task.WhenAll(
            Enumerable.Range(0, 6).Select(_ => Task.Run(() => ann.Refusal("openLootboxes", new LootboxOpening("101", 1, 0))))
        );
        Assert.Single(refusals, refusal => refusal == null);
    }

    [Fact]
    public async Task What_he_has_already_turns_to_stardust()
    {
        var ann = await SignIn("Ann");
        // Three pieces of one rarity are in it.
        await Give(ann, ("502", 10), ("LootboxKey_Rare", 10), ("dice_05_03", 1));
        var prizes = Read(await ann.Client.Ask(ann.Request("openLootboxes", new LootboxOpening("502", 10, 0))));
        // Her stardust began at 0, so the balance must be exactly what the prizes announced.
        Assert.Equal(prizes.Sum(prize => prize.Stardust), await ann.Balance("SD"));
        // Of a piece drawn four times one is kept and three become stardust. Of dice_05_03, which
        // she had before, all four do.
        foreach (var same in prizes.GroupBy(prize => prize.Type))
            Assert.Equal(
                same.Count() - (same.Key == "dice_05_03" ? 0 : 1),
                same.Count(prize => prize.Stardust == SparePieces.WorthOf(same.Key))
            );
        // Chests and keys are used up, and what is left are single pieces, so no spare one stays
        // in the inventory.
        Assert.All((await Items(ann)).Values, count => Assert.Equal(1, count));
    }

    [Theory]
    [InlineData("dice_02_01", 10)]
    [InlineData("emoji_01_03", 25)]
    [InlineData("background_01_05", 150)]
    public async Task Spare_pieces_turn_to_stardust_and_one_remains(string piece, int worth)
    {
        var ann = await SignIn("Ann");
        await Give(ann, (piece, 4), ("101", 2));
        Task<string?> Turn(string id, int count) => ann.Refusal("turnToStardust", new ExchangedItem(id, count));
        // Refused are giving away all four, zero, a negative number, a thing that is no piece, and
        // a piece that she doesn't own.
        foreach (var (id, count) in new[] { (piece, 4), (piece, 0), (piece, -1), ("101", 1), ("dice_02_02", 1) })
            Assert.NotNull(await Turn(id, count));
        Assert.Null(await Turn(piece, 1));
        Assert.Equal((worth, 3), (await ann.Balance("SD"), (await Items(ann))[piece]));
        // Once he can wear it, he needs none of those that are packed.
        await ann.Call("ActivateItem", new { DefinitionID = piece });
        Assert.Null(await Turn(piece, 2));
        Assert.Equal((3 * worth, false), (await ann.Balance("SD"), (await Items(ann)).ContainsKey(piece)));
    }

    /// <summary>Players buy keys, open, give and turn things to stardust over bad lines, each with two programs at once.</summary>
    [Fact]
    public async Task What_many_players_were_told_is_what_they_have()
    {
        const int count = 8;
        await Task.WhenAll(Enumerable.Range(0, count).Select(number => Task.Run(() => Play(number))));
        Assert.Empty(Service.FindWrongBalances());

        async Task Play(int number)
        {
            // Players 0, 3 and 6 talk to the second service and the others to the first, so both
            // change the same store at once.
            var line = new LossyLine(number % 3 == 0 ? Second : Service, new Random(number));
            var player = await TestPlayer.SignIn(line, "player " + number);
            await Give(player, ("101", 40), ("102", 30), ("gold", 150));
            var purse = new Purse(player);
            // Only now may messages get lost: the sign-in and the gifts before it must arrive, as
            // the purse starts from them.
            line.IsLossy = true;
            // Each program has its own Random, since one can't be shared between threads, but both
            // use one purse.
            await Task.WhenAll(
                Enumerable.Range(0, 2).Select(program => Task.Run(() => Use(player, purse, new Random(10 * number + program))))
            );
            line.IsLossy = false;
            // Both programs have finished by now. Checked earlier, the purse could lack answers
            // that were still on their way.
            await purse.Check();
        }

        static async Task Use(TestPlayer player, Purse purse, Random random)
        {
            for (var i = 0; i < 25; i++)
                switch (random.Next(5))
                {
                    case 0:
                        await purse.Buy("LootboxKey_Epic", 12);
                        break;
                    case 1:
                        await purse.Open("102", random.Next(1, 5), random);
                        break;
                    case 2:
                        await purse.Trade("101", 5);
                        break;
                    // As long as the purse knows no piece, this case doesn't match and a chest is
                    // opened instead.
                    case 3 when purse.Any(random) is { } piece:
                        await purse.TurnToStardust(piece);
                        break;
                    default:
                        await purse.Open("101", random.Next(1, 11), random);
                        break;
                }
        }
    }

    /// <summary>
    /// A refusal can sit in the reply itself or in its "error", so both are checked. The prizes are
    /// JSON text inside the JSON and are parsed a second time.
    /// </summary>
    static List<LootboxPrize> Read(FunctionReply reply)
    {
        Assert.Null(reply.Failure);
        var response = JsonNode.Parse(reply.Result!)!;
        Assert.Null((string?)response["error"]);
        return BackendJson.Read<List<LootboxPrize>>((string)response["resultJSON"]!);
    }

    /// <summary>What a player believes to have, from the answers that he got.</summary>
    sealed class Purse(TestPlayer player)
    {
        /// <summary>
        /// The start after the gifts: 10 gold of a new player and 150 given make 160, and 5,000
        /// chips come with the account.
        /// </summary>
        readonly Dictionary<string, int> _goods = new()
        {
            ["101"] = 40,
            ["102"] = 30,
            ["gg"] = 160,
            ["ch"] = 5000,
        };

        public string? Any(Random random)
        {
            // An id stays in the table when its count falls to 0, so a piece may be picked that is
            // gone or has no spare. The server refuses that, and nothing is booked.
            lock (_goods)
                return _goods.Keys.Where(SparePieces.IsPiece).OrderBy(_ => random.Next()).FirstOrDefault();
        }

        public async Task Buy(string item, uint gold)
        {
            if ((await player.Insist(new PurchaseItem(item, "gg", gold))).IsSuccess)
                Add((item, 1), ("gg", -(int)gold));
        }

        public async Task Open(string chest, int count, Random random)
        {
            // He may know of fewer keys than he has, as when the other program has just bought one.
            int keys = chest == "101" ? 0 : random.Next(count + 1),
                gold = chest == "101" ? 0 : (count - keys) * 12;
            if (await Call("openLootboxes", new LootboxOpening(chest, count, gold)) is not { } json)
                return;
            Add((chest, -count), ("LootboxKey_Epic", -keys), ("gg", -gold));
            foreach (var prize in BackendJson.Read<List<LootboxPrize>>(json))
                Add(prize.Stardust > 0 ? ("SD", prize.Stardust) : (Currencies.Find(prize.Type) ?? prize.Type, prize.Value));
        }

        public async Task Trade(string chest, int count)
        {
            // An empty text also counts as success here; only null means that the trade was
            // refused.
            if (await Call("tradePlayfabLootboxForTickets", new[] { new ExchangedItem(chest, count) }) != null)
                Add((chest, -count), ("TT", 1));
        }

        public async Task TurnToStardust(string piece)
        {
            if (await Call("turnToStardust", new ExchangedItem(piece, 1)) is { } json)
                Add((piece, -1), ("SD", BackendJson.Read<Reward>(json).Value));
        }

        /// <summary>The reply, an empty text where there is none, or null for a refusal.</summary>
        async Task<string?> Call(string function, object argument)
        {
            // Over the lossy line the call has to go on until an answer comes, or the purse
            // couldn't know whether the goods changed hands.
            var result = await player.Insist(player.Request(function, argument));
            Assert.Null(result.Value?.Failure);
            var response = JsonNode.Parse(result.Value!.Result!)!;
            return response["error"] == null ? (string?)response["resultJSON"] ?? "" : null;
        }

        /// <summary>
        /// The lock covers the whole set, so the other program never sees a chest gone and its
        /// price unpaid. A count may dip below zero when a key is spent before its purchase is
        /// booked; the final sum doesn't depend on the order.
        /// </summary>
        void Add(params ReadOnlySpan<(string Id, int Count)> goods)
        {
            lock (_goods)
                foreach (var (id, count) in goods)
                    _goods[id] = _goods.GetValueOrDefault(id) + count;
        }

        public async Task Check()
        {
            var owned = await Items(player);
            // Items and currencies are put into one table, as the purse keeps them together.
            foreach (var (currency, balance) in (await player.Client.Ask(new GetInventory())).Balances)
                owned[currency] = balance;
            Assert.Equal(Describe(_goods), Describe(owned));
            // Guards against an empty success: if no chest had been opened or traded, the
            // comparison would prove nothing.
            Assert.True(_goods["101"] < 40);
        }

        /// <summary>
        /// Zero counts are left out, because the purse keeps used-up goods at 0 while the inventory
        /// doesn't list them. Sorting makes the two texts comparable, and they show the difference
        /// when the test fails.
        /// </summary>
        static string Describe(IEnumerable<KeyValuePair<string, int>> goods) =>
            string.Join(", ", goods.Where(good => good.Value != 0).OrderBy(good => good.Key, StringComparer.Ordinal));
    }
}

public sealed class LootboxesOnSqlite() : LootboxTests(Sqlite);

public sealed class LootboxesOnPostgres() : LootboxTests(Postgres);
