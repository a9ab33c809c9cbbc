/*
 * Binds two backend scripts, for fetching and sending invitations, to their payload and answer
 * types.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<List<PlayfabInviteData>> GetPlayfabInvites => new("getPlayfabInvites");
    public static CloudScript<PlayfabInvite, Nothing> SendPlayfabFriendInvite => new("sendPlayfabFriendInvite");
}
