namespace Mercavia.Services;

/// <summary>Matches with their stakes: taken once when they start, and paid out once when they end.</summary>
sealed class MatchBook(BackendCall call)
{
    /// <summary>No match lasts so long. If its server never comes back, somebody else gives the stakes back.</summary>
    static readonly TimeSpan Limit = TimeSpan.FromHours(12);

    /// <summary>
    /// So long the prizes of a day, a week or a month wait for a match that began in it. Half of all matches take twelve minutes, and hardly one takes
    /// longer than the half hour that quick ones have.
    /// </summary>
    static readonly TimeSpan Awaited = TimeSpan.FromMinutes(35);

    /// <summary>How long a player may still ask how a match ended. Profiles keep what they show by themselves.</summary>
    static readonly TimeSpan Memory = TimeSpan.FromDays(3);

    /// <summary>By which the clocks of two regions' servers may differ.</summary>
    static readonly TimeSpan ClockDifference = TimeSpan.FromSeconds(10);

    /// <summary>
    /// Takes the stakes of all who play from their purses. Gives those who can't pay: then nobody has paid, and there is no match. Whoever still has a
    /// stake at another table, of any region, gives that one up. Doing it again does nothing.
    /// </summary>
    /// <exception cref="FunctionException">There is no such tournament now.</exception>
    public IReadOnlyList<string> Open(NotedMatch match)
    {
        if (Find(match.Id) != null)
            return [];
        List<string> forHonour = [];
        if (match.HasPrice)
        {
            if (match.IsTournament)
                Tournaments.CheckTable(call, match);
            var (currency, price) = PriceOf(match);
            string[] paying = [.. match.Players.Where(player => !IsGuestOfTournament(match, player))];
            if (paying.Length == 0)
                return match.Players;
            foreach (var player in paying)
                if (Residents.Find(player) != null)
                    new ResidentBook(call).Fill(player, price);
                else
                {
                    // What their last matches have brought counts for what they may win now.
                    CloseEnded(player);
                    if (ResidentWinnings.IsForHonour(call, player, match.Stake, match.HasPartners, match.IsLeague))
                        forHonour.Add(player);
                }
            string[] missing = [.. paying.Where(player => call.Inventory.Balance(player, currency) < price)];
            if (missing.Length > 0)
                return missing;
            LeaveOtherTables(match.Players);
            foreach (var player in paying)
            {
                call.Inventory.Pay(player, currency, price, "bet");
                if (Residents.Find(player) == null)
                    MonthlyChips.Begin(call, player);
            }
        }
        match = match with { IsLeague = match.IsLeague && LeagueRivals.Meet(call, match) };
        var entry = new Entry(match, call.Now) { ForHonour = forHonour };
        call.Database.Run($"insert into match (id, entry, open, began) values ({match.Id}, {BackendJson.Write(entry)}, 1, {call.Now})");
        call.Due.Schedule("closeMatch", match.Id, call.Now + Limit);
        foreach (var player in match.Players)
            // Who has deleted his account meanwhile keeps nobody from playing.
            call.Database.Run($"insert into match_player (account, match) select id, {match.Id} from account where id = {player}");
        // The store may have kept them waiting until now. Not before: an earlier try that it's still writing would have begun the match.
        var gone = match.FindGone();
        if (gone.Count > 0)
            call.Database.Undo();
        return gone;
    }

    /// <summary>Players may leave a match that goes on, and begin another. But nobody wins at two tables.</summary>
    void LeaveOtherTables(IReadOnlyList<string> players)
    {
        var others = call.Database.Rows<string>(
            $"select entry from match where open = 1 and id in (select match from match_player where account in {players})"
        );
        foreach (var other in others.Select(BackendJson.Read<Entry>).Where(other => other.Match.HasPrice))
        {
            var left = other
                .Match.Players.Intersect(players)
                .Except(other.Left.Keys)
                .Select(player => KeyValuePair.Create(player, call.Now));
            Write(other with { Left = other.Left.Concat(left).ToDictionary() });
        }
    }

    void Write(Entry entry) =>
        call.Database.Run(
            $"update match set entry = {BackendJson.Write(entry)}, open = {(entry.Result == null ? 1 : 0)} where id = {entry.Match.Id}"
        );

    /// <summary>
    /// Who staked at another table while he could still play here has lost, like everybody who leaves, whatever became of the bot in his place.
    /// </summary>
    static MatchPlayer Review(Entry entry, MatchResult result, MatchPlayer player) =>
        player is { PlayerId: { } id }
        && entry.Left.TryGetValue(id, out var left)
        && left + ClockDifference < (player.IsOut ? player.OutAt : result.Ended)
            ? player with
            {
                IsWinner = false,
                HasLeft = true,
            }
            : player;

    static (string Currency, int Amount) PriceOf(NotedMatch match) =>
        match.IsTournament ? (Tournaments.Rules.Bet.Currency, Tournaments.Rules.Bet.Amount) : (Currencies.Chips, match.Stake);

    /// <summary>Residents fill a tournament's table, and need no ticket.</summary>
    static bool IsGuestOfTournament(NotedMatch match, string player) => match.IsTournament && Residents.Find(player) != null;

    /// <summary>Matches of a player that go on, also those that he has left.</summary>
    public IEnumerable<NotedMatch> FindOpenOf(string player) =>
        call
            .Database.Rows<string>(
                $"select entry from match where open = 1 and id in (select match from match_player where account = {player})"
            )
            .Select(entry => BackendJson.Read<Entry>(entry).Match);

    /// <summary>The last match that a player was in.</summary>
    /// <param name="joinId">If it's given, the last one whose room is called by this short id.</param>
    public string? FindLast(string player, string? joinId = null) =>
        FindLatest(player)
            .Find(id =>
                joinId == null
                || Find(id) is { } entry && joinId.EndsWith(MatchProtocol.ShortNameOf(entry.Match.Room), StringComparison.Ordinal)
            );

    List<string> FindLatest(string player) =>
        [.. call.Database.Rows<string>($"select match from match_player where account = {player} order by id desc limit 5")];

    /// <summary>Null when it was never opened.</summary>
    public Entry? Find(string id) =>
        call.Database.First<string>($"select entry from match where id = {id}") is { } json ? BackendJson.Read<Entry>(json) : null;

    /// <summary>Matches of these regions that haven't ended. Those of earlier versions have the region "".</summary>
    public IEnumerable<Entry> FindOpen(IEnumerable<string> regions) =>
        call
            .Database.Rows<string>($"select entry from match where open = 1")
            .Select(BackendJson.Read<Entry>)
            .Where(entry => regions.Contains(entry.Match.Region));

    /// <summary>
    /// Whether a match that began before a time, and can still change a rating of then, goes on on any server. Free ones can't, nor can those that
    /// nobody waits for any more: see <see cref="Entry.Rated"/>.
    /// </summary>
    public bool IsOpenSince(DateTime time) =>
        call
            .Database.Rows<string>(
                $"select entry from match where open = 1 and began < {time} and began > {call.Now - Awaited - ClockDifference}"
            )
            .Exists(entry => BackendJson.Read<Entry>(entry).Match.HasPrice);

    /// <summary>Whether a match goes on that a player has begun since a time. What he has done there is counted when it ends.</summary>
    public bool HasOpenSince(string player, DateTime time) =>
        call.Database.Rows<string>(
            $"select id from match where open = 1 and began >= {time} and id in (select match from match_player where account = {player})"
        ).Count > 0;

    /// <summary>Pays a match out, unless that's done. The answer is always the same.</summary>
    /// <param name="result">Null when nobody can tell how it went: everybody gets his stake back.</param>
    public Entry Close(string id, MatchResult? result)
    {
        var entry = Find(id) ?? throw new FunctionException("There is no such match");
        if (entry.Result != null)
            return entry;
        result ??= new MatchResult(null, []);
        result = result with { Players = [.. result.Players.Select(player => Review(entry, result, player))] };
        // Residents owe nobody anything. When a match was lost with its server, nobody can tell what was used: it comes back like the stakes.
        var used = entry
            .Match.Players.Where(player => Residents.Find(player) == null)
            .Select(player => (player, result.Players.FirstOrDefault(other => other.PlayerId == player)?.Boosters));
        BoosterDebts.Settle(call, used, player => FindLatest(player).Exists(other => other != id && Find(other) is { Result: null }));
        entry = entry with
        {
            Result = result,
            Rewards = ResidentWinnings.Settle(call, entry, Share(entry.Match, result)),
            Rated = call.Now > entry.Began + Awaited ? call.Now : entry.Began,
        };
        // Who has deleted his account meanwhile must not keep the others from their money.
        foreach (var (player, chips) in entry.Rewards.Where(reward => call.Accounts.Profile(reward.Key) != null))
            call.Inventory.Grant(player, new Dictionary<string, int> { [Currencies.Chips] = chips }, "match");
        if (entry.Match.IsTournament && (result.WinType == null || result.IsDeserted))
            GiveTicketsBack(entry, result);
        Write(entry);
        new ResidentBook(call).Settle(entry.Match, entry.Rewards);
        PlayedMatch.Tell(call, entry);
        call.Due.Cancel("closeMatch", id);
        call.Due.Schedule("forgetMatch", id, call.Now + Memory);
        RecentGames.Finish(call, entry);
        return entry;
    }

    /// <summary>
    /// Sees to it that a player's matches count which have ended: nobody may have asked for that yet. He has left one or two that go on; of hundreds each would
    /// have to be read again.
    /// </summary>
    public void CloseEnded(string player)
    {
        var open = call.Database.Rows<string>(
            $"select id from match where open = 1 and id in (select match from match_player where account = {player}) order by began desc limit 10"
        );
        foreach (string id in open.AsEnumerable().Reverse())
            if (call.Judge(id, player) is { } result)
                Close(id, result);
    }

    /// <summary>A match goes on whose server was away. However long that took, it has its time again.</summary>
    public void GoOn(string id) => call.Due.Schedule("closeMatch", id, call.Now + Limit);

    [DueWork("closeMatch")]
    static void Close(BackendCall call, string id)
    {
        var book = new MatchBook(call);
        // Of a free one the store knows only when its players have told it.
        if (book.Find(id) != null)
            book.Close(id, null);
    }

    [DueWork("forgetMatch")]
    static void Forget(BackendCall call, string id) => call.Database.Run($"delete from match where id = {id} and open = 0");

    /// <summary>
    /// What everybody gets from the table. The winners share it, but for those who can't pay the boosters that they won with; if nobody is left of
    /// them who has a stake there, it goes back to those who stayed, if any did. So it does if none of them was there: some wait elsewhere until the others are
    /// tired of it.
    /// </summary>
    Dictionary<string, int> Share(NotedMatch match, MatchResult result)
    {
        bool isLeft = result.IsDeserted || result.Players.All(player => player.IsWinner || player.HasLeft);
        bool isWon = !isLeft || result.Players.Any(player => player is { IsWinner: true, WasThere: true });
        string[] winners =
        [
            .. result
                .Players.Where(player => player.IsWinner && isWon)
                .Select(player => player.PlayerId)
                .OfType<string>()
                .Intersect(match.Players)
                .Where(player => BoosterDebts.CanPay(call, player)),
        ];
        if (match.Stake == 0)
            return [];
        if (winners.Length == 0)
            return FindWhoStayed(match, result).ToDictionary(player => player, _ => match.Stake);
        var all = (long)match.Stake * match.Players.Count;
        // Whose partner has staked nothing wins no more by that. What is left goes back to those who lost.
        var won = Math.Min(
            all,
            (long)match.Stake * result.Players.Count * winners.Length / result.Players.Count(player => player.IsWinner)
        );
        return Divide(won, winners)
            .Concat(Divide(all - won, [.. match.Players.Except(winners)]))
            .Where(share => share.Value > 0)
            .ToDictionary();
    }

    /// <summary>Who has gone on to another table has left his ticket here: else he could lay out all that he has, and be given a free one.</summary>
    void GiveTicketsBack(Entry entry, MatchResult result)
    {
        var match = entry.Match;
        var (currency, price) = PriceOf(match);
        foreach (string player in FindWhoStayed(match, result).Except(entry.Left.Keys))
            if (!IsGuestOfTournament(match, player) && call.Accounts.Profile(player) != null)
                call.Inventory.Grant(player, new Dictionary<string, int> { [currency] = price }, "match");
    }

    /// <summary>Those who get back what they paid when nobody has won it. If all have gone, or only those are left who were never there, everybody does.</summary>
    static IReadOnlyList<string> FindWhoStayed(NotedMatch match, MatchResult result)
    {
        var left = result
            .Players.Where(player =>
                player.HasLeft
                // Residents who are left alone hurry. Who has won was there all the same.
                || result.IsDeserted && !player.HasPlayed && player is not { IsWinner: true, WasThere: true }
            )
            .Select(player => player.PlayerId)
            .ToHashSet();
        string[] stayed = [.. match.Players.Where(player => !left.Contains(player))];
        return result.Players.Any(player => player.WasThere && stayed.Contains(player.PlayerId)) ? stayed : match.Players;
    }

    /// <summary>What can't be shared goes to the first ones, a chip each: nobody gets more back than he staked.</summary>
    static IEnumerable<KeyValuePair<string, int>> Divide(long chips, string[] players) =>
        players.Select(
            (player, i) =>
                KeyValuePair.Create(player, (int)Math.Min(chips / players.Length + (i < chips % players.Length ? 1 : 0), int.MaxValue))
        );

    /// <summary>A match in the store.</summary>
    /// <param name="Began">When its lobby had closed and all stakes were taken.</param>
    /// <param name="Result">Null while it's open.</param>
    /// <param name="Rewards">In chips by player, his own stake included.</param>
    public sealed record Entry(
        NotedMatch Match,
        DateTime Began = default,
        MatchResult? Result = null,
        IReadOnlyDictionary<string, int>? Rewards = null
    )
    {
        /// <summary>
        /// Ratings count the match for the day, week and month of this time: when it began, or when it ended if it took so long that prizes may have
        /// been paid without it.
        /// </summary>
        public DateTime Rated { get; init; }

        /// <summary>Who has staked at another table since, and when.</summary>
        public IReadOnlyDictionary<string, DateTime> Left { get; init; } = new Dictionary<string, DateTime>();

        /// <summary>Between them and residents no chips pass.</summary>
        public IReadOnlyList<string> ForHonour { get; init; } = [];

        /// <summary>Nobody can take a player's stake: he plays for honour, and all others are residents.</summary>
        public bool IsForHonour(string player) =>
            Match.Stake > 0 && ForHonour.Contains(player) && Match.Players.All(other => other == player || Residents.Find(other) != null);
    }
}
