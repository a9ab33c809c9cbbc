using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>A changed client that says anything at any time.</summary>
sealed class EveningSpoiler(Evening evening, string name)
{
    /// <summary>How he keeps somebody from playing with whom he sits, with that one's name. Each is done as a count ends.</summary>
    static readonly Action<EveningSpoiler, string>[] Ways =
    [
        static (he, _) => he.Return(),
        static (he, _) => he.Say(new LeaveRoom(false)),
        static (he, host) => he.Avoid(host),
        static (he, _) => he.Say(new Agree(false, int.MaxValue)),
    ];

    RoomServer? _server;
    RoomPeer? _line;

    // Tables where he has been.
    readonly HashSet<string> _known = [];

    // To whom he sits down again and again, in which way, and until when.
    EveningPerson? _host;
    int _way;
    long _end;

    // He avoids all residents, too.
    bool _isChoosy;

    // At a table of his own residents come to him. Null when he goes to others.
    EveningTable? _own;

    public string Name => name;

    bool IsClinging => evening.Now < _end;

    /// <summary>He has no chips then.</summary>
    public bool IsPoor => IsClinging && _way == 0;

    /// <summary>He sits down with somebody, wants to play and sees to it that nothing comes of it, and is back at once.</summary>
    /// <param name="whom">In which way, and for how long.</param>
    public void Cling(int whom)
    {
        if (!IsClinging)
            (_host, _way, _isChoosy, _own, _end) = (
                evening.People[whom % evening.People.Count],
                whom / 100 % Ways.Length,
                whom / 1000 % 2 == 0,
                whom / 10_000 % 2 == 0 ? EveningTable.All.Values.ElementAt(whom / 20_000 % EveningTable.All.Count) : null,
                evening.Now + 100_000 + whom % 200_000
            );
    }

    public void Step()
    {
        string? table = _host?.Game.Client.Room?.Name;
        if (!IsClinging || table == null && _own == null)
            return;
        if (_line == null || _server != evening.Rooms.Server)
            Connect();
        else if (_line.Room?.Phase.DescribeTable().GetValueOrDefault(MatchProtocol.Countdown) is 0)
            Ways[_way](this, _host!.Name);
        else
            Avoid("");
        if (_line?.Room == null)
            Say(_own == null ? new JoinRoom(table!) : Open(_own));
        _known.Add(_line?.Room?.Name ?? table ?? "");
        Say(new SendEvent(MatchProtocol.Card, "x", EventReceivers.All, false, 0));
        Say(new Agree(true, int.MaxValue));
    }

    CreateRoom Open(EveningTable own)
    {
        var table = own.Describe();
        return new(evening.Name(own), "", new RoomOptions(own.Seats, table, [.. table.Keys], 5000));
    }

    /// <summary>By another line he counts as somebody who has just come.</summary>
    void Return()
    {
        if (_line is not { Room.Name: { } home } former || evening.Now % 700 > 0)
            return;
        Connect();
        Say(new RejoinRoom(home));
        Leave(_server!, former);
    }

    void Avoid(string whom)
    {
        string residents = _isChoosy ? string.Join(' ', Residents.All.Select(resident => resident.Id)) : "";
        var word = new Dictionary<string, object?> { [MatchProtocol.Members] = name, [MatchProtocol.Avoided] = $"{whom} {residents}" };
        Say(new ChangeRoom(word));
    }

    void Say(RoomMessage message)
    {
        if (_line != null)
            _server!.Hear(_line, message).AsTask().Wait();
    }

    /// <param name="seed">Decides what he says.</param>
    public void Do(int seed)
    {
        // Whoever keeps residents at his table does nothing else.
        if (IsClinging && _own != null)
            return;
        var random = new Random(seed);
        T Any<T>(params T[] choice) => choice[random.Next(choice.Length)];
        if (_line == null || _server != evening.Rooms.Server)
            Connect();
        string user = Any(name, evening.People[random.Next(evening.People.Count)].Name);
        string table = evening.People[random.Next(evening.People.Count)].Game.Client.Room?.Name ?? "x";
        var (kind, mode, seats) = Any([.. EveningTable.All.Values]);
        int number = random.Next(8);
        var written = new Dictionary<string, object?>
        {
            ["C0"] = Any<object?>(0, 1, 2, 4, null, "2"),
            ["C1"] = kind,
            ["C2"] = Any<object?>(mode, mode, mode, "0.60.0.0.-5", null),
            ["C5"] = user,
            ["C6"] = Any(name, $"{name} {user}"),
            ["apart"] = Any(true, false),
            ["platform"] = Any("", "Linux"),
        };
        RoomMessage[] inside =
        [
            new LeaveRoom(Any(true, false)),
            new Agree(Any(true, true, false), Any(int.MaxValue, 0)),
            new Agree(true, int.MaxValue),
            new SendEvent(MatchProtocol.Card, Any<object?>("x", null), Any(EventReceivers.All, EventReceivers.Master), Any(true, false), 0),
            new SendEvent(
                Any<byte>(1, 2, 3, 4, 5, 8, 18, 19),
                Any<object?>($"{_line!.Number}", $"{number}", 5),
                EventReceivers.All,
                false,
                number
            ),
            new ChangeRoom(written.Where(_ => Any(true, false)).ToDictionary(), Any<int?>(null, 60_000)),
            new AppointMaster(number),
            new RemoveMember(number),
            new Invite(user),
            new GetLog(),
        ];
        RoomMessage[] outside =
        [
            new CreateRoom(
                evening.Name(Any([.. EveningTable.All.Values])),
                "",
                new RoomOptions(seats, written, [.. written.Keys], Any(0, 300_000), Any(0, 60_000))
            ),
            new JoinRoom(table),
            new RejoinRoom(table),
            new JoinRandomRoom("", "C0 < 2"),
            new GiveUpSeats(Any(true, false)),
        ];
        var message = Any(_line.Room == null ? outside : inside);
        evening.Tell($"{name} says {message}");
        if (random.Next(40) == 0)
        {
            Leave(hasHungUp: Any(true, false));
            return;
        }
        _server!.Hear(_line, message).AsTask().Wait();
        if (_line?.Room is { } room && _known.Add(room.Name) && message is JoinRandomRoom && room.IsAmongFriends)
            evening.Blame("found", $"{name} has found {room.Name} without its number");
    }

    void Connect()
    {
        var server = _server = evening.Rooms.Server;
        RoomPeer? line = null;
        _line = line = server.Connect(static _ => { }, () => Leave(server, line!));
        server.Receive(line, new EnterRegion("eu", "1", name, name));
    }

    public void Leave(bool hasHungUp = true)
    {
        if (_line != null)
            Leave(_server!, _line, hasHungUp);
    }

    void Leave(RoomServer server, RoomPeer line, bool hasHungUp = true)
    {
        if (_line == line)
            _line = null;
        server.Disconnect(line, hasHungUp);
    }
}
