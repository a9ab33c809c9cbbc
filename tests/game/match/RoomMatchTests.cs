/*
 * Tests whole matches of several clients over one in-memory room, with all time simulated. A test
 * sets rules and mode before Start, lets the match run with RunUntil or RunFor, and meanwhile
 * kills, cuts, returns or spoils clients. While it runs, the boards of all clients are compared at
 * each decision, so any run also tests that they agree, and Judge lets a referee play the log
 * again and compare as well. Progress is measured by the match's Length, the least that any client
 * has, so waiting for it to grow means waiting for the slowest.
 */
using Mercavia.Services;

namespace Mercavia.Tests.Match;

public class RoomMatchTests
{
    [Fact]
    public void Who_chooses_a_rooms_name_chooses_neither_its_deck_nor_who_begins()
    {
        var starts = Enumerable
            .Range(1, 12)
            .Select(number =>
            {
                // The room's name and the seed are the same in all twelve matches, so whatever
                // differs between them comes from the drawn number.
                using var match = RoomMatch.WithEverything(2, draw: () => number).Start();
                match.RunUntil(() => match.Length > 0);
                // The values are taken out as text before the match is disposed. The deck comes
                // from one client and the first player from another, as both must know the same.
                return (
                    Deck: string.Join(' ', match.Clients[0].Board!.ChanceCardProvider.Deck.Select(card => card.CardType)),
                    First: match.Clients[1].Match!.History.ModelModifications[0].PlayerId
                );
            })
            .ToList();
        Assert.Equal(12, starts.DistinctBy(start => start.Deck).Count());
        // Among twelve starts each of the two seats must have begun at least once.
        Assert.Equal(2, starts.DistinctBy(start => start.First).Count());
    }

    [Fact]
    public void What_is_drawn_follows_from_the_decision_ahead_of_it_and_not_from_the_rooms_name()
    {
        const int Alike = 20;
        List<string> Play(int number)
        {
            int drawn = 0;
            var places = new List<string>();
            // The first 20 draws are 1 to 20 in both runs. The next is 21 times the number: 63 in
            // the one and 105 in the other.
            using var match = RoomMatch.WithEverything(2, draw: () => ++drawn <= Alike ? drawn : drawn * number).Start();
            var client = match.Clients[0];
            client.Match!.History.AddedModification += _ =>
                places.Add(string.Join(' ', client.Board!.PlayersHolder.Players.Select(player => player.CurrentCellId)));
            // More than 60 decisions are played, so that the slices of 40 below surely exist.
            match.RunUntil(() => match.Length > 3 * Alike);
            return places;
        }
        var (one, other) = (Play(3), Play(5));
        Assert.Equal(one[..Alike], other[..Alike]);
        // The places agree while the draws do and part within the next twenty. Both halves are
        // needed: the first alone would also hold if draws had no effect.
        Assert.NotEqual(one[..(2 * Alike)], other[..(2 * Alike)]);
    }

    [Fact]
    public void Clients_of_different_pace_stay_in_step_and_one_comes_back()
    {
        using var match = RoomMatch.WithEverything(4);
        // Set on the first client and before Start, as its mode is the room's.
        match.Clients[0].Room.GameModeSettings.ModeTwoWithTwo = true;
        match.Start().RunUntil(() => match.Length > 60);
        match.Kill(match.Clients[2]);
        var returned = match.Return("user2");
        match.RunUntil(() => !returned.IsReturning);
        match.RunUntil(() => match.Length > 150);
        // The log may be ahead of the slowest client, so the referee may count more decisions but
        // not fewer.
        Assert.True(match.Judge().Decisions >= match.Length);
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void Clients_come_and_go_at_any_moment(int seed)
    {
        // The seed steers the coming and going alone; the match itself is played with the same
        // seed in all three cases.
        var random = new Random(seed);
        using var match = RoomMatch.WithEverything(3, bots: 1);
        // With so much money nobody goes bankrupt, and the match outlasts all the pauses.
        match.Rules.GeneralSettings.PlayerStartingMoney = 1_000_000_000;
        match.Start();
        var away = new Queue<string>();
        for (int i = 0; i < 30; i++)
        {
            // Three of the eight pauses are 30 seconds, the others 6 or less, so some changes come
            // in the midst of a return and some after it.
            match.RunFor(random.GetItems([0, .1, .5, 2, 6, 30, 30, 30], 1)[0]);
            if (away.Count > 0 && random.Next(2) == 0)
                match.Return(away.Dequeue());
            else if (match.Clients.Count(client => !client.IsReturning) > 2)
            {
                var client = match.Clients[random.Next(match.Clients.Count)];
                away.Enqueue(client.Connection.UserId);
                match.Kill(client);
            }
        }
        // The longest history is the measure. Had the shortest been taken, a client still catching
        // up would satisfy the wait with old decisions.
        int length = match.Clients.Max(client => client.Match?.History.Length ?? 0);
        match.RunUntil(() => match.Length > length + 20);
        var verdict = match.Judge();
        Assert.True(verdict.Decisions >= match.Length);
        // The comparison of counted deeds and feats would prove little if nothing had been
        // counted.
        Assert.Contains(verdict.Players, player => player.Deeds.Count > 5 && player.Feats.Count > 10);
        // Nobody had to replay a wrong step or was thrown out. Killed clients have left the list
        // and aren't asked.
        Assert.All(match.Clients, client => Assert.Equal((0, false), (client.StepsLost, client.HasFailed)));
    }

    /// <param name="isCut">One of the others loses his line meanwhile, for a moment.</param>
    [Theory, InlineData(1, false), InlineData(2, true), InlineData(3, true)]
    public void Whose_game_loads_slowly_misses_nothing(int seed, bool isCut)
    {
        using var match = RoomMatch.WithEverything(3, bots: 1, seed);
        // The cut comes at about 20 seconds and the last game starts one second later, so with 3
        // seconds away the first client is still without a line at that moment.
        match.Clients[0].TimeAway = 3;
        match.Start(late: 20, isCut ? match.Clients[0].Connection.Cut : null);
        // The others have begun to decide without the slow one, else there would be nothing for
        // him to miss.
        Assert.True(match.Clients[0].Match!.History.Length > 0);
        match.RunUntil(() => match.Length > 40, 600);
        Assert.All(match.Clients, client => Assert.Equal((0, false), (client.StepsLost, client.HasFailed)));
    }

    [Theory, InlineData(1, false), InlineData(60, true)]
    public void Whose_board_stands_still_comes_back_once_and_then_gives_up(double secondsSinceReturn, bool comesBack)
    {
        using var match = RoomMatch.WithEverything(2).Start();
        match.RunUntil(() => match.Length > 5);
        var client = match.Clients[0];
        void Break()
        {
            // Pretends that the last return was so many seconds ago by the client's own clock: 1
            // is too recent for another, 60 isn't.
            var back = client.World.Time.GetUtcNow().UtcDateTime.AddSeconds(-secondsSinceReturn);
            client.Context.Get<Variables>()!.SavedRoomData = new SavedRoomData("ann", "12abcdef", "2", false, 0, back);
            client.Board!.BoardCommandsFacade.Release();
        }
        // A board built anew is broken as well. Otherwise the return would heal the match and the
        // client would never fail.
        client.Match!.BoardManagerCreated += Break;
        client.Do(Break);
        match.RunUntil(() => client.HasFailed, 300);
        // The saved room tells the two endings apart: it is kept where a return was allowed and
        // gone where he gave up at once.
        client.Do(() => Assert.Equal(comesBack, client.Context.Get<Variables>()!.SavedRoomData != null));
    }

    [Theory, InlineData(2, .5), InlineData(0, 3), InlineData(1, 20), InlineData(-1, 1), InlineData(-1, 20), InlineData(-1, 100)]
    public void Whoever_is_cut_off_plays_on_when_he_has_a_line_again(int cut, double seconds)
    {
        using var match = RoomMatch.WithEverything(3, bots: 1);
        match.Rules.GeneralSettings.PlayerStartingMoney = 1_000_000_000;
        match.Start().RunUntil(() => match.Length > 20);
        for (int i = 0; i < 3; i++)
        {
            // A negative place cuts all of them together, else the one at that place.
            foreach (var client in match.Clients.Where((_, place) => cut < 0 || place == cut))
            {
                // Each round is longer than the last: 100 seconds become 200 and then 300. The
                // time is set before the cut that uses it.
                client.TimeAway = seconds * (1 + i);
                client.Connection.Cut();
            }
            int length = match.Length;
            // As Length is the least of all, those who were cut must have gained 40 decisions too.
            match.RunUntil(() => match.Length > length + 40);
        }
        match.RunUntil(() => match.Clients.All(client => client.Match!.GameView != null), 30);
        Assert.All(match.Clients, client => Assert.Equal((0, false), (client.StepsLost, client.HasFailed)));
        // Decisions that were made for somebody during his absence mustn't make anybody look like
        // a cheat.
        Assert.All(match.Clients, client => Assert.Empty(client.Suspects));
        Assert.True(match.Judge().Decisions >= match.Length);
    }

    /// <summary>Else his rival's victory would be worth no more than the stake.</summary>
    [Fact]
    public void Whose_line_breaks_in_each_turn_of_others_has_played_all_the_same()
    {
        using var match = RoomMatch.WithEverything(2);
        match.Rules.GeneralSettings.PlayerStartingMoney = 1_000_000_000;
        match.Start();
        var (one, other) = (match.Clients[0], match.Clients[1]);
        // The condition also acts: at each look it cuts or frees the other one's line, so the
        // breaks follow the turns exactly.
        match.RunUntil(() =>
        {
            bool isOthers = one.Match?.Decisions.Request?.Player.NetPlayer.SlotIndex == 1;
            // With 0 he may return at once for his own turn. Otherwise the 1000 seconds keep him
            // away until this line ends them.
            if (isOthers)
                other.TimeAway = 0;
            else if (other.Connection.State == RoomClientState.InRoom && other.Match?.GameView != null)
            {
                other.TimeAway = 1000;
                other.Connection.Cut();
            }
            return one.Board?.BoardTurnCounter.CurrentTurn > 12;
        });
        // Though he missed all the turns of his rival, he was present for his own, and that is
        // what counts.
        Assert.All(match.Judge().Players, player => Assert.True(player.WasThere));
    }

    [Fact]
    public void Whose_line_breaks_as_he_comes_back_still_decides_for_himself()
    {
        using var match = RoomMatch.WithEverything(3).Start();
        match.RunUntil(() => match.Length > 10);
        match.Kill(match.Clients[2]);
        var returned = match.Return("user2");
        // The answer that tells him his seat is the last thing that he hears.
        match.RunUntil(() => returned.Connection.Room != null);
        returned.Connection.Cut();
        // Taken from a client that stayed. The returned one has no match yet, so Length would be 0
        // and the wait below much too easy.
        int length = match.Clients[0].Match!.History.Length;
        match.RunUntil(() => match.Length > length + 40);
        Assert.All(match.Clients, client => Assert.Empty(client.Suspects));
    }

    [Fact]
    public void A_match_goes_on_when_another_server_takes_its_place()
    {
        using var match = RoomMatch.WithEverything(3).Start();
        match.RunUntil(() => match.Length > 10);
        for (int i = 0; i < 3; i++)
        {
            // At last nobody finds his seat again.
            match.Clients.ForEach(client => client.TimeAway = 4 * i);
            match.Rooms.Replace();
            int length = match.Length;
            // The first in the list is user0, then user1, then user2, since each returned client
            // goes to the end. So the one who is killed is the one who comes back.
            match.Kill(match.Clients[0]);
            match.Return($"user{i}");
            match.RunUntil(() => match.Length > length + 20, 300);
        }
        Assert.All(match.Clients, client => Assert.False(client.HasFailed));
        match.Judge();
    }

    [Fact]
    public void A_match_for_chips_begins_although_another_server_takes_its_place_just_then()
    {
        using var match = RoomMatch.WithEverything(3);
        var leader = match.Clients[0].Room;
        (leader.GameModeSettings.ModeWithBet, leader.GameModeSettings.BetValue) = (true, 50);
        leader.CurrentRoomState = RoomState.ConfirmStart;
        match.RunUntil(() => match.Clients.All(client => client.Room.CurrentRoomState == RoomState.ConfirmStart));
        // Nobody hears that it begins.
        match.Rooms.Close();
        // Start of the match isn't used here: it waits for the room to be in progress, which
        // nobody hears now.
        match.Clients.ForEach(client => client.Start());
        match.RunFor(1);
        match.Clients.ForEach(client => client.TimeAway = 15);
        match.Rooms.Replace();
        match.RunUntil(() => match.Length > 40, 300);
        // The clients began without a check that the seed had come, so it is made here.
        Assert.All(match.Clients, client => Assert.NotNull(client.Room.Seed));
        match.Judge();
    }

    /// <summary>
    /// Four rounds are too few to count as played. Six at a normal pace are enough, but ten at
    /// twenty times the pace aren't.
    /// </summary>
    [Theory, InlineData(4, 1, true), InlineData(6, 1, false), InlineData(10, 20, true)]
    public void A_victory_over_who_has_left_counts_when_he_had_played_as_people_do(int rounds, double haste, bool isDeserted)
    {
        using var match = RoomMatch.WithEverything(3).Start();
        // At 20 the service's clock moves by .005 seconds while a client lives through .1, so its
        // players seem to decide far too fast.
        match.Haste = haste;
        // One of them goes at once: those who play on aren't to blame. Nobody can hurry while he is away.
        if (haste == 1)
            match.Kill(match.Clients[2]);
        match.RunUntil(() => match.Clients.TrueForAll(client => client.Board?.BoardTurnCounter.CurrentTurn >= rounds));
        // The pace is normal again before the wait, so that the 130 seconds pass for the clients
        // as they do for the service.
        match.Haste = 1;
        // The list is copied first, because Kill takes clients out of the one that is walked
        // through.
        match.Clients.Skip(1).ToList().ForEach(match.Kill);
        match.RunFor(130);
        // Null until the end is seen. The last assertion thus also demands that the client saw it
        // and judged it as the referee did.
        bool? isSeenDeserted = null;
        match.Clients[0].Match!.GameEndResolver.GameFinished += result =>
            isSeenDeserted = match.Clients[0].Board!.TurnBook.IsDeserted(result.Winners);
        match.Clients[0].Do(() => match.Clients[0].Messages.SendEvent(MessageCode.ForceGameEnd, null, EventReceivers.All));
        match.RunFor(5);
        var verdict = match.Judge();
        Assert.Equal((WinType.Last, isDeserted, isDeserted), (verdict.WinType, verdict.IsDeserted, isSeenDeserted));
    }

    /// <summary>He waits until the other one is tired of it.</summary>
    [Fact]
    public void Who_goes_as_the_match_begins_was_never_there_though_he_wins()
    {
        using var match = new RoomMatch(2).Start();
        // He goes before he could make a single decision, and comes back no more.
        match.Kill(match.Clients[0]);
        match.RunFor(8);
        var last = match.Clients[0];
        // A farewell, unlike a lost line, ends the match at once here, without any claim.
        last.Do(() => last.Messages.SendEvent(MessageCode.Leave, last.Room.MyPlayerId, EventReceivers.All));
        match.RunFor(1);
        var verdict = match.Judge();
        // The absent one wins as the last, since the other left, but he wasn't there and the
        // victory counts as deserted.
        Assert.Equal(
            ("user0", WinType.Last, false, true),
            (verdict.Players[0].UserId, verdict.WinType, verdict.Players[0].WasThere, verdict.IsDeserted)
        );
    }

    /// <summary>Else his rival would have his stake back by waiting for that.</summary>
    [Fact]
    public void Whose_line_breaks_for_a_moment_as_the_last_one_leaves_was_there()
    {
        using var match = new RoomMatch(2).Start();
        match.RunFor(20);
        // One second away, and the rival leaves after .3 seconds, so the farewell falls into the
        // gap.
        match.Clients[0].TimeAway = 1;
        match.Clients[0].Connection.Cut();
        match.RunFor(.3);
        var last = match.Clients[1];
        last.Do(() => last.Messages.SendEvent(MessageCode.Leave, last.Room.MyPlayerId, EventReceivers.All));
        match.RunFor(5);
        var verdict = match.Judge();
        // Twenty seconds of play before the break are enough for him to have been there.
        Assert.Equal(("user0", WinType.Last, true), (verdict.Players[0].UserId, verdict.WinType, verdict.Players[0].WasThere));
    }

    [Fact]
    public void Who_has_nobody_left_to_play_against_may_claim_his_victory()
    {
        using var match = RoomMatch.WithEverything(2, bots: 1);
        match.Clients[0].Room.GameModeSettings.IsOpenedTable = true;
        match.Start().RunUntil(() => match.Length > 10);
        match.Kill(match.Clients[1]);
        var last = match.Clients[0];
        // He might come back.
        foreach (bool isOver in new[] { false, true })
        {
            // The first claim comes after 60 seconds and is refused. The second comes at about
            // 125, counted from the kill, and ends the match.
            match.RunFor(60);
            last.Do(() => last.Messages.SendEvent(MessageCode.ForceGameEnd, null, EventReceivers.All));
            match.RunFor(5);
            Assert.Equal(isOver, last.Match!.IsGameOver);
            // What becomes of other seats doesn't matter.
            foreach (var state in new[] { PlayerState.Reconnecting, PlayerState.Connected })
                last.Do(() => last.Room.UpdateCurrentPlayerProperty(nameof(RoomPlayerInfo.State), state.ToString()));
        }
        var verdict = match.Judge();
        Assert.Equal(WinType.Last, verdict.WinType);
        // The bot has no user and stands as the empty text, which sorts first.
        Assert.Equal(["", "user0", "user1"], verdict.Players.Select(player => player.UserId ?? "").Order());
        // Only the one who was there to the end gets the feat of the game; the one who left and
        // the bot don't.
        Assert.Equal("user0", Assert.Single(verdict.Players, player => player.Feats.ContainsKey(AchievementGroup.MyGame)).UserId);
    }

    /// <summary>He has waited for the other one already.</summary>
    [Fact]
    public void Who_has_said_farewell_is_not_waited_for()
    {
        using var match = new RoomMatch(3).Start();
        match.Kill(match.Clients[2]);
        // The wait for the killed one is over before the second leaves, so afterwards nobody
        // remains to be waited for.
        match.RunFor(125);
        var (last, leaver) = (match.Clients[0], match.Clients[1]);
        leaver.Do(() => leaver.Messages.SendEvent(MessageCode.Leave, leaver.Room.MyPlayerId, EventReceivers.All));
        match.RunFor(1);
        // The farewell alone doesn't end it, because the killed one's seat might still be taken
        // again until somebody claims.
        Assert.False(last.Match!.IsGameOver);
        last.Do(() => last.Messages.SendEvent(MessageCode.ForceGameEnd, null, EventReceivers.All));
        match.RunFor(5);
        Assert.True(last.Match.IsGameOver);
        Assert.Equal("user0", match.Judge().Players[0].UserId);
    }

    [Fact]
    public void Who_comes_back_too_late_is_told_but_needs_nobody_who_lets_him_in()
    {
        using var match = RoomMatch.WithEverything(3);
        // Set before Start. The absence below is 30 seconds and thus past it.
        match.ReturnLimit = TimeSpan.FromSeconds(20);
        match.Start().RunFor(10);
        match.Kill(match.Clients[0]);
        match.RunFor(30);
        var late = match.Return("user0");
        match.RunUntil(() => late.HasFailed, 5);
        match.Kill(late);

        // The list now begins with user1, as user0 and his late return are both gone.
        match.Kill(match.Clients[0]);
        var lonely = match.Return("user1");
        match.RunUntil(() => lonely.Match != null, 10);
        // This is user2, the last other client. What lonely still lacks he must get from the
        // service alone.
        match.Kill(match.Clients[0]);
        match.RunUntil(() => !lonely.IsReturning, 30);
        // With nobody else in the list, Length is lonely's own, so the match must go on by his
        // program.
        int length = match.Length;
        match.RunUntil(() => match.Length > length + 20);
        Assert.False(lonely.HasFailed);
    }

    [Fact]
    public void Who_is_cut_off_again_on_his_way_back_still_finds_his_seat()
    {
        using var match = RoomMatch.WithEverything(3).Start();
        match.RunUntil(() => match.Length > 10);
        match.Kill(match.Clients[0]);
        match.RunFor(8);
        var returned = match.Return("user0");
        // Nobody hears under which number he takes his seat, and the next time he has another.
        returned.TimeAway = 8;
        // The line goes as soon as his match is made, before he has caught up. For that the time
        // away had to be set already.
        returned.Made += returned.Connection.Cut;
        match.RunUntil(() => !returned.IsReturning, 60);
        Assert.False(returned.HasFailed);
    }

    [Fact]
    public void Who_is_bankrupt_watches_on_however_long_he_was_cut_off()
    {
        using var match = RoomMatch.WithEverything(4).Start();
        TableClient? ruined = null;
        // The starting money isn't raised here as elsewhere, because somebody must be ruined. The
        // search keeps whom it finds for the steps below.
        match.RunUntil(() => (ruined = match.Clients.Find(client => client.Board!.PlayersHolder.SelfPlayer!.IsBankrupt)) != null);
        // He gets help before the match has ended.
        var verdict = match.Judge();
        Assert.Equal(WinType.None, verdict.WinType);
        Assert.True(verdict.Players.Single(player => player.UserId == ruined!.Connection.UserId).Result.IsBankrupt);
        ruined!.Connection.Cut();
        // First he must lose his view. Without this wait the next one would be satisfied at once
        // by the view from before the cut.
        match.RunUntil(() => ruined.Match!.GameView == null, 5);
        match.RunUntil(() => ruined.Match!.GameView != null, 10);
        void WatchOn(TableClient client)
        {
            int length = match.Length;
            // Others decide now, but he must receive what they do, since his history counts
            // towards Length.
            match.RunUntil(() => match.Length > length + 5);
            Assert.False(client.HasFailed);
        }
        WatchOn(ruined);

        match.Kill(ruined);
        match.RunFor(10);
        // The second way back is with a new program, which must find a bankrupt's seat as the old
        // one did.
        var again = match.Return(ruined.Connection.UserId);
        match.RunUntil(() => !again.IsReturning, 10);
        WatchOn(again);
    }

    [Fact]
    public void A_match_that_stands_still_is_shown_anew_where_its_screen_is_stuck()
    {
        using var match = RoomMatch.WithEverything(3);
        match.Start().RunUntil(() => match.Length > 10);
        var (stuck, other) = (match.Clients[1], match.Clients[2]);
        // The boards are remembered as objects: one that is shown anew is another object, however
        // equal its contents.
        var (board, stuckBoard) = (other.Board, stuck.Board);
        stuck.Do(() =>
        {
            Assert.True(stuck.Messages.SendEvent(MessageCode.ForceReconnectRequest, null, EventReceivers.All));
            // As if his window never came.
            stuck.Board!.PlayersHolder.SelfPlayer!.PlayerBehaviour = null;
        });
        match.RunFor(1);
        // The request alone doesn't rebuild a board. It is still the old one a second later, and
        // changes only because the match stands still.
        Assert.Same(stuckBoard, stuck.Board);
        int length = match.Length;
        match.RunUntil(() => match.Length > length + 20, 300);
        Assert.NotSame(stuckBoard, stuck.Board);
        Assert.Same(board, other.Board);
        // All have noted one log, but none was sent and no step was lost: the stall is solved
        // without taking anybody's board for wrong.
        Assert.All(match.Clients, client =>
            Assert.Equal((0, 1, 0, false), (client.StepsLost, client.LogsNoted, client.LogsSent, client.HasFailed))
        );
    }

    [Fact]
    public void Who_lets_his_time_pass_is_waited_for_one_turn_and_then_for_less_until_he_decides()
    {
        using var match = RoomMatch.WithEverything(3).Start();
        var (slow, other) = (match.Clients[1], match.Clients[2]);
        var waits = new List<double>();
        // The time is taken by the service's clock, between two decisions as the third player
        // receives them.
        var (length, since, isHis) = (0, 0d, false);
        match.RunUntil(() =>
        {
            double now = match.World.Clock.Time;
            if (other.Match!.History.Length != length)
            {
                if (isHis)
                    waits.Add(now - since);
                (length, since) = (other.Match.History.Length, now);
            }
            isHis = other.Decisions!.Request?.Player.Id == slow.Room.MyPlayerId;
            // His program rests, but for one decision.
            slow.Pace = isHis && (waits.Count != 4 || now < since + 20) ? int.MaxValue : 1;
            return waits.Count == 6;
        });
        // The first wait is the full one and the next three are shorter. The fifth, where he
        // decides, isn't checked, and the sixth is full again because he did.
        Assert.InRange(waits[0], 70, 90);
        Assert.All(waits[1..4], wait => Assert.InRange(wait, 0, 45));
        Assert.InRange(waits[5], 70, 90);
        match.Judge();
    }

    [Theory, InlineData(true), InlineData(false)]
    public void The_room_keeps_no_place_for_a_human_whose_time_is_over(bool isBot)
    {
        using var match = RoomMatch.WithEverything(3);
        // Two seconds are allowed and three pass after the kill, so his time is over when the
        // members are counted.
        match.ReturnLimit = TimeSpan.FromSeconds(2);
        match.Start().RunFor(10);
        // Each client has its own notion of the seats, so all must be told whether the third is a
        // bot.
        foreach (var client in match.Clients)
            client.Room.RoomPlayersSettings.GetRoomPlayerInfo(2)!.IsBot = isBot;
        match.Kill(match.Clients[2]);
        match.RunFor(3);
        // A seat that a bot holds keeps its place in the room, while a human's is given up.
        Assert.Equal(isBot ? 3 : 2, match.Clients[0].Connection.Room!.Members.Count);
    }

    [Fact]
    public void Those_who_were_always_there_tell_the_hash_of_their_history()
    {
        using var match = RoomMatch.WithEverything(4);
        match.Start().RunUntil(() => match.Length > 20);
        // He comes back with a history that he was given, not one that he lived through, so he
        // must not answer below.
        match.Kill(match.Clients[3]);
        var returned = match.Return("user3");
        match.RunUntil(() => !returned.IsReturning);
        var asking = match.Clients[0];
        var answers = new List<(string, int)>();
        asking.Messages.Observe<int>(MessageCode.ResponseHistoryHash, (sender, hash) => answers.Add((sender, hash)));
        // All must be level with a decision open. Otherwise a history could grow between the hash
        // taken here and those of the answers.
        match.RunUntil(() =>
            match.Clients.All(client => client.Match!.History.Length == match.Length && client.Decisions!.Request != null)
        );
        int own = asking.Match!.History.GetHash();
        asking.Do(() => asking.Messages.SendEvent(MessageCode.RequestHistoryHash, "", EventReceivers.Others));
        match.RunUntil(() => answers.Count == 2);
        // One more second would bring a third answer to light, if the returned client sent one.
        match.RunFor(1);
        // Both sides are sorted, as the order in which answers arrive doesn't matter.
        Assert.Equal(match.Clients.Skip(1).Take(2).Select(client => (client.Room.MyPlayerId, own)).Order(), answers.Order());
    }

    [Theory, InlineData(0, 4), InlineData(1, 3), InlineData(0, 2), InlineData(1, 2)]
    public void A_board_that_went_wrong_is_played_again(int spoilt, int clients)
    {
        using var match = RoomMatch.WithEverything(clients);
        match.Start().RunUntil(() => match.Length > 30);
        var client = match.Clients[spoilt];
        // Marked before the money is changed, so that the expected difference isn't reported as a
        // fault of the match.
        client.IsWrong = true;
        client.Do(() => client.Board!.PlayersHolder.Players[0].PlayerInventory.Money--);
        match.RunUntil(() => client.StepsLost > 0);
        int length = match.Length;
        match.RunUntil(() => match.Length > length + 50);
        // Fifty more decisions pass without another loss, so the replayed board is right and stays
        // so.
        Assert.Equal(1, client.StepsLost);
        // Among three or more clients the spoilt one alone must replay. Of two, the other is
        // allowed to lose a step as well.
        if (clients > 2)
            Assert.Equal(1, match.Clients.Sum(other => other.StepsLost));
    }

    [Theory, InlineData(1, true), InlineData(2, false)]
    public void All_end_after_the_same_decision_with_the_same_result(int seed, bool endsByTime)
    {
        // The match isn't made by WithEverything, because that removes the win conditions which
        // the second case needs.
        using var match = new RoomMatch(3, bots: 1, seed);
        if (endsByTime)
            match.Rules.WinConditions = [];
        match.Start();
        var results = new List<string>();
        foreach (var client in match.Clients)
            client.Match!.GameEndResolver.GameFinished += result =>
                results.Add(
                    $"{client.Decisions!.ModelModificationsHistory.Count}: {string.Join(", ", result.Winners.Select(player => $"{player.PlayerSlot} {player.Wealth} {player.WinType}"))}"
                );
        // The limit is twice the usual one, as a match without win conditions runs until its time
        // is up.
        match.RunUntil(() => results.Count == 3, 7200);
        Assert.Single(results.Distinct());
    }
}
