using Mercavia.Services;
using Game = (string Kind, string Mode, int Seats);

namespace Mercavia.Benchmarks;

/// <summary>
/// An honest player, or a resident. He does with his client what the game does, and now and then something that comes to his mind: see <see cref="Habits"/>.
/// </summary>
sealed class EveningPerson
{
    /// <summary>What can be played. The last two are for friends.</summary>
    public static readonly Dictionary<string, Game> Games = new()
    {
        ["all"] = ("1.0.0.0", "0.60.0.0.300", 4),
        ["partners"] = ("1.0.0.0", "0.60.1.1.1000", 4),
        ["league"] = ("0.0.0.1", "0.60.0.0.300", 2),
        ["tournament"] = ("0.0.1.0", "0.60.0.0.0", 4),
        ["pair"] = ("1.1.0.0", "0.60.1.0.300", 4),
        ["private"] = ("0.0.0.0", "0.60.0.0.0", 4),
    };

    /// <summary>
    /// What comes to people's minds, with a number up to 20,000 that says for how long, with whom, or in which way. What doesn't fit the moment is passed over.
    /// Evenings pick from these by themselves.
    /// </summary>
    public static readonly Dictionary<string, Action<EveningPerson, int>> Habits = new()
    {
        ["cancel"] = static (he, _) => he.Cancel(),
        ["pause"] = static (he, time) => he.Pause(time),
        ["stake"] = static (he, which) => he.ChangeStake(300 + which % 2 * 700),
        ["visit"] = static (he, whom) => he.Visit(he.Pick(whom)),
        ["invite"] = static (he, whom) => he.Invite(he.Pick(whom)),
        ["dismiss"] = static (he, whom) => he.Dismiss(whom),
        ["block"] = static (he, whom) => he.Block(he.Pick(whom)),
        ["spend"] = static (he, time) => he._poorUntil = he.Now + 3 * time,
        ["cut"] = static (he, time) => he.Lose(time),
        ["restart"] = static (he, time) => he.StartAnew(time),
        ["device"] = static (he, time) => he.ChangeDevice(time / 2),
    };

    readonly Evening _evening;
    readonly bool _isResident;

    // Since when he avoids whom.
    readonly Dictionary<string, long> _blocked = [];

    // Devices that he has left, and when the game there notices that.
    readonly List<(RoomClient Client, long End)> _left = [];

    Game _game = Games["all"];

    // He wants to play, with the host to whom he goes, if there is one.
    bool _wants;
    EveningPerson? _host;

    // Where he sat last, and who led there. And to which table he goes back, by its name or its number.
    string? _table,
        _leader,
        _back;

    // He has gone by himself.
    bool _hasGone;

    // He has asked whether a match goes on that has his stake. And when he does so again with the game that he has just started.
    bool _hasLooked,
        _isStarting;
    long _looksAgainAt = long.MaxValue;
    long _next,
        _awayUntil,
        _poorUntil = -Evening.Patience;
    long? _refusedAt;
    string _seated = "";

    /// <param name="table">To which a resident is sent.</param>
    public EveningPerson(Evening evening, string name, string? table = null)
    {
        (_evening, Name, _back, _isResident, _wants) = (evening, name, table, table != null, table != null);
        Client = Connect();
    }

    long Now => _evening.Now;

    public string Name { get; }

    /// <summary>That of the device where he sits.</summary>
    public RoomClient Client { get; private set; }

    public bool IsPoor => Now < _poorUntil;

    /// <summary>For which he has agreed to play.</summary>
    public int Stake { get; private set; }

    public bool IsAway => Now < _awayUntil;

    /// <summary>He neither plays nor wants to.</summary>
    public bool IsIdle => !_wants && Client.Room == null;

    /// <summary>He has said so, and the service has heard it by now.</summary>
    public bool HasRefused => _refusedAt < _evening.Heard;

    public bool Avoids(EveningPerson other) => _blocked.TryGetValue(other.Name, out long since) && since < _evening.Heard;

    JoinedRoom? Lobby => Client.Room is { IsLobby: true } room ? room : null;

    EveningPerson? Pick(int whom) => _evening.People[whom % _evening.People.Count] is var other && other != this ? other : null;

    void Tell(string what) => _evening.Tell($"{Name} {what}");

    public void Do(string what, int how)
    {
        if (IsAway)
            return;
        Tell($"{what} {how}");
        if (Habits.TryGetValue(what, out var habit))
            habit(this, how);
        else if (IsIdle)
        {
            (_game, _wants, _host) = (Games[what], true, null);
            if (MatchProtocol.IsHidden(Describe(_game)))
                _evening.FindFriend(this)?.Visit(this);
        }
    }

    static Dictionary<string, object?> Describe(Game game) =>
        new()
        {
            [MatchProtocol.State] = 0,
            ["C1"] = game.Kind,
            ["C2"] = game.Mode,
        };

    void Cancel()
    {
        if (Lobby == null)
            return;
        _refusedAt ??= Now;
        Go();
    }

    /// <summary>Beside a friend he can say so and stay. Elsewhere he leaves.</summary>
    void Pause(int time)
    {
        if (Lobby is not { } table || !MatchProtocol.IsHidden(table.Properties))
            return;
        Client.Agree(false);
        _refusedAt ??= Now;
        _next = Now + time;
    }

    void ChangeStake(int stake)
    {
        if (Lobby is { IsMaster: true } table && MatchProtocol.IsForFriends(table.Properties))
            Client.SetProperties(new Dictionary<string, object?> { ["C2"] = $"0.60.1.0.{stake}" });
    }

    void Visit(EveningPerson? host)
    {
        if (IsIdle && !IsAway && host != null)
            (_host, _wants) = (host, true);
    }

    void Invite(EveningPerson? guest)
    {
        if (Lobby is not { IsMaster: true } table || guest == null || !Client.Invite(guest.Name))
            return;
        _evening.SentAway.Remove((table.Name, guest.Name));
        guest.Visit(this);
    }

    void Dismiss(int whom)
    {
        if (Lobby is not { IsMaster: true } table || !MatchProtocol.IsHidden(table.Properties))
            return;
        var guest = table.Members.ElementAt(whom % table.Members.Count);
        // Who is cut off only loses his seat.
        if (guest.UserId == Name || guest.IsInactive)
            return;
        _evening.SentAway[(table.Name, guest.UserId)] = Now;
        Client.SendEvent(MatchProtocol.Removal, $"{guest.Number}", EventReceivers.All);
    }

    void Block(EveningPerson? other)
    {
        if (other == null)
            return;
        _blocked.TryAdd(other.Name, Now);
        if (Lobby != null)
            Introduce();
    }

    /// <summary>His line breaks, and is there again after a while.</summary>
    public void Lose(int time)
    {
        Cut(isNoticed: time % 3 > 0);
        _awayUntil = Now + time;
    }

    void Cut(bool isNoticed)
    {
        // Whatever was under way is lost.
        _refusedAt = null;
        _evening.Rooms.NoticesLosses = isNoticed;
        Client.Cut();
        _evening.Rooms.NoticesLosses = true;
    }

    /// <summary>He ends his game, or it's killed. The next one remembers where he was.</summary>
    public void StartAnew(int time)
    {
        string? table = Client.Room?.Name ?? _back;
        if (time % 2 == 0)
            Cut(isNoticed: time % 3 > 0);
        Client.Dispose();
        Start(_isResident ? table : Shorten(table));
        _awayUntil = Now + 2000 + time;
    }

    /// <summary>He opens his game elsewhere, and the one before ends when it notices.</summary>
    void ChangeDevice(int time)
    {
        _left.Add((Client, Now + time));
        Start(null);
    }

    void Start(string? table)
    {
        (_back, _wants, _host, _hasLooked, _isStarting) = (table, table != null, null, false, true);
        (_next, _looksAgainAt) = (Now, Now + 15_000);
        Client = Connect();
    }

    /// <summary>The table's number, by which friends find it, too.</summary>
    static string? Shorten(string? table) => table == null ? null : MatchProtocol.ShortNameOf(table);

    RoomClient Connect()
    {
        var client = _isResident ? _evening.Rooms.Inside.CreateClient(Name) : _evening.Rooms.CreateClient(Name);
        client.RoomJoined += () =>
        {
            if (client == Client)
                OnJoined(client.Room!);
        };
        client.RoomLeft += () =>
        {
            if (client == Client)
                OnLeft(isLost: client.State == RoomClientState.Disconnecting);
        };
        return client;
    }

    void OnJoined(JoinedRoom room)
    {
        Tell($"sits in {room.Name} with {string.Join(", ", room.Members.Select(member => member.UserId))}");
        (_table, _leader, _back, _next) = (room.Name, room.Find(room.MasterNumber)?.UserId, null, Now + 500);
        (_hasGone, _seated) = (false, "");
        if (!room.IsLobby)
            return;
        if (IsKeptFrom(room.Name) == true)
            _evening.Blame("unwelcome", $"{Name} is back in {room.Name}, and was sent away a moment ago");
        Client.SendEvent(MatchProtocol.Card, Name, EventReceivers.All);
        Introduce();
    }

    void OnLeft(bool isLost)
    {
        if (!isLost && !_hasGone && !_isResident && !IsSentAway(_table!))
            _evening.Blame("thrown out", $"{Name} has to leave {_table}, and nobody has said so");
        // He finds back when his line has broken.
        (_back, _wants, _hasLooked, _refusedAt) = (isLost ? _table : null, isLost && _wants, false, null);
        _host = null;
        _next = Now + (isLost ? 500 : 3000);
    }

    /// <summary>Among friends he goes at the word of who leads there. Elsewhere he keeps his seat as long as he can pay, and wants to.</summary>
    bool IsSentAway(string table) =>
        _evening.Rooms.Server.Rooms.FirstOrDefault(room => room.Name == table) switch
        {
            // He came as it began.
            { Match: not null } => true,
            { IsAmongFriends: true, Master.UserId: var leader } => _evening.SentAway.ContainsKey((table, Name))
                || _evening.People.Find(person => person.Name == leader)?._blocked.ContainsKey(Name) != false,
            _ => Now < _poorUntil + 30_000 || _refusedAt != null,
        };

    /// <summary>
    /// Whether he was sent away from a table in the last minute. Null while that depends on what the service has heard first, or on whether another server has
    /// counted it anew.
    /// </summary>
    bool? IsKeptFrom(string table)
    {
        if (!_evening.SentAway.TryGetValue((table, Name), out long since))
            return false;
        long time = Now - since;
        return time > 2 * Times.SentAway + Evening.Patience ? false
            : time > Evening.Patience && time < Times.SentAway ? true
            : null;
    }

    /// <summary>It has crashed.</summary>
    public void LoseServer()
    {
        _refusedAt = null;
        Client.Cut();
        _left.ForEach(static device => device.Client.Cut());
    }

    public void End()
    {
        Client.Dispose();
        _left.ForEach(static device => device.Client.Dispose());
    }

    void Introduce() =>
        Client.SetProperties(
            new Dictionary<string, object?> { [MatchProtocol.Members] = Name, [MatchProtocol.Avoided] = string.Join(' ', _blocked.Keys) }
        );

    void Go()
    {
        (_wants, _hasGone) = (false, true);
        Client.LeaveRoom(keepSeat: false);
    }

    public void Step()
    {
        foreach (var device in _left.ToList())
            if (Now < device.End)
                device.Client.Pump();
            else if (_left.Remove(device))
                device.Client.Dispose();
        if (IsAway)
            return;
        Client.Pump();
        if (Now < _next)
            return;
        _next = Now + 500;
        if (Now >= _looksAgainAt && _evening.Rooms.IsReachable)
            LookAgain();
        if (Client.State is RoomClientState.NeverConnected or RoomClientState.Disconnected)
            Client.Connect("eu", "1");
        else if (Client.Room is { IsLobby: true } lobby)
            Wait(lobby);
        else if (Client.Room is { } match)
            Play(match);
        else if (Client.State == RoomClientState.OnMaster)
            Choose();
    }

    void Wait(JoinedRoom room)
    {
        bool isPrivate = MatchProtocol.IsPrivate(room.Properties);
        if (
            !_wants
            || _isResident && room.Members.All(member => member.IsResident)
            // The table was his.
            || isPrivate && room.Members.All(member => member.UserId != _leader)
        )
            Go();
        else if (room.Find(room.OwnNumber) is { HasAgreed: false })
        {
            (Stake, _refusedAt) = (MatchProtocol.StakeOf(room.Properties), null);
            Client.Agree(true);
        }
        else if (isPrivate && room.IsMaster)
            Lead(room);
    }

    /// <summary>The host's game gives everybody a place, and begins when all are ready who have seen each other.</summary>
    void Lead(JoinedRoom room)
    {
        string seated = string.Join(' ', room.Members.Select(member => member.UserId));
        if (seated != _seated)
        {
            Client.SendEvent(MatchProtocol.Seats, _seated = seated, EventReceivers.All);
            _next = Now + 3000;
        }
        else if (room.Members.Count > 1 && room.Members.All(member => member is { HasAgreed: true, IsInactive: false }))
            Write(MatchProtocol.Ready);
    }

    void Write(int state) => Client.SetProperties(new Dictionary<string, object?> { [MatchProtocol.State] = state });

    void Play(JoinedRoom room)
    {
        _wants = false;
        int state = (int)room.Properties[MatchProtocol.State]!;
        if (state == MatchProtocol.Over)
        {
            Client.SendEvent(MatchProtocol.Farewell, $"{room.OwnNumber}", EventReceivers.All);
            _hasGone = true;
            Client.LeaveRoom(keepSeat: true);
        }
        // Where nobody pays its master says how far it has come.
        else if (room.IsMaster && MatchProtocol.IsPrivate(room.Properties))
        {
            Write(state + 1);
            _next = Now + Evening.OfMatch;
        }
    }

    void Choose()
    {
        if (_back != null)
            Join(_back);
        // A match may go on that has his stake.
        else if (!_hasLooked)
            Look();
        else if (_host is { _wants: true })
        {
            if (_host.Lobby is { } table)
                Join(Shorten(table.Name)!);
        }
        else if (_host != null)
            (_host, _wants) = (null, false);
        else if (_wants && MatchProtocol.IsHidden(Describe(_game)))
            Open();
        else if (_wants)
            Search();
    }

    /// <param name="table">Its name or its number.</param>
    async void Join(string table)
    {
        if (!table.Contains('-') && !_isResident)
        {
            if (await Client.ListRooms("", $"{MatchProtocol.ShortName} = '{table}'") is not { } found)
                return;
            table = found.FirstOrDefault()?.Name ?? "";
        }
        var refusal = await Client.JoinRoom(table);
        if (!IsRefusal(refusal))
            return;
        Tell($"may not come to {table}: {refusal}");
        if (refusal == RoomRefusal.Uninvited && IsKeptFrom(table) == false)
            _evening.Blame("uninvited", $"{Name} may not come to {table}, and nobody has sent him away");
        (_back, _host, _wants, _hasLooked) = (null, null, false, false);
    }

    async void Look()
    {
        string friends = _isStarting ? " OR C0 < 2 AND (C1 = '0.0.0.0' OR C1 = '1.1.0.0')" : "";
        if (await Client.ListRooms("", $"(C0 = 2 OR C0 = 3){friends}") is { } rooms)
            (_hasLooked, _isStarting, _back, _wants) = (true, false, rooms.FirstOrDefault()?.Name, _wants || rooms.Count > 0);
    }

    /// <summary>A match may have begun since he came, with the device where he sat before. His game asks that over a line of its own.</summary>
    void LookAgain()
    {
        _looksAgainAt = long.MaxValue;
        _hasLooked = false;
        if (Lobby != null && _evening.FindPaid(this) != null)
            Go();
    }

    async void Search()
    {
        if (IsRefusal(await Client.JoinRandomRoom("", $"C0 < 2 AND C1 = \"{_game.Kind}\" AND C2 = \"{_game.Mode}\"")))
            Open();
    }

    void Open()
    {
        var table = Describe(_game);
        string name = _evening.NameTable(MatchProtocol.IsForFriends(table));
        Client.CreateRoom(name, "", new RoomOptions(_game.Seats, table, [.. table.Keys], 5000));
    }

    static bool IsRefusal(RoomRefusal? answer) => answer is not (null or RoomRefusal.Unanswered);
}
