using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>Chests, the keys to them, and what is in them.</summary>
static class LootboxFunctions
{
    /// <summary>Settings by lootbox id.</summary>
    public static Dictionary<string, LootboxSettings> All => Content.Get<Dictionary<string, LootboxSettings>>("Lootboxes");

    static readonly Lazy<Written<Dictionary<string, LootboxSettings>>> WrittenContent = new(() => new(All));

    [CloudFunction("getParsedLootboxContent")]
    static Written<Dictionary<string, LootboxSettings>> GetContent(BackendCall call) => WrittenContent.Value;

    /// <summary>Takes chests and keys from the caller, sells him the keys that he lacks, and gives him what comes out.</summary>
    [CloudFunction("openLootboxes")]
    static List<LootboxPrize> Open(BackendCall call, LootboxOpening wish)
    {
        if (wish.Count is < 1 or > LootboxOpening.Most || !All.TryGetValue(wish.LootboxId, out var chest))
            throw new FunctionException("Nobody can open this");
        call.Inventory.Take(call.PlayerId, wish.LootboxId, wish.Count, "opened");
        if (chest.NeedsKey)
            UseKeys(call, chest.Price!, wish);
        else if (wish.Gold != 0)
            throw new FunctionException("This needs no key");
        return
        [
            .. Enumerable
                .Range(0, wish.Count)
                .SelectMany(_ => LootboxDraw.Draw(chest.Content ?? [], Random.Shared))
                .Select(prize => Give(call, prize, "from " + wish.LootboxId)),
        ];
    }

    static void UseKeys(BackendCall call, string key, LootboxOpening wish)
    {
        int own = Math.Min(wish.Count, call.Inventory.Count(call.PlayerId, key));
        long price = (wish.Count - own) * (long)Catalogue.Find(key)!.Prices![Currencies.Gold];
        // He may have used keys elsewhere since he saw the price.
        if (price != wish.Gold)
            throw new FunctionException($"The keys cost {price} gold");
        call.Inventory.Take(call.PlayerId, key, own, "opened " + wish.LootboxId);
        call.Pay(Currencies.Gold, price, "keys to " + wish.LootboxId);
    }

    static LootboxPrize Give(BackendCall call, Reward prize, string reason)
    {
        int stardust = SparePieces.IsOwned(call, prize.Type) ? SparePieces.WorthOf(prize.Type) : 0;
        call.Grant([stardust > 0 ? new Reward("stardust", stardust) : prize], reason);
        return new(prize.Type, prize.Value, stardust);
    }
}

/// <summary>Chests of one kind that a player opens.</summary>
/// <param name="Gold">What he agreed to pay for the keys that he lacks. It must be what they cost.</param>
[JsonCamelCase]
public sealed record LootboxOpening(string LootboxId, int Count, int Gold)
{
    /// <summary>So many at once.</summary>
    public const int Most = 10;
}

/// <summary>Something that came out of a chest.</summary>
/// <param name="Type">A currency or an item.</param>
/// <param name="Stardust">What he got in its place, since he had it already; 0 when he got the thing itself.</param>
[JsonCamelCase]
public sealed record LootboxPrize(string Type, int Value, int Stardust = 0);

/// <summary>What the backend says of a lootbox.</summary>
/// <param name="Price">The key that opens it.</param>
[JsonCamelCase]
public sealed record LootboxSettings(
    string? Price,
    [property: JsonPropertyName("item_quality")] string? Rarity,
    IReadOnlyList<LootboxEntry>? Content
)
{
    [JsonIgnore]
    public bool NeedsKey => Price is { Length: > 0 } and not "LootboxSkinFree";
}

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
