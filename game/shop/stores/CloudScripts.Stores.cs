/*
 * Names the backend functions for the cooldowns of store products, with a new call object at each
 * access.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<StoreName, Dictionary<string, DateTime>> GetStoreCooldowns => new("GetStoreCooldowns");
    public static CloudScript<StoreItemCooldown, Nothing> SetStoreItemCooldown => new("SetStoreItemCooldown");
}
