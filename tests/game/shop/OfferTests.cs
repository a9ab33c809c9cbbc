/*
 * Follows a personal offer in a running game, from the button in the menu to the goods in the
 * player's hands. The game talks to its backend over a line that can lose answers after the
 * request has been carried out, which is how the tests see whether paying is done only once. The
 * constructor gives each player exactly 510 gold and waits for the offer's button, so later sums
 * can be worked out from the price.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Shop;

public sealed class OfferTests : IDisposable
{
    readonly BackendService _backend = new();
    readonly LossyLine _line;
    readonly GameRun _run;
    /// <summary>
    /// Set by the purchase's callback in the world, and waited for by the test.
    /// </summary>
    bool _isPaid;

    static OfferTests() => CloudFunctions.Register(typeof(OfferTests));

    public OfferTests()
    {
        _line = new LossyLine(_backend);
        _run = new GameRun(_line);
        // The first gold has to be there before more is given, or the sum below could not tell
        // that both have arrived.
        _run.Until(() => _run.IsReady && Gold > 0);
        _run.World.Do(() =>
            _run.Services.GameService.ExecuteCloudScript(
                new CloudScript("offers.give").OnSuccess(() => _run.Services.CurrencyDataProvider.RequestUpdatedData())
            )
        );
        // Ten gold from the start and the 500 given.
        _run.Until(() => Gold == 510 && Button != null);
    }

    int Gold => _run.Services.PlayerInventoryService.GetCurrencyValue("gg");

    IUIManager<LogicAtomWindowLobby> Windows => _run.Services.LobbyUIManager;

    /// <summary>The menu's, while it can be pressed.</summary>
    TileButton? Button =>
        _run
            .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<OfferButtonView>())
            .Select(view => view.Object.GetInChildren<TileButton>())
            .FirstOrDefault(button => button is { Interactable: true });

    [CloudFunction("offers.give")]
    static void Give(BackendCall call) => call.Grant(new Dictionary<string, int> { ["gold"] = 500 }, "given");

    public void Dispose()
    {
        _run.Dispose();
        _backend.Dispose();
    }

    /// <summary>
    /// After one lost answer the game gets through by itself. After thirty it gives up and shows a
    /// dialog, and the player has to buy once more.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(30)]
    public void An_offer_is_paid_once_also_when_answers_are_lost(int lost)
    {
        string pawn = "";
        int left = 0;
        _run.World.Do(() =>
        {
            var offer = _run.Services.OffersService.Offer.CurrentValue!;
            pawn = offer.Main.ItemID;
            // Worked out before the click, while the offer is still there to be read.
            left = 510 - (int)_run.Services.BackendStore.Products.First(key => key.Id == offer.ProductForPurchase).Price!.Value;
            Button!.Click();
        });
        // The line forgets answers to purchases only. The backend has handled each of them by
        // then, so asking again must not charge again.
        _line.Lost = lost;
        _run.Press("offer_btn_buy");
        _run.Press("gui_btn_yes");
        // He closes the dialog and presses buy again for a purchase that the backend already
        // knows.
        if (lost > 1)
        {
            _run.Until(() => _run.Buttons.Contains("order_btn_play"));
            _run.Press("order_btn_play");
            _run.Press("offer_btn_buy");
        }
        // The gold must match one payment exactly; a second one would leave less and the wait
        // would not end.
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndChestContent) && Gold == left);
        // Counted over all platforms, since the piece may lie in any of them; a double delivery
        // would give 2.
        _run.Until(() => _run.Services.ItemPlatformAggregator.UsingPlatforms(InventoryHelper.AllPlatforms).GetItemsQuantity(pawn) == 1);
        _run.Until(() => Button == null && !Windows.IsWindowOpened(LogicAtomWindowLobby.WndOffer));
        Assert.False(_run.Services.UIRoot.IsSpinnerVisible);
    }

    /// <summary>
    /// Brings about the state of a game that ended between paying and handing over: the try is
    /// recorded and the product bought, but the offers service has no part in it.
    /// </summary>
    [Fact]
    public void What_was_paid_for_when_the_game_ended_comes_with_its_next_start()
    {
        _run.World.Do(() =>
        {
            var game = _run.Services;
            var offer = game.OffersService.Offer.CurrentValue!;
            // The id is stored first and the purchase follows in its callback, so a payment cannot
            // exist without the record that leads back to it.
            game.GameService.UpdatePlayerData(new Dictionary<string, string?> { ["LastOfferPurchaseTryID"] = offer.ID }, _ =>
                game.BackendStore.Products.First(key => key.Id == offer.ProductForPurchase).Purchase(() => _isPaid = true, () => { })
            );
        });
        _run.Until(() => _isPaid);
        Assert.False(Windows.IsWindowOpened(LogicAtomWindowLobby.WndChestContent));
        // A second service on the same context does what the next start would: it finds the
        // recorded try and hands over the goods.
        _run.World.Do(() => _ = new OffersService(_run.Context));
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndChestContent));
    }

    [Fact]
    public void The_window_closes_when_its_offer_ends()
    {
        _run.World.Do(() =>
            Windows.Show(
                new PersonalOffer(
                    _run.Services.OffersService.Offer.CurrentValue! with
                    {
                        // The copy made by with ends in five seconds, while the service's own
                        // offer keeps its time. So it is the window that has to notice the end.
                        EndsAt = _run.Services.TimeProvider.GetTime().AddSeconds(5),
                    }
                )
            )
        );
        Assert.True(Windows.IsWindowOpened(LogicAtomWindowLobby.WndOffer));
        _run.Until(() => !Windows.IsWindowOpened(LogicAtomWindowLobby.WndOffer));
    }
}
