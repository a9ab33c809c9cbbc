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

/// <summary>How far a player is with the month's gold pass.</summary>
/// <param name="EndDate">In UTC.</param>
/// <param name="Progress">Gold that he has spent.</param>
/// <param name="RankOne">He has its prize, as with the others.</param>
public sealed record GoldPassProgress(DateTime EndDate, int Progress, bool RankOne, bool RankTwo, bool RankThree);
