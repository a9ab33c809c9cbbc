using System.Diagnostics;
using System.Text.Json;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>One server for all regions, or two that share them on one PostgreSQL.</summary>
sealed class OnlineRegions : IDisposable
{
    static readonly string[] Shares = ["eu,ru", "us,asia"];

    // Beside the program, as for any server.
    static readonly string Settings = Path.Combine(AppContext.BaseDirectory, "settings.json");

    readonly int _pace;
    readonly string[] _options;
    OnlineServer[] _servers;
    int _next;

    /// <param name="store">Null for a file.</param>
    /// <param name="more">Options of each program.</param>
    public OnlineRegions(int count, int pace = 1, string? store = null, params string[] more)
    {
        (_pace, _options) = (pace, store == null ? more : ["--store", store, .. more]);
        if (count == 1)
        {
            _servers = [new OnlineServer(pace, options: _options)];
            return;
        }
        string[] addresses = [.. Shares.Select(_ => $"127.0.0.1:{OnlineServer.FindPort()}")];
        Name(addresses);
        _servers = [.. addresses.Select(Start)];
    }

    static void Name(string[] addresses)
    {
        var rooms = Shares.Zip(addresses).SelectMany(share => share.First.Split(',').Select(code => (code, $"http://{share.Second}")));
        File.WriteAllText(Settings, JsonSerializer.Serialize(new { RoomServers = rooms.ToDictionary() }));
    }

    OnlineServer Start(string address, int place) => new(_pace, options: [.. _options, "--regions", Shares[place], "--address", address]);

    /// <summary>One server becomes two, as server/README.md tells.</summary>
    public void Split()
    {
        string[] addresses = [_servers[0].Address.Authority, $"127.0.0.1:{OnlineServer.FindPort()}"];
        Name(addresses);
        _servers[0].Replace(more: ["--regions", Shares[0]]);
        _servers = [_servers[0], Start(addresses[1], 1)];
    }

    public int Count => _servers.Length;

    public OnlineServer this[int place] => _servers[place];

    /// <summary>A region of that server.</summary>
    public static string CodeOf(int place) => Shares[place].Split(',')[0];

    /// <summary>Goes to one after the other, as a plain load balancer does. It doesn't know which are there.</summary>
    public HttpConnection Connect() =>
        new(_ => Task.FromResult(_servers[(uint)Interlocked.Increment(ref _next) % _servers.Length].Address));

    /// <summary>Tries to start another server for regions that have one. Gives what it says before it ends.</summary>
    public static string StartRival(string store, string regions)
    {
        var folder = Directory.CreateTempSubdirectory("mercavia-");
        string program = Path.Combine(AppContext.BaseDirectory, "Mercavia.Server.dll");
        string[] options =
        [
            "--data",
            folder.FullName,
            "--address",
            $"127.0.0.1:{OnlineServer.FindPort()}",
            "--store",
            store,
            "--regions",
            regions,
        ];
        using var rival = Process.Start(new ProcessStartInfo("dotnet", [program, .. options]) { RedirectStandardError = true })!;
        string said = rival.StandardError.ReadToEnd().Trim();
        rival.WaitForExit();
        folder.Delete(true);
        return said;
    }

    public bool HasEnded => _servers.Any(server => server.HasEnded);

    public double Cores => Math.Round(_servers.Sum(server => server.Cores), 2);

    public long Megabytes => _servers.Sum(server => server.Megabytes);

    /// <summary>Gives each one processor core.</summary>
    public void Bind()
    {
        for (int i = 0; i < _servers.Length; i++)
            _servers[i].Bind(2 * i);
    }

    public void StartMeasuring() => Array.ForEach(_servers, server => server.StartMeasuring());

    public IEnumerable<string> ReadComplaints() => _servers.SelectMany(server => server.ReadComplaints());

    public void Dispose()
    {
        Array.ForEach(_servers, server => server.Dispose());
        File.Delete(Settings);
    }
}
