using Newtonsoft.Json;

namespace Mercavia;

/// <summary>Where the game's pages are. They come from outside: open them with the engine's opener only.</summary>
public sealed class Links
{
    [JsonProperty("discordUrl")]
    public string? DiscordUrl { get; set; }

    [JsonProperty("termsOfUseUrl")]
    public string? TermsOfUseUrl { get; set; }

    [JsonProperty("privacyPolicyUrl")]
    public string? PrivacyPolicyUrl { get; set; }

    [JsonProperty("tiktokUrl")]
    public LanguagedLink? TiktokUrl { get; set; }

    [JsonProperty("youtubeUrl")]
    public LanguagedLink? YoutubeUrl { get; set; }

    [JsonProperty("storeLinks")]
    public Dictionary<SocialType, string> StoreLinks { get; set; } = [];
}

/// <summary>An address that can differ by language.</summary>
public sealed class LanguagedLink
{
    [JsonProperty("default", Required = Required.AllowNull)]
    public string? DefaultUrl { get; set; }

    /// <summary>By name of the language.</summary>
    [JsonProperty("languages")]
    public Dictionary<string, string> Overrides { get; set; } = [];

    /// <summary>The address for the current language; null hides what leads there.</summary>
    public string? For(LanguageInfo language) =>
        language.LanguageName != null && Overrides.TryGetValue(language.LanguageName, out string? own) ? own
        : string.IsNullOrEmpty(DefaultUrl) ? null
        : DefaultUrl;
}
