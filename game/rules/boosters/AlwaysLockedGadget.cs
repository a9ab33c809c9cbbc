/*
 * Refuses each use with ErrorMaxUseExceeded, so a press in GadgetController ends in the message
 * that none are left.
 */
namespace Mercavia;

/// <summary>For matches without boosters.</summary>
public sealed class AlwaysLockedGadget : IGadget
{
    public int Quantity => 0;
    public int? Price => null;
    public bool IsFree => false;

    public GadgetUseResult HowCanBeUsed() => GadgetUseResult.ErrorMaxUseExceeded;

    public GadgetUseResult TryUse() => HowCanBeUsed();
}
