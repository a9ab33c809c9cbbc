namespace Mercavia.Services;

/// <summary>The service's time. It never runs backwards, whatever becomes of the machine's clock.</summary>
sealed class RoomClock(TimeProvider time)
{
    readonly long _start = time.GetTimestamp();
    readonly long _startedAt = time.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>Milliseconds since the service began.</summary>
    public long Now => (long)time.GetElapsedTime(_start).TotalMilliseconds;

    public long UnixTime => _startedAt + Now;
}
