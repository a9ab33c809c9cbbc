namespace Mercavia;

/// <summary>How hard an item is to come by.</summary>
public enum ItemRarity
{
    Undefined = 0,
    Common = 1,
    Uncommon = 2,
    Rare = 3,
    Epic = 4,
    Legendary = 5,
}

/// <summary>Knows the rarity of every item that is collected.</summary>
public interface IItemRarityProvider
{
    /// <summary><see cref="ItemRarity.Undefined"/> for other items, and until the backend has answered.</summary>
    ItemRarity GetItemRarity(string itemId);
}

/// <summary>Asks the backend once, after the sign-in.</summary>
public sealed class ItemRarityProvider : Entity, IItemRarityProvider
{
    readonly Dictionary<string, ItemRarity> _itemRarities = [];

    public ItemRarityProvider(IContext context)
        : base(context) => GameService.ExecuteAfterLogin(Request);

    public ItemRarity GetItemRarity(string itemId) => _itemRarities.GetValueOrDefault(itemId);

    void Request()
    {
        // Item ids by what the backend calls them: most have the same name there.
        var items = new SkinItemsProductMap().ToDictionary(pair => pair.Value, pair => pair.Key);
        foreach (
            var collection in new IDefinitionsCollection<IItemDefinition>[]
            {
                CharacterSet,
                DiceSet,
                Smiles3DSet,
                BackgroundSet,
                BuildingsSkinsSet,
                MoneySkinsSet,
                LootboxSet,
            }
        )
        foreach (var definition in collection.Definitions)
            items[definition.ItemId] = definition.ItemId;
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetItemsRarities.WithPayload([.. items.Keys])
                .MakeSeveralAttempts()
                .OnSuccess(rarities =>
                {
                    foreach (var (id, rarity) in rarities)
                        _itemRarities[items.GetValueOrDefault(id, id)] = ItemRarityUtils.ParseRarity(Log, rarity);
                })
        );
    }
}
