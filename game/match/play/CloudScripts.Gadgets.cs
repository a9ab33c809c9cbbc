/*
 * Names the cloud script that takes a bought gadget's name.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<string, Nothing> PurchaseGadget => new("purchaseGadget");
}
