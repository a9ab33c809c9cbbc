/*
 * Wraps, cuts and converts strings. The tag helpers all end in WrapInTag, which gives null or
 * empty text back unchanged instead of writing an empty pair of tags. Highlight applies bold
 * first, so the color tag is the outer one.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Small things to do with texts, above all the tags of labels and log lines.</summary>
public static class StringExtensions
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? text) => string.IsNullOrEmpty(text);

    public static bool IsNotNullOrEmpty([NotNullWhen(true)] this string? text) => !string.IsNullOrEmpty(text);

    /// <summary>At most so many characters as people count them: accents and emoji stay whole.</summary>
    public static string ClampLenght(this string text, int maxLenght)
    {
        // A text never has more elements than chars, so a short one needs no parsing.
        if (text.Length <= maxLenght)
            return text;
        int[] starts = StringInfo.ParseCombiningCharacters(text);
        // The array holds where each element begins: for e, a combining accent and x it is 0 and
        // 2, so a limit of 1 cuts at 2 and keeps the accent.
        return starts.Length > maxLenght ? text[..starts[maxLenght]] : text;
    }

    [return: NotNullIfNotNull(nameof(text))]
    public static string? WrapInTag(this string? text, string openTag, string closeTag)
    {
        if (!string.IsNullOrEmpty(text))
            return $"<{openTag}>{text}</{closeTag}>";
        World.Current?.Log.Warning($"String is not defined. Can't wrap in tags: {openTag} - {closeTag}");
        return text;
    }

    [return: NotNullIfNotNull(nameof(text))]
    public static string? ToBold(this string? text) => text.WrapInTag("b", "b");

    [return: NotNullIfNotNull(nameof(text))]
    public static string? ToItalic(this string? text) => text.WrapInTag("i", "i");

    /// <param name="xmlColor">A name such as "red", or "#" with hexadecimal digits.</param>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? Highlight(this string? text, string xmlColor, bool toBold = false) =>
        (toBold ? text.ToBold() : text).WrapInTag("color=" + xmlColor, "color");

    /// <summary>
    /// Alpha is dropped: pure red gives #ff0000 at any opacity.
    /// </summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? Highlight(this string? text, SKColor color, bool toBold = false) =>
        text.Highlight($"#{color.Red:x2}{color.Green:x2}{color.Blue:x2}", toBold);

    /// <summary>
    /// Parts go in order, so one removal can join up the next part: abc without b, then without ac,
    /// is empty.
    /// </summary>
    public static string Remove(this string text, params string[] parts) => parts.Aggregate(text, (rest, part) => rest.Replace(part, ""));

    public static string ToBase64(this string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    public static string FromBase64(this string text) => Encoding.UTF8.GetString(Convert.FromBase64String(text));
}
