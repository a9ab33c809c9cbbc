using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>Cloud functions that no game has: they let a client move what isn't his.</summary>
static class ChipFunctions
{
    /// <summary>Opens accounts called BENCH1, BENCH2 and so on.</summary>
    [CloudFunction("bench.open")]
    static void Open(BackendCall call, int count)
    {
        call.Database.Run(
            $"""
            with recursive numbers (n) as (select 1 union all select n + 1 from numbers where n < {count})
            insert into account (id, entity, created) select 'BENCH' || n, 'ENTITY' || n, 0 from numbers
            """
        );
        call.Database.Run($"insert into balance (account, currency, amount) select id, 'ch', 1000 from account where id like 'BENCH%'");
        call.Database.Run(
            $"""
            insert into balance_change (account, currency, change, balance, reason, time)
            select account, currency, amount, amount, 'opened', 0 from balance
            """
        );
    }

    /// <summary>Puts the first accounts on a list, spread over values below a million.</summary>
    [CloudFunction("bench.rate")]
    static void Rate(BackendCall call, Statistic statistic) =>
        call.Database.Run(
            $"""
            with recursive numbers (n) as (select 1 union all select n + 1 from numbers where n < {statistic.Value})
            insert into score (name, version, account, value)
            select {statistic.Name}, {call.Statistics.VersionOf(statistic.Name)}, 'BENCH' || n, n * 7919 % 1000003 from numbers
            """
        );

    /// <summary>Gives the caller a value.</summary>
    [CloudFunction("bench.climb")]
    static void Climb(BackendCall call, Statistic statistic) => call.Statistics.Set(call.PlayerId, statistic.Name, statistic.Value);

    [CloudFunction("bench.move")]
    static object MoveChips(BackendCall call, Move move)
    {
        if (call.Inventory.Balance(move.From, Currencies.Chips) < move.Chips)
            return false;
        call.Inventory.Pay(move.From, Currencies.Chips, move.Chips, "moved");
        call.Inventory.Grant(move.To, new Dictionary<string, int> { ["chips"] = move.Chips }, "moved");
        return true;
    }

    /// <summary>What became of the stakes of all matches.</summary>
    public static MatchBooks CheckMatches(string store, GameCalendar calendar)
    {
        CloudFunctions.Register(typeof(ChipFunctions));
        using var service = new BackendService(store, log: Console.Error.WriteLine, calendar: calendar);
        return new ChipClient(service, 0).Call<MatchBooks>("bench.matches")! with { WrongBalances = service.FindWrongBalances().Count };
    }

    [CloudFunction("bench.matches")]
    static MatchBooks ReadMatches(BackendCall call)
    {
        var matches = call.Database.Rows<string>($"select entry from match").ConvertAll(BackendJson.Read<MatchBook.Entry>);
        return new(
            matches.Count(match => match.Result == null),
            matches.Count(match => match.Result is { WinType: null }),
            matches.Sum(match =>
                (long)match.Match.Stake * match.Match.Players.Count - (match.Rewards?.Values.Sum(chips => (long)chips) ?? 0)
            )
        );
    }

    [CloudFunction("bench.count")]
    static object Count(BackendCall call) =>
        call.Database.First<long>($"select sum(amount) from balance where currency = {Currencies.Chips}");
}

/// <param name="Forfeited">Chips that nobody got, since all who had staked them left.</param>
sealed record MatchBooks(int Open, int WithoutWinner, long Forfeited, int WrongBalances = 0);

/// <summary>Chips on their way from one account to another.</summary>
sealed record Move(string From, string To, int Chips);
