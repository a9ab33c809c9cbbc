namespace Mercavia;

/// <summary>A lobby that tells who sits at the player's table.</summary>
public interface IInRoomPlayersLobbyEvent
{
    /// <summary>Tells the taken seats, the player's own first.</summary>
    event Action<IReadOnlyList<RoomPlayerInfo>>? PlayersChanged;
}
