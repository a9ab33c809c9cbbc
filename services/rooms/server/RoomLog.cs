using System.Buffers.Binary;
using System.IO.Compression;

namespace Mercavia.Services;

/// <summary>
/// What a room told that can decide its match, from the room's beginning on: enough to play the match again. It's packed as it grows, to a
/// few kilobytes for a match.
/// </summary>
sealed class RoomLog
{
    const int PartLength = 32 * 1024;

    /// <summary>Two megabytes and more, unpacked: whoever judges the match or comes back into it has to read them all.</summary>
    const int MostParts = 64;

    readonly List<byte[]> _parts = [];
    MemoryStream _last = new();

    /// <param name="parts">What an earlier process has noted.</param>
    public RoomLog(IEnumerable<byte[]>? parts = null) => _parts.AddRange(parts ?? []);

    /// <summary>No honest lobby tells so much. Let nobody else in who could add to it.</summary>
    public bool IsFull => _parts.Count > MostParts;

    public void Add(Letter letter)
    {
        Write(_last, letter);
        if (_last.Length < PartLength)
            return;
        _parts.Add(Pack(_last));
        _last = new MemoryStream();
    }

    static void Write(MemoryStream part, Letter letter)
    {
        Span<byte> length = stackalloc byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(length, letter.Bytes.Length);
        part.Write(length);
        part.Write(letter.Bytes);
    }

    public MatchLog Copy(string room) => new(room, [.. _parts, Pack(_last)]);

    /// <param name="more">Stands at its end, as if it had been told just now.</param>
    public MatchLog Copy(string room, IEnumerable<Letter> more)
    {
        using var last = new MemoryStream();
        _last.WriteTo(last);
        foreach (var letter in more)
            Write(last, letter);
        return new(room, [.. _parts, Pack(last)]);
    }

    static byte[] Pack(MemoryStream part)
    {
        var packed = new MemoryStream();
        using (var packer = new BrotliStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            packer.Write(part.GetBuffer(), 0, (int)part.Length);
        return packed.ToArray();
    }
}
