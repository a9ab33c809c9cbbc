using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>A changed client that says anything at any time.</summary>
sealed class EveningSpoiler(Evening evening, string name)
{
    RoomServer? _server;
    RoomPeer? _line;

    // Tables where he has been.
    readonly HashSet<string> _known = [];

    // To whom he sits down again and again, and until when.
    EveningPerson? _host;
    long _end;

    public string Name => name;

    /// <summary>He has no chips then.</summary>
    public bool IsPoor => evening.Now < _end;

    /// <summary>He sits down with somebody, wants to play and can't pay, and is back at once.</summary>
    /// <param name="whom">And for how long.</param>
    public void Cling(int whom) => (_host, _end) = (evening.People[whom % evening.People.Count], evening.Now + whom % 200_000);

    public void Step()
    {
        if (!IsPoor || _host!.Game.Client.Room?.Name is not { } table)
            return;
        // By another line he counts as somebody who has just come.
        if (_line == null || _server != evening.Rooms.Server)
            Connect();
        else if (_line is { Room.Name: { } home } former && evening.Now % 700 == 0)
        {
            Connect();
            Say(new RejoinRoom(home));
            Leave(_server, former);
        }
        _known.Add(table);
        if (_line?.Room == null)
            Say(new JoinRoom(table));
        Say(new SendEvent(MatchProtocol.Card, "x", EventReceivers.All, false, 0));
        Say(new Agree(true, int.MaxValue));
    }

    void Say(RoomMessage message)
    {
        if (_line != null)
            _server!.Hear(_line, message).AsTask().Wait();
    }

    /// <param name="seed">Decides what he says.</param>
    public void Do(int seed)
    {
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
