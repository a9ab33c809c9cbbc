namespace Mercavia.Services;

/// <summary>
/// The table of two friends who play against two others. Its host says what they play for, and who his friend is. Once both play, the service seats them
/// with another pair: it brings them there, or that one here. When no match comes of it, each pair is at its own table again.
/// </summary>
sealed class PairRoom : PricedRoom
{
    /// <summary>How many play together.</summary>
    const int Side = MatchProtocol.MostPlayers / 2;

    // Where those play whose table it is, and the table of those who have come to them. Null while that isn't so.
    PairRoom? _abroad,
        _guests;

    // Since when both play.
    long? _seekingSince;

    // Place of the last change of what is played here.
    int _termsPlace;

    public PairRoom(string shard, string maker, CreateRoom creation, RoomContext context)
        : base(shard, maker, creation, context) { }

    public PairRoom(SavedRoom saved, RoomContext context)
        : base(saved, context) { }

    protected override bool IsNeeded => Stage != Stage.Away;

    /// <summary>It's the table of his pair.</summary>
    static bool IsAtHome(RoomSeat seat) => seat.Place < Side;

    /// <summary>Two friends by themselves may settle anew what they play for, as long as they like.</summary>
    bool IsOfFriendsAlone => Stage != Stage.Away && _seats.TrueForAll(IsAtHome);

    bool IsHomeReady => _seats.Count(seat => IsAtHome(seat) && seat.HasAgreed) == Side;

    protected override bool IsWithRivals => _guests != null;

    protected override bool CanBegin => Players.Count == MatchProtocol.MostPlayers;

    protected override bool IsComplete => false;

    protected override bool AreTermsOpen => IsOfFriendsAlone;

    protected override void OnTermsChanged()
    {
        base.OnTermsChanged();
        _termsPlace = _lastPlace;
        _seats.ForEach(seat => Note(seat, isWilling: false));
    }

    protected override bool HasHeardTerms(int seen) => seen >= _termsPlace;

    protected override bool MayLead(int number) => Match != null || _seats.Exists(seat => seat.Number == number && IsAtHome(seat));

    protected override RoomSeat? FindHeir() =>
        _seats.Find(seat => seat.Peer != null && IsAtHome(seat) && IsOpenTo(seat.UserId)) ?? base.FindHeir();

    /// <summary>A friend sits beside the host, and residents opposite two friends who play.</summary>
    protected override (int Place, IReadOnlyList<RoomSeat> Yielding)? FindPlace(RoomPeer peer)
    {
        if (Match != null)
            return base.FindPlace(peer);
        bool isRival = peer.IsResident && IsHomeReady;
        if (_guests != null || Stage == Stage.Counting && !isRival)
            return null;
        foreach (int place in Enumerable.Range(isRival ? Side : 0, Side))
            if (_seats.Find(seat => seat.Place == place) is not { } other)
                return (place, []);
            else if (!peer.IsResident && Yields(other, peer))
                return (place, [other]);
        return null;
    }

    protected override bool IsFull =>
        Stage == Stage.Away || _seats.Count(seat => IsAtHome(seat) && !seat.IsResident && !IsNameless(seat)) >= Side;

    /// <summary>A member says who he is, and the service who sits there. Only of two friends who still are by themselves the host can send the other away.</summary>
    protected override bool MaySay(RoomSeat sender, SendEvent sent) =>
        base.MaySay(sender, sent) || IsOfFriendsAlone && FindRemoved(sender, sent) != null;

    protected override ListedRoom List()
    {
        var listed = base.List();
        return listed with { Properties = new Dictionary<string, object?>(listed.Properties) { [MatchProtocol.AwaitsOthers] = IsWaiting } };
    }

    /// <summary>Both are here, and wait for others to play against.</summary>
    bool IsWaiting =>
        Stage <= Stage.Counting
        && _guests == null
        && IsHomeReady
        && _table.FewestPlayers == MatchProtocol.MostPlayers
        && _seats.TrueForAll(seat => !IsAtHome(seat) || seat.Peer != null);

    protected override long? FindBeginning(RoomSeat seat) => _seekingSince;

    /// <summary>Null unless they wait. A count with residents isn't broken off for others, nor do they meet any who play with one for much.</summary>
    public Ticket? FindTicket()
    {
        if (Match != null)
            return null;
        lock (_lock)
        {
            var friends = _seats.FindAll(IsAtHome);
            bool mayMeet = !friends.Exists(seat => seat.IsResident) || MatchProtocol.StakeOf(_table.Copy()) <= Residents.SmallStake;
            return IsWaiting && !IsAboutToBegin && mayMeet && friends.TrueForAll(seat => HasTurn(seat.UserId))
                ? new Ticket([.. friends.Select(seat => seat.Guest)], _seekingSince ?? Now, this)
                : null;
        }
    }

    /// <summary>Brings two friends from their own table to this one. False when one of the four has thought better of it.</summary>
    public bool Welcome(PairRoom home)
    {
        // Who comes home again takes the two locks in the same order.
        lock (_lock)
            lock (home._lock)
            {
                if (home == this || !IsWaiting || !home.IsWaiting)
                    return false;
                SendRivalsHome();
                home.SendRivalsHome();
                (_guests, home._abroad) = (home, this);
                // All four have agreed to the same. A word that is still on its way tells what its speaker had heard at his own table.
                _termsPlace = 0;
                // What they had heard there is older than all that they hear here.
                _lastPlace = Math.Max(_lastPlace, home._lastPlace);
                foreach (var friend in home._seats)
                {
                    var peer = friend.Peer!;
                    friend.Peer = null;
                    var seat = new RoomSeat(friend.Describe() with { Number = ++_lastNumber, Seat = Side + friend.Place }, Now);
                    _seats.Add(seat);
                    Sit(peer, seat, isNew: false);
                    home.Carry(friend, this, seat);
                }
                home.Become(Stage.Away);
                Heed();
                return true;
            }
    }

    protected override void Count()
    {
        if (Stage > Stage.Counting)
            return;
        // Four play together, or each pair by itself. Residents come one by one.
        if (_guests != null ? Players.Count < MatchProtocol.MostPlayers : !IsHomeReady)
            SendRivalsHome();
        _seekingSince = IsHomeReady ? _seekingSince ?? Now : null;
        base.Count();
    }

    /// <summary>Who is cut off has until the end of the count.</summary>
    protected override bool MayExpire(RoomSeat seat) => _guests == null || Match != null;

    protected override void PartFromAbsent()
    {
        if (_seats.Exists(IsAway))
            SendRivalsHome();
        Count();
    }

    /// <summary>To his friend he may say again that he plays.</summary>
    protected override void PartFromPoor(RoomSeat seat)
    {
        Note(seat, isWilling: false);
        if (_seats.Contains(seat) && (seat.Peer != null || seat.HasGone))
            SendHome(seat);
    }

    void SendRivalsHome()
    {
        ForgetCount();
        if (_guests is not { } home)
        {
            while (_seats.Find(seat => !IsAtHome(seat)) is { } resident)
                SendHome(resident);
            return;
        }
        _guests = null;
        var guests = _seats.FindAll(seat => !IsAtHome(seat)).ConvertAll(seat => (Seat: seat, seat.Peer));
        foreach (var (seat, _) in guests)
        {
            seat.Peer = null;
            Free(seat);
            Tell(new MemberLeft(seat.Number, false));
        }
        Listing = List();
        lock (home._lock)
            home.TakeBack(guests, _lastPlace);
    }

    void TakeBack(List<(RoomSeat Seat, RoomPeer? Peer)> guests, int lastPlace)
    {
        _abroad = null;
        _lastPlace = Math.Max(_lastPlace, lastPlace);
        Become(Stage.Open);
        foreach (var own in _seats.ToList())
        {
            if (guests.Find(guest => guest.Seat.UserId == own.UserId) is not { Seat: { } seat } guest)
            {
                Leave(own, keepSeat: false);
                continue;
            }
            own.HasAgreed = seat.HasAgreed;
            own.AwaySince = seat.AwaySince;
            // He may have blocked somebody there.
            if (seat.Word is { } word)
                _table.Repeat(own.Word = word);
            if (guest.Peer is { } peer)
                Sit(peer, own, isNew: false);
            else
                _context.Agenda.Add(this, own.AwaySince + PlayerTimeToLive);
        }
        Heed();
    }

    /// <summary>The match at others' table is over. Until then whoever asks for this one finds back there.</summary>
    protected override void OnClosed()
    {
        if (_guests is not { } home)
            return;
        lock (home._lock)
        {
            if (home._abroad != this)
                return;
            home._abroad = null;
            home.Become(Stage.Open);
            home._seats.ToList().ForEach(home.Free);
            home._context.Agenda.Add(home, Now);
        }
    }

    /// <summary>Before the end of this process: the next one takes up each pair where it's at home.</summary>
    public void EndVisit()
    {
        AwaitBeginning();
        lock (_lock)
            if (Stage <= Stage.Counting && _guests != null)
                SendRivalsHome();
    }

    public override ServerRoom? FindSeatOf(string userId)
    {
        lock (_lock)
            return base.FindSeatOf(userId) == null ? null : _abroad ?? this;
    }
}
