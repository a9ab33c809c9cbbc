using System.Globalization;
using System.Text;

namespace Mercavia.Services;

/// <summary>Words that a player writes for others to read.</summary>
static class PlainText
{
    /// <summary>In a row, on one letter. Some languages need three; more of them cover the lines above and below.</summary>
    const int MostMarks = 4;

    /// <summary>Beyond two signs for each letter. A name may be of a few pictures that take eleven, but no long text is.</summary>
    const int Spare = 100;

    /// <summary>
    /// Tidies them up: no signs that can't be seen or that turn the line round, no blanks at the ends, one between words. Null when they
    /// are too short or too long, as people count letters.
    /// </summary>
    public static string? Tidy(string words, int shortest, int longest)
    {
        // Nobody needs a hundred signs for a letter, but some write ten thousand.
        if (words.Length > longest * 10)
            return null;
        var tidy = new StringBuilder();
        // On the letter that was written last. A blank bears none.
        int marks = MostMarks;
        foreach (var letter in words.Normalize().EnumerateRunes())
            if (IsBlank(letter))
            {
                tidy.Append(tidy.Length > 0 && tidy[^1] != ' ' ? " " : "");
                marks = MostMarks;
            }
            else if (IsMark(letter))
                tidy.Append(marks++ < MostMarks ? letter.ToString() : "");
            else if (
                Rune.GetUnicodeCategory(letter)
                is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.OtherNotAssigned or UnicodeCategory.PrivateUse)
            )
            {
                tidy.Append(letter);
                marks = 0;
            }
        var text = tidy.ToString().TrimEnd();
        var length = new StringInfo(text).LengthInTextElements;
        return length >= shortest && length <= longest && text.Length <= longest * 2 + Spare ? text : null;
    }

    /// <summary>Some letters and symbols are there to show nothing.</summary>
    static bool IsBlank(Rune sign) =>
        Rune.IsWhiteSpace(sign) || sign.Value is 0x115F or 0x1160 or 0x2800 or 0x3164 or 0xFFA0 or 0xFFFC or 0x1D159;

    /// <summary>Whether a sign only changes the letter before it.</summary>
    static bool IsMark(Rune sign) =>
        sign.Value == Joiner || Rune.GetUnicodeCategory(sign) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;

    /// <summary>Makes one picture of several emoji.</summary>
    const int Joiner = 0x200D;
}
