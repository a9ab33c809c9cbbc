using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// Words in a rectangle on a canvas. They are set once and kept until something about them changes. The middle of a line's capitals
/// stands in the middle of the line, whatever the script, so a single line looks centred where it is centred.
/// </summary>
public class Text : Graphic, IMeasured
{
    /// <summary>Of a text that is cut off, in units.</summary>
    const float SoftEdge = 18;

    /// <summary>The longest licence has 20,000 letters. To set a million, whoever sends them, would take a minute.</summary>
    const int MostLetters = 30_000;

    TextLayout? _layout;
    Vector2 _laidFor;

    /// <summary>The words, with tags where <see cref="Tags"/> allows them.</summary>
    public virtual string Content
    {
        get;
        set => Reset(ref field, value?[..Math.Min(value.Length, MostLetters)] ?? "");
    } = "";

    /// <summary>Shows plain words as they are, or follows a live text with its tags.</summary>
    public void Say(Phrase phrase)
    {
        Tags = phrase.IsLive;
        phrase.Tell(this, words => Content = words);
    }

    /// <summary>Height of the letters as type is measured, in units.</summary>
    public float Size
    {
        get;
        set => Reset(ref field, value);
    } = 24;

    public Weight Weight
    {
        get;
        set => Reset(ref field, value);
    } = Weight.Medium;

    /// <summary>The font's family for Latin and Cyrillic words; null leaves it to the interface's language.</summary>
    public string? Family
    {
        get;
        set => Reset(ref field, value);
    }

    public bool Italic
    {
        get;
        set => Reset(ref field, value);
    }

    public Alignment Alignment
    {
        get;
        set => Reset(ref field, value);
    } = Alignment.Left;

    /// <summary>Distance of the lines; 1 suits running text.</summary>
    public float LineSpacing
    {
        get;
        set => Reset(ref field, value);
    } = 1;

    /// <summary>Whether lines break at the rectangle's edge. They always break where the text says so.</summary>
    public bool Wrap
    {
        get;
        set => Reset(ref field, value);
    }

    /// <summary>A few lines become about equally long. Those of centred texts always do.</summary>
    public bool Even
    {
        get;
        set => Reset(ref field, value);
    }

    public Overflow Overflow
    {
        get;
        set => Reset(ref field, value);
    }

    /// <summary>The share of its size down to which a text may shrink: below this one it is harder to read than to guess.</summary>
    public float Smallest
    {
        get;
        set => Reset(ref field, value);
    } = .6f;

    /// <summary>For titles that wrap: the share of its size down to which a text rather shrinks than takes a second line. There is no third.</summary>
    public float Unbroken
    {
        get;
        set => Reset(ref field, value);
    } = 1;

    /// <summary>Whether tags count. Whatever people write, names and chat, shows them as they are.</summary>
    public bool Tags
    {
        get;
        set => Reset(ref field, value);
    }

    /// <summary>The text is already in display order: nothing is reordered or joined.</summary>
    public bool Ordered
    {
        get;
        set => Reset(ref field, value);
    }

    /// <summary>Stays on its side also where the language is read from right to left. Numbers do so anyway.</summary>
    public bool KeepsSide
    {
        get;
        set => Reset(ref field, value);
    }

    public TextRelief? Relief
    {
        get;
        set => Redraw(ref field, value);
    }

    public TextOutline? Outline
    {
        get;
        set => Redraw(ref field, value);
    }

    /// <summary>Makes the paint for the text's rectangle, instead of one colour.</summary>
    public Func<SKRect, SKShader>? Gradient
    {
        get;
        set => Redraw(ref field, value);
    }

    /// <summary>Moves the letters within the rectangle, right and down.</summary>
    public Vector2 Shift
    {
        get;
        set => Redraw(ref field, value);
    }

    public int LineCount => Layout.Lines.Count;

    /// <summary>The text as it is set now.</summary>
    public TextLayout Layout
    {
        get
        {
            if (_layout != null && (_laidFor == Rect.Size || !Bound))
                return _layout;
            _laidFor = Rect.Size;
            return _layout = World.Fonts.Typesetter.Set(Setting(Rect.Size));
        }
    }

    /// <summary>
    /// How much of the free room lies left of the words. Words of an interface that is read from right to left change sides; elsewhere
    /// only paragraphs in such a script do.
    /// </summary>
    internal float Across
    {
        get
        {
            float share = Alignment.Share(Axis.Horizontal);
            return KeepsSide ? share
                : World.Fonts.RightToLeft && Layout.HasWords ? 1 - share
                : share == 0 && Wrap && Layout.RightToLeft ? 1
                : share;
        }
    }

    bool Bound => Wrap || Overflow != Overflow.Show;

    /// <summary>How much of the words the rectangle's edges cut off, in units.</summary>
    internal float Beyond => Overflow == Overflow.Cut && Layout.Width - Rect.Width is > 1 and var more ? more : 0;

    LetterColors Colors => new(Hue, Relief, Outline, Gradient);

    public override SKRect Bounds
    {
        get
        {
            var area = base.Bounds;
            var text = Beyond > 0 ? area : SKRect.Union(area, Area(area));
            // Letters reach out of their lines, and italics out of their width.
            text.Inflate(Size * .35f + Colors.Reach, Size * .35f + Colors.Reach);
            return text;
        }
    }

    /// <summary>Where a character of <see cref="Content"/> stands: pivot at 0, y down. Empty for tags.</summary>
    public SKRect BoxOf(int index)
    {
        var layout = Layout;
        if (index < 0 || index >= layout.Boxes.Count || layout.Boxes[index] is var box && box.IsEmpty && box.Height == 0)
            return SKRect.Empty;
        var area = base.Bounds;
        int line = 0;
        while (line + 1 < layout.Lines.Count && box.Top >= layout.Lines[line].Bottom - .01f)
            line++;
        box.Offset(
            area.Left + (area.Width - layout.Lines[line].Width) * Across + Shift.X,
            area.Top + (area.Height - layout.Height) * Alignment.Share(Axis.Vertical) + Shift.Y
        );
        return box;
    }

    /// <summary>The link at a point of the world, or null.</summary>
    public string? LinkAt(Vector2 world)
    {
        if (!Rect.TryToLocal(world, out var point))
            return null;
        var text = MarkedText.Read(Shown(Content), Tags ? World.Fonts.Tags : null);
        for (int i = 0; i < text.Letters.Count; i++)
            if (text.Marks[i].Link is { } link && BoxOf(text.Sources[i]).Contains(point.X, -point.Y))
                return link;
        return null;
    }

    public Extent? Measure(Axis axis)
    {
        // As many lines as the width makes, as high as they need. A title shrinks before it takes another one.
        var free = World.Fonts.Typesetter.Set(
            Setting(new Vector2(axis == Axis.Vertical && Wrap ? Rect.Width : 0, 0)) with
            {
                Overflow = Unbroken < 1 && axis == Axis.Vertical ? Overflow : Overflow.Show,
                Even = false,
            }
        );
        return axis == Axis.Horizontal ? new Extent(0, MathF.Ceiling(free.Width)) : new Extent(0, free.Height);
    }

    public override void Paint(SKCanvas canvas, float opacity)
    {
        if (Content.Length == 0)
            return;
        var area = base.Bounds;
        if (Beyond == 0)
        {
            Draw(canvas, area);
            return;
        }
        canvas.ClipRect(area, antialias: true);
        canvas.SaveLayer();
        Draw(canvas, area);
        var words = Area(area);
        Soften(canvas, area, area.Left, area.Left - words.Left, 1);
        Soften(canvas, area, area.Right, words.Right - area.Right, -1);
        canvas.Restore();
    }

    void Draw(SKCanvas canvas, SKRect area)
    {
        area.Offset(Shift.X, Shift.Y);
        Colors.Draw(canvas, World.Fonts.Pen, Layout, area, Across, Alignment.Share(Axis.Vertical));
    }

    /// <summary>Lets letters fade towards an edge behind which they go on.</summary>
    static void Soften(SKCanvas canvas, SKRect area, float edge, float hidden, int inward)
    {
        if (hidden < 1)
            return;
        using var shader = Brush.Across(edge, edge + inward * Math.Min(hidden, SoftEdge), SKColors.Transparent, SKColors.Black);
        using var paint = Brush.Fill(shader);
        paint.BlendMode = SKBlendMode.DstIn;
        canvas.DrawRect(area, paint);
    }

    /// <summary>What is set in place of the content: the way for texts that are worked over before they are drawn.</summary>
    protected virtual string Shown(string content) => content;

    /// <summary>How some words would be set here if they were the content, each in its own direction.</summary>
    protected TextLayout Try(string words) => World.Fonts.Typesetter.Set(Setting(Rect.Size, words) with { Ordered = false });

    /// <summary>Sets the text anew, as when what <see cref="Shown"/> makes of it changed.</summary>
    protected void Reset()
    {
        _layout = null;
        if (!ActiveAndEnabled)
            return;
        World.Layout.Mark(Rect);
        Repaint();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        World.Fonts.LanguageChanged += Reset;
        Reset();
    }

    protected override void OnDisable()
    {
        World.Fonts.LanguageChanged -= Reset;
        base.OnDisable();
    }

    TextSetting Setting(Vector2 room) => Setting(room, Shown(Content));

    TextSetting Setting(Vector2 room, string words) =>
        new(
            words,
            Size,
            Weight,
            Italic,
            LineSpacing,
            Tags,
            Ordered,
            Wrap,
            Overflow,
            Bound ? room.X : 0,
            Bound ? room.Y : 0,
            Even: Wrap && (Even || Alignment.Share(Axis.Horizontal) == .5f),
            Family,
            Smallest,
            Unbroken
        );

    SKRect Area(SKRect area)
    {
        var layout = Layout;
        return SKRect.Create(
            area.Left + (area.Width - layout.Width) * Across + Shift.X,
            area.Top + (area.Height - layout.Height) * Alignment.Share(Axis.Vertical) + Shift.Y,
            layout.Width,
            layout.Height
        );
    }

    void Reset<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Reset();
    }

    void Redraw<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Repaint();
    }
}
