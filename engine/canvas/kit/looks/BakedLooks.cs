using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// The pictures of looks, each drawn once for a size in pixels and then only copied: blurred shadows cost a hundred times more than
/// the copy. What isn't used any more makes room.
/// </summary>
sealed class BakedLooks : IDisposable
{
    const long MostBytes = 128L << 20;

    readonly record struct Key(Look Look, int Width, int Height, float Scale);

    readonly Recent<Key, SKImage> _images = new(MostBytes, static image => image.Width * (long)image.Height * 4, static image => image.Dispose());
    readonly SKPaint _paint = new();

    public static BakedLooks Of(World world) => world.Item(static _ => new BakedLooks());

    /// <summary>Draws a look into an area. At rest its edges stand on whole pixels, so that it is sharp and copied fast.</summary>
    public void Draw(SKCanvas canvas, Look look, SKRect area, float opacity, float restScale)
    {
        if (opacity <= 0 || area.Width <= 0 || area.Height <= 0)
            return;
        _paint.Color = SKColors.White.WithAlpha((byte)(Math.Min(opacity, 1) * 255 + .5f));
        if (!look.Bakes)
        {
            if (opacity < 1)
                canvas.SaveLayer(_paint);
            look.Draw(canvas, area);
            if (opacity < 1)
                canvas.Restore();
            return;
        }
        var matrix = canvas.TotalMatrix;
        bool straight = matrix is { SkewX: 0, SkewY: 0, ScaleX: > 0 } && MathF.Abs(matrix.ScaleX - matrix.ScaleY) < .0001f;
        if (straight && MathF.Abs(matrix.ScaleX - restScale) < .0001f)
        {
            var pixels = matrix.MapRect(area);
            int left = (int)MathF.Round(pixels.Left), top = (int)MathF.Round(pixels.Top);
            int width = Math.Max(1, (int)MathF.Round(pixels.Right) - left), height = Math.Max(1, (int)MathF.Round(pixels.Bottom) - top);
            int reach = (int)MathF.Ceiling(look.Reach * restScale);
            canvas.Save();
            canvas.ResetMatrix();
            canvas.DrawImage(Bake(look, width, height, restScale), left - reach, top - reach, SKSamplingOptions.Default, _paint);
            canvas.Restore();
            return;
        }
        // In motion or turned: the picture for the nearest size that has enough pixels, stretched.
        float shown = Math.Max(matrix.MapVector(1, 0).Length, matrix.MapVector(0, 1).Length), scale = restScale;
        while (shown > scale * 1.2f && scale < restScale * 8)
            scale *= 1.5f;
        while (shown < scale * .4f && shown > 0)
            scale /= 2;
        var image = Bake(look, Math.Max(1, (int)MathF.Round(area.Width * scale)), Math.Max(1, (int)MathF.Round(area.Height * scale)), scale);
        canvas.DrawImage(image, area.Grown(MathF.Ceiling(look.Reach * scale) / scale), new SKSamplingOptions(SKFilterMode.Linear), _paint);
    }

    SKImage Bake(Look look, int width, int height, float scale) =>
        _images.Get(new Key(look, width, height, scale), 0, static (key, _) =>
        {
            int reach = (int)MathF.Ceiling(key.Look.Reach * key.Scale);
            using var surface = SKSurface.Create(new SKImageInfo(key.Width + reach * 2, key.Height + reach * 2));
            surface.Canvas.Translate(reach, reach);
            surface.Canvas.Scale(key.Scale);
            key.Look.Draw(surface.Canvas, new SKRect(0, 0, key.Width / key.Scale, key.Height / key.Scale));
            return surface.Snapshot();
        });

    public void Dispose() => _images.Clear();
}
