using Newtonsoft.Json;

namespace Mercavia;

/// <summary>By it a player tells the table that he can be heard.</summary>
/// <param name="SpeakerID">A number of the room that nothing else has.</param>
/// <param name="PlayerID">His user at the room service.</param>
public sealed record VoiceChatSpeakerData(
    [property: JsonProperty("speakerID")] int SpeakerID,
    [property: JsonProperty("playerID")] string? PlayerID
);
