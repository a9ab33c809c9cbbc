namespace Mercavia.Engine;

/// <summary>
/// Japanese has no blanks. A word mostly begins with a sign or a hard letter after the soft ones that end the word before, and lines should
/// break nowhere else.
/// </summary>
static class JapaneseWords
{
    const string Closing = "。、！？：」』）…・%％",
        Opening = "「『（",
        // Before a sign these rather end the first half of a verb than a word.
        Linking = "いきしちりみびけえめれげせべ",
        Polite = "おご";

    /// <summary>Whether the letter at a place belongs to the word before it.</summary>
    public static bool Continue(List<int> letters, int place)
    {
        int letter = letters[place],
            before = letters[place - 1];
        if (Closing.Contains((char)letter) || Opening.Contains((char)before))
            return true;
        bool isLatin = char.IsAsciiLetterOrDigit((char)before);
        if (IsHiragana(letter))
            return isLatin
                || IsHiragana(before) && !(Polite.Contains((char)letter) && IsKanji(Next(letters, place)))
                || IsKatakana(before)
                || IsKanji(before);
        if (IsKatakana(letter))
            return isLatin || IsKatakana(before);
        if (!IsKanji(letter))
            return false;
        bool isAfterKanji = place > 1 && IsKanji(letters[place - 2]);
        return isLatin
            || IsKatakana(before)
            || IsKanji(before)
            || Polite.Contains((char)before) && !isAfterKanji
            || Linking.Contains((char)before) && isAfterKanji;
    }

    static int Next(List<int> letters, int place)
    {
        do place++;
        while (place < letters.Count && Scripts.IsControl(letters[place]));
        return place < letters.Count ? letters[place] : ' ';
    }

    static bool IsHiragana(int letter) => letter is >= 0x3041 and <= 0x309F;

    static bool IsKatakana(int letter) => letter is >= 0x30A1 and <= 0x30FF and not '・';

    static bool IsKanji(int letter) => letter is '々' or >= 0x3400 and <= 0x9FFF;
}
