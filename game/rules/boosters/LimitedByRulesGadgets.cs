namespace Mercavia;

/// <summary>Lets a player use no more boosters than his match allows, wherever they come from.</summary>
public sealed class LimitedByRulesGadgets(IGadget gadget, GadgetUsageCounter counter) : IGadget
{
    public int Quantity => gadget.Quantity;
    public int? Price => gadget.Price;
    public bool IsFree => gadget.IsFree;

    public GadgetUseResult HowCanBeUsed() => counter.RemainingUses < 1 ? GadgetUseResult.ErrorMaxUseExceeded : gadget.HowCanBeUsed();

    public GadgetUseResult TryUse()
    {
        var result = HowCanBeUsed();
        if (!result.IsSuccess())
            return result;
        result = gadget.TryUse();
        if (result.IsSuccess())
            counter.OnGadgetUsed();
        return result;
    }
}
