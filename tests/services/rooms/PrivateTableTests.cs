/*
 * Checks private tables: who gets in, who is sent away, what a search gives away and when a seat
 * is lost. Enter seats a player at Table, while Connect only brings him to the service, so that a
 * test can try JoinRoom or Find by itself. A player who was refused or removed shows as a client
 * whose Room is null. What members write about themselves appears combined in the room's
 * properties, and it has a part in who finds the table and who may join it.
 */
namespace Mercavia.Services.Tests;

/// <summary>Tables for those who know their numbers: nobody but their hosts says who comes and who goes.</summary>
public sealed class PrivateTableTests : TableTest
{
    public PrivateTableTests() => Kind = "0.0.0.0";

    [Theory, InlineData("0.0.0.0"), InlineData("1.1.0.0")]
    public void Who_knows_the_number_comes_and_goes_as_he_likes(string kind)
    {
        (Kind, Mode) = (kind, "0.60.1.0.300");
        var (ann, bob) = (Enter("ANN"), Enter("BOB"));
        // Bob agrees and leaves again in each round, and number 1 must be his after each return,
        // so nothing left over from his former seat may stand in the way.
        for (int i = 0; i < 50; i++)
        {
            Wait(.5);
            Assert.Equal("ANN0 BOB1", Describe(ann));
            bob.Agree(true);
            Wait(.5);
            bob.LeaveRoom(keepSeat: false);
            Wait(.5);
            bob.JoinRoom(Table);
        }
    }

    [Fact]
    public void A_host_says_who_comes_to_his_private_table_and_who_goes()
    {
        var (ann, eve) = (Enter("ANN"), Enter("EVE"));
        Introduce(ann, "Linux", isApart: false, "");
        Introduce(eve, "Linux", isApart: false, "BOB");
        var bob = Enter("BOB");
        // Eve has named Bob as one to avoid, but she is a guest here, so that doesn't keep him
        // out.
        Assert.NotNull(bob.Room);
        // Tries the door and leaves Eve inside if it opens, so a true result also sets the state
        // for the next step.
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
        // Her number is read afresh, because she has gone and come back since it was 2.
        ann.SendEvent(Removal, $"{eve.Room!.OwnNumber}", EventReceivers.All);
        Wait(.1);
        Assert.Equal((null, false), (eve.Room, IsIn()));
        // Replace must not wipe out the host's ban: with Ann back at her table and Eve connected
        // anew, Eve is still refused. Ann's invitation below is what lifts it.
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
        // Read before she is sent away, since her Room is null afterwards.
        string number = $"{eve.Room!.OwnNumber}";
        Write(ann, ("C6", ""));
        // Naming Eve among those to avoid puts her out without a Removal sent by the test, and she
        // hears exactly one, with her own number.
        Introduce(ann, "Linux", isApart: false, "EVE");
        Assert.Equal((null, false), (eve.Room, IsIn()));
        Assert.Equal([number], heard);
    }

    [Fact]
    public void A_private_table_is_found_by_its_number_and_not_by_whom_somebody_there_has_blocked()
    {
        var ann = Enter("ANN");
        Write(ann, ("platform", "Linux"), ("C5", "BOB"), ("C6", "ANN"), ("apart", false));
        var eva = Enter("EVA");
        // Nobody speaks for others, and of himself his last word holds.
        Write(eva, ("platform", "Mac"), ("C5", ""), ("C6", "ANN EVA"), ("apart", false));
        Write(eva, ("platform", "Other"), ("C5", "CAT"), ("C6", "EVA"), ("apart", true));
        // C4 joins both platforms, with Eva's last word Other in place of Mac. C5 is empty though
        // both have named somebody, C6 holds both names though Eva last wrote just her own, and C8
        // is true because Eva is apart.
        Assert.Equal(
            ["Linux.Other", "", "ANN EVA", true, 0],
            new[] { "C4", "C5", "C6", "C8", "nonCrossplayCount" }.Select(key => eva.Room!.Properties[key])
        );
        eva.LeaveRoom(keepSeat: false);
        Wait(.1);
        Assert.Equal("ANN", ann.Room!.Properties["C6"]);
        var (bob, cat) = (Connect("BOB"), Connect("CAT"));
        int Count(RoomClient client, string filter) => Find(client, filter).Count;
        // Nine wrong numbers, 0 to 8, tied with OR to the right one.
        string guesses = string.Concat(Enumerable.Range(0, 9).Select(i => $" OR shortName = '{i}'"));
        // A broad filter finds nothing, nor does the right number among ten. The bare number gives
        // Cat the table, but not Bob, whom Ann has blocked.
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
        // Bob is refused even though he knows the name. Cat gets in although Eva had blocked CAT,
        // because she has left and her word went with her.
        Assert.Equal((null, Table), (bob.Room, cat.Room?.Name));

        var eve = Connect("EVE");
        // A hundred wrong numbers use up Eve's guesses, so that even the right one finds nothing
        // for her afterwards.
        for (int number = 0; number < 100; number++)
            Assert.Equal(0, Count(eve, $"shortName = '{number}'"));
        Assert.Equal(0, Count(eve, "shortName = '123567'"));
        // But to whom somebody has called him he finds, however many tables of others have closed.
        var dan = Connect("DAN");
        // Dan's misses also name a member through C6, and such searches don't use up his guesses:
        // the right number still works, with the name and without it.
        for (int number = 0; number < 100; number++)
            Assert.Equal(0, Count(dan, $"shortName = '{number}' AND C6 LIKE '%BOB%'"));
        Assert.Equal(1, Count(dan, "shortName = '123567' AND C6 LIKE '%ANN%'"));
        Assert.Equal(1, Count(dan, "shortName = '123567'"));

        // Nor does he get round it by other words, or by a table of his own that he names as well.
        var eye = Connect("EYE");
        // These exclude a number or ask for two at once, and come back empty.
        string[] tricks = ["C3 <> '123567' AND C2 <> '1'", "C0 < 9 AND shortName <> '123567'", "shortName = '123567' OR shortName = '9'"];
        Assert.All(tricks, trick => Assert.Equal(0, Count(eye, trick)));
        // The results are ignored here. What matters is that the added C0 < 9 doesn't hide the
        // guessing, as the right number fails afterwards.
        for (int number = 0; number < 100; number++)
            Count(eye, $"shortName = '{number}' OR C0 < 9");
        Assert.Equal(0, Count(eye, "shortName = '123567'"));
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
        // Ann's invitation has lapsed with her leaving, and Eve's own doesn't replace it, so Bob
        // is answered as if there were no such table.
        eve.Invite("BOB");
        Wait(.2);
        RoomRefusal? refusal = null;
        // The handler joins as soon as he is connected and keeps the answer. A refusal that stayed
        // null would mean that he got in or was never answered.
        Connect("BOB", client => client.ConnectedToMaster += async () => refusal = await client.JoinRoom(Table));
        Wait(.2);
        Assert.Equal((RoomRefusal.UnknownRoom, Table), (refusal, eve.Room?.Name));
        ann.JoinRoom(Table);
        Wait(.2);
        Assert.Equal(Table, ann.Room?.Name);
    }

    [Fact]
    public void A_guest_who_plays_with_no_other_device_keeps_no_friend_away()
    {
        var (ann, eve) = (Enter("ANN"), Enter("EVE"));
        Introduce(ann, "Linux", isApart: false, "");
        Introduce(eve, "Linux", isApart: true, "");
        // Eve's wish marks the whole table in C8, yet Bob is let in with another platform and she
        // stays.
        Assert.True(ann.Room!.Properties["C8"] is true);
        var bob = Enter("BOB");
        Introduce(bob, "Xbox", isApart: false, "");
        Assert.Equal((true, true), (eve.Room != null, bob.Room != null));
    }

    /// <summary>It was cut off from a table, and tells so late.</summary>
    [Fact]
    public void Whose_other_device_gives_up_its_seats_keeps_his_own()
    {
        var (eve, ann) = (Enter("EVE"), Enter("ANN"));
        var other = Connect("ANN");
        // Ann's first client is still connected, so the second can't give up its seat. After the
        // cut the same call frees it, and Eve is left alone.
        other.GiveUpSeats();
        Wait(.2);
        Assert.Equal(2, eve.Room!.Members.Count);
        ann.Cut();
        Wait(.2);
        other.GiveUpSeats();
        Wait(.2);
        Assert.Single(eve.Room!.Members);
    }

    [Fact]
    public void A_free_table_gets_another_master_when_its_own_lets_all_wait_who_are_ready()
    {
        var (ann, bob) = (Enter("ANN"), Enter("BOB"));
        bob.Agree(true);
        Wait(100);
        Assert.True(ann.Room!.IsMaster);
        // The time counts from here, when the last one is ready, and not from Bob's yes 100
        // seconds earlier. After 50 seconds Ann is still master, after 61 Bob is.
        ann.Agree(true);
        Wait(50);
        Assert.True(ann.Room.IsMaster);
        Wait(11);
        Assert.True(bob.Room!.IsMaster);
    }

    [Fact]
    public void Nobody_sits_unseen_among_friends()
    {
        var (ann, eve) = (Enter("ANN"), Connect("EVE"));
        // Eve joins without the rest of what Enter does and is out again within 50 seconds, while
        // Bob, who came through Enter, stays.
        eve.JoinRoom(Table);
        var bob = Enter("BOB");
        Wait(50);
        Assert.Equal([true, true, false], new[] { ann, bob, eve }.Select(client => client.Room != null));
        // Nor does he come in at the last moment, and overhears them.
        var dan = Connect("DAN");
        dan.JoinRoom(Table);
        Wait(1);
        Assert.NotNull(dan.Room);
        // Dan has sat there for a second, so it isn't the long delay that puts him out but the
        // change of C0, within 4 seconds.
        Write(ann, ("C0", 2));
        Wait(4);
        Assert.Equal([true, true, false], new[] { ann, bob, dan }.Select(client => client.Room != null));
    }

    [Fact]
    public void Whom_the_hosts_game_gives_no_place_among_friends_neither_takes_one_nor_listens()
    {
        var ann = Enter("ANN");
        var spies = new[] { "SPY1", "SPY2", "SPY3" }.Select(name => Enter(name)).ToList();
        // The three came through Enter and still have lost their seats after 46 seconds, so Bob
        // can come in.
        Wait(46);
        Assert.All(spies, spy => Assert.Null(spy.Room));
        Assert.NotNull(Enter("BOB").Room);
        var late = Enter("SPY4");
        Assert.NotNull(late.Room);
        // SPY4 hasn't sat there nearly as long; here the change of C0 ends the stay within 4
        // seconds, and Ann keeps her room.
        Write(ann, ("C0", 2));
        Wait(4);
        Assert.Equal((true, false), (ann.Room != null, late.Room != null));
    }
}
