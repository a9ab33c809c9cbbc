namespace Mercavia.Services;

/// <summary>How a room outlives its process.</summary>
sealed partial class ServerRoom
{
    /// <summary>Milliseconds in which a match still begins for which stakes are being taken.</summary>
    const int BeginLimit = 5000;

    /// <summary>Takes up a room of an earlier process. All its members are away.</summary>
    public ServerRoom(SavedRoom saved, RoomClock clock, Agenda agenda, MatchRegister matches, Func<int> draw, LimitWatch limits)
    {
        (Shard, Maker, Name, Lobby, Match) = (saved.Shard, saved.Maker, saved.Name, saved.Lobby, saved.Match);
        (_clock, _agenda, _matches, _draw) = (clock, agenda, matches, draw);
        (_lastNumber, _lastPlace, _master) = (saved.LastNumber, saved.LastPlace, saved.Master);
        _table = RoomTable.Restore(saved.Options, saved.Company, limits);
        // It counts anew.
        if (HasPrice && Match == null)
            _table.SetState(0);
        _hasChance = saved.Options.Properties.ContainsKey(MatchProtocol.Chance);
        (_log, _logged) = (new RoomLog(saved.Log), _table.Copy());
        _guard = new LogGuard(HasPrice, matches.CountDecisions, (user, bytes) => matches.Logged.Add(user, clock.Now, bytes), limits);
        _kept = [.. saved.Kept.Select(bytes => new Letter(RoomWire.Read(bytes)))];
        _gone = [.. saved.Gone];
        _isTorn = Match != null;
        foreach (string user in saved.Unwelcome)
            TurnOut(user, _table.IsPrivate || IsForFriends);
        foreach (var (user, number) in saved.Numbers)
            FindConduct(user).Number = number;
        (_visited, _isKnown, _friends) = (
            saved.Visited,
            saved.IsKnown,
            [.. saved.Friends, .. saved.Seats.Select(static seat => seat.UserId)]
        );
        _seats =
        [
            .. saved.Seats.Select(seat => new RoomSeat(seat, clock.Now)
            {
                WaitsSince = clock.Now - saved.Waited.GetValueOrDefault(seat.UserId),
            }),
        ];
        _isMakers = _seats.Exists(seat => seat.UserId == Maker);
        if (_seats.Find(seat => seat.Number == _master) is { } host)
            _table.Follow(host.UserId);
        _freedAt = clock.Now - saved.EmptyFor;
        Listing = List();
        agenda.Add(this, _seats.Count > 0 ? clock.Now + PlayerTimeToLive : _freedAt + EmptyTimeToLive);
        matches.Add(this, saved.Players);
        WaitForSilence();
        // Who was counted in comes back in a moment.
        Count();
    }

    /// <summary>
    /// Ends it for this process, so that the next one can take it up. Its members hear nothing more: all that they have heard is saved. Null when
    /// it's over.
    /// </summary>
    public SavedRoom? Close()
    {
        // Whoever has paid plays there.
        SpinWait.SpinUntil(() => !_isBeginning, BeginLimit);
        lock (_lock)
        {
            // Whose people play elsewhere isn't needed any more.
            if (_isOver || _abroad != null)
                return null;
            // They end with the process, and come back only to a match.
            foreach (var resident in _seats.FindAll(seat => seat.IsResident && Match == null))
                Leave(resident, keepSeat: false);
            _isClosed = true;
            var present = _seats.FindAll(seat => seat.Peer != null);
            foreach (var seat in present)
                (seat.Peer!.Room, seat.Peer) = (null, null);
            foreach (var seat in present)
                Tell(new MemberLeft(seat.Number, true));
            NoteTable();
            return new SavedRoom(
                Shard,
                Maker,
                Name,
                Lobby,
                Match,
                [.. Match?.Players.Where(player => _matches.Find(player) == this) ?? []],
                _table.Describe(),
                [.. _seats.Select(seat => seat.Describe())],
                [.. _kept.Select(letter => letter.Bytes)],
                [.. _gone],
                _lastNumber,
                _lastPlace,
                _master,
                _log.Copy(Name).Parts,
                _clock.UnixTime,
                _seats.Count == 0 ? _clock.Now - _freedAt : 0
            )
            {
                Company = _table.Company.Guests,
                Waited = _seats.ToDictionary(seat => seat.UserId, seat => _clock.Now - seat.WaitsSince),
                Visited = _visited,
                IsKnown = _isKnown,
                Friends = [.. _friends],
                Numbers = _conduct
                    .Where(known => known.Value.Number != null)
                    .ToDictionary(known => known.Key, known => known.Value.Number!.Value),
                Unwelcome = [.. _conduct.Where(known => known.Value.IsUnwelcome).Select(known => known.Key)],
            };
        }
    }
}
