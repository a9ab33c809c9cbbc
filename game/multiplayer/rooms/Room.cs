namespace Mercavia;

/// <summary>A room as its lobby lists it, or as its members see it.</summary>
public sealed class Room(string id, int playerCount, int maxPlayers, IReadOnlyDictionary<string, object?> properties)
{
    public string Id => id;

    public int PlayerCount => playerCount;

    public int MaxPlayers => maxPlayers;

    public IReadOnlyDictionary<string, object?> Properties => properties;

    public GameModeSettings GameSettings { get; } = new(properties);

    public RoomState CurrentRoomState => GameSettings.CurrentRoomState;
}
