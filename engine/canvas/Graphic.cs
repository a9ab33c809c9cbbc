using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Something drawn in its rectangle on a canvas: image, text, the look of a button.</summary>
public abstract class Graphic : Renderer, IHitTarget
{
    SKColor _color = SKColors.White,
        _tint = SKColors.White;

    /// <summary>Tints the picture and sets its opacity.</summary>
    public SKColor Color
    {
        get => _color;
        set => Set(ref _color, value);
    }

    /// <summary>What a control's state does to the colour.</summary>
    internal SKColor Tint
    {
        get => _tint;
        set => Set(ref _tint, value);
    }

    void Set(ref SKColor field, SKColor value)
    {
        if (field == value)
            return;
        bool fades = field.WithAlpha(0) == value.WithAlpha(0);
        field = value;
        if (!fades)
            Repaint();
        else if (ActiveAndEnabled)
            World.Drawing.Changed();
    }

    /// <summary>The colour to paint with. Its opacity is left to <see cref="Fade"/>.</summary>
    protected SKColor Hue => Tinted.WithAlpha(255);

    protected internal override float Fade => Tinted.Alpha / 255f;

    /// <summary><see cref="Color"/>, shaded by the state of the control that wears this picture.</summary>
    protected SKColor Tinted =>
        _tint == SKColors.White
            ? _color
            : new SKColor(
                Part(_color.Red, _tint.Red),
                Part(_color.Green, _tint.Green),
                Part(_color.Blue, _tint.Blue),
                Part(_color.Alpha, _tint.Alpha)
            );

    static byte Part(byte a, byte b) => (byte)((a * b + 127) / 255);

    /// <summary>Whether pointers notice it. Pictures that only adorn should let them through.</summary>
    public bool TakesHits { get; set; } = true;

    public Canvas? Canvas => Object.GetInParents<Canvas>();

    public override string Layer => Canvas?.Layer ?? Drawing.DefaultLayer;

    public override int Order => Canvas?.Order ?? 0;

    public override SKRect Bounds => Rect.Picture;

    public virtual bool Contains(Vector2 world) => Rect.Contains(world);

    protected override void OnEnable()
    {
        base.OnEnable();
        Rect.SizeChanged += Repaint;
    }

    protected override void OnDisable()
    {
        Rect.SizeChanged -= Repaint;
        base.OnDisable();
    }
}
