using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// A painted pattern that repeats every 64 units, white on nothing. It lies faintly on glazes and ties the look together; never more
/// than a quarter visible.
/// </summary>
public sealed class Ornament
{
    public const float Size = 64;

    readonly Lazy<SKPicture> _picture;

    public Ornament(Action<SKCanvas> draw) =>
        _picture = new Lazy<SKPicture>(() =>
        {
            using var recorder = new SKPictureRecorder();
            draw(recorder.BeginRecording(new SKRect(0, 0, Size, Size)));
            return recorder.EndRecording();
        });

    /// <summary>The tiles of the republic: four leaves, rings and dots.</summary>
    public static Ornament Tiles { get; } =
        new(static canvas =>
        {
            using var line = Brush.Stroke(SKColors.White, 2.4f);
            using var fill = Brush.Fill(SKColors.White);
            for (int quarter = 0; quarter < 4; quarter++)
            {
                canvas.Save();
                canvas.Translate(32, 32);
                canvas.RotateDegrees(90 * quarter);
                canvas.Shape(fill, path =>
                {
                    path.MoveTo(0, -5);
                    path.CubicTo(9, -10, 8, -20, 0, -25);
                    path.CubicTo(-8, -20, -9, -10, 0, -5);
                });
                canvas.DrawCircle(-32, -32, 13, line);
                canvas.DrawCircle(-32, -32, 5, fill);
                canvas.Shape(line, path =>
                {
                    path.MoveTo(-32, -13);
                    path.QuadTo(-13, -13, -13, -32);
                });
                canvas.DrawCircle(-14.5f, -14.5f, 2.6f, fill);
                canvas.Restore();
            }
            canvas.DrawCircle(32, 32, 3.4f, fill);
        });

    /// <summary>
    /// Lays the pattern over a box. It is painted once in the pixels of the canvas and then only repeated, a hundred times faster than
    /// drawing it all over.
    /// </summary>
    internal void Fill(SKCanvas canvas, SKRect area, float radius, float scale, SKColor color, bool tilted)
    {
        var matrix = canvas.TotalMatrix;
        bool straight = matrix is { SkewX: 0, SkewY: 0, ScaleX: > 0, ScaleY: > 0 };
        float pixels = straight ? matrix.ScaleX : Math.Max(matrix.MapVector(1, 0).Length, matrix.MapVector(0, 1).Length);
        if (!(pixels > 0) || !float.IsFinite(pixels))
            return;
        using var tile = Paint(pixels * scale, color, tilted);
        canvas.Save();
        var corner = new SKPoint(area.Left, area.Top);
        float unit = 1 / pixels;
        if (straight)
        {
            // In the canvas's own pixels nothing has to be sampled.
            area = matrix.MapRect(area);
            corner = new SKPoint(MathF.Round(area.Left), MathF.Round(area.Top));
            (radius, unit) = (radius * pixels, 1);
            canvas.SetMatrix(SKMatrix.Identity);
        }
        using var shader = tile.ToShader(
            SKShaderTileMode.Repeat,
            SKShaderTileMode.Repeat,
            new SKSamplingOptions(straight ? SKFilterMode.Nearest : SKFilterMode.Linear),
            SKMatrix.CreateScaleTranslation(unit, unit, corner.X, corner.Y)
        );
        using var paint = Brush.Fill(shader);
        canvas.DrawRoundRect(area, radius, radius, paint);
        canvas.Restore();
    }

    /// <summary>One tile that repeats. Turned by a fifth to one, the pattern repeats after the root of 26 of its squares.</summary>
    SKImage Paint(float scale, SKColor color, bool tilted)
    {
        float period = tilted ? Size * MathF.Sqrt(26) : Size;
        int pixels = Math.Clamp((int)MathF.Round(period * scale), 1, 2048);
        using var surface = SKSurface.Create(new SKImageInfo(pixels, pixels));
        surface.Canvas.Scale(pixels / period);
        if (tilted)
        {
            using var all = SKShader.CreatePicture(
                _picture.Value,
                SKShaderTileMode.Repeat,
                SKShaderTileMode.Repeat,
                SKFilterMode.Linear,
                SKMatrix.CreateRotation(-MathF.Atan(1 / 5f)),
                new SKRect(0, 0, Size, Size)
            );
            using var paint = Brush.Fill(all);
            surface.Canvas.DrawPaint(paint);
        }
        else
            surface.Canvas.DrawPicture(_picture.Value);
        surface.Canvas.DrawColor(color, SKBlendMode.SrcIn);
        return surface.Snapshot();
    }
}
