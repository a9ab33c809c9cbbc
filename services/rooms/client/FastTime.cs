namespace Mercavia.Services;

/// <summary>A clock that runs so many times as fast as another one, from a moment on.</summary>
public sealed class FastTime(TimeProvider clock, int pace, DateTimeOffset since) : TimeProvider
{
    readonly long _start = clock.GetTimestamp();

    public override long TimestampFrequency => clock.TimestampFrequency;

    public override long GetTimestamp() => _start + (clock.GetTimestamp() - _start) * pace;

    public override DateTimeOffset GetUtcNow() => since + (clock.GetUtcNow() - since) * pace;
}
