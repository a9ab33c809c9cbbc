namespace Mercavia.Services;

/// <summary>
/// How two friends play against two others. Each pair has a table of its own, and keeps it. The leader of one takes his friend along to the other's, where
/// both places are kept for them: nobody comes there alone.
/// </summary>
sealed partial class ServerRoom
{
    // The two who have set out to others, and when; and until when nobody but them comes in while one sits here.
    string[] _travellers = [];
    long _setOutAt;
    long? _closedUntil;

    /// <summary>Milliseconds for which who is home first waits for the other one, and which a pair has to look elsewhere when others have come in vain.</summary>
    const int Homecoming = 20_000,
        Respite = 12_000;

    /// <summary>Two friends by themselves may settle anew what they play for, as long as they like.</summary>
    bool IsOfFriendsAlone => _table.IsForFriends && _seats.Count <= MatchProtocol.MostPlayers / 2 && _seats.TrueForAll(IsAtHome);

    /// <summary>Its people wait for each other there, and for their host most of all. A pair does so as long as nobody else has come.</summary>
    bool IsAmongFriends => (_table.IsPrivate || IsOfFriendsAlone) && _table.State < MatchProtocol.Ready;

    public bool IsForFriends => _table.IsForFriends;

    /// <summary>A user and the friend beside him, if they are here by themselves. Null when he isn't, or alone.</summary>
    public IReadOnlyList<Company.Guest>? FindPair(string userId)
    {
        if (!IsForFriends || Match != null)
            return null;
        lock (_lock)
            return IsOfFriendsAlone && _seats.Count == 2 && _seats.Exists(seat => seat.UserId == userId)
                ? [.. _seats.Select(FindWord)]
                : null;
    }

    /// <summary>Whether two friends may come to play against those whose table it is. Whoever plays there already finds back.</summary>
    public bool Suits(IReadOnlyList<Company.Guest> pair)
    {
        lock (_lock)
            return Match != null
                || !pair.Any(guest => Distrusts(guest.UserId)) && _seats.Where(IsAtHome).Select(FindWord).All(host => pair.All(host.Suits));
    }

    /// <summary>Whom their leader takes along to others: both play, and nobody can come to them any more. Null while that isn't so.</summary>
    IReadOnlyList<Company.Guest>? FindTravellers(RoomPeer leader)
    {
        lock (_lock)
            return
                IsOfFriendsAlone
                && Match == null
                && leader.Number == _master
                && _seats.Count == MatchProtocol.MostPlayers / 2
                && _seats.TrueForAll(seat => seat.HasAgreed)
                && _table.MaxPlayers < MatchProtocol.MostPlayers
                ? [.. _seats.Select(FindWord)]
                : null;
    }

    /// <summary>What he says of himself.</summary>
    Company.Guest FindWord(RoomSeat seat) => _table.Company.Find(seat.UserId) ?? new Company.Guest(seat.UserId, "", false, []);

    // Those of a pair who may sit down here and haven't gone, until when a count has to begin with them, and whether one has.
    IReadOnlyList<string> _rivals = [];

    // What those two have said of themselves at home.
    IReadOnlyList<Company.Guest> _rivalWords = [];
    long? _rivalsUntil,
        _visitedAt;
    bool _wereRivalsCounted;

    /// <summary>
    /// Keeps both places for another pair that sets out to this one. Nobody else comes to a pair: one alone would only keep others away. False when it plays
    /// for something else, or can't come.
    /// </summary>
    public bool Await(RoomPeer leader, ServerRoom home)
    {
        bool IsSame(string key) => Equals(Listing.Properties.GetValueOrDefault(key), home.Listing.Properties.GetValueOrDefault(key));
        if (
            home == this
            || !IsForFriends
            || !MatchProtocol.Listed.Where(MatchProtocol.IsTerm).All(IsSame)
            || home.FindTravellers(leader) is not { } words
            || !Suits(words)
        )
            return false;
        string[] pair = [.. words.Select(guest => guest.UserId)];
        lock (_lock)
        {
            // Who has let others down plays, too, but keeps nobody else away, nor them from going elsewhere.
            bool isDoubtful = IsDoubtful(pair);
            bool isHeld = _rivalsUntil != null ? isDoubtful || !IsDoubtful(_rivals) : isDoubtful && _clock.Now < _visitedAt + Respite;
            bool IsStaying(RoomSeat seat) => seat.IsResident && (_goneCount >= MostGone || pair.Any(HasWastedTime));
            if (
                Match != null
                || _isBeginning
                || isHeld
                || !IsHomeReady
                || _table.MaxPlayers < MatchProtocol.MostPlayers
                || _seats.Exists(seat => !IsAtHome(seat) && IsStaying(seat))
            )
                return false;
            SendRivalsHome();
            (_rivals, _rivalWords, _wereRivalsCounted) = (pair, words, false);
            AwaitRivals(Expectation);
            Listing = List();
            return true;
        }
    }

    /// <summary>Another pair may have seen it in a list, and be about to set out.</summary>
    bool IsWaitingForRivals => _table.MaxPlayers == MatchProtocol.MostPlayers && IsHomeReady;

    bool IsHomeReady => _seats.Count(seat => IsAtHome(seat) && seat.HasAgreed) == MatchProtocol.MostPlayers / 2;

    bool IsDoubtful(IEnumerable<string> pair) =>
        pair.Any(user => CountQuits(user) >= MostQuits || _matches.Strays.Of(user, _clock.Now) >= MostVainWays);

    /// <summary>Another pair may come in the place of whom this one has. So may residents, else it would wait for ever with him.</summary>
    bool AreRivalsYielding => _table.IsForFriends && Match == null && !_isBeginning && IsDoubtful(_rivals);

    /// <param name="time">Milliseconds.</param>
    void AwaitRivals(int time)
    {
        _rivalsUntil = _clock.Now + time;
        _agenda.Add(this, _rivalsUntil.Value);
    }

    void SendRivalsHome(bool withResidents = false)
    {
        if (_table.IsForFriends && Match == null)
            _seats.FindAll(seat => !IsAtHome(seat) && (withResidents || !seat.IsResident)).ForEach(seat => SendHome(seat));
        if (_rivalsUntil != null)
            _visitedAt = _clock.Now;
        (_rivals, _rivalsUntil) = ([], null);
    }

    void GiveUpSearch()
    {
        if (!_seats.TrueForAll(IsAtHome))
            _letDownAt = _clock.Now;
        SendRivalsHome(withResidents: true);
    }

    /// <summary>Two friends wait longer for each other than others do for them.</summary>
    /// <param name="patience">Milliseconds for which one of them may be cut off.</param>
    void SendRivalsHomeFrom(int patience)
    {
        if (
            !_table.IsForFriends
            || Match != null
            || IsOfFriendsAlone
            || _seats.Find(seat => IsAtHome(seat) && seat.Peer == null && _clock.Now >= seat.AwaySince + patience) is not { } away
        )
            return;
        NoteIfQuitting(away);
        GiveUpSearch();
        _agenda.Add(this, away.AwaySince + PlayerTimeToLive);
    }

    /// <summary>They have come in vain, or not at all: others may.</summary>
    void EndVisit()
    {
        if (!(_clock.Now >= _rivalsUntil) || _countedSince != null)
            return;
        // Nor is it the fault of who is here and plays.
        foreach (string user in _rivals)
            if (_seats.Find(seat => seat.UserId == user) is not { HasAgreed: true })
                NoteIfStraying(user);
        SendRivalsHome();
    }

    /// <summary>He doesn't play with those who wait for him, though they would.</summary>
    void NoteIfStraying(string userId)
    {
        if (!_rivals.Contains(userId))
            return;
        if (IsHomeReady && !_wereRivalsCounted)
            _matches.Strays.Add(userId, _clock.Now);
        _rivals = [.. _rivals.Except([userId])];
        // Without him his friend plays with nobody: others may come.
        if (_rivalsUntil != null)
            AwaitRivals(0);
    }

    /// <summary>Who comes now plays with somebody who sits here, not against him.</summary>
    bool AwaitsFriend => _table.IsForFriends && _seats.Count(seat => IsAtHome(seat) && !seat.IsResident) < MatchProtocol.MostPlayers / 2;

    /// <summary>Two friends haven't said yet that they play, or have thought better of it: nobody comes to them.</summary>
    bool IsUndecided => _table.IsForFriends && !AwaitsFriend && _seats.Exists(seat => IsAtHome(seat) && !seat.HasAgreed);

    int PlayerTimeToLive => IsAmongFriends ? MatchProtocol.FriendPatience : _table.PlayerTimeToLive;

    /// <summary>Two friends play elsewhere. When nothing comes of that they are back, and nobody should sit there.</summary>
    bool IsLeftByFriends => _table.IsForFriends && Match == null && _seats.Count == 0 && _travellers.Length > 0;

    /// <summary>Nobody else comes in, not even between the one's going and the other's.</summary>
    bool IsClosedTo(string userId) =>
        Match == null && (IsLeftByFriends || _seats.Count == 1 && _clock.Now < _closedUntil) && !_travellers.Contains(userId);

    bool IsSettingOut => _clock.Now < _setOutAt + Expectation;

    void NoteSettingOut() => (_travellers, _setOutAt) = ([.. _seats.Select(seat => seat.UserId)], _clock.Now);

    void NoteParting(RoomSeat seat)
    {
        if (IsAtHome(seat) && _seats.Count == 1 && _travellers.Contains(seat.UserId) && IsSettingOut)
            _closedUntil = _clock.Now + Homecoming;
    }

    void NoteHomecoming(string userId)
    {
        if (!_travellers.Contains(userId))
            FindConduct(userId).Visits++;
        else if (_seats.Count == 1)
            _closedUntil = _clock.Now + Homecoming;
        // One of them may only now hear that they go.
        else if (!IsSettingOut)
            _travellers = [];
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

    /// <summary>
    /// Where a newcomer sits, and which residents make room for him there: a friend beside whoever waits for one, and opposite the pair that was led here.
    /// Null for everybody else, and when there is no such place.
    /// </summary>
    (int Place, IReadOnlyList<RoomSeat> Yielding)? FindPlaceAmongFriends(RoomPeer peer)
    {
        bool areYielding = peer.IsResident && AreRivalsYielding;
        bool IsFree(int place) => _seats.TrueForAll(seat => seat.Place != place || areYielding && _rivals.Contains(seat.UserId));
        int side = MatchProtocol.MostPlayers / 2;
        bool isExpected = _rivals.Contains(peer.UserId);
        bool isRival = isExpected || peer.IsResident && _seats.Count(IsAtHome) == side;
        if (
            !isExpected && !(peer.IsResident ? _rivalsUntil == null || areYielding : AwaitsFriend)
            || isRival && _table.MaxPlayers < MatchProtocol.MostPlayers
        )
            return null;
        int[] places = [.. Enumerable.Range(side * (isRival ? 1 - _home : _home), side)];
        // Nobody takes a partner's place while it counts: the match would begin without the one or the other.
        var residents =
            peer.IsResident || !isRival && _countedSince != null
                ? []
                : _seats.FindAll(seat => seat.IsResident && places.Contains(seat.Place));
        // A partner takes a free place first. Two who come together need both.
        if (!isRival && places.Any(IsFree))
            residents = [];
        return
            places.Where(place => IsFree(place) || residents.Exists(seat => seat.Place == place)).Cast<int?>().FirstOrDefault() is { } place
            ? (place, residents)
            : null;
    }
}
