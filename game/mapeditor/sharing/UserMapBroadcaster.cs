using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// What a room's own board needs beside the room's mode, where everybody reads it: clients that ask for it by a message get it, and whoever has
/// played on it finds it again.
/// </summary>
public sealed class UserMapBroadcaster : Entity
{
    /// <summary>Seconds. An answer reaches everybody.</summary>
    const double Pause = 5;

    IDisposable? _questions;
    double _answeredAt = -Pause;

    public UserMapBroadcaster(IContext context)
        : base(context)
    {
        RoomManagement.JoinedRoom += () =>
        {
            _questions?.Dispose();
            _questions = GameplayMessaging.Observe(MessageCode.RequestSendMapData, _ => Answer());
        };
        StartupManager.GameStarted += room =>
        {
            if (FindMap(room.GameModeSettings) is { } map)
                UserMapManager.LastPlayedMapProvider.UpdateMapData(map);
        };
    }

    void Answer()
    {
        if (
            !GameplayMessaging.IsMasterClient
            || World.Clock.RealTime < _answeredAt + Pause
            || StartupManager.CurrentRoomSettings?.GameModeSettings is not { MapSettings.IsCustomMap: true, MadeBoard: { } board }
        )
            return;
        _answeredAt = World.Clock.RealTime;
        GameplayMessaging.Answer(MessageCode.ReceivedMapData, board);
    }

    UserMapData? FindMap(GameModeSettings mode) =>
        mode is { MapSettings.IsCustomMap: true } ? UserGeneratedContentMap.Unpack(World, mode.MadeBoard) : null;
}
