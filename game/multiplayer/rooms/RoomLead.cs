using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Who leads a room, and what only he can do to its members.</summary>
sealed class RoomLead(RoomClient client, RoomSeats seats, Log log)
{
    JoinedRoom? _handedOn;

    public bool IsOwn => client.Room is { IsMaster: true };

    /// <summary>Null outside a room.</summary>
    public string? MasterId => client.Room is { } room ? RoomMembers.GetId(room.MasterNumber) : null;

    /// <summary>The next human in the order of seats who is there.</summary>
    public RoomPlayerInfo? ChooseNext()
    {
        if (!IsOwn || seats.Own is not { } own)
            return null;
        const int Seats = MatchmakingConst.MaxPlayersInGameRoom;
        for (int i = 1; i < Seats; i++)
            if (
                seats.Records.GetRoomPlayerInfo((own.SlotIndex + i) % Seats) is { State: PlayerState.Connected } seat
                && seat.OwnerId.IsNullOrEmpty()
            )
                return seat;
        log.Info("No other players to set as master-client");
        return null;
    }

    public bool GiveTo(string? id) => client.Room.Find(id) is { } member && client.AppointMaster(member.Number);

    /// <summary>
    /// Whoever leads without knowing the seats leaves it to somebody who was here before. False when nobody was, or when it came back.
    /// </summary>
    public bool HandOn()
    {
        var room = client.Room!;
        var others = room.Members.Where(member => !member.IsInactive && member.Number != room.OwnNumber);
        if (
            _handedOn == room
            || (others.FirstOrDefault(member => member.Number > room.OwnNumber) ?? others.FirstOrDefault()) is not { } heir
        )
            return false;
        if (client.AppointMaster(heir.Number))
            _handedOn = room;
        return true;
    }

    public void Remove(string? userId)
    {
        if (client.Room?.Members.FirstOrDefault(member => member.UserId == userId) is { } member)
            client.RemoveMember(member.Number);
    }
}
