namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript GetStoreCooldowns => new("GetStoreCooldowns");
    public static CloudScript SetStoreItemCooldown => new("SetStoreItemCooldown");
}
