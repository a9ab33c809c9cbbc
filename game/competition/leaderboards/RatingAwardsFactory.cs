using System.Collections;
using System.Text.Json.Nodes;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Reads what the places of all ratings bring: a list for each statistic. Each list ends at the first award that makes no sense, and the first one
/// that has a place counts for it.
/// </summary>
public sealed class RatingAwardsFactory : IFactory<string, IReadOnlyDictionary<string, IReadOnlyList<LeaderboardAward>>>
{
    public IReadOnlyDictionary<string, IReadOnlyList<LeaderboardAward>> Create(string json) =>
        JsonNode.Parse(json)!.AsObject().ToDictionary(list => list.Key, list => Read(list.Value));

    /// <summary>The same, a statistic in each frame.</summary>
    public IEnumerator CreateCoroutine(string json, Action<IReadOnlyDictionary<string, IReadOnlyList<LeaderboardAward>>> onDone)
    {
        var awards = new Dictionary<string, IReadOnlyList<LeaderboardAward>>();
        foreach (var (statistic, list) in JsonNode.Parse(json)!.AsObject())
        {
            awards[statistic] = Read(list);
            yield return null;
        }
        onDone(awards);
    }

    static IReadOnlyList<LeaderboardAward> Read(JsonNode? list) =>
        [
            .. list!
                .AsArray()
                .Select(award => LeaderboardAward.TryParse(award?.ToJsonString(), out var read) ? read : null)
                .TakeWhile(award => award != null)
                .OfType<LeaderboardAward>(),
        ];
}
