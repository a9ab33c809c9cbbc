using Mercavia.Tests.Match;

namespace Mercavia.Benchmarks;

/// <summary>What happens in the matches of one board, for whoever balances it.</summary>
sealed class MatchStatistics
{
    static readonly int[] Rounds = [5, 10, 20, 30, 40, 60];

    readonly int[] _landings = new int[32];
    readonly Dictionary<CardType, int> _cards = [];
    readonly List<uint>[] _money = [.. Rounds.Select(_ => new List<uint>())];
    int _matches;
    int _bankrupts;
    int _hotels;
    int _monopolies;
    int _buyOuts;
    long _rents;

    public void Watch(BoardManager board)
    {
        _matches++;
        foreach (var card in board.ChanceCardProvider.Deck)
            _cards.TryAdd(card.CardType, 0);
        uint round = 0;
        board.Events.BeforePlayerStartsTurn += _ =>
        {
            if (board.BoardPlayers.CurrentTurn == round)
                return;
            round = board.BoardPlayers.CurrentTurn;
            if (Array.IndexOf(Rounds, (int)round) is var place and >= 0)
                _money[place].AddRange(board.PlayersHolder.Players.Where(player => !player.IsBankrupt).Select(player => player.PlayerInventory.Money));
        };
        board.Events.PlayerMoved += (_, _, path) => _landings[path[^1].Id]++;
        board.Events.PlayerTeleported += (_, _, cell) => _landings[cell.Id]++;
        board.Events.PlayerDrawnCard += (_, card) => _cards[card.CardType]++;
        board.Events.PlayerBankrupted += (_, _, _) => _bankrupts++;
        board.Events.HotelBuilt += (_, _, _) => _hotels++;
        board.Events.MonopolyChanged += (_, _, isMonopoly) => _monopolies += isMonopoly ? 1 : 0;
        board.Events.RepurchasedCell += (_, _, _, _) => _buyOuts++;
        board.Events.RentPayed += (_, _, rent) => _rents += rent;
    }

    public string Describe(IReadOnlyList<PlayedMatch> played)
    {
        int[] rounds = [.. played.Select(match => match.Rounds).Order()];
        double matches = _matches;
        string Least<T>(IEnumerable<(T Name, int Count)> all) =>
            string.Join(", ", all.OrderBy(item => item.Count).Take(4).Select(item => $"{item.Name} {item.Count / matches:0.##}"));
        var money = Rounds.Zip(_money).Where(pair => pair.Second.Count > _matches / 4).Select(pair =>
        {
            var sums = pair.Second.Order().ToArray();
            return $"{pair.First}: {sums[sums.Length / 4] / 1000}K {sums[sums.Length / 2] / 1000}K {sums[sums.Length * 3 / 4] / 1000}K";
        });
        return $"""
              rounds of a match, the shortest and longest twentieth left out: {string.Join(", ", new[] { .05, .25, .5, .75, .95 }.Select(part => rounds[(int)(part * rounds.Length)]))}
              a match has {played.Average(match => match.Time.TotalMinutes):0} minutes, {_bankrupts / matches:0.#} bankrupts, {_hotels / matches:0.#} hotels, {_monopolies / matches:0.#} monopolies, {_buyOuts / matches:0.#} buy-outs, {_rents / matches / 1e6:0.#}M of rent
              cash of a quarter, half and three quarters of the players by round: {string.Join("; ", money)}
              rarest cells: {Least(_landings.Select((count, cell) => (cell, count)))}; rarest cards: {Least(_cards.Select(card => (card.Key, card.Value)))}
            """;
    }
}
