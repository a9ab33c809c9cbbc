namespace Mercavia.Services;

/// <summary>
/// A table of strangers. It only shows how the service has seated them: see <see cref="Seating"/>. Who hasn't said yet that he plays looks on, and nobody
/// waits for him.
/// </summary>
sealed class StrangersRoom : PricedRoom
{
    public StrangersRoom(string shard, string maker, CreateRoom creation, RoomContext context)
        : base(shard, maker, creation, context) { }

    public StrangersRoom(SavedRoom saved, RoomContext context)
        : base(saved, context) { }

    public int FewestPlayers => _table.FewestPlayers;

    public int MaxPlayers => _table.MaxPlayers;

    /// <summary>Who is seated. Who has just been cut off stays where he's counted in.</summary>
    public IReadOnlyList<Ticket> Tickets
    {
        get
        {
            if (Match != null)
                return [];
            lock (_lock)
                return Stage > Stage.Counting
                    ? []
                    :
                    [
                        .. Players
                            .Where(seat => !seat.IsResident && (seat.Peer != null || Stage == Stage.Counting) && HasTurn(seat.UserId))
                            .Select(seat => new Ticket(
                                [seat.Guest],
                                seat.WaitsSince,
                                this,
                                Players.Count(other => other.IsResident),
                                seat.IsForPeople,
                                Line.HasLetDown(seat.UserId, Now)
                            )),
                    ];
        }
    }

    public override long? WaitsSince
    {
        get
        {
            if (Match != null)
                return null;
            lock (_lock)
                return _seats.Where(IsWaiter).Min(seat => (long?)seat.WaitsSince);
        }
    }

    /// <summary>Who only looks on keeps nobody away from those who play.</summary>
    List<RoomSeat> Shown => Players is { Count: > 0 } players ? players : _seats;

    /// <summary>He would be seated elsewhere. But nobody keeps residents from others who wait with him.</summary>
    protected override bool Avoids(string userId)
    {
        bool IsAvoider(RoomSeat seat) => seat.Guest.Avoided.Contains(userId);
        return Residents.Find(userId) == null ? Shown.Exists(IsAvoider) : _seats.TrueForAll(IsAvoider);
    }

    /// <summary>Who has let others down again and again waits by himself until it's his turn, or with residents.</summary>
    protected override RoomRefusal? FindObjection(RoomPeer peer) =>
        _seats.Count > 0 && !peer.IsResident && !(HasTurn(peer.UserId) && _seats.TrueForAll(seat => HasTurn(seat.UserId)))
            ? RoomRefusal.Full
            : null;

    /// <summary>Whom the service brings plays, and takes the seat of a resident or of who only looks on. Others wait until those have read what is played.</summary>
    protected override bool Yields(RoomSeat seat, RoomPeer peer) =>
        seat.IsResident
            ? !peer.IsResident && peer.Room != null
            : !seat.HasAgreed && (peer.IsResident || peer.Room != null || Now >= seat.SatDownAt + Times.ToRead);

    protected override bool IsCompany(RoomSeat seat) => seat.HasAgreed || seat.IsResident;

    protected override ListedRoom List()
    {
        var listed = base.List();
        if (Match != null)
            return listed;
        var properties = new Dictionary<string, object?>(listed.Properties);
        string[] users = [.. Shown.Select(seat => seat.UserId)];
        foreach (var (key, value) in _table.Company.Describe(users))
            properties[key] = value;
        // Whoever has blocked somebody doesn't come to his table, though that one has taken back who he is.
        properties[MatchProtocol.Members] = string.Join(' ', users);
        return listed with { Properties = properties };
    }

    protected override bool IsFull => Players.Count(static seat => !seat.IsResident) >= _table.MaxPlayers;

    protected override void PartFromAbsent() => _seats.FindAll(seat => !seat.HasAgreed || IsAway(seat)).ForEach(SendHome);

    /// <summary>Residents don't play with him, and wouldn't come to whoever waits with him.</summary>
    public void ExpectNoResident(string userId)
    {
        lock (_lock)
            FindSeat(userId)?.IsForPeople = true;
        _context.Agenda.Add(this, Now);
    }

    protected override void Decide(RoomSeat seat, bool isWilling)
    {
        base.Decide(seat, isWilling);
        if (!isWilling && !HasTurn(seat.UserId))
            SendHome(seat);
    }

    /// <summary>Brings somebody from here to another table where the same is played. False when he has no seat there.</summary>
    public bool Bring(string userId, StrangersRoom there)
    {
        List<RoomPeer> yielding = [];
        // One at a time is brought anywhere: no two wait for each other's locks.
        lock (_lock)
            lock (there._lock)
            {
                if (
                    Stage > Stage.Counting
                    || FindSeat(userId) is not { HasAgreed: true, Peer: { } peer } seat
                    || there.Admit(peer, yielding) != null
                )
                    return false;
                var next = there._seats[^1];
                (next.WaitsSince, next.IsForPeople) = (seat.WaitsSince, seat.IsForPeople);
                Carry(seat, there, next);
                (seat.Peer, seat.HasAgreed) = (null, false);
                Leave(seat, keepSeat: false);
                there.Decide(next, isWilling: true);
            }
        yielding.ForEach(resident => resident.Cut());
        return true;
    }

    /// <summary>As a game would open another one where the same is played.</summary>
    public CreateRoom Copy(string name) => new(name, Lobby, _table.Describe() with { Properties = _table.CopyTerms() }, []);
}
