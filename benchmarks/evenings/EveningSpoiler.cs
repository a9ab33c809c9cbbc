/*
 * Plays one client of a simulated evening against its room server, either by the acts of a plot or
 * by random messages. Do draws a message that depends on whether the line is in a room, and Say
 * delivers it and waits. Both call Connect first if there is no line or the evening has another
 * server by now. Once Plot has been called, Do returns at once and only the plot acts.
 */
using Mercavia.Services;

namespace Mercavia.Benchmarks;

using Room = Services.Room;

/// <summary>A changed client that says anything at any time, until he has a <see cref="EveningPlot"/>.</summary>
sealed class EveningSpoiler(Evening evening, string name)
{
    /// <summary>
    /// The server that opened _line. The two are set together in Connect, and a difference from
    /// evening.Rooms.Server means that the line is out of date.
    /// </summary>
    RoomServer? _server;
    RoomPeer? _line;
    EveningPlot? _plot;

    // Tables where he has been.
    readonly HashSet<string> _known = [];

    public string Name => name;

    public Room? Room => _line?.Room;

    public bool IsPoor => _plot?.IsPoor == true;

    public void OnPaid() => _plot?.OnPaid();

    /// <inheritdoc cref="EveningPlot.Add"/>
    public void Plot(string what, int delay) => (_plot ??= new(evening, this)).Add(what, delay);

    public void Step() => _plot?.Step();

    /// <summary>By another line he counts as somebody who has just come.</summary>
    public void Return(string home)
    {
        // Connect overwrites both fields, so the old pair is kept here. The former line is closed
        // only after RejoinRoom has been heard, so the server meets the newcomer while the old
        // line is still there.
        var (server, former) = (_server, _line);
        Connect();
        Say(new RejoinRoom(home));
        if (former != null)
            Leave(server!, former);
    }

    public void Say(RoomMessage message)
    {
        if (_line == null || _server != evening.Rooms.Server)
            Connect();
        evening.Tell($"{name} says {message}");
        // Blocks until the server has dealt with the message, so callers can look at Room right
        // afterwards.
        _server!.Hear(_line!, message).AsTask().Wait();
    }

    /// <param name="seed">Decides what he says.</param>
    public void Do(int seed)
    {
        if (_plot != null)
            return;
        // The choices follow from the seed and the state of the evening, so another draw put in
        // between changes all later ones for the same seed.
        var random = new Random(seed);
        // Repeated choices are weights: of (true, true, false) two in three are true.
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
        // Both arrays are built in full before one is used, so _line must be set by now even for
        // messages from outside.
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
        if (random.Next(40) == 0)
        {
            Leave(hasHungUp: Any(true, false));
            return;
        }
        Say(message);
        // Add stands before the test of the message, so a table entered in any way counts as
        // known. Who joins A by name, leaves and gets A again at random blames nobody.
        if (_line?.Room is { } room && _known.Add(room.Name) && message is JoinRandomRoom && room.IsAmongFriends)
            evening.Blame("found", $"{name} has found {room.Name} without its number");
    }

    void Connect()
    {
        var server = _server = evening.Rooms.Server;
        RoomPeer? line = null;
        // The callback holds this server and this line, not the fields, so a late hang-up ends the
        // line it belongs to and not its successor.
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
        // The end of an older line, as in Return, must leave the newer one in place.
        if (_line == line)
            _line = null;
        server.Disconnect(line, hasHungUp);
    }
}
