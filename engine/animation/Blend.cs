/*
 * Picks one mixing function per value type when Blend<T> is first used, so that a channel pays for
 * one delegate call per value and no type test.
 */
using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Finds the value between two others. Kinds that have nothing in between keep the first until the second is due.</summary>
static class Blend<T>
{
    /// <summary>
    /// The detour over object lets a function of a fixed type be cast to one of T, which the
    /// compiler refuses directly. Whole numbers are mixed as doubles, since b - a could overflow an
    /// int.
    /// </summary>
    public static readonly Func<T, T, float, T> Mix =
        (Func<T, T, float, T>)
            (object)(
                typeof(T) == typeof(float) ? (Func<float, float, float, float>)((a, b, t) => a + (b - a) * t)
                : typeof(T) == typeof(int) ? (Func<int, int, float, int>)((a, b, t) => (int)Math.Round(a + ((double)b - a) * t))
                : typeof(T) == typeof(Vector2) ? (Func<Vector2, Vector2, float, Vector2>)((a, b, t) => a + (b - a) * t)
                : typeof(T) == typeof(Vector3) ? (Func<Vector3, Vector3, float, Vector3>)((a, b, t) => a + (b - a) * t)
                : typeof(T) == typeof(Vector4) ? (Func<Vector4, Vector4, float, Vector4>)((a, b, t) => a + (b - a) * t)
                : typeof(T) == typeof(SKColor) ? (Func<SKColor, SKColor, float, SKColor>)Colors
                : (Func<T, T, float, T>)((a, b, t) => t < 1 ? a : b)
            );

    static SKColor Colors(SKColor a, SKColor b, float t)
    {
        // An ease may overshoot: 200 to 250 at a share of 1.2 gives 260, held at 255.
        byte Part(byte from, byte to) => (byte)Math.Clamp(MathF.Round(from + (to - from) * t), 0, 255);
        return new SKColor(Part(a.Red, b.Red), Part(a.Green, b.Green), Part(a.Blue, b.Blue), Part(a.Alpha, b.Alpha));
    }
}
