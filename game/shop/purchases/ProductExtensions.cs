using System.Globalization;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Finds the goods of each store by their ids, and tells what is in them.</summary>
public static class ProductExtensions
{
    extension(IEnumerable<IProduct> products)
    {
        /// <summary>Boosters for gold, single ones and packs.</summary>
        public IEnumerable<IProduct> BoostersShopItems =>
            products.Where(product =>
                product.Id.Contains("boosters_") || product.Id.Contains("booster_") && !product.Id.Contains("_for_chips")
            );

        /// <summary>Chips for gold, the cheapest first.</summary>
        public IEnumerable<IProduct> ChipsShopItems => products.Where(product => product.Id.Contains("Chip_")).OrderBy(PriceOf);

        /// <summary>Packs of gold, the cheapest first, each as it's for sale to a player.</summary>
        public IEnumerable<IProduct> GoldShopItems(GoldPurchases purchases)
        {
            var packs = products
                .Where(product => product.Id.StartsWith("Gold_", StringComparison.Ordinal))
                .GroupBy(NumberOf)
                .OrderBy(pack => pack.Key)
                .ToArray();
            int next = packs.FirstOrDefault(pack => pack.Key > purchases.LastPurchaseIndex)?.Key ?? 0;
            return packs.Select(pack =>
            {
                string id =
                    pack.Key <= purchases.LastPurchaseIndex ? purchases.FindKnownPack(pack.Key)
                    : pack.Key == next && next > 1 ? $"Gold_Special_{next:00}"
                    : $"Gold_First_{pack.Key:00}";
                return pack.First(product => product.Id == id);
            });
        }

        /// <summary>What the cinema sells: small things, and pieces that the player lacks.</summary>
        public IEnumerable<IProduct> PromoItems => products.Where(product => product.Id.StartsWith("Promo_", StringComparison.Ordinal));

        public IProduct? LootboxKey(string? keyID) => products.FirstOrDefault(product => product.Id == keyID);

        /// <summary>One of them is sold each day.</summary>
        public IEnumerable<IProduct> BoostersForChips => products.Where(product => product.Id.Contains("booster_for_chips"));
    }

    extension(IProduct product)
    {
        /// <summary>Amounts by item or currency: what is in a pack, or the thing itself.</summary>
        public IReadOnlyDictionary<string, ulong> Contents =>
            product is IPlayFabProduct { CatalogItem.Contents: { } contents }
                ? contents.ToDictionary(good => good.Key, good => (ulong)good.Value)
                : new Dictionary<string, ulong> { [product.Id] = 1 };

        /// <summary>What a pack is bought for; stardust only comes along.</summary>
        public KeyValuePair<string, ulong> MainGood => product.Contents.OrderBy(good => good.Key == VirtualCurrency.Stardust.ID).First();

        /// <summary>What the catalogue says of it beside its price.</summary>
        public IShopItemCustomData ItemData => new ShopItemCustomData(new PlayfabCustomDataProvider(product));
    }

    static int NumberOf(IProduct pack) => int.Parse(pack.Id[^2..], CultureInfo.InvariantCulture);

    static uint PriceOf(IProduct product) => product.Price?.Value ?? 0;
}
