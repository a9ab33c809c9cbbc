namespace Mercavia.Services;

/// <summary>Which rooms have to be looked at when. Asking it costs nothing while nothing is due.</summary>
sealed class Agenda
{
    readonly Lock _lock = new();
    readonly PriorityQueue<Room, long> _rooms = new();

    // Each look may plan the same ones again.
    readonly HashSet<(Room Room, long Time)> _planned = [];
    long _next = long.MaxValue;

    /// <param name="time">In milliseconds, as in <see cref="TakeDue"/>.</param>
    public void Add(Room room, long time)
    {
        lock (_lock)
        {
            if (!_planned.Add((room, time)))
                return;
            _rooms.Enqueue(room, time);
            Volatile.Write(ref _next, Math.Min(_next, time));
        }
    }

    /// <summary>Null when nothing is due.</summary>
    public Room? TakeDue(long now)
    {
        if (Volatile.Read(ref _next) > now)
            return null;
        lock (_lock)
        {
            Room? room = null;
            if (_next <= now && _rooms.TryDequeue(out room, out var planned))
                _planned.Remove((room, planned));
            Volatile.Write(ref _next, _rooms.TryPeek(out _, out var time) ? time : long.MaxValue);
            return room;
        }
    }
}
