using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Makes the tile of any item from its id alone.</summary>
/// <param name="collections">Where an item is looked for, in this order.</param>
public sealed class SkinIndicatorFactory(IContext context, IEnumerable<IDefinitionsCollection<IItemDefinition>> collections)
    : Entity(context)
{
    /// <summary>Dice have room round them to tumble in, chests for their shadow.</summary>
    const float DiceZoom = 1.45f,
        ChestZoom = 1.3f,
        StyleZoom = 1.4f;

    /// <summary>Null for what no collection knows.</summary>
    /// <param name="id">Letters call currencies by their short codes.</param>
    public SkinIndicator? Create(SceneObject parent, string id, ulong count) =>
        GetDefinition(id) is { } definition ? Create(parent, definition, count) : null;

    public SkinIndicator Create(SceneObject parent, IItemDefinition definition, ulong count = 1)
    {
        var thing = Describe(definition, count);
        var indicator = SkinIndicator.Add(parent, definition, thing, ItemRarityProvider.GetItemRarity(definition.ItemId));
        indicator.SetCount(count, Write(definition, count), thing.ShortCount);
        return indicator;
    }

    /// <summary>Prizes as rows, cards and tracks show them. What this version of the game doesn't know isn't among them.</summary>
    /// <param name="prizes">Amounts by item or currency.</param>
    public IReadOnlyList<Thing> Describe(IReadOnlyDictionary<string, ulong> prizes) =>
        [.. prizes.Select(prize => Describe(prize.Key, prize.Value)).OfType<Thing>()];

    /// <inheritdoc cref="Describe(IReadOnlyDictionary{string, ulong})"/>
    public IReadOnlyList<Thing> Describe(IReadOnlyList<Reward> prizes) =>
        [.. prizes.Select(prize => Describe(prize.Type, (ulong)prize.Value)).OfType<Thing>()];

    /// <inheritdoc cref="Create(SceneObject, string, ulong)"/>
    public Thing? Describe(string id, ulong count = 1) => GetDefinition(id) is { } definition ? Describe(definition, count) : null;

    public Thing Describe(IItemDefinition definition, ulong count = 1)
    {
        string id = definition.ItemId;
        var rarity = ItemRarityProvider.GetItemRarity(id);
        int grade = ItemRanks.GradeOf(definition, rarity);
        return new Thing(
            Picture.At(definition.PreviewPath, () => ResourceManager.Load<Sprite>(definition.PreviewPath) ?? Emoji.Package.Load(World)),
            RarityLook.Glazes[grade - 1],
            grade
        )
        {
            Id = id,
            Zoom = definition switch
            {
                DiceDefinition => DiceZoom,
                LootboxDefinition => ChestZoom,
                BuildingsSkinsDefinition or MoneySkinsDefinition => StyleZoom,
                _ => 1,
            },
            IsView = definition is BackgroundDefinition,
            Amount = count,
            Count = count >= 2 || definition is VirtualCurrenciesDefinition ? Write(definition, count) : "",
            ShortCount = definition is VirtualCurrenciesDefinition ? Formatter.MoneyToShortString((double)count) : default(Phrase),
            Rank = ItemRanks.RankOf(definition, rarity),
            Story = () => ItemStories.Tell(Log, definition, rarity, count),
        };
    }

    /// <summary>The same where it isn't sure how many they will be. Of time it tells the most.</summary>
    public Thing Describe(IItemDefinition definition, ulong min, ulong max)
    {
        var thing = Describe(definition, max);
        return min == max || SkinIndicatorCountCalculator.IsPremiumItem(definition.ItemId)
            ? thing
            : thing with
            {
                Count = $"{Write(definition, min)}-{Formatter.FormatUlong(max)}",
                ShortCount = "",
            };
    }

    string Write(IItemDefinition definition, ulong count) =>
        SkinIndicatorCountCalculator.IsPremiumItem(definition.ItemId)
            ? SkinIndicatorCountCalculator.Calculate(definition.ItemId, (int)Math.Min(count, int.MaxValue))
            : (definition is VirtualCurrenciesDefinition ? "" : "×") + Formatter.FormatUlong(count);

    /// <inheritdoc cref="Create(SceneObject, string, ulong)"/>
    public IItemDefinition? GetDefinition(string id)
    {
        if (VirtualCurrency.GetByID(id) is { IsNotEmpty: true } currency)
            id = currency.Alias;
        // Prizes write it otherwise than balances.
        if (id == VirtualCurrency.TournamentTickets.Alias)
            id = VirtualCurrenciesDefinition.TournamentTickets;
        return collections.Find(id);
    }

    /// <summary>Registers the collections whose items have tiles, each with the name of its kind of tile, and the factory.</summary>
    public static void AddTo(IContext context)
    {
        const string Skin = "LootboxItemIndicator";
        var services = new Entity(context);
        context.AddSingle<IReadOnlyDictionary<IDefinitionsCollection<IItemDefinition>, string>>(() =>
            new OrderedDictionary<IDefinitionsCollection<IItemDefinition>, string>
            {
                [services.Smiles3DSet] = Skin,
                [services.CharacterSet] = Skin,
                [services.DiceSet] = Skin,
                [services.LootboxSet] = Skin,
                [services.BoosterSet] = Skin,
                [services.MapSet] = "MapPreview",
                [services.BackgroundSet] = Skin,
                [services.BuildingsSkinsSet] = Skin,
                [services.MoneySkinsSet] = Skin,
                [services.ItemsSet] = "dicePreview",
                [new VirtualCurrenciesIndicatorDataProvider(context)] = Skin,
                [new RandomItemIndicatorDataProvider(context)] = "randomItems",
                [services.CustomItemDefinitionProvider] = Skin,
            }
        );
        context.AddSingle(() =>
            new SkinIndicatorFactory(context, context.Get<IReadOnlyDictionary<IDefinitionsCollection<IItemDefinition>, string>>()!.Keys)
        );
    }
}
