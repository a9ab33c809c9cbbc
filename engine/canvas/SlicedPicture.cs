/*
 * Paints the sprite whole up to nine times, once for each cell of a three by three grid, each time
 * clipped to its cell and scaled so that the matching part of the sprite falls there.
 */
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Stretches the middle of a sprite while its edges keep their size.</summary>
static class SlicedPicture
{
    public static void Draw(SKCanvas canvas, Sprite sprite, SKRect area, Padding edges, ColorEffect? effect, float opacity)
    {
        // In a rectangle smaller than its edges, they shrink together.
        float scale = Math.Min(
            1,
            Math.Min(area.Width / Math.Max(1, edges.Along(Axis.Horizontal)), area.Height / Math.Max(1, edges.Along(Axis.Vertical)))
        );
        ReadOnlySpan<float> fromX = [0, edges.Left, sprite.Size.X - edges.Right, sprite.Size.X];
        ReadOnlySpan<float> fromY = [0, edges.Top, sprite.Size.Y - edges.Bottom, sprite.Size.Y];
        ReadOnlySpan<float> toX = [area.Left, area.Left + edges.Left * scale, area.Right - edges.Right * scale, area.Right];
        ReadOnlySpan<float> toY = [area.Top, area.Top + edges.Top * scale, area.Bottom - edges.Bottom * scale, area.Bottom];
        for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++)
        {
            var to = new SKRect(toX[column], toY[row], toX[column + 1], toY[row + 1]);
            float width = fromX[column + 1] - fromX[column],
                height = fromY[row + 1] - fromY[row];
            // An edge of 0 makes its row or column empty; skipping it also keeps the divisions
            // below from dividing by 0.
            if (to.Width <= 0 || to.Height <= 0 || width <= 0 || height <= 0)
                continue;
            float x = to.Width / width,
                y = to.Height / height;
            // Clips only ever narrow, so without restoring after each cell the next would have
            // nothing left to draw in.
            canvas.Save();
            canvas.ClipRect(to);
            // With a sprite 100 wide, side edges of 25 and an area from 0 to 250, the middle
            // column has x = 4: drawn from -75 and 400 wide, its 25 to 75 lands on 25 to 225.
            sprite.Draw(
                canvas,
                SKRect.Create(to.Left - fromX[column] * x, to.Top - fromY[row] * y, sprite.Size.X * x, sprite.Size.Y * y),
                effect,
                opacity
            );
            canvas.Restore();
        }
    }
}
