using Mercavia.Engine;

namespace Mercavia;

/// <summary>The tile that stands for an item wherever items are listed. <see cref="SkinIndicatorFactory"/> makes it from an id.</summary>
public sealed class SkinIndicator : ChestContentIndicatorBase, IComparable<SkinIndicator>
{
    public const float Width = 104,
        Height = 122;

    ulong _count;

    public IItemDefinition Definition { get; private set; } = null!;

    /// <summary>What its tile shows.</summary>
    public Thing Thing { get; private set; } = null!;

    public Picture Picture => Thing.Picture;

    public ItemRarity Rarity { get; private set; }

    public string CountText { get; private set; } = "";

    public bool IsCounted => _count >= 2 || DoShowSingleItemCount;

    /// <summary>Marks it as the player's already.</summary>
    public bool IsCollected
    {
        get => Tile.Owned;
        set => Tile.Owned = value;
    }

    /// <summary>Whether a single one is counted too.</summary>
    public bool DoShowSingleItemCount
    {
        get;
        set
        {
            field = value;
            ShowCount();
        }
    }

    /// <param name="text">What is said of that many: a time, for what lasts a while.</param>
    /// <param name="brief">The same where there is little room.</param>
    public void SetCount(ulong count, string text, Phrase brief = default)
    {
        (_count, CountText) = (count, text);
        Thing = Thing with { Amount = count, ShortCount = brief };
        ShowCount();
    }

    void ShowCount() => Tile.ShowCount(IsCounted ? CountText : "", Thing.ShortCount);

    protected override bool IsCorrectKey(string key) => Definition.ItemId == key;

    public void Release() => Object.Destroy();

    /// <summary>The finer one is the greater.</summary>
    public int CompareTo(SkinIndicator? other) => Thing.Rank.CompareTo(other?.Thing.Rank ?? 0);

    public static SkinIndicator Add(SceneObject parent, IItemDefinition definition, Thing thing, ItemRarity rarity)
    {
        var tile = Kit.Item(parent, thing).Sized(Width, Height);
        var indicator = tile.Object.Add<SkinIndicator>();
        (indicator.Definition, indicator.Thing, indicator.Rarity) = (definition, thing, rarity);
        // Everybody knows a coin, so its number says it all.
        indicator.DoShowSingleItemCount = definition.ItemId is "chips" or "gold";
        return indicator;
    }
}
