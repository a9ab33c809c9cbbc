/*
 * Draws a portal as four separate looks: the winding depth, a dark figure, the stone ring with its
 * foot, and sparks. Each works from the area it is given and keeps no state between draws. Ring,
 * depth and sparks move the origin to the middle of that area and scale by its width alone, so
 * their numbers are units around the centre and a square area is expected. The depth and the
 * figure share one colour, Dusk.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What is seen through the portal: arms that wind inward. It turns.</summary>
/// <param name="Found">Somebody comes out: light in the middle instead of dusk.</param>
sealed record PortalDepthLook(bool Found) : Look
{
    const int Arms = 7;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        canvas.Translate(area.MidX, area.MidY);
        canvas.Scale(area.Width / 176);
        // The disc and the arms' outer edge at 88 go up to or past this circle, which gives them
        // one clean round rim.
        canvas.Inside(new SKRect(-88, -88, 88, 88), 88, () => DrawInside(canvas));
        canvas.Restore();
    }

    void DrawInside(SKCanvas canvas)
    {
        // Four colours from the centre outwards, matched one to one by the four stops below; both
        // lists must keep the same length. Without a find the rim ends in the very colour of the
        // silhouettes.
        SKColor[] colors = Found
            ? [SKColors.White, Glaze.Sun.Light, Glaze.Iris.Light, Glaze.Iris.Base]
            : [Lagoon.Foam, Glaze.Iris.Light, Glaze.Iris.Base, SilhouetteLook.Dusk];
        using (var shader = Brush.Round(0, 0, 90, colors, Found ? [0, .42f, .72f, 1] : [0, .3f, .62f, 1]))
        using (var depth = Brush.Fill(shader))
            canvas.DrawCircle(0, 0, 90, depth);
        for (int i = 0; i < Arms; i++)
        {
            canvas.Save();
            // Seven arms stand about 51.4 degrees apart. The turn adds to the canvas, so each pass
            // needs its own Save and Restore.
            canvas.RotateDegrees(i * 360f / Arms);
            using var arm = Brush.Fill(SKColors.White.Faint(i % 2 == 0 ? .17f : .1f));
            canvas.Shape(arm, path =>
            {
                path.MoveTo(0, 0);
                path.CubicTo(26, -24, 62, -22, 88, 22);
                path.LineTo(74, 52);
                path.CubicTo(60, 2, 28, -10, 0, 0);
                path.Close();
            });
            canvas.Restore();
        }
    }
}

/// <summary>Somebody in the dusk behind it, of whom only the outline can be made out.</summary>
sealed record SilhouetteLook(Sprite Figure) : Look
{
    public static readonly SKColor Dusk = Glaze.Iris.Edge.Dim(.45f);

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        // SrcIn keeps the figure's alpha and replaces its colours, so only the outline is left.
        // The filter works on the whole layer when it is restored.
        using var dusk = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Dusk, SKBlendMode.SrcIn) };
        canvas.SaveLayer(dusk);
        Figure.Draw(canvas, area);
        canvas.Restore();
    }
}

/// <summary>A ring of glazed stones that stands upright in the water; a pier below hides its foot.</summary>
sealed record PortalRingLook : Look
{
    const int Stones = 20;

    const float Size = 200,
        Middle = 92,
        Ring = 17;

    public override float Reach => 60;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        canvas.Translate(area.MidX, area.MidY);
        canvas.Scale(area.Width / Size);
        // The stroke covers radius 80 to 92 and sits 3 lower than the circle of 84 that bounds it.
        // About 7 units show at the top and 1 at the bottom, as if the ring cast its shade
        // inwards.
        using (var shade = Brush.Stroke(Ink.Dark.Faint(.42f), 12))
        using (shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4))
            canvas.Inside(new SKRect(-84, -84, 84, 84), 84, () => canvas.DrawCircle(0, 3, 86, shade));
        DrawRing(canvas);
        DrawFoot(canvas);
        canvas.Restore();
    }

    static void DrawRing(SKCanvas canvas)
    {
        using (var shadow = Brush.Stroke(Ink.Dark.Faint(.34f), Ring))
        using (shadow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4))
            canvas.DrawCircle(0, 6, Middle, shadow);
        using (var edge = Brush.Stroke(Paper.Edge, Ring + 2))
            canvas.DrawCircle(0, 3, Middle, edge);
        // Wider than the stones, which are 15 high, so it shows around them and in the gaps
        // between them.
        using (var joint = Brush.Stroke(Paper.Warm, Ring + 1))
            canvas.DrawCircle(0, 0, Middle, joint);
        for (int i = 0; i < Stones; i++)
        {
            // Stones 0, 5, 10 and 15 are gold: top, right, bottom and left.
            bool isGold = i % 5 == 0;
            var glaze =
                isGold ? Glaze.Sun
                : i % 2 == 0 ? Glaze.Iris
                : Glaze.Sea;
            canvas.Save();
            canvas.RotateDegrees(i * 360f / Stones);
            canvas.Translate(0, -Middle);
            var stone = new SKRect(-12.6f, -Ring / 2 + 1, 12.6f, Ring / 2 - 1);
            if (isGold)
                stone = stone.Grown(2.6f);
            canvas.Tile(stone, glaze, 4.4f, 2.2f, shadow: false, gloss: false);
            canvas.Restore();
            if (!isGold)
                continue;
            // Light comes from above on every one.
            float angle = i * MathF.Tau / Stones;
            // Drawn after Restore, because within the turned canvas the small upward shift would
            // point along the radius. Stone 5 has the angle of a quarter turn, which puts its
            // light at (92, -1).
            canvas.Circle(MathF.Sin(angle) * Middle, -MathF.Cos(angle) * Middle - 1, 4.6f, Glaze.Sun.Edge);
            canvas.Circle(MathF.Sin(angle) * Middle, -MathF.Cos(angle) * Middle - 1.4f, 3.6f, SKColors.White);
        }
    }

    /// <summary>What holds the ring on its pier.</summary>
    static void DrawFoot(SKCanvas canvas)
    {
        using (var shadow = Brush.Fill(Ink.Dark.Faint(.3f)))
        using (shadow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5))
            canvas.DrawOval(6, 108, 62, 12, shadow);
        // Must follow the ring: the two tiles cover its lowest gold stone, centred at (0, 92),
        // along with that stone's light.
        canvas.Tile(new SKRect(-52, 88, 52, 112), Glaze.Shell, 7, 5, shadow: false, gloss: false);
        canvas.Tile(new SKRect(-32, 76, 32, 96), Glaze.Sun, 7, 4, shadow: false);
        canvas.Circle(0, 84.5f, 5, Glaze.Sun.Edge);
        canvas.Circle(0, 84, 4, SKColors.White);
    }
}

/// <summary>Sparks that creep along the ring, thick in the middle and thin at their ends.</summary>
/// <param name="Shape">Each number has its own.</param>
sealed record PortalLightningLook(int Shape, bool Found) : Look
{
    const int Steps = 11;

    public override float Reach => 60;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        canvas.Translate(area.MidX, area.MidY);
        canvas.Scale(area.Width / 200);
        // Seeded by Shape, so the same number gives the same sparks at each draw, and Found
        // changes just the glow. Adding or reordering calls to it alters them all.
        var chance = new Random(Shape);
        // Four bolts, 90 degrees apart: for Shape 0 they begin at 24, 114, 204 and 294. At 44 to
        // 60 degrees long they leave gaps of at least 30.
        for (float from = 24 + 37 * Shape; from < 360 + 37 * Shape; from += 90)
        {
            float length = 44 + 16 * chance.NextSingle();
            var bolt = new SKPoint[Steps + 1];
            for (int i = 0; i <= Steps; i++)
            {
                // Inner points shift by at most .35 of a step, so they stay in order, and the ends
                // don't shift. The rise is 0 at both ends, which holds them at radius 101, while
                // the middle may get to 119, beyond the area's half width of 100.
                float angle = (from + length * (i + (i is 0 or Steps ? 0 : .7f * (chance.NextSingle() - .5f))) / Steps) * MathF.PI / 180,
                    rise = MathF.Sin(i * MathF.PI / Steps),
                    far = 101 + rise * (5 + 13 * chance.NextSingle());
                bolt[i] = new SKPoint(MathF.Sin(angle) * far, -MathF.Cos(angle) * far);
            }
            using (var glow = Brush.Stroke((Found ? Glaze.Sun.Light : SKColors.White).Faint(.6f), 7))
            using (glow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3.4f))
                canvas.Shape(glow, path => path.AddPoly(bolt, false));
            for (int i = 0; i < Steps; i++)
            {
                // A stroke has one width, so each piece gets its own, taken at its middle: about
                // .97 for the first and 2.6 for the sixth.
                using var core = Brush.Stroke(SKColors.White, .7f + 1.9f * MathF.Sin((i + .5f) * MathF.PI / Steps));
                canvas.DrawLine(bolt[i], bolt[i + 1], core);
            }
        }
        canvas.Restore();
    }
}
