using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// A store: shows its products, sells them, and hands over what was bought. Derive from it, say which counter it has and which products
/// stand on which buttons.
/// </summary>
/// <param name="template">Name of the view's template.</param>
public abstract class UIItemsStoreControllerBase<TView>(IContext context, string template)
    : UIWindowCommonController<LogicAtomWindowLobby>(context),
        IShopStore
    where TView : UIItemsStoreView
{
    public abstract StoreCounter Counter { get; }

    protected TView View { get; private set; } = null!;

    public sealed override void Initialize(IUIBinder binder, params object?[] args)
    {
        var shop = LobbyUIManager.GetWindow(LogicAtomWindowLobby.WndStore) as UIStoreController;
        View = shop?.MakeRoom(this) is { } room
            ? CreateView<TView>(binder, World.Templates.Get(template)!, room, WindowId)
            : CreateView<TView>(binder, template, GUILayer.ModalDialog, WindowId);
        View.Show(Counter);
        View.Purse?.Follow(UserResources);
        ShowGoods();
    }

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
            CloudScripts
                .GetStoreCooldowns.WithPayload(new StoreName($"{TypeWindow}"))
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
                LobbyUIManager.Show(new ChestContent(product.Contents));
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
