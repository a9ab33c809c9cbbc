/*
 * Plays single steps of a match and checks the money, cells, cards and rolls they leave behind. As
 * a rule a test opens a match of two on a tiny board, where the listed cells get the ids from 1
 * and cell 0 comes before them. Inside match.Do it executes a command or plays a card; if that
 * puts a request into match.Decisions, the test answers with Add and reads the outcome right
 * after. The request must come before its answer. Two tests differ: in one the bots answer for
 * themselves, and in the other the strategy selectors are called directly.
 */
namespace Mercavia.Tests.Match;

/// <summary>What happens at tournaments, on travel, in traps and on the island, and what players give each other by card.</summary>
public class PlaceTurnTests
{
    [Fact]
    public void A_tournament_costs_its_fee_where_one_is_held()
    {
        using var match = TestMatch.Open(out var player, out var other, CellType.City, CellType.Resort, CellType.City, CellType.Tournament);
        var board = match.Board;
        string? refused = null;
        board.Events.SetTournamentFailed_NoCities += _ => refused = "no cities";
        board.Events.SetTournamentFailed_NoMoney += _ => refused = "no money";
        board.Events.SetTournamentFailed_ZeroMultiplier += _ => refused = "rules";
        // Runs the command of cell 4 without moving anyone there, so it can be repeated after each
        // change of money or property.
        void Land() => new EnterTournamentCellCommand(board, board.Map.GetAllCells()[4]).Execute();
        match.Do(() =>
        {
            Land();
            Assert.Equal("no cities", refused);
            board.SetCellLevelAndOwner(1, 1, player);
            board.SetCellLevelAndOwner(2, 0, player);
            board.SetCellLevelAndOwner(3, 1, other);
            // The fee is 50,000: with 49,999 he is refused, and further down 100,000 becomes
            // 50,000.
            player.PlayerInventory.Money = 49_999;
            Land();
            Assert.Equal("no money", refused);
            player.PlayerInventory.Money = 100_000;

            Land();
            // Cell 3 belongs to the other player, so this answer costs nothing and starts no
            // tournament. The command is then run again for a second request.
            match.Decisions.Add(player.Id, new TournamentTurnDecision(3, 0, 1));
            Assert.Equal((100_000u, false), (player.PlayerInventory.Money, board.Map.GetAllCells()[3].HasTournament));
            Land();
            // The multiplier in the answer is not taken over: 50 is sent, and the cell still ends
            // at 2.
            match.Decisions.Add(player.Id, new TournamentTurnDecision(1, 0, BonusMultiplier: 50));
            Assert.Equal((50_000u, 2f), (player.PlayerInventory.Money, board.Map.GetAllCells()[1].GetTotalMultipler()));

            // Ten times the rent is the most, festival included.
            board.Map.GetAllCells()[2].SetMultiplier(CellMultiplier.Tournament, 9);
            // At 9 there is room for one more step, so cell 2 is still offered. The festival uses
            // up that room, and the next list has cell 1 only.
            Assert.Equal([1, 2], new TournamentTurnConfig(board, player, 0, 1).CellIds);
            board.Map.GetAllCells()[2].HasFestival = true;
            Assert.Equal([1], new TournamentTurnConfig(board, player, 0, 1).CellIds);

            // The variable still says "no money" from before, so the card has to raise the third
            // event for the check to pass.
            board.RulesConfig.GeneralSettings.MaxTournamentModifier = 0;
            match.PlayCard(CardType.SelectWorldTournament);
            Assert.Equal("rules", refused);
        });
    }

    [Fact]
    public void The_board_holds_one_court_trap_that_grows()
    {
        using var match = TestMatch.Open(out var player, out var other, [.. Enumerable.Repeat(CellType.City, 10), CellType.Island]);
        var board = match.Board;
        match.Do(() =>
        {
            // Plays the card for one player and answers its request. A negative choice sends cell
            // -1, which no offer contains. The offered ids are returned because where the trap may
            // go is itself under test.
            IReadOnlyList<int> Lay(Player by, int choice)
            {
                board.BoardPlayers.SetActivePlayer(by);
                match.PlayCard(CardType.CourtSession);
                var offer = ((TrapTurnConfig)match.Decisions.Request!.Config).CellIds;
                match.Decisions.Add(by.Id, new TrapTurnDecision(true, choice < 0 ? -1 : offer[choice], 0));
                return offer;
            }
            // Assert.Single fails for none as well as for two, so a call to this also proves that
            // exactly one cell has a court trap.
            int Court() => Assert.Single(board.Map.GetAllCells(), cell => cell.Traps.Any(trap => trap is CourtTrap)).Id;

            Lay(other, 2);
            var offer = Lay(player, 3);
            // Whole-number division by 3 splits the twelve cells into four groups, from 0 to 2 up
            // to 9 to 11, and the offer has one cell out of each.
            Assert.Equal([0, 1, 2, 3], offer.Select(cell => cell / 3));
            // The other player had laid his on the third cell of his offer. After this laying only
            // the new place is left.
            Assert.Equal(offer[3], Court());
            // It can't be laid anywhere else now, whatever is sent.
            Assert.Equal([offer[3]], Lay(player, -1));

            player.PlayerInventory.Money = 0;
            other.PlayerInventory.Money = 1_000_001;
            // Arriving springs the trap: the victim is taken to the island, cell 11, for three
            // turns. The player, set to 0 above so that his gain shows directly, gets 200,000,
            // which is a fifth of 1,000,001 rounded down.
            board.PlayerMover.MoveToCell(other, board.Map.GetAllCells()[Court()]);
            Assert.Equal((200_000u, 11, 3), (player.PlayerInventory.Money, other.CurrentCellId, other.RemainingTurnsArrested));
            Assert.DoesNotContain(board.Map.GetAllCells(), cell => cell.Traps.Count > 0);

            player.IsBankrupt = true;
            // A bankrupt owner gets nothing and the victim pays nothing: 1,000,001 less the first
            // 200,000 is still 800,001.
            board.TrapProcessor.TriggerTrap(other, new CourtTrap(player, TestMatch.Card(CardType.CourtSession)));
            Assert.Equal((200_000u, 800_001u), (player.PlayerInventory.Money, other.PlayerInventory.Money));
        });
    }

    [Fact]
    public void A_trap_of_the_board_holds_its_victim_who_lays_another()
    {
        using var match = TestMatch.Open(out var player, out _, CellType.RogueTrap);
        match.Do(() =>
        {
            new SetRogueTrapTurnCommand(match.Board, match.Board.Map.GetAllCells()[1]).Execute();
            // The answer puts the new trap on cell 0. The three turns of arrest fall on the one
            // who lays it, as cell 1 has caught him.
            match.Decisions.Add(player.Id, new TrapTurnDecision(true, 0, 0));
            Assert.Equal(3, player.RemainingTurnsArrested);
            Assert.Equal(
                (player, CardType.RogueTrap),
                match.Board.Map.GetAllCells()[0].Traps.Select(trap => (trap.Owner, trap.Card.CardType)).Single()
            );
        });
    }

    /// <summary>The release costs 100,000. Whoever has neither that nor the card rolls.</summary>
    [Theory]
    [InlineData(EscapeIslandStrategy.Pay, 100_000u, false, false, "out with 0")]
    [InlineData(EscapeIslandStrategy.Pay, 99_999u, true, false, "held with 99999 and a card")]
    [InlineData(EscapeIslandStrategy.Card, 5u, true, false, "out with 5")]
    [InlineData(EscapeIslandStrategy.Card, 100_000u, false, false, "held with 100000")]
    [InlineData(EscapeIslandStrategy.Roll, 100_000u, false, false, "held with 100000")]
    [InlineData(EscapeIslandStrategy.Roll, 100_000u, false, true, "out with 100000 on the way, and throws again")]
    [InlineData(EscapeIslandStrategy.Roll, 100_000u, false, true, "out with 100000 on the way", false)]
    public void Money_a_card_or_a_double_opens_the_island(
        EscapeIslandStrategy strategy,
        uint money,
        bool hasCard,
        bool isDouble,
        string result,
        bool givesThrow = true
    )
    {
        // Twelve cities follow the island, so even a throw of 12 from cell 1 ends on cell 13, the
        // last one. The start is not passed, and no money for a lap gets into the sums compared
        // below.
        using var match = TestMatch.Open(out var player, out _, [CellType.Island, .. Enumerable.Repeat(CellType.City, 12)]);
        match.Do(() =>
        {
            match.Board.RulesConfig.ThrowDiceRules = givesThrow ? [ThrowDiceRule.ThrowDiceAgainIfEquals] : [];
            player.RollsAllowed = 1;
            var dice = match.Board.Chance.Dice;
            // A clone shows the coming throw. While that is not of the wanted kind, the real dice
            // are thrown once to get past it, so the command later meets a double, or none, as the
            // case demands.
            while (dice.Clone("next").Generate().IsEqual != isDouble)
                dice.Generate();
            player.CurrentCellId = 1;
            player.PlayerInventory.Money = money;
            if (hasCard)
                player.PlayerInventory.AddCard(TestMatch.Card(CardType.RoadHome));
            var island = match.Board.Map.GetAllCells()[1];
            int firstTries = 0;
            match.Board.Events.EscapedJailFirstTry += () => firstTries++;
            // He has to be held before the command runs, since "out" and "held" are told apart
            // below by the turns of arrest that remain.
            match.Board.ArrestPlayer(player, island.CellData.TrapSettings.TrapDuration);
            new EscapeIslandTurnCommand(match.Board, island).Execute();
            // With 99,999 he is 1 short of the price, so Pay turns into a throw. As that is no
            // double, he stays held and keeps both his money and his card.
            match.Decisions.Add(player.Id, new EscapeIslandTurnDecision(strategy, 0));
            // Who neither pays nor has the card throws.
            Assert.Equal(result.StartsWith("held") || isDouble ? 1 : 0, firstTries);
            // The state is put into words to be compared with the case. Rolls are mentioned only
            // if he has moved, so what paying or the card does to them is not checked here.
            Assert.Equal(
                result,
                (player.RemainingTurnsArrested == 0 ? "out" : "held")
                    + $" with {player.PlayerInventory.Money}"
                    + (player.PlayerInventory.HasCard(CardType.RoadHome) ? " and a card" : "")
                    + (player.CurrentCellId != 1 ? " on the way" : "")
                    + (player.CurrentCellId != 1 && player.RollsAllowed > 0 ? ", and throws again" : "")
            );
        });
    }

    [Fact]
    public void A_flight_is_paid_and_takes_the_place_of_a_throw_that_was_left()
    {
        using var match = TestMatch.Open(out var player, out var other, CellType.Travel, CellType.City, CellType.City, CellType.City);
        var board = match.Board;
        match.Do(() =>
        {
            board.SetCellLevelAndOwner(2, 0, other);
            board.SetCellLevelAndOwner(3, 0, player);
            // Sets the same state before each flight, so that money and rolls show what this one
            // command took. Cell 2 belongs to the other player and is not offered; his own city
            // and the free one are.
            void Fly(GameplayCommand command, int target)
            {
                player.CurrentCellId = 1;
                player.RollsAllowed = 1;
                player.PlayerInventory.Money = 60_000;
                command.Execute();
                Assert.Equal([3, 4], ((TravelTurnConfig)match.Decisions.Request!.Config).CellIds);
                match.Decisions.Add(player.Id, new TravelTurnDecision(target, 0));
            }
            (int, int, uint) State() => (player.CurrentCellId, player.RollsAllowed, player.PlayerInventory.Money);

            // Target 2 was not offered, so he stays on cell 1 with his roll and his 60,000.
            Fly(new EnterTravelCellCommand(board, board.Map.GetAllCells()[1]), 2);
            Assert.Equal((1, 1, 60_000u), State());
            // EnterTravelCellCommand takes the roll as well as the 50,000. TravelTurnCommand below
            // takes the money only and leaves the roll at 1.
            Fly(new EnterTravelCellCommand(board, board.Map.GetAllCells()[1]), 4);
            Assert.Equal((4, 0, 10_000u), State());
            Fly(new TravelTurnCommand(board, board.Map.GetAllCells()[1]), 4);
            Assert.Equal((4, 1, 10_000u), State());

            // Without a throw he waits for his next turn, and is told so.
            Player? waiting = null;
            board.Events.TripAroundtheWorld += who => waiting = who;
            player.RollsAllowed = 0;
            new EnterTravelCellCommand(board, board.Map.GetAllCells()[1]).Execute();
            Assert.Equal(player, waiting);
        });
    }

    /// <summary>
    /// To accept is to be carried away for nothing, to refuse is to stay for 50,000. In the last
    /// case nobody answers, and true is just the outcome expected of 49,999.
    /// </summary>
    [Theory, InlineData(60_000u, true), InlineData(60_000u, false), InlineData(49_999u, true)]
    public void Who_cannot_pay_to_stay_is_carried_away(uint money, bool accepts)
    {
        using var match = TestMatch.Open(out var player, out _, CellType.TravelWonderland, CellType.City);
        match.Do(() =>
        {
            player.CurrentCellId = 1;
            player.PlayerInventory.Money = money;
            // A flight that passes the start could otherwise bring in lap money and spoil the
            // comparison at the end.
            match.Board.RulesConfig.GeneralSettings.PlayersLapMoney = 0;
            new RandomTravelTurnCommand(match.Board, match.Board.Map.GetAllCells()[1]).Execute();
            // Who is below the price gets no choice: the command moves him without an answer.
            if (money >= 50_000)
                match.Decisions.Add(player.Id, new RandomTravelTurnDecision(accepts, 1, 0));
            Assert.Equal(accepts, player.CurrentCellId != 1);
            Assert.Equal(accepts ? money : money - 50_000, player.PlayerInventory.Money);
        });
    }

    [Theory, InlineData(0, ""), InlineData(1, "WonderlandPortal")]
    public void Who_is_held_flies_later_but_must_throw_a_double_next(int arrest, string kept)
    {
        using var match = TestMatch.Open(out var player, out _, CellType.City, CellType.City);
        match.Do(() =>
        {
            foreach (var card in new[] { CardType.WonderlandPortal, CardType.RoyalCroquet })
                player.PlayerInventory.AddCard(TestMatch.Card(card));
            // RoyalCroquet is used up in both cases. The portal depends on the arrest: with no
            // turn left it is used as well, with one left it stays in his hand.
            player.RemainingTurnsArrested = arrest;
            new ChanceCardsCommandsExecutor(match.Board).ProcessPlayerCards(player);
            Assert.Equal(kept, string.Join(' ', player.PlayerInventory.Cards.Select(card => card.CardType)));
        });
    }

    /// <summary>Of four players the first draws; the second is his team-mate, if there are teams. The last is the richest.</summary>
    [Theory]
    [InlineData(CardType.ReportToQueen, CardType.BlackMark, true, 3)]
    [InlineData(CardType.RoyalRevenge, CardType.RoyalRevenge, false, 3)]
    [InlineData(CardType.RoyalCroquet, CardType.RoyalCroquet, false, 3)]
    [InlineData(CardType.Pardon, CardType.Pardon, true, 1)]
    [InlineData(CardType.Pardon, CardType.Pardon, false, 2)]
    [InlineData(CardType.Pardon, CardType.Pardon, false, 1, 2)]
    public void Bots_harm_the_richest_and_help_their_own_or_the_poorest(
        CardType drawn,
        CardType given,
        bool inTeams,
        int receiver,
        int bankrupt = -1
    )
    {
        using var match = new TestMatch(players: 4);
        match.Room.GameModeSettings.ModeTwoWithTwo = inTeams;
        // The match has to be under way, with a first request made, before seat 0 is put in charge
        // of the turn.
        match.Start().RunUntil(() => match.Decisions.Request != null);
        match.Do(() =>
        {
            match.Board.BoardPlayers.SetActivePlayer(match[0]);
            // Seat 0 has the most but is the one who draws, so harm falls on seat 3 with 700.
            // Pardon goes to the partner on seat 1 in teams, though seat 2 is poorer. Without
            // teams it goes to seat 2 with 100, or to seat 1 with 500 once seat 2 is bankrupt.
            foreach (var (seat, money) in new[] { (0, 900u), (1, 500u), (2, 100u), (3, 700u) })
                match[seat].PlayerInventory.Money = money;
            if (bankrupt >= 0)
                match[bankrupt].IsBankrupt = true;
            match.PlayCard(drawn);
        });
        // No answer is added by the test: the match runs on until the bot's own decision is in the
        // log.
        match.RunUntil(() => match.Decisions.Log.Count > 0);
        Assert.Equal(given, Assert.Single(match[receiver].PlayerInventory.Cards).CardType);
    }

    [Theory, InlineData(false, 2_010_000u), InlineData(true, 2_025_000u)]
    public void For_a_birthday_opponents_give_what_they_have_or_more(bool canForce, uint money)
    {
        using var match = TestMatch.Open(out var player, out var other, CellType.City);
        match.Do(() =>
        {
            match.Board.RulesConfig.GeneralSettings.CanCardsForcePay = canForce;
            match.Board.SetCellLevelAndOwner(1, 0, other);
            // He has less than the present of 25,000. If payment can't be forced he gives these
            // 10,000 and no more; if it can, he has to answer for the rest with his city on cell
            // 1.
            other.PlayerInventory.Money = 10_000;
            match.PlayCard(CardType.HappyBirthday);
            if (canForce)
                match.Decisions.Add(other.Id, new PayTurnDecision(PayStrategy.Auto, [1], 0));
            // The other player may have had to decide in between, yet the turn must still belong
            // to the one who played the card.
            Assert.Equal((money, player), (player.PlayerInventory.Money, match.Board.CurrentActivePlayer));
        });
    }

    [Theory, InlineData(PlayerState.Connected, true), InlineData(PlayerState.Disconnected, false)]
    public void Nobody_can_give_up_an_absent_player_who_has_enough(PlayerState state, bool isRuined)
    {
        using var match = TestMatch.Open(out var player, out _, CellType.City);
        match.Do(() =>
        {
            match.Board.SetCellLevelAndOwner(1, 0, player);
            // Cash of 10 does not cover the 20 he owes, but he has a city to sell, so giving up is
            // a choice. It is accepted from a connected player and not for a disconnected one.
            player.PlayerInventory.Money = 10;
            player.PlayerState = state;
            // It stays null until OnMoneyPayed runs, and null == 0 is false. A ruined player must
            // therefore have had the callback and have nothing left.
            uint? left = null;
            new PayTurnCommand(match.Board, player, null, 20) { OnMoneyPayed = () => left = player.PlayerInventory.Money }.Execute();
            match.Decisions.Add(player.Id, new PayTurnDecision(PayStrategy.Bankrupt, [1], 0));
            // Nobody thanks a ruined man.
            Assert.Equal((isRuined, isRuined), (player.IsBankrupt, left == 0));
        });
    }

    [Fact]
    public void Random_presents_are_whole_bills_and_drawn_for_everybody()
    {
        using var match = TestMatch.Open(out var player, out var other, CellType.City);
        match.Do(() =>
        {
            // The clone has to be taken before the card is played, because the card draws its own
            // numbers from Common.
            var chance = match.Board.Chance.Common.Clone();
            // One number is drawn per player in the order of the list, including the one who gets
            // the presents; leaving him out would shift the rest. A draw of 3 makes 30,000 and
            // ends in 2,030,000 and 1,970,000.
            uint[] draws = [.. match.Board.PlayersHolder.Players.Select(_ => 10_000 * (uint)chance.Next(1, 6))];
            match.PlayCard(CardType.HappyBirthdayRandom);
            uint present = draws[other.NetPlayer.SlotIndex];
            Assert.Equal((2_000_000 + present, 2_000_000 - present), (player.PlayerInventory.Money, other.PlayerInventory.Money));
        });
    }

    [Theory, InlineData(60_000u, 10_000u, false), InlineData(30u, 0u, false), InlineData(0u, 0u, true)]
    public void A_fine_takes_cash_and_ruins_only_who_has_nothing(uint money, uint left, bool isRuined)
    {
        using var match = TestMatch.Open(out var player, out _, CellType.City);
        match.Do(() =>
        {
            // The fine is 50,000. Who has 30 loses just those and plays on; who has 0 is out.
            player.PlayerInventory.Money = money;
            match.PlayCard(CardType.Fine);
            Assert.Equal((left, isRuined), (player.PlayerInventory.Money, player.IsBankrupt));
        });
    }

    /// <summary>
    /// A window without a screen, closed by the test with whatever result it wants to try.
    /// </summary>
    sealed class Window : ITurnWindow
    {
        public event Action<WindowResult>? Closed;

        /// <summary>
        /// With no subscriber this does nothing, so the selector must have been asked before the
        /// window is closed.
        /// </summary>
        public void Close(WindowResult result) => Closed?.Invoke(result);
    }

    [Fact]
    public void How_a_window_closes_is_the_answer_and_a_late_player_rolls_or_flies()
    {
        using var match = TestMatch.Open(out var player, out var other, CellType.Island, CellType.TravelWonderland);
        var window = new Window();
        // Keeps hold of the newest window, so that Answer closes the one its own selector has
        // opened.
        match.View.OpenWindow = (_, _) => window = new Window();
        match.Do(() =>
        {
            // Asks the selector and returns the decision that reaches the callback. A result
            // closes the window as a click would; null stands for a late player, whose decision is
            // forced. If no decision arrives, the caller fails on reading a property of null.
            T Answer<T>(IStrategySelector selector, TurnConfigBase<T> config, WindowResult? result)
                where T : class, ITurnDecision
            {
                T? answer = null;
                selector.SelectStrategy(config, (decision, _) => answer = (T)decision);
                if (result != null)
                    window.Close(result.Value);
                else
                    ((IForceStrategySelector)selector).ForceStrategy(player);
                return answer!;
            }
            StrategySeat Seat(TurnType type) => new(player, match.Board, match.View, type);

            var escape = new GuiEscapeIslandStrategySelector(Seat(TurnType.EscapeIsland));
            var island = new EscapeIslandTurnConfig(match.Board, player, 1);
            Assert.Equal(EscapeIslandStrategy.Pay, Answer(escape, island, WindowResult.Pay).Strategy);
            Assert.Equal(EscapeIslandStrategy.Card, Answer(escape, island, WindowResult.Card).Strategy);
            Assert.Equal(EscapeIslandStrategy.Roll, Answer(escape, island, null).Strategy);

            // Nobody has seen the window yet. The debt is due all the same.
            var debt = new GuiPayStrategySelector(Seat(TurnType.Pay));
            Assert.Equal(PayStrategy.Auto, Answer(debt, new PayTurnConfig(match.Board, player, 1), null).Strategy);

            var travel = new GuiRandomTravelStrategySelector(Seat(TurnType.RandomTravel));
            var flight = new RandomTravelTurnConfig(match.Board, 1);
            // Paying here buys the right to stay, so Pay means that the flight is not accepted.
            Assert.False(Answer(travel, flight, WindowResult.Pay).IsAccepted);
            Assert.True(Answer(travel, flight, null).IsAccepted);

            var buyout = new GuiRepurchaseStrategySelector(Seat(TurnType.Repurchase));
            var city = new RepurchaseTurnConfig(match.Board, player, match.Board.Map.GetAllCells()[1]);
            // The forced answer is no, so being late does not buy anything.
            Assert.False(Answer(buyout, city, null).IsConfirmed);
            Assert.True(Answer(buyout, city, WindowResult.Yes).IsConfirmed);

            var pardon = new GuiGivePlayerCardStrategySelector(Seat(TurnType.PlayerForPardon));
            // The forced choice may fall on either of the two offered players, so only membership
            // is checked.
            Assert.Contains(
                Answer(pardon, new GivePlayerCardTurnConfig(match.Board, [player, other]), null).PlayerId,
                new[] { player.Id, other.Id }
            );
        });
    }
}
