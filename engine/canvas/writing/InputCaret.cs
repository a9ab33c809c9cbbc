using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>The blinking line and the area behind chosen letters in an <see cref="InputField"/>.</summary>
public sealed class InputCaret : Graphic
{
    const double Blink = .53;

    double _since;
    bool _lit,
        _typing;

    public InputCaret() => TakesHits = false;

    public float Width { get; set; } = 2.5f;

    public SKColor SelectionColor { get; set; } = new(0x2F, 0xBF, 0xC6, 0x70);

    internal InputField? Field { get; set; }

    /// <summary>Makes one behind the letters of a text, in their colour.</summary>
    internal static InputCaret Behind(Text label)
    {
        var o = label.Object.Parent!.AddRect("InputField Caret");
        o.SiblingIndex = label.Object.SiblingIndex;
        var caret = o.Add<InputCaret>();
        caret.Color = label.Color;
        return caret;
    }

    /// <summary>Something about caret or text changed: it shows at once, to blink anew.</summary>
    internal void Restart()
    {
        _since = World.Clock.RealTime;
        _lit = true;
        Repaint();
    }

    protected override void OnUpdate()
    {
        // What is selected shows also while the caret doesn't.
        bool typing = Field is { Typing: true },
            lit = typing && (World.Clock.RealTime - _since) % (2 * Blink) < Blink;
        if ((lit, typing) == (_lit, _typing))
            return;
        (_lit, _typing) = (lit, typing);
        Repaint();
    }

    /// <summary>Takes the place of the text, wherever that is put.</summary>
    protected override void OnLateUpdate()
    {
        if (Field?.Label is not { } label || !label.Alive())
            return;
        var (from, to) = (label.Rect, Rect);
        to.Pivot = from.Pivot;
        to.AnchorMin = from.AnchorMin;
        to.AnchorMax = from.AnchorMax;
        to.SizeDelta = from.SizeDelta;
        to.AnchoredPosition = from.AnchoredPosition;
    }

    public override void Paint(SKCanvas canvas, float opacity)
    {
        if (Field is not { Typing: true, Label: { } label } field)
            return;
        using var paint = new SKPaint { IsAntialias = true, Color = SelectionColor.WithAlpha((byte)(SelectionColor.Alpha * opacity)) };
        foreach (var area in label.Areas(field.SelectionStart, field.SelectionEnd))
            canvas.DrawRect(area, paint);
        if (!_lit)
            return;
        var caret = label.CaretAt(field.Caret);
        paint.Color = Hue.WithAlpha((byte)(255 * opacity));
        canvas.DrawRect(SKRect.Create(caret.Left - Width / 2, caret.Top + caret.Height * .08f, Width, caret.Height * .84f), paint);
    }
}
