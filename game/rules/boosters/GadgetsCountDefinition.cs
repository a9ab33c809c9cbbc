namespace Mercavia;

/// <summary>The boosters that a league allows each player in a match.</summary>
/// <param name="FreeUsesPerGame">The first so many cost nothing.</param>
public sealed record GadgetsCountDefinition(int MaximumUsesPerGame, int FreeUsesPerGame);
