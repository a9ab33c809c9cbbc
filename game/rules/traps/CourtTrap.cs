namespace Mercavia;

/// <summary>A trap that first takes a share of the victim's money for its owner.</summary>
public sealed class CourtTrap(Player owner, CardData card) : Trap(owner, card)
{
    const float AdditionalMultiplier = .1f;
    const float MaxMultiplier = .5f;

    public float PaymentPercentage { get; private set; } = AdditionalMultiplier;

    float Raised => MathF.Min(PaymentPercentage + AdditionalMultiplier, MaxMultiplier);

    /// <summary>The same team laid another on the cell.</summary>
    public void AddAnotherTrap() => PaymentPercentage = Raised;

    /// <summary>The one that a player's team has on a cell.</summary>
    public static CourtTrap? Find(Cell cell, Player player) =>
        cell.GetTrapByCondition(trap => trap is CourtTrap && trap.Owner.Team == player.Team) as CourtTrap;

    /// <summary>What it takes once a player has laid one on a cell.</summary>
    public static float ShareOn(Cell cell, Player player) => Find(cell, player)?.Raised ?? AdditionalMultiplier;
}
