using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Mercavia.Services;

/// <summary>
/// The JSON of the backend's wire and store, and of the game's calls. It's strict, since some of what comes in is hostile: what is neither
/// nullable nor has a default must be there.
/// </summary>
public static class BackendJson
{
    public static JsonSerializerOptions Options { get; } =
        new()
        {
            MaxDepth = 32,
            AllowDuplicateProperties = false,
            RespectNullableAnnotations = true,
            RespectRequiredConstructorParameters = true,
            TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { Describe } },
            Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, // JSON in JSON stays short; none of it goes into a web page
        };

    /// <summary>For what the game sends to a cloud function: it leaves out what is null.</summary>
    public static JsonSerializerOptions Arguments { get; } = new(Options) { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    public static string Write(object value) => JsonSerializer.Serialize(value, value.GetType(), Options);

    /// <exception cref="JsonException">The text is no JSON, or doesn't fit the type.</exception>
    public static T Read<T>(string json) => JsonSerializer.Deserialize<T>(json, Options) ?? throw new JsonException("The text is null.");

    static void Describe(JsonTypeInfo type)
    {
        bool isCamelCase = type.Type.IsDefined(typeof(JsonCamelCaseAttribute), false);
        foreach (var property in type.Properties)
        {
            if (isCamelCase && property.AttributeProvider?.IsDefined(typeof(JsonPropertyNameAttribute), true) != true)
                property.Name = JsonNamingPolicy.CamelCase.ConvertName(property.Name);
            if (property.AssociatedParameter?.IsNullable == true)
                property.IsRequired = false;
        }
    }
}

/// <summary>The members of this record begin with a small letter in JSON. <see cref="JsonPropertyNameAttribute"/> makes an exception.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class JsonCamelCaseAttribute : Attribute;
