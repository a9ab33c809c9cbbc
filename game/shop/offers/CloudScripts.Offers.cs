namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript AcquireTournamentOffer => new("acquireTournamentOffer");
    public static CloudScript ExchangeRMKeyForOfferContent => new("ExchangeRMKeyForOfferContent");
    public static CloudScript GetActiveOfferJson => new("GetActiveOfferJson");
    public static CloudScript UseOffer => new("UseOffer");
}
