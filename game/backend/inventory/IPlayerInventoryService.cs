namespace Mercavia;

/// <summary>A source whose items can be used up.</summary>
public interface IItemsDataProviderConsumable : IItemsDataProvider
{
    bool CanConsumeItem(string itemDefinitionId, int amount);

    /// <summary>False, and nothing used, when the player has less.</summary>
    bool ConsumeItem(string itemDefinitionId, int amount);
}

/// <summary>A source some of whose items last for a while only.</summary>
public interface IItemsDataProviderExpiringOverTime : IItemsDataProvider
{
    /// <summary>When the first of them ends, in UTC; null for never.</summary>
    DateTime? GetExpiredDate(string id);
}

/// <summary>Everything that the signed-in player owns at the backend: money and items.</summary>
public interface IPlayerInventoryService : ICurrencyDataProvider, IItemsDataProviderConsumable, IItemsDataProviderExpiringOverTime { }
