using System.Text;

namespace Mercavia.Engine;

/// <summary>What a letter needs of a font. Scripts that one font serves need no name of their own.</summary>
enum Script
{
    /// <summary>Blanks, digits, signs and marks: they go with any letters.</summary>
    Common,
    Letters,
    Greek,
    Arabic,
    Thai,
    Hangul,
    Kana,
    Han,
}

static class Scripts
{
    public static Script Of(int letter) =>
        letter switch
        {
            < 'A' or > 'Z' and < 'a' or > 'z' and < 0xAA or 0xD7 or 0xF7 => Script.Common,
            >= 0x300 and <= 0x36F or >= 0x2000 and <= 0x2BFF or >= 0xFE00 and <= 0xFE0F => Script.Common,
            >= 0x370 and <= 0x3FF or >= 0x1F00 and <= 0x1FFF => Script.Greek,
            >= 0x600 and <= 0x6FF or >= 0x750 and <= 0x77F or >= 0x8A0 and <= 0x8FF or >= 0xFB50 and <= 0xFDFF or >= 0xFE70 and <= 0xFEFC =>
                Script.Arabic,
            >= 0xE00 and <= 0xE7F => Script.Thai,
            >= 0x1100 and <= 0x11FF or >= 0x3130 and <= 0x318F or >= 0xAC00 and <= 0xD7AF => Script.Hangul,
            >= 0x3040 and <= 0x30FF or >= 0x31F0 and <= 0x31FF or >= 0xFF66 and <= 0xFF9F => Script.Kana,
            >= 0x2E80
            and <= 0x303F
            or >= 0x3400
            and <= 0x9FFF
            or >= 0xF900
            and <= 0xFAFF
            or >= 0xFF00
            and <= 0xFF65
            or >= 0x20000
            and <= 0x3FFFF => Script.Han,
            _ => Script.Letters,
        };

    /// <summary>
    /// Quotation marks, dashes and dots are as wide as the signs beside them. So are blanks beside Thai words, where they stand for commas
    /// and full stops.
    /// </summary>
    public static Script At(ReadOnlySpan<int> letters, int place)
    {
        int letter = letters[place];
        return TakesWidth(letter) && IsBeside(letters, place, TakesWidth, Script.Han, Script.Kana) ? Script.Han
            : IsPause(letter) && IsBeside(letters, place, IsPause, Script.Thai) ? Script.Thai
            : Of(letter);
    }

    /// <summary>Whether the next letter on either side that is no such sign belongs to one of these scripts.</summary>
    static bool IsBeside(ReadOnlySpan<int> letters, int place, Func<int, bool> isSign, params ReadOnlySpan<Script> scripts)
    {
        int before = place,
            after = place;
        while (before > 0 && isSign(letters[before]))
            before--;
        while (after < letters.Length - 1 && isSign(letters[after]))
            after++;
        return scripts.Contains(Of(letters[before])) || scripts.Contains(Of(letters[after]));
    }

    static bool TakesWidth(int letter) => letter is '—' or '‘' or '’' or '“' or '”' or '…' or '·';

    static bool IsPause(int letter) => letter is ' ' or '.';

    /// <summary>
    /// Whether a text is read from the right. Its first letter that has a direction says so; in an interface that is read from the right
    /// any such letter does, since a foreign name may begin the sentence.
    /// </summary>
    public static bool IsRightToLeft(IEnumerable<int> letters, bool anywhere)
    {
        foreach (int letter in letters)
            if (letter is >= 0x590 and <= 0x8FF or >= 0xFB1D and <= 0xFDFF or >= 0xFE70 and <= 0xFEFC)
                return true;
            else if (!anywhere && Rune.IsValid(letter) && Rune.IsLetter(new Rune(letter)))
                return false;
        return false;
    }

    /// <summary>Line ends, joiners and direction marks: they stand in texts but are never seen.</summary>
    public static bool IsControl(int letter) =>
        letter < ' ' || letter is >= 0x200B and <= 0x200F or >= 0x2028 and <= 0x202E or >= 0x2060 and <= 0x206F or >= 0xFE00 and <= 0xFE0F;
}
