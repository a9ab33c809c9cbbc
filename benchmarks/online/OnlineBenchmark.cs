using System.Collections.Concurrent;
using System.Diagnostics;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>
/// Whole matches for chips between clients that reach a server program over sockets. Options, with what they are when left out: --matches
/// 100, --clients 4 (in each), --seed 7, --together 100 (matches at the same time), --pace 20 (times as fast as life), --replace 0 (seconds after
/// which another server takes the place of the last one), --outages 0 (how often the database stops for 30 seconds; it's a PostgreSQL then).
/// </summary>
sealed class OnlineBenchmark : IBenchmark
{
    const int BetweenOutages = 25;

    static readonly TimeSpan Outage = TimeSpan.FromSeconds(30);

    static readonly string[] Boards = ["Classic", "Fantasy", "Wonderland"];

    public object Run(string[] args)
    {
        int Option(string name, int usual) => Array.IndexOf(args, "--" + name) is var place and >= 0 ? int.Parse(args[place + 1]) : usual;
        int matches = Option("matches", 100);
        int clients = Option("clients", 4);
        int seed = Option("seed", 7);
        int together = Math.Min(matches, Option("together", 100));
        int pace = Option("pace", 20);

        int replace = Option("replace", 0);
        int outages = Option("outages", 0);

        using var store = outages > 0 ? new PostgresServer() : null;
        using var server = new OnlineServer(pace, options: store == null ? [] : ["--store", store.Address]);
        using var connection = new HttpConnection(server.Address);
        var tables = OnlinePlayer.SignIn(together * clients, server, connection).Chunk(clients);

        server.StartMeasuring();
        var clock = Stopwatch.StartNew();
        var played = new ConcurrentBag<OnlineMatch>();
        int next = 0;
        // Each match sleeps most of the time.
        Thread[] threads =
        [
            .. tables.Select(players => new Thread(() =>
            {
                foreach (var player in players)
                    player.Begin();
                for (int number; (number = Interlocked.Increment(ref next)) <= matches && !server.HasEnded; )
                {
                    var match = new OnlineMatch(server, players, Boards[number % Boards.Length], pace, seed + number);
                    match.Play();
                    played.Add(match);
                    if (match.Fault != null)
                        Console.WriteLine($"seed {seed + number}: {match.Fault}");
                    else if (!match.HasEnded)
                        Console.WriteLine($"seed {seed + number}: the match never ended");
                }
            })),
        ];
        foreach (var thread in threads)
            thread.Start();
        // One can fall into the other.
        Task replacing = Task.CompletedTask,
            pausing = Task.CompletedTask;
        void Tell(string what) => Console.WriteLine($"{clock.Elapsed.TotalSeconds:0} s: {what}");
        for (int second = 1; threads.Any(thread => thread.IsAlive); second++)
        {
            Thread.Sleep(1000);
            if (outages > 0 && second % BetweenOutages == 0 && pausing.IsCompletedSuccessfully)
            {
                outages--;
                pausing = Task.Run(() =>
                {
                    store!.Pause(Outage);
                    Tell($"the database is back after {Outage.TotalSeconds} s");
                });
            }
            if (replace > 0 && second % replace == 0 && replacing.IsCompletedSuccessfully)
                replacing = Task.Run(() => Tell($"another server has come after {server.Replace()} s"));
            if ((replacing.Exception ?? pausing.Exception) is { } fault)
                throw fault;
        }
        Task.WaitAll(replacing, pausing);
        foreach (string line in server.ReadComplaints())
            Console.WriteLine(line);
        int ended = played.Count(match => match.HasEnded);
        return new
        {
            matches,
            ended,
            stalled = matches - ended,
            differences = played.Sum(match => match.Differences),
            returned = played.Sum(match => match.Returned + match.Cut),
            seconds = Math.Round(clock.Elapsed.TotalSeconds, 1),
            cores = server.Cores,
            megabytes = server.Megabytes,
        };
    }
}
