using System.Collections.Concurrent;

namespace Mercavia.Services;

/// <summary>
/// The rooms as the server's own players see them: they find out who waits, and need no socket. What is said to them waits until they're
/// pumped.
/// </summary>
public sealed class ResidentRooms : IRooms
{
    readonly RoomServer _server;

    internal ResidentRooms(RoomServer server) => _server = server;

    /// <summary>By the clock that stamps all decisions.</summary>
    public TimeProvider Time => _server.Time;

    /// <inheritdoc cref="RoomServer.FindWaiting"/>
    public IReadOnlyList<WaitingRoom> FindWaiting() => _server.FindWaiting();

    /// <inheritdoc cref="RoomServer.FindTorn"/>
    public IEnumerable<WaitingRoom> FindTorn() => _server.FindTorn();

    /// <inheritdoc cref="LiveMatch.IsDeserted"/>
    public bool IsDeserted(string region, string version, string name) => _server.IsDeserted(region, version, name);

    public RoomClient CreateClient(string userId) => new(userId, () => new Link(_server));

    sealed class Link : IRoomLink
    {
        readonly RoomServer _server;
        readonly RoomPeer _peer;
        readonly ConcurrentQueue<RoomMessage> _inbox = new([new Regions(RoomRegions.Codes)]);
        object? _end;

        public Link(RoomServer server)
        {
            _server = server;
            _peer = server.ConnectResident(letter => _inbox.Enqueue(letter.Message), () => End(DisconnectCause.ServerLogic));
        }

        DisconnectCause? IRoomLink.End => (DisconnectCause?)Volatile.Read(ref _end);

        public int Waiting => _inbox.Count;

        public RoomMessage Receive() => _inbox.TryDequeue(out var first) ? first : throw new InvalidOperationException("Nothing waits.");

        public void Send(RoomMessage message)
        {
            if (_end == null && message is not (MeasurePings or OpenVoice))
                _server.Receive(_peer, message);
        }

        public void Close() => End(DisconnectCause.ClientLogic);

        public void Break() => End(DisconnectCause.ConnectionLost);

        void End(DisconnectCause cause)
        {
            if (Interlocked.CompareExchange(ref _end, cause, null) == null)
                _server.Disconnect(_peer, hasHungUp: cause == DisconnectCause.ClientLogic);
        }
    }
}
