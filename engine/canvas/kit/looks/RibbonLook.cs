/*
 * Paints a ribbon from back to front: shadow, both ends, then the band that covers their inner
 * parts. End draws either side from one set of formulas, mirrored by the sign of way. Nothing is
 * kept between calls, so the result depends only on the glaze and the area.
 */
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>A ribbon for news and titles, with its ends folded behind it.</summary>
public sealed record RibbonLook(Glaze Glaze) : Look
{
    const float MostTail = 44;

    /// <summary>
    /// Must cover the longest tail, since a baked image is cut off beyond it.
    /// </summary>
    public override float Reach => MostTail + 24;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Shadow(area.Grown(-4), Radius.Tag, new Shadow(14, 9, .35f));
        End(canvas, area.Left, area, 1);
        End(canvas, area.Right, area, -1);
        canvas.Box(area, Radius.Tag, Glaze.Edge);
        // The face stops short of the bottom, leaving a strip of the edge colour.
        var face = area with { Bottom = area.Bottom - Edge.Small };
        canvas.Box(face, Radius.Tag, Brush.Down(face.Top, face.Bottom, [Glaze.Light, Glaze.Base, Glaze.Base.Dim(.05f)], [0, .62f, 1]));
        canvas.Pattern(face, Radius.Tag, Ornament.Tiles, .7f, .12f);
        canvas.Line(face.Grown(-7), Radius.Tag - 4, SKColors.White.Faint(.35f), 2);
    }

    /// <param name="way">1 for the left end, -1 for the right one.</param>
    void End(SKCanvas canvas, float x, SKRect area, int way)
    {
        // For a height of 100 the tail is 42 and the drop 15.12; from about 105 on, the tail stays
        // at 44.
        float tail = Math.Min(MostTail, area.Height * .42f),
            drop = tail * .36f,
            outer = x - way * tail,
            inner = x + way * tail / 2,
            top = area.Top + drop,
            bottom = area.Bottom + drop;
        using (var cloth = Brush.Fill(Glaze.Base.Dim(.14f)))
            canvas.Shape(cloth, path =>
                path.AddPoly(
                    [
                        new(inner, top),
                        new(outer, top),
                        new(outer + way * tail * .45f, (top + bottom) / 2),
                        new(outer, bottom),
                        new(inner, bottom),
                    ],
                    true
                )
            );
        // Starts 2 above the band's lower edge, so the band painted later overlaps it without a
        // gap.
        using var fold = Brush.Fill(Glaze.Edge.Dim(.25f));
        canvas.Shape(fold, path =>
            path.AddPoly([new(x + way * 4, area.Bottom - 2), new(inner, area.Bottom - 2), new(inner, bottom)], true)
        );
    }
}
