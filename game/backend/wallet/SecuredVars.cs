/*
 * Puts a plain number, a currency balance and an item quantity behind ISubtractableVar, so that
 * callers read, test and spend them alike. The plain one keeps its own number and raises Changed
 * itself. The other two hold only a provider and a key: reads and spending go to the provider, and
 * Changed relays its update event.
 */
namespace Mercavia;

/// <summary>A number that belongs to nobody else.</summary>
public sealed class SimpleSecuredVar(int value) : ISubtractableVar
{
    int _val = value;

    public event EventHandler? Changed;

    public int Value => _val;

    public bool CanSubtract(int delta) => _val >= delta;

    /// <summary>
    /// Takes all or nothing: with 5 held, 5 leaves 0 and returns true, while 6 returns false and
    /// raises no event.
    /// </summary>
    public bool Subtract(int delta)
    {
        if (!CanSubtract(delta))
            return false;
        _val -= delta;
        Changed?.Invoke(this, EventArgs.Empty);
        return true;
    }
}

/// <summary>What the player has of a currency.</summary>
public sealed class SecuredVarAsCurrency : ISubtractableVar
{
    readonly ICurrencyDataProvider _currenciesManager;
    readonly string _currencyCode;

    public SecuredVarAsCurrency(ICurrencyDataProvider currenciesManager, string currencyCode)
    {
        _currenciesManager = currenciesManager;
        _currencyCode = currencyCode;
        // The relay doesn't look at the currency code, so Changed can fire while this balance is
        // the same.
        currenciesManager.CurrencyDataUpdated += (_, _) => Changed?.Invoke(this, EventArgs.Empty);
    }

    public event EventHandler? Changed;

    public int Value => _currenciesManager.GetCurrencyValue(_currencyCode);

    public bool CanSubtract(int delta) => _currenciesManager.CanSubtract(_currencyCode, delta);

    public bool Subtract(int delta) => _currenciesManager.Subtract(_currencyCode, delta);
}

/// <summary>How many of an item the player has.</summary>
public sealed class SecuredVarAsInventoryItem : ISubtractableVar
{
    readonly IItemsDataProviderConsumable _inventory;
    readonly string _itemID;

    public SecuredVarAsInventoryItem(IItemsDataProviderConsumable inventory, string itemID)
    {
        _inventory = inventory;
        _itemID = itemID;
        inventory.InventoryDataUpdated += (_, _) => Changed?.Invoke(this, EventArgs.Empty);
    }

    public event EventHandler? Changed;

    public int Value => _inventory.GetItemsQuantity(_itemID);

    public bool CanSubtract(int delta) => _inventory.CanConsumeItem(_itemID, delta);

    /// <summary>
    /// Changed isn't raised here; it waits for the provider's InventoryDataUpdated.
    /// </summary>
    public bool Subtract(int delta) => _inventory.ConsumeItem(_itemID, delta);
}
