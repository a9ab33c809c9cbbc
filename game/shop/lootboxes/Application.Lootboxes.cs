/*
 * Ties the chests' manager into the application: registers it in the context, passes it settings
 * and schedule, and lets entities reach it.
 */
using Mercavia.Services;

namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeLootboxesManager() => Context.AddSingle(() => new LootboxesManager(Context, LootboxSet));

    /// <summary>
    /// Chests that these settings don't mention keep what they had.
    /// </summary>
    partial void SetLootboxSettings(IReadOnlyDictionary<string, LootboxSettings> settings) =>
        LootboxesManager.SetExternalSettings(settings);

    /// <summary>
    /// With null the manager lists no chests for the cinema.
    /// </summary>
    partial void SetLootboxesSchedule(StoreLootboxesSchedule? schedule) => LootboxesManager.SetLootboxesInCinemaSchedule(schedule);
}

public partial class Entity
{
    public virtual LootboxSet LootboxSet => Context.Get<LootboxSet>()!;

    public virtual LootboxesManager LootboxesManager => Context.Get<LootboxesManager>()!;
}
