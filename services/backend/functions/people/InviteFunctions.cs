namespace Mercavia.Services;

/// <summary>Invitations to a table. Nobody takes them away, so they expire.</summary>
static class InviteFunctions
{
    const int LongestKey = 1000;

    /// <summary>The last invitation of each friend counts.</summary>
    [CloudFunction("sendPlayfabFriendInvite")]
    static void Send(BackendCall call, PlayfabInvite invitation)
    {
        // Whom the friend has blocked isn't told so: his invitation lies there unseen.
        if (!Friendship.AreFriends(call, call.PlayerId, invitation.PlayerId))
            throw new FunctionException("Only friends can be invited");
        if (invitation.InviteData.RoomKey.Length is 0 or > LongestKey)
            throw new FunctionException("The invitation leads nowhere");
        call.Database.Run(
            $"""
            insert into invitation (account, sender, room, expires)
            values ({invitation.PlayerId}, {call.PlayerId}, {invitation.InviteData.RoomKey}, {call.Now + PlayfabInvite.Life})
            on conflict (account, sender) do update set room = excluded.room, expires = excluded.expires
            """
        );
    }

    [CloudFunction("getPlayfabInvites")]
    static List<PlayfabInviteData> Get(BackendCall call)
    {
        var blocked = Friendship.FindBlocked(call, call.PlayerId);
        return
        [
            .. call
                .Database.Rows<PlayfabInviteData>(
                    $"select sender, room from invitation where account = {call.PlayerId} and expires > {call.Now} order by expires"
                )
                .Where(invite => !blocked.Contains(invite.SenderId)),
        ];
    }
}

/// <param name="PlayerId">The friend who is invited.</param>
public sealed record PlayfabInvite(string PlayerId, PlayfabInviteData InviteData)
{
    public static readonly TimeSpan Life = TimeSpan.FromMinutes(15);
}

/// <summary>An invitation by another player. Equal ones are the same.</summary>
/// <param name="SenderId">Whatever a client says, the session tells who he is.</param>
public sealed record PlayfabInviteData(string SenderId, string RoomKey);
