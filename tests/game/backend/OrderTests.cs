/*
 * Checks that orders, the calls that bring or take something, take effect once even when their
 * answers are lost. The constructor starts a game over a LossyLine and gives the player a stock of
 * goods. The line's About names the function whose answers get lost, Lost says how many, and Asked
 * keeps the requests that were made. Tests typically lose the answers first, watch what the player
 * sees meanwhile, then set Lost to 0 and check how the game catches up.
 */
using System.Text.Json;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;
using Mercavia.Tests.Shop;

namespace Mercavia.Tests.Backend;

public sealed class OrderTests : IDisposable
{
    const string Chest = "201",
        Pawn = "character_02_03";

    /// <summary>What the backend grants to a player who has <see cref="Goods"/>. Other functions are asked for nothing in particular.</summary>
    static readonly Dictionary<string, object> Wishes = new()
    {
        ["ActivateItem"] = new ItemActivation(null, null, Pawn, null, null),
        ["getRouletteReward"] = "Fortune",
        ["openLootboxes"] = new LootboxOpening(Chest, 1, 0),
        ["sendDiscordReport"] = new Report("Hello"),
        ["tradePlayfabLootboxForTickets"] = new[] { new ExchangedItem(Chest, 5) },
        ["TradePlayfabItemsForFortuneRouletteTicket"] = new[] { new ExchangedItem(Chest, 2) },
        ["turnToStardust"] = new ExchangedItem(Pawn, 1),
    };

    /// <summary>
    /// The wishes above use up 8 chests at 1, 5 and 2, so the stock of 20 outlasts them. Tests rely
    /// on the number 20 itself, so a change here affects them too.
    /// </summary>
    static readonly Dictionary<string, int> Goods = new()
    {
        [Chest] = 20,
        [Pawn] = 3,
        ["gold"] = 100,
    };

    readonly ShiftedClock _clock = new(hour: 1);
    readonly BackendService _backend;
    readonly LossyLine _line;
    readonly GameRun _run;

    /// <summary>
    /// A static constructor runs once, before the first test object exists, so "orders.give" is
    /// known before any game asks for it and is not registered again for each test.
    /// </summary>
    static OrderTests() => CloudFunctions.Register(typeof(OrderTests));

    /// <summary>
    /// The goods are given on the backend first, and the game learns of them by asking for its data
    /// again. Waiting for the count makes sure that no test begins with an empty inventory.
    /// </summary>
    public OrderTests()
    {
        _backend = new BackendService(time: _clock);
        _line = new LossyLine(_backend);
        _run = new GameRun(_line);
        _run.Until(() => _run.IsReady);
        _run.World.Do(() =>
            Game.GameService.ExecuteCloudScript(new CloudScript("orders.give").OnSuccess(Game.ItemDataProvider.RequestUpdatedData))
        );
        _run.Until(() => Count(Chest) == 20);
    }

    Entity Game => _run.Services;

    IUIManager<LogicAtomWindowLobby> Windows => Game.LobbyUIManager;

    public void Dispose()
    {
        _run.Dispose();
        _backend.Dispose();
    }

    [CloudFunction("orders.give")]
    static void Give(BackendCall call) => call.Grant(Goods, "given");

    int Count(string item) => Game.PlayerInventoryService.GetItemsQuantity(item);

    /// <summary>
    /// Finds what is active and enabled in the top scene. The result is in the order of the
    /// hierarchy, which matters to callers that pick by index.
    /// </summary>
    T[] All<T>()
        where T : Component =>
        [.. _run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<T>()).Where(each => each.ActiveAndEnabled)];

    /// <summary>Calls everything that the game can call. A function that brings or takes something is an order.</summary>
    [Fact]
    public void Whatever_is_ordered_happens_once_although_answers_are_lost_and_nothing_else_moves_money_or_items()
    {
        var granted = new List<string>();
        // Stays null until the first call has been answered, as there is nothing to compare with
        // before that.
        string? possessions = null;
        foreach (dynamic call in typeof(CloudScripts).GetProperties().Select(call => call.GetValue(null)!))
        {
            (string name, bool isOrder) = (call.Name, call.IsOrder);
            // The lesson needs no line, so its prize may wait for the next start.
            if (name is "login" or "DeleteAccount" or "claimTutorialPrize")
                continue;
            // The list must be empty before each function, because the checks below count the
            // requests of this one alone.
            _line.Asked.Clear();
            (_line.About, _line.Lost) = (name, isOrder ? 2 : 0);
            // Success and failure both add an entry, so a second outcome of the same call would
            // show in the count.
            var ends = new List<string>();
            _run.World.Do(() =>
                Game.GameService.ExecuteCloudScript(
                    new CloudScript<JsonElement, Nothing>(name) { IsOrder = isOrder }
                        .WithPayload(JsonSerializer.SerializeToElement(Wishes.GetValueOrDefault(name, ""), BackendJson.Arguments))
                        .OnSuccess(() => ends.Add("granted"))
                        .OnFailure(ends.Add)
                )
            );
            _run.Until(() => ends.Count > 0);
            if (isOrder)
            {
                // Two more seconds give a late repetition time to appear. Two lost answers and one
                // that arrives make 3 requests, yet there must be 1 outcome.
                _run.World.Step(2);
                Assert.Equal((name, 1, 3), (name, ends.Count, _line.Asked.Count));
                // The same request each time, and nothing more came of it.
                Assert.Single(_line.Asked.Distinct());
                // An order may fail here, for example when nothing was prepared for it. The check
                // after the loop insists on success just for those in Wishes.
                if (ends[0] == "granted")
                    granted.Add(name);
            }
            else if (possessions != null)
                Assert.Equal((name, possessions), (name, _line.Asked[^1].Possessions));
            // Orders set the new state to compare with, so a later call that is no order must
            // leave the possessions exactly as they were.
            possessions = _line.Asked[^1].Possessions;
        }
        Assert.Empty(Wishes.Keys.Except(granted));
        Assert.Empty(_backend.FindWrongBalances());
    }

    /// <summary>
    /// The callback runs once the order's outcome is known, so it stays silent for as long as
    /// answers are lost.
    /// </summary>
    void Order(Orders orders, Action<BackendResult<Nothing>>? then = null) =>
        _run.World.Do(async () =>
        {
            var result = await orders.Send(new PurchaseItem("Chip_01", "gg", 5));
            then?.Invoke(result);
        });

    [Fact]
    public void An_order_is_given_up_before_the_backend_forgets_it()
    {
        // These orders get a clock of their own, so 55 minutes can pass for them without moving
        // the backend's time or the game's.
        var device = new ShiftedClock();
        _line.Lost = int.MaxValue;
        Order(new Orders(_run.Context, device));
        _run.Until(() => _line.Asked.Count == 2);
        device.Ahead = TimeSpan.FromMinutes(55);
        _run.Until(() => _run.Buttons.Contains("gui_btn_ok"));
        // The number of requests is taken after the message has appeared. Five more seconds
        // without a new one show that the order was really dropped and not just reported.
        int asked = _line.Asked.Count;
        _run.World.Step(5);
        Assert.Equal(asked, _line.Asked.Count);
        Assert.False(Game.UIRoot.IsSpinnerVisible);
    }

    [Fact]
    public void Nobody_else_gets_the_order_or_its_answer()
    {
        _line.Lost = int.MaxValue;
        bool isAnswered = false;
        Order(Game.Orders, _ => isAnswered = true);
        // The second request proves that the order is being repeated, so the change of player
        // falls in the middle of it.
        _run.Until(() => _line.Asked.Count == 2 && Game.UIRoot.IsSpinnerVisible);
        _run.World.Do(() => Game.UserInfo.SignIn(Game.BackendAuth.LoginResult! with { PlayerId = "SomebodyElse" }));
        _run.Until(() => !Game.UIRoot.IsSpinnerVisible);
        // Answers get through again from here, so an order that was still alive would be sent and
        // answered within the five seconds.
        _line.Lost = 0;
        int asked = _line.Asked.Count;
        _run.World.Step(5);
        Assert.Equal((false, asked), (isAnswered, _line.Asked.Count));
    }

    [Fact]
    public void A_new_name_stays_written_until_the_backend_has_it()
    {
        _line.About = nameof(SetDisplayName);
        _line.Lost = int.MaxValue;
        _run.World.Do(() => Windows.ShowWindow(LogicAtomWindowLobby.WndSelectAvatar));
        // The field is looked up anew each time, and by the view that contains it, as other input
        // fields may be on the screen.
        InputField Field() => All<InputField>().Single(field => field.Object.GetInParents<UISelectAvatarView>() != null);
        _run.World.Do(() => Field().Content = "Ann");
        _run.Press("skins_btn_filter_apply");
        _run.Until(() => _run.Buttons.Contains("order_btn_play"));
        // This button lets the player go on while the order is still open. The typed name must
        // survive that, although the backend has not confirmed it.
        _run.Press("order_btn_play");
        _run.World.Step(1);
        Assert.Equal("Ann", Field().Content);
        _line.Lost = 0;
        _run.Until(() => Game.UserInfo.Name == "Ann" && !Windows.IsWindowOpened(LogicAtomWindowLobby.WndSelectAvatar));
    }

    [Theory]
    [InlineData("ProcessShowResult", LogicAtomWindowLobby.WndCinemaStore, "storecinema_btn_getticket")]
    [InlineData(nameof(RedeemCoupon), LogicAtomWindowLobby.WndEnterPromocode, "promocode_button_accept_txt")]
    [InlineData("receiveDailyRewards", LogicAtomWindowLobby.WndDailyBonus, "dailybonus_btn_reward")]
    [InlineData("exchangeRewardCards", LogicAtomWindowLobby.WndDailyTasks, "daily_tasks_btn_collect")]
    public void Whoever_plays_on_is_called_when_he_has_been_given_something(string order, LogicAtomWindowLobby window, string button)
    {
        (_line.About, _line.Lost) = (order, int.MaxValue);
        // The same preparation serves all four cases: a new day, finished tasks and loaded daily
        // rewards. Each window then has something to give.
        _clock.Ahead += TimeSpan.FromDays(1);
        bool isDone = false;
        _run.World.Do(() => Game.GameService.ExecuteCloudScript(TaskDay.Finish.WithPayload(3).OnSuccess(() => isDone = true)));
        _run.World.Do(Game.DailyBonusManager.Initialize);
        _run.Until(() => isDone && Game.DailyBonusManager.Rewards != null);
        _run.World.Do(() => Windows.ShowWindow(window));
        // Fills in a valid coupon code where the window has an input field; where there is none
        // the loop does nothing.
        foreach (var field in All<InputField>())
            _run.World.Do(() => field.Content = _backend.Settings.Coupons[0].Code);
        _run.Until(() => _run.Buttons.Contains(button));
        _run.Press(button);
        _run.Until(() => _run.Buttons.Contains("order_btn_play"));
        _run.Press("order_btn_play");
        // With the window closed, the offer to take the prize has to reach the player wherever he
        // is now.
        _run.World.Do(() => Windows.CloseWindow(window));
        _run.Until(() => !Windows.IsWindowOpened(window) && !Game.UIRoot.IsSpinnerVisible);
        // Nothing may be offered while the answer is missing, since the game can't know yet
        // whether the order was granted.
        Assert.Null(FindTake());
        _line.Lost = 0;
        _run.Until(() => FindTake() != null);
        _run.Press(FindTake()!);
        Assert.NotEmpty(All<PrizeFlight>());

        string? FindTake() => _run.Buttons.FirstOrDefault(name => name is "notifications_btn_take" or "daily_tasks_completed_btn_take");
    }

    [Fact]
    public void A_second_chest_waits_until_it_is_known_how_the_first_one_went()
    {
        _line.About = "openLootboxes";
        _line.Lost = int.MaxValue;
        var chest = Game.LootboxesManager.Definitions.Single(chest => chest.ItemId == Chest);
        _run.World.Do(() => Windows.Show(new OwnedLootbox(chest)));
        // The number is the position among the visible buttons for opening, so the first and the
        // second are different buttons of the same chest.
        Open(0);
        _run.Until(() => _run.Buttons.Contains("order_btn_play"));
        _run.Press("order_btn_play");
        _run.Until(() => !Windows.HasDialogs());
        _run.World.Step(1);
        Open(1);
        _run.Until(() => Game.UIRoot.IsSpinnerVisible);
        _line.Lost = 0;
        // A count of 19 means that one chest of the 20 was spent: the second click waited and did
        // not become an order of its own meanwhile.
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndLootboxOpening) && Count(Chest) == 19);
        Assert.DoesNotContain("gui_btn_ok", _run.Buttons);

        void Open(int button) => _run.World.Do(() => All<LootboxConsumeButton>()[button].Click());
    }

    [Fact]
    public void Who_left_without_an_answer_hears_of_it_at_the_next_start()
    {
        // The folder outlives the individual games and is what links them: the unanswered order
        // has to be found there by the next start.
        using var folder = new DataFolder();
        // The braces end this game before the next one starts, with its order still unanswered.
        using (var run = new GameRun(_line, dataFolder: folder.Path))
        {
            run.Until(() => run.IsReady);
            _line.Lost = int.MaxValue;
            run.World.Do(() => run.Services.Orders.Send(new PurchaseItem("Chip_01", "gg", 5)));
            run.Until(() => run.Services.UIRoot.IsSpinnerVisible);
        }
        _line.Lost = 0;
        // The first start reports the order and the second must be silent, so the record is gone
        // once it was dealt with. The start number is part of the comparison so that a failure
        // tells which one it was.
        for (int start = 1; start <= 2; start++)
        {
            using var run = new GameRun(_line, dataFolder: folder.Path);
            run.Until(() => run.IsReady);
            run.World.Step(1);
            Assert.Equal((start, start == 1), (start, run.Buttons.Contains("gui_btn_ok")));
        }
    }
}
