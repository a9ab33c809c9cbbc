using System.Collections.Immutable;

namespace Mercavia.Services;

/// <summary>The match that is played in a room, and its log. Who has left it, and when nobody plays any more.</summary>
abstract partial class ServerRoom
{
    /// <summary>Milliseconds for which a match waits when all its players are cut off.</summary>
    const int MatchPatience = 5 * 60_000;

    /// <summary>Milliseconds after which the service has noticed that a line is dead.</summary>
    const int LongestDeath = 8000;

    /// <summary>
    /// Milliseconds in which a match takes at least so many decisions: who plays answers within a minute or two, or others do it for him. Else it's
    /// broken off.
    /// </summary>
    const int Silence = 10 * 60_000,
        FewestDecisions = 3;

    /// <summary>The same where nobody pays: friends may go and eat. But it doesn't stand for days when it has long been forgotten elsewhere.</summary>
    const int FreeSilence = 12 * 3_600_000;

    RoomLog _log;
    readonly LogGuard _guard;

    // The table as the log has told of it.
    Dictionary<string, object?> _logged = [];

    // Somebody was cut off from the match: whatever its master says of it, others may wait for him.
    bool _isTorn;

    // Users who have said farewell to the match. Any thread may read it.
    ImmutableHashSet<string> _gone = [];

    // Decisions that the match had taken when it was last asked, and when it's asked again.
    int _decided;
    long _silentUntil;

    /// <summary>Null before its lobby has closed. Who sat there then plays, and nobody else comes in or leads.</summary>
    public NotedMatch? Match { get; private set; }

    /// <summary>Whether a user can see the room in a list, and come in.</summary>
    public bool IsOpenTo(string userId) => Match is not { } match || match.Players.Contains(userId) && !_gone.Contains(userId);

    /// <summary>The people of its match once none of them comes back. The server's own players end it.</summary>
    public IReadOnlyList<string> Deserters
    {
        get
        {
            if (Match is not { } match)
                return [];
            var people = match.Players.Where(player => Residents.Find(player) == null).ToList();
            return people.TrueForAll(_gone.Contains) ? people : [];
        }
    }

    /// <summary>The user is here, and the match runs.</summary>
    public bool IsPlaying(string userId) =>
        Match is { IsOver: false } && AskSoon(() => FindSeat(userId) is { Peer: not null }, IsOpenTo(userId));

    // Nobody comes back who has said farewell, nor to a table of strangers that stands empty. Whether a match is over is only its master's word, and who
    // loses may wish it were.
    int EmptyTimeToLive =>
        Match is { } match && (HasPrice || Stage < Stage.Over || _isTorn) && !match.Players.All(_gone.Contains)
            ? Math.Max(MatchPatience, _table.EmptyTimeToLive)
        : HasPrice && !IsAmongFriends ? 0
        : _table.EmptyTimeToLive;

    /// <summary>Null unless a resident is missing in a match that goes on. Where it has a price, that it's over is no member's to say.</summary>
    public WaitingRoom? DescribeTorn()
    {
        if (Match is not { } match || !HasPrice && match.IsOver || !_lock.TryEnter())
            return null;
        try
        {
            return Stage != Stage.Closed && _seats.Exists(seat => seat is { IsResident: true, Peer: null }) ? Describe(_seats) : null;
        }
        finally
        {
            _lock.Exit();
        }
    }

    protected WaitingRoom Describe(IEnumerable<RoomSeat> members) =>
        new(Region, Shard[(Shard.IndexOf(' ') + 1)..], Listing, [.. members.Select(seat => seat.Describe())])
        {
            Avoided = [.. _table.Company.Avoided],
        };

    LogGuard CreateGuard() =>
        new(HasPrice, _context.Matches.CountDecisions, (user, bytes) => _context.Matches.Logged.Add(user, Now, bytes), _context.Limits);

    /// <summary>A player doesn't come back: he has paid for another match since. Rooms that begin one say so, whatever this one does.</summary>
    public void GiveUp(string userId)
    {
        ImmutableInterlocked.Update(ref _gone, gone => gone.Add(userId));
        _context.Agenda.Add(this, Now);
    }

    /// <summary>He was cut off from the match, and has left it. His old line may still seem to hold: it has just died, or is that of another device.</summary>
    public void LeaveLost(string userId)
    {
        lock (_lock)
            if (FindSeat(userId) is { Peer: not null })
                Find(userId).LeftAt = Now;
            else
                GiveUp(userId);
    }

    void NoteReturn(RoomSeat seat)
    {
        if (Match != null)
        {
            _guard.NoteReturn(seat.UserId);
            Find(seat.UserId).LeftAt = null;
        }
        else
            Find(seat.UserId).Number = seat.Number;
    }

    /// <inheritdoc cref="LogGuard.HasDecided"/>
    protected bool HasDecided(RoomSeat seat) => _guard.HasDecided(seat.UserId);

    /// <summary>The lobby is closed: from now on these play.</summary>
    protected void Play(NotedMatch match)
    {
        Match = match;
        _context.Matches.Add(this, match.Players);
        WaitForSilence();
        Become(Stage.Playing);
    }

    /// <summary>The master of a free table says that the match begins. Nobody has heard it yet: who does asks for the match at once.</summary>
    void Close(Dictionary<string, object?> told)
    {
        NoteTable();
        foreach (var card in Cards)
            _log.Add(card);
        var players = _context.Matches.FindPlayers(_log.Copy(Name), _seats.Select(seat => seat.UserId));
        int chance = _context.Draw();
        _table.SetChance(chance);
        told[MatchProtocol.Chance] = chance;
        Play(new(Guid.NewGuid().ToString("N"), Name, players, Stake: 0) { Region = Region });
        // Who came too late to play goes by himself. Whoever stays would hear all that the others say.
        _context.Agenda.Add(this, Now + Times.Absence);
    }

    protected void End()
    {
        Match = Match! with { IsOver = true };
        Become(Stage.Over);
    }

    /// <summary>Its master says so, or the service.</summary>
    public virtual void EndMatch() { }

    /// <summary>Who came too late to play may stay.</summary>
    protected virtual bool MayListen => true;

    /// <summary>Who has a place at the table, by all that was said here.</summary>
    protected IReadOnlyList<string> FindSeated() =>
        _context.Matches.FindPlayers(_log.Copy(Name, Cards), _seats.Select(seat => seat.UserId));

    /// <summary>Who says farewell and stays would listen. From a match he goes when he has heard it himself.</summary>
    void TakeLeave(RoomSeat seat)
    {
        if (Match == null)
        {
            SendHome(seat);
            return;
        }
        OnLeaving(seat);
        // They don't know him by another.
        if (Find(seat.UserId) is { } member && member.Number == seat.Number)
            member.Number = null;
        GiveUp(seat.UserId);
        seat.LeavesAt = Now + Times.Absence;
        _context.Agenda.Add(this, seat.LeavesAt.Value);
        if (seat.Number == _master)
            FindMaster();
    }

    void PassInMatch()
    {
        if (!MayListen)
            _seats.FindAll(seat => !Match!.Players.Contains(seat.UserId) && Now >= seat.SatDownAt + Times.Absence).ForEach(SendHome);
        // Who has paid for another match may still sit here by another line, and the others would wait for him. His game looks for the match, and tells him.
        foreach (var seat in _seats.FindAll(seat => seat.LeavesAt == null && _gone.Contains(seat.UserId)))
        {
            var peer = seat.Peer;
            Leave(seat, keepSeat: false);
            peer?.Cut();
        }
        // They play on without waiting for him, as if he had said farewell himself.
        foreach (string user in _gone)
            if (_members.GetValueOrDefault(user) is { Number: { } number } known)
            {
                known.Number = null;
                Tell(new EventSent(number, MatchProtocol.Farewell, $"{number}", _lastPlace));
            }
        _seats.FindAll(seat => seat.Peer != null && Now >= seat.LeavesAt).ForEach(SendHome);
        EndSilence();
    }

    void WaitForSilence()
    {
        _silentUntil = Now + (HasPrice ? Silence : FreeSilence);
        SeekSilence();
    }

    /// <summary>It stays in memory for as long as something is planned for it, and may be over long before: so nothing is planned hours ahead.</summary>
    void SeekSilence() => _context.Agenda.Add(this, Math.Min(_silentUntil, (Now / Silence + 1) * Silence));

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
        int decided = _guard.CountTaken(_log.Copy(Name));
        bool isPlayed = decided >= _decided + FewestDecisions;
        _decided = decided;
        WaitForSilence();
        if (isPlayed)
            return;
        ImmutableInterlocked.Update(ref _gone, gone => gone.Union(Match!.Players));
        _seats.ToList().ForEach(SendHome);
    }

    public MatchLog CopyLog()
    {
        lock (_lock)
            return _log.Copy(Name);
    }

    /// <summary>
    /// Where everybody pays, no word of a lobby decides anything: the log begins with those who play. Else somebody could fill it before.
    /// </summary>
    bool IsLogged => !HasPrice || Match != null;

    void NoteDown(Letter letter)
    {
        if (IsLogged)
            _log.Add(letter);
    }

    /// <summary>False when the sender has said more than any match asks for. Cards come into the log as the lobby closes.</summary>
    bool TakeDown(RoomSeat sender, SendEvent sent, Letter letter)
    {
        if (!IsLogged || sent.Code == MatchProtocol.Card || !MatchProtocol.IsDeciding(sent.Code, _table.State))
            return true;
        bool isMaster = sender.Number == _master;
        int length = letter.Bytes.Length;
        bool isAskedFor =
            sent.Code == MatchProtocol.Decision
                ? _guard.TakeDecision(sender.UserId, length, Match == null ? null : () => _log.Copy(Name))
                : _guard.Take(sender.UserId, length, isGuest: Match == null && !isMaster, isHost: Match == null && isMaster);
        if (isAskedFor)
            _log.Add(letter);
        return isAskedFor;
    }

    /// <summary>Begins the log with the room as it is now, as if all had just come in.</summary>
    protected void OpenLog()
    {
        _log = new RoomLog();
        _logged = _table.Copy();
        // Whoever is away now may be so for some minutes, counted from here.
        void Add(RoomNews news) => _log.Add(new Letter(news with { Time = _context.Clock.UnixTime }));
        Add(new RoomEntered(Name, 0, Math.Max(1, _master), _table.MaxPlayers, [], _table.Copy(), false));
        foreach (var seat in _seats)
        {
            Add(new MemberEntered(seat.Describe() with { IsInactive = false }));
            if (seat.Peer == null)
                Add(new MemberLeft(seat.Number, true));
        }
        foreach (var card in Cards)
            _log.Add(card);
    }

    /// <summary>What is played, as the host has left it.</summary>
    void NoteTable()
    {
        if (HasPrice || Match != null)
            return;
        var table = _table.Copy();
        var changes = table
            .Keys.Union(_logged.Keys)
            .Where(key => key != MatchProtocol.State && !Equals(table.GetValueOrDefault(key), _logged.GetValueOrDefault(key)))
            .ToDictionary(key => key, key => table.GetValueOrDefault(key));
        _logged = table;
        _log.Add(new Letter(new RoomChanged(_master, changes, _table.MaxPlayers) { Place = _lastPlace, Time = _context.Clock.UnixTime }));
    }
}
