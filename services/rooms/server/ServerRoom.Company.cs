namespace Mercavia.Services;

/// <summary>Who sits with whom, by what all say of themselves. See <see cref="Company"/>.</summary>
sealed partial class ServerRoom
{
    /// <summary>Milliseconds for which who has agreed to play keeps his seat, whomever he keeps apart. By then others have come, unless he wants nobody.</summary>
    const int TimeToChoose = 45_000;

    /// <summary>Who say here that they play, where a match takes four strangers.</summary>
    public IReadOnlyList<Company.Guest> Waiting => FindWaiting(static seat => seat.HasAgreed);

    /// <summary>Those of them who can be brought together: their lines hold, and they're no residents.</summary>
    public IReadOnlyList<Company.Guest> Present => FindWaiting(seat => IsThere(seat) && !seat.IsResident);

    IReadOnlyList<Company.Guest> FindWaiting(Predicate<RoomSeat> isMeant)
    {
        if (IsForFriends || _table.FewestPlayers != MatchProtocol.MostPlayers || Match != null)
            return [];
        lock (_lock)
            return [.. _seats.FindAll(isMeant).Select(FindWord)];
    }

    /// <summary>
    /// Where a match takes four, one who doesn't suit all keeps apart those who would be enough without him: at his table they see no other, and nobody
    /// from there comes. After a while he gives up his seat.
    /// </summary>
    /// <param name="all">Who wait for the same, here and elsewhere.</param>
    public void PartFromMisfit(IReadOnlyList<Company.Guest> all)
    {
        lock (_lock)
        {
            // Residents come to whoever needs them, and go to nobody else's table: for their sake nobody goes.
            var players = _seats.FindAll(seat => seat is { HasAgreed: true, IsResident: false });
            if (Match != null || _isBeginning || _countedSince != null || players.Count < 2)
                return;
            // Who has just given up his seat here is nobody's company.
            all = [.. all.Where(guest => !IsClosedTo(guest.UserId))];
            // Whether others who could come are enough, without him or for all who are here.
            bool AreEnough(RoomSeat? misfit)
            {
                var staying = players.FindAll(seat => seat != misfit);
                return Company.FindMissing(
                        staying.ConvertAll(FindWord),
                        all.Where(other => other.UserId != misfit?.UserId),
                        MatchProtocol.MostPlayers
                    ) != null;
            }
            if (!AreEnough(null) && players.Find(seat => _clock.Now >= seat.WaitsSince + TimeToChoose && AreEnough(seat)) is { } misfit)
                SendHome(misfit, isForGood: true);
        }
    }

    /// <summary>
    /// Members who keep a user away. Among friends only their host can, until rivals are there whom he hasn't invited: whoever doesn't like the guests goes
    /// himself. Elsewhere who hasn't said that he plays can't.
    /// </summary>
    List<RoomSeat> FindAvoiders(string userId)
    {
        if (SuitsAll(userId))
            return [];
        var avoiders = _table.Company.FindAvoiders(userId).ToHashSet();
        bool isForHost = _table.IsPrivate || IsForFriends && (IsOfFriendsAlone || _friends.Contains(userId));
        // Where nobody plays as yet, nobody misses a newcomer.
        bool isUnused = HasPrice && !IsForFriends && !_seats.Exists(seat => seat.HasAgreed);
        return _seats.FindAll(seat =>
            avoiders.Contains(seat.UserId)
            && (isForHost ? seat.Number == _master : isUnused || seat.HasAgreed || IsAtHome(seat) && !IsNameless(seat))
        );
    }

    /// <summary>Nobody keeps residents from others who wait with him.</summary>
    bool SuitsAll(string userId) => Residents.Find(userId) != null && _seats.Count(seat => !seat.IsResident) > 1;

    /// <summary>He has had the time to say that he plays, and hasn't.</summary>
    bool IsIdle(RoomSeat seat) =>
        HasPrice && !IsForFriends && !seat.HasAgreed && !seat.IsResident && _clock.Now >= seat.UndecidedSince + TimeToAgree;

    /// <summary>Notes when he says something else of himself. A host repeats it whenever somebody's line breaks.</summary>
    void NoteWord(RoomSeat seat)
    {
        if (_table.Company.Find(seat.UserId) is not { } word)
        {
            seat.IsSilent = true;
            return;
        }
        bool isChanged = seat.Word is { } before && !word.SaysTheSame(before);
        if (isChanged)
            seat.ChangedAt = _clock.Now;
        // Who says it late, or again, says something new to those who have come meanwhile.
        if (isChanged || seat.IsSilent && (seat.SpokeAt != null || _clock.Now > seat.SatDownAt + Return))
            seat.SaidAt = _clock.Now;
        seat.IsSilent = false;
        seat.SpokeAt ??= _clock.Now;
        seat.Word = word;
    }

    /// <summary>A member may have said of himself what doesn't suit all. Then he goes; but a host stays, and whom he avoids goes.</summary>
    void Part(RoomSeat seat)
    {
        // Whom the service has brought to two friends plays with them.
        if (Match != null || _isBeginning || IsForFriends && !IsOfFriendsAlone)
            return;
        if (!_table.IsPrivate && !IsForFriends)
        {
            var misfits = _table.Company.FindMisfits(seat.UserId, _seats.Select(other => other.UserId)).ToHashSet();
            var others = _seats.FindAll(other => misfits.Contains(other.UserId) && !SuitsAll(seat.UserId) && !SuitsAll(other.UserId));
            // Who says something new of himself goes, not who has sat down by what he had said before. But only who plays keeps others away.
            long since = Math.Max(seat.CameAt, seat.SaidAt);
            bool isTheirs = others.TrueForAll(other =>
                other.ChangedAt >= since
                || IsIdle(other)
                || seat.Word is { } word
                    && other.Word is { } theirs
                    && theirs.KeepsAway(word)
                    && (
                        other.SpokeAt >= since
                        // Who has just come hasn't had the time to agree.
                        || !other.HasAgreed && _clock.Now > other.SatDownAt + Return && !word.KeepsAway(theirs)
                    )
            );
            // Somebody may block his rival in a count.
            if (!isTheirs)
                NoteIfQuitting(seat);
            // When whom he doesn't suit has gone, he may come again.
            foreach (var one in isTheirs ? others : [seat])
                SendHome(one);
        }
        else if (seat.Number == _master)
            foreach (var guest in _seats.FindAll(guest => FindAvoiders(guest.UserId).Contains(seat)))
            {
                // All hear it as if he had asked him to leave.
                Tell(new EventSent(_master, MatchProtocol.Removal, $"{guest.Number}", _lastPlace));
                SendHome(guest, isForGood: true);
            }
    }
}
