namespace Mercavia.Services;

/// <summary>
/// How strangers meet who wait at several tables, too few at each. The service brings them together when there are enough for a match: else some could lead
/// the others astray for ever. Nobody gives up his seat for that before he has the other one.
/// </summary>
sealed partial class ServerRoom
{
    /// <summary>Milliseconds for which somebody waits at his table before the service looks at others: people may come to him, too.</summary>
    const int Loneliness = 8000;

    /// <summary>Too few strangers are here for a match.</summary>
    public bool IsLonely
    {
        get
        {
            if (!HasPrice || IsForFriends || Match != null)
                return false;
            lock (_lock)
                return !_isBeginning && _countedSince == null && _seats.Exists(seat => seat.HasAgreed);
        }
    }

    /// <summary>Who may go elsewhere to find company.</summary>
    public IReadOnlyList<Stranger> FindLonely()
    {
        lock (_lock)
            // Nobody goes just as somebody has come to him, unless others have lately come there for nothing: some take turns at that.
            return
                !IsLonely
                // Nor where a resident is about to come who is enough.
                || IsForResidents && _seats.Count(seat => seat.HasAgreed) + 1 >= _table.FewestPlayers
                || _seats.Exists(seat =>
                    !seat.IsResident
                    && !seat.HasEverAgreed
                    && _clock.Now < seat.SatDownAt + TimeToAgree
                    && !_conduct.Values.Any(known => known.Changes > 0)
                )
                ? []
                :
                [
                    .. _seats
                        .Where(seat => IsThere(seat) && !seat.IsResident && (seat.BroughtFrom == null || HasWaited(seat.SatDownAt)))
                        .Select(seat => new Stranger(
                            this,
                            seat.Peer!,
                            FindWord(seat),
                            seat.WaitsSince,
                            seat.BroughtFrom != null,
                            IsForPeople
                        )),
                ];
    }

    /// <summary>He plays, and his line holds.</summary>
    bool IsThere(RoomSeat seat) => seat is { HasAgreed: true, Peer: not null } && _clock.Now >= seat.CameAt + Return;

    bool HasWaited(long since) => _clock.Now >= since + Loneliness;

    /// <summary>Brings others here. False when nobody comes.</summary>
    /// <param name="waiting">Who wait for the same, here and elsewhere.</param>
    /// <param name="isForMatch">Only as many as make a match. Else whoever has been brought nowhere yet comes to wait here in company.</param>
    public bool Gather(IReadOnlyList<Stranger> waiting, bool isForMatch)
    {
        List<Stranger> coming;
        lock (_lock)
        {
            var players = _seats.FindAll(IsThere);
            if (players.Count == 0 || IsAboutToBegin)
                return false;
            coming = FindCompany(players, waiting, isForMatch);
            // Who has said nothing for long keeps no match from them.
            var idle = isForMatch ? _seats.FindAll(IsIdle) : [];
            int free = _table.MaxPlayers - _seats.Count(seat => !MakesRoom(seat) && !idle.Contains(seat));
            if (coming.Count == 0 || coming.Count > free || !IsTimeToMeet(players, coming))
                return false;
            if (coming.Count > free - idle.Count)
                idle.ForEach(SendSilentHome);
        }
        int come = coming.TakeWhile(other => other.Table.Bring(other.Peer, this)).Count();
        return come > 0;
    }

    /// <summary>Who of those who wait elsewhere would come to these players, as <see cref="Gather"/> says.</summary>
    List<Stranger> FindCompany(List<RoomSeat> players, IReadOnlyList<Stranger> waiting, bool isForMatch)
    {
        if (IsForPeople && !isForMatch)
            return [];
        long since = players.Min(seat => seat.WaitsSince);
        // Also who still reads what is played here: else one of the two would be sent home.
        var others = _seats.FindAll(seat => !IsThere(seat) && !IsIdle(seat)).ConvertAll(FindWord);
        var fitting = waiting
            .Where(other =>
                other.Table != this
                && (isForMatch || !other.IsBrought && other.Since >= since && HasWaited(other.Since))
                // Residents would no longer come to the others, or no match would begin with those who are here.
                && (!other.IsForPeople || isForMatch && !_seats.Exists(seat => seat.IsResident))
                && FindRefusal(other.Peer) == null
                && others.TrueForAll(other.Word.Suits)
            )
            .ToDictionary(other => other.Word);
        int wanted = isForMatch ? Math.Max(_table.FewestPlayers, players.Count + 1) : players.Count + 1;
        return [.. (Company.FindMissing(players.ConvertAll(FindWord), fitting.Keys, wanted) ?? []).Select(word => fitting[word])];
    }

    /// <summary>
    /// One of them has waited for long enough: the others come to the table where somebody waits longest. A match that is counted down to would be missed.
    /// </summary>
    bool IsTimeToMeet(List<RoomSeat> players, List<Stranger> coming) =>
        _countedSince != null || players.Exists(seat => HasWaited(seat.WaitsSince)) || coming.Exists(other => HasWaited(other.Since));

    /// <summary>Brings somebody from here to another table where the same is played. False when he gets no seat there.</summary>
    bool Bring(RoomPeer peer, ServerRoom table)
    {
        List<RoomPeer> yielding = [];
        // One at a time is brought anywhere: no two wait for each other's locks.
        lock (_lock)
            lock (table._lock)
            {
                if (
                    !IsLonely
                    || _seats.Find(seat => seat.Peer == peer) is not { HasAgreed: true } seat
                    || table.Admit(peer, [], yielding) != null
                )
                    return false;
                table.Settle(this, seat);
                seat.Peer = null;
                Leave(seat, keepSeat: false);
            }
        yielding.ForEach(resident => resident.Cut());
        return true;
    }

    /// <summary>What he has said elsewhere holds here, too.</summary>
    void Settle(ServerRoom home, RoomSeat former)
    {
        var seat = _seats[^1];
        (seat.BroughtFrom, seat.WaitsSince) = (home.Name, former.WaitsSince);
        if (home._table.Company.Find(former.UserId) is { } word)
            _table.Repeat(word);
        NoteWord(seat);
        RepeatCard(home, former, seat);
        Decide(seat, new Agree(true, _lastPlace));
    }
}
