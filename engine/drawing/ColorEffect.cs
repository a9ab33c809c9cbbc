using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// Recolours a picture as it is drawn. The steps follow each other as they stand here; colours are shares from 0 to 1, red first.
/// Equal effects count as one, so pictures that wear the same can be kept together.
/// </summary>
public sealed record ColorEffect
{
    /// <summary>How much of the colours turns to grey: 0 leaves them, 1 takes all.</summary>
    public float Grey { get; init; }

    public Vector4 Multiply { get; init; } = Vector4.One;

    /// <summary>Added after multiplying; negative darkens.</summary>
    public Vector4 Add { get; init; }

    /// <summary>Laid over the picture's own shape; its opacity tells how much of the picture it hides.</summary>
    public SKColor Overlay { get; init; }

    /// <summary>A picture of the same shape that is opaque where <see cref="MaskColor"/> tints: cloth and roofs in their owner's colour.</summary>
    public Sprite? Mask { get; init; }

    public SKColor MaskColor { get; init; } = SKColors.White;

    public static ColorEffect Tint(SKColor color) => new() { Multiply = Shares(color) };

    internal static Vector4 Shares(SKColor color) => new Vector4(color.Red, color.Green, color.Blue, color.Alpha) / 255;

    /// <summary>Everything but the mask; null when that changes nothing.</summary>
    internal SKColorFilter? Filter()
    {
        if (Grey == 0 && Multiply == Vector4.One && Add == Vector4.Zero && Overlay.Alpha == 0)
            return null;
        var over = Shares(Overlay);
        float keep = 1 - over.W;
        Span<float> m = stackalloc float[20];
        ReadOnlySpan<float> light = [.2126f, .7152f, .0722f];
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
                m[row * 5 + column] = keep * Multiply[row] * (Grey * light[column] + (row == column ? 1 - Grey : 0));
            m[row * 5 + 4] = keep * Add[row] + over.W * over[row];
        }
        m[18] = Multiply.W;
        m[19] = Add.W;
        return SKColorFilter.CreateColorMatrix(m);
    }
}
