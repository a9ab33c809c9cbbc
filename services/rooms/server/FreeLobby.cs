namespace Mercavia.Services;

/// <summary>That of a table where nobody pays. Its master says what is played, and when.</summary>
class FreeLobby(Room room) : Lobby(room)
{
    // Who sits where is the master's word, so the match's log begins here.
    RoomLog _log = RoomLog.Begin(room);
    readonly LogGuard _guard = new(room);

    // Who sits where, as the host has told it last. What he said before counts no more.
    Letter? _seats;

    // The table as the log has told of it.
    Dictionary<string, object?> _logged = [];
    long? _readySince;

    public override int SeatTimeToLive => Guests != null ? base.SeatTimeToLive : Room.Table.PlayerTimeToLive;

    public override void Note(Letter letter)
    {
        // His word holds for as long as he leads.
        if (letter.Message is MasterSwitched)
            NoteSeats();
        _log.Add(letter);
    }

    void NoteSeats()
    {
        if (_seats != null)
            _log.Add(_seats);
        _seats = null;
    }

    public override bool TakeDown(RoomSeat sender, SendEvent sent, Letter letter)
    {
        // Cards come into the log as the lobby closes.
        if (sent.Code == MatchProtocol.Card || !MatchProtocol.IsDeciding(sent.Code, Room.Table.State))
            return true;
        bool isMaster = sender == Room.Master;
        if (isMaster && sent.Code == MatchProtocol.Seats)
        {
            _seats = letter;
            return true;
        }
        bool isAskedFor =
            sent.Code == MatchProtocol.Decision
                ? _guard.TakeDecision(sender.UserId, letter.Bytes.Length, copyLog: null)
                : _guard.Take(sender.UserId, letter.Bytes.Length, isGuest: !isMaster, isHost: isMaster);
        if (isAskedFor)
            _log.Add(letter);
        return isAskedFor;
    }

    /// <summary>What is played, as the host has left it. Whatever he has tried out before, no match depends on it.</summary>
    void NoteTable()
    {
        var table = Room.Table.Copy();
        var changes = table
            .Keys.Union(_logged.Keys)
            .Where(key => key != MatchProtocol.State && !Equals(table.GetValueOrDefault(key), _logged.GetValueOrDefault(key)))
            .ToDictionary(key => key, key => table.GetValueOrDefault(key));
        _logged = table;
        _log.Add(
            new Letter(
                new RoomChanged(Room.Master?.Number ?? 0, changes, Room.Table.MaxPlayers)
                {
                    Place = Room.LastPlace,
                    Time = Context.Clock.UnixTime,
                }
            )
        );
    }

    /// <summary>Who has a place at the table, by all that was said here.</summary>
    protected IReadOnlyList<string> FindSeated() =>
        Context.Matches.FindPlayers(
            _log.Copy(Room.Name, _seats == null ? Room.Talk.Cards : Room.Talk.Cards.Prepend(_seats)),
            Room.Seats.Select(seat => seat.UserId)
        );

    /// <summary>The master says that the match begins. Nobody has heard it yet: who does asks for the match at once.</summary>
    public override void OnChanged(RoomSeat seat, Dictionary<string, object?> told)
    {
        if (Room.Table.State < MatchProtocol.Ready)
            return;
        NoteSeats();
        NoteTable();
        var players = FindSeated();
        foreach (var card in Room.Talk.Cards)
            _log.Add(card);
        int chance = Context.Draw();
        Room.Table.SetChance(chance);
        told[MatchProtocol.Chance] = chance;
        var match = new NotedMatch(Guid.NewGuid().ToString("N"), Room.Name, players, Stake: 0) { Region = Room.Region };
        Room.Become(new LiveMatch(Room, match, _log, _guard));
    }

    public override void Heed()
    {
        bool areReady = Room.Seats.Count > 1 && Room.Seats.TrueForAll(seat => seat is { HasAgreed: true, Peer: not null });
        _readySince = areReady ? _readySince ?? Now : null;
        if (_readySince is { } ready)
            Context.Agenda.Add(Room, ready + Times.OfMaster);
    }

    /// <summary>All are ready, and nothing comes of it: somebody else should lead, and everybody has his turn.</summary>
    public override void Pass()
    {
        if (!(Now >= _readySince + Times.OfMaster))
            return;
        // His heir's game begins at once, or hands the lead back.
        _readySince = Now - Times.OfMaster + Times.OfHeir;
        Room.Appoint(Room.Seats.Find(seat => seat.Number > Room.Master?.Number) ?? Room.Seats.First(seat => seat != Room.Master));
        Heed();
    }

    public override SavedRoom? Save(SavedRoom room)
    {
        NoteSeats();
        NoteTable();
        return base.Save(room)! with { Log = _log.Copy(Room.Name).Parts };
    }

    public override void Restore(SavedRoom room)
    {
        base.Restore(room);
        (_log, _logged) = (new RoomLog(room.Log), Room.Table.Copy());
    }
}
