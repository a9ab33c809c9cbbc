using Mercavia.Services;

namespace Mercavia;

/// <summary>All chests, and those that the cinema's shelf has at the moment.</summary>
public sealed class LootboxesManager(IContext context, LootboxSet chests) : ItemManagerBase<LootboxDefinition>(context, chests)
{
    StoreLootboxesSchedule? _lootboxesInCinemaSchedule;

    public void SetLootboxesInCinemaSchedule(StoreLootboxesSchedule? schedule) => _lootboxesInCinemaSchedule = schedule;

    /// <summary>Chests that this version of the game doesn't have are left out.</summary>
    public void SetExternalSettings(IReadOnlyDictionary<string, LootboxSettings> settings)
    {
        foreach (var chest in Definitions)
            if (settings.TryGetValue(chest.ItemId, out var content))
                chest.SetExternalSettings(new LootboxExternalSettings(content, BackendStore));
    }

    public IReadOnlyList<IProduct> GetActualCinemaLootboxes() =>
        [
            .. (_lootboxesInCinemaSchedule?.GetActualLootboxes(TimeProvider.GetTime()) ?? [])
                .Select(id => BackendStore.Products.FirstOrDefault(product => product.Id == id))
                .OfType<IProduct>(),
        ];

    /// <summary>Null when no others will come.</summary>
    public TimeSpan? GetTimeUntilNextLootboxes() => _lootboxesInCinemaSchedule?.GetTimeUntilNextLootboxes(TimeProvider.GetTime());
}
