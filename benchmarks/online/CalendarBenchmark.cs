using System.Collections.Concurrent;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>
/// Days that go by in seconds, on a server with a PostgreSQL. Players try to take several times, at the same moment, what a day gives once.
/// Options, with what they are when left out: --days 365, --seconds 5 (each day).
/// </summary>
sealed class CalendarBenchmark : ICrowdBenchmark
{
    const int Players = 4;

    public object Run(string[] args)
    {
        int Option(string name, int usual) => Array.IndexOf(args, "--" + name) is var place and >= 0 ? int.Parse(args[place + 1]) : usual;
        var (days, seconds) = (Option("days", 365), Option("seconds", 5));

        using var store = new PostgresServer();
        string[] options = ["--store", store.Address, "--calendar", $"{24 * 60 * 60 / seconds}"];
        using var server = new OnlineServer(options: options);
        using var connection = new HttpConnection(server.Address);
        var people = OnlinePlayer.SignIn(Players, server, connection);
        var complaints = new ConcurrentBag<string>();
        Parallel.ForEach(people, new ParallelOptions { MaxDegreeOfParallelism = Players }, player =>
            Live(player, days, seconds, complaints.Add)
        );
        foreach (string line in server.ReadComplaints())
            complaints.Add(line);
        foreach (string line in complaints.Take(20))
            Console.WriteLine(line);
        return new
        {
            days,
            players = Players,
            complaints = complaints.Count,
        };
    }

    static void Live(OnlinePlayer player, int days, int seconds, Action<string> complain)
    {
        player.Begin();
        int today = player.Today;
        for (int last = today + days; today < last; )
        {
            int next = player.Today;
            if (next == today)
            {
                Thread.Sleep(seconds * 20);
                continue;
            }
            if (next != today + 1)
                complain($"After day {today} comes {next}");
            today = next;
            int taken = 0;
            Parallel.For(0, 4, _ =>
            {
                player.TryCall("receiveDailyRewards", new DailyRewardClaim(1), out string? error);
                if (error == null)
                    Interlocked.Increment(ref taken);
            });
            if (taken != 1)
                complain($"Day {today}: the bonus was given {taken} times");
        }
    }
}
