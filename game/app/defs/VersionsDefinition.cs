using Newtonsoft.Json;

namespace Mercavia;

/// <summary>Which versions of the game may still play, by store.</summary>
public sealed class VersionsDefinition
{
    [JsonProperty("default")]
    public VersionsSupportDefinition? Default { get; set; }

    [JsonProperty("platforms")]
    public Dictionary<SocialType, VersionsSupportDefinition> Platforms { get; set; } = [];
}

/// <summary>Versions as numbers with points between them.</summary>
public sealed class VersionsSupportDefinition
{
    /// <summary>The oldest that may play.</summary>
    [JsonProperty("minimal")]
    public string Minimal { get; set; } = "";

    /// <summary>The newest.</summary>
    [JsonProperty("current")]
    public string Current { get; set; } = "";
}
