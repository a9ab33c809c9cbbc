/*
 * Paints the background of the board from back to front: the sea, then the island's shadow, surf
 * and ground, then the basin on top of it. Draw runs the three in that order, as each covers part
 * of the last; DrawOpen takes the sea alone, without shallows or a gap for the island. Colours,
 * ripples and floor come from the Field. Outlines come from Board, where a negative inset widens
 * the square.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The sea round the board and the island that carries it, with the basin in its middle. 0 is the board's lowest corner.</summary>
sealed class Waters(SKCanvas canvas, Field field)
{
    const float Side = CellShape.SideLength,
        Thick = CellShape.Thickness;

    /// <summary>Room that the basin leaves for the cells.</summary>
    const float Quay = CellShape.Depth - 2;

    /// <summary>
    /// The frame begins at the board's left corner, Side to the left of the lowest corner and half
    /// of that above it, which puts the lowest at 0.
    /// </summary>
    static readonly Iso Space = new(-Side, -Side / 2);

    public void Draw(SKRect area)
    {
        Sea(area, isOpen: false);
        Island();
        Basin();
    }

    /// <summary>The sea without the island, to lie behind other things.</summary>
    public void DrawOpen(SKRect area) => Sea(area, isOpen: true);

    void Sea(SKRect area, bool isOpen)
    {
        const float MiddleY = -Side / 2;
        using (
            var depth = Brush.Round(0, MiddleY, Side * 1.18f, [field.SeaMiddle.Lit(.16f), field.SeaMiddle, field.SeaEdge], [.2f, .55f, 1])
        )
        using (var paint = Brush.Fill(depth))
            canvas.DrawRect(area, paint);
        // Shallows: the island's outline, wider and fainter.
        for (int i = 5; i >= 1 && !isOpen; i--)
        {
            // Grows from 59 to 435 in widening steps. The faint layers add up, so the water is
            // brightest beside the island, where all five overlap.
            float reach = i * 52 + i * i * 7;
            Diamond(-reach, 40 + reach * .5f, field.Foam.Faint(.055f), y: 30);
        }
        // Always the same chance, so that the sea doesn't change from match to match.
        var chance = new Random(7);
        float Next(float from, float to) => from + (to - from) * chance.NextSingle();
        int ripples = (int)(area.Width * area.Height / 23_000);
        for (int i = 0; i < ripples; i++)
        {
            // All four numbers are drawn before a ripple can be skipped, so that a skipped one
            // doesn't shift the rest of the sequence. Positions still depend on the area.
            float x = Next(area.Left, area.Right),
                y = Next(area.Top, area.Bottom),
                size = Next(10, 26),
                shine = chance.NextSingle();
            // The sum is below 1 inside a diamond that reaches 90 further sideways and 70 further
            // up and down than the board. Only the ripple's middle is tested, so the end of a line
            // may still reach in.
            if (!isOpen && Math.Abs(x) / (Side + 90) + Math.Abs(y - MiddleY) / (Side / 2 + 70) < 1)
                continue;
            if (field.Ripples == Ripples.Stars)
            {
                canvas.Spark(x, y, size * .8f, field.Foam.Faint(.25f + .5f * shine));
                continue;
            }
            using var line = Brush.Stroke(field.Foam.Faint(.10f + .16f * shine), 3);
            canvas.DrawLine(x - size, y, x + size, y, line);
            canvas.DrawLine(x - size * .2f, y + 7, x + size * 1.3f, y + 7, line);
        }
    }

    void Island()
    {
        using (var shadow = Brush.Fill(field.SeaEdge.Dim(.3f).Faint(.45f)))
        {
            shadow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 22);
            canvas.On(Space.Ground(-58), () => canvas.DrawRoundRect(Board(-8), 40, 40, shadow));
        }
        Diamond(-30, 52, field.Foam.Faint(.28f), y: 47);
        Diamond(-20, 46, field.Foam.Faint(.75f), y: 45);
        canvas.Slab(Space, Board(-11), -Thick - 15, -Thick, 34, field.Ground);
        // Slab leaves its top open. This closes it, and so has to keep the slab's inset of -11,
        // its radius of 34 and its upper height, -Thick.
        Diamond(-11, 34, field.Ground.Lit(.25f), y: Thick);
    }

    void Basin() => canvas.On(Space.Ground(-Thick), () =>
        {
            var basin = Board(Quay);
            canvas.Inside(basin, 18, () =>
            {
                // Needs no rounding of its own, since Inside clips to the radius of 18.
                canvas.Box(
                    basin,
                    0,
                    Brush.Round(
                        basin.MidX,
                        basin.MidY,
                        basin.Width * .72f,
                        [field.BasinLight, field.BasinLight.Mix(field.BasinDark, .45f), field.BasinDark],
                        [0, .55f, 1]
                    )
                );
                // Shallows along the quay.
                for (int i = 1; i <= 3; i++)
                    canvas.Line(basin.Grown(-12 * i * i - 8), 26, field.Foam.Faint(.26f / i), 3.4f - i * .6f);
                if (field.Floor == Floor.Cream)
                    Cream(basin);
                else
                    Compass(basin);
                // Two of the quays stand between the water and the light.
                using var shade = Brush.Stroke(Ink.Dark.Faint(.30f), 26);
                shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 11);
                // Left and top are the two far sides. The lines run 4 outside the basin and reach
                // 13 to each side, so 9 and the blur fall on the water. They come last to darken
                // the floor's pattern, too.
                canvas.DrawLine(basin.Left - 4, basin.Top - 4, basin.Left - 4, basin.Bottom, shade);
                canvas.DrawLine(basin.Left, basin.Top - 4, basin.Right, basin.Top - 4, shade);
            });
        });

    /// <summary>Painted tiles on the floor.</summary>
    void Compass(SKRect basin)
    {
        canvas.Save();
        canvas.Translate(basin.MidX, basin.MidY);
        // The plane's axes run along the board's sides, so this turns the four longest rays
        // towards its corners.
        canvas.RotateDegrees(45);
        using (var ring = Brush.Stroke(SKColors.White.Faint(.20f), 3))
        {
            canvas.DrawCircle(0, 0, 196, ring);
            canvas.DrawCircle(0, 0, 178, ring);
        }
        for (int i = 0; i < 16; i++)
        {
            float reach =
                i % 4 == 0 ? 168
                : i % 2 == 0 ? 128
                : 84;
            canvas.Face(SKColors.White.Faint(.20f), new SKPoint(0, -reach), new SKPoint(-reach * .11f, -reach * .2f), new SKPoint(0, 0));
            canvas.Face(SKColors.White.Faint(.10f), new SKPoint(0, -reach), new SKPoint(reach * .11f, -reach * .2f), new SKPoint(0, 0));
            canvas.RotateDegrees(22.5f);
        }
        canvas.Restore();
    }

    /// <summary>A turn of cream in the tea.</summary>
    void Cream(SKRect basin)
    {
        using var line = Brush.Stroke(SKColors.White.Faint(.30f), 15);
        canvas.Shape(line, path =>
        {
            path.MoveTo(basin.MidX + 40, basin.MidY);
            // The radius grows by 15 per radian, which keeps the arms about 94 apart. The last
            // step is near 15.48, about two and a half turns out, at a radius of some 272.
            for (float turn = .12f; turn < 15.5f; turn += .12f)
                path.LineTo(basin.MidX + MathF.Cos(turn) * (40 + turn * 15), basin.MidY + MathF.Sin(turn) * (40 + turn * 15));
        });
    }

    /// <summary>The board's outline on the ground, smaller by an inset.</summary>
    static SKRect Board(float inset) => new(inset, -Side + inset, Side - inset, -inset);

    /// <summary>
    /// Here y counts downwards, against the height that Ground takes: 47 lies at -47.
    /// </summary>
    void Diamond(float inset, float radius, SKColor color, float y) =>
        canvas.On(Space.Ground(-y), () => canvas.Box(Board(inset), radius, color));
}
