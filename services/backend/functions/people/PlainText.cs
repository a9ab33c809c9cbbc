using System.Globalization;
using System.Text;

namespace Mercavia.Services;

/// <summary>Words that a player writes for others to read.</summary>
static class PlainText
{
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
        foreach (var letter in words.Normalize().EnumerateRunes())
            if (Rune.IsWhiteSpace(letter))
                tidy.Append(tidy.Length > 0 && tidy[^1] != ' ' ? " " : "");
            else if (
                Rune.GetUnicodeCategory(letter)
                    is not (
                        UnicodeCategory.Control
                        or UnicodeCategory.Format
                        or UnicodeCategory.OtherNotAssigned
                        or UnicodeCategory.PrivateUse
                    )
                || letter.Value == Joiner
            )
                tidy.Append(letter);
        var text = tidy.ToString().TrimEnd();
        var length = new StringInfo(text).LengthInTextElements;
        return length >= shortest && length <= longest ? text : null;
    }

    /// <summary>Makes one picture of several emoji.</summary>
    const int Joiner = 0x200D;
}
