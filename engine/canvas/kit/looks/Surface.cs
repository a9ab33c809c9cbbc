using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Shows a <see cref="Look"/> in its rectangle.</summary>
public class Surface : Graphic
{
    /// <summary>What it looks like; null shows nothing.</summary>
    public Look? Look
    {
        get;
        set
        {
            if (Equals(field, value))
                return;
            field = value;
            Repaint();
        }
    }

    public override SKRect Bounds => base.Bounds.Grown(Look?.Reach ?? 0);

    public override void Paint(SKCanvas canvas, float opacity)
    {
        if (Look is { } look)
            BakedLooks.Of(World).Draw(canvas, look, base.Bounds, opacity * Tinted.Alpha / 255, Canvas?.PixelsPerUnit ?? World.Camera.PixelsPerUnit);
    }
}
