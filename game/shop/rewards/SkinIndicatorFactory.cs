using Mercavia.Engine;

namespace Mercavia;

/// <summary>Makes the tile of any item from its id alone.</summary>
/// <param name="collections">Where an item is looked for, in this order.</param>
public sealed class SkinIndicatorFactory(IContext context, IEnumerable<IDefinitionsCollection<IItemDefinition>> collections)
    : Entity(context)
{
    /// <summary>Null for what no collection knows.</summary>
    /// <param name="id">Letters call currencies by their short codes.</param>
    public SkinIndicator? Create(SceneObject parent, string id, ulong count)
    {
        if (GetDefinition(id) is not { } definition)
            return null;
        var picture = ResourceManager.Load<Sprite>(definition.PreviewPath);
        var indicator = SkinIndicator.Add(parent, definition, picture ?? Emoji.Package, ItemRarityProvider.GetItemRarity(id));
        // A coin has no name, so its number says it all.
        indicator.DoShowSingleItemCount = definition is VirtualCurrenciesDefinition;
        indicator.SetCount(
            count,
            SkinIndicatorCountCalculator.IsPremiumItem(id)
                ? SkinIndicatorCountCalculator.Calculate(id, (int)Math.Min(count, int.MaxValue))
                : (definition is VirtualCurrenciesDefinition ? "" : "×") + Formatter.FormatUlong(count)
        );
        return indicator;
    }

    /// <inheritdoc cref="Create"/>
    public IItemDefinition? GetDefinition(string id)
    {
        if (VirtualCurrency.GetByID(id) is { IsNotEmpty: true } currency)
            id = currency.Alias;
        return collections.Select(collection => collection.GetDefinition(id)).FirstOrDefault(definition => definition != null);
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
                [services.BoosterSet] = Skin,
                [services.MapSet] = "MapPreview",
                [services.BackgroundSet] = Skin,
                [services.ItemsSet] = "dicePreview",
                [new VirtualCurrenciesIndicatorDataProvider(context)] = Skin,
                [services.CustomItemDefinitionProvider] = Skin,
            }
        );
        context.AddSingle(() =>
            new SkinIndicatorFactory(context, context.Get<IReadOnlyDictionary<IDefinitionsCollection<IItemDefinition>, string>>()!.Keys)
        );
    }
}
