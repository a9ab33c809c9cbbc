using Mercavia.Engine;

namespace Mercavia;

/// <summary>Set once by the backend's time, it goes on with the world's steady clock.</summary>
public sealed class ServerClock(World world) : TimeProvider, ITimeProvider
{
    long _serverSyncTime;
    long _clientSyncTime;

    public bool ServerSynced { get; private set; }

    long CurrentTime => (long)(world.Clock.RealTime * 1000);

    public void Sync(long serverUnixTimeStamp)
    {
        _serverSyncTime = serverUnixTimeStamp;
        _clientSyncTime = CurrentTime;
        ServerSynced = true;
        var now = GetTime();
        world.Log.Info(
            $"#time sync completed\n\n\t server sync timestamp: {_serverSyncTime}\n\t client sync timestamp: {_clientSyncTime}\n\n"
                + $"\t server time: {now} (UTC: {now.ToUniversalTime()})\n\t local time: {now.ToLocalTime()} (UTC: {now})"
        );
    }

    public DateTime GetTime() => DateTime.UnixEpoch.AddMilliseconds(_serverSyncTime + CurrentTime - _clientSyncTime);

    public override DateTimeOffset GetUtcNow() => GetTime();
}
