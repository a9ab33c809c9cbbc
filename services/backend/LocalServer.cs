using System.ComponentModel;
using System.Diagnostics;
using System.Net.Sockets;

namespace Mercavia.Services;

/// <summary>
/// The server program of this machine, shared by all games that use the same data folder. Whoever needs it first starts it; it ends by
/// itself when no game has called for a while, and keeps what was played there for the next one.
/// </summary>
/// <param name="folder">Where the server keeps its store and says where it can be found.</param>
/// <param name="log">Told when a server is started or can't be.</param>
/// <param name="version">The game's, as in <see cref="ServerNote"/>; null for one that can play anywhere.</param>
/// <param name="pace">As in <see cref="ServerSettings"/>, if it must be started.</param>
public sealed class LocalServer(string folder, Action<string>? log = null, string? version = null, int pace = 1) : IDisposable
{
    /// <summary>Exit code of a server that finds another one in charge of its folder.</summary>
    public const int FolderInUse = 3;

    /// <summary>Exit code of a server whose folder a newer one has used.</summary>
    public const int Outgrown = 4;

    /// <summary>A program that contains the server becomes one by this first argument.</summary>
    public const string Serve = "--serve";

    /// <summary>In which every game gives its server a sign of life.</summary>
    public static readonly TimeSpan Heartbeat = TimeSpan.FromSeconds(2);

    /// <summary>Seconds for which the server waits for the next sign of life.</summary>
    const int Linger = 20;

    static readonly TimeSpan StartLimit = TimeSpan.FromSeconds(20);

    static readonly TimeSpan Brief = TimeSpan.FromMilliseconds(50);

    /// <summary>In which a server ends whose last game has closed.</summary>
    static readonly TimeSpan Farewell = 3 * Heartbeat;

    readonly string _program = Path.Combine(AppContext.BaseDirectory, "Mercavia.Server.dll");
    readonly HttpClient _http = new() { Timeout = TimeSpan.FromSeconds(2) };
    readonly SemaphoreSlim _search = new(1);
    Timer? _heartbeat;

    /// <summary>Tells where the server answers, after starting it if it must be.</summary>
    /// <exception cref="OutgrownException">A newer version has used the folder.</exception>
    /// <exception cref="IOException">No server can be started.</exception>
    public async Task<Uri> Find(CancellationToken cancel)
    {
        await _search.WaitAsync(cancel).ConfigureAwait(false);
        try
        {
            // Who has just replaced an older game still finds its server, which ends by itself unless it's asked something.
            var patience = Stopwatch.StartNew();
            while (
                _heartbeat == null
                && patience.Elapsed < Farewell
                && ServerNote.Read(folder) is { } note
                && note.Version != (version ?? note.Version)
            )
                await Task.Delay(Brief, cancel).ConfigureAwait(false);
            var server = await Ask(cancel).ConfigureAwait(false) ?? await Start(cancel).ConfigureAwait(false);
            _heartbeat ??= new Timer(_ => _ = Ask(CancellationToken.None), null, Heartbeat, Heartbeat);
            return server.Address;
        }
        finally
        {
            _search.Release();
        }
    }

    /// <summary>The note in the folder, if the very server that wrote it still answers.</summary>
    async Task<ServerNote?> Ask(CancellationToken cancel)
    {
        try
        {
            if (ServerNote.Read(folder) is not { } note)
                return null;
            var answer = await _http.GetStringAsync(new Uri(note.Address, ServerNote.Path), cancel).ConfigureAwait(false);
            return answer == note.Id ? note : null;
        }
        catch (Exception e)
            when (e is HttpRequestException or SocketException or IOException or UnauthorizedAccessException or ObjectDisposedException
                || e is OperationCanceledException && !cancel.IsCancellationRequested
            )
        {
            return null;
        }
    }

    async Task<ServerNote> Start(CancellationToken cancel)
    {
        var patience = Stopwatch.StartNew();
        var pause = Brief;
        var process = Launch();
        try
        {
            while (patience.Elapsed < StartLimit)
            {
                await Task.Delay(pause, cancel).ConfigureAwait(false);
                if (await Ask(cancel).ConfigureAwait(false) is { } server)
                {
                    log?.Invoke($"The local server answers at {server.Address}.");
                    // Another game has started one, too, and was quicker.
                    if (server.ProcessId != process.Id)
                        process.Kill();
                    return server;
                }
                if (!process.HasExited)
                    continue;
                if (process.ExitCode != FolderInUse)
                    throw Failed(
                        (await process.StandardError.ReadToEndAsync(cancel).ConfigureAwait(false)).Trim(),
                        process.ExitCode == Outgrown
                    );
                // The one in charge is either starting, and soon answers, or about to end, and leaves its place.
                if (pause == Brief)
                {
                    pause = 10 * Brief;
                    continue;
                }
                pause = Brief;
                process.Dispose();
                process = Launch();
            }
            throw Failed("It doesn't answer.");
        }
        finally
        {
            process.Dispose();
        }
    }

    IOException Failed(string reason, bool isOutgrown = false)
    {
        string words = $"The local server can't be used: {reason}";
        log?.Invoke(words);
        return isOutgrown ? new OutgrownException(words) : new IOException(words);
    }

    Process Launch()
    {
        var start = new ProcessStartInfo
        {
            // An inherited console would stay open for as long as the server runs.
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            CreateNoWindow = true,
        };
        var host = Environment.ProcessPath;
        var ownHost = Path.ChangeExtension(_program, OperatingSystem.IsWindows() ? ".exe" : null);
        if (!File.Exists(_program))
        {
            // The game that players get is a single file, with the server in it.
            start.FileName = host;
            start.ArgumentList.Add(Serve);
        }
        else if (Path.GetFileNameWithoutExtension(host) != "dotnet" && File.Exists(ownHost))
            start.FileName = ownHost;
        else
        {
            start.FileName = Path.GetFileNameWithoutExtension(host) == "dotnet" ? host! : "dotnet";
            start.ArgumentList.Add(_program);
        }
        foreach (var argument in (string[])["--data", folder, "--linger", Linger.ToString(), "--pace", $"{pace}"])
            start.ArgumentList.Add(argument);
        try
        {
            return Process.Start(start)!;
        }
        catch (Win32Exception e)
        {
            throw Failed(e.Message);
        }
    }

    public void Dispose()
    {
        if (_heartbeat != null)
        {
            _heartbeat.Dispose();
            TakeLeave();
        }
        _http.Dispose();
    }

    void TakeLeave()
    {
        try
        {
            if (ServerNote.Read(folder) is { } note)
                _http.Send(new HttpRequestMessage(HttpMethod.Delete, new Uri(note.Address, ServerNote.Path))).Dispose();
        }
        catch (Exception e) when (e is HttpRequestException or IOException or UnauthorizedAccessException or OperationCanceledException)
        {
            // It has ended, or will when it hears no more.
        }
    }
}
