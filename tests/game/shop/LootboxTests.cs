/*
 * Covers chests from their chances to what comes out: how odds are worked out and drawn, how
 * chests are opened, previewed, offered in the shop and exchanged, and how the inventory follows.
 * Most tests start their own game on the shared backend field, put goods into the player's hands
 * through a cloud function, and then work the windows by their buttons and tiles. The tests of
 * odds and of the shop's schedule need no game and call the classes directly.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Shop;

public sealed class LootboxTests : IDisposable
{
    readonly BackendService _backend = new();

    /// <summary>
    /// The backend finds cloud functions by name, so they are registered before any test can call
    /// one.
    /// </summary>
    static LootboxTests() => CloudFunctions.Register(typeof(LootboxTests));

    /// <summary>
    /// Only the backend is left to end here: each game belongs to its test, whose using has already
    /// disposed of it.
    /// </summary>
    public void Dispose() => _backend.Dispose();

    [CloudFunction("test.chests")]
    static void Give(BackendCall call, Dictionary<string, int> goods) => call.Grant(goods, "found");

    /// <summary>
    /// Grants goods and waits until the game knows of them. Without isThere it waits for exactly
    /// the granted amounts, which is only reached if the player had none of these before.
    /// Currencies need their own condition, as gold is counted under another key.
    /// </summary>
    static void Find(GameRun run, Dictionary<string, int> goods, Func<bool>? isThere = null)
    {
        var game = run.Services;
        run.World.Do(() =>
            game.GameService.ExecuteCloudScript(
                new CloudScript<Dictionary<string, int>, Nothing>("test.chests")
                    .WithPayload(goods)
                    .OnSuccess(game.ItemDataProvider.RequestUpdatedData)
            )
        );
        run.Until(() => isThere?.Invoke() ?? goods.All(good => game.ItemDataProvider.GetItemsQuantity(good.Key) == good.Value));
    }

    /// <summary>
    /// The weights on top add up to 1 + 1 + 2 = 4, so the pack has a chance of 1/4. Its options
    /// share that 3 to 1: .25 × .75 = .1875 and .25 × .25 = .0625. The entries without a weight
    /// stay out of the sum. The single gold in one of them only widens the range of gold from 3 to
    /// 1-3 and leaves its chance at .5, while stardust has no chance to show and keeps null.
    /// </summary>
    [Fact]
    public void Chances_multiply_down_to_what_can_come_out()
    {
        LootboxEntry[] content =
        [
            new(
                "pack",
                Weight: 1,
                Options: [new("booster_double", Value: 1, Weight: 3), new("gadgets", MinValue: 2, MaxValue: 5, Weight: 1)]
            ),
            new("chips", MinValue: 3, MaxValue: 3, Weight: 1),
            new("gold", MinValue: 3, MaxValue: 3, Weight: 2),
            new("", Options: [new("gold", Value: 1)]),
            new("stardust", Value: 7),
        ];
        var settings = new LootboxExternalSettings(new LootboxSettings("key", "epic", content), null!);
        Assert.Equal(
            [
                new("booster_double", .1875f, 1, 1),
                new("gadgets", .0625f, 2, 5),
                new("chips", .25f, 3, 3),
                new("gold", .5f, 1, 3),
                new LootboxItemData("stardust", null, 7, 7),
            ],
            settings.Content
        );
        Assert.Equal((ItemRarity.Epic, "key"), (settings.Rarity, settings.OpenKeyID));
    }

    /// <summary>
    /// Unlike Find, this does not ask for the items after the grant, so the offer is made before
    /// the test has seen the chests arrive, and OfferToOpen has to lead to them by itself.
    /// </summary>
    [Fact]
    public void Whoever_won_several_chests_is_led_to_them_as_soon_as_they_are_there()
    {
        using var run = new GameRun(new BackendLine(_backend));
        run.Until(() => run.IsReady);
        bool isGiven = false;
        run.World.Do(() =>
            run.Services.GameService.ExecuteCloudScript(
                new CloudScript<Dictionary<string, int>, Nothing>("test.chests")
                    .WithPayload(new Dictionary<string, int> { ["201"] = 2 })
                    .OnSuccess(() => isGiven = true)
            )
        );
        run.Until(() => isGiven);
        run.World.Do(() => run.Services.LootboxesManager.OfferToOpen(["201"]));
        run.Until(() => run.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndLootBox));
    }

    [Theory]
    [InlineData("101")]
    [InlineData("2501")]
    [InlineData("103")]
    [InlineData("502")]
    public void A_hundred_thousand_chests_hold_what_their_chances_promise(string chest)
    {
        const int Count = 100_000;
        var settings = LootboxFunctions.All[chest];
        // A fixed seed draws the same prizes on every run, so the test does not fail now and then
        // by bad luck.
        var random = new Random(1);
        var found = Enumerable
            .Range(0, Count)
            .SelectMany(_ => LootboxDraw.Draw(settings.Content!, random))
            .CountBy(prize => (prize.Type.StartsWith("booster_") ? "gadgets" : prize.Type, prize.Value))
            .ToDictionary();
        // As many prizes as chests: each of these chests gives one on average, and the chances
        // below are taken per chest.
        Assert.Equal(Count, found.Values.Sum());
        Assert.All(new LootboxExternalSettings(settings, null!).Content, promise =>
        {
            // Five times the root of the expected number is at least five standard deviations. For
            // a chance of .25 that is 25,000 expected, give or take about 791.
            double expected = promise.Weight!.Value * Count,
                slack = 5 * Math.Sqrt(expected);
            // Looks prizes up by their largest amount, so a promise that was never drawn fails
            // with a missing key.
            Assert.InRange(found[(promise.ItemId, promise.MaxQuantity)], expected - slack, expected + slack);
        });
    }

    /// <summary>Carries everything, but loses answers about opened chests.</summary>
    sealed class Forgetful(IBackendConnection line) : IBackendConnection
    {
        public int Losses { get; set; }

        public async Task<string> Exchange(BackendMessage message, CancellationToken cancel)
        {
            // The message reaches the backend first, so the chest is already opened and paid for
            // when the answer gets lost.
            var answer = await line.Exchange(message, cancel);
            // Only messages about opening count the losses down. Once they are used up the number
            // falls below zero and nothing more is lost.
            return message.Body.Contains("openLootboxes") && Losses-- > 0 ? throw new IOException("lost") : answer;
        }
    }

    /// <summary>
    /// Loses three answers in a row while a chest with a bought key is opened, and then counts
    /// chests and gold to see that it happened once.
    /// </summary>
    [Fact]
    public void Whoever_opens_a_chest_pays_its_key_once_and_sees_all_that_comes_out()
    {
        var line = new Forgetful(new BackendLine(_backend));
        using var run = new GameRun(line);
        run.Until(() => run.IsReady);
        var game = run.Services;
        Find(run, new() { ["102"] = 3, ["201"] = 12 });
        // For ten gold there is no such key, and the others need none.
        run.Until(() => game.WaitingThings.Count(LogicAtomWindowLobby.WndInventory) == 12);
        // Ten gold from the start and fourteen more. At 12 for a key that pays for two, so two of
        // the three locked chests join the twelve others.
        Find(run, new() { ["gold"] = 14 }, () => game.CurrencyDataProvider.GetCurrencyValue("gg") == 24);
        run.Until(() => game.WaitingThings.Count(LogicAtomWindowLobby.WndInventory) == 14);

        run.World.Do(() => game.LobbyUIManager.Show(new OwnedLootbox(game.LootboxesManager.GetDefinition("102")!)));
        // Three keys would cost 36 and he has 24, so opening all must be declined with one of the
        // two messages answered next.
        run.Press("daily_gift_recieved_btn_open_all_now");
        Answer("not_enough_gold_btn_later", "gui_btn_ok");
        // Set only now, so that the losses fall on the opening that follows.
        line.Losses = 3;
        run.Press("daily_gift_closed_btn_open_one");
        Answer("gui_btn_yes");
        Answer("fortune_roulette_skip_animation_btn_txt");
        Answer("notifications_btn_take");
        // One chest fewer and 24 - 12 = 12 gold: the repeated requests paid for a single key.
        run.Until(() => Owned("102") == 2 && game.CurrencyDataProvider.GetCurrencyValue("gg") == 12);
        // Besides the chests there is one stack, what came out; a key left over would be a second.
        Assert.Single(game.PlayerInventoryService.GetItemsStack(), stack => stack.Id is not ("102" or "201"));

        int Owned(string id) => game.ItemDataProvider.GetItemsQuantity(id);

        // Waits until one of the buttons is there and presses the first of them in the order
        // given, for places where either dialog may come.
        void Answer(params string[] buttons)
        {
            run.Until(() => buttons.Any(run.Buttons.Contains));
            run.Press(buttons.First(run.Buttons.Contains));
        }
    }

    /// <summary>
    /// The inventory must not give away early that the chest is gone while its prize is still being
    /// shown.
    /// </summary>
    [Fact]
    public void What_is_in_the_last_chest_stands_in_the_inventory_when_it_has_come_out()
    {
        using var run = new GameRun(new BackendLine(_backend));
        run.Until(() => run.IsReady);
        var game = run.Services;
        Find(run, new() { ["201"] = 1 });
        run.World.Do(() => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndInventory));
        bool IsChestThere() => run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<InventoryLootboxView>()).Any();
        // What the inventory has asked for shows it anew.
        run.Until(() => IsChestThere() && !run.IsWaiting);
        run.World.Do(() => game.LobbyUIManager.Show(new OwnedLootbox(game.LootboxesManager.GetDefinition("201")!)));
        run.Press("daily_gift_closed_btn_open_one");
        // The count is already zero here, yet the tile has to stay until the prize is taken.
        run.Until(() => game.ItemDataProvider.GetItemsQuantity("201") == 0);
        Assert.True(IsChestThere());
        run.Until(() => run.Buttons.Contains("notifications_btn_take"));
        run.Press("notifications_btn_take");
        run.Until(() => !IsChestThere());
    }

    [Fact]
    public void An_empty_inventory_leads_to_the_shop_until_something_comes()
    {
        using var run = new GameRun(new BackendLine(_backend));
        run.Until(() => run.IsReady);
        run.World.Do(() => run.Services.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndInventory));
        // The way to the shop may only be judged when the inventory has its answers, as it could
        // look empty before that too.
        run.Until(() => !run.IsWaiting);
        Assert.Contains("mainmenu_btn_store", run.Buttons);
        Find(run, new() { ["background_01_05"] = 1, ["201"] = 1 });
        run.Until(() => run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<InventoryLootboxView>()).Any());
        // A tile counts as shown only if the layout has given it some width.
        Assert.Contains(run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Item>()), tile =>
            tile is { Thing.Id: "background_01_05", Rect.Width: > 0 }
        );
        Assert.DoesNotContain("mainmenu_btn_store", run.Buttons);
    }

    /// <summary>
    /// One of the three pieces is kept and two are spare, which together bring 300 stardust.
    /// </summary>
    [Fact]
    public void Spare_pieces_in_the_inventory_turn_to_stardust()
    {
        using var run = new GameRun(new BackendLine(_backend));
        run.Until(() => run.IsReady);
        var game = run.Services;
        Find(run, new() { ["background_01_05"] = 3, ["201"] = 1 });
        run.World.Do(() => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndInventory));
        // Gives null while the tile is not there, so that the waits below can go on; two tiles for
        // the same piece would throw.
        Item? Tile() =>
            run
                .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Item>())
                .SingleOrDefault(tile => tile.Thing?.Id == "background_01_05");
        // It sparkles when the backend has told what he can spare.
        run.Until(() => Tile()?.Object.GetAllInChildren<Art>().Any() == true);
        run.World.Do(() => Tile()!.Click());
        run.Until(() => run.Buttons.Contains("inventory_btn_to_stardust"));
        run.Press("inventory_btn_to_stardust");
        run.Until(() => run.Buttons.Contains("notifications_btn_take"));
        run.Press("notifications_btn_take");
        // The tile remains for the piece he keeps, but no longer shows a number.
        run.Until(() => Tile()?.Count == "" && game.CurrencyDataProvider.GetCurrencyValue("SD") == 300);
    }

    /// <summary>
    /// Turns last eight hours. At 3.25 turns, 26 hours after the start, all three have had theirs
    /// and the first chest is back with .75 × 8 = 6 hours to go. Exactly at the start zero hours
    /// are left, not eight, and half a turn before it the second chest is expected.
    /// </summary>
    [Theory]
    [InlineData(-.5, "2", .5)]
    [InlineData(0, "1", 0)]
    [InlineData(2.5, "3", .5)]
    [InlineData(3.25, "1", .75)]
    public void Chests_take_turns_in_the_shop(double turns, string chest, double turnsLeft)
    {
        var start = new DateTime(2025, 1, 6, 0, 0, 0, DateTimeKind.Utc);
        var schedule = new StoreLootboxesSchedule(
            start,
            8,
            [
                [1],
                [2],
                [3],
            ]
        );
        var now = start.AddHours(8 * turns);
        Assert.Equal([chest], schedule.GetActualLootboxes(now));
        Assert.Equal(8 * turnsLeft, schedule.GetTimeUntilNextLootboxes(now)!.Value.TotalHours, 3);
        // An empty schedule offers nothing, and turns without length have no next change; neither
        // may throw.
        Assert.Empty((schedule with { Schedule = [] }).GetActualLootboxes(now));
        Assert.Null((schedule with { Duration = 0 }).GetTimeUntilNextLootboxes(now));
    }

    [Fact]
    public void Chests_show_what_is_in_them_and_each_of_that_closely()
    {
        using var run = new GameRun(new BackendLine(_backend));
        run.Until(() => run.IsReady);
        var game = run.Services;
        // Goes through all definitions, so a new chest without words, picture or content fails
        // here. The item's id is given with the missing words.
        run.World.Do(() => Assert.All(game.LootboxesManager.Definitions, chest =>
            {
                Assert.True(Localization.HasWord(chest.NameLocaleKey) && Localization.HasWord(chest.DescriptionLocaleKey), chest.ItemId);
                Assert.NotNull(run.World.Assets.Load<Sprite>(chest.PreviewPath));
                Assert.NotEmpty(chest.External!.Content);
            }));
        Assert.Equal(3, game.LootboxesManager.GetActualCinemaLootboxes().Count);
        Assert.Equal(40u, game.LootboxesManager.GetDefinition("103")!.External!.OpenPrice!.Value);

        Assert.Equal(ItemRarity.Legendary, game.ItemRarityProvider.GetItemRarity("103"));
        // Owning this piece beforehand is what should send it to the end of the list below.
        Find(run, new() { ["character_25_06"] = 1 });
        run.World.Do(() =>
            game.LobbyUIManager.Show(new ItemsPreview(new Dictionary<string, ulong> { ["gold"] = 5, ["2501"] = 1 }, "Prizes"))
        );
        Click("2501");
        var drops = run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<UILootbox>()).Single().Drops;
        // The finest piece is his already, so others matter more.
        Assert.Equal(("character_25_05", "character_25_06"), (drops[0].Item.ItemId, drops.Single(drop => drop.IsOwned).Item.ItemId));
        Assert.True(drops[^1].IsOwned);
        // Each piece has a chance of its own, and together they make up 1 to two decimals; a
        // missing chance would throw.
        Assert.Equal(1, drops.Sum(drop => drop.Chance!.Value), 2);
        Click("character_25_02");
        // Each preview opens on top of the one before, so the last three by input order are the
        // items, the chest and the piece.
        Assert.Equal(
            [LogicAtomWindowLobby.UIItemsPreview, LogicAtomWindowLobby.WndStackContentLootboxPreview, LogicAtomWindowLobby.WndItemPreview],
            game.LobbyUIManager.OpenedWindows.OrderBy(window => window.InputOrder).Select(window => window.TypeWindow).TakeLast(3)
        );

        void Click(string id)
        {
            // The same item may have tiles in several open windows, so the last one found is
            // taken.
            Item? Tile() =>
                run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Item>()).LastOrDefault(tile => tile.Thing?.Id == id);
            run.Until(() => Tile() != null);
            run.World.Do(() => Tile()!.Click());
        }
    }

    /// <summary>
    /// Five chests make one ticket, and two of the seven stay.
    /// </summary>
    [Fact]
    public void Whoever_gives_five_chests_gets_a_ticket_and_has_fewer()
    {
        using var run = new GameRun(new BackendLine(_backend));
        run.Until(() => run.IsReady);
        var game = run.Services;
        Find(run, new() { ["101"] = 7 });
        // On most days the tournament has given him one.
        int tickets = game.CurrencyDataProvider.GetCurrencyValue("TT");
        run.World.Do(() => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndExchange));
        // Looked up anew on each call, so a test never holds on to a counter that the window has
        // since replaced.
        Counter Counter() => run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Counter>()).Single();
        TileButton Exchange() =>
            run
                .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<TileButton>())
                .Single(button => button.Object.Name == "exchange_btn_change");
        // The window's counter can only be set once it may be used.
        run.Until(() => Counter().Interactable);
        run.World.Do(() => Counter().Value = 4);
        // Four are one short of a ticket, so there is nothing to exchange.
        Assert.False(Exchange().Interactable);
        run.World.Do(() => Counter().Value = 5);
        // Five is as far as the counter goes with seven chests, since the other two would not make
        // another ticket.
        Assert.Equal((true, false), (Exchange().Interactable, Counter().Plus.Interactable));
        run.Press("exchange_btn_change");
        run.Until(() => run.Buttons.Contains("notifications_btn_take"));
        run.Press("notifications_btn_take");
        // 7 - 5 = 2 chests are left, too few for a ticket, so the counter rests.
        run.Until(() => Counter() is { Max: 2, Interactable: false });
        Assert.Equal(tickets + 1, game.CurrencyDataProvider.GetCurrencyValue("TT"));
    }
}
