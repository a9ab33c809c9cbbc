/*
 * Builds a seven-point path once and paints it with three brushes, from the outermost border
 * inward.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The arrow that points down at somebody; its tip is at 0.</summary>
static class Arrow
{
    public static void Draw(SKCanvas canvas, Glaze glaze)
    {
        using var path = Brush.Shape(static p =>
            p.AddPoly([new(-9, -40), new(9, -40), new(9, -20), new(21, -20), new(0, 0), new(-21, -20), new(-9, -20)], true)
        );
        // A stroke straddles the outline: 11 reaches 5.5 beyond it, the white 6 leaves 2.5 of that
        // dark, and the fill hides the inner halves.
        using (var edge = Brush.Stroke(Ink.Dark.Faint(.55f), 11))
            canvas.DrawPath(path, edge);
        using (var rim = Brush.Stroke(SKColors.White, 6))
            canvas.DrawPath(path, rim);
        using var shader = Brush.Down(-40, 0, glaze.Light, glaze.Base);
        using var fill = Brush.Fill(shader);
        canvas.DrawPath(path, fill);
    }
}
