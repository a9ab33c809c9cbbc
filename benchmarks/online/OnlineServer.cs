using System.Diagnostics;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>A server program of its own, with a fresh store.</summary>
sealed class OnlineServer : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("mercavia-").FullName;
    readonly Process _process;
    readonly Stopwatch _clock = new();
    TimeSpan _busyBefore;

    /// <param name="pace">How many times as fast as life the time of rooms goes by.</param>
    public OnlineServer(int pace = 1)
    {
        string program = Path.Combine(AppContext.BaseDirectory, "Mercavia.Server.dll");
        _process = Process.Start("dotnet", [program, "--data", _folder, "--linger", "120", "--pace", $"{pace}"]);
        while (ServerNote.Read(_folder) == null)
        {
            if (_process.HasExited)
                throw new InvalidOperationException("The server doesn't start.");
            Thread.Sleep(50);
        }
        Address = ServerNote.Read(_folder)!.Address;
        StartMeasuring();
    }

    public Uri Address { get; }

    /// <summary>Processor cores that were busy on average, since <see cref="StartMeasuring"/>.</summary>
    public double Cores
    {
        get
        {
            _process.Refresh();
            return Math.Round((_process.TotalProcessorTime - _busyBefore) / _clock.Elapsed, 2);
        }
    }

    /// <summary>The most memory that it ever had.</summary>
    public long Megabytes
    {
        get
        {
            _process.Refresh();
            return _process.PeakWorkingSet64 >> 20;
        }
    }

    public void StartMeasuring()
    {
        _process.Refresh();
        _busyBefore = _process.TotalProcessorTime;
        _clock.Restart();
    }

    /// <summary>What it had to say that it shouldn't have.</summary>
    public string[] ReadComplaints() =>
        [.. File.ReadAllLines(Path.Combine(_folder, "server.log")).Where(line => !line.Contains("Serving") && !line.Contains("Ended"))];

    public void Dispose()
    {
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
        Directory.Delete(_folder, true);
    }
}
