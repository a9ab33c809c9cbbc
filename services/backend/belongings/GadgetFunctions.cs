namespace Mercavia.Services;

/// <summary>Boosters that a player buys in the middle of a match.</summary>
static class GadgetFunctions
{
    /// <summary>Takes the gold only: the booster is used up as it is bought.</summary>
    [CloudFunction("purchaseGadget")]
    static void Purchase(BackendCall call, string itemId)
    {
        if (!BoosterDebts.IsBooster(itemId) || Catalogue.Find(itemId)?.Prices?.TryGetValue(Currencies.Gold, out uint price) != true)
            throw new FunctionException($"No {itemId} is sold for gold");
        call.Pay(Currencies.Gold, price, itemId);
        BoosterDebts.Pay(call, itemId);
    }
}
