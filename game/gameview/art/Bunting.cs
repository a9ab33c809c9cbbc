/*
 * Draws two poles between the cell's sides, then spreads seven triangles evenly between their
 * tops, each in a suit's colour. Only the flags' lower tips move with time; poles and upper edges
 * stay put.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Flags on a line between two poles, across the street before the houses.</summary>
static class Bunting
{
    const int Flags = 7;

    /// <param name="time">From 0 to 1: a breath of wind that comes and goes.</param>
    public static void Draw(SKCanvas canvas, bool mirrored, float time)
    {
        var f = CellShape.Frame(CellShape.Width, mirrored);
        const float Street = 54,
            Height = 44,
            Margin = 7;
        SKPoint near = f.P(Margin, Street, Height),
            far = f.P(CellShape.Width - Margin, Street, Height);
        using (var pole = Brush.Stroke(SKColors.White, 3))
        {
            canvas.DrawLine(f.P(Margin, Street), near, pole);
            canvas.DrawLine(f.P(CellShape.Width - Margin, Street), far, pole);
        }
        // Rises from 0 to 1 at half time and falls back to 0, so the flags hang straight at both
        // ends.
        float wind = MathF.Sin(time * MathF.PI);
        for (int i = 0; i < Flags; i++)
        {
            // The middle flag has share 3.5 / 7 = .5 and sags most, by 32 * .25 = 8.
            float share = (i + .5f) / Flags,
                sag = 32 * share * (1 - share);
            float x = near.X + (far.X - near.X) * share,
                y = near.Y + (far.Y - near.Y) * share + sag;
            float blown = wind * 5 * MathF.Sin(time * 19 + i * 1.3f),
                slope = 6 * (far.Y - near.Y) / (far.X - near.X);
            using var cloth = Brush.Fill(SuitLook.Of(CellSuit.Suit1 + 10 * i).Deep);
            canvas.Shape(cloth, path => path.AddPoly([new(x - 6, y - slope), new(x + 6, y + slope), new(x + blown, y + 15)], true));
        }
    }
}
