/*
 * Drives the shop as a player does, by clicks or by a gamepad, and checks prices, balances,
 * windows and focus. The constructor starts one game over a lossy line to a backend and waits for
 * the first balance, so each test begins with 5000 ch and 10 gg. Tests open a store with Open or
 * OpenCounter, find its view with View, pay with Pay and wait with Until for what the backend
 * answers. Views are looked up anew at each use, so a window must be open before its view is asked
 * for.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;
using Mercavia.Tests.Input;

namespace Mercavia.Tests.Shop;

public sealed class StoreTests : IDisposable
{
    readonly BackendService _backend = new();
    /// <summary>
    /// Kept beside the run because a test sets how much the line loses and reads what was asked
    /// over it.
    /// </summary>
    readonly LossyLine _line;
    readonly GameRun _run;

    public StoreTests()
    {
        _line = new LossyLine(_backend);
        _run = new GameRun(_line);
        // The sums in the tests are counted from the first balance, so it must have arrived before
        // any of them starts.
        _run.Until(() => _run.IsReady && Inventory.GetCurrencyValue("ch") > 0);
    }

    IPlayerInventoryService Inventory => _run.Services.PlayerInventoryService;

    IUIManager<LogicAtomWindowLobby> Windows => _run.Services.LobbyUIManager;

    UIBoostersStoreView Boosters => View<UIBoostersStoreView>();

    public void Dispose()
    {
        // The game goes first, as it still talks to the backend through the line.
        _run.Dispose();
        _backend.Dispose();
    }

    void Open(LogicAtomWindowLobby window) => _run.World.Do(() => Windows.ShowWindow(window));

    /// <summary>In the shop.</summary>
    void OpenCounter(LogicAtomWindowLobby store)
    {
        // The shop has to be open before the store. Without it the store comes as a window over
        // everything else and shows a purse of its own.
        Open(LogicAtomWindowLobby.WndStore);
        Open(store);
    }

    /// <summary>
    /// Takes the last match in the top scenes and throws if there is none, so using a view also
    /// checks that it exists.
    /// </summary>
    T View<T>()
        where T : BaseView => _run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<T>()).Last();

    /// <summary>
    /// Null when the offer has no price to press, either because it hasn't been told yet or because
    /// it has been used. Tests wait for the price before they pay.
    /// </summary>
    PriceButton? Offer => Boosters.Offer.Object.GetInChildren<PriceButton>();

    /// <summary>Presses a price, and says that he means it.</summary>
    void Pay(PriceButton price)
    {
        _run.World.Do(price.Click);
        _run.Press("gui_btn_yes");
    }

    [Fact]
    public void The_days_offer_is_paid_shown_and_counted_and_then_waits()
    {
        OpenCounter(LogicAtomWindowLobby.WndBoostersStore);
        _run.Until(() => Offer is { Price.Sum: "600" });
        Pay(Offer!);
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndChestContent));
        // 5000 - 600 = 4400: the price is gone from the balance while the window still shows the
        // goods.
        _run.Until(() => Inventory.GetCurrencyValue("ch") == 4400);
        // Sorted as text, so the column that grows comes last, whichever booster the day offers.
        string[] Counts() => [.. Boosters.Columns.Select(column => column.Owned.Object.GetInChildren<Engine.Text>()!.Content).Order()];
        // The store counts the boosters only when the player has taken them, so four zeros are
        // right at this moment.
        Assert.Equal(["0", "0", "0", "0"], Counts());
        _run.Press("notifications_btn_take");
        _run.Until(() => Counts() is ["0", "0", "0", "2"]);
        Assert.Null(Offer);

        // Nobody is asked to pay what he doesn't have.
        _run.World.Do(() => Boosters.Columns[0].Packs[1].Object.GetInChildren<PriceButton>()!.Click());
        Assert.True(Windows.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog));
    }

    [Fact]
    public void What_the_backend_refuses_costs_nothing_and_the_store_shows_the_truth()
    {
        OpenCounter(LogicAtomWindowLobby.WndBoostersStore);
        _run.Until(() => Offer is { Price.Sum: "600" });
        // He has bought it on another device.
        bool isUsed = false;
        // Uses the offer straight at the backend, so the open store still shows the price of 600
        // and lets the player press it.
        _run.World.Do(() => _run.Services.GameService.ExecuteCloudScript(CloudScripts.UseOffer.OnSuccess(() => isUsed = true)));
        _run.Until(() => isUsed);
        Pay(Offer!);
        // The refusal opens a dialog, and the store also drops the offer. Both are awaited, since
        // they needn't come in the same step.
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog) && Offer == null);
        Assert.False(_run.Services.UIRoot.IsSpinnerVisible);
        // Nothing was taken for the refused purchase, so the first 5000 are whole.
        Assert.Equal(5000, Inventory.GetCurrencyValue("ch"));
    }

    [Fact]
    public void A_store_comes_to_its_counter_in_the_shop_and_over_everything_else()
    {
        const LogicAtomWindowLobby gold = LogicAtomWindowLobby.WndGoldStore,
            boosters = LogicAtomWindowLobby.WndBoostersStore;
        // Names the open stores in the fixed order chips, gold, boosters and not in the order of
        // opening. So gold opened over boosters still reads "WndGoldStore WndBoostersStore".
        string Stores() => string.Join(" ", new[] { LogicAtomWindowLobby.WndChipsStore, gold, boosters }.Where(Windows.IsWindowOpened));
        // The shop opens with the chips store at its counter, and the next store takes its place
        // instead of lying over it.
        Open(LogicAtomWindowLobby.WndStore);
        Assert.Equal("WndChipsStore", Stores());
        Open(boosters);
        Assert.Equal("WndBoostersStore", Stores());
        // A store at the counter has no purse of its own; one that was opened outside the shop
        // has.
        Assert.Null(Boosters.Purse);
        _run.World.Do(_run.Services.ScreenManager.HomeNavigation);
        Assert.Equal("", Stores());

        Open(boosters);
        Open(gold);
        Assert.Equal("WndGoldStore WndBoostersStore", Stores());
        Assert.NotNull(Boosters.Purse);
        // Each escape closes only the uppermost store, and the main menu is still there after the
        // last one.
        _run.World.Do(() => Windows.EscapeTopWindow());
        Assert.Equal("WndBoostersStore", Stores());
        _run.World.Do(() => Windows.EscapeTopWindow());
        Assert.Equal("", Stores());
        Assert.True(Windows.IsWindowOpened(LogicAtomWindowLobby.WndMainMenu));
    }

    [Theory]
    [InlineData(LogicAtomWindowLobby.WndMainMenu), InlineData(LogicAtomWindowLobby.WndPlayerProfile)]
    [InlineData(LogicAtomWindowLobby.WndHallOfFame), InlineData(LogicAtomWindowLobby.WndChooseCharacter)]
    [InlineData(LogicAtomWindowLobby.WndMapCustomization), InlineData(LogicAtomWindowLobby.WndInventory)]
    [InlineData(LogicAtomWindowLobby.WndTournament), InlineData(LogicAtomWindowLobby.WndLeaderBoard)]
    public void The_shop_has_its_goods_wherever_one_comes_from(LogicAtomWindowLobby screen)
    {
        Open(screen);
        // A sentence that waits to be read lies over it.
        _run.World.Do(() => Windows.Tell(Emoji.Parrot, null, Locales.GameUI.MainmenuDlgExit));
        Open(LogicAtomWindowLobby.WndStore);
        // Without a purse the store stands at the shop's counter, so the shop has opened properly
        // in spite of the sentence.
        Assert.Null(View<UIChipsStoreView>().Purse);
        // The sentence and the shop both came after the screen, so it takes two steps back before
        // the screen is what remains.
        _run.World.Do(() => Windows.EscapeTopWindow());
        _run.World.Do(() => Windows.EscapeTopWindow());
        _run.Until(() => !Windows.IsWindowOpened(LogicAtomWindowLobby.WndStore));
        Assert.True(Windows.IsWindowOpened(screen));
    }

    [Fact]
    public void Who_lacks_a_piece_is_led_to_where_pieces_are_sold()
    {
        Open(LogicAtomWindowLobby.WndChooseDice);
        _run.World.Step(.1);
        // Looks for the set in use of which a piece is missing and clicks that piece, which brings
        // the button that leads to the shop.
        _run.World.Do(() =>
            View<UIBaseCollectionView<DiceDefinition>>()
                .Object.GetAllInChildren<ItemView>()
                .First(tile => tile is { IsUsing: true, CachedData.Status: ItemStatus.Missing })
                .Object.GetInChildren<Item>()!
                .Click()
        );
        _run.Press("store_btn_shop");
        // Cinema throws if its view isn't there, so this checks both that the cinema store has
        // come and that it came at the shop's counter.
        Assert.Null(Cinema.Purse);
    }

    [Fact]
    public void What_lies_behind_a_store_stays_hidden_when_a_dialog_comes()
    {
        Open(LogicAtomWindowLobby.WndBoostersStore);
        _run.Until(() => Offer is { Price.Sum: "600" });
        _run.World.Do(() => Boosters.Columns[0].Packs[1].Object.GetInChildren<PriceButton>()!.Click());
        _run.Until(() => _run.Buttons.Contains("not_enough_gold_btn_buy"));
        // Lets a fade that the dialog might have started run to its end, so the veil is measured
        // at rest.
        _run.World.Step(1);
        Assert.Equal(1, Boosters.Object.Get<Entrance>()!.Veil!.Opacity);
    }

    /// <summary>
    /// The good must have a price button; where a sold one is expected to have none, the tests
    /// search for it themselves.
    /// </summary>
    static PriceButton Buy(Component good) => good.Object.GetInChildren<PriceButton>()!;

    /// <summary>
    /// Reads the first price line in a pack, which in the gold store says what the pack gives. A
    /// pack without one becomes an empty string, so the others keep their positions.
    /// </summary>
    static string[] Sums(IEnumerable<CoinPack> packs) => [.. packs.Select(pack => pack.Object.GetInChildren<PriceLine>()?.Sum ?? "")];

    [Fact]
    public void Gold_is_doubled_until_a_pack_is_bought_and_who_is_short_of_it_finds_the_other_counter()
    {
        OpenCounter(LogicAtomWindowLobby.WndGoldStore);
        IReadOnlyList<CoinPack> Packs() => View<UIGoldStoreWithMultiplierView>().Packs;
        _run.Until(() => Sums(Packs()) is ["20", "60", "120", "260", "560", "1 500"]);
        Pay(Buy(Packs()[0]));
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndChestContent));
        _run.Press("notifications_btn_take");
        // Only the bought pack loses its doubling: it falls from 20 to 10 while the next stays at
        // 60. The player had 10 and received the doubled 20, which makes 30.
        _run.Until(() => Sums(Packs()) is ["10", "60", ..] && Inventory.GetCurrencyValue("gg") == 30);

        _run.World.Do(() => Buy(Packs()[5]).Click());
        _run.Press("not_enough_gold_btn_buy");
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndChipsStore));
        Assert.Null(View<UIChipsStoreView>().Purse);
        Assert.False(Windows.IsWindowOpened(LogicAtomWindowLobby.WndGoldStore));
        // The first dialog's button has the same name as the next one's. Were it still there, the
        // wait below would end before the second dialog had come.
        _run.Until(() => !_run.Buttons.Contains("not_enough_gold_btn_buy"));
        _run.World.Do(() => Buy(View<UIChipsStoreView>().Packs[7]).Click());
        _run.Until(() => _run.Buttons.Contains("not_enough_gold_btn_buy"));
        _run.Press("not_enough_gold_btn_buy");
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndGoldStore));
        Assert.Null(View<UIGoldStoreWithMultiplierView>().Purse);
    }

    [Fact]
    public void The_focus_begins_on_no_price_and_stays_where_the_player_took_it()
    {
        var player = new PadPlayer(_run.World);
        Open(LogicAtomWindowLobby.WndGoldStore);
        // The prices are active only after the store has its goods, and until then the focus
        // couldn't land on one anyway.
        _run.Until(() => View<UIGoldStoreWithMultiplierView>().Packs[0].Object.GetInChildren<PriceButton>() is { ActiveAndEnabled: true });
        player.Wait(1);
        // The first focus may be on nothing that spends, so a careless press buys nothing.
        Assert.False(player.Focus!.Get<TileButton>() is { Spends: true });
        player.Step(Direction.Down);
        var chosen = player.Focus;
        // Asks the map to choose its beginning again; a player who has moved the focus himself
        // must not lose his place.
        _run.World.Do(() => View<UIGoldStoreWithMultiplierView>().Object.Get<NavigationMap>()!.BeginAgain());
        Assert.Equal(chosen, player.Focus);
    }

    [Fact]
    public void Nobody_buys_by_pressing_the_same_button_again_and_again()
    {
        var player = new PadPlayer(_run.World);
        Open(LogicAtomWindowLobby.WndStore);
        player.Wait(1);
        player.Press("down");
        Assert.IsType<PriceButton>(player.Focus!.Get<TileButton>());
        // The first press opens the question with the focus on no, the second closes it, and so
        // on. After seven, an odd number, the question is open once more and nothing has been
        // bought.
        for (int press = 0; press < 7; press++)
        {
            player.Press("south");
            player.Wait(1);
        }
        Assert.Equal("gui_btn_no", player.Focus?.Name);
        // Yes lies to the right of no, so a purchase needs a move on purpose. It costs 5 of the 10
        // gg.
        player.Press("right");
        player.Press("south");
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndChestContent) && Inventory.GetCurrencyValue("gg") == 5);
    }

    [Fact]
    public void Whoever_turns_the_counters_finds_the_focus_on_the_chosen_one()
    {
        var player = new PadPlayer(_run.World);
        Open(LogicAtomWindowLobby.WndStore);
        player.Wait(1);
        // Presses the buttons in order, lets the change of stores settle and gives the name of the
        // focused object, or an empty string if there is none.
        string Turn(params string[] presses)
        {
            foreach (string press in presses)
                player.Press(press);
            // The store before leaves, and the goods of the next come when the backend has told them.
            _run.Until(() => !_run.IsWaiting);
            player.Wait(1);
            return player.Focus?.Name ?? "";
        }
        // Down first takes the focus among the goods, so the shoulder button has to bring it back
        // up to the counter's own button.
        Assert.Equal("store_btn_gold", Turn("down", "rightShoulder"));
        Assert.Equal("store_btn_boosters", Turn("rightShoulder"));
        Assert.Equal("store_btn_cinema", Turn("down", "rightShoulder"));
        // Here the counter is chosen by moving to its button and pressing it, with the same result
        // as the shoulder button.
        Assert.Equal("store_btn_boosters", Turn("left", "south"));
        Assert.Equal("store_btn_gold", Turn("leftShoulder"));
        // He is short of chips. What the packs cost and how many he has the backend may still have to say.
        _run.Until(() => View<UIGoldStoreWithMultiplierView>().Packs[0].Object.ActiveInHierarchy);
        Turn("down", "south");
        _run.Until(() => player.Focus?.Name == "not_enough_gold_btn_buy");
        // The dialog's button turns the counter too, and the focus follows to the chips button.
        Assert.Equal("store_btn_chips", Turn("south"));
    }

    [Theory]
    [InlineData(LogicAtomWindowLobby.WndInventory), InlineData(LogicAtomWindowLobby.WndChooseDice)]
    [InlineData(LogicAtomWindowLobby.WndPlayerProfile), InlineData(LogicAtomWindowLobby.WndCapitalistRoulette)]
    public void Back_leads_from_the_shop_to_where_the_player_was(LogicAtomWindowLobby screen)
    {
        var player = new PadPlayer(_run.World);
        Open(screen);
        player.Wait(1);
        _run.World.Do(() => Windows.Show(new ShopVisit(LogicAtomWindowLobby.WndCinemaStore)));
        player.Wait(1);
        // Turns to another counter first. That must not count as a step of its own, as one press
        // of back then has to leave the whole shop.
        player.Press("leftShoulder");
        player.Wait(1);
        player.Press("east");
        player.Wait(1);
        Assert.True(Windows.IsWindowOpened(screen));
        Assert.False(Windows.IsWindowOpened(LogicAtomWindowLobby.WndStore));
    }

    [Fact]
    public void The_cinema_gives_four_tickets_for_which_it_sells_a_chest_until_tomorrow()
    {
        TakeTickets(4);
        // After the fourth ticket the office gives no more, and the four are just what the second
        // chest costs, so MT ends at 0.
        _run.Until(() => !Cinema.Office.Get.Interactable);
        _run.World.Do(() => Buy(Cinema.Chests[1]).Click());
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndChestContent) && Inventory.GetCurrencyValue("MT") == 0);
        _run.Press("notifications_btn_take");
        _run.Until(() => Cinema.Chests[1].Object.GetInChildren<PriceButton>() == null);
    }

    [Fact]
    public void A_missing_piece_is_handed_over_and_lies_on_the_shelf_no_more()
    {
        const string stardust = "Stardust";
        // Three tickets buy stardust three times, 3 * 15 = 45, enough for a piece at 40 with 5
        // left over.
        TakeTickets(3);
        // A good's price is a text as well, so texts inside a price button are passed over and the
        // last of the others is the name.
        string NameOf(CinemaGood good) =>
            good.Object.GetAllInChildren<Engine.Text>().Last(text => text.Object.GetInParents<PriceButton>() == null).Content;
        CinemaGood[] Goods() => [.. Cinema.Object.GetAllInChildren<CinemaGood>()];
        for (int i = 1; i <= 3; i++)
        {
            _run.World.Do(() => Buy(Goods().First(good => NameOf(good) == stardust)).Click());
            _run.Until(() => Inventory.GetCurrencyValue("SD") == 15 * i && _run.Buttons.Contains("notifications_btn_take"));
            _run.Press("notifications_btn_take");
            // Waits until the button is gone, or the next round could take it for the button of
            // its own reward.
            _run.Until(() => !_run.Buttons.Contains("notifications_btn_take"));
        }
        var piece = Goods().First(good => Buy(good).Price.Sum == "40");
        string name = NameOf(piece);
        Pay(Buy(piece));
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndChestContent));
        Assert.Contains(View<UIChestContentView>().Object.GetAllInChildren<Engine.Text>(), text => text.Content == name);
        // 45 - 40 = 5 SD remain, and no good on the shelf bears the name of the piece any more.
        _run.Until(() => Inventory.GetCurrencyValue("SD") == 5 && Goods().All(good => NameOf(good) != name));
    }

    UICinemaStoreView Cinema => View<UICinemaStoreView>();

    /// <summary>
    /// Opens the cinema at the shop's counter and takes tickets one by one. It counts from an MT
    /// balance of 0 and waits for each ticket to arrive before it asks for the next.
    /// </summary>
    void TakeTickets(int count)
    {
        OpenCounter(LogicAtomWindowLobby.WndCinemaStore);
        for (int i = 1; i <= count; i++)
        {
            _run.Until(() => Cinema.Office.Get is { Interactable: true, ActiveAndEnabled: true });
            _run.World.Do(() => Cinema.Office.Get.Click());
            _run.Until(() => Inventory.GetCurrencyValue("MT") == i);
        }
    }

    [Fact]
    public void Who_would_not_wait_for_an_answer_and_buys_the_same_again_pays_once()
    {
        OpenCounter(LogicAtomWindowLobby.WndChipsStore);
        // From here on the line loses what the purchase needs, so the player sees no answer
        // however often he tries.
        _line.Lost = int.MaxValue;
        for (int i = 0; i < 3; i++)
        {
            var price = Buy(View<UIChipsStoreView>().Packs[0]);
            // The same order needs no other yes.
            if (i == 0)
                Pay(price);
            else
                _run.World.Do(price.Click);
            // The button lets him go on playing instead of waiting, and by then no spinner may
            // block the screen.
            _run.Until(() => _run.Buttons.Contains("order_btn_play"));
            Assert.False(_run.Services.UIRoot.IsSpinnerVisible);
            _run.Press("order_btn_play");
        }
        // No further click follows: with the line working again, the pending order comes through
        // by itself.
        _line.Lost = 0;
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndChestContent) && Inventory.GetCurrencyValue("gg") == 5);
        // Paid once in spite of three attempts: 5000 + 500 = 5500 ch, and 10 - 5 = 5 gg.
        Assert.Equal(5500, Inventory.GetCurrencyValue("ch"));
        // Whatever was asked over the line was the same each time, so the repeats were one order
        // and not three.
        Assert.Single(_line.Asked.Distinct());
        _run.Press("notifications_btn_take");
        // Time for a second reward to show itself, if the repeats had bought anything more.
        _run.World.Step(2);
        Assert.False(Windows.IsWindowOpened(LogicAtomWindowLobby.WndChestContent));
        // Now it's another purchase.
        Pay(Buy(View<UIChipsStoreView>().Packs[0]));
        // The finished order isn't reused: this one is paid anew and takes the last 5 gg.
        _run.Until(() => Inventory.GetCurrencyValue("gg") == 0);
    }
}
