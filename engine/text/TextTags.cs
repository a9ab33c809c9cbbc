using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>How a stretch of text differs from the rest. What is null follows the text's own settings.</summary>
/// <param name="Spacing">More room behind each letter, in sizes.</param>
public readonly record struct TextMark(
    bool Bold = false,
    bool Italic = false,
    SKColor? Color = null,
    float? Size = null,
    string? Link = null,
    float Spacing = 0
);

/// <summary>
/// The tags that texts understand: b, i, color (a name, or 6 or 8 hexadecimal digits), size (units or a percentage) and a (a link's
/// id). Others can be added; a tag that is unknown or malformed stands in the text as it is.
/// </summary>
public sealed class TextTags
{
    /// <summary>Letters beyond this take seconds to draw, and no screen has room for them.</summary>
    const float Largest = 1000;

    static readonly Dictionary<string, Func<string, TextMark, TextMark?>> Common = new()
    {
        ["b"] = static (_, mark) => mark with { Bold = true },
        ["i"] = static (_, mark) => mark with { Italic = true },
        ["a"] = static (value, mark) => value.Length > 0 ? mark with { Link = value } : null,
        ["color"] = static (value, mark) => Color(value) is { } color ? mark with { Color = color } : null,
        ["size"] = static (value, mark) =>
            float.TryParse(value.TrimEnd('%'), System.Globalization.CultureInfo.InvariantCulture, out float size)
            && size is > 0 and <= Largest
                ? mark with
                {
                    Size = value.EndsWith('%') ? -size / 100 : size,
                }
                : null,
    };

    readonly Dictionary<string, Func<string, TextMark, TextMark?>> _own = new();

    /// <summary>
    /// Teaches all texts of the world a tag. The function gets what stands behind the equals sign (empty without one) and the mark
    /// that holds before the tag; null leaves the tag in the text.
    /// </summary>
    public void Add(string name, Func<string, TextMark, TextMark?> apply) => _own[name.ToLowerInvariant()] = apply;

    internal Func<string, TextMark, TextMark?>? Find(string name) =>
        Common.TryGetValue(name, out var apply) || _own.TryGetValue(name, out apply) ? apply : null;

    static SKColor? Color(string value)
    {
        if (!value.StartsWith('#'))
            return typeof(SKColors)
                    .GetField(
                        value,
                        System.Reflection.BindingFlags.Static
                            | System.Reflection.BindingFlags.Public
                            | System.Reflection.BindingFlags.IgnoreCase
                    )
                    ?.GetValue(null) as SKColor?;
        return value.Length is 7 or 9 && uint.TryParse(value.AsSpan(1), System.Globalization.NumberStyles.HexNumber, null, out uint digits)
            ? value.Length == 7
                ? new SKColor(digits | 0xFF000000)
                : new SKColor((byte)(digits >> 24), (byte)(digits >> 16), (byte)(digits >> 8), (byte)digits)
            : null;
    }
}
