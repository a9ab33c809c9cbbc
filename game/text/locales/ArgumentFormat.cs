using System.Globalization;

namespace Mercavia;

/// <summary>
/// Puts arguments into texts: whole numbers in groups of three digits, keys in their own words, all else in the invariant culture.
/// A place with a format of its own, such as {0:00}, keeps it. Tags in words are none, whoever wrote them, but in <see cref="TaggedWords"/>.
/// </summary>
sealed class ArgumentFormat(Func<LocaleKey, string> translate) : IFormatProvider, ICustomFormatter
{
    public object? GetFormat(Type? type) => type == typeof(ICustomFormatter) ? this : null;

    public string Format(string? format, object? argument, IFormatProvider? provider) =>
        argument switch
        {
            int number when string.IsNullOrEmpty(format) => Formatter.FormatInt(number),
            uint number when string.IsNullOrEmpty(format) => Formatter.FormatUint(number),
            LocaleKey key => translate(key),
            IFormattable value => value.ToString(format, CultureInfo.InvariantCulture),
            TaggedWords words => words.Text,
            _ => PlainWords.Of(argument?.ToString() ?? ""),
        };
}
