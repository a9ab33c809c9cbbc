using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>
/// Matches for chips at a server that runs already, whatever its operator does meanwhile. It says when all of them have begun, and in the end
/// how many were lost. Options: --server https://mercavia.example.org:17300, --matches 4 (all at the same time), --pace 1 (as the server's).
/// </summary>
sealed class VisitBenchmark : ICrowdBenchmark
{
    const int Clients = 4;

    public object Run(string[] args)
    {
        string? Option(string name) => Array.IndexOf(args, "--" + name) is var place and >= 0 ? args[place + 1] : null;
        var server = new Uri(Option("server") ?? throw new ArgumentException("--server is missing."));
        int count = int.Parse(Option("matches") ?? "4");
        int pace = int.Parse(Option("pace") ?? "1");

        using var connection = new HttpConnection(server);
        var tables = OnlinePlayer.SignIn(count * Clients, server, connection).Chunk(Clients).ToArray();
        foreach (var player in tables.SelectMany(players => players))
            player.Begin();
        int CountChips() => tables.Sum(players => players.Sum(player => player.Chips));
        int before = CountChips();
        OnlineMatch[] matches = [.. tables.Select((players, i) => new OnlineMatch(null, players, "Classic", pace, seed: i + 1))];
        Thread[] threads = [.. matches.Select(match => new Thread(match.Play))];
        Array.ForEach(threads, thread => thread.Start());
        while (!Array.TrueForAll(matches, match => match.HasBegun || match.Fault != null))
            Thread.Sleep(100);
        Console.WriteLine($"All play at {server}");
        Array.ForEach(threads, thread => thread.Join());
        foreach (var match in matches.Where(match => match.Fault != null))
            Console.WriteLine(match.Fault);
        return new
        {
            matches = count,
            lost = matches.Count(match => !match.HasEnded || match.Fault != null),
            returned = matches.Sum(match => match.Returned + match.Cut),
            chipsBefore = before,
            chipsAfter = CountChips(),
        };
    }
}
