namespace Mercavia;

/// <summary>Several sources of one booster. The first that has any serves; the last speaks for all when none has.</summary>
public sealed class CompositeGadgets(params IReadOnlyList<IGadget> members) : IGadget
{
    public int Quantity => Current.Quantity;
    public int? Price => Current.Price;
    public bool IsFree => Current.IsFree;

    IGadget Current => members.FirstOrDefault(member => member.HowCanBeUsed().IsSuccess()) ?? members[^1];

    public GadgetUseResult HowCanBeUsed() => Current.HowCanBeUsed();

    public GadgetUseResult TryUse() => Current.TryUse();
}
