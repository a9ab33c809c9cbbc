/*
 * Shows a personal offer in the lobby and takes the player through buying it. Open fills the view,
 * and its button leads to Purchase, which checks for an unsettled purchase and the balance before
 * Buy hands over to OffersService. Buy, End and the timer share _isBuying, so that an offer
 * running out doesn't close the window in the middle of a payment.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>What only this player is offered, to look at and to buy.</summary>
public sealed record PersonalOffer(OfferPreset Offer) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndOffer;
}

/// <summary>Sells an offer. It closes with the purchase, or when the offer ends.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndOffer)]
public sealed class UIOfferWindowController(IContext context) : RequestWindow<PersonalOffer>(context)
{
    bool _isBuying;

    protected override void Open(IUIBinder binder, PersonalOffer request)
    {
        _isBuying = false;
        var offer = request.Offer;
        var view = CreateView<UIOfferWindowView>(binder, WindowNames.UIOfferWindowView, GUILayer.ModalDialog, WindowId);
        view.Show(offer, this);
        var price = PriceOf(offer.ProductForPurchase);
        view.Price.Show(price, PriceOf(offer.ProductForDiscount));
        view.PurchaseButton.Clicked.Set(() => Purchase(offer, price));
        view.Timer.Run(TimeProvider, offer.EndsAt, () =>
        {
            if (!_isBuying)
                Close();
        });
    }

    IPrice? PriceOf(string? id) => BackendStore.Products.FirstOrDefault(product => product.Id == id)?.Price;

    /// <summary>
    /// An unsettled purchase is awaited, not started twice. Without a price there is no balance to
    /// check and nothing to ask, so it goes straight to Buy.
    /// </summary>
    void Purchase(OfferPreset offer, IPrice? price)
    {
        if (OffersService.IsBuying)
            Orders.Await();
        else if (price == null)
            Buy(offer);
        else if (!CurrencyDataProvider.CanSubtract(price.Currency.ID, (int)price.Value))
            LobbyUIManager.TellNotEnough(price.Currency);
        else
            AtClose(this.AskToBuy(offer.Main.ItemID, offer.Main.Amount, price, () => Buy(offer)));
    }

    void Buy(OfferPreset offer)
    {
        _isBuying = true;
        UIRoot.ShowSpinner(SpinnerFlag.Purchase);
        OffersService.Purchase(offer, () => End(null), () => End(BackendStore.WasRefused));

        // Whatever the window shows by then, the player learns how it went.
        void End(bool? wasRefused)
        {
            _isBuying = false;
            UIRoot.HideSpinner(SpinnerFlag.Purchase);
            // Null means success, true a refusal and false another failure; the last leaves the
            // window open, so the player can try again.
            if (wasRefused != false && IsActiveView)
                Close();
            // Success needs no more: OffersService has by then handed over the rewards and asked
            // for the next offer.
            if (wasRefused is not { } isOver)
                return;
            CurrencyDataProvider.RequestUpdatedData();
            OffersService.RequestActive();
            LobbyUIManager.Tell(
                Emoji.Teapot,
                Locales.GameUI.WindowOfferTxtHeader,
                isOver ? Locales.GameUI.StoreTxtChanged : Locales.GameUI.WindowOfferFeedbackTryLater
            );
        }
    }
}
