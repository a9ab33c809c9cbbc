/*
 * Shows several prizes side by side, each a tile with its name below. Build makes the empty frame;
 * Show sets the title and adds the row, while the caller's lookCloser decides what pressing a tile
 * does.
 */
using Mercavia.Engine;

namespace Mercavia;

public sealed class UIItemsPreview : UIWindowCommonView
{
    const float TileWidth = 252,
        TileHeight = 300,
        Pitch = 271;

    /// <summary>More of them are smaller.</summary>
    const int Columns = 5;

    PaperWindow _window = null!;

    /// <param name="lookCloser">Gets each tile with what it shows.</param>
    public void Show(Phrase title, IReadOnlyList<(IItemDefinition Item, Thing Thing)> prizes, Action<Item, IItemDefinition> lookCloser)
    {
        _window.Title.Say(title);
        var row = _window.Body.AddRect("Prizes");
        // No gap follows the last tile: five take 5 * 271 - 19 = 1336 and keep their size, while
        // ten take 2691 and shrink to 1355 / 2691, about half.
        float width = prizes.Count * Pitch - (Pitch - TileWidth),
            scale = Math.Min(1, Columns * Pitch / width);
        row.Rect.At(.5f, 0, 0, 30, width, TileHeight);
        row.Rect.LocalScale = new(scale, scale, 1);
        foreach (var (i, (item, thing)) in prizes.Index())
        {
            var tile = Kit.Item(row, thing with { Zoom = thing.Zoom * 1.2f }).Place(i * Pitch, 0, TileWidth, TileHeight);
            tile.Skin.Radius = Radius.Panel;
            lookCloser(tile, item);
            // This has to come after lookCloser, which may leave a tile without a listener; such a
            // tile gets no sign.
            if (tile.Clicked.IsHeard)
                AddInfo(tile.Face);
            Kit.Text(row, TextStyle.Name, thing.Story?.Invoke().Name ?? "")
                .Aligned(Alignment.Center)
                .Place(i * Pitch - 8, TileHeight + 14, TileWidth + 16, 44);
        }
    }

    /// <summary>The whole tile is the button.</summary>
    static void AddInfo(SceneObject face)
    {
        var sign = Kit.Surface(face, new TileLook(Glaze.Sea, Radius.Button, Edge.Small)).At(0, 0, -10, -14, 58, 58);
        // Sign and icon let hits through, so that a press on them still reaches the tile.
        sign.TakesHits = false;
        Kit.Icon(sign.Object, Symbol.InfoFill, 34, Glaze.Sea.Text).At(.5f, 0, 0, 9).TakesHits = false;
    }

    [Template(WindowNames.UIItemsPreview)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIItemsPreview>();
        view._window = view.Frame("", 1400, 560);
    }
}
