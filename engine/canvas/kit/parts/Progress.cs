using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>How much of something is reached: a glazed bar in a dark hollow, with words in its middle on request.</summary>
public sealed class Progress : Graphic
{
    static readonly SKColor Ground = Ink.Text.Mix(Paper.Hollow, .25f);

    Tween? _moving;
    float _shown;
    Look _bar = new BarLook(Glaze.Leaf);
    Text? _caption;

    /// <summary>From 0 to 1. The bar follows in a moment.</summary>
    public float Value
    {
        get;
        set
        {
            value = float.IsFinite(value) ? Math.Clamp(value, 0, 1) : 0;
            if (field == value)
                return;
            field = value;
            _moving?.Kill();
            if (ActiveAndEnabled)
                _moving = World.Tweens.To(_shown, value, Pace.Change, Show, this);
            else
                Show(value);
        }
    }

    public Glaze Glaze
    {
        get;
        set
        {
            field = value;
            _bar = new BarLook(value);
            Repaint();
        }
    } = Glaze.Leaf;

    /// <summary>Words in the middle, made on first use.</summary>
    public Text Caption
    {
        get
        {
            if (_caption != null)
                return _caption;
            _caption = Kit.Text(Object, TextStyle.Tiny).Aligned(Alignment.Center).Fill(12, 0, 12, 0);
            _caption.Relief = new TextRelief(Ink.Dark.Faint(.7f), 1.5f);
            Rect.SizeChanged += FitCaption;
            FitCaption();
            return _caption;
        }
    }

    void FitCaption() => _caption!.Size = Math.Max(14, Rect.Height * .62f);

    /// <summary>Shows a value at once, as when a window opens.</summary>
    public void Jump(float value)
    {
        Value = value;
        _moving?.Kill();
        Show(Value);
    }

    void Show(float value)
    {
        _shown = value;
        Repaint();
    }

    public override void Paint(SKCanvas canvas, float opacity)
    {
        var area = canvas.OnPixels(Rect.Picture);
        canvas.Hollow(area, area.Height / 2, Ground);
        if (_shown <= 0)
            return;
        var bar = area.Grown(-3);
        bar.Right = bar.Left + Math.Max(bar.Height, bar.Width * _shown);
        _bar.Draw(canvas, bar);
    }
}
