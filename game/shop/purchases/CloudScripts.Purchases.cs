namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<int> GetLastGoldPurchaseInfo => new("GetLastGoldPurchaseInfo");
}
