using Mercavia.Engine;

namespace Mercavia;

/// <summary>The tile that stands for an item wherever items are listed. <see cref="SkinIndicatorFactory"/> makes it from an id.</summary>
public sealed class SkinIndicator : Component, IComparable<SkinIndicator>
{
    public const float Width = 104,
        Height = 122;

    Item _tile = null!;
    ulong _count;

    public IItemDefinition Definition { get; private set; } = null!;

    public Picture Picture { get; private set; }

    public ItemRarity Rarity { get; private set; }

    /// <summary>How fine it looks, from 1 to 5. Currencies have no rarity, but are no trifles.</summary>
    public int Grade =>
        Definition.ItemId switch
        {
            "chips" => (int)ItemRarity.Rare,
            "gold" => (int)ItemRarity.Epic,
            _ => Math.Max(1, (int)Rarity),
        };

    public string CountText { get; private set; } = "";

    public bool IsCounted => _count >= 2 || DoShowSingleItemCount;

    /// <summary>Marks it as the player's already.</summary>
    public bool IsCollected
    {
        get => _tile.Owned;
        set => _tile.Owned = value;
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
    public void SetCount(ulong count, string text)
    {
        (_count, CountText) = (count, text);
        ShowCount();
    }

    void ShowCount() => _tile.Count = IsCounted ? CountText : "";

    public void Release() => Object.Destroy();

    /// <summary>The finer one is the greater: first by what it is, then by its rarity.</summary>
    public int CompareTo(SkinIndicator? other) => Priority.CompareTo(other?.Priority ?? 0);

    int Priority =>
        10 * (int)Rarity
        + Definition switch
        {
            CharacterDefinition => 1000,
            DiceDefinition => 900,
            EmojiDefinition or BackgroundDefinition => 800,
            BoosterDefinition => 600,
            CustomItemDefinition => 500,
            VirtualCurrenciesDefinition { ItemId: "chips" } => 400,
            VirtualCurrenciesDefinition { ItemId: "stardust" } => 300,
            VirtualCurrenciesDefinition => 200,
            _ => 0,
        };

    public static SkinIndicator Add(SceneObject parent, IItemDefinition definition, Picture picture, ItemRarity rarity)
    {
        var tile = Kit.Item(parent, Glaze.Shell, picture).Sized(Width, Height);
        var indicator = tile.Object.Add<SkinIndicator>();
        (indicator._tile, indicator.Definition, indicator.Picture, indicator.Rarity) = (tile, definition, picture, rarity);
        (tile.Glaze, tile.Dots) = (RarityLook.Glazes[indicator.Grade - 1], indicator.Grade);
        return indicator;
    }
}
