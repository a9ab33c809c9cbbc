/*
 * Holds a sprite with its tint, effect and flip, and paints them through Sprite.Draw. A changed
 * look calls Repaint, while opacity travels apart in Fade. Likeness sums up what Paint uses, so a
 * new setting that alters the picture belongs in both.
 */
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Shows a sprite in the world.</summary>
public sealed class SpriteRenderer : Renderer
{
    Sprite? _sprite;
    SKColor _color = SKColors.White;
    ColorEffect? _effect;
    bool _flipX;

    public Sprite? Sprite
    {
        get => _sprite;
        set => Set(ref _sprite, value);
    }

    /// <summary>Multiplies the picture's colours; its opacity fades the whole.</summary>
    public SKColor Color
    {
        get => _color;
        set
        {
            if (_color == value)
                return;
            // Only alpha differs: from 255 to 128, Fade drops from 1 to about 0.5 and the painted
            // colours stay valid.
            bool faded = _color.WithAlpha(0) == value.WithAlpha(0);
            _color = value;
            if (!faded)
                Repaint();
            else if (ActiveAndEnabled)
                World.Drawing.Changed();
        }
    }

    public ColorEffect? Effect
    {
        get => _effect;
        set => Set(ref _effect, value);
    }

    public bool FlipX
    {
        get => _flipX;
        set => Set(ref _flipX, value);
    }

    public override SKRect Bounds => _sprite?.Bounds ?? SKRect.Empty;

    protected internal override float Fade => _color.Alpha / 255f;

    protected internal override bool Fine => _sprite is { Fine: true };

    /// <summary>
    /// Records compare by value, so renderers that differ only in opacity give equal keys.
    /// </summary>
    protected internal override object? Likeness => _sprite == null ? null : new Picture(_sprite, _effect, _color.WithAlpha(255), _flipX);

    sealed record Picture(Sprite Sprite, ColorEffect? Effect, SKColor Color, bool FlipX);

    public override void Paint(SKCanvas canvas, float opacity)
    {
        if (_sprite == null)
            return;
        // Mirrors about the pivot, at x 0; Sprite.Draw detects a mirrored matrix and then prefers
        // the sprite's mirrored artwork.
        if (_flipX)
            canvas.Scale(-1, 1);
        var color = _color.WithAlpha(255);
        // White would multiply by one, so the effect passes unchanged, even null; otherwise a copy
        // takes the tint, sparing an effect that others share.
        var effect =
            color == SKColors.White ? _effect
            : _effect == null ? ColorEffect.Tint(color)
            : _effect with { Multiply = _effect.Multiply * ColorEffect.Shares(color) };
        _sprite.Draw(canvas, _sprite.Bounds, effect, opacity);
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Repaint();
    }
}
