using System.Globalization;

namespace Mercavia;

/// <summary>Names one text of the language tables.</summary>
public readonly record struct LocaleKey(string? Value)
{
    public static readonly LocaleKey Empty = new("");

    public bool IsEmpty => string.IsNullOrEmpty(Value);

    /// <summary>Fills the places of a key pattern: "table_txt_name_cell{0}" with 12.</summary>
    public LocaleKey Format(params object?[] args) => new(string.Format(CultureInfo.InvariantCulture, Value ?? "", args));

    public override string ToString() => Value ?? "";

    public static implicit operator LocaleKey(string? value) => new(value);
}
