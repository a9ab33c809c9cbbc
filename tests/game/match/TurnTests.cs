/*
 * Plays single turns of a match and checks the owners, money, places and events they leave behind.
 * Tests that begin with TestMatch.Open get players whose own behaviours are released, so a command
 * stops at a request in Decisions and goes on as soon as the test adds an answer, which lets the
 * checks follow in the same Do. The two that build their own TestMatch need a bot or a window to
 * do the deciding. Cells go by their index on the ring: the start is 0, so the first type passed
 * to Open is cell 1.
 */
namespace Mercavia.Tests.Match;

public class TurnTests
{
    [Fact]
    public void A_city_is_bought_built_up_rented_and_bought_out()
    {
        using var match = TestMatch.Open(out var player, out var other, CellType.City, CellType.City);
        var city = match.Board.Map.GetAllCells()[1];
        match.Do(() =>
        {
            var log = match.Decisions;
            var told = new List<string>();
            match.Board.Events.RentPayed += (who, to, rent) => told.Add($"{who.Id} pays {to.Id} {rent}");
            match.Board.Events.RepurchasedCell += (_, who, from, price) => told.Add($"{who.Id} buys from {from.Id} for {price}");

            // Prices are 110,000 a level, the rent of level 1 is 77,000.
            new EnterCityOrResortCommand(match.Board, city).Execute();
            Assert.Equal(3, ((BuyCityTurnConfig)log.Request!.Config).MaxLevel);
            log.Add(player.Id, new BuyCityTurnDecision(1, 0));
            // Levels count from 0, so level 1 costs two steps: 2,000,000 - 2 × 110,000 =
            // 1,780,000.
            Assert.Equal((player, 1, 1_780_000u), (city.GetOwner(), city.Building!.Level, player.PlayerInventory.Money));

            // The command is given no player and acts for the active one, so the turn must pass to
            // the other before he enters.
            match.Board.BoardPlayers.SetActivePlayer(other);
            other.PlayerInventory.AddCard(TestMatch.Card(CardType.DiscountCoupon));
            new EnterCityOrResortCommand(match.Board, city).Execute();
            log.Add(other.Id, new RepurchaseTurnDecision(true, 0));
            // Level -1 declines to build, so the city he has just bought out stays at level 1.
            log.Add(other.Id, new BuyCityTurnDecision(-1, 0));
            // The coupon halves the rent of 77,000 and is used up by it. The buyout costs twice
            // the 220,000 put into the city, which leaves 2,000,000 - 38,500 - 440,000 =
            // 1,521,500.
            Assert.Equal([$"{other.Id} pays {player.Id} 38500", $"{other.Id} buys from {player.Id} for 440000"], told);
            Assert.Equal((other, 1, 1_521_500u), (city.GetOwner(), city.Building.Level, other.PlayerInventory.Money));
            Assert.Empty(other.PlayerInventory.Cards);
            Assert.Null(log.Request);
        });
    }

    [Fact]
    public void What_a_choice_does_not_allow_counts_as_its_empty_answer()
    {
        using var match = TestMatch.Open(out var player, out var other, CellType.City, CellType.City, CellType.City);
        var cells = match.Board.Map.GetAllCells();
        match.Do(() =>
        {
            player.PlayerInventory.Money = 250_000;
            new BuyCityTurnCommand(match.Board, cells[1]).Execute();
            // Level 3 would take four steps, 440,000, and he has 250,000. The answer counts as
            // buying nothing, not as the highest level he could afford.
            match.Decisions.Add(player.Id, new BuyCityTurnDecision(3, 0));
            Assert.Equal((null, 250_000u), (cells[1].GetOwner(), player.PlayerInventory.Money));

            // In debt: cells that aren't his are no answer, so the game sells the cheapest that do.
            match.Board.SetCellLevelAndOwner(1, 0, player);
            match.Board.SetCellLevelAndOwner(2, 0, player);
            match.Board.SetCellLevelAndOwner(3, 0, other);
            new PayTurnCommand(match.Board, player, other, 300_000).Execute();
            // Cell 3 is the other player's and 99 is not on this ring of four. He is 50,000 short,
            // so selling cell 1 for 110,000 is enough and leaves 250,000 + 110,000 - 300,000 =
            // 60,000.
            match.Decisions.Add(player.Id, new PayTurnDecision(PayStrategy.Manual, [3, 99], 0));
            Assert.Equal(
                (null, player, other, 60_000u),
                (cells[1].GetOwner(), cells[2].GetOwner(), cells[3].GetOwner(), player.PlayerInventory.Money)
            );

            // Where only the large one covers it, the small one stays.
            match.Board.SetCellLevelAndOwner(1, 0, player);
            match.Board.SetCellLevelAndOwner(2, 2, player);
            new PayTurnCommand(match.Board, player, other, 350_000).Execute();
            match.Decisions.Add(player.Id, new PayTurnDecision(PayStrategy.Auto, [], 0));
            // With 60,000 in hand he lacks 290,000, which the 110,000 of cell 1 can't cover. Cell
            // 2 alone brings 360,000, so 60,000 + 360,000 - 350,000 = 70,000 remains.
            Assert.Equal((player, null, 70_000u), (cells[1].GetOwner(), cells[2].GetOwner(), player.PlayerInventory.Money));
        });
    }

    [Fact]
    public void Who_owes_more_than_he_has_is_ruined_and_loses_his_place_in_the_round()
    {
        using var match = TestMatch.Open(out var player, out var other, CellType.City);
        match.Do(() =>
        {
            match.Board.SetCellLevelAndOwner(1, 0, player);
            player.PlayerInventory.Money = 10;
            uint before = other.PlayerInventory.Money;
            // His money and his city together come to 110,010, so there is nothing to decide: the
            // ruin is complete when Execute returns, with no answer added. The creditor gets that
            // sum instead of the full debt, and the city goes back to having no owner.
            new PayTurnCommand(match.Board, player, other, 1_000_000).Execute();
            Assert.Equal((true, -1, 0u, 0), (player.IsBankrupt, player.TurnOrder, player.PlayerInventory.Money, other.TurnOrder));
            Assert.Equal(before + 110_010, other.PlayerInventory.Money);
            Assert.Null(match.Board.Map.GetAllCells()[1].GetOwner());
        });
    }

    [Fact]
    public void A_debt_in_anothers_turn_is_the_debtors_to_decide()
    {
        using var match = TestMatch.Open(out var player, out var other, CellType.City);
        match.Do(() =>
        {
            match.Board.SetCellLevelAndOwner(1, 0, other);
            other.PlayerInventory.Money = 0;
            new PayTurnCommand(match.Board, other, player, 100_000).Execute();
            // The request must name the debtor, though the turn is still the first player's.
            // Selling cell 1 covers the 100,000, and paying must not move the turn to him.
            Assert.Equal(other, match.Decisions.Request!.Player);
            match.Decisions.Add(other.Id, new PayTurnDecision(PayStrategy.Auto, [1], 0));
            Assert.Equal(player, match.Board.CurrentActivePlayer);
        });
    }

    [Fact]
    public void Royal_croquet_judges_one_throw_only()
    {
        using var match = TestMatch.Open(
            out var player,
            out _,
            CellType.City,
            CellType.City,
            CellType.City,
            CellType.City,
            CellType.Island
        );
        // The croquet command wraps this same throw, which is then run again by itself to show
        // that nothing of the croquet sticks to it.
        var plain = new ThrowDiceTurnCommand(match.Board, match.Board.Map.GetAllCells()[0]);
        // Puts the player back on the start with one roll and no doubles counted, so that both
        // throws begin alike and the cell reached depends on the throw alone.
        IDiceRollResult Throw(GameplayCommand command)
        {
            player.CurrentCellId = 0;
            player.RollsAllowed = 1;
            player.EqualRollsInARow = 0;
            command.Execute();
            match.Decisions.Add(player.Id, new ThrowDiceTurnDecision([new AppliedGadget(GadgetID.Odd, true)], 0));
            return plain.RollResult!;
        }
        var told = new List<string>();
        match.Board.Events.RoyalCroquetApplied += _ => told.Add("croquet");
        match.Board.Events.PlayerThrowDice += (_, _, goal, _, _) => told.Add($"leads to {goal}");
        match.Do(() =>
        {
            Throw(new RoyalCroquetThrowDiceTurnCommand(match.Board, plain));
            // Croquet sends him to the island at cell 5 whatever the dice show, and holds him
            // there for 3 turns.
            Assert.Equal((5, 3), (player.CurrentCellId, player.RemainingTurnsArrested));
            Assert.Equal(["croquet", "leads to 5"], told);
            player.RemainingTurnsArrested = 0;
            int sum = Throw(plain).Sum;
            // The ring has six cells and he sets out from 0, so a sum of 7, for example, ends on
            // cell 1.
            Assert.Equal(sum % 6, player.CurrentCellId);
            Assert.Equal(0, player.RemainingTurnsArrested);
        });
    }

    [Fact]
    public void Royal_croquet_outlasts_a_flight_that_takes_the_place_of_a_throw()
    {
        // The bots keep their behaviours here, because the cards have to be played in the course
        // of real turns.
        using var match = new TestMatch { Map = TestMaps.Ring([CellType.Start, .. Enumerable.Repeat(CellType.City, 7)]) };
        match.Start();
        var told = new List<string>();
        match.Board.Events.PlayerTraveled += (_, _) => told.Add("flies");
        match.Board.Events.RoyalCroquetApplied += _ => told.Add("croquet");
        match.Do(() =>
        {
            // It binds the throw after the first flight.
            foreach (var card in new[] { CardType.RoyalCroquet, CardType.WonderlandPortal, CardType.WonderlandPortal })
                match[0].PlayerInventory.AddCard(TestMatch.Card(card));
        });
        // A croquet lost to a flight would leave the count at two, and RunUntil would then fail at
        // its time limit.
        match.RunUntil(() => told.Count == 3);
        Assert.Equal(["flies", "flies", "croquet"], told);
    }

    [Fact]
    public void Two_doubles_in_a_row_are_told_once()
    {
        using var match = TestMatch.Open(out var player, out _, [.. Enumerable.Repeat(CellType.City, 12)]);
        int told = 0;
        match.Board.Events.TwoPairsInaRow += () => told++;
        void Throw(GadgetID gadget)
        {
            player.RollsAllowed = 1;
            new ThrowDiceTurnCommand(match.Board, match.Board.Map.GetAllCells()[0]).Execute();
            match.Decisions.Add(player.Id, new ThrowDiceTurnDecision([new AppliedGadget(gadget, true)], 0));
        }
        match.Do(() =>
        {
            // One double is already counted, so the next makes two and raises the event.
            player.EqualRollsInARow = 1;
            Throw(GadgetID.Double);
            // This throw leaves the count at 2, so the event has to depend on the throw just made;
            // going by the count alone would tell it twice.
            Throw(GadgetID.Odd);
            Assert.Equal((2, 1), (player.EqualRollsInARow, told));
        });
    }

    [Fact]
    public void Cards_are_kept_or_send_their_player_away()
    {
        using var match = TestMatch.Open(out var player, out _, CellType.City, CellType.Island, CellType.Chance);
        match.Do(() =>
        {
            void Play(CardType type)
            {
                player.CurrentCellId = 3;
                match.PlayCard(type);
            }
            Play(CardType.BlackMark);
            Assert.Equal((3, true), (player.CurrentCellId, player.PlayerInventory.HasCard(CardType.BlackMark)));
            Play(CardType.StartOver);
            // Open has already given him one lap, and going back to the start adds the second.
            Assert.Equal((0, 2u), (player.CurrentCellId, player.LapsCount));
            Play(CardType.LostIsland);
            Assert.Equal((2, 3), (player.CurrentCellId, player.RemainingTurnsArrested));
            Play(CardType.GoToWorldTournament);
            // With no tournament set the card leaves him where he is; once one is set on cell 1,
            // the same card takes him there.
            Assert.Equal(3, player.CurrentCellId);
            match.Board.GameplayTournaments.SetTournament(new TournamentInfo(player, match.Board.Map.GetAllCells()[1], 1));
            Play(CardType.GoToWorldTournament);
            Assert.Equal(1, player.CurrentCellId);
        });
    }

    [Fact]
    public void A_human_decides_through_his_window()
    {
        using var match = new TestMatch(players: 1) { Map = TestMaps.Ring(CellType.Start, CellType.City) };
        // Replaces the bot in seat 0, which has to happen before the board is made.
        match.Room.RoomPlayersSettings.SetPlayerProperties(0, new RoomPlayerInfo { Id = "1" });
        match.Rules.WinConditions = [];
        // Build makes the View, so the window can be hooked up before play begins. Start finds the
        // board there and doesn't make another.
        match.Build();
        var window = new DiceWindow();
        // A window of another kind throws, so the test can't pass by way of a question it didn't
        // expect.
        match.View.OpenWindow = (id, _) =>
            id == LogicAtomWindowGameplay.WndDiceThrow ? window : throw new InvalidOperationException(id.ToString());
        match.Start().RunUntil(() => window.IsWaiting);
        match.Do(() => window.ForceStrategy(match[0]));
        Assert.IsType<ThrowDiceTurnDecision>(Assert.Single(match.Decisions.Log).Decision);
    }
}
