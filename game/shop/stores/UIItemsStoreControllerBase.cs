using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// A store: shows its products, sells them, and hands over what was bought. Derive from it, say which counter it has and which products
/// stand on which buttons.
/// </summary>
/// <param name="template">Name of the view's template.</param>
public abstract class UIItemsStoreControllerBase<TView>(IContext context, string template) : SellingWindow<TView>(context), IShopStore
    where TView : UIItemsStoreView
{
    public abstract StoreCounter Counter { get; }

    public sealed override void Initialize(IUIBinder binder, params object?[] args)
    {
        var shop = LobbyUIManager.GetWindow(LogicAtomWindowLobby.WndStore) as UIStoreController;
        View = shop?.MakeRoom(this) is { } room
            ? CreateView<TView>(binder, World.Templates.Get(template)!, room, WindowId)
            : CreateView<TView>(binder, template, GUILayer.ModalDialog, WindowId);
        View.Show(Counter);
        View.Purse?.Follow(UserResources);
        GameDays.Began += Renew;
        AtClose(() => GameDays.Began -= Renew);
        Furnish();
        ShowGoods();
    }

    /// <summary>What stands in the store besides its goods, once for each opening.</summary>
    protected virtual void Furnish() { }

    void Renew(Period period)
    {
        if (period == Period.Day)
            ShowGoods();
    }
}
