using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>Things that a player keeps in his Steam account. This backend has no way there, and refuses whatever needs one.</summary>
static class SteamFunctions
{
    [CloudFunction("tradeLootboxForTickets")]
    static void TradeChests(BackendCall call, SteamItems _) => throw NoWay();

    [CloudFunction("TradeSteamItemsForFortuneRouletteTicket")]
    static void TradeForFortune(BackendCall call, SteamItems _) => throw NoWay();

    [CloudFunction("TradeSteamItemsForTournamentRouletteTicket")]
    static void TradeForTournament(BackendCall call, SteamItems _) => throw NoWay();

    [CloudFunction("ConvertSteamLootboxesToPlayfab")]
    static ConvertedSteamLootboxes TakeChests(BackendCall call, SteamLootboxes _) => throw NoWay();

    [CloudFunction("ConvertPlayfabItemsToSteam")]
    static ConvertedItems SendItems(BackendCall call, ItemsForSteam _) => throw NoWay();

    static FunctionException NoWay() => new("There is no way to a Steam inventory");
}

/// <param name="Ids">Of single things.</param>
public sealed record SteamItems([property: JsonPropertyName("itemsArray")] string[] Ids);

/// <summary>Chests of one kind that the backend is to open.</summary>
/// <param name="Instances">Ids of single chests.</param>
public sealed record SteamLootboxes(
    [property: JsonPropertyName("itemID")] string ItemId,
    [property: JsonPropertyName("instances")] string[] Instances
);

/// <param name="Lootbox">What the backend calls the chests now; empty when there are none.</param>
[JsonCamelCase]
public sealed record ConvertedSteamLootboxes(string[] Consumed, string[] NotConsumed, string[] Missing, string Lootbox);

/// <summary>Amounts by item.</summary>
[JsonCamelCase]
public sealed record ItemsForSteam(Dictionary<string, int> Items);

[JsonCamelCase]
public sealed record ConvertedItems(string[] Consumed, string[] NotConsumed, string[] Missing);
