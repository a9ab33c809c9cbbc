using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Lighter, darker and fainter colours out of the look's own, so that no picture needs others.</summary>
public static class Shades
{
    static readonly SKColor Deep = new(0x1A, 0x16, 0x4A);

    /// <summary>Some of another colour in this one. Mixed as light, so that mixes stay clean instead of turning grey.</summary>
    public static SKColor Mix(this SKColor a, SKColor b, float share)
    {
        static float Light(byte value) => value / 255f * (value / 255f);
        static byte Value(float light) => (byte)Math.Clamp(MathF.Sqrt(light) * 255 + .5f, 0, 255);
        return new SKColor(
            Value(Light(a.Red) * (1 - share) + Light(b.Red) * share),
            Value(Light(a.Green) * (1 - share) + Light(b.Green) * share),
            Value(Light(a.Blue) * (1 - share) + Light(b.Blue) * share),
            (byte)(a.Alpha * (1 - share) + b.Alpha * share)
        );
    }

    public static SKColor Lit(this SKColor color, float share) => color.Mix(SKColors.White.WithAlpha(color.Alpha), share);

    /// <summary>Darker towards a deep blue, never towards black.</summary>
    public static SKColor Dim(this SKColor color, float share) => color.Mix(Deep.WithAlpha(color.Alpha), share);

    /// <summary>The colour with an opacity from 0 to 1.</summary>
    public static SKColor Faint(this SKColor color, float opacity) => color.WithAlpha((byte)Math.Clamp(opacity * 255 + .5f, 0, 255));
}
