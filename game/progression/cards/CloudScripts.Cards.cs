/*
 * Describes the server calls for reward cards, of which only the exchange is marked as an order.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<PrizeCardClaim, Dictionary<string, int>> ExchangeRewardCards => new("exchangeRewardCards") { IsOrder = true };
    public static CloudScript<PrizeCardBox> GetRewards => new("getRewards");
}
