/*
 * Shows everything a player owns on one screen. Open puts a row of chest tiles from Boxes at the
 * top, each built by AddBox, and below it a grid of items from Things. Picture turns the art
 * string of a thing into a picture, with the form of the string telling where it comes from.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>All one's things in one place, as it is to look.</summary>
static class InventorySketch
{
    const int Columns = 11;

    /// <summary>
    /// Counts carry their × here because AddBox prints them as they are, while those in Things are
    /// bare numbers that Open completes. The four tiles end at 28 + 3 * 472 + 448 = 1892, so a
    /// fifth would leave the row.
    /// </summary>
    static readonly (string Name, Glaze Glaze, int Grade, string Count)[] Boxes =
    [
        ("Captain's Chest", Glaze.Coral, 3, "×2"),
        ("Harbour Chest", Glaze.Leaf, 1, "×12"),
        ("Sunken Chest", Glaze.Sea, 2, "×3"),
        ("Masked Chest", Glaze.Iris, 2, "×1"),
    ];

    /// <summary>Pictures of emoji, or of the folder of a collectable.</summary>
    static readonly (string Art, int Grade, string Name, string Count)[] Things =
    [
        ("dragon-face", 4, "Longwei", "1"),
        ("Dice/Skin23/Dice03", 3, "Jade Pair", "1"),
        ("BuildingsSkin/Skin01/BuildingsSkin02", 3, "Old Stone", "1"),
        ("MoneySkin/Skin01/MoneySkin02", 3, "Dragon Gold", "1"),
        ("octopus", 2, "Octavia", "2"),
        ("fox", 3, "Signor Volpe", "1"),
        ("Dice/Skin02/Dice05", 1, "Jack-in-the-Boxes", "3"),
        ($"board/boosters/{GadgetID.Chance}", 0, "Second Chance", "14"),
        ("teapot", 2, "Earl Spout", "1"),
        ("crab", 0, "Pinch", "4"),
        ("Dice/Skin04/Dice03", 2, "Gilded Pair", "1"),
        ("phoenix-bird", 4, "Ember", "1"),
        ("Dice/Skin03/Dice02", 0, "Carrot Pair", "2"),
        ("BuildingsSkin/Skin01/BuildingsSkin03", 2, "Mushroom Row", "1"),
        ("peacock", 3, "Don Plumo", "1"),
        ("Dice/Skin01/Dice02", 0, "Lagoon Pair", "5"),
        ("butterfly", 0, "Flutterby", "2"),
        ("elephant", 1, "Peanut", "1"),
        ("MoneySkin/Skin01/MoneySkin03", 2, "Queen's Crackers", "1"),
        ("Dice/Skin02/Dice03", 1, "Doll's House Dice", "1"),
        ("polar-bear", 2, "Nanna Frost", "1"),
        ("lion", 1, "Leonardo", "1"),
    ];

    /// <summary>Chests stand in front, since they still want to be opened; below them everything else, the chosen thing with its info.</summary>
    [Showcase("inventory", At = [1])]
    public static void Open(SceneObject root)
    {
        Sketch.Begin(root, "Inventory", Symbol.ArrowLeftBold);
        BoardPictures.AddTo(root.World);
        ItemPictures.AddTo(root.World);
        for (int i = 0; i < Boxes.Length; i++)
            AddBox(root, i).Place(28 + i * 472, 164, 448, 360);

        var panel = Kit.Panel(root).Place(28, 548, 1864, 504).Object;
        var grid = Kit.Hollow(panel, Radius.Button).Place(20, 20, 1824, 456).Object;
        foreach (var (i, (art, grade, name, count)) in Things.Index())
        {
            // The 22 things fill exactly two rows of eleven. A third would start at 20 + 2 * 212 =
            // 444, with only 12 of the grid's 456 left.
            var (x, y) = (22 + i % Columns * 163, 20 + i / Columns * 212);
            // A single thing shows no number, while "14" becomes "×14".
            var thing = Sketch.Of(Picture(art), grade, count == "1" ? "" : "×" + count, name);
            // Previews from the Dice folders are enlarged. The test goes by the start of the path
            // and minds case, so an emoji such as "game-die" would keep its size.
            var item = Kit.Item(grid, thing with { Zoom = art.StartsWith("Dice") ? 1.45f : 1 }).Place(x, y, 150, 168);
            item.Foot.Content = name;
            // Stands for the chosen thing, by position: entry 4 is Octavia.
            if (i == 4)
                Kit.IconButton(item.Face, Glaze.Sea, Symbol.InfoFill, 56).At(0, 0, -8, -12);
        }
    }

    /// <summary>
    /// The order of the tests matters, as a board path contains a slash too and would be taken for
    /// a collectable. "board/…" is used as it is, "Dice/Skin23/Dice03" becomes
    /// "SteamItems/Dice/Skin23/Dice03/Preview", and "fox", without a slash, is looked up by name.
    /// The type is written as Engine.Picture because this method has the same name.
    /// </summary>
    public static Picture Picture(string art) =>
        art.StartsWith("board/") ? Engine.Picture.At(art)
        : art.Contains('/') ? Engine.Picture.At($"SteamItems/{art}/Preview")
        : Engine.Picture.Named(art);

    /// <summary>
    /// Takes an index into Boxes and returns the tile for the caller to place. The first box alone
    /// gets the sunny button, so the order of Boxes decides which one stands out.
    /// </summary>
    static TileButton AddBox(SceneObject root, int box)
    {
        var (name, glaze, grade, count) = Boxes[box];
        var rarity = RarityLook.Glazes[grade];
        var tile = Kit.Tile(root, Glaze.Shell);
        (tile.Skin.Radius, tile.Skin.Edge, tile.Skin.Gloss) = (Radius.Panel, Edge.Large, false);
        var stage = Kit.Surface(tile.Face, new TileLook(rarity, Radius.Button, Edge.Small, Gloss: false, Shadow: false, Ornament: .12f))
            .Place(12, 12, 424, 188)
            .Object;
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, .5f, 0, 0, 330, 330).TakesHits = false;
        // The chest starts 80 above the tile's upper border, so the row needs free space over it.
        Kit.Art(tile.Face, Chests.Of(glaze), 336).At(.5f, 0, 0, -80).Shadow = null;
        // Draws one dot more than the grade: the Captain's Chest with grade 3 has four.
        for (int i = 0; i <= grade; i++)
            Kit.Surface(stage, new PlateLook(SKColors.White, 6)).Place(20 + i * 19, 154, 12, 12);
        var plate = Kit.Surface(tile.Face, new TileLook(Glaze.Shell, 30, Edge.Small, Gloss: false)).At(1, 0, -24, 24, 96, 60).Object;
        Kit.Heading(plate, count).Aligned(Alignment.Center).Fill(8, 0, 8, Edge.Small);
        Kit.Text(tile.Face, TextStyle.Name, name).Aligned(Alignment.Center).Place(16, 208, 416, 42);
        Kit.Button(tile.Face, box == 0 ? Glaze.Sun : Glaze.Sea, "Open").Place(24, 260, 400, 74);
        return tile;
    }
}
