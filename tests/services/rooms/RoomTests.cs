/*
 * Checks any form of the service that a derived class supplies through CreateClient, Wait and
 * Yield. Tests usually call Seat, where the first player creates the room and the others join it,
 * one after the other, until they all see one another. Handlers then write what arrives into
 * lists, while Until pumps every client and looks at a condition again and again, so that a test
 * says what must come about and not when. The seat count and the time to live have to be set
 * before Seat, which reads them when the room is created.
 */
using System.Globalization;

namespace Mercavia.Services.Tests;

/// <summary>What every form of the realtime service has to do.</summary>
public abstract class RoomTests : IDisposable
{
    const string Lobby = "lobby";

    /// <summary>
    /// xUnit makes a new instance for each test, so each has a room name of its own. Queries for
    /// lists filter by it, which keeps the rooms of other tests out.
    /// </summary>
    readonly string _room = Guid.NewGuid().ToString();
    /// <summary>
    /// Filled by Add in the order of creation. A client that isn't in here gets no turn in Pump and
    /// isn't disposed of.
    /// </summary>
    readonly List<RoomClient> _clients = [];

    /// <summary>Milliseconds in which a busy machine brings somebody back, too.</summary>
    int _playerTimeToLive = 60_000;

    int _seats = 4;

    protected abstract RoomClient CreateClient(string name);

    /// <summary>Of a game that the service takes.</summary>
    protected virtual string Version => "1";

    /// <summary>Breaks a client's line without a word.</summary>
    protected virtual void Cut(RoomClient client) => client.Cut();

    /// <summary>Lets time go by for the service.</summary>
    protected abstract void Wait(int milliseconds);

    /// <summary>Gives messages that are under way a chance to arrive.</summary>
    protected abstract void Yield();

    [Fact]
    public void All_members_see_all_events_in_one_order()
    {
        var clients = Seat("ANN", "BOB", "CAT");
        var seen = clients.Select(client => Listen(client)).ToArray();
        for (var i = 0; i < 20; i++)
            foreach (var client in clients)
            {
                Assert.True(client.SendEvent(8, i, EventReceivers.All));
                // Pumps at uneven moments, so that sending and receiving mix: at i = 1, 8 and 15
                // after the first player's event, at 2, 9 and 16 after the second's, at 3, 10 and
                // 17 after the third's.
                if (i % 7 == client.Room!.OwnNumber)
                    Pump();
            }
        Until(() => seen.All(events => events.Count == 60));
        Assert.Equal(seen[0], seen[1]);
        Assert.Equal(seen[0], seen[2]);
        // Beyond the common order, one sender's events must stay in the order in which he sent
        // them.
        Assert.Equal(Enumerable.Range(0, 20).Select(i => $"2:8:{i}"), seen[0].Where(text => text.StartsWith('2')));
    }

    [Fact]
    public void Events_reach_those_they_are_for_and_late_comers_get_the_kept_ones()
    {
        var clients = Seat("ANN", "BOB");
        var seen = clients.Select(client => Listen(client)).ToArray();
        clients[1].SendEvent(69, "kept", EventReceivers.Others, keep: true);
        clients[1].SendEvent(98, null, EventReceivers.Master);
        clients[1].SendEvent(3, new byte[] { 1, 2 }, EventReceivers.All);
        Assert.False(clients[1].SendEvent(200, null, EventReceivers.All));
        Until(() => seen[0].Count == 3 && seen[1].Count == 1);
        Assert.Equal(["2:69:kept", "2:98:", "2:3:1,2"], seen[0]);

        var late = Connect("CAT");
        var order = Listen(late);
        // Goes into the same list as the events, so its position shows that a kept event comes
        // only after the room is joined. The event with code 3 wasn't kept and must be missing.
        late.RoomJoined += () => order.Add("joined");
        late.JoinRoom(_room);
        Until(() => order.Count == 2);
        Assert.Equal(["joined", "2:69:kept"], order);
    }

    [Fact]
    public void Voices_reach_those_who_listen()
    {
        var clients = Seat("ANN", "BOB", "CAT");
        // A set, since the first two frames are sent repeatedly until they are heard, and repeats
        // mustn't count.
        var heard = new HashSet<string>();
        foreach (var client in clients)
            client.VoiceReceived += (sender, frame) => heard.Add($"{client.NickName} hears {sender}: {frame[0]}");
        foreach (var client in clients)
            // The last one listens to what isn't meant for him.
            Assert.True(client.ChooseVoiceGroups(client == clients[0] ? [] : [11], [clients[1].UserId]));
        // Nobody hears anything before his line for speech is open. Who says more than anybody speaks would lose his own.
        int looks = 0;
        // Sends on looks 0, 20, 40 and so on, and only counts on the others. Four entries are due:
        // frame 1 reaches players 1 and 3, frame 5 reaches 1 and 2.
        Until(() => (looks++ % 20 > 0 || clients[1].SendVoice(0, [1]) && clients[2].SendVoice(0, [5])) && heard.Count == 4);
        clients[0].SendVoice(11, [2]);
        clients[0].SendVoice(10, [3]);
        clients[0].SendVoice(0, [4]);
        // Three more: frame 2 reaches only the second player, whom the sender named, though the
        // third listens to group 11 as well. Frame 3 reaches nobody, as nobody chose group 10.
        // Frame 4 reaches both others.
        Until(() => heard.Count == 7);
        Assert.Equal(
            ["ANN hears 2: 1", "ANN hears 3: 5", "BOB hears 1: 2", "BOB hears 1: 4", "BOB hears 3: 5", "CAT hears 1: 4", "CAT hears 2: 1"],
            heard.Order()
        );
        Assert.Equal(3, clients.Select(client => client.AllocateViewId()).Distinct().Count());
    }

    [Fact]
    public void Values_keep_their_types_and_changes_reach_everybody()
    {
        var clients = Seat("ANN", "BOB");
        var reports = new List<string>();
        foreach (var client in clients)
            client.PropertiesChanged += changes => reports.Add(string.Join(' ', changes.Keys));
        object?[] values =
        [
            true,
            (byte)200,
            (short)-5,
            70000,
            1L << 40,
            0.1f,
            double.NaN,
            "\"quoted\" ünï",
            new[] { 1, -2 },
            new byte[] { 0, 255 },
        ];
        clients[0].SetProperties(values.Select((value, i) => (Key: "p" + i, value)).ToDictionary(pair => pair.Key, pair => pair.value));
        clients[0].SetProperties(new Dictionary<string, object?> { ["C0"] = null });
        // Two calls, each reported to both clients, the caller included. Taking C0 away with null
        // counts as a change like any other.
        Until(() => reports.Count == 4);
        foreach (var client in clients)
        {
            Assert.Equal(values, values.Select((_, i) => client.Room!.Properties["p" + i]));
            Assert.DoesNotContain("C0", client.Room!.Properties.Keys);
        }
        Assert.Throws<ArgumentException>(() => clients[0].SendEvent(1, DateTime.UnixEpoch, EventReceivers.All));
    }

    [Fact]
    public void The_table_is_the_masters_and_members_write_what_is_theirs()
    {
        var clients = Seat("ANN", "BOB");
        var told = new List<string>();
        clients[1].PropertiesChanged += changes => told.AddRange(changes.Select(change => $"{change.Key} {change.Value}"));
        clients[1]
            .SetProperties(
                new Dictionary<string, object?>
                {
                    ["C0"] = 1,
                    ["id"] = null,
                    ["C4"] = "Mac",
                    ["platform"] = "Steam",
                    ["C6"] = $"ANN {clients[1].UserId}",
                    ["C1"] = "x",
                }
            );
        Until(() => told.Contains("C1 "));
        // The writer is told what holds instead: C0 and id keep the master's values, C4 follows
        // the platform and not the "Mac" written to it, C6 loses the name that isn't his, and C1,
        // which wasn't there before, comes back as null, hence "C1 " above.
        Assert.All(["C0 0", $"id {_room}", "C4 Steam", $"C6 {clients[1].UserId}"], change => Assert.Contains(change, told));
    }

    [Fact]
    public void A_match_is_for_those_who_were_there_when_it_was_made()
    {
        var clients = Seat("ANN", "BOB", "CAT");
        void Become(int state)
        {
            clients[0].SetProperties(new Dictionary<string, object?> { ["C0"] = state, ["C2"] = $"mode {state}" });
            clients[0].SendEvent(99, state, EventReceivers.All);
        }
        var heard = 0;
        clients[1].EventReceived += e => heard = e.Code == 99 ? (int)e.Content! : heard;
        Become(2);
        Become(0);
        clients[0].RemoveMember(2);
        Become(1);
        // Hearing the last event also shows that RemoveMember(2) hasn't put this player out. C0
        // and C2 stay as they were at 2, whatever was set afterwards.
        Until(() => heard == 1);
        Assert.Equal((2, "mode 2"), (clients[1].Room!.Properties["C0"], clients[1].Room!.Properties["C2"]));

        var stranger = Connect("DAN");
        Assert.Equal(RoomRefusal.UnknownRoom, Await(stranger.JoinRoom(_room)));
        Assert.Empty(Await(stranger.ListRooms(Lobby, $"id = '{_room}'"))!);

        // Who is away can lose his seat, and still comes back.
        Cut(clients[2]);
        // He must count as away first: RemoveMember had no effect above on a player who was
        // present.
        Until(() => clients[0].Room!.Find(3)!.IsInactive);
        clients[0].RemoveMember(3);
        Until(() => clients[0].Room!.Find(3) == null && clients[2].State == RoomClientState.Disconnected);
        clients[2].Connect("eu", Version);
        Until(() => clients[2].IsReady);
        clients[2].JoinRoom(_room);
        // Number 3 went with his seat and isn't given again, so he gets 4. He is let in where the
        // stranger was refused, as he was there when C0 became 2.
        Until(() => clients[2].Room?.OwnNumber == 4);
    }

    [Fact]
    public void The_service_says_when_and_after_what_a_thing_was_said()
    {
        var clients = Seat("ANN", "BOB");
        var heard = new List<RoomEvent>();
        clients[0].EventReceived += heard.Add;
        clients[0].SendEvent(8, 1, EventReceivers.Others);
        // Tries again until the event is accepted. The exact list below requires that refused
        // tries leave nothing behind.
        Until(() => clients[0].SendEvent(8, 2, EventReceivers.All));
        Until(() => heard.Count == 2);
        clients[0].SendEvent(8, 3, EventReceivers.Master);
        Until(() => heard.Count == 3);
        // What can decide a match reaches everybody, the sender too.
        Assert.Equal([1, 2, 3], heard.Select(e => e.Content));
        // The sender had seen the other player enter, so the first Seen is no less than EnteredAt,
        // and an event's Place comes after what its sender had seen. The third was sent only once
        // the second was heard, so its Seen equals the second's Place.
        Assert.True(heard[0].Seen >= clients[1].Room!.EnteredAt && heard[0].Place > heard[0].Seen && heard[2].Seen == heard[1].Place);
        Assert.True(heard[0].Time > 0 && heard[0].Time <= heard[2].Time);
    }

    [Fact]
    public void A_player_who_lost_his_line_gets_his_seat_back()
    {
        var clients = Seat("ANN", "BOB");
        var (own, log) = (new List<string>(), new List<string>());
        clients[0].RoomLeft += () => own.Add($"left while {clients[0].State}");
        clients[0].Disconnected += cause => own.Add($"{cause} while {clients[0].State}");
        clients[1].MemberLeft += member => log.Add($"{member.NickName} inactive {member.IsInactive}");
        clients[1].MasterSwitched += member => log.Add($"{member.NickName} is master");
        Cut(clients[0]);
        Until(() => own.Count == 2 && log.Count == 2);
        Assert.Equal(["left while Disconnecting", "ConnectionLost while Disconnected"], own);
        Assert.Equal(["ANN inactive True", "BOB is master"], log);

        Assert.Null(Await(clients[0].ReconnectAndRejoin()));
        Until(() => clients[1].Room!.Members.All(member => !member.IsInactive));
        Assert.Equal(1, clients[0].Room!.OwnNumber);
        // He gets his number back, but not his role: whoever became master meanwhile stays it.
        Assert.Equal(2, clients[0].Room!.MasterNumber);
    }

    [Fact]
    public void Who_comes_back_too_late_gets_another_seat()
    {
        // Has to come before Seat. The wait of 200 milliseconds is then twice as long as a lost
        // seat is kept.
        _playerTimeToLive = 100;
        var clients = Seat("ANN", "BOB");
        Cut(clients[0]);
        Until(() => clients[0].State == RoomClientState.Disconnected);
        Wait(200);
        Assert.Null(Await(clients[0].ReconnectAndRejoin()));
        // Rejoining still succeeds, but on a new seat. As 1 and 2 have been given out, it is
        // number 3.
        Assert.Equal(3, clients[0].Room!.OwnNumber);
    }

    [Fact]
    public void Rooms_refuse_whom_they_must()
    {
        _seats = 2;
        var clients = Seat("ANN", "BOB");
        var stranger = Connect("CAT");
        // Starts the same request twice before awaiting either. The second finds one pending and
        // ends as Unanswered, while the first must still bring the expected refusal.
        void Refused(Func<Task<RoomRefusal?>> request, RoomRefusal expected)
        {
            var refusal = request();
            Assert.Equal(RoomRefusal.Unanswered, Await(request())); // one at a time
            Assert.Equal(expected, Await(refusal));
        }

        Refused(() => stranger.JoinRoom("no such room"), RoomRefusal.UnknownRoom);
        Refused(() => stranger.RejoinRoom(_room), RoomRefusal.UnknownRoom);
        Refused(() => stranger.CreateRoom(_room, Lobby, new RoomOptions(4, new Dictionary<string, object?>(), [])), RoomRefusal.NameTaken);
        Refused(() => stranger.JoinRoom(_room), RoomRefusal.Full);
        Refused(() => stranger.JoinRandomRoom(Lobby, $"id = '{_room}'"), RoomRefusal.NoMatch);

        clients[1].LeaveRoom(keepSeat: true);
        Until(() => clients[1].State == RoomClientState.OnMaster);
        // The room was full for the stranger, but the seat kept for this player lets him in, under
        // his old number.
        Assert.Null(Await(clients[1].JoinRoom(_room)));
        Assert.Equal(2, clients[1].Room!.OwnNumber);
    }

    [Fact]
    public void The_lobby_lists_matching_rooms_and_only_players_of_one_region_and_version_meet()
    {
        Seat("ANN");
        var found = new List<string>();
        foreach (var (name, region, version) in new[] { ("BOB", "eu", Version), ("CAT", "us", Version), ("DAN", "eu", "2") })
        {
            var client = Connect(name, region, version);
            found.AddRange(
                Await(client.ListRooms(Lobby, $"C0 < 2 AND id = '{_room}'"))!
                    .Select(room => $"{name} {room.Name} {room.PlayerCount}/{room.MaxPlayers} {string.Join(' ', room.Properties.Keys)}")
            );
        }
        // CAT is in another region and DAN has another version, so neither finds anything. The
        // property "hidden" doesn't show, because Seat doesn't name it among those to be listed.
        Assert.Equal([$"BOB {_room} 1/4 shortName C0 id"], found);
        Until(() =>
        {
            // The server may still be taking leave of the players of another test.
            _clients[^1].ListRooms(Lobby, "");
            // Counts across regions and versions: ANN, BOB, CAT and DAN make four, though DAN
            // can't see the others' room.
            return _clients[^1].PlayersOnline == 4;
        });
    }

    [Fact]
    public void The_master_hands_over_and_throws_out()
    {
        var clients = Seat("ANN", "BOB", "CAT");
        Assert.False(clients[1].RemoveMember(3));
        clients[0].AppointMaster(2);
        Until(() => clients.All(client => client.Room!.MasterNumber == 2));
        Assert.True(clients[1].RemoveMember(3));
        Until(() => clients[2].Room == null && clients[0].Room!.Members.Count == 2);
        // He keeps his line.
        Assert.NotEqual(RoomClientState.Disconnected, clients[2].State);
    }

    [Fact]
    public void The_game_may_choose_its_region_while_it_connects()
    {
        // Add and not Connect, which would name a region and wait for the lobby.
        var client = Add("ANN");
        Assert.True(client.Connect(null, Version));
        Assert.True(client.Connect("asia", Version));
        Until(() => client.IsReady);
        Assert.Equal("asia", client.Region);
        Assert.False(client.Connect("eu", Version));

        Assert.True(client.MeasurePings());
        Until(() =>
        {
            // On a busy machine a region may answer too late for the first round.
            client.MeasurePings();
            return client.Regions.All(region => region.Ping >= 1);
        });
        Assert.Equal(["eu", "us", "asia", "ru"], client.Regions.Select(region => region.Code));

        IReadOnlyList<UserPresence> presences = [];
        client.UsersFound += users => presences = users;
        client.FindUsers([client.UserId]);
        Until(() => presences.Count == 1);
        Assert.True(presences[0].IsOnline);

        // His region may be away, and he looks for another.
        client.Disconnect();
        Until(() => client.State == RoomClientState.Disconnected);
        bool isMeasured = false;
        client.PingsMeasured += () => isMeasured = true;
        Assert.True(client.MeasurePings());
        Until(() => isMeasured);
        Assert.Contains(client.Regions, region => region.Ping >= 1);
    }

    /// <summary>Puts players into one room, in this order.</summary>
    RoomClient[] Seat(params string[] names)
    {
        var clients = names.Select(name => Connect(name)).ToArray();
        // One after the other, so that numbers follow the names: the first creates the room and is
        // its master as number 1, the next gets 2. Null from Await means that nothing was refused.
        foreach (var client in clients)
        {
            var properties = new Dictionary<string, object?>
            {
                ["C0"] = 0,
                ["id"] = _room,
                ["hidden"] = "x",
            };
            Assert.Null(
                Await(
                    client == clients[0]
                        ? client.CreateRoom(_room, Lobby, new RoomOptions(_seats, properties, ["C0", "id"], _playerTimeToLive))
                        : client.JoinRoom(_room)
                )
            );
        }
        Until(() => clients.All(client => client.Room!.Members.Count == names.Length));
        return clients;
    }

    /// <summary>
    /// The version is null by default because a virtual property can't serve as a default value.
    /// </summary>
    RoomClient Connect(string name, string region = "eu", string? version = null)
    {
        var client = Add(name);
        client.ConnectedToMaster += () => client.JoinLobby(Lobby);
        Assert.True(client.Connect(region, version ?? Version));
        Until(() => client.State == RoomClientState.InLobby);
        return client;
    }

    RoomClient Add(string name)
    {
        var client = CreateClient(name);
        client.NickName = name;
        _clients.Add(client);
        return client;
    }

    /// <summary>
    /// Returns a list that goes on filling as events arrive. Entries read sender:code:content, with
    /// bytes joined by commas and null as nothing, such as "2:3:1,2" and "2:98:". Codes from
    /// FirstOwnCode on are left out.
    /// </summary>
    static List<string> Listen(RoomClient client)
    {
        var seen = new List<string>();
        client.EventReceived += e =>
        {
            if (e.Code < RoomEvent.FirstOwnCode)
                seen.Add(
                    $"{e.Sender}:{e.Code}:{(e.Content is byte[] bytes ? string.Join(',', bytes) : Convert.ToString(e.Content, CultureInfo.InvariantCulture))}"
                );
        };
        return seen;
    }

    /// <summary>
    /// Pumps while it waits. Blocking on the task would keep this thread from pumping the clients
    /// that are to bring the answer.
    /// </summary>
    T Await<T>(Task<T> answer)
    {
        Until(() => answer.IsCompleted);
        return answer.Result;
    }

    void Pump()
    {
        foreach (var client in _clients)
            client.Pump();
    }

    /// <summary>
    /// Pumps, looks and yields up to 10,000 times, then fails with the state of each client. A
    /// condition can run many times, so one that sends something must bear repetition. How long it
    /// all lasts depends on Yield.
    /// </summary>
    void Until(Func<bool> condition)
    {
        for (var i = 0; i < 10_000; i++)
        {
            Pump();
            if (condition())
                return;
            Yield();
        }
        Assert.Fail($"Nothing came of it. Clients: {string.Join(", ", _clients.Select(client => $"{client.NickName} {client.State}"))}");
    }

    public virtual void Dispose()
    {
        foreach (var client in _clients)
            client.Dispose();
    }
}
