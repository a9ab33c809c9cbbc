namespace Mercavia;

/// <summary>Counts the boosters that a player can still use in a match.</summary>
public sealed class GadgetUsageCounter(int remainingUses)
{
    public int RemainingUses { get; private set; } = remainingUses;

    public void OnGadgetUsed() => RemainingUses--;
}
