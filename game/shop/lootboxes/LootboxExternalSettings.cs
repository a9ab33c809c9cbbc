using Mercavia.Services;

namespace Mercavia;

/// <summary>What the backend says of a chest, or of a prize that is one of several things: what it can hold, and how likely each of it is.</summary>
public sealed class LootboxExternalSettings(string? openKeyId, ItemRarity rarity, IEnumerable<LootboxItemData> content, IStore store)
{
    const string Chips = "chips";

    public LootboxExternalSettings(LootboxSettings settings, IStore store)
        : this(
            settings.Price,
            Enum.TryParse(settings.Rarity, ignoreCase: true, out ItemRarity rarity) ? rarity : ItemRarity.Undefined,
            GetContent(settings.Content ?? [], null),
            store
        ) { }

    /// <summary>A prize that holds all of this, whatever happens.</summary>
    public LootboxExternalSettings(IEnumerable<Reward> prizes, IStore store)
        : this(null, ItemRarity.Undefined, prizes.Select(prize => new LootboxItemData(prize.Type, null, prize.Value, prize.Value)), store)
    { }

    /// <summary>The key that opens it.</summary>
    public string? OpenKeyID => openKeyId;

    public ItemRarity Rarity => rarity;

    public IReadOnlyList<LootboxItemData> Content { get; } = [.. content];

    /// <summary>Of the key; null when it needs none.</summary>
    public IPrice? OpenPrice => field ??= store.Products.LootboxKey(openKeyId)?.Price;

    /// <param name="share">How likely it is that one of them comes at all.</param>
    static IEnumerable<LootboxItemData> GetContent(IReadOnlyList<LootboxEntry> entries, float? share)
    {
        float total = entries.Sum(entry => entry.Weight ?? 0f);
        foreach (var entry in entries)
        {
            if (string.IsNullOrEmpty(entry.Type))
                continue;
            float? weight = total > 0 ? entry.Weight / total * (share ?? 1) : null;
            if (entry.Value is { } value)
                yield return new(entry.Type, weight, value, value);
            else if (entry is { MinValue: { } min, MaxValue: { } max })
                yield return new(entry.Type, weight, min == max && entry.Type != Chips ? 1 : min, max);
            else
                foreach (var item in GetContent(entry.Options ?? [], weight))
                    yield return item;
        }
    }
}

/// <summary>One of the things that may be in a chest.</summary>
/// <param name="Weight">Its chance, up to 1; null for what is there in any case.</param>
public sealed record LootboxItemData(string ItemId, float? Weight, int MinQuantity, int MaxQuantity)
{
    /// <summary>Any of the boosters.</summary>
    public bool IsGadjet => ItemId == "gadgets";
}
