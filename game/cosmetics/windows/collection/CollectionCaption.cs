using Mercavia.Engine;

namespace Mercavia;

/// <summary>Says what the item is that is shown large, and of one that the player hasn't got where it comes from.</summary>
public abstract class CollectionCaption : Component
{
    /// <summary>Leads to what the player hasn't got. Null where no way does.</summary>
    public Action? OpenShop { get; set; }

    /// <param name="label">What it is to the player: worn, or of some set.</param>
    /// <param name="words">What is to be said of it now.</param>
    public abstract void Show(IAggregatedItemInfo item, Phrase label, Phrase words);

    /// <summary>The way to the shop, for what the player hasn't got.</summary>
    protected TileButton AddShop()
    {
        var shop = Kit.Button(Object, Glaze.Sun, new LocaleKey("store_btn_shop")).Sized(240, 54);
        shop.Clicked.Add(() => OpenShop?.Invoke());
        return shop;
    }

    protected bool LeadsToShop(IAggregatedItemInfo item) => !item.IsAvailable && OpenShop != null;
}
