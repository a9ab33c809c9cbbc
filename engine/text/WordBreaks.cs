namespace Mercavia.Engine;

/// <summary>Where lines may break besides blanks and hyphens, and where they shouldn't.</summary>
sealed class WordBreaks(List<int> letters, bool wraps, bool isJapanese)
{
    public const int BreakHere = 0x200B,
        NoBreak = 0x2060;

    /// <summary>Letters after a hyphen that are too few to begin a line: "cheamă-ți", "dis-le".</summary>
    const int ShortEnd = 3;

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
        return wraps && (IsKorean(letter, before) || isJapanese && JapaneseWords.Continue(letters, place) || IsShortEnd(place))
            ? NoBreak
            : null;
    }

    /// <summary>Korean words are only broken when they have to be.</summary>
    static bool IsKorean(int letter, int before) =>
        Scripts.Of(letter) == Script.Hangul && (Scripts.Of(before) == Script.Hangul || before is >= '0' and <= '9');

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
