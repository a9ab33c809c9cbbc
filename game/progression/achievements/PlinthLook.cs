using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A round plinth to be proud on. Things stand in the upper half of its rectangle.</summary>
public sealed record PlinthLook(Glaze Glaze) : Look
{
    public override float Reach => 20;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        canvas.Translate(area.MidX, area.Top + area.Height * .42f);
        canvas.Scale(area.Width / 100);
        canvas.Drum(new SKPoint(0, 6), 33, 10, Glaze.Edge, Glaze.Base);
        canvas.Drum(new SKPoint(0, -3), 27, 8, Glaze.Base, Glaze.Light);
        canvas.Restore();
    }
}
