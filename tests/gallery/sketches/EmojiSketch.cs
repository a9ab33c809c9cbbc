/*
 * Builds a mock screen for choosing something to throw at other players. Open lays the entries of
 * the list out as a grid on the left, where an entry's position decides whether it is in use,
 * owned or locked, and then calls AddThrow for the right side. AddThrow composes a throw at fixed
 * coordinates, with two pawns on piers, a splash, a dotted path and the pie, and ends with
 * AddSlot, which shows the same pie as the thing now carried. FlightLook paints only the path.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>What can be thrown at others, as it is to look.</summary>
static class EmojiSketch
{
    /// <summary>
    /// Owned and Chosen are positions in the list below: the first 21 entries, three full rows of
    /// seven, count as owned, and entry 5 is the pie. AddThrow names the pie by itself, so a new
    /// Chosen needs new art and words there too.
    /// </summary>
    const int Columns = 7,
        Owned = 21,
        Chosen = 5;

    /// <summary>
    /// Order matters, because ownership and place in the grid follow from the index. Moving an
    /// entry across position 21 locks or unlocks it. The 35 entries fill five rows, the last ending
    /// at 16 + 4 * 169 + 132 = 824 of the grid's 868, so a sixth row would not fit.
    /// </summary>
    static readonly (string Art, int Grade, string Name)[] All =
    [
        ("tomato", 0, "Tomato"),
        ("snowflake", 0, "Snowball"),
        ("rose", 1, "Rose"),
        ("balloon", 0, "Water Balloon"),
        ("kiss-mark", 1, "Kiss"),
        ("pie", 2, "Pie"),
        ("fish", 0, "Fish"),
        ("confetti-ball", 1, "Confetti"),
        ("egg", 0, "Egg"),
        ("boomerang", 2, "Boomerang"),
        ("womans-boot", 1, "Left Boot"),
        ("rice-ball", 2, "Rice Ball"),
        ("jack-o-lantern", 3, "Pumpkin"),
        ("gloves", 1, "Frozen Mitten"),
        ("high-voltage", 4, "Thunderbolt"),
        ("popcorn", 1, "Popcorn"),
        ("banana", 2, "Banana Peel"),
        ("hot-dog", 1, "Sausage"),
        ("comet", 4, "Small Meteor"),
        ("jellyfish", 3, "Jellyfish"),
        ("postal-horn", 2, "Post Horn"),
        ("wheel", 1, "Spare Wheel"),
        ("construction", 1, "Traffic Cone"),
        ("billed-cap", 2, "Flat Cap"),
        ("world-map", 2, "Road Map"),
        ("oil-drum", 1, "Oil Can"),
        ("kite", 2, "Kite"),
        ("feather", 1, "Feather"),
        ("cloud-with-rain", 3, "Private Cloud"),
        ("wind-face", 2, "Gust of Wind"),
        ("shortcake", 3, "Slice of Cake"),
        ("bottle-with-popping-cork", 3, "Cork"),
        ("coin", 4, "Golden Coin"),
        ("fireworks", 4, "Fireworks"),
        ("bouquet", 2, "Bouquet"),
    ];

    /// <summary>Everything to throw on the left; on the right it flies from one's own pawn to another, once a second.</summary>
    [Showcase("emoji-collection", At = [1])]
    static void Open(SceneObject root)
    {
        Sketch.Begin(root, "Emoji", Symbol.ArrowLeftBold);
        var panel = Kit.Panel(root).Place(28, 136, 1180, 916).Object;
        var grid = Kit.Hollow(panel, Radius.Button).Place(20, 20, 1140, 868).Object;
        foreach (var (i, (art, grade, name)) in All.Index())
        {
            // The remainder gives the column and the quotient the row: entry 14 has column 0 and
            // row 2, so it lands at (19, 354).
            var (x, y) = (19 + i % Columns * 159, 16 + i / Columns * 169);
            var item = Kit.Item(grid, Sketch.Of(Picture.Named(art), grade, name: name)).Place(x, y, 148, 132);
            // The chosen entry is tested first, since it also lies below Owned and would otherwise
            // get no mark.
            item.Mark =
                i == Chosen ? ItemMark.InUse
                : i < Owned ? ItemMark.None
                : ItemMark.Locked;
            item.Foot.Toned(i < Owned ? Ink.Dark : Ink.Soft).Content = name;
            // Only the one that is pointed at can be tried.
            if (name == "Thunderbolt")
                Kit.IconButton(item.Face, Glaze.Sea, Symbol.PlayFill, 56).At(1, 0, 6, -12);
            item.News = name == "Jellyfish" ? "New" : "";
        }
        AddThrow(root);
    }

    static void AddThrow(SceneObject root)
    {
        (float X, float Y) target = (1388, 648),
            thrower = (1736, 648);
        // Each pier is centred on its pawn's x and raised by the Foot share of its height, so that
        // this point of the pier, not its upper edge, meets the pawn's y.
        foreach (var (x, y) in new[] { target, thrower })
            Kit.Surface(root, new PierLook()).Place(x - 160, y - 160 * PierLook.Foot, 320, 160);
        Sketch.AddPawn(root, thrower.X, thrower.Y, 3.5f, "panda", PlayerColor.Blue);
        Sketch.AddPawn(root, target.X, target.Y, 3.5f, "frog", PlayerColor.Green);
        Kit.Surface(root, new SplashLook(SKColor.Parse("#FFE9C2"), 5)).Place(target.X - 128, target.Y - 268, 256, 256);
        // FlightLook's points are offsets within this rectangle. Moving the pie or the pawns means
        // moving this or those points as well, or the path no longer links them.
        Kit.Surface(root, new FlightLook()).Place(1232, 130, 660, 500);
        var pie = Kit.Art(root, Picture.Named("pie"), 224).Place(1444, 164);
        pie.Rect.LocalRotation = 16;
        AddSlot(root, Picture.Named("pie"), 190, "In your basket", "Pie", "Best served flying.");
    }

    /// <summary>The only place of a collection, with what lies in it.</summary>
    static void AddSlot(SceneObject root, Picture art, float size, string label, string name, string line)
    {
        var slot = Kit.Tile(root, Glaze.Shell).Place(1232, 836, 660, 216);
        (slot.Skin.Radius, slot.Skin.Edge, slot.Chosen) = (Radius.Panel, Edge.Large, true);
        // The glow reaches beyond the picture, so it takes no hits, which would otherwise land on
        // it rather than on the slot.
        Kit.Surface(slot.Face, new GlowLook(SKColors.White.Faint(.8f))).Place(-10, -22, 250, 250).TakesHits = false;
        // Half the size is taken off so that the art stays centred on (116, 94) whatever its size:
        // 190 gives a corner at (21, -1).
        Kit.Art(slot.Face, art, size).Place(116 - size / 2, 94 - size / 2).Shadow = null;
        Kit.Label(slot.Face, label).Toned(Glaze.Sun.Text).Place(240, 34, 400, 30);
        Kit.Title(slot.Face, name).On(Glaze.Sun).Place(238, 64, 410, 54);
        Kit.Text(slot.Face, TextStyle.Strong with { Size = 20, Weight = Weight.Medium }, line)
            .Toned(Glaze.Sun.Text)
            .Place(240, 124, 400, 32);
    }

    /// <summary>The way from hand to face, thinner where it began.</summary>
    sealed record FlightLook : Look
    {
        /// <summary>
        /// Places dots along a quadratic Bézier curve that starts at from, ends at to and is only
        /// pulled towards top.
        /// </summary>
        public override void Draw(SKCanvas canvas, SKRect area)
        {
            const int Dots = 15;
            SKPoint from = new(area.Left + 484, area.Top + 286),
                top = new(area.Left + 470, area.Top + 120),
                to = new(area.Left + 350, area.Top + 120);
            for (int i = 0; i < Dots; i++)
            {
                // The float divisor avoids whole-number division, and one less than Dots lets way
                // run from exactly 0 to exactly 1. The middle dot, 7, has way .5 and weights .25,
                // .5 and .25, which puts it 443.5 right of and 161.5 below the area's corner, with
                // radius 7.
                float way = i / (Dots - 1f),
                    rest = 1 - way;
                canvas.Circle(
                    rest * rest * from.X + 2 * rest * way * top.X + way * way * to.X,
                    rest * rest * from.Y + 2 * rest * way * top.Y + way * way * to.Y,
                    4 + 6 * way,
                    SKColors.White.Faint(.35f + .6f * way)
                );
            }
        }
    }
}
