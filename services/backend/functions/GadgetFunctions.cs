namespace Mercavia.Services;

/// <summary>Boosters that a player buys in the middle of a match.</summary>
static class GadgetFunctions
{
    const string Gold = "gg";

    /// <summary>Takes the gold only: the booster is used up as it is bought.</summary>
    [CloudFunction("purchaseGadget")]
    static void Purchase(BackendCall call, string itemId)
    {
        var item = GetCatalogue.Items.Find(item => item.ItemId == itemId);
        if (item?.Prices?.TryGetValue(Gold, out uint price) != true)
            throw new FunctionException($"No {itemId} is sold for gold");
        if (!call.Inventory.Withdraw(call.PlayerId, Gold, price))
            throw new FunctionException("There isn't enough gold");
    }
}
