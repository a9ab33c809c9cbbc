using Newtonsoft.Json;

namespace Mercavia;

/// <summary>Changes that the backend makes to certain matches.</summary>
public sealed class Modification
{
    /// <summary>When it holds; see who applies it.</summary>
    [JsonProperty("condition")]
    public List<string> Condition { get; set; } = [];

    /// <summary>What it sets.</summary>
    [JsonProperty("modification")]
    public Dictionary<string, string> Values { get; set; } = [];
}
