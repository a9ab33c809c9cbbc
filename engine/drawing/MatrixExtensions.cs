/*
 * Carries the engine's 2D transforms over to Skia, as matrices and as bounding rectangles.
 */
using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

static class MatrixExtensions
{
    /// <summary>
    /// Numerics keeps translation in its third row, Skia in its third column, hence the transposed
    /// order.
    /// </summary>
    public static SKMatrix ToSkia(this in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);

    /// <summary>The smallest upright rectangle around a rectangle seen through the matrix.</summary>
    public static SKRect Around(this in Matrix3x2 m, SKRect r)
    {
        float x = m.M11 * r.MidX + m.M21 * r.MidY + m.M31,
            y = m.M12 * r.MidX + m.M22 * r.MidY + m.M32;
        // Half extents; absolute values stop mirrored or turned axes cancelling: 4×2 turned by 90°
        // gives dx 1, dy 2.
        float dx = (MathF.Abs(m.M11) * r.Width + MathF.Abs(m.M21) * r.Height) / 2,
            dy = (MathF.Abs(m.M12) * r.Width + MathF.Abs(m.M22) * r.Height) / 2;
        return new SKRect(x - dx, y - dy, x + dx, y + dy);
    }
}
