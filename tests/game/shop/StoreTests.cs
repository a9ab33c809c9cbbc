using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Shop;

public sealed class StoreTests : IDisposable
{
    readonly BackendService _backend = new();
    readonly GameRun _run;

    public StoreTests()
    {
        _run = new GameRun(new BackendLine(_backend));
        _run.Until(() => _run.IsReady && Inventory.GetCurrencyValue("ch") > 0);
    }

    IPlayerInventoryService Inventory => _run.Services.PlayerInventoryService;

    IUIManager<LogicAtomWindowLobby> Windows => _run.Services.LobbyUIManager;

    UIBoostersStoreView Boosters => _run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<UIBoostersStoreView>()).Last();

    public void Dispose()
    {
        _run.Dispose();
        _backend.Dispose();
    }

    void Open(LogicAtomWindowLobby window) => _run.World.Do(() => Windows.ShowWindow(window));

    PriceButton? Offer => Boosters.Offer.Object.GetInChildren<PriceButton>();

    [Fact]
    public void The_days_offer_is_paid_shown_and_counted_and_then_waits()
    {
        Open(LogicAtomWindowLobby.WndStore);
        _run.Until(() => Offer is { Price.Sum: "600" });
        _run.World.Do(() => Offer!.Click());
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndChestContent));
        _run.Until(() => Inventory.GetCurrencyValue("ch") == 4400);
        string[] Counts() => [.. Boosters.Columns.Select(column => column.Owned.Object.GetInChildren<Engine.Text>()!.Content).Order()];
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
        Open(LogicAtomWindowLobby.WndStore);
        _run.Until(() => Offer is { Price.Sum: "600" });
        // He has bought it on another device.
        bool isUsed = false;
        _run.World.Do(() => _run.Services.GameService.ExecuteCloudScript(CloudScripts.UseOffer.OnSuccess(() => isUsed = true)));
        _run.Until(() => isUsed);
        _run.World.Do(() => Offer!.Click());
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog) && Offer == null);
        Assert.False(_run.Services.UIRoot.IsSpinnerVisible);
        Assert.Equal(5000, Inventory.GetCurrencyValue("ch"));
    }

    [Fact]
    public void A_store_comes_to_its_counter_in_the_shop_and_over_everything_else()
    {
        const LogicAtomWindowLobby gold = LogicAtomWindowLobby.WndGoldStore,
            boosters = LogicAtomWindowLobby.WndBoostersStore;
        _run.World.Do(() => Windows.AddWindow(gold, new GoldStore(_run.Context)));
        string Stores() => string.Join(" ", new[] { gold, boosters }.Where(Windows.IsWindowOpened));
        Open(LogicAtomWindowLobby.WndStore);
        Assert.Equal("WndGoldStore", Stores());
        Open(boosters);
        Assert.Equal("WndBoostersStore", Stores());
        Assert.Null(Boosters.Purse);
        _run.World.Do(_run.Services.ScreenManager.HomeNavigation);
        Assert.Equal("", Stores());

        Open(boosters);
        Open(gold);
        Assert.Equal("WndGoldStore WndBoostersStore", Stores());
        Assert.NotNull(Boosters.Purse);
        _run.World.Do(() => Windows.EscapeTopWindow());
        Assert.Equal("WndBoostersStore", Stores());
        _run.World.Do(() => Windows.EscapeTopWindow());
        Assert.Equal("", Stores());
        Assert.True(Windows.IsWindowOpened(LogicAtomWindowLobby.WndMainMenu));
    }

    /// <summary>Whatever it sells.</summary>
    sealed class GoldStore(IContext context) : UIItemsStoreControllerBase<UIBoostersStoreView>(context, WindowNames.UIBoostersStoreView)
    {
        public override StoreCounter Counter => new(2, "Gold", Coins.Gold);

        protected override void ShowGoods() { }
    }
}
