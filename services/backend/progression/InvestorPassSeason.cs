namespace Mercavia.Services;

/// <summary>A month's investor pass.</summary>
/// <param name="Progression">Which tiers the player has taken: those for everybody, and the investor's.</param>
/// <param name="StartTimer">Seconds until it begins; 0 while it runs.</param>
/// <param name="EndTimer">Seconds until it ends.</param>
/// <param name="Cups">How many the player has won in it.</param>
[JsonCamelCase]
public sealed record InvestorPassSeason(
    IReadOnlyList<InvestorPassTier> Tiers,
    IReadOnlyList<IReadOnlyList<bool>>? Progression = null,
    double StartTimer = 0,
    double EndTimer = 0,
    int Cups = 0
);

/// <param name="Requirements">Cups to be won in the month.</param>
[JsonCamelCase]
public sealed record InvestorPassTier(int Requirements, IReadOnlyList<Reward> FreeItems, IReadOnlyList<Reward> InvestorItems);

/// <summary>Asks for a bundle.</summary>
/// <param name="Level">0 for everybody's, 1 for the investor's.</param>
/// <param name="Index">The tier, from 0.</param>
[JsonCamelCase]
public sealed record InvestorPassClaim(int Level, int Index);
