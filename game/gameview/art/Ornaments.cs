/*
 * Supplies two white patterns, each drawn on a square of 64 by 64, and the star that one of them
 * is made of. The patterns are created once and shared, while Spark can draw on any canvas.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The patterns of the other two boards.</summary>
static class Ornaments
{
    /// <summary>Stars in a ring.</summary>
    public static Ornament Stars { get; } =
        new(static canvas =>
        {
            using var line = Brush.Stroke(SKColors.White, 2.4f);
            canvas.DrawCircle(32, 32, 25, line);
            canvas.Spark(32, 32, 20, SKColors.White);
            // Each corner star lies with just a quarter inside the square, so four squares side by
            // side complete it.
            for (int corner = 0; corner < 4; corner++)
                canvas.Spark(corner % 2 * 64, corner / 2 * 64, 9, SKColors.White);
        });

    /// <summary>A chequered tea cloth.</summary>
    public static Ornament Cloth { get; } =
        new(static canvas =>
        {
            using var fill = Brush.Fill(SKColors.White);
            canvas.DrawRect(0, 0, 32, 32, fill);
            canvas.DrawRect(32, 32, 32, 32, fill);
        });

    /// <summary>A star of four points.</summary>
    public static void Spark(this SKCanvas canvas, float x, float y, float r, SKColor color)
    {
        using var fill = Brush.Fill(color);
        // Each side bends towards the centre, its control point: halfway it is r / 4 from the
        // centre both across and down, where a straight side would be r / 2.
        canvas.Shape(fill, path =>
        {
            path.MoveTo(x, y - r);
            path.QuadTo(x, y, x + r, y);
            path.QuadTo(x, y, x, y + r);
            path.QuadTo(x, y, x - r, y);
            path.QuadTo(x, y, x, y - r);
            path.Close();
        });
    }
}
