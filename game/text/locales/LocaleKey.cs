using System.Globalization;
using Mercavia.Engine;
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>Names one text of the language tables. In JSON it is a plain string.</summary>
[JsonConverter(typeof(Json))]
public readonly record struct LocaleKey(string? Value)
{
    public static readonly LocaleKey Empty = new("");

    /// <summary>Somebody wrote it himself, as it is: it stands where keys do, and no language has it.</summary>
    public bool IsWritten { get; init; }

    public bool IsEmpty => string.IsNullOrEmpty(Value);

    /// <summary>Fills the places of a key pattern: "table_txt_name_cell{0}" with 12.</summary>
    public LocaleKey Format(params object?[] args) => new(string.Format(CultureInfo.InvariantCulture, Value ?? "", args));

    public override string ToString() => Value ?? "";

    public static implicit operator LocaleKey(string? value) => new(value);

    public static implicit operator Phrase(LocaleKey key) => key.IsEmpty ? default : Localization.GetRxLocale(key);

    sealed class Json : JsonConverter<LocaleKey>
    {
        public override LocaleKey ReadJson(JsonReader reader, Type type, LocaleKey old, bool hasOld, JsonSerializer serializer) =>
            new(reader.Value?.ToString());

        public override void WriteJson(JsonWriter writer, LocaleKey key, JsonSerializer serializer) => writer.WriteValue(key.Value);
    }
}
