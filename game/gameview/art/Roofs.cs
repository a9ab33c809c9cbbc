/*
 * Paints roofs and domes as flat faces and curves, farther parts first so that nearer ones cover
 * them. Gable, Hip and Cap take a rectangle in board space and turn it into canvas points through
 * the Iso they are given, which also tells them which side is in the light. Dome works directly in
 * canvas coordinates. Nothing is kept between calls.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What buildings carry on top. A roof stands on the rectangle a0 to a1, b0 to b1 at height z and rises by its own height.</summary>
static class Roofs
{
    /// <summary>A saddle roof with its ridge along a, tiles ruled in, the gable filled with the wall's colour.</summary>
    public static void Gable(
        this SKCanvas canvas,
        Iso f,
        float a0,
        float a1,
        float b0,
        float b1,
        float z,
        float height,
        SKColor roof,
        SKColor wall
    )
    {
        const float Over = 3,
            Board = 3.2f;
        // The eave hangs lower than the walls because the slope goes on past them. For a depth of
        // 30 and a height of 20, drop is 3 × 20 / 30 × 1.6 = 3.2. b1 must differ from b0, as their
        // distance is the divisor.
        float ridge = (b0 + b1) / 2,
            end = a1 + Over,
            drop = Over * height / (b1 - b0) * 1.6f;
        // The far slope comes first; the gable and the near slope are painted over it.
        canvas.Face(
            f.EndTone(roof).Dim(.15f),
            f.P(a0 - Over, b1, z),
            f.P(end, b1, z),
            f.P(end, ridge, z + height),
            f.P(a0 - Over, ridge, z + height)
        );
        // The wall's triangle starts .5 below z, so that no gap shows between it and the wall
        // underneath.
        canvas.Face(f.EndTone(wall), f.P(a1, b0, z - .5f), f.P(a1, b1, z - .5f), f.P(a1, ridge, z + height - 1));
        // The dark strip between a1 and end is the underside of the overhang.
        canvas.Face(roof.Dim(.45f), f.P(a1, ridge, z + height), f.P(a1, b1, z), f.P(end, b1, z), f.P(end, ridge, z + height));
        SKPoint eave0 = f.P(a0 - Over, b0 - Over, z - drop),
            eave1 = f.P(end, b0 - Over, z - drop);
        SKPoint top0 = f.P(a0 - Over, ridge, z + height),
            top1 = f.P(end, ridge, z + height);
        // The near slope faces the player, so it is in the light unless the board's side is
        // mirrored.
        var tone = f.Mirrored ? roof.Dim(.10f) : roof.Lit(.12f);
        canvas.Face(Brush.Down(top0.Y, eave1.Y, tone.Lit(.16f), tone), eave0, eave1, top1, top0);
        using (var rule = Brush.Stroke(roof.Dim(.35f).Faint(.35f), .8f))
        {
            // About one row for every 6 units, but at least 3. A length of 40 gives 6 rows, and so
            // 5 lines, since the two edges need none.
            int rows = Math.Max(3, (int)((a1 - a0) / 6));
            for (int i = 1; i < rows; i++)
                canvas.DrawLine(Between(eave0, eave1, i / (float)rows), Between(top0, top1, i / (float)rows), rule);
        }
        using (var line = Brush.Stroke(roof.Lit(.5f), 1.6f))
            canvas.DrawLine(top0, top1, line);
        using (var line = Brush.Stroke(roof.Dim(.3f), 1.4f))
            canvas.DrawLine(eave0, eave1, line);
        // A board along both slopes of the gable end.
        canvas.Face(
            f.EndTone(roof).Dim(.05f),
            f.P(end, ridge, z + height),
            f.P(end, b1 - 1, z + 1),
            f.P(end, b1 - 1, z + 1 - Board),
            f.P(end, ridge, z + height - Board)
        );
        // The near board follows the slope down to the dropped eave, while the far one above stops
        // at the wall.
        canvas.Face(
            f.EndTone(roof).Lit(.12f),
            f.P(end, ridge, z + height),
            f.P(end, b0 - Over, z - drop),
            f.P(end, b0 - Over, z - drop - Board),
            f.P(end, ridge, z + height - Board)
        );
    }

    /// <summary>A pointed roof of four sides.</summary>
    public static void Hip(
        this SKCanvas canvas,
        Iso f,
        float a0,
        float a1,
        float b0,
        float b1,
        float z,
        float height,
        SKColor roof,
        float over = 3
    )
    {
        var top = f.P((a0 + a1) / 2, (b0 + b1) / 2, z + height);
        (a0, a1, b0, b1) = (a0 - over, a1 + over, b0 - over, b1 + over);
        // Mirroring swaps which of the two visible sides is lit.
        SKColor front = f.Mirrored ? roof.Dim(.12f) : roof.Lit(.12f),
            end = f.Mirrored ? roof.Lit(.12f) : roof.Dim(.12f);
        SKPoint left = f.P(a0, b0, z),
            near = f.P(a1, b0, z),
            right = f.P(a1, b1, z);
        // The side at b1 is painted before the two near ones, which cover most or all of it. The
        // side at a0 faces away and isn't drawn.
        canvas.Face(end.Dim(.1f), f.P(a0, b1, z), right, top);
        canvas.Face(Brush.Down(top.Y, near.Y, end.Lit(.15f), end), near, right, top);
        canvas.Face(Brush.Down(top.Y, near.Y, front.Lit(.2f), front), left, near, top);
        using (var line = Brush.Stroke(SKColors.White.Faint(.5f), 1))
            canvas.DrawLine(near, top, line);
        using var eave = Brush.Stroke(roof.Dim(.32f), 1.3f);
        canvas.DrawLine(left, near, eave);
        canvas.DrawLine(near, right, eave);
    }

    /// <summary>The cap of a mushroom, with its dots.</summary>
    public static void Cap(this SKCanvas canvas, Iso f, float a0, float a1, float b0, float b1, float z, float height, SKColor roof)
    {
        var foot = f.P((a0 + a1) / 2, (b0 + b1) / 2, z);
        // This is three quarters of half the rectangle's width on the screen: 40 by 40 spans 80
        // across, and r is 30.
        float r = (a1 - a0 + b1 - b0) * .375f;
        using var cap = Brush.Shape(path =>
        {
            path.MoveTo(foot.X - r, foot.Y + 2);
            path.CubicTo(foot.X - r * .95f, foot.Y - height * 1.25f, foot.X + r * .95f, foot.Y - height * 1.25f, foot.X + r, foot.Y + 2);
            path.CubicTo(foot.X + r * .6f, foot.Y + r * .42f, foot.X - r * .6f, foot.Y + r * .42f, foot.X - r, foot.Y + 2);
            path.Close();
        });
        using (
            var shader = Brush.Round(foot.X - r * .35f, foot.Y - height * .6f, r * 1.6f, [roof.Lit(.45f), roof, roof.Dim(.3f)], [0, .5f, 1])
        )
        using (var paint = Brush.Fill(shader))
            canvas.DrawPath(cap, paint);
        canvas.Save();
        // The clip cuts off dots that cross the cap's edge, such as the one at -.85. It has to be
        // undone by Restore, or later drawing would be cut as well.
        canvas.ClipPath(cap, antialias: true);
        using var dot = Brush.Fill(SKColors.White.Faint(.85f));
        foreach (
            var (x, y, size) in ((float, float, float)[])
                [(-.5f, -.32f, .17f), (.08f, -.62f, .15f), (.52f, -.2f, .16f), (-.05f, -.02f, .14f), (-.85f, .12f, .12f)]
        )
            canvas.DrawOval(foot.X + x * r, foot.Y + y * height, size * r, size * r * .8f, dot);
        canvas.Restore();
    }

    /// <summary>
    /// Rises to a pointed tip at 1.45 times height, so a height of 20 puts the tip 29 above y.
    /// </summary>
    public static void Dome(this SKCanvas canvas, float x, float y, float r, float height, SKColor color)
    {
        using var shader = Brush.Across(x - r, x + r, color.Lit(.05f), color.Lit(.45f), color, color.Dim(.3f));
        using var paint = Brush.Fill(shader);
        canvas.Shape(paint, path =>
        {
            path.MoveTo(x - r, y);
            path.CubicTo(x - r, y - height * 1.15f, x - 4, y - height * 1.1f, x, y - height * 1.45f);
            path.CubicTo(x + 4, y - height * 1.1f, x + r, y - height * 1.15f, x + r, y);
            // The curve ended at the right edge, where this arc starts. It sweeps under y to the
            // left edge, r / 2 deep, and makes the base look round.
            path.ArcTo(new SKRect(x - r, y - r / 2, x + r, y + r / 2), 0, 180, false);
            path.Close();
        });
    }

    /// <summary>
    /// Goes from a at share 0 to b at share 1 in a straight line. Gable uses equal shares on eave
    /// and ridge, which keeps its tile lines evenly spaced.
    /// </summary>
    static SKPoint Between(SKPoint a, SKPoint b, float share) => new(a.X + (b.X - a.X) * share, a.Y + (b.Y - a.Y) * share);
}
