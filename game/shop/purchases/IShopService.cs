/*
 * Hands a purchase to the thing itself and turns its two outcomes into events and the caller's own
 * callbacks. After a success, Purchased is raised first, then the product's follow-up script is
 * sent, then onSuccess runs, and PurchaseSucceded waits for updated balances. After a failure,
 * PurchaseFailed comes before onFailure.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Buys single things for those who don't show a shop.</summary>
public interface IShopService
{
    event EventHandler PurchaseFailed;

    /// <summary>The new balances are known by then.</summary>
    event EventHandler PurchaseSucceded;

    /// <summary>Something was bought.</summary>
    event Action<IPurchasable>? Purchased;

    void Purchase(IPurchasable purchasable);

    /// <param name="onSuccess">Runs before the new balances are known.</param>
    void Purchase(IPurchasable purchasable, Action? onSuccess, Action? onFailure);
}

public sealed class ShopService(IContext context) : Entity(context), IShopService
{
    public event EventHandler? PurchaseFailed;

    public event EventHandler? PurchaseSucceded;

    public event Action<IPurchasable>? Purchased;

    public void Purchase(IPurchasable purchasable) => Purchase(purchasable, null, null);

    public void Purchase(IPurchasable purchasable, Action? onSuccess, Action? onFailure) =>
        purchasable.Purchase(
            () =>
            {
                Purchased.Raise(World, purchasable);
                // Only a product can name a script, and a null or empty name sends none. The
                // script's failure is merely logged: onSuccess doesn't wait for its answer.
                if (purchasable is IProduct product && product.ItemData.PostCloudScriptAction is { Length: > 0 } action)
                    GameService.ExecuteCloudScript(new CloudScript(action) { IsOrder = true }.OnFailure(Log.Error));
                onSuccess?.Invoke();
                // The handler is passed on before the data is requested, so that the answer finds
                // it.
                CurrencyDataProvider.OnCurrencyDataUpdated(() => PurchaseSucceded?.Invoke(this, EventArgs.Empty)).RequestUpdatedData();
            },
            () =>
            {
                PurchaseFailed?.Invoke(this, EventArgs.Empty);
                onFailure?.Invoke();
            }
        );
}
