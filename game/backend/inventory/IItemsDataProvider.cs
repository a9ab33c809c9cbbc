namespace Mercavia;

/// <summary>What a player owns, from one source.</summary>
public interface IItemsDataProvider
{
    /// <summary>The source has answered, or what it holds has changed.</summary>
    event EventHandler InventoryDataUpdated;

    InventoryPlatform Id { get; }

    int GetItemsQuantity(string id);

    /// <summary>Asks the backend anew.</summary>
    void RequestUpdatedData();

    IEnumerable<IItemsStack> GetItemsStack();

    /// <summary>What the backend notes beside a single item; null or empty when nothing.</summary>
    string? GetCustomProperty(IItemsStack stack, string propertyName);
}
