using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net.Sockets;

namespace Mercavia.Services;

/// <summary>Where the rooms of each region are, and how far that is. The title data names the addresses; one server may serve them all.</summary>
public sealed class RoomRegions(Func<CancellationToken, Task<Uri>> findServer, BackendClient backend)
{
    public const string TitleKey = "RoomServers";

    public static readonly string[] Codes = ["eu", "us", "asia", "ru"];

    // A server's id is short. One without an end would fill the memory, a little more with each measurement.
    static readonly HttpClient Http = new() { Timeout = TimeSpan.FromSeconds(3), MaxResponseContentBufferSize = 4096 };

    readonly ConcurrentDictionary<string, Uri> _servers = new();

    // Whoever was cut off comes back by them, though the backend may be away.
    Dictionary<string, Uri>? _named;

    /// <summary>Address of a region's server, once <see cref="Load"/> has been there.</summary>
    public Uri? this[string code] => _servers.GetValueOrDefault(code);

    /// <exception cref="IOException">Nobody knows the regions at present.</exception>
    public async Task Load(CancellationToken cancel)
    {
        var near = await findServer(cancel).ConfigureAwait(false);
        var data = await backend.Send(new GetTitleData([TitleKey]), cancel).ConfigureAwait(false);
        if (data.IsSuccess)
            _named = Read(data.Value);
        else if (_named == null)
            throw new IOException(data.Error.ToString());
        foreach (var code in Codes)
            _servers[code] = _named?.GetValueOrDefault(code) ?? near;
    }

    /// <summary>The servers that title data names, by their regions.</summary>
    public static Dictionary<string, Uri> Read(IReadOnlyDictionary<string, string> titleData) =>
        titleData.TryGetValue(TitleKey, out var json) ? BackendJson.Read<Dictionary<string, Uri>>(json) : [];

    /// <summary>Milliseconds for a message to each region and back, at least 1. Regions that don't answer are missing.</summary>
    public async Task<Dictionary<string, int>> Measure()
    {
        var pings = new ConcurrentDictionary<string, int>();
        // Regions on one server are equally far, so that all players near it choose the same.
        await Task.WhenAll(_servers.GroupBy(region => region.Value, region => region.Key).Select(codes => Measure(codes, codes.Key, pings)))
            .ConfigureAwait(false);
        return new(pings);
    }

    static async Task Measure(IEnumerable<string> codes, Uri server, ConcurrentDictionary<string, int> pings)
    {
        try
        {
            var address = new Uri(server, ServerNote.Path);
            // The first question opens the line.
            await Http.GetStringAsync(address).ConfigureAwait(false);
            var asked = Stopwatch.GetTimestamp();
            await Http.GetStringAsync(address).ConfigureAwait(false);
            int ping = Math.Max(1, (int)Stopwatch.GetElapsedTime(asked).TotalMilliseconds);
            foreach (string code in codes)
                pings[code] = ping;
        }
        catch (Exception e) when (e is HttpRequestException or SocketException or OperationCanceledException) { }
    }
}
