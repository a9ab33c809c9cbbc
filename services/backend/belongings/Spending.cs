namespace Mercavia.Services;

/// <summary>Takes money from the signed-in player's balance, and tells what is left. Nobody can ask for more money.</summary>
public sealed record SubtractCurrency(string Currency, uint Amount) : BackendRequest<CurrencyBalance>
{
    internal override CurrencyBalance Answer(BackendCall call)
    {
        Shop.Demand(() => call.Pay(Currency, Amount, "spent"));
        return new(Currency, call.Inventory.Balance(call.PlayerId, Currency));
    }
}

/// <summary>What a player has of one currency.</summary>
public sealed record CurrencyBalance(string Currency, int Balance);

/// <summary>Uses one of the signed-in player's items up, or a part of it.</summary>
public sealed record ConsumeItem(string InstanceId, uint Count) : BackendRequest<ItemUses>
{
    internal override ItemUses Answer(BackendCall call)
    {
        var used = call.Inventory.Items(call.PlayerId).Find(item => item.InstanceId == InstanceId);
        if (!call.Inventory.Use(call.PlayerId, InstanceId, Count, "used"))
            throw new BackendException(BackendErrorCode.InvalidRequest, "The item doesn't have so many uses.");
        if (BoosterDebts.IsBooster(used!.ItemId))
            BoosterDebts.Pay(call, used.ItemId, (int)Count);
        return new(InstanceId, call.Inventory.Items(call.PlayerId).Find(item => item.InstanceId == InstanceId)?.RemainingUses ?? 0);
    }
}

/// <summary>How often an item can still be used.</summary>
public sealed record ItemUses(string InstanceId, int RemainingUses);

/// <summary>Buys an item of the catalogue.</summary>
/// <param name="Price">What the player was shown. It must be what the catalogue says.</param>
public sealed record PurchaseItem(string ItemId, string Currency, uint Price) : BackendRequest<Nothing>
{
    internal override Nothing Answer(BackendCall call)
    {
        var item = Catalogue.Find(ItemId) ?? CinemaShelf.FindPiece(call, ItemId);
        if (item?.Prices?.TryGetValue(Currency, out uint price) != true || price != Price)
            throw new BackendException(BackendErrorCode.InvalidRequest, "The item isn't sold at this price.");
        StoreFunctions.Reserve(call, ItemId);
        Shop.Demand(() => call.Pay(Currency, price, "bought " + ItemId));
        call.Grant(item.Contents ?? new Dictionary<string, int> { [ItemId] = 1 }, "bought");
        return default;
    }
}

static class Shop
{
    /// <summary>Turns the refusal of a payment into an error of the request.</summary>
    public static void Demand(Action payment)
    {
        try
        {
            payment();
        }
        catch (FunctionException e)
        {
            throw new BackendException(BackendErrorCode.InvalidRequest, e.Message);
        }
    }
}
