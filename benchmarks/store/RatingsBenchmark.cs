using System.Diagnostics;
using Mercavia.Services;
using Npgsql;

namespace Mercavia.Benchmarks;

/// <summary>How long a rating takes to open for a player anywhere in it, among 100 and among 100,000, on both kinds of store. In microseconds.</summary>
public sealed class RatingsBenchmark : ICrowdBenchmark
{
    const int Reads = 2000,
        Few = 100,
        Many = 100_000;

    public object Run(string[] args) => BothStores.Run(Measure);

    static Figures Measure(string name, string store)
    {
        using var service = new BackendService(store, log: Console.Error.WriteLine);
        var client = new ChipClient(service, 0);
        client.Call<object>("bench.open", Many);
        client.Call<object>("bench.rate", new Statistic("Daily", Few));
        client.Call<object>("bench.rate", new Statistic("Stardust", Many));
        if (name == BothStores.Postgres)
            Vacuum(store);
        var (few, many) = (new List<double>(), new List<double>());
        // By turns, for the machine has other things to do. The first ones find everything cold.
        for (int i = -Reads / 10; i < Reads; i++)
        {
            double one = Open(client, "Daily", i % 10 == 0),
                other = Open(client, "Stardust", i % 10 == 0);
            if (i < 0)
                continue;
            few.Add(one);
            many.Add(other);
        }
        var figures = new Figures(At(few, .5), At(few, .99), At(many, .5), At(many, .99));
        Console.WriteLine($"{name}: {figures}");
        return figures;
    }

    /// <summary>In life the store does so by itself within a minute.</summary>
    static void Vacuum(string address)
    {
        using var source = NpgsqlDataSource.Create(address);
        using var command = source.CreateCommand("vacuum analyze");
        command.ExecuteNonQuery();
    }

    static double Open(ChipClient client, string statistic, bool climbs)
    {
        // Somewhere between the first and the last.
        if (climbs)
            client.Call<object>("bench.climb", new Statistic(statistic, Random.Shared.Next(1, 1_000_000)));
        long start = Stopwatch.GetTimestamp();
        var page = client.Ask(new GetLeaderboard(statistic));
        double time = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
        return page is { Entries.Count: 100, Own: not null }
            ? time
            : throw new InvalidOperationException($"{page.Entries.Count} players, and {page.Own}");
    }

    static int At(List<double> times, double share) => (int)times.Order().ElementAt((int)(times.Count * share));

    /// <param name="fewSlowest">Of a hundred, one takes longer.</param>
    sealed record Figures(int few, int fewSlowest, int many, int manySlowest);
}
