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
        Open(eve, Elsewhere);
        Wait(.3);
        eve.Agree(true);
        Connect("EYE").JoinRoom(Elsewhere);
        Wait(.3);
        var dan = Connect("DAN");
        dan.JoinRandomRoom("", $"C0 < 2 AND C6 NOT LIKE \"%BOB%\"");
        Wait(.3);
        Assert.Equal((Elsewhere, null), (eve.Room?.Name, dan.Room));
    }

    /// <summary>Else they would be there for whoever does so all the time.</summary>
    [Theory, InlineData(2, true), InlineData(3, false)]
    public void Who_has_let_others_down_plays_at_once_with_who_did_so_no_more_often(int times, bool isWelcome)
    {
        var (ann, eve, bob) = (Arrive("ANN"), Arrive("EVE"), Arrive("BOB"));
        foreach (var client in Enumerable.Repeat(ann, 2).Concat(Enumerable.Repeat(eve, times)))
        {
            Begin(client, bob);
            client.LeaveRoom(keepSeat: false);
            Wait(.3);
            bob.LeaveRoom(keepSeat: false);
            Wait(.3);
        }
        Open(ann, Elsewhere);
        Wait(.3);
        ann.Agree(true);
        eve.JoinRoom(Elsewhere);
        Wait(.3);
        Assert.Equal(isWelcome, eve.Room != null);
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

    /// <summary>They sit down at a new table, and begin a match.</summary>
    void Begin(params RoomClient[] players)
    {
        Open(players[0], $"{++_tables}4345678-0000-{_tables}434-5678-00");
        foreach (var player in players)
        {
            if (player != players[0])
                player.JoinRoom(players[0].Room!.Name);
            Wait(.3);
            player.Agree(true);
        }
        Wait(15);
    }
}
