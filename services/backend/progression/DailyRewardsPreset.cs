using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>What a day's tasks bring.</summary>
/// <param name="DailyRewardThree">For half of them.</param>
/// <param name="DailyRewardFive">For all.</param>
/// <param name="DailyRewardBonus">For half of them, too.</param>
/// <param name="DailyRewardPerTask">For each.</param>
/// <param name="PrizeId">Tells the days apart.</param>
public sealed record DailyRewardsPreset(
    DailyPrize DailyRewardThree,
    DailyPrize DailyRewardFive,
    DailyPrize DailyRewardBonus,
    DailyPrize DailyRewardPerTask,
    [property: JsonPropertyName("prizeId")] string PrizeId = ""
)
{
    /// <summary>By the name of its card, which is that of the member.</summary>
    [JsonIgnore]
    public DailyPrize this[string card] =>
        card switch
        {
            nameof(DailyRewardThree) => DailyRewardThree,
            nameof(DailyRewardFive) => DailyRewardFive,
            nameof(DailyRewardBonus) => DailyRewardBonus,
            nameof(DailyRewardPerTask) => DailyRewardPerTask,
            _ => throw new ArgumentException($"No tasks bring a {card}."),
        };
}

/// <param name="Price">The key that opens it; empty when it needs none.</param>
/// <param name="Content">The player gets all of it.</param>
public sealed record DailyPrize(string Price, IReadOnlyList<Reward> Content);

/// <summary>What tasks bring for a while.</summary>
public sealed record DailyLimitedDateRewardData(DateTime StartDate, DateTime EndDate, DailyRewardsPreset Reward);

/// <summary>Which prizes follow one another.</summary>
/// <param name="Presets">Their ids.</param>
/// <param name="Duration">Hours that each of them holds.</param>
public sealed record DailyRewardsSettings(IReadOnlyList<string> Presets, int Duration, DateTime StartDate);
