namespace Mercavia.Services;

/// <summary>A table where nobody pays. Its master says what is played, and when.</summary>
class FreeRoom : ServerRoom
{
    long? _readySince;

    public FreeRoom(string shard, string maker, CreateRoom creation, RoomContext context)
        : base(shard, maker, creation, context) { }

    public FreeRoom(SavedRoom saved, RoomContext context)
        : base(saved, context) { }

    protected override void Heed()
    {
        bool areReady = Match == null && _seats.Count > 1 && _seats.TrueForAll(seat => seat is { HasAgreed: true, Peer: not null });
        _readySince = areReady ? _readySince ?? Now : null;
        if (_readySince is { } ready)
            _context.Agenda.Add(this, ready + Times.OfMaster);
    }

    /// <summary>All are ready, and nothing comes of it: somebody else should lead, and everybody has his turn.</summary>
    protected override void Pass()
    {
        Heed();
        if (!(Now >= _readySince + Times.OfMaster))
            return;
        // His heir's game begins at once, or hands the lead back.
        _readySince = Now - Times.OfMaster + Times.OfHeir;
        Appoint((_seats.Find(seat => seat.Number > _master) ?? _seats.First(seat => seat.Number != _master)).Number);
        Heed();
    }

    /// <summary>From a match only those who are away.</summary>
    protected override void Remove(RoomSeat seat)
    {
        if (Match == null)
            SendAway(seat);
        else if (seat.Peer == null)
            SendHome(seat);
    }
}
