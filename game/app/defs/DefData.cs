/*
 * Binds each definition to the backend's key through JsonProperty, so a property can be renamed
 * freely while the key strings have to match the data. Readers that go through IReadOnlyDefs get
 * no setters. A key that is absent leaves the initial value.
 */
using Mercavia.Services;
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>The definitions under the names of the backend's keys.</summary>
public sealed class DefData : IReadOnlyDefs
{
    [JsonProperty("Version[3]")]
    public VersionsDefinition? Versions { get; set; }

    [JsonProperty(GetTitleData.MatchVersion)]
    public string? MatchVersion { get; set; }

    /// <summary>
    /// Without the key this stays true, not the false that a bare bool would have.
    /// </summary>
    [JsonProperty(GetTitleData.HasResidents)]
    public bool HasResidents { get; set; } = true;

    [JsonProperty(GetTitleData.Pace)]
    public int Pace { get; set; } = 1;

    [JsonProperty(GetTitleData.PacedSince)]
    public DateTimeOffset PacedSince { get; set; }

    [JsonProperty("Links[1]")]
    public Links? Links { get; set; }

    [JsonProperty("VoiceChat[0]")]
    public VoiceChatDefinition? VoiceChat { get; set; }

    [JsonProperty("RateWindowStrategy[1]")]
    public RateWindowDefinition? RateWindow { get; set; }

    [JsonProperty("Modifications[2]")]
    public List<Modification> GameModifications { get; set; } = [];

    [JsonProperty("OnlineStateCheckInterval[0]")]
    public TimeSpan OnlineStateCheckInterval { get; set; }

    [JsonProperty("ReconnectionTimeInterval[1]")]
    public TimeSpan ReconnectionTimeInterval { get; set; }

    [JsonProperty("DailyPassLength[0]")]
    public int DailyPassLength { get; set; }

    /// <summary>
    /// VersionNumberProvider looks up the application version here and keeps its own value when
    /// there is no entry.
    /// </summary>
    [JsonProperty("MultyplayerCompatibility[0]")]
    public Dictionary<string, string> Multiplayer { get; set; } = [];

    /// <summary>
    /// Explicit, because an interface's property must be implemented with its exact type, and the
    /// public one is a List.
    /// </summary>
    IReadOnlyList<Modification> IReadOnlyDefs.GameModifications => GameModifications;

    IReadOnlyDictionary<string, string> IReadOnlyDefs.Multiplayer => Multiplayer;
}
