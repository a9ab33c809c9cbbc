using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>What a day's tasks bring.</summary>
/// <param name="DailyRewardThree">For half of them.</param>
/// <param name="DailyRewardFive">For all.</param>
/// <param name="DailyRewardBonus">For half of them, too.</param>
/// <param name="DailyRewardPerTask">For each.</param>
public sealed record DailyRewardsPreset(
    DailyPrize DailyRewardThree,
    DailyPrize DailyRewardFive,
    DailyPrize DailyRewardBonus,
    DailyPrize DailyRewardPerTask,
    [property: JsonPropertyName("prizeId")] string PrizeId = ""
);

/// <param name="Price">The key that opens it; empty when it needs none.</param>
/// <param name="Content">The player gets all of it.</param>
public sealed record DailyPrize(string Price, IReadOnlyList<Reward> Content);
