/*
 * Draws the page of achievements from a fixed list. Open lays the trophies out in a grid and then
 * shows one of them large on the right. AddTrophy decides from progress and goal whether a tile
 * gets a plinth or a shadow with a bar. AddChosen reads the same list at the index that marks the
 * chosen tile, so both sides show the same thing. Two looks at the end paint the shadow and the
 * plinth with Skia.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The hall of fame, as it is to look.</summary>
static class AchievementSketch
{
    /// <summary>
    /// Chosen counts from 0 in All: 6 is "Triple crown", in the second row (6 / 5 = 1) and the
    /// second column (6 % 5 = 1).
    /// </summary>
    const int Columns = 5,
        Chosen = 6;

    /// <summary>What is his already has no progress any more.</summary>
    static readonly (string Name, Picture Art, int Now, int Goal)[] All =
    [
        ("Beginner's luck", Picture.Named("four-leaf-clover"), 1, 1),
        ("Room service", Picture.Named("bellhop-bell"), 1, 1),
        ("Learning the ropes", Picture.Named("parrot"), 1, 1),
        ("Practice makes perfect", Emoji.Trophy, 100, 100),
        ("Window seat", Emoji.Airplane, 50, 50),
        ("Money likes me", Emoji.MoneyBag, 1, 1),
        ("Triple crown", Emoji.Crown, 25, 25),
        ("Five-star host", Emoji.ClassicalBuilding, 300, 300),
        ("Towel on every chair", Emoji.BeachWithUmbrella, 212, 300),
        ("Seeing double", Emoji.GameDie, 64, 100),
        ("Lights out", Emoji.LightBulb, 31, 50),
        ("Message in a bottle", Emoji.DesertIsland, 9, 25),
        ("Season ticket", Emoji.AdmissionTickets, 41, 150),
        ("Nothing personal", Emoji.CrossedSwords, 38, 150),
        ("Ten times the fun", Emoji.PartyPopper, 0, 1),
    ];

    /// <summary>Everything to be proud of on plinths, the rest as shadows with what is missing; the chosen one large on the pier.</summary>
    [Showcase("achievements", At = [1])]
    static void Open(SceneObject root)
    {
        Sketch.Begin(root, "Achievements");
        var panel = Kit.Panel(root).Place(28, 136, 1180, 916).Object;
        Kit.Heading(panel, "Hall of fame").Place(32, 24, 400, 48);
        // The 17 of 44 is written by hand and isn't counted from All. The f matters: 17 / 44 in
        // whole numbers would be 0 and leave the bar empty.
        Kit.Progress(panel, Glaze.Leaf, 17 / 44f).At(1, 0, -28, 28, 420, 42).Caption.Content = "17 / 44";
        var grid = Kit.Hollow(panel, Radius.Button).Place(24, 92, 1132, 792).Object;
        // Trophy 7 stands in column 2 and row 1, at x = 14 + 2 * 222 = 458 and y = 14 + 257 = 271.
        // Steps are 6 and 7 larger than a tile, which leaves the gaps, and the fifth column ends
        // at 1118 of the grid's 1132.
        foreach (var (i, (name, art, now, goal)) in All.Index())
            AddTrophy(grid, name, art, now, goal, isChosen: i == Chosen).Place(14 + i % Columns * 222, 14 + i / Columns * 257, 216, 250);
        AddChosen(root);
    }

    static TileButton AddTrophy(SceneObject grid, string name, Picture art, int now, int goal, bool isChosen)
    {
        // With progress from 0 up, an entry that isn't won has a goal of at least 1, so the
        // division for its bar never meets a zero.
        bool isWon = now >= goal;
        var tile = Kit.Tile(grid, Glaze.Shell);
        (tile.Skin.Radius, tile.Skin.Edge, tile.Skin.Gloss, tile.Chosen) = (Radius.Button, Edge.Button, false, isChosen);
        // Glow and plinth take no hits, so they don't keep the pointer from the tile under them.
        if (isWon)
            Kit.Surface(tile.Face, new GlowLook(isChosen ? SKColors.White.Faint(.8f) : Glaze.Sun.Light.Faint(.8f)))
                .At(.5f, 0, 0, -6, 196, 196)
                .TakesHits = false;
        if (isWon)
        {
            Kit.Surface(tile.Face, new PlinthLook(isChosen ? Glaze.Shell : Glaze.Sun)).At(.5f, 0, 0, 112, 150, 62).TakesHits = false;
            Kit.Art(tile.Face, art, 122).At(.5f, 0, 0, 10);
        }
        else
        {
            // Drawn by ShadeLook from the sprite itself, so the shape can be seen but not its
            // colors.
            Kit.Surface(tile.Face, new ShadeLook(art.Load(grid.World)!, Ink.Idle.Faint(.62f))).At(.5f, 0, 0, 22, 110, 110).TakesHits =
                false;
            // The cast comes before the division: 212 of 300 gives about .71, where whole numbers
            // would give 0.
            Kit.Progress(tile.Face, Glaze.Sea, (float)now / goal).At(.5f, 0, 0, 142, 172, 30).Caption.Content = $"{now} / {goal}";
        }
        Kit.Text(tile.Face, TextStyle.Strong with { Size = 20, Wraps = true, Color = isWon ? Ink.Dark : Ink.Soft }, name)
            .Aligned(Alignment.Center)
            .At(.5f, 1, 0, -6, 196, 58);
        return tile;
    }

    static void AddChosen(SceneObject root)
    {
        // The axis of the scene: glow, pier and thing each start half their width to the left of
        // it, such as 1550 - 360 for a width of 720.
        const float Middle = 1550;
        var (name, art, now, goal) = All[Chosen];
        Kit.Surface(root, new GlowLook(Glaze.Sun.Light.Faint(.85f))).Place(Middle - 360, 90, 720, 720);
        // Raised by the share Foot of its height, so that this line of the pier lies at y = 534
        // even if Foot changes.
        Kit.Surface(root, new PierLook()).Place(Middle - 270, 534 - 270 * PierLook.Foot, 540, 270);
        foreach (var (x, y, size) in new[] { (1290, 180, 92f), (1716, 150, 120f), (1762, 380, 66f) })
            Kit.Art(root, Emoji.Sparkles, size).Place(x, y);
        Kit.Art(root, art, 400).Place(Middle - 200, 160);

        var card = Kit.Panel(root).Place(1232, 704, 660, 190).Object;
        Kit.Title(card, name).Aligned(Alignment.Center).Place(20, 18, 620, 54);
        // Just the number comes from All, here 25. The words fit "Triple crown", so another Chosen
        // needs another sentence.
        Kit.Body(card, $"Win {goal} times with three monopolies.").Aligned(Alignment.Center).Place(20, 72, 620, 40);
        // The bar is always full, which holds as long as the chosen entry is one already won.
        Kit.Progress(card, Glaze.Leaf, 1).At(.5f, 0, 0, 124, 420, 36).Caption.Content = $"{now} / {goal}";
        Kit.Button(root, Glaze.Sun, "Show on my profile", Symbol.EyeFill).Place(1232, 918, 660, 134);
    }

    /// <summary>Only the outline of a thing that is still to be won.</summary>
    sealed record ShadeLook(Sprite Thing, SKColor Color) : Look
    {
        public override void Draw(SKCanvas canvas, SKRect area)
        {
            // SrcIn keeps the opacity of what is drawn and replaces its color. The filter works on
            // the whole layer when Restore lays it down, so the sprite has to be drawn between the
            // two calls.
            using var shade = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Color, SKBlendMode.SrcIn) };
            canvas.SaveLayer(shade);
            Thing.Draw(canvas, area);
            canvas.Restore();
        }
    }

    /// <summary>A round plinth to be proud on.</summary>
    sealed record PlinthLook(Glaze Glaze) : Look
    {
        public override float Reach => 20;

        public override void Draw(SKCanvas canvas, SKRect area)
        {
            // Moves the origin to the middle, at 40 % of the height, and makes one unit a
            // hundredth of the width. The numbers below so hold for any size: at a width of 150
            // the radius 48 becomes 72.
            canvas.Save();
            canvas.Translate(area.MidX, area.Top + area.Height * .4f);
            canvas.Scale(area.Width / 100);
            // The lower drum comes first, because the upper one stands on it. Its top lies at 8 -
            // 10 = -2, which is where the upper drum begins.
            Drum(canvas, 8, 48, 10, Glaze.Edge, Glaze.Base);
            Drum(canvas, -2, 39, 8, Glaze.Base, Glaze.Light);
            canvas.Restore();
        }

        /// <summary>
        /// Here y is the middle of the bottom ellipse, and the top lies at y - height, as y grows
        /// downwards. Both ellipses are flattened by .36 and must stay alike for the wall to meet
        /// the cover.
        /// </summary>
        static void Drum(SKCanvas canvas, float y, float radius, float height, SKColor side, SKColor top)
        {
            using (var shader = Brush.Across(-radius, radius, side.Lit(.2f), side.Lit(.35f), side, side.Dim(.25f)))
            using (var wall = Brush.Fill(shader))
                canvas.Shape(wall, path =>
                {
                    // The arc runs from the right along the front to the left; the lines then go
                    // up and across, and Close comes down on the right. The straight upper edge is
                    // hidden by the cover, which is why that is drawn last.
                    path.AddArc(SKRect.Create(-radius, y - radius * .36f, radius * 2, radius * .72f), 0, 180);
                    path.LineTo(-radius, y - height);
                    path.LineTo(radius, y - height);
                    path.Close();
                });
            using var cover = Brush.Fill(top);
            canvas.DrawOval(0, y - height, radius, radius * .36f, cover);
        }
    }
}
