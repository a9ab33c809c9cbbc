using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Shows a sprite in its rectangle. Without one it shows nothing.</summary>
public class Image : Graphic, IMeasured
{
    public Sprite? Sprite
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Shown in place of <see cref="Sprite"/> while it is set.</summary>
    public Sprite? OverrideSprite
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>What the state of a control puts in place of <see cref="Sprite"/>.</summary>
    internal Sprite? StateSprite
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The picture that shows now.</summary>
    public Sprite? Shown => OverrideSprite ?? StateSprite ?? Sprite;

    /// <summary>Fits the picture into the rectangle instead of stretching it.</summary>
    public bool KeepsAspect
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Edges of the sprite that keep their size while the middle stretches, in the sprite's units.</summary>
    public Padding Slices
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>How much of the picture shows, from 0 to 1, beginning on the left.</summary>
    public float FillAmount
    {
        get;
        set => Set(ref field, Math.Clamp(float.IsFinite(value) ? value : field, 0, 1));
    } = 1;

    public ColorEffect? Effect
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>A line round the picture's own shape.</summary>
    public TextOutline? Outline
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Makes the rectangle as large as the picture.</summary>
    public void SetNativeSize()
    {
        if (Shown is { } sprite)
            Rect.Size = sprite.Size;
    }

    public Extent? Measure(Axis axis) => Shown is { } sprite ? new Extent(0, sprite.Size[(int)axis]) : null;

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        var size = Shown?.Size;
        field = value;
        Repaint();
        if (ActiveAndEnabled && Shown?.Size != size)
            World.Layout.Mark(Rect);
    }

    public override SKRect Bounds
    {
        get
        {
            var area = Rect.Picture;
            if (Outline is { } line)
                area.Inflate(line.Width, line.Width + line.Down);
            return area;
        }
    }

    /// <summary>Coins and signs stand in many places at once.</summary>
    protected internal override object? Likeness =>
        Shown is { } sprite && FillAmount == 1 && Outline == null
            ? (sprite, Rect.Size, Rect.Pivot, Hue, KeepsAspect, Slices, Effect)
            : null;

    public override void Paint(SKCanvas canvas, float opacity)
    {
        if (Shown is not { } sprite || FillAmount <= 0)
            return;
        var area = Area(sprite.Size);
        if (Outline is { } line)
            DrawOutline(canvas, sprite, area, line, opacity);
        if (FillAmount < 1)
            canvas.ClipRect(SKRect.Create(area.Left, area.Top, area.Width * FillAmount, area.Height));
        var color = Hue;
        var effect =
            color == SKColors.White ? Effect
            : Effect is { } own ? own with { Multiply = own.Multiply * new Vector4(color.Red, color.Green, color.Blue, 255) / 255 }
            : ColorEffect.Tint(color);
        Draw(canvas, sprite, area, effect, opacity);
    }

    void Draw(SKCanvas canvas, Sprite sprite, SKRect area, ColorEffect? effect, float opacity)
    {
        if (Slices == default)
            sprite.Draw(canvas, area, effect, opacity);
        else
            SlicedPicture.Draw(canvas, sprite, area, Slices, effect, opacity);
    }

    /// <summary>Copies of the shape in one colour, moved all round.</summary>
    void DrawOutline(SKCanvas canvas, Sprite sprite, SKRect area, TextOutline line, float opacity)
    {
        const int Copies = 16;
        using var together = new SKPaint();
        together.Color = SKColors.White.WithAlpha((byte)(Math.Clamp(opacity * line.Color.Alpha / 255, 0, 1) * 255));
        canvas.SaveLayer(together);
        var shape = new ColorEffect { Overlay = line.Color.WithAlpha(255) };
        for (int i = 0; i < Copies; i++)
        {
            var (y, x) = MathF.SinCos(i * MathF.Tau / Copies);
            var copy = area;
            copy.Offset(x * line.Width, y * line.Width + (y > 0 ? line.Down : 0));
            Draw(canvas, sprite, copy, shape, 1);
        }
        canvas.Restore();
    }

    SKRect Area(Vector2 size)
    {
        var all = Rect.Picture;
        if (!KeepsAspect || size.X <= 0 || size.Y <= 0)
            return all;
        float scale = Math.Min(all.Width / size.X, all.Height / size.Y);
        return SKRect.Create(all.MidX - size.X * scale / 2, all.MidY - size.Y * scale / 2, size.X * scale, size.Y * scale);
    }
}
