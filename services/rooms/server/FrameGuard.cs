/*
 * Passes a stream through unchanged while following the WebSocket frames in what is read from it.
 * Both reads hand their bytes to Count, which gathers a head, learns the length from FindLength
 * and lets Begin charge the frame to the allowance. The position within a frame stays in fields
 * from one read to the next, so reads must not overlap. Writes aren't counted.
 */
using System.Buffers.Binary;

namespace Mercavia.Services;

/// <summary>
/// The line under a player's WebSocket. It ends when he sends more frames than any game would, whatever is in them: of some no message ever comes.
/// </summary>
public sealed class FrameGuard(Stream line) : Stream
{
    const int FramesPerSecond = 200;

    readonly Allowance _allowance = new(FramesPerSecond, most: 5 * FramesPerSecond);
    readonly byte[] _head = new byte[10];
    int _read;

    // Of the present frame, behind its head.
    long _left;

    public override bool CanRead => true;

    public override bool CanWrite => true;

    public override bool CanSeek => false;

    public override long Length => throw new NotSupportedException();

    public override long Position
    {
        get => throw new NotSupportedException();
        set => throw new NotSupportedException();
    }

    public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
    {
        int count = await line.ReadAsync(buffer, cancellationToken).ConfigureAwait(false);
        // Counted before the caller gets them: one frame too many makes the read itself throw.
        Count(buffer.Span[..count]);
        return count;
    }

    public override int Read(byte[] buffer, int offset, int count)
    {
        count = line.Read(buffer, offset, count);
        Count(buffer.AsSpan(offset, count));
        return count;
    }

    void Count(ReadOnlySpan<byte> bytes)
    {
        while (bytes.Length > 0)
        {
            int taken = 1;
            // A read can end amid a frame or hold several. With 9 bytes left and 4 here, _left
            // becomes 5 for the next read.
            if (_left > 0)
                _left -= taken = (int)Math.Min(_left, bytes.Length);
            else
            {
                _head[_read++] = bytes[0];
                // Until its second byte is in, _head[1] is still that of the frame before.
                if (_read >= 2 && FindLength() is { } length)
                    Begin(length);
            }
            bytes = bytes[taken..];
        }
    }

    /// <summary>Null when the head goes on.</summary>
    long? FindLength() =>
        (_head[1] & 127, _read) switch
        {
            (< 126 and var length, _) => length,
            (126, 4) => BinaryPrimitives.ReadUInt16BigEndian(_head.AsSpan(2)),
            (127, 10) => BinaryPrimitives.ReadInt64BigEndian(_head.AsSpan(2)),
            _ => null,
        };

    void Begin(long length)
    {
        // It follows the head and is skipped with the content: a length of 5 leaves 9 bytes.
        const int Mask = 4; // what a client sends has one
        (_read, _left) = (0, length + Mask);
        // A 64-bit length with its top bit set reads as negative, and is refused without asking
        // the allowance.
        if (length < 0 || !_allowance.Take(0))
            throw new IOException("More frames have come than a game sends.");
    }

    public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellationToken = default) =>
        line.WriteAsync(buffer, cancellationToken);

    public override void Write(byte[] buffer, int offset, int count) => line.Write(buffer, offset, count);

    public override Task FlushAsync(CancellationToken cancellationToken) => line.FlushAsync(cancellationToken);

    public override void Flush() => line.Flush();

    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        // The inner stream is owned here and closes with this one.
        if (disposing)
            line.Dispose();
        base.Dispose(disposing);
    }
}
