using Newtonsoft.Json;

namespace Mercavia;

/// <summary>What a cloud function returns.</summary>
sealed class CloudScriptResponse
{
    /// <summary>The function ran and refused.</summary>
    [JsonProperty("error")]
    public string? Error { get; set; }

    [JsonProperty("secretHash")]
    public string? SecretHash { get; set; }

    [JsonProperty("resultJSON")]
    public string? PayloadJSON { get; set; }
}
