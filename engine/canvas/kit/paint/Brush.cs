using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Paints, gradients and shapes for pictures made by code. The caller disposes what it gets.</summary>
public static class Brush
{
    public static SKPaint Fill(SKColor color) => new() { IsAntialias = true, Color = color };

    /// <summary>Dithered, since few shades on a large area would show as rings.</summary>
    public static SKPaint Fill(SKShader shader) =>
        new()
        {
            IsAntialias = true,
            IsDither = true,
            Shader = shader,
        };

    public static SKPaint Stroke(SKColor color, float width) =>
        new()
        {
            IsAntialias = true,
            Color = color,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = width,
            StrokeJoin = SKStrokeJoin.Round,
            StrokeCap = SKStrokeCap.Round,
        };

    /// <summary>From one height to another; without stops the colours stand at equal distances.</summary>
    public static SKShader Down(float top, float bottom, SKColor[] colors, float[]? stops = null) =>
        SKShader.CreateLinearGradient(new(0, top), new(0, bottom), colors, stops, SKShaderTileMode.Clamp);

    public static SKShader Down(float top, float bottom, SKColor first, SKColor last) => Down(top, bottom, [first, last]);

    public static SKShader Across(float left, float right, params SKColor[] colors) =>
        SKShader.CreateLinearGradient(new(left, 0), new(right, 0), colors, null, SKShaderTileMode.Clamp);

    public static SKShader Round(float x, float y, float radius, SKColor[] colors, float[]? stops = null) =>
        SKShader.CreateRadialGradient(new(x, y), radius, colors, stops, SKShaderTileMode.Clamp);

    public static SKPath Shape(Action<SKPathBuilder> draw)
    {
        using var builder = new SKPathBuilder();
        draw(builder);
        return builder.Detach();
    }
}
