namespace Mercavia.Services;

/// <summary>That of a table for those who know its number. Its host says who may stay.</summary>
sealed class PrivateLobby(Room room) : FreeLobby(room)
{
    // To find out who is seen takes a while, and others' matches wait for it.
    long _looksAt;

    public override void Heed()
    {
        base.Heed();
        foreach (var guest in Room.Seats.FindAll(seat => seat != Room.Master && HostAvoids(seat.UserId)))
        {
            // All hear it as if the host had asked him to leave.
            Room.Tell(new EventSent(Room.Master?.Number ?? 0, MatchProtocol.Removal, $"{guest.Number}", Room.LastPlace));
            Room.SendOut(guest);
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
        if (
            Now < _looksAt
            || Room.Master is not { Peer: not null } host
            || !Room.Seats.Exists(seat => seat != host && Now >= FindTimeToBeSeen(seat))
        )
            return;
        _looksAt = Now + Times.ToBeSeen;
        Context.Agenda.Add(Room, _looksAt);
        var seen = FindSeated();
        foreach (var guest in Room.Seats.FindAll(seat => seat != host && Now >= FindTimeToBeSeen(seat)))
            if (!Room.Talk.HasCard(guest) || !seen.Contains(guest.UserId))
                Remove(guest);
    }
}
