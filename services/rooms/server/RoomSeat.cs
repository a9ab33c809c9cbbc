namespace Mercavia.Services;

/// <summary>A member's place in a room of the server. It stays his for a while when he is away.</summary>
sealed class RoomSeat(int number, string userId, string nickName, bool isResident)
{
    /// <summary>The seat of somebody who is away.</summary>
    public RoomSeat(RoomMember member, long awaySince)
        : this(member.Number, member.UserId, member.NickName, member.IsResident) => AwaySince = awaySince;

    public int Number => number;

    public string UserId => userId;

    public bool IsResident => isResident;

    /// <summary>Null while the member is away.</summary>
    public RoomPeer? Peer { get; set; }

    /// <summary>As in <see cref="RoomClock.Now"/>.</summary>
    public long AwaySince { get; set; }

    public RoomMember Describe() => new(number, userId, nickName, Peer == null, isResident);
}
