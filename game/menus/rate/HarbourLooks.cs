/*
 * Draws two backdrops: a night sky over rippling water, and a rope with its shadow. Each look
 * paints itself into the area it's given and keeps no state. At gives star places on the same
 * curve that RopeLook draws, so the two must change together.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A sky with small stars that gets light over the water.</summary>
sealed record NightLook : Look
{
    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Box(area, 0, Brush.Down(area.Top, area.Bottom, [Lagoon.Night, Lagoon.Deep, Lagoon.Open, Lagoon.Deep], [0, .34f, .62f, 1]));
        // The same sky each time it's drawn.
        var chance = new Random(5);
        // Each star takes four numbers from chance and the ripples go on from there, so one more
        // or less shifts all that follows.
        for (int i = 0; i < 60; i++)
            canvas.Circle(
                area.Left + chance.NextSingle() * area.Width,
                area.Top + chance.NextSingle() * area.Height * .5f,
                1 + chance.NextSingle() * 1.8f,
                SKColors.White.Faint(.3f + chance.NextSingle() * .5f)
            );
        using var ripple = Brush.Stroke(SKColors.White, 3);
        for (int i = 0; i < 26; i++)
        {
            float x = area.Left + chance.NextSingle() * area.Width,
                y = area.MidY + 40 + chance.NextSingle() * area.Height * .45f;
            ripple.Color = SKColors.White.Faint(.08f + .14f * chance.NextSingle());
            canvas.DrawLine(x - 20, y, x + 20, y, ripple);
        }
    }
}

/// <summary>A rope that hangs through between both upper corners, with room for stars.</summary>
sealed record RopeLook : Look
{
    public const int Stars = 5;

    const float Top = 18,
        Sag = 62;

    /// <summary>Where a star hangs.</summary>
    public static SKPoint At(float width, int star)
    {
        float share = (star + .5f) / Stars;
        // Relative to the upper left corner. Star 0 has a share of .1 and hangs at 18 + 62 * .36 =
        // 40.3; star 2, in the middle, at 80.
        return new(width * share, Top + Sag * (1 - MathF.Pow(share * 2 - 1, 2)));
    }

    public override float Reach => 10;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        foreach (var (down, color) in new[] { (4f, Ink.Dark.Faint(.4f)), (0f, Paper.Line) })
        {
            using var rope = Brush.Stroke(color, 6);
            canvas.Shape(rope, path =>
            {
                path.MoveTo(area.Left, area.Top + Top + down);
                // A quadratic curve comes only half as low as its control point, hence twice the
                // sag.
                path.QuadTo(area.MidX, area.Top + Top + Sag * 2 + down, area.Right, area.Top + Top + down);
            });
        }
    }
}
