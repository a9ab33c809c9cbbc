/*
 * Checks tables that cost a stake: which values a host may set, how many seats result, who loses
 * his line and which match a player is led back to. In many tests two players come in through
 * Play, and a Wait of 12 seconds then makes a match that lands in Begun. Kind, Mode, Seats and
 * Board are TableTest's settings and have to be set before the player who uses them enters.
 * FindMatch tells afterwards what the service holds about a player, with or without a match id.
 */
namespace Mercavia.Services.Tests;

/// <summary>What a table may say where everybody pays, and whose matches these are.</summary>
public sealed class PriceTests : TableTest
{
    /// <summary>What people play for stands in their lobbies, and nothing else that somebody writes there.</summary>
    [Fact]
    public void A_match_begins_by_nobodys_word_but_the_players_own()
    {
        List<byte> heard = [];
        var ann = Play("ANN");
        // Bob's handler is attached in the callback, before he joins the table, so that no event
        // there escapes him.
        var bob = Arrive("BOB", client => client.EventReceived += sent => heard.Add(sent.Code));
        bob.JoinRoom(ann.Room!.Name);
        Wait(.2);
        // "There is no seat left for Bob."
        ann.SendEvent(17, "BOB", EventReceivers.All);
        // Ann writes three things that would start or alter the match. After 20 seconds C0 and C1
        // must stand as before, and tablePath must not appear.
        Write(ann, ("C0", 2), ("C1", "0.0.0.0"), ("tablePath", "WonderlandMap"));
        Wait(20);
        Assert.Equal(
            (0, "1.0.0.0", false),
            (ann.Room.Properties["C0"], ann.Room.Properties["C1"], ann.Room.Properties.ContainsKey("tablePath"))
        );
        Assert.Equal((0, null), (bob.Room!.Properties["C0"], bob.Room.Countdown));
        Assert.DoesNotContain((byte)17, heard);
        Assert.Empty(Begun);
        // His own yes is what was lacking: the countdown was null until now, and 12 seconds later
        // the match has begun.
        bob.Agree(true);
        Wait(12);
        Assert.Single(Begun);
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
        Play("ANN");
        Play("BOB");
        Wait(12);
        // Comparing both values lets a row fail when a match begins that shouldn't, as well as
        // when one is missing.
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
    }

    /// <summary>
    /// Three rows have a bad kind under the usual name, the fourth has a kind that is played
    /// elsewhere but the name Quiet, so either is enough for a refusal.
    /// </summary>
    [Theory, InlineData("0.1.0.0", Table), InlineData("01.0.0.0", Table), InlineData("", Table), InlineData("1.1.0.0", "Quiet")]
    public void Nobody_opens_a_table_that_leads_people_astray(string kind, string name)
    {
        Kind = kind;
        var eve = Connect("EVE");
        Open(eve, name);
        Wait(.2);
        Assert.Null(eve.Room);
    }

    /// <summary>Until a game hears its own word it says it again whenever a seat changes. Others can change theirs some hundred times at once.</summary>
    [Fact]
    public void Who_says_again_that_he_plays_keeps_his_line()
    {
        var ann = Enter("ANN");
        // All 400 go out with no Wait between them; repeating the same word must not cost the
        // line.
        for (int i = 0; i < 400; i++)
            ann.Agree(true);
        Wait(.5);
        Assert.True(ann.Room?.Find(ann.Room.OwnNumber)?.HasAgreed);
    }

    [Fact]
    public void Who_says_more_of_himself_than_any_game_would_loses_his_line()
    {
        var (ann, bob) = (Play("ANN"), Play("BOB"));
        bob.SendEvent(Card, new string('W', 30_000), EventReceivers.All);
        Wait(.1);
        Assert.Equal((RoomClientState.Disconnected, RoomClientState.InRoom), (bob.State, ann.State));
    }

    /// <param name="word">What somebody goes on saying; none for one who says nothing.</param>
    [Theory, InlineData(8), InlineData(99), InlineData(null)]
    public void Nobody_keeps_a_match_open_by_saying_nothing(int? word)
    {
        var (ann, bob) = (Play("ANN"), Play("BOB"));
        Wait(12);
        Assert.Single(Begun);
        // 25 rounds of 60 seconds with at most one word in each. A null word fails the pattern
        // below, so nothing is sent at all.
        for (int minute = 0; minute < 25; minute++)
        {
            if (word is { } code)
                ann.SendEvent((byte)code, "", EventReceivers.All);
            Wait(60);
        }
        // Of the three rows just code 8 keeps the match, for Bob as well as for Ann; 99 is worth
        // no more than silence.
        Assert.Equal((word == 8, word == 8), (bob.Room != null, Rooms.FindMatch("ANN") != null));
    }

    [Fact]
    public void A_match_is_judged_though_somebody_has_gone_on_to_another_table()
    {
        Play("ANN");
        Play("BOB");
        Wait(12);
        string id = Assert.Single(Begun).Id;
        Kind = "0.0.0.0";
        // A second client under the same user name, so that Ann gets a newer match beside the one
        // she has staked on.
        var other = Connect("ANN");
        Open(other, Elsewhere);
        Wait(.2);
        Write(other, ("C0", 2));
        Wait(.2);
        // Without an id FindMatch gives the newer match, so the older one has to be asked for by
        // its id. The id alone isn't enough either: Eve, who didn't play, gets null.
        Assert.NotEqual(id, Rooms.FindMatch("ANN")!.Value.Match.Id);
        Assert.NotNull(Rooms.FindMatch("ANN", id));
        Assert.Null(Rooms.FindMatch("EVE", id));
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
        Assert.Equal(2, eve.Room!.Members.Count);
        if (isCut)
            ann.Cut();
        Wait(.2);
        // Ann sits down elsewhere through a new client. Her seat at Eve's table must go whether
        // her first client was cut off or is still connected.
        Open(Connect("ANN"), Elsewhere);
        Wait(.2);
        Assert.Single(eve.Room.Members);
    }

    [Fact]
    public void Who_has_staked_again_finds_back_only_there()
    {
        var ann = Arrive("ANN");
        // Ann plays two matches in turn and keeps her seat in both, so the search has two rooms to
        // choose from and must give the second alone.
        foreach (string rival in new[] { "BOB", "EVE" })
        {
            Play(ann);
            var other = Play(rival);
            Wait(12);
            ann.LeaveRoom(keepSeat: true);
            other.LeaveRoom(keepSeat: true);
            Wait(.2);
        }
        Assert.Equal([Begun[1].Room], Find(ann, "C0 = 3").Select(room => room.Name));
    }

    /// <summary>He was invited to a table that is gone by now.</summary>
    [Fact]
    public void Who_asks_for_a_table_after_his_match_doesnt_come_back_to_that()
    {
        var (ann, bob) = (Play("ANN"), Play("BOB"));
        Wait(12);
        Rooms.EndMatch(Assert.Single(Begun).Id);
        ann.LeaveRoom(keepSeat: false);
        Wait(.2);
        // The match has ended and Ann has given up her seat. Her request must leave her with no
        // room instead of taking her back to the old one, where Bob still sits.
        ann.JoinRoom(Elsewhere);
        Wait(.2);
        Assert.Equal((null, true), (ann.Room, bob.Room != null));
    }
}
