/*
 * Shows the possible contents of a stack or a chest as a sorted list of drops. Each of the two
 * sealed controllers takes its own request record and passes title, picture, count and content to
 * the shared Show, which creates the view and then calls UpdateContent. That turns each entry into
 * drops by way of Describe and hands them to the view. View is null until Show has run, so
 * anything else that uses it must come later.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Any prize that is one of several things, or all of them.</summary>
/// <param name="Count">How many the player has.</param>
public sealed record StackContentPreview(Phrase Title, Picture Picture, LootboxExternalSettings Content, int Count = 1)
    : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndStackContentPreview;
}

/// <summary>A chest that the player hasn't got yet.</summary>
public sealed record LootboxPreview(LootboxDefinition Chest) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndStackContentLootboxPreview;
}

/// <summary>Shows what may lie in something, and how likely each of it is.</summary>
public abstract class UIStackContentController<TRequest>(IContext context) : RequestWindow<TRequest>(context)
    where TRequest : IWindowRequest<LogicAtomWindowLobby>
{
    /// <summary>
    /// The ids that an entry marked IsGadjet stands for. Describe divides the entry's weight by the
    /// length of this list, so adding an id lowers the weight of the others.
    /// </summary>
    static readonly string[] Boosters = ["booster_odd_even", "booster_double", "booster_chance", "booster_throw_again"];

    protected UILootbox View { get; private set; } = null!;

    protected void Show(IUIBinder binder, Phrase title, Picture picture, int count, LootboxExternalSettings? content)
    {
        View = CreateView<UILootbox>(binder, WindowNames.UILootbox, GUILayer.ModalDialog, WindowId);
        View.Show(title, picture, content?.Rarity ?? ItemRarity.Undefined, count);
        UpdateContent(content);
    }

    /// <summary>Also after something has come out of it, which is the player's then.</summary>
    protected void UpdateContent(LootboxExternalSettings? content)
    {
        // Null is only logged. The code goes on with an empty list, so the view is still given its
        // rewards, just none of them.
        if (content == null)
            Log.Error("Can't show items, StackContent is null");
        // False sorts before true, so what the player lacks comes first, and within both groups
        // the higher Rank leads. The sorting is stable: equal drops keep the order of the content.
        View.ShowPossibleRewards(
            [.. (content?.Content ?? []).SelectMany(Describe).OrderBy(drop => drop.IsOwned).ThenByDescending(drop => drop.Thing.Rank)],
            LookCloser
        );
    }

    void LookCloser(Item tile, IItemDefinition item) => CloserLook.LookCloser(this, tile, item);

    /// <summary>
    /// Gives one drop for an ordinary entry and up to four for a gadget. An id without a definition
    /// is left out, but its share isn't spread over the rest: a gadget of weight 20 gives 5 to each
    /// booster, even if only three are known. Boosters and chests never count as owned, so they
    /// stay in the first group however many the player has.
    /// </summary>
    IEnumerable<Drop> Describe(LootboxItemData entry)
    {
        var owned = ItemPlatformAggregator.UsingPlatforms(InventoryHelper.AllPlatforms);
        string[] items = entry.IsGadjet ? Boosters : [entry.ItemId];
        foreach (string id in items)
            if (SkinIndicatorFactory.GetDefinition(id) is { } item)
                yield return new(
                    item,
                    SkinIndicatorFactory.Describe(item, (ulong)entry.MinQuantity, (ulong)entry.MaxQuantity),
                    // It's only one of them that comes.
                    entry.Weight / items.Length,
                    item is not (BoosterDefinition or LootboxDefinition) && owned.GetItemsQuantity(id) > 0
                );
    }
}

[LobbyWindow(LogicAtomWindowLobby.WndStackContentPreview)]
public sealed class UICustomStackContentController(IContext context) : UIStackContentController<StackContentPreview>(context)
{
    protected override void Open(IUIBinder binder, StackContentPreview request) =>
        Show(binder, request.Title, request.Picture, request.Count, request.Content);
}

[LobbyWindow(LogicAtomWindowLobby.WndStackContentLootboxPreview)]
public sealed class UIStackContentLootboxController(IContext context) : UIStackContentController<LootboxPreview>(context)
{
    protected override void Open(IUIBinder binder, LootboxPreview request)
    {
        // Show must run before ShowStory, as it sets View. A chest without External gets an
        // undefined rarity, an empty list and a null price.
        var chest = request.Chest;
        Show(binder, chest.NameLocaleKey, Picture.At(chest.PreviewPath), 1, chest.External);
        View.ShowStory(chest.DescriptionLocaleKey, chest.External?.OpenPrice);
    }
}
