/*
 * Describes the backend's friend functions by name, payload type and result type, making a new
 * description at each access. The three that change friendships set IsOrder; the two that read
 * don't.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<string, FriendsSettings> GetPlayerFriendsSettings => new("getPlayerFriendsSettings");
    public static CloudScript<string, Nothing> RemoveFriend => new("removeFriend") { IsOrder = true };
    public static CloudScript<SteamPlayer, SteamFriends> RequestSteamFriends => new("requestSteamFriends");
    public static CloudScript<FriendResponse, Nothing> RespondToFriendRequest => new("respondToFriendRequest") { IsOrder = true };
    public static CloudScript<string, Nothing> SendFriendRequest => new("sendFriendRequest") { IsOrder = true };
}
