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

    /// <summary>
    /// The water that the player has chosen for his matches. The one that everybody begins with is no choice: each board has its own then, and
    /// this is null.
    /// </summary>
    public static BackgroundDefinition? GetChosenBackground(this IContext context) =>
        context.GetBackgroundDefinition(
            context
                .Get<ISelectedItemsProvider>("SelectedBackgroundProvider")
                ?.Selection.FirstOrDefault(chosen => chosen != context.GetBackgroundSet().Definitions.First().ItemId)
        );

    /// <summary>The same in little, to lie below a board; null also where matches on that board keep its own.</summary>
    public static Sprite? GetChosenWater(this IContext context, string gameView)
    {
        var pictures = context.GetResourceManager();
        return
            context.GetChosenBackground() is { } water
            && pictures.Load<GameViewConfig>(gameView) is not { EnforcedBackgroundId.Length: > 0 }
            ? pictures.Load<Sprite>(water.LocationPreviewPath)
            : null;
    }

    /// <summary>One of the game's own boards in little, in that water or its own.</summary>
    public static FramedLook GetBoardPicture(this IContext context, BaseMapDefinition board)
    {
        var pictures = context.GetResourceManager();
        Sprite?[] layers = context.GetChosenWater(board.GameView) is { } water
            ? [water, pictures.Load<Sprite>(board.CellsPath)]
            : [pictures.Load<Sprite>(board.PreviewPath)];
        return new FramedLook([.. layers.OfType<Sprite>()]);
    }

    /// <summary>Whether any of the rewards, by item and amount, is something to dress up with.</summary>
    public static bool HasSkinItems(this IContext context, IReadOnlyDictionary<string, ulong>? rewards) =>
        rewards?.Keys.Any(context.IsSkinItem) == true;

    /// <summary>Whether an item belongs to a collection that shows its things one by one, in pictures.</summary>
    public static bool IsSkinItem(this IContext context, string itemId) =>
        context.Get<IReadOnlyDictionary<IDefinitionsCollection<IItemDefinition>, string>>() is { } indicators
        && indicators.Any(entry => entry.Value == "LootboxItemIndicator" && entry.Key.GetDefinition(itemId) != null);
}
