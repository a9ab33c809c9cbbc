using System.Diagnostics;
using Mercavia.Tests.Match;

namespace Mercavia.Benchmarks;

/// <summary>
/// Whole matches of bots, from the first throw to a winner. Options: --count and --seed; --boards Classic,Fantasy,Wonderland or one of them;
/// --players 2 to 4; --teams for two against two; --modes 30,60,120 or one of them; --tables for how many are played side by side.
/// </summary>
sealed class MatchesBenchmark : IBenchmark
{
    static readonly string[] Kinds = ["Line", "Tripple", "Resort", "Bankrupt", "Time"];

    public object Run(string[] args)
    {
        string Option(string name, string usual) => Array.IndexOf(args, "--" + name) is var place and >= 0 ? args[place + 1] : usual;
        int count = int.Parse(Option("count", "200"));
        int seed = int.Parse(Option("seed", "7"));
        int players = int.Parse(Option("players", "4"));
        bool inTeams = args.Contains("--teams");
        string[] boards = Option("boards", "Classic").Split(',');
        var modes = Option("modes", "30").Split(',').Select(Enum.Parse<GameTimeMode>).ToArray();

        var begin = Stopwatch.StartNew();
        var figures = new Dictionary<string, object>();
        int ended = 0, stalled = 0;
        using var table = new BotTable();
        foreach (string board in boards)
        {
            var matches = new List<PlayedMatch>();
            var statistics = new MatchStatistics();
            for (int i = 0; i < count; i++)
            {
                var mode = new GameModeSettings(mapSettings: new($"{board}Map", $"CardsConfig_{board}", $"RulesConfig_{board}", ""))
                {
                    TimeMode = modes[i % modes.Length],
                    ModeTwoWithTwo = inTeams,
                };
                if (!args.Contains("--equal"))
                    mode.AddModification("startMoney", "MoneyForWait");
                var match = table.Play(mode, players, seed + i, statistics.Watch);
                matches.Add(match);
                if (match.Fault != null)
                    Console.WriteLine($"{board} {seed + i}: {match.Fault}");
                statistics.Add(match.Time);
            }
            int Rounds(double part) => matches.Select(match => match.Rounds).Order().ElementAt((int)(part * count));
            Console.WriteLine($"{board}: rounds {string.Join(", ", new[] { .05, .25, .5, .75, .95 }.Select(Rounds))}\n{statistics}");
            ended += matches.Count(match => match.Kind != null);
            stalled += matches.Count(match => match.Fault != null);
            figures[board] = new
            {
                medianRounds = Rounds(.5),
                winsByTurnOrder = Enumerable.Range(0, players).Select(place => matches.Count(match => match.Winners.Contains(place))),
                winsByKind = Kinds.ToDictionary(kind => kind, kind => matches.Count(match => match.Kind == kind)),
            };
        }
        return new { matches = count * boards.Length, ended, stalled, seconds = Math.Round(begin.Elapsed.TotalSeconds, 2), boards = figures };
    }
}
