namespace Mercavia;

/// <summary>The room as its match sees it: the mode, the seats, and who this client is among them.</summary>
public interface IRoomSettings
{
    GameModeSettings GameModeSettings { get; }

    RoomPlayersSettings RoomPlayersSettings { get; }

    /// <summary>Null outside a room.</summary>
    string? RoomId { get; }

    /// <summary>The id of this client's own seat.</summary>
    string MyPlayerId { get; }

    /// <summary>The id of the client that leads the room; null while it isn't known, as after coming back.</summary>
    string? MasterClientId { get; }

    /// <summary>Records of seats changed.</summary>
    event Action? PlayerPropertiesChanged;

    /// <summary>Changes a property of this client's own seat for everybody.</summary>
    void UpdateCurrentPlayerProperty(string name, string value);
}
