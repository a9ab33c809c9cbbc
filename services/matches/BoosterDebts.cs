namespace Mercavia.Services;

/// <summary>
/// Sees to it that boosters are paid for. A player's client buys one when he uses it, but his match doesn't wait for that; so what the log of
/// the match says he has used is set against what he has paid.
/// </summary>
static class BoosterDebts
{
    const string Key = "Boosters";

    /// <summary>A payment may still be on its way when the match has ended.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);

    /// <summary>Whether it's one of them, not a pack of several or something else that is sold.</summary>
    public static bool IsBooster(string item) =>
        item.StartsWith("booster_", StringComparison.Ordinal) && Catalogue.Find(item) is { Contents: null };

    /// <summary>A player has paid for one, or used up one of his own.</summary>
    public static void Pay(BackendCall call, string item, int count = 1) => Add(call, call.PlayerId, new() { [item] = count });

    /// <summary>A match has ended in which these were used. What was paid and came too late for a throw is the player's for another one.</summary>
    /// <param name="playsOn">Whether a user is in another match by now: there he may have used what he has paid.</param>
    public static void Settle(
        BackendCall call,
        IEnumerable<(string Player, IReadOnlyDictionary<string, int>? Boosters)> used,
        Func<string, bool> playsOn
    )
    {
        foreach (var (id, boosters) in used)
            if (call.Accounts.Profile(id) != null)
            {
                var left = Add(call, id, boosters?.ToDictionary(pair => pair.Key, pair => -pair.Value) ?? []);
                if (left.Values.Any(count => count < 0))
                    call.Due.Schedule("payBoosters", id, call.Now + Patience);
                var unused = left.Where(pair => pair.Value > 0).ToDictionary();
                if (unused.Count == 0 || playsOn(id))
                    continue;
                call.Inventory.Grant(id, unused, "not used");
                Add(call, id, unused.ToDictionary(pair => pair.Key, pair => -pair.Value));
            }
    }

    /// <summary>Whether a player has the boosters that he owes, or the gold for them.</summary>
    public static bool CanPay(BackendCall call, string player) =>
        Read(call, player)
            .Where(pair => pair.Value < 0)
            .Sum(pair => (long)Math.Max(0, -pair.Value - call.Inventory.Count(player, pair.Key)) * PriceOf(pair.Key))
        <= call.Inventory.Balance(player, Currencies.Gold);

    /// <summary>Takes what is still owed: boosters that the player has, else the gold for them, as far as there is any.</summary>
    [DueWork("payBoosters")]
    static void Collect(BackendCall call, string player)
    {
        if (call.Accounts.Profile(player) == null)
            return;
        foreach (var (item, left) in Read(call, player).Where(pair => pair.Value < 0))
        {
            int own = Math.Min(-left, call.Inventory.Count(player, item));
            call.Inventory.Take(player, item, own, "used");
            long price = PriceOf(item);
            int paid = price == 0 ? 0 : (int)Math.Min(-left - own, call.Inventory.Balance(player, Currencies.Gold) / price);
            call.Inventory.Pay(player, Currencies.Gold, paid * price, item);
            Add(call, player, new() { [item] = own + paid });
        }
    }

    /// <summary>In gold; 0 for what isn't sold.</summary>
    static long PriceOf(string item) => Catalogue.Find(item)?.Prices?.GetValueOrDefault(Currencies.Gold) ?? 0;

    /// <summary>How many a player has paid and not used yet, by item; below 0 for what he owes.</summary>
    static Dictionary<string, int> Read(BackendCall call, string player) => call.Data.ReadState<Dictionary<string, int>>(player, Key) ?? [];

    static Dictionary<string, int> Add(BackendCall call, string player, Dictionary<string, int> change)
    {
        var all = Read(call, player);
        foreach (var (item, count) in change)
            if (all.GetValueOrDefault(item) + count is var left and not 0)
                all[item] = left;
            else
                all.Remove(item);
        call.Data.WriteState(player, Key, all.Count > 0 ? all : null);
        return all;
    }
}
