namespace Mercavia;

/// <summary>A card that was used, and the seconds that it is shown.</summary>
public sealed record ApplyCardConfig(CardData Card, float Duration);
