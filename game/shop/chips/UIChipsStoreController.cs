/*
 * Puts the catalogue's chip packs on the view's places, in the catalogue's order, and offers each
 * for sale there.
 */
namespace Mercavia;

/// <summary>Sells chips for gold.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndChipsStore)]
public sealed class UIChipsStoreController(IContext context)
    : UIItemsStoreControllerBase<UIChipsStoreView>(context, WindowNames.UIItemsStoreView)
{
    public override StoreCounter Counter => new(1, Locales.GameUI.StoreBtnChips, Coins.Chip);

    protected override void ShowGoods()
    {
        // Packs beyond the last heap size share the largest heap. Zip leaves out packs that have
        // no place.
        foreach (var (i, (place, pack)) in View.Packs.Zip(BackendStore.Products.ChipsShopItems).Index())
            Sell(place.Show(pack, Hoards.Chips(Math.Min(i, Hoards.Sizes - 1))), pack);
    }
}
