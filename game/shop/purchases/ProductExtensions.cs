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
    }
}
