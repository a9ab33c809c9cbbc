/*
 * Follows one service per store through its life: Measure opens the accounts, counts the chips,
 * lets clients move them, counts again, times newcomers, then ends the service and starts another
 * on the same store. Move gives each client a thread of its own, and these share one stopwatch and
 * one counter. Run has to set _accounts before that, since Draw picks the accounts from it.
 */
using System.Diagnostics;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>
/// Clients that move chips between accounts, first one, then 64 at once, on both kinds of store. Nothing of the way of a real call is left out
/// but the network. Then players sign in for the first time, and the service ends and starts again. Option: --accounts 10000.
/// </summary>
public sealed class StoreBenchmark : ICrowdBenchmark
{
    const int Clients = 64,
        Newcomers = 201;

    static readonly TimeSpan Duration = TimeSpan.FromSeconds(5);

    int _accounts;

    public object Run(string[] args)
    {
        // The number has to stand right after the option. Without the option there are 10,000
        // accounts.
        _accounts = Array.IndexOf(args, "--accounts") is var place and >= 0 ? int.Parse(args[place + 1]) : 10_000;
        return BothStores.Run(Measure);
    }

    Figures Measure(string name, string store)
    {
        // Not a using variable, because ending the service is itself measured below and the
        // variable then takes a second one.
        var service = new BackendService(store, log: Console.Error.WriteLine);
        var clients = Enumerable.Range(0, Clients).Select(i => new ChipClient(service, i)).ToArray();
        clients[0].Call<object>("bench.open", _accounts);
        var before = clients[0].Call<long>("bench.count");
        var one = Move(clients[..1]);
        var many = Move(clients);
        // Moving chips must neither make nor lose any, so the sum from before the load has to come
        // out again, and no single balance may be wrong.
        var kept = clients[0].Call<long>("bench.count") == before && service.FindWrongBalances().Count == 0;
        // Newcomers get the numbers from 64 to 264, which none of the moving clients has. Of the
        // 201 sorted times the one at index 100 is the median, so a few slow ones don't shift it.
        double newcomer = Enumerable
            .Range(Clients, Newcomers)
            .Select(i => Time(() => _ = new ChipClient(service, i)))
            .Order()
            .ElementAt(Newcomers / 2);
        // The order matters: the first service must have let go of the store before the second
        // opens it.
        double end = Time(service.Dispose),
            start = Time(() => service = new BackendService(store, log: Console.Error.WriteLine));
        service.Dispose();
        Console.WriteLine(
            $"{name}: {one} requests a second of one client, {many} of {Clients}; "
                + $"{newcomer:0.0} ms for a newcomer, {end:0} ms to end, {start:0} ms to start"
        );
        return new Figures(one, many, newcomer, end, start, kept);
    }

    /// <summary>In milliseconds.</summary>
    static double Time(Action action)
    {
        var watch = Stopwatch.StartNew();
        action();
        return watch.Elapsed.TotalMilliseconds;
    }

    /// <summary>Requests a second.</summary>
    int Move(ChipClient[] clients)
    {
        var watch = Stopwatch.StartNew();
        var done = 0;
        var threads = clients
            .Select(client => new Thread(() =>
            {
                while (watch.Elapsed < Duration)
                {
                    // The answer isn't looked at, so a request counts whether it yields true or
                    // false. The amount is 1 to 99, and both draws may hit the same account.
                    client.Call<bool>("bench.move", new Move(Draw(), Draw(), Random.Shared.Next(1, 100)));
                    Interlocked.Increment(ref done);
                }
            }))
            .ToArray();
        foreach (var thread in threads)
            thread.Start();
        foreach (var thread in threads)
            thread.Join();
        // Divides by the time that really passed, as each client still finishes its last request
        // after the five seconds: 50,000 requests in 5.02 s make 9960.
        return (int)(done / watch.Elapsed.TotalSeconds);
    }

    string Draw() => $"BENCH{Random.Shared.Next(_accounts) + 1}";

    sealed record Figures(int one, int many, double newcomer, double end, double start, bool kept);
}
