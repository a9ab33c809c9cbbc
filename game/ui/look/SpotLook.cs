using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Shades a whole screen but for one control, which gets a ring.</summary>
/// <param name="Lit">What stays in the light, within the shaded area.</param>
public sealed record SpotLook(SKRect Lit, float Radius = Radius.Button) : Look
{
    public override void Draw(SKCanvas canvas, SKRect area)
    {
        var lit = Lit;
        lit.Offset(area.Left, area.Top);
        canvas.Save();
        using (var hole = new SKRoundRect(lit.Grown(FocusRing.Distance), Radius + FocusRing.Distance))
            canvas.ClipRoundRect(hole, SKClipOperation.Difference, antialias: true);
        using (var shade = Brush.Fill(Ink.Dark.Faint(.54f)))
            canvas.DrawRect(area, shade);
        canvas.FocusGlow(lit, Radius);
        canvas.Restore();
        canvas.FocusRing(lit, Radius);
    }
}
