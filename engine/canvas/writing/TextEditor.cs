using System.Globalization;

namespace Mercavia.Engine;

/// <summary>
/// A text with a caret and a selection, and everything that keys do to them. Steps go by what a reader takes for one character, so
/// accents and emoji are never torn apart.
/// </summary>
sealed class TextEditor
{
    int _caret,
        _anchor;

    public string Text { get; private set; } = "";

    /// <summary>Where typing goes on, from 0 to the text's length.</summary>
    public int Caret
    {
        get => _caret;
        set => _caret = _anchor = Math.Clamp(value, 0, Text.Length);
    }

    public int Start => Math.Min(_caret, _anchor);

    public int End => Math.Max(_caret, _anchor);

    public string Selected => Text[Start..End];

    /// <summary>Another text; the caret stays where that is possible.</summary>
    public void Set(string text)
    {
        Text = text;
        _caret = Math.Min(_caret, text.Length);
        _anchor = Math.Min(_anchor, text.Length);
    }

    public void Replace(string text)
    {
        int at = Start;
        Text = Text[..at] + text + Text[End..];
        Caret = at + text.Length;
    }

    public void MoveTo(int index, bool select)
    {
        _caret = Math.Clamp(index, 0, Text.Length);
        if (!select)
            _anchor = _caret;
    }

    /// <summary>One character or word to the left or right; without selecting, a selection ends at its edge first.</summary>
    public void Step(int direction, bool word, bool select)
    {
        if (!select && !word && Start != End)
            MoveTo(direction < 0 ? Start : End, false);
        else
            MoveTo(Next(_caret, direction, word), select);
    }

    /// <summary>Takes out the selection, or what lies before (-1) or after (1) the caret.</summary>
    public void Delete(int direction, bool word)
    {
        if (Start == End)
            _anchor = Next(_caret, direction, word);
        Replace("");
    }

    public void SelectWord(int at)
    {
        at = Math.Clamp(at, 0, Text.Length);
        int start = at,
            end = at;
        while (start > 0 && InWord(Text[start - 1]))
            start--;
        while (end < Text.Length && InWord(Text[end]))
            end++;
        (_anchor, _caret) = (start, start == end ? Next(end, 1, false) : end);
    }

    public void SelectAll() => (_anchor, _caret) = (0, Text.Length);

    int Next(int from, int direction, bool word)
    {
        int at = from;
        if (!word)
            return direction > 0 ? at + (at < Text.Length ? StringInfo.GetNextTextElementLength(Text, at) : 0) : Before(at);
        if (direction > 0)
        {
            while (at < Text.Length && InWord(Text[at]))
                at++;
            while (at < Text.Length && !InWord(Text[at]))
                at++;
        }
        else
        {
            while (at > 0 && !InWord(Text[at - 1]))
                at--;
            while (at > 0 && InWord(Text[at - 1]))
                at--;
        }
        return at;
    }

    /// <summary>The beginning of the character that ends here.</summary>
    int Before(int at)
    {
        int start = 0;
        for (int next = 0; next < at; next += StringInfo.GetNextTextElementLength(Text, next))
            start = next;
        return start;
    }

    static bool InWord(char letter) =>
        char.IsLetterOrDigit(letter)
        || char.IsSurrogate(letter)
        || char.GetUnicodeCategory(letter) == UnicodeCategory.NonSpacingMark
        || letter == '_';
}
