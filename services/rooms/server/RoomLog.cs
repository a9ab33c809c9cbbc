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

    readonly List<byte[]> _parts = [];
    MemoryStream _last = new();

    /// <param name="parts">What an earlier process has noted.</param>
    public RoomLog(IEnumerable<byte[]>? parts = null) => _parts.AddRange(parts ?? []);

    /// <summary>Of a room as it is now, as if all had just come in.</summary>
    public static RoomLog Begin(Room room)
    {
        var log = new RoomLog();
        void Add(RoomNews news) => log.Add(new Letter(news with { Time = room.Context.Clock.UnixTime }));
        Add(new RoomEntered(room.Name, 0, room.Master?.Number ?? 1, room.Table.MaxPlayers, [], room.Table.Copy(), false));
        foreach (var seat in room.Seats)
            Add(new MemberEntered(seat.Describe() with { IsInactive = false }));
        foreach (var card in room.Talk.Cards)
            log.Add(card);
        return log;
    }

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
