namespace Mercavia;

/// <summary>All assets that a board is made from.</summary>
/// <param name="Map">One without fault.</param>
public sealed record MatchContent(
    MapConfig Map,
    RulesConfig Rules,
    CardsConfig Cards,
    CardsCatalog CardsCatalog,
    PricesConfig Prices,
    GameConfig Times
);
