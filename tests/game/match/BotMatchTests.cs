/*
 * Lets bots play whole matches to find those that stand still, skip a turn or come out differently
 * from the same seed. Play runs a match to its end and puts the outcome into one text that can be
 * compared. TakeTurns removes the conditions for winning and watches that each turn is used, for
 * rings made of one card or one kind of cell. The last tests mix everything and check the limit on
 * a match's length.
 */
namespace Mercavia.Tests.Match;

public class BotMatchTests
{
    /// <summary>How a match ended, and everything that two clients would have to agree on.</summary>
    static string Play(int seed, int players)
    {
        using var match = new TestMatch(players, seed);
        match.Cards.Entries =
        [
            .. Enum.GetValues<CardType>().Where(card => card != CardType.None).Select(card => new CardInfo(CardDeckType.Classic, card, 1)),
        ];
        match.Build();
        string? end = null;
        void End(string how)
        {
            // Only the first win is kept, as one event may be followed by others.
            end ??= how;
            match.Board.Stop();
        }
        match.Board.Events.PlayerWonBankrupts += () => End("bankrupt");
        match.Board.Events.PlayerWonLine += () => End("line");
        match.Board.Events.PlayerWonTrippleMonopoly += () => End("suits");
        match.Board.Events.PlayerWonResorts += () => End("resorts");
        match.Board.Events.PlayerWonTime += () => End("time");
        match.Start().RunUntil(() => end != null);
        return $"{end} after {match.Decisions.Log.Count} decisions: "
            + string.Join(" ", match.Board.PlayersHolder.Players.Select(player => $"{player.PlayerInventory.Money}@{player.CurrentCellId}"))
            + " "
            + string.Join(",", match.Board.Map.GetAllCells().Select(cell => $"{cell.Team}:{cell.Building?.Level}"));
    }

    [Theory, InlineData(1, 2), InlineData(2, 3), InlineData(3, 4), InlineData(48, 4)]
    public void Bots_play_to_the_end_and_a_seed_always_ends_alike(int seed, int players)
    {
        string end = Play(seed, players);
        TestContext.Current.TestOutputHelper?.WriteLine(end);
        // The match is played a second time from nothing. Money, places, teams and buildings must
        // all agree, so chance from outside the seed would show.
        Assert.Equal(end, Play(seed, players));
    }

    /// <summary>Lets bots take turns, and fails when one is skipped or never ends.</summary>
    static void TakeTurns(TestMatch match)
    {
        match.Rules.WinConditions = [];
        match.Build();
        int flights = 0;
        int last = -1;
        // A flight uses up a turn without a decision in the log, so it has to be counted as well.
        match.Board.Events.PlayerTraveled += (_, _) => flights++;
        match.Board.Events.BeforePlayerStartsTurn += player =>
        {
            // Since the last turn began there must have been a decision or a flight. Starting from
            // -1 lets the first turn through with none.
            Assert.True(match.Decisions.Log.Count + flights > last, $"{player.Id} got the turn before anybody used the last one.");
            last = match.Decisions.Log.Count + flights;
        };
        match.Start().RunUntil(() => match.Decisions.Log.Count > 100);
    }

    public static TheoryData<CardType> Cards => [.. Enum.GetValues<CardType>().Where(card => card != CardType.None)];

    [Theory, MemberData(nameof(Cards))]
    public void Every_card_hands_the_turn_on_once(CardType card)
    {
        // A chance cell follows each other kind, so the card is drawn often and from many places.
        var types = Enum.GetValues<CellType>().Where(type => type != CellType.Chance).SelectMany(type => new[] { type, CellType.Chance });
        // The sort only has to bring Start to the front. It is stable, so the others keep their
        // alternation.
        using var match = new TestMatch(3) { Map = TestMaps.Ring([.. types.OrderByDescending(type => type == CellType.Start)]) };
        match.Cards.Entries = [new CardInfo(CardDeckType.Classic, card, 3)];
        TakeTurns(match);
    }

    /// <summary>
    /// Each kind of cell is tried with players who have nothing and with players who can afford
    /// much.
    /// </summary>
    public static TheoryData<CellType, uint> Places =>
        new(Enum.GetValues<CellType>().SelectMany(type => new[] { (type, 0u), (type, 2_000_000u) }));

    [Theory, MemberData(nameof(Places))]
    public void Every_place_hands_the_turn_on_once(CellType type, uint money)
    {
        using var match = new TestMatch(3) { Map = TestMaps.Ring([CellType.Start, .. Enumerable.Repeat(type, 10), CellType.City]) };
        match.Rules.GeneralSettings.PlayerStartingMoney = money;
        match.Rules.GeneralSettings.PlayersLapMoney = money;
        TakeTurns(match);
    }

    [Theory, InlineData(2), InlineData(3), InlineData(4)]
    public void No_mixture_of_cells_and_cards_brings_a_match_to_a_stand(int players)
    {
        for (int seed = 0; seed < 8; seed++)
        {
            var random = new Random(seed);
            // Ten more cities make them likelier than other kinds, so there is more to buy and pay
            // for.
            var types = Enum.GetValues<CellType>().Concat(Enumerable.Repeat(CellType.City, 10)).ToArray();
            // With Start that makes 40 cells, drawn by the same seed as the match.
            using var match = new TestMatch(players, seed) { Map = TestMaps.Ring([CellType.Start, .. random.GetItems(types, 39)]) };
            match.Room.GameModeSettings.ModeTwoWithTwo = players == 4;
            match.Cards.Entries = [.. Cards.Select(card => new CardInfo(CardDeckType.Classic, card.Data, 1))];
            match.Rules.WinConditions = [WinConditionType.OthersHaveBankrupted];
            match.Build();
            bool isOver = false;
            match.Board.Events.PlayerWonTime += () => isOver = true;
            // A match may end by its time or by ruin; either will do, as long as it does not stand
            // still.
            match.Board.Events.PlayerWonBankrupts += () => isOver = true;
            match.Start().RunUntil(() => isOver);
        }
    }

    [Fact]
    public void Nobody_keeps_a_match_open_by_deciding_late()
    {
        var time = new PlayedTime(duration: TimeSpan.FromMinutes(30), longestStep: TimeSpan.FromSeconds(45));
        int decisions = 0;
        // The decisions come 9 minutes apart. Four gaps make 36 minutes, so the fifth is the first
        // beyond 30. If a gap counted for no more than 45 seconds, far more would fit in.
        for (; !time.IsOver; decisions++)
            time.Add(new BuyHotelTurnDecision(true, 1_000_000 + decisions * 9 * 60_000));
        Assert.Equal(5, decisions);
    }
}
