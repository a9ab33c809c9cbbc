namespace Mercavia;

/// <summary>Keeps the made board of a match, so that whoever has played on it finds it again. Its room's mode brought it to all.</summary>
public sealed class UserMapBroadcaster : Entity
{
    public UserMapBroadcaster(IContext context)
        : base(context) =>
        StartupManager.GameStarted += room =>
        {
            var mode = room.GameModeSettings;
            if (mode.MapSettings.IsCustomMap && UserGeneratedContentMap.Unpack(World, mode.MadeBoard) is { } map)
                UserMapManager.LastPlayedMapProvider.UpdateMapData(map);
        };
}
