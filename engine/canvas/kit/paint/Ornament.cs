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
    public static Ornament Tiles { get; } = new(static canvas =>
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

    internal SKShader Shader(float scale, float x, float y) =>
        SKShader.CreatePicture(
            _picture.Value, SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, SKFilterMode.Linear,
            SKMatrix.CreateScale(scale, scale).PostConcat(SKMatrix.CreateTranslation(x, y)), new SKRect(0, 0, Size, Size));
}
