using System.Collections.Concurrent;
using System.Diagnostics;

namespace Mercavia.Benchmarks;

/// <summary>
/// Looks for faults of the rooms in random evenings. The first of each kind is shrunk to a plan with few acts. Arguments, with what they are when left out:
/// seconds 60, changed clients among the honest people 0, and a seed to begin with; or such a plan, to hear what happens.
/// </summary>
sealed class EveningsBenchmark : ICrowdBenchmark
{
    public object Run(string[] args)
    {
        if (args is [var text, ..] && text.Contains(';'))
            return new { fault = Evening.Play(EveningPlan.Parse(text), Console.WriteLine)?.Message };
        int Read(int place, int usual) => args.Length > place ? int.Parse(args[place]) : usual;
        int seconds = Read(0, 60),
            spoilers = Read(1, 0),
            seed = Read(2, Random.Shared.Next(1_000_000_000)),
            played = 0;
        var faults = new ConcurrentDictionary<string, int>();
        var clock = Stopwatch.StartNew();
        void Search()
        {
            while (clock.Elapsed.TotalSeconds < seconds)
            {
                var plan = EveningPlan.Draw(seed + Interlocked.Increment(ref played), spoilers);
                if (Evening.Play(plan) is not { } fault || faults.AddOrUpdate(fault.Kind, 1, static (_, count) => count + 1) > 1)
                    continue;
                var small = plan.Shrink(fault.Kind);
                Console.WriteLine($"{Evening.Play(small)?.Message ?? fault.Message}\n    \"{small}\"");
            }
        }
        Parallel.Invoke([.. Enumerable.Repeat(Search, Math.Max(1, Environment.ProcessorCount / 2))]);
        return new
        {
            evenings = played,
            seed,
            faults,
        };
    }
}
