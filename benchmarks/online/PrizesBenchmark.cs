using System.Text.Json;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>
/// Days that end while people play for chips; at each turn the server is killed, and another goes on with its data. In the end the prizes that came
/// by letter are compared with the tables. Options, with what they are when left out: --days 10, --seconds 60 (each day), --tables 4, --pace 60
/// (times as fast as life, for matches). With --postgres the data is there, else in a file.
/// </summary>
sealed class PrizesBenchmark : ICrowdBenchmark
{
    const int Seats = 4;

    static readonly string[] Boards = ["Classic", "Fantasy", "Wonderland"];

    public object Run(string[] args)
    {
        int Option(string name, int usual) => Array.IndexOf(args, "--" + name) is var place and >= 0 ? int.Parse(args[place + 1]) : usual;
        var (days, seconds, tables, pace) = (Option("days", 10), Option("seconds", 60), Option("tables", 4), Option("pace", 60));
        var calendar = new GameCalendar(24 * 60 * 60 / seconds);
        using var postgres = args.Contains("--postgres") ? new PostgresServer() : null;
        string[] store = postgres == null ? [] : ["--store", postgres.Address];
        var server = new OnlineServer(pace, 0, ["--calendar", $"{24 * 60 * 60 / seconds}", .. store]);
        int today = calendar.Find(Period.Day, DateTime.UtcNow),
            first = today,
            played = 0;
        for (; today < first + days; today++)
        {
            // The last ones may still be at their letters: prizes are paid some seconds after the end.
            var death =
                calendar.StartOf(Period.Day, today + 1) + TimeSpan.FromSeconds(Random.Shared.NextDouble() * Math.Min(20, seconds / 2.0));
            played += Play(server, tables, pace, death);
            server = server.Succeed();
        }
        // What is left is paid when the server has been up for a while.
        Thread.Sleep(TimeSpan.FromSeconds(30));
        // The one before it was killed, and it says so.
        string[] complaints = [.. server.ReadComplaints().Where(line => !line.Contains("as after a crash"))];
        server.Kill();
        var audit = Check(postgres?.Address ?? server.Store, calendar, first, today);
        server.Dispose();
        foreach (string line in complaints.Concat(audit.Faults).Take(20))
            Console.WriteLine(line);
        return new
        {
            days,
            matches = played,
            prizes = audit.Prizes,
            chips = audit.Chips,
            faults = audit.Faults.Count,
            complaints = complaints.Length,
        };
    }

    /// <summary>Lets new people play until the server dies. Gives the number of matches that ended before.</summary>
    static int Play(OnlineServer server, int tables, int pace, DateTime death)
    {
        using var connection = new HttpConnection(server.Address);
        int played = 0;
        Thread[] threads =
        [
            .. OnlinePlayer
                .SignIn(tables * Seats, server, connection)
                .Chunk(Seats)
                .Select(players => new Thread(() =>
                {
                    foreach (var player in players)
                        player.Begin();
                    while (!server.HasEnded)
                    {
                        var match = new OnlineMatch(server, players, Random.Shared.GetItems(Boards, 1)[0], pace, Random.Shared.Next());
                        match.Play();
                        if (match.HasEnded)
                            Interlocked.Increment(ref played);
                    }
                })),
        ];
        foreach (var thread in threads)
            thread.Start();
        if (death - DateTime.UtcNow is var left && left > TimeSpan.Zero)
            Thread.Sleep(left);
        server.Kill();
        foreach (var thread in threads)
            thread.Join();
        return played;
    }

    public static PrizeAudit Check(string store, GameCalendar calendar, int first, int last)
    {
        CloudFunctions.Register(typeof(PrizesBenchmark));
        using var service = new BackendService(store, log: Console.Error.WriteLine, calendar: calendar);
        return new ChipClient(service, 0).Call<PrizeAudit>("bench.audit", new Span(first, last))!;
    }

    /// <summary>Compares the letters about some days with the tables, and takes them out of the boxes: any that come later are too many.</summary>
    [CloudFunction("bench.audit")]
    static PrizeAudit Audit(BackendCall call, Span days)
    {
        var audit = new PrizeAudit([]);
        foreach (var contest in Contest.All)
        {
            int number = call.Calendar.Find(contest.Period, call.Calendar.StartOf(Period.Day, days.First)),
                end = call.Calendar.Find(contest.Period, call.Calendar.StartOf(Period.Day, days.Last));
            audit.Faults.AddRange(
                call.Database.Rows<string>($"select id from letter where id like {contest.Statistic + "-%"}")
                    .Where(id => int.Parse(id.Split('-')[1]) < number)
                    .Select(id => $"{id} has come again")
            );
            for (; number < end; number++)
            {
                int version = call.Statistics.VersionOf(contest.Statistic, call.Calendar.StartOf(contest.Period, number));
                var prizes = contest.ReadPrizes(call, number).ToList();
                var expected = new Leaderboard(call, contest.Statistic, version)
                    .Read(prizes.Max(prize => prize.To))
                    .Where(entry => Residents.Find(entry.Player.PlayerId) == null)
                    .ToDictionary(
                        entry => entry.Player.PlayerId,
                        entry => prizes.Find(prize => prize.From <= entry.Place + 1 && entry.Place < prize.To)
                    );
                var letters = call.Database.Rows<Letter>(
                    $"select account, content from letter where id like {$"{contest.Statistic}-{number}-%"}"
                );
                foreach (var (player, content) in letters)
                {
                    var items = BackendJson.Read<Mail>(content).Items!;
                    audit.Prizes++;
                    audit.Chips += items.GetValueOrDefault("ch") + items.GetValueOrDefault("chips");
                    if (
                        !expected.Remove(player, out var prize)
                        || prize == null
                        || !prize.Goods.OrderBy(item => item.Key).SequenceEqual(items.OrderBy(item => item.Key))
                    )
                        audit.Faults.Add(
                            $"{contest.Statistic} {number}: {player} got {JsonSerializer.Serialize(items)}, but not by the table"
                        );
                }
                call.Database.Run($"delete from letter where id like {$"{contest.Statistic}-{number}-%"}");
                foreach (var (player, prize) in expected.Where(each => each.Value != null))
                    audit.Faults.Add($"{contest.Statistic} {number}: {player} didn't get {JsonSerializer.Serialize(prize!.Goods)}");
            }
        }
        return audit;
    }

    sealed record Letter(string Account, string Content);

    public sealed record Span(int First, int Last);

    /// <param name="Faults">Prizes that don't agree with the tables.</param>
    public sealed record PrizeAudit(List<string> Faults)
    {
        public int Prizes { get; set; }

        public long Chips { get; set; }

        public void Add(PrizeAudit other)
        {
            Faults.AddRange(other.Faults);
            (Prizes, Chips) = (Prizes + other.Prizes, Chips + other.Chips);
        }
    }
}
