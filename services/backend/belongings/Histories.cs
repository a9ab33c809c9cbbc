namespace Mercavia.Services;

/// <summary>How a player's money and items moved, as the game reads it from his data. It's told from the rows that every change leaves.</summary>
static class Histories
{
    const int Length = 200;

    /// <summary>The value of a key of the player's data as JSON; null when it's no history.</summary>
    public static string? Find(BackendCall call, string player, string key) =>
        key switch
        {
            "ChipsHistory[0]" => BackendJson.Write(Balances(call, player, Currencies.Chips)),
            // A balance of gold may belong to one platform; here there is one for all.
            "GoldHistory[1]" => BackendJson.Write(
                new Dictionary<string, List<BalanceChange>> { ["google"] = Balances(call, player, Currencies.Gold) }
            ),
            "ItemsHistory[0]" => BackendJson.Write(
                call.Database.Rows<ItemChange>(
                    $"""
                    select time, item, case when change > 0 then 1 else 0 end, reason from item_change
                    where account = {player} order by id desc limit {Length}
                    """
                )
            ),
            _ => null,
        };

    static List<BalanceChange> Balances(BackendCall call, string player, string currency) =>
        call.Database.Rows<BalanceChange>(
            $"""
            select time, balance, change, reason from balance_change
            where account = {player} and currency = {currency} order by id desc limit {Length}
            """
        );
}

/// <summary>One change of a balance.</summary>
/// <param name="Date">In UTC.</param>
/// <param name="Balance">What there was after it.</param>
/// <param name="Change">Below zero for money spent.</param>
/// <param name="Reason">As the store keeps it: what happened, and to what.</param>
public sealed record BalanceChange(DateTime Date, long Balance, long Change, string Reason = "");

/// <summary>An item that came or went.</summary>
/// <param name="Date">In UTC.</param>
/// <param name="Reason"><inheritdoc cref="BalanceChange" path="/param[@name='Reason']"/></param>
public sealed record ItemChange(DateTime Date, string ItemId, bool IsReceived, string Reason = "");
