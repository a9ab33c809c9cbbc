namespace Mercavia.Services;

/// <summary>
/// What the players own: balances of currencies and instances of items. Nothing else may write to these tables: each change of a balance
/// leaves a row that tells its reason, and their sum is the balance.
/// </summary>
sealed class Inventory(BackendCall call)
{
    Database Database => call.Database;

    public Dictionary<string, int> Balances(string player) =>
        Database
            .Rows<(string Currency, long Amount)>($"select currency, amount from balance where account = {player} order by currency")
            .ToDictionary(row => row.Currency, row => Show(row.Amount));

    /// <param name="currency">Its code or its long name.</param>
    public int Balance(string player, string currency) =>
        Show(Database.First<long>($"select amount from balance where account = {player} and currency = {CodeOf(currency)}"));

    static string CodeOf(string currency) => Currencies.Find(currency) ?? currency;

    public List<ItemInstance> Items(string player) =>
        Database.Rows<ItemInstance>(
            $"""
            select id, item, uses, expires from item where account = {player} and coalesce(expires, {call.Now}) >= {call.Now}
            order by received, id
            """
        );

    /// <summary>Gives a player money and items: amounts by currency (its code or its long name) or by item id.</summary>
    /// <param name="reason">Stands beside the change in the player's history.</param>
    public void Grant(string player, IReadOnlyDictionary<string, int> goods, string reason)
    {
        foreach (var (id, amount) in goods.OrderBy(good => good.Key, StringComparer.Ordinal))
            if (amount < 0)
                throw new ArgumentException($"{amount} of {id} can't be granted.");
            else if (Currencies.Find(id) is { } currency)
            {
                Change(player, currency, amount, reason);
                if (currency == Currencies.Stardust)
                    call.Statistics.Add(player, "Stardust", amount);
            }
            else if (Catalogue.Find(id) is not { } item)
                throw new ArgumentException($"There is no item {id}.");
            else if (item.Contents is { } contents)
                Grant(player, contents.ToDictionary(good => good.Key, good => checked(good.Value * amount)), reason);
            else
                Add(player, item, amount, reason);
    }

    /// <summary>Takes money from a player.</summary>
    /// <param name="currency">Its code or its long name.</param>
    /// <exception cref="FunctionException">He hasn't so much, and nothing was taken.</exception>
    public void Pay(string player, string currency, long amount, string reason)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(amount);
        if (!Change(player, CodeOf(currency), -amount, reason))
            throw new FunctionException($"There isn't enough {currency}");
        if (CodeOf(currency) == Currencies.Gold && amount > 0)
            call.Statistics.Add(player, "GoldSpent", amount);
    }

    /// <summary>How many of an item a player has, or how often he can use it.</summary>
    public int Count(string player, string item) =>
        Show(
            Database.First<long>(
                $"""
                select coalesce(sum(coalesce(uses, 1)), 0) from item
                where account = {player} and item = {item} and coalesce(expires, {call.Now}) >= {call.Now}
                """
            )
        );

    /// <summary>Uses one of a player's items so many times. False when it can't be, and nothing has changed.</summary>
    public bool Use(string player, string instance, long count, string reason)
    {
        var item = Database.First<Pile>(
            $"""
            select item, coalesce(uses, 1) from item
            where id = {instance} and account = {player} and coalesce(expires, {call.Now}) >= {call.Now}
            """
        );
        if (item == null || item.Uses < count)
            return false;
        if (count == 0)
            return true;
        if (item.Uses > count)
            Database.Run($"update item set uses = uses - {count} where id = {instance}");
        else
            Database.Run($"delete from item where id = {instance}");
        Note(player, item.Item, -count, reason);
        return true;
    }

    /// <summary>Takes items from a player, or uses of them: first those that would soon be gone anyway.</summary>
    /// <exception cref="FunctionException">He hasn't so many, and nothing was taken.</exception>
    public void Take(string player, string item, int amount, string reason)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(amount);
        if (Count(player, item) < amount)
            throw new FunctionException($"There isn't enough of {item}");
        var left = (long)amount;
        foreach (
            var (id, uses) in Database.Rows<(string, long)>(
                $"""
                select id, coalesce(uses, 1) from item
                where account = {player} and item = {item} and coalesce(expires, {call.Now}) >= {call.Now}
                order by coalesce(expires, {DateTime.MaxValue}), received, id
                """
            )
        )
        {
            if (left == 0)
                break;
            if (uses > left)
                Database.Run($"update item set uses = uses - {left} where id = {id}");
            else
                Database.Run($"delete from item where id = {id}");
            left -= Math.Min(left, uses);
        }
        if (amount > 0)
            Note(player, item, -amount, reason);
    }

    bool Change(string player, string currency, long change, string reason)
    {
        if (change == 0)
            return true;
        var balance =
            change > 0
                ? Database.First<long?>(
                    $"""
                    insert into balance (account, currency, amount) values ({player}, {currency}, {change})
                    on conflict (account, currency) do update set amount = balance.amount + excluded.amount returning amount
                    """
                )
                : Database.First<long?>(
                    $"""
                    update balance set amount = amount + {change}
                    where account = {player} and currency = {currency} and amount + {change} >= 0 returning amount
                    """
                );
        if (balance == null)
            return false;
        if (currency == Currencies.Chips)
            MonthlyChips.Follow(call, player, balance.Value);
        Database.Note(
            $"""
            insert into balance_change (account, currency, change, balance, reason, request, time)
            values ({player}, {currency}, {change}, {balance}, {reason}, {call.RequestId}, {call.Now})
            """
        );
        return true;
    }

    void Add(string player, CatalogueItem item, int amount, string reason)
    {
        if (amount == 0)
            return;
        // What can be used up lies on one pile, unless each has an end of its own.
        if (item is not { Uses: { } uses, Minutes: null })
            for (var i = 0; i < amount; i++)
                Insert(item.Uses, item.Minutes is { } minutes ? call.Now.AddMinutes(minutes) : null);
        else if (
            Database.First<string>($"select id from item where account = {player} and item = {item.ItemId} and expires is null limit 1") is
            { } pile
        )
            Database.Run($"update item set uses = uses + {amount * (long)uses} where id = {pile}");
        else
            Insert(amount * (long)uses, null);
        Note(player, item.ItemId, amount, reason);

        void Insert(long? left, DateTime? expires) =>
            Database.Run(
                $"""
                insert into item (id, account, item, uses, expires, received)
                values ({Guid.NewGuid().ToString("N")}, {player}, {item.ItemId}, {left}, {expires}, {call.Now})
                """
            );
    }

    void Note(string player, string item, long change, string reason) =>
        Database.Note(
            $"""
            insert into item_change (account, item, change, reason, request, time)
            values ({player}, {item}, {change}, {reason}, {call.RequestId}, {call.Now})
            """
        );

    /// <summary>The game can't count further than this; the store can.</summary>
    static int Show(long amount) => (int)Math.Min(amount, int.MaxValue);

    sealed record Pile(string Item, long Uses);
}
