namespace Mercavia.Services;

/// <summary>On whom others can't rely: who breaks off counts and matches. He meets them only when nobody else has come to them.</summary>
sealed partial class ServerRoom
{
    /// <summary>So often he may let others down at the last moment. Then they'd rather play with anybody else.</summary>
    const int MostQuits = 2;

    /// <summary>Milliseconds after which they'd rather play with him than with nobody. By then residents have come.</summary>
    const int TimeToDoubt = 30_000;

    /// <summary>Milliseconds after the count in which somebody who leaves a match has hardly played it.</summary>
    const int TimeToSettle = 5 * 60_000;

    /// <summary>
    /// He goes. Others may have agreed to play with him, and the service counts, or their match has just begun. Who goes at once when a count was broken off
    /// and began again hasn't let them down, nor has a pair that gives up just as others agree.
    /// </summary>
    void NoteIfQuitting(RoomSeat seat)
    {
        if (Match != null)
            NoteIfFleeing(seat);
        // A resident only makes room.
        if (seat.IsResident || !seat.HasAgreed || _countedSince is not { } since || Match != null || _isBeginning)
            return;
        NoteIfBreakingOff(seat);
        if (FindForsaken(seat).Count > 0 && !(_clock.Now < (IsForFriends ? since : _brokenOffAt) + Return))
            _matches.Quitters.Add(seat.UserId, _clock.Now);
    }

    /// <summary>Who would play with him, or against him and his friend. Nobody lets residents down.</summary>
    List<RoomSeat> FindForsaken(RoomSeat seat) =>
        _seats.FindAll(other =>
            other != seat && IsWaiter(other) && !_gone.Contains(other.UserId) && (!IsForFriends || IsAtHome(other) != IsAtHome(seat))
        );

    int CountQuits(string userId) => _matches.Quitters.Of(userId, _clock.Now);

    bool IsUnreliable(RoomSeat seat) => IsUnreliable(seat.UserId);

    bool IsUnreliable(string userId) => CountQuits(userId) >= MostQuits;

    /// <summary>Strangers play with him while nobody else comes. Else some could fill a table, so that two others never meet.</summary>
    bool IsLastChoice(RoomSeat seat) => HasPrice && !IsForFriends && Match == null && IsUnreliable(seat);

    /// <summary>Others would rather play with anybody else, whatever they have done themselves. But who has waited alone for long takes him.</summary>
    bool IsTooUnreliable(string userId)
    {
        if (!HasPrice || IsForFriends || !IsUnreliable(userId))
            return false;
        var waiting = _seats.FindAll(IsWaiter);
        // Friends may wait for each other before they say that they play.
        if (waiting.Count == 0)
            waiting = _seats.FindAll(seat => !seat.IsResident);
        if (waiting.Count == 0)
            return false;
        // After a broken count others come first again: for longer than it takes to keep them in another one.
        long until = Math.Max(waiting.Min(seat => seat.WaitsSince) + TimeToDoubt, _brokenOffAt + FullCount + Return ?? 0);
        // Nor does he come in a resident's place.
        return _clock.Now < until || _seats.Exists(seat => seat.IsResident);
    }

    /// <summary>
    /// Only people play here who break off others' matches. Who looks for any table isn't led to them: he waits at his own, where they may come when nobody
    /// else has.
    /// </summary>
    public bool IsShunnedBy(string userId)
    {
        if (!HasPrice || IsForFriends || Match != null)
            return false;
        lock (_lock)
            // Who says nothing may only sit there to lead others to them.
            return _seats.Exists(seat => IsUnreliable(seat) && seat.UserId != userId)
                && !_seats.Exists(seat => IsWaiter(seat) && !IsUnreliable(seat));
    }

    /// <summary>
    /// Some pay only to go at once, with or without a word, again and again. That may happen to anybody, or friends begin anew: it counts like going a moment
    /// before. Nobody misses him when it's over, or where only residents are, or rivals who have gone before him.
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
    }

    void NoteFlight(RoomSeat seat)
    {
        var conduct = FindConduct(seat.UserId);
        if (seat.IsResident || conduct.FledAt != null)
            return;
        var forsaken = FindForsaken(seat);
        // Who stays for a moment longer than most others hasn't spoilt the match. Nor has who goes when one of two friends has gone.
        int fled = _conduct.Values.Count(known => _clock.Now >= known.FledAt + Absence);
        if (forsaken.Count == 0 || fled > forsaken.Count || IsForFriends && fled == forsaken.Count)
            return;
        // Of several who go only the first one counts.
        if (!_conduct.Values.Any(known => known.FledAt != null))
            forsaken.ForEach(NoteWaitingInVain);
        // Who is away has been gone for a while, whenever he was last here for a moment.
        conduct.FledAt = seat.Peer == null ? _clock.Now - Absence : _clock.Now;
        _matches.Quitters.Add(seat.UserId, _clock.Now);
        // Two friends can always wait at their own table: other pairs needn't meet him again.
        if (IsForFriends)
            _matches.Breakers.Add(seat.UserId, _clock.Now, MostBroken);
    }
}
