using Mercavia.Engine;

namespace Mercavia;

/// <summary>Sells boosters for gold, and each day two of one kind for chips.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndBoostersStore)]
public sealed class UIBoostersStoreController(IContext context)
    : UIItemsStoreControllerBase<UIBoostersStoreView>(context, WindowNames.UIBoostersStoreView)
{
    public override StoreCounter Counter => new(3, Locales.GameUI.StoreBtnBoosters, Emoji.HighVoltage);

    protected override void ShowGoods()
    {
        var goods = BackendStore.Products.BoostersShopItems.ToLookup(product => product.MainGood.Key);
        foreach (var column in View.Columns)
        {
            column.Show(BoosterSet.GetDefinition(column.Id)!);
            column.Owned.Follow(UserResources);
            // A single one is sold in the match. Here it tells what a pack saves.
            if (goods[column.Id].OrderBy(CountOf).ToArray() is [var single, .. var packs])
                foreach (var (place, pack) in column.Packs.Zip(packs))
                    Sell(place.Show(CountOf(pack)), pack, single.Price!.AddMultiplier(CountOf(pack)));
        }
        GetStoreCooldowns(View.Offer.Placeholder, ShowOffer);
    }

    static uint CountOf(IProduct product) => (uint)product.MainGood.Value;

    /// <summary>What can be bought today, or else what comes next.</summary>
    void ShowOffer(IReadOnlyDictionary<string, DateTime> ends)
    {
        if (BackendStore.Products.BoostersForChips.MinBy(product => ends.GetValueOrDefault(product.Id)) is not { } offer)
            return;
        var start = ends.GetValueOrDefault(offer.Id);
        if (start > TimeProvider.GetTime())
            View.Offer.Wait().Run(TimeProvider, start, () => ShowOffer(ends));
        else
            Sell(View.Offer.Open(BoosterSet.GetDefinition(offer.MainGood.Key)!, CountOf(offer)), offer);
    }
}
