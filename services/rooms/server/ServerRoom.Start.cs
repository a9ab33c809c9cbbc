namespace Mercavia.Services;

/// <summary>
/// How a match begins. Where it costs something each player agrees for himself to what the table says. When enough have, the room counts, takes
/// their stakes and closes: nobody leads there, and a broken line changes nothing. A free table waits for its master, but not for ever.
/// </summary>
sealed partial class ServerRoom
{
    /// <summary>
    /// Milliseconds: that are counted; that are left once nobody else can come; in which somebody says whether he plays when others wait for that, and
    /// when nobody does; and after the count, for the word of whoever has left at its last moment.
    /// </summary>
    const int FullCount = 10_000,
        LastCount = 3000,
        TimeToAgree = 15_000,
        TimeToRead = 45_000,
        Grace = 1000;

    /// <summary>Milliseconds in which somebody who comes back says that he doesn't play as yet. Later he leaves the others in the lurch.</summary>
    const int Return = 2000;

    /// <summary>Milliseconds after which a match no longer begins with somebody who is cut off.</summary>
    const int Absence = 3000;

    /// <summary>Milliseconds after which a master leads no longer who lets all wait that are ready.</summary>
    const int MasterPatience = 60_000;

    /// <summary>
    /// Milliseconds in which a match takes at least so many decisions: who plays answers within a minute or two, or others do it for him. Else it's
    /// broken off.
    /// </summary>
    const int Silence = 10 * 60_000,
        FewestDecisions = 3;

    /// <summary>The same where nobody pays: friends may go and eat. But it doesn't stand for days when it has long been forgotten elsewhere.</summary>
    const int FreeSilence = 12 * 3_600_000;

    /// <summary>So often a user may think better of it, and come back.</summary>
    const int MostChanges = 2;

    /// <summary>So often he may let others down at the last moment. Then they come to him for a while, not he to them.</summary>
    const int MostQuits = 2;

    /// <summary>For so many who then go without a match residents make way. Else each of them would keep the others waiting.</summary>
    const int MostGone = 2;

    /// <summary>So often he may sit down at one table.</summary>
    const int MostVisits = 20;

    /// <summary>So often he may come to a table whose lobby is open, a broken line counted. Else the host's answers would use up what he may say.</summary>
    const int MostReturns = 60;

    public bool HasPrice => _table.HasPrice;

    // By user. Who hasn't the stake, has kept others waiting for nothing, or was sent away, isn't let in again.
    readonly Dictionary<string, int> _changesOfMind = [];

    /// <summary>How often somebody has sat down here. Each time the others' games tell him how the table stands.</summary>
    readonly Dictionary<string, int> _visits = [];

    // Place of the last change of what is played here. Who hadn't heard of it can't have agreed to it.
    int _termsPlace;
    long? _countedSince,
        _countEnd,
        _fullSince,
        _aloneSince,
        _readySince;
    long _closedAt;
    int _goneCount;

    // Decisions that the match had taken when it was last asked, and when it's asked again.
    int _decided;
    long _silentUntil;

    // The stakes are being taken. Nobody comes in, and nobody's seat is free.
    volatile bool _isBeginning;

    /// <summary>Two friends by themselves may settle anew what they play for, as long as they like.</summary>
    bool IsOfFriendsAlone => _table.IsForFriends && _seats.Count <= MatchProtocol.MostPlayers / 2;

    /// <summary>Its people wait for each other there, and for their host most of all. A pair does so as long as nobody else has come.</summary>
    bool IsAmongFriends => (_table.IsPrivate || IsOfFriendsAlone) && _table.State < MatchProtocol.Ready;

    int PlayerTimeToLive => IsAmongFriends ? MatchProtocol.FriendPatience : _table.PlayerTimeToLive;

    // Users, the last one behind.
    string[] _lastGone = [];

    /// <summary>It's the table of his pair, to which others come.</summary>
    bool IsAtHome(RoomSeat seat) =>
        _table.IsForFriends && _seats.Find(other => other.Number == _master) is { } master && master.Place / 2 == seat.Place / 2;

    /// <summary>He has come to a pair without a partner of his own: as long as he sits there no other pair comes.</summary>
    bool IsAlone(RoomSeat seat) =>
        _table.IsForFriends && !IsAtHome(seat) && !_seats.Exists(other => other.Place == FindPlaceBeside(seat.Place));

    static int FindPlaceBeside(int place) => place ^ 1;

    /// <summary>Two friends play elsewhere. When nothing comes of that they are back, and nobody should sit there.</summary>
    bool IsLeftByFriends => _table.IsForFriends && Match == null && _seats.Count == 0 && _lastGone.Length > 0;

    /// <summary>Whether a user should be led here who looks for any table. He isn't to one that he has given up.</summary>
    public bool Attracts(string userId)
    {
        lock (_lock)
            return !_changesOfMind.ContainsKey(userId);
    }

    /// <summary>
    /// Since when somebody waits here who has agreed to play, or a whole pair of friends. Null where nobody does: who has just let others down doesn't
    /// count.
    /// </summary>
    public long? WaitsSince
    {
        get
        {
            lock (_lock)
            {
                if (!HasPrice)
                    return null;
                var times = _seats
                    .Where(seat => seat is { HasAgreed: true, Peer: not null, IsResident: false } && CountQuits(seat.UserId) == 0)
                    .Select(seat => seat.CameAt)
                    .Order();
                return times.Cast<long?>().ElementAtOrDefault(_table.IsForFriends ? MatchProtocol.MostPlayers / 2 - 1 : 0);
            }
        }
    }

    /// <summary>Others have agreed to play with him, and the service counts.</summary>
    void NoteIfQuitting(RoomSeat seat)
    {
        // A resident only makes room.
        if (!seat.IsResident && seat.HasAgreed && _countedSince != null && Match == null && !_isBeginning)
            _matches.Quitters.Add(seat.UserId, _clock.Now);
    }

    int CountQuits(string userId) => _matches.Quitters.Of(userId, _clock.Now);

    /// <summary>He has lately kept people waiting for nothing. He may do so no more in a resident's place.</summary>
    bool HasWastedTime(string userId) => CountQuits(userId) + _matches.Silent.Of(userId, _clock.Now) > 0;

    bool IsTooUnreliable(string userId) => HasPrice && !_table.IsForFriends && _seats.Count > 0 && CountQuits(userId) >= MostQuits;

    bool MayComeToPlay(string userId) =>
        !_isBeginning
        && !(_countedSince + FullCount <= _clock.Now)
        && _changesOfMind.GetValueOrDefault(userId) <= MostChanges
        && _visits.GetValueOrDefault(userId) < MostVisits;

    int CountVisit(string userId) => _visits[userId] = _visits.GetValueOrDefault(userId) + 1;

    /// <summary>
    /// Where a newcomer sits. Who is expected sits beside his friend, and who expects one has a place free beside him: else they'd play against each
    /// other. Null when there is no such place.
    /// </summary>
    /// <param name="seats">All that are taken.</param>
    int? FindPlace(string userId, bool expectsFriend, IReadOnlyCollection<RoomSeat> seats)
    {
        bool IsFree(int place) => seats.All(seat => seat.Place != place);
        bool IsKept(int place) =>
            seats.Any(seat =>
                seat.Place == FindPlaceBeside(place)
                && _expected.Values.Any(expected => expected.By == seat.Number && expected.Until > _clock.Now)
            );
        if (!_table.IsForFriends || Match != null || _table.MaxPlayers <= MatchProtocol.MostPlayers / 2)
            return Enumerable.Range(0, seats.Count + 1).First(IsFree);
        if (_expected.TryGetValue(userId, out var expected) && seats.FirstOrDefault(seat => seat.Number == expected.By) is { } friend)
            return FindPlaceBeside(friend.Place) is var kept && IsFree(kept) ? kept : null;
        return Enumerable
            .Range(0, _table.MaxPlayers)
            .Where(place => IsFree(place) && !IsKept(place) && (!expectsFriend || IsFree(FindPlaceBeside(place))))
            .Select(place => (int?)place)
            .FirstOrDefault();
    }

    /// <summary>The match that would begin with these players.</summary>
    public NotedMatch Draft(IReadOnlyList<string> players)
    {
        Dictionary<string, object?> table;
        lock (_lock)
            table = _table.Copy();
        return new NotedMatch(Guid.NewGuid().ToString("N"), Name, players, MatchProtocol.StakeOf(table))
        {
            IsTournament = MatchProtocol.IsTournament(table),
            IsLeague = MatchProtocol.IsLeague(table),
            HasPartners = MatchProtocol.HasPartners(table),
            Region = Region,
        };
    }

    /// <summary>Whether it matters what he says: he hasn't said so before, and knows what is played.</summary>
    public bool Awaits(RoomPeer peer, Agree answer)
    {
        lock (_lock)
            return answer.Seen >= _termsPlace && _seats.Exists(seat => seat.Peer == peer && !seat.HasAgreed);
    }

    /// <summary>He says that he plays, but hasn't the stake for it: nobody waits for him. A friend may still get it.</summary>
    public void Refuse(RoomPeer peer)
    {
        lock (_lock)
            if (
                peer.Room == this
                && Match == null
                && !_isBeginning
                && !IsOfFriendsAlone
                && _seats.Find(seat => seat.Peer == peer) is { } seat
            )
                SendHome(seat, isForGood: true);
    }

    /// <summary>He plays elsewhere: here nobody waits for him.</summary>
    public void LetGo(string userId)
    {
        lock (_lock)
            if (HasPrice && Match == null && !_isBeginning && _seats.Find(seat => seat.UserId == userId && seat.HasAgreed) is { } seat)
                SendHome(seat, isForGood: true);
    }

    void Decide(RoomSeat seat, Agree answer)
    {
        if (Match != null || _isBeginning)
            return;
        // Whoever hasn't said who he is has no face at the table.
        bool isWilling = answer.IsWilling && answer.Seen >= _termsPlace && HasCard(seat);
        if (!isWilling)
            NoteIfQuitting(seat);
        if (_countedSince == null && IsAtHome(seat) && seat.HasAgreed && !isWilling)
            // A pair gives up its search. Whoever has come to it looks elsewhere.
            _seats.FindAll(other => !IsAtHome(other)).ForEach(other => SendHome(other));
        else if (HasPrice && !IsOfFriendsAlone && seat.HasAgreed && !isWilling)
        {
            ChangeMind(seat.UserId);
            if (_clock.Now > seat.CameAt + Return || _changesOfMind[seat.UserId] > MostChanges)
            {
                SendHome(seat, isForGood: true);
                return;
            }
        }
        Note(seat, isWilling);
        Listing = List();
        Count();
    }

    /// <summary>All see who plays by the service's word alone.</summary>
    void Note(RoomSeat seat, bool isWilling)
    {
        if (seat.HasAgreed == isWilling)
            return;
        seat.Decide(isWilling, _clock.Now);
        // No match depends on it: its log can do without.
        Send(Number(new MemberDecided(seat.Number, isWilling)));
    }

    bool HasCard(RoomSeat seat) => _kept.Exists(kept => IsCardOf(seat.Number, kept));

    /// <summary>He came to friends, and has never said who he is.</summary>
    bool IsNameless(RoomSeat seat) => _table.IsPrivate && seat.Number != _master && !HasCard(seat);

    /// <summary>
    /// When somebody who came to friends has had so many milliseconds to find a place there. Null for who needs none. Their host gives it to him, and
    /// may have come later.
    /// </summary>
    long? FindTimeToBeSeen(RoomSeat seat, int patience) =>
        _table.IsPrivate && Match == null && seat.Number != _master && !seat.IsSeen
            ? patience + Math.Max(seat.CameAt, _seats.Find(other => other.Number == _master)?.CameAt ?? 0)
            : null;

    /// <summary>
    /// Whom nobody sees among friends, nor can send away, though he has been there for so long. What their host's game has told says so: a card may be
    /// one that nobody can read.
    /// </summary>
    List<RoomSeat> FindUnseen(int patience)
    {
        var due = _seats.FindAll(seat => _clock.Now >= FindTimeToBeSeen(seat, patience));
        bool hasHost = _seats.Exists(seat => seat.Number == _master && seat.Peer != null);
        if (due.Count > 0 && hasHost)
        {
            var seen = _matches.FindPlayers(_log.Copy(Name), _seats.Select(seat => seat.UserId));
            due.ForEach(seat => seat.IsSeen = HasCard(seat) && seen.Contains(seat.UserId));
        }
        return due.FindAll(seat => !seat.IsSeen && (hasHost || IsNameless(seat)));
    }

    /// <summary>Who came too late to play among friends goes by himself. Whoever stays would hear all that they say.</summary>
    void SendListenersHome()
    {
        if (Match is { } match && _table.IsPrivate && _clock.Now >= _closedAt + Absence)
            _seats.FindAll(seat => !match.Players.Contains(seat.UserId)).ForEach(seat => SendHome(seat));
    }

    void ChangeMind(string userId) => _changesOfMind[userId] = _changesOfMind.GetValueOrDefault(userId) + 1;

    /// <summary>Something else is played here now: nobody has agreed to that.</summary>
    void ChangeTerms()
    {
        _termsPlace = _lastPlace;
        _seats.ForEach(seat => Note(seat, isWilling: false));
        Listing = List();
        Count();
    }

    /// <summary>Counts as soon as enough have agreed, and no more when one of them goes. Call it after whatever may change that.</summary>
    void Count()
    {
        if (Match != null || _isBeginning)
            return;
        var now = _clock.Now;
        if (!HasPrice)
        {
            _readySince =
                _seats.Count > 1 && _seats.TrueForAll(seat => seat is { HasAgreed: true, Peer: not null }) ? _readySince ?? now : null;
            if (_readySince is { } ready)
                _agenda.Add(this, ready + MasterPatience);
            foreach (var time in _seats.Select(seat => FindTimeToBeSeen(seat, TimeToRead)))
                if (time > now)
                    _agenda.Add(this, time.Value);
            return;
        }
        var undecided = _seats.FindAll(seat => !seat.HasAgreed);
        _fullSince = _seats.Count >= _table.MaxPlayers ? _fullSince ?? now : null;
        foreach (var seat in undecided)
        foreach (var time in new[] { seat.UndecidedSince + TimeToRead, Math.Max(seat.UndecidedSince, _fullSince ?? 0) + TimeToAgree })
            if (time > now)
                _agenda.Add(this, time);
        _aloneSince = _seats.Exists(IsAlone) ? _aloneSince ?? now : null;
        if (_aloneSince is { } alone)
            _agenda.Add(this, alone + Expectation);
        var agreed = _seats.Count - undecided.Count;
        _countedSince = agreed >= _table.FewestPlayers ? _countedSince ?? now : null;
        var end = FindEnd(agreed, undecided);
        if (end == _countEnd)
            return;
        _countEnd = end;
        if (end != null)
            _agenda.Add(this, end.Value + Grace);
        Write(end == null ? 0 : MatchProtocol.Counting);
    }

    /// <summary>When the count ends that has begun. It takes no less time than has been told, but when all are there.</summary>
    long? FindEnd(int agreed, List<RoomSeat> undecided)
    {
        if (_countedSince is not { } since)
            return null;
        var end = Math.Max(since + FullCount, _countEnd ?? 0);
        if (agreed == MatchProtocol.MostPlayers && !_table.IsForFriends)
            return Math.Min(_countEnd ?? end, _clock.Now + LastCount);
        return undecided.Aggregate(end, (last, seat) => Math.Max(last, seat.UndecidedSince + TimeToAgree));
    }

    /// <summary>Tells how far the room has come, in the name of whoever leads it.</summary>
    void Write(int state, int? chance = null)
    {
        _table.SetState(state);
        var told = new Dictionary<string, object?> { [MatchProtocol.State] = state, [MatchProtocol.Countdown] = CountLeft };
        if (chance is { } number)
        {
            _table.SetChance(number);
            told[MatchProtocol.Chance] = number;
        }
        Tell(new RoomChanged(_master, told, _table.MaxPlayers));
        Listing = List();
    }

    int? CountLeft => Match == null && _countEnd is { } end ? (int)Math.Max(0, end - _clock.Now) : null;

    /// <summary>Begins the match when its time has come. Who hasn't agreed by then gives up his seat.</summary>
    void Begin()
    {
        if (Match != null || _isBeginning)
            return;
        var now = _clock.Now;
        if (!HasPrice)
        {
            // His line may have been too slow: he may come again.
            FindUnseen(TimeToRead).ForEach(seat => SendHome(seat));
            return;
        }
        // Friends wait for each other as long as they like.
        if (!IsOfFriendsAlone || _table.MaxPlayers > MatchProtocol.MostPlayers / 2)
            foreach (var seat in _seats.FindAll(seat => !seat.HasAgreed && now >= seat.UndecidedSince + TimeToAgree))
                if (now >= _countEnd || now >= _fullSince + TimeToAgree)
                {
                    _matches.Silent.Add(seat.UserId, now);
                    SendHome(seat, isForGood: true);
                }
                // Pairs agree as they come: who sits silently at another's table keeps both from playing.
                else if (!IsAtHome(seat) && (_table.IsForFriends || now >= seat.UndecidedSince + TimeToRead))
                    SendHome(seat);
        // No partner has come to the place that was kept beside him.
        if (now >= _aloneSince + Expectation)
            _seats.FindAll(IsAlone).ForEach(seat => SendHome(seat, isForGood: true));
        if (!(now >= _countEnd + Grace))
            return;
        // A line that has just broken is there again in a moment.
        foreach (var seat in _seats.FindAll(seat => seat.Peer == null && now >= seat.AwaySince + Absence))
            SendHome(seat);
        if (_countEnd == null)
            return;
        _isBeginning = true;
        _ = Begin(Draft([.. _seats.Where(seat => seat.HasAgreed).Select(seat => seat.UserId)]));
    }

    async Task Begin(NotedMatch match)
    {
        IReadOnlyList<string>? missing;
        // Whether they have been taken is the store's to say, however long that takes.
        while ((missing = await _matches.Begin(match).ConfigureAwait(false)) == null)
            await Task.Delay(AskAgain).ConfigureAwait(false);
        lock (_lock)
        {
            _isBeginning = false;
            // Whose seat has waited for that.
            _agenda.Add(this, _clock.Now + _table.PlayerTimeToLive);
            if (missing.Count == 0)
            {
                OpenLog();
                Match = match;
                _matches.Add(this, match.Players);
                Write(MatchProtocol.Ready);
                _hasChance = true;
                Write(MatchProtocol.Playing, _draw());
                WaitForSilence();
                return;
            }
            // Nobody has paid. If the others are enough, they have waited for long enough; else they wait for somebody else.
            (_countedSince, _countEnd) = (_clock.Now - FullCount, null);
            Write(0);
            foreach (var seat in _seats.FindAll(seat => missing.Contains(seat.UserId)))
                SendHome(seat, isForGood: true);
            Count();
        }
    }

    /// <summary>All are ready at a free table, and nothing comes of it: somebody else should lead.</summary>
    void Depose()
    {
        if (HasPrice || Match != null || !(_clock.Now >= _readySince + MasterPatience))
            return;
        _readySince = null;
        if ((_seats.Find(IsHeir) ?? _seats.Find(seat => seat.Number != _master)) is { } heir)
            Appoint(heir.Number);
        Count();

        // So that everybody has his turn.
        bool IsHeir(RoomSeat seat) => seat.Number > _master && seat.Peer != null;
    }

    void WaitForSilence()
    {
        _silentUntil = _clock.Now + (HasPrice ? Silence : FreeSilence);
        _agenda.Add(this, _silentUntil);
    }

    /// <summary>
    /// Prizes of everybody wait for matches that go on: nobody keeps one open by saying nothing, or nothing that counts, or that it's over.
    /// </summary>
    void EndSilence()
    {
        if (Match == null || _clock.Now < _silentUntil)
            return;
        int decided = _guard.CountTaken(_log.Copy(Name));
        bool isPlayed = decided >= _decided + FewestDecisions;
        _decided = decided;
        WaitForSilence();
        if (isPlayed)
            return;
        _gone = [.. Match.Players];
        _seats.ToList().ForEach(seat => SendHome(seat));
    }

    /// <summary>Frees a member's seat, and leaves him his line.</summary>
    /// <param name="isForGood">He isn't let in again.</param>
    void SendHome(RoomSeat seat, bool isForGood = false)
    {
        if (isForGood)
            _changesOfMind[seat.UserId] = MostChanges + 1;
        else
            ChangeMind(seat.UserId);
        var peer = seat.Peer;
        Leave(seat, keepSeat: false);
        peer?.TellThatHeHasLeft();
    }
}
