namespace Mercavia.Services;

/// <summary>How a room outlives its process.</summary>
abstract partial class ServerRoom
{
    /// <summary>Milliseconds in which a match still begins for which stakes are being taken.</summary>
    const int BeginLimit = 5000;

    // The next process goes on with it.
    bool _isHandedOver;

    /// <summary>Takes up a room of an earlier process. All its members are away.</summary>
    protected ServerRoom(SavedRoom saved, RoomContext context)
    {
        (Shard, Maker, Name, Lobby, Match, _context) = (saved.Shard, saved.Maker, saved.Name, saved.Lobby, saved.Match, context);
        (_lastNumber, _lastPlace, _master) = (saved.LastNumber, saved.LastPlace, saved.Master);
        _table = RoomTable.Restore(saved.Options, saved.Company, context.Limits);
        // It counts anew.
        if (HasPrice && Match == null)
            _table.SetState(0);
        Stage =
            Match == null ? Stage.Open
            : Match.IsOver ? Stage.Over
            : Stage.Playing;
        (_log, _logged, _guard) = (new RoomLog(saved.Log), _table.Copy(), CreateGuard());
        _invited = _table.HasHost ? new(context.Clock) : null;
        foreach (string user in saved.Unwelcome)
            _invited?.SendAway(user);
        _kept = [.. saved.Kept.Select(bytes => new Letter(RoomWire.Read(bytes)))];
        _gone = [.. saved.Gone];
        _isTorn = Match != null;
        foreach (var (user, number) in saved.Numbers)
            Find(user).Number = number;
        _seats =
        [
            .. saved.Seats.Select(seat => new RoomSeat(seat, Now) { WaitsSince = Now - saved.Waited.GetValueOrDefault(seat.UserId) }),
        ];
        _seats.ForEach(seat => seat.Word = _table.Company.Find(seat.UserId));
        _isMakers = _seats.Exists(seat => seat.UserId == Maker);
        if (Host is { } host)
            _table.Follow(host.UserId);
        _freedAt = Now - saved.EmptyFor;
        Listing = List();
        context.Agenda.Add(this, _seats.Count > 0 ? Now + PlayerTimeToLive : _freedAt + EmptyTimeToLive);
        context.Matches.Add(this, saved.Players);
        if (Match != null)
            WaitForSilence();
        // Who was counted in comes back in a moment.
        context.Agenda.Add(this, Now);
    }

    /// <inheritdoc cref="ServerRoom(SavedRoom, RoomContext)"/>
    public static ServerRoom TakeUp(SavedRoom saved, RoomContext context) =>
        saved.Options.Properties switch
        {
            var table when MatchProtocol.IsForFriends(table) => new PairRoom(saved, context),
            var table when MatchProtocol.HasPrice(table) => new StrangersRoom(saved, context),
            var table when MatchProtocol.IsPrivate(table) => new PrivateRoom(saved, context),
            _ => new FreeRoom(saved, context),
        };

    /// <summary>
    /// Ends it for this process, so that the next one can take it up. Its members hear nothing more: all that they have heard is saved. Null when
    /// it's over.
    /// </summary>
    public SavedRoom? HandOver()
    {
        AwaitBeginning();
        lock (_lock)
        {
            if (!IsNeeded || Stage == Stage.Closed)
                return null;
            // They end with the process, and come back only to a match.
            foreach (var resident in _seats.FindAll(seat => seat.IsResident && Match == null))
                Leave(resident, keepSeat: false);
            _isHandedOver = true;
            Become(Stage.Closed);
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
                [.. Match?.Players.Where(player => _context.Matches.Find(player) == this) ?? []],
                _table.Describe(),
                [.. _seats.Select(seat => seat.Describe())],
                [.. _kept.Select(letter => letter.Bytes)],
                [.. _gone],
                _lastNumber,
                _lastPlace,
                _master,
                _log.Copy(Name).Parts,
                _context.Clock.UnixTime,
                _seats.Count == 0 ? Now - _freedAt : 0
            )
            {
                Company = _table.Company.Guests,
                Unwelcome = _invited?.SentAway ?? [],
                Waited = _seats.ToDictionary(seat => seat.UserId, seat => Now - seat.WaitsSince),
                Numbers = _members
                    .Where(known => known.Value.Number != null)
                    .ToDictionary(known => known.Key, known => known.Value.Number!.Value),
            };
        }
    }

    /// <summary>Whoever has paid plays there.</summary>
    protected void AwaitBeginning() => SpinWait.SpinUntil(() => Stage != Stage.Beginning, BeginLimit);

    /// <summary>Somebody may come back to it.</summary>
    protected virtual bool IsNeeded => true;
}
