namespace Mercavia.Services;

/// <summary>Reads what the signed-in player owns.</summary>
public sealed record GetInventory : BackendRequest<Possessions>
{
    internal override Possessions Answer(BackendCall call) =>
        new(call.Inventory.Items(call.PlayerId), call.Inventory.Balances(call.PlayerId));
}

/// <summary>Items in the order in which they were received, and balances by currency code.</summary>
public sealed record Possessions(IReadOnlyList<ItemInstance> Items, IReadOnlyDictionary<string, int> Balances);

/// <summary>One item of a player.</summary>
/// <param name="RemainingUses">Null when it can't be used up.</param>
/// <param name="Expires">In UTC, or null.</param>
public sealed record ItemInstance(string InstanceId, string ItemId, int? RemainingUses, DateTime? Expires);
