using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<PlayfabInviteData[]> GetPlayfabInvites => new("getPlayfabInvites");
    public static CloudScript<PlayfabInvite, Nothing> SendPlayfabFriendInvite => new("sendPlayfabFriendInvite");
}
