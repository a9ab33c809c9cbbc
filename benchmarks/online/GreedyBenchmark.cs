using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>
/// Changed clients that want more than their share, one kind after the other, while four honest players play for chips beside them. Tells what
/// each brought, and for how long honest ones waited meanwhile. Options, with what they are when left out: --seed 7, --seconds 10 (of those that
/// only make noise), --pace 20 (times as fast as life), --only NAME. With --postgres the accounts are there, else in a file.
/// </summary>
sealed class GreedyBenchmark : ICrowdBenchmark
{
    /// <summary>Nobody who plays should notice more, in seconds.</summary>
    const double Patience = 1;

    /// <summary>What the server may need for all that one address does, in MB.</summary>
    const int Room = 300;

    static readonly string[] Boards = ["Classic", "Fantasy", "Wonderland"];

    public object Run(string[] args)
    {
        string? Text(string name) => Array.IndexOf(args, "--" + name) is var place and >= 0 ? args[place + 1] : null;
        int Option(string name, int usual) => Text(name) is { } value ? int.Parse(value) : usual;
        var (seed, seconds, pace) = (Option("seed", 7), Option("seconds", 10), Option("pace", 20));

        using var store = args.Contains("--postgres") ? new PostgresServer() : null;
        int port = OnlineServer.FindPort();
        string[] options =
        [
            "--address",
            $"0.0.0.0:{port}",
            "--proxy",
            "127.0.0.1",
            .. store == null ? [] : new[] { "--store", store.Address },
        ];
        using var server = new OnlineServer(pace, residents: 3, options: options);
        // Games of the server's own machine have no limits by address: greedy ones come from outside.
        var outside = new Uri($"http://{FindAddress()}:{port}");
        using var connection = new HttpConnection(server.Address);
        using var pulse = new Pulse(OnlinePlayer.SignIn(1, server, connection)[0]);

        var honest = OnlinePlayer.SignIn(4, server, connection);
        Array.ForEach(honest, player => player.Begin());
        var played = new ConcurrentBag<OnlineMatch>();
        bool isOver = false;
        var table = new Thread(() =>
        {
            for (int number = seed; !Volatile.Read(ref isOver) && !server.HasEnded; number++)
            {
                var match = new OnlineMatch(server, honest, Boards[number % Boards.Length], pace, number);
                match.Play();
                played.Add(match);
                if (match.Fault != null)
                    Console.WriteLine($"seed {number}: {match.Fault}");
            }
        });
        table.Start();

        var results = new List<Result>();
        foreach (var (name, attack) in new GreedyClients(server, outside, seed, seconds, pace).All)
        {
            if (Text("only") is { } only && only != name)
                continue;
            Thread.Sleep(1000);
            pulse.TakeLongest();
            long memory = server.Memory;
            using var watch = new MemoryWatch(server);
            Loot loot;
            try
            {
                loot = attack();
            }
            catch (Exception e)
            {
                loot = new(true, $"It couldn't be tried: {e}");
            }
            var (call, word) = pulse.TakeLongest();
            var result = new Result(name, loot.Brought, call, word, watch.Most - memory, loot.GotThrough);
            results.Add(result);
            Console.WriteLine(result);
        }
        Volatile.Write(ref isOver, true);
        table.Join();
        foreach (string line in server.ReadComplaints())
            Console.WriteLine(line);
        return new
        {
            attacks = results.Count,
            gotThrough = results.Where(result => result.GotThrough).Select(result => result.Attack),
            keptOthersWaiting = results
                .Where(result => Math.Max(result.LongestCall, result.LongestWord) > Patience)
                .Select(result => result.Attack),
            filledTheMemory = results.Where(result => result.Megabytes > Room).Select(result => result.Attack),
            honestMatches = played.Count,
            stalled = played.Count(match => !match.HasEnded && !match.IsBrokenOff),
            differences = played.Sum(match => match.Differences),
            longestCall = results.Max(result => result.LongestCall),
            longestWord = results.Max(result => result.LongestWord),
        };
    }

    static IPAddress FindAddress() =>
        NetworkInterface
            .GetAllNetworkInterfaces()
            .SelectMany(card => card.GetIPProperties().UnicastAddresses)
            .Select(each => each.Address)
            .FirstOrDefault(address => address.AddressFamily == AddressFamily.InterNetwork && !IPAddress.IsLoopback(address))
        ?? throw new InvalidOperationException("This machine has no address but its own.");

    /// <param name="LongestCall">Seconds that an honest player waited for the backend.</param>
    /// <param name="LongestWord">Seconds that he waited for his own word at a table.</param>
    /// <param name="Megabytes">By which the server grew.</param>
    sealed record Result(string Attack, string Brought, double LongestCall, double LongestWord, long Megabytes, bool GotThrough);

    sealed class MemoryWatch : IDisposable
    {
        readonly Timer _timer;

        public MemoryWatch(OnlineServer server) => _timer = new Timer(_ => Most = Math.Max(Most, server.Memory), null, 0, 250);

        public long Most { get; private set; }

        public void Dispose() => _timer.Dispose();
    }

    /// <summary>Somebody honest who asks and speaks all the time, and notes for how long he waits.</summary>
    sealed class Pulse : IDisposable
    {
        const byte Word = 99;

        static readonly TimeSpan Interval = TimeSpan.FromSeconds(.05);

        readonly OnlinePlayer _player;
        readonly CancellationTokenSource _end = new();
        readonly Task[] _tasks;
        readonly Lock _lock = new();
        double _call,
            _word;

        public Pulse(OnlinePlayer player)
        {
            _player = player;
            player.Begin();
            _tasks =
            [
                Task.Factory.StartNew(Ask, TaskCreationOptions.LongRunning),
                Task.Factory.StartNew(Speak, TaskCreationOptions.LongRunning),
            ];
        }

        /// <summary>In seconds, since it was last asked.</summary>
        public (double Call, double Word) TakeLongest()
        {
            lock (_lock)
            {
                var longest = (Math.Round(_call, 2), Math.Round(_word, 2));
                (_call, _word) = (0, 0);
                return longest;
            }
        }

        void Note(ref double longest, long since)
        {
            lock (_lock)
                longest = Math.Max(longest, Stopwatch.GetElapsedTime(since).TotalSeconds);
        }

        void Ask()
        {
            for (; !_end.IsCancellationRequested; Thread.Sleep(Interval))
            {
                long start = Stopwatch.GetTimestamp();
                _ = _player.Chips;
                Note(ref _call, start);
            }
        }

        void Speak()
        {
            using var client = GreedyClients.Enter(_player, "pulse");
            long said = 0;
            bool isHeard = true;
            client.EventReceived += e => isHeard |= e.Code == Word;
            for (; !_end.IsCancellationRequested; Thread.Sleep(5))
            {
                client.Pump();
                if (!isHeard || client.State != RoomClientState.InRoom)
                    Note(ref _word, said);
                else if (Stopwatch.GetElapsedTime(said) > Interval)
                {
                    said = Stopwatch.GetTimestamp();
                    isHeard = !client.SendEvent(Word, null, EventReceivers.All);
                }
            }
        }

        public void Dispose()
        {
            _end.Cancel();
            Task.WaitAll(_tasks);
        }
    }
}

/// <param name="GotThrough">It brought what nobody should get.</param>
sealed record Loot(bool GotThrough, string Brought);
