using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>A window that sells something, whatever else it does.</summary>
public abstract class SellingWindow<TView>(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
    where TView : BaseView
{
    protected TView View { get; set; } = null!;

    /// <summary>Tells until when products can't be bought.</summary>
    protected virtual CloudScript<Dictionary<string, DateTime>> Cooldowns =>
        CloudScripts.GetStoreCooldowns.WithPayload(new StoreName($"{TypeWindow}"));

    /// <summary>Puts each product on its button, when the store opens and after every purchase.</summary>
    protected abstract void ShowGoods();

    /// <summary>Lets a button sell a product.</summary>
    /// <param name="before">What so much would cost otherwise.</param>
    protected void Sell(PriceButton button, IProduct product, IPrice? before = null)
    {
        this.ShowPrice(button, product.Price, before);
        button.Clicked.Set(() =>
        {
            if (button.TooDear)
                LobbyUIManager.TellNotEnough(product.Price!.Currency);
            else if (!BackendStore.TransactionIsInProgress)
                Purchase(product);
        });
    }

    /// <summary>Asks until when products can't be bought. What isn't among them can.</summary>
    /// <param name="place">Says meanwhile that something is coming.</param>
    protected void GetStoreCooldowns(Placeholder place, Action<IReadOnlyDictionary<string, DateTime>> show)
    {
        place.ShowLoading();
        GameService.ExecuteCloudScript(
            Cooldowns
                .MakeSeveralAttempts()
                .OnSuccess(ends =>
                {
                    if (!place.Alive())
                        return;
                    place.ShowEmpty(false);
                    show(ends);
                })
                .OnFailure(() => place.OrNull()?.ShowFailure(() => GetStoreCooldowns(place, show)))
        );
    }

    void Purchase(IProduct product)
    {
        UIRoot.ShowSpinner(SpinnerFlag.Purchase);
        ShopService.Purchase(
            product,
            () =>
            {
                End();
                RewardsDisplayer.ShowRewardWindow(product);
            },
            () =>
            {
                End();
                LobbyUIManager.Tell(Emoji.Teapot, Locales.GameUI.StoreTxtHeader, Locales.GameUI.StoregoldFeedbackTryLater);
            }
        );

        void End()
        {
            UIRoot.HideSpinner(SpinnerFlag.Purchase);
            if (IsActiveView)
                ShowGoods();
        }
    }
}
