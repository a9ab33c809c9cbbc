namespace Mercavia.Services;

/// <summary>The service's time. It never runs backwards, whatever becomes of the machine's clock.</summary>
sealed class RoomClock(TimeProvider time)
{
    readonly long _start = time.GetTimestamp();
    long _startedAt = time.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>Milliseconds since the service began.</summary>
    public long Now => (long)time.GetElapsedTime(_start).TotalMilliseconds;

    public long UnixTime => _startedAt + Now;

    /// <summary>
    /// Takes the time anew, should the clock have been put right since the service began. Only while there is no room, for in none may time jump.
    /// </summary>
    public void Follow() => _startedAt = time.GetUtcNow().ToUnixTimeMilliseconds() - Now;

    /// <summary>Goes on from where an earlier process was, should the machine's clock be behind that.</summary>
    public void Reach(long unixTime) => _startedAt = Math.Max(_startedAt, unixTime - Now);
}
