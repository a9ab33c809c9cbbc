using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>A league: one stake for all its matches, a board of its own, and prizes each week.</summary>
/// <param name="Bet">In chips.</param>
/// <param name="MatchDuration">Minutes.</param>
/// <param name="MaxGadgets">Boosters that each player may use in a match.</param>
/// <param name="FreeGadgets">So many of them cost nothing.</param>
/// <param name="MinutesToGiveaway">From the end to the prizes.</param>
/// <param name="MinutesToReset">From the end until the next week's can be asked for.</param>
/// <param name="Leaderboards">Statistics by which its players are ranked.</param>
/// <param name="IterationId">Names the week.</param>
/// <param name="StartDate">In UTC, as is the end.</param>
[JsonCamelCase]
public sealed record LeagueDefinition(
    int Bet,
    long MatchDuration,
    int MaxGadgets,
    int FreeGadgets,
    int MinutesToGiveaway,
    int MinutesToReset,
    IReadOnlyList<string> Leaderboards,
    LeagueMapDefinition Map,
    [property: JsonPropertyName("reward")] IReadOnlyList<LeagueRewardDefinition> Rewards,
    LeagueQuestRewardDefinition QuestReward,
    string IterationId = "",
    DateTime StartDate = default,
    DateTime EndDate = default
)
{
    /// <summary>By id, without what changes from week to week.</summary>
    public static IReadOnlyDictionary<string, LeagueDefinition> All => Content.Get<Dictionary<string, LeagueDefinition>>("Leagues");
}

/// <summary>The board of a league's matches, by the names that tournaments use, too.</summary>
public sealed record LeagueMapDefinition(string Map, string Background, string Buildings, string Money, string Music);

[JsonCamelCase]
public sealed record LeagueRewardDefinition(
    LeagueRewardPlaces Places,
    [property: JsonPropertyName("reward")] IReadOnlyList<RewardDefinition> Items
);

/// <param name="From">1 for the best.</param>
/// <param name="To">Inclusive; null for one place only.</param>
[JsonCamelCase]
public sealed record LeagueRewardPlaces(int From, int? To = null);

/// <param name="ItemID">A currency or an item.</param>
public sealed record RewardDefinition(string ItemID, int Amount);

public sealed record LeagueQuestRewardDefinition(
    [property: JsonPropertyName("RewardId")] string RewardID,
    IReadOnlyList<RewardDefinition> Items
);
