/*
 * Reads the backend's gold pass data by rank: what a rank needs, what it brings and how far the
 * player is with it. Content is looked up by the enum member's name, so renaming a member breaks
 * the lookup.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>The backend calls them by these names.</summary>
public enum GoldPassRank
{
    /// <summary>
    /// The values must rise with the ranks: GoldPassPanel lays out and measures them in the order
    /// of Enum.GetValues.
    /// </summary>
    RankOne = 0,
    RankTwo = 1,
    RankThree = 2,
}

public static class GoldPassRankExtensions
{
    /// <summary>Gold to be spent until it's reached.</summary>
    public static int GetRequirement(this GoldPassContent content, GoldPassRank rank) =>
        content.RanksRequirements.GetValueOrDefault($"{rank}");

    /// <summary>
    /// Empty for a rank without an entry. An amount falls back from Value to MaxValue, then to 1.
    /// </summary>
    public static IReadOnlyList<Reward> GetPrizes(this GoldPassContent content, GoldPassRank rank) =>
        [
            .. (content.Rewards.GetValueOrDefault($"{rank}")?.Content ?? []).Select(entry => new Reward(
                entry.Type!,
                entry.Value ?? entry.MaxValue ?? 1
            )),
        ];

    public static bool IsRewardClaimed(this GoldPassProgress progress, GoldPassRank rank) =>
        rank switch
        {
            GoldPassRank.RankOne => progress.RankOne,
            GoldPassRank.RankTwo => progress.RankTwo,
            _ => progress.RankThree,
        };

    /// <summary>
    /// Taken is checked first, since a claimed rank still meets its requirement.
    /// </summary>
    public static PrizeStage GetStage(this GoldPassProgress progress, GoldPassContent content, GoldPassRank rank) =>
        progress.IsRewardClaimed(rank) ? PrizeStage.Taken
        : progress.Progress >= content.GetRequirement(rank) ? PrizeStage.Ready
        : PrizeStage.Locked;
}
