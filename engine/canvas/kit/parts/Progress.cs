using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// How much of something is reached: a glazed bar in a dark hollow, on request with words, with marks where something waits, or in steps
/// of its own.
/// </summary>
public sealed class Progress : Graphic
{
    static readonly SKColor Ground = Ink.Text.Mix(Paper.Hollow, .25f);

    Tween? _moving;
    float _shown;
    Look _bar = new BarLook(Glaze.Leaf);
    Sprite? _tick;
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
            FitCaption();
        }
    } = Glaze.Leaf;

    /// <summary>Values that matter on the way, rising: each has a disc on the bar, which gets a tick when it is reached.</summary>
    public IReadOnlyList<float> Marks
    {
        get;
        set
        {
            field = value;
            _tick ??= ((Picture)Symbol.CheckBold).Load(World);
            Repaint();
            FitCaption();
        }
    } = [];

    /// <summary>Divides the bar into equal parts, for what is counted on one hand; 0 leaves it whole.</summary>
    public int Steps
    {
        get;
        set
        {
            field = value;
            Repaint();
        }
    }

    /// <summary>Words in the middle, or between two marks, made on first use.</summary>
    public Text Caption
    {
        get
        {
            if (_caption != null)
                return _caption;
            _caption = Kit.Text(Object, TextStyle.Tiny).Aligned(Alignment.Center);
            _caption.Relief = new TextRelief(Ink.Dark.Faint(.7f), 1.5f);
            Rect.SizeChanged += FitCaption;
            FitCaption();
            return _caption;
        }
    }

    public override SKRect Bounds => base.Bounds.Grown(Marks.Count > 0 ? MarkRadius : 0);

    float MarkRadius => Rect.Height * .62f;

    void FitCaption()
    {
        if (_caption == null)
            return;
        _caption.Size = Math.Max(14, Rect.Height * .62f);
        // White letters have to be read on a pale bar and on the dark ground beside it.
        _caption.Outline = Glaze.DarkText ? new TextOutline(Ink.Text, _caption.Size * .12f) : null;
        // The widest room that no mark stands in.
        var (from, to) = (0f, Marks.Count > 0 ? PlaceOf(Marks[0]) : Rect.Width);
        for (int i = 0; i < Marks.Count; i++)
            if (
                PlaceOf(Marks[i]) is var start
                && (i + 1 < Marks.Count ? PlaceOf(Marks[i + 1]) : Rect.Width) is var end
                && end - start > to - from
            )
                (from, to) = (start, end);
        float Margin(float edge) => edge > 0 && edge < Rect.Width ? MarkRadius + 4 : 12;
        _caption.Fill(from + Margin(from), 0, Rect.Width - to + Margin(to), 0);
    }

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

    /// <summary>Distance of a mark from the left edge: it never hangs over the ends.</summary>
    float PlaceOf(float mark) => Math.Clamp(Rect.Width * mark, Rect.Height / 2, Math.Max(Rect.Height / 2, Rect.Width - Rect.Height / 2));

    public override void Paint(SKCanvas canvas, float opacity)
    {
        var area = canvas.OnPixels(Rect.Picture);
        canvas.Hollow(area, area.Height / 2, Ground);
        if (_shown > 0)
        {
            var bar = area.Grown(-3);
            bar.Right = bar.Left + Math.Max(bar.Height, bar.Width * _shown);
            _bar.Draw(canvas, bar);
        }
        for (int i = 1; i < Steps; i++)
        {
            float x = area.Left + area.Width * i / Steps;
            canvas.Box(new SKRect(x - 1.5f, area.Top + 3, x + 1.5f, area.Bottom - 3), 0, Ink.Dark.Faint(.45f));
        }
        foreach (float mark in Marks)
            PaintMark(canvas, area.Left + PlaceOf(mark), area.MidY, isReached: _shown >= mark - 1e-4f);
    }

    void PaintMark(SKCanvas canvas, float x, float y, bool isReached)
    {
        float radius = MarkRadius;
        var disc = SKRect.Create(x - radius, y - radius, radius * 2, radius * 2);
        canvas.Shadow(disc, radius, new Shadow(2, 3, .35f));
        canvas.Circle(x, y, radius, SKColors.White);
        var face = disc.Grown(-radius * .16f);
        canvas.Box(
            face,
            radius,
            isReached
                ? Brush.Down(face.Top, face.Bottom, Glaze.Light, Glaze.Base)
                : Brush.Down(face.Top, face.Bottom, Paper.Line, Paper.Hollow)
        );
        if (isReached)
            _tick?.Draw(canvas, face.Grown(-radius * .22f), ColorEffect.Tint(Glaze.Text));
        else
            canvas.Circle(x, y, radius * .2f, Ink.Idle);
    }
}
