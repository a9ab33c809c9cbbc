namespace Mercavia;

/// <summary>The lobby of a table that closes for everybody when this player leaves.</summary>
public interface ITableHost
{
    /// <summary>People who sit there on other machines.</summary>
    bool HasGuests { get; }
}

public static class TableHostExtensions
{
    /// <summary>Somebody would lose his seat if this client left.</summary>
    public static bool HostsGuests(this RoomSettings room) =>
        room.IsMaster
        && room.CurrentRoomState == RoomState.Lobby
        && room.RoomPlayersSettings.RoomPlayerInfos.Any(seat =>
            seat.Id != room.MyPlayerId && !seat.IsBot && string.IsNullOrEmpty(seat.OwnerId)
        );
}
