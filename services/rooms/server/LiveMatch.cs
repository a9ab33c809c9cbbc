using System.Collections.Immutable;

namespace Mercavia.Services;

/// <summary>The match that is played in a room, and its log. Who sat there as it began plays, nobody else comes in or leads, and nothing leads back.</summary>
sealed class LiveMatch : Phase
{
    /// <summary>Milliseconds after which the service has noticed that a line is dead.</summary>
    const int LongestDeath = 8000;

    /// <summary>Decisions in <see cref="Times.Silence"/> without which it's broken off: who plays answers within a minute or two, or others do it for him.</summary>
    const int FewestDecisions = 3;

    /// <summary>Milliseconds after which it's looked at again whether its decisions have been counted.</summary>
    const int Soon = 100;

    readonly RoomLog _log;
    readonly LogGuard _guard;

    // By which number the others know each player, until they have heard that he doesn't come back.
    readonly Dictionary<string, int> _numbers;

    // Users who have said farewell. Any thread may read it.
    ImmutableHashSet<string> _gone;

    // Decisions that it had taken when it was last asked, and when it's asked again. Null while nobody counts them.
    int _decided;
    long _silentUntil;
    Task<int>? _count;

    public LiveMatch(Room room, NotedMatch match, RoomLog log, LogGuard guard)
        : this(room, match, log, guard, match.Players, [], room.Seats.ToDictionary(seat => seat.UserId, seat => seat.Number)) { }

    /// <summary>Goes on as an earlier process has left it.</summary>
    public LiveMatch(Room room, SavedRoom saved)
        : this(room, saved.Match!, new RoomLog(saved.Log), new LogGuard(room), saved.Players, saved.Gone, saved.Numbers) { }

    /// <param name="players">Whose last match this is.</param>
    LiveMatch(
        Room room,
        NotedMatch match,
        RoomLog log,
        LogGuard guard,
        IReadOnlyList<string> players,
        IReadOnlyList<string> gone,
        IReadOnlyDictionary<string, int> numbers
    )
        : base(room)
    {
        (Noted, _log, _guard, _gone, _numbers) = (match, log, guard, [.. gone], new(numbers));
        Context.Matches.Add(room, match.Id, players);
        WaitForSilence();
        // Who came too late to play goes by himself.
        Context.Agenda.Add(room, Now + Times.Absence);
    }

    /// <summary>
    /// Everybody has paid. Who has waited at home for this match plays in its room from now on, wherever his line is by now. Only the hall calls it, and nobody
    /// else takes the locks of two rooms.
    /// </summary>
    /// <param name="room">It's new.</param>
    public static void Begin(Room room, NotedMatch match, IReadOnlyList<Ticket> tickets, IReadOnlyDictionary<SeatedPlayer, int> places)
    {
        room.Context.Matches.GiveUp(match.Players);
        room.Do(
            (Closed _) =>
            {
                foreach (var ticket in tickets)
                {
                    var (peers, place) = ticket.Home.Ask((HomeLobby home) => (home.Close(room), ticket.Home.LastPlace));
                    // What they have heard there is older than all that they hear here.
                    room.LastPlace = Math.Max(room.LastPlace, place);
                    foreach (var player in ticket.Players)
                        Call(room, player, places[player], peers?.GetValueOrDefault(player.UserId));
                }
                room.Seats.Sort((one, other) => one.Place.CompareTo(other.Place));
                room.Master = room.Seats.Find(seat => seat.Peer != null) ?? room.Seats[0];
                room.Table.SetState(MatchProtocol.Counting);
                foreach (var seat in room.Seats)
                    if (seat.Peer is { } peer)
                        room.Greet(peer, seat);
                room.LastPlace++;
                var live = new LiveMatch(room, match, RoomLog.Begin(room), new LogGuard(room));
                room.Become(live);
                live.Announce(MatchProtocol.Ready);
                live.Announce(MatchProtocol.Playing, room.Context.Draw());
                // Who has just been cut off has a place, like anybody to whom that happens later.
                foreach (var seat in room.Seats.Where(seat => seat.Peer == null))
                {
                    room.Tell(new MemberLeft(seat.Number, true));
                    room.Context.Agenda.Add(room, room.Now + live.SeatTimeToLive);
                }
            }
        );
    }

    static void Call(Room room, SeatedPlayer player, int place, RoomPeer? peer)
    {
        var seat = new RoomSeat(room.NextNumber(), player.UserId, player.NickName, player.IsResident, place, room.Now)
        {
            Peer = peer,
            AwaySince = room.Now,
            HasAgreed = true,
        };
        room.Seats.Add(seat);
        room.Table.Repeat(player.Word);
        room.Talk.Keep(room.Number(new EventSent(seat.Number, MatchProtocol.Card, player.Card, 0)));
    }

    /// <summary>Any thread may read it.</summary>
    public NotedMatch Noted { get; private set; }

    bool HasPrice => Room.Table.HasPrice;

    public override int SeatTimeToLive => Room.Table.PlayerTimeToLive;

    // Nobody comes back who has said farewell. Whether it's over may only be its master's word, and who loses may wish it were.
    public override int EmptyTimeToLive => Noted.Players.All(_gone.Contains) ? 0 : Times.OfMatch;

    /// <summary>Whether a user can see it in a list, and come in. Any thread may ask.</summary>
    public bool IsOpenTo(string userId) => Noted.Players.Contains(userId) && !_gone.Contains(userId);

    /// <summary>The user doesn't play here for himself: somebody else is still there, or may come back. Any thread may ask.</summary>
    public bool HasCompanyFor(string userId) =>
        Noted.Players.Contains(userId) && Noted.Players.Any(other => other != userId && !_gone.Contains(other));

    /// <summary>None of its people comes back. Any thread may ask.</summary>
    public bool IsDeserted => Noted.Players.Where(player => Residents.Find(player) == null).All(_gone.Contains);

    public override bool MayLead(RoomSeat seat) => IsOpenTo(seat.UserId);

    public override int? FindPlace(RoomPeer peer) =>
        Enumerable.Range(0, Room.Seats.Count + 1).First(place => Room.Seats.TrueForAll(seat => seat.Place != place));

    /// <summary>A player doesn't come back. Any thread may say so.</summary>
    public void GiveUp(string userId)
    {
        ImmutableInterlocked.Update(ref _gone, gone => gone.Add(userId));
        Context.Agenda.Add(Room, Now);
    }

    /// <summary>He was cut off, and has left it. His old line may still seem to hold: it has just died, or is that of another device.</summary>
    public void LeaveLost(string userId)
    {
        if (Room.FindSeat(userId) is { Peer: not null } seat)
            seat.LeftAt = Now;
        else
            GiveUp(userId);
    }

    public override void OnLeaving(RoomSeat seat)
    {
        if (seat.AwaySince < seat.LeftAt + LongestDeath)
            GiveUp(seat.UserId);
    }

    public override void OnSeated(RoomSeat seat)
    {
        seat.LeftAt = null;
        _guard.NoteReturn(seat.UserId);
    }

    /// <summary>Only those who are away.</summary>
    public override void Remove(RoomSeat seat)
    {
        if (seat.Peer == null && !HasPrice)
            Room.SendOut(seat);
    }

    /// <summary>Who has said farewell and stays would listen.</summary>
    public override bool MaySay(RoomSeat sender, SendEvent sent) => !_gone.Contains(sender.UserId);

    public override void OnSaid(RoomSeat sender, SendEvent sent)
    {
        if (sent.Code == MatchProtocol.Return)
            _numbers[sender.UserId] = sender.Number;
        if (sent.Code != MatchProtocol.Farewell || $"{sender.Number}" != sent.Content as string)
            return;
        // They don't know him by another.
        if (_numbers.GetValueOrDefault(sender.UserId) == sender.Number)
            _numbers.Remove(sender.UserId);
        GiveUp(sender.UserId);
        // He goes when he has heard it himself.
        sender.LeavesAt = Now + Times.Absence;
        Context.Agenda.Add(Room, sender.LeavesAt.Value);
        if (sender == Room.Master)
            Room.FindMaster();
    }

    public override void Pass()
    {
        if (Room.Table.IsPrivate)
            Room.Seats.FindAll(seat => !Noted.Players.Contains(seat.UserId) && Now >= seat.CameAt + Times.Absence).ForEach(Room.SendOut);
        // Who has paid for another match may still sit here by another line, and the others would wait for him. His game looks for the match, and tells him.
        foreach (var seat in Room.Seats.FindAll(seat => seat.LeavesAt == null && _gone.Contains(seat.UserId)))
        {
            var peer = seat.Peer;
            Room.Leave(seat, keepSeat: false);
            peer?.Cut();
        }
        // They play on without waiting for him, as if he had said farewell himself.
        foreach (string user in _gone)
            if (_numbers.Remove(user, out int number))
                Room.Tell(new EventSent(number, MatchProtocol.Farewell, $"{number}", Room.LastPlace));
        Room.Seats.FindAll(seat => seat.Peer != null && Now >= seat.LeavesAt).ForEach(Room.SendOut);
        EndSilence();
    }

    void WaitForSilence()
    {
        _silentUntil = Now + (HasPrice ? Times.Silence : Times.FreeSilence);
        SeekSilence();
    }

    /// <summary>It stays in memory for as long as something is planned for it, and may be over long before: so nothing is planned far ahead.</summary>
    void SeekSilence() => Context.Agenda.Add(Room, Math.Min(_silentUntil, (Now / Times.Silence + 1) * Times.Silence));

    /// <summary>
    /// Prizes of everybody wait for matches that go on: nobody keeps one open by saying nothing, or nothing that counts, or that it's over.
    /// </summary>
    void EndSilence()
    {
        if (Now < _silentUntil)
        {
            SeekSilence();
            return;
        }
        _count ??= _guard.CountTaken(CopyLog());
        if (!_count.IsCompleted)
        {
            Context.Agenda.Add(Room, Now + Soon);
            return;
        }
        bool isPlayed = _count.Result >= _decided + FewestDecisions;
        (_decided, _count) = (_count.Result, null);
        WaitForSilence();
        if (isPlayed)
            return;
        ImmutableInterlocked.Update(ref _gone, gone => gone.Union(Noted.Players));
        Room.Seats.ToList().ForEach(Room.SendOut);
    }

    /// <summary>Its log tells who has won.</summary>
    public void End()
    {
        if (HasPrice && !Noted.IsOver)
            Announce(MatchProtocol.Over);
    }

    /// <summary>Where it has a price the service says how far it has come.</summary>
    void Announce(int state, int? chance = null)
    {
        Room.Table.SetState(state);
        var told = new Dictionary<string, object?> { [MatchProtocol.State] = state, [MatchProtocol.Countdown] = null };
        if (chance is { } number)
        {
            Room.Table.SetChance(number);
            told[MatchProtocol.Chance] = number;
        }
        Room.TellTable(told);
        Reach(state);
    }

    /// <summary>Where nobody pays its master does.</summary>
    public override void OnChanged(RoomSeat seat, Dictionary<string, object?> told) => Reach(Room.Table.State);

    void Reach(int state)
    {
        if (state == MatchProtocol.Over)
            Noted = Noted with { IsOver = true };
        Room.Relist();
    }

    public MatchLog CopyLog() => _log.Copy(Room.Name);

    public override void Note(Letter letter) => _log.Add(letter);

    public override bool TakeDown(RoomSeat sender, SendEvent sent, Letter letter)
    {
        if (!MatchProtocol.IsDeciding(sent.Code, Room.Table.State))
            return true;
        bool isAskedFor =
            sent.Code == MatchProtocol.Decision
                ? _guard.TakeDecision(sender.UserId, letter.Bytes.Length, CopyLog)
                : _guard.Take(sender.UserId, letter.Bytes.Length);
        if (isAskedFor)
            _log.Add(letter);
        return isAskedFor;
    }

    public override bool MayWrite(RoomSeat seat, int length) => seat != Room.Master || _guard.Take(seat.UserId, length);

    public override SavedRoom? Save(SavedRoom room) =>
        room with
        {
            Match = Noted,
            Players = [.. Noted.Players.Where(player => Context.Matches.Find(player) == Room)],
            Gone = [.. _gone],
            Numbers = _numbers,
            Log = CopyLog().Parts,
        };
}
