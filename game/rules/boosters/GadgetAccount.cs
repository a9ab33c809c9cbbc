/*
 * Answers for the gold, stock and prices of boosters from currency, resource and store data, and
 * passes on currency updates that aren't fake as Changed.
 */
namespace Mercavia;

/// <inheritdoc cref="IGadgetAccount"/>
public sealed class GadgetAccount : Entity, IGadgetAccount
{
    public GadgetAccount(IContext context)
        : base(context) =>
        // What the player spends here isn't news: only what the backend says.
        CurrencyDataProvider.CurrencyDataUpdated += (_, isFake) =>
        {
            if (!isFake)
                Changed?.Invoke();
        };

    public event Action? Changed;

    public int Gold => CurrencyDataProvider.GetCurrencyValue(VirtualCurrency.Gold.ID);

    public void Refresh() => CurrencyDataProvider.RequestUpdatedData();

    public int GetCount(GadgetID item) => UserResources!.GetSubtractableResource(item.ToString()).Value;

    public bool TryTake(GadgetID item) => UserResources!.GetSubtractableResource(item.ToString()).Subtract(1);

    /// <summary>
    /// Null when no product with this id is priced in Gold. GadgetPurchaser.CanPurchase then
    /// compares null with its gold, which gives false, so nothing is sold.
    /// </summary>
    public int? GetPrice(GadgetID item) =>
        (int?)
            BackendStore
                .Products.FirstOrDefault(product => product.Id == item.ToString() && product.Price?.Id == VirtualCurrency.Gold.ID)
                ?.Price!.Value;
}
