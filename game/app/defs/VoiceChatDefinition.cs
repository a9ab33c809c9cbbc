/*
 * Holds the ranges, the platforms and the reset values of voice chat as they stand in JSON. The
 * platform list stays private: callers ask IsAvailable, which looks the current platform up in it,
 * so an empty or missing list means no voice chat.
 */
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>Where voice chat exists, how far its sliders go, and what a reset restores.</summary>
public sealed class VoiceChatDefinition
{
    [JsonProperty("gain")]
    public VoiceChatDbRange Gain { get; set; }

    [JsonProperty("sensitivity")]
    public VoiceChatDbRange Sensitivity { get; set; }

    [JsonProperty("volume")]
    public VoiceChatDbRange Volume { get; set; }

    [JsonProperty("defaults")]
    public VoiceChatDefaultsDefinition Defaults { get; set; } = new();

    [JsonIgnore]
    public bool IsAvailable => Platforms.Contains(MVPlatform.Current);

    /// <summary>
    /// Json.NET passes over private properties, so without the attribute this list would stay
    /// empty.
    /// </summary>
    [JsonProperty("platforms")]
    List<MercaviaPlatform> Platforms { get; set; } = [];
}

public readonly record struct VoiceChatDbRange(
    [property: JsonProperty("minDb")] Decibell Min,
    [property: JsonProperty("maxDb")] Decibell Max
);

public sealed class VoiceChatDefaultsDefinition
{
    /// <summary>
    /// Include matters because the default here isn't the type's own. A serializer set to skip
    /// default values would drop false, and the true from the initializer would come back in its
    /// place.
    /// </summary>
    [JsonProperty("enabled", DefaultValueHandling = DefaultValueHandling.Include)]
    public bool Enabled { get; set; } = true;

    [JsonProperty("uiDisabled")]
    public bool UiDisabled { get; set; }

    [JsonProperty("withoutMicrophone")]
    public bool WithoutMicrophone { get; set; }

    [JsonProperty("mode", DefaultValueHandling = DefaultValueHandling.Include)]
    public VoiceChatMode Mode { get; set; } = VoiceChatMode.PushToTalk;

    [JsonProperty("gainDb")]
    public Decibell Gain { get; set; }

    [JsonProperty("sensitivityDb", DefaultValueHandling = DefaultValueHandling.Include)]
    public Decibell Sensitivity { get; set; } = new(-50);

    /// <summary>
    /// Here 0 would be the value lost without Include, read back as -6.
    /// </summary>
    [JsonProperty("volumeDb", DefaultValueHandling = DefaultValueHandling.Include)]
    public Decibell Volume { get; set; } = new(-6);
}
