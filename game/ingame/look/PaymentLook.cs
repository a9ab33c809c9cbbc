/*
 * Draws the arrow in four layers, back to front: a blurred shadow 12 lower, a paper edge lowered
 * by Edge.Button, a white arrow, and a shaded face inset by 4 that leaves a white rim. All come
 * from the same seven-point outline in Arrow, so they fit.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A paper arrow to the right that carries a sum from one player to the other.</summary>
public sealed record PaymentLook : Look
{
    /// <summary>How much of its width the arrow's head takes.</summary>
    public const float Head = 84;

    /// <summary>
    /// How far the shaft lies inside the area's top and bottom, which lets the head jut out.
    /// </summary>
    const float Wing = 26;

    public override float Reach => 50;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        Arrow(canvas, area, 0, Ink.Dark.Faint(.35f), blur: 9, down: 12);
        Arrow(canvas, area, 0, Paper.Edge, down: Edge.Button);
        Arrow(canvas, area, 0, SKColors.White);
        using var face = Brush.Down(area.Top, area.Bottom, Paper.White, Paper.Warm);
        Arrow(canvas, area, 4, SKColors.White, shader: face);
    }

    static void Arrow(SKCanvas canvas, SKRect area, float inset, SKColor color, float blur = 0, float down = 0, SKShader? shader = null)
    {
        using var paint = Brush.Fill(color);
        paint.Shader = shader;
        // The rounding shrinks with the inset, from 18 to 14 for the face.
        paint.PathEffect = SKPathEffect.CreateCorner(18 - inset);
        if (blur > 0)
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        // With an inset of 4 the tip draws back 5.6 and the neck moves right by 1.6.
        float top = area.Top + Wing + inset,
            bottom = area.Bottom - Wing - inset,
            neck = area.Right - Head + inset * .4f,
            tip = area.Right - inset * 1.4f;
        canvas.Save();
        canvas.Translate(0, down);
        canvas.Shape(paint, path =>
            path.AddPoly(
                [
                    new(area.Left + inset, top),
                    new(neck, top),
                    new(neck, area.Top + inset * 2.2f),
                    new(tip, area.MidY),
                    new(neck, area.Bottom - inset * 2.2f),
                    new(neck, bottom),
                    new(area.Left + inset, bottom),
                ],
                true
            )
        );
        canvas.Restore();
    }
}
