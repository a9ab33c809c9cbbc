/*
 * Plays single turns in a small match and checks what becomes of the cells and the money. Most
 * tests set levels and owners on the board first, then play a card, which puts a request into
 * `match.Decisions`, answer it with a decision and read the result off the board. The order
 * matters, because the cells on offer depend on the board and the purse at the time the card is
 * played. A card with two steps replaces its first request by a second one once the first is
 * answered. Changes to the match go through `match.Do`.
 */
namespace Mercavia.Tests.Match;

/// <summary>Turns in which a player picks a cell, and what happens to it.</summary>
public class CellTurnTests
{
    /// <summary>
    /// The target starts at level 1 and its owner with no money. An outage leaves the level and
    /// counts 3 of darkness, sabotage takes one level, and the other two clear the cell down to -1.
    /// Only the forced sale pays, so the 220,000 are the whole price of a level 1 city.
    /// </summary>
    [Theory]
    [InlineData(CardType.ElectricityOutage, "level 1, dark for 3, money 0")]
    [InlineData(CardType.Sabotage, "level 0, dark for 0, money 0")]
    [InlineData(CardType.Earthquake, "level -1, dark for 0, money 0")]
    [InlineData(CardType.ForcedSale, "level -1, dark for 0, money 220000")]
    public void An_attack_hits_an_opponents_cell_or_its_shield(CardType card, string result)
    {
        using var match = TestMatch.Open(out var player, out var other, CellType.City, CellType.City, CellType.City);
        var board = match.Board;
        var target = board.Map.GetAllCells()[1];
        match.Do(() =>
        {
            other.PlayerInventory.Money = 0;
            // Cell 1 is the opponent's, cell 2 the player's own, and cell 3 stays without an
            // owner, so there is one valid target and two kinds of wrong one.
            board.SetCellLevelAndOwner(1, 1, other);
            board.SetCellLevelAndOwner(2, 1, player);
            string State() => $"level {target.Building!.Level}, dark for {target.BlackoutDuration}, money {other.PlayerInventory.Money}";
            // The request names the decision class that fits the card. Creating it by reflection
            // lets one test serve four cards, as long as their decisions can be built from a cell
            // and a long.
            void Play(int cell)
            {
                match.PlayCard(card);
                match.Decisions.Add(player.Id, (ITurnDecision)Activator.CreateInstance(match.Decisions.Request!.DecisionType, cell, 0L)!);
            }

            // His own cell, a free cell and no cell at all are no targets. Had one of these picks
            // moved on to cell 1, the level or the darkness checked below would differ.
            Play(2);
            Play(3);
            Play(-1);
            target.HasShield = true;
            // The first valid hit uses up the shield and changes nothing else, so the second one
            // is needed to see the effect of the card.
            Play(1);
            Assert.Equal(("level 1, dark for 0, money 0", false), (State(), target.HasShield));
            Play(1);
            Assert.Equal(result, State());
            Assert.Equal((1, player), (board.Map.GetAllCells()[2].Building!.Level, board.Map.GetAllCells()[2].GetOwner()));
        });
    }

    [Fact]
    public void Hotels_stand_firm_and_team_mates_are_no_opponents()
    {
        using var match = new TestMatch(players: 4) { Map = TestMaps.Ring([CellType.Start, .. Enumerable.Repeat(CellType.City, 6)]) };
        match.Room.GameModeSettings.ModeTwoWithTwo = true;
        match.Start();
        var board = match.Board;
        match.Do(() =>
        {
            // Players 0 and 1 are one side, 2 and 3 the other. Each gets a level 2 city, and
            // players 0 and 2 also get a hotel, which is level 4, on cells 5 and 6.
            foreach (var (cell, owner) in new[] { (1, 0), (2, 1), (3, 2), (4, 3) })
                board.SetCellLevelAndOwner(cell, 2, match[owner]);
            board.SetCellLevelAndOwner(5, 4, match[0]);
            board.SetCellLevelAndOwner(6, 4, match[2]);
            board.Map.GetAllCells()[2].HasShield = true;
            var player = match[0];
            // An outage is the one attack here that may pick the hotel on cell 6. The mate's cell
            // 2 is in none of the four lists of targets.
            Assert.Equal([3, 4, 6], new BlackoutTurnConfig(board, player).CellIds);
            Assert.Equal([3, 4], new EarthquakeTurnConfig(board, player).CellIds);
            Assert.Equal([3, 4], new ForceSellTurnConfig(board, player).CellIds);
            Assert.Equal([3, 4], new SabotageTurnConfig(board, player).CellIds);
            // The own hotel on cell 5 is left out here, and so is the mate's cell 2. The tea party
            // does take the mate's city, while a gift must be one's own and may be a hotel.
            Assert.Equal([1], new ShieldTurnConfig(board, player).CellIds);
            Assert.Equal([1, 2], new TeaPartyTurnConfig(board, player).CellIds);
            Assert.Equal([1, 5], new RoyalGiftTurnConfig(board, player).CellIds);
            Assert.Equal([match[2], match[3]], new PlayerForRoyalGiftTurnConfig(board, player).Players);
        });
    }

    /// <summary>
    /// A level costs 110,000 here. From level 1 to 3 that makes 220,000, so 2,000,000 become
    /// 1,780,000, and the random upgrade stops one level up at 1,890,000. With the whim the
    /// opponent pays: 1,500,000 - 220,000 = 1,280,000.
    /// </summary>
    [Theory]
    [InlineData(CardType.UpgradeSelectedCity, 3, 1_780_000u, 1_500_000u)]
    [InlineData(CardType.UpgradeRandomCity, 2, 1_890_000u, 1_500_000u)]
    [InlineData(CardType.QueenWhim, 3, 2_000_000u, 1_280_000u)]
    public void An_upgrade_builds_on_own_land_and_somebody_pays(CardType card, int level, uint money, uint othersMoney)
    {
        using var match = TestMatch.Open(out var player, out var other, CellType.City, CellType.City);
        match.Do(() =>
        {
            match.Board.SetCellLevelAndOwner(1, 1, player);
            other.PlayerInventory.Money = 1_500_000;
            match.PlayCard(card);
            match.Decisions.Add(
                player.Id,
                card == CardType.UpgradeRandomCity ? new UpgradeRandomCityTurnDecision(0, 0) : new UpgradeCityTurnDecision(1, 0)
            );
            // Picking the city only leads to a second request, which says how far it may be built.
            // It has to be read after the first answer, since it takes the place of the first
            // request.
            var offer = (BuyCityTurnConfig)match.Decisions.Request!.Config;
            match.Decisions.Add(player.Id, new BuyCityTurnDecision(offer.MaxLevel, 0));
            Assert.Equal((level, player), (offer.Cell.Building!.Level, offer.Cell.GetOwner()));
            Assert.Equal((money, othersMoney), (player.PlayerInventory.Money, other.PlayerInventory.Money));
        });
    }

    [Theory, InlineData(CardType.UpgradeSelectedCity), InlineData(CardType.QueenWhim)]
    public void An_upgrade_offers_what_its_payer_can_afford(CardType card)
    {
        using var match = TestMatch.Open(out var player, out var other, CellType.City, CellType.City);
        var payer = card == CardType.QueenWhim ? other : player;
        var told = new List<string>();
        match.Board.Events.CantApplyUpgradeNoBuildings += _ => told.Add("no city");
        match.Board.Events.CantPurchaseMoney += _ => told.Add($"{player.Id} is poor");
        match.Board.Events.OpponentCantPurchaseMoney += _ => told.Add($"{other.Id} is poor");
        match.Do(() =>
        {
            match.PlayCard(card);
            match.Board.SetCellLevelAndOwner(1, 0, player);
            match.Board.SetCellLevelAndOwner(2, 0, player);
            // One short of the 110,000 that the cheaper city costs, so there is land to build on
            // but nothing to offer.
            payer.PlayerInventory.Money = 109_999;
            match.PlayCard(card);
            Assert.Equal(["no city", $"{payer.Id} is poor"], told);
            payer.PlayerInventory.Money = 110_000;
            match.PlayCard(card);
            // Both cities are the player's and at level 0, yet exactly 110,000 pays for cell 1
            // alone, so cell 2 must be missing from the offer.
            Assert.Equal([1], ((UpgradeCityTurnConfig)match.Decisions.Request!.Config).CellIds);
        });
    }

    [Fact]
    public void A_gift_must_be_made_whatever_the_giver_says()
    {
        using var match = TestMatch.Open(out var player, out var other, CellType.City, CellType.City, CellType.City);
        match.Do(() =>
        {
            match.Board.SetCellLevelAndOwner(1, 0, other);
            match.Board.SetCellLevelAndOwner(2, 2, player);
            match.PlayCard(CardType.RoyalGift);
            // Both answers break the rules: cell 1 isn't his to give, and he names himself as the
            // one who gets it. The gift falls back to his only city and his only opponent, and the
            // level goes with it.
            match.Decisions.Add(player.Id, new RoyalGiftTurnDecision(1, 0));
            match.Decisions.Add(player.Id, new PlayerForRoyalGiftTurnDecision(player.Id, 0));
            Assert.Equal((other, 2), (match.Board.Map.GetAllCells()[2].GetOwner(), match.Board.Map.GetAllCells()[2].Building!.Level));

            // He has given away his last city, so the card must end without a question.
            match.PlayCard(CardType.RoyalGift);
            Assert.Null(match.Decisions.Request);
        });
    }

    [Fact]
    public void The_rabbit_hole_pays_for_the_rooms_of_ones_side()
    {
        using var match = TestMatch.Open(out var player, out _, CellType.AliceRoom, CellType.AliceRoom, CellType.City);
        match.Do(() =>
        {
            // Without a room of his own he still gets 50,000. With both rooms, the same card pays
            // 100,000.
            match.PlayCard(CardType.RabbitHole);
            Assert.Equal(2_050_000u, player.PlayerInventory.Money);
            for (int cell = 1; cell <= 3; cell++)
                match.Board.SetCellLevelAndOwner(cell, 0, player);
            match.PlayCard(CardType.RabbitHole);
            Assert.Equal(2_150_000u, player.PlayerInventory.Money);
        });
    }

    [Fact]
    public void Who_lands_on_the_start_without_a_city_throws_again()
    {
        using var match = new TestMatch { Map = TestMaps.Ring(CellType.Start, CellType.Start, CellType.Start) };
        match.Start().RunUntil(() => match.Decisions.Log.Count > 20);
        var log = match.Decisions.Log;
        // Starts at 1 because each entry is held against the one before: after a choice on the
        // start, the same player must throw next.
        for (int i = 1; i < log.Count; i++)
            if (log[i - 1].Decision is StartCellTurnDecision)
                Assert.Equal((log[i - 1].PlayerId, typeof(ThrowDiceTurnDecision)), (log[i].PlayerId, log[i].Decision!.GetType()));
        // Without such an entry the loop above would have compared nothing and passed.
        Assert.Contains(log, entry => entry.Decision is StartCellTurnDecision);
    }

    [Fact]
    public void The_start_upgrades_only_what_is_there()
    {
        using var match = TestMatch.Open(out var player, out _, CellType.City);
        match.Do(() =>
        {
            void Land()
            {
                // Set to none before each landing, so that a roll seen afterwards was granted by
                // this one.
                player.RollsAllowed = 0;
                new EnterStartCellCommand(match.Board, match.Board.Map.GetAllCells()[0]).Execute();
                match.Decisions.Add(player.Id, new StartCellTurnDecision((int)StartCellEffectType.UpgradeChosenCity, 0));
            }
            Land();
            Assert.Equal((1, null), (player.RollsAllowed, match.Decisions.Request));
            match.Board.SetCellLevelAndOwner(1, 0, player);
            Land();
            Assert.IsType<UpgradeCityTurnConfig>(match.Decisions.Request!.Config);
            Assert.Equal(0, player.RollsAllowed);
        });
    }

    [Fact]
    public void A_tea_party_raises_a_city_to_its_hotel_for_less_than_all_money()
    {
        using var match = TestMatch.Open(out var player, out _, CellType.City, CellType.TeaParty, CellType.AliceRoom);
        var city = match.Board.Map.GetAllCells()[1];
        string? refused = null;
        match.Board.Events.SetTeaPartyFailed_NoCities += _ => refused = "no cities";
        match.Board.Events.SetTeaPartyFailed_NoMoney += _ => refused = "no money";
        match.Board.Events.BuyHotelFailed_RoyalRevenge += _ => refused = "revenge";
        string? Refuse()
        {
            // Cleared first, so that null means this attempt raised none of the three events.
            refused = null;
            new TeaPartyTurnCommand(match.Board).Execute();
            return refused;
        }
        match.Do(() =>
        {
            Assert.Equal("no cities", Refuse());
            // From level 2 it's one level for 110,000 and the hotel for twice as much.
            match.Board.SetCellLevelAndOwner(1, 2, player);
            player.PlayerInventory.Money = 330_000;
            // 110,000 + 220,000 = 330,000 is exactly what he has, and that is refused: the party
            // must leave something over. One more is enough, and that 1 is what remains at the
            // end.
            Assert.Equal("no money", Refuse());
            player.PlayerInventory.Money++;
            player.PlayerInventory.AddCard(TestMatch.Card(CardType.RoyalRevenge));
            Assert.Equal("revenge", Refuse());
            match.Board.SetCellLevelAndOwner(3, 0, player);
            // The card that forbids the hotel doesn't keep an Alice room from being a candidate.
            Assert.True(TeaPartyTurnConfig.IsCandidate(match.Board.Map.GetCellById(3)!, player));
            // Frees the room again, so that the city is the only candidate when the party is held.
            match.Board.SetCellLevelAndOwner(3, -1, null);
            player.PlayerInventory.RemoveCard(CardType.RoyalRevenge);
            Assert.Null(Refuse());
            match.Decisions.Add(player.Id, new TeaPartyTurnDecision(1, 0));
            Assert.Equal((true, 1u, 1), (city.Building!.IsHotel, player.PlayerInventory.Money, player.HotelsBuilt));
        });
    }
}
