namespace Mercavia;

/// <summary>The lobby of a table where somebody would lose his seat if this player left.</summary>
public interface ITableLobby
{
    /// <summary>What he is told before he goes. Empty while it costs nobody anything.</summary>
    LocaleKey Farewell { get; }

    /// <summary>The match takes his stake along: it's too late to leave the table.</summary>
    bool HasStake => false;
}

public static class TableFarewell
{
    /// <summary>A table closes with its host. A guest gives up his own seat.</summary>
    public static LocaleKey GetFarewell(this RoomSettings room) =>
        room.CurrentRoomState >= RoomState.ConfirmStart ? default(LocaleKey)
        : !room.IsMaster ? "lobby_dlg_leave_table"
        : room.RoomPlayersSettings.RoomPlayerInfos.Any(seat => seat.Id != room.MyPlayerId && !seat.IsBot) ? "lobby_dlg_close_table"
        : default;
}
