using Newtonsoft.Json;

namespace Mercavia;

/// <summary>The room where the player plays or waits, kept so that he finds back to the table after an interruption.</summary>
/// <param name="GameServiceId">The player's account on the backend.</param>
/// <param name="RoomId">The id with which the room is joined.</param>
/// <param name="PlayerId">The player's id in the room.</param>
/// <param name="PremiumBasketWasBeenUsed">More emoji were bought in this match.</param>
/// <param name="Smile3DUseCount">Emoji thrown in this match.</param>
/// <param name="LastReconnectAttemptTime">In UTC; none before the first attempt.</param>
/// <param name="IsWaiting">No match had begun there yet, nor was it about to.</param>
/// <param name="IsForChips">The player plays there for chips, or waits to do so.</param>
/// <param name="IsTournament">His ticket does.</param>
/// <param name="IsForHonour">By the backend's word nobody can take it from him.</param>
public sealed record SavedRoomData(
    [property: JsonProperty("GameSerciceId", Required = Required.Always)] string GameServiceId,
    [property: JsonProperty(Required = Required.Always)] string RoomId,
    [property: JsonProperty(Required = Required.Always)] string PlayerId,
    bool PremiumBasketWasBeenUsed,
    [property: JsonProperty("Smile3DUsedCount", Required = Required.Always)] int Smile3DUseCount,
    [property: JsonProperty(Required = Required.AllowNull)] DateTime? LastReconnectAttemptTime,
    bool IsWaiting = false,
    bool IsForChips = false,
    bool IsTournament = false,
    bool IsForHonour = false
)
{
    /// <summary>Of a table to which the player has just come, or that he didn't know here.</summary>
    public static SavedRoomData Begin(string userId, string roomId) =>
        new(userId, roomId, "", PremiumBasketWasBeenUsed: false, Smile3DUseCount: 0, null);
}
