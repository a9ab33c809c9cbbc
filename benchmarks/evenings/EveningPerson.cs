using Mercavia.Services;
using Game = (string Kind, string Mode, int Seats);

namespace Mercavia.Benchmarks;

/// <summary>Does with his client what the game does, and whatever comes to his mind. Residents do, too.</summary>
sealed class EveningPerson
{
    /// <summary>What can be played.</summary>
    public static readonly Dictionary<string, Game> Games = new()
    {
        ["all"] = ("1.0.0.0", "0.60.0.0.300", 4),
        ["partners"] = ("1.0.0.0", "0.60.1.1.1000", 4),
        ["league"] = ("0.0.0.1", "0.60.0.0.300", 2),
        ["tournament"] = ("0.0.1.0", "0.60.0.0.0", 4),
        ["friends"] = ("1.1.0.0", "0.60.1.0.300", 4),
    };

    public static readonly string[] Habits = ["cancel", "cancel", "pause", "stake", "visit", "visit", "cut", "restart", "poor", "block"];

    readonly Evening _evening;
    readonly bool _isResident;
    readonly Dictionary<string, long> _blocked = [];
    Game _game = Games["all"];
    EveningPerson? _host;
    string? _last,
        _target;
    bool _wants,
        _hasLooked;
    long _next,
        _backAt;
    long? _refusedAt;

    /// <param name="table">To which a resident is sent.</param>
    public EveningPerson(Evening evening, string name, string? table = null)
    {
        (_evening, Name, _target, _isResident, _wants) = (evening, name, table, table != null, table != null);
        Client = Connect();
    }

    public string Name { get; }

    public RoomClient Client { get; private set; }

    public bool IsPoor { get; private set; }

    public int Stake { get; private set; }

    public bool IsAway => _evening.Now < _backAt;

    /// <summary>He neither plays nor wants to.</summary>
    public bool IsIdle => !_wants && Client.Room == null;

    /// <summary>He has said so, and the service has heard it by now.</summary>
    public bool HasRefused => _refusedAt < _evening.Heard;

    public bool Avoids(EveningPerson other) => _blocked.TryGetValue(other.Name, out long since) && since < _evening.Heard;

    RoomClient Connect()
    {
        var client = _isResident ? _evening.Rooms.Inside.CreateClient(Name) : _evening.Rooms.CreateClient(Name);
        client.RoomJoined += () =>
        {
            Tell($"sits in {client.Room!.Name} with {string.Join(", ", client.Room.Members.Select(member => member.UserId))}");
            (_last, _target, _host, _next) = (client.Room.Name, null, null, _evening.Now + 500);
            if (!client.Room.IsLobby)
                return;
            client.SendEvent(MatchProtocol.Card, Name, EventReceivers.All);
            Introduce();
        };
        client.RoomLeft += () =>
        {
            // He finds back when his line has broken.
            bool isLost = client.State == RoomClientState.Disconnecting;
            (_target, _wants, _hasLooked, _refusedAt) = (isLost ? _last : null, isLost && _wants, false, null);
            _next = _evening.Now + (_target != null ? 500 : 3000);
        };
        return client;
    }

    void Tell(string what) => _evening.Tell($"{Name} {what}");

    void Introduce() =>
        Client.SetProperties(
            new Dictionary<string, object?> { [MatchProtocol.Members] = Name, [MatchProtocol.Avoided] = string.Join(' ', _blocked.Keys) }
        );

    void Open()
    {
        var table = new Dictionary<string, object?>
        {
            [MatchProtocol.State] = 0,
            ["C1"] = _game.Kind,
            ["C2"] = _game.Mode,
        };
        Client.CreateRoom(_evening.NameTable(_game == Games["friends"]), "", new RoomOptions(_game.Seats, table, [.. table.Keys], 5000));
    }

    public void Do(string what, int how)
    {
        if (IsAway)
            return;
        Tell($"{what} {how}");
        var lobby = Client.Room is { IsLobby: true } room ? room : null;
        var other = _evening.People[how % _evening.People.Count];
        switch (what)
        {
            case "visit" when IsIdle && other != this:
                (_host, _wants) = (other, true);
                break;
            case "cancel" when lobby != null:
                (_wants, _last) = (false, null);
                _refusedAt ??= _evening.Now;
                Client.LeaveRoom(keepSeat: false);
                break;
            case "pause" when lobby != null:
                Client.Agree(false);
                _refusedAt ??= _evening.Now;
                _next = _evening.Now + how;
                break;
            case "stake" when lobby is { IsMaster: true } && lobby.Name.StartsWith('+'):
                Client.SetProperties(new Dictionary<string, object?> { ["C2"] = $"0.60.1.0.{300 + how % 2 * 700}" });
                break;
            case "cut":
                Lose(isNoticed: how % 3 > 0);
                _backAt = _evening.Now + how;
                break;
            case "restart":
                // The game remembers where it was.
                _target = Client.Room?.Name;
                (_wants, _host, _hasLooked) = (_target != null, null, false);
                if (how % 2 == 0)
                    Lose(isNoticed: how % 3 > 0);
                Client.Dispose();
                Client = Connect();
                _backAt = _evening.Now + 2000 + how;
                break;
            case "poor":
                IsPoor = !IsPoor;
                break;
            case "block" when other != this:
                _blocked.TryAdd(other.Name, _evening.Now);
                if (lobby != null)
                    Introduce();
                break;
            default:
                if (!IsIdle || !Games.TryGetValue(what, out var game))
                    break;
                (_game, _wants, _host) = (game, true, null);
                if (what == "friends")
                    _evening.FindFriend(this)?.Do("visit", _evening.People.IndexOf(this));
                break;
        }
    }

    void Lose(bool isNoticed)
    {
        // Whatever was under way is lost.
        _refusedAt = null;
        _evening.Rooms.NoticesLosses = isNoticed;
        Client.Cut();
        _evening.Rooms.NoticesLosses = true;
    }

    public void Step()
    {
        if (IsAway)
            return;
        Client.Pump();
        if (_evening.Now < _next)
            return;
        _next = _evening.Now + 500;
        if (Client.State is RoomClientState.NeverConnected or RoomClientState.Disconnected)
            Client.Connect("eu", "1");
        else if (Client.Room is { } room)
            Stay(room);
        else if (Client.State == RoomClientState.OnMaster)
            Choose();
    }

    void Stay(JoinedRoom room)
    {
        if (!room.IsLobby)
        {
            _wants = false;
            if (room.Properties[MatchProtocol.State] is not MatchProtocol.Over)
                return;
            Client.SendEvent(MatchProtocol.Farewell, $"{room.OwnNumber}", EventReceivers.All);
            Client.LeaveRoom(keepSeat: true);
        }
        else if (!_wants || _isResident && room.Members.All(member => member.IsResident))
            Client.LeaveRoom(keepSeat: false);
        else if (room.Find(room.OwnNumber) is { HasAgreed: false })
        {
            (Stake, _refusedAt) = (MatchProtocol.StakeOf(room.Properties), null);
            Client.Agree(true);
            // He hears soon whether he can pay.
            _next += IsPoor ? 15_000 : 0;
        }
    }

    void Choose()
    {
        if (_target != null)
            Join(_target);
        // A match may go on that has his stake.
        else if (!_hasLooked)
            Look();
        else if (_host is { _wants: true })
        {
            if (_host.Client.Room is { IsLobby: true } table)
                Join(table.Name);
        }
        else if (_host != null)
            (_host, _wants) = (null, false);
        else if (_wants && _game == Games["friends"])
            Open();
        else if (_wants)
            Search();
    }

    async void Join(string table)
    {
        if (IsRefusal(await Client.JoinRoom(table)))
            (_target, _host, _wants, _hasLooked) = (null, null, false, false);
    }

    async void Look()
    {
        if (await Client.ListRooms("", "C0 = 2 OR C0 = 3") is { } rooms)
            (_hasLooked, _target) = (true, rooms.FirstOrDefault()?.Name);
    }

    async void Search()
    {
        if (IsRefusal(await Client.JoinRandomRoom("", $"C0 < 2 AND C1 = \"{_game.Kind}\" AND C2 = \"{_game.Mode}\"")))
            Open();
    }

    static bool IsRefusal(RoomRefusal? answer) => answer is not (null or RoomRefusal.Unanswered);
}
