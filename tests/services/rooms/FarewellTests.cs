namespace Mercavia.Services.Tests;

/// <summary>Who leaves a match for good is heard by the others, or they would wait for him at each of his turns.</summary>
public sealed class FarewellTests : TableTest
{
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

    /// <summary>Else the service would play it again every ten minutes, for ever, and each takes its time.</summary>
    [Fact]
    public void A_match_that_all_have_left_is_forgotten()
    {
        var (ann, eve) = (Arrive("ANN"), Arrive("EVE"));
        Begin(ann, eve);
        foreach (var client in new[] { ann, eve })
            client.SendEvent(Farewell, $"{client.Room!.OwnNumber}", EventReceivers.All);
        Wait(20);
        int counted = Counted;
        for (int hour = 0; hour < 3; hour++, Wait(.1))
            Time.Now += 3_600_000;
        Assert.Equal((null, counted), (Rooms.FindMatch("ANN"), Counted));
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

    [Fact]
    public void Who_says_farewell_to_a_match_no_longer_listens()
    {
        var (bob, cat) = (Arrive("BOB"), Arrive("CAT"));
        Begin(Arrive("ANN"), bob, cat);
        bob.SendEvent(Farewell, $"{bob.Room!.OwnNumber}", EventReceivers.All);
        Wait(4);
        Assert.Equal((false, true), (bob.Room != null, cat.Room != null));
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

    void Begin(params RoomClient[] players)
    {
        Array.ForEach(players, Play);
        Wait(12);
        Assert.Contains(Begun, match => match.Players.Order().SequenceEqual(players.Select(player => player.UserId).Order()));
    }
}
