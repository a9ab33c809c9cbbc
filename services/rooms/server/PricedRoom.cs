namespace Mercavia.Services;

/// <summary>
/// A table where everybody pays. Nobody leads there: each player agrees for himself to what the table says. When enough have, the room counts down, takes
/// their stakes and closes, and a broken line changes nothing.
/// </summary>
abstract class PricedRoom : ServerRoom
{
    /// <summary>Milliseconds after which the store is asked again whether stakes were taken, when it couldn't tell.</summary>
    const int AskAgain = 500;

    // Also of a count that was broken off: with whoever comes next it goes on, for those who have stayed.
    long? _countEnd;

    // Who have left the match when it had hardly begun.
    readonly HashSet<string> _fled = [];

    protected PricedRoom(string shard, string maker, CreateRoom creation, RoomContext context)
        : base(shard, maker, creation, context) => Game = DescribeGame();

    protected PricedRoom(SavedRoom saved, RoomContext context)
        : base(saved, context) => Game = DescribeGame();

    public override bool HasPrice => true;

    /// <summary>What is played there, for how much and by how many. Who waits for the same is seated together. Any thread may read it.</summary>
    public string Game { get; private set; }

    string DescribeGame() => $"{Shard} {Lobby} {_table.MaxPlayers} {_table.Terms}";

    protected override void OnTermsChanged() => Game = DescribeGame();

    protected override bool AreTermsOpen => false;

    protected Line Line => _context.Matches.Line;

    /// <inheritdoc cref="Line.FindTurn"/>
    protected bool HasTurn(string userId) => Now >= Line.FindTurn(userId);

    protected List<RoomSeat> Players => _seats.FindAll(static seat => seat.HasAgreed);

    /// <summary>Enough play.</summary>
    protected virtual bool CanBegin => Players.Count >= _table.FewestPlayers;

    /// <summary>Nobody else can come: the count is short.</summary>
    protected virtual bool IsComplete => Players.Count == MatchProtocol.MostPlayers;

    protected override bool MaySay(RoomSeat sender, SendEvent sent) => MatchProtocol.IsSmallTalk(sent.Code);

    /// <summary>The match that would begin with these players.</summary>
    NotedMatch Draft(IReadOnlyList<string> players)
    {
        Dictionary<string, object?> table;
        lock (_lock)
            table = _table.Copy();
        return new NotedMatch(Guid.NewGuid().ToString("N"), Name, players, MatchProtocol.StakeOf(table))
        {
            IsTournament = MatchProtocol.IsTournament(table),
            IsLeague = MatchProtocol.IsLeague(table),
            HasPartners = MatchProtocol.HasPartners(table),
            Region = Region,
        };
    }

    /// <summary>Whether it matters what he says: he hasn't said so before, and knows what is played.</summary>
    public bool Awaits(RoomPeer peer, Agree answer)
    {
        lock (_lock)
            return HasHeardTerms(answer.Seen) && _seats.Exists(seat => seat.Peer == peer && !seat.HasAgreed);
    }

    /// <summary>He plays elsewhere.</summary>
    public void LetGo(string userId)
    {
        if (Match != null)
            return;
        lock (_lock)
            if (FindLobbySeat(userId) is { HasAgreed: true } seat)
                SendHome(seat);
    }

    protected override void Decide(RoomSeat seat, bool isWilling)
    {
        if (!isWilling)
            OnLeaving(seat);
        base.Decide(seat, isWilling);
    }

    /// <summary>Others may have counted on him, or play with him.</summary>
    protected override void OnLeaving(RoomSeat seat)
    {
        if (seat.IsResident || !seat.HasAgreed)
            return;
        var others = _seats.FindAll(other => other != seat && IsWaiter(other));
        if (Stage <= Stage.Counting && seat.Peer == null)
            Line.NoteWaiting(seat.UserId, seat.AwaySince - seat.WaitsSince, Now);
        if (Stage == Stage.Counting && others.Count > 0)
            Line.NoteLetDown(seat.UserId, Now);
        else if (Stage == Stage.Playing && _fled.Add(seat.UserId))
            NoteLeaving(seat, others);
    }

    /// <summary>
    /// Who leaves a match that has hardly begun lets the others down, unless most have gone before him. But who says nothing there, until others have had enough
    /// of it, has let them down, not they him.
    /// </summary>
    void NoteLeaving(RoomSeat seat, List<RoomSeat> others)
    {
        var silent = HasDecided(seat) ? others.FindAll(other => !HasDecided(other)) : [];
        silent.ForEach(other => Line.NoteLetDown(other.UserId, Now));
        if (Now >= _countEnd + Times.ToSettle)
            return;
        if (silent.Count == 0 && others.Count > 0 && 2 * _fled.Count <= Match!.Players.Count)
            Line.NoteLetDown(seat.UserId, Now);
        else
            Line.NoteWaiting(seat.UserId, (_countEnd ?? Now) - seat.WaitsSince, Now);
    }

    /// <summary>They may be seated otherwise now: the service looks at them in a moment, and whenever it's somebody's turn.</summary>
    protected override void Heed()
    {
        Count();
        if (Stage > Stage.Counting)
            return;
        foreach (long turn in Players.Select(seat => Line.FindTurn(seat.UserId)).Append(Now + Soon).Distinct())
            if (turn > Now)
                _context.Agenda.Add(this, turn);
    }

    /// <summary>Counts as soon as enough play, and no more when too few are left.</summary>
    protected virtual void Count()
    {
        if (Stage > Stage.Counting)
            return;
        if (!CanBegin)
        {
            if (Players.Count == 0)
                _countEnd = null;
            if (Stage == Stage.Counting)
                Announce(Stage.Open, 0);
            return;
        }
        long end = Stage == Stage.Counting ? _countEnd!.Value : Math.Max(_countEnd ?? Now + Times.Count, Now + Times.LastCount);
        if (IsComplete)
            end = Math.Min(end, Now + Times.LastCount);
        if (Stage == Stage.Counting && end == _countEnd)
            return;
        _countEnd = end;
        _context.Agenda.Add(this, end + Times.Grace);
        Announce(Stage.Counting, MatchProtocol.Counting);
    }

    /// <summary>The next count takes its time.</summary>
    protected void ForgetCount() => _countEnd = null;

    /// <summary>Others would be too late.</summary>
    protected bool IsAboutToBegin => CountLeft < Times.Count / 2;

    int? CountLeft => Stage == Stage.Counting && _countEnd is { } end ? (int)Math.Max(0, end - Now) : null;

    protected override Dictionary<string, object?> DescribeTable()
    {
        var table = _table.Copy();
        if (CountLeft is { } left)
            table[MatchProtocol.Countdown] = left;
        return table;
    }

    /// <summary>Tells how far the room has come, in the name of whoever leads it.</summary>
    void Announce(Stage stage, int state, int? chance = null)
    {
        Become(stage);
        _table.SetState(state);
        var told = new Dictionary<string, object?> { [MatchProtocol.State] = state, [MatchProtocol.Countdown] = CountLeft };
        if (chance is { } number)
        {
            _table.SetChance(number);
            told[MatchProtocol.Chance] = number;
        }
        Tell(new RoomChanged(_master, told, _table.MaxPlayers));
        Listing = List();
    }

    /// <summary>A line that has just broken is there again in a moment.</summary>
    protected bool IsAway(RoomSeat seat) => seat.Peer == null && Now >= seat.AwaySince + Times.Absence;

    /// <summary>Begins the match when its time has come.</summary>
    protected override void Pass()
    {
        Count();
        if (Stage != Stage.Counting || Now < _countEnd + Times.Grace)
            return;
        PartFromAbsent();
        if (Stage != Stage.Counting)
            return;
        Become(Stage.Beginning);
        _ = Begin([.. Players]);
    }

    /// <summary>The count is over: who isn't there, or doesn't play, gives up his seat.</summary>
    protected abstract void PartFromAbsent();

    async Task Begin(RoomSeat[] players)
    {
        var match = Draft([.. players.Select(seat => seat.UserId)]);
        // The store asks on a thread of its own.
        var asked = match with { FindGone = () => [.. players.Where(seat => seat.HasGone || IsAway(seat)).Select(seat => seat.UserId)] };
        IReadOnlyList<string>? missing;
        // Whether they have been taken is the store's to say, however long that takes.
        while ((missing = await _context.Matches.Begin(asked).ConfigureAwait(false)) == null)
            await Task.Delay(AskAgain).ConfigureAwait(false);
        lock (_lock)
        {
            // Whose seat has waited for that.
            _context.Agenda.Add(this, Now + PlayerTimeToLive);
            if (missing.Count == 0)
            {
                OpenLog();
                _context.Matches.GiveUp(match.Players);
                Play(match);
                Announce(Stage.Playing, MatchProtocol.Ready);
                Announce(Stage.Playing, MatchProtocol.Playing, _context.Draw());
                return;
            }
            // Nobody has paid. The others have waited for long enough, if they are enough.
            _countEnd = Now;
            _context.Agenda.Add(this, Now + Times.Grace);
            Become(Stage.Counting);
            foreach (var seat in _seats.FindAll(seat => missing.Contains(seat.UserId)))
                PartFromPoor(seat);
            Heed();
        }
    }

    /// <summary>He couldn't pay, or had gone.</summary>
    protected virtual void PartFromPoor(RoomSeat seat) => SendHome(seat);

    /// <summary>Whoever looks for a match that goes on doesn't find it any more.</summary>
    public override void EndMatch()
    {
        lock (_lock)
            if (Stage == Stage.Playing)
            {
                End();
                Announce(Stage.Over, MatchProtocol.Over);
            }
    }

    /// <summary>Who waits here, and for what; null where nobody can come.</summary>
    public override WaitingRoom? Describe()
    {
        if (Match != null)
            return null;
        lock (_lock)
            return Stage > Stage.Beginning || IsWithRivals
                ? null
                : Describe(_seats.Where(IsCompany)) with
                {
                    Waited = (Players.Where(IsWaiter).Max(seat => Now - FindBeginning(seat)) ?? 0) / 1000.0,
                };
    }

    /// <summary>Residents heed him.</summary>
    protected virtual bool IsCompany(RoomSeat seat) => true;

    protected static bool IsWaiter(RoomSeat seat) => seat is { HasAgreed: true, Peer: not null, IsResident: false };

    /// <summary>When somebody began to wait for others.</summary>
    protected virtual long? FindBeginning(RoomSeat seat) => seat.WaitsSince;

    /// <summary>Two pairs sit there, and play with nobody else.</summary>
    protected virtual bool IsWithRivals => false;
}
