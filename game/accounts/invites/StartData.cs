using Mercavia.Engine;
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>What the text of an invitation says.</summary>
public sealed class StartData
{
    public const string MODE_WITH_BET = "with_bet",
        MODE_NO_BET = "nobet";

    /// <summary>The mode of the table.</summary>
    [JsonProperty("game")]
    public string Game { get; set; } = "";

    /// <summary>By which the table is joined.</summary>
    [JsonProperty("key")]
    public string Key { get; set; } = "";

    /// <summary>Who is invited.</summary>
    [JsonProperty("friendId")]
    public string FriendId { get; set; } = "";

    /// <summary>Tells an invitation from an earlier one to the same table, which may have been answered.</summary>
    [JsonProperty("sent")]
    public DateTimeOffset Sent { get; set; }

    public string CreateInvitationStringFromData() => Crypto.Encrypt(JsonConvert.SerializeObject(this));

    /// <summary>The table that an invitation leads to; null when it can't be read. It comes from another player.</summary>
    public static string? ParseInviteKeyToRoomId(Log log, string invitation)
    {
        try
        {
            return JsonParser.Deserialize<StartData>(Crypto.Decrypt(invitation))?.Key is { Length: > 0 } key ? key : null;
        }
        catch (Exception e) when (e is FormatException or JsonException)
        {
            log.Error("EXCEPTION : " + e);
            return null;
        }
    }
}
