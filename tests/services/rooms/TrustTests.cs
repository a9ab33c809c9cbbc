namespace Mercavia.Services.Tests;

/// <summary>Some pay for a match only to leave it as it begins.</summary>
public sealed class TrustTests : TableTest
{
    int _tables;

    /// <summary>Else one could keep him from playing for ever, or bring him into bad repute with others.</summary>
    /// <param name="pays">She goes as the match begins. Else while it's counted down to.</param>
    /// <param name="farewell">She says that she goes.</param>
    [Theory, InlineData(false, false, 15), InlineData(true, true, 60), InlineData(true, false, 60)]
    public void Who_has_let_somebody_down_meets_everybody_else_and_after_a_while_him_too(bool pays, bool farewell, double pause)
    {
        RoomRefusal? refusal = null;
        var (ann, bob) = (Arrive("ANN"), Arrive("BOB"));
        var eve = Arrive("EVE", client => client.RoomRefused += (_, reason, _) => refusal = reason);
        Begin([ann, eve], pays ? 15 : 5);
        if (farewell)
            eve.SendEvent(Farewell, $"{eve.Room?.OwnNumber}", EventReceivers.All);
        eve.LeaveRoom(keepSeat: false);
        Wait(.3);
        if (pays)
        {
            ann.LeaveRoom(keepSeat: false);
            Wait(.3);
            Sit(ann);
        }
        eve.JoinRoom(ann.Room!.Name);
        Wait(.3);
        Assert.Equal((null, RoomRefusal.Unreliable), (eve.Room, refusal));
        // Nor is Ann led to her, but others are.
        Sit(eve);
        ann.LeaveRoom(keepSeat: false);
        Wait(.3);
        ann.JoinRandomRoom("", "C0 < 2");
        Wait(.3);
        Assert.Null(ann.Room);
        bob.JoinRandomRoom("", "C0 < 2");
        Wait(.3);
        Assert.Equal(eve.Room!.Name, bob.Room?.Name);
        eve.LeaveRoom(keepSeat: false);
        Sit(ann);
        Wait(pause - 3);
        eve.JoinRoom(ann.Room!.Name);
        Wait(.3);
        Assert.Null(eve.Room);
        Wait(3);
        eve.JoinRoom(ann.Room!.Name);
        Wait(.3);
        Assert.NotNull(eve.Room);
    }

    /// <summary>Else one could play with two people by turns, so that each of them has a match without a rival whenever the other one looks for company.</summary>
    [Fact]
    public void Who_lets_people_down_by_turns_is_avoided_for_longer()
    {
        var (ann, bob, eve) = (Arrive("ANN"), Arrive("BOB"), Arrive("EVE"));
        foreach (var other in new[] { ann, bob })
        {
            Begin(other, eve);
            eve.LeaveRoom(keepSeat: false);
            Wait(6);
            other.LeaveRoom(keepSeat: false);
            Wait(.3);
        }
        Wait(120);
        Assert.False(IsWelcome(eve, bob));
        Wait(20);
        Assert.True(IsWelcome(eve, bob));
    }

    /// <summary>Some sit in a match and say nothing, until whoever plays with them has had enough. They'd win his stake again and again.</summary>
    [Fact]
    public void Who_has_left_a_silent_rival_is_followed_by_him_to_no_table_and_kept_from_nobody_else()
    {
        var (ann, bob, eve) = (Arrive("ANN"), Arrive("BOB"), Arrive("EVE"));
        Begin(ann, eve);
        ann.LeaveRoom(keepSeat: false);
        eve.LeaveRoom(keepSeat: false);
        Wait(.3);
        Assert.False(IsWelcome(eve, ann));
        Begin([bob, eve], 2);
        ann.LeaveRoom(keepSeat: false);
        Wait(.3);
        ann.JoinRoom(bob.Room!.Name);
        Wait(.3);
        Assert.Equal(3, bob.Room.Members.Count());
    }

    /// <summary>Else silent rivals could keep them apart for minutes, again and again.</summary>
    /// <param name="matches">So often, as soon as they'd meet those again.</param>
    [Theory, InlineData(1, 1), InlineData(1, 2), InlineData(2, 1), InlineData(2, 2)]
    public void Two_who_leave_the_same_match_meet_again_at_once(int matches, int rivals)
    {
        var (ann, bob) = (Arrive("ANN"), Arrive("BOB"));
        RoomClient[] silent = [.. new[] { "EVE", "EYE" }.Take(rivals).Select(name => Arrive(name))];
        for (int i = 0; i < matches; i++)
        {
            Wait(i * 60);
            Begin([ann, bob, .. silent]);
            Assert.Equal(2 + rivals, Begun[^1].Players.Count);
            ann.LeaveRoom(keepSeat: false);
            Wait(4);
            bob.LeaveRoom(keepSeat: false);
            foreach (var rival in silent)
                rival.LeaveRoom(keepSeat: false);
            Wait(.3);
        }
        Assert.Equal((true, false), (IsWelcome(bob, ann), IsWelcome(silent[0], ann)));
    }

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

    /// <summary>He keeps his seat by that, until the others are tired of it.</summary>
    [Fact]
    public void Whose_line_breaks_again_and_again_has_gone_before_whom_he_lets_wait()
    {
        var (ann, eve) = (Arrive("ANN"), Arrive("EVE"));
        Begin(ann, eve);
        string room = eve.Room!.Name;
        for (int i = 0; i < 4; i++)
        {
            eve.Cut();
            Wait(4);
            eve = Arrive("EVE");
            eve.RejoinRoom(room);
            Wait(.3);
            Assert.NotNull(eve.Room);
        }
        eve.Cut();
        Wait(1);
        ann.LeaveRoom(keepSeat: false);
        Wait(6);
        Assert.False(IsWelcome(Arrive("EVE"), ann));
    }

    /// <summary>Else those who do so all the time would be no worse than he, and come to him for ever.</summary>
    [Fact]
    public void Nobody_lets_his_partner_down_when_their_rivals_have_gone()
    {
        Mode = "0.30.1.2.1000";
        var (ann, cat, eve, eye) = (Arrive("ANN"), Arrive("CAT"), Arrive("EVE"), Arrive("EYE"));
        Begin(ann, cat, eve, eye);
        foreach (var client in new[] { eve, eye, ann, cat })
        {
            client.LeaveRoom(keepSeat: false);
            Wait(client == eye ? 4 : .3);
        }
        Assert.Equal((false, true), (IsWelcome(eve, cat), IsWelcome(ann, cat)));
    }

    /// <summary>Silent ones would forgive whoever has had enough of them, as if they had left with him, and come to his next table.</summary>
    [Fact]
    public void Who_comes_back_to_a_match_for_a_moment_is_no_company_there()
    {
        var (ann, eve, eye, ewe) = (Arrive("ANN"), Arrive("EVE"), Arrive("EYE"), Arrive("EWE"));
        Begin(ann, eve, eye, ewe);
        string room = ann.Room!.Name;
        eve.LeaveRoom(keepSeat: false);
        Wait(10);
        eve.JoinRoom(room);
        Wait(.3);
        Assert.NotNull(eve.Room);
        Go(ann);
        Wait(.3);
        Go(eye);
        Wait(.3);
        Assert.False(IsWelcome(eye, ann));
    }

    /// <summary>Else he'd come back to him at once, and in his company the others, too, again and again.</summary>
    /// <param name="seconds">For which he stays longer than they. That may happen to anybody once.</param>
    [Theory, InlineData(0, 1), InlineData(4, 2)]
    public void Who_vanishes_last_each_time_lets_down_who_is_left(double seconds, int matches)
    {
        var ann = Arrive("ANN");
        for (int i = 0; i < matches; i++)
        {
            Wait(i * 140);
            RoomClient[] others = [Arrive("EVE"), Arrive("EYE"), Arrive("EWE")];
            Begin([ann, .. others]);
            others[0].Cut();
            others[1].Cut();
            Wait(seconds);
            others[2].Cut();
            Wait(12);
            Go(ann);
            Wait(.3);
        }
        Assert.False(IsWelcome(Arrive("EWE"), ann));
    }

    /// <summary>Else some could keep him in one empty match after another: while he waits there, he meets nobody else.</summary>
    /// <param name="wins">He claims his victory. Else he leaves.</param>
    [Theory, InlineData(true), InlineData(false)]
    public void Who_is_alone_in_a_match_meets_others_before_whoever_has_let_him_down(bool wins)
    {
        var (ann, eve, eye) = (Arrive("ANN"), Arrive("EVE"), Arrive("EYE"));
        foreach (var pest in new[] { eve, eye })
        {
            Begin(ann, pest);
            pest.Cut();
            Wait(100);
            if (wins)
                Rooms.EndMatch(Begun[^1].Id);
            ann.LeaveRoom(keepSeat: false);
            Wait(.3);
        }
        Assert.Equal((false, false), (IsWelcome(Arrive("EVE"), ann), IsWelcome(Arrive("EYE"), ann)));
        Wait(60);
        Assert.True(IsWelcome(Arrive("EYE"), ann));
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

    /// <summary>He has another seat then.</summary>
    [Fact]
    public void Who_has_come_back_to_a_match_is_there_when_others_leave_it()
    {
        var (ann, bob, eve) = (Arrive("ANN"), Arrive("BOB"), Arrive("EVE"));
        Begin(ann, bob, eve);
        eve.Cut();
        Wait(8);
        eve = Arrive("EVE");
        eve.JoinRoom(ann.Room!.Name);
        Wait(20);
        Go(ann);
        Wait(2);
        Go(bob);
        Wait(.3);
        Go(eve);
        Wait(.3);
        Assert.Equal((true, false), (IsWelcome(bob, ann), IsWelcome(eve, ann)));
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

    /// <summary>Else of several who do so only the last one would be known.</summary>
    [Fact]
    public void Nobody_takes_his_accomplice_out_of_a_match_before_it_is_noted_that_he_has_gone()
    {
        var (ann, eve, eye) = (Arrive("ANN"), Arrive("EVE"), Arrive("EYE"));
        Begin(eve, eye, ann);
        eye.Cut();
        Wait(.3);
        eve.RemoveMember(2);
        Wait(25);
        eye = Arrive("EYE");
        Assert.False(IsWelcome(eye, ann));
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

    /// <summary>The other one has won at once, and goes: he'd let nobody down, and could do so again and again.</summary>
    [Fact]
    public void Who_gives_up_his_match_while_he_is_cut_off_from_it_lets_the_others_down()
    {
        var (ann, eve) = (Arrive("ANN"), Arrive("EVE"));
        Begin(ann, eve);
        eve.Cut();
        eve = Arrive("EVE");
        eve.GiveUpSeats(alsoMatch: true);
        Wait(2);
        Assert.False(IsWelcome(eve, ann));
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
    [Theory, InlineData(15), InlineData(45), InlineData(60)]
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

    /// <summary>Where two play there's no seat for the other one, once he sits there.</summary>
    [Fact]
    public void One_does_not_keep_two_people_from_a_duel_for_ever()
    {
        Mode = "1.30.0.8.100000";
        var (waiting, busy, eve) = (Arrive("ANN"), Arrive("BOB"), Arrive("EVE"));
        Sit(waiting);
        for (int matches = 0; matches < 8; matches++)
        {
            eve.JoinRoom(waiting.Room!.Name);
            Wait(.2);
            if (eve.Room == null)
                return;
            eve.Agree(true);
            Wait(12);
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
