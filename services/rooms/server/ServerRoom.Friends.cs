namespace Mercavia.Services;

/// <summary>Whose a table of friends is, and whom nobody sees there.</summary>
sealed partial class ServerRoom
{
    /// <summary>Milliseconds in which the game of a host gives a place to somebody who has said who he is. It may stand still for a moment.</summary>
    const int TimeToPlace = 2 * Absence;

    long _closedAt;

    /// <summary>
    /// Whose table it was has gone. Whom he has called mustn't come to whoever stays there, and may pass for him: without him it's closed.
    /// </summary>
    bool IsForsakenFor(string userId) => IsAmongFriends && userId != Maker && !_seats.Exists(seat => seat.UserId == Maker);

    /// <summary>
    /// Without him those who still sit there wait for nobody. Their games know that, but when he has given one of them the lead before, or they are changed.
    /// </summary>
    void SendForsakenHome()
    {
        if (IsForsakenFor("") && _clock.Now >= _freedAt + Absence)
            _seats.ToList().ForEach(seat => SendHome(seat));
    }

    bool HasCard(RoomSeat seat) => _kept.Exists(kept => IsCardOf(seat.Number, kept));

    /// <summary>He came to friends, and has never said who he is.</summary>
    bool IsNameless(RoomSeat seat) => (_table.IsPrivate || IsAtHome(seat)) && seat.Number != _master && !HasCard(seat);

    /// <summary>He goes before friends could meet him, or send him away. Some take turns at that, so that the place is never free.</summary>
    bool HasPassedBy(RoomSeat seat) =>
        IsNameless(seat) || _table.IsPrivate && seat.Number != _master && !seat.HasNoPlace && _clock.Now < seat.SatDownAt + TimeToAgree;

    /// <summary>
    /// When somebody who came to friends has had so many milliseconds to find a place there. Null for who needs none. Their host gives it to him, and
    /// may have come later.
    /// </summary>
    long? FindTimeToBeSeen(RoomSeat seat, int patience) =>
        _table.IsPrivate && Match == null && seat.Number != _master && (!seat.IsSeen || seat.IsInDoubt)
            ? Math.Max(patience, HasCard(seat) ? TimeToPlace : 0)
                + Math.Max(seat.SatDownAt, _seats.Find(other => other.Number == _master)?.CameAt ?? 0)
            : null;

    /// <summary>Who has been seen may have made himself unseen.</summary>
    void SeekAgain(RoomSeat seat)
    {
        if (!seat.IsSeen || seat.IsInDoubt)
            return;
        seat.IsInDoubt = true;
        _agenda.Add(this, _clock.Now + Absence);
    }

    /// <summary>
    /// Whom nobody sees among friends, nor can send away, though he has been there for so long. What their host's game has told says so: a card may be
    /// one that nobody can read.
    /// </summary>
    List<RoomSeat> FindUnseen(int patience)
    {
        var due = _seats.FindAll(seat => _clock.Now >= FindTimeToBeSeen(seat, patience));
        bool hasHost = _seats.Exists(seat => seat.Number == _master && seat.Peer != null);
        // Whoever knocks again and again mustn't have the whole lobby heard each time.
        if (hasHost && due.Exists(seat => !(_clock.Now < seat.SoughtAt + Absence)))
        {
            var seen = _matches.FindPlayers(_log.Copy(Name, Cards), _seats.Select(seat => seat.UserId));
            due.ForEach(seat =>
                (seat.IsSeen, seat.IsInDoubt, seat.SoughtAt) = (HasCard(seat) && seen.Contains(seat.UserId), false, _clock.Now)
            );
        }
        return due.FindAll(seat => !seat.IsSeen && (hasHost || IsNameless(seat)));
    }

    /// <summary>Who came too late to play among friends goes by himself. Whoever stays would hear all that they say.</summary>
    void SendListenersHome()
    {
        if (Match is { } match && _table.IsPrivate && _clock.Now >= _closedAt + Absence)
            _seats.FindAll(seat => !match.Players.Contains(seat.UserId)).ForEach(seat => SendHome(seat));
    }
}
