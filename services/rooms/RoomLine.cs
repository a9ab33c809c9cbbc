using System.Net.WebSockets;
using System.Text.Json;
using System.Threading.Channels;

namespace Mercavia.Services;

/// <summary>Carries the messages of rooms over a WebSocket, at either end of it.</summary>
sealed class RoomLine(WebSocket socket)
{
    /// <summary>In bytes. A player's own map is the longest thing that is ever sent.</summary>
    const int MaxMessageLength = 4 << 20;

    /// <summary>Messages that may wait for a slow line before it counts as dead.</summary>
    const int MaxWaiting = 10_000;

    static readonly TimeSpan Farewell = TimeSpan.FromSeconds(2);

    readonly Channel<RoomMessage> _outbox = Channel.CreateBounded<RoomMessage>(MaxWaiting);

    public void Send(RoomMessage message)
    {
        if (!_outbox.Writer.TryWrite(message))
            HangUp();
    }

    /// <summary>Ends the line after everything that waits has been sent.</summary>
    public void HangUp() => _outbox.Writer.TryComplete();

    /// <summary>Works until the line is dead. True when the other end closed it in due form.</summary>
    public async Task<bool> Run(Action<RoomMessage> receive, CancellationToken cancel)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        var sending = SendAll(end);
        try
        {
            var buffer = new ArraySegment<byte>(new byte[64 * 1024]);
            using var whole = new MemoryStream();
            while (true)
            {
                var part = await socket.ReceiveAsync(buffer, end.Token).ConfigureAwait(false);
                if (part.MessageType == WebSocketMessageType.Close)
                    return true;
                whole.Write(buffer.AsSpan(0, part.Count));
                if (whole.Length > MaxMessageLength)
                    return false;
                if (!part.EndOfMessage)
                    continue;
                receive(RoomWire.Read(whole.GetBuffer().AsSpan(0, (int)whole.Length)));
                whole.SetLength(0);
            }
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or JsonException)
        {
            return false;
        }
        finally
        {
            HangUp();
            end.CancelAfter(Farewell);
            await sending.ConfigureAwait(false);
            socket.Abort();
        }
    }

    async Task SendAll(CancellationTokenSource end)
    {
        try
        {
            await foreach (var message in _outbox.Reader.ReadAllAsync(end.Token).ConfigureAwait(false))
                await socket.SendAsync(RoomWire.Write(message), WebSocketMessageType.Text, true, end.Token).ConfigureAwait(false);
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, end.Token).ConfigureAwait(false);
            end.CancelAfter(Farewell); // the other end may never answer
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            await end.CancelAsync().ConfigureAwait(false);
        }
    }
}
