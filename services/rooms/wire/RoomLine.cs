using System.Buffers;
using System.Net.WebSockets;
using System.Text.Json;

namespace Mercavia.Services;

/// <summary>Carries the messages of rooms over a WebSocket, at either end of it.</summary>
/// <param name="maxLength">Bytes that the other end may say at once.</param>
/// <param name="mayHold">
/// Hears how many bytes more it holds, or fewer, of what waits for the other end or isn't finished. False when that is too much: the other end is cut off.
/// </param>
sealed class RoomLine(WebSocket socket, int maxLength = RoomLine.MaxMessageLength, Func<long, bool>? mayHold = null)
{
    /// <summary>In bytes. The log of a match is the longest thing that a server ever says.</summary>
    public const int MaxMessageLength = 4 << 20;

    const int UsualLength = 4096;

    static readonly TimeSpan Farewell = TimeSpan.FromSeconds(2);

    /// <summary>For one message to go or to come. Other ends may live, and yet not read.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    readonly Queue<byte[]> _outbox = [];
    readonly CancellationTokenSource _end = new();
    long _held;
    int _underway;
    bool _isOpen;
    bool _isSending;
    volatile bool _isHungUp;
    Task _sending = Task.CompletedTask;

    public void Send(RoomMessage message) => Send(RoomWire.Write(message));

    /// <summary>Hands a message to the system at once, unless others wait already. It never waits itself.</summary>
    public void Send(byte[] message)
    {
        lock (_outbox)
        {
            if (_isHungUp)
                return;
            if (Hold(message.Length))
                _outbox.Enqueue(message);
            else
                Break();
            BeginSending();
        }
    }

    /// <summary>Ends the line after everything that waits has been sent.</summary>
    public void HangUp()
    {
        lock (_outbox)
        {
            _isHungUp = true;
            BeginSending();
        }
    }

    /// <summary>Ends the line without a word. Not within this call: whoever sends may hold a lock that the end needs.</summary>
    public void Break() => _ = _end.CancelAsync();

    /// <summary>Works until the line is dead. True when the other end closed it in due form.</summary>
    /// <param name="receive">Gets each message, and its length in bytes. The next one waits until it's done.</param>
    public async Task<bool> Run(Func<RoomMessage, int, ValueTask> receive, CancellationToken cancel)
    {
        using var ending = cancel.Register(Break);
        lock (_outbox)
        {
            _isOpen = true;
            BeginSending();
        }
        var buffer = Array.Empty<byte>();
        Timer? late = null;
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
                    {
                        if (!Hold(length))
                            return false;
                        buffer = Grow(buffer);
                    }
                    var rest = socket.ReceiveAsync(buffer.AsMemory(length), _end.Token);
                    if (!rest.IsCompleted)
                        late ??= new Timer(_ => Break(), null, Patience, Timeout.InfiniteTimeSpan);
                    part = await rest.ConfigureAwait(false);
                    length += part.Count;
                    if (length > maxLength)
                        return false;
                }
                late?.Dispose();
                late = null;
                if (part.MessageType == WebSocketMessageType.Close)
                    return true;
                // Who is sent away is no longer heard, whatever he still says.
                var message = _isHungUp ? null : RoomWire.Read(buffer.AsSpan(0, length));
                if (buffer.Length > UsualLength)
                    Hold(UsualLength - buffer.Length);
                Return(ref buffer);
                if (message != null)
                    await receive(message, length).ConfigureAwait(false);
            }
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or JsonException)
        {
            return false;
        }
        finally
        {
            late?.Dispose();
            Return(ref buffer);
            HangUp();
            _end.CancelAfter(Farewell);
            await _sending.ConfigureAwait(false);
            socket.Abort();
            Hold(-Interlocked.Read(ref _held));
        }
    }

    bool Hold(long bytes)
    {
        Interlocked.Add(ref _held, bytes);
        return mayHold?.Invoke(bytes) != false;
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

    void BeginSending()
    {
        if (_isSending || !_isOpen)
            return;
        _isSending = true;
        _sending = SendAll();
    }

    async Task SendAll()
    {
        try
        {
            while (TakeNext() is { } message)
            {
                var sending = socket.SendAsync(message.AsMemory(), WebSocketMessageType.Text, true, _end.Token);
                if (sending.IsCompletedSuccessfully)
                    continue;
                await sending.AsTask().WaitAsync(Patience).ConfigureAwait(false);
            }
            if (!_isHungUp)
                return;
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, _end.Token).ConfigureAwait(false);
            _end.CancelAfter(Farewell); // the other end may never answer
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or ObjectDisposedException or TimeoutException)
        {
            Break();
        }
    }

    byte[]? TakeNext()
    {
        lock (_outbox)
        {
            if (_underway > 0)
                Hold(-_underway);
            _underway = 0;
            if (_outbox.TryDequeue(out var message))
            {
                _underway = message.Length;
                return message;
            }
            // Whoever hangs up has the last word.
            _isSending = _isHungUp;
            return null;
        }
    }
}
