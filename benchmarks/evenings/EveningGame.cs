using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>Does with its client what the real game does, from its start at one of somebody's devices to its end.</summary>
sealed class EveningGame
{
    /// <summary>Milliseconds between two steps, after which it looks once more for a match, and in which the host sees who sits with him.</summary>
    const int Pace = 500,
        ToLookAgain = 15_000,
        Glance = 3000;

    readonly Evening _evening;
    readonly EveningPerson _player;
    readonly long _startedAt;

    // Of whom it knows at this table who he is, by their numbers there.
    readonly HashSet<int> _faces = [];

    // What he wants to play, or with whom.
    EveningTable? _wish;
    EveningPerson? _host;

    // Where he sat last, as he saw it, and who led there when he came; and the match that he has told the backend of.
    JoinedRoom? _last,
        _match;
    string? _leader;

    // To which table he goes back, by its name or its number.
    string? _back;

    // It has asked whether a match goes on that has his stake, and once more when a count was over that may have had him in it.
    bool _hasLooked,
        _hasLookedAgain;

    // Since when the backend has said that he plays, and no match was found.
    long? _missingSince;

    // To a table that somebody has named.
    bool _isOnHisWay;

    // As he was told last.
    bool _isCounting;

    // He has left the table by himself; and he has still to say that he has given up the match from which he was cut off.
    bool _hasLeft,
        _hasToGiveUp;

    // Whom it has given a place as their host's.
    string _seated = "";
    long _next,
        _playsAt;

    /// <param name="table">Which it remembers.</param>
    public EveningGame(Evening evening, EveningPerson player, string? table = null)
    {
        (_evening, _player, _startedAt, _back) = (evening, player, evening.Now, table);
        Client = evening.Rooms.CreateClient(player.Name);
        Client.RoomJoined += () => OnJoined(Client.Room!);
        Client.RoomLeft += () => OnLeft(isLost: Client.State == RoomClientState.Disconnecting);
        Client.EventReceived += said =>
        {
            if (said.Code == MatchProtocol.Card)
                _faces.Add(said.Sender);
        };
    }

    public RoomClient Client { get; }

    /// <summary>When he was cut off from a table last.</summary>
    public long LostAt { get; private set; }

    public JoinedRoom? Lobby => Client.Room is { IsLobby: true } room ? room : null;

    /// <summary>By which the next game finds back there: its number, as friends tell it each other.</summary>
    public string? Table => (Client.Room?.Name ?? _back) is { } name ? MatchProtocol.ShortNameOf(name) : null;

    /// <summary>When he has come to his table, or found back there.</summary>
    public long CameAt { get; private set; }

    public bool Knows(RoomMember member) => _faces.Contains(member.Number);

    /// <summary>He neither plays nor wants to.</summary>
    public bool IsIdle => Client.Room == null && (_wish, _host, _back) == (null, null, null);

    public void Play(EveningTable wish) => _wish = wish;

    public void Visit(EveningPerson host) => _host = host;

    /// <summary>He doesn't want to play yet. Whoever leads a table does so meanwhile, too.</summary>
    public void Pause(int time) => _playsAt = _evening.Now + time;

    void Rest(int time) => _next = _evening.Now + time;

    public void End() => Client.Dispose();

    public void Cut()
    {
        if (Client.Room != null)
            LostAt = _evening.Now;
        Client.Cut();
    }

    public void Leave(bool keepSeat = false) => _hasLeft |= Client.LeaveRoom(keepSeat);

    /// <summary>That he can give up. Among friends he could come back.</summary>
    public JoinedRoom? Match =>
        Client is { State: RoomClientState.InRoom, Room: { IsLobby: false } match } && !MatchProtocol.IsPrivate(match.Properties)
            ? match
            : null;

    /// <summary>He doesn't want to play on.</summary>
    public void GiveUp()
    {
        if (Match is not { } match)
            return;
        _player.GivenUp[match.Name] = false;
        SayFarewell(match, isOver: false);
    }

    /// <summary>The same, while he still sits there at another device.</summary>
    public void Forsake(JoinedRoom match)
    {
        _player.GivenUp[match.Name] = false;
        _evening.Bank.OnLeaving(_player, match, isOver: false);
        _hasToGiveUp = _hasLooked = true;
    }

    void SayFarewell(JoinedRoom match, bool isOver)
    {
        _evening.Bank.OnLeaving(_player, match, isOver);
        Client.SendEvent(MatchProtocol.Farewell, $"{match.OwnNumber}", EventReceivers.All);
        Leave(keepSeat: true);
    }

    /// <summary>Says who he is, and whom he avoids.</summary>
    public void Introduce()
    {
        var word = new Dictionary<string, object?>
        {
            [MatchProtocol.Members] = _player.Name,
            [MatchProtocol.Avoided] = string.Join(' ', _player.Blocked),
        };
        _player.IntroducedAt = Lobby != null && Client.SetProperties(word) ? _evening.Now : null;
    }

    static string Describe(JoinedRoom room) => string.Join(", ", room.Members.Select(member => member.UserId));

    void OnJoined(JoinedRoom room)
    {
        _player.Tell($"sits in {room.Name} with {Describe(room)}");
        (_last, _leader, _back, _missingSince) = (room, room.Find(room.MasterNumber)?.UserId, null, null);
        (_hasLeft, _seated, CameAt, _playsAt) = (false, "", _evening.Now, 0);
        _faces.Clear();
        Rest(Pace);
        if (!room.IsLobby)
        {
            _evening.Rules.OnCalled(_player, room.Name);
            // He plays on after all.
            _player.GivenUp.Remove(room.Name);
            return;
        }
        _evening.Rules.OnCome(_player.Name, room.Name);
        Client.SendEvent(MatchProtocol.Card, _player.Name, EventReceivers.All);
        Introduce();
    }

    void OnLeft(bool isLost)
    {
        _hasLooked = false;
        Rest(isLost ? Pace : 3000);
        // He finds back when his line has broken.
        if (isLost)
        {
            // He may notice it late.
            if (LostAt < CameAt)
                LostAt = _evening.Now;
            _hasToGiveUp = _player.GivenUp.ContainsKey(_last!.Name);
            _back = _hasToGiveUp ? null : _last.Name;
            _player.LoseWord();
        }
        else
            (_wish, _host) = (null, null);
        if (!isLost && _player.GivenUp.ContainsKey(_last!.Name))
            _player.GivenUp[_last.Name] = true;
        if (!isLost && !_hasLeft && _player.Game == this)
            _evening.Rules.OnSentOut(_player, _last!);
    }

    public void Step()
    {
        Client.Pump();
        if (Client.Room is { Countdown.Seconds: > 0 } table)
            _player.Counted.Add(table.Name);
        if (_isCounting != (Lobby?.Countdown != null))
            _player.Tell((_isCounting = !_isCounting) ? $"sees a count with {Describe(Lobby!)}" : "sees no count any more");
        if (Client.Room is { IsLobby: false } begun && begun != _match)
            _evening.Bank.OnBegun(_player, _match = begun);
        if (_evening.Now < _next)
            return;
        Rest(Pace);
        if (!_hasLookedAgain && !_isOnHisWay && Client.IsReady && _evening.Now > _startedAt + ToLookAgain)
            LookAgain();
        if (Client.State is RoomClientState.NeverConnected or RoomClientState.Disconnected)
            Client.Connect("eu", "1");
        else if (Lobby is { } lobby)
            Wait(lobby);
        else if (Client.Room is { } match)
            Play(match);
        else if (Client.State == RoomClientState.OnMaster && !_isOnHisWay)
            Choose();
    }

    void Wait(JoinedRoom room)
    {
        bool isPrivate = MatchProtocol.IsPrivate(room.Properties);
        // The table was his host's.
        if (isPrivate && room.Members.All(member => member.UserId != _leader))
            Leave();
        else if (room.Find(room.OwnNumber) is { HasAgreed: false } && _evening.Now >= _playsAt)
        {
            _player.Agree(MatchProtocol.StakeOf(room.Properties));
            Client.Agree(true);
        }
        else if (isPrivate && room.IsMaster)
            Lead(room);
    }

    /// <summary>The host gives everybody a place, and begins when all are ready who have seen each other.</summary>
    void Lead(JoinedRoom room)
    {
        string seated = string.Join(' ', room.Members.Select(member => member.UserId));
        if (seated != _seated)
        {
            Client.SendEvent(MatchProtocol.Seats, _seated = seated, EventReceivers.All);
            Rest(Glance);
        }
        else if (room.Members.Count > 1 && room.Members.All(member => member is { HasAgreed: true, IsInactive: false }))
            Write(MatchProtocol.Ready);
    }

    void Write(int state) => Client.SetProperties(new Dictionary<string, object?> { [MatchProtocol.State] = state });

    void Play(JoinedRoom room)
    {
        (_wish, _host) = (null, null);
        int state = (int)room.Properties[MatchProtocol.State]!;
        if (state == MatchProtocol.Over)
            SayFarewell(room, isOver: true);
        // Where nobody pays its master says how far it has come.
        else if (room.IsMaster && MatchProtocol.IsPrivate(room.Properties))
        {
            Write(state + 1);
            Rest(Evening.OfMatch);
        }
    }

    void Choose()
    {
        if (_hasToGiveUp)
            _hasToGiveUp = !Client.GiveUpSeats(alsoMatch: true);
        else if (_back != null)
            Join(_back);
        else if (!_hasLooked)
            Look();
        else if (_host is { Game.IsIdle: true })
            _host = null;
        else if (_host != null)
        {
            if (_host.Game is { Lobby: not null, Table: { } table })
                Join(table);
        }
        else if (_wish is { IsForFriends: true })
            Open(_wish);
        else if (_wish != null)
            Search(_wish);
    }

    /// <param name="table">Its name or its number.</param>
    async void Join(string table)
    {
        _isOnHisWay = true;
        await Find(table);
        _isOnHisWay = false;
    }

    async Task Find(string table)
    {
        if (!table.Contains('-'))
        {
            if (await Client.ListRooms("", $"{MatchProtocol.ShortName} = '{table}'") is not { } found)
                return;
            table = found.FirstOrDefault()?.Name ?? "";
        }
        long askedAt = _evening.Now;
        var refusal = await Client.JoinRoom(table);
        if (!IsRefusal(refusal))
            return;
        _player.Tell($"may not come to {table}: {refusal}");
        var host = _back == null ? _host : null;
        if (refusal == RoomRefusal.Uninvited)
        {
            _evening.Rules.OnUninvited(_player.Name, table, askedAt);
            // He asks again until he may come.
            Rest(ToLookAgain);
            if (host != null)
                return;
        }
        else if (host != null)
            _evening.Rules.OnShutOut(_player, host, askedAt);
        else if (_last is { } last && _back == last.Name && !_hasLeft)
            _evening.Rules.OnForgotten(_player, last, LostAt);
        (_back, _host, _wish, _hasLooked) = (null, null, null, false);
    }

    /// <summary>A match may go on that has his stake. At the start it also finds friends who wait for him.</summary>
    async void Look()
    {
        string friends = _last == null ? " OR C0 < 2 AND (C1 = '0.0.0.0' OR C1 = '1.1.0.0')" : "";
        if (await Client.ListRooms("", $"(C0 = 2 OR C0 = 3){friends}") is { } rooms)
            (_hasLooked, _back) = (true, rooms.FirstOrDefault()?.Name);
        if (_hasLooked && _back == null)
            _evening.Bank.OnHome(_player, OnMissed);
    }

    /// <summary>He has come home. If a match goes on all the same, the game looks for it once more, and tells him so when it still finds none.</summary>
    void OnMissed(bool goesOn)
    {
        // The store has to hear first that it's over.
        if (!goesOn || _evening.IsStoreSlow)
            _missingSince = null;
        if (!goesOn)
            return;
        _missingSince ??= _evening.Now;
        if (_evening.Now > _missingSince + Evening.Patience && _evening.FindPaid(_player) == null)
            _evening.Blame("misled", $"{_player.Name} reads that he plays, and doesn't");
        (_hasLooked, _next) = (false, _evening.Now + Evening.Patience);
    }

    /// <summary>The real game asks over a line of its own, wherever he is by now.</summary>
    void LookAgain()
    {
        (_hasLookedAgain, _hasLooked) = (true, false);
        if (Lobby != null && _evening.FindPaid(_player) != null)
            Leave();
    }

    async void Search(EveningTable wish)
    {
        if (IsRefusal(await Client.JoinRandomRoom("", $"C0 < 2 AND C1 = \"{wish.Kind}\" AND C2 = \"{wish.Mode}\"")))
            Open(wish);
    }

    void Open(EveningTable wish) => Client.CreateRoom(_evening.Name(wish), "", wish.Options);

    static bool IsRefusal(RoomRefusal? answer) => answer is not (null or RoomRefusal.Unanswered);
}

/// <summary>What can be played.</summary>
/// <param name="Kind">As in the room's properties, like the mode.</param>
sealed record EveningTable(string Kind, string Mode, int Seats)
{
    public static readonly Dictionary<string, EveningTable> All = new()
    {
        ["all"] = new("1.0.0.0", "0.60.0.0.300", 4),
        ["partners"] = new("1.0.0.0", "0.60.1.1.1000", 4),
        ["league"] = new("0.0.0.1", "0.60.0.0.300", 2),
        ["tournament"] = new("0.0.1.0", "0.60.0.0.0", 4),
        ["pair"] = new("1.1.0.0", "0.60.1.0.300", 4),
        ["private"] = new("0.0.0.0", "0.60.0.0.0", 4),
    };

    /// <summary>Who comes there was told its number.</summary>
    public bool IsForFriends => MatchProtocol.IsHidden(Describe());

    /// <summary>For a room where somebody waits for others.</summary>
    public RoomOptions Options => new(Seats, Describe(), [.. Describe().Keys], 5000);

    public Dictionary<string, object?> Describe() =>
        new()
        {
            [MatchProtocol.State] = 0,
            ["C1"] = Kind,
            ["C2"] = Mode,
        };
}
