using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Something drawn in its rectangle on a canvas: image, text, the look of a button.</summary>
public abstract class Graphic : Renderer
{
    SKColor _color = SKColors.White;

    /// <summary>Tints the picture and sets its opacity.</summary>
    public SKColor Color
    {
        get => _color;
        set
        {
            if (_color == value)
                return;
            _color = value;
            Repaint();
        }
    }

    /// <summary>Whether pointers notice it. Pictures that only adorn should let them through.</summary>
    public bool TakesHits { get; set; } = true;

    public Canvas? Canvas => Object.GetInParents<Canvas>();

    public override string Layer => Canvas?.Layer ?? Drawing.DefaultLayer;

    public override int Order => Canvas?.Order ?? 0;

    public override SKRect Bounds => Rect.Picture;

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
