using Mercavia.Engine;

namespace Mercavia;

/// <summary>A room as its lobby lists it, or as its members see it.</summary>
public sealed class Room(string id, int playerCount, int maxPlayers, IReadOnlyDictionary<string, object?> properties)
{
    public string Id => id;

    public int PlayerCount => playerCount;

    public int MaxPlayers => maxPlayers;

    /// <summary>Nobody else could come in. At a friend's table the server's own bots make way.</summary>
    public bool IsFull { get; init; }

    public IReadOnlyDictionary<string, object?> Properties => properties;

    public GameModeSettings GameSettings => field ??= new(properties);

    public RoomState CurrentRoomState => GameSettings.CurrentRoomState;

    /// <summary>Of its players. One that this version doesn't know is left out.</summary>
    public IEnumerable<MercaviaPlatform> GetConnectedPlatforms()
    {
        foreach (string name in MatchmakingFilter.Split(properties.GetValueOrDefault(MatchmakingConst.ConnectedPlatforms), '.'))
            if (Enum.TryParse(name, out MercaviaPlatform platform))
                yield return platform;
            else
                World.Current?.Log.Warning($"Can't parse platform value {name} to type {nameof(MercaviaPlatform)}");
    }

    /// <summary>Whether players of other platforms may come in.</summary>
    public bool IsCrossplatform() => properties.GetValueOrDefault(MatchmakingConst.IsCrossPlatform) as bool? ?? true;
}
