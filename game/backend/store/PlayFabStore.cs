/*
 * Turns the backend's catalogue into products and buys them. Refresh replaces the whole list
 * through List, and each product hands its purchase back to the store that made it. A purchase is
 * sent as an order, whose result decides which callback runs and what WasRefused says.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>What the backend's catalogue has for sale: one product for each currency in which an item can be paid.</summary>
public sealed class PlayFabStore(IContext context) : Entity(context), IStore
{
    /// <summary>Currencies in which the game sells, in the order in which it lists them.</summary>
    static readonly VirtualCurrency[] PriceMap =
    [
        VirtualCurrency.Chips,
        VirtualCurrency.Gold,
        VirtualCurrency.Stardust,
        VirtualCurrency.RealMoney,
        VirtualCurrency.MovieTicket,
        VirtualCurrency.Hearts,
    ];

    public IReadOnlyList<IProduct> Products { get; private set; } = [];

    /// <summary>
    /// Asks Orders about this kind of order, so the store needs no flag of its own.
    /// </summary>
    public bool TransactionIsInProgress => Orders.IsOpen(nameof(PurchaseItem));

    public bool WasRefused { get; private set; }

    BackendClient Client => Context.Get<BackendClient>()!;

    public void Refresh(Action onComplete, Action onFailure) =>
        Client.Invoke(
            World,
            new GetCatalogue(),
            items =>
            {
                // Built completely before onComplete runs, so the callback sees the new list.
                // After a failure the previous one stays.
                Products = [.. items.SelectMany(List)];
                onComplete();
            },
            error =>
            {
                Log.Error($"The catalogue can't be read: {error}");
                onFailure();
            }
        );

    IEnumerable<IProduct> List(CatalogueItem item)
    {
        // An item without prices is still listed, once, with a null Price; Purchase then fails for
        // it.
        if (item.Prices is not { Count: > 0 } prices)
            return [new PlayFabProduct(this, item, null)];
        // An item that costs 5 Gold or 20 Stardust gives two products with the same id, Gold
        // first. Prices in currencies outside PriceMap are passed over, so an item that has no
        // others isn't listed.
        return from currency in PriceMap
            where prices.ContainsKey(currency.ID)
            let code = currency == VirtualCurrency.RealMoney ? "USD" : ""
            select new PlayFabProduct(this, item, new Price(currency.ID, code, prices[currency.ID]));
    }

    async void Purchase(PlayFabProduct product, Action onComplete, Action onFailure)
    {
        // Cleared first, so a refusal of an earlier purchase isn't taken for this one's.
        WasRefused = false;
        // Neither case sends an order: onFailure runs before the call returns.
        if (product.Price is not { } price || price.Id == VirtualCurrency.RealMoney.ID)
        {
            Log.Error(
                product.Price == null ? $"{product.Id} has no price." : $"PurchaseViaRealCurrency not supported for item {product.Id}"
            );
            onFailure();
            return;
        }
        var result = await Orders.Send(new PurchaseItem(product.Id, price.Id, price.Value));
        if (result.IsSuccess)
        {
            onComplete();
            return;
        }
        // TooMany and Failed leave it false, so the purchase may be tried again; any other code
        // makes it true. Set before onFailure, so that the callback can read it.
        WasRefused = result.Error.Code is not (BackendErrorCode.TooMany or BackendErrorCode.Failed);
        Log.Error($"{product.Id} wasn't bought: {result.Error}");
        onFailure();
    }

    sealed class PlayFabProduct(PlayFabStore store, CatalogueItem item, Price? price) : IPlayFabProduct
    {
        public string Id => item.ItemId;

        public IPrice? Price => price;

        public CatalogueItem CatalogItem => item;

        public void Purchase(Action onComplete, Action onFailure) => store.Purchase(this, onComplete, onFailure);
    }
}

/// <summary>A product that knows its place in the backend's catalogue.</summary>
public interface IPlayFabProduct : IProduct
{
    CatalogueItem CatalogItem { get; }
}
