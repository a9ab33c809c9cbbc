using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Something that came out of chests, as the player sees it come.</summary>
/// <param name="Stardust">What it turned to, since he had it already; null when it's new to him.</param>
/// <param name="Rarity">Of the thing itself.</param>
public sealed record LootboxFind(Thing Thing, Thing? Stardust, ItemRarity Rarity)
{
    /// <summary>What he takes home.</summary>
    public Thing Gain => Stardust ?? Thing;

    /// <summary>The common ones first, the finest last. What he has already is no surprise.</summary>
    public static IReadOnlyList<LootboxFind> List(Entity services, IEnumerable<LootboxPrize> prizes) =>
        [
            .. from prize in prizes
            group prize by (prize.Type, IsSpare: prize.Stardust > 0) into same
            let item = services.SkinIndicatorFactory.GetDefinition(same.Key.Type)
            // What this version doesn't know comes without being seen.
            where item != null
            let rarity = services.ItemRarityProvider.GetItemRarity(item.ItemId)
            let thing = services.SkinIndicatorFactory.Describe(item, (ulong)same.Sum(prize => prize.Value))
            let stardust = same.Key.IsSpare
                ? services.SkinIndicatorFactory.Describe("stardust", (ulong)same.Sum(prize => prize.Stardust))
                : null
            orderby !same.Key.IsSpare, rarity, thing.Rank
            select new LootboxFind(thing, stardust, rarity),
        ];
}
