/*
 * Brings pairs of friends together against other pairs and checks who ends up where, using the
 * clients and helpers that TableTest supplies. A test seats its pairs, lets time pass with Wait,
 * and then compares Describe's text, the clients' Room and the list Begun. Describe gives the
 * names in ordinal order, and the number behind each shows whether two pairs share one table or
 * sit apart. Kind and Mode come from the constructor, and a test that needs another Mode sets it
 * before it connects the players concerned.
 */
namespace Mercavia.Services.Tests;

/// <summary>Two friends who play against two others: the service brings them together.</summary>
public sealed class PairTests : TableTest
{
    const string Third = "32345678-0000-3234-5678-00";

    /// <summary>
    /// xUnit makes a new instance for each test and each row, so a test may change Mode without
    /// touching the next one.
    /// </summary>
    public PairTests() => (Kind, Mode) = ("1.1.0.0", "0.60.1.0.300");

    [Fact]
    public void Two_pairs_that_play_for_the_same_meet_and_play()
    {
        var (ann, bob) = Meet("ANN", "BOB", Table);
        List<object?> heard = [];
        // Bob listens before the second pair exists, since cards sent while they sit down would be
        // missed afterwards. The same card may reach him repeatedly, which is why Distinct is
        // applied below.
        bob.EventReceived += e => heard.AddRange(e.Code == Card ? [e.Content] : []);
        var (cat, dan) = Meet("CAT", "DAN");
        Wait(.5);
        // One numbering runs through both pairs, 0 and 1 for the first and 2 and 3 for the second,
        // although Room.Name still differs between them.
        Assert.All([ann, bob, cat, dan], client => Assert.Equal("ANN0 BOB1 CAT2 DAN3", Describe(client)));
        // Each pair is at home.
        Assert.Equal([Table, Table, Elsewhere, Elsewhere], new[] { ann, bob, cat, dan }.Select(client => client.Room!.Name));
        Assert.Equal(["CAT", "DAN"], heard.Distinct());
        Wait(12);
        Assert.Equal(["ANN", "BOB", "CAT", "DAN"], Assert.Single(Begun).Players);
        Assert.All([ann, bob, cat, dan], client => Assert.Equal("ANN0 BOB1 CAT2 DAN3", Describe(client)));
        // Whoever goes finds back.
        dan.LeaveRoom(keepSeat: true);
        Wait(.2);
        // Dan's seat is kept, so the search gives him exactly the room of the match that has
        // begun, under the name he needs for RejoinRoom.
        Assert.Equal([Begun[0].Room], Find(dan, "C0 = 3").Select(room => room.Name));
        dan.RejoinRoom(Begun[0].Room);
        Wait(.2);
        // A kept seat can count as a member while nobody is at it, so inactive ones are left out;
        // four means that Dan himself is back.
        Assert.Equal(4, dan.Room?.Members.Count(member => !member.IsInactive));
    }

    [Fact]
    public void Residents_are_partners_and_rivals_and_yield_to_people()
    {
        var cat = Arrive("CAT");
        Open(cat, Elsewhere);
        Wait(.3);
        var ada = InviteResident(Elsewhere);
        cat.Agree(true);
        Wait(.2);
        // Cat and Ada fill two of four places, so the waiting table reports 2 as missing. The two
        // rivals invited next fill exactly these.
        Assert.Equal((Elsewhere, 2), (ada.Room!.Name, Rooms.Inside.FindWaiting().Single().Missing));
        RoomClient[] rivals = [InviteResident(Elsewhere, "Ben"), InviteResident(Elsewhere, "Cid")];
        Assert.Equal("Ada1 Ben2 CAT0 Cid3", Describe(cat));
        Meet("ANN", "BOB", Table);
        // People push out the two rival residents and take over their numbers 2 and 3, while Ada
        // stays at 1 as Cat's partner. Ben then sees nobody but himself, as Ben0.
        Assert.Equal(("ANN2 Ada1 BOB3 CAT0", "Ben0"), (Describe(cat), Describe(rivals[0])));
        // His friend comes, and plays with him.
        var eve = Arrive("EVE");
        eve.JoinRoom(Elsewhere);
        Wait(.3);
        // Eve takes number 1 from Ada, who has no room any more. Until Eve agrees she sees just
        // her own pair; afterwards the match with Ann and Bob comes about.
        Assert.Equal(("CAT0 EVE1", null), (Describe(eve), ada.Room));
        eve.Agree(true);
        Wait(12);
        Assert.Equal(["CAT", "EVE", "ANN", "BOB"], Assert.Single(Begun).Players);
    }

    /// <param name="platform">Of the second pair's friend, if he plays only with that.</param>
    /// <param name="avoided">Whom he doesn't want to meet.</param>
    [Theory]
    [InlineData("0.60.1.0.5000", "", "")]
    [InlineData("0.60.1.0.300", "Mac", "")]
    [InlineData("0.60.1.0.300", "", "BOB")]
    public void Pairs_that_dont_suit_each_other_stay_at_home(string mode, string platform, string avoided)
    {
        var (ann, bob) = Meet("ANN", "BOB", Table);
        Introduce(ann, "Linux", isApart: false, "");
        Introduce(bob, "Linux", isApart: false, "");
        // Set after the first pair has met under the constructor's Mode, so the row's value
        // reaches only Cat and Dan.
        Mode = mode;
        var cat = Connect("CAT");
        Open(cat, Elsewhere);
        Wait(.2);
        var dan = Connect("DAN");
        dan.JoinRoom(Elsewhere);
        Wait(.2);
        // isApart follows from the row: Mac has a length of 3 and gives true, an empty platform
        // gives false.
        Introduce(dan, platform, isApart: platform.Length > 0, avoided);
        // These two are seated by hand instead of through Meet, because Dan has to introduce
        // himself before either of them agrees. Otherwise the pairs could be put together before
        // his terms are known.
        foreach (var client in new[] { cat, dan })
        {
            client.SendEvent(Card, client.UserId, EventReceivers.All);
            client.Agree(true);
        }
        Wait(30);
        // Thirty seconds are more than the 12 after which suited pairs play, so numbers that start
        // at 0 in both rooms mean that the pairs weren't put together.
        Assert.Equal(("ANN0 BOB1", "CAT0 DAN1"), (Describe(ann), Describe(dan)));
        // Others do.
        Mode = "0.60.1.0.300";
        // A third pair under the usual mode shows that a waiting pair can be matched at all;
        // without it the test would also pass if nobody ever met.
        Meet("EVE", "EYE", Third);
        Wait(15);
        Assert.Single(Begun);
    }

    /// <summary>
    /// Ways to break off during the countdown. After Leaves and HangsUp the seat is gone and the
    /// friend sits alone; after the other three the breaker still counts as a member of the home
    /// table.
    /// </summary>
    public enum End
    {
        Cancels,
        Leaves,
        HangsUp,
        IsCutOff,
        IsPoor,
    }

    /// <param name="who">Of the four.</param>
    [
        Theory,
        InlineData(0, End.Cancels),
        InlineData(3, End.Cancels),
        InlineData(0, End.Leaves),
        InlineData(1, End.Leaves),
        InlineData(2, End.Leaves),
        InlineData(3, End.HangsUp),
        InlineData(0, End.IsCutOff),
        InlineData(2, End.IsCutOff),
        InlineData(3, End.IsPoor)
    ]
    public void When_somebody_breaks_it_off_each_pair_is_at_home_again_and_the_others_play(int who, End end)
    {
        var (ann, bob) = Meet("ANN", "BOB", Table);
        var (cat, dan) = Meet("CAT", "DAN");
        RoomClient[] players = [ann, bob, cat, dan];
        Wait(1);
        // The break has to fall within the countdown, so the test makes sure that it is running
        // before anybody acts.
        Assert.NotNull(dan.Room?.Countdown);
        var breaker = players[who];
        if (end == End.Cancels)
            breaker.Agree(false);
        else if (end == End.Leaves)
            breaker.LeaveRoom(keepSeat: false);
        else if (end == End.HangsUp)
            breaker.Disconnect();
        else if (end == End.IsCutOff)
            breaker.Cut();
        else
            Poor = [breaker.UserId];
        // A cut line or a name in Poor shows later than a word or a departure, so these two get 10
        // seconds instead of half a one.
        Wait(end is End.IsCutOff or End.IsPoor ? 10 : .5);
        bool isAtHome = end is not (End.Leaves or End.HangsUp);
        // Chunk(2) yields Ann with Bob and Cat with Dan, and the pair without the breaker is kept.
        // With who = 3 that is Ann and Bob.
        var others = players.Chunk(2).Single(pair => !pair.Contains(breaker));
        // Cat and Dan keep the numbers 2 and 3 even when the first pair has gone, so their
        // expected text doesn't start at 0.
        Assert.All(others, client => Assert.Equal(others[0] == ann ? "ANN0 BOB1" : "CAT2 DAN3", Describe(client)));
        Assert.All(others[0].Room!.Members, member => Assert.True(member.HasAgreed));
        // Flipping the lowest bit gives the partner: 0 and 1 belong together, as do 2 and 3, so 3
        // ^ 1 is 2, which is Cat.
        var friend = players[who ^ 1];
        // For who = 3 and HangsUp this expects Elsewhere with 1 member, for who = 0 and Cancels it
        // expects Table with 2.
        Assert.Equal((who < 2 ? Table : Elsewhere, isAtHome ? 2 : 1), (friend.Room!.Name, friend.Room.Members.Count));
        Meet("EVE", "EYE", Third);
        Wait(15);
        // Order makes the check independent of the seats. The expected list needs no sorting,
        // because ANN, BOB, CAT and DAN come before EVE and EYE.
        Assert.Equal([.. others.Select(client => client.UserId), "EVE", "EYE"], Assert.Single(Begun).Players.Order());
    }

    /// <summary>The store has taken their stakes, and nobody has heard it yet.</summary>
    [Fact]
    public void Whoever_has_paid_plays_whatever_is_said_before_the_match_opens()
    {
        var (ann, bob) = Meet("ANN", "BOB", Table);
        var (cat, eve) = (Arrive("CAT"), Arrive("EVE"));
        Open(cat, Elsewhere);
        Wait(.3);
        InviteResident(Elsewhere);
        cat.Agree(true);
        // The store's answer is held back from here on, so the countdown can run out without the
        // players hearing of a match until AnswerFromStore is called.
        StoreHangs = new();
        Wait(12);
        AnswerFromStore();
        // No Wait lies between the store's answer and what follows, so a removal, a new guest, a
        // changed C2 and a departure all come before the players have learned of their match.
        ann.SendEvent(Removal, $"{bob.Room!.OwnNumber}", EventReceivers.All);
        // She would take the resident's place.
        eve.JoinRoom(Elsewhere);
        cat.SetProperties(new Dictionary<string, object?> { ["C2"] = "0.60.1.0.5000" });
        // Who leaves looks for his match as soon as he's out.
        bool isFound = false;
        // The question is put inside the event, so it proves that the match can be found at the
        // moment he is out, and not just after the Wait.
        cat.RoomLeft += () => isFound = Rooms.FindMatch("CAT") != null;
        cat.LeaveRoom(keepSeat: false);
        Wait(1);
        string match = Assert.Single(Begun).Room;
        Assert.Equal((match, match, null, true), (ann.Room?.Name, bob.Room?.Name, eve.Room, isFound));
        Assert.Empty(Rooms.Inside.FindWaiting());
    }

    [Fact]
    public void Friends_agree_anew_to_whatever_their_host_changes()
    {
        var (ann, bob) = (Enter("ANN"), Enter("BOB"));
        ann.Agree(true);
        bob.Agree(true);
        Wait(.1);
        Write(ann, ("C2", "0.60.1.0.5000"));
        // He hasn't heard of it yet.
        bob.Agree(true);
        Wait(.1);
        // Bob's second yes was sent before he knew of the change, so it must not count for the new
        // terms, and Ann's own is cleared as well.
        Assert.All(ann.Room!.Members, member => Assert.False(member.HasAgreed));
        Meet("CAT", "DAN");
        Wait(20);
        Assert.Equal("ANN0 BOB1", Describe(ann));
    }

    [Fact]
    public void A_friend_with_a_bad_line_comes_back_as_long_as_he_likes()
    {
        var (ann, bob) = Meet("ANN", "BOB", Table);
        // A hundred rounds with 20 seconds offline each, over half an hour together, and the seat
        // must still be his each time.
        for (int i = 0; i < 100; i++)
        {
            bob.Cut();
            Wait(20);
            bob.ReconnectAndRejoin();
            Wait(.5);
            Assert.NotNull(bob.Room);
        }
        bob.LeaveRoom(keepSeat: false);
        Wait(1);
        bob.JoinRoom(Table);
        Wait(.5);
        Assert.Equal("ANN0 BOB1", Describe(ann));
    }

    [Fact]
    public void Whom_a_host_has_sent_away_may_still_play_against_him()
    {
        var (ann, cat) = Meet("ANN", "CAT", Table);
        ann.SendEvent(Removal, $"{cat.Room!.OwnNumber}", EventReceivers.All);
        Wait(.3);
        cat.JoinRoom(Table);
        Wait(.3);
        Assert.Null(cat.Room);
        var bob = Enter("BOB");
        bob.Agree(true);
        Wait(.2);
        ann.Agree(true);
        // Cat now belongs to the other pair. The removal bars Cat from Ann's table but not from a
        // match against her, so four players begin.
        Meet("CAT", "DAN");
        Wait(15);
        Assert.Equal(4, Assert.Single(Begun).Players.Count);
    }

    [Fact]
    public void Only_its_number_leads_to_a_friends_table()
    {
        Meet("ANN", "BOB", Table);
        var eve = Connect("EVE");
        // Eve is no member there. A search by C1 finds nothing though the table has that very
        // kind, nor does one by C7; shortName alone gives the one table.
        Assert.Equal([0, 0, 1], new[] { "C1 = '1.1.0.0'", "C7 = true", "shortName = '123567'" }.Select(filter => Find(eve, filter).Count));
    }

    /// <summary>Three pairs whose lines break, who think better of it, and come back.</summary>
    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(4)]
    public void Friends_stay_together_whatever_happens_and_play_in_the_end(int seed)
    {
        // The seed makes a failing run repeatable, since the chances below are drawn from this one
        // generator.
        var random = new Random(seed);
        string[] tables = [Table, Elsewhere, Third];
        RoomClient[][] pairs =
        [
            .. tables.Select((table, i) => Meet($"A{i}", $"B{i}", table)).Select(pair => new[] { pair.Host, pair.Friend }),
        ];
        var players = pairs.SelectMany(pair => pair).ToList();
        // Holds those who took back their word. Without it the loop below would agree for them
        // again in the same step.
        HashSet<RoomClient> unwilling = [];
        for (int step = 0; step < 1500; step++)
        {
            var one = players[random.Next(players.Count)];
            bool isCalm = step > 1000;
            // Up to step 1000 the chosen player is cut off in 1 of 12 cases, else in 1 of 12 he
            // takes back his word, and he counts as unwilling only if Agree returned true. From
            // step 1001 on players are just made willing again, so the last 499 steps can bring a
            // match about.
            if (!isCalm && random.Next(12) == 0)
                one.Cut();
            else if (!isCalm && random.Next(12) == 0 && one.Agree(false))
                unwilling.Add(one);
            else if (isCalm || random.Next(4) == 0)
                unwilling.Remove(one);
            // A lost line is restored with a chance of 1 in 20 per step, or at once in the calm
            // part. The others agree where their own member hasn't yet and C0 is below 2.
            foreach (var client in players)
                if (client.State == RoomClientState.Disconnected && (isCalm || random.Next(20) == 0))
                    client.ReconnectAndRejoin();
                else if (
                    !unwilling.Contains(client)
                    && client.Room is { } room
                    && room.Find(room.OwnNumber) is { HasAgreed: false }
                    && room.Properties["C0"] is < 2
                )
                    client.Agree(true);
            Wait(.1 + random.Next(3) / 10.0);
            // Pairs already in a match are left out, and so are those with a partner still on the
            // way back. For the rest both friends must name the same room after each step.
            foreach (var pair in pairs.Where(pair => !Begun.Exists(match => match.Players.Contains(pair[0].UserId))))
                if (pair.All(client => client.State == RoomClientState.InRoom))
                    Assert.Equal(pair[0].Room!.Name, pair[1].Room!.Name);
        }
        // The third pair waits for others.
        string left = string.Join(' ', players.Select(client => client.UserId).Except(Assert.Single(Begun).Players));
        Assert.Contains(left, tables.Select((_, i) => $"A{i} B{i}"));
        Assert.Equal(2, players.Single(client => left.StartsWith(client.UserId)).Room?.Members.Count);
    }
}
