using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript ConsumeRememberedSteamItems => new("consumeRememberedSteamItems");
    public static CloudScript ConvertPlayfabItemsToSteam => new("ConvertPlayfabItemsToSteam");
    public static CloudScript ConvertSteamLootboxesToPlayfab => new("ConvertSteamLootboxesToPlayfab");
    public static CloudScript<Dictionary<string, DateTime>> GetTournamentOfferCooldown => new("getTournamentOfferCooldown");
    public static CloudScript GrantAllRemembered => new("grantAllRemembered");
    public static CloudScript<ExchangedItem[], Nothing> TradePlayfabLootboxForTickets =>
        new("tradePlayfabLootboxForTickets") { IsOrder = true };
}
