/*
 * Shows the sheet in which the sets of a collection are switched on and off. Open first builds the
 * dice collection through DiceSketch, covers it, and puts the window on that cover. It then walks
 * through Sets, letting AddSet build each tile according to its flag, and finishes with a drawn
 * scroll bar and the row with the toggle and Apply.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>Which sets a collection shows, as it is to look.</summary>
static class FilterSketch
{
    const int Columns = 4;

    /// <summary>
    /// Twenty sets in four columns make five rows, the last ending at 14 + 4 * 124 + 116 = 626 of
    /// the list's 640. The fourth column ends at 1378, just before the scroll bar at 1390.
    /// </summary>
    static readonly (string Art, string Name, bool On)[] Sets =
    [
        ("anchor", "Harbour Classics", true),
        ("teddy-bear", "Toy Chest", true),
        ("carrot", "Farmers' Market", false),
        ("performing-arts", "Masquerade", true),
        ("game-die", "Dice Maker's Shop", true),
        ("parrot", "Jungle River", false),
        ("snowflake", "Snow Day", true),
        ("detective", "Detectives' Club", false),
        ("tropical-fish", "Sea Bed", true),
        ("baguette-bread", "Bakers' Street", true),
        ("camel", "Desert Caravan", false),
        ("love-letter", "Love Letters", true),
        ("ghost", "Haunted Manor", true),
        ("tulip", "Spring Garden", false),
        ("chess-pawn", "Chess Club", false),
        ("saxophone", "Jazz Cellar", true),
        ("circus-tent", "The Great Circus", true),
        ("pirate-flag", "Pirates' Cove", true),
        ("teacup-without-handle", "Tea Garden", false),
        ("basketball", "Sports Day", true),
    ];

    /// <summary>A sheet over the collection: sets that are shown have their colours, the others have faded. Apply closes it.</summary>
    [Showcase("filters", At = [1])]
    static void Open(SceneObject root)
    {
        // Has to come first, as the cover and the window are laid over this screen.
        DiceSketch.Open(root);
        var window = Kit.Window(Sketch.Cover(root), "Sets", 1480, 920);
        window.Close.Badge.Content = "";
        var list = Kit.Hollow(window.Body, Radius.Button).Place(0, 0, 1416, 640).Object;
        foreach (var (i, (art, name, on)) in Sets.Index())
            AddSet(list, art, name, on).Place(14 + i % Columns * 343, 14 + i / Columns * 124, 335, 116);
        // There are more of them below.
        Kit.Surface(list, new PlateLook(Paper.Line, 8)).Place(1390, 18, 14, 604);
        // The handle shares the track's corner and covers 252 of its 604, so it stands for a list
        // scrolled to the top.
        Kit.Surface(list, new PlateLook(Paper.Edge, 8)).Place(1390, 18, 14, 252);

        var all = Kit.Hollow(window.Body, Radius.Button).Place(0, 664, 560, 108).Object;
        Kit.Text(all, TextStyle.Name, "Show all").Place(32, 0, 300, 108);
        Kit.Toggle(all).At(1, .5f, -28, 0);
        Kit.Button(window.Body, Glaze.Sun, "Apply", Symbol.CheckBold).Place(584, 660, 832, 116);
    }

    /// <summary>
    /// Returns the tile without a position, which Open works out from the index.
    /// </summary>
    static TileButton AddSet(SceneObject list, string art, string name, bool on)
    {
        var tile = Kit.Tile(list, on ? Glaze.Shell : Glaze.Slate);
        (tile.Skin.Radius, tile.Skin.Gloss) = (Radius.Button, false);
        // Kept in a variable, since a set that is off fades it further down.
        var picture = Kit.Art(tile.Face, Picture.Named(art), 92).At(0, .5f, 10, -3);
        Kit.Text(tile.Face, TextStyle.Strong with { Size = 22, Wraps = true, Weight = Weight.Extra }, name)
            .Toned(on ? Ink.Dark : Ink.Soft)
            .Place(112, 0, 158, 108);
        if (on)
        {
            // The mark for on and the ring for off share size and anchor, so they form one column
            // across the tiles. Change both together.
            var disc = Kit.Surface(tile.Face, new TileLook(Glaze.Leaf, 22, Edge.Small, Gloss: false)).At(1, .5f, -14, -2, 44, 44).Object;
            Kit.Icon(disc, Symbol.CheckBold, 26, SKColors.White).At(.5f, .5f, 0, -Edge.Small / 2);
        }
        else
        {
            picture.Opacity = .45f;
            Kit.Surface(tile.Face, new PlateLook(Paper.White.Faint(.6f), 100, Glaze.Slate.Edge, 3)).At(1, .5f, -14, -2, 44, 44);
        }
        return tile;
    }
}
