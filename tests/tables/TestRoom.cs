/*
 * Keeps four seats in memory for a client that is its own master, and writes that client's
 * property changes straight into its seat before it announces them.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Match;

/// <summary>A room with one client in it.</summary>
public sealed class TestRoom(Log log, GameModeSettings? mode = null) : IRoomSettings
{
    public GameModeSettings GameModeSettings { get; } = mode ?? new();
    public RoomPlayersSettings RoomPlayersSettings { get; } = new(4, log);
    public string? RoomId => "room";
    public string MyPlayerId => "1";
    public string? MasterClientId => "1";

    public event Action? PlayerPropertiesChanged;

    public void UpdateCurrentPlayerProperty(string name, string value)
    {
        // Without a seat under the client's id nothing is stored, but the event below is raised
        // all the same.
        if (RoomPlayersSettings.GetRoomPlayerInfo(MyPlayerId) is { } seat)
            RoomPlayersSettings.SetPlayerProperties(seat.SlotIndex, seat.Update(new Dictionary<string, string?> { [name] = value }));
        PlayerPropertiesChanged?.Invoke();
    }
}
