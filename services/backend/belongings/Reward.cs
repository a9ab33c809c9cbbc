namespace Mercavia.Services;

/// <summary>One thing that a player gets, as all prizes say it.</summary>
/// <param name="Type">A currency or an item.</param>
[JsonCamelCase]
public sealed record Reward(string Type, int Value);
