using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Where a caret stands in a text, and which place of the text a pointer means. Points are those of drawing code: pivot at 0, y down.</summary>
static class TextPlaces
{
    /// <summary>The line without width before a character, or after the last.</summary>
    public static SKRect CaretAt(this Text text, int index)
    {
        int line = LineOf(text, index);
        var row = Row(text, line);
        float x = row.Left;
        if (index < EndOf(text, line) && text.BoxOf(index) is { Height: > 0 } next)
            x = IsRightToLeft(text.Content[index]) ? next.Right : next.Left;
        else if (index > FirstOf(text, line) && text.BoxOf(index - 1) is { Height: > 0 } before)
            x = IsRightToLeft(text.Content[index - 1]) ? before.Left : before.Right;
        return new SKRect(x, row.Top, x, row.Bottom);
    }

    public static int IndexAt(this Text text, Vector2 point)
    {
        int line = 0;
        while (line + 1 < text.LineCount && point.Y >= Row(text, line).Bottom)
            line++;
        int first = FirstOf(text, line),
            end = EndOf(text, line),
            best = first;
        float nearest = float.MaxValue;
        for (int i = first; i <= end; i++)
        {
            // The second half of a pair is no place to stand.
            if (i < text.Content.Length && char.IsLowSurrogate(text.Content[i]))
                continue;
            // The end of a broken line is the beginning of the next one, and looks so.
            if (i == end && i > first && LineOf(text, i) != line)
                break;
            float away = Math.Abs(text.CaretAt(i).Left - point.X);
            if (away < nearest)
                (best, nearest) = (i, away);
        }
        return best;
    }

    /// <summary>The first and the last place on the line of a caret.</summary>
    public static (int First, int Last) LineAround(this Text text, int index)
    {
        int line = LineOf(text, index),
            last = EndOf(text, line);
        // The end of a broken line is the beginning of the next one, so the place before its blank has to do.
        return (FirstOf(text, line), last > 0 && LineOf(text, last) != line ? last - 1 : last);
    }

    /// <summary>Whether reading goes on to the left at a place.</summary>
    public static bool RunsLeft(this string text, int index) =>
        text.Length > 0
        && IsRightToLeft(text[Math.Min(index, text.Length - 1)])
        && (index == 0 || !char.IsAsciiLetterOrDigit(text[index - 1]));

    /// <summary>The areas behind a stretch of text, line by line.</summary>
    public static IEnumerable<SKRect> Areas(this Text text, int start, int end)
    {
        for (int line = LineOf(text, start); line <= LineOf(text, end); line++)
        {
            var row = Row(text, line);
            var area = new SKRect(float.MaxValue, row.Top, float.MinValue, row.Bottom);
            for (int i = Math.Max(start, FirstOf(text, line)); i < Math.Min(end, EndOf(text, line)); i++)
                if (text.BoxOf(i) is { Width: > 0 } box)
                    area = new SKRect(Math.Min(area.Left, box.Left), row.Top, Math.Max(area.Right, box.Right), row.Bottom);
            if (area.Left < area.Right)
                yield return area;
        }
    }

    /// <summary>Moves a text that is too long for its rectangle, so that a place stays inside.</summary>
    public static void KeepInView(this Text text, int index)
    {
        text.Shift = Bounded(text, text.Shift);
        var (view, caret) = (text.Rect.Picture, text.CaretAt(index));
        var missing = new Vector2(
            Math.Max(0, view.Left - caret.Left) - Math.Max(0, caret.Right - view.Right),
            Math.Max(0, view.Top - caret.Top) - Math.Max(0, caret.Bottom - view.Bottom)
        );
        text.Shift = Bounded(text, text.Shift + missing);
    }

    /// <summary>No further than the text reaches, so that no room stays empty after deleting.</summary>
    static Vector2 Bounded(Text text, Vector2 shift)
    {
        var room = Vector2.Min(Vector2.Zero, text.Rect.Size - new Vector2(text.Layout.Width, text.Layout.Height));
        var before = new Vector2(text.Across, text.Alignment.Share(Axis.Vertical));
        return Vector2.Clamp(shift, room * (Vector2.One - before), -room * before);
    }

    static int LineOf(Text text, int index)
    {
        int line = text.LineCount - 1;
        while (line > 0 && FirstOf(text, line) > index)
            line--;
        return Math.Max(0, line);
    }

    static int FirstOf(Text text, int line) => line == 0 ? 0 : text.Layout.Lines[line].First;

    /// <summary>The place after the last character of a line, before the break that ends it.</summary>
    static int EndOf(Text text, int line)
    {
        if (line + 1 >= text.LineCount)
            return text.Content.Length;
        int end = FirstOf(text, line + 1);
        return end > 0 && text.Content[end - 1] == '\n' ? end - 1 : end;
    }

    static SKRect Row(Text text, int line)
    {
        var (area, layout) = (text.Rect.Picture, text.Layout);
        if (layout.Lines.Count == 0)
            return new SKRect(area.Left, area.MidY - text.Size / 2, area.Left, area.MidY + text.Size / 2);
        var row = layout.Lines[line];
        float x = area.Left + (area.Width - row.Width) * text.Across + text.Shift.X;
        float y = area.Top + (area.Height - layout.Height) * text.Alignment.Share(Axis.Vertical) + text.Shift.Y;
        return new SKRect(x, y + row.Top, x + row.Width, y + row.Bottom);
    }

    static bool IsRightToLeft(char letter) =>
        letter is >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFE';
}
