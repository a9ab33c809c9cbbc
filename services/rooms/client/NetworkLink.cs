using System.Collections.Concurrent;
using System.Net.WebSockets;

namespace Mercavia.Services;

/// <summary>
/// A line to the server of one region. It names the regions before it has any: which one it goes to is known when the client enters it.
/// Speech goes over a second line, which is made when somebody speaks or listens.
/// </summary>
sealed class NetworkLink : IRoomLink
{
    static readonly TimeSpan ConnectLimit = TimeSpan.FromSeconds(20);

    /// <summary>
    /// What a server may say before the game has listened: messages, their bytes, and pieces of speech. One that says more means harm, or the machine has
    /// slept; either way the game begins anew.
    /// </summary>
    const int MostWaiting = 20_000,
        MostBytes = 32 << 20,
        MostSpeech = 500;

    /// <summary>
    /// Bytes that a server may say of one room. Its game keeps some of that for as long as it sits there, and a match takes a few megabytes: after so many
    /// it comes in anew.
    /// </summary>
    const int MostOfRoom = 32 << 20;

    readonly RoomRegions _regions;
    readonly BackendClient _backend;
    readonly ConcurrentQueue<(RoomMessage Message, int Length)> _inbox = [];
    long _bytes;
    readonly TaskCompletionSource<Uri> _server = new(TaskCreationOptions.RunContinuationsAsynchronously);
    readonly ClientWebSocket _socket = new();
    readonly RoomLine _line;
    readonly CancellationTokenSource _over = new();
    volatile VoiceLine? _voice;
    volatile object? _end;
    string? _voiceKey,
        _region;

    public NetworkLink(RoomRegions regions, BackendClient backend)
    {
        (_regions, _backend) = (regions, backend);
        _line = new RoomLine(_socket);
        _ = Task.Run(Run);
    }

    public DisconnectCause? End => (DisconnectCause?)_end;

    public int Waiting => _inbox.Count;

    public RoomMessage Receive()
    {
        var (message, length) = _inbox.TryDequeue(out var first) ? first : throw new InvalidOperationException("Nothing waits.");
        Interlocked.Add(ref _bytes, -length);
        if (message is RegionEntered entered)
            _voiceKey = entered.VoiceKey;
        // Whoever only looks round has no match there.
        if (message is RoomEntered)
            _backend.Region = _region;
        return message;
    }

    public void Send(RoomMessage message)
    {
        switch (message)
        {
            case MeasurePings:
                _ = Task.Run(async () => _inbox.Enqueue((new PingsMeasured(await _regions.Measure().ConfigureAwait(false)), 0)));
                break;
            case OpenVoice:
                if (_voice != null || _voiceKey == null)
                    break;
                var socket = new ClientWebSocket();
                var line = _voice = new VoiceLine(socket);
                _ = Task.Run(() => RunVoice(socket, line, _voiceKey));
                break;
            case SendVoice voice:
                _voice?.Send(voice.Group, voice.Frame);
                break;
            case EnterRegion enter when _regions[enter.Region] is { } server:
                _region = enter.Region;
                _line.Send(message);
                _server.TrySetResult(server);
                break;
            case EnterRegion:
                _server.TrySetCanceled();
                break;
            default:
                _line.Send(message);
                break;
        }
    }

    public void Close()
    {
        _end ??= DisconnectCause.ClientLogic;
        _server.TrySetCanceled();
        _line.HangUp();
    }

    public void Break()
    {
        _server.TrySetCanceled();
        _line.Break();
    }

    async Task Run()
    {
        var end = DisconnectCause.ConnectFailed;
        using var giveUp = new CancellationTokenSource(ConnectLimit);
        try
        {
            await _regions.Load(giveUp.Token).ConfigureAwait(false);
            _inbox.Enqueue((new Regions(RoomRegions.Codes), 0));
            var server = await _server.Task.WaitAsync(giveUp.Token).ConfigureAwait(false);
            await Connect(_socket, server, RoomHost.Path, giveUp.Token).ConfigureAwait(false);
            long ofRoom = 0;
            ValueTask Hear(RoomMessage message, int length)
            {
                ofRoom = message is RoomEntered ? 0 : ofRoom + length;
                _inbox.Enqueue((message, length));
                if (Interlocked.Add(ref _bytes, length) > MostBytes || _inbox.Count > MostWaiting || ofRoom > MostOfRoom)
                    _line.Break();
                return default;
            }
            end = await _line.Run(Hear, CancellationToken.None).ConfigureAwait(false)
                ? DisconnectCause.ServerLogic
                : DisconnectCause.ConnectionLost;
        }
        catch (Exception e) when (e is WebSocketException or IOException or OperationCanceledException) { }
        finally
        {
            _end ??= end;
            _socket.Dispose();
            await _over.CancelAsync().ConfigureAwait(false);
        }
    }

    async Task RunVoice(ClientWebSocket socket, VoiceLine line, string key)
    {
        try
        {
            var server = await _server.Task.ConfigureAwait(false);
            await Connect(socket, server, $"{RoomHost.VoicePath}?key={key}", _over.Token).ConfigureAwait(false);
            bool Hear(int sender, byte[] sound)
            {
                if (_inbox.Count < MostSpeech)
                    _inbox.Enqueue((new VoiceSent(sender, sound), 0));
                return true;
            }
            await line.Run(Hear, _over.Token).ConfigureAwait(false);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException) { }
        finally
        {
            socket.Dispose();
            // The next word opens another.
            _voice = null;
        }
    }

    async Task Connect(ClientWebSocket socket, Uri server, string path, CancellationToken cancel)
    {
        socket.Options.SetRequestHeader("Authorization", "Bearer " + _backend.Ticket);
        socket.Options.KeepAliveInterval = TimeSpan.FromSeconds(2);
        socket.Options.KeepAliveTimeout = TimeSpan.FromSeconds(5);
        var address = new UriBuilder(new Uri(server, path)) { Scheme = server.Scheme == "https" ? "wss" : "ws" };
        await socket.ConnectAsync(address.Uri, cancel).ConfigureAwait(false);
    }
}
