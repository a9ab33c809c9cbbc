using Newtonsoft.Json;

namespace Mercavia;

/// <summary>All that a match takes to be played again elsewhere: who played what, with which chance, and every decision.</summary>
/// <param name="Commit">The build that played it.</param>
/// <param name="RoomProperties">The mode, as <see cref="GameModeSettings.ToTable"/> gives it.</param>
/// <param name="Players">Their seats when the board was made.</param>
public sealed record Replay(
    [property: JsonProperty("version")] string Version,
    [property: JsonProperty("commit")] string Commit,
    [property: JsonProperty("roomName")] string RoomName,
    [property: JsonProperty("seed")] int Seed,
    [property: JsonProperty("roomProperties")] IReadOnlyDictionary<string, object?> RoomProperties,
    [property: JsonProperty("players")] IReadOnlyList<RoomPlayerInfo> Players
)
{
    [JsonProperty("history")]
    public IReadOnlyList<ModelModification> History { get; init; } = [];

    /// <summary>One line for the log, with the decisions so far.</summary>
    public string ToBase64(IReadOnlyList<ModelModification> history) => JsonParser.Serialize(this with { History = history }).ToBase64();

    /// <exception cref="FormatException">The text is no record.</exception>
    public static Replay FromBase64(string text)
    {
        try
        {
            return JsonParser.Deserialize<Replay>(text.FromBase64()) ?? throw new FormatException("The record is empty.");
        }
        catch (JsonException e)
        {
            throw new FormatException("The record can't be read.", e);
        }
    }
}
