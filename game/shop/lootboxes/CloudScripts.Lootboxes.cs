/*
 * Names the cloud scripts for chests; each access makes a new call object.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<Dictionary<string, LootboxSettings>> GetParsedLootboxContent => new("getParsedLootboxContent");
    /// <summary>
    /// The chest window looks this order up by name before it sends another.
    /// </summary>
    public static CloudScript<LootboxOpening, List<LootboxPrize>> OpenLootboxes => new("openLootboxes") { IsOrder = true };
}
