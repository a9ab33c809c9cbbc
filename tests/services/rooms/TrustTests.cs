namespace Mercavia.Services.Tests;

/// <summary>Some pay for a match only to leave it as it begins.</summary>
public sealed class TrustTests : TableTest
{
    int _tables;

    /// <param name="farewell">Else he goes without a word.</param>
    [Theory, InlineData(true), InlineData(false)]
    public void Who_pays_only_to_go_as_the_match_begins_comes_to_nobody_who_has_just_sat_down(bool farewell)
    {
        RoomRefusal? refusal = null;
        var eve = Arrive("EVE", client => client.RoomRefused += (_, reason, _) => refusal = reason);
        foreach (string name in new[] { "ANN", "CAT", "BOB" })
        {
            Begin(Arrive(name), eve);
            if (farewell)
                eve.SendEvent(Farewell, $"{eve.Room?.OwnNumber}", EventReceivers.All);
            eve.LeaveRoom(keepSeat: false);
            Wait(.3);
        }
        Assert.Equal((2, RoomRefusal.Unreliable), (Begun.Count, refusal));
        // Nor is anybody led to her who looks for a table, whoever sits there without a word.
        Sit(eve);
        Connect("EYE").JoinRoom(eve.Room!.Name);
        Wait(.3);
        var dan = Connect("DAN");
        dan.JoinRandomRoom("", "C0 < 2 AND C6 NOT LIKE \"%BOB%\"");
        Wait(.3);
        Assert.Null(dan.Room);
    }

    /// <summary>He keeps his seat by that, until the others are tired of it.</summary>
    [Fact]
    public void Whose_line_breaks_again_and_again_has_gone_before_whom_he_lets_wait()
    {
        foreach (string name in new[] { "ANN", "CAT" })
        {
            var (other, eve) = (Arrive(name), Arrive("EVE"));
            Begin(other, eve);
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
            other.LeaveRoom(keepSeat: false);
            Wait(6);
        }
        Assert.False(IsWelcome(Arrive("EVE")));
    }

    /// <summary>Else some wait for just that.</summary>
    [Fact]
    public void Whose_line_breaks_for_a_moment_as_somebody_leaves_lets_nobody_down()
    {
        for (int i = 0; i < 3; i++)
        {
            var (ann, eve) = (Arrive("ANN"), Arrive("EVE"));
            Begin(ann, eve);
            ann.Cut();
            Wait(1);
            eve.LeaveRoom(keepSeat: false);
            Wait(6);
        }
        Assert.Equal((3, true), (Begun.Count, IsWelcome(Arrive("ANN"))));
    }

    /// <summary>Else they would be there for whoever does so all the time.</summary>
    [Fact]
    public void Who_has_let_others_down_is_as_safe_from_who_does_so()
    {
        var (ann, eve, bob) = (Arrive("ANN"), Arrive("EVE"), Arrive("BOB"));
        foreach (var client in new[] { ann, ann, eve, eve })
        {
            Begin(client, bob);
            client.LeaveRoom(keepSeat: false);
            Wait(.3);
            bob.LeaveRoom(keepSeat: false);
            Wait(.3);
        }
        Sit(ann);
        eve.JoinRoom(ann.Room!.Name);
        Wait(.3);
        Assert.Null(eve.Room);
        Wait(30);
        eve.JoinRoom(ann.Room.Name);
        Wait(.3);
        Assert.NotNull(eve.Room);
    }

    /// <summary>Else three could fill each table where somebody waits, and keep two others apart.</summary>
    [Fact]
    public void Who_lets_others_down_makes_room_for_whoever_does_not()
    {
        var ann = Arrive("ANN");
        RoomClient[] others = [Arrive("EVE"), Arrive("EYE"), Arrive("EWE")];
        for (int i = 0; i < 2; i++)
        {
            Begin([ann, .. others]);
            foreach (var client in others.Append(ann))
            {
                client.LeaveRoom(keepSeat: false);
                Wait(.1);
            }
        }
        Sit(ann);
        Wait(31);
        foreach (var client in others.Append(Arrive("BOB")))
        {
            client.JoinRoom(ann.Room!.Name);
            Wait(.3);
        }
        Assert.Equal(["ANN", "BOB", "EVE", "EYE"], ann.Room!.Members.Select(member => member.UserId).Order());
    }

    [Fact]
    public void Who_goes_where_others_have_left_him_lets_nobody_down()
    {
        var ann = Arrive("ANN");
        foreach (string name in new[] { "EVE", "CAT", "BOB" })
        {
            var other = Arrive(name);
            Begin(other, ann);
            other.Cut();
            Wait(10);
            ann.SendEvent(Farewell, $"{ann.Room?.OwnNumber}", EventReceivers.All);
            ann.LeaveRoom(keepSeat: false);
            Wait(.3);
        }
        Assert.Equal(3, Begun.Count);
    }

    /// <summary>Else those who do so all the time would be no worse than he, and come to him for ever.</summary>
    [Fact]
    public void Nobody_lets_his_partner_down_when_their_rivals_have_gone()
    {
        Mode = "0.30.1.2.1000";
        var (ann, cat, eve, eye) = (Arrive("ANN"), Arrive("CAT"), Arrive("EVE"), Arrive("EYE"));
        for (int i = 0; i < 2; i++)
        {
            Begin(ann, cat, eve, eye);
            foreach (var client in new[] { eve, eye, ann, cat })
            {
                client.LeaveRoom(keepSeat: false);
                Wait(client == eye ? 4 : .3);
            }
        }
        Assert.Equal((2, true, false), (Begun.Count, IsWelcome(ann), IsWelcome(eve)));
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

    /// <summary>They only keep him company.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Who_thinks_better_of_it_among_residents_lets_nobody_down(bool saysSo)
    {
        var ann = Arrive("ANN");
        for (int i = 0; i < 3; i++)
        {
            Sit(ann);
            var resident = InviteResident(ann.Room!.Name);
            resident.SendEvent(Card, "Ada", EventReceivers.All);
            resident.Agree(true);
            Wait(4);
            Assert.NotNull(ann.Room.Countdown);
            if (saysSo)
                ann.Agree(false);
            else
                ann.LeaveRoom(keepSeat: false);
            Wait(.3);
            resident.LeaveRoom(keepSeat: false);
            Wait(3);
        }
        Assert.True(IsWelcome(ann));
    }

    /// <summary>He has had enough of him.</summary>
    [Fact]
    public void Who_leaves_somebody_and_then_blocks_him_is_still_welcome()
    {
        var (ann, eve) = (Arrive("ANN"), Arrive("EVE"));
        Begin(ann, eve);
        foreach (var client in new[] { ann, eve })
        {
            client.LeaveRoom(keepSeat: false);
            Wait(.3);
        }
        Sit(ann);
        Introduce(ann, "PC", false, "");
        eve.JoinRoom(ann.Room!.Name);
        Wait(.3);
        Introduce(eve, "PC", false, "");
        eve.Agree(true);
        Wait(4);
        Assert.NotNull(ann.Room.Countdown);
        Write(ann, ("C6", ""));
        Introduce(ann, "PC", false, "EVE");
        Assert.Null(ann.Room);
        Assert.True(IsWelcome(ann));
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

    /// <summary>He waits at a new table.</summary>
    void Sit(RoomClient host)
    {
        Open(host, $"{++_tables}4345678-0000-{_tables}434-5678-00");
        Wait(.3);
        host.Agree(true);
    }

    /// <summary>They sit down at a new table, and begin a match.</summary>
    void Begin(params RoomClient[] players)
    {
        Sit(players[0]);
        foreach (var player in players.Skip(1))
        {
            player.JoinRoom(players[0].Room!.Name);
            Wait(.3);
            player.Agree(true);
        }
        Wait(15);
    }

    /// <summary>Whether somebody who has just begun to wait lets him in.</summary>
    bool IsWelcome(RoomClient guest)
    {
        var host = Arrive($"HOST{_tables}");
        Sit(host);
        guest.JoinRoom(host.Room!.Name);
        Wait(.3);
        return guest.Room != null;
    }
}
