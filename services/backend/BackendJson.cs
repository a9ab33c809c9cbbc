using System.Text.Encodings.Web;
using System.Text.Json;

namespace Mercavia.Services;

/// <summary>The JSON of the backend's wire and store: strict on what comes in, since some of it is hostile.</summary>
static class BackendJson
{
    public static readonly JsonSerializerOptions Options = new()
    {
        MaxDepth = 32,
        AllowDuplicateProperties = false,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, // JSON in JSON stays short; none of it goes into a web page
    };

    /// <summary>For what cloud functions take: the game writes some of their members small and some large.</summary>
    public static readonly JsonSerializerOptions Arguments = new(Options) { PropertyNameCaseInsensitive = true };

    public static string Write(object value) => JsonSerializer.Serialize(value, value.GetType(), Options);

    public static T Read<T>(string json) => JsonSerializer.Deserialize<T>(json, Options) ?? throw new JsonException("The text is null.");
}
