namespace Mercavia;

/// <summary>A room as its lobby lists it, or as its members see it.</summary>
public sealed class Room(string id, int playerCount, int maxPlayers, IReadOnlyDictionary<string, object?> properties)
{
    public string Id => id;

    public int PlayerCount => playerCount;

    public int MaxPlayers => maxPlayers;

    public IReadOnlyDictionary<string, object?> Properties => properties;

    public GameModeSettings GameSettings => field ??= new(properties);

    public RoomState CurrentRoomState => GameSettings.CurrentRoomState;

    public IEnumerable<MercaviaPlatform> ConnectedPlatforms =>
        Membership
            .Split(properties.GetValueOrDefault(MatchmakingConst.ConnectedPlatforms), '.')
            .Select(name => Enum.TryParse(name, out MercaviaPlatform platform) ? platform : MercaviaPlatform.Undefined);

    /// <summary>Whether players of other platforms may come in.</summary>
    public bool IsCrossPlatform => properties.GetValueOrDefault(MatchmakingConst.IsCrossPlatform) as bool? ?? true;
}
