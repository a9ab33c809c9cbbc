/*
 * Draws one kind of chest on the inventory's shelf, with its picture, name, count and an open
 * button. Build lays out the fixed parts, and UpdateScrollObject fills them from a stack. A press
 * anywhere, on the button too, ends in the tile's Clicked, which runs the stack's Open.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Chests of a kind that still want to be opened.</summary>
public sealed class InventoryLootboxView : DynamicScrollObject<InventoryStack>
{
    /// <summary>
    /// UIPlayerInventoryView sizes its shelf by Height and Above, so a change here moves what lies
    /// below the shelf as well.
    /// </summary>
    public const float Width = 380,
        Height = 360;

    /// <summary>The chest looks out of its tile so far.</summary>
    public const float Above = 44;

    TileButton _tile = null!;
    Surface _stage = null!,
        _dots = null!;
    Art _chest = null!;
    Text _name = null!,
        _count = null!;

    public override void UpdateScrollObject(InventoryStack item, int index)
    {
        var thing = item.Thing;
        _stage.Look = new TileLook(thing.Glaze, Radius.Button, Edge.Small, Gloss: false, Shadow: false, Ornament: .12f);
        _dots.Look = new DotsLook(thing.Dots, SKColors.White, thing.Glaze.Edge.Faint(.5f));
        _chest.LatePicture = thing.Picture;
        _name.Content = thing.Story?.Invoke().Name ?? "";
        _count.Content = $"×{Formatter.FormatInt(item.Count)}";
        // Set, not Add: a view used again for another stack must drop the action of the one
        // before.
        _tile.Clicked.Set(item.Open);
    }

    public static void Build(SceneObject root)
    {
        // The root is 360 + 44 = 404 high and the tile starts 44 down, which leaves the chest room
        // to rise above the tile and still lie within the root.
        root.Rect.Size = new(Width, Height + Above);
        var view = root.Add<InventoryLootboxView>();
        var tile = view._tile = Kit.Tile(root, Glaze.Shell).Place(0, Above, Width, Height);
        (tile.Skin.Radius, tile.Skin.Edge, tile.Skin.Gloss) = (Radius.Panel, Edge.Large, false);
        view._stage = Kit.Surface(tile.Face, new PlateLook(default, Radius.Button)).Place(12, 12, Width - 24, 188);
        // The stage and the other surfaces on the face take no hits, so that a press on them
        // reaches the tile beneath.
        view._stage.TakesHits = false;
        Kit.Surface(view._stage.Object, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, .5f, 0, 0, 330, 330).TakesHits = false;
        // Beside what stands before the chest.
        view._dots = Kit.Surface(view._stage.Object, new DotsLook(0, default, default)).Fill(180, 0, 0, 0);
        view._dots.TakesHits = false;
        view._chest = Kit.Art(tile.Face, default, 320).At(.5f, 0, 0, -74);
        view._chest.Shadow = null;
        var plate = Kit.Surface(tile.Face, new TileLook(Glaze.Shell, 30, Edge.Small, Gloss: false)).At(1, 0, -24, 24, 96, 60);
        plate.TakesHits = false;
        view._count = Kit.Heading(plate.Object).Aligned(Alignment.Center).Fill(8, 0, 8, Edge.Small);
        view._name = Kit.Text(tile.Face, TextStyle.Name).Aligned(Alignment.Center).Place(16, 208, Width - 32, 42);
        // The whole tile is to be pressed; this says what for.
        var open = Kit.Button(tile.Face, Glaze.Sea, Locales.GameUI.LootboxBtnOpen).Place(24, 260, Width - 48, 74);
        // The tile already stands for the same action, so the button is left out of the focus
        // order and passes its click on. The action thus has to be set in one place only.
        open.TakesFocus = false;
        open.Clicked.Keep(() => tile.Click());
    }
}
