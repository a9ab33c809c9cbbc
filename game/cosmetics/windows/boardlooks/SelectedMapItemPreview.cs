/*
 * Shows a board made of three stacked pictures: background, buildings and money. Show puts the
 * given item into the layer of its own type and takes the other two from the player's selection.
 * OnEnable repeats this for the last item, so that a reopened tab picks up choices made elsewhere.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A board in miniature that wears an item, and for the rest what the player has chosen.</summary>
public sealed class SelectedMapItemPreview<TDefinition> : SelectedSteamItemPreview<TDefinition>
    where TDefinition : class, IItemDefinition
{
    Surface _board = null!;

    public static SelectedMapItemPreview<TDefinition> Add(SceneObject parent)
    {
        var board = Kit.Surface(parent, new PlateLook(Ink.Dark, Radius.Button));
        var preview = board.Object.Add<SelectedMapItemPreview<TDefinition>>();
        preview._board = board;
        return preview;
    }

    /// <summary>Meanwhile the player may have chosen something else of another kind.</summary>
    protected override void OnEnable()
    {
        // There is nothing to redraw before the first item has been shown.
        if (Definition != null)
            Show(Definition);
    }

    protected override void Show(TDefinition item)
    {
        var services = new Entity(Context.Instance);
        // The cast succeeds only for the item's own kind. For a money skin the first two layers
        // come from the selection and the third from the item.
        T Worn<T>(IDefinitionsCollection<T> all, ISelectedItemsProvider selected)
            where T : class, IItemDefinition => item as T ?? all.GetDefinitionOrDefault(selected.Selection[0]);
        string[] layers =
        [
            Worn(services.BackgroundProvider, services.SelectedBackgroundProvider).LocationPreviewPath,
            Worn(services.BuildingsSkinsProvider, services.SelectedBuildingsSkinsProvider).MapPreviewPath,
            Worn(services.MoneySkinsProvider, services.SelectedMoneySkinProvider).MapPreviewPath,
        ];
        // OfType drops pictures that come back null, so the board is drawn from the remaining
        // layers, in the same order.
        _board.ChangeTo(new FramedLook([.. layers.Select(services.ResourceManager.Load<Sprite>).OfType<Sprite>()]));
    }
}
