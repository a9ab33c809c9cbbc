namespace Mercavia;

/// <summary>A trap that a player laid on a cell: whoever of another team lands there goes to jail.</summary>
/// <param name="card">Shown on the cell.</param>
public class Trap(Player owner, CardData card)
{
    public Player Owner { get; } = owner;
    public CardData Card { get; } = card;
}

/// <summary>A trap that first takes a share of the victim's money for its owner.</summary>
public sealed class CourtTrap(Player owner, CardData card) : Trap(owner, card)
{
    const float Step = .1f;
    const float MaxShare = .5f;

    public float PaymentPercentage { get; private set; } = Step;

    /// <summary>The same team laid another on the cell.</summary>
    public void AddAnotherTrap() => PaymentPercentage = MathF.Min(PaymentPercentage + Step, MaxShare);
}
