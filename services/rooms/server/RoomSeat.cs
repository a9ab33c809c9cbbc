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

    public bool IsResident => isResident;

    public int Place => place;

    /// <summary>As in <see cref="RoomClock.Now"/>, whatever became of his line since.</summary>
    public long SatDownAt { get; } = since;

    /// <summary>Null while the member is away.</summary>
    public RoomPeer? Peer { get; set; }

    /// <summary>When he came in or back, as in <see cref="RoomClock.Now"/>.</summary>
    public long CameAt { get; set; } = since;

    /// <summary>As in <see cref="RoomClock.Now"/>.</summary>
    public long AwaySince { get; set; }

    /// <summary>Since when he has waited for company, here or where the service has brought him from.</summary>
    public long WaitsSince { get; set; } = since;

    /// <summary>He plays for what the table says.</summary>
    public bool HasAgreed { get; set; }

    /// <summary>What he has last said of himself, and whom he wants to meet; null for nothing yet.</summary>
    public Company.Guest? Word { get; set; }

    /// <summary>Residents don't play with him.</summary>
    public bool IsForPeople { get; set; }

    /// <summary>When he goes who has said farewell to the match; null for everybody else.</summary>
    public long? LeavesAt { get; set; }

    /// <summary>He has gone home as the match was about to begin.</summary>
    public bool HasGone { get; set; }

    /// <summary>What he says of himself; if nothing, he suits everybody.</summary>
    public Company.Guest Guest => Word ?? new Company.Guest(userId, "", false, []);

    public RoomMember Describe() => new(number, userId, nickName, Peer == null, isResident) { Seat = place, HasAgreed = HasAgreed };
}
