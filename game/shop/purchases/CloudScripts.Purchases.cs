namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript GetLastGoldPurchaseInfo => new("GetLastGoldPurchaseInfo");
}
