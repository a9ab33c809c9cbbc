namespace Mercavia.Services;

/// <summary>
/// How a match begins that costs its players something. Each of them agrees for himself to what the table says. When enough have, the room counts,
/// takes their stakes and closes: nobody leads here, and a broken line changes nothing.
/// </summary>
sealed partial class ServerRoom
{
    /// <summary>
    /// Milliseconds: that are counted; that are left once nobody else can come; in which who comes in says whether he plays; and after the count, for
    /// the word of whoever has left at its last moment.
    /// </summary>
    const int FullCount = 10_000,
        LastCount = 3000,
        TimeToAgree = 15_000,
        Grace = 1000;

    /// <summary>Milliseconds after which a match no longer begins with somebody who is cut off.</summary>
    const int Absence = 3000;

    /// <summary>Milliseconds without a decision after which a match is broken off. Who plays answers within minutes, or others do it for him.</summary>
    const int Silence = 10 * 60_000;

    /// <summary>So often a user comes back to a lobby that he has left.</summary>
    const int MostReturns = 3;

    bool HasPrice => _table.HasPrice;

    // Users who left the lobby by their own will, and how often. Who couldn't pay isn't let in again.
    readonly Dictionary<string, int> _farewells = [];

    // Place of the last change of what is played here. Who hadn't heard of it can't have agreed to it.
    int _termsPlace;
    long? _countedSince,
        _countEnd;

    // When somebody decided something last, or the match began.
    long _decidedAt;

    // The stakes are being taken. Nobody comes in, and nobody's seat is free.
    volatile bool _isBeginning;

    /// <summary>Whether a user should be led here who looks for any table. He isn't to one that he has given up.</summary>
    public bool Attracts(string userId)
    {
        lock (_lock)
            return !_farewells.ContainsKey(userId);
    }

    bool MayComeToPlay(string userId) =>
        !_isBeginning && !(_countedSince + FullCount <= _clock.Now) && _farewells.GetValueOrDefault(userId) <= MostReturns;

    void Decide(RoomSeat seat, Agree answer)
    {
        if (!HasPrice || Match != null || _isBeginning)
            return;
        // Whoever hasn't said who he is has no place on the board.
        bool isSeated = _kept.Exists(kept => IsCardOf(seat.Number, kept));
        seat.Decide(answer.IsWilling && isSeated && answer.Seen >= _termsPlace, _clock.Now);
        Listing = List();
        Count();
    }

    /// <summary>Something else is played here now: nobody has agreed to that.</summary>
    void ChangeTerms()
    {
        _termsPlace = _lastPlace;
        _seats.ForEach(seat => seat.Decide(false, _clock.Now));
        Listing = List();
        Count();
    }

    /// <summary>Counts as soon as enough have agreed, and no more when one of them goes. Call it after whatever may change that.</summary>
    void Count()
    {
        if (!HasPrice || Match != null || _isBeginning)
            return;
        var now = _clock.Now;
        var undecided = _seats.FindAll(seat => !seat.HasAgreed);
        foreach (var seat in undecided.Where(seat => seat.UndecidedSince + TimeToAgree > now))
            _agenda.Add(this, seat.UndecidedSince + TimeToAgree);
        var agreed = _seats.Count - undecided.Count;
        _countedSince = agreed >= _table.FewestPlayers ? _countedSince ?? now : null;
        var end = _countedSince + FullCount;
        if (end != null && agreed == MatchProtocol.MostPlayers && !_table.IsForFriends)
            end = Math.Min(end.Value, Math.Min(_countEnd ?? long.MaxValue, now + LastCount));
        foreach (var seat in undecided)
            end = end == null ? null : Math.Max(end.Value, seat.UndecidedSince + TimeToAgree);
        if (end == _countEnd)
            return;
        _countEnd = end;
        if (end != null)
            _agenda.Add(this, end.Value + Grace);
        Write(end == null ? 0 : MatchProtocol.Counting);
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
        if (!HasPrice || Match != null || _isBeginning)
            return;
        var now = _clock.Now;
        // Friends wait for each other as long as they like.
        if (!_table.IsForFriends || _table.MaxPlayers > MatchProtocol.MostPlayers / 2)
            foreach (var seat in _seats.FindAll(seat => !seat.HasAgreed && now >= seat.UndecidedSince + TimeToAgree))
                SendHome(seat);
        if (!(now >= _countEnd + Grace))
            return;
        // A line that has just broken is there again in a moment.
        foreach (var seat in _seats.FindAll(seat => seat.Peer == null && now >= seat.AwaySince + Absence))
            SendHome(seat);
        if (_countEnd == null)
            return;
        _isBeginning = true;
        var table = _table.Copy();
        var players = _seats.Where(seat => seat.HasAgreed).Select(seat => seat.UserId);
        _ = Begin(
            new NotedMatch(Guid.NewGuid().ToString("N"), Name, [.. players], MatchProtocol.StakeOf(table))
            {
                IsTournament = MatchProtocol.IsTournament(table),
                IsLeague = MatchProtocol.IsLeague(table),
                Region = Region,
            }
        );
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
                Match = match;
                _matches.Add(this, match.Players);
                Write(MatchProtocol.Ready);
                _hasChance = true;
                Write(MatchProtocol.Playing, _draw());
                _decidedAt = _clock.Now;
                _agenda.Add(this, _decidedAt + Silence);
                return;
            }
            // Nobody has paid. The others stay, and wait for somebody else.
            (_countedSince, _countEnd) = (null, null);
            Write(0);
            foreach (var seat in _seats.FindAll(seat => missing.Contains(seat.UserId)))
            {
                _farewells[seat.UserId] = MostReturns + 1;
                SendHome(seat);
            }
            Count();
        }
    }

    /// <summary>Prizes of everybody wait for matches that go on: nobody keeps one open by saying nothing.</summary>
    void EndSilence()
    {
        if (!HasPrice || Match is not { IsOver: false })
            return;
        if (_clock.Now < _decidedAt + Silence)
        {
            _agenda.Add(this, _decidedAt + Silence);
            return;
        }
        _gone = [.. Match.Players];
        _seats.ToList().ForEach(SendHome);
    }

    /// <summary>Frees a member's seat, and leaves him his line.</summary>
    void SendHome(RoomSeat seat)
    {
        var peer = seat.Peer;
        Leave(seat, keepSeat: false);
        peer?.TellThatHeHasLeft();
    }
}
