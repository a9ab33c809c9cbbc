using System.Text.Json;

namespace Mercavia.Services;

/// <summary>How a player's money and items moved, as the game reads it from his data. It's told from the rows that every change leaves.</summary>
static class Histories
{
    const int Length = 200;

    /// <summary>The value of a key of the player's data as JSON; null when it's no history.</summary>
    public static string? Find(BackendCall call, string player, string key) =>
        key switch
        {
            "ChipsHistory[0]" => Write(Balances(call, player, Currencies.Chips)),
            // A balance of gold may belong to one platform; here there is one for all.
            "GoldHistory[1]" => Write(new { google = Balances(call, player, Currencies.Gold) }),
            "ItemsHistory[0]" => Write(
                call.Database.Rows<ItemEntry>(
                    $"""
                    select time, item, case when change > 0 then 1 else 0 end from item_change
                    where account = {player} order by id desc limit {Length}
                    """
                )
            ),
            _ => null,
        };

    static List<BalanceEntry> Balances(BackendCall call, string player, string currency) =>
        call.Database.Rows<BalanceEntry>(
            $"""
            select time, balance, change from balance_change
            where account = {player} and currency = {currency} order by id desc limit {Length}
            """
        );

    static string Write(object value) => JsonSerializer.Serialize(value, BackendJson.Options);

    sealed record BalanceEntry(DateTime Date, long Balance, long Change);

    sealed record ItemEntry(DateTime Date, string ItemId, bool IsReceived);
}
