/*
 * Shows a grid of dice on the left and, on the right, the chosen pair in mid-throw above a wide
 * slot that describes it. Open registers the picture sources, fills the grid from All and calls
 * AddThrow, which stacks glow, pier and ThrowLook and then adds the slot through AddSlot.
 * ThrowLook paints on the canvas itself: for each die in Flights a shadow, a tail of stars, a glow
 * and the die. Its positions and random seeds are fixed, so repeated draws give the same picture.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>All dice, and the chosen pair being thrown, as it is to look.</summary>
static class DiceSketch
{
    /// <summary>
    /// Owned and Chosen are positions in All: the first 19 are owned, ending with Jubilee at index
    /// 18, and index 6 is Velvet Mask. AddThrow repeats that pair's path and name as text, so a new
    /// Chosen or a new order has to be carried over there.
    /// </summary>
    const int Columns = 7,
        Owned = 19,
        Chosen = 6;

    static readonly (string Item, int Grade, string Name)[] All =
    [
        ("Skin01/Dice01", 0, "Ivory Pair"),
        ("Skin01/Dice02", 0, "Lagoon Pair"),
        ("Skin01/Dice03", 0, "Customs Red"),
        ("Skin02/Dice06", 1, "Rubber Ducks"),
        ("Skin02/Dice03", 1, "Doll's House"),
        ("Skin03/Dice01", 0, "Green Beans"),
        ("Skin04/Dice01", 4, "Velvet Mask"),
        ("Skin05/Dice02", 0, "Cherry Wood"),
        ("Skin09/Dice01", 3, "Pearl Divers"),
        ("Skin07/Dice03", 1, "Mittens"),
        ("Skin04/Dice02", 2, "Midnight Pair"),
        ("Skin10/Dice04", 1, "Pink Icing"),
        ("Skin17/Dice03", 2, "Trapeze"),
        ("Skin23/Dice03", 3, "Jade Pair"),
        ("Skin18/Dice02", 2, "Doubloons"),
        ("Skin32/Dice02", 0, "Peppermint"),
        ("Skin12/Dice01", 1, "Two Hearts"),
        ("Skin22/Dice04", 2, "Rainbow's End"),
        ("Skin48/Dice02", 4, "Jubilee"),
        ("Skin35/Dice03", 1, "Goldfish Bowl"),
        ("Skin25/Dice01", 3, "Crystal Ball"),
        ("Skin33/Dice01", 1, "Yellow Cab"),
        ("Skin31/Dice02", 2, "Lightning"),
        ("Skin36/Dice01", 3, "Cherry Petals"),
        ("Skin43/Dice01", 4, "Zero Gravity"),
        ("Skin29/Dice03", 0, "Grapes"),
        ("Skin44/Dice02", 2, "Sea Glass"),
        ("Skin45/Dice01", 3, "First Class"),
    ];

    /// <summary>All dice on the left; on the right the chosen ones fly up from their pier, rest for two seconds, and fly again.</summary>
    [Showcase("dice-sketch", At = [1])]
    public static void Open(SceneObject root)
    {
        Sketch.Begin(root, "Dice", Symbol.ArrowLeftBold);
        // Both sources are added to the world before the grid and the slot ask for pictures under
        // SteamItems.
        BoardPictures.AddTo(root.World);
        ItemPictures.AddTo(root.World);
        var panel = Kit.Panel(root).Place(28, 136, 1180, 916).Object;
        Kit.Heading(panel, "All dice").Place(32, 26, 240, 48);
        Kit.Label(panel, "Only mine").Aligned(Alignment.Right).Place(600, 28, 200, 48);
        Kit.Toggle(panel).Place(816, 28);
        Kit.Button(panel, Glaze.Shell, "Filters", Symbol.FunnelFill).Place(944, 18, 208, 68);
        var grid = Kit.Hollow(panel, Radius.Button).Place(24, 102, 1132, 782).Object;
        foreach (var (i, (art, grade, name)) in All.Index())
        {
            // Seven to a row: Pearl Divers at index 8 gets column 1 and row 1, hence 177, 206.
            var (x, y) = (19 + i % Columns * 158, 16 + i / Columns * 190);
            var pair = Sketch.Of(Picture.At($"SteamItems/Dice/{art}/Preview"), grade, name: name) with { Zoom = 1.45f };
            var item = Kit.Item(grid, pair).Place(x, y, 146, 150);
            // The chosen index is tested first, since it is below Owned as well and would
            // otherwise get no mark.
            item.Mark =
                i == Chosen ? ItemMark.InUse
                : i < Owned ? ItemMark.None
                : ItemMark.Locked;
            item.Foot.Toned(i < Owned ? Ink.Dark : Ink.Soft).Content = name;
            // Only the one that is pointed at offers to tell more.
            if (name == "Pearl Divers")
                Kit.IconButton(item.Face, Glaze.Sea, Symbol.InfoFill, 56).At(1, 0, 6, -12);
            item.News = name == "Jubilee" ? "New" : "";
        }
        AddThrow(root);
    }

    static void AddThrow(SceneObject root)
    {
        const float Middle = 1562;
        Kit.Surface(root, new GlowLook(SKColors.White.Faint(.6f))).Place(Middle - 360, 60, 720, 720);
        Kit.Surface(root, new PierLook()).Place(Middle - 300, 640 - 300 * PierLook.Foot, 600, 300);
        // The area is 660 wide, like the slot below it, and starts at 1232, 150. The coordinates
        // in Flights count from that corner.
        Kit.Surface(root, new ThrowLook(SKColor.Parse("#7a54e0"), SKColor.Parse("#ffe066"))).Place(Middle - 330, 150, 660, 600);
        AddSlot(
            root,
            Picture.At("SteamItems/Dice/Skin04/Dice01/Preview"),
            290,
            "Your dice",
            "Velvet Mask",
            "Hides a one as a six. Almost."
        );
    }

    /// <summary>The only place of a collection, with what lies in it.</summary>
    public static TileButton AddSlot(SceneObject root, Picture art, float size, string label, string name, string line)
    {
        // The slot is set as chosen from the start, and the words below take their tones from
        // Glaze.Sun to match.
        var slot = Kit.Tile(root, Glaze.Shell).Place(1232, 836, 660, 216);
        (slot.Skin.Radius, slot.Skin.Edge, slot.Chosen) = (Radius.Panel, Edge.Large, true);
        // The glow is 250 high on a tile of 216 and spills over its edges, so it is kept from
        // taking hits.
        Kit.Surface(slot.Face, new GlowLook(SKColors.White.Faint(.8f))).Place(-10, -22, 250, 250).TakesHits = false;
        // Half the size is taken off, so the art is centred on 116, 94 whatever its size. At 290
        // it starts at -29, -51 and stands out over the slot.
        Kit.Art(slot.Face, art, size).Place(116 - size / 2, 94 - size / 2).Shadow = null;
        Kit.Label(slot.Face, label).Toned(Glaze.Sun.Text).Place(240, 34, 400, 30);
        Kit.Title(slot.Face, name).On(Glaze.Sun).Place(238, 64, 410, 54);
        Kit.Text(slot.Face, TextStyle.Strong with { Size = 20, Weight = Weight.Medium }, line)
            .Toned(Glaze.Sun.Text)
            .Place(240, 124, 400, 32);
        return slot;
    }

    /// <summary>Two dice at the height of their throw, with what they leave behind them.</summary>
    sealed record ThrowLook(SKColor Body, SKColor Pips) : Look
    {
        /// <summary>
        /// Inside this record the name Edge means this number and hides the Edge that AddSlot uses
        /// for Edge.Large.
        /// </summary>
        const float Edge = 92;

        /// <summary>
        /// From is the point on the pier where the shadow lies and the tail begins; X and Y are
        /// where the die hangs. The last three numbers are the faces shown.
        /// </summary>
        static readonly (float FromX, float FromY, float X, float Y, float Angle, int Top, int Left, int Right)[] Flights =
        [
            (232, 496, 178, 232, -17, 6, 2, 3),
            (414, 462, 468, 168, 15, 5, 4, 6),
        ];

        public override void Draw(SKCanvas canvas, SKRect area)
        {
            canvas.Save();
            // Moves the origin to the area's corner, so Flights can stay in local coordinates. The
            // outer Restore undoes it for whoever draws next.
            canvas.Translate(area.Left, area.Top);
            var dice = new Dice(Body, Pips, Pips);
            foreach (var (fromX, fromY, x, y, angle, top, left, right) in Flights)
            {
                // The blur filter and the brush are both disposed once the oval is drawn; the
                // filter has to live until then.
                using (var shade = Brush.Fill(Ink.Dark.Faint(.3f)))
                using (shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9))
                    canvas.DrawOval(fromX, fromY, 66, 30, shade);
                // The tail comes before the glow and the die, which cover its upper end.
                DrawTail(canvas, new SKPoint(fromX, fromY), new SKPoint(x, y));
                canvas.Glow(x, y, Edge * 1.8f, SKColors.White.Faint(.5f));
                canvas.Save();
                canvas.Translate(x, y);
                canvas.RotateDegrees(angle);
                // This shift comes after the rotation and so turns with the die, which keeps X, Y
                // as the pivot. It measures 92 * 1.06, about 97.5.
                canvas.Translate(0, Edge * 1.06f);
                dice.Draw(canvas, Edge, top, left, right, shadow: false);
                canvas.Restore();
            }
            canvas.Restore();
        }

        static void DrawTail(SKCanvas canvas, SKPoint from, SKPoint to)
        {
            const int Stars = 22;
            // Seeding with the start's X, 232 or 414, gives each tail its own scatter and repeats
            // it on every draw. The order of the NextSingle calls matters too: sideways offset
            // first, then size.
            var chance = new Random((int)from.X);
            for (int i = 0; i < Stars; i++)
            {
                // Way runs from 0 to 1 along the tail; dividing by Stars - 1 needs at least two
                // stars. X follows the square of way while Y follows way itself, which bends the
                // path: halfway up, a quarter of the sideways distance is covered. The scatter
                // widens from 16.5 to 55 either side.
                float way = i / (Stars - 1f),
                    x = from.X + (to.X - from.X) * way * way + (chance.NextSingle() - .5f) * 110 * (.3f + way * .7f),
                    y = from.Y + (to.Y - from.Y) * way;
                // Stars grow towards the die, from 8 at the start to between 18 and 32 at the end.
                // Every third one is white.
                DrawStar(canvas, x, y, 8 + 20 * way * (.5f + .7f * chance.NextSingle()), i % 3 == 0 ? SKColors.White : Glaze.Sun.Light);
            }
        }

        static void DrawStar(SKCanvas canvas, float x, float y, float size, SKColor color)
        {
            const float Waist = .2f;
            canvas.Glow(x, y, size * 1.5f, color.Faint(.5f));
            using var light = Brush.Fill(color);
            canvas.Shape(light, path =>
            {
                path.MoveTo(x, y - size);
                // Each turn draws a quarter, clockwise from the top point. The control point lies
                // halfway between two points but at only a fifth of the size, which pulls the side
                // inwards: at size 20 the first curve runs to 20 right of the centre, past a
                // control point 2.8 right and 2.8 up.
                for (int i = 1; i <= 4; i++)
                {
                    float angle = i * MathF.PI / 2,
                        between = angle - MathF.PI / 4;
                    path.QuadTo(
                        x + MathF.Sin(between) * size * Waist,
                        y - MathF.Cos(between) * size * Waist,
                        x + MathF.Sin(angle) * size,
                        y - MathF.Cos(angle) * size
                    );
                }
                path.Close();
            });
        }
    }
}
