using System.Diagnostics;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>
/// Clients that move chips between 10,000 accounts, first one, then 64 at once, on both kinds of store. Nothing of the way of a real call is
/// left out but the network.
/// </summary>
public sealed class StoreBenchmark : IBenchmark
{
    const int Accounts = 10_000;
    const int Clients = 64;

    static readonly TimeSpan Duration = TimeSpan.FromSeconds(5);

    public object Run(string[] args) => BothStores.Run(Measure);

    static Figures Measure(string name, string store)
    {
        using var service = new BackendService(store, log: Console.Error.WriteLine);
        var clients = Enumerable.Range(0, Clients).Select(i => new ChipClient(service, i)).ToArray();
        clients[0].Call<object>("bench.open", Accounts);
        var before = clients[0].Call<long>("bench.count");
        var one = Move(clients[..1]);
        var many = Move(clients);
        var kept = clients[0].Call<long>("bench.count") == before && service.FindWrongBalances().Count == 0;
        Console.WriteLine($"{name}: {one} requests a second of one client, {many} of {Clients}");
        return new Figures(one, many, kept);
    }

    /// <summary>Requests a second.</summary>
    static int Move(ChipClient[] clients)
    {
        var watch = Stopwatch.StartNew();
        var done = 0;
        var threads = clients
            .Select(client => new Thread(() =>
            {
                while (watch.Elapsed < Duration)
                {
                    client.Call<bool>("bench.move", new Move(Draw(), Draw(), Random.Shared.Next(1, 100)));
                    Interlocked.Increment(ref done);
                }
            }))
            .ToArray();
        foreach (var thread in threads)
            thread.Start();
        foreach (var thread in threads)
            thread.Join();
        return (int)(done / watch.Elapsed.TotalSeconds);
    }

    static string Draw() => $"BENCH{Random.Shared.Next(Accounts) + 1}";

    sealed record Figures(int one, int many, bool kept);
}
