using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Linq;

namespace Mercavia;

/// <summary>
/// The JSON rules that everything stored or sent shares. Nothing and default values are left out, and never read back over what an
/// object starts with: a member that starts with something else can't be set to its default this way.
/// </summary>
public static class JsonParser
{
    static readonly JsonSerializerSettings Settings = new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        DefaultValueHandling = DefaultValueHandling.Ignore,
        ReferenceLoopHandling = ReferenceLoopHandling.Ignore,
        ContractResolver = new JsonContracts(),
        SerializationBinder = new JsonNamedTypes(),
        Converters = { new ColorConverter(), new StringEnumConverter(), new TimeSpanJsonConverter() },
    };

    public static JsonSerializer Serializer { get; } = JsonSerializer.Create(Settings);

    public static string Serialize(object? value, bool indented = false) =>
        JsonConvert.SerializeObject(value, indented ? Formatting.Indented : Formatting.None, Settings);

    /// <exception cref="JsonException">The text is no JSON, or doesn't fit the type.</exception>
    public static T? Deserialize<T>(string json) => (T?)Deserialize(json, typeof(T));

    /// <exception cref="JsonException">The text is no JSON, or doesn't fit the type.</exception>
    public static object? Deserialize(string json, Type type)
    {
        try
        {
            return JsonConvert.DeserializeObject(json, type, Settings);
        }
        // It reads a date in the year 300,000 as far as that goes.
        catch (Exception e) when (e is ArgumentException or FormatException or OverflowException or InvalidCastException)
        {
            throw new JsonSerializationException(e.Message, e);
        }
    }

    /// <summary>An independent copy of what survives being written and read.</summary>
    public static T DeepCopy<T>(T value)
        where T : notnull => Deserialize<T>(Serialize(value))!;

    /// <summary>A text is parsed, anything else converted.</summary>
    public static JObject ToJObject<T>(T data)
        where T : notnull => data is string text ? JObject.Parse(text) : JObject.FromObject(data, Serializer);

    public static JToken ToJToken<T>(T? data) => data == null ? JValue.CreateNull() : JToken.FromObject(data, Serializer);

    public static T? FromJToken<T>(JToken tree) => tree.ToObject<T>(Serializer);

    public static object? FromJToken(JToken tree, Type type) => tree.ToObject(type, Serializer);
}
