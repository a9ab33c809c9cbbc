/*
 * Names the backend functions for exchanges and Steam items, with the types they take and return.
 * Those that turn given items into something else are marked as orders; the cooldown query and the
 * two for remembered items aren't.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript ConsumeRememberedSteamItems => new("consumeRememberedSteamItems");
    public static CloudScript<ItemsForSteam, ConvertedItems> ConvertPlayfabItemsToSteam =>
        new("ConvertPlayfabItemsToSteam") { IsOrder = true };
    public static CloudScript<SteamLootboxes, ConvertedSteamLootboxes> ConvertSteamLootboxesToPlayfab =>
        new("ConvertSteamLootboxesToPlayfab") { IsOrder = true };
    public static CloudScript<Dictionary<string, DateTime>> GetTournamentOfferCooldown => new("getTournamentOfferCooldown");
    public static CloudScript GrantAllRemembered => new("grantAllRemembered");
    /// <summary>
    /// Takes ids of single Steam instances, while its Playfab twin takes ids with counts.
    /// ProcessExchangeCommand picks between them by platform.
    /// </summary>
    public static CloudScript<SteamItems, Nothing> TradeLootboxForTickets => new("tradeLootboxForTickets") { IsOrder = true };
    public static CloudScript<ExchangedItem[], Nothing> TradePlayfabLootboxForTickets =>
        new("tradePlayfabLootboxForTickets") { IsOrder = true };
}
