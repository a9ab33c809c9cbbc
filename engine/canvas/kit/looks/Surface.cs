using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Shows a <see cref="Look"/> in its rectangle, its edges on whole pixels.</summary>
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

    /// <summary>From 0 to 1. Changing it costs no painting.</summary>
    public float Opacity
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (ActiveAndEnabled)
                World.Drawing.Changed();
        }
    } = 1;

    /// <summary>Takes another look while the old one fades away over it.</summary>
    public void ChangeTo(Look? look)
    {
        if (Equals(look, Look))
            return;
        if (ActiveAndEnabled && Look is { } old)
        {
            var ghost = Object.Add<Surface>();
            (ghost.Look, ghost.TakesHits, ghost.Opacity) = (old, false, Opacity);
            World.Tweens.To(Opacity, 0, Pace.Change, share => ghost.Opacity = share, ghost).Then(ghost.Destroy);
        }
        Look = look;
    }

    public override bool CanWait
    {
        get => field || Look is { CanWait: true };
        set;
    }

    public override SKRect Bounds => base.Bounds.Grown(Look?.Reach ?? 0);

    protected internal override float Fade => Opacity * base.Fade;

    protected internal override object? Likeness => Look is { Shared: true } look ? (look, Rect.Picture) : null;

    public override void Paint(SKCanvas canvas, float opacity) => Look?.Draw(canvas, canvas.OnPixels(Rect.Picture));
}
