namespace Mercavia.Services;

/// <summary>
/// The realtime service inside one process. Nothing happens by itself: requests are carried out as they're made, and each client hears
/// of them when its owner pumps it. All clients hear them in the same order.
/// </summary>
/// <param name="time">By whose clock seats expire; null for the machine's.</param>
public sealed class InMemoryRooms(TimeProvider? time = null) : IRooms
{
    readonly RoomServer _server = new(time ?? TimeProvider.System);
    readonly List<Link> _links = [];

    /// <summary>Whether clients can connect. Those that are connected stay; see <see cref="Cut"/>.</summary>
    public bool IsReachable { get; set; } = true;

    public RoomClient CreateClient(string userId) => new(userId, () => new Link(this, userId));

    /// <summary>What the referee gets to see of a room; null when there is none of this name.</summary>
    public MatchLog? GetLog(string room) => _server.GetLog(room);

    /// <summary>Breaks the lines of a user, as a pulled plug does.</summary>
    public void Cut(string userId)
    {
        foreach (var link in _links.FindAll(link => link.UserId == userId))
            link.Break(DisconnectCause.ConnectionLost);
    }

    sealed class Link : IRoomLink
    {
        readonly InMemoryRooms _rooms;
        readonly Queue<RoomMessage> _inbox = [];
        readonly RoomPeer? _peer;

        public Link(InMemoryRooms rooms, string userId)
        {
            _rooms = rooms;
            UserId = userId;
            if (rooms.IsReachable)
            {
                rooms._links.Add(this);
                _peer = rooms._server.Connect(letter => _inbox.Enqueue(letter.Message), () => Break(DisconnectCause.ServerLogic));
            }
            else
                End = DisconnectCause.ConnectFailed;
        }

        public string UserId { get; }

        public DisconnectCause? End { get; private set; }

        public void Send(RoomMessage message)
        {
            if (End == null)
                _rooms._server.Receive(_peer!, message);
        }

        public int Waiting
        {
            get
            {
                _rooms._server.Update();
                return _inbox.Count;
            }
        }

        public RoomMessage Receive() => _inbox.Dequeue();

        public void Close() => Break(DisconnectCause.ClientLogic);

        public void Break(DisconnectCause cause)
        {
            if (End != null)
                return;
            End = cause;
            _rooms._links.Remove(this);
            _rooms._server.Disconnect(_peer!);
        }
    }
}
