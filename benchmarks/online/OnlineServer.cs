using System.ComponentModel;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>A server program of its own, with a fresh store.</summary>
sealed class OnlineServer : IDisposable
{
    static readonly string[] Usual = ["The players are in", "Serving", "Players:", "Kept", "Took up", "Waits", "Ended"];

    string _folder;
    string[] _options;
    Process _process;
    volatile bool _isReplaced;
    LocalServer _visitor;
    readonly Timer _watch;
    readonly Stopwatch _clock = new();
    readonly List<string> _complaints = [];
    TimeSpan _busyBefore,
        _busy;
    long _memory;

    /// <param name="pace">How many times as fast as life the time of rooms goes by.</param>
    /// <param name="options">More of the program's own.</param>
    public OnlineServer(int pace = 1, int residents = 0, params string[] options)
        : this(
            Directory.CreateTempSubdirectory("mercavia-").FullName,
            ["--address", $"127.0.0.1:{FindPort()}", "--pace", $"{pace}", "--residents", $"{residents}", .. options]
        ) { }

    OnlineServer(string folder, string[] options)
    {
        (_folder, _options) = (folder, options);
        _process = Start();
        // It gives signs of life, as games do: who only sits at his table asks for nothing.
        _visitor = new LocalServer(_folder);
        Address = _visitor.Find(CancellationToken.None).GetAwaiter().GetResult();
        StartMeasuring();
        _watch = new Timer(_ => Measure(), null, 1000, 1000);
    }

    public static int FindPort()
    {
        using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return ((IPEndPoint)socket.LocalEndPoint!).Port;
    }

    /// <param name="attempts">Service managers try again: the database may be away.</param>
    Process Start(int attempts = 1)
    {
        var process = Launch(_folder);
        while (ServerNote.Read(_folder) == null)
        {
            if (process.HasExited)
                return attempts > 1 ? Start(attempts - 1) : throw new InvalidOperationException("The server doesn't start.");
            Thread.Sleep(10);
        }
        return process;
    }

    Process Launch(string folder)
    {
        string program = Path.Combine(AppContext.BaseDirectory, "Mercavia.Server.dll");
        return Process.Start("dotnet", [program, "--data", folder, "--linger", "120", .. _options]);
    }

    /// <summary>Ends it as a service manager does, and starts another in its place. Where regions are shared, that one waits there already.</summary>
    /// <param name="kills">It has no time for anything, and its matches end.</param>
    /// <param name="more">Options that the next one has besides.</param>
    /// <returns>For how long nobody answered, in seconds.</returns>
    public double Replace(bool kills = false, params string[] more)
    {
        _isReplaced = true;
        string? folder = !kills && _options.Contains("--regions") ? Directory.CreateTempSubdirectory("mercavia-").FullName : null;
        _options = [.. _options, .. more];
        var next = folder == null ? null : Launch(folder);
        string log = Path.Combine($"{folder}", "server.log");
        while (next is { HasExited: false } && !(File.Exists(log) && File.ReadAllText(log).Contains("Waits")))
            Thread.Sleep(10);
        Successions++;
        using var http = new HttpClient { Timeout = TimeSpan.FromSeconds(5) };
        string AskId() => http.GetStringAsync(new Uri(Address, ServerNote.Path)).GetAwaiter().GetResult();
        string last = AskId();
        var silence = Task.Run(() => MeasureSilence(AskId, last));
        using (Process.Start("kill", [kills ? "-KILL" : "-TERM", $"{_process.Id}"])) { }
        _process.WaitForExit();
        if (kills)
        {
            Kills++;
            ServerNote.Delete(_folder);
        }
        _complaints.AddRange(ReadLog());
        _process.Dispose();
        if (folder != null)
        {
            Directory.Delete(_folder, true);
            _folder = folder;
        }
        // The database may have been away, and the one that waited have given up.
        _process = next is { HasExited: false } ? next : Start(attempts: 100);
        double seconds = silence.GetAwaiter().GetResult();
        if (folder != null)
        {
            while (ServerNote.Read(_folder) == null)
                Thread.Sleep(10);
            _visitor.Dispose();
            _visitor = new LocalServer(_folder);
            _visitor.Find(CancellationToken.None).GetAwaiter().GetResult();
        }
        _isReplaced = false;
        StartMeasuring();
        return Math.Round(seconds, 1);
    }

    /// <summary>The longest time without an answer until the next server gives one.</summary>
    /// <param name="last">Id of the server that ends.</param>
    static double MeasureSilence(Func<string> askId, string last)
    {
        var (longest, clock) = (TimeSpan.Zero, Stopwatch.StartNew());
        while (true)
            try
            {
                string id = askId();
                longest = clock.Elapsed > longest ? clock.Elapsed : longest;
                if (id != last)
                    return longest.TotalSeconds;
                clock.Restart();
            }
            catch (Exception e) when (e is HttpRequestException or OperationCanceledException)
            {
                Thread.Sleep(5);
            }
    }

    public Uri Address { get; }

    /// <summary>How often it was killed.</summary>
    public int Kills { get; private set; }

    /// <summary>How often another took its place.</summary>
    public int Successions { get; private set; }

    /// <summary>Nobody can play any more.</summary>
    public bool HasEnded => !_isReplaced && _process.HasExited;

    /// <summary>Processor cores that were busy on average, since <see cref="StartMeasuring"/> or the last <see cref="Replace"/>.</summary>
    public double Cores
    {
        get
        {
            Measure();
            return Math.Round((_busy - _busyBefore) / _clock.Elapsed, 2);
        }
    }

    /// <summary>The most memory that it ever had.</summary>
    public long Megabytes
    {
        get
        {
            Measure();
            return _memory >> 20;
        }
    }

    /// <summary>The memory that it has just now, in MB.</summary>
    public long Memory
    {
        get
        {
            Measure();
            return _process.HasExited ? 0 : _process.WorkingSet64 >> 20;
        }
    }

    /// <summary>The file with its accounts.</summary>
    public string Store => Path.Combine(_folder, ServerNote.Store);

    /// <summary>Gives it one processor core, as if it had a small machine for itself.</summary>
    public void Bind(int core)
    {
        string[] options = ["-a", "-p", "-c", $"{core}", $"{_process.Id}"];
        using var taskset = Process.Start(new ProcessStartInfo("taskset", options) { RedirectStandardOutput = true })!;
        taskset.WaitForExit();
    }

    /// <summary>Ends the program in the middle of whatever it does.</summary>
    public void Kill()
    {
        _process.Kill();
        _process.WaitForExit();
    }

    /// <summary>Starts another on the data that a killed one has left. Dispose that one only.</summary>
    public OnlineServer Succeed()
    {
        _watch.Dispose();
        _visitor.Dispose();
        ServerNote.Delete(_folder);
        return new OnlineServer(_folder, _options);
    }

    public void StartMeasuring()
    {
        Measure();
        _busyBefore = _busy;
        _clock.Restart();
    }

    // Of a server that has ended, what was known last remains.
    void Measure()
    {
        try
        {
            _process.Refresh();
            (_busy, _memory) = (_process.TotalProcessorTime, _process.PeakWorkingSet64);
        }
        catch (Exception e) when (e is InvalidOperationException or Win32Exception) { }
    }

    /// <summary>What it had to say that it shouldn't have.</summary>
    public IEnumerable<string> ReadComplaints() =>
        _complaints.Concat(ReadLog()).Concat(HasEnded ? [$"The server has ended, with exit code {_process.ExitCode}"] : []);

    IEnumerable<string> ReadLog() =>
        File.ReadAllLines(Path.Combine(_folder, "server.log")).Where(line => !Usual.Any(word => line.Contains(word)));

    public void Dispose()
    {
        _watch.Dispose();
        _visitor.Dispose();
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
        Directory.Delete(_folder, true);
    }
}
