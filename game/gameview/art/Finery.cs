/*
 * Draws small decorations onto a canvas: badges in gold or card suits, crystals, bushes and trees.
 * Emblem and Pip pick an outline by quarter, build it round 0 at a size of about 1, and leave
 * placing, scaling, fill and rim to Rimmed. Tree moves and scales the canvas first, so that its
 * helpers draw in fixed units with the ground at 0 and up as negative y. No state is kept between
 * calls, and a canvas that was moved is restored.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Small things that crown roofs and stand in gardens.</summary>
static class Finery
{
    public static readonly SKColor Gold = SKColor.Parse("#FFC53A");

    static readonly SKColor Bronze = SKColor.Parse("#D9860A"),
        Wood = SKColor.Parse("#9A6338");

    /// <summary>The golden emblem that the hotels of a quarter of the town wear: star, moon, clover, sun, crown, heart, drop or diamond.</summary>
    public static void Emblem(this SKCanvas canvas, float x, float y, float r, int quarter)
    {
        using var path = Brush.Shape(p =>
        {
            // Quarters 1 to 7 have an outline of their own; 8, 0 and other numbers get the
            // diamond.
            switch (quarter)
            {
                case 1:
                    Rays(p, 5, .48f);
                    break;
                case 2:
                    // The outer arc runs clockwise from -50 to 230 degrees. ArcTo then goes back
                    // anticlockwise on a smaller circle; its false joins the arcs by a line, so
                    // that the crescent is one closed outline.
                    p.AddArc(new SKRect(-1, -1, 1, 1), -50, 280);
                    p.ArcTo(new SKRect(-.55f, -.95f, 1.05f, .65f), 205, -230, false);
                    p.Close();
                    break;
                case 3:
                    // Remainder and whole division by 2 give column and row: leaf 1 lies at (.42,
                    // -.42), leaf 2 at (-.42, .42).
                    for (int leaf = 0; leaf < 4; leaf++)
                        p.AddCircle(leaf % 2 * .84f - .42f, leaf / 2 * .84f - .42f, .5f);
                    break;
                case 4:
                    Rays(p, 10, .66f);
                    break;
                case 5:
                    p.AddPoly(
                        [new(-.8f, .7f), new(-1, -.55f), new(-.45f, 0), new(0, -.95f), new(.45f, 0), new(1, -.55f), new(.8f, .7f)],
                        true
                    );
                    break;
                case 6:
                    Heart(p);
                    break;
                case 7:
                    p.MoveTo(0, -1.15f);
                    p.CubicTo(.5f, -.4f, .8f, 0, .8f, .3f);
                    p.CubicTo(.8f, 1.3f, -.8f, 1.3f, -.8f, .3f);
                    p.CubicTo(-.8f, 0, -.5f, -.4f, 0, -1.15f);
                    break;
                default:
                    p.AddPoly([new(0, -1.1f), new(.85f, 0), new(0, 1.1f), new(-.85f, 0)], true);
                    break;
            }
        });
        canvas.Rimmed(path, x, y, r, Gold, Bronze);
    }

    /// <summary>A suit of the playing cards.</summary>
    public static void Pip(this SKCanvas canvas, float x, float y, float r, int quarter)
    {
        using var path = Brush.Shape(p =>
        {
            // The suits repeat every four quarters: 1 and 5 are hearts, 4 and 8 fall to the spade
            // in default.
            switch (quarter % 4)
            {
                case 1:
                    Heart(p);
                    break;
                case 2:
                    p.AddPoly([new(0, -1.1f), new(.85f, 0), new(0, 1.1f), new(-.85f, 0)], true);
                    break;
                case 3:
                    foreach (var (cx, cy) in ((float, float)[])[(0, -.5f), (-.5f, .25f), (.5f, .25f)])
                        p.AddCircle(cx, cy, .5f);
                    p.AddPoly([new(0, -.2f), new(.35f, 1.1f), new(-.35f, 1.1f)], true);
                    break;
                default:
                    p.MoveTo(0, -1.1f);
                    p.CubicTo(.35f, -.5f, 1, -.1f, 1, .3f);
                    p.CubicTo(1, .95f, .2f, .9f, .12f, .4f);
                    p.LineTo(.35f, 1.1f);
                    p.LineTo(-.35f, 1.1f);
                    p.LineTo(-.12f, .4f);
                    p.CubicTo(-.2f, .9f, -1, .95f, -1, .3f);
                    p.CubicTo(-1, -.1f, -.35f, -.5f, 0, -1.1f);
                    break;
            }
        });
        // Heart and diamond take the coral, so this test has to stay in step with the cases above.
        canvas.Rimmed(path, x, y, r, quarter % 4 is 1 or 2 ? Glaze.Coral.Base : Ink.Text, SKColors.White);
    }

    /// <summary>
    /// Builds a star from 2 × count corners that lie by turns at 1 and at inner. A count of 5 gives
    /// ten corners, 36 degrees apart.
    /// </summary>
    static void Rays(SKPathBuilder path, int count, float inner) =>
        path.AddPoly(
            [
                .. Enumerable
                    .Range(0, count * 2)
                    .Select(i =>
                    {
                        // The first corner is at -90 degrees, which is straight up because y grows
                        // downwards. Without the cast the division would drop its fraction and
                        // corners would coincide.
                        float turn = (i / (float)count - .5f) * MathF.PI,
                            reach = i % 2 == 0 ? 1 : inner;
                        return new SKPoint(MathF.Cos(turn) * reach, MathF.Sin(turn) * reach);
                    }),
            ],
            true
        );

    /// <summary>
    /// Runs from the lower tip round the left lobe to the notch and back round the right one. The
    /// control points at 1.9 only pull: the lobes reach about 1.1 to each side.
    /// </summary>
    static void Heart(SKPathBuilder path)
    {
        path.MoveTo(0, 1);
        path.CubicTo(-1.9f, -.1f, -.9f, -1.5f, 0, -.45f);
        path.CubicTo(.9f, -1.5f, 1.9f, -.1f, 0, 1);
        path.Close();
    }

    /// <summary>
    /// Stands with its foot at (x, y). Two faces share the upright in the middle, light on the left
    /// and dark on the right; width is that of one face, so the whole is twice as wide.
    /// </summary>
    public static void Crystal(this SKCanvas canvas, float x, float y, float width, float height, SKColor color)
    {
        canvas.Glow(x, y - height * .5f, height * 1.1f, color.Faint(.5f));
        canvas.Face(color.Lit(.5f), new SKPoint(x - width, y - height * .35f), new SKPoint(x, y - height), new SKPoint(x, y));
        canvas.Face(color.Dim(.1f), new SKPoint(x + width, y - height * .35f), new SKPoint(x, y - height), new SKPoint(x, y));
    }

    public static void Bush(this SKCanvas canvas, SKPoint at, BoardDecorationBuilding set, float r) =>
        canvas.Ball(
            at.X,
            at.Y - r * .7f,
            r,
            r * .9f,
            SKColor.Parse(
                set switch
                {
                    BoardDecorationBuilding.Fantasy => "#4E9C9A",
                    BoardDecorationBuilding.Wonderland => "#86CF86",
                    _ => "#4FAE5C",
                }
            )
        );

    /// <summary>Cypress, crystals or lollipop.</summary>
    public static void Tree(this SKCanvas canvas, SKPoint at, BoardDecorationBuilding set, float scale)
    {
        // Translating before scaling keeps the foot at its place whatever the scale is.
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.Scale(scale);
        canvas.Spot(7, -1, 12, 4.5f, .20f, 2);
        if (set == BoardDecorationBuilding.Fantasy)
        {
            canvas.Crystal(-5, 1, 4, 20, SKColor.Parse("#B78CFF"));
            canvas.Crystal(3, 2, 5, 32, SKColor.Parse("#6FE9F0"));
        }
        else if (set == BoardDecorationBuilding.Wonderland)
            Lollipop(canvas);
        else
            Cypress(canvas);
        canvas.Restore();
    }

    static void Lollipop(SKCanvas canvas)
    {
        // The stick ends at -20, inside the ball, whose lower edge is at -17; the ball has to come
        // later to hide that end.
        using (var stick = Brush.Stroke(SKColors.White, 3))
            canvas.DrawLine(0, 0, 0, -20, stick);
        canvas.Ball(0, -28, 11, 11, SKColor.Parse("#FF8FB4"));
        using var swirl = Brush.Stroke(SKColors.White.Faint(.85f), 2.2f);
        canvas.DrawArc(SKRect.Create(-6.5f, -34.5f, 13, 13), 30, 250, false, swirl);
        canvas.DrawArc(SKRect.Create(-2.5f, -30.5f, 6, 6), 200, 250, false, swirl);
    }

    static void Cypress(SKCanvas canvas)
    {
        using (var trunk = Brush.Stroke(Wood, 3))
            canvas.DrawLine(0, 0, 0, -8, trunk);
        using var shader = Brush.Across(-8, 8, SKColor.Parse("#7CCB6B"), SKColor.Parse("#3E9A55"), SKColor.Parse("#1E6B4A"));
        using var leaves = Brush.Fill(shader);
        canvas.Shape(leaves, path =>
        {
            path.MoveTo(0, -40);
            path.CubicTo(8.8f, -24.8f, 10.8f, -4.8f, 0, -3);
            path.CubicTo(-10.8f, -4.8f, -8.8f, -24.8f, 0, -40);
        });
    }

    /// <summary>
    /// Draws an outline of unit size r times as large, with its origin at (x, y). r must be above
    /// 0, since the rim's width is divided by it.
    /// </summary>
    static void Rimmed(this SKCanvas canvas, SKPath path, float x, float y, float r, SKColor color, SKColor rim)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(r);
        // The canvas scale multiplies strokes too: at r = 12 the width is .2 here and 2.4 once
        // drawn.
        using var line = Brush.Stroke(rim, 2.4f / r);
        using var fill = Brush.Fill(color);
        // A stroke is centred on its outline, and the fill then covers the inner half, so 1.2 of
        // the rim shows outside the shape.
        canvas.DrawPath(path, line);
        canvas.DrawPath(path, fill);
        canvas.Restore();
    }
}
