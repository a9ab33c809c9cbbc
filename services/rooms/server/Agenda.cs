namespace Mercavia.Services;

/// <summary>Which rooms have to be looked at when. Asking it costs nothing while nothing is due.</summary>
sealed class Agenda
{
    readonly Lock _lock = new();
    readonly PriorityQueue<ServerRoom, long> _rooms = new();
    long _next = long.MaxValue;

    /// <param name="time">In milliseconds, as in <see cref="TakeDue"/>.</param>
    public void Add(ServerRoom room, long time)
    {
        lock (_lock)
        {
            _rooms.Enqueue(room, time);
            Volatile.Write(ref _next, Math.Min(_next, time));
        }
    }

    /// <summary>Null when nothing is due. A room can come more often than it asked for.</summary>
    public ServerRoom? TakeDue(long now)
    {
        if (Volatile.Read(ref _next) > now)
            return null;
        lock (_lock)
        {
            var room = _next <= now ? _rooms.Dequeue() : null;
            Volatile.Write(ref _next, _rooms.TryPeek(out _, out var time) ? time : long.MaxValue);
            return room;
        }
    }
}
