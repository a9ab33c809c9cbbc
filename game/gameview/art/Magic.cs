/*
 * Draws white shapes of light and glass round the canvas origin: a wheel of rays, a small soap
 * bubble and a dome. Each method stands alone and layers its shape from soft fill to bright edge
 * or shine, with varying opacity, so that a tint can colour it later. The caller places the canvas
 * beforehand.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Light and glass for the effects of cards, in white: they take the player's colour when they're shown.</summary>
static class Magic
{
    /// <summary>A wheel of rays that fade outwards.</summary>
    public static void Rays(SKCanvas canvas, float radius)
    {
        const int Count = 12;
        canvas.Glow(0, 0, radius * .8f, SKColors.White.Faint(.75f));
        // Opacity reaches 0 at the radius, so the straight outer ends of the rays don't show as
        // edges.
        using var shader = Brush.Round(
            0,
            0,
            radius,
            [SKColors.White.Faint(.95f), SKColors.White.Faint(.7f), SKColors.White.WithAlpha(0)],
            [0, .45f, 1]
        );
        using var light = Brush.Fill(shader);
        canvas.Shape(light, path =>
        {
            for (int i = 0; i < Count; i++)
            {
                // Rays begin 30 degrees apart and reach 7.5 to each side of their middle, so a ray
                // and a gap are both 15 degrees wide.
                float turn = i * MathF.Tau / Count,
                    half = MathF.PI / Count * .5f;
                path.AddPoly([new(0, 0), At(turn - half), At(turn + half)], true);
            }
        });
        SKPoint At(float turn) => new(MathF.Cos(turn) * radius, MathF.Sin(turn) * radius);
    }

    public static void Soap(SKCanvas canvas)
    {
        canvas.Circle(0, 0, 11, SKColors.White.Faint(.25f));
        using var rim = Brush.Stroke(SKColors.White, 2);
        canvas.DrawCircle(0, 0, 11, rim);
        canvas.Circle(-4, -4, 2.5f, SKColors.White);
    }

    /// <summary>A dome that stands on the ground at 0, round a house.</summary>
    public static void Bubble(SKCanvas canvas)
    {
        var glass = new SKRect(-62, -122, 62, 24);
        using (
            var shader = Brush.Round(
                0,
                -49,
                73,
                [SKColors.White.Faint(.06f), SKColors.White.Faint(.16f), SKColors.White.Faint(.62f)],
                [0, .7f, 1]
            )
        )
        using (var fill = Brush.Fill(shader))
        {
            canvas.Save();
            // The oval is 124 wide and 146 high. Squeezing a circle of radius 73 to 62 across
            // squeezes its round gradient too, so the glass thickens evenly along the whole rim.
            canvas.Scale(62f / 73, 1);
            canvas.DrawCircle(0, -49, 73, fill);
            canvas.Restore();
        }
        using (var rim = Brush.Stroke(SKColors.White.Faint(.9f), 2.5f))
            canvas.DrawOval(glass, rim);
        using var shine = Brush.Stroke(SKColors.White, 6);
        // Two arcs on the upper left, from 195 to 237 and from 246 to 251 degrees, leave a gap
        // that reads as a broken reflection.
        canvas.Shape(shine, path => path.AddArc(glass.Grown(-11), 195, 42));
        canvas.Shape(shine, path => path.AddArc(glass.Grown(-11), 246, 5));
    }
}
