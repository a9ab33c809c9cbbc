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
        Decide(member.HasAgreed, awaySince);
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

    /// <summary>Since when he has waited for company, here or where the service has brought him from.</summary>
    public long WaitsSince { get; set; } = since;

    /// <summary>The table from which the service has brought him here; null for who has come by himself.</summary>
    public string? BroughtFrom { get; set; }

    /// <summary>As in <see cref="RoomClock.Now"/>.</summary>
    public long AwaySince { get; set; }

    /// <summary>He plays for what the table says.</summary>
    public bool HasAgreed { get; private set; }

    /// <summary>He did once, if no more.</summary>
    public bool HasEverAgreed { get; private set; }

    /// <summary>Since when he could agree and hasn't.</summary>
    public long UndecidedSince { get; private set; } = since;

    /// <summary>All at a table of friends see him, as their host's game has given him a place.</summary>
    public bool IsSeen { get; set; }

    /// <summary>Their host has none to give him. It's not his fault that he goes.</summary>
    public bool HasNoPlace { get; set; }

    /// <summary>When he goes who has said farewell to the match; null for everybody else.</summary>
    public long? LeavesAt { get; set; }

    /// <summary>He has gone home as the match was about to begin.</summary>
    public bool HasGone { get; set; }

    /// <summary>He was seen, and has changed his seat since.</summary>
    public bool IsInDoubt { get; set; }

    /// <summary>When the service last looked whether they do; null for never.</summary>
    public long? SoughtAt { get; set; }

    /// <summary>What he has said of himself, and whom he wants to meet; null for nothing yet.</summary>
    public Company.Guest? Word { get; set; }

    /// <summary>At present the table says nothing of him: he hasn't spoken yet, or has taken it back.</summary>
    public bool IsSilent { get; set; } = true;

    /// <summary>When he last said it, unless that was as he came.</summary>
    public long SaidAt { get; set; }

    /// <summary>When he first said it.</summary>
    public long? SpokeAt { get; set; }

    /// <summary>When he last said something else; null for never.</summary>
    public long? ChangedAt { get; set; }

    public void Decide(bool isWilling, long now)
    {
        if (HasAgreed && !isWilling)
            UndecidedSince = now;
        HasAgreed = isWilling;
        HasEverAgreed |= isWilling;
    }

    public RoomMember Describe() => new(number, userId, nickName, Peer == null, isResident) { Seat = place, HasAgreed = HasAgreed };
}
