namespace Mercavia.Services.Tests;

/// <summary>Some pay for a match only to leave it as it begins.</summary>
public sealed class TrustTests : TableTest
{
    int _tables;

    /// <summary>Their friends have nothing to do with it.</summary>
    [Fact]
    public void Who_has_left_somebodys_match_meets_him_and_his_friend_with_his_own()
    {
        var (ann, bob) = (Arrive("ANN"), Arrive("BOB"));
        Begin(ann, bob);
        bob.LeaveRoom(keepSeat: false);
        ann.LeaveRoom(keepSeat: false);
        Wait(.3);
        (Kind, Mode) = ("1.1.0.0", "0.60.1.0.300");
        Meet("ANN", "CAT", Table);
        Meet("BOB", "DAN");
        Wait(15);
        Assert.Equal(2, Begun.Count);
    }

    /// <summary>He has met others since, or could have: that the next match came to nothing doesn't bring it all back.</summary>
    [Fact]
    public void Who_leaves_a_deserted_match_meets_who_has_let_him_down_long_before()
    {
        var (ann, bob, eve) = (Arrive("ANN"), Arrive("BOB"), Arrive("EVE"));
        Begin(ann, eve);
        Go(eve);
        Go(ann);
        Wait(70);
        Begin(ann, bob);
        bob.Cut();
        Wait(50);
        Go(ann);
        Wait(.3);
        Assert.True(IsWelcome(eve, ann));
    }

    /// <summary>Who plays on with a resident isn't alone.</summary>
    [Fact]
    public void Who_has_gone_long_before_the_end_meets_who_has_stayed()
    {
        var (ann, eve) = (Arrive("ANN"), Arrive("EVE"));
        Begin([ann, eve], 1);
        var resident = InviteResident(ann.Room!.Name);
        resident.SendEvent(Card, "", EventReceivers.All);
        resident.Agree(true);
        Wait(15);
        eve.LeaveRoom(keepSeat: false);
        Wait(100);
        Rooms.EndMatch(Begun[^1].Id);
        Assert.True(IsWelcome(eve, ann));
    }

    /// <summary>Else one could sit in many matches by many lines, and let all others there wait.</summary>
    /// <param name="isHidden">He has begun one with himself since.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void Who_begins_another_match_has_left_the_one_before(bool isHidden)
    {
        var (ann, bob, eve, second) = (Arrive("ANN"), Arrive("BOB"), Arrive("EVE"), Arrive("EVE"));
        Begin(ann, eve);
        if (isHidden)
        {
            Kind = "0.0.0.0";
            Open(second, Elsewhere);
            Wait(.3);
            Write(second, ("C0", 2));
            second.LeaveRoom(keepSeat: false);
            Kind = "1.0.0.0";
        }
        Begin(bob, second);
        Assert.Equal((2, 1, 2, null), (Begun.Count, ann.Room!.Members.Count(), bob.Room!.Members.Count(), eve.Room));
    }

    /// <summary>Else they play on as if he might come back, and wait at each of his turns.</summary>
    /// <param name="farewell">He has said himself that he goes.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void The_others_hear_once_that_somebody_has_begun_another_match(bool farewell)
    {
        var (ann, eve) = (Arrive("ANN"), Arrive("EVE"));
        var gone = HearFarewells(ann);
        Begin(ann, eve);
        int number = eve.Room!.OwnNumber;
        if (farewell)
            eve.SendEvent(Farewell, $"{number}", EventReceivers.All);
        eve.Cut();
        Wait(10);
        Assert.Equal(farewell ? 1 : 0, gone.Count);
        Begin(Arrive("EVE"), Arrive("BOB"));
        Assert.Equal([number], gone);
    }

    /// <summary>His line was gone when he said so.</summary>
    /// <param name="plays">He does at another device.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void Who_leaves_a_match_from_which_he_was_cut_off_says_so_when_he_is_back(bool plays)
    {
        var (ann, eve) = (Arrive("ANN"), Arrive("EVE"));
        var gone = HearFarewells(ann);
        Begin(ann, eve);
        if (!plays)
            eve.Cut();
        Wait(10);
        Arrive("EVE").GiveUpSeats(alsoMatch: true);
        Wait(.3);
        Assert.Equal((plays ? 0 : 1, plays), (gone.Count, eve.Room != null));
    }

    /// <summary>The others know him by the number with which he has last taken his seat, whatever the service has given him since.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Who_leaves_a_match_is_heard_though_his_line_was_back_for_a_moment(bool hasTakenSeat)
    {
        var (ann, eve) = (Arrive("ANN"), Arrive("EVE"));
        var gone = HearFarewells(ann);
        Begin(ann, eve);
        int number = eve.Room!.OwnNumber;
        string room = eve.Room.Name;
        eve.Cut();
        Wait(10);
        eve = Arrive("EVE");
        eve.JoinRoom(room);
        Wait(.3);
        Assert.NotEqual(number, eve.Room!.OwnNumber);
        if (hasTakenSeat)
        {
            eve.SendEvent(5, "", EventReceivers.All);
            number = eve.Room.OwnNumber;
        }
        Wait(.3);
        eve.Cut();
        Wait(10);
        Arrive("EVE").GiveUpSeats(alsoMatch: true);
        Wait(.3);
        Assert.Equal([number], gone);
    }

    /// <summary>Else the others would wait for him for minutes.</summary>
    /// <param name="seconds">For which his line was gone when another server took over.</param>
    [Theory, InlineData(0), InlineData(10)]
    public void Who_leaves_a_match_while_the_server_is_replaced_is_heard_by_the_next_one(double seconds)
    {
        var (ann, eve) = (Arrive("ANN"), Arrive("EVE"));
        Begin(ann, eve);
        (int number, string room) = (eve.Room!.OwnNumber, eve.Room.Name);
        if (seconds > 0)
            eve.Cut();
        Wait(seconds);
        Rooms.Replace();
        Wait(.3);
        ann = Arrive("ANN");
        ann.RejoinRoom(room);
        Wait(.3);
        var gone = HearFarewells(ann);
        Arrive("EVE").GiveUpSeats(alsoMatch: true);
        Wait(.3);
        Assert.Equal([number], gone);
    }

    /// <summary>A line that dies without a word seems to hold for some seconds more. Else the others would wait for him for two minutes.</summary>
    /// <param name="seconds">After that time it breaks. A long time later that's another device's trouble.</param>
    [Theory, InlineData(3, true), InlineData(20, false)]
    public void Who_leaves_a_match_before_his_old_line_is_found_dead_is_heard(double seconds, bool isHeard)
    {
        int gone = 0;
        var (ann, eve) = (Arrive("ANN"), Arrive("EVE"));
        ann.EventReceived += said => gone += said.Code == Farewell ? 1 : 0;
        Begin(ann, eve);
        Arrive("EVE").GiveUpSeats(alsoMatch: true);
        Wait(seconds);
        eve.Cut();
        Wait(6);
        Assert.Equal(isHeard ? 1 : 0, gone);
    }

    /// <summary>Residents come to him as if he had waited on.</summary>
    /// <param name="isCut">His own line breaks before somebody comes. Else others go as the match begins.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void Who_has_waited_in_vain_does_not_wait_anew(bool isCut)
    {
        var ann = Arrive("ANN");
        if (isCut)
        {
            Open(ann, Table);
            Wait(.2);
            ann.Agree(true);
            Wait(12);
            ann.Cut();
        }
        else
        {
            RoomClient[] others = [Arrive("BOB"), Arrive("CAT")];
            Begin([ann, .. others]);
            foreach (var other in others)
            {
                other.SendEvent(Farewell, $"{other.Room!.OwnNumber}", EventReceivers.All);
                Wait(1);
            }
            ann.LeaveRoom(keepSeat: false);
        }
        Wait(60);
        ann = Arrive("ANN");
        Open(ann, Elsewhere);
        Wait(.2);
        ann.Agree(true);
        Wait(2);
        Assert.InRange(Rooms.Inside.FindWaiting().Single().Waited, 12, 15);
    }

    /// <summary>Whatever he has done before: it isn't his fault.</summary>
    /// <param name="pays">She has left a match early, and not a count.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void Whose_line_breaks_once_lets_nobody_down(bool pays)
    {
        var (ann, eve) = (Arrive("ANN"), Arrive("EVE"));
        Begin([ann, eve], pays ? 15 : 5);
        eve.LeaveRoom(keepSeat: false);
        ann.LeaveRoom(keepSeat: false);
        Wait(70);
        // They meet again, and her line breaks as it's counted.
        Begin([ann, eve], 6);
        eve.Cut();
        Wait(5.5);
        RoomRefusal? refusal = null;
        eve = Arrive("EVE", client => client.RoomRefused += (_, reason, _) => refusal = reason);
        eve.JoinRoom(ann.Room!.Name);
        Wait(.3);
        Assert.Null(refusal);
    }

    /// <summary>
    /// Two leave a match at once. One says nothing there until whoever is left has had enough. By then all three sit with who waits elsewhere, and
    /// there's no seat for the other one.
    /// </summary>
    /// <param name="patience">Seconds until he has.</param>
    [Theory, InlineData(15), InlineData(45)]
    public void Three_do_not_keep_two_people_apart_for_ever(double patience)
    {
        var (waiting, busy) = (Arrive("ANN"), Arrive("BOB"));
        RoomClient[] others = [Arrive("EVE"), Arrive("EYE"), Arrive("EWE")];
        Sit(waiting);
        for (int matches = 0; matches < 8; matches++)
        {
            string table = waiting.Room!.Name;
            foreach (var other in others)
            {
                other.JoinRoom(table);
                Wait(.2);
                other.Agree(true);
            }
            Wait(.3);
            // There's a seat for who comes now.
            if (waiting.Room.Members.Count() < 4)
                return;
            Wait(4.5);
            Sit(busy);
            Array.ForEach(others[..2], Go);
            Wait(patience);
            Go(waiting);
            Array.ForEach(others, Go);
            Wait(.3);
            (waiting, busy) = (busy, waiting);
        }
        Assert.Fail("They never meet.");
    }

    /// <summary>She says nothing, until he has had enough. Where two play there's no seat for the other one, once she sits there.</summary>
    [Fact]
    public void One_who_says_nothing_does_not_keep_two_people_from_a_duel_for_ever()
    {
        Mode = "1.30.0.8.100000";
        var (waiting, busy, eve) = (Arrive("ANN"), Arrive("BOB"), Arrive("EVE"));
        Sit(waiting);
        for (int matches = 0; matches < 8; matches++)
        {
            eve.JoinRoom(waiting.Room!.Name);
            Wait(.2);
            eve.Agree(true);
            Wait(12);
            if (Begun.Count == matches)
            {
                Sit(busy);
                Wait(15);
                Assert.Equal(["ANN", "BOB"], Begun[^1].Players.Order());
                return;
            }
            waiting.SendEvent(8, "", EventReceivers.All);
            Sit(busy);
            Wait(50);
            waiting.LeaveRoom(keepSeat: false);
            eve.LeaveRoom(keepSeat: false);
            Wait(.3);
            (waiting, busy) = (busy, waiting);
        }
        Assert.Fail("They never meet.");
    }

    /// <summary>The numbers of those who say farewell from now on, as one of them hears it.</summary>
    static List<int> HearFarewells(RoomClient client)
    {
        List<int> gone = [];
        client.EventReceived += said =>
        {
            if (said.Code == Farewell)
                gone.Add(said.Sender);
        };
        return gone;
    }

    /// <summary>He leaves his match, if he's in one, and says so.</summary>
    static void Go(RoomClient client)
    {
        if (client.Room is not { } room)
            return;
        client.SendEvent(Farewell, $"{room.OwnNumber}", EventReceivers.All);
        client.LeaveRoom(keepSeat: false);
    }

    /// <summary>He waits at a new table.</summary>
    void Sit(RoomClient host)
    {
        Open(host, $"{++_tables}4345678-0000-{_tables}434-5678-00");
        Wait(.3);
        host.Agree(true);
    }

    /// <summary>They sit down at a new table, and begin a match.</summary>
    void Begin(params RoomClient[] players) => Begin(players, 15);

    /// <param name="seconds">For which they sit there.</param>
    void Begin(RoomClient[] players, double seconds)
    {
        Sit(players[0]);
        foreach (var player in players.Skip(1))
        {
            player.JoinRoom(players[0].Room!.Name);
            Wait(.3);
            player.Agree(true);
        }
        Wait(seconds);
    }

    /// <summary>Whether somebody who has just begun to wait lets him in.</summary>
    bool IsWelcome(RoomClient guest, RoomClient host)
    {
        host.LeaveRoom(keepSeat: false);
        Wait(.3);
        Sit(host);
        guest.JoinRoom(host.Room!.Name);
        Wait(.3);
        return guest.Room != null;
    }
}
