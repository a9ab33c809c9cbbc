using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Flags on a line between two poles, behind the houses.</summary>
static class Bunting
{
    const int Flags = 7;

    /// <param name="time">From 0 to 1: a breath of wind that comes and goes.</param>
    public static void Draw(SKCanvas canvas, bool mirrored, float time)
    {
        var f = CellShape.Frame(CellShape.Width, mirrored);
        SKPoint near = f.P(7, 60, 46),
            far = f.P(7, CellShape.Depth - 8, 46);
        using (var pole = Brush.Stroke(SKColors.White, 3))
        {
            canvas.DrawLine(f.P(7, 60), near, pole);
            canvas.DrawLine(f.P(7, CellShape.Depth - 8), far, pole);
        }
        float wind = MathF.Sin(time * MathF.PI);
        for (int i = 0; i < Flags; i++)
        {
            float share = (i + .5f) / Flags,
                sag = 40 * share * (1 - share);
            float x = near.X + (far.X - near.X) * share,
                y = near.Y + (far.Y - near.Y) * share + sag;
            float blown = wind * 5 * MathF.Sin(time * 19 + i * 1.3f),
                slope = (far.X > near.X ? -3 : 3);
            using var cloth = Brush.Fill(SuitLook.Of(CellSuit.Suit1 + 10 * i).Deep);
            canvas.Shape(cloth, path =>
                path.AddPoly(
                    [
                        new(x - 6, y - (far.X > near.X ? slope : -slope)),
                        new(x + 6, y + (far.X > near.X ? slope : -slope)),
                        new(x + blown, y + 15),
                    ],
                    true
                )
            );
        }
    }
}
