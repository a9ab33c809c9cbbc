namespace Mercavia.Services;

/// <summary>
/// How strangers meet who wait at several tables, too few at each. Whoever has waited for a while is brought to the best of them. Nobody gives up his seat
/// for that before he has the other one.
/// </summary>
sealed partial class ServerRoom
{
    /// <summary>Milliseconds for which somebody waits where he has sat down: others may come to him, too.</summary>
    const int Loneliness = 8000;

    /// <summary>Too few strangers are here for a match.</summary>
    bool IsLonely =>
        HasPrice && !IsForFriends && Match == null && !_isBeginning && _countedSince == null && _seats.Exists(seat => seat.HasAgreed);

    /// <summary>Who may go elsewhere to find company, with what they say of themselves.</summary>
    public IReadOnlyList<(RoomPeer Peer, Company.Guest Word)> FindLonely()
    {
        if (!HasPrice || IsForFriends || Match != null)
            return [];
        lock (_lock)
            // Nobody goes just as somebody has come to him.
            return !IsLonely || _seats.Exists(seat => !seat.IsResident && !HasCard(seat) && _clock.Now < seat.SatDownAt + Absence)
                ? []
                :
                [
                    .. _seats
                        .Where(seat =>
                            seat is { HasAgreed: true, IsResident: false, Peer: not null } && _clock.Now >= seat.SatDownAt + Loneliness
                        )
                        .Select(seat => (seat.Peer!, FindWord(seat))),
                ];
    }

    /// <summary>All who play here, or may do so soon, suit him.</summary>
    public bool Suits(Company.Guest guest)
    {
        lock (_lock)
            return _seats.TrueForAll(seat => IsIdle(seat) || FindWord(seat).Suits(guest));
    }

    /// <summary>Brings somebody from here to another table where the same is played. False when he gets no seat there.</summary>
    public bool Bring(RoomPeer peer, ServerRoom table)
    {
        List<RoomPeer> yielding = [];
        // One at a time is brought anywhere: no two wait for each other's locks.
        lock (_lock)
            lock (table._lock)
            {
                if (
                    !IsLonely
                    || _seats.Find(seat => seat.Peer == peer) is not { HasAgreed: true } seat
                    || _kept.Find(kept => IsCardOf(seat.Number, kept)) is not { Message: EventSent card }
                )
                    return false;
                var word = _table.Company.Find(seat.UserId);
                if (table.Admit(peer, [], yielding) != null)
                    return false;
                table.Settle(seat, card.Content, word, Name);
                seat.Peer = null;
                Leave(seat, keepSeat: false);
            }
        yielding.ForEach(resident => resident.Cut());
        return true;
    }

    /// <summary>What he has said elsewhere holds here, too.</summary>
    void Settle(RoomSeat former, object? card, Company.Guest? word, string table)
    {
        var seat = _seats[^1];
        (seat.BroughtFrom, seat.WaitsSince) = (table, former.WaitsSince);
        if (word != null)
            _table.Repeat(word);
        NoteWord(seat);
        var letter = Number(new EventSent(seat.Number, MatchProtocol.Card, card, _lastPlace, 0));
        _kept.Add(letter);
        Send(letter);
        Decide(seat, new Agree(true, _lastPlace));
    }
}
