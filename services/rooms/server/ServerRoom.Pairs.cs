namespace Mercavia.Services;

/// <summary>
/// How two friends play against two others. Each pair has a table of its own. Once both say that they play, the service brings them to another pair that
/// does, or that one to them: nobody travels alone, or by his own line. When no match comes of it, each pair is at its own table again.
/// </summary>
sealed partial class ServerRoom
{
    /// <summary>How many play together.</summary>
    const int Side = MatchProtocol.MostPlayers / 2;

    /// <summary>Whom two friends may have invited. More are nobody's friends.</summary>
    const int MostFriends = 200;

    /// <summary>Milliseconds between two looks for others.</summary>
    const int Pause = 1000;

    // Where those play whose table it is, and the table of those who have come to them. Null while that isn't so.
    ServerRoom? _abroad,
        _guests;

    // The last one to which they were brought.
    string? _visited;

    // Since when both play, and when they look again for others.
    long? _seekingSince;
    long _looksAt;

    // Who has sat here as a friend, or was invited. Once others have been here they know the table, and may tell anybody: then nobody else comes as one.
    readonly HashSet<string> _friends = [];
    bool _isKnown;

    public bool IsForFriends => _table.IsForFriends;

    /// <summary>It's the table of his pair.</summary>
    bool IsAtHome(RoomSeat seat) => IsForFriends && seat.Place < Side;

    /// <summary>Two friends by themselves may settle anew what they play for, as long as they like.</summary>
    bool IsOfFriendsAlone => IsForFriends && _abroad == null && _seats.TrueForAll(IsAtHome);

    /// <summary>Its people wait for each other there, and for their host most of all.</summary>
    public bool IsAmongFriends => (_table.IsPrivate || IsForFriends) && _table.State < MatchProtocol.Ready;

    int PlayerTimeToLive => IsAmongFriends ? MatchProtocol.FriendPatience : _table.PlayerTimeToLive;

    /// <summary>Somebody can come to play with who sits there.</summary>
    bool AwaitsFriend => IsForFriends && _abroad == null && _seats.Count(seat => IsAtHome(seat) && !MakesRoom(seat)) < Side;

    /// <summary>Whoever comes may have his seat: he's a resident, has only looked in, or no friend can see who he is.</summary>
    bool MakesRoom(RoomSeat seat) =>
        seat.IsResident
        || HasOnlyLookedIn(seat)
        || (IsNameless(seat) || _table.IsPrivate && !seat.IsSeen && seat.Number != _master) && _clock.Now >= seat.SatDownAt + Absence;

    /// <summary>He came to strangers, and was gone before he had said that he plays.</summary>
    bool HasOnlyLookedIn(RoomSeat seat) => HasPrice && !IsForFriends && Match == null && seat.Peer == null && !seat.HasEverAgreed;

    bool IsHomeReady => _seats.Count(seat => IsAtHome(seat) && seat.HasAgreed) == Side;

    /// <summary>Both are here, and wait for others to play against.</summary>
    bool IsWaiting =>
        IsForFriends
        && Match == null
        && !_isBeginning
        && !_isClosed
        && _abroad == null
        && _guests == null
        && IsHomeReady
        && _table.FewestPlayers == MatchProtocol.MostPlayers
        && _seats.TrueForAll(seat => !IsAtHome(seat) || seat.Peer != null);

    /// <summary>Another pair may come. Residents make room for it, unless the match is about to begin.</summary>
    bool IsSeeking => IsWaiting && (_seats.Count < MatchProtocol.MostPlayers || !(_clock.Now >= _countedSince + FullCount / 2));

    /// <summary>Null unless two friends wait here for two others.</summary>
    public Pair? FindPair()
    {
        if (!IsForFriends || Match != null)
            return null;
        lock (_lock)
            return IsSeeking
                ? new Pair(
                    this,
                    _table.Terms,
                    [.. _seats.Where(IsAtHome).Select(FindWord)],
                    _seekingSince ?? _clock.Now,
                    MayMeetPeople: !_seats.Exists(seat => IsAtHome(seat) && seat.IsResident)
                        || MatchProtocol.StakeOf(_table.Copy()) <= Residents.SmallStake
                )
                : null;
    }

    /// <summary>What he says of himself.</summary>
    Company.Guest FindWord(RoomSeat seat) => _table.Company.Find(seat.UserId) ?? seat.Word ?? new Company.Guest(seat.UserId, "", false, []);

    /// <summary>Call it whenever people here may have begun to wait for others, or to do so no more.</summary>
    void LookForOthers()
    {
        _seekingSince = IsHomeReady ? _seekingSince ?? _clock.Now : null;
        if ((IsSeeking || IsLonely) && _looksAt <= _clock.Now)
            _agenda.Add(this, _looksAt = _clock.Now + Pause);
    }

    /// <summary>Brings two friends from their own table to this one. False when one of the four has thought better of it.</summary>
    public bool Welcome(ServerRoom home)
    {
        // Who comes home again takes the two locks in the same order.
        lock (_lock)
            lock (home._lock)
            {
                if (!IsSeeking || !home.IsSeeking)
                    return false;
                SendRivalsHome();
                home.SendRivalsHome();
                (_guests, home._abroad, home._visited) = (home, this, Name);
                _isKnown = true;
                // All four have agreed to the same. A word that is still on its way tells what its speaker had heard at his own table.
                _termsPlace = 0;
                // What they had heard there is older than all that they hear here.
                _lastPlace = Math.Max(_lastPlace, home._lastPlace);
                home._seats.ForEach(friend => Bring(home, friend));
                home.Listing = home.List();
                Listing = List();
                Count();
                return true;
            }
    }

    void Bring(ServerRoom home, RoomSeat friend)
    {
        var peer = friend.Peer!;
        friend.Peer = null;
        var seat = new RoomSeat(friend.Describe() with { Number = ++_lastNumber, Seat = Side + friend.Place }, _clock.Now);
        _seats.Add(seat);
        Sit(peer, seat, isNew: false);
        RepeatCard(home, friend, seat);
    }

    /// <summary>All here hear who he is, as he has said it at his former table.</summary>
    void RepeatCard(ServerRoom home, RoomSeat former, RoomSeat seat)
    {
        if (home._kept.Find(kept => IsCardOf(former.Number, kept))?.Message is not EventSent card)
            return;
        var letter = Number(card with { Sender = seat.Number });
        _kept.Add(letter);
        Send(letter);
    }

    /// <summary>Four play together, or each pair by itself. Residents come one by one.</summary>
    void PartPairs()
    {
        if (!IsForFriends || Match != null || _isBeginning)
            return;
        if (_guests != null ? _seats.Count(seat => seat.HasAgreed) < MatchProtocol.MostPlayers : !IsHomeReady)
            SendRivalsHome();
    }

    void SendRivalsHome()
    {
        if (_guests is not { } home)
        {
            while (_seats.Find(seat => !IsAtHome(seat)) is { } resident)
                SendHome(resident);
            return;
        }
        _guests = null;
        var guests = _seats
            .FindAll(seat => !IsAtHome(seat))
            .ToDictionary(seat => seat.UserId, seat => (Seat: seat, seat.Peer, Word: _table.Company.Find(seat.UserId)));
        foreach (var (seat, _, _) in guests.Values)
        {
            seat.Peer = null;
            Free(seat);
            Tell(new MemberLeft(seat.Number, false));
        }
        Listing = List();
        lock (home._lock)
            home.TakeBack(guests, _lastPlace);
    }

    void TakeBack(Dictionary<string, (RoomSeat Seat, RoomPeer? Peer, Company.Guest? Word)> guests, int lastPlace)
    {
        _abroad = null;
        _lastPlace = Math.Max(_lastPlace, lastPlace);
        foreach (var own in _seats.ToList())
            if (!guests.TryGetValue(own.UserId, out var guest))
                Leave(own, keepSeat: false);
            else
            {
                own.Decide(guest.Seat.HasAgreed, _clock.Now);
                own.AwaySince = guest.Seat.AwaySince;
                // He may have blocked somebody there.
                if (guest.Word is { } word)
                    _table.Repeat(word);
                if (guest.Peer == null)
                    _agenda.Add(this, own.AwaySince + PlayerTimeToLive);
            }
        foreach (var own in _seats)
            if (guests[own.UserId].Peer is { } peer)
                Sit(peer, own, isNew: false);
        _seats.ToList().ForEach(Part);
        Listing = List();
        Count();
    }

    /// <summary>The match at others' table is over. Until then whoever asks for this one finds back there.</summary>
    void GiveUpHome(ServerRoom table)
    {
        lock (_lock)
        {
            if (_abroad != table)
                return;
            _abroad = null;
            _seats.ToList().ForEach(Free);
            _agenda.Add(this, _clock.Now);
        }
    }

    /// <summary>Before the end of this process: the next one takes up each pair where it's at home.</summary>
    public void EndVisit()
    {
        // Whoever has paid plays there.
        SpinWait.SpinUntil(() => !_isBeginning, BeginLimit);
        lock (_lock)
            if (Match == null && !_isBeginning && _guests != null)
                SendRivalsHome();
    }

    /// <summary>Where a user sits or plays who belongs here: his pair may have been brought to others. Null for everybody else.</summary>
    public ServerRoom? FindSeatOf(string userId)
    {
        lock (_lock)
            return Match?.Players.Contains(userId) == true ? this
                : !_seats.Exists(seat => seat.UserId == userId) ? null
                : _abroad ?? this;
    }

    /// <summary>He was cut off, and has sat down somewhere else, or doesn't want to come back.</summary>
    /// <param name="peer">By what line he says so.</param>
    public void GiveUpSeat(RoomPeer peer)
    {
        if (Match == null)
            AskSoon(GiveUp, false);

        bool GiveUp()
        {
            // If he sits elsewhere, his old line may still seem to hold: it has just died, or is that of another device.
            if (FindWaiting(peer.UserId) is not { } seat || seat.Peer == peer || seat.Peer != null && peer.Room == null)
                return false;
            NoteIfQuitting(seat);
            if (HasPrice)
                FindConduct(seat.UserId).ChangeMind();
            var former = seat.Peer;
            Leave(seat, keepSeat: false);
            former?.TellThatHeHasLeft();
            return true;
        }
    }

    /// <summary>His seat is here by now: he was brought here from that table, or is at home from it.</summary>
    public bool IsHereFrom(string table, string userId)
    {
        if (!HasPrice || Match != null)
            return false;
        lock (_lock)
            return _abroad == null && _seats.Exists(seat => seat.UserId == userId && (_visited == table || seat.BroughtFrom == table));
    }

    /// <summary>Where a newcomer sits who plays with who is there, or a resident; and who makes room for him. Null when there is no such place.</summary>
    (int Place, IReadOnlyList<RoomSeat> Yielding)? FindPlaceAmongFriends(RoomPeer peer)
    {
        bool isRival = peer.IsResident && IsHomeReady;
        if (_abroad != null || _guests != null || !isRival && !AwaitsFriend)
            return null;
        int[] places = [.. Enumerable.Range(isRival ? Side : 0, Side)];
        if (places.Where(place => _seats.TrueForAll(seat => seat.Place != place)).Cast<int?>().FirstOrDefault() is { } free)
            return (free, []);
        // Nobody takes a partner's place while it counts: the match would begin without the one or the other.
        return !peer.IsResident && _countedSince == null && _seats.Find(seat => IsAtHome(seat) && MakesRoom(seat)) is { } other
            ? (other.Place, [other])
            : null;
    }

    /// <summary>Two friends who wait for two others.</summary>
    /// <param name="Terms">What they play for.</param>
    /// <param name="Friends">What they say of themselves.</param>
    /// <param name="Since">When they began to wait.</param>
    /// <param name="MayMeetPeople">False for who plays with a resident, and for much.</param>
    public sealed record Pair(ServerRoom Table, string Terms, IReadOnlyList<Company.Guest> Friends, long Since, bool MayMeetPeople)
    {
        public bool Suits(Pair other) =>
            Table != other.Table
            && (Table.Shard, Table.Lobby) == (other.Table.Shard, other.Table.Lobby)
            && Terms == other.Terms
            && MayMeetPeople
            && other.MayMeetPeople
            && Friends.All(friend => other.Friends.All(rival => friend.UserId != rival.UserId && friend.Suits(rival)))
            && !IsApartFrom(other)
            && !other.IsApartFrom(this);

        /// <summary>Who has parted from only one of them, maybe among strangers, doesn't keep the other three waiting.</summary>
        bool IsApartFrom(Pair other) =>
            Friends.All(friend =>
                other.Friends.Any(rival => Table._matches.LetDowns.AreApart(friend.UserId, rival.UserId, Table._clock.Now))
            );
    }
}
