using System.Buffers.Binary;
using System.IO.Compression;
using System.Security.Cryptography;

namespace Mercavia.Services;

/// <summary>A room's log up to some moment, to hear its match again: <see cref="Open"/> makes a client that sits in the room as it was.</summary>
public sealed class MatchLog
{
    /// <summary>In bytes, unpacked. A room's parts are a tenth as long, but a few packed bytes can hold gigabytes.</summary>
    const int LongestPart = 1 << 20;

    /// <summary>The same of the whole. No server takes more from the players of a match.</summary>
    const int Longest = 16 << 20;

    internal MatchLog(string room, IReadOnlyList<byte[]> parts) => (Room, Parts) = (room, parts);

    internal IReadOnlyList<byte[]> Parts { get; }

    public string Room { get; }

    /// <summary>Tells the log from what it was before: it only grows.</summary>
    public string State => $"{Parts.Count} {Convert.ToHexString(SHA256.HashData(Parts[^1]))}";

    /// <summary>
    /// A client who has just come into the room. Each <see cref="RoomClient.Pump"/> lets it hear the next thing that was told there; when
    /// nothing is left, it's disconnected. What it says reaches nobody.
    /// </summary>
    /// <param name="until">The last <see cref="RoomEvent.Place"/> to hear.</param>
    public RoomClient Open(int until = int.MaxValue)
    {
        var told = Read().TakeWhile(message => message is not RoomNews news || news.Place <= until);
        var client = new RoomClient("referee", () => new Link(told.GetEnumerator()));
        client.Connect("log", "");
        while (client.State == RoomClientState.Connecting)
            client.Pump();
        client.JoinRoom(Room);
        client.Pump();
        return client;
    }

    IEnumerable<RoomMessage> Read()
    {
        long length = 0;
        foreach (var part in Parts)
        {
            using var whole = Unpack(part);
            // No room wrote it: the log ends here.
            if (whole.Length > LongestPart || (length += whole.Length) > Longest)
                yield break;
            var rest = whole.GetBuffer().AsMemory(0, (int)whole.Length);
            while (rest.Length > 0)
            {
                var size = BinaryPrimitives.ReadInt32LittleEndian(rest.Span);
                if (RoomWire.Read(rest.Span.Slice(4, size)) is not RoomNews news)
                    yield break;
                yield return news;
                rest = rest[(4 + size)..];
            }
        }
    }

    /// <summary>Stops soon after the longest that there can be.</summary>
    static MemoryStream Unpack(byte[] part)
    {
        var whole = new MemoryStream();
        using var reader = new BrotliStream(new MemoryStream(part), CompressionMode.Decompress);
        var buffer = new byte[16 << 10];
        while (whole.Length <= LongestPart && reader.Read(buffer) is > 0 and var count)
            whole.Write(buffer, 0, count);
        return whole;
    }

    /// <summary>Hands over one message at a time: the log's begin with the room as it was made.</summary>
    sealed class Link(IEnumerator<RoomMessage> log) : IRoomLink
    {
        RoomMessage? _next = new Regions(["log"]);

        public int Waiting => _next == null ? 0 : 1;

        public DisconnectCause? End { get; private set; }

        public RoomMessage Receive()
        {
            var message = _next!;
            // What greets a client waits for its answer.
            _next = message is Regions or RegionEntered ? null : Advance();
            return message;
        }

        public void Send(RoomMessage message)
        {
            if (message is EnterRegion)
                _next = new RegionEntered(default);
            else if (message is JoinRoom)
                _next = Advance();
        }

        public void Close() => End = DisconnectCause.ClientLogic;

        public void Break() => Close();

        RoomMessage? Advance()
        {
            if (log.MoveNext())
                return log.Current;
            End = DisconnectCause.ServerLogic;
            return null;
        }
    }
}
