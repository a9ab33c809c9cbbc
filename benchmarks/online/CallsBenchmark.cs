using System.Diagnostics;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>
/// Backend calls that servers answer on one PostgreSQL, a third of them reads. Options, with what they are when left out: --servers 1, --players
/// 3000 (64 of them ask at the same time), --seconds 10. With --small each server has one processor core.
/// </summary>
sealed class CallsBenchmark : ICrowdBenchmark
{
    const int Together = 64;

    public object Run(string[] args)
    {
        int Option(string name, int usual) => Array.IndexOf(args, "--" + name) is var place and >= 0 ? int.Parse(args[place + 1]) : usual;
        int count = Option("servers", 1);
        var duration = TimeSpan.FromSeconds(Option("seconds", 10));

        using var store = new PostgresServer();
        using var servers = new OnlineRegions(count, store: store.Address);
        using var connection = servers.Connect();
        if (args.Contains("--small"))
            servers.Bind();
        var players = OnlinePlayer.SignIn(Option("players", 3000), servers[0], connection);
        // Each waits on its thread for answers that need others.
        Parallel.ForEach(players, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount / 2 }, player =>
            player.Begin()
        );

        int calls = 0;
        void Play(OnlinePlayer[] players, TimeSpan time)
        {
            var clock = Stopwatch.StartNew();
            for (int i = 0; clock.Elapsed < time; i++)
            {
                var player = players[i % players.Length];
                _ = player.Chips;
                player.Call("readyToStartV3", new GameInfo(Bet: new Bet("ch", 50)));
                player.Call("cancelReadyToStartV2");
                Interlocked.Add(ref calls, 3);
            }
        }
        void All(TimeSpan time)
        {
            var threads = players.Chunk(players.Length / Together).Select(some => new Thread(() => Play(some, time))).ToList();
            threads.ForEach(thread => thread.Start());
            threads.ForEach(thread => thread.Join());
        }
        All(TimeSpan.FromSeconds(3));
        calls = 0;
        servers.StartMeasuring();
        var busy = store.Busy;
        var watch = Stopwatch.StartNew();
        All(duration);
        double perSecond = calls / watch.Elapsed.TotalSeconds;
        return new
        {
            servers = count,
            callsPerSecond = (int)perSecond,
            cores = servers.Cores,
            microsecondsOfServer = Math.Round(servers.Cores / perSecond * 1e6),
            microsecondsOfDatabase = Math.Round((store.Busy - busy).TotalMicroseconds / calls),
        };
    }
}
