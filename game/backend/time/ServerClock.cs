using Mercavia.Engine;

namespace Mercavia;

/// <summary>Set by the backend's time, it goes on with the world's steady clock. While the machine sleeps that one stands still.</summary>
/// <param name="device">The machine's own clock, which goes on.</param>
public sealed class ServerClock(World world, TimeProvider? device = null) : TimeProvider, ITimeProvider
{
    /// <summary>Milliseconds by which the two may differ: they don't tick quite alike.</summary>
    const long Tolerance = 10_000;

    bool _isSet;
    long _deviceSyncTime;
    long _serverSyncTime;
    long _clientSyncTime;

    public bool ServerSynced => _isSet && DeviceTime - _deviceSyncTime - (CurrentTime - _clientSyncTime) < Tolerance;

    long DeviceTime => (device ?? System).GetUtcNow().ToUnixTimeMilliseconds();

    long CurrentTime => (long)(world.Clock.RealTime * 1000);

    public void Sync(long serverUnixTimeStamp)
    {
        _serverSyncTime = serverUnixTimeStamp;
        _clientSyncTime = CurrentTime;
        _deviceSyncTime = DeviceTime;
        _isSet = true;
        var now = GetTime();
        world.Log.Info(
            $"#time sync completed\n\n\t server sync timestamp: {_serverSyncTime}\n\t client sync timestamp: {_clientSyncTime}\n\n"
                + $"\t server time: {now} (UTC: {now.ToUniversalTime()})\n\t local time: {now.ToLocalTime()} (UTC: {now})"
        );
    }

    public DateTime GetTime() => DateTime.UnixEpoch.AddMilliseconds(_serverSyncTime + CurrentTime - _clientSyncTime);

    public override DateTimeOffset GetUtcNow() => GetTime();

    public override long TimestampFrequency => world.Time.TimestampFrequency;

    public override long GetTimestamp() => world.Time.GetTimestamp();
}
