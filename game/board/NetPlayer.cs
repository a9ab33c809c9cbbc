namespace Mercavia;

/// <summary>A player's seat in the room, as this client sees it.</summary>
public sealed class NetPlayer(IRoomSettings room, int slotIndex)
{
    /// <summary>The seat's record, read anew each time; null for a moment while the room changes hands.</summary>
    public RoomPlayerInfo? RoomInfo => room.RoomPlayersSettings.GetRoomPlayerInfo(slotIndex);

    public int SlotIndex => slotIndex;

    /// <summary>This client's own seat.</summary>
    public bool IsMine => RoomInfo is { } seat && seat.Id == room.MyPlayerId;

    /// <summary>A bot or guest whom this client plays.</summary>
    public bool IsBotOrHotSeat => RoomInfo is { } seat && seat.OwnerId == room.MyPlayerId;

    /// <summary>Played on this client.</summary>
    public bool IsLocal => IsMine || IsBotOrHotSeat;

    public bool IsMasterClient => RoomInfo is { } seat && seat.Id == room.MasterPlayerId;

    /// <summary>0 or 1 in a team match, else the seat's own number.</summary>
    public int TeamId => room.GameModeSettings.ModeTwoWithTwo ? slotIndex / 2 : slotIndex;

    public PlayerColor Color =>
        (room.GameModeSettings.ModeTwoWithTwo, slotIndex) switch
        {
            (true, 0) => PlayerColor.Blue,
            (true, 1) => PlayerColor.Blue2,
            (true, 2) => PlayerColor.Red,
            (true, 3) => PlayerColor.Red2,
            (false, 0) => PlayerColor.Red,
            (false, 1) => PlayerColor.Blue,
            (false, 2) => PlayerColor.Yellow,
            (false, 3) => PlayerColor.Green,
            _ => PlayerColor.Undefined,
        };

    /// <summary>Set for this client's own seat, it's told to everybody. Others tell it of theirs.</summary>
    public PlayerState State
    {
        get => RoomInfo?.State ?? PlayerState.Reconnecting;
        set
        {
            if (IsMine)
                room.UpdateCurrentPlayerProperty(nameof(State), value.ToString());
        }
    }
}
