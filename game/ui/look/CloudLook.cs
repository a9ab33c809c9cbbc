using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A cloud over the water with its shadow. Its rectangle is 408 by 202, or any size of that shape.</summary>
public sealed record CloudLook(float Opacity = 1) : Look
{
    public const float Width = 408,
        Height = 202;

    static readonly SKColor Shade = SKColor.Parse("#D3EEF6");

    /// <summary>Puffs from back to front: middle and radius.</summary>
    static readonly (float X, float Y, float Radius)[] Puffs =
    [
        (-60, -14, 78),
        (112, 4, 70),
        (28, -34, 92),
        (-130, 18, 58),
        (170, 30, 46),
        (-40, 24, 52),
        (70, 16, 60),
    ];

    /// <summary>Lays clouds round the edges of a screen, the same before every screen up to the menu.</summary>
    public static void Frame(SceneObject parent)
    {
        foreach (
            var (x, y, size, opacity) in new[]
            {
                (.12f, .2f, 1.1f, .75f),
                (.9f, .3f, .9f, .6f),
                (.06f, .93f, 1.7f, .95f),
                (.95f, .9f, 1.5f, .95f),
            }
        )
            Kit.Surface(parent, new CloudLook(opacity)).At(x, y, 0, 0, Width * size, Height * size).Rect.Pivot = new(.5f);
    }

    public override float Reach => 90;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / Width, area.Height / Height);
        canvas.Translate(190, 126);
        using (var shadow = Brush.Fill(Ink.Dark.Faint(Opacity * .16f)))
        {
            shadow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 18);
            canvas.DrawOval(40, 96, 190, 46, shadow);
        }
        using var together = new SKPaint();
        together.Color = SKColors.White.Faint(Opacity);
        canvas.SaveLayer(together);
        foreach (var (x, y, radius) in Puffs)
        {
            // Lit from above.
            using var paint = Brush.Fill(
                Brush.Round(x - radius * .25f, y - radius * .45f, radius * 1.5f, [SKColors.White, SKColors.White, Shade], [0, .55f, 1])
            );
            canvas.DrawCircle(x, y, radius, paint);
        }
        canvas.Restore();
        canvas.Restore();
    }
}
