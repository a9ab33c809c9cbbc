using System.Buffers.Binary;
using System.Net.WebSockets;
using System.Threading.Channels;

namespace Mercavia.Services;

/// <summary>
/// Carries speech over a WebSocket of its own, at either end of it, so that it never delays anything else: a number, which is the group to
/// speak to or the member who speaks, and a piece of sound. What would come late is left out.
/// </summary>
sealed class VoiceLine(WebSocket socket)
{
    public const int MaxLength = 4096;

    /// <summary>Bytes of the number.</summary>
    const int Header = 4;

    // A second of speech.
    const int MaxWaiting = 50;

    readonly Channel<byte[]> _outbox = Channel.CreateBounded<byte[]>(
        new BoundedChannelOptions(MaxWaiting) { FullMode = BoundedChannelFullMode.DropOldest }
    );

    /// <summary>Whether the other end takes it for speech.</summary>
    public static bool Carries(byte[] sound) => sound.Length is > 0 and <= MaxLength - Header;

    public void Send(int number, byte[] sound)
    {
        var frame = new byte[Header + sound.Length];
        BinaryPrimitives.WriteInt32LittleEndian(frame, number);
        sound.CopyTo(frame, Header);
        _outbox.Writer.TryWrite(frame);
    }

    /// <summary>Works until the line is dead, or the other end says what is no speech.</summary>
    /// <param name="receive">Tells whether to go on.</param>
    public async Task Run(Func<int, byte[], bool> receive, CancellationToken cancel)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        var sending = SendAll(end.Token);
        try
        {
            var frame = new byte[MaxLength];
            while (true)
            {
                var part = await socket.ReceiveAsync(frame.AsMemory(), end.Token).ConfigureAwait(false);
                if (part is not { MessageType: WebSocketMessageType.Binary, EndOfMessage: true, Count: > Header })
                    break;
                if (!receive(BinaryPrimitives.ReadInt32LittleEndian(frame), frame[Header..part.Count]))
                    break;
            }
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException) { }
        finally
        {
            await end.CancelAsync().ConfigureAwait(false);
            await sending.ConfigureAwait(false);
            socket.Abort();
        }
    }

    async Task SendAll(CancellationToken end)
    {
        try
        {
            await foreach (var frame in _outbox.Reader.ReadAllAsync(end).ConfigureAwait(false))
                await socket.SendAsync(frame, WebSocketMessageType.Binary, true, end).ConfigureAwait(false);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or ObjectDisposedException) { }
    }
}
