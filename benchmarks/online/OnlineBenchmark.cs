using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>
/// Whole matches for chips between clients that reach a server program over sockets. Options, with what they are when left out: --matches
/// 100, --clients 4 (in each), --seed 7, --together 100 (matches at the same time), --pace 20 (times as fast as life), --replace 0 (seconds after
/// which another server takes the place of the last one), --outages 0 (how often the database stops for 30 seconds; it's a PostgreSQL then),
/// --servers 1 (2 share the regions, and players go from one to the other), --kill 0 (seconds after which a server is killed and started again),
/// --split 0 (seconds after which one server becomes two), --day 0 (seconds that a day lasts, with prizes for the best at its end).
/// </summary>
sealed class OnlineBenchmark : ICrowdBenchmark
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

        int kill = Option("kill", 0);
        int count = Option("servers", 1);
        int split = Option("split", 0);
        int day = Option("day", 0);
        var calendar = new GameCalendar(day == 0 ? 1 : 24 * 60 * 60 / day);

        using var store = outages + split > 0 || count > 1 ? new PostgresServer() : null;
        string[] options = day == 0 ? [] : ["--calendar", $"{24 * 60 * 60 / day}"];
        using var servers = new OnlineRegions(count, pace, store?.Address, options);
        int first = calendar.Find(Period.Day, DateTime.UtcNow);
        using var connection = servers.Connect();
        var players = OnlinePlayer.SignIn(2 * together * clients, servers[0], connection);
        long CountChips() => players.AsParallel().WithDegreeOfParallelism(4).Sum(player => (long)player.Chips);

        Parallel.ForEach(
            players,
            // Each waits on its thread for answers that need others.
            new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount / 2 },
            player => player.Begin()
        );
        long before = CountChips();
        servers.StartMeasuring();
        var clock = Stopwatch.StartNew();
        var played = new ConcurrentBag<OnlineMatch>();
        int next = 0;
        // Each time they are others.
        var idle = players.ToList();
        var draw = new Random(seed);
        List<OnlinePlayer> Invite()
        {
            lock (idle)
            {
                draw.Shuffle(CollectionsMarshal.AsSpan(idle));
                var invited = idle.GetRange(0, clients);
                idle.RemoveRange(0, clients);
                return invited;
            }
        }
        // Each match sleeps most of the time.
        Thread[] threads =
        [
            .. Enumerable
                .Range(0, together)
                .Select(_ => new Thread(() =>
                {
                    for (int number; (number = Interlocked.Increment(ref next)) <= matches && !servers.HasEnded; )
                    {
                        var invited = Invite();
                        int place = new Random(seed + number).Next(split > 0 ? 2 : count);
                        var match = new OnlineMatch(
                            servers[Math.Min(place, servers.Count - 1)],
                            invited,
                            Boards[number % Boards.Length],
                            pace,
                            seed + number,
                            OnlineRegions.CodeOf(place)
                        );
                        match.Play();
                        played.Add(match);
                        lock (idle)
                            idle.AddRange(invited);
                        if (match.Fault != null)
                            Console.WriteLine($"seed {seed + number}: {match.Fault}");
                        else if (!match.HasEnded && !match.IsBrokenOff)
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
        int turn = 0;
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
            if (second == split)
                replacing = Task.Run(() =>
                {
                    servers.Split();
                    Tell("one server has become two");
                });
            bool kills = kill > 0 && second % kill == 0;
            if ((kills || replace > 0 && second % replace == 0) && replacing.IsCompletedSuccessfully)
            {
                int place = turn++ / 2 % count;
                replacing = Task.Run(() =>
                    Tell($"server {place} {(kills ? "was killed" : "has ended")}; another came after {servers[place].Replace(kills)} s")
                );
            }
            if ((replacing.Exception ?? pausing.Exception) is { } fault)
                throw fault;
        }
        Task.WaitAll(replacing, pausing);
        foreach (string line in servers.ReadComplaints())
            Console.WriteLine(line);
        // The last prizes are paid some seconds after the day.
        int last = calendar.Find(Period.Day, DateTime.UtcNow);
        if (day > 0)
            Thread.Sleep(TimeSpan.FromSeconds(30));
        int ended = played.Count(match => match.HasEnded || match.IsBrokenOff);
        return new
        {
            matches,
            ended,
            brokenOff = played.Count(match => match.IsBrokenOff),
            stalled = matches - ended,
            differences = played.Sum(match => match.Differences),
            returned = played.Sum(match => match.Returned + match.Cut),
            seconds = Math.Round(clock.Elapsed.TotalSeconds, 1),
            chipsBefore = before,
            chipsAfter = CountChips(),
            books = store == null ? null : ChipFunctions.CheckMatches(store.Address, calendar),
            prizes = store == null || day == 0 ? null : PrizesBenchmark.Check(store.Address, calendar, first, last),
            cores = servers.Cores,
            megabytes = servers.Megabytes,
        };
    }
}
