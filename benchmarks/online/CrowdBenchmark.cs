using System.Collections.Concurrent;
using System.Diagnostics;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>
/// Many rooms of four on one server program, over sockets: each client sends an event a second to all in its room. Options, with what they
/// are when left out: --rooms 1500, --seconds 60, --servers 1 (2 share the rooms, on one PostgreSQL). Each program needs four sockets a room: see
/// "ulimit -n". With --small each server has one processor core.
/// </summary>
sealed class CrowdBenchmark : ICrowdBenchmark
{
    const int Members = 4;

    const int Threads = 4;

    // About what a decision takes.
    const int EventLength = 200;

    static readonly TimeSpan Late = TimeSpan.FromMilliseconds(250);

    public object Run(string[] args)
    {
        int Option(string name, int usual) => Array.IndexOf(args, "--" + name) is var place and >= 0 ? int.Parse(args[place + 1]) : usual;
        int rooms = Option("rooms", 1500);
        int seconds = Option("seconds", 60);

        int count = Option("servers", 1);

        using var store = count > 1 ? new PostgresServer() : null;
        using var servers = new OnlineRegions(count, store: store?.Address);
        using var connection = servers.Connect();
        if (args.Contains("--small"))
            servers.Bind();
        var tables = OnlinePlayer.SignIn(rooms * Members, servers[0], connection).Chunk(Members).ToArray();
        Console.WriteLine($"{rooms * Members} players have signed in");

        using var ready = new Barrier(Threads + 1);
        var groups = Enumerable
            .Range(0, Threads)
            .Select(thread => new Group(
                [.. tables.Where((_, room) => room % Threads == thread)],
                seconds,
                ready,
                OnlineRegions.CodeOf(thread % count)
            ))
            .ToList();
        var threads = groups.ConvertAll(group => new Thread(group.Run));
        threads.ForEach(thread => thread.Start());
        ready.SignalAndWait();
        Console.WriteLine($"{rooms * Members} players sit in their rooms");
        servers.StartMeasuring();
        ready.SignalAndWait();
        double cores = servers.Cores;
        threads.ForEach(thread => thread.Join());
        foreach (string line in servers.ReadComplaints())
            Console.WriteLine(line);

        long[] delays = [.. groups.SelectMany(group => group.Delays).Order()];
        long expected = groups.Sum(group => group.Sent) * Members;
        double At(double part) => Math.Round(Stopwatch.GetElapsedTime(0, delays[(int)(part * (delays.Length - 1))]).TotalMilliseconds, 1);
        return new
        {
            rooms,
            clients = rooms * Members,
            seconds,
            cutOff = groups.Sum(group => group.CutOff),
            events = expected,
            lost = expected - delays.Length,
            withinQuarterSecond = Math.Round(delays.Count(delay => Stopwatch.GetElapsedTime(0, delay) <= Late) / (double)expected, 5),
            medianMilliseconds = At(.5),
            slowestHundredthMilliseconds = At(.99),
            cores,
            megabytes = servers.Megabytes,
        };
    }

    /// <summary>Rooms whose clients live on one thread.</summary>
    sealed class Group(OnlinePlayer[][] rooms, int seconds, Barrier ready, string region)
    {
        // More at the same time only wait for each other.
        const int Arrivals = 50;

        readonly List<RoomClient> _clients = [];

        public List<long> Delays { get; } = [];
        public long Sent { get; private set; }
        public int CutOff { get; private set; }

        public void Run()
        {
            var random = new Random(rooms.Length);
            for (int place = 0; place < Members; place++)
            for (int i = 0; i < rooms.Length; i += Arrivals)
            {
                for (int room = i; room < Math.Min(i + Arrivals, rooms.Length); room++)
                    _clients.Add(Join(rooms[room][place], place == 0));
                while (!_clients.TrueForAll(client => client.Room != null))
                    Pump();
            }
            ready.SignalAndWait();
            long second = Stopwatch.Frequency;
            long start = Stopwatch.GetTimestamp();
            long[] next = [.. _clients.Select(_ => start + random.NextInt64(second))];
            byte[] content = new byte[EventLength];
            for (long now = start; now < start + seconds * second; now = Stopwatch.GetTimestamp())
            {
                for (int i = 0; i < next.Length; i++)
                {
                    _clients[i].Pump();
                    if (next[i] > now)
                        continue;
                    next[i] += second;
                    BitConverter.TryWriteBytes(content, Stopwatch.GetTimestamp());
                    Sent += _clients[i].SendEvent(8, content, EventReceivers.All) ? 1 : 0;
                }
                Thread.Sleep(1);
            }
            ready.SignalAndWait();
            for (long end = Stopwatch.GetTimestamp() + 2 * second; Stopwatch.GetTimestamp() < end; Thread.Sleep(1))
                Pump();
            _clients.ForEach(client => client.Dispose());
        }

        void Pump() => _clients.ForEach(client => client.Pump());

        RoomClient Join(OnlinePlayer player, bool isFirst)
        {
            var client = player.Rooms.CreateClient(player.Id);
            string room = $"{_clients.Count % rooms.Length}/{Environment.CurrentManagedThreadId}";
            client.ConnectedToMaster += () =>
            {
                if (isFirst)
                    client.CreateRoom(room, "", new RoomOptions(Members, new Dictionary<string, object?>(), []));
                else
                    client.JoinRoom(room);
            };
            client.EventReceived += e =>
            {
                if (e.Content is byte[] content)
                    Delays.Add(Stopwatch.GetTimestamp() - BitConverter.ToInt64(content));
            };
            client.Disconnected += _ => CutOff++;
            client.Connect(region, MatchVersion.Current);
            return client;
        }
    }
}
