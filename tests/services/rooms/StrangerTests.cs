/*
 * Follows players from waiting alone to a common match: each stays in a room of their own, sees
 * there who is to play with them, is counted down, pays a stake and is then moved to one shared
 * room. Play brings in somebody willing, Describe gives the names and numbers that a client sees,
 * and Begun holds the matches that have started. StoreHangs and AnswerFromStore keep the payment
 * open, so that a test can step in between. The seconds matter: a count takes about ten for two
 * players and three for four, so the waits decide into which stage a step falls.
 */
namespace Mercavia.Services.Tests;

/// <summary>Strangers wait at home, until the service has seated them, counted down, and taken their stakes.</summary>
public sealed class StrangerTests : TableTest
{
    /// <summary>
    /// The values are in order of time, and tests compare them with &lt;= and &gt;=, so a new one
    /// has to stand where it happens.
    /// </summary>
    public enum Stage
    {
        Waiting,
        Counting,
        Staking,

        /// <summary>The stakes are taken, and nobody has heard it.</summary>
        Called,
    }

    public enum Way
    {
        Cancels,
        Leaves,
        HangsUp,
        IsCutOff,
    }

    public static MatrixTheoryData<Stage, Way> Ends => new(Enum.GetValues<Stage>(), Enum.GetValues<Way>());

    [Fact]
    public void Everybody_waits_at_home_and_is_called_to_the_match()
    {
        var (ann, bob) = (Play("ANN"), Play("BOB"));
        List<object?> heard = [];
        bob.EventReceived += e => heard.AddRange(e.Code == Card ? [e.Content] : []);
        string home = bob.Room!.Name;
        // Both see the same people under the same numbers while still in different rooms. After
        // the count their rooms have one name.
        Assert.Equal(("ANN0 BOB1", "ANN0 BOB1", true), (Describe(ann), Describe(bob), ann.Room!.Name != home));
        Assert.InRange(bob.Room.Countdown!.Value.Seconds, 9, 10);
        // Who only reads what is played isn't there for them, nor does he play.
        var eve = Arrive("EVE");
        eve.JoinRoom(home);
        Wait(12);
        Assert.Equal(("ANN0 BOB1", "ANN0 BOB1"), (Describe(ann), Describe(bob)));
        Assert.Equal((ann.Room!.Name, 3, 3), (bob.Room!.Name, ann.Room.Properties["C0"], bob.Room.Properties["C0"]));
        // Checked first, since two missing values would be equal in the next line, too.
        Assert.NotNull(bob.Room.Chance);
        Assert.Equal(ann.Room.Chance, bob.Room.Chance);
        Assert.Equal(["ANN", "BOB"], heard.Distinct().Order());
        var match = Assert.Single(Begun);
        Assert.Equal((300, ann.Room.Name, "EVE0"), (match.Stake, match.Room, Describe(eve)));
        Assert.Equal(["ANN", "BOB"], match.Players);
        // Whoever judges it finds them all in its log.
        using var judge = Rooms.FindMatch("ANN")!.Value.Log.Open();
        // Reads on in the log until the chance has appeared, as the comparison below needs the
        // state after that.
        while (judge.Room is { Chance: null })
            judge.Pump();
        Assert.Equal((Describe(ann), ann.Room.Chance), (Describe(judge), judge.Room?.Chance));
    }

    [Theory, MemberData(nameof(Ends))]
    public void Who_goes_has_paid_only_if_all_had_and_the_others_play(Stage stage, Way way)
    {
        var eve = Play("EVE");
        string home = eve.Room!.Name;
        void Go()
        {
            if (way == Way.Cancels)
                eve.Agree(false);
            else if (way == Way.Leaves)
                eve.LeaveRoom(keepSeat: false);
            else if (way == Way.HangsUp)
                eve.Disconnect();
            else
                eve.Cut();
        }
        if (stage == Stage.Waiting)
            Go();
        var (ann, bob) = (Play("ANN"), Play("BOB"));
        Wait(5);
        if (stage == Stage.Counting)
            Go();
        // Has to come before the count ends at about ten seconds. Five have gone by and seven
        // follow, so the stakes are then asked for and stay unanswered.
        StoreHangs = new();
        Wait(7);
        if (stage == Stage.Staking)
            Go();
        Wait(4);
        AnswerFromStore();
        // No Wait lies between the answer and this, so the stakes are taken but no client has been
        // told.
        if (stage == Stage.Called)
            Go();
        Wait(6);
        bool hasPaid = stage == Stage.Called;
        Assert.Equal(hasPaid ? ["ANN", "BOB", "EVE"] : ["ANN", "BOB"], Assert.Single(Begun).Players.Order());
        Assert.Equal((Begun[0].Room, Begun[0].Room), (ann.Room?.Name, bob.Room?.Name));
        if (way == Way.IsCutOff && stage <= Stage.Counting)
        {
            // He waits on for others.
            eve.ReconnectAndRejoin();
            Wait(.3);
            Assert.Equal((home, true), (eve.Room?.Name, eve.Room?.Members.Single().HasAgreed));
        }
        // The rest is about coming back to a match. EVE has none if she hasn't paid, and by
        // cancelling she hasn't left her room.
        if (!hasPaid || way == Way.Cancels)
            return;
        // He finds his match by the only table that he knows.
        eve = Connect("EVE");
        eve.JoinRoom(home);
        Wait(.3);
        Assert.Equal(Begun[0].Room, eve.Room?.Name);
    }

    /// <param name="counted">Seconds after which somebody goes.</param>
    /// <param name="left">To the match, once somebody else has come.</param>
    [Theory, InlineData(4, 5), InlineData(9, 3)]
    public void A_count_goes_on_for_who_has_stayed(double counted, double left)
    {
        var (ann, bob) = (Play("ANN"), Play("BOB"));
        Wait(counted);
        bob.LeaveRoom(keepSeat: false);
        Wait(.5);
        Assert.Equal((null, "ANN0"), (ann.Room!.Countdown, Describe(ann)));
        Play("CAT");
        // After 4 seconds and the half, 5.5 of the ten are left, so time counted before isn't lost
        // while one player is alone. After 9 only half a second would be left, yet about three are
        // expected: a newcomer gets at least that long.
        Assert.InRange(ann.Room.Countdown!.Value.Seconds, left - .5, left + .5);
    }

    [Fact]
    public void Who_comes_late_sees_with_whom_he_will_play()
    {
        var (ann, _) = (Play("ANN"), Play("BOB"));
        Wait(9);
        Assert.Equal("ANN0 BOB1 CAT2", Describe(Play("CAT")));
        Assert.InRange(ann.Room!.Countdown!.Value.Seconds, 2.5, 3);
    }

    /// <summary>He has waited in line.</summary>
    /// <param name="way">How the other one goes; null when he can't pay.</param>
    [Theory, InlineData(null), InlineData(Way.Leaves), InlineData(Way.IsCutOff)]
    public void Who_takes_somebodys_place_sees_with_whom_he_will_play(Way? way)
    {
        (Kind, Seats) = ("0.0.0.1", 2);
        // With two seats ANN and BOB sit together, and CAT is left over without a count until a
        // seat is free.
        var (ann, bob, cat) = (Play("ANN"), Play("BOB"), Play("CAT"));
        Wait(7);
        if (way == null)
            Poor = ["BOB"];
        else if (way == Way.Leaves)
            bob.LeaveRoom(keepSeat: false);
        else
            bob.Cut();
        Assert.Null(cat.Room!.Countdown);
        // Leaving takes effect at once. Who can't pay is found out only when the count ends, three
        // seconds from here, and a cut line is given the same time.
        Wait(way == Way.Leaves ? .2 : 4);
        Assert.Equal(("ANN0 CAT1", true), (Describe(ann), cat.Room.Countdown is { Seconds: > 2.5 }));
        Wait(5);
        Assert.Equal(["ANN", "CAT"], Assert.Single(Begun).Players);
    }

    /// <summary>They would wait for two billion others, and need all residents.</summary>
    [Theory, InlineData("0.60.0.0.-5"), InlineData("0.60.0.0.0"), InlineData("?")]
    public void Nobody_waits_for_what_is_no_match(string mode)
    {
        Mode = mode;
        var eve = Play("EVE");
        Assert.Equal((1, false), (eve.Room!.Members.Count, eve.Room.Members.Single().HasAgreed));
        Assert.Empty(Rooms.Inside.FindWaiting());
    }

    [Fact]
    public void A_count_is_short_while_four_are_there()
    {
        var players = new[] { "ANN", "BOB", "CAT", "DAN" }.Select(Play).ToList();
        Assert.InRange(players[0].Room!.Countdown!.Value.Seconds, 2.8, 3);
        Wait(1);
        players[1].LeaveRoom(keepSeat: false);
        Wait(.2);
        // With three players the short count no longer holds. Of the ten seconds 1.2 have gone by,
        // which leaves about 8.8.
        Assert.InRange(players[0].Room!.Countdown!.Value.Seconds, 6, 9);
    }

    [Fact]
    public void Who_cant_pay_goes_and_the_others_play_at_once_if_they_are_enough()
    {
        Poor = ["DAN", "FAY"];
        var (dan, ann) = (Play("DAN"), Play("ANN"));
        Wait(12);
        Assert.Equal((null, "ANN1", null), (dan.Room, Describe(ann), ann.Room!.Countdown));
        Assert.Empty(Begun);
        Play("FAY");
        Play("BOB");
        Play(dan);
        // Five seconds are less than a full count, so ANN and BOB mustn't have to start anew when
        // those who can't pay drop out.
        Wait(5);
        Assert.Equal(["ANN", "BOB"], Assert.Single(Begun).Players.Order());
    }

    /// <summary>Whatever the others have agreed to, they don't play for more, and on no other board.</summary>
    /// <param name="hasBegun">The stakes are taken by then.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void Nobody_changes_a_match_for_which_others_pay(bool hasBegun)
    {
        var (ann, bob) = (Play("ANN"), Play("BOB"));
        StoreHangs = new();
        Wait(12);
        if (hasBegun)
            AnswerFromStore();
        ann.SetProperties(new Dictionary<string, object?> { ["C2"] = "0.60.0.0.5000" });
        if (!hasBegun)
        {
            // Gives the change time to be heard, so that ANN agrees to the new terms. Even then
            // the stakes asked for under the old ones begin no match.
            Wait(.2);
            ann.Agree(true);
            AnswerFromStore();
        }
        Wait(3);
        Assert.Equal(hasBegun ? [300] : [], Begun.Select(match => match.Stake));
        Assert.Equal("0.60.0.0.300", bob.Room!.Properties["C2"]);
    }

    [Fact]
    public void Who_changes_what_he_plays_for_agrees_anew_and_plays_with_others()
    {
        var (ann, bob) = (Play("ANN"), Play("BOB"));
        Wait(5);
        ann.SetProperties(new Dictionary<string, object?> { ["C2"] = "0.60.0.0.5000" });
        // She hasn't heard yet what holds.
        ann.Agree(true);
        Wait(.2);
        // Agreeing before the change had come back to her doesn't count. The second call, made
        // after that, does.
        Assert.False(ann.Room!.Members.Single().HasAgreed);
        ann.Agree(true);
        Mode = "0.60.0.0.5000";
        Play("CAT");
        Wait(12);
        Assert.Equal(["ANN", "CAT"], Assert.Single(Begun).Players);
        Assert.Equal((5000, "BOB1"), (Begun[0].Stake, Describe(bob)));
    }

    [Fact]
    public void Nobody_sits_with_whom_he_has_just_blocked()
    {
        var (ann, bob) = (Play("ANN"), Play("BOB"));
        Introduce(bob, "Linux", isApart: false, "ANN");
        Wait(.2);
        Assert.Equal(("ANN0", "BOB0", null), (Describe(ann), Describe(bob), ann.Room!.Countdown));
        Play("CAT");
        Wait(12);
        Assert.Equal(["ANN", "CAT"], Assert.Single(Begun).Players);
    }

    [Fact]
    public void Who_takes_another_device_waits_there_and_pays_once()
    {
        var (ann, bob) = (Play("ANN"), Play("BOB"));
        Wait(5);
        var other = Play("ANN");
        Wait(.2);
        // The first client loses its room to the second, while BOB still sees one ANN under the
        // same number.
        Assert.Equal((null, "ANN0 BOB1"), (ann.Room, Describe(bob)));
        Wait(12);
        Assert.Equal(["ANN", "BOB"], Assert.Single(Begun).Players.Order());
        Assert.Equal(bob.Room!.Name, other.Room?.Name);
    }

    /// <summary>A new version of the server takes over, and everybody needs some seconds to find back.</summary>
    [Theory, InlineData(Stage.Waiting), InlineData(Stage.Counting), InlineData(Stage.Staking), InlineData(Stage.Called)]
    public async Task A_server_that_ends_costs_nobody_his_place(Stage stage)
    {
        string[] names = ["ANN", "BOB", "CAT", "DAN"];
        // One player alone starts no count. Four have one of three seconds, so the next second
        // falls into it, and four more pass its end.
        List<RoomClient> players = [.. names.Take(stage == Stage.Waiting ? 1 : 4).Select(Play)];
        string[] homes = [.. players.Select(player => player.Room!.Name)];
        Wait(1);
        var answer = Task.CompletedTask;
        if (stage >= Stage.Staking)
        {
            StoreHangs = new();
            Wait(4);
            // Called has its answer before the server ends. For Staking it comes 100 milliseconds
            // later from another thread, so that it can arrive while this one is in Replace.
            if (stage == Stage.Called)
                AnswerFromStore();
            else
                answer = Task.Delay(100).ContinueWith(_ => AnswerFromStore(), TaskScheduler.Default);
        }
        Rooms.Replace();
        await answer;
        // Time goes by there, as somebody else has come.
        Connect("EVE");
        // Stakes asked for before the end still lead to a match, though none of its players is
        // back yet.
        Assert.Equal(stage >= Stage.Staking ? 1 : 0, Begun.Count);
        Wait(7);
        players.ForEach(player => player.ReconnectAndRejoin());
        Wait(.5);
        // After so long a match lets its players in anew.
        foreach (var (player, home) in players.Zip(homes))
            if (player.Room == null)
                _ = player.JoinRoom(home);
        // At stage Waiting only ANN was there, so BOB, CAT and DAN come now. Otherwise nobody is
        // left to add.
        players.AddRange(names.Skip(players.Count).Select(Play));
        Wait(5);
        Assert.Equal(names, Assert.Single(Begun).Players.Order());
        Assert.All(players, player => Assert.Equal(Begun[0].Room, player.Room?.Name));
    }

    [Fact]
    public void Residents_play_with_who_is_alone_and_yield_to_people()
    {
        Seats = 2;
        var ann = Play("ANN");
        Wait(10);
        var waiting = Rooms.Inside.FindWaiting().Single();
        Assert.Equal((ann.Room!.Name, 1), (waiting.Room.Name, waiting.Missing));
        Assert.InRange(waiting.Waited, 10, 11);
        var ada = InviteResident(ann.Room.Name);
        Assert.Equal("ANN0 Ada1", Describe(ann));
        Wait(5);
        Play("BOB");
        // BOB comes five seconds into the count, before it is over, and takes Ada's seat. She is
        // alone again, with number 0.
        Assert.Equal(("ANN0 BOB1", "Ada0"), (Describe(ann), Describe(ada)));
        var cat = Play("CAT");
        InviteResident(cat.Room!.Name, "Ben");
        Wait(12);
        // Sorted within and among the matches, as the order in which they begin isn't what is
        // tested. Ada is in neither.
        Assert.Equal(["ANN BOB", "Ben CAT"], Begun.Select(match => string.Join(' ', match.Players.Order(StringComparer.Ordinal))).Order());
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Who_leaves_somebody_to_residents_has_ten_seconds_to_come_back(bool isCutOff)
    {
        var (ann, bob) = (Play("ANN"), Play("BOB"));
        Wait(6);
        InviteResident(ann.Room!.Name);
        InviteResident(ann.Room.Name, "Ben");
        Wait(isCutOff ? 0 : 2);
        if (isCutOff)
            bob.Cut();
        else
            bob.Agree(false);
        Wait(5);
        // Eleven or thirteen seconds after the two sat down, a count of ten would be over, yet
        // eight to ten are left: the table waits longer for BOB instead of starting with the
        // residents.
        Assert.InRange(ann.Room.Countdown!.Value.Seconds, 8, 10);
        if (isCutOff)
            bob.ReconnectAndRejoin();
        else
            bob.Agree(true);
        // At least eight seconds were left, so a match within five shows that his return ends the
        // longer wait.
        Wait(5);
        Assert.Contains("BOB", Assert.Single(Begun).Players);
    }

    /// <summary>Else one after the other could come at the last moment, and leave again.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_resident_takes_the_place_of_who_leaves_at_last_and_keeps_it(bool avoids)
    {
        Seats = 2;
        var (ann, eve) = (Play("ANN"), Play("EVE"));
        // Makes EVE unwilling or willing to play with ANN, by blocking or by consent. Both must
        // have the same effect on the table.
        void Agree(bool isWilling)
        {
            if (avoids)
                Introduce(eve, "", isApart: false, isWilling ? "" : "ANN");
            else
                eve.Agree(isWilling);
            Wait(.3);
        }
        Wait(9);
        Agree(false);
        Wait(11);
        Agree(true);
        // She helps out, and he stands by.
        var waiting = Rooms.Inside.FindWaiting().Single();
        // EVE is willing again, yet a resident is still wanted for ANN, as EVE drew back when the
        // count was nearly over.
        Assert.Equal((1, true), (waiting.Missing, waiting.IsLeft));
        InviteResident(ann.Room!.Name);
        Assert.Equal("ANN0 EVE1", Describe(ann));
        Agree(false);
        Agree(true);
        // With Ada there, drawing back once more costs EVE the seat, and agreeing again doesn't
        // win it back, although people otherwise displace residents.
        Assert.Equal(("ANN0 Ada1", "EVE0"), (Describe(ann), Describe(eve)));
        Wait(3);
        Assert.Equal(["ANN", "Ada"], Assert.Single(Begun).Players);
    }

    [Fact]
    public void Lists_tell_of_a_table_once_and_its_people_are_found_by_their_numbers()
    {
        var (ann, bob) = (Play("ANN"), Play("BOB"));
        Introduce(ann, "Mac", isApart: false, "");
        Introduce(bob, "Linux", isApart: false, "DAN");
        var listed = Assert.Single(Find(Arrive("EVE"), $"C0 < 2 AND C3 = '{Board}' AND C8 = true AND C6 NOT LIKE '%EVE%'"));
        // The table appears once, under ANN's room, with both players counted and both their
        // platforms. BOB's room is still found by its own short name.
        Assert.Equal((ann.Room!.Name, 2, 4, "Mac.Linux"), (listed.Name, listed.PlayerCount, listed.MaxPlayers, listed.Properties["C4"]));
        Assert.Equal(bob.Room!.Name, Find(Arrive("EVE"), $"shortName = '{bob.Room.Properties["shortName"]}'").Single().Name);
        // Nobody finds who has blocked him, nor whom he has blocked himself.
        Assert.Empty(Find(Arrive("DAN"), "C0 < 2"));
        // One person is enough to hide the whole table: only BOB has blocked DAN, and this filter
        // leaves out only ANN.
        Assert.Empty(Find(Arrive("EVE"), "C6 NOT LIKE '%ANN%'"));
        // Who comes by a number reads there what is played, and sits with them once he plays.
        var eve = Clients[^1];
        eve.JoinRoom(bob.Room.Name);
        Wait(.3);
        // Joining makes her a reader: she sees herself as number 2, but the others don't see her
        // until she agrees.
        Assert.Equal(("ANN0 BOB1 EVE2", "ANN0 BOB1"), (Describe(eve), Describe(bob)));
        eve.Agree(true);
        Wait(.2);
        Assert.Equal("ANN0 BOB1 EVE2", Describe(bob));
    }
}
