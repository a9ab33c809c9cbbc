/*
 * Sums up what the events of many matches report and describes it as text. Watch subscribes to one
 * board before its match is played, and its handlers add to counters that all matches share.
 * Describe divides these by the number of matches. It pairs matches with _leaders by position, so
 * the list must have the order in which Watch was called.
 */
using Mercavia.Tests.Match;

namespace Mercavia.Benchmarks;

/// <summary>What happens in the matches on one board, for whoever balances it.</summary>
sealed class MatchStatistics
{
    const int LeadRound = 10;

    static readonly int[] MoneyRounds = [5, 10, 20, 30, 40, 60];

    /// <summary>
    /// Indexed by the cell's Id, which must therefore be from 0 to 31.
    /// </summary>
    readonly int[] _landings = new int[32];
    readonly Dictionary<CardType, int> _cards = [];
    readonly Dictionary<int, List<uint>> _money = MoneyRounds.ToDictionary(round => round, _ => new List<uint>());
    readonly SortedDictionary<CellSuit, (long Spent, long Earned)> _suits = [];
    /// <summary>
    /// One entry for each watched board, which stays null if the match ends before LeadRound.
    /// </summary>
    readonly List<int?> _leaders = [];
    int _bankrupts;
    int _hotels;
    int _buyOuts;

    public void Watch(BoardManager board)
    {
        var events = board.Events;
        var players = board.PlayersHolder.Players;
        int match = _leaders.Count;
        int lastRound = 0;
        int[] order = [];
        _leaders.Add(null);
        // Cards start at zero so that those never drawn can appear among the rarest, and because
        // the increment below throws for a missing key.
        foreach (var card in board.ChanceCardProvider.Deck)
            _cards.TryAdd(card.CardType, 0);
        events.FirstPlayerSelected += _ => order = [.. players.Select(player => player.TurnOrder)];
        events.BeforePlayerStartsTurn += _ =>
        {
            int round = (int)board.BoardTurnCounter.CurrentTurn;
            // The event comes for each player's turn, but sums are taken only at the first turn of
            // a round.
            if (round == lastRound)
                return;
            lastRound = round;
            // The richest player's place in the list is turned into his TurnOrder, which Describe
            // looks up among the winners. Of equals the first in the list counts.
            if (round == LeadRound)
                _leaders[match] = order[players.Index().MaxBy(player => GetWealth(board, player.Item)).Index];
            if (_money.TryGetValue(round, out var sums))
                sums.AddRange(players.Where(player => !player.IsBankrupt).Select(player => player.PlayerInventory.Money));
        };
        events.PlayerMoved += (_, _, path) => _landings[path[^1].Id]++;
        events.PlayerTeleported += (_, _, cell) => _landings[cell.Id]++;
        events.PlayerDrawnCard += (_, card) => _cards[card.CardType]++;
        events.PlayerBankrupted += (_, _, _) => _bankrupts++;
        events.HotelBuilt += (_, _, _) => _hotels++;
        events.RepurchasedCell += (_, _, _, _) => _buyOuts++;
        events.PlayerSpentMoneyOnProperty += (player, money) => Count(player, money, 0);
        // Rent is booked on the cell where the payer stands, so it counts as earned by that suit,
        // whoever receives it.
        events.RentPayed += (payer, _, rent) => Count(payer, 0, rent);

        void Count(Player player, long spent, long earned)
        {
            var suit = board.Map.GetCellById(player.CurrentCellId)!.CellData.SuitId;
            var sum = _suits.GetValueOrDefault(suit);
            _suits[suit] = (sum.Spent + spent, sum.Earned + earned);
        }
    }

    public string Describe(IReadOnlyList<PlayedMatch> matches)
    {
        int[] rounds = [.. matches.Select(match => match.Rounds).Order()];
        var led = matches.Zip(_leaders).Where(pair => pair.Second != null).ToList();
        // Matches without a leader are left out. If none has one, the divisor 1 gives 0% instead
        // of a division by zero.
        double leadersWon = led.Count(pair => pair.First.Winners.Contains(pair.Second!.Value)) / (double)Math.Max(1, led.Count);
        // A twentieth is cut off at each end: of 20 sorted matches one, which leaves rounds[1] to
        // rounds[18]. With fewer than 20 nothing is cut.
        int outside = rounds.Length / 20;
        double minutes = matches.Average(match => match.Time.TotalMinutes);
        // A round is shown only if it has more sums than there are matches, that is, more than one
        // solvent player per match on average. With 100 matches, 100 sums are too few and 101
        // suffice.
        var money = _money.Where(money => money.Value.Count > matches.Count).Select(Cash);
        var suits = _suits
            .Where(suit => suit.Key != CellSuit.Service)
            .Select(suit => $"{suit.Key} {(double)suit.Value.Earned / suit.Value.Spent:0.00}");
        return string.Join(
            "\n  ",
            $"  {rounds[outside]} to {rounds[^(outside + 1)]} rounds in nine of ten matches, {minutes:0} minutes",
            $"in each {PerMatch(_bankrupts)} bankrupts, {PerMatch(_hotels)} hotels, {PerMatch(_buyOuts)} buy-outs",
            $"cash of a quarter, half and three quarters of the players: {string.Join("; ", money)}",
            $"who is richest in round {LeadRound} wins {leadersWon:0%}",
            $"rent for each coin spent: {string.Join(", ", suits)}",
            $"rarest cells: {Rarest(_landings.Index())}; rarest cards: {Rarest(_cards.Select(card => (card.Key, card.Value)))}"
        );

        string PerMatch(int count) => $"{(double)count / matches.Count:0.#}";

        string Rarest<T>(IEnumerable<(T Name, int Count)> all) =>
            string.Join(", ", all.OrderBy(item => item.Count).Take(3).Select(item => $"{item.Name} {PerMatch(item.Count)}"));

        static string Cash(KeyValuePair<int, List<uint>> money)
        {
            // Of 8 sorted sums those at 2, 4 and 6 are taken. Whole-number division rounds down,
            // so 1999 is shown as 1K.
            uint[] sums = [.. money.Value.Order()];
            return $"round {money.Key} {string.Join(' ', new[] { 1, 2, 3 }.Select(part => $"{sums[part * sums.Length / 4] / 1000}K"))}";
        }
    }

    /// <summary>
    /// Cash plus the sell price of each cell he owns, which must have a Building.
    /// </summary>
    static long GetWealth(BoardManager board, Player player) =>
        player.PlayerInventory.Money
        + board.Map.GetAllCells().Where(cell => cell.GetOwner() == player).Sum(cell => (long)cell.Building!.GetSellPrice());
}
