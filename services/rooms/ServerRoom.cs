/*
 * Keeps the seats, properties, kept events and master of one room. A seat outlasts its client's
 * line: Leave may only empty it, Rejoin fills it again, and Expire frees it when its time is up.
 * Join and Rejoin both end in Sit, which brings the client up to date and tells the others. While
 * anybody is present, the master is one of those present; Sit, ReplaceMaster and Appoint see to
 * that. RoomServer drops the room once Expire returns true.
 */
namespace Mercavia.Services;

/// <summary>One room of the server.</summary>
sealed class ServerRoom(string shard, CreateRoom creation)
{
    /// <summary>
    /// Further events still reach those present, but aren't repeated to later comers.
    /// </summary>
    const int MaxKept = 100;
    const int MaxProperties = 200;
    /// <summary>
    /// In milliseconds, so five minutes; it caps the times of both seats and empty rooms.
    /// </summary>
    const int MaxTimeToLive = 5 * 60_000;

    readonly Dictionary<string, object?> _properties = new(creation.Options.Properties);
    readonly List<Seat> _seats = [];
    readonly List<EventSent> _kept = [];
    HashSet<string> _listedKeys = [.. creation.Options.ListedKeys];
    /// <summary>
    /// Users whom others have announced and who haven't joined yet. Refusal holds places for them.
    /// </summary>
    HashSet<string> _expected = [];
    int _maxPlayers = creation.Options.MaxPlayers;
    readonly int _playerTimeToLive = Math.Min(creation.Options.PlayerTimeToLive, MaxTimeToLive);
    int _emptyTimeToLive = Math.Min(creation.Options.EmptyRoomTimeToLive, MaxTimeToLive);
    /// <summary>
    /// Numbers only go up and are never given twice; 0 means that nobody has joined yet.
    /// </summary>
    int _lastNumber;
    int _master;
    /// <summary>
    /// Timestamp of the first Expire that found no seats; null again as soon as somebody sits down.
    /// </summary>
    long? _emptySince;

    public string Shard => shard;

    public string Name => creation.Name;

    public string Lobby => creation.Lobby;

    public int PlayerCount => _seats.Count;

    public bool IsMaster(RoomPeer peer) => peer.Number == _master;

    public ListedRoom List() =>
        new(Name, PlayerCount, _maxPlayers, _properties.Where(entry => _listedKeys.Contains(entry.Key)).ToDictionary());

    /// <summary>Why a user can't join with those he brings along; null when he can.</summary>
    public RoomRefusal? Refusal(RoomPeer peer, IReadOnlyList<string> expectedUsers)
    {
        // Counts for an empty seat, too: its owner has to come back by Rejoin.
        if (_seats.Exists(seat => seat.UserId == peer.UserId))
            return RoomRefusal.UserInside;
        // Each user counts once, and not if he has a seat. With 2 of 4 seats taken and C expected,
        // D who brings C and E makes three waiting: 2 + 3 is more than 4, so the room is full.
        var waiting = _expected.Union(expectedUsers).Append(peer.UserId).Except(_seats.Select(seat => seat.UserId)).Count();
        return _seats.Count + waiting > _maxPlayers ? RoomRefusal.Full : null;
    }

    public void Join(RoomPeer peer, IReadOnlyList<string> expectedUsers)
    {
        _expected.UnionWith(expectedUsers);
        // After the union, so that somebody who names himself doesn't hold a second place.
        _expected.Remove(peer.UserId);
        var isNew = _lastNumber == 0;
        var seat = new Seat(++_lastNumber, peer.UserId, peer.NickName);
        _seats.Add(seat);
        Sit(peer, seat, isNew);
    }

    /// <summary>Gives a user back the seat that he left or lost the line to. False when it's gone.</summary>
    public bool Rejoin(RoomPeer peer)
    {
        if (_seats.Find(seat => seat.UserId == peer.UserId) is not { } seat)
            return false;
        if (seat.Peer is { } former)
        {
            // The line broke and the server hasn't noticed yet.
            former.Room = null;
            // The room was cleared first, so that the Disconnect that follows doesn't call Leave,
            // which would find no seat with this peer.
            former.Cut();
            Tell(new MemberLeft(seat.Number, true), seat);
        }
        Sit(peer, seat, false);
        return true;
    }

    void Sit(RoomPeer peer, Seat seat, bool isNew)
    {
        seat.Peer = peer;
        peer.Room = this;
        peer.Number = seat.Number;
        peer.VoiceGroups = [];
        _emptySince = null;
        // Applies only when nobody else is present, so no MasterSwitched is needed. It must come
        // before RoomEntered, which carries the master's number.
        if (_seats.Find(other => other.Number == _master) is not { Peer: not null })
            _master = seat.Number;
        peer.Send(
            new RoomEntered(
                Name,
                seat.Number,
                _master,
                _maxPlayers,
                [.. _seats.Select(other => other.Describe())],
                new Dictionary<string, object?>(_properties),
                isNew
            )
        );
        // In the order they were sent, and after RoomEntered, so that the client knows the room
        // and its members first.
        foreach (var kept in _kept)
            peer.Send(kept);
        Tell(new MemberEntered(seat.Describe()), seat);
    }

    public void Leave(RoomPeer peer, bool keepSeat, long now)
    {
        var seat = _seats.Find(seat => seat.Peer == peer)!;
        peer.Room = null;
        seat.Peer = null;
        seat.AwaySince = now;
        // A room without time to live for players frees the seat at once, whatever was asked.
        keepSeat &= _playerTimeToLive > 0;
        if (!keepSeat)
            Free(seat);
        Tell(new MemberLeft(seat.Number, keepSeat));
        // Last, so that clients hear who left before they hear of a new master.
        ReplaceMaster(seat);
    }

    /// <summary>Throws a member out for good; his client is still to be cut off.</summary>
    public RoomPeer? Remove(int number)
    {
        if (_seats.Find(seat => seat.Number == number) is not { } seat)
            return null;
        var peer = seat.Peer;
        if (peer != null)
            peer.Room = null;
        seat.Peer = null;
        Free(seat);
        Tell(new MemberLeft(number, false));
        ReplaceMaster(seat);
        // Also null for a member who was away, though his seat is freed all the same.
        return peer;
    }

    void Free(Seat seat)
    {
        _seats.Remove(seat);
        // Later comers shouldn't get events from a number that is no longer in the room.
        _kept.RemoveAll(kept => kept.Sender == seat.Number);
    }

    void ReplaceMaster(Seat former)
    {
        // The heir is whoever present has the lowest number, as seats are added in that order.
        // When nobody is present the old number stays, and Sit settles it for the next one who
        // comes.
        if (former.Number == _master && _seats.Find(seat => seat.Peer != null) is { } heir)
            Appoint(heir.Number);
    }

    public void Appoint(int number)
    {
        if (number == _master || _seats.Find(seat => seat.Number == number) is not { Peer: not null })
            return;
        _master = number;
        Tell(new MasterSwitched(number));
    }

    public void Change(RoomPeer peer, ChangeRoom change)
    {
        // A null value removes its key. At the limit new keys are passed over, but known ones can
        // still change.
        foreach (var (key, value) in change.Properties ?? new Dictionary<string, object?>())
            if (value == null)
                _properties.Remove(key);
            else if (_properties.Count < MaxProperties || _properties.ContainsKey(key))
                _properties[key] = value;
        if (change.ListedKeys != null)
            _listedKeys = [.. change.ListedKeys];
        // Lowering it puts nobody out; it only keeps others from joining.
        _maxPlayers = Math.Max(1, change.MaxPlayers ?? _maxPlayers);
        _emptyTimeToLive = Math.Min(change.EmptyRoomTimeToLive ?? _emptyTimeToLive, MaxTimeToLive);
        // New listed keys or a new empty time alone aren't announced, as they matter only outside
        // the room.
        if (change.Properties != null || change.MaxPlayers != null)
            Tell(new RoomChanged(peer.Number, change.Properties ?? new Dictionary<string, object?>(), _maxPlayers));
    }

    public void Spread(RoomPeer sender, SendEvent sent)
    {
        var message = new EventSent(sender.Number, sent.Code, sent.Content);
        if (sent.Keep && _kept.Count < MaxKept)
            _kept.Add(message);
        foreach (var seat in _seats)
            if (
                sent.Receivers == EventReceivers.All
                || sent.Receivers == EventReceivers.Others && seat.Peer != sender
                || sent.Receivers == EventReceivers.Master && seat.Number == _master
            )
                seat.Peer?.Send(message);
    }

    public void Spread(RoomPeer sender, SendVoice voice)
    {
        // Group 0 reaches everybody but the speaker; other groups only those who chose them since
        // they sat down.
        foreach (var seat in _seats)
            if (seat.Peer is { } peer && peer != sender && (voice.Group == 0 || peer.VoiceGroups.Contains(voice.Group)))
                peer.Send(new VoiceSent(sender.Number, voice.Frame));
    }

    /// <summary>Frees the seats of those who stayed away for too long. True when the room itself is over.</summary>
    public bool Expire(TimeProvider time)
    {
        for (var i = _seats.Count - 1; i >= 0; i--)
        {
            var seat = _seats[i];
            if (seat.Peer != null || time.GetElapsedTime(seat.AwaySince).TotalMilliseconds < _playerTimeToLive)
                continue;
            // The master needs no replacing here: if anybody was present, Leave has already passed
            // the role on.
            Free(seat);
            Tell(new SeatLost(seat.Number));
        }
        if (_seats.Count > 0)
            return false;
        // The room's time starts only after the last seat is freed, so the two add up: 60 seconds
        // for seats and 30 for the empty room keep it for about 90.
        _emptySince ??= time.GetTimestamp();
        return time.GetElapsedTime(_emptySince.Value).TotalMilliseconds >= _emptyTimeToLive;
    }

    void Tell(RoomMessage message, Seat? except = null)
    {
        foreach (var seat in _seats)
            if (seat != except)
                seat.Peer?.Send(message);
    }

    sealed class Seat(int number, string userId, string nickName)
    {
        public int Number => number;

        public string UserId => userId;

        /// <summary>Null while the member is away.</summary>
        public RoomPeer? Peer { get; set; }

        /// <summary>
        /// Means something only while Peer is null.
        /// </summary>
        public long AwaySince { get; set; }

        public RoomMember Describe() => new(number, userId, nickName, Peer == null);
    }
}
