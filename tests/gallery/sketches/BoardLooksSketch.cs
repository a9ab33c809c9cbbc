/*
 * Draws the page on which a player chooses the looks of his table, once with backgrounds and once
 * with buildings. Both showcases call Begin, which draws the frame of the page, the large table on
 * the right and the three tabs under it, and returns an empty grid that they fill. VistaLook
 * paints the table and the small picture of the first tab from layers of sprites. What is in use
 * is written by hand in several places, so the lists, the calls of Begin and its tabs have to
 * agree.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>How the table looks in one's matches, as it is to look.</summary>
static class BoardLooksSketch
{
    /// <summary>
    /// Both numbers are for the backgrounds alone. Owned counts from the start of the list, so the
    /// first seven, up to "Starlit Harbour", are his; sorting the list differently changes what is
    /// locked.
    /// </summary>
    const int Columns = 3,
        Owned = 7;

    static readonly (string Item, int Grade, string Name)[] Backgrounds =
    [
        ("Skin01/Background01", 0, "Quiet Lagoon"),
        ("Skin01/Background02", 2, "Sunset Bay"),
        ("Skin01/Background03", 1, "Coral Garden"),
        ("Skin01/Background07", 2, "Lavender Hills"),
        ("Skin36/Background01", 3, "Blossom River"),
        ("Skin01/Background06", 1, "Olive Grove"),
        ("Skin01/Background09", 4, "Starlit Harbour"),
        ("Skin24/Background01", 2, "Snowy Square"),
        ("Skin38/Background01", 4, "Northern Sky"),
        ("Skin37/Background01", 1, "Golden Fields"),
        ("Skin39/Background01", 3, "Cloud Palace"),
        ("Skin40/Background01", 2, "Red Carpet"),
    ];

    /// <summary>
    /// Item is a path below SteamItems, to which the preview's name is added. Line brings its own
    /// line breaks.
    /// </summary>
    static readonly (string Item, int Grade, string Name, string Line)[] Buildings =
    [
        ("BuildingsSkin/Skin01/BuildingsSkin01", 0, "Merchant Houses", "White walls, bright roofs\nand a dome on top."),
        ("BuildingsSkin/Skin01/BuildingsSkin02", 3, "Old Stone", "Steep roofs, lit windows\nand one or two ghosts."),
        ("BuildingsSkin/Skin01/BuildingsSkin03", 2, "Mushroom Row", "Don't eat the chimney."),
    ];

    /// <summary>What there is on the left, on the right the whole table with it. The three tabs below show what is chosen in each.</summary>
    [Showcase("board-looks", At = [1])]
    static void ShowBackgrounds(SceneObject root)
    {
        // Index 1 is "Sunset Bay", whose path and name go to Begin by hand, so another choice
        // needs both changed.
        const int Chosen = 1;
        var grid = Begin(root, "Backgrounds", 0, "Skin01/Background02", "Sunset Bay");
        foreach (var (i, (art, grade, name)) in Backgrounds.Index())
        {
            // Background 7 stands in column 1 and row 2, at x = 14 + 257 = 271 and y = 14 + 2 *
            // 191 = 396. Twelve of them make four rows, the last ending at 741 of the grid's 782.
            var (x, y) = (14 + i % Columns * 257, 14 + i / Columns * 191);
            var item = Kit.Item(grid, Sketch.Of(Load(root, $"Background/{art}/Preview"), grade, name: name) with { IsView = true })
                .Place(x, y, 250, 154);
            // The order of the cases matters: the chosen one is below Owned too and would get no
            // mark if that were asked first.
            item.Mark =
                i == Chosen ? ItemMark.InUse
                : i < Owned ? ItemMark.None
                : ItemMark.Locked;
            item.Foot.Toned(i < Owned ? Ink.Dark : Ink.Soft).Content = name;
            // Found by its name, so renaming this entry in the list takes its info button away.
            if (name == "Blossom River")
                Kit.IconButton(item.Face, Glaze.Sea, Symbol.InfoFill, 56).At(1, 0, 6, -12);
        }
    }

    /// <summary>Of few things each is large.</summary>
    [Showcase("board-looks-buildings", At = [1])]
    static void ShowBuildings(SceneObject root)
    {
        var grid = Begin(root, "Buildings", 1, "Skin01/Background02", "Merchant Houses");
        foreach (var (i, (art, grade, name, line)) in Buildings.Index())
        {
            // The first two buildings are his and the third is locked. This doesn't follow the
            // Owned above.
            bool isOwned = i < 2;
            var tile = Kit.Tile(grid, isOwned ? RarityLook.Glazes[grade] : Glaze.Slate).Place(14, 18 + i * 255, 764, 240);
            (tile.Skin.Radius, tile.Skin.Edge, tile.Skin.Gloss) = (Radius.Panel, Edge.Large, false);
            if (isOwned)
                Kit.Surface(tile.Face, new GlowLook(SKColors.White.Faint(.8f))).Place(46, 0, 228, 228).TakesHits = false;
            // At 318 the picture is larger than the tile's height of 240, and it starts 50 above
            // the tile, so the house stands out of it.
            var house = Kit.Art(tile.Face, Picture.At($"SteamItems/{art}/Preview"), 318).Place(10, -50);
            house.Shadow = null;
            var tone = isOwned ? SKColors.White : Ink.Soft;
            Kit.Heading(tile.Face, name).Toned(tone).Place(346, 58, 380, 48);
            Kit.Text(tile.Face, TextStyle.Strong with { Size = 20, Weight = Weight.Medium, Wraps = true }, line)
                .Toned(tone)
                .Place(346, 104, 380, 56);
            // Counts up to and including the grade, so grade 0 has one dot and grade 3 has four.
            for (int dot = 0; dot <= grade; dot++)
                Kit.Surface(tile.Face, new PlateLook(SKColors.White, 6)).Place(348 + dot * 19, 176, 12, 12).TakesHits = false;
            // The tick belongs to "Merchant Houses", the name that ShowBuildings gives to Begin.
            if (i == 0)
                Kit.Tick(tile.Face, Glaze.Leaf).At(1, 0, -16, 16, 48, 48);
            if (isOwned)
                continue;
            house.Opacity = .5f;
            Kit.Art(tile.Face, Emoji.Locked, 72).At(1, 0, -6, 6);
        }
    }

    /// <summary>
    /// The exclamation mark only quiets the compiler: a null from Load would go on to the caller.
    /// </summary>
    static Sprite Load(SceneObject root, string item) => root.World.Assets.Load<Sprite>("SteamItems/" + item)!;

    /// <summary>
    /// Chosen is the index of the lit tile below and has to fit the heading in tab. Background is a
    /// folder below SteamItems/Background, and name is what the plate on the table says. The
    /// returned grid measures 792 by 782.
    /// </summary>
    static SceneObject Begin(SceneObject root, string tab, int chosen, string background, string name)
    {
        Sketch.Begin(root, "Board and pieces", Symbol.ArrowLeftBold);
        // Both come before the first Load below, so that board and item pictures are there to be
        // found.
        BoardPictures.AddTo(root.World);
        ItemPictures.AddTo(root.World);
        var panel = Kit.Panel(root).Place(28, 136, 840, 916).Object;
        Kit.Heading(panel, tab).Place(32, 26, 260, 48);
        Kit.Label(panel, "Only mine").Aligned(Alignment.Right).Place(318, 28, 150, 48);
        Kit.Toggle(panel).Place(484, 28);
        Kit.Button(panel, Glaze.Shell, "Filters", Symbol.FunnelFill).Place(608, 18, 208, 68);

        var water = Load(root, $"Background/{background}/Preview");
        // Layers go from back to front, since VistaLook draws them in this order: water, then
        // buildings, then money.
        var table = Kit.Surface(
                root,
                new VistaLook(
                    water,
                    Load(root, "BuildingsSkin/Skin01/BuildingsSkin01/Buildings"),
                    Load(root, "MoneySkin/Skin01/MoneySkin02/Money")
                )
            )
            .Place(892, 136, 1000, 586)
            .Object;
        var plate = Kit.Plate(table, .78f).Place(20, 20, 300, 60).Object;
        Kit.Text(plate, TextStyle.Name, name).Toned(SKColors.White).Aligned(Alignment.Center).Fill(20, 0, 20, 0);

        (string Kind, string Name)[] tabs = [("Backgrounds", "Sunset Bay"), ("Buildings", "Merchant Houses"), ("Money", "Dragon Gold")];
        // Three tiles of 324 in steps of 338 end at 892 + 676 + 324 = 1892, in line with the right
        // edge of the table above.
        foreach (var (i, (kind, current)) in tabs.Index())
        {
            var tile = Kit.Tile(root, Glaze.Shell).Place(892 + i * 338, 746, 324, 306);
            (tile.Skin.Radius, tile.Skin.Edge, tile.Chosen) = (Radius.Panel, Edge.Large, i == chosen);
            Kit.Surface(tile.Face, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, 0, 0, -40, 290, 290).TakesHits = false;
            // The first tab shows the water of the given background in a frame, like the table.
            // The others show a preview, and i == 1 tells buildings from money in its path, size
            // and height.
            if (i == 0)
                Kit.Surface(tile.Face, new VistaLook(water)).At(.5f, 0, 0, 26, 262, 156).TakesHits = false;
            else
                Kit.Art(
                        tile.Face,
                        Picture.At(
                            $"SteamItems/{(i == 1 ? "BuildingsSkin/Skin01/BuildingsSkin01" : "MoneySkin/Skin01/MoneySkin02")}/Preview"
                        ),
                        i == 1 ? 286 : 264
                    )
                    .At(.5f, 0, 4, i == 1 ? -64 : -30)
                    .Shadow = null;
            var tone = i == chosen ? Glaze.Sun.Text : Ink.Dark;
            Kit.Text(tile.Face, TextStyle.Name, kind).Toned(tone).Aligned(Alignment.Center).Place(16, 200, 292, 42);
            Kit.Label(tile.Face, current).Toned(i == chosen ? tone : Ink.Soft).Aligned(Alignment.Center).Place(16, 242, 292, 32);
        }
        return Kit.Hollow(panel, Radius.Button).Place(24, 102, 792, 782).Object;
    }

    /// <summary>Layers of a table in a white frame; what doesn't fit is left out above and below.</summary>
    sealed record VistaLook(params Sprite[] Layers) : Look
    {
        const float Frame = 5;

        public override float Reach => 20;

        public override void Draw(SKCanvas canvas, SKRect area)
        {
            // Corners shrink with the picture: a height of 156 allows at most 15.6 + 6 = 21.6. The
            // 6 keeps this bound above the frame's 5, which is taken off again for the inner
            // corners.
            float radius = Math.Min(Radius.Button, area.Height * .1f + 6);
            canvas.Shadow(area, radius, new Shadow(5, 5, .3f));
            canvas.Box(area, radius, SKColors.White);
            var inner = area.Grown(-Frame);
            // Takes the smallest 16:9 picture that covers the inside. For 1000 by 586 the inside
            // is 990 by 576; 576 * 16 / 9 = 1024 is more than 990, so the picture is 1024 by 576
            // and loses 17 at each side. In a wider area the width decides, and the loss is above
            // and below.
            float width = Math.Max(inner.Width, inner.Height * 16 / 9),
                height = width * 9 / 16;
            var whole = SKRect.Create(inner.MidX - width / 2, inner.MidY - height / 2, width, height);
            // The clip keeps the overhang off the frame. Its radius is smaller by the width of the
            // frame, so the white border stays equally wide round the corners.
            canvas.Inside(inner, radius - Frame, () =>
            {
                foreach (var layer in Layers)
                    layer.Draw(canvas, whole);
            });
        }
    }
}
