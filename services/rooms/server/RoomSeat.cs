namespace Mercavia.Services;

/// <summary>A member's place in a room of the server. It stays his for a while when he is away.</summary>
/// <param name="place">As in <see cref="RoomMember.Seat"/>.</param>
/// <param name="since">When he came in, as in <see cref="RoomClock.Now"/>.</param>
sealed class RoomSeat(int number, string userId, string nickName, bool isResident, int place, long since)
{
    /// <summary>The seat of somebody who is away.</summary>
    public RoomSeat(RoomMember member, long awaySince)
        : this(member.Number, member.UserId, member.NickName, member.IsResident, member.Seat, awaySince)
    {
        AwaySince = awaySince;
        HasAgreed = member.HasAgreed;
    }

    public int Number => number;

    public string UserId => userId;

    public string NickName => nickName;

    public bool IsResident => isResident;

    public int Place { get; set; } = place;

    /// <summary>Null while the member is away.</summary>
    public RoomPeer? Peer { get; set; }

    /// <summary>When he came in or back, as in <see cref="RoomClock.Now"/>.</summary>
    public long CameAt { get; set; } = since;

    /// <summary>As in <see cref="RoomClock.Now"/>.</summary>
    public long AwaySince { get; set; }

    /// <summary>He plays for what the table says.</summary>
    public bool HasAgreed { get; set; }

    /// <summary>When he left the match by a new line, though this one seemed to hold.</summary>
    public long? LeftAt { get; set; }

    /// <summary>When he goes who has said farewell to the match; null for everybody else.</summary>
    public long? LeavesAt { get; set; }

    /// <summary>A line that has just broken is there again in a moment.</summary>
    public bool IsMissing(long now) => Peer == null && now >= AwaySince + Times.Absence;

    public RoomMember Describe() => new(number, userId, nickName, Peer == null, isResident) { Seat = Place, HasAgreed = HasAgreed };
}
