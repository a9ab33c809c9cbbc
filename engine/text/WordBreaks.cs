namespace Mercavia.Engine;

/// <summary>Where lines may break besides blanks and hyphens, and where they shouldn't.</summary>
/// <param name="language">Of the game, by its code.</param>
sealed class WordBreaks(List<int> letters, bool wraps, string language)
{
    public const int BreakHere = 0x200B,
        NoBreak = 0x2060;

    /// <summary>Letters after a hyphen that are too few to begin a line: "cheamă-ți", "dis-le".</summary>
    const int ShortEnd = 3;

    /// <summary>Chinese signs that aren't parted: the last two of a text, a short end after a comma, and a whole text of so few.</summary>
    const int LastSigns = 2,
        ShortClause = 4,
        ShortTitle = 3;

    /// <summary>Our Thai texts have blanks without width between words. Other people's don't.</summary>
    readonly bool _isDivided = letters.Contains(BreakHere);

    /// <summary>The mark that is to stand before a letter, if any. They have to be put in from the end on.</summary>
    public int? Before(int place)
    {
        if (place == 0)
            return null;
        int letter = letters[place],
            before = letters[place - 1];
        // A Thai line may always break before a vowel that is written first.
        if (!_isDivided && letter is >= 0xE40 and <= 0xE44 && before is >= 0xE01 and <= 0xE3A or >= 0xE45 and <= 0xE4E)
            return BreakHere;
        return
            wraps
            && (
                IsKorean(letter, before)
                || language.StartsWith("ja") && JapaneseWords.Continue(letters, place)
                || language.StartsWith("zh") && IsChineseEnd(place)
                || IsShortEnd(place)
            )
            ? NoBreak
            : null;
    }

    /// <summary>Korean words are only broken when they have to be.</summary>
    static bool IsKorean(int letter, int before) =>
        Scripts.Of(letter) == Script.Hangul && (Scripts.Of(before) == Script.Hangul || before is >= '0' and <= '9');

    /// <summary>A last line with a single sign looks like a slip.</summary>
    bool IsChineseEnd(int place)
    {
        int start = place,
            end = place,
            after = 0;
        for (; end < letters.Count && after <= ShortClause && (IsSign(end) || letters[end] == NoBreak); end++)
            after += IsSign(end) ? 1 : 0;
        while (end < letters.Count && char.IsPunctuation((char)letters[end]))
            end++;
        if (after == 0 || end < letters.Count && letters[end] != '\n')
            return false;
        while (place - start <= ShortClause && start > 0 && IsSign(start - 1))
            start--;
        return start < place && (after < LastSigns || place - start + after <= (start == 0 ? ShortTitle : ShortClause));
    }

    bool IsSign(int place) => letters[place] is >= 0x3400 and <= 0x9FFF;

    bool IsShortEnd(int start)
    {
        if (start < 2 || letters[start - 1] != '-' || Scripts.Of(letters[start - 2]) != Script.Letters)
            return false;
        int end = start;
        while (end < letters.Count && Scripts.Of(letters[end]) == Script.Letters)
            end++;
        return end - start is > 0 and <= ShortEnd && (end == letters.Count || letters[end] != '-');
    }
}
