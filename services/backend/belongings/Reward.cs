namespace Mercavia.Services;

/// <summary>One thing that a player gets, as all prizes say it.</summary>
/// <param name="Type">A currency or an item.</param>
[JsonCamelCase]
public sealed record Reward(string Type, int Value);

static class RewardExtensions
{
    /// <summary>Amounts by item or currency.</summary>
    public static Dictionary<string, int> AddUp(this IEnumerable<Reward> rewards) =>
        rewards.GroupBy(reward => reward.Type).ToDictionary(same => same.Key, same => same.Sum(reward => reward.Value));
}
