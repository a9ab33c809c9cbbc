namespace Mercavia;

/// <summary>Hides a word behind asterisks.</summary>
public static class StringCencorer
{
    public const char CensorChar = '*';

    public static string CencorString(string text, string subStrToCencor) =>
        subStrToCencor.Length == 0
            ? text
            : text.Replace(subStrToCencor, new string(CensorChar, subStrToCencor.Length), StringComparison.Ordinal);

    /// <summary>
    /// For a word that a platform's service has found, which sees through blanks between the letters, and through an "l" in place of an "i".
    /// </summary>
    /// <exception cref="FormatException">It isn't there.</exception>
    public static string CencorStringXbox(string text, string subStrToCencor)
    {
        string clean = CencorString(text, subStrToCencor);
        if (clean == text)
        {
            using var letters = CencorString(Simplify(text), Simplify(subStrToCencor)).GetEnumerator();
            clean = string.Concat(
                text.Select(sign => sign != ' ' && letters.MoveNext() && letters.Current == CensorChar ? CensorChar : sign)
            );
        }
        return clean != text ? clean : throw new FormatException($"Failed to find bad substring \"{subStrToCencor}\" in string \"{text}\"");
    }

    static string Simplify(string text) => text.Replace(" ", "").ToLowerInvariant().Replace('l', 'i');
}
