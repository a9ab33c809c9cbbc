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
        if (button.Get<TimerView>() is { } wait)
        {
            wait.Stop();
            (button.Icon.Picture, button.Caption.Content) = (default, "");
            (button.Price.Object.Active, button.Interactable) = (true, true);
        }
        if (product.ItemData.Cooldown is { Length: > 0 })
            Await(button, product);
        this.ShowPrice(button, product.Price, before);
        button.Clicked.Set(() =>
        {
            if (BackendStore.TransactionIsInProgress)
                Orders.Await();
            else if (button.TooDear)
                LobbyUIManager.TellNotEnough(product.Price!.Currency);
            else
                AskToBuy(product);
        });
    }

    void AskToBuy(IProduct product)
    {
        var (id, count) = product.MainGood;
        AtClose(this.AskToBuy(id, count, product.Price!, () => Purchase(product)));
    }

    /// <summary>What can be bought only now and then tells when that is.</summary>
    void Await(PriceButton button, IProduct product) =>
        GameService.ExecuteCloudScript(
            Cooldowns
                .MakeSeveralAttempts()
                .OnSuccess(
                    WhileOpen<Dictionary<string, DateTime>>(ends =>
                    {
                        if (!ends.TryGetValue(product.Id, out var end))
                            return;
                        button.Price.Object.Active = false;
                        TimerView.On(button).Run(TimeProvider, end, ShowGoods);
                    })
                )
        );

    /// <summary>Asks until when products can't be bought. What isn't among them can.</summary>
    /// <param name="place">Says meanwhile that something is coming.</param>
    protected void GetStoreCooldowns(Placeholder place, Action<IReadOnlyDictionary<string, DateTime>> show) =>
        Ask(place, () => Cooldowns, show);

    /// <summary>Asks the backend for what the store shows.</summary>
    /// <param name="place">Says meanwhile that something is coming, and asks again if it doesn't.</param>
    protected void Ask<T>(Placeholder place, Func<CloudScript<T>> question, Action<T> show)
    {
        place.ShowLoading();
        GameService.ExecuteCloudScript(
            question()
                .MakeSeveralAttempts()
                .OnSuccess(answer =>
                {
                    if (!place.Alive())
                        return;
                    place.ShowEmpty(false);
                    show(answer);
                    place.Object.GetInParents<NavigationMap>()?.BeginAgain();
                })
                .OnFailure(() => place.OrNull()?.ShowFailure(() => Ask(place, question, show)))
        );
    }

    /// <summary>Shows the player what he has bought. At a table he sees it in his purse.</summary>
    protected virtual void HandOver(IProduct product)
    {
        if (StartupManager is not { GamePlayManager: not null } || !IsActiveView)
            RewardsDisplayer.ShowRewardWindow(product);
    }

    void Purchase(IProduct product)
    {
        UIRoot.ShowSpinner(SpinnerFlag.Purchase);
        ShopService.Purchase(
            product,
            () =>
            {
                // What is sold only once is no longer among the goods when these are shown again.
                HandOver(product);
                End();
            },
            () =>
            {
                End();
                CurrencyDataProvider.RequestUpdatedData();
                LobbyUIManager.Complain(
                    Emoji.Teapot,
                    Locales.GameUI.StoreTxtHeader,
                    BackendStore.WasRefused ? Locales.GameUI.StoreTxtChanged : Locales.GameUI.StoregoldFeedbackTryLater
                );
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
