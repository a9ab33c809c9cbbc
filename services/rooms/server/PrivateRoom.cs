namespace Mercavia.Services;

/// <summary>A table for those who know its number. Its host says who may stay.</summary>
sealed class PrivateRoom : FreeRoom
{
    // When it looks again whom nobody sees.
    long _looksAt = long.MaxValue;

    public PrivateRoom(string shard, string maker, CreateRoom creation, RoomContext context)
        : base(shard, maker, creation, context) { }

    public PrivateRoom(SavedRoom saved, RoomContext context)
        : base(saved, context) => Look(Now + Times.ToPlace);

    protected override bool MayListen => false;

    protected override void Heed()
    {
        base.Heed();
        if (Match != null)
            return;
        foreach (var guest in _seats.FindAll(seat => seat.Number != _master && Avoids(seat.UserId)))
        {
            // All hear it as if he had asked him to leave.
            Tell(new EventSent(_master, MatchProtocol.Removal, $"{guest.Number}", _lastPlace));
            SendHome(guest);
        }
        foreach (var guest in _seats)
            if (FindTimeToBeSeen(guest) is var time && time > Now)
                Look(time);
    }

    protected override void OnSaid(RoomSeat sender, SendEvent sent)
    {
        base.OnSaid(sender, sent);
        // He may have changed his seat so that nobody sees him any more.
        if (MatchProtocol.IsDeciding(sent.Code, 0))
            Look(Now + Times.Absence);
    }

    protected override void Pass()
    {
        base.Pass();
        if (Now >= _looksAt)
            SendUnseenAway();
    }

    void Look(long time)
    {
        _looksAt = Math.Min(_looksAt, time);
        _context.Agenda.Add(this, time);
    }

    long FindTimeToBeSeen(RoomSeat guest) => Math.Max(guest.SatDownAt, Host?.CameAt ?? 0) + Times.ToPlace;

    /// <summary>
    /// Whom nobody sees hears all that the others say, and they can't send him away. What the host's game has told says so: a card may be one that nobody
    /// can read.
    /// </summary>
    void SendUnseenAway()
    {
        if (Host is not { Peer: not null } host)
            return;
        _looksAt = long.MaxValue;
        var seen = FindSeated();
        foreach (var guest in _seats.FindAll(seat => seat != host && !(HasCard(seat) && seen.Contains(seat.UserId))))
            if (FindTimeToBeSeen(guest) is var time && Now >= time)
                Remove(guest);
            else
                Look(time);
    }
}
