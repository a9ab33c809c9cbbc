using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Rays of light that fade outwards from the middle.</summary>
sealed record RaysLook(SKColor Color) : Look
{
    const int Count = 14;

    /// <summary>Half the width of a ray, in shares of the way to the next.</summary>
    const float Half = .24f;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        var middle = new SKPoint(area.MidX, area.MidY);
        float radius = area.Width / 2;
        using var light = Brush.Fill(Brush.Round(middle.X, middle.Y, radius, [Color, Color, Color.WithAlpha(0)], [0, .35f, 1]));
        canvas.Shape(light, path =>
        {
            for (int i = 0; i < Count; i++)
                path.AddPoly([middle, At(i - Half), At(i + Half)], true);
        });

        SKPoint At(float ray)
        {
            var (sin, cos) = MathF.SinCos(ray * MathF.Tau / Count);
            return middle + new SKPoint(cos * radius, sin * radius);
        }
    }
}
