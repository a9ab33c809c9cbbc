namespace Mercavia.Services;

/// <summary>
/// Where somebody waits for others with whom he plays for chips. He is at home here: the <see cref="Hall"/> seats him, and this lobby shows him with whom.
/// The match itself is another room, to which the service calls them all.
/// </summary>
class HomeLobby : Lobby
{
    readonly Dictionary<string, Shown> _others = [];

    // Who is here and whether they play, and since when that's so.
    (int Count, bool IsReady) _state;
    long _since;

    // What is played, and the place at which that was told last.
    WantedGame _game;
    int _toldAt;

    // When the match begins, and whether it does with these; null while nobody counts.
    long? _end;
    bool _isCounted;

    // Who was cut off when the store asked last, and so hasn't paid: he may be back by now.
    IReadOnlyList<string> _cutOff = [];

    public HomeLobby(Room room)
        : base(room) => (_game, _since) = (DescribeGame(), Now);

    /// <summary>How many are at home here.</summary>
    protected virtual int Size => 1;

    /// <summary>By whose number somebody has come: he sits down there, if he can.</summary>
    public Room? With { get; init; }

    /// <summary>Lists tell of a table once, under who has waited longest.</summary>
    public override bool IsListed => _isFirst;

    volatile bool _isFirst = true;

    public override IReadOnlyCollection<Shown> Others => _others.Values;

    /// <summary>A stranger's is nobody else's.</summary>
    public override int EmptyTimeToLive => 0;

    public override int? FindPlace(RoomPeer peer) => Room.Seats.Count == 0 ? 0 : null;

    /// <summary>Who waits for the same is seated together.</summary>
    WantedGame DescribeGame() => new($"{Room.Shard} {Room.ListedIn} {Room.Table.Terms}", Room.Table.FewestPlayers, Room.Table.MaxPlayers);

    protected bool IsReady => Room.Seats.Count == Size && Room.Seats.TrueForAll(seat => seat.HasAgreed);

    /// <summary>What its people want. Null when nobody is there.</summary>
    public Ticket? FindTicket() =>
        Room.Seats.Count == 0
            ? null
            : new Ticket(Room, _game, Room.DescribeTerms(), [.. Room.Seats.OrderBy(seat => seat.Place).Select(Describe)], _since)
            {
                // Who has just been cut off stays where he's counted in.
                IsPlaying = IsReady && (_isCounted || !Room.Seats.Exists(seat => seat.IsMissing(Now))),
                // Who has just sent somebody away wants to choose for himself.
                LacksFriend = Size > 1 && Room.Seats is [{ IsResident: false, Peer: not null }] && Guests?.SentAway.Count == 0,
                With = With,
            };

    SeatedPlayer Describe(RoomSeat seat) => new(Room.WordOf(seat), seat.NickName, seat.IsResident, Room.Talk.FindCard(seat));

    /// <summary>Tells those at home with whom they are seated, and when it begins. Only what differs from before.</summary>
    /// <param name="places">Of all who sit at the table.</param>
    /// <param name="end">Null while nobody counts.</param>
    public void Show(IReadOnlyDictionary<SeatedPlayer, int> places, long? end, bool isFirst)
    {
        _isCounted = end != null;
        foreach (var gone in _others.Where(other => places.Keys.All(player => player.UserId != other.Key)).ToList())
        {
            _others.Remove(gone.Key);
            Room.Tell(new MemberLeft(gone.Value.Member.Number, false));
        }
        // First those at home, lest somebody else takes their places.
        foreach (var (player, place) in places)
            if (Room.FindSeat(player.UserId) is { } own && own.Place != place)
            {
                own.Place = place;
                Room.Tell(new MemberEntered(own.Describe()));
            }
        foreach (var (player, place) in places)
            if (Room.FindSeat(player.UserId) == null)
                Show(player, place);
        if (_end != end)
        {
            _end = end;
            Room.Table.SetState(end == null ? 0 : MatchProtocol.Counting);
            Room.TellTable(new() { [MatchProtocol.State] = Room.Table.State, [MatchProtocol.Countdown] = CountLeft });
        }
        _isFirst = isFirst;
        Room.Relist();
    }

    void Show(SeatedPlayer player, int place)
    {
        var known = _others.GetValueOrDefault(player.UserId);
        var member = known?.Member ?? new RoomMember(Room.NextNumber(), player.UserId, player.NickName, IsResident: player.IsResident);
        member = member with { Seat = place, HasAgreed = true };
        _others[player.UserId] = new Shown(member, player);
        if (member != known?.Member)
            Room.Tell(new MemberEntered(member));
        if (!Equals(player.Card, known?.Player.Card))
            Room.Tell(new EventSent(member.Number, MatchProtocol.Card, player.Card, Room.LastPlace));
    }

    int? CountLeft => _end is { } end ? (int)Math.Max(0, end - Now) : null;

    public override Dictionary<string, object?> DescribeTable()
    {
        var table = base.DescribeTable();
        if (CountLeft is { } left)
            table[MatchProtocol.Countdown] = left;
        return table;
    }

    /// <summary>
    /// Whoever hasn't said who he is has no face at the table, and who hadn't heard what is played now can't have agreed to it. Nor can anybody to what is no
    /// match.
    /// </summary>
    public override void Decide(RoomSeat seat, bool isWilling, int seen)
    {
        isWilling &= Room.Talk.HasCard(seat) && seen >= _toldAt && _game.Fewest <= MatchProtocol.MostPlayers;
        base.Decide(seat, isWilling, seen);
    }

    /// <summary>No match begins with him: he can't pay for it.</summary>
    protected virtual void PartFrom(RoomSeat seat) => Room.SendOut(seat);

    /// <summary>These couldn't pay. Who was only cut off finds his lobby again, and may be back since the store was asked.</summary>
    public void PartFrom(IReadOnlyCollection<string> users)
    {
        _since = Now;
        EndCount();
        Room.Seats.FindAll(seat => users.Except(_cutOff).Contains(seat.UserId) && !seat.IsMissing(Now)).ForEach(PartFrom);
        _cutOff = [];
    }

    /// <summary>The count is over. False when somebody isn't there: the others play without them, and he finds his lobby again.</summary>
    public bool EndCount()
    {
        if (Room.Seats.Exists(seat => seat.IsMissing(Now)))
            (_isCounted, _since) = (false, Now);
        return _isCounted;
    }

    /// <summary>
    /// Who has gone home since he was counted in, thought better of it, or wants to play something else. The store asks before it has the last word, and nobody
    /// does so after that.
    /// </summary>
    public IReadOnlyList<string> FindGone(Ticket ticket)
    {
        Room.Hold();
        _cutOff = [.. Room.Seats.Where(seat => seat.IsMissing(Now)).Select(seat => seat.UserId)];
        return
        [
            .. ticket.UserIds.Where(user =>
                _game != ticket.Game || Room.FindSeat(user) is not { HasAgreed: true } seat || seat.IsMissing(Now)
            ),
        ];
    }

    /// <summary>The match begins: nobody is at home here any more. Gives the lines of those who still are.</summary>
    public IReadOnlyDictionary<string, RoomPeer> Close(Room match)
    {
        var peers = Room.Seats.Where(seat => seat.Peer != null).ToDictionary(seat => seat.UserId, seat => seat.Peer!);
        // Whatever they say from now on is said there.
        foreach (var peer in peers.Values)
            peer.Room = match;
        Room.Seats.Clear();
        Room.Become(new Closed(Room));
        Context.Agenda.Add(Room, Now);
        return peers;
    }

    public override bool MaySay(RoomSeat sender, SendEvent sent) => MatchProtocol.IsSmallTalk(sent.Code);

    public override void OnChanged(RoomSeat seat, Dictionary<string, object?> told)
    {
        var game = DescribeGame();
        // Who begins to avoid somebody leaves him.
        if (_others.Values.Any(other => !other.Player.Suits(Describe(seat))))
            _since = Now;
        if (game == _game)
            return;
        _game = game;
        // Nor has his friend agreed to it.
        Room.Seats.ForEach(member => base.Decide(member, isWilling: false, seen: 0));
        // They hear of it next.
        _toldAt = Room.LastPlace + 1;
    }

    public override void Heed()
    {
        if ((Room.Seats.Count, IsReady) is var state && state != _state)
            (_state, _since) = (state, Now);
        // The hall looks at it, and again once somebody is missing who has just been cut off.
        Context.Agenda.Add(Room, Now);
        foreach (var seat in Room.Seats.Where(seat => seat.Peer == null))
            Context.Agenda.Add(Room, seat.AwaySince + Times.Absence);
        // From then on he may have a resident again.
        if (Guests?.SentAway.Count > 0)
            Context.Agenda.Add(Room, Now + Times.SentAway);
    }

    /// <summary>Nobody else sees a table where somebody avoids him.</summary>
    public override bool TurnsAway(string userId) =>
        Room.Seats.Exists(seat => Room.WordOf(seat).Avoided.Contains(userId))
        || _others.Values.Any(other => other.Player.Word.Avoided.Contains(userId));

    public override ListedRoom List()
    {
        Company.Guest[] words = [.. Room.Seats.Select(Room.WordOf), .. _others.Values.Select(other => other.Player.Word)];
        int people = Room.Seats.Count(seat => !seat.IsResident) + _others.Values.Count(other => !other.Player.IsResident);
        var properties = Room.Table.CopyListed();
        foreach (var (key, value) in new Company(words).Describe())
            properties[key] = value;
        return new(Room.Name, words.Length, Room.Table.MaxPlayers, properties, people >= Room.Table.MaxPlayers);
    }

    public override SavedRoom? Save(SavedRoom room) => Room.Seats.Count == 0 ? null : base.Save(room)! with { Waited = Now - _since };

    public override void Restore(SavedRoom room)
    {
        base.Restore(room);
        (_state, _since) = ((Room.Seats.Count, IsReady), Now - room.Waited);
        // It counts anew, and nobody counts on who hasn't found back yet.
        Room.Table.SetState(0);
        Room.Seats.ForEach(seat => seat.AwaySince -= Times.Absence);
    }
}
