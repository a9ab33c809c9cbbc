using System.Collections.Concurrent;
using System.Text.Json;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>
/// Days that go by in seconds, on two servers with one PostgreSQL, or with --file on one that has its data there. Their clocks jump, answers get
/// lost, and the players ask both servers in turn for more than a day gives. The books tell in the end who got too much, and whether each prize of
/// the ratings came once. Options, with what they are when left out: --days 365, --seconds 3 (each day).
/// </summary>
sealed class CalendarBenchmark : ICrowdBenchmark
{
    const int Players = 4,
        TicketsADay = 4,
        DaysBetweenAudits = 20;

    /// <summary>After which the last prizes of a day have come, in seconds.</summary>
    const int Payday = 30;

    readonly ConcurrentBag<string> _complaints = [];

    public object Run(string[] args)
    {
        int Option(string name, int usual) => Array.IndexOf(args, "--" + name) is var place and >= 0 ? int.Parse(args[place + 1]) : usual;
        var (days, seconds) = (Option("days", 365), Option("seconds", 3));
        // Players and both servers share this process. Each waits with a thread of its own, and an answer of the database may need one more.
        ThreadPool.SetMinThreads(100, 100);
        CloudFunctions.Register(typeof(PrizesBenchmark), typeof(ChipFunctions), typeof(CalendarBenchmark));

        using var clocks = new JumpingClocks(isShared: !args.Contains("--file"));
        var log = new ConcurrentBag<string>();
        var calendar = new GameCalendar(24 * 60 * 60 / seconds);
        BackendService[] services =
        [
            .. clocks.Machines.Select(machine => new BackendService(clocks.Store, log: log.Add, calendar: calendar, machine: machine)),
        ];
        var line = new CarelessLine(services);
        var people = OnlinePlayer.SignIn(Players + 1, new Uri("http://localhost"), line);
        foreach (var player in people)
            player.Begin();
        var auditor = people[^1];
        line.IsLossy = true;

        int first = people[0].Today,
            last = first + days;
        var audit = new PrizesBenchmark.PrizeAudit([]);
        using var end = new CancellationTokenSource();
        Thread[] threads =
        [
            .. services.Select(service => new Thread(() => DoDueWork(service, end.Token))),
            .. people.SkipLast(1).Select(player => new Thread(() => Live(player, last))),
            new(() => clocks.Jump(end.Token)),
        ];
        foreach (var thread in threads)
            thread.Start();
        for (int from = first; from < last; )
        {
            int to = Math.Min(from + DaysBetweenAudits, last);
            while (auditor.Today < to + Payday / seconds)
                Thread.Sleep(100);
            audit.Add(auditor.Call("bench.audit", new PrizesBenchmark.Span(from, to)).Deserialize<PrizesBenchmark.PrizeAudit>()!);
            from = to;
        }
        end.Cancel();
        foreach (var thread in threads)
            thread.Join();
        var gifts = auditor.Call("bench.gifts").Deserialize<Gift[]>()!;
        CheckGifts(gifts, calendar);
        var told = log.ToLookup(entry => entry.StartsWith("The clock", StringComparison.Ordinal));
        foreach (string text in _complaints.Concat(audit.Faults).Concat(told[false]).Take(20))
            Console.WriteLine(text);
        foreach (var service in services)
            service.Dispose();
        return new
        {
            days,
            players = Players,
            jumps = clocks.Count,
            toldOfClocks = told[true].Count(),
            lostAnswers = line.Lost,
            bonuses = gifts.Count(gift => gift.Reason == "daily bonus"),
            tickets = gifts.Count(gift => gift.Reason == "cinema"),
            prizes = audit.Prizes,
            complaints = _complaints.Count + audit.Faults.Count + told[false].Count(),
        };
    }

    /// <summary>As the server program does it.</summary>
    static void DoDueWork(BackendService service, CancellationToken end)
    {
        while (!end.WaitHandle.WaitOne(1000))
            service.RunDueWork();
    }

    void Live(OnlinePlayer player, int last)
    {
        for (int today = player.Today, next; today < last; today = next)
        {
            Parallel.For(0, 4, i =>
                player.TryCall(i % 2 == 0 ? "receiveDailyRewards" : "ProcessShowResult", i % 2 == 0 ? new DailyRewardClaim(1) : null, out _)
            );
            player.Call(
                "bench.climb",
                new Statistic(Random.Shared.GetItems(["Daily", Tournaments.Points], 1)[0], Random.Shared.Next(300_000_000))
            );
            next = player.Today;
            if (next < today)
                _complaints.Add($"After day {today} comes {next}");
        }
    }

    void CheckGifts(Gift[] gifts, GameCalendar calendar)
    {
        foreach (var each in gifts.GroupBy(gift => (gift.Account, gift.Reason)))
        {
            var days = each.CountBy(gift => calendar.Find(Period.Day, gift.Time)).ToDictionary();
            foreach (var (day, count) in days)
                if (each.Key.Reason == "daily bonus" ? count > 1 : count + days.GetValueOrDefault(day + 1) > 2 * TicketsADay)
                    _complaints.Add($"Day {day}: {each.Key} was given {count} times");
        }
    }

    /// <summary>What players got that a day gives so many times.</summary>
    [CloudFunction("bench.gifts")]
    static List<Gift> ReadGifts(BackendCall call) =>
        call.Database.Rows<Gift>(
            $"""
            select account, reason, min(time) from balance_change where reason in {new[] { "daily bonus", "cinema" }}
            group by account, reason, request
            """
        );

    sealed record Gift(string Account, string Reason, DateTime Time);

    /// <summary>Carries each request to any of the servers, and loses some of their answers.</summary>
    sealed class CarelessLine(BackendService[] services) : IBackendConnection
    {
        int _lost;

        public bool IsLossy { get; set; }

        public int Lost => _lost;

        public async Task<string> Exchange(BackendMessage message, CancellationToken cancel)
        {
            string answer = await Task.Run(() => Random.Shared.GetItems(services, 1)[0].Handle(message), cancel);
            if (!IsLossy || Random.Shared.Next(50) > 0)
                return answer;
            Interlocked.Increment(ref _lost);
            throw new IOException("The answer got lost.");
        }
    }
}
