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

    /// <summary>How often a purchase is sent while no answer comes.</summary>
    const int Attempts = 3;

    /// <summary>A purchase that may have happened.</summary>
    PurchaseItem? _unanswered;

    public IReadOnlyList<IProduct> Products { get; private set; } = [];

    public bool TransactionIsInProgress { get; private set; }

    public bool WasRefused { get; private set; }

    BackendClient Client => Context.Get<BackendClient>()!;

    public void Refresh(Action onComplete, Action onFailure) =>
        Client.Invoke(
            World,
            new GetCatalogue(),
            items =>
            {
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
        if (item.Prices is not { Count: > 0 } prices)
            return [new PlayFabProduct(this, item, null)];
        return from currency in PriceMap
            where prices.ContainsKey(currency.ID)
            let code = currency == VirtualCurrency.RealMoney ? "USD" : ""
            select new PlayFabProduct(this, item, new Price(currency.ID, code, prices[currency.ID]));
    }

    void Purchase(PlayFabProduct product, Action onComplete, Action onFailure)
    {
        if (product.Price is not { } price || price.Id == VirtualCurrency.RealMoney.ID)
        {
            Log.Error(
                product.Price == null ? $"{product.Id} has no price." : $"PurchaseViaRealCurrency not supported for item {product.Id}"
            );
            onFailure();
            return;
        }
        TransactionIsInProgress = true;
        // Who presses again means the same purchase, as long as he hasn't seen whether it happened.
        var request =
            _unanswered is { } lost && (lost.ItemId, lost.Currency, lost.Price) == (product.Id, price.Id, price.Value)
                ? lost
                : new PurchaseItem(product.Id, price.Id, price.Value);
        Send(request, Attempts, onComplete, onFailure);
    }

    void Send(PurchaseItem request, int attempts, Action onComplete, Action onFailure) =>
        Client.Invoke(
            World,
            request,
            _ =>
            {
                _unanswered = null;
                TransactionIsInProgress = false;
                onComplete();
            },
            error =>
            {
                if (error.IsTransport && attempts > 1)
                {
                    CoroutineManager.WaitFor(Config.CloudScriptRetryDelay, () => Send(request, attempts - 1, onComplete, onFailure));
                    return;
                }
                (TransactionIsInProgress, WasRefused) = (false, !error.IsTransport);
                _unanswered = error.IsTransport ? request : null;
                Log.Error($"{request.ItemId} wasn't bought: {error}");
                FindOut();
                onFailure();
            }
        );

    /// <summary>Asks until the player sees what he has, after a purchase whose answer was lost.</summary>
    void FindOut()
    {
        var lost = _unanswered;
        if (lost == null || !Client.IsSignedIn)
            return;
        PlayerInventoryService.RequestUpdatedData(
            () =>
            {
                if (ReferenceEquals(_unanswered, lost) && !TransactionIsInProgress)
                    _unanswered = null;
            },
            () => CoroutineManager.WaitFor(Config.CloudScriptRetryDelay, FindOut)
        );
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
