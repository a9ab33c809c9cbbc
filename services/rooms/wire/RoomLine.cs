using System.Buffers;
using System.Net.WebSockets;
using System.Text.Json;
using System.Threading.Channels;

namespace Mercavia.Services;

/// <summary>Carries the messages of rooms over a WebSocket, at either end of it.</summary>
sealed class RoomLine(WebSocket socket)
{
    /// <summary>In bytes. A player's own map is the longest thing that is ever sent.</summary>
    public const int MaxMessageLength = 4 << 20;

    /// <summary>Bytes that may wait for the other end. One that doesn't read is cut off.</summary>
    const long MaxWaiting = 2 * MaxMessageLength;

    const int UsualLength = 4096;

    static readonly TimeSpan Farewell = TimeSpan.FromSeconds(2);

    readonly Channel<byte[]> _outbox = Channel.CreateUnbounded<byte[]>(new UnboundedChannelOptions { SingleReader = true });
    readonly CancellationTokenSource _end = new();
    long _waiting;

    public void Send(RoomMessage message) => Send(RoomWire.Write(message));

    public void Send(byte[] message)
    {
        if (Interlocked.Add(ref _waiting, message.Length) > MaxWaiting)
            Break();
        else
            _outbox.Writer.TryWrite(message);
    }

    /// <summary>Ends the line after everything that waits has been sent.</summary>
    public void HangUp() => _outbox.Writer.TryComplete();

    /// <summary>Ends the line without a word. Not within this call: whoever sends may hold a lock that the end needs.</summary>
    public void Break() => _ = _end.CancelAsync();

    /// <summary>Works until the line is dead. True when the other end closed it in due form.</summary>
    /// <param name="receive">Gets each message, and its length in bytes.</param>
    public async Task<bool> Run(Action<RoomMessage, int> receive, CancellationToken cancel)
    {
        using var ending = cancel.Register(Break);
        var sending = SendAll();
        var buffer = Array.Empty<byte>();
        try
        {
            while (true)
            {
                // Thousands of lines are silent most of the time: only one that speaks needs a buffer.
                var part = await socket.ReceiveAsync(Memory<byte>.Empty, _end.Token).ConfigureAwait(false);
                buffer = ArrayPool<byte>.Shared.Rent(UsualLength);
                var length = 0;
                while (!part.EndOfMessage && part.MessageType != WebSocketMessageType.Close)
                {
                    if (length == buffer.Length)
                        buffer = Grow(buffer);
                    part = await socket.ReceiveAsync(buffer.AsMemory(length), _end.Token).ConfigureAwait(false);
                    length += part.Count;
                    if (length > MaxMessageLength)
                        return false;
                }
                if (part.MessageType == WebSocketMessageType.Close)
                    return true;
                receive(RoomWire.Read(buffer.AsSpan(0, length)), length);
                Return(ref buffer);
            }
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or JsonException)
        {
            return false;
        }
        finally
        {
            Return(ref buffer);
            HangUp();
            _end.CancelAfter(Farewell);
            await sending.ConfigureAwait(false);
            socket.Abort();
        }
    }

    static byte[] Grow(byte[] buffer)
    {
        var longer = ArrayPool<byte>.Shared.Rent(2 * buffer.Length);
        buffer.CopyTo(longer, 0);
        ArrayPool<byte>.Shared.Return(buffer);
        return longer;
    }

    static void Return(ref byte[] buffer)
    {
        if (buffer.Length > 0)
            ArrayPool<byte>.Shared.Return(buffer);
        buffer = [];
    }

    async Task SendAll()
    {
        try
        {
            await foreach (var message in _outbox.Reader.ReadAllAsync(_end.Token).ConfigureAwait(false))
            {
                await socket.SendAsync(message, WebSocketMessageType.Text, true, _end.Token).ConfigureAwait(false);
                Interlocked.Add(ref _waiting, -message.Length);
            }
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, _end.Token).ConfigureAwait(false);
            _end.CancelAfter(Farewell); // the other end may never answer
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            await _end.CancelAsync().ConfigureAwait(false);
        }
    }
}
