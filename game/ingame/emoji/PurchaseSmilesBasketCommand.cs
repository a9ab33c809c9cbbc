using Mercavia.Engine;

namespace Mercavia;

/// <summary>Fills the basket of emoji to throw: once in a match for nothing, then for gold.</summary>
public sealed class PurchaseSmilesBasketCommand(IContext context) : OutcomeCommand<PurchaseSmilesBasketCommand>(context)
{
    const string Product = "basket";

    protected override void OnExecute(object?[] args)
    {
        if (Variables.SavedRoomData is { PremiumBasketWasBeenUsed: false } room)
        {
            Variables.SavedRoomData = room with { Smile3DUseCount = 0, PremiumBasketWasBeenUsed = true };
            Succeed();
        }
        else if (BackendStore?.Products.FirstOrDefault(product => product.Id == Product) is { } basket)
            Buy(basket);
        else
            Fail();
    }

    void CountThrows(int used)
    {
        if (Variables.SavedRoomData is { } room)
            Variables.SavedRoomData = room with { Smile3DUseCount = used };
    }

    /// <summary>The basket counts as full before it's known that it's paid: nobody loses it by leaving the game meanwhile.</summary>
    void Buy(IProduct basket)
    {
        int used = Variables.SavedRoomData?.Smile3DUseCount ?? 0;
        CountThrows(0);
        ShopService.Purchase(basket, Succeed, () =>
        {
            CountThrows(used);
            bool isTooDear =
                basket.Price is { IsInCoins: true } price
                && Context.Get<ICurrencyDataProvider>()?.CanSubtract(price.Currency.ID, (int)price.Value) == false;
            if (isTooDear)
                LobbyUIManager.TellNotEnough(basket.Price!.Currency);
            else
                LobbyUIManager.Complain(Emoji.Teapot, Locales.GameUI.StoreTxtHeader, Locales.GameUI.StoregoldFeedbackTryLater);
            Fail();
        });
    }
}
