namespace Mercavia;

/// <summary>Tells Arabic letters from others.</summary>
public static class LocalesExtentions
{
    /// <summary>A letter in the form that it has at its place in a word.</summary>
    public static bool IsConvertedArabic(this char c) => c is > '\uFE80' and <= '\uFEFC';

    public static bool IsGeneralArabic(this char c) => c is >= '\u0600' and <= '\u06FF';

    public static bool IsArabic(this char c) => c.IsConvertedArabic() || c.IsGeneralArabic();

    /// <summary>A blank; tabs and line ends are none.</summary>
    public static bool IsWhitespace(this char c) => c is ' ' or '\u00A0';

    /// <summary>Whether an Arabic letter stands somewhere in a text.</summary>
    public static bool IsArabic(this string text) =>
        text.Any(c => c.IsArabic() && !char.IsPunctuation(c) && !char.IsNumber(c) && !char.IsSymbol(c));
}
