/*
 * Paints a building with Draw, or flags with Flags, out of simple solids whose corners Iso turns
 * into canvas points. In these coordinates a runs along the front, b away from the viewer and z
 * upwards; the visible sides are the front at b0 and the end at a1. Nothing sorts by depth: later
 * strokes cover earlier ones, so the order of calls matters, with shadows before the walls and far
 * parts before near ones. The set picks shapes and materials, mainly in Roof and Stones.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// Draws the buildings of one set in one owner's colour. Roofs and cloth carry the colour, walls stay pale, height tells the level. All
/// stand on the same foot, 74 by 66 units from the frame's origin.
/// </summary>
sealed class Architecture(SKCanvas canvas, Iso f, BoardDecorationBuilding set, Glaze owner)
{
    /// <summary>
    /// Counts levels 0 to 4.
    /// </summary>
    public const int Levels = 5;

    /// <summary>The foot's size, and how much smaller buildings are shown on the board.</summary>
    const float Width = 74,
        Depth = 66,
        Scale = .93f;

    static readonly SKColor Crate = SKColor.Parse("#E0A25C"),
        Brick = SKColor.Parse("#E9A27B");

    readonly SKColor _wall = SKColor.Parse(
        set switch
        {
            BoardDecorationBuilding.Fantasy => "#C3B6E2",
            BoardDecorationBuilding.Wonderland => "#FFE9F3",
            _ => "#FFF4DF",
        }
    );

    readonly SKColor _glass = SKColor.Parse(set == BoardDecorationBuilding.Fantasy ? "#FFD25E" : "#5CB8E6");

    /// <summary>Level 0 is the pegged-out plot, 1 to 3 are houses, 4 is the hotel, which wears the emblem of its quarter (1 to 8).</summary>
    public void Draw(int level, int quarter)
    {
        // The foot's middle, (37, 33), lands on the canvas's present origin. Scale and shift stay
        // in force after Draw, so a caller who goes on drawing needs its own Save and Restore.
        canvas.Scale(Scale);
        var middle = f.P(Width / 2, Depth / 2);
        canvas.Translate(-middle.X, -middle.Y);
        switch (level)
        {
            case 0:
                Plot();
                break;
            case 1:
                Cottage();
                break;
            case 2:
                Villa();
                break;
            case 3:
                Palace();
                break;
            default:
                Hotel(quarter);
                break;
        }
    }

    void Plot()
    {
        canvas.On(f.Ground(), () =>
        {
            var soil = SKColor.Parse(
                set switch
                {
                    BoardDecorationBuilding.Fantasy => "#8D83B8",
                    BoardDecorationBuilding.Wonderland => "#F8C7DA",
                    _ => "#E9CB96",
                }
            );
            canvas.Box(new SKRect(8, -54, 66, -8), 7, soil.Faint(.9f));
            canvas.Line(new SKRect(11, -51, 63, -11), 5, owner.Base, 2.4f);
        });
        canvas.CastShadow(f, 40, 56, 16, 32, 14);
        canvas.Block(f, 40, 56, 18, 34, 0, 13, Crate);
        canvas.Block(f, 46, 57, 6, 16, 0, 9, Crate.Lit(.12f));
        Pennant(f.P(22, 34), 46);
    }

    void Cottage()
    {
        canvas.CastShadow(f, 10, 56, 12, 50, 34);
        Tree(6, 56, .9f);
        canvas.Block(f, 10, 54, 12, 48, 0, 22, _wall);
        Door(32, 12, 9, 15);
        Windows(13, 28, 12, 7, 1, 1, 22);
        EndWindows(54, 12, 48, 1, 1, 22);
        Roof(10, 54, 12, 48, 22, 20);
        // Walls end at 22 and the gable rises 20, so the chimney's top at 44 shows 2 above the
        // ridge. The roofs of Fantasy and Wonderland, up to 56 and 47, would rise over it.
        if (set == BoardDecorationBuilding.Classic)
            canvas.Block(f, 20, 26, 36, 42, 28, 44, Brick);
        Tree(66, 18, .62f);
    }

    void Villa()
    {
        canvas.CastShadow(f, 6, 66, 8, 54, 56);
        Tree(4, 60, 1.05f);
        // The low wing reaches to 30 and the main block starts at 28; drawn later, that covers the
        // seam.
        canvas.Block(f, 6, 30, 10, 46, 0, 24, _wall.Dim(.05f));
        Windows(8, 28, 10, 7, 2, 1, 24);
        Roof(6, 30, 10, 46, 24, 14);
        canvas.Block(f, 28, 66, 10, 52, 0, 42, _wall);
        Windows(31, 63, 10, 7, 3, 1, 42);
        EndWindows(66, 10, 52, 3, 2, 42);
        Door(43, 10, 10, 15);
        Awning(30, 64, 10, 21);
        Roof(28, 66, 10, 52, 42, 22);
        Tree(10, 4, .5f);
    }

    void Palace()
    {
        canvas.CastShadow(f, 4, 70, 6, 58, 76);
        Tree(3, 62, 1.1f);
        canvas.Block(f, 4, 42, 14, 56, 0, 48, _wall);
        Windows(6, 29, 14, 6.5f, 2, 3, 48);
        canvas.Block(f, 2, 44, 12, 58, 48, 51, owner.Base.Lit(.15f));
        canvas.Bush(f.P(14, 30, 52), set, 5.5f);
        canvas.Bush(f.P(26, 26, 52), set, 4.5f);
        // Drawn after the bushes, since it stands nearer than the wing that carries them: its
        // front is at b 8, the wing's at 14.
        canvas.Block(f, 36, 70, 8, 46, 0, 66, _wall);
        Windows(39, 67, 8, 6.5f, 3, 3, 66);
        EndWindows(70, 8, 46, 3, 4, 66);
        Door(48, 8, 10, 15);
        Awning(37, 69, 8, 20);
        canvas.Block(f, 34, 72, 6, 48, 66, 69, _wall.Lit(.3f));
        if (set == BoardDecorationBuilding.Classic)
            canvas.Hip(f, 36, 70, 8, 46, 69, 24, owner.Base, 2);
        else
            Roof(36, 70, 8, 46, 69, 30);
    }

    void Hotel(int quarter)
    {
        canvas.CastShadow(f, 2, 74, 4, 62, 104);
        canvas.Block(f, 2, 72, 16, 62, 0, 52, _wall);
        // The tower, from 20 to 54 and 10 nearer, will hide the middle, so the front has windows
        // only up to 22 and from 63 on.
        Windows(4, 22, 16, 6, 2, 3, 52);
        Windows(63, 72, 16, 6, 1, 3, 52);
        EndWindows(72, 16, 62, 4, 3, 52);
        canvas.Block(f, 0, 74, 14, 64, 52, 56, owner.Base);
        canvas.Block(f, 20, 54, 6, 46, 0, 84, _wall);
        Windows(23, 51, 6, 6.5f, 3, 4, 84);
        EndWindows(54, 6, 46, 3, 5, 84);
        Door(30, 6, 14, 18);
        Awning(22, 52, 6, 23, 9);
        canvas.Block(f, 18, 56, 4, 48, 84, 89, Finery.Gold);
        if (set == BoardDecorationBuilding.Classic)
        {
            // The tower's middle: (20 + 54) / 2 = 37 and (6 + 46) / 2 = 26, at 89 on top of the
            // gold ledge. The drum is 9 high, so the dome starts 9 above this point.
            var top = f.P(37, 26, 89);
            canvas.Drum(top, 13, 9, _wall, owner.Base);
            canvas.Dome(top.X, top.Y - 9, 18, 20, owner.Base);
            canvas.Emblem(top.X, top.Y - 37, 9.5f, quarter);
            return;
        }
        canvas.Hip(f, 20, 54, 6, 46, 89, 38, owner.Base);
        var tip = f.P(37, 26, 129);
        // Suits are taken to lie 10 apart in CellSuit, so quarter 3 reads Suit1 + 20; a quarter
        // below 1 would fall before the first.
        if (set == BoardDecorationBuilding.Fantasy)
            canvas.Crystal(tip.X, tip.Y + 3, 6, 15, SuitLook.Of(CellSuit.Suit1 + 10 * (quarter - 1)).Top.Lit(.2f));
        else
            canvas.Pip(tip.X, tip.Y - 2, 9, quarter);
    }

    /// <summary>Round the sight of a resort: a flag for each that its owner has.</summary>
    public void Flags(int owned)
    {
        // From the back to the front, so that nearer flags cover farther ones. Takes 0 to 4 owned;
        // more makes the slice throw.
        ReadOnlySpan<SKPoint> places = [f.P(32, 32), f.P(-36, 26), f.P(38, 10), f.P(-40, -4)];
        foreach (var place in places[..owned])
            Pennant(place, 34);
    }

    /// <summary>The owner's flag on a pole.</summary>
    void Pennant(SKPoint foot, float height)
    {
        using (var shade = Brush.Stroke(Ink.Dark.Faint(.25f), 3))
        {
            shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1.2f);
            canvas.DrawLine(foot.X, foot.Y, foot.X + height * .5f, foot.Y - 3, shade);
        }
        using (var pole = Brush.Stroke(SKColor.Parse("#FFF7E8"), 2.8f))
            canvas.DrawLine(foot.X, foot.Y, foot.X, foot.Y - height, pole);
        float top = foot.Y - height;
        using (var folds = Brush.Across(foot.X, foot.X + 31, owner.Light, owner.Base, owner.Light.Mix(owner.Base, .5f), owner.Base))
        using (var cloth = Brush.Fill(folds))
            canvas.Shape(cloth, path =>
            {
                // The cloth keeps its size whatever the pole's height: 31 to the tips, with a
                // notch of 5 at the free end.
                path.MoveTo(foot.X + 1, top);
                path.CubicTo(foot.X + 12, top - 6, foot.X + 18, top + 8, foot.X + 31, top + 3);
                path.LineTo(foot.X + 26, top + 12);
                path.LineTo(foot.X + 31, top + 21);
                path.CubicTo(foot.X + 18, top + 26, foot.X + 12, top + 14, foot.X + 1, top + 19);
                path.Close();
            });
        canvas.Ball(foot.X, top - 1, 3, 3, Finery.Gold);
    }

    /// <summary>
    /// The same height gives different roofs: the cottage's 20 becomes a hip of 34 in Fantasy, a
    /// cap of 25 in Wonderland and a gable of 20 otherwise.
    /// </summary>
    void Roof(float a0, float a1, float b0, float b1, float z, float height)
    {
        if (set == BoardDecorationBuilding.Fantasy)
            canvas.Hip(f, a0, a1, b0, b1, z, height * 1.7f, owner.Base);
        else if (set == BoardDecorationBuilding.Wonderland)
            canvas.Cap(f, a0, a1, b0, b1, z, height * 1.25f, owner.Base);
        else
            canvas.Gable(f, a0, a1, b0, b1, z, height, owner.Base, _wall);
    }

    void Tree(float a, float b, float scale) => canvas.Tree(f.P(a, b), set, scale);

    void Door(float a, float b, float width, float height) => canvas.On(f.Front(b), () =>
        {
            canvas.Save();
            // The frame reaches 4 below the ground and is cut off at 0, so the door is round above
            // and flat at the foot; the margin of 2 leaves room for the white outline.
            canvas.ClipRect(new SKRect(a - 2, -height - 2, a + width + 2, 0), antialias: true);
            var frame = new SKRect(a, -height, a + width, 4);
            canvas.Line(frame, width / 2, SKColors.White, 2);
            canvas.Box(frame, width / 2, f.Mirrored ? owner.Edge : owner.Edge.Lit(.1f));
            canvas.Restore();
        });

    /// <summary>
    /// Stones come first because the panes lie on them. Of front and end, one gets shaded panes:
    /// the front when mirrored, otherwise the end.
    /// </summary>
    void Windows(float a0, float a1, float b, float width, int columns, int rows, float height) => canvas.On(f.Front(b), () =>
        {
            Stones(a0 - 2, a1 + 2, height);
            Panes(a0, a1 - a0, width, columns, rows, height, f.Mirrored);
        });

    void EndWindows(float a, float b0, float b1, int columns, int rows, float height) => canvas.On(f.End(a, b0), () =>
        {
            Stones(1, b1 - b0 - 1, height);
            Panes(0, b1 - b0, 6.5f, columns, rows, height, !f.Mirrored);
        });

    /// <summary>Courses of hewn stone, some blocks lighter or darker than the rest.</summary>
    void Stones(float left, float right, float height)
    {
        const float Course = 6.2f,
            Block = 10;
        if (set != BoardDecorationBuilding.Fantasy)
            return;
        using var joint = Brush.Stroke(Ink.Dark.Faint(.16f), .7f);
        canvas.Save();
        canvas.ClipRect(new SKRect(left, -height + 1, right, 0));
        for (int row = 0; row * Course < height; row++)
        {
            float y = -row * Course;
            canvas.DrawLine(left, y, right, y, joint);
            // One block more than the width needs, because odd rows start half a block, 5, further
            // left; the clip trims what sticks out.
            for (int block = 0; block * Block < right - left + Block; block++)
            {
                float x = left + (block - row % 2 * .5f) * Block;
                canvas.DrawLine(x, y, x, y - Course, joint);
                // A fixed pattern, so that a wall looks the same at each drawing: row 0 gives 0,
                // 5, 4, 3, 2 and row 1 gives 1, 0, 5. Only 0, lighter, and 1, darker, are painted.
                int tone = (row * 7 + block * 5) % 6;
                if (tone > 1)
                    continue;
                using var stone = Brush.Fill(tone == 0 ? SKColors.White.Faint(.30f) : Ink.Text.Faint(.12f));
                canvas.DrawRect(x + .4f, y - Course + .4f, Block - .8f, Course - .8f, stone);
            }
        }
        canvas.Restore();
    }

    void Panes(float left, float room, float width, int columns, int rows, float height, bool shade)
    {
        // Rows are at most 19 apart and count from the top, which leaves spare wall at the bottom:
        // 84 high with 4 rows would make 21 each, but gets 19.
        float floor = Math.Min(19, height / rows);
        SKColor frame = shade ? SKColors.White.Dim(.14f) : SKColors.White,
            glass = shade ? _glass.Dim(.15f) : _glass;
        for (int row = 0; row < rows; row++)
        for (int column = 0; column < columns; column++)
        {
            // Centres each pane in its share of the width: 31 to 63 with 3 columns puts the middle
            // one's centre at 47.
            float x = left + room * (column + .5f) / columns - width / 2,
                y = -height + 5 + row * floor;
            // Somebody is at home.
            if (set == BoardDecorationBuilding.Fantasy)
                canvas.Glow(x + width / 2, y + width * .6f, width * 1.3f, _glass.Faint(.35f));
            canvas.Box(new SKRect(x - .9f, y - .9f, x + width + .9f, y + width * 1.25f + 1.3f), 1.8f, frame);
            canvas.Box(SKRect.Create(x, y, width, width * 1.25f), 1.2f, Brush.Down(y, y + width * 1.25f, glass.Dim(.3f), glass.Lit(.35f)));
        }
    }

    /// <summary>
    /// Aims at stripes about 5.5 wide, and at least 5 of them: 30 to 64 gives 6, which | 1 makes 7.
    /// </summary>
    void Awning(float a0, float a1, float b, float z, float reach = 7)
    {
        // An odd number, so that both ends are in the owner's colour.
        int stripes = Math.Max(4, (int)((a1 - a0) / 5.5f)) | 1;
        for (int i = 0; i < stripes; i++)
        {
            float left = a0 + (a1 - a0) * i / stripes,
                right = a0 + (a1 - a0) * (i + 1) / stripes;
            var cloth = f.FrontTone(i % 2 == 0 ? owner.Base : SKColors.White);
            // Slopes down 5 over its reach; the second face is the border hanging 2.5 from its
            // edge.
            canvas.Face(cloth.Lit(.08f), f.P(left, b, z), f.P(right, b, z), f.P(right, b - reach, z - 5), f.P(left, b - reach, z - 5));
            canvas.Face(
                cloth.Dim(.12f),
                f.P(left, b - reach, z - 5),
                f.P(right, b - reach, z - 5),
                f.P(right, b - reach, z - 7.5f),
                f.P(left, b - reach, z - 7.5f)
            );
        }
    }
}
