namespace Mercavia.Services;

/// <summary>What a month's gold pass brings.</summary>
/// <param name="RanksRequirements">Gold to be spent, by rank.</param>
/// <param name="Rewards">By rank. The player gets all that is in one.</param>
/// <param name="EndDate">In UTC.</param>
[JsonCamelCase]
public sealed record GoldPassContent(
    IReadOnlyDictionary<string, int> RanksRequirements,
    IReadOnlyDictionary<string, LootboxSettings> Rewards,
    DateTime EndDate = default
);
