namespace Mercavia.Server;

/// <summary>A clock that runs so many times as fast as the machine's, from now on.</summary>
sealed class FastTime(int pace) : TimeProvider
{
    readonly long _start = System.GetTimestamp();
    readonly DateTimeOffset _startedAt = System.GetUtcNow();

    public override long GetTimestamp() => _start + (System.GetTimestamp() - _start) * pace;

    public override DateTimeOffset GetUtcNow() => _startedAt + System.GetElapsedTime(_start) * pace;
}
