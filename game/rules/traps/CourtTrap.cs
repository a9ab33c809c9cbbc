namespace Mercavia;

/// <summary>A trap that first takes a share of the victim's money for its owner.</summary>
public sealed class CourtTrap(Player owner, CardData card) : Trap(owner, card)
{
    const float AdditionalMultiplier = .1f;
    const float MaxMultiplier = .5f;

    public float PaymentPercentage { get; private set; } = AdditionalMultiplier;

    /// <summary>The same team laid another on the cell.</summary>
    public void AddAnotherTrap() => PaymentPercentage = MathF.Min(PaymentPercentage + AdditionalMultiplier, MaxMultiplier);
}
