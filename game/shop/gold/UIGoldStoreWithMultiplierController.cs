/*
 * Fills the gold store once the backend has told of the player's last purchase. ShowGoods asks for
 * that, and Show then pairs the view's places with the products, puts each on sale and reveals
 * them together.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>Sells gold for chips: twice as much in each pack that is dearer than all that the player has bought.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndGoldStore)]
public sealed class UIGoldStoreWithMultiplierController(IContext context)
    : UIItemsStoreControllerBase<UIGoldStoreWithMultiplierView>(context, WindowNames.UIGoldStoreView)
{
    public override StoreCounter Counter => new(2, Locales.GameUI.StoreBtnGold, Coins.Gold);

    protected override void Furnish() => AtClose(new UIGoldPassController(Context, View.GoldPass));

    protected override void ShowGoods() => Ask(View.Doubling.Placeholder, () => CloudScripts.GetLastGoldPurchaseInfo, Show);

    void Show(GoldPurchases purchases)
    {
        bool isDoubled = false;
        foreach (var (i, (place, pack)) in View.Packs.Zip(BackendStore.Products.GoldShopItems(purchases)).Index())
        {
            // True for one pack at most, the first that has a multiplier. With multipliers of
            // none, 2 and 2 it goes false, true, false, and isDoubled ends as true.
            bool isNext = !isDoubled && pack.ItemData.Multiplier != null;
            isDoubled |= isNext;
            Sell(place.Show(pack, Hoards.Gold(i), isNext), pack);
        }
        View.ShowPacks(isDoubled, isBack: purchases is { ReturningItemsAvailable: true, LastPurchaseIndex: > 0 });
    }
}
