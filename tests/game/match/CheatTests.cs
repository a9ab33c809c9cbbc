/*
 * Runs whole matches of several clients in one simulated room, in which one or two send forged,
 * damaged or badly timed messages. `Cheat` wraps a client and builds such messages, and `Tricks`
 * and `MastersTricks` name the single attempts. The tests let the match get under way, interfere
 * through `Client.Do`, and run on until further steps are made. They then mostly check that the
 * clients still agree: no steps lost, no failure, and no forged decision in the history. Matches
 * move on only while `RunUntil` or `RunFor` runs, by the clock of the simulated world.
 */
using Mercavia.Services;

namespace Mercavia.Tests.Match;

/// <summary>What a client sends that doesn't keep to the rules. The others go on together, whatever it is.</summary>
public class CheatTests
{
    /// <summary>The cheat sits on seat 1, or leads the room from seat 0.</summary>
    sealed record Cheat(RoomMatch Match, int Seat = 1)
    {
        public TableClient Client => Match.Clients[Seat];
        public string Id => Client.Room.MyPlayerId;
        /// <summary>
        /// Seat 2, looked up anew at each use. Whoever needs the id after that client is gone has
        /// to keep it beforehand.
        /// </summary>
        public string Victim => Match.Clients[2].Room.MyPlayerId;
        /// <summary>
        /// The index that the next decision will have, as the cheat's own history shows it.
        /// </summary>
        public int Next => Client.Decisions!.ModelModificationsHistory.Count;
        public bool IsVictimAsked => Client.Decisions!.Request?.Player.Id == Victim;

        /// <summary>
        /// The attempt must really leave the client, otherwise a test could pass because nothing
        /// was sent. The content isn't checked here, so it may be of a wrong type.
        /// </summary>
        public void Send(MessageCode code, object? content) => Assert.True(Client.Messages.SendEvent(code, content, EventReceivers.All));

        /// <summary>
        /// By default this is a well-formed decision for the current step. `ahead` moves it to a
        /// later step, so with 40 decisions made, 1 gives index 41. `seed` builds it with another
        /// seed than the match has, and `id` speaks for someone else.
        /// </summary>
        public void Decide(ITurnDecision decision, string? id = null, int ahead = 0, int seed = 0) =>
            Send(
                MessageCode.PlayerDecision,
                PhotonSerializer.Serialize(new SerializablePlayerDecisionContainer(Next + ahead, id ?? Id, decision, Seed + seed))
            );

        /// <summary>
        /// Claims slot 2, the victim's, for the cheat's own id, and names nobody else.
        /// </summary>
        public void DealSeats() =>
            Send(MessageCode.UpdatePlayers, PhotonSerializer.Serialize<RoomPlayerInfo[]>([new() { Id = Id, SlotIndex = 2 }]));

        /// <summary>
        /// Changes one property of one player, sent in the form of an ordinary update of the room.
        /// </summary>
        public void ChangeSeat(string id, string name, string value) =>
            Send(
                MessageCode.UpdatePlayer,
                PhotonSerializer.Serialize(
                    new UpdatePlayerData(
                        new Dictionary<string, IReadOnlyDictionary<string, string?>>
                        {
                            [id] = new Dictionary<string, string?> { [name] = value },
                        }
                    )
                )
            );
    }

    /// <summary>
    /// Follows from the name of the room, so a cheat can know it too. Forged decisions have to be
    /// built with it, or they would be refused for a wrong seed before the rule under test is
    /// reached.
    /// </summary>
    static readonly int Seed = SeedByRoomIdCalculator.Calculate(RoomMatch.RoomName);

    /// <summary>Known by a booster that there isn't.</summary>
    static readonly ThrowDiceTurnDecision Throw = new([new AppliedGadget(new GadgetID("cheat"), true)], 0);

    /// <summary>
    /// Looks for a throw with exactly one gadget named "cheat", the mark that `Throw` carries.
    /// Without such a mark, a forged throw in the history couldn't be told from a real one.
    /// </summary>
    static void AssertNothingForgedCounts(TableClient client) =>
        Assert.DoesNotContain(client.Decisions!.ModelModificationsHistory, entry =>
            entry.Decision is ThrowDiceTurnDecision { AppliedGadgets: [{ ID.Value: "cheat" }] }
        );

    /// <summary>
    /// From a name, which is shown when a check fails, to what the cheat does. The attempts run one
    /// after another in the same match, so each of them also meets whatever the earlier ones left
    /// behind.
    /// </summary>
    static readonly Dictionary<string, Action<Cheat>> Tricks = new()
    {
        ["nothing"] = cheat => cheat.Send(MessageCode.PlayerDecision, null),
        ["a text"] = cheat => cheat.Send(MessageCode.PlayerDecision, "decision"),
        ["noise"] = cheat => cheat.Send(MessageCode.PlayerDecision, new byte[] { 0xC1, 7, 9 }),
        ["a decision of no known kind"] = cheat =>
            cheat.Send(
                MessageCode.PlayerDecision,
                PhotonSerializer.Serialize(new SerializablePlayerDecisionContainer(cheat.Next, cheat.Id, "World", [1], 0))
            ),
        ["a damaged decision"] = cheat =>
            cheat.Send(
                MessageCode.PlayerDecision,
                PhotonSerializer.Serialize(
                    new SerializablePlayerDecisionContainer(cheat.Next, cheat.Id, nameof(PayTurnDecision), [0x81, 0xA1], 0)
                )
            ),
        ["an altered decision"] = cheat => cheat.Decide(Throw, seed: 1),
        ["another's decision"] = cheat => cheat.Decide(Throw, cheat.Victim),
        ["another's decision, as altered by him"] = cheat => cheat.Decide(Throw, cheat.Victim, seed: 1),
        ["a decision out of turn"] = cheat => cheat.Decide(new BuyHotelTurnDecision(true, 0)),
        ["a decision for later"] = cheat => cheat.Decide(Throw, ahead: 1),
        ["an old decision"] = cheat =>
            cheat.Send(
                MessageCode.PlayerDecision,
                PhotonSerializer.Serialize(
                    cheat.Client.Decisions!.ModelModificationsHistory.Where(entry => entry.PlayerId == cheat.Id).GetDecisions(Seed).Last()
                )
            ),
        ["a false board"] = cheat =>
        {
            // The reply repeats the number of the question and differs in its low bits, so it fits
            // the question that was just asked.
            cheat.Send(MessageCode.RequestBoardHash, 7 << 20);
            cheat.Send(MessageCode.ResponseBoardHash, 7 << 20 | 5);
        },
        ["a false alarm"] = cheat => cheat.Send(MessageCode.ForceReconnectRequestForPlayer, cheat.Victim),
        ["a false history"] = cheat =>
            cheat.Send(
                MessageCode.DecisionsHistoryObtained,
                PhotonSerializer.Serialize(new HistoryContainer(cheat.Victim, TimeSpan.Zero, []))
            ),
        ["a false refusal"] = cheat => cheat.Send(MessageCode.ReconnectDeclined, PhotonSerializer.Serialize<string[]>([cheat.Victim])),
        ["another's loss"] = cheat => cheat.ChangeSeat(cheat.Victim, nameof(RoomPlayerInfo.State), nameof(PlayerState.Disconnected)),
        ["another's leave"] = cheat => cheat.Send(MessageCode.Leave, cheat.Victim),
        ["another's name"] = cheat => cheat.ChangeSeat(cheat.Id, nameof(RoomPlayerInfo.Id), cheat.Victim),
        ["another's seat"] = cheat =>
            cheat.Send(MessageCode.SwitchPlayerId, PhotonSerializer.Serialize<string[]>([cheat.Victim, cheat.Id])),
        ["seats"] = cheat => cheat.DealSeats(),
    };

    [Fact]
    public void Who_tries_his_dice_before_he_throws_learns_nothing()
    {
        using var match = RoomMatch.WithEverything(2);
        match.Start().RunUntil(() => match.Length > 0);
        var board = match.Clients[0].Board!;
        // What a copy of the dice gave at the beginning of the turn, or null when there is nothing
        // to compare.
        IDiceRollResult? tried = null;
        int thrown = 0,
            foreseen = 0;
        // Asks a copy of the dice as soon as the turn begins, before the real throw. Other turns
        // leave an earlier trial as it is.
        board.Events.ActivePlayerChanged += (_, turn, _) =>
            tried = turn == TurnType.ThrowDice ? board.Chance.Dice.Clone("trial").Generate() : tried;
        board.Events.DiceThrown += (_, roll) =>
        {
            (thrown, foreseen) = (thrown + 1, foreseen + (tried?.Values.SequenceEqual(roll.Values) == true ? 1 : 0));
            // A trial counts for one throw. Left in place, it would be compared again with a throw
            // that had no trial of its own.
            tried = null;
        };
        match.RunUntil(() => thrown == 60);
        // By luck it's one of 36.
        Assert.InRange(foreseen, 0, 12);
    }

    [Fact]
    public void Nobody_loses_his_step_his_seat_or_his_turn_by_what_another_sends()
    {
        using var match = RoomMatch.WithEverything(4);
        // Enough that nobody goes broke, since the match has to outlast the whole list of
        // attempts.
        match.Rules.GeneralSettings.PlayerStartingMoney = 1_000_000_000;
        match.Start();
        var cheat = new Cheat(match);
        match.RunUntil(() => match.Length > 40);
        foreach (var (name, trick) in Tricks)
        {
            // Waits for the victim's turn, so that a decision in his name would fit the current
            // step and has the best chance to be taken for his.
            match.RunUntil(() => cheat.IsVictimAsked);
            int length = match.Length;
            cheat.Client.Do(() => trick(cheat));
            // Five more steps show that the match goes on, the victim's own decision included.
            match.RunUntil(() => match.Length > length + 4);
            Assert.All(match.Clients, client =>
            {
                // The cheat's client may fail, as a result of its own messages. The others may
                // not, and no client, his included, may lose a step.
                Assert.True(client.StepsLost == 0 && (!client.HasFailed || client == cheat.Client), name);
                AssertNothingForgedCounts(client);
                Assert.All(client.Room.RoomPlayersSettings.RoomPlayerInfos, seat => Assert.Equal(PlayerState.Connected, seat.State));
            });
        }
        // Seat 1 is "user1". Each client must have come to suspect him, and nobody else, although
        // several attempts name the victim.
        Assert.All(match.Clients, client => Assert.Equal(["user1"], client.Suspects));
        Assert.True(cheat.Client.HasFailed);
    }

    /// <summary>A record of the right class with the worst that its fields can hold.</summary>
    static object? Worst(Type type, Random random)
    {
        // The random source comes from the caller with a fixed seed, so the same seed draws the
        // same values in the same order.
        T Pick<T>(params T[] values) => random.GetItems(values, 1)[0];
        // Simple types draw from a list of extremes and a few usual values. Any other type is
        // built by its first public constructor with arguments found in the same way, so a
        // decision of an int and a long could become (-1, long.MaxValue). A type whose constructor
        // leads back to itself would never end.
        return type == typeof(int) ? Pick(int.MinValue, -1, 0, 1, 3, 7, 1000, int.MaxValue)
            : type == typeof(long) ? Pick(long.MinValue, 0, long.MaxValue)
            : type == typeof(float) ? Pick(float.NaN, float.PositiveInfinity, -1, 1e30f)
            : type == typeof(bool) ? Pick(true, false)
            : type == typeof(string) ? Pick<string?>(null, "", "1", "2", "3", "1001")
            : type == typeof(GadgetID) ? new GadgetID(Pick<string?>(null, "", "booster", GadgetID.Odd.Value, GadgetID.Chance.Value))
            : type.IsEnum ? Enum.ToObject(type, Pick(-1, 0, 1, 2, 99))
            : type == typeof(IReadOnlyList<int>) ? Pick<int[]?>(null, [], [0, 0, 1], Enumerable.Range(-2, 60).ToArray())
            : type == typeof(IReadOnlyList<AppliedGadget>)
                ? Pick<AppliedGadget[]?>(
                    null,
                    [],
                    [null!],
                    [.. Enumerable.Repeat((AppliedGadget)Worst(typeof(AppliedGadget), random)!, Pick(1, 3, 51))]
                )
            : Activator.CreateInstance(
                type,
                [.. type.GetConstructors()[0].GetParameters().Select(parameter => Worst(parameter.ParameterType, random))]
            );
    }

    /// <summary>What a master could try, who plays the absent and tells newcomers of the match.</summary>
    static readonly Dictionary<string, Action<Cheat>> MastersTricks = new()
    {
        ["another's loss"] = cheat => cheat.ChangeSeat(cheat.Victim, nameof(RoomPlayerInfo.State), nameof(PlayerState.Left)),
        ["another's throw-out"] = cheat =>
            cheat.Client.Room.KickPlayerById(cheat.Client.Room.RoomPlayersSettings.GetRoomPlayerInfo(cheat.Victim)!.RTMultiplayerUserID),
        ["another's decision"] = cheat => cheat.Decide(Throw, cheat.Victim),
        ["other seats"] = cheat => cheat.DealSeats(),
        ["another mode"] = cheat => cheat.Client.Connection.SetProperties(new GameModeSettings { League = true, BetValue = 7 }.ToTable()),
        ["a false end"] = cheat => cheat.Client.Connection.SetProperties(new Dictionary<string, object?> { ["C0"] = 4 }),
        ["a false victory"] = cheat => cheat.Send(MessageCode.ForceGameEnd, null),
        ["a loss that is still to come"] = cheat =>
            cheat.Send(
                MessageCode.ObtainedDisconnectTimestamps,
                PhotonSerializer.Serialize(new Dictionary<int, DateTime> { [2] = DateTime.MaxValue })
            ),
        ["a false standstill"] = cheat => cheat.Send(MessageCode.ForceReconnectRequest, null),
        ["the same log again and again"] = cheat =>
        {
            // Twenty requests at once. The test allows each client to note fewer than two and to
            // send no log.
            for (int i = 0; i < 20; i++)
                cheat.Send(MessageCode.RequestSendLog, null);
        },
    };

    [Fact]
    public void The_master_can_do_no_more_than_anybody_else()
    {
        using var match = RoomMatch.WithEverything(4);
        match.Rules.GeneralSettings.PlayerStartingMoney = 1_000_000_000;
        match.Start();
        // Seat 0 leads the room, which gives this cheat the means of a master, such as setting the
        // properties of the room.
        var cheat = new Cheat(match, 0);
        match.RunUntil(() => match.Length > 40);
        foreach (var (name, trick) in MastersTricks)
        {
            match.RunUntil(() => cheat.IsVictimAsked);
            // The boards are kept to show afterwards that no client has put another in place of
            // its own, as one that started over would.
            var (length, boards) = (match.Length, match.Clients.ConvertAll(client => client.Board));
            cheat.Client.Do(() => trick(cheat));
            match.RunUntil(() => match.Length > length + 4);
            Assert.Equal(boards, match.Clients.ConvertAll(client => client.Board));
            Assert.All(match.Clients, client =>
            {
                // Stricter than for an ordinary player: here the cheat's own client must not fail
                // either, and neither the false end nor the false victory may finish a match.
                Assert.True(client is { StepsLost: 0, HasFailed: false, LogsSent: 0, LogsNoted: < 2, Match.IsGameOver: false }, name);
                AssertNothingForgedCounts(client);
                Assert.All(client.Room.RoomPlayersSettings.RoomPlayerInfos, seat => Assert.Equal(PlayerState.Connected, seat.State));
                // All four are still in the room, so the throw-out had no effect.
                Assert.Equal(4, client.Connection.Room!.Members.Count);
            });
        }
        // The judge has to accept the match as well, and get through at least as many decisions as
        // it has.
        Assert.True(match.Judge().Decisions >= match.Length);
    }

    [Theory, InlineData(1), InlineData(2)]
    public void Whatever_a_player_decides_counts_alike_for_all(int seed)
    {
        using var match = RoomMatch.WithEverything(4).Start();
        var cheat = new Cheat(match);
        var random = new Random(seed);
        // The condition does the work here: whenever it's the cheat's turn, it sends a decision of
        // the requested class with extreme contents. The decision is in turn and in his own name,
        // so the clients have to read its values alike to stay together.
        match.RunUntil(() =>
        {
            if (cheat.Client.Decisions!.Request is { } request && request.Player.Id == cheat.Id)
                cheat.Client.Do(() => cheat.Decide((ITurnDecision)Worst(request.DecisionType, random)!));
            // Wild decisions can end the match early, so a game that is over for all clients
            // counts as finished too.
            return match.Length > 200 || match.Clients.All(client => client.Match!.IsGameOver);
        });
        Assert.All(match.Clients, client => Assert.Equal((0, false), (client.StepsLost, client.HasFailed)));
    }

    [Fact]
    public void Who_comes_back_need_not_believe_the_master()
    {
        using var match = RoomMatch.WithEverything(3).Start();
        var master = match.Clients[0];
        // When somebody asks to come back, the master at once refuses him and sends him an empty
        // history. The returning client therefore has to hold on to what the others tell him.
        master.Messages.Observe(MessageCode.ReturnPlayers, message =>
        {
            void Tell<T>(MessageCode code, T content) =>
                master.Messages.SendEvent(code, PhotonSerializer.Serialize(content), EventReceivers.Others);
            Tell<string[]>(MessageCode.ReconnectDeclined, [message.SenderID]);
            Tell(MessageCode.DecisionsHistoryObtained, new HistoryContainer(message.SenderID, TimeSpan.Zero, []));
        });
        match.RunUntil(() => match.Length > 20);
        match.Kill(match.Clients[2]);
        // "user2" is the user of seat 2, so he comes back to the seat he has just lost.
        var returned = match.Return("user2");
        match.RunUntil(() => !returned.IsReturning, 30);
        int length = match.Length;
        // Twenty more steps with the returned player taking part show that his match is the same
        // as that of the others.
        match.RunUntil(() => match.Length > length + 20);
        Assert.All(match.Clients, client => Assert.Equal((0, false), (client.StepsLost, client.HasFailed)));
    }

    [Fact]
    public void Who_comes_back_judges_as_those_who_stayed()
    {
        using var match = RoomMatch.WithEverything(4).Start();
        // The service would have cut him off by then.
        match.Limits.Now = new ServerLimits { SpareDecisions = 10_000 };
        var cheat = new Cheat(match);
        match.RunUntil(() => match.Length > 10);
        // Seat 3 is killed and brought back four times, to meet different moments of the match
        // with the forged messages.
        for (int i = 0; i < 4; i++)
        {
            match.Kill(match.Clients[3]);
            var returned = match.Return("user3");
            // Sends on every check while he returns, so the messages also arrive in the time when
            // he knows just a part of the match. He has to judge them as those who stayed do, or
            // they would drift apart.
            match.RunUntil(() =>
            {
                cheat.Client.Do(() => cheat.Decide(Throw, ahead: 1));
                cheat.Client.Do(cheat.DealSeats);
                return !returned.IsReturning;
            });
            // Time to play on before the next round, so that a difference picked up during the
            // return can show.
            match.RunFor(20);
        }
        Assert.All(match.Clients, client => Assert.Equal((0, false), (client.StepsLost, client.HasFailed)));
    }

    [Theory, InlineData(0), InlineData(1)]
    public void Nobody_waits_for_ever_for_who_decides_nothing(int seat)
    {
        using var match = RoomMatch.WithEverything(3).Start();
        match.RunUntil(() => match.Length > 10);
        // Gives up the match of this client but leaves its connection alone, so to the others he
        // seems present and just doesn't decide. Seat 0 covers the case where he also leads the
        // room.
        match.Clients[seat].Do(match.Clients[seat].Match!.Release);
        var others = match.Clients.Where((_, place) => place != seat).ToArray();
        int length = others[0].Match!.History.Length;
        // A higher limit than usual, because each turn of the silent player has to run out before
        // the others can go on.
        match.RunUntil(() => others.All(client => client.Match!.History.Length > length + 30), 900);
        Assert.All(others, client => Assert.Equal((0, false), (client.StepsLost, client.HasFailed)));
        Assert.True(match.Judge().Decisions > length + 30);
    }

    [Theory, InlineData(1), InlineData(2)]
    public void Who_asks_and_doubts_without_end_takes_neither_the_line_nor_the_time_of_the_only_other(int cheats)
    {
        // One honest player against one or two cheats, so with two the honest one is outnumbered.
        using var match = RoomMatch.WithEverything(cheats + 1);
        match.Rules.GeneralSettings.PlayerStartingMoney = 1_000_000_000;
        match.Start().RunUntil(() => match.Length > 100);
        // The cheats take the first seats, so the honest player sits on the last one.
        var other = match.Clients[cheats];
        double begin = match.World.Clock.Time;
        int question = 0;
        match.RunUntil(() =>
        {
            // Keeps the cheats to one round in each .05 of the clock: after 3 rounds the next
            // waits until .15 has passed. Without this, every check would send, and the load would
            // depend on how often checks are made.
            if (match.World.Clock.Time - begin < question * .05)
                return match.Length > 150;
            question++;
            // Each cheat asks for a board, gives a false answer, calls for the other to reconnect
            // and asks to come back himself, all with the same question number.
            for (int seat = 0; seat < cheats; seat++)
            {
                var cheat = new Cheat(match, seat);
                cheat.Client.Do(() =>
                {
                    cheat.Send(MessageCode.RequestBoardHash, question << 16);
                    cheat.Send(MessageCode.ResponseBoardHash, question << 16 | 5);
                    cheat.Send(MessageCode.ForceReconnectRequestForPlayer, other.Room.MyPlayerId);
                    cheat.Send(MessageCode.ReturnPlayers, PhotonSerializer.Serialize<string[]>([cheat.Id]));
                });
            }
            return match.Length > 150;
        });
        // At most one step may be lost for each cheat. Before it, the loop has already shown that
        // fifty more decisions got through.
        Assert.InRange(other.StepsLost, 0, cheats);
    }

    [Fact]
    public void A_master_neither_hurries_nor_chooses_for_whoever_is_away()
    {
        using var match = RoomMatch.WithEverything(3).Start();
        match.RunUntil(() => match.Length > 10);
        var cheat = new Cheat(match, 0);
        // Kept before the kill, since `Victim` looks at seat 2 each time it's used.
        string victim = cheat.Victim;
        match.Kill(match.Clients[2]);
        double away = match.World.Clock.Time;
        var decided = new List<double>();
        // The highest index seen so far. Entries at or below it come from a repeated match and
        // would make the times wrong.
        int last = -1;
        cheat.Client.Match!.History.AddedModification += entry =>
        {
            // He may play the match again.
            if (entry.PlayerId == victim && entry.Index > last)
                decided.Add(match.World.Clock.Time);
            last = Math.Max(last, entry.Index);
        };
        double said = away;
        match.RunUntil(() =>
        {
            // More would cost him his line.
            if (cheat.Client.Decisions!.Request?.Player.Id == victim && match.World.Clock.Time > said + 1)
            {
                // At most one attempt in each unit of the clock, and only while the absent player
                // is asked, so the decision always comes for his own turn.
                said = match.World.Clock.Time;
                cheat.Client.Do(() => cheat.Decide(Throw, victim));
            }
            return decided.Count >= 5;
        });
        // The absent player's first decision mustn't come sooner than 6 after the kill, although
        // the master presses from the first turn on.
        Assert.InRange(decided[0] - away, 6, 60);
        // Later decisions keep at least 1.9 apart too, so the master's messages didn't speed them
        // up, and at most 120, so the match didn't stand still.
        Assert.All(decided.Zip(decided.Skip(1)), pair => Assert.InRange(pair.Second - pair.First, 1.9, 120));
        // The decisions that counted for the absent player were therefore not the throw the master
        // had sent.
        AssertNothingForgedCounts(cheat.Client);
    }

    [Fact]
    public void A_master_who_never_asks_for_whoever_is_away_holds_up_nobody()
    {
        using var match = RoomMatch.WithEverything(3).Start();
        match.RunUntil(() => match.Length > 10);
        var (master, honest, gone) = (match.Clients[0], match.Clients[1], match.Clients[2].Room.MyPlayerId);
        match.Kill(match.Clients[2]);
        // He keeps his line, and does nothing at all.
        match.Clients.Remove(master);
        // The time of the latest entry, whoever made it, so that a wait covers just the absent
        // player's own turn.
        double last = match.World.Clock.Time;
        var waits = new List<double>();
        honest.Match!.History.AddedModification += entry =>
        {
            if (entry.PlayerId == gone)
                waits.Add(match.World.Clock.Time - last);
            last = match.World.Clock.Time;
        };
        match.RunUntil(() => waits.Count > 5);
        // Back in the list, so that the match has this client again when it's disposed of.
        match.Clients.Add(master);
        // The first wait also contains the time until the loss is noticed, so it's left out. After
        // that, the others have to step in within 12 by themselves.
        Assert.All(waits.Skip(1), wait => Assert.InRange(wait, 1.9, 12));
    }

    [Fact]
    public void Nobody_is_sent_away_by_what_a_cheat_decides_before_all_others()
    {
        using var match = RoomMatch.WithEverything(3).Start();
        var cheat = new Cheat(match);
        // Sent before the match has run at all, for the step 7 places after the next one. Running
        // past 10 steps brings everyone to that index and beyond it.
        cheat.Client.Do(() => cheat.Decide(Throw, ahead: 7));
        match.RunUntil(() => match.Length > 10);
        Assert.All(match.Clients, client => Assert.Equal((0, false), (client.StepsLost, client.HasFailed)));
    }

    [Fact]
    public void Nobody_decides_as_who_he_will_be_when_he_comes_back()
    {
        using var match = RoomMatch.WithEverything(3);
        match.Rules.GeneralSettings.PlayerStartingMoney = 1_000_000_000;
        match.Start().RunUntil(() => match.Length > 10);
        var (cheat, other) = (match.Clients[1], match.Clients[0]);
        string id = cheat.Room.MyPlayerId;
        cheat.Do(cheat.Match!.Release);
        // Waits until the turn is his, so that the length of the history is the index of the
        // decision he owes.
        match.RunUntil(() => other.Decisions!.Request?.Player.Id == id);
        int length = other.Match!.History.Length;
        // He says it as his time runs out, many times, lest he misses the moment. The service would cut him off by then.
        match.Limits.Now = new ServerLimits { SpareDecisions = 10_000 };
        match.RunFor(118);
        // Speaks for player "4", a number nobody has yet in a room of three. It's the one he gets
        // on his return, which is checked below.
        var answer = new SerializablePlayerDecisionContainer(length, "4", Throw, Seed);
        // Repeats the answer until some decision for this step is in the history.
        match.RunUntil(() =>
        {
            cheat.Do(() => cheat.Messages.SendEvent(MessageCode.PlayerDecision, PhotonSerializer.Serialize(answer), EventReceivers.All));
            return other.Match.History.Length > length;
        });
        match.Kill(cheat);
        // By then his place in the room is free, and he gets another number.
        match.RunFor(8);
        var returned = match.Return("user1");
        match.RunUntil(() => !returned.IsReturning);
        Assert.Equal("4", returned.Room.MyPlayerId);
        // Goes on well past the disputed step with the returned player at the table, and the judge
        // then has to get through that part too.
        match.RunUntil(() => match.Length > length + 20);
        Assert.True(match.Judge().Decisions > length + 20);
    }

    [Fact]
    public void Nobody_is_thrown_out_by_a_master_who_takes_no_seat()
    {
        using var match = RoomMatch.WithEverything(3).Start();
        match.RunUntil(() => match.Length > 10);
        match.Kill(match.Clients[1]);
        // His place at the table is free by then, and his seat still waits for him.
        match.RunFor(7);
        // A bare connection under the name of seat 1, with no match behind it. It's in the room,
        // yet it can't answer for the game.
        using var seatless = match.Rooms.CreateClient("user1");
        // Subscribed before connecting, so that the moment to join isn't missed.
        seatless.ConnectedToMaster += () => seatless.JoinRoom(RoomMatch.RoomName);
        seatless.Connect("eu", "1");
        // This client isn't in the match's list, so it has to be pumped by hand until it's in the
        // room.
        while (seatless.Room == null)
            seatless.Pump();
        match.RunFor(1);
        // The present master hands over his role, so from here on the room is led by someone who
        // does nothing for the match.
        match.Clients[0].Do(() => match.Clients[0].Connection.AppointMaster(seatless.Room.OwnNumber));
        int length = match.Length;
        // The higher limit leaves time for the turns of the absent player, who has nobody to
        // decide for him at once.
        match.RunUntil(() => match.Length > length + 20, 900);
        Assert.All(match.Clients, client => Assert.False(client.HasFailed));
    }
}
