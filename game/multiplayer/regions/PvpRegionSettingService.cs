/*
 * Passes on the regions that RoomClient holds, and turns its PingsMeasured event into one-time
 * callbacks: UpdatePings queues them, and the next event answers them.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <inheritdoc/>
public sealed class PvpRegionSettingService : IPvpRegionSettingService
{
    readonly RoomClient _client;
    Action<IReadOnlyList<RoomRegion>>? _waiting;

    public PvpRegionSettingService(RoomClient client)
    {
        _client = client;
        client.PingsMeasured += () =>
        {
            // The queue is emptied before the call, so a callback that asks for another
            // measurement is kept for the next event and not lost.
            var waiting = _waiting;
            _waiting = null;
            waiting?.Invoke(GetPings());
        };
    }

    public string? CurrentRegionCode => _client.IsConnected ? _client.Region : null;

    public IReadOnlyList<RoomRegion> GetPings()
    {
        if (_client.Regions.Count == 0)
            World.Current?.Log.Info("No available regions");
        return _client.Regions;
    }

    public void UpdatePings(Action<IReadOnlyList<RoomRegion>> measured)
    {
        // A measurement that runs already will do.
        _waiting += measured;
        _client.MeasurePings();
    }
}
