using System.Security.Cryptography;

namespace Mercavia.Services.Tests;

/// <summary>Tables where everybody pays: nobody but the service says who plays, and when it begins.</summary>
public sealed class PriceTests : TableTest
{
    int? State => Clients[0].Room!.Properties["C0"] as int?;

    [Fact]
    public void A_match_begins_with_those_who_agreed_whatever_its_master_does()
    {
        List<byte> heard = [];
        var (ann, bob, eve) = (Enter("ANN"), Enter("BOB", client => client.EventReceived += sent => heard.Add(sent.Code)), Enter("EVE"));
        // "There is no seat left for Bob."
        ann.SendEvent(17, "BOB", EventReceivers.All);
        Write(ann, ("C0", 2), ("C1", "0.0.0.0"), ("C2", "0.60.0.0.5000"), ("tablePath", "WonderlandMap"));
        Assert.Equal(
            (0, "1.0.0.0", "0.60.0.0.300", false),
            (State, ann.Room!.Properties["C1"], ann.Room.Properties["C2"], ann.Room.Properties.ContainsKey("tablePath"))
        );
        bob.Agree(true);
        Wait(1);
        Assert.Equal((0, null), (State, bob.Room!.Countdown));
        Assert.DoesNotContain((byte)17, heard);
        ann.Agree(true);
        Wait(1);
        Assert.InRange(bob.Room.Countdown!.Value.Seconds, 9, 15);
        bob.Cut();
        Wait(2);
        bob.ReconnectAndRejoin();
        Wait(20);
        Assert.Equal(["ANN", "BOB"], Assert.Single(Begun).Players);
        Assert.Equal((3, 300, null), (State, Begun[0].Stake, eve.Room));
        Assert.NotNull(bob.Room!.Chance);
    }

    [
        Theory,
        InlineData("300"),
        InlineData("0.60.0.0. 300"),
        InlineData("0.60.0.0.-300"),
        InlineData("3.60.0.0.300"),
        InlineData("0.120.0.0.300"),
        InlineData("0.60.00.0.300"),
        InlineData("0.60.0.0.300", "1.1.0.0"),
        InlineData("0.60.0.0.300", "1.0.0.0", "classicmap.CardsConfig_Classic.RulesConfig_Classic.GameViewConfig_Classic"),
        InlineData("0.60.0.0.300", "1.0.0.0", "ClassicMap.CardsConfig_Classic.RulesConfig_Fantasy.GameViewConfig_Classic"),
        InlineData("0.60.0.0.300", "1.0.0.0", "FantasyMap.CardsConfig_Fantasy.RulesConfig_Fantasy.GameViewConfig_Fantasy", true)
    ]
    public void Nobody_plays_for_a_stake_that_somebody_may_read_otherwise(
        string mode,
        string kind = "1.0.0.0",
        string? board = null,
        bool isPlayed = false
    )
    {
        (Kind, Mode, Board) = (kind, mode, board ?? Board);
        foreach (var client in new[] { Enter("ANN"), Enter("BOB") })
            client.Agree(true);
        Wait(12);
        Assert.Equal(isPlayed, Begun.Count == 1);
    }

    [
        Theory,
        InlineData("0.0.1.0", 3, 4),
        InlineData("0.0.0.1", 4, 2),
        InlineData("1.0.0.0", 9, 4),
        InlineData("1.0.0.0", 2, 2),
        InlineData("1.1.0.0", 3, 4),
        InlineData("1.0.0.0", 4, 2, "0.60.0.0.50000"),
        InlineData("1.0.0.0", 4, 4, "0.60.1.0.50000")
    ]
    public void A_table_has_as_many_seats_as_its_match(string kind, int wanted, int seats, string mode = "0.60.0.0.300")
    {
        (Kind, Seats, Mode) = (kind, wanted, mode);
        var ann = Enter("ANN");
        Assert.Equal(seats, ann.Room!.MaxPlayers);
        // Nobody sits down at a table for two, and plays against three.
        ann.SetMaxPlayers(4);
        Wait(.2);
        Assert.Equal(seats, ann.Room.MaxPlayers);
    }

    /// <param name="word">What somebody goes on saying; none for one who says nothing.</param>
    [Theory, InlineData(8), InlineData(99), InlineData(null)]
    public void Nobody_keeps_a_match_open_by_saying_nothing(int? word)
    {
        var (ann, bob) = (Enter("ANN"), Enter("BOB"));
        ann.Agree(true);
        bob.Agree(true);
        Wait(12);
        for (int minute = 0; minute < 25; minute++)
        {
            if (word is { } code)
                ann.SendEvent((byte)code, "", EventReceivers.All);
            Wait(60);
        }
        Assert.Equal((word == 8, word == 8), (bob.Room != null, Rooms.FindMatch("ANN") != null));
    }

    [Fact]
    public void Nobody_waits_for_several_who_cant_pay()
    {
        Poor = ["DAN", "FAY"];
        foreach (string name in new[] { "ANN", "DAN", "BOB", "FAY" })
            Enter(name).Agree(true);
        Wait(7);
        Assert.Equal(["ANN", "BOB"], Assert.Single(Begun).Players);
    }

    [Fact]
    public void Who_goes_home_while_the_store_hangs_pays_nothing()
    {
        RoomClient[] players = [.. new[] { "ANN", "BOB", "CAT", "DAN" }.Select(name => Enter(name))];
        foreach (var player in players)
            player.Agree(true);
        StoreHangs = new();
        Wait(20);
        players[2].LeaveRoom(keepSeat: false);
        Wait(.2);
        StoreHangs.SetResult();
        Wait(20);
        Assert.Equal(["ANN", "BOB", "DAN"], Assert.Single(Begun).Players);
    }

    [Fact]
    public void Who_hasnt_the_stake_goes_and_the_others_wait_for_somebody_else()
    {
        Poor = ["DAN", "FAY"];
        var ann = Enter("ANN");
        ann.Agree(true);
        var dan = Enter("DAN");
        dan.Agree(true);
        Wait(12);
        Assert.Equal((0, null), (State, dan.Room));
        // Those who are enough without him have waited already.
        Enter("BOB").Agree(true);
        Enter("FAY").Agree(true);
        Wait(18);
        Assert.Equal(["ANN", "BOB"], Assert.Single(Begun).Players);
    }

    /// <param name="away">Seconds for which his line breaks, twice.</param>
    [Theory, InlineData(.5), InlineData(15)]
    public void Whose_line_breaks_again_and_again_may_come_back(double away)
    {
        var (ann, bob) = (Enter("ANN"), Enter("BOB"));
        Open(ann, Table);
        Wait(.2);
        ann.Agree(true);
        for (int i = 0; i < 2; i++)
        {
            if (bob.Room == null)
                bob.JoinRoom(Table);
            Wait(.2);
            bob.Agree(true);
            Wait(1);
            bob.Cut();
            Wait(away);
            bob.ReconnectAndRejoin();
            Wait(.5);
        }
        if (bob.Room == null)
            bob.JoinRoom(Table);
        Wait(.2);
        Assert.Equal(Table, bob.Room?.Name);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Tables_that_others_keep_when_somebody_has_gone_arent_his(bool comesBack)
    {
        var (ann, eve) = (Connect("ANN"), Connect("EVE"));
        for (int number = 10; number < 20; number++)
        {
            string table = $"12345678-0000-{number}34-5678-00";
            Open(ann, table);
            Wait(1);
            Assert.NotNull(ann.Room);
            eve.JoinRoom(table);
            Wait(1);
            ann.LeaveRoom(keepSeat: false);
            Wait(1);
            eve.SetEmptyRoomTimeToLive(300_000);
            Wait(.2);
            if (comesBack)
                ann.JoinRoom(table);
            Wait(1);
            eve.LeaveRoom(keepSeat: false);
            Wait(1);
            if (comesBack)
                ann.LeaveRoom(keepSeat: false);
            Wait(10);
        }
    }

    /// <summary>Until a game hears its own word it says it again whenever a seat changes. Others can change theirs some hundred times at once.</summary>
    [Fact]
    public void Who_says_again_that_he_plays_keeps_his_line()
    {
        var ann = Enter("ANN");
        for (int i = 0; i < 400; i++)
            ann.Agree(true);
        Wait(.5);
        Assert.True(ann.Room?.Find(ann.Room.OwnNumber)?.HasAgreed);
    }

    [Fact]
    public void Who_looks_for_a_table_comes_to_whoever_waits_longest()
    {
        string Name(int number) => Table.Replace("1234-5", $"12{number}4-5");
        foreach (var (i, name) in new[] { "EYE", "ANN", "CAT" }.Index())
        {
            var client = Arrive(name);
            Open(client, Name(i));
            Wait(1);
            if (name != "EYE")
                client.Agree(true);
        }
        // They sit together, and neither wants to play.
        var eve = Connect("EVE");
        eve.JoinRoom(Name(0));
        var bob = Connect("BOB");
        bob.JoinRandomRoom("", "C0 < 9");
        Wait(.2);
        Assert.Equal((Name(0), Name(1)), (eve.Room!.Name, bob.Room!.Name));
    }

    [Fact]
    public void A_match_is_judged_though_somebody_has_gone_on_to_another_table()
    {
        var (ann, bob) = (Enter("ANN"), Enter("BOB"));
        ann.Agree(true);
        bob.Agree(true);
        Wait(12);
        string id = Assert.Single(Begun).Id;
        Kind = "0.0.0.0";
        var other = Connect("ANN");
        Open(other, Table.Replace('1', '2'));
        Wait(.2);
        Write(other, ("C0", 2));
        Wait(.2);
        Assert.NotEqual(id, Rooms.FindMatch("ANN")!.Value.Match.Id);
        Assert.NotNull(Rooms.FindMatch("ANN", id));
        Assert.Null(Rooms.FindMatch("EVE", id));
    }

    [Fact]
    public void Who_takes_his_other_device_comes_back_to_those_who_wait_with_him()
    {
        Enter("ANN").Agree(true);
        Enter("BOB").Agree(true);
        var ann = Connect("ANN");
        ann.JoinRandomRoom("", "C0 < 9");
        Wait(.2);
        Assert.Equal((Table, 2), (ann.Room?.Name, ann.Room?.Members.Count));
    }

    /// <summary>It was cut off from a table, and tells so late.</summary>
    [Fact]
    public void Whose_other_device_gives_up_its_seats_keeps_his_own()
    {
        Kind = "0.0.0.0";
        var (eve, ann) = (Enter("EVE"), Enter("ANN"));
        var other = Connect("ANN");
        other.GiveUpSeats();
        Wait(.2);
        Assert.Equal(2, eve.Room!.Members.Count);
        ann.Cut();
        Wait(.2);
        other.GiveUpSeats();
        Wait(.2);
        Assert.Single(eve.Room!.Members);
    }

    /// <param name="isCut">Else he has only taken another device.</param>
    [Theory, InlineData(true), InlineData(false)]
    public void Who_plays_for_his_stake_has_no_seat_left_at_a_free_table(bool isCut)
    {
        var (eve, ann) = (Connect("EVE"), Connect("ANN"));
        eve.CreateRoom(Table, "", new RoomOptions(4, new Dictionary<string, object?>(), [], 5000, 300_000));
        Wait(.2);
        ann.JoinRoom(Table);
        Wait(.2);
        if (isCut)
            ann.Cut();
        Wait(.2);
        ann = Connect("ANN");
        Open(ann, Elsewhere);
        Wait(.2);
        Assert.Single(eve.Room!.Members);
    }

    /// <summary>Who opened it has gone.</summary>
    [Fact]
    public void Others_find_whoever_waits_at_a_table_by_what_is_true_of_him()
    {
        var eve = Connect("EVE");
        var table = new Dictionary<string, object?>
        {
            ["C1"] = Kind,
            ["C2"] = Mode,
            ["C3"] = Board,
        };
        eve.CreateRoom(Table, "", new RoomOptions(4, table, []));
        Wait(.2);
        Introduce(eve, "Linux", isApart: true, "");
        var ann = Connect("ANN");
        ann.JoinRoom(Table);
        Wait(.2);
        eve.LeaveRoom(keepSeat: false);
        // As she came there was one who played apart.
        Write(ann, ("C4", "Linux.Mac"), ("C6", "EVE ANN"), ("C8", false), ("nonCrossplayCount", 1), ("platform", "Mac"), ("apart", false));
        Wait(.2);
        // Nor does who plays on none.
        var dan = Connect("DAN");
        dan.JoinRoom(Table);
        Wait(.2);
        Introduce(dan, "", isApart: false, "");
        var bob = Connect("BOB");
        int found = 0;
        bob.RoomsReceived += rooms => found = rooms.Count;
        bob.ListRooms("", $"C3 = '{Board}' AND C4 = 'Mac' AND C8 = true AND C6 NOT LIKE '%EVE%'");
        Wait(.2);
        Assert.Equal(1, found);
        // Whom somebody has blocked can't hide from him.
        Write(ann, ("C6", ""));
        bob.ListRooms("", "C6 NOT LIKE '%ANN%'");
        Wait(.2);
        Assert.Equal(0, found);
    }

    [Fact]
    public void Nobody_waits_at_two_tables_with_one_stake()
    {
        var (ann, eve, other) = (Enter("ANN"), Enter("EVE"), Connect("EVE"));
        eve.Agree(true);
        Wait(1);
        Open(other, Table.Replace('1', '2'));
        Wait(1);
        other.SendEvent(Card, "EVE", EventReceivers.All);
        other.Agree(true);
        Wait(1);
        Assert.Equal([true, false, true], new[] { ann, eve, other }.Select(client => client.Room != null));
    }

    [Fact]
    public void Who_has_staked_again_finds_back_only_there()
    {
        List<string> found = [];
        var ann = Connect("ANN");
        ann.RoomsReceived += rooms => found = [.. rooms.Select(room => room.Name)];
        foreach (var (table, rival) in new[] { (Table, "BOB"), (Elsewhere, "EVE") })
        {
            var other = Connect(rival);
            Open(ann, table);
            other.JoinRoom(table);
            Wait(.2);
            foreach (var player in new[] { ann, other })
            {
                player.SendEvent(Card, player.UserId, EventReceivers.All);
                player.Agree(true);
            }
            Wait(15);
            ann.LeaveRoom(keepSeat: true);
            Wait(.2);
            // Who was there a moment ago isn't the one who waits for him.
            other.LeaveRoom(keepSeat: true);
            Wait(.2);
        }
        ann.ListRooms("", "C0 = 3");
        Wait(.2);
        Assert.Equal([Elsewhere], found);
    }

    [Fact]
    public void Nobody_keeps_places_for_others()
    {
        Kind = "0.0.0.0";
        Enter("ANN").Agree(true);
        var eve = Connect("EVE");
        for (int i = 0; i < 10; i++)
        {
            eve.JoinRoom(Table, ["nobody", "no one"]);
            Wait(.2);
            Assert.Equal((true, true), (Enter($"A{i}").Room != null, Enter($"B{i}").Room != null));
            Wait(9);
            foreach (var client in Clients.Skip(1))
                if (client.Room != null)
                    client.LeaveRoom(keepSeat: false);
            Wait(.2);
        }
    }

    [Fact]
    public void Who_goes_because_the_count_was_broken_off_hasnt_let_the_others_down()
    {
        string elsewhere = Table.Replace('1', '2');
        Open(Connect("CAT"), elsewhere);
        var (eve, bob) = (Enter("EVE"), Connect("BOB"));
        for (int i = 0; i < 2; i++)
        {
            Open(eve, $"{i}{Table[1..]}");
            Wait(.2);
            bob.RoomJoined += () => bob.SendEvent(Card, "BOB", EventReceivers.All);
            bob.JoinRoom($"{i}{Table[1..]}");
            Wait(.2);
            foreach (var client in new[] { eve, bob })
                client.Agree(true);
            Wait(5);
            eve.Cut();
            Wait(.2);
            eve.ReconnectAndRejoin();
            Wait(.5);
            eve.Agree(false);
            eve.Agree(true);
            Wait(.1);
            bob.LeaveRoom(keepSeat: false);
            eve.LeaveRoom(keepSeat: false);
            Wait(.2);
        }
        bob.JoinRoom(elsewhere);
        Wait(.2);
        Assert.NotNull(bob.Room);
    }

    [Fact]
    public void Nobody_closes_a_table_by_all_that_he_says_there()
    {
        // It waits for four.
        Mode = "0.60.1.0.300";
        Enter("ANN").Agree(true);
        for (int guest = 0; guest < 7; guest++)
        {
            var eve = Enter($"EVE {guest}");
            eve.Agree(true);
            for (int card = 0; card < 250; card++, Wait(.2))
                eve.SendEvent(Card, RandomNumberGenerator.GetBytes(1400), EventReceivers.All);
            eve.LeaveRoom(keepSeat: false);
            Wait(.1);
        }
        foreach (string name in new[] { "BOB", "DAN", "FAY" })
            Enter(name).Agree(true);
        Wait(12);
        Assert.Equal(["ANN", "BOB", "DAN", "FAY"], Assert.Single(Begun).Players);
    }

    [Theory, InlineData("0.1.0.0", Table), InlineData("01.0.0.0", Table), InlineData("", Table), InlineData("1.1.0.0", "Quiet")]
    public void Nobody_opens_a_table_that_leads_people_astray(string kind, string name)
    {
        Kind = kind;
        var eve = Connect("EVE");
        Open(eve, name);
        Wait(.2);
        Assert.Null(eve.Room);
    }

    [Fact]
    public void Who_has_a_table_of_strangers_in_his_list_comes_to_no_other_one()
    {
        var eve = Enter("EVE");
        eve.LeaveRoom(keepSeat: false);
        Wait(.5);
        Mode = "0.60.0.0.5000";
        Open(eve, Table);
        Wait(.5);
        Assert.Null(eve.Room);
        Open(eve, Elsewhere);
        Wait(.5);
        Assert.NotNull(eve.Room);
    }

    [Fact]
    public void A_guest_who_plays_with_no_other_device_keeps_no_friend_away()
    {
        Kind = "0.0.0.0";
        var (ann, eve) = (Enter("ANN"), Enter("EVE"));
        Introduce(ann, "Linux", isApart: false, "");
        Introduce(eve, "Linux", isApart: true, "");
        Assert.True(ann.Room!.Properties["C8"] is true);
        var bob = Enter("BOB");
        Introduce(bob, "Xbox", isApart: false, "");
        Assert.Equal((true, true), (eve.Room != null, bob.Room != null));
    }

    [Fact]
    public void Who_only_looks_keeps_nobody_else_away()
    {
        var ann = Enter("ANN");
        ann.Agree(true);
        foreach (string name in new[] { "EVE", "EVA", "EVI" })
            Enter(name);
        // He has a table of his own at first.
        var bob = Enter("BOB");
        Assert.NotEqual(Table, bob.Room!.Name);
        bob.Agree(true);
        Wait(12);
        Assert.Equal(["ANN", "BOB"], Assert.Single(Begun).Players);
    }

    [Fact]
    public void Who_hangs_up_before_he_plays_keeps_nobody_away()
    {
        Enter("ANN").Agree(true);
        foreach (string name in new[] { "EVE", "EVA", "EVI" })
            Enter(name).Cut();
        Wait(.2);
        Assert.NotNull(Enter("BOB").Room);
    }

    [Fact]
    public void An_update_of_the_server_lets_the_count_begin_anew_and_keeps_all_seats()
    {
        List<RoomClient> all = [.. new[] { "ANN", "BOB", "CAT", "DAN" }.Select(name => Enter(name))];
        all.ForEach(client => client.Agree(true));
        Wait(1);
        Rooms.Replace();
        Wait(1);
        var eve = Connect("EVE");
        eve.JoinRoom(Table);
        Wait(.1);
        Assert.NotEqual(Table, eve.Room?.Name);
        all.ForEach(client => client.ReconnectAndRejoin());
        Wait(12);
        Assert.Equal(["ANN", "BOB", "CAT", "DAN"], Assert.Single(Begun).Players);
    }

    [Fact]
    public void A_free_table_gets_another_master_when_its_own_lets_all_wait_who_are_ready()
    {
        Kind = "0.0.0.0";
        var (ann, bob) = (Enter("ANN"), Enter("BOB"));
        bob.Agree(true);
        Wait(100);
        Assert.True(ann.Room!.IsMaster);
        ann.Agree(true);
        Wait(50);
        Assert.True(ann.Room.IsMaster);
        Wait(11);
        Assert.True(bob.Room!.IsMaster);
    }

    [Fact]
    public void A_private_table_is_found_by_its_number_and_not_by_whom_somebody_there_has_blocked()
    {
        Kind = "0.0.0.0";
        var ann = Enter("ANN");
        Write(ann, ("platform", "Linux"), ("C5", "BOB"), ("C6", "ANN"), ("apart", false));
        var eva = Enter("EVA");
        // Nobody speaks for others, nor twice for himself.
        Write(eva, ("platform", "Mac"), ("C5", ""), ("C6", "ANN EVA"), ("apart", false));
        Write(eva, ("platform", "Other"), ("C5", "CAT"), ("C6", "EVA"), ("apart", true));
        Assert.Equal(
            ["Linux.Mac", "", "ANN EVA", true, 0],
            new[] { "C4", "C5", "C6", "C8", "nonCrossplayCount" }.Select(key => eva.Room!.Properties[key])
        );
        eva.LeaveRoom(keepSeat: false);
        Wait(.1);
        Assert.Equal("ANN", ann.Room!.Properties["C6"]);
        var (bob, cat) = (Connect("BOB"), Connect("CAT"));
        int Count(RoomClient client, string filter)
        {
            int count = -1;
            void Take(IReadOnlyList<ListedRoom> rooms) => count = rooms.Count;
            client.RoomsReceived += Take;
            client.ListRooms("", filter);
            Wait(.1);
            client.RoomsReceived -= Take;
            return count;
        }
        string guesses = string.Concat(Enumerable.Range(0, 9).Select(i => $" OR shortName = '{i}'"));
        Assert.Equal(
            [0, 0, 1, 0],
            [
                Count(cat, "C0 < 9"),
                Count(cat, "shortName = '123567'" + guesses),
                Count(cat, "shortName = '123567'"),
                Count(bob, "shortName = '123567'"),
            ]
        );
        bob.JoinRoom(Table);
        cat.JoinRoom(Table);
        Wait(.1);
        Assert.Equal((null, Table), (bob.Room, cat.Room?.Name));

        var eve = Connect("EVE");
        for (int number = 0; number < 100; number++)
            Assert.Equal(0, Count(eve, $"shortName = '{number}'"));
        Assert.Equal(0, Count(eve, "shortName = '123567'"));

        // Nor does he get round it by other words, or by a table of his own that he names as well.
        var eye = Connect("EYE");
        string[] tricks = ["C3 <> '123567' AND C2 <> '1'", "C0 < 9 AND shortName <> '123567'", "shortName = '123567' OR shortName = '9'"];
        Assert.All(tricks, trick => Assert.Equal(0, Count(eye, trick)));
        for (int number = 0; number < 100; number++)
            Count(eye, $"shortName = '{number}' OR C0 < 9");
        Assert.Equal(0, Count(eye, "shortName = '123567'"));
    }

    [Fact]
    public void Who_is_called_to_matches_that_have_begun_still_finds_his_friends()
    {
        Kind = "0.0.0.0";
        Write(Enter("CAT"), ("C0", 2));
        Open(Connect("BOB"), Elsewhere);
        int found = 0;
        var ann = Connect("ANN", client => client.RoomsReceived += rooms => found = rooms.Count);
        for (int call = 0; call < 100; call++)
        {
            ann.ListRooms("", "C0 < 2 AND shortName = '123567'");
            Wait(1);
        }
        Assert.Equal(0, found);
        ann.ListRooms("", "shortName = '223567'");
        Wait(.2);
        Assert.Equal(1, found);
    }

    [Fact]
    public void Who_hasnt_said_that_he_plays_keeps_nobody_away()
    {
        var (ann, eve) = (Enter("ANN"), Enter("EVE"));
        Introduce(ann, "Linux", isApart: false, "BOB");
        Introduce(eve, "Linux", isApart: false, "CAT DAN");
        ann.Agree(true);
        Wait(.1);
        Assert.Null(Enter("BOB").Room);
        var cat = Enter("CAT");
        Assert.NotNull(cat.Room);
        // They are seated apart.
        eve.Agree(true);
        cat.Agree(true);
        Wait(.2);
        Assert.Equal((Table, true), (eve.Room?.Name, cat.Room != null && cat.Room.Name != Table));
    }

    [Fact]
    public void Who_opens_a_table_and_doesnt_play_sends_nobody_home()
    {
        var eve = Connect("EVE");
        var table = new Dictionary<string, object?>
        {
            ["C1"] = Kind,
            ["C2"] = Mode,
            ["C3"] = Board,
            ["C5"] = "ANN BOB",
            ["C6"] = "EVE",
        };
        eve.CreateRoom(Table, "", new RoomOptions(4, table, []));
        Wait(.2);
        var ann = Connect("ANN");
        ann.JoinRandomRoom("", "C0 < 9");
        Wait(.2);
        // She waits at a table of her own.
        Assert.Null(ann.Room);
        Enter("CAT").Agree(true);
        Assert.Equal(Table, Enter("BOB").Room?.Name);
    }

    [Fact]
    public void Who_doesnt_play_keeps_no_platform_away()
    {
        var (ann, eve, bob) = (Enter("ANN"), Enter("EVE"), Connect("BOB"));
        ann.Agree(true);
        Introduce(eve, "Linux", isApart: true, "");
        Wait(20);
        int found = 0;
        bob.RoomsReceived += rooms => found = rooms.Count;
        bob.ListRooms("", "C8 = true");
        Wait(.2);
        Assert.Equal((1, true), (found, eve.Room != null));
    }

    /// <summary>Somebody who wants to play in the cup.</summary>
    /// <param name="table">The first one who comes there opens it.</param>
    RoomClient Come(string name, int table, string platform = "Linux", bool isApart = false, string avoided = "")
    {
        (Kind, Mode) = ("0.0.1.0", "1.30.0.0.0");
        var client = Arrive(name);
        string room = Table.Replace("1234-5", $"12{table}4-5");
        if (Clients.Exists(other => other.Room?.Name == room))
            client.JoinRoom(room);
        else
            Open(client, room);
        Wait(.2);
        Introduce(client, platform, isApart, avoided);
        client.Agree(true);
        Wait(.1);
        return client;
    }

    /// <param name="avoided">By whom would be the fourth; empty when there is none.</param>
    [Theory, InlineData(true), InlineData(false), InlineData(false, "CAT")]
    public void Who_keeps_four_apart_gives_up_his_seat_and_nobody_else_does(bool areEnough, string avoided = "")
    {
        var (ann, eve) = (Come("ANN", 0), Come("EVE", 0, avoided: "CAT DAN"));
        Come("BOB", 0);
        Come("CAT", 1);
        if (areEnough)
        {
            Come("DAN", 1);
            Come("EYE", 1, avoided: "ANN BOB");
        }
        else if (avoided != "")
            Come("DAN", 2, avoided: avoided);
        Wait(75);
        Assert.Equal(areEnough ? ["ANN", "BOB", "CAT", "DAN"] : [], Begun.SelectMany(match => match.Players).Order());
        Assert.True(ann.Room != null && (areEnough || eve.Room != null));
    }

    [Fact]
    public void Nobody_gives_up_his_seat_so_that_residents_can_play_without_him()
    {
        var ann = Come("ANN", 0);
        // They play with nobody from her platform.
        foreach (string name in new[] { "BOB", "CAT" })
            Come(name, 1, "Xbox", isApart: true);
        Wait(46);
        foreach (string name in new[] { "Ada", "Ben" })
        {
            var resident = InviteResident(ann.Room!.Name, name);
            resident.SendEvent(Card, name, EventReceivers.All);
            resident.Agree(true);
            Wait(1);
        }
        Wait(2);
        Assert.Equal(3, ann.Room?.Members.Count);
    }

    [Fact]
    public void Who_waits_elsewhere_comes_to_three_others_though_somebody_takes_turns_at_their_last_seat()
    {
        foreach (string name in new[] { "ANN", "BOB", "CAT" })
            Come(name, 0);
        string table = Clients[0].Room!.Name;
        var dan = Come("DAN", 1);
        var eve = Connect("EVE");
        for (int i = 0; i < 30 && Begun.Count == 0; i++)
        {
            eve.JoinRoom(table);
            Wait(.9);
            eve.LeaveRoom(keepSeat: false);
            Wait(.1);
        }
        Assert.Contains("DAN", Assert.Single(Begun).Players);
    }

    [Fact]
    public void Who_waits_elsewhere_comes_to_three_others_though_somebody_visits_him_again_and_again()
    {
        foreach (string name in new[] { "ANN", "BOB", "CAT" })
            Come(name, 0);
        var dan = Come("DAN", 1);
        string table = dan.Room!.Name;
        var eve = Connect("EVE");
        for (int i = 0; i < 3; i++)
        {
            eve.JoinRoom(table);
            Wait(4);
            eve.LeaveRoom(keepSeat: false);
            Wait(.1);
        }
        Assert.Equal(4, dan.Room?.Members.Count);
    }

    [Fact]
    public void Whose_lines_break_all_the_time_meet_all_the_same()
    {
        RoomClient[] four = [Come("ANN", 0), Come("BOB", 1), Come("CAT", 2), Come("DAN", 3)];
        for (int i = 0; i < 4; i++)
        {
            Wait(6);
            Array.ForEach(four, client => client.Cut());
            Wait(.2);
            Array.ForEach(four, client => client.ReconnectAndRejoin());
            Wait(.5);
        }
        Assert.Equal(4, four[0].Room?.Members.Count);
    }

    /// <summary>Eve still reads what is played there.</summary>
    [Fact]
    public void Nobody_is_brought_to_whom_he_has_blocked()
    {
        Enter("CAT").Agree(true);
        var ann = Connect("ANN");
        Open(ann, Elsewhere);
        Wait(.2);
        ann.SendEvent(Card, "ANN", EventReceivers.All);
        Introduce(ann, "Linux", isApart: false, "EVE");
        ann.Agree(true);
        Wait(5);
        Introduce(Enter("EVE"), "Linux", isApart: false, "");
        Wait(6);
        Assert.NotNull(ann.Room);
    }

    /// <summary>He was called there by its host, who has left it to somebody else.</summary>
    [Theory, InlineData("0.0.0.0"), InlineData("1.1.0.0")]
    public void Nobody_whom_a_host_has_called_comes_to_who_stays_when_he_has_gone(string kind)
    {
        (Kind, Mode) = (kind, "0.60.1.2.500");
        var (ann, eve) = (Enter("ANN"), Enter("EVE"));
        ann.Invite("BOB");
        Wait(.2);
        ann.LeaveRoom(keepSeat: false);
        Wait(.2);
        eve.Invite("BOB");
        Wait(.2);
        RoomRefusal? refusal = null;
        var bob = Connect("BOB", client => client.RoomRefused += (_, reason, _) => refusal = reason);
        bob.JoinRoom(Table);
        Wait(.2);
        Assert.Equal((RoomRefusal.UnknownRoom, Table), (refusal, eve.Room?.Name));
        ann.JoinRoom(Table);
        Wait(.2);
        Assert.Equal(Table, ann.Room?.Name);
        ann.LeaveRoom(keepSeat: false);
        // Without her Eve would wait for ever.
        Wait(3.2);
        Assert.Null(eve.Room);
    }

    [Fact]
    public void Three_who_wait_take_a_fourth_who_has_thought_better_of_it_before()
    {
        Come("ANN", 0);
        for (int i = 0; i < 4; i++)
        {
            Come("DAN", 0).LeaveRoom(keepSeat: false);
            Wait(1);
        }
        Come("BOB", 0);
        Come("CAT", 0);
        Come("DAN", 1);
        Wait(30);
        Assert.Contains("DAN", Assert.Single(Begun).Players);
    }

    /// <summary>He blocks somebody: his game takes back what it has said of him, and says it anew.</summary>
    [Fact]
    public void Who_changes_his_wishes_is_brought_to_nobody_whom_he_doesnt_suit()
    {
        RoomClient ann = Come("ANN", 0, "Mac", isApart: true),
            bob = Come("BOB", 1);
        Wait(12);
        Write(ann, ("C6", ""));
        Wait(2);
        Assert.NotEqual(ann.Room!.Name, bob.Room!.Name);
    }

    /// <summary>His game only knows of the table where he was before.</summary>
    [Fact]
    public void Whose_line_breaks_as_he_is_brought_to_others_finds_them()
    {
        var ann = Come("ANN", 0);
        var bob = Come("BOB", 1);
        string former = bob.Room!.Name;
        Wait(9);
        Assert.Equal(ann.Room!.Name, bob.Room!.Name);
        bob.Cut();
        Wait(.5);
        var back = Connect("BOB");
        back.RejoinRoom(former);
        Wait(.5);
        Assert.Equal(ann.Room.Name, back.Room?.Name);
    }

    [Fact]
    public void Who_looks_for_a_table_counts_on_those_whom_he_cant_join()
    {
        // With Ann nobody from a Mac can play. Cat and Eve could, but Dan has blocked them.
        Come("ANN", 0, "Linux", isApart: true);
        Come("DAN", 1, "Mac", avoided: "CAT EVE");
        var fay = Come("FAY", 2, "Mac");
        Come("CAT", 0, "Linux");
        Come("EVE", 0, "Linux");
        var bob = Connect("BOB");
        bob.JoinRandomRoom("", "C8 = true");
        Wait(.2);
        Assert.Equal(fay.Room!.Name, bob.Room?.Name);
    }

    [Fact]
    public void Who_has_agreed_to_play_keeps_his_seat_against_whom_he_has_blocked()
    {
        var ann = Enter("ANN");
        Introduce(ann, "Linux", isApart: false, "CAT EVE EYE");
        ann.Agree(true);
        Wait(20);
        var bob = Enter("BOB");
        Assert.All(["CAT", "EVE", "EYE"], name => Assert.Null(Enter(name).Room));
        bob.Agree(true);
        Wait(20);
        Assert.Equal(["ANN", "BOB"], Assert.Single(Begun).Players);
    }

    [Fact]
    public void Nobody_sits_unseen_among_friends()
    {
        Kind = "0.0.0.0";
        var (ann, eve) = (Enter("ANN"), Connect("EVE"));
        eve.JoinRoom(Table);
        var bob = Enter("BOB");
        Wait(50);
        Assert.Equal([true, true, false], new[] { ann, bob, eve }.Select(client => client.Room != null));
        // Nor does he come in at the last moment, and overhears them.
        var dan = Connect("DAN");
        dan.JoinRoom(Table);
        Wait(1);
        Assert.NotNull(dan.Room);
        Write(ann, ("C0", 2));
        Wait(4);
        Assert.Equal([true, true, false], new[] { ann, bob, dan }.Select(client => client.Room != null));
    }

    [Fact]
    public void Who_gives_up_his_seat_among_friends_no_longer_listens()
    {
        Kind = "0.0.0.0";
        var (_, bob, eve) = (Enter("ANN"), Enter("BOB"), Enter("EVE"));
        Wait(50);
        Seated.Remove("EVE");
        foreach (var client in new[] { bob, eve })
            client.SendEvent(1, "", EventReceivers.All);
        Wait(4);
        Assert.Equal((true, false), (bob.Room != null, eve.Room != null));
        bob.SendEvent(Farewell, $"{bob.Room!.OwnNumber}", EventReceivers.All);
        Wait(.1);
        Assert.Null(bob.Room);
    }

    [Fact]
    public void Who_says_farewell_to_a_match_no_longer_listens()
    {
        var (_, bob, cat) = (Enter("ANN"), Enter("BOB"), Enter("CAT"));
        Wait(.2);
        Clients.ForEach(client => client.Agree(true));
        Wait(20);
        Assert.Single(Begun);
        bob.SendEvent(Farewell, $"{bob.Room!.OwnNumber}", EventReceivers.All);
        Wait(4);
        Assert.Equal((false, true), (bob.Room != null, cat.Room != null));
    }

    [Fact]
    public void Who_hides_among_friends_takes_nobodys_seat()
    {
        Kind = "0.0.0.0";
        var ann = Enter("ANN");
        var hiding = new[] { "CAT", "EVE", "EYE" }.Select(name => Connect(name)).ToList();
        hiding.ForEach(client => client.JoinRoom(Table));
        Wait(1);
        ann.Invite("DAN");
        Wait(.2);
        Assert.NotNull(Enter("DAN").Room);
        // Who knows only the number comes a little later.
        Assert.Null(Enter("BOB").Room);
        Wait(3);
        Assert.NotNull(Enter("BOB").Room);
    }

    [Fact]
    public void Whom_the_hosts_game_gives_no_place_among_friends_neither_takes_one_nor_listens()
    {
        Kind = "0.0.0.0";
        var ann = Enter("ANN");
        var spies = new[] { "SPY1", "SPY2", "SPY3" }.Select(name => Enter(name)).ToList();
        Wait(46);
        Assert.All(spies, spy => Assert.Null(spy.Room));
        Assert.NotNull(Enter("BOB").Room);
        var late = Enter("SPY4");
        Assert.NotNull(late.Room);
        Write(ann, ("C0", 2));
        Wait(4);
        Assert.Equal((true, false), (ann.Room != null, late.Room != null));
    }

    [Fact]
    public void A_host_says_who_comes_to_his_private_table_and_who_goes()
    {
        Kind = "0.0.0.0";
        var (ann, eve) = (Enter("ANN"), Enter("EVE"));
        Introduce(ann, "Linux", isApart: false, "");
        Introduce(eve, "Linux", isApart: false, "BOB");
        var bob = Enter("BOB");
        Assert.NotNull(bob.Room);
        bool IsIn()
        {
            eve.JoinRoom(Table);
            Wait(.1);
            return eve.Room != null;
        }
        // Only the host's word counts.
        bob.SendEvent(Removal, "2", EventReceivers.All);
        Wait(.1);
        Assert.NotNull(eve.Room);
        // And one's own, for now.
        eve.SendEvent(Removal, "2", EventReceivers.All);
        Wait(.1);
        Assert.Equal((null, true), (eve.Room, IsIn()));
        ann.SendEvent(Removal, $"{eve.Room!.OwnNumber}", EventReceivers.All);
        Wait(.1);
        Assert.Equal((null, false), (eve.Room, IsIn()));
        Rooms.Replace();
        Wait(1);
        ann.ReconnectAndRejoin();
        eve.Connect("eu", "1");
        Wait(1);
        Assert.Equal((true, RoomClientState.OnMaster, false), (ann.Room != null, eve.State, IsIn()));
        ann.Invite("EVE");
        Wait(.1);
        Assert.True(IsIn());

        var heard = new List<object?>();
        eve.EventReceived += e => heard.AddRange(e.Code == Removal ? [e.Content] : []);
        string number = $"{eve.Room!.OwnNumber}";
        Write(ann, ("C6", ""));
        Introduce(ann, "Linux", isApart: false, "EVE");
        Assert.Equal((null, false), (eve.Room, IsIn()));
        Assert.Equal([number], heard);
    }

    [Fact]
    public void A_member_says_himself_who_he_is_in_so_many_words()
    {
        var (ann, bob) = (Enter("ANN"), Enter("BOB"));
        ann.Agree(true);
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

    [Fact]
    public void Who_reads_what_a_friends_table_costs_and_goes_may_come_again()
    {
        Enter("ANN").Agree(true);
        var bob = Enter("BOB");
        Wait(40);
        bob.LeaveRoom(keepSeat: false);
        Wait(.2);
        bob.JoinRoom(Table);
        Wait(.2);
        Assert.NotNull(bob.Room);
    }
}
