namespace Mercavia.Services;

/// <summary>That of a table for those who know its number. Its host says who may stay.</summary>
sealed class PrivateLobby(Room room) : FreeLobby(room)
{
    public override void Heed()
    {
        base.Heed();
        foreach (var guest in Room.Seats.FindAll(seat => seat != Room.Master && IsClosedTo(seat.UserId)))
        {
            // All hear it as if the host had asked him to leave.
            Room.Tell(new EventSent(Room.Master?.Number ?? 0, MatchProtocol.Removal, $"{guest.Number}", Room.LastPlace));
            Room.SendHome(guest);
        }
        foreach (var guest in Room.Seats)
            Context.Agenda.Add(Room, FindTimeToBeSeen(guest));
    }

    /// <summary>The host's game gives him a place.</summary>
    long FindTimeToBeSeen(RoomSeat guest) => Math.Max(guest.CameAt, Room.Master?.CameAt ?? 0) + Times.ToBeSeen;

    /// <summary>Whom nobody sees hears all that the others say, and they can't send him away.</summary>
    public override void Pass()
    {
        base.Pass();
        if (Room.Master is not { Peer: not null } host || !Room.Seats.Exists(seat => seat != host && Now >= FindTimeToBeSeen(seat)))
            return;
        var seen = FindSeated();
        foreach (var guest in Room.Seats.FindAll(seat => seat != host && Now >= FindTimeToBeSeen(seat)))
            if (Room.Talk.FindCard(guest) == null || !seen.Contains(guest.UserId))
                Remove(guest);
    }
}
