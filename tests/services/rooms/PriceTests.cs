using System.Security.Cryptography;

namespace Mercavia.Services.Tests;

/// <summary>Tables where everybody pays: nobody but the service says who plays, and when it begins.</summary>
public sealed class PriceTests : IDisposable
{
    const byte Farewell = 18,
        Card = 6,
        Removal = 3,
        Way = 13;
    const string Table = "12345678-0000-1234-5678-00",
        Elsewhere = "22345678-0000-2234-5678-00";

    readonly Clock _clock = new();
    readonly List<RoomClient> _clients = [];
    readonly List<NotedMatch> _begun = [];
    readonly InMemoryRooms _rooms;

    // Who can't pay when it begins, and who hasn't even set a stake aside.
    string[] _poor = [],
        _idle = [];

    // As the game writes them: alone for 300 chips.
    string _kind = "1.0.0.0",
        _mode = "0.60.0.0.300",
        _board = "ClassicMap.CardsConfig_Classic.RulesConfig_Classic.GameViewConfig_Classic";
    int _seats = 4;

    // To whom a host's game has given places at a table of friends.
    readonly HashSet<string> _seated = ["ANN", "BOB", "CAT", "EVE", "EYE"];

    public PriceTests() =>
        _rooms = new InMemoryRooms(
            _clock,
            counsel: new RoomCounsel
            {
                Begin = match =>
                {
                    string[] missing = [.. match.Players.Intersect(_poor)];
                    if (missing.Length == 0)
                        _begun.Add(match);
                    return Task.FromResult<IReadOnlyList<string>?>(missing);
                },
                FindPlayers = _ => _seated,
                HasStake = (user, match) => Task.FromResult<bool?>((match.Stake > 0 || match.IsTournament) && !_idle.Contains(user)),
            }
        );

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
        Assert.Equal(["ANN", "BOB"], Assert.Single(_begun).Players);
        Assert.Equal((3, 300, null), (State, _begun[0].Stake, eve.Room));
        Assert.NotNull(bob.Room!.Chance);
    }

    [Fact]
    public void Friends_agree_anew_to_whatever_their_host_changes()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 2);
        var (ann, bob) = (Enter("ANN"), Enter("BOB"));
        ann.Agree(true);
        bob.Agree(true);
        Wait(.1);
        Write(ann, ("C2", "0.60.1.0.5000"));
        // He hasn't heard of it yet.
        bob.Agree(true);
        Wait(.1);
        Assert.All(ann.Room!.Members, member => Assert.False(member.HasAgreed));
        // Nobody comes to them before they have.
        ann.SetMaxPlayers(4);
        Assert.Null(Enter("EYE").Room);
        ann.Agree(true);
        bob.Agree(true);
        _mode = "0.60.1.0.5000";
        var (cat, _) = Meet("CAT", "DAN");
        Lead(cat);
        Assert.NotNull(cat.Room);
        // With rivals at the table it stands.
        Write(ann, ("C2", "0.60.1.0.300"));
        Assert.Equal("0.60.1.0.5000", ann.Room!.Properties["C2"]);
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
        (_kind, _mode, _board) = (kind, mode, board ?? _board);
        foreach (var client in new[] { Enter("ANN"), Enter("BOB") })
            client.Agree(true);
        Wait(12);
        Assert.Equal(isPlayed, _begun.Count == 1);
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
        (_kind, _seats, _mode) = (kind, wanted, mode);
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
        Assert.Equal((word == 8, word == 8), (bob.Room != null, _rooms.FindMatch("ANN") != null));
    }

    [Fact]
    public void Who_hasnt_the_stake_goes_and_the_others_wait_for_somebody_else()
    {
        (_idle, _poor) = (["EVE"], ["DAN", "FAY"]);
        var ann = Enter("ANN");
        ann.Agree(true);
        var (eve, dan) = (Enter("EVE"), Enter("DAN"));
        eve.Agree(true);
        Wait(.1);
        Assert.Null(eve.Room);
        dan.Agree(true);
        Wait(12);
        Assert.Equal((0, null), (State, dan.Room));
        foreach (var client in new[] { eve, dan })
        {
            client.JoinRoom(Table);
            Wait(.2);
            Assert.Null(client.Room);
        }
        // Those who are enough without him have waited already.
        Enter("BOB").Agree(true);
        Enter("FAY").Agree(true);
        Wait(18);
        Assert.Equal(["ANN", "BOB"], Assert.Single(_begun).Players);
    }

    [Fact]
    public void Nobody_lets_others_wait_by_changing_his_mind()
    {
        var (ann, eve) = (Enter("ANN"), Enter("EVE"));
        ann.Agree(true);
        // He may just have come back, and not know yet what he wants.
        eve.Agree(true);
        eve.Agree(false);
        Wait(3);
        Assert.NotNull(eve.Room);
        eve.Agree(true);
        Wait(8);
        eve.Agree(false);
        Wait(1);
        Assert.Null(eve.Room);
    }

    /// <param name="away">Seconds for which his line breaks, twice.</param>
    [Theory, InlineData(.5, true), InlineData(15, false)]
    public void Only_who_stays_away_has_let_the_others_down(double away, bool isWelcome)
    {
        string elsewhere = Table.Replace('1', '2');
        Open(Connect("CAT"), elsewhere);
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
        ann.LeaveRoom(keepSeat: false);
        Wait(.1);
        bob.LeaveRoom(keepSeat: false);
        Wait(.1);
        bob.JoinRoom(elsewhere);
        Wait(.2);
        Assert.Equal(isWelcome, bob.Room != null);
    }

    [Fact]
    public void Who_blocks_somebody_while_the_service_counts_hasnt_let_him_down()
    {
        string elsewhere = Table.Replace('1', '2');
        Open(Connect("CAT"), elsewhere);
        var (eve, ann) = (Enter("EVE"), Enter("ANN"));
        for (int i = 0; i < 2; i++)
        {
            Open(eve, $"{i}{Table[1..]}");
            Wait(.2);
            ann.JoinRoom($"{i}{Table[1..]}");
            Wait(.2);
            Introduce(eve, "Linux", isApart: false, "");
            Introduce(ann, "Linux.Linux", isApart: false, "", "EVE");
            eve.Agree(true);
            ann.Agree(true);
            Wait(1);
            Write(ann, ("C6", "EVE"));
            Introduce(ann, "Linux.Linux", isApart: false, "EVE", "EVE");
            Wait(.1);
            Assert.Null(ann.Room);
            eve.LeaveRoom(keepSeat: false);
            Wait(.2);
        }
        ann.JoinRoom(elsewhere);
        Wait(.2);
        Assert.NotNull(ann.Room);
    }

    [Fact]
    public void Who_comes_and_goes_finds_his_place_beside_his_friend()
    {
        var (ann, bob) = (Enter("ANN"), Enter("BOB"));
        ann.Agree(true);
        bob.Agree(true);
        Wait(1);
        bob.LeaveRoom(keepSeat: false);
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 2);
        string elsewhere = Table.Replace('1', '2');
        Open(Connect("CAT"), elsewhere);
        Wait(.2);
        for (int i = 0; i < 3; i++)
        {
            bob.JoinRoom(elsewhere);
            Wait(.3);
            bob.LeaveRoom(keepSeat: false);
            Wait(.3);
        }
        var resident = InviteResident(elsewhere);
        Assert.NotNull(resident.Room);
        bob.JoinRoom(elsewhere);
        Wait(.5);
        Assert.Equal((true, false), (bob.Room != null, resident.Room != null));
    }

    /// <param name="most">Visits of somebody who keeps his seat each time he goes.</param>
    [Theory, InlineData("1.0.0.0", 3), InlineData("0.0.0.0", 20)]
    public void Nobody_looks_in_at_a_table_for_ever(string kind, int most)
    {
        _kind = kind;
        Enter("ANN").Agree(true);
        var eve = Enter("EVE");
        for (int visit = 1; visit <= most; visit++)
        {
            Assert.NotNull(eve.Room);
            eve.LeaveRoom(keepSeat: true);
            Wait(100);
            eve.JoinRoom(Table);
            Wait(.3);
        }
        Assert.Null(eve.Room);
    }

    [Fact]
    public void Who_looks_for_a_table_comes_to_whoever_waits_longest()
    {
        string Name(int number) => Table.Replace("1234-5", $"12{number}4-5");
        foreach (var (i, name) in new[] { "EYE", "ANN", "CAT" }.Index())
        {
            var client = Connect(name);
            client.RoomJoined += () => client.SendEvent(Card, name, EventReceivers.All);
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
        string id = Assert.Single(_begun).Id;
        _kind = "0.0.0.0";
        var other = Connect("ANN");
        Open(other, Table.Replace('1', '2'));
        Wait(.2);
        Write(other, ("C0", 2));
        Wait(.2);
        Assert.NotEqual(id, _rooms.FindMatch("ANN")!.Value.Match.Id);
        Assert.NotNull(_rooms.FindMatch("ANN", id));
        Assert.Null(_rooms.FindMatch("EVE", id));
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
    public void Friends_who_give_up_their_search_keep_their_table()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        var (ann, bob) = Meet("ANN", "BOB", Table);
        var (cat, _) = Meet("CAT", "DAN");
        Lead(cat);
        Assert.Equal(Table, cat.Room?.Name);
        ann.Agree(false);
        Wait(60);
        Assert.Equal([true, true, false], new[] { ann, bob, cat }.Select(client => client.Room != null));
    }

    [Fact]
    public void Strangers_find_the_table_of_two_friends_when_it_awaits_others()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        var (ann, _) = Meet("ANN", "BOB", Table);
        var eve = Connect("EVE");
        int found = 0;
        bool isFull = false;
        eve.RoomsReceived += rooms => (found, isFull) = (rooms.Count, rooms.Any(room => room.IsFull));
        int Find(string filter)
        {
            eve.ListRooms("", filter);
            Wait(.3);
            return found;
        }
        Assert.Equal([0, 1], new[] { "C1 = '1.1.0.0'", "shortName = '123567'" }.Select(Find));
        Write(ann, ("C7", true));
        Assert.Equal(1, Find("C1 = '1.1.0.0'"));
        // Not for a third friend.
        Assert.True(isFull);
    }

    [Fact]
    public void Only_a_whole_pair_comes_to_two_friends()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        Meet("ANN", "BOB", Table);
        var eve = Enter("EVE");
        Assert.Null(eve.Room);
        var (cat, dan) = Meet("CAT", "DAN");
        cat.SendEvent(Way, Table, EventReceivers.All);
        Wait(.2);
        eve.JoinRoom(Table, ["CAT"]);
        Wait(.2);
        Assert.Null(eve.Room);
        foreach (var client in new[] { dan, cat })
        {
            client.LeaveRoom(keepSeat: false);
            Wait(.2);
            client.JoinRoom(Table);
            Wait(3);
        }
        Assert.Equal(["ANN0", "BOB1", "CAT3", "DAN2"], cat.Room!.Members.Select(member => $"{member.UserId}{member.Seat}").Order());
        Wait(12);
        Assert.Equal(4, Assert.Single(_begun).Players.Count);
    }

    /// <param name="word">He says that he doesn't want to meet the others, and is sent home. Else he goes himself.</param>
    [Theory, InlineData(2, false), InlineData(3, true)]
    public void Who_leaves_counts_at_the_table_of_others_gives_way_to_another_pair(int most, bool word)
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        var (ann, _) = Meet("ANN", "BOB", Table);
        var (eve, eye) = Meet("EVE", "EYE", Table.Replace('1', '3'));
        var (cat, dan) = Meet("CAT", "DAN");
        int ways = 0;
        dan.EventReceived += e => ways += e.Code == Way ? 1 : 0;
        for (int i = 0; i <= most; i++)
        {
            if (i == most)
            {
                // First the two may look elsewhere.
                Lead(cat, comes: false);
                Assert.Equal(most, ways);
                Wait(12);
            }
            LeadTogether(cat, dan);
            Wait(.5);
            Assert.NotNull(ann.Room!.Countdown);
            if (i == most)
                break;
            if (word)
                Introduce(dan, "Linux.Linux", isApart: false, "ANN");
            else
                dan.LeaveRoom(keepSeat: false);
            Wait(.2);
            Assert.Null(cat.Room);
            cat.JoinRoom(Elsewhere);
            Wait(.2);
            dan.JoinRoom(Elsewhere);
            Wait(.2);
        }
        LeadTogether(eve, eye);
        Wait(15);
        Assert.Equal(["ANN", "BOB", "EVE", "EYE"], Assert.Single(_begun).Players);
    }

    [Fact]
    public void Who_plays_with_others_than_friends_finds_his_match_when_he_is_there_alone()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        var (ann, bob) = Meet("ANN", "BOB", Table);
        var (cat, dan) = Meet("CAT", "DAN");
        LeadTogether(cat, dan);
        Wait(15);
        Assert.Single(_begun);
        // That it's over isn't hers to say.
        Write(ann, ("C0", 4));
        foreach (var client in new[] { ann, bob, cat, dan })
            client.LeaveRoom(keepSeat: true);
        Wait(.2);
        int found = 0;
        cat.RoomsReceived += rooms => found = rooms.Count;
        int Find()
        {
            cat.ListRooms("", "C0 = 3");
            Wait(.2);
            return found;
        }
        Assert.Equal(1, Find());
        _rooms.EndMatch(_rooms.FindMatch("CAT")!.Value.Match.Id);
        Assert.Equal(0, Find());
    }

    [Fact]
    public void Who_plays_in_several_matches_finds_first_where_he_staked_last()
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
        Assert.Equal([Elsewhere, Table], found);
    }

    [Fact]
    public void Whoever_has_paid_finds_his_match_from_his_new_friends_table()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        var (ann, bob) = Meet("ANN", "BOB", Table);
        var (cat, dan) = Meet("CAT", "DAN");
        Introduce(bob, "Linux", isApart: false, "EVE");
        LeadTogether(cat, dan);
        Wait(15);
        Assert.Single(_begun);
        // Her line was too slow: she thinks that nothing came of it, and sits with another friend.
        ann.LeaveRoom(keepSeat: true);
        Wait(.2);
        List<string> found = [];
        ann.RoomsReceived += rooms => found = [.. rooms.Select(room => room.Name)];
        ann.ListRooms("", "C0 = 3");
        Wait(.2);
        Assert.Equal([Table], found);
        var (eve, _) = Meet("EVE", "ANN", Table.Replace('1', '3'));
        Assert.Equal(2, eve.Room!.Members.Count);
        // A game looks round with a second line.
        var look = Connect("ANN");
        look.RoomsReceived += rooms => found = [.. rooms.Select(room => room.Name)];
        look.ListRooms("", "C0 = 3");
        Wait(.2);
        Assert.Equal([Table], found);
    }

    [Fact]
    public void Who_plays_with_a_resident_finds_pairs_that_play_only_with_their_platform()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        var (ann, bob) = Meet("ANN", "BOB", Table);
        Introduce(ann, "Linux", isApart: true, "");
        Introduce(bob, "Linux.Linux", isApart: false, "", "ANN");
        var cat = Connect("CAT");
        Open(cat, Elsewhere);
        Wait(.3);
        cat.SendEvent(Card, "CAT", EventReceivers.All);
        Introduce(cat, "Linux", isApart: false, "");
        var ada = InviteResident(Elsewhere);
        ada.SendEvent(Card, "Ada", EventReceivers.All);
        cat.Agree(true);
        ada.Agree(true);
        Wait(.3);
        Assert.Equal(2, cat.Room!.Members.Count(member => member.HasAgreed));
        int ways = 0;
        ada.EventReceived += e => ways += e.Code == Way ? 1 : 0;
        Lead(cat, comes: false);
        Assert.Equal(1, ways);
    }

    [Fact]
    public void Who_is_invited_when_the_friend_has_gone_gets_in()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        var (eve, _) = Meet("EVE", "EYE", Table);
        var (ann, bob) = Meet("ANN", "BOB");
        LeadTogether(ann, bob);
        Wait(1);
        eve.Agree(false);
        Wait(.5);
        foreach (var client in new[] { ann, bob })
        {
            client.JoinRoom(Elsewhere);
            Wait(.5);
        }
        Assert.Equal(2, ann.Room!.Members.Count);
        Wait(3);
        // He has to go to bed.
        bob.LeaveRoom(keepSeat: false);
        Wait(.2);
        Assert.Single(ann.Room!.Members);
        ann.Invite("CAT");
        Wait(1);
        var cat = Connect("CAT");
        cat.JoinRoom(Elsewhere);
        Wait(.3);
        Assert.Equal(Elsewhere, cat.Room?.Name);
    }

    [Fact]
    public void Who_keeps_away_those_who_are_on_their_way_is_found_last()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        var (ann, _) = Meet("ANN", "BOB", Table);
        var (cat, dan) = Meet("CAT", "DAN");
        var (eve, _) = Meet("EVE", "EYE", Table.Replace('1', '3'));
        for (int i = 0; i < 3; i++)
        {
            Lead(cat, comes: false);
            // Each time he says the same, and takes it back.
            Introduce(ann, "Linux", isApart: false, "DAN");
            dan.JoinRoom(Table);
            Wait(.2);
            Write(ann, ("C6", "BOB"));
        }
        IReadOnlyList<ListedRoom> found = [];
        var fay = Connect("FAY");
        fay.RoomsReceived += rooms => found = rooms;
        foreach (var host in new[] { ann, eve })
            Write(host, ("C7", true));
        fay.ListRooms("", "C1 = '1.1.0.0'");
        Wait(.3);
        Assert.Equal([eve.Room!.Name, Table], found.Select(room => room.Name));
    }

    [Fact]
    public void Two_friends_play_together_whatever_they_say_of_themselves()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        var (ann, _) = Meet("ANN", "BOB", Table);
        var (cat, dan) = Meet("CAT", "DAN");
        foreach (bool isLast in new[] { false, true })
        {
            LeadTogether(cat, dan);
            Wait(.5);
            Introduce(cat, "Linux", isApart: true, "");
            Introduce(dan, "Mac", isApart: false, "CAT");
            Assert.NotNull(ann.Room!.Countdown);
            if (isLast)
                break;
            ann.Agree(false);
            Wait(.2);
            dan.JoinRoom(Elsewhere);
            Wait(.2);
            Introduce(dan, "Mac", isApart: false, "CAT");
            cat.JoinRoom(Elsewhere);
            Wait(.2);
            dan.AppointMaster(cat.Room!.OwnNumber);
            ann.Agree(true);
            Wait(1);
        }
        Wait(15);
        Assert.Equal(4, Assert.Single(_begun).Players.Count);
    }

    [Fact]
    public void Whom_a_host_has_sent_away_may_still_play_against_him()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        var (ann, bob) = Meet("ANN", "CAT", Table);
        ann.SendEvent(Removal, $"{bob.Room!.OwnNumber}", EventReceivers.All);
        Wait(.2);
        var friend = Enter("BOB");
        Write(friend, ("C6", "BOB"));
        ann.Agree(true);
        friend.Agree(true);
        var (dan, _) = Meet("DAN", "CAT");
        Lead(dan);
        Assert.Equal(Table, dan.Room?.Name);
    }

    /// <param name="who">Of the pair that sets out.</param>
    [Theory, InlineData("CAT"), InlineData("DAN")]
    public void Nobody_sets_out_to_whom_his_friend_has_blocked(string who)
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        var (ann, _) = Meet("ANN", "BOB", Table);
        var (cat, dan) = Meet("CAT", "DAN");
        Introduce(who == "CAT" ? cat : dan, "Linux.Linux", isApart: false, "BOB");
        int said = 0;
        dan.EventReceived += e => said += e.Code == Way ? 1 : 0;
        cat.SetMaxPlayers(2);
        cat.SendEvent(Way, Table, EventReceivers.All);
        Wait(.2);
        Assert.Equal(0, said);
        // Nor does their leader hear of it.
        Write(ann, ("C7", true));
        List<string> found = [];
        foreach (string user in new[] { "EVE", "CAT" })
        {
            var line = Connect(user);
            line.RoomsReceived += rooms => found.AddRange(rooms.Select(room => $"{user} {room.Name}"));
            line.ListRooms("", "C7 = true");
            Wait(.2);
        }
        Assert.Equal([$"EVE {Table}"], found);
    }

    [Fact]
    public void Whoever_plays_at_a_pairs_table_comes_back_though_its_hosts_had_set_out_before()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        var (eve, _) = Meet("EVE", "EYE");
        var (ann, bob) = Meet("ANN", "BOB", Table);
        ann.SetMaxPlayers(2);
        ann.SendEvent(Way, Elsewhere, EventReceivers.All);
        Wait(.2);
        foreach (string goal in new[] { Elsewhere, Table })
        {
            foreach (var host in new[] { ann, bob })
            {
                host.LeaveRoom(keepSeat: false);
                Wait(.2);
                host.JoinRoom(goal);
                Wait(.2);
            }
            eve.Agree(false);
            Wait(.2);
        }
        ann.SetMaxPlayers(4);
        var (cat, dan) = Meet("CAT", "DAN", Table.Replace('1', '3'));
        LeadTogether(cat, dan);
        Wait(15);
        Assert.Single(_begun);
        foreach (var player in new[] { ann, bob, cat, dan })
            player.LeaveRoom(keepSeat: false);
        Wait(.2);
        ann.JoinRoom(Table);
        cat.JoinRoom(Table);
        Wait(.2);
        Assert.Equal((Table, Table), (ann.Room?.Name, cat.Room?.Name));
    }

    [Fact]
    public void A_pair_that_changes_its_stake_as_others_are_about_to_come_is_found_last()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        var (ann, bob) = Meet("ANN", "BOB", Table);
        for (int i = 0; i < 2; i++)
        {
            Write(ann, ("C11", i));
            Wait(.2);
            ann.Agree(true);
            bob.Agree(true);
            Wait(.2);
        }
        var (cat, _) = Meet("CAT", "DAN", Table.Replace('1', '3'));
        Write(ann, ("C7", true));
        Write(cat, ("C7", true));
        var eve = Connect("EVE");
        IReadOnlyList<ListedRoom> found = [];
        eve.RoomsReceived += rooms => found = rooms;
        eve.ListRooms("", "C1 = '1.1.0.0'");
        Wait(.3);
        Assert.Equal([Table.Replace('1', '3'), Table], found.Select(room => room.Name));
    }

    [Fact]
    public void Nobody_sits_opposite_a_pair_and_says_nothing()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        Meet("ANN", "BOB", Table);
        var (cat, _) = Meet("CAT", "DAN");
        cat.SetMaxPlayers(2);
        cat.SendEvent(Way, Table, EventReceivers.All);
        Wait(.2);
        // They don't agree as they sit down.
        RoomClient[] guests = [Connect("CAT"), Connect("DAN")];
        foreach (var guest in guests)
            guest.JoinRoom(Table);
        Wait(.2);
        Assert.DoesNotContain(guests, guest => guest.Room == null);
        Wait(11);
        Assert.All(guests, guest => Assert.Null(guest.Room));
    }

    [Fact]
    public void Who_leaves_counts_at_the_table_of_others_gives_way_to_residents()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        Meet("ANN", "BOB", Table);
        var (cat, dan) = Meet("CAT", "DAN");
        var resident = _rooms.Inside.CreateClient("Ada");
        resident.Connect("eu", "1");
        _clients.Add(resident);
        List<string> come = [];
        for (int i = 0; i < 3; i++)
        {
            LeadTogether(cat, dan);
            Wait(.5);
            resident.JoinRoom(Table);
            Wait(.2);
            var waiting = _rooms.Inside.FindWaiting().Single(table => table.Room.Name == Table);
            come.Add(string.Join(' ', waiting.Members.Select(member => member.UserId)));
            dan.LeaveRoom(keepSeat: false);
            Wait(.2);
            cat.JoinRoom(Elsewhere);
            Wait(.2);
            dan.JoinRoom(Elsewhere);
            Wait(.2);
        }
        Assert.Equal(["ANN BOB CAT DAN", "ANN BOB CAT DAN", "ANN BOB Ada"], come);
    }

    /// <param name="comes">Else he only says that he does.</param>
    [Theory, InlineData(true), InlineData(false)]
    public void Who_sets_out_to_others_again_and_again_in_vain_keeps_nobody_away(bool comes)
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        Meet("ANN", "BOB", Table);
        var (cat, dan) = Meet("CAT", "DAN");
        var (eve, eye) = Meet("EVE", "EYE", Table.Replace('1', '3'));
        bool[] arrived = new bool[4];
        for (int i = 0; i < arrived.Length; i++)
        {
            Lead(cat, comes);
            Lead(eve);
            arrived[i] = eve.Room?.Name == Table;
            Wait(11);
            foreach (var (host, friend) in new[] { (cat, dan), (eve, eye) })
            {
                if (host.Room == null)
                    host.JoinRoom(friend.Room!.Name);
                Wait(.2);
                friend.AppointMaster(host.Room!.OwnNumber);
                Wait(.1);
            }
        }
        Assert.Equal([false, false, false, true], arrived);
    }

    [Fact]
    public void Who_only_looks_in_at_a_pair_keeps_no_other_away()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        Meet("ANN", "BOB", Table);
        var (cat, _) = Meet("CAT", "DAN");
        var (eve, eye) = Meet("EVE", "EYE", Table.Replace('1', '3'));
        Lead(cat);
        cat.LeaveRoom(keepSeat: false);
        Wait(.2);
        LeadTogether(eve, eye);
        Wait(15);
        Assert.Equal(["ANN", "BOB", "EVE", "EYE"], Assert.Single(_begun).Players);
    }

    /// <param name="kind">Of the lobby: a table for all, or for friends.</param>
    [Theory, InlineData("1.0.0.0"), InlineData("0.0.0.0")]
    public void Nobody_keeps_a_place_from_others_for_ever(string kind)
    {
        _kind = kind;
        Enter("ANN").Agree(true);
        var eve = Connect("EVE");
        int visits = 0;
        for (int i = 0; i < 10; i++)
        {
            eve.JoinRoom(Table, kind == "0.0.0.0" ? ["nobody", "no one"] : []);
            Wait(.2);
            visits += eve.Room != null ? 1 : 0;
            // Beside her there is room for two friends.
            if (kind == "0.0.0.0")
                Assert.Equal((true, true), (Enter($"A{i}").Room != null, Enter($"B{i}").Room != null));
            Wait(9);
            foreach (var client in _clients.Skip(1))
                if (client.Room != null)
                    client.LeaveRoom(keepSeat: false);
            Wait(.2);
        }
        if (kind != "0.0.0.0")
            Assert.Equal(3, visits);
    }

    [Fact]
    public void The_table_of_two_friends_who_look_elsewhere_stays_theirs()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        Meet("CAT", "DAN", Table);
        var (ann, bob) = Meet("ANN", "BOB");
        ann.SendEvent(Way, Table, EventReceivers.All);
        Wait(.1);
        ann.LeaveRoom(keepSeat: false);
        // He may not have heard of it, and waits for her.
        Wait(6);
        Assert.False(Comes("ADA"));
        bob.LeaveRoom(keepSeat: false);
        Wait(8);
        Assert.False(Comes("EVE"));
        ann.JoinRoom(Elsewhere, ["BOB"]);
        Wait(.3);
        Assert.False(Comes("EYE", "BOB"));
        Assert.False(Comes("IDA"));
        bob.JoinRoom(Elsewhere, ["ANN"]);
        Wait(.3);
        Assert.Equal(["ANN", "BOB"], ann.Room!.Members.Select(member => member.UserId));
        // Nor can strangers open another one of its name while the friends sit with others.
        ann.SetEmptyRoomTimeToLive(10_000);
        ann.Agree(true);
        bob.Agree(true);
        Wait(20);
        ann.SendEvent(Way, Table, EventReceivers.All);
        Wait(.1);
        foreach (var friend in new[] { ann, bob })
            friend.LeaveRoom(keepSeat: false);
        Wait(60);
        var eve = Connect("EVA");
        Open(eve, Elsewhere);
        Wait(.2);
        Assert.Null(eve.Room);
        ann.JoinRoom(Elsewhere, ["BOB"]);
        Wait(.2);
        Assert.NotNull(ann.Room);

        bool Comes(string name, params string[] friends)
        {
            var client = Connect(name);
            client.JoinRoom(Elsewhere, friends);
            Wait(.2);
            return client.Room != null;
        }
    }

    [Fact]
    public void Nobody_takes_the_place_of_a_partner_while_it_counts()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        var ann = Enter("ANN");
        var partner = InviteResident(Table);
        partner.SendEvent(Card, "Ada", EventReceivers.All);
        ann.Agree(true);
        partner.Agree(true);
        var (cat, dan) = Meet("CAT", "DAN");
        LeadTogether(cat, dan);
        Wait(.5);
        Assert.NotNull(ann.Room!.Countdown);
        Assert.Null(Enter("EVE").Room);
        Wait(15);
        Assert.Equal(["ANN", "Ada", "CAT", "DAN"], Assert.Single(_begun).Players);
    }

    /// <param name="most">Visits of who says who he is, or doesn't.</param>
    [Theory, InlineData(true, 6), InlineData(false, 3)]
    public void Who_comes_and_goes_again_and_again_keeps_no_friend_away(bool hasName, int most)
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 2);
        var host = Enter("ANN");
        var pest = Connect("EVE");
        if (hasName)
            pest.RoomJoined += () => pest.SendEvent(Card, "EVE", EventReceivers.All);
        int visits = 0;
        for (int i = 0; i < 40; i++)
        {
            pest.JoinRoom(Table);
            Wait(.2);
            if (pest.Room == null)
                continue;
            visits++;
            pest.Agree(true);
            Wait(.1);
            pest.LeaveRoom(keepSeat: false);
            Wait(.2);
            if (i % 10 != 0)
                continue;
            var friend = Connect($"BOB{i}");
            friend.JoinRoom(Table);
            Wait(.2);
            Assert.NotNull(friend.Room);
            friend.LeaveRoom(keepSeat: false);
            Wait(.2);
        }
        Assert.InRange(visits, 1, most);
        Assert.NotNull(host.Room);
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
        _mode = "0.60.1.0.300";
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
        Assert.Equal(["ANN", "BOB", "DAN", "FAY"], Assert.Single(_begun).Players);
    }

    [Theory, InlineData("0.1.0.0", Table), InlineData("01.0.0.0", Table), InlineData("", Table), InlineData("1.1.0.0", "Quiet")]
    public void Nobody_opens_a_table_that_leads_people_astray(string kind, string name)
    {
        _kind = kind;
        var eve = Connect("EVE");
        Open(eve, name);
        Wait(.2);
        Assert.Null(eve.Room);
    }

    [Fact]
    public void A_guest_who_plays_with_no_other_device_keeps_no_friend_away()
    {
        _kind = "0.0.0.0";
        var (ann, eve) = (Enter("ANN"), Enter("EVE"));
        Introduce(ann, "Linux", isApart: false, "");
        Introduce(eve, "Linux.Linux", isApart: true, "", "ANN");
        Assert.True(ann.Room!.Properties["C8"] is true);
        var bob = Enter("BOB");
        Introduce(bob, "Linux.Linux.Xbox", isApart: false, "", "ANN EVE");
        Assert.Equal((true, true), (eve.Room != null, bob.Room != null));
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

    [Fact]
    public void Who_only_looks_keeps_nobody_else_away()
    {
        var ann = Enter("ANN");
        ann.Agree(true);
        var (eve, eva) = (Enter("EVE"), Enter("EVA"));
        Wait(20);
        // Now nobody else can come.
        var evi = Enter("EVI");
        Wait(14);
        Assert.NotNull(eve.Room);
        Wait(2);
        Assert.Equal((null, true, true), (eve.Room, eva.Room != null, evi.Room != null));
        Enter("BOB").Agree(true);
        Wait(12);
        Assert.Equal(["ANN", "BOB"], Assert.Single(_begun).Players);
    }

    [Fact]
    public void The_count_that_is_seen_holds()
    {
        var (ann, bob) = (Enter("ANN"), Enter("BOB"));
        ann.Agree(true);
        bob.Agree(true);
        Wait(8);
        var eve = Enter("EVE");
        Wait(2.5);
        Assert.InRange(ann.Room!.Countdown!.Value.Seconds, 14, 15);
        eve.LeaveRoom(keepSeat: false);
        Wait(11);
        Assert.Empty(_begun);
        Wait(3);
        Assert.Single(_begun);
    }

    [Fact]
    public void An_update_of_the_server_lets_the_count_begin_anew()
    {
        var (ann, bob) = (Enter("ANN"), Enter("BOB"));
        ann.Agree(true);
        bob.Agree(true);
        Wait(8);
        _rooms.Replace();
        Wait(1);
        ann.ReconnectAndRejoin();
        bob.ReconnectAndRejoin();
        Wait(12);
        Assert.Equal(["ANN", "BOB"], Assert.Single(_begun).Players);
    }

    [Fact]
    public void A_free_table_gets_another_master_when_its_own_lets_all_wait_who_are_ready()
    {
        _kind = "0.0.0.0";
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
        _kind = "0.0.0.0";
        var ann = Enter("ANN");
        Write(ann, ("C4", "Linux"), ("C5", "BOB"), ("C6", "ANN"), ("C8", true), ("nonCrossplayCount", 0));
        var eva = Enter("EVA");
        // Nobody speaks for others, nor twice for himself.
        Write(eva, ("C4", "Linux.Mac"), ("C5", ""), ("C6", "ANN EVA"), ("C8", true), ("nonCrossplayCount", 0));
        Write(eva, ("C4", "Other"), ("C5", "CAT"), ("C6", "EVA"), ("C8", false), ("nonCrossplayCount", 7));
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

    /// <summary>What somebody says of himself who comes to a Linux player's table, and then says instead.</summary>
    [
        Theory,
        InlineData("Linux", false, "", "Linux", false, "CAT", true),
        InlineData("Mac", false, "", "Mac", false, "", true),
        InlineData("Mac", true, "", "", false, "", false),
        InlineData("Linux", false, "ANN", "", false, "", false),
        InlineData("Mac", false, "", "Mac", true, "", false),
        InlineData("Linux", false, "", "Linux", false, "ANN", false)
    ]
    public void Whose_wishes_dont_suit_the_others_loses_his_own_seat(
        string platform,
        bool isApart,
        string avoided,
        string nextPlatform,
        bool isNextApart,
        string nextAvoided,
        bool stays
    )
    {
        var ann = Enter("ANN");
        Introduce(ann, "Linux", isApart: false, "");
        var eve = Enter("EVE");
        Introduce(eve, $"Linux.{platform}", isApart, avoided, "ANN");
        if (eve.Room != null)
        {
            Write(eve, ("C6", "ANN"));
            Introduce(eve, $"Linux.{nextPlatform}", isNextApart, nextAvoided, "ANN");
        }
        Assert.Equal((true, stays), (ann.Room != null, eve.Room != null));
    }

    [Fact]
    public void Who_says_something_else_when_others_have_sat_down_goes_himself()
    {
        var eve = Enter("EVE");
        Introduce(eve, "Linux", isApart: false, "");
        var ann = Enter("ANN");
        Write(eve, ("C6", ""));
        Introduce(eve, "Xbox", isApart: true, "");
        Introduce(ann, "Xbox.Linux", isApart: false, "", "EVE");
        Assert.Equal((false, true), (eve.Room != null, ann.Room != null));
    }

    [Theory, InlineData("Linux", false, "ANN"), InlineData("Xbox", true, "")]
    public void Nobody_throws_a_newcomer_out_by_a_first_word(string platform, bool isApart, string avoided)
    {
        var (_, eve, ann) = (Enter("CAT"), Enter("EVE"), Enter("ANN"));
        Introduce(eve, platform, isApart, avoided);
        Introduce(ann, "Linux.Linux", isApart: false, "ANN", "EVE");
        Assert.Equal((false, true), (eve.Room != null, ann.Room != null));
    }

    [Fact]
    public void Who_wants_to_meet_others_all_the_time_gives_up_his_seat()
    {
        var (_, eve) = (Enter("ANN"), Enter("EVE"));
        for (int wish = 0; wish < 8; wish++)
        {
            Write(eve, ("C6", ""));
            Introduce(eve, "Linux", isApart: false, $"CAT{wish}");
        }
        Assert.Null(eve.Room);
    }

    [Fact]
    public void Who_says_nothing_of_himself_isnt_spared_by_those_who_block_him()
    {
        var (_, ann) = (Enter("EVE"), Enter("ANN"));
        Introduce(ann, "Linux", isApart: false, "EVE");
        Assert.Null(ann.Room);
    }

    [Fact]
    public void A_host_who_repeats_what_he_has_said_keeps_his_table()
    {
        var (ann, eve) = (Enter("ANN"), Enter("EVE"));
        Introduce(ann, "Linux", isApart: false, "");
        // Somebody's line has broken.
        for (int i = 0; i < 2; i++)
        {
            Write(ann, ("C6", ""));
            Introduce(ann, "Linux", isApart: false, "");
        }
        Introduce(eve, "Linux.Linux", isApart: false, "ANN", "ANN");
        Assert.Equal((true, false), (ann.Room != null, eve.Room != null));
    }

    [Fact]
    public void Who_hasnt_said_that_he_plays_keeps_nobody_away()
    {
        var (ann, eve) = (Enter("ANN"), Enter("EVE"));
        Introduce(ann, "Linux", isApart: false, "BOB");
        Introduce(eve, "Linux.Linux", isApart: false, "CAT DAN", "ANN");
        ann.Agree(true);
        Wait(.1);
        Assert.Null(Enter("BOB").Room);
        Assert.NotNull(Enter("CAT").Room);
        // Now she can't want to play with her.
        eve.Agree(true);
        Wait(.1);
        Assert.Null(eve.Room);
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
        Assert.Equal(["ANN", "BOB"], Assert.Single(_begun).Players);
    }

    [Fact]
    public void Who_turns_several_away_and_waits_on_with_somebody_lets_him_go_to_them()
    {
        _kind = "0.0.1.0";
        var (ann, eve) = (Enter("ANN"), Enter("EVE"));
        Introduce(ann, "Linux", isApart: false, "");
        Introduce(eve, "Linux.Linux", isApart: false, "BOB CAT DAN", "ANN");
        ann.Agree(true);
        eve.Agree(true);
        Wait(5);
        Assert.All(["BOB", "CAT", "DAN"], name => Assert.Null(Enter(name).Room));
        Wait(100);
        Assert.Equal((true, true), (ann.Room != null, eve.Room != null));
        Wait(60);
        Assert.Equal((true, false), (ann.Room != null, eve.Room != null));
    }

    [Fact]
    public void Who_has_thought_better_of_it_too_often_may_come_again_after_a_while()
    {
        Enter("ANN").Agree(true);
        var eve = Enter("EVE");
        bool Visit()
        {
            bool isInside = eve.Room != null;
            eve.LeaveRoom(keepSeat: false);
            Wait(.3);
            eve.JoinRoom(Table);
            Wait(.3);
            return isInside;
        }
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(_ => Visit()));
        Wait(120);
        eve.JoinRoom(Table);
        Wait(.3);
        Assert.NotNull(eve.Room);
    }

    [Fact]
    public void Two_friends_keep_their_table_against_whom_either_has_blocked()
    {
        (_kind, _mode, _seats) = ("1.1.0.0", "0.60.1.0.300", 4);
        var (ann, bob) = (Enter("ANN"), Enter("BOB"));
        string[] pests = [.. Enumerable.Range(0, 7).Select(i => $"PEST{i}")];
        Introduce(ann, "Linux", isApart: false, "");
        Introduce(bob, "Linux.Linux", isApart: false, string.Join(' ', pests), "ANN");
        ann.Agree(true);
        bob.Agree(true);
        Wait(50);
        Assert.All(pests, name => Assert.Null(Enter(name).Room));
        Assert.Equal((true, true), (ann.Room != null, bob.Room != null));
    }

    [Fact]
    public void Nobody_sits_unseen_among_friends()
    {
        _kind = "0.0.0.0";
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
        Wait(1);
        Assert.Equal([true, true, false], new[] { ann, bob, dan }.Select(client => client.Room != null));
    }

    [Fact]
    public void Who_gives_up_his_seat_among_friends_no_longer_listens()
    {
        _kind = "0.0.0.0";
        var (_, bob, eve) = (Enter("ANN"), Enter("BOB"), Enter("EVE"));
        Wait(50);
        _seated.Remove("EVE");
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
        _clients.ForEach(client => client.Agree(true));
        Wait(20);
        Assert.Single(_begun);
        bob.SendEvent(Farewell, $"{bob.Room!.OwnNumber}", EventReceivers.All);
        Wait(4);
        Assert.Equal((false, true), (bob.Room != null, cat.Room != null));
    }

    [Fact]
    public void Who_hides_among_friends_takes_nobodys_seat()
    {
        _kind = "0.0.0.0";
        Enter("ANN");
        var hiding = new[] { "CAT", "DAN", "EVE" }.Select(name => Connect(name)).ToList();
        hiding.ForEach(client => client.JoinRoom(Table));
        Wait(4);
        Assert.NotNull(Enter("BOB").Room);
        // Nor does he come back for ever.
        for (int i = 0; i < 4; i++)
        {
            hiding.ForEach(client => client.LeaveRoom(keepSeat: false));
            Wait(1);
            hiding.ForEach(client => client.JoinRoom(Table));
            Wait(1);
        }
        Assert.All(hiding, client => Assert.Null(client.Room));
    }

    [Fact]
    public void Whom_the_hosts_game_gives_no_place_among_friends_neither_takes_one_nor_listens()
    {
        _kind = "0.0.0.0";
        var ann = Enter("ANN");
        var spies = new[] { "SPY1", "SPY2", "SPY3" }.Select(name => Enter(name)).ToList();
        Wait(4);
        Assert.NotNull(Enter("BOB").Room);
        Wait(.1);
        Assert.Equal(2, spies.Count(spy => spy.Room != null));
        Wait(45);
        Assert.All(spies, spy => Assert.Null(spy.Room));
        var late = Enter("SPY4");
        Assert.NotNull(late.Room);
        Write(ann, ("C0", 2));
        Wait(4);
        Assert.Equal((true, false), (ann.Room != null, late.Room != null));
    }

    [Fact]
    public void A_host_says_who_comes_to_his_private_table_and_who_goes()
    {
        _kind = "0.0.0.0";
        var (ann, eve) = (Enter("ANN"), Enter("EVE"));
        Introduce(ann, "Linux", isApart: false, "");
        Introduce(eve, "Linux.Linux", isApart: false, "BOB", "ANN");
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
        _rooms.Replace();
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

    int? State => _clients[0].Room!.Properties["C0"] as int?;

    static void Write(RoomClient client, params (string Key, object? Value)[] changes)
    {
        client.SetProperties(changes.ToDictionary(change => change.Key, change => change.Value));
        client.Pump();
    }

    /// <summary>A member writes whole lists.</summary>
    /// <param name="others">Who sat there before.</param>
    void Introduce(RoomClient client, string platforms, bool isApart, string avoided, string others = "")
    {
        Write(
            client,
            ("C4", platforms),
            ("C5", avoided),
            ("C6", $"{others} {client.UserId}"),
            ("C8", !isApart),
            ("nonCrossplayCount", isApart ? 1 : 0)
        );
        Wait(.1);
    }

    RoomClient Connect(string name, Action<RoomClient>? listen = null)
    {
        var client = _rooms.CreateClient(name);
        listen?.Invoke(client);
        client.Connect("eu", "1");
        client.Pump();
        client.Pump();
        _clients.Add(client);
        return client;
    }

    /// <summary>The first one opens the table.</summary>
    void Open(RoomClient client, string name)
    {
        var table = new Dictionary<string, object?>
        {
            ["C0"] = 0,
            ["C1"] = _kind,
            ["C2"] = _mode,
            ["C3"] = _board,
            ["C5"] = "",
            ["C7"] = false,
        };
        client.CreateRoom(name, "", new RoomOptions(_seats, table, [.. table.Keys]));
    }

    /// <summary>Two friends at a table of their own, who both play.</summary>
    (RoomClient Host, RoomClient Friend) Meet(string host, string friend, string table = Elsewhere)
    {
        var (one, other) = (Connect(host), Connect(friend));
        foreach (var client in new[] { one, other })
        {
            client.RoomJoined += () =>
            {
                client.SendEvent(Card, client.UserId, EventReceivers.All);
                client.Agree(true);
            };
            if (client == one)
                Open(client, table);
            else
                client.JoinRoom(table);
            Wait(.3);
        }
        one.SetEmptyRoomTimeToLive(30_000);
        if (table == Elsewhere)
            one.SetMaxPlayers(2);
        Wait(.1);
        return (one, other);
    }

    /// <summary>He tells his friend that they go to the first table, and goes.</summary>
    void Lead(RoomClient host, bool comes = true)
    {
        host.SetMaxPlayers(2);
        host.SendEvent(Way, Table, EventReceivers.All);
        Wait(.2);
        if (!comes)
            return;
        host.LeaveRoom(keepSeat: false);
        Wait(.2);
        host.JoinRoom(Table);
        Wait(.2);
    }

    /// <summary>Both friends go there.</summary>
    void LeadTogether(RoomClient host, RoomClient friend)
    {
        Lead(host);
        friend.LeaveRoom(keepSeat: false);
        Wait(.2);
        friend.JoinRoom(Table);
    }

    RoomClient InviteResident(string table)
    {
        var resident = _rooms.Inside.CreateClient("Ada");
        resident.ConnectedToMaster += () => resident.JoinRoom(table);
        resident.Connect("eu", "1");
        _clients.Add(resident);
        Wait(.5);
        return resident;
    }

    RoomClient Enter(string name, Action<RoomClient>? listen = null)
    {
        var client = Connect(name, listen);
        client.RoomJoined += () => client.SendEvent(Card, name, EventReceivers.All);
        if (_clients.Count == 1)
            Open(client, Table);
        else
            client.JoinRoom(Table);
        for (int i = 0; i < 3; i++)
            client.Pump();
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
    internal sealed class Clock : TimeProvider
    {
        public long Now { get; set; }

        public override long TimestampFrequency => 1000;

        public override long GetTimestamp() => Now;
    }
}
