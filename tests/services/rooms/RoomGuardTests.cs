/*
 * Misuses the room service in many ways and checks that the offender is refused, limited or cut
 * off while the others keep their room. Some tests talk to the real server of the class fixture,
 * others to InMemoryRooms, and a few to RoomServer itself or to a MatchLog alone. Clients take in
 * what they are sent when they are pumped, so handlers are attached before Connect and results are
 * read after some pumps. Network tests wait through Until, which pumps the clients in _clients; a
 * client missing from that list would never get on. Where limits depend on time, a test moves its
 * own clock by hand.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;

namespace Mercavia.Services.Tests;

/// <summary>What clients do that aren't ours. The others in the room go on as if nothing had been.</summary>
public sealed class RoomGuardTests(NetworkRoomTests.Server server) : IClassFixture<NetworkRoomTests.Server>, IDisposable
{
    /// <summary>
    /// Until pumps these clients and Dispose closes them, so whoever makes a client that has to
    /// outlive its own block adds it here.
    /// </summary>
    readonly List<RoomClient> _clients = [];
    /// <summary>
    /// The fixture's server is shared by the tests of this class, while xUnit makes a new instance
    /// for each test case. A fresh name keeps one test out of another's room.
    /// </summary>
    readonly string _room = $"{Guid.NewGuid()}";

    static CancellationToken Cancel => TestContext.Current.CancellationToken;

    /// <summary>
    /// Each row is the first message on a line that was opened with a valid ticket, so the message
    /// itself must cost him the line. Null stands for 512 * 1024 + 1 = 524,289 zero bytes.
    /// </summary>
    [Theory]
    [InlineData("noise")]
    [InlineData("SendEvent {")]
    [InlineData("""SendEvent {"Code":8,"Content":{"x":"?"},"Receivers":0,"Keep":false,"Seen":0}""")]
    [InlineData("""EnterRegion {"Region":"eu","Version":"1","UserId":"SOMEBODY","NickName":""}""")]
    [InlineData("""SendVoice {"Group":0,"Frame":""}""")]
    [InlineData(null)]
    public async Task Who_says_what_no_client_says_loses_his_line(string? message)
    {
        var honest = await Join(isFirst: true);
        var (socket, _) = await ConnectByHand();
        // As long as a map can be, and a little more.
        var bytes = message == null ? new byte[(512 << 10) + 1] : Encoding.UTF8.GetBytes(message);
        await socket.SendAsync(bytes, WebSocketMessageType.Text, true, Cancel);
        // Whatever the server still sends is read and dropped until it closes the line or the line
        // breaks.
        await Until(() => !Reads(socket));
        AssertServed(honest);
    }

    /// <summary>Games ask again and again how far a server is, and it may mean harm.</summary>
    [Fact]
    public async Task A_server_that_says_its_id_without_end_is_soon_left()
    {
        // Port 0 lets the system pick a free port, which LocalEndpoint tells further down.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        // Counts finished writes of 1 MiB, so it shows how much the reader let through before it
        // hung up.
        int megabytes = 0;
        _ = Task.Run(
            async () =>
            {
                using var line = await listener.AcceptTcpClientAsync(Cancel);
                // The header gives no length, so by HTTP the body lasts until the line closes. A
                // reader without a limit of its own would read zeros for as long as they come.
                await line.GetStream().WriteAsync("HTTP/1.1 200 OK\r\n\r\n"u8.ToArray(), Cancel);
                for (; ; megabytes++)
                    await line.GetStream().WriteAsync(new byte[1 << 20], Cancel);
            },
            Cancel
        );
        var backend = new BackendClient(new HttpConnection(server.Address));
        await backend.Send(new SignInWithCustomId($"{Guid.NewGuid()}", true), Cancel);
        // Whichever region is asked for, the address is that of the endless listener, so Measure
        // has no other server to find.
        var regions = new RoomRegions(_ => Task.FromResult(new Uri($"http://{listener.LocalEndpoint}")), backend);
        // Measure works on the regions that Load fetches from the backend; without this step the
        // empty result below would prove nothing.
        await regions.Load(Cancel);
        Assert.Empty(await regions.Measure());
        // Some wait on the way.
        Assert.InRange(megabytes, 0, 16);
    }

    [Fact]
    public async Task Who_floods_his_room_loses_his_line_and_nobody_else_does()
    {
        var clients = new[] { await Join(isFirst: true), await Join(isFirst: false) };
        // The host has to know of the second member first, or the later wait for a count of 1
        // could be over before the flood has had any effect.
        await Until(() => clients[0].Room!.Members.Count == 2);
        // The loop ends early if the client is seen to leave the room; 5000 events are meant to be
        // more than a line is allowed.
        for (int i = 0; i < 5000 && clients[1].State == RoomClientState.InRoom; i++)
            clients[1].SendEvent(99, i, EventReceivers.Others);
        await Until(() => clients[1].State == RoomClientState.Disconnected);
        // The room is made with a PlayerTimeToLive of 1000, so a seat may outlast its line for a
        // while. The count is therefore waited for and not asserted at once.
        await Until(() => clients[0].Room!.Members.Count == 1);
        AssertServed(clients[0]);
    }

    [Fact]
    public async Task Who_speaks_without_end_and_says_nothing_loses_his_line()
    {
        var honest = await Join(isFirst: true);
        var (socket, _) = await ConnectByHand();
        for (int i = 0; i < 20_000 && socket.State == WebSocketState.Open; i++)
            try
            {
                // An empty fragment without an end never completes a message and adds no bytes, so
                // a limit on the size of messages alone would never be reached.
                await socket.SendAsync(Array.Empty<byte>(), WebSocketMessageType.Text, endOfMessage: false, Cancel);
            }
            catch (WebSocketException)
            {
                // The server may close the line in the middle of a send. That is the outcome hoped
                // for, so it ends the loop and not the test.
                break;
            }
        await Until(() => !Reads(socket));
        AssertServed(honest);
    }

    [Fact]
    public async Task Who_reads_nothing_is_cut_off()
    {
        var honest = await Join(isFirst: true);
        var (socket, user) = await ConnectByHand();
        // The messages are written out by hand because a RoomClient would read as it is pumped.
        // The user must be the one the ticket was given to, and the version the one that Join
        // uses, to reach the same room.
        foreach (
            string message in new[]
            {
                $$"""EnterRegion {"Region":"eu","Version":"{{MatchVersion.Current}}","UserId":"{{user}}","NickName":""}""",
                $$"""JoinRoom {"Name":"{{_room}}"}""",
            }
        )
            await socket.SendAsync(Encoding.UTF8.GetBytes(message), WebSocketMessageType.Text, true, Cancel);
        // Proves that he got in. Without it the next wait would be over at once, since All also
        // holds when no member has his id.
        await Until(() => honest.Room!.Members.Count == 2);
        // Nothing is ever received on his socket. He counts as cut off when his seat is marked
        // inactive or is gone.
        await Until(() => honest.Room!.Members.All(member => member.UserId != user || member.IsInactive));
    }

    [Fact]
    public void Nobody_can_keep_more_rooms_than_he_needs()
    {
        // One service and one user for the whole test: each client is disposed at the end of its
        // round, but its room has an endless time to live and stays behind.
        var rooms = new InMemoryRooms();
        int made = 0;
        RoomRefusal? refusal = null;
        for (int i = 0; i < 1000; i++)
        {
            using var client = rooms.CreateClient("ANN");
            client.RoomCreated += () => made++;
            // The handler runs during the pumps of the same round, so it reads the right i. Each
            // attempt overwrites refusal, which leaves the answer to the last one, room 999.
            client.ConnectedToMaster += async () =>
                refusal = await client.CreateRoom(
                    $"room {i}",
                    "",
                    new RoomOptions(4, new Dictionary<string, object?>(), [], EmptyRoomTimeToLive: int.MaxValue)
                );
            client.Connect("eu", "1");
            for (int step = 0; step < 5; step++)
                client.Pump();
        }
        // Eight rooms are made, and the attempts beyond them are refused.
        Assert.Equal((8, RoomRefusal.InvalidRequest), (made, refusal));
    }

    /// <summary>A guest looks through his pawns, and his host through the rules of a board of his own.</summary>
    [Fact]
    public void Who_tries_out_what_he_likes_keeps_his_seat_among_friends()
    {
        var clock = new TableTest.Clock();
        var rooms = new InMemoryRooms(clock);
        var (host, guest) = (Enter(rooms, "ANN"), Enter(rooms, "BOB"));
        for (int i = 0; i < 2000; i++)
        {
            // Two seconds pass in each round, so 2000 rounds make 4000 seconds. The guest sends
            // 1,000,000 characters in that time and the host 20,000,000, and at this pace neither
            // may lose his line.
            clock.Now += 2000;
            guest.SendEvent(6, new string('A', 500), EventReceivers.All);
            host.SetProperties(new Dictionary<string, object?> { ["C2"] = $"{i}", ["C10"] = new string('A', 10_000) });
            guest.Pump();
            host.Pump();
        }
        Assert.Equal((RoomClientState.InRoom, RoomClientState.InRoom), (host.State, guest.State));
        host.SetProperties(new Dictionary<string, object?> { ["C0"] = 2 });
        host.Pump();
        // The log is opened as a client of its own, and pumping it plays the match again. C0 = 2
        // was set last, so once it shows up everything before it has been played.
        using var heard = rooms.FindMatch("BOB")!.Value.Log.Open();
        while (heard.Room != null && !Equals(heard.Room.Properties.GetValueOrDefault("C0"), 2))
            heard.Pump();
        // The last round set C2 to 1999. However much the log has dropped of the earlier rounds,
        // it must still lead to this state.
        Assert.Equal("1999", heard.Room!.Properties["C2"]);
    }

    [Fact]
    public void Nobody_makes_the_service_say_more_than_a_line_can_carry()
    {
        var rooms = new InMemoryRooms();
        var text = new string('x', 16_000);
        var properties = new Dictionary<string, object?>
        {
            ["C3"] = text,
            // As large as a board that some player has made can be.
            ["C10"] = text[..12_000],
        };
        // Together with C3 and C10 this makes 101 properties, and the 99 here alone hold 24,750
        // characters.
        for (int i = 0; i < 99; i++)
            properties[$"p{i}"] = text[..250];
        var table = new RoomOptions(4, properties, [.. properties.Keys]);
        RoomClient Enter(string name, string nickName = "") => this.Enter(rooms, name, nickName, table);
        // A nickname of 16,000 characters costs Eve her line, before there is any room to join.
        Assert.Equal(RoomClientState.Disconnected, Enter("EVE", text).State);

        // What is listed, by everybody who looks for a room.
        var (ann, bob, dan) = (Enter("ANN"), Enter("BOB"), Enter("DAN"));
        // The listing is cut to between 1000 and 2000 characters, though each key was asked to be
        // listed. The lower bound makes sure that it isn't simply emptied.
        Assert.InRange(Find(dan, "")[0].Properties.Sum(property => $"{property.Value}".Length), 1000, 2000);
        // Limits differ by key: C10 keeps its 12,000 characters whole, while C3 with 16,000 is
        // left out, and 50 properties remain of the 101 asked for.
        Assert.Equal((50, 12_000), (ann.Room!.Properties.Count, ((string)ann.Room.Properties["C10"]!).Length));
        Assert.DoesNotContain("C3", ann.Room.Properties.Keys);

        // What is told to everybody who comes.
        bob.SendEvent(69, "voice", EventReceivers.Others, keep: true);
        // Both events ask to be kept for those who come later, but this one is too long for that,
        // so Cat below hears the short one alone.
        bob.SendEvent(69, text[..5_000], EventReceivers.Others, keep: true);
        var heard = new List<object?>();
        // Enter would pump before a handler could be attached, and the kept events would be
        // missed, so Cat is set up by hand.
        var cat = rooms.CreateClient("CAT");
        // Other codes are noted as null, which OfType leaves out again when the list is compared.
        cat.EventReceived += e => heard.Add(e.Code == 69 ? e.Content : null);
        _clients.Add(cat);
        cat.ConnectedToMaster += () => cat.JoinRoom(_room);
        cat.Connect("eu", "1");
        for (int i = 0; i < 6; i++)
            cat.Pump();
        Assert.Equal(["voice"], heard.OfType<string>());

        // What holds of a table that somebody can't change.
        int told = 0;
        ann.PropertiesChanged += _ => told++;
        // Bob isn't the host. Of his 2000 attempts to remove C10 at most 200 may reach Ann as
        // changes, and he loses his line over them.
        for (int i = 0; i < 2000; i++)
            bob.SetProperties(new Dictionary<string, object?> { ["C10"] = null });
        ann.Pump();
        bob.Pump();
        Assert.InRange(told, 1, 200);
        Assert.Equal(RoomClientState.Disconnected, bob.State);
    }

    [Fact]
    public void Nobody_chooses_the_chance_of_a_match()
    {
        // Collects three numbers in each round: the chance of the room and those of two events.
        var numbers = new List<int>();
        // Twice in a room of the same name.
        for (int round = 0; round < 2; round++)
        {
            var rooms = new InMemoryRooms();
            // The host claims a chance of 7, here and again with each later change. Neither this
            // value nor 0 may come out as the real one.
            var table = new Dictionary<string, object?> { ["C0"] = 0, ["chance"] = 7 };
            // No place is left for another property.
            for (int i = 0; i < 100; i++)
                table[$"p{i}"] = i;
            var (ann, bob) = (Enter(rooms, "ANN", table: new RoomOptions(4, table, [])), Enter(rooms, "BOB"));
            // Only the chance that Bob is told with events of code 8 counts here, not their
            // content, which Ann sets to 7 as well.
            bob.EventReceived += e => numbers.AddRange(e.Code == 8 ? [e.Chance] : []);
            void Write(int state)
            {
                ann.SetProperties(new Dictionary<string, object?> { ["C0"] = state, ["chance"] = 7 });
                ann.Pump();
                bob.Pump();
            }
            // The chance is still unset while C0 is 1; it is there from 2 on and must not change
            // at 3.
            Write(1);
            Assert.Null(ann.Room!.Chance);
            Write(2);
            numbers.Add(ann.Room.Chance!.Value);
            Write(3);
            // The events haven't been sent yet, so the last number is the one the room got at
            // state 2. Ann and Bob must both see it.
            Assert.Equal((numbers[^1], numbers[^1]), (ann.Room.Chance, bob.Room!.Chance));
            ann.SendEvent(8, 7, EventReceivers.All);
            ann.SendEvent(8, 7, EventReceivers.All);
            bob.Pump();
        }
        // Two rounds of three make 6 numbers. Except also drops duplicates, so a count of 6 means
        // that they all differ, even though both rounds use the same room name.
        Assert.Equal(6, numbers.Except([0, 7]).Count());
    }

    [Fact]
    public void Who_has_gone_on_to_another_match_is_found_there_after_an_update()
    {
        var rooms = new InMemoryRooms();
        for (int i = 0; i < 8; i++)
        {
            using var client = rooms.CreateClient("ANN");
            client.ConnectedToMaster += () => client.CreateRoom($"room {i}", "", new RoomOptions(4, new Dictionary<string, object?>(), []));
            client.Connect("eu", "1");
            for (int step = 0; step < 4; step++)
                client.Pump();
            // With C0 at 2 the room counts as a match that FindMatch can find; then he gives up
            // his seat and goes on to the next one.
            client.SetProperties(new Dictionary<string, object?> { ["C0"] = 2 });
            client.LeaveRoom(keepSeat: false);
        }
        // Eight matches of the same user have to be carried over in their order, so that the
        // latest, room 7, is still the one found.
        rooms.Replace();
        Assert.Equal("room 7", rooms.FindMatch("ANN")!.Value.Match.Room);
    }

    [Fact]
    public void Who_floods_his_room_may_say_no_more_by_another_line_and_holds_up_nobody()
    {
        var rooms = new InMemoryRooms();
        var heard = new List<int>();
        var ann = Enter(rooms, "ANN");
        ann.EventReceived += e => heard.AddRange(e.Code == 99 ? [(int)e.Content!] : []);
        // Ann isn't pumped while Bob sends 1900 events on each of three lines, 5700 in all, so
        // what gets through piles up for her.
        for (int line = 0; line < 3; line++)
        {
            using var client = Enter(rooms, "BOB");
            for (int i = 0; i < 1900; i++)
                client.SendEvent(99, i, EventReceivers.Others);
        }
        // What came before the line broke is heard all the same, a part with each frame.
        ann.Cut();
        // One pump hands over only a part, between 50 and 100 events, so a flood can't hold up a
        // single frame for long.
        ann.Pump();
        Assert.InRange(heard.Count, 50, 100);
        while (ann.State != RoomClientState.Disconnected)
            ann.Pump();
        // Meanwhile he may say a little more.
        Assert.InRange(heard.Count, 200, 350);
        // The first 200 events of the first line arrive in order and without a gap. If each new
        // line had 200 of its own, at least 600 would have been heard and not 350 at most.
        Assert.Equal(Enumerable.Range(0, 200), heard.Take(200));
    }

    [Fact]
    public void Whoever_has_filled_some_logs_fills_no_others()
    {
        var clock = new TableTest.Clock();
        var rooms = new InMemoryRooms(clock);
        // Talks in a new room until the line is lost, or 200 times at most, and returns how many
        // events that took, the last one included.
        int Fill(string room)
        {
            using var client = rooms.CreateClient("ANN");
            client.ConnectedToMaster += () => client.CreateRoom(room, "", new RoomOptions(4, new Dictionary<string, object?>(), []));
            client.Connect("eu", "1");
            for (int i = 0; i < 4; i++)
                client.Pump();
            int said = 0;
            for (; client.Room != null && said < 200; said++)
            {
                // A second for each event keeps the pace slow, so that the amount said is what
                // ends the room and not the speed.
                clock.Now += 1000;
                client.SendEvent(4, new string('a', 5900), EventReceivers.All);
                client.Pump();
            }
            return said;
        }
        int[] said = [.. Enumerable.Range(0, 6).Select(i => Fill($"room {i}"))];
        // At 5900 characters each, 50 to 100 events make 295,000 to 590,000 characters for one
        // log. The first four rooms get that much, but the sixth ends after 5 events at most: the
        // total is counted for the user across his rooms. The fifth may fall in between and isn't
        // checked.
        Assert.All(said[..4], count => Assert.InRange(count, 50, 100));
        Assert.InRange(said[5], 1, 5);
    }

    [Fact]
    public void A_packed_log_isn_t_unpacked_without_end()
    {
        using var packed = new MemoryStream();
        // The packer has to be closed before the bytes are taken, as it writes its last block
        // then; leaveOpen keeps the stream usable. 200 MiB of zeros shrink to very little.
        using (var packer = new BrotliStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            for (int i = 0; i < 200; i++)
                packer.Write(new byte[1 << 20]);
        // Taken after the packing, so that only the opening is measured. The counter belongs to
        // this thread, so the test mustn't await anything in between.
        long before = GC.GetAllocatedBytesForCurrentThread();
        using var client = new MatchLog("room", [packed.ToArray()]).Open();
        Assert.Null(client.Room);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 10 << 20);
    }

    [Fact]
    public void A_log_in_which_no_room_would_tell_such_a_thing_has_an_end()
    {
        // A proper beginning is followed by a part with a message of another kind. The log opens
        // with a room, and the odd part must end it within ten pumps, neither throwing nor going
        // on.
        var client = new MatchLog("room", [.. Tell(), Pack(new Regions(["log"]))]).Open();
        Assert.NotNull(client.Room);
        for (int i = 0; i < 10 && client.Room != null; i++)
            client.Pump();
        Assert.Null(client.Room);

        static IReadOnlyList<byte[]> Tell()
        {
            // RoomLog packs this part itself, so the beginning has the very form the service
            // writes.
            var log = new RoomLog();
            log.Add(new Letter(new RoomEntered("room", 0, 1, 4, [], new Dictionary<string, object?>(), false)));
            return log.Copy("room").Parts;
        }
        static byte[] Pack(RoomMessage message)
        {
            byte[] bytes = new Letter(message).Bytes;
            using var packed = new MemoryStream();
            using (var packer = new BrotliStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            {
                // Each letter follows its own length in four bytes, so a letter of 10 bytes makes
                // 14 before packing.
                packer.Write(BitConverter.GetBytes(bytes.Length));
                packer.Write(bytes);
            }
            return packed.ToArray();
        }
    }

    [Fact]
    public void Nobody_fills_the_others_lines_with_speech()
    {
        var server = new RoomServer(new TableTest.Clock());
        var (heard, isCut) = (0, false);
        RoomPeer Enter(string user, Action cut)
        {
            // The letters to the peer are ignored; what matters is the second callback, which the
            // server calls when it cuts the line.
            var peer = server.Connect(_ => { }, cut);
            server.Receive(peer, new EnterRegion("eu", "1", user, ""));
            return peer;
        }
        var (eve, ann) = (Enter("EVE", () => isCut = true), Enter("ANN", () => { }));
        ann.Voice = _ => heard++;
        server.Receive(eve, new CreateRoom("table", "", new RoomOptions(4, new Dictionary<string, object?>(), [])));
        server.Receive(ann, new JoinRoom("table"));
        // The clock is never moved, so no allowance can grow back meanwhile. The loop goes on
        // after the cut, and the upper bound of 2000 shows that later frames are no longer passed
        // on.
        for (int i = 0; i < 3000; i++)
            server.Receive(eve, new SendVoice(0, new byte[60]));
        Assert.InRange(heard, 1000, 2000);
        Assert.True(isCut);
    }

    [Fact]
    public void What_goes_wrong_in_one_room_stays_there()
    {
        var clock = new TableTest.Clock();
        var server = new RoomServer(clock);
        List<string> failures = [];
        server.Failed += failures.Add;
        int told = 0;
        foreach (string name in new[] { "bad", "good" })
        {
            RoomPeer Enter(string user, Action hear)
            {
                var peer = server.Connect(letter => hear(), () => { });
                server.Receive(peer, new EnterRegion("eu", "1", name + user, ""));
                return peer;
            }
            // Declared inside the loop, so each room has a flag of its own. Letters that are sent
            // while the room is set up neither throw nor count.
            bool isListening = false;
            var host = Enter("host", () =>
            {
                if (isListening && name == "bad")
                    throw new FormatException();
                told += isListening ? 1 : 0;
            });
            server.Receive(host, new CreateRoom(name, "", new RoomOptions(4, new Dictionary<string, object?>(), [], 60_000)));
            var guest = Enter("guest", () => { });
            server.Receive(guest, new JoinRoom(name));
            // The guest's line is lost without a farewell, which leaves something to fall due in
            // his room when the 60,000 from the options have passed.
            server.Disconnect(guest, hasHungUp: false);
            isListening = true;
        }
        // Both rooms fall due in the same Update. The bad host throws as he is told, and the good
        // one must still get his one letter.
        clock.Now += 60_000;
        server.Update();
        Assert.Equal(1, told);
        Assert.Contains("FormatException", Assert.Single(failures));
    }

    [Fact]
    public async Task Games_of_before_an_update_end_their_match_and_begin_none()
    {
        // The counsel reads this variable each time it is asked, so setting it to false later
        // changes the answer for a service that is already running.
        bool fits = true;
        var rooms = new InMemoryRooms(counsel: new RoomCounsel { Fits = _ => fits });
        var (ann, bob) = (rooms.CreateClient("ANN"), rooms.CreateClient("BOB"));
        var options = new RoomOptions(4, new Dictionary<string, object?> { ["C0"] = 0 }, ["C0"], 60_000, 60_000);
        RoomClient[] people = [ann, bob];
        foreach (var client in people)
        {
            client.Connect("eu", "1");
            Pump();
            _ = client.CreateRoom("room of " + client.UserId, "", options);
            Pump();
        }
        // Ann's room becomes a match, while Bob's stays a lobby with C0 at 0. This difference
        // alone decides who may come back.
        ann.SetProperties(new Dictionary<string, object?> { ["C0"] = 2 });
        Pump();
        fits = false;
        rooms.Replace();
        Pump();
        var (match, lobby) = (ann.ReconnectAndRejoin(), bob.ReconnectAndRejoin());
        // Both tasks are started first and awaited after the pumps, since an await before them
        // would never end.
        Pump();
        // Ann returns to her match without a refusal, and Bob's lobby is no longer known.
        Assert.Equal((null, RoomRefusal.UnknownRoom), (await match, await lobby));
        Assert.All(people, client => Assert.True(client.IsOfOtherVersion));
        var another = bob.CreateRoom("another", "", options);
        Pump();
        Assert.Equal(RoomRefusal.InvalidRequest, await another);

        void Pump()
        {
            for (int i = 0; i < 5; i++)
                Array.ForEach(people, client => client.Pump());
        }
    }

    [Fact]
    public async Task Nobody_who_looks_for_others_waits_for_a_match_that_takes_long_to_count()
    {
        using var counting = new ManualResetEventSlim();
        using var goOn = new ManualResetEventSlim();
        async Task<int?> Count(MatchLog log)
        {
            // Gives the caller an unfinished task at once; only the rest of the method, which
            // blocks, stands for a count that takes long.
            await Task.Yield();
            counting.Set();
            goOn.Wait(Cancel);
            return 0;
        }
        var clock = new TableTest.Clock();
        var rooms = new InMemoryRooms(clock, counsel: new RoomCounsel { CountDecisions = Count });
        RoomClient Connect(string name)
        {
            var client = rooms.CreateClient(name);
            client.Connect("eu", "1");
            client.Pump();
            client.Pump();
            return client;
        }
        // Eve has two lines, so that the twin asks as the very user whose match is being counted.
        var (eve, twin, ann) = (Connect("EVE"), Connect("EVE"), Connect("ANN"));
        var options = new RoomOptions(4, new Dictionary<string, object?> { ["C0"] = 0 }, ["C0"], 60_000);
        _ = eve.CreateRoom("room", "", options);
        eve.Pump();
        eve.SetProperties(new Dictionary<string, object?> { ["C0"] = 2 });
        eve.Pump();
        // Runs apart from the test, so that a call which gets stuck can be noticed instead of
        // holding up the test as well.
        var looking = Task.Run(() =>
        {
            for (int i = 0; i < 101; i++)
                eve.SendEvent(8, new byte[] { 1 }, EventReceivers.All);
            // Goes on only when a count has begun; otherwise the calls below would prove nothing.
            counting.Wait(Cancel);
            // Nor does who wants to know how it goes.
            Assert.NotNull(rooms.FindMatch("EVE"));
            // He would find his own match.
            twin.ListRooms("", "C0 < 9");
            ann.JoinRandomRoom("", "C0 = 9");
            // What falls due in other rooms happens, too.
            clock.Now += 4000;
            ann.Pump();
        });
        await Task.WhenAny(looking, Task.Delay(5000, Cancel));
        // Noted before the count is let go. Afterwards a stuck call would finish too, and the
        // failure would be hidden.
        bool isDone = looking.IsCompleted;
        goOn.Set();
        // Brings up whatever assertion failed inside the task.
        await looking;
        Assert.True(isDone);
    }

    [Fact]
    public void Only_friends_hear_whether_somebody_is_here()
    {
        var rooms = new InMemoryRooms(
            counsel: new()
            {
                FindFriends = static (_, users) => Task.FromResult<IReadOnlyList<string>>([.. users.Where(user => user == "BOB")]),
            }
        );
        List<string> found = [];
        var ann = rooms.CreateClient("ANN");
        ann.UsersFound += users => found.AddRange(users.Select(user => user.UserId));
        ann.Connect("eu", "1");
        ann.Pump();
        ann.Pump();
        // Neither Bob nor Cat is connected. FindFriends lets only Bob through, so Cat isn't even
        // reported as absent.
        ann.FindUsers(["BOB", "CAT"]);
        ann.Pump();
        Assert.Equal(["BOB"], found);
    }

    [Fact]
    public void Who_answers_for_somebody_who_comes_and_goes_keeps_his_line()
    {
        var clock = new TableTest.Clock();
        var rooms = new InMemoryRooms(clock, counsel: new RoomCounsel { CountDecisions = static _ => Task.FromResult<int?>(0) });
        var (ann, eve) = (rooms.CreateClient("ANN"), rooms.CreateClient("EVE"));
        foreach (var client in new[] { ann, eve })
        {
            client.Connect("eu", "1");
            client.Pump();
            client.Pump();
        }
        ann.CreateRoom("room", "", new RoomOptions(4, new Dictionary<string, object?> { ["C0"] = 0 }, ["C0"], 60_000));
        Pass();
        eve.JoinRoom("room");
        Pass();
        ann.SetProperties(new Dictionary<string, object?> { ["C0"] = 2 });
        Pass();
        // In each round Ann decides while Eve is away, and Eve is back before the clock moves.
        // After 150 such rounds both must still have their room.
        for (int i = 0; i < 150; i++)
        {
            eve.Cut();
            ann.SendEvent(8, new byte[] { 1 }, EventReceivers.All);
            eve.ReconnectAndRejoin();
            Pass();
        }
        Assert.Equal((true, true), (ann.Room != null, eve.Room != null));
        // Now Eve stays, so nothing excuses Ann any more, and within 350 further rounds she loses
        // her room.
        for (int i = 0; i < 350; i++)
        {
            ann.SendEvent(8, new byte[] { 1 }, EventReceivers.All);
            Pass();
        }
        Assert.Null(ann.Room);

        // Moves the clock by four seconds, then pumps both in turns four times, so that an answer
        // to one can cause another to the other.
        void Pass()
        {
            clock.Now += 4000;
            for (int i = 0; i < 4; i++)
            {
                ann.Pump();
                eve.Pump();
            }
        }
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Who_has_said_farewell_to_a_match_comes_back_by_no_door(bool isReplaced)
    {
        var rooms = new InMemoryRooms();
        var (ann, bob) = (Enter(rooms, "ANN"), Enter(rooms, "BOB"));
        // From a lobby he goes, and can still think better of it.
        bob.SendEvent(18, "2", EventReceivers.All);
        bob.Pump();
        Assert.Null(bob.Room);
        bob.JoinRoom(_room);
        bob.Pump();
        ann.SetProperties(new Dictionary<string, object?> { ["C0"] = 2 });
        int heard = 0;
        bob.EventReceived += e => heard += e.Code == 8 ? 1 : 0;
        // The second event of code 8 comes after the farewell and must not be heard, so Bob counts
        // one. He leads the match from then on.
        foreach (byte code in new byte[] { 8, 18, 8 })
            ann.SendEvent(code, "1", EventReceivers.All);
        bob.Pump();
        Assert.Equal((1, true), (heard, bob.Room!.IsMaster));

        // The first line is still there, then it has gone for now, and then for good.
        foreach (bool? keepsSeat in new bool?[] { null, true, false })
        {
            if (keepsSeat is { } keeps)
                ann.LeaveRoom(keeps);
            // The service is replaced once at most, after the first leave, so the farewell has to
            // survive that too.
            if (isReplaced && keepsSeat == true)
                rooms.Replace();
            foreach (bool rejoins in new[] { false, true })
            {
                using var line = rooms.CreateClient("ANN");
                line.ConnectedToMaster += () => _ = rejoins ? line.RejoinRoom(_room) : line.JoinRoom(_room);
                line.Connect("eu", "1");
                for (int i = 0; i < 5; i++)
                    line.Pump();
                Assert.Null(line.Room);
            }
        }
    }

    [Fact]
    public void Nobody_hides_a_room_from_those_who_know_its_number()
    {
        var rooms = new InMemoryRooms();
        foreach (string name in new[] { "ANN", "BOB" })
        {
            var client = rooms.CreateClient(name);
            _clients.Add(client);
            client.Connect("eu", "1");
            client.Pump();
            client.Pump();
        }
        // The host gives a false short name and then tries to remove it. The room must still be
        // found by 123567, so neither of his values may count.
        var hidden = new Dictionary<string, object?> { ["shortName"] = "other" };
        _clients[0].CreateRoom("12345678-0000-1234-5678-00", "", new RoomOptions(4, hidden, []));
        _clients[0].Pump();
        // C2 goes along to show that the rest of the same change is accepted.
        _clients[0].SetProperties(new Dictionary<string, object?> { ["shortName"] = null, ["C2"] = "mode" });
        Assert.Equal("mode", Find(_clients[1], "shortName = '123567'").Single().Properties["C2"]);
    }

    [Fact]
    public void Lists_stay_short_whatever_rooms_say_of_themselves()
    {
        var rooms = new InMemoryRooms();
        RoomClient Come(string name)
        {
            var client = rooms.CreateClient(name);
            _clients.Add(client);
            client.Connect("eu", "1");
            client.Pump();
            client.Pump();
            return client;
        }
        // 47 keys and values make 16,064 characters. The values are control characters, which JSON
        // writes with six characters each, so 250 of them can grow to 1500 on the line.
        var talk = Enumerable.Range(0, 47).ToDictionary(i => $"{new string('k', 90)}{i}", _ => (object?)new string('\u0001', 250));
        for (int i = 0; i < 16; i++)
        {
            // Room 0 belongs to PEST0, rooms 1 to 4 to PEST1, 5 to 8 to PEST2 and so on, so no
            // user makes more than four.
            var pest = Come($"PEST{(i + 3) / 4}");
            pest.CreateRoom($"room {i}", "", new RoomOptions(4, talk, [.. talk.Keys], EmptyRoomTimeToLive: 300_000));
            pest.Pump();
            // Only the host of room 0 stays; the others leave empty rooms behind, which live on
            // for 300,000.
            if (i > 0)
                pest.LeaveRoom(keepSeat: false);
        }
        // Of the sixteen rooms exactly one may be listed, with keys and values of 2000 characters
        // at most.
        Assert.InRange(Find(Come("ANN"), "").Single().Properties.Sum(entry => entry.Key.Length + $"{entry.Value}".Length), 0, 2000);
    }

    [Fact]
    public void Who_has_no_seat_in_a_match_never_leads_it()
    {
        var rooms = new InMemoryRooms(counsel: new() { FindPlayers = _ => ["BOB", "CAT"] });
        void Pump() => _clients.ForEach(client => client.Pump());
        // The order gives the numbers: Ann 1, Eve 2, Bob 3 and Cat 4. Only Bob and Cat are players
        // by the counsel's word.
        foreach (string name in new[] { "ANN", "EVE", "BOB", "CAT" })
            Enter(rooms, name);
        Pump();
        var watcher = _clients[1];
        _clients[0].SetProperties(new Dictionary<string, object?> { ["C0"] = 2 });
        Pump();
        Assert.Equal(["BOB", "CAT"], rooms.FindMatch("BOB")!.Value.Match.Players);

        // What friends see of them.
        IReadOnlyList<UserPresence> found = [];
        watcher.UsersFound += users => found = users;
        watcher.FindUsers(["BOB", "ANN"]);
        Pump();
        Assert.Equal([new("BOB", true, true), new("ANN", true, false)], found);

        // Bob leads, although Ann and Eve came before him.
        Assert.Equal(3, watcher.Room!.MasterNumber);
        // Bob names Eve and goes, but she only watches, so the lead passes to Cat with number 4.
        // When Cat goes as well, Eve still doesn't get it.
        _clients[2].AppointMaster(watcher.Room.OwnNumber);
        _clients[2].LeaveRoom(keepSeat: false);
        Pump();
        Assert.Equal(4, watcher.Room.MasterNumber);
        _clients[3].LeaveRoom(keepSeat: false);
        Pump();
        Assert.False(watcher.Room.IsMaster);
    }

    static IReadOnlyList<ListedRoom> Find(RoomClient client, string filter)
    {
        var found = client.ListRooms("", filter);
        client.Pump();
        // The pump above has to complete the task, as Result would otherwise block for ever. This
        // holds for a client in memory that is already connected.
        return found.Result!;
    }

    /// <summary>Ann makes the room, and Dan looks for one.</summary>
    RoomClient Enter(InMemoryRooms rooms, string name, string nickName = "", RoomOptions? table = null)
    {
        var client = rooms.CreateClient(name);
        client.NickName = nickName;
        // Ann has to enter first, because the others join her room by name and would find none.
        client.ConnectedToMaster += () =>
        {
            if (name == "ANN")
                client.CreateRoom(_room, "", table ?? new RoomOptions(4, new Dictionary<string, object?>(), []));
            else if (name != "DAN")
                client.JoinRoom(_room);
        };
        _clients.Add(client);
        client.Connect("eu", "1");
        for (int i = 0; i < 4; i++)
            client.Pump();
        return client;
    }

    async Task<RoomClient> Join(bool isFirst)
    {
        var backend = new BackendClient(new HttpConnection(server.Address));
        var player = await backend.Send(new SignInWithCustomId($"{Guid.NewGuid()}", true), Cancel);
        var client = new NetworkRooms(_ => Task.FromResult(server.Address), backend).CreateClient(player.Value!.PlayerId);
        // Has to come before the wait below, which pumps only what is in the list.
        _clients.Add(client);
        client.ConnectedToMaster += () =>
        {
            // The first to join makes the room, so a test calls with isFirst true once and before
            // any other.
            if (isFirst)
                client.CreateRoom(_room, "", new RoomOptions(4, new Dictionary<string, object?>(), [], PlayerTimeToLive: 1000));
            else
                client.JoinRoom(_room);
        };
        client.Connect("eu", MatchVersion.Current);
        await Until(() => client.Room != null);
        return client;
    }

    async Task<(ClientWebSocket, string)> ConnectByHand()
    {
        // Stands between the client and the server to catch the ticket, which the backend client
        // keeps to itself.
        var connection = new Tickets(new HttpConnection(server.Address));
        var backend = new BackendClient(connection);
        var player = await backend.Send(new SignInWithCustomId($"{Guid.NewGuid()}", true), Cancel);
        // The sign-in is sent before there is a ticket. The next message carries it, so this call
        // is made only to let Tickets see it.
        await backend.Send(new GetServerTime(), Cancel);
        var socket = new ClientWebSocket();
        socket.Options.SetRequestHeader("Authorization", "Bearer " + connection.Last);
        // ClientWebSocket wants the scheme ws; host, port and path are taken over from the
        // server's address.
        await socket.ConnectAsync(new UriBuilder(new Uri(server.Address, "rooms")) { Scheme = "ws" }.Uri, Cancel);
        return (socket, player.Value!.PlayerId);
    }

    /// <summary>
    /// Waits until something arrives and drops it. False means that the server has closed the line
    /// or that it broke.
    /// </summary>
    static bool Reads(ClientWebSocket socket)
    {
        try
        {
            return socket.ReceiveAsync(new byte[4096], Cancel).GetAwaiter().GetResult().MessageType != WebSocketMessageType.Close;
        }
        catch (WebSocketException)
        {
            return false;
        }
    }

    void AssertServed(RoomClient client)
    {
        int heard = 0;
        // Receivers are All, so the sender hears his own event once it has gone through the server
        // and back, which shows that the room still works for him.
        client.EventReceived += e => heard += e.Code == 5 ? 1 : 0;
        Assert.True(client.SendEvent(5, null, EventReceivers.All));
        Until(() => heard == 1).GetAwaiter().GetResult();
    }

    async Task Until(Func<bool> condition)
    {
        // The condition is tried before anything else, then after each round of pumping and a
        // pause of 5 ms. After 60 seconds the assertion ends a wait that would never be over.
        for (long end = Environment.TickCount64 + 60_000; !condition(); await Task.Delay(5, Cancel))
        {
            Assert.True(Environment.TickCount64 < end, "Nothing came of it.");
            _clients.ForEach(client => client.Pump());
        }
    }

    public void Dispose() => _clients.ForEach(client => client.Dispose());

    /// <summary>Remembers what the backend gave the player to prove himself with.</summary>
    sealed class Tickets(IBackendConnection inner) : IBackendConnection
    {
        public string? Last { get; private set; }

        public Task<string> Exchange(BackendMessage message, CancellationToken cancel)
        {
            // Messages without a ticket leave the last one in place, so Last is null only until
            // the first ticket has passed.
            Last = message.Ticket ?? Last;
            return inner.Exchange(message, cancel);
        }
    }
}
