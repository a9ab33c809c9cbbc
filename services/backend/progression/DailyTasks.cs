using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>What there is to do.</summary>
/// <param name="ADay">So many of them are a day's, in their order, round and round.</param>
/// <param name="Needs">How much of it is enough, by task.</param>
sealed record DailyTasks(int ADay, IReadOnlyDictionary<string, ulong> Needs);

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
