namespace Mercavia.Services;

/// <summary>Who breaks off counts and matches lets others down: see <see cref="LetDowns"/>.</summary>
sealed partial class ServerRoom
{
    /// <summary>Milliseconds after the count in which somebody who leaves a match has hardly played it.</summary>
    const int TimeToSettle = 5 * 60_000;

    /// <summary>Milliseconds after which somebody who has come back into a match is company again.</summary>
    const int TimeToCount = 20_000;

    /// <summary>
    /// He goes. Others may have agreed to play with him, and the service counts, or their match has just begun. Which stranger goes at once when a count was
    /// broken off and began again hasn't let them down.
    /// </summary>
    void NoteIfQuitting(RoomSeat seat)
    {
        if (Match != null)
            NoteIfFleeing(seat);
        // A resident only makes room.
        else if (
            seat is { IsResident: false, HasAgreed: true }
            && _countedSince != null
            && !_isBeginning
            && (IsForFriends || !(_clock.Now < _brokenOffAt + Return))
        )
            _matches.LetDowns.Add(
                seat.UserId,
                FindForsaken(seat).ConvertAll(other => other.UserId),
                _clock.Now,
                isExcused: seat.Peer == null
            );
    }

    /// <summary>Who would play with him, or against him and his friend. Nobody lets residents down.</summary>
    List<RoomSeat> FindForsaken(RoomSeat seat) =>
        _seats.FindAll(other =>
            other != seat && IsWaiter(other) && !_gone.Contains(other.UserId) && (!IsForFriends || IsAtHome(other) != IsAtHome(seat))
        );

    /// <summary>
    /// Only people are here with whom somebody has lately parted too early: he isn't let in, nor led to them, but waits at his own table. Where others are,
    /// too, he may come: else one could sit with them to keep him away. Who says nothing may only sit there to lead him to those.
    /// </summary>
    public bool IsShunnedBy(string userId)
    {
        if (!HasPrice || IsForFriends || Match != null)
            return false;
        lock (_lock)
            return _seats.Exists(IsApart) && !_seats.Exists(seat => IsWaiter(seat) && !IsApart(seat));

        bool IsApart(RoomSeat seat) => _matches.LetDowns.AreApart(userId, seat.UserId, _clock.Now);
    }

    /// <summary>
    /// Some pay only to go at once, with or without a word, again and again. Nobody misses him when it's over, or where only residents are, or rivals who have
    /// gone before him.
    /// </summary>
    void NoteIfFleeing(RoomSeat seat)
    {
        if (Match is not { IsOver: false } || !(_clock.Now < _countEnd + TimeToSettle))
            return;
        // Some come back for a moment again and again. Who is away as somebody has had enough of it has gone before him,
        // unless his line has just broken for the first time.
        if (seat.Peer != null)
            _seats.FindAll(other => IsAway(other) || other.Peer == null && other.CameAt > _countEnd + Grace).ForEach(NoteFlight);
        NoteFlight(seat);
        NoteIfAlone(seat);
        // Else some who sit there silently would keep apart all whom they have driven away. These go first, while those are still there.
        // Nobody is company who was gone, and is back only for that moment.
        int left = FindForsaken(seat).Count(other => FindConduct(other.UserId).FledAt == null || _clock.Now >= other.CameAt + TimeToCount);
        int gone = Match.Players.Count(player => Residents.Find(player) == null) - 1 - left;
        if (!IsForFriends && left > 0 && gone <= left)
            _matches.LetDowns.Forgive(seat.UserId, Match.Players, _clock.Now);
    }

    /// <summary>For him the match ends, and it has come to nothing: nobody else is there who could play on, nor a resident.</summary>
    void NoteIfAlone(RoomSeat seat)
    {
        if (
            // Else he has gone before, and it's noted.
            seat.LeavesAt == null
            && _countEnd is { } begun
            && _clock.Now < begun + TimeToSettle
            && FindForsaken(seat).Count == 0
            && !_seats.Exists(other => other.IsResident)
        )
            _matches.LetDowns.Prolong(seat.UserId, begun, _clock.Now);
    }

    void NoteFlight(RoomSeat seat)
    {
        var conduct = FindConduct(seat.UserId);
        if (seat.IsResident || conduct.FledAt != null)
            return;
        var forsaken = FindForsaken(seat);
        if (forsaken.Count == 0)
            return;
        // Of several who go only the first one counts.
        if (!_conduct.Values.Any(known => known.FledAt != null))
            forsaken.ForEach(NoteWaitingInVain);
        // Who is away has been gone for a while, whenever he was last here for a moment.
        long gone = seat.Peer == null ? _clock.Now - Absence : _clock.Now;
        int fled = _conduct.Values.Count(known => gone >= known.FledAt + Absence);
        conduct.FledAt = gone;
        // Who stays for a moment longer than most others hasn't spoilt the match. Nor has who goes when one of two friends has gone. But some do so each time.
        bool isExcused = fled > forsaken.Count || IsForFriends && fled == forsaken.Count;
        _matches.LetDowns.Add(seat.UserId, forsaken.ConvertAll(other => other.UserId), _clock.Now, isExcused, hasPaid: true);
    }
}
