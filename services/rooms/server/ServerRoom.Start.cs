namespace Mercavia.Services;

/// <summary>
/// How a match begins. Where it costs something each player agrees for himself to what the table says. When enough have, the room counts, takes
/// their stakes and closes: nobody leads there, and a broken line changes nothing. A free table waits for its master, but not for ever.
/// </summary>
sealed partial class ServerRoom
{
    /// <summary>
    /// Milliseconds: that are counted; that are left once nobody else can come; in which somebody says whether he plays when others wait for that, and
    /// when nobody does; in which others may take the seat of who hasn't; and after the count, for the word of whoever has left at its last moment.
    /// </summary>
    const int FullCount = 10_000,
        LastCount = 3000,
        TimeToRead = 45_000,
        Precedence = 3000,
        Grace = 1000;

    /// <summary>Who has come to a cup or a league has looked for it, and his game agrees as he comes. Elsewhere somebody may have been invited.</summary>
    int TimeToAgree => _table.IsForSearchers ? 5000 : 15_000;

    /// <summary>Milliseconds after which a match no longer begins with somebody who is cut off.</summary>
    const int Absence = 3000;

    public bool HasPrice => _table.HasPrice;

    // Place of the last change of what is played here. Who hadn't heard of it can't have agreed to it.
    int _termsPlace;
    long? _countedSince,
        _countEnd,
        _brokenOffAt,
        _fullSince,
        _readySince;

    // The stakes are being taken. Nobody comes in, and nobody's seat is free.
    volatile bool _isBeginning;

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

    void Decide(RoomSeat seat, Agree answer)
    {
        if (Match != null || _isBeginning)
            return;
        // Whoever hasn't said who he is has no face at the table.
        bool isWilling = answer.IsWilling && answer.Seen >= _termsPlace && HasCard(seat);
        if (!isWilling)
            NoteIfQuitting(seat);
        if (HasPrice && !IsForFriends && seat.HasAgreed && !isWilling)
        {
            var conduct = FindConduct(seat.UserId);
            conduct.ChangeMind();
            if (_clock.Now > seat.CameAt + Return || conduct.Changes > MostChanges)
            {
                SendHome(seat, isForGood: true);
                return;
            }
        }
        Note(seat, isWilling);
        // Somebody may have come whom he doesn't want to meet.
        if (isWilling)
            Part(seat);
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
        if (Match != null || _isBeginning || _abroad != null)
            return;
        PartPairs();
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
        // A free seat that is a resident's is nobody else's.
        _fullSince = _seats.Count >= _table.MaxPlayers || IsForResidents ? _fullSince ?? now : null;
        foreach (var seat in undecided)
        foreach (
            var time in new[]
            {
                seat.UndecidedSince + Return,
                seat.UndecidedSince + TimeToRead,
                Math.Max(seat.UndecidedSince, _fullSince ?? 0) + TimeToAgree,
            }
        )
            if (time > now)
                _agenda.Add(this, time);
        var agreed = _seats.Count - undecided.Count;
        if (_countedSince != null && agreed < _table.FewestPlayers)
            _brokenOffAt = now;
        _countedSince = agreed >= _table.FewestPlayers ? _countedSince ?? now : null;
        // Those who are left when a count is broken off look again at once.
        LookForOthers();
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
        if (agreed == MatchProtocol.MostPlayers && !IsForFriends)
            return Math.Min(_countEnd ?? end, _clock.Now + LastCount);
        // Nearly everybody agrees as he comes: only for who doesn't the others wait longer.
        return undecided.Aggregate(end, (last, seat) =>
            Math.Max(last, seat.UndecidedSince + (_clock.Now < seat.UndecidedSince + Return ? LastCount : TimeToAgree))
        );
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

    /// <summary>Whoever looks for a match that goes on doesn't find it any more. Where nobody pays, its master says so.</summary>
    public void End()
    {
        lock (_lock)
        {
            if (!HasPrice || Match is not { IsOver: false } match)
                return;
            _seats.ForEach(NoteIfAlone);
            Match = match with { IsOver = true };
            Write(MatchProtocol.Over);
        }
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
        // All of them go, not only the first: once there's a free place, the others could stay for as long again.
        bool isAwaited = now >= _countEnd || now >= _fullSince + TimeToAgree;
        // Friends wait for each other as long as they like.
        foreach (var seat in _seats.FindAll(seat => !seat.HasAgreed && !IsAtHome(seat) && now >= seat.UndecidedSince + TimeToAgree))
            if (isAwaited)
                SendSilentHome(seat);
            else if (now >= seat.UndecidedSince + TimeToRead)
                SendHome(seat);
        if (!(now >= _countEnd + Grace))
            return;
        var away = _seats.FindAll(IsAway);
        away.ForEach(NoteIfQuitting);
        if (!IsForFriends)
            away.ForEach(seat => SendHome(seat));
        // Friends wait for each other longer than others do.
        else if (away.Count > 0)
        {
            SendRivalsHome();
            Count();
        }
        if (_countEnd == null)
            return;
        _isBeginning = true;
        _ = Begin([.. _seats.Where(seat => seat.HasAgreed)]);
    }

    /// <summary>Others want his seat.</summary>
    void SendSilentHome(RoomSeat seat)
    {
        // The first time it may have been his line. But whoever else wants his seat comes before him.
        var conduct = FindConduct(seat.UserId);
        SendHome(seat, isForGood: conduct.Changes > 0);
        conduct.UnwelcomeUntil = Math.Max(conduct.UnwelcomeUntil, _clock.Now + Precedence);
    }

    /// <summary>A line that has just broken is there again in a moment.</summary>
    bool IsAway(RoomSeat seat) => seat.Peer == null && _clock.Now >= seat.AwaySince + Absence;

    async Task Begin(RoomSeat[] players)
    {
        var match = Draft([.. players.Select(seat => seat.UserId)]);
        // The store asks on a thread of its own.
        var asked = match with { FindGone = () => [.. players.Where(seat => seat.HasGone || IsAway(seat)).Select(seat => seat.UserId)] };
        IReadOnlyList<string>? missing;
        // Whether they have been taken is the store's to say, however long that takes.
        while ((missing = await _matches.Begin(asked).ConfigureAwait(false)) == null)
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
                _matches.GiveUp(match.Players);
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
            var poor = _seats.FindAll(seat => missing.Contains(seat.UserId));
            poor.ForEach(NoteIfQuitting);
            poor.ForEach(seat => Note(seat, isWilling: false));
            // When the first one of two guests goes, the other is at home.
            foreach (var seat in poor.Where(_seats.Contains))
            {
                // By taking another device he has his stake back. To a friend he may say again that he plays.
                bool isOnHisWay = !seat.HasGone && (seat.Peer == null || _clock.Now <= seat.CameAt + Return);
                if (isOnHisWay && IsForFriends)
                    continue;
                SendHome(seat);
                // He may have thought better of it over a slow line: after a while he is welcome again.
                if (!isOnHisWay && !seat.HasGone)
                    FindConduct(seat.UserId).ChangeMind(MostChanges);
            }
            // As the first one went, the second was still there, and seemed to be awaited.
            _countEnd = null;
            Count();
        }
    }
}
