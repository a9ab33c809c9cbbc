/*
 * Describes the two backend functions for codes: one reads what gifts contain, the other redeems a
 * code as an order.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<Dictionary<string, IReadOnlyDictionary<string, int>>> GetParsedPromocodeGiftsContent =>
        new("getParsedPromocodeGiftsContent");
    public static CloudScript<string, RedeemedCode> TryRedeemUniversalPromocode => new("tryRedeemUniversalPromocode") { IsOrder = true };
}
