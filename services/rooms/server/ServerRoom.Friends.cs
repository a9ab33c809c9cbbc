namespace Mercavia.Services;

/// <summary>Where friends sit, how long they wait for each other, and whom nobody sees among them.</summary>
sealed partial class ServerRoom
{
    // Users, the last one behind.
    string[] _lastGone = [];

    long _closedAt;

    // When one of two friends set out to others.
    long? _partedAt;

    /// <summary>Two friends by themselves may settle anew what they play for, as long as they like.</summary>
    bool IsOfFriendsAlone => _table.IsForFriends && _seats.Count <= MatchProtocol.MostPlayers / 2 && _seats.TrueForAll(IsAtHome);

    /// <summary>Its people wait for each other there, and for their host most of all. A pair does so as long as nobody else has come.</summary>
    bool IsAmongFriends => (_table.IsPrivate || IsOfFriendsAlone) && _table.State < MatchProtocol.Ready;

    public bool IsForFriends => _table.IsForFriends;

    /// <summary>Who sits here beside a user, by themselves. Null when he isn't here, or alone.</summary>
    public string? FindFriend(string userId)
    {
        if (!IsForFriends || Match != null)
            return null;
        lock (_lock)
            return IsOfFriendsAlone && _seats.Exists(seat => seat.UserId == userId)
                ? _seats.Find(seat => seat.UserId != userId)?.UserId
                : null;
    }

    /// <summary>One of two friends may take the other along to another pair that plays for the same, once nobody can come to them any more.</summary>
    public bool MayLeadTo(ServerRoom others)
    {
        bool IsSame(string key) => Equals(Listing.Properties.GetValueOrDefault(key), others.Listing.Properties.GetValueOrDefault(key));
        if (others == this || others.Match != null || !IsForFriends || !MatchProtocol.Listed.Where(MatchProtocol.IsTerm).All(IsSame))
            return false;
        lock (_lock)
            return Match == null && IsOfFriendsAlone && _table.MaxPlayers < MatchProtocol.MostPlayers;
    }

    /// <summary>Who comes now plays with somebody who sits here, not against him.</summary>
    bool AwaitsFriend => _table.IsForFriends && _seats.Count(seat => IsAtHome(seat) && !seat.IsResident) < MatchProtocol.MostPlayers / 2;

    /// <summary>Two friends haven't said yet that they play, or have thought better of it: nobody comes to them.</summary>
    bool IsUndecided => _table.IsForFriends && !AwaitsFriend && _seats.Exists(seat => IsAtHome(seat) && !seat.HasAgreed);

    int PlayerTimeToLive => IsAmongFriends ? MatchProtocol.FriendPatience : _table.PlayerTimeToLive;

    /// <summary>Two friends play elsewhere. When nothing comes of that they are back, and nobody should sit there.</summary>
    bool IsLeftByFriends => _table.IsForFriends && Match == null && _seats.Count == 0 && _lastGone.Length > 0;

    /// <summary>Nobody else comes in, not even between the one's going and the other's.</summary>
    bool IsClosedTo(string userId) =>
        IsLeftByFriends ? !_lastGone.Contains(userId) : _seats.Count == 1 && _clock.Now < _partedAt + Absence && _lastGone[^1] != userId;

    void NoteParting(RoomSeat seat)
    {
        if (_table.IsForFriends && Match == null && seat.HasAgreed && _seats.Count == 1)
            _partedAt = _clock.Now;
    }

    // Where those sit whose table it is, in twos.
    int _home;

    /// <summary>It's the table of his pair, to which others come, whoever leads there.</summary>
    bool IsAtHome(RoomSeat seat) => _table.IsForFriends && seat.Place / 2 == _home;

    /// <summary>Once both have gone it's the others'.</summary>
    void FindHome()
    {
        if (_seats.Count > 0 && !_seats.Exists(IsAtHome))
            _home = (_seats.Find(seat => seat.Number == _master) ?? _seats[0]).Place / 2;
    }

    /// <summary>He has come to a pair without a partner of his own: as long as he sits there no other pair comes.</summary>
    bool IsAlone(RoomSeat seat) =>
        _table.IsForFriends && !IsAtHome(seat) && !_seats.Exists(other => other.Place == FindPlaceBeside(seat.Place));

    static int FindPlaceBeside(int place) => place ^ 1;

    /// <summary>
    /// Places are kept for some time only. Whoever has kept one for somebody who comes with another friend is believed in nothing: he'd part the two.
    /// </summary>
    /// <param name="friends">With whom he comes.</param>
    void ForgetLiars(string userId, IReadOnlyCollection<string> friends)
    {
        bool IsFriend(int number) => _seats.Exists(seat => seat.Number == number && friends.Contains(seat.UserId));
        _expected.RemoveAll(expected => expected.Until <= _clock.Now);
        if (friends.Count == 0)
            return;
        var liars = _expected
            .Where(expected => expected.User == userId && !IsFriend(expected.By))
            .Select(expected => expected.By)
            .ToHashSet();
        _expected.RemoveAll(expected => liars.Contains(expected.By));
    }

    /// <summary>Who sits here and waits for somebody, or for nobody else while that one says that they belong together. Null for no such friend.</summary>
    RoomSeat? FindFriend(string userId, IReadOnlyCollection<string> friends) =>
        _seats.Find(seat => _expected.Exists(expected => expected.By == seat.Number && expected.User == userId))
        ?? _seats.Find(seat => friends.Contains(seat.UserId) && !_expected.Exists(expected => expected.By == seat.Number));

    /// <summary>
    /// Where a newcomer sits. Who is expected sits beside his friend, and who expects one has a place free beside him: else they'd play against each
    /// other. Null when there is no such place.
    /// </summary>
    /// <param name="friend">Sits here already; null while he doesn't.</param>
    /// <param name="seats">All that are taken.</param>
    int? FindPlace(RoomSeat? friend, bool expectsFriend, IReadOnlyCollection<RoomSeat> seats)
    {
        bool IsFree(int place) => seats.All(seat => seat.Place != place);
        bool IsKept(int place) =>
            seats.Any(seat => seat.Place == FindPlaceBeside(place) && _expected.Exists(expected => expected.By == seat.Number));
        if (!_table.IsForFriends || Match != null || _table.MaxPlayers <= MatchProtocol.MostPlayers / 2)
            return Enumerable.Range(0, seats.Count + 1).First(IsFree);
        if (friend != null)
            return FindPlaceBeside(friend.Place) is var kept && IsFree(kept) ? kept : null;
        return Enumerable
            .Range(0, _table.MaxPlayers)
            .Where(place => IsFree(place) && !IsKept(place) && (!expectsFriend || IsFree(FindPlaceBeside(place))))
            .Select(place => (int?)place)
            .FirstOrDefault();
    }

    bool HasCard(RoomSeat seat) => _kept.Exists(kept => IsCardOf(seat.Number, kept));

    /// <summary>He came to friends, and has never said who he is.</summary>
    bool IsNameless(RoomSeat seat) => _table.IsPrivate && seat.Number != _master && !HasCard(seat);

    /// <summary>
    /// When somebody who came to friends has had so many milliseconds to find a place there. Null for who needs none. Their host gives it to him, and
    /// may have come later.
    /// </summary>
    long? FindTimeToBeSeen(RoomSeat seat, int patience) =>
        _table.IsPrivate && Match == null && seat.Number != _master && (!seat.IsSeen || seat.IsInDoubt)
            ? patience + Math.Max(seat.CameAt, _seats.Find(other => other.Number == _master)?.CameAt ?? 0)
            : null;

    /// <summary>Who has been seen may have made himself unseen.</summary>
    void SeekAgain(RoomSeat seat)
    {
        if (!seat.IsSeen || seat.IsInDoubt)
            return;
        seat.IsInDoubt = true;
        _agenda.Add(this, _clock.Now + Absence);
    }

    /// <summary>
    /// Whom nobody sees among friends, nor can send away, though he has been there for so long. What their host's game has told says so: a card may be
    /// one that nobody can read.
    /// </summary>
    List<RoomSeat> FindUnseen(int patience)
    {
        var due = _seats.FindAll(seat => _clock.Now >= FindTimeToBeSeen(seat, patience));
        bool hasHost = _seats.Exists(seat => seat.Number == _master && seat.Peer != null);
        // Whoever knocks again and again mustn't have the whole lobby heard each time.
        if (hasHost && due.Exists(seat => !(_clock.Now < seat.SoughtAt + Absence)))
        {
            var seen = _matches.FindPlayers(_log.Copy(Name), _seats.Select(seat => seat.UserId));
            due.ForEach(seat =>
                (seat.IsSeen, seat.IsInDoubt, seat.SoughtAt) = (HasCard(seat) && seen.Contains(seat.UserId), false, _clock.Now)
            );
        }
        return due.FindAll(seat => !seat.IsSeen && (hasHost || IsNameless(seat)));
    }

    /// <summary>Who came too late to play among friends goes by himself. Whoever stays would hear all that they say.</summary>
    void SendListenersHome()
    {
        if (Match is { } match && _table.IsPrivate && _clock.Now >= _closedAt + Absence)
            _seats.FindAll(seat => !match.Players.Contains(seat.UserId)).ForEach(seat => SendHome(seat));
    }
}
