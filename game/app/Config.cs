using Newtonsoft.Json;

namespace Mercavia;

/// <summary>The switches, addresses and delays that tune the game, with the values that hold where no file says otherwise.</summary>
public sealed class Config
{
    /// <summary>Names this game to the backend.</summary>
    [JsonProperty("titleID")]
    public string TitleID { get; set; } = "3EC7";

    /// <summary>Makes another player on the same machine: settings and account are kept under it.</summary>
    [JsonProperty("customID")]
    public string? CustomID { get; set; }

    [JsonProperty("logCommands")]
    public bool LogCommands { get; set; } = true;
}
