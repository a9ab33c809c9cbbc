using Mercavia.Engine;

namespace Mercavia;

public static partial class ContextExtensions
{
    public static BackgroundSet GetBackgroundSet(this IContext context) => context.Get<BackgroundSet>()!;

    public static BuildingsSkinsSet GetBuildingsSkinsSet(this IContext context) => context.Get<BuildingsSkinsSet>()!;

    public static MoneySkinsSet GetMoneySkinsSet(this IContext context) => context.Get<MoneySkinsSet>()!;

    /// <summary>Null when no background has that id.</summary>
    public static BackgroundDefinition? GetBackgroundDefinition(this IContext context, string? id) =>
        context.GetBackgroundSet().GetDefinition(id);

    public static Sprite? GetBackgroundSprite(this IContext context, string? id) =>
        context.GetResourceManager().Load<Sprite>(context.GetBackgroundDefinition(id)?.MapPreviewPath);

    /// <summary>Whether any of the rewards, by item and amount, is something to dress up with.</summary>
    public static bool HasSkinItems(this IContext context, IReadOnlyDictionary<string, ulong>? rewards) =>
        rewards?.Keys.Any(context.IsSkinItem) == true;

    /// <summary>Whether an item belongs to a collection that shows its things one by one, in pictures.</summary>
    public static bool IsSkinItem(this IContext context, string itemId) =>
        context.Get<IReadOnlyDictionary<IDefinitionsCollection<IItemDefinition>, string>>() is { } indicators
        && indicators.Any(entry => entry.Value == "LootboxItemIndicator" && entry.Key.GetDefinition(itemId) != null);
}
