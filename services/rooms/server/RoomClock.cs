namespace Mercavia.Services;

/// <summary>The service's time. It never runs backwards, whatever becomes of the machine's clock.</summary>
sealed class RoomClock
{
    readonly TimeProvider _time;
    readonly long _start,
        _startedAt;

    public RoomClock(TimeProvider time)
        : this(time, time.GetTimestamp(), 0) { }

    RoomClock(TimeProvider time, long start, long reached)
    {
        (_time, _start) = (time, start);
        _startedAt = Math.Max(time.GetUtcNow().ToUnixTimeMilliseconds(), reached) - Now;
    }

    /// <summary>Milliseconds since the service began.</summary>
    public long Now => (long)_time.GetElapsedTime(_start).TotalMilliseconds;

    public long UnixTime => _startedAt + Now;

    /// <summary>
    /// The same clock, for a new room: the machine's may have been put right since the service began, but in no room may time jump.
    /// </summary>
    /// <param name="reached">Where the room's time was in an earlier process, should the machine's be behind that.</param>
    public RoomClock Renew(long reached = 0) => new(_time, _start, reached);
}
