using Mercavia.Engine;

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

    public bool IsMasterClient => RoomInfo is { } seat && seat.Id == room.MasterClientId;

    /// <inheritdoc cref="RoomSettingsExtensions.GetTeamId"/>
    public int TeamId => room.GetTeamId(slotIndex);

    public PlayerColor Color => room.GetColor(slotIndex);

    /// <summary>He plays for himself, or soon will again.</summary>
    public bool IsHere => State is PlayerState.Connected or PlayerState.Reconnecting;

    /// <summary>Set for this client's own seat, it's told to everybody. Others tell it of theirs.</summary>
    public PlayerState State
    {
        get
        {
            if (RoomInfo is { } seat)
                return seat.State;
            World.Current?.Log.Error("NetPlayer is still reconnecting");
            return PlayerState.Reconnecting;
        }
        set
        {
            if (!IsMine)
                return;
            World.Current?.Log.Info($"Set NetPlayer state: {value}");
            room.UpdateCurrentPlayerProperty(nameof(State), value.ToString());
        }
    }
}
