namespace Mercavia.Services.Tests;

/// <summary>Tables where everybody pays: nobody but the service says who plays, and when it begins.</summary>
public sealed class PriceTests : IDisposable
{
    const byte Card = 6;

    readonly Clock _clock = new();
    readonly List<RoomClient> _clients = [];
    readonly List<NotedMatch> _begun = [];
    readonly InMemoryRooms _rooms;
    string[] _poor = [];
    string _mode = "0.0.0.0.300";

    public PriceTests() => _rooms = new InMemoryRooms(_clock, begin: match =>
        {
            string[] missing = [.. match.Players.Intersect(_poor)];
            if (missing.Length == 0)
                _begun.Add(match);
            return Task.FromResult<IReadOnlyList<string>?>(missing);
        });

    [Fact]
    public void A_match_begins_with_those_who_agreed_whatever_its_master_does()
    {
        var (ann, bob, eve) = (Enter("ANN"), Enter("BOB"), Enter("EVE"));
        Write(ann, ("C0", 2), ("C1", "0.0.0.0"), ("tablePath", "WonderlandMap"));
        Assert.Equal((0, "1.0.0.0", false), (State, ann.Room!.Properties["C1"], ann.Room.Properties.ContainsKey("tablePath")));
        bob.Agree(true);
        Wait(1);
        Assert.Equal(0, State);
        ann.Agree(true);
        // What bob has agreed to is something else.
        Write(ann, ("C2", "0.0.0.0.5000"));
        Wait(12);
        Assert.Equal((0, 0), (State, _begun.Count));
        Write(ann, ("C2", "0.0.0.0.300"));
        // He hasn't heard of it yet.
        bob.Agree(true);
        Wait(.1);
        ann.Agree(true);
        Wait(1);
        Assert.Null(bob.Room!.Countdown);
        bob.Agree(true);
        Wait(1);
        Assert.InRange(bob.Room.Countdown!.Value.Seconds, 9, 15);
        bob.Cut();
        Wait(2);
        bob.ReconnectAndRejoin();
        Wait(20);
        Assert.Equal(["ANN", "BOB"], Assert.Single(_begun).Players);
        Assert.Equal((3, 300, null), (State, _begun[0].Stake, eve.Room));
        Assert.NotNull(bob.Room!.Chance);
    }

    [Theory, InlineData("300"), InlineData("0.0.0.0. 300"), InlineData("0.0.0.0.-300"), InlineData("0.0.0.0.300")]
    public void Nobody_plays_for_a_stake_that_somebody_may_read_otherwise(string mode)
    {
        _mode = mode;
        foreach (var client in new[] { Enter("ANN"), Enter("BOB") })
            client.Agree(true);
        Wait(12);
        Assert.Equal(mode == "0.0.0.0.300", _begun.Count == 1);
    }

    [Fact]
    public void Nobody_keeps_a_match_open_by_saying_nothing()
    {
        var (ann, bob) = (Enter("ANN"), Enter("BOB"));
        ann.Agree(true);
        bob.Agree(true);
        Wait(12);
        for (int minute = 0; minute < 12; minute++)
        {
            ann.SendEvent(8, "", EventReceivers.All);
            Wait(60);
        }
        Assert.NotNull(bob.Room);
        Wait(10 * 60);
        Assert.Equal((null, null, null), (ann.Room, bob.Room, _rooms.FindMatch("ANN")));
    }

    [Fact]
    public void Who_cant_pay_goes_and_the_others_wait_for_somebody_else()
    {
        _poor = ["EVE"];
        var (ann, eve) = (Enter("ANN"), Enter("EVE"));
        ann.Agree(true);
        eve.Agree(true);
        Wait(12);
        Assert.Equal((0, null), (State, eve.Room));
        eve.JoinRoom("room");
        Wait(1);
        Assert.Null(eve.Room);
        Enter("BOB").Agree(true);
        Wait(12);
        Assert.Equal(["ANN", "BOB"], Assert.Single(_begun).Players);
    }

    [Fact]
    public void A_private_table_is_found_by_its_number_and_not_by_whom_it_blocks()
    {
        var (ann, bob) = (_rooms.CreateClient("ANN"), _rooms.CreateClient("BOB"));
        _clients.AddRange([ann, bob]);
        _clients.ForEach(client => client.Connect("eu", "1"));
        Wait(1);
        var table = new Dictionary<string, object?>
        {
            ["C0"] = 0,
            ["C1"] = "0.0.0.0",
            ["C5"] = "EVE BOB",
        };
        ann.CreateRoom("12345678-0000-1234-5678-00", "", new RoomOptions(4, table, []));
        int Count(string filter)
        {
            int count = -1;
            void Take(IReadOnlyList<ListedRoom> rooms) => count = rooms.Count;
            bob.RoomsReceived += Take;
            bob.ListRooms("", filter);
            Wait(.1);
            bob.RoomsReceived -= Take;
            return count;
        }
        string guesses = string.Concat(Enumerable.Range(0, 9).Select(i => $" OR shortName = '{i}'"));
        Assert.Equal([0, 0, 1], [Count("C0 < 9"), Count("shortName = '123567'" + guesses), Count("shortName = '123567'")]);
        bob.JoinRoom("12345678-0000-1234-5678-00");
        Wait(.1);
        Assert.Null(bob.Room);
        Write(ann, ("C5", "EVE"));
        bob.JoinRoom("12345678-0000-1234-5678-00");
        Wait(.1);
        Assert.NotNull(bob.Room);
    }

    [Fact]
    public void A_member_says_himself_who_he_is_in_so_many_words()
    {
        var (ann, bob) = (Enter("ANN"), Enter("BOB"));
        bob.SendEvent(Card, "Bobby", EventReceivers.Master);
        Wait(.1);
        var heard = new List<object?>();
        var cat = Enter("CAT", client => client.EventReceived += e => heard.AddRange(e.Code == Card ? [e.Content] : []));
        Assert.Equal(["ANN", "Bobby", "CAT"], heard);
        Assert.Equal([0, 1, 2], cat.Room!.Members.Select(member => member.Seat));
        bob.SendEvent(Card, new string('W', 30_000), EventReceivers.All);
        Wait(.1);
        Assert.Equal((RoomClientState.Disconnected, RoomClientState.InRoom), (bob.State, ann.State));
    }

    int? State => _clients[0].Room!.Properties["C0"] as int?;

    static void Write(RoomClient client, params (string Key, object? Value)[] changes)
    {
        client.SetProperties(changes.ToDictionary(change => change.Key, change => change.Value));
        client.Pump();
    }

    RoomClient Enter(string name, Action<RoomClient>? listen = null)
    {
        var client = _rooms.CreateClient(name);
        listen?.Invoke(client);
        client.ConnectedToMaster += () =>
        {
            var table = new Dictionary<string, object?> { ["C1"] = "1.0.0.0", ["C2"] = _mode };
            if (_clients.Count == 0)
                client.CreateRoom("room", "", new RoomOptions(4, table, [], PlayerTimeToLive: 5000));
            else if (client.Room == null && !_clients.Contains(client))
                client.JoinRoom("room");
        };
        client.RoomJoined += () => client.SendEvent(Card, name, EventReceivers.All);
        client.Connect("eu", "1");
        for (int i = 0; i < 5; i++)
            client.Pump();
        _clients.Add(client);
        return client;
    }

    void Wait(double seconds)
    {
        for (double time = 0; time < seconds; time += .1)
        {
            _clock.Now += 100;
            _clients.ForEach(client => client.Pump());
        }
    }

    public void Dispose() => _clients.ForEach(client => client.Dispose());

    /// <summary>In milliseconds.</summary>
    sealed class Clock : TimeProvider
    {
        public long Now { get; set; }

        public override long TimestampFrequency => 1000;

        public override long GetTimestamp() => Now;
    }
}
