using Newtonsoft.Json;

namespace Mercavia;

/// <summary>When players are asked to rate the game.</summary>
public sealed class RateWindowDefinition
{
    /// <summary>Games between two questions.</summary>
    [JsonProperty("gamesToNextShow")]
    public int GamesToNextShow { get; set; } = 3;

    [JsonProperty("allowedPlatforms")]
    public List<SocialType> AllowedPlatforms { get; set; } = [];
}
