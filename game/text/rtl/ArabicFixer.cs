using System.Globalization;
using System.Text;

namespace Mercavia;

/// <summary>
/// Joins the letters of an Arabic text and puts it into the order in which it is drawn from the left. Foreign words, numbers and emoji
/// within it keep their own order. One object serves all texts, one after another.
/// </summary>
public sealed class ArabicFixer
{
    const int DefaultLength = 256;

    /// <summary>Stands for an alef that went into the lam before it.</summary>
    const char IgnoreChar = '\uFFFF';

    /// <summary>Marks and dashes that go with whatever stands round them.</summary>
    const string Between = "!.:=\u2010\u2011\u2012\u2013\u2014";

    const string Pairs = "()<>[]";

    readonly StringBuilder _arabicList = new();

    /// <summary>A run that is read from the left, gathered from its end.</summary>
    readonly Stack<char> _nonArabicList = new();

    /// <summary>Signs over and under letters. They are drawn after the letter that they belong to, so they wait for it.</summary>
    readonly Stack<char> _marks = new();

    string _text = "";
    char[] _lettersOrigin = new char[DefaultLength],
        _lettersFinal = new char[DefaultLength];
    bool[] _isArabic = new bool[DefaultLength];

    public string Fix(string originString)
    {
        _text = originString;
        if (_text.Length > _lettersOrigin.Length)
        {
            int length = _text.Length + DefaultLength;
            (_lettersOrigin, _lettersFinal, _isArabic) = (new char[length], new char[length], new bool[length]);
        }
        for (int i = 0; i < _text.Length; i++)
            _lettersOrigin[i] = _lettersFinal[i] = ArabicLetters.Isolate(_text[i]);
        Join();
        _arabicList.Clear();
        for (int i = _text.Length - 1; i >= 0; i--)
            Place(i);
        Flush();
        // Signs that have no letter to stand on are left out.
        _marks.Clear();
        return _arabicList.ToString();
    }

    /// <summary>Gives each letter the form of its place in the word.</summary>
    void Join()
    {
        for (int i = 0; i < _text.Length; i++)
        {
            if (_text[i].IsConvertedArabic())
                continue;
            int letter = i;
            if (_lettersOrigin[i] == ArabicLetters.Lam && i < _text.Length - 1 && ArabicLetters.WithLam(_lettersOrigin[i + 1]) is { } both)
            {
                _lettersOrigin[i] = both;
                _lettersFinal[++i] = IgnoreChar;
            }
            if (_lettersOrigin[letter].IsConvertedArabic())
                _lettersFinal[letter] = (char)(_lettersOrigin[letter] + FormAt(letter));
        }
    }

    /// <summary>The forms follow each other: alone, at the end, at the beginning, in the middle.</summary>
    int FormAt(int i) =>
        IsMiddleLetter(i) ? 3
        : IsFinishingLetter(i) ? 1
        : IsLeadingLetter(i) ? 2
        : 0;

    bool IsMiddleLetter(int i) => IsFinishingLetter(i) && JoinsNext(i);

    bool IsFinishingLetter(int i) =>
        _lettersOrigin[i] != ArabicLetters.Hamza && Joins(Letter(i, -1)) && ArabicLetters.JoinsNext(Letter(i, -1));

    bool IsLeadingLetter(int i) => JoinsNext(i);

    bool JoinsNext(int i) =>
        ArabicLetters.JoinsNext(_lettersOrigin[i]) && Letter(i, 1) is var next && Joins(next) && next != ArabicLetters.Hamza;

    static bool Joins(char letter) => letter.IsArabic() && !char.IsNumber(letter) && !char.IsPunctuation(letter) && !char.IsSymbol(letter);

    /// <summary>The next character on one side, without regard to signs over and under letters; a blank at the edges.</summary>
    char Letter(int i, int step)
    {
        do i += step;
        while (i >= 0 && i < _text.Length && ArabicLetters.IsMark(_text[i]));
        return i >= 0 && i < _text.Length ? _lettersOrigin[i] : ' ';
    }

    /// <summary>Puts a character on the side that it is read from.</summary>
    void Place(int i)
    {
        char c = _lettersFinal[i];
        _isArabic[i] = true;
        if (ArabicLetters.IsMark(c))
        {
            _marks.Push(c);
            return;
        }
        if (_text[i].IsConvertedArabic() || c.IsWhitespace() && (HasNonArabicBorder(i) || HasConvertedEnvironment(i)) || IsForeign(i, c))
        {
            _isArabic[i] = false;
            _nonArabicList.Push(c);
        }
        else if (c != IgnoreChar)
        {
            Flush();
            _arabicList.Append(IsForeignSign(c) ? Mirrored(c) : c);
            while (_marks.TryPop(out char mark))
                _arabicList.Append(mark);
        }
    }

    bool IsForeign(int i, char c)
    {
        if (!IsForeignSign(c))
            return char.IsSurrogate(c);
        if (Between.Contains(c) || Pairs.Contains(c))
            return HasNonArabicBorder(i);
        return !char.IsSymbol(c) || IsNearestCharNotArabic(i);
    }

    static bool IsForeignSign(char c) =>
        !c.IsArabic() && (char.IsNumber(c) || IsLetterToTheRight(c) || char.IsSymbol(c) || char.IsPunctuation(c));

    /// <summary>Names come in all scripts, with signs over their letters. Of those that players write only Hebrew runs to the left, too.</summary>
    static bool IsLetterToTheRight(char c) =>
        c is < '\u0590' or > '\u05FF'
        && (char.IsLetter(c) || char.GetUnicodeCategory(c) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark);

    static char Mirrored(char c) => Pairs.IndexOf(c) is var place and >= 0 ? Pairs[place ^ 1] : c;

    void Flush()
    {
        while (_nonArabicList.TryPop(out char c))
            _arabicList.Append(c);
    }

    bool HasNonArabicBorder(int i) => !Next(i).IsArabic && !Previous(i).IsArabic;

    bool HasConvertedEnvironment(int i) =>
        i > 0 && i < _text.Length - 1 && _text[i - 1].IsConvertedArabic() && _text[i + 1].IsConvertedArabic();

    bool IsNearestCharNotArabic(int i)
    {
        var (next, previous) = (Next(i), Previous(i));
        return next.IsArabic != previous.IsArabic
            ? next.IsArabic
                ? previous.Distance < next.Distance
                : next.Distance < previous.Distance
            : !next.IsArabic;
    }

    /// <summary>How the nearest character behind a place was placed, and how far away it is. The end of the text counts as Arabic.</summary>
    (bool IsArabic, int Distance) Next(int i)
    {
        int distance = 0;
        for (int j = i + 1; j < _text.Length; j++)
        {
            distance += DistanceOf(j);
            if (!_lettersFinal[j].IsWhitespace() && !IsEscape(j))
                return (_isArabic[j], distance);
        }
        return (true, EdgeDistance);
    }

    /// <summary>The same before it, where nothing is placed yet.</summary>
    (bool IsArabic, int Distance) Previous(int i)
    {
        int distance = 0;
        for (int j = i - 1; j >= 0; j--)
        {
            distance += DistanceOf(j);
            char c = _lettersFinal[j];
            if (!c.IsWhitespace() && !IsEscape(j) && !char.IsPunctuation(c) && !char.IsSymbol(c))
                return (c.IsArabic(), distance);
        }
        return (true, EdgeDistance);
    }

    const int EdgeDistance = 15;

    int DistanceOf(int i) => _lettersFinal[i].IsWhitespace() ? 11 : 1;

    /// <summary>The letter of \n, \t or \s, as some texts write them.</summary>
    bool IsEscape(int i) => i > 0 && _text[i - 1] == '\\' && _text[i] is 'n' or 't' or 's';
}
