namespace Mercavia;

/// <summary>Everything that the player owns, from several sources.</summary>
public interface IItemPlatformAggregator
{
    /// <summary>Every source that was asked has answered.</summary>
    event EventHandler InventoryDataUpdated;

    void RequestUpdatedData();

    IEnumerable<IItemsStack> GetItemsStack();

    IEnumerable<IItemsStack> GetItemsStack(string defID);

    string? GetCustomProperty(string propertyName, IItemsStack itemsStack);

    /// <summary>Null when items from there can't be used up.</summary>
    ISubtractableVar? GetSubtractableItems(IItemsStack stack);

    int GetItemsQuantity(string itemDefID);
}

/// <summary>Knows all sources, and makes views of some of them.</summary>
public interface ICompositePlatformItemsProvider
{
    void AddProvider(IItemsDataProvider provider);

    /// <param name="platforms">See <see cref="InventoryHelper"/>. Those without a source are left out.</param>
    IItemPlatformAggregator UsingPlatforms(IEnumerable<InventoryPlatform> platforms);
}

public static class ItemPlatformAggregatorExtensions
{
    public static void RequestUpdatedData(this IItemPlatformAggregator inventory, Action onDone)
    {
        void Once(object? sender, EventArgs args)
        {
            inventory.InventoryDataUpdated -= Once;
            onDone();
        }
        inventory.InventoryDataUpdated += Once;
        inventory.RequestUpdatedData();
    }
}

/// <summary>The sources that features ask for together.</summary>
public static class InventoryHelper
{
    public static IEnumerable<InventoryPlatform> AllPlatforms =>
        [InventoryPlatform.ActivatedItems, InventoryPlatform.PlayfabItems, InventoryPlatform.Smiles3D];

    public static IEnumerable<InventoryPlatform> NonActivatedItemsPlatforms => [InventoryPlatform.PlayfabItems];

    public static IEnumerable<InventoryPlatform> OnlyPlayfabItems => [InventoryPlatform.PlayfabItems];

    public static IEnumerable<InventoryPlatform> OnlyActivatedItems => [InventoryPlatform.ActivatedItems];

    public static InventoryPlatform GetPriorityPlatform(IEnumerable<InventoryPlatform> platforms) =>
        platforms.Contains(InventoryPlatform.PlayfabItems) ? InventoryPlatform.PlayfabItems : InventoryPlatform.Undefined;
}
