namespace Mercavia;

/// <summary>The boosters that a player owns.</summary>
/// <param name="account">Null while nobody is signed in.</param>
public sealed class LimitedSupplyGadgets(IGadgetAccount? account, GadgetID item) : IGadget
{
    public int Quantity => account?.GetCount(item) ?? 0;
    public int? Price => null;
    public bool IsFree => false;

    public GadgetUseResult HowCanBeUsed() => Quantity > 0 ? GadgetUseResult.SuccessFromInventory : GadgetUseResult.ErrorUnsupported;

    public GadgetUseResult TryUse() =>
        account?.TryTake(item) == true ? GadgetUseResult.SuccessFromInventory : GadgetUseResult.ErrorUnsupported;
}
