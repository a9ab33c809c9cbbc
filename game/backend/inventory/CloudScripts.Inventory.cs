namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<string[], Dictionary<string, string>> GetItemsRarities => new("getItemsRarities");
}
