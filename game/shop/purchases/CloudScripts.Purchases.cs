/*
 * Each read builds a new call of GetLastGoldPurchaseInfo, typed to answer with GoldPurchases.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<GoldPurchases> GetLastGoldPurchaseInfo => new("GetLastGoldPurchaseInfo");
}
