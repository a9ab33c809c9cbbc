/*
 * Shows a single item in a window: its name as the title, its grade as the band's glaze, the item
 * on a stage and its description below. Build makes these parts and has to run before Show, which
 * fills them.
 */
using Mercavia.Engine;

namespace Mercavia;

public sealed class UIItemPreviewView : UIWindowCommonView
{
    PaperWindow _window = null!;
    ItemStage _stage = null!;
    Text _description = null!;

    /// <param name="services">Know its pictures and how rare it is.</param>
    public void Show(IItemDefinition item, Entity services)
    {
        var rarity = services.ItemRarityProvider.GetItemRarity(item.ItemId);
        _window.Band = RarityPlate.GlazeOf(rarity);
        _window.Title.Content = ItemStories.Tell(World.Log, item, rarity).Name;
        // An item without a description leaves the text untouched.
        if (!item.DescriptionLocaleKey.IsEmpty)
            _description.Translate(item.DescriptionLocaleKey, item.DescriptionLocaleArgs);
        _stage.Show(item, rarity, services);
    }

    [Template(WindowNames.UIItemPreview)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIItemPreviewView>();
        view._window = view.Frame("", ItemStage.Width + 2 * Space.Wide, 900);
        view._stage = ItemStage.Add(view._window.Body).Place(0, 34);
        // Starts at 34 + 582 + 12 = 628, just below the stage and as wide.
        view._description = Kit.Text(view._window.Body, TextStyle.Name with { Weight = Weight.Medium, Wraps = true })
            .Aligned(Alignment.Center)
            .Place(0, 34 + ItemStage.Height + 12, ItemStage.Width, 112);
    }
}
