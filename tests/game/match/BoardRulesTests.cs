/*
 * Checks the rules that the board applies without asking anybody. A test opens a match on a small
 * ring of cells, brings it to a decision where needed, and then changes owners, cards or turns
 * inside match.Do. It reads the result from cells and players, or from the board's events. The
 * cells given to TestMatch.Open are numbered from 1, while TestMaps.Ring counts from 0.
 */
namespace Mercavia.Tests.Match;

/// <summary>What the board works out by itself: rents, wins, whose turn it is, and what the dice lead to.</summary>
public class BoardRulesTests
{
    [Fact]
    public void Rent_rises_by_what_is_held_there_and_falls_with_the_lights()
    {
        CellType[] types = [CellType.City, CellType.City, CellType.City, CellType.Resort, CellType.Resort];
        using var match = TestMatch.Open(out var player, out var other, types);
        var (board, cells) = (match.Board, match.Board.Map.GetAllCells());
        match.Do(() =>
        {
            // The first three cities share a suit, and land is worth a fifth of its price.
            board.SetCellLevelAndOwner(1, 0, player);
            board.SetCellLevelAndOwner(2, 0, player);
            // Two of the three cities do not make a suit yet, so these are the plain rents that
            // everything below is measured by.
            Assert.Equal((22_000, 24_000), (cells[1].GetCurrentRent(), cells[2].GetCurrentRent()));
            // What a buyer is told before.
            var offers = (board.Map.GetRentAt(cells[3], 0, player), board.Map.GetRentAt(cells[3], 0, other));
            board.SetCellLevelAndOwner(3, 0, player);
            // The third city completes the suit and doubles the rents of the other two.
            Assert.Equal((44_000, 48_000), (cells[1].GetCurrentRent(), cells[2].GetCurrentRent()));
            // The rent foretold for this player already counted the full suit, while the other
            // player would get half of it.
            Assert.Equal((cells[3].GetCurrentRent(), cells[3].GetCurrentRent() / 2), offers);
            cells[1].HasFestival = true;
            // Multipliers add up and are not multiplied with each other: the suit and the festival
            // each add one plain rent, so 22,000 x 3 = 66,000 and not 88,000.
            Assert.Equal("66K", cells[1].GetRentText());
            // Giving cell 3 away breaks the suit. Cell 1 keeps only its festival, 2 x 22,000, and
            // cell 2 falls back to 24,000.
            board.AcceptRoyalGift(3, other);
            Assert.Equal((44_000, 24_000), (cells[1].GetCurrentRent(), cells[2].GetCurrentRent()));
            foreach (float tournament in (float[])[2, 4])
            {
                // The rent is foretold before the multiplier is set, and both must agree. With the
                // festival still on, 2 gives 22,000 x 3 = 66,000. Then 4 takes the place of 2 and
                // gives 22,000 x 5 = 110,000.
                double foretold = cells[1].GetRentWith(CellMultiplier.Tournament, tournament);
                cells[1].SetMultiplier(CellMultiplier.Tournament, tournament);
                Assert.Equal((foretold, foretold), (cells[1].GetCurrentRent(), 22_000.0 * (1 + tournament)));
            }

            board.SetCellLevelAndOwner(4, 0, player);
            Assert.Equal(50_000, cells[4].GetCurrentRent());
            board.SetCellLevelAndOwner(5, 1, player);
            // Resorts count by how many are held: two bring 100,000 each, and the level of the
            // second makes no difference.
            Assert.Equal((100_000, 100_000), (cells[4].GetCurrentRent(), cells[5].GetCurrentRent()));

            board.ApplyBlackout(1);
            Assert.Equal((0, "0"), (cells[1].GetCurrentRent(), cells[1].GetRentText()));
            // Cell 1 is named twice and cell 3 belongs to the other player. The sale must cope
            // with both and leave cell 3 with its owner. A sold cell shows no rent at all and is
            // no longer dark.
            board.SellProperty(player, [1, 1, 3]);
            Assert.Equal((other, "", 0), (cells[3].GetOwner(), cells[1].GetRentText(), cells[1].BlackoutDuration));
        });
    }

    /// <summary>
    /// The plain rent is 22,000. A pardon makes it 0 and leaves the coupon unused. A black mark and
    /// a coupon cancel out, 22,000 x 2 / 2, and both are spent. Of two black marks only one is
    /// spent, and a shield does nothing to rent.
    /// </summary>
    [Theory]
    [InlineData("Pardon DiscountCoupon", 0, "DiscountCoupon")]
    [InlineData("BlackMark DiscountCoupon", 22_000, "")]
    [InlineData("BlackMark BlackMark", 44_000, "BlackMark")]
    [InlineData("DiscountCoupon", 11_000, "")]
    [InlineData("Shield", 22_000, "Shield")]
    public void Cards_change_the_rent_by_which_come_first(string held, int paid, string left)
    {
        using var match = TestMatch.Open(out var player, out var other, CellType.City);
        match.Do(() =>
        {
            match.Board.SetCellLevelAndOwner(1, 0, other);
            // Without this the only city could count as a full suit, and the rents would not start
            // from 22,000.
            match.Board.Map.GetAllCells()[1].HasMonopoly = false;
            foreach (string card in held.Split(' '))
                player.PlayerInventory.AddCard(TestMatch.Card(Enum.Parse<CardType>(card)));
            uint before = player.PlayerInventory.Money;
            new PayCellRentCommand(match.Board, player, match.Board.Map.GetAllCells()[1]).Execute();
            Assert.Equal(paid, (int)(before - player.PlayerInventory.Money));
            Assert.Equal(left, string.Join(' ', player.PlayerInventory.Cards.Select(card => card.CardType)));
        });
    }

    /// <summary>A player who has thrown so many doubles throws another.</summary>
    [Theory]
    [InlineData(1, true, "walks, throws again")]
    [InlineData(2, true, "jail")]
    [InlineData(2, false, "walks")]
    // Neither his pawn nor a jail would hand the turn on.
    [InlineData(3, false, "next player")]
    public void Too_many_doubles_end_in_jail_where_there_is_one(int before, bool hasJail, string result)
    {
        var last = hasJail ? CellType.Island : CellType.City;
        // Thirteen cities lie before the last cell, so a throw of up to 12 ends on a city and
        // cannot reach the jail by walking.
        using var match = TestMatch.Open(out var player, out _, [.. Enumerable.Repeat(CellType.City, 13), last]);
        match.Do(() =>
        {
            player.EqualRollsInARow = before;
            // The decision is laid ready with a gadget that makes the throw a double, so the
            // result does not hang on the seed.
            match.Decisions.Add(player.Id, new ThrowDiceTurnDecision([new AppliedGadget(GadgetID.Double, true)], 0));
        });
        // Jail is asked about first, because someone sent there has moved as well.
        string seen =
            player.RemainingTurnsArrested > 0 ? "jail"
            : player.CurrentCellId > 0 ? "walks"
            : "next player";
        Assert.Equal(result, seen + (player.RollsAllowed > 0 ? ", throws again" : ""));
        match.RunUntil(() => match.Decisions.Request != null);
        // Who walks still has the turn at the next question, even when he may not throw again.
        // After jail, or when he never moved, it is another's.
        Assert.Equal(result.StartsWith("walks"), match.Board.CurrentActivePlayer == player);
    }

    [Fact]
    public void The_turn_goes_round_past_the_ruined_and_counts_each_first_seat()
    {
        using var match = new TestMatch(players: 4);
        match.Do(() => match.Build().Start());
        var (players, rotation) = (match.Board.BoardPlayers, new List<string>());
        match.Do(() =>
        {
            players.InitializeFirstPlayer(1);
            match.Board.SetPlayerBankrupt(match[3], false, null);
            // Seat 1 begins, so it has order 0, seat 2 has 1 and seat 0 has 2. The ruined seat 3
            // drops out with -1.
            Assert.Equal([2, 0, 1, -1], match.Board.PlayersHolder.Players.Select(player => player.TurnOrder));
            for (int i = 0; i < 5; i++)
            {
                // Who is held gets his turn all the same, but no second one.
                players.CurrentActivePlayer.RemainingTurnsArrested = players.CurrentActivePlayer == match[0] ? 1 : 0;
                // At i == 2 seat 0 is held and has a throw left, yet the turn goes on to seat 1.
                players.CurrentActivePlayer.RollsAllowed = i == 2 ? 1 : 0;
                players.AwakeNextActivePlayer();
                rotation.Add($"{players.CurrentActivePlayer.NetPlayer.SlotIndex} in {match.Board.BoardTurnCounter.CurrentTurn}");
            }
        });
        // The round goes up when the turn comes back to seat 1, the first one, and not when it
        // comes to seat 0.
        Assert.Equal(["2 in 1", "0 in 1", "1 in 2", "2 in 2", "0 in 2"], rotation);
    }

    [Fact]
    public void An_opponents_trap_springs_behind_ones_own()
    {
        using var match = TestMatch.Open(out var player, out var other, CellType.City, CellType.City, CellType.Island);
        var city = match.Board.Map.GetAllCells()[2];
        match.Do(() =>
        {
            // The player's own trap is laid first, so a search that stopped at the first trap
            // would miss the one behind it.
            city.AddTrap(new Trap(player, TestMatch.Card(CardType.RogueTrap)));
            city.AddTrap(new Trap(other, TestMatch.Card(CardType.RogueTrap)));
            match.Board.PlayerMover.MoveToCell(player, city);
            // The opponent's trap sends him on to cell 3, the island, and is used up; his own
            // stays.
            Assert.Equal((3, player), (player.CurrentCellId, Assert.Single(city.Traps).Owner));
        });
    }

    /// <summary>Three cells of the first side, one of them a resort, are followed by cities of three suits.</summary>
    [Theory]
    [InlineData(WinConditionType.LineMonopolyExceptServices, "1 2", "almost line")]
    [InlineData(WinConditionType.LineMonopolyExceptServices, "1 2 3", "line")]
    [InlineData(WinConditionType.ResortsMonopoly, "3", "almost resorts")]
    [InlineData(WinConditionType.ResortsMonopoly, "3 15", "resorts")]
    [InlineData(WinConditionType.TrippleMonopoly, "1 2 4 5 6 7 8 9 10", "almost suits")]
    [InlineData(WinConditionType.TrippleMonopoly, "1 2 4 5 6 7 8 9 10 11", "suits")]
    public void Property_wins_and_its_last_cell_but_one_is_told(WinConditionType condition, string owned, string result)
    {
        // Sixteen cells make sides of four, so cells 1 to 3 are the first side. The resorts are at
        // 3 and 15.
        var types = Enumerable
            .Range(0, 16)
            .Select(i =>
                i == 0 ? CellType.Start
                : i is 3 or 15 ? CellType.Resort
                : CellType.City
            );
        using var match = new TestMatch { Map = TestMaps.Ring([.. types]) };
        match.Rules.WinConditions = [condition];
        match.Start().RunUntil(() => match.Decisions.Request != null);
        string? told = null;
        var events = match.Board.Events;
        events.PlayerWonLine += () => told = "line";
        events.PlayerWonResorts += () => told = "resorts";
        events.PlayerWonTrippleMonopoly += () => told = "suits";
        events.PlayerAlmostWonLine += _ => told = "almost line";
        events.PlayerAlmostWonResorts += _ => told = "almost resorts";
        events.PlayerAlmostWonTripple += _ => told = "almost suits";
        match.Do(() =>
        {
            foreach (string cell in owned.Split(' '))
            {
                // Cleared before each cell, so only what the last one brings about is compared.
                // With "1 2 3", cell 2 tells of the near win and cell 3 of the win.
                told = null;
                match.Board.SetCellLevelAndOwner(int.Parse(cell), 0, match[0]);
            }
        });
        Assert.Equal(result, told);
    }

    [Fact]
    public void An_obelisk_gives_what_its_map_says_and_no_more()
    {
        var map = TestMaps.Ring(CellType.Start, CellType.Obelisk, CellType.Obelisk, CellType.City);
        // One rent a round goes down to less than nothing, and can be saved up once.
        map.AllCells[1].CellData.CellControlBonusArray = [new(CellControlBonusType.ModifyPlayerPayCellRent, -50_000, 0, 1, 2)];
        // Half is added first and then the fixed sum: 300,000 x 1.5 + 1,000 = 451,000. The other
        // way round it would be 451,500.
        map.AllCells[2].CellData.CellControlBonusArray = [new(CellControlBonusType.ModifyCellPassMoneyReward, 1000, .5f)];
        using var match = new TestMatch { Map = map };
        match.Start().RunUntil(() => match.Decisions.Request != null);
        var (board, player) = (match.Board, match[0]);
        match.Do(() =>
        {
            uint Pay(uint rent)
            {
                player.BonusesHolder.TryApplyBonus(CellControlBonusType.ModifyPlayerPayCellRent, ref rent);
                return rent;
            }
            board.SetCellLevelAndOwner(1, 0, player);
            // Less than nothing is held at 0, which matters for an unsigned number. The second
            // rent is paid in full, as the one use is spent.
            Assert.Equal([0u, 30_000u], [Pay(30_000), Pay(30_000)]);
            for (int round = 0; round < 3; round++)
                board.RefreshCellControlBonuses(player);
            // Three rounds pass, but no more than two uses are kept: 60,000 - 50,000 twice, then
            // the full rent.
            Assert.Equal([10_000u, 10_000u, 60_000u], [Pay(60_000), Pay(60_000), Pay(60_000)]);

            uint Pass() => StartRewardUtils.GetStartMoneyReward(player, board.Map.GetAllCells()[0], board);
            Assert.Equal(300_000u, Pass());
            board.SetCellLevelAndOwner(2, 0, player);
            Assert.Equal(451_000u, Pass());
            board.SellProperty(player, [1, 2]);
            Assert.Equal((60_000u, 300_000u), (Pay(60_000), Pass()));
        });
    }

    [Fact]
    public void A_higher_rent_moves_on_when_its_city_is_lost()
    {
        var map = TestMaps.Ring(CellType.Start, CellType.Obelisk, CellType.City, CellType.City);
        map.AllCells[1].CellData.CellControlBonusArray = [new(CellControlBonusType.ModifyCellRentDynamic, 0, 1)];
        using var match = new TestMatch { Map = map };
        match.Start().RunUntil(() => match.Decisions.Request != null);
        match.Do(() =>
        {
            // The cities come before the obelisk, so there is a city for its bonus to go to as
            // soon as it is taken.
            foreach (int cell in new[] { 2, 3, 1 })
                match.Board.SetCellLevelAndOwner(cell, 0, match[0]);
            var bonus = Assert.Single(match[0].BonusesHolder.Bonuses);
            Assert.NotEqual(bonus.Source, bonus.TargetCell);
            // Whichever city has the bonus is taken away, and the bonus must move to a cell that
            // the player still owns. With both cities gone it falls back on the obelisk itself,
            // which ends the loop.
            for (var lost = bonus.TargetCell!; lost != bonus.Source; lost = bonus.TargetCell!)
            {
                match.Board.SetCellLevelAndOwner(lost.Id, 0, match[1]);
                Assert.Equal(match[0], bonus.TargetCell!.GetOwner());
            }
        });
    }

    /// <summary>A table can be left by all others before its match begins, and any rules can be played there.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Whoever_is_ruined_alone_ends_the_match(bool hasCondition)
    {
        using var match = new TestMatch(players: 1) { Map = TestMaps.Classic() };
        match.Room.GameModeSettings.ModeTwoWithTwo = true;
        // Even with no condition for winning, the match must end once nobody is left to play.
        match.Rules.WinConditions = hasCondition ? [WinConditionType.OthersHaveBankrupted] : [];
        match.Start().RunUntil(() => match.Decisions.Request != null);
        int ends = 0;
        match.Board.Events.PlayerWonBankrupts += () => ends++;
        match.Board.SetPlayerBankrupt(match[0], false, null);
        // The end is looked for when the turn should pass on and finds no one to take it.
        match.Board.GoToNextPlayer();
        match.RunUntil(() => ends > 0);
    }
}
