/*
 * Shows three moments of a chest opening side by side, each in a clipped column of the same size.
 * Open prepares the layers and the backdrop, then Add makes each column and hands it to Jump, Fly
 * or Show, which draw in the column's own coordinates. The three share the constants for the chest
 * and the landing row, the Pieces table, and helpers for chest, slots, items and sparks. Within a
 * moment the order of calls is the order of depth: light behind first, then the chest, then what
 * lies over it. RaysLook and TrailLook draw the light.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>A chest as it opens, as it is to look.</summary>
static class ChestSketch
{
    /// <summary>
    /// Three columns of 640 fill a width of 1920. Positions inside a moment are measured from the
    /// column's left edge, so Middle is 320 in each of them.
    /// </summary>
    const float Column = 640,
        Middle = Column / 2,
        /// <summary>Where the chest stands, from the top.</summary>
        Foot = 650,
        /// <summary>Of a chest that is drawn at its own size.</summary>
        Size = 1.9f,
        /// <summary>Middle of the row where the pieces land.</summary>
        SlotY = 892;

    static readonly SKColor Light = Glaze.Sun.Light.Lit(.55f);

    /// <summary>
    /// The index of a piece is also its slot in the landing row, and Fly names pieces by it. Grade
    /// is an index into RarityLook.Glazes.
    /// </summary>
    static readonly (Picture Thing, int Grade, string Count)[] Pieces =
    [
        (Coins.Chip, 1, "5K"),
        (Emoji.AdmissionTickets, 1, "×3"),
        (Emoji.Octopus, 2, ""),
        (Picture.Named("peacock"), 3, ""),
    ];

    /// <summary>Three moments of one screen, each of them its middle third.</summary>
    [Showcase("chest-opening", At = [1])]
    static void Open(SceneObject root)
    {
        root.World.Drawing.SetLayers(DrawingLayers.All);
        root.Get<Canvas>()!.Layer = DrawingLayers.UI;
        Kit.Sea(root);
        Kit.Surface(root, new VeilLook(.62f, .84f)).Fill();
        Add(root, 0, Jump, "0.2 s", "The lid jumps");
        Add(root, 1, Fly, "0.9 s", "Common things first");
        Add(root, 2, Show, "2.4 s", "The rarest last");
        // Drawn after the columns so that the lines lie over them. Each is 4 wide and starts 2
        // before the seam, which puts it exactly on the middle of it.
        for (int i = 1; i < 3; i++)
            Kit.Surface(root, new PlateLook(SKColors.White.Faint(.5f), 2)).Place(i * Column - 2, 0, 4, 1080);
    }

    static void Add(SceneObject root, int moment, Action<SceneObject> draw, string time, string words)
    {
        var column = root.AddRect("Moment");
        column.Rect.Place(moment * Column, 0, Column, 1080);
        // Rays and glows are far larger than a column, with radii up to 900, and would spill into
        // the neighbouring moments without the clip.
        column.Add<RectClip>();
        draw(column);
        // The label comes after the moment's drawing, or rays and glows would lie over it.
        var label = Kit.Plate(column, .7f).Place(24, 24, 378, 52).Object;
        Kit.Text(label, TextStyle.Strong, time).Toned(Glaze.Sun.Light).Place(22, 0, 80, 52);
        Kit.Text(label, TextStyle.Strong with { Weight = Weight.Bold }, words).Toned(SKColors.White).Place(104, 0, 260, 52);
    }

    /// <param name="size">Of chest and pier; they step back for what matters more.</param>
    static void AddChest(SceneObject column, float angle, float lift, float size = 1, float foot = Foot)
    {
        // The pier uses the plain size, so it has to be placed before the next line multiplies
        // size for the chest. Both are measured from Middle and foot and so shrink towards the
        // same point. At size 1 the pier is 500 wide and the chest 260 * 1.9 = 494.
        Kit.Surface(column, new PierLook()).Place(Middle - 250 * size, foot - 110 * size, 500 * size, 250 * size);
        size *= Size;
        var chest = Kit.Art(column, Chests.Open(Glaze.Coral, angle, lift));
        chest.Place(Middle - 130 * size, foot - 204 * size, 260 * size, 260 * size).Shadow = null;
    }

    static void AddSlots(SceneObject column)
    {
        for (int i = 0; i < Pieces.Length; i++)
            Kit.Surface(column, new PlateLook(SKColors.White.Faint(.06f), Radius.Button, SKColors.White.Faint(.28f), 3))
                .Place(SlotX(i) - 65, SlotY - 75, 130, 150);
    }

    /// <summary>
    /// The 1.5 centres four pieces: they stand at 111.5, 250.5, 389.5 and 528.5. With another
    /// number of pieces it has to become half of that number less one. Slots are 130 wide, which
    /// leaves gaps of 9.
    /// </summary>
    static float SlotX(int piece) => Middle + (piece - 1.5f) * 139;

    /// <summary>
    /// X and Y are the middle of a spark, so half its size is taken off to get the corner.
    /// </summary>
    static void AddSparks(SceneObject column, params ReadOnlySpan<(float X, float Y, float Size)> sparks)
    {
        foreach (var (x, y, size) in sparks)
            Kit.Art(column, Emoji.Sparkles, size).Place(x - size / 2, y - size / 2).Shadow = null;
    }

    /// <summary>Light breaks out of the gap.</summary>
    static void Jump(SceneObject column)
    {
        Kit.Surface(column, new RaysLook(Light.Faint(.30f), Middle, Foot - 130, 520)).Fill();
        Kit.Surface(column, new GlowLook(Glaze.Sun.Light.Faint(.6f))).Place(Middle - 330, Foot - 440, 660, 660);
        AddSlots(column);
        AddChest(column, 20, 16);
        // This glow follows the chest so that the light lies over it; the wide one above stays
        // behind it.
        Kit.Surface(column, new GlowLook(SKColors.White.Faint(.85f))).Place(Middle - 210, Foot - 165, 280, 150);
        AddSparks(column, (112, 470, 64), (548, 410, 84), (448, 270, 48), (190, 310, 40), (330, 210, 30));
    }

    /// <summary>The first has landed, the next come down and up, the best of them is just leaving.</summary>
    static void Fly(SceneObject column)
    {
        Kit.Surface(column, new RaysLook(Light.Faint(.42f), Middle, Foot - 130, 900)).Fill();
        AddSlots(column);
        AddChest(column, 104, 0);
        Kit.Surface(column, new GlowLook(SKColors.White.Faint(.9f))).Place(Middle - 150, Foot - 240, 300, 200);
        (int Piece, float X, float Y, float Size, float Turn)[] flying =
        [
            (3, 316, 392, .66f, 6),
            (2, 180, 240, 1, 12),
            (1, 528, 340, 1.15f, -16),
            (0, SlotX(0), SlotY, 1, 0),
        ];
        // All glows and trails are laid down before any item, so that the light of one piece never
        // covers another. The table runs from the piece that is just leaving to the one that has
        // landed, so later pieces lie on top.
        foreach (var (piece, x, y, size, _) in flying)
        {
            var light = RarityLook.Glazes[Pieces[piece].Grade].Light;
            Kit.Surface(column, new GlowLook(light.Faint(.7f))).Place(x - 140 * size, y - 140 * size, 280 * size, 280 * size);
            // A piece above the chest's foot is still in the air and gets a trail. The landed one
            // is at y = 892, below 650, and gets only its glow.
            if (y < Foot)
                Kit.Surface(column, new TrailLook(light, new SKPoint(Middle, Foot - 130), new SKPoint(x, y))).Fill();
        }
        foreach (var (piece, x, y, size, turn) in flying)
        {
            // X and Y mean the middle of the item, so half of 130 by 150 is taken off. Turn and
            // size go on the transform, which lets the item's contents turn and shrink with it.
            var item = AddPiece(column, piece).Place(x - 65, y - 75, 130, 150);
            (item.Rect.LocalRotation, item.Rect.LocalScale) = (turn, new Vector3(size, size, 1));
        }
        AddSparks(column, (420, 170, 44), (90, 420, 50));
    }

    /// <summary>
    /// The item comes back without a place, because Fly scatters the pieces and Show lines them up
    /// in their slots.
    /// </summary>
    static Item AddPiece(SceneObject column, int piece)
    {
        var (thing, grade, count) = Pieces[piece];
        return Kit.Item(column, Sketch.Of(thing, grade, count));
    }

    /// <summary>It hangs over the chest until it is taken, and all the others stand below.</summary>
    static void Show(SceneObject column)
    {
        // One above the highest grade in Pieces. It picks the tile's colours and the number of
        // dots, but the word "Legendary" is written out separately and must be kept in step.
        const int Grade = 4;
        var glaze = RarityLook.Glazes[Grade];
        Kit.Surface(column, new RaysLook(Light.Faint(.62f), Middle, 270, 900)).Fill();
        // Smaller and lower than in the other moments to make room for the prize. The pier then
        // ends at 714 - 72.6 + 165 = 806.4, just above the slots, whose tops are at 817.
        AddChest(column, 104, 0, .66f, foot: 714);
        Kit.Surface(column, new GlowLook(Glaze.Sun.Light)).Place(Middle - 330, -60, 660, 660);
        var tile = Kit.Surface(column, new TileLook(glaze, Radius.Window, Edge.Large, Gloss: false, Ornament: .14f))
            .Place(Middle - 140, 128, 280, 306)
            .Object;
        Kit.Surface(tile, new GlowLook(SKColors.White.Faint(.8f))).Place(-10, -20, 300, 300);
        Kit.Art(tile, Emoji.Dragon, 316).Place(-18, -42);
        Kit.Ribbon(column, Glaze.Coral, TextStyle.Title, "Jade dragon").At(.5f, 0, 0, 400, 0, 84);
        var rarity = Kit.Plate(column, .7f).Place(Middle - 130, 500, 260, 44).Object;
        Kit.Text(rarity, TextStyle.Strong, "Legendary").Toned(SKColors.White).Place(20, 0, 126, 44);
        // Grades count from zero, hence the <=: grade 4 gets five dots. The last one ends at 160 +
        // 4 * 16 + 10 = 234 within the plate's 260.
        for (int i = 0; i <= Grade; i++)
            Kit.Surface(rarity, new PlateLook(Glaze.Sun.Light, 5)).Place(160 + i * 16, 17, 10, 10);
        for (int i = 0; i < Pieces.Length; i++)
            AddPiece(column, i).Place(SlotX(i) - 65, SlotY - 75, 130, 150);
        Kit.Button(column, Glaze.Sun, "Take").Place(Middle - 200, 978, 400, 84);
        AddSparks(column, (112, 200, 64), (546, 150, 80), (560, 350, 44), (84, 360, 40));
    }

    /// <summary>Rays of coloured light that fade outwards.</summary>
    sealed record RaysLook(SKColor Color, float X, float Y, float Radius) : Look
    {
        public override void Draw(SKCanvas canvas, SKRect area)
        {
            const int Count = 14;
            var middle = new SKPoint(area.Left + X, area.Top + Y);
            // The colour holds to .35 of the radius and then fades to nothing at its end, so the
            // straight outer edges of the rays are not seen. For a radius of 520 it is full up to
            // 182. The last stop is the same colour without alpha, which keeps the hue while it
            // fades.
            using var light = Brush.Fill(Brush.Round(middle.X, middle.Y, Radius, [Color, Color, Color.WithAlpha(0)], [0, .35f, 1]));
            canvas.Shape(light, path =>
            {
                // Each ray is a triangle from the middle, .48 of a step wide. A step is 360 / 14,
                // about 25.7 degrees, so a ray takes about 12.3 and the gap to the next a little
                // more.
                for (int i = 0; i < Count; i++)
                    path.AddPoly([middle, At(i - .24f), At(i + .24f)], true);
            });
            SKPoint At(float ray)
            {
                var (sin, cos) = MathF.SinCos(ray * MathF.Tau / Count);
                return middle + new SKPoint(cos * Radius, sin * Radius);
            }
        }
    }

    /// <summary>Where something flew: a band of light that grows towards it.</summary>
    sealed record TrailLook(SKColor Color, SKPoint From, SKPoint To) : Look
    {
        public override void Draw(SKCanvas canvas, SKRect area)
        {
            const int Steps = 32;
            const float Thick = 48;
            // The control point of a quadratic curve. It lies three quarters of the way across and
            // rises with the sideways distance, so far throws arch and straight ones hardly bend.
            // From (320, 520) to (180, 240) it is x = 320 - 105 = 215 and y = 240 + 60 - 126 =
            // 174.
            var top = new SKPoint(From.X + (To.X - From.X) * .75f, Math.Min(From.Y, To.Y) + 60 - MathF.Abs(To.X - From.X) * .9f);
            var points = new SKPoint[2 * Steps + 2];
            for (int i = 0; i <= Steps; i++)
            {
                float t = i / (float)Steps,
                    u = 1 - t;
                // x and y are the point on the curve at t; dx and dy give its direction, at half
                // the true derivative, which is enough because half divides by their length. The
                // band therefore reaches 48 * t to either side: a point at the start, 96 across at
                // the end.
                float x = u * u * From.X + 2 * u * t * top.X + t * t * To.X,
                    y = u * u * From.Y + 2 * u * t * top.Y + t * t * To.Y,
                    dx = u * (top.X - From.X) + t * (To.X - top.X),
                    dy = u * (top.Y - From.Y) + t * (To.Y - top.Y),
                    half = Thick * t / MathF.Sqrt(dx * dx + dy * dy);
                // One side is filled from the front of the array and the other from the back, so
                // the outline goes up one edge and returns along the other. With 32 steps, i = 0
                // fills 0 and 65, and i = 32 fills 32 and 33. Filling both from the front would
                // make the polygon cross itself.
                points[i] = new SKPoint(x - dy * half, y + dx * half);
                points[^(i + 1)] = new SKPoint(x + dy * half, y - dx * half);
            }
            // From and To count from the area's corner, so the canvas is shifted for the points
            // and the brush alike. Restore undoes that for whatever is drawn next.
            canvas.Save();
            canvas.Translate(area.Left, area.Top);
            using var light = Brush.Fill(Brush.Round(To.X, To.Y, 480, [Color.Faint(.9f), Color.WithAlpha(0)]));
            canvas.Shape(light, path => path.AddPoly(points, true));
            canvas.Restore();
        }
    }
}
