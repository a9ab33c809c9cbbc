namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript ConsumeRememberedSteamItems => new("consumeRememberedSteamItems");
    public static CloudScript ConvertPlayfabItemsToSteam => new("ConvertPlayfabItemsToSteam");
    public static CloudScript ConvertSteamLootboxesToPlayfab => new("ConvertSteamLootboxesToPlayfab");
    public static CloudScript GrantAllRemembered => new("grantAllRemembered");
}
