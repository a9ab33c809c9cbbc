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

        /// <summary>Packs of gold, the smallest first.</summary>
        /// <param name="last">Number of the dearest that the player has bought. Those above it hold twice as much.</param>
        public IEnumerable<(int Number, IProduct Product)> GetGoldPacks(int last) =>
            from number in Enumerable.Range(1, 9)
            let id = number > last ? $"Gold_First_{number:00}" : $"Gold_{number:00}"
            let product = products.FirstOrDefault(product => product.Id == id)
            where product != null
            select (number, product);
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
