using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>The rows of the pass. Cups open both.</summary>
public enum InvestorPassTrack
{
    Free = 0,
    Investor = 1,
}

public static class InvestorPassDataExtensions
{
    /// <summary>The last tier that so many cups reach, from 0; -1 before the first.</summary>
    public static int GetTierIndex(this IReadOnlyList<InvestorPassTier> tiers, int cups)
    {
        int last = tiers.Count - 1;
        while (last >= 0 && tiers[last].Requirements > cups)
            last--;
        return last;
    }

    public static int GetCurrentTierIndex(this InvestorPassSeason season) => season.Tiers.GetTierIndex(season.Cups);

    /// <summary>Cups that lead from the tier where the player stands to the next one: those that he has, and all. At the end there is none.</summary>
    public static (int Has, int Needs) GetWay(this InvestorPassSeason season)
    {
        int tier = season.GetCurrentTierIndex(),
            from = tier < 0 ? 0 : season.Tiers[tier].Requirements;
        return (season.Cups - from, season.Tiers[Math.Min(tier + 1, season.Tiers.Count - 1)].Requirements - from);
    }

    public static IReadOnlyList<Reward> GetBundle(this InvestorPassSeason season, InvestorPassTrack track, int tier) =>
        track == InvestorPassTrack.Free ? season.Tiers[tier].FreeItems : season.Tiers[tier].InvestorItems;

    public static PrizeStage GetStage(this InvestorPassSeason season, InvestorPassTrack track, int tier) =>
        season.Progression![(int)track][tier] ? PrizeStage.Taken
        : season.Tiers[tier].Requirements <= season.Cups ? PrizeStage.Ready
        : PrizeStage.Locked;
}
