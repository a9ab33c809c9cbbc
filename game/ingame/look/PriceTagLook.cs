using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A small tile with an arrow to what it prices.</summary>
/// <param name="ArrowAt">Distance of the arrow's tip from the left edge.</param>
/// <param name="Up">What it prices lies above.</param>
public sealed record PriceTagLook(Glaze Glaze, float ArrowAt, bool Up) : Look
{
    const float Half = 14,
        Length = 18;

    public override float Reach => 32;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Shadow(area, Radius.Field, new Shadow(6, 6, .4f));
        float x = area.Left + ArrowAt,
            edge = Up ? area.Top + 3 : area.Bottom - 3,
            tip = Up ? edge - Length : edge + Length;
        using (var arrow = Brush.Fill(Up ? Glaze.Light : Glaze.Edge))
            canvas.Shape(arrow, path => path.AddPoly([new(x - Half, edge), new(x, tip), new(x + Half, edge)], true));
        canvas.Tile(area, Glaze, Radius.Field, Edge.Small, shadow: false, gloss: false);
    }
}
