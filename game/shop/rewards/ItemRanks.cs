namespace Mercavia;

/// <summary>How fine things are among others.</summary>
static class ItemRanks
{
    /// <summary>From 1 to 5. Currencies have no rarity, but are no trifles.</summary>
    public static int GradeOf(IItemDefinition definition, ItemRarity rarity) =>
        definition.ItemId switch
        {
            "chips" => (int)ItemRarity.Rare,
            "gold" => (int)ItemRarity.Epic,
            _ => Math.Max(1, (int)rarity),
        };

    /// <summary>The higher, the finer: first by what it is, then by its rarity.</summary>
    public static int RankOf(IItemDefinition definition, ItemRarity rarity) =>
        10 * (int)rarity
        + definition switch
        {
            CharacterDefinition => 1000,
            DiceDefinition => 900,
            EmojiDefinition or BackgroundDefinition => 800,
            LootboxDefinition => 700,
            BoosterDefinition => 600,
            CustomItemDefinition => 500,
            VirtualCurrenciesDefinition { ItemId: "chips" } => 400,
            VirtualCurrenciesDefinition { ItemId: "stardust" } => 300,
            VirtualCurrenciesDefinition => 200,
            _ => 0,
        };
}
