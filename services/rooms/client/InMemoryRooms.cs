namespace Mercavia.Services;

/// <summary>
/// The realtime service inside one process. Nothing happens by itself: requests are carried out as they're made, and each client hears
/// of them when its owner pumps it. All clients hear them in the same order.
/// </summary>
/// <param name="time">By whose clock seats expire; null for the machine's.</param>
/// <param name="draw">As in <see cref="RoomServer"/>. With numbers that come again, matches do.</param>
/// <param name="counsel">Null for none: everybody is believed.</param>
/// <param name="limits">As in <see cref="RoomHost"/>.</param>
public sealed class InMemoryRooms(TimeProvider? time = null, Func<int>? draw = null, RoomCounsel? counsel = null, LimitWatch? limits = null)
    : IRooms
{
    readonly TimeProvider _time = time ?? TimeProvider.System;
    RoomServer _server = new(time ?? TimeProvider.System, draw, counsel, null, limits);
    List<string>? _kept;

    /// <summary>Whether clients can connect. Those that are connected stay.</summary>
    public bool IsReachable { get; set; } = true;

    /// <summary>Whether it learns at once that a line has broken. A pulled plug is only noticed by the silence.</summary>
    public bool NoticesLosses { get; set; } = true;

    /// <summary>Tells for how many milliseconds the next message is under way. It overtakes none.</summary>
    public Func<int> Delay { get; set; } = static () => 0;

    /// <summary>By the silence it learns of all lines whose loss it hasn't noticed.</summary>
    public void NoticeLosses()
    {
        Missed?.Invoke();
        Missed = null;
    }

    /// <summary>The service itself, which is another one after each end.</summary>
    internal RoomServer Server => _server;

    /// <summary>Loses all rooms, as a server does that crashes. Whoever is connected must be cut off first.</summary>
    public void Restart() => _server = new(_time, draw, counsel, null, limits);

    /// <summary>The server ends: it keeps its rooms for <see cref="Replace"/>, and says nothing more.</summary>
    public void Close() => _kept = [.. _server.Close().Select(room => room.Write())];

    /// <summary>Another server takes up the rooms, as after an update. All lines break.</summary>
    public void Replace()
    {
        if (_kept == null)
            Close();
        _server = new(_time, draw, counsel, null, limits);
        _kept!.ForEach(room => _server.TakeUp(SavedRoom.Read(room)));
        _kept = null;
        HungUp?.Invoke();
        HungUp = null;
    }

    event Action? HungUp,
        Missed;

    public RoomClient CreateClient(string userId) => new(userId, () => new Link(this));

    /// <inheritdoc cref="RoomHost.Inside"/>
    public ResidentRooms Inside => new(_server);

    /// <summary>The match in which a user plays, and what the referee gets to see of it; null when there is none.</summary>
    public (NotedMatch Match, MatchLog Log)? FindMatch(string userId) => _server.FindMatch(userId);

    /// <inheritdoc cref="RoomServer.FindMatch(string, string)"/>
    public (NotedMatch Match, MatchLog Log)? FindMatch(string userId, string id) => _server.FindMatch(userId, id);

    /// <inheritdoc cref="RoomServer.EndMatch"/>
    public void EndMatch(string id) => _server.EndMatch(id);

    sealed class Link : IRoomLink
    {
        readonly InMemoryRooms _rooms;
        readonly RoomServer _server;
        readonly Way _toClient,
            _toServer;
        readonly RoomPeer? _peer;

        public Link(InMemoryRooms rooms)
        {
            (_rooms, _server, _toClient, _toServer) = (rooms, rooms._server, new Way(rooms), new Way(rooms));
            rooms.HungUp += Break;
            if (rooms.IsReachable)
            {
                _peer = _server.Connect(letter => _toClient.Add(letter.Message), () => Break(DisconnectCause.ServerLogic));
                _toClient.Add(new Regions(RoomRegions.Codes));
            }
            else
                End = DisconnectCause.ConnectFailed;
        }

        public DisconnectCause? End { get; private set; }

        public void Send(RoomMessage message)
        {
            if (message is MeasurePings)
                _toClient.Add(new PingsMeasured(RoomRegions.Codes.ToDictionary(code => code, _ => 1)));
            else if (End == null)
                _toServer.Add(message);
            Deliver();
        }

        void Deliver()
        {
            while (End == null && _toServer.Arrived > 0)
                _server.Hear(_peer!, _toServer.Take()).AsTask().Wait();
        }

        public int Waiting
        {
            get
            {
                Deliver();
                // A server that has crashed does nothing more.
                if (End == null)
                    _server.Update();
                return _toClient.Arrived;
            }
        }

        public RoomMessage Receive() => _toClient.Take();

        public void Close() => Break(DisconnectCause.ClientLogic);

        public void Break() => Break(DisconnectCause.ConnectionLost);

        void Break(DisconnectCause cause)
        {
            if (End != null)
                return;
            End = cause;
            _toClient.End();
            if (cause != DisconnectCause.ConnectionLost || _rooms.NoticesLosses)
                _server.Disconnect(_peer!, hasHungUp: cause == DisconnectCause.ClientLogic);
            else
                _rooms.Missed += () => _server.Disconnect(_peer!, hasHungUp: false);
        }
    }

    /// <summary>Messages on their way in one direction.</summary>
    sealed class Way(InMemoryRooms rooms)
    {
        Queue<(long Due, RoomMessage Message)> _messages = [];
        long _last;
        bool _isOver;

        long Now => (long)rooms._time.GetElapsedTime(0).TotalMilliseconds;

        public int Arrived => _messages.TakeWhile(each => each.Due <= Now).Count();

        public void Add(RoomMessage message)
        {
            if (!_isOver)
                _messages.Enqueue((_last = Math.Max(_last, Now + rooms.Delay()), message));
        }

        /// <summary>The line is dead: what is still under way is lost, and nothing more comes.</summary>
        public void End() => (_messages, _isOver) = (new(_messages.Take(Arrived)), true);

        public RoomMessage Take() => _messages.Dequeue().Message;
    }
}
