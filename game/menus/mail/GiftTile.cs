/*
 * Turns an item's id and amount into a tile. Chips and gold have a fixed picture and rarity; for
 * other ids Add asks Find for the picture and the rarity provider for the rarity.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows something that a player is given, by its id at the backend, and how much of it.</summary>
public static class GiftTile
{
    public const float Width = 104,
        Height = 122;

    public static Item Add(SceneObject parent, Entity services, string id, ulong amount)
    {
        var (picture, rarity) = id switch
        {
            UITopPanel.Chips => (Coins.Chip, ItemRarity.Rare),
            UITopPanel.Gold => (Coins.Gold, ItemRarity.Epic),
            _ => (Find(services, id), services.Context.Get<IItemRarityProvider>()?.GetItemRarity(id) ?? default),
        };
        // Without a provider the rarity is 0, which counts as grade 1 and keeps the index below
        // from falling under 0; grade 3 takes Glazes[2].
        int grade = Math.Max(1, (int)rarity);
        var tile = Kit.Item(parent, RarityLook.Glazes[grade - 1], picture, grade).Sized(Width, Height);
        tile.Count = amount > 1 ? Formatter.FormatUlong(amount) : "";
        return tile;
    }

    /// <summary>A parcel stands for what this version of the game doesn't know.</summary>
    static Picture Find(Entity services, string id)
    {
        IDefinitionsCollection<IItemDefinition>[] collections =
        [
            services.CharacterSet,
            services.DiceSet,
            services.Smiles3DSet,
            services.BackgroundSet,
            services.BuildingsSkinsSet,
            services.MoneySkinsSet,
            services.BoosterSet,
            services.ItemsSet,
        ];
        // Select is lazy, so the search stops at the first collection that knows the id.
        var known = collections.Select(collection => collection.GetDefinition(id)).FirstOrDefault(definition => definition != null);
        // The parcel also appears when the item is known but its preview doesn't load.
        return known != null && services.ResourceManager.Load<Sprite>(known.PreviewPath) is { } preview ? preview : Emoji.Package;
    }
}
