using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Lets the colour of a text pass into another one, from its left to its right.</summary>
public sealed class TextGradient : Component
{
    /// <summary>Straight pieces that the curve is drawn with.</summary>
    const int Steps = 16;

    public SKColor LeftColor { get; set; } = SKColors.White.WithAlpha(0);

    public SKColor RightColor { get; set; } = SKColors.White;

    /// <summary>How much of the left colour there is at a share of the way.</summary>
    public Func<float, float> CurveHorizontal { get; set; } = static share => 1 - share;

    protected override void OnEnable() => Get<Text>()?.Gradient = Paint;

    protected override void OnDisable() => Get<Text>()?.Gradient = null;

    SKShader Paint(SKRect area)
    {
        var colors = new SKColor[Steps + 1];
        for (int i = 0; i <= Steps; i++)
            colors[i] = At(Math.Clamp(CurveHorizontal(i / (float)Steps), 0, 1));
        return SKShader.CreateLinearGradient(new SKPoint(area.Left, 0), new SKPoint(area.Right, 0), colors, SKShaderTileMode.Clamp);
    }

    SKColor At(float left)
    {
        var own = Get<Text>()!.Color;
        byte Part(byte a, byte b, byte color) => (byte)MathF.Round((b + (a - b) * left) * color / 255);
        return new SKColor(
            Part(LeftColor.Red, RightColor.Red, own.Red),
            Part(LeftColor.Green, RightColor.Green, own.Green),
            Part(LeftColor.Blue, RightColor.Blue, own.Blue),
            Part(LeftColor.Alpha, RightColor.Alpha, 255)
        );
    }
}
