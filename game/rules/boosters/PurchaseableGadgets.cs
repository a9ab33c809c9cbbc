namespace Mercavia;

/// <summary>Boosters that a player is given by a purchaser, for gold or for nothing.</summary>
public sealed class PurchaseableGadgets(IGadgetPurchaser purchaser, GadgetID item) : IGadget
{
    public int Quantity => purchaser.Quantity;
    public int? Price => purchaser.GetPrice(item);
    public bool IsFree => Price < 1;

    public GadgetUseResult HowCanBeUsed() =>
        !purchaser.CanPurchase(item) ? GadgetUseResult.ErrorNoGold
        : IsFree ? GadgetUseResult.SuccessFree
        : GadgetUseResult.SuccessBuy;

    public GadgetUseResult TryUse()
    {
        var result = HowCanBeUsed();
        return purchaser.Purchase(item) ? result : GadgetUseResult.ErrorNoGold;
    }
}
