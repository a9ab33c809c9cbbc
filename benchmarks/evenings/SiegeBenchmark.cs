using System.Diagnostics;

namespace Mercavia.Benchmarks;

/// <summary>
/// Looks for what keeps people longest from playing: whatever one to four changed clients have done best, it varies. Arguments: seconds, a seed to begin with, and words that the names of sieges have, if not all are
/// sought; or a plan that it has found, to hear what happens.
/// </summary>
sealed class SiegeBenchmark : ICrowdBenchmark
{
    public object Run(string[] args)
    {
        if (args is [var text, ..] && text.Contains(';'))
            return new { seconds = Siege.Measure(EveningPlan.Parse(text), Console.WriteLine) };
        int seconds = int.Parse(args[0]),
            seed = args.Length > 1 ? int.Parse(args[1]) : Random.Shared.Next(1_000_000_000),
            played = 0;
        var sieges = Siege.All.Where(siege => args.Skip(2).All(siege.Name.Contains)).ToList();
        var clock = Stopwatch.StartNew();
        void Search()
        {
            while (clock.Elapsed.TotalSeconds < seconds || played < sieges.Count)
            {
                int turn = Interlocked.Increment(ref played);
                var random = new Random(seed + turn);
                sieges[turn % sieges.Count].Try(random, sieges[random.Next(sieges.Count)]);
            }
        }
        Parallel.Invoke([.. Enumerable.Repeat(Search, Math.Max(1, Environment.ProcessorCount / 2))]);
        foreach (var siege in sieges)
            Console.WriteLine($"{siege.Longest, 6:0.0} s  {siege.Name}\n    \"{siege.Shrink()}\"");
        return new
        {
            played,
            seed,
            longest = sieges.Max(siege => siege.Longest),
            mean = sieges.Average(siege => siege.Longest),
        };
    }
}
