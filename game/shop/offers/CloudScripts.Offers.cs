/*
 * Describes the backend calls for offers, built anew on each access; the exchange is an order,
 * which OffersService looks up by name.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<OfferKey, List<Reward>> ExchangeRMKeyForOfferContent =>
        new("ExchangeRMKeyForOfferContent") { IsOrder = true };
    public static CloudScript<OfferPreset> GetActiveOfferJson => new("GetActiveOfferJson");
    public static CloudScript UseOffer => new("UseOffer");
}
