using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>Lootboxes and what is in them.</summary>
static class LootboxFunctions
{
    /// <summary>Settings by lootbox id.</summary>
    public static Dictionary<string, LootboxSettings> All => Content.Get<Dictionary<string, LootboxSettings>>("Lootboxes");

    [CloudFunction("getParsedLootboxContent")]
    static Dictionary<string, LootboxSettings> GetContent(BackendCall call) => All;
}

/// <summary>What the backend says of a lootbox.</summary>
/// <param name="Price">The key that opens it.</param>
[JsonCamelCase]
public sealed record LootboxSettings(
    string? Price,
    [property: JsonPropertyName("item_quality")] string? Rarity,
    IReadOnlyList<LootboxEntry>? Content
);

/// <summary>One of the things that a lootbox can hold.</summary>
/// <param name="Type">An item, or a word for several.</param>
/// <param name="Value">How many; null when that's drawn between the two others.</param>
/// <param name="Weight">How likely it is among its neighbours.</param>
/// <param name="Options">Of these it's one.</param>
[JsonCamelCase]
public sealed record LootboxEntry(
    string? Type,
    int? MinValue = null,
    int? MaxValue = null,
    int? Value = null,
    int? Weight = null,
    IReadOnlyList<LootboxEntry>? Options = null
);
