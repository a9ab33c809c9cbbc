using System.Diagnostics;
using System.Globalization;
using Mercavia.Tests.Match;

namespace Mercavia.Benchmarks;

/// <summary>
/// Whole matches of bots, from the first throw to a winner. Options, with what they are when left out: --count 200 (on each board), --seed 7,
/// --boards Classic (or several: Classic,Fantasy,Wonderland), --players 4, --teams (two against two), --modes 30 (minutes, or several:
/// 30,60,120), --careless 0 (how often players decide anything whatever, up to 1).
/// </summary>
sealed class MatchesBenchmark : ICrowdBenchmark
{
    // Until then the first matches were busy compiling the game.
    const int WarmUp = 200;

    static readonly string[] Kinds = ["Line", "Tripple", "Resort", "Bankrupt", "Time"];

    public object Run(string[] args)
    {
        string Option(string name, string usual) => Array.IndexOf(args, "--" + name) is var place and >= 0 ? args[place + 1] : usual;
        int count = int.Parse(Option("count", "200"));
        int seed = int.Parse(Option("seed", "7"));
        int players = int.Parse(Option("players", "4"));
        double carelessness = double.Parse(Option("careless", "0"), CultureInfo.InvariantCulture);
        string[] boards = Option("boards", "Classic").Split(',');
        var modes = Option("modes", "30").Split(',').Select(Enum.Parse<GameTimeMode>).ToArray();

        using var table = new BotTable();
        PlayedMatch Play(string board, int number, Action<BoardManager>? watch = null)
        {
            var mode = BotTable.ModeOf(board);
            mode.TimeMode = modes[number % modes.Length];
            mode.ModeTwoWithTwo = args.Contains("--teams");
            // Neighbouring seeds begin much alike.
            return table.Play(mode, players, unchecked((int)((seed + number) * 0x9E3779B1)), carelessness, watch);
        }
        for (int i = 0; i < WarmUp; i++)
            Play(boards[i % boards.Length], i);

        long memory = GC.GetTotalMemory(forceFullCollection: true);
        var clock = Stopwatch.StartNew();
        var figures = new Dictionary<string, object>();
        int ended = 0,
            stalled = 0;
        foreach (string board in boards)
        {
            var statistics = new MatchStatistics();
            var matches = Enumerable.Range(0, count).Select(i => Play(board, i, statistics.Watch)).ToList();
            clock.Stop();
            for (int i = 0; i < count; i++)
                if (matches[i].Fault is { } fault)
                    Console.WriteLine($"{board}, seed {seed + i}: {fault}");
            Console.WriteLine($"{board}\n{statistics.Describe(matches)}");
            ended += matches.Count(match => match.Kind != null);
            stalled += matches.Count(match => match.Fault != null);
            figures[board] = new
            {
                medianRounds = matches.Select(match => match.Rounds).Order().ElementAt(count / 2),
                winsByTurnOrder = Enumerable.Range(0, players).Select(place => matches.Count(match => match.Winners.Contains(place))),
                winsByKind = Kinds.ToDictionary(kind => kind, kind => matches.Count(match => match.Kind == kind)),
            };
            clock.Start();
        }
        clock.Stop();
        Console.WriteLine($"{(GC.GetTotalMemory(forceFullCollection: true) - memory) / 1024} KB more in memory than before");
        double seconds = Math.Round(clock.Elapsed.TotalSeconds, 2);
        return new
        {
            matches = count * boards.Length,
            ended,
            stalled,
            seconds,
            boards = figures,
        };
    }
}
