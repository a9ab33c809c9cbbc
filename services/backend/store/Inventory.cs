namespace Mercavia.Services;

/// <summary>What the players own: balances of currencies and instances of items.</summary>
sealed class Inventory(Database database, DateTime now)
{
    readonly long _now = new DateTimeOffset(now).ToUnixTimeMilliseconds();

    public Dictionary<string, int> Balances(string player) =>
        database
            .Rows($"select currency, amount from balance where account = {player}", row =>
                (Currency: row.GetString(0), Amount: row.GetInt32(1))
            )
            .ToDictionary(row => row.Currency, row => row.Amount);

    public List<ItemInstance> Items(string player) =>
        database.Rows(
            $"select id, item, uses, expires from item where account = {player} and ifnull(expires, {_now}) >= {_now} order by rowid",
            row => new ItemInstance(
                row.GetString(0),
                row.GetString(1),
                row.IsDBNull(2) ? null : row.GetInt32(2),
                row.IsDBNull(3) ? null : DateTimeOffset.FromUnixTimeMilliseconds(row.GetInt64(3)).UtcDateTime
            )
        );

    /// <summary>Adds to a balance and tells the new one. The largest one is what the game can count.</summary>
    public int Deposit(string player, string currency, int amount)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(amount);
        return (int)
            database.Number(
                $"""
                insert into balance (account, currency, amount) values ({player}, {currency}, {amount})
                on conflict do update set amount = min(amount + excluded.amount, {int.MaxValue}) returning amount
                """
            );
    }

    /// <summary>Takes from a balance; false, and nothing taken, when it holds less.</summary>
    public bool Withdraw(string player, string currency, uint amount) =>
        database.Text(
            $"""
            update balance set amount = amount - {amount}
            where account = {player} and currency = {currency} and amount >= {amount} returning account
            """
        ) != null;
}
