using System.Collections.Immutable;

namespace Mercavia.Services;

/// <summary>One room of the server. Any thread may call it: it handles one request at a time, and all members hear of them in that order.</summary>
sealed partial class ServerRoom
{
    const int MaxKeptOfMember = 4;

    /// <summary>In bytes. Everybody hears it who comes in.</summary>
    const int MaxKeptLength = 4096;
    const int MaxExpected = 8;

    public const int MaxUserLength = 100;

    /// <summary>
    /// What a user may say to the others: so many messages in a second, so many at once, and so many bytes that count for one. Whoever hears it may
    /// have a slow line, and a match needs a message every few seconds.
    /// </summary>
    const int MessagesPerSecond = 20,
        MostMessages = 300,
        MessageLength = 512;

    /// <summary>Coming in counts like a message of so many bytes: who comes gets all that holds, everybody hears of him, and the log grows.</summary>
    const int EntryLength = 16 * 1024;

    /// <summary>Milliseconds for which a place is kept for somebody who is expected.</summary>
    const int Expectation = 10_000;

    /// <summary>Milliseconds for which a match waits when all its players are cut off.</summary>
    const int MatchPatience = 5 * 60_000;

    /// <summary>Milliseconds after which a room is looked at again that was busy.</summary>
    const int Soon = 50;

    /// <summary>Milliseconds after which the store is asked again whether stakes were taken, when it couldn't tell.</summary>
    const int AskAgain = 500;

    readonly Lock _lock = new();
    readonly RoomClock _clock;
    readonly Agenda _agenda;
    readonly MatchRegister _matches;
    readonly Func<int> _draw;
    readonly RoomTable _table;
    RoomLog _log;
    readonly LogGuard _guard;
    readonly List<RoomSeat> _seats = [];
    readonly List<Letter> _kept = [];

    // Somebody was cut off from the match: whatever its master says of it, others may wait for him.
    bool _isTorn;

    // The table as the log has told of it.
    Dictionary<string, object?> _logged = [];

    // Users who have said farewell to the match. Any thread may read it.
    ImmutableHashSet<string> _gone = [];

    /// <summary>A player doesn't come back: he has paid for another match since. Rooms that begin one say so, whatever this one does.</summary>
    public void GiveUp(string userId)
    {
        ImmutableInterlocked.Update(ref _gone, gone => gone.Add(userId));
        _agenda.Add(this, _clock.Now);
    }

    // Users for whom places are kept, who expects them, and until when.
    List<(string User, int By, long Until)> _expected = [];
    int _lastNumber;
    int _lastPlace;
    int _master;
    long _freedAt;
    bool _isOver,
        _isClosed,
        _hasChance;

    /// <param name="agenda">Where the room asks to be looked at again: see <see cref="Expire"/>.</param>
    /// <param name="draw">Gives a number that nobody can know before.</param>
    public ServerRoom(
        string shard,
        string maker,
        CreateRoom creation,
        RoomClock clock,
        Agenda agenda,
        MatchRegister matches,
        Func<int> draw,
        LimitWatch limits
    )
    {
        Shard = shard;
        Maker = maker;
        Name = creation.Name;
        Lobby = creation.Lobby;
        _clock = clock;
        _agenda = agenda;
        _matches = matches;
        _draw = draw;
        _table = new RoomTable(creation.Name, creation.Options, maker, limits);
        _log = new RoomLog();
        _guard = new LogGuard(HasPrice, matches.CountDecisions, (user, bytes) => matches.Logged.Add(user, clock.Now, bytes), limits);
        Listing = List();
        OpenLog();
    }

    public string Shard { get; }

    public string Region => Shard[..Shard.IndexOf(' ')];

    /// <summary>The user who asked for it.</summary>
    public string Maker { get; }

    // He sits there, or has left it empty.
    volatile bool _isMakers = true;

    /// <summary>
    /// It's there for its maker. Others may stay in it when he has gone: then it's theirs, also once they have left it empty. Else somebody could keep all
    /// tables that he has left, until he can't open another.
    /// </summary>
    public bool IsKeptBy(string userId) => Maker == userId && _isMakers;

    public string Name { get; }

    public string Lobby { get; }

    /// <summary>The room as it is now, for any thread to read.</summary>
    public ListedRoom Listing
    {
        get;
        private set => (field, Game) = (value, string.Join(' ', MatchProtocol.Game.Select(key => value.Properties.GetValueOrDefault(key))));
    }

    /// <summary>What is played there, and for how much.</summary>
    public string Game { get; private set; } = "";

    /// <summary>As a user finds it. Who has a seat there can take it.</summary>
    public ListedRoom ListFor(string userId)
    {
        if (!Listing.IsFull || Match != null)
            return Listing;
        lock (_lock)
            return Listing with { IsFull = !_seats.Exists(seat => seat.UserId == userId) };
    }

    /// <summary>
    /// The user would come in, and somebody in the lobby doesn't want to meet him, or the friend whose table it is has gone. Whom he avoids himself his own
    /// filters say.
    /// </summary>
    public bool TurnsAway(string userId)
    {
        if (Match != null)
            return false;
        lock (_lock)
            // Who was let in comes, whatever they think of him by now.
            return Match == null
                && !_seats.Exists(seat => seat.UserId == userId)
                && (IsForsakenFor(userId) || FindAvoiders(userId).Count > 0);
    }

    /// <summary>Null before its lobby has closed. Who sat there then plays, and nobody else comes in or leads.</summary>
    public NotedMatch? Match { get; private set; }

    /// <summary>Whether a user can see the room in a list, and come in.</summary>
    public bool IsOpenTo(string userId) => Match is not { } match || match.Players.Contains(userId) && !_gone.Contains(userId);

    /// <summary>
    /// The user plays here, and not for himself: somebody else is still there, or may come back. Or friends wait here with him.
    /// </summary>
    public bool HasCompanyFor(string userId)
    {
        if (Match is { } match)
            return match.Players.Contains(userId) && match.Players.Any(other => other != userId && !_gone.Contains(other));
        return IsAmongFriends && Listing.PlayerCount > 1 && AskSoon(() => _seats.Exists(seat => seat.UserId == userId), false);
    }

    /// <summary>For whoever asks all tables. It takes long to find out who sits at some, and he doesn't wait for that.</summary>
    bool AskSoon(Func<bool> question, bool otherwise)
    {
        if (!_lock.TryEnter(TimeSpan.FromMilliseconds(50)))
            return otherwise;
        try
        {
            return question();
        }
        finally
        {
            _lock.Exit();
        }
    }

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
        Match is { IsOver: false } && AskSoon(() => _seats.Exists(seat => seat.UserId == userId && seat.Peer != null), IsOpenTo(userId));

    // Nobody comes back who has said farewell, nor to a table of strangers that stands empty. Whether a match is over is only its master's word, and who
    // loses may wish it were.
    int EmptyTimeToLive =>
        Match is { } match && (HasPrice || _table.State < MatchProtocol.Over || _isTorn) && !match.Players.All(_gone.Contains)
            ? Math.Max(MatchPatience, _table.EmptyTimeToLive)
        : HasPrice && !IsAmongFriends ? 0
        : _table.EmptyTimeToLive;

    /// <summary>Who waits here, and for what; null once the lobby has closed, where nobody pays, and while two pairs play with each other.</summary>
    public WaitingRoom? Describe()
    {
        if (Match != null || !HasPrice)
            return null;
        lock (_lock)
            return _isOver || Match != null || _abroad != null || _guests != null ? null : DescribeMembers();
    }

    /// <summary>Null unless a resident is missing in a match that goes on. Where it has a price, that it's over is no member's to say.</summary>
    public WaitingRoom? DescribeTorn()
    {
        if (Match is not { } match || !HasPrice && match.IsOver || !_lock.TryEnter())
            return null;
        try
        {
            return !_isOver && _seats.Exists(seat => seat.IsResident && seat.Peer == null) ? DescribeMembers() : null;
        }
        finally
        {
            _lock.Exit();
        }
    }

    WaitingRoom DescribeMembers() =>
        new(Region, Shard[(Shard.IndexOf(' ') + 1)..], Listing, [.. _seats.Select(seat => seat.Describe())])
        {
            Avoided = [.. _table.Company.Avoided],
            Waited = Waited / 1000.0,
        };

    /// <summary>Takes a user in, with seats kept for those whom he expects. Or tells why not.</summary>
    public RoomRefusal? Join(RoomPeer peer, IReadOnlyList<string> expectedUsers)
    {
        List<RoomPeer> yielding = [];
        lock (_lock)
        {
            if (Admit(peer, expectedUsers, yielding) is { } refusal)
                return refusal;
            Count();
            // By then he has said who he is, or a friend may have his seat.
            if (IsAmongFriends)
            {
                _agenda.Add(this, _clock.Now + Absence);
                _agenda.Add(this, _clock.Now + TimeToPlace);
            }
        }
        yielding.ForEach(resident => resident.Cut());
        return null;
    }

    /// <summary>As <see cref="Join"/>, before the room heeds that he is there.</summary>
    /// <param name="yielding">Takes those who have made room for him: their lines end.</param>
    RoomRefusal? Admit(RoomPeer peer, IReadOnlyList<string> expectedUsers, List<RoomPeer> yielding)
    {
        if (FindRefusal(peer) is { } refusal)
            return refusal;
        // Where everybody pays nobody keeps places for others, and among friends the host says who may come.
        var friends =
            HasPrice || _table.IsPrivate && _lastNumber > 0
                ? []
                : expectedUsers.Where(user => user is { Length: > 0 and <= MaxUserLength }).Take(MaxExpected);
        _expected.RemoveAll(expected => expected.Until <= _clock.Now);
        var waiting = _expected
            .Select(expected => expected.User)
            .Union(friends)
            .Append(peer.UserId)
            .Except(_seats.Select(seat => seat.UserId))
            .ToHashSet();
        if ((IsForFriends && Match == null ? FindPlaceAmongFriends(peer) : FindPlace(peer, waiting.Count)) is not var (place, giveWay))
            return RoomRefusal.Full;
        if (!Allow(peer.UserId, EntryLength))
            return RoomRefusal.InvalidRequest;
        foreach (var seat in giveWay)
            if (!seat.IsResident)
                // Else he'd be back before the friend who waits for the seat.
                SendHome(seat, isForGood: IsNameless(seat));
            else
            {
                if (seat.Peer != null)
                    yielding.Add(seat.Peer);
                Leave(seat, keepSeat: false);
            }
        waiting.Remove(peer.UserId);
        var isNew = _lastNumber == 0;
        var own = new RoomSeat(++_lastNumber, peer.UserId, peer.NickName, peer.IsResident, place, _clock.Now);
        // Who has lost his seat in a match that he has paid for is back.
        if (HasPrice && Match != null)
            own.Decide(isWilling: true, _clock.Now);
        _seats.Add(own);
        _isMakers |= own.UserId == Maker;
        FindConduct(peer.UserId).Visits++;
        _friends.Add(peer.UserId);
        _expected =
        [
            .. _expected.Where(expected => expected.User != peer.UserId),
            .. waiting.Intersect(expectedUsers).Select(user => (user, own.Number, _clock.Now + Expectation)),
        ];
        Sit(peer, own, isNew);
        if (isNew)
            NoteWord(own);
        return null;
    }

    /// <summary>Why somebody mayn't come in, whether there's a place or not. Null when he may.</summary>
    RoomRefusal? FindRefusal(RoomPeer peer) =>
        _isOver || _isClosed || !IsOpenTo(peer.UserId) ? RoomRefusal.UnknownRoom
        : _seats.Exists(seat => seat.UserId == peer.UserId) ? RoomRefusal.UserInside
        : Match != null ? null
        : _log.IsFull || TurnsAway(peer.UserId) ? RoomRefusal.UnknownRoom
        : _seats.Exists(IsWaiter) && IsShunnedBy(peer.UserId) ? RoomRefusal.Unreliable
        : IsAmongFriends && IsUnwelcome(peer) ? RoomRefusal.Uninvited
        // Somebody may come at the last moment and say nothing. For residents there's time until the stakes are taken.
        : IsUnwelcome(peer) || (peer.IsResident ? _isBeginning : IsAboutToBegin) ? RoomRefusal.Full
        : null;

    /// <summary>Where a newcomer sits, and who makes room for him; null when there is no place.</summary>
    /// <param name="coming">He and all for whom places are kept.</param>
    (int Place, IReadOnlyList<RoomSeat> Yielding)? FindPlace(RoomPeer peer, int coming)
    {
        // A match has a place for each of its players. In a lobby residents give way to people, and who hides to whoever doesn't.
        int missing = Match == null ? _seats.Count + coming - _table.MaxPlayers : 0;
        if (!peer.IsResident && (missing > 0 || _clock.Now < _freedAt + Precedence) && IsForResidents)
            return null;
        var hiding = missing > 0 ? FindUnseen(Absence) : [];
        var yielding = _seats
            .FindAll(seat => seat.IsResident || hiding.Contains(seat) || HasOnlyLookedIn(seat))
            // Residents first: who is cut off may be back in a moment.
            .OrderBy(seat => seat.IsResident)
            .TakeLast(missing)
            .ToList();
        if (missing > 0 && (peer.IsResident || yielding.Count < missing))
            return null;
        return (Enumerable.Range(0, _seats.Count + 1).First(place => _seats.Except(yielding).All(seat => seat.Place != place)), yielding);
    }

    /// <summary>Gives a user back the seat that he left or lost the line to. Or tells why not: it's gone, or he comes too often, and has to wait a little.</summary>
    public RoomRefusal? Rejoin(RoomPeer peer)
    {
        RoomPeer? former;
        lock (_lock)
        {
            if (_isClosed || _seats.Find(seat => seat.UserId == peer.UserId) is not { } seat || !IsOpenTo(peer.UserId))
                return RoomRefusal.UnknownRoom;
            // His pair is just being brought elsewhere.
            if (_abroad != null)
                return RoomRefusal.InvalidRequest;
            if (Match == null && seat.Number != _master && !FindConduct(peer.UserId).Returns.Take(0) || !Allow(peer.UserId, EntryLength))
                return RoomRefusal.InvalidRequest;
            former = seat.Peer;
            if (former != null)
            {
                // The line broke and the server hasn't noticed yet.
                former.Room = null;
                Tell(new MemberLeft(seat.Number, true), seat);
            }
            Sit(peer, seat, false);
            Count();
        }
        former?.Cut();
        return null;
    }

    /// <summary>False when he sits elsewhere by now, as his pair was brought there.</summary>
    public bool Leave(RoomPeer peer, bool keepSeat)
    {
        lock (_lock)
        {
            if (peer.Room != this)
                return false;
            if (_seats.Find(seat => seat.Peer == peer) is { } seat)
            {
                if (HasPrice && Match == null && !keepSeat)
                    FindConduct(seat.UserId).ChangeMind();
                // Whose line breaks for a moment hasn't left.
                if (!KeepsSeat(keepSeat))
                    NoteIfQuitting(seat);
                seat.HasGone = _isBeginning && !keepSeat;
                Leave(seat, keepSeat);
            }
            return true;
        }
    }

    /// <summary>A member's line is dead.</summary>
    /// <param name="hasHungUp">He ended it himself: no friend waits for him.</param>
    /// <inheritdoc cref="Leave(RoomPeer, bool)"/>
    public bool Lose(RoomPeer peer, bool hasHungUp)
    {
        lock (_lock)
        {
            _isTorn |= Match != null && !hasHungUp && peer.Room == this;
            return Leave(peer, keepSeat: !(hasHungUp && IsAmongFriends));
        }
    }

    /// <summary>Carries out what a member asks for. What no client of ours would ask for is passed over.</summary>
    /// <inheritdoc cref="Leave(RoomPeer, bool)"/>
    public bool Receive(RoomPeer peer, RoomMessage message)
    {
        RoomPeer? removed = null;
        lock (_lock)
        {
            if (peer.Room != this)
                return false;
            var isMaster = peer.Number == _master;
            var terms = HasPrice && Match == null ? _table.Terms : null;
            switch (message)
            {
                // Until he has heard it himself, a game says it again whenever a seat changes: others could have it say so until his line is cut.
                case Agree { IsWilling: true } when _seats.Exists(seat => seat.Peer == peer && seat.HasAgreed):
                    break;
                case Agree when !Allow(peer.UserId, 0):
                    removed = peer;
                    break;
                case Agree answer:
                    Decide(_seats.Find(seat => seat.Peer == peer)!, answer);
                    break;
                // What its players have agreed to stands.
                case ChangeRoom when _isBeginning:
                    break;
                // Before anything changes: the others have to hear of it.
                case ChangeRoom change
                    when _table.Measure(change) is var length
                        && (!Allow(peer.UserId, length) || isMaster && Match != null && !_guard.Take(peer.UserId, length)):
                    removed = peer;
                    break;
                case ChangeRoom change when _table.Change(change, peer.UserId, isMaster, !HasPrice || IsOfFriendsAlone) is { } told:
                    if (_table.State >= MatchProtocol.Ready && Match == null)
                        Note();
                    if (!_hasChance && Match != null)
                    {
                        var number = _draw();
                        _table.SetChance(number);
                        told[MatchProtocol.Chance] = number;
                        _hasChance = true;
                    }
                    if (_table.State == MatchProtocol.Over)
                        Match = Match! with { IsOver = true };
                    var letter = Number(new RoomChanged(peer.Number, told, _table.MaxPlayers));
                    // Of what guests write no match depends on anything, nor of what the host has tried out before.
                    if (isMaster && Match != null)
                        NoteDown(letter);
                    Send(letter);
                    if (!_seats.Exists(seat => seat.Number == _master && IsOpenTo(seat.UserId)))
                        FindMaster();
                    Listing = List();
                    if (terms != null && terms != _table.Terms)
                        ChangeTerms();
                    // Whom nobody sees may just have been sent home.
                    if (
                        change.Properties?.ContainsKey(MatchProtocol.Members) == true
                        && _seats.Find(seat => seat.Peer == peer) is { } speaker
                    )
                    {
                        NoteWord(speaker);
                        Part(speaker);
                    }
                    break;
                case SendEvent { Code: < RoomEvent.FirstOwnCode } sent:
                    if (!Spread(peer, sent))
                        removed = peer;
                    break;
                // A game asks when it comes back.
                case GetLog when Match != null && Allow(peer.UserId, EntryLength):
                    peer.Send(new LogSent(_log.Copy(Name).Parts));
                    break;
                case ChooseVoiceGroups choice:
                    (peer.VoiceGroups, peer.Friends) = (
                        [.. choice.Groups.Take(MaxExpected)],
                        [.. _seats.Select(seat => seat.UserId).Intersect(choice.Friends)]
                    );
                    break;
                case SendVoice voice when !FindConduct(peer.UserId).Speech.Take(voice.Frame.Length):
                    removed = peer;
                    break;
                case SendVoice voice:
                    Spread(peer, voice);
                    break;
                case Invite { UserId.Length: <= MaxUserLength } invite
                    when isMaster && (_table.IsPrivate || IsForFriends) && Allow(peer.UserId, 0):
                    _conduct.GetValueOrDefault(invite.UserId)?.Forgive();
                    if (_friends.Count < MostFriends)
                        _friends.Add(invite.UserId);
                    break;
                case AppointMaster appoint when isMaster && Allow(peer.UserId, EntryLength):
                    // A pair's table isn't given away.
                    if (Match != null || !IsForFriends || _seats.Exists(seat => seat.Number == appoint.Number && IsAtHome(seat)))
                        Appoint(appoint.Number);
                    break;
                // From a match only those who are away. Who pays is nobody's guest: his seat is free when the service has noted that he has gone.
                case RemoveMember remove when isMaster && _seats.Find(seat => seat.Number == remove.Number) is { } seat:
                    if (!HasPrice && (Match == null || seat.Peer == null))
                        SendHome(seat, isForGood: Match == null);
                    break;
            }
        }
        removed?.Cut();
        return true;
    }

    public MatchLog CopyLog()
    {
        lock (_lock)
            return _log.Copy(Name);
    }

    /// <summary>Frees the seats of those who stayed away for too long. True when the room itself is over.</summary>
    public bool Expire()
    {
        // Its match may be played again just now, to count what it has taken. No other room waits for that.
        if (!_lock.TryEnter())
        {
            _agenda.Add(this, _clock.Now + Soon);
            return false;
        }
        try
        {
            // It may have been planned before.
            if (_isOver)
                return true;
            if (_isClosed || _isBeginning || _abroad != null)
                return false;
            // Of two pairs who is cut off has until the end of the count.
            foreach (
                var seat in _seats.FindAll(seat =>
                    (_guests == null || Match != null) && seat.Peer == null && _clock.Now >= seat.AwaySince + PlayerTimeToLive
                )
            )
            {
                // He keeps the others waiting as if he had gone at once.
                NoteIfQuitting(seat);
                if (seat.AwaySince < FindConduct(seat.UserId).LeftAt + LongestDeath)
                    GiveUp(seat.UserId);
                if (HasPrice && Match == null)
                {
                    FindConduct(seat.UserId).ChangeMind();
                    NoteWaitingInVain(seat);
                }
                Free(seat);
                Tell(new SeatLost(seat.Number));
                if (seat.Number == _master)
                    FindMaster();
            }
            Count();
            Begin();
            SendListenersHome();
            SendForsakenHome();
            SendLeaversHome();
            Depose();
            EndSilence();
            // By now it shows whom nobody sees.
            if (IsAmongFriends)
                FindUnseen(Absence);
            Listing = List();
            _isOver |= _seats.Count == 0 && _clock.Now >= _freedAt + EmptyTimeToLive;
            if (_isOver)
                _guests?.GiveUpHome(this);
            return _isOver;
        }
        finally
        {
            _lock.Exit();
        }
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
        _log.Add(new Letter(new RoomChanged(_master, changes, _table.MaxPlayers) { Place = _lastPlace, Time = _clock.UnixTime }));
    }

    /// <summary>Before anybody hears that the lobby has closed: he asks for the match at once.</summary>
    void Note()
    {
        NoteTable();
        foreach (var card in Cards)
            _log.Add(card);
        var players = _matches.FindPlayers(_log.Copy(Name), _seats.Select(seat => seat.UserId));
        Match = new(Guid.NewGuid().ToString("N"), Name, players, Stake: 0) { Region = Region };
        _matches.Add(this, players);
        WaitForSilence();
        _seats.FindAll(IsNameless).ForEach(seat => SendHome(seat));
        _closedAt = _clock.Now;
        _agenda.Add(this, _closedAt + Absence);
    }

    void Sit(RoomPeer peer, RoomSeat seat, bool isNew)
    {
        (seat.Peer, seat.CameAt, seat.HasGone) = (peer, _clock.Now, false);
        if (Match != null)
        {
            _guard.NoteReturn(peer.UserId);
            FindConduct(seat.UserId).LeftAt = null;
        }
        else
            FindConduct(seat.UserId).Number = seat.Number;
        peer.Room = this;
        peer.Number = seat.Number;
        (peer.VoiceGroups, peer.Friends) = ([], []);
        var master = _seats.Find(other => other.Number == _master);
        var leads = master == null || master.Peer == null && !IsAmongFriends;
        if (leads)
            _master = (FindHeir() ?? seat).Number;
        RoomMember[] members = [.. _seats.Select(other => other.Describe())];
        var table = _table.Copy();
        if (CountLeft is { } left)
            table[MatchProtocol.Countdown] = left;
        peer.Send(
            new RoomEntered(Name, seat.Number, _master, _table.MaxPlayers, members, table, isNew)
            {
                Place = _lastPlace + 1,
                Time = _clock.UnixTime,
            }
        );
        foreach (var kept in _kept)
            peer.Send(kept);
        Tell(new MemberEntered(seat.Describe()), seat);
        if (leads)
        {
            Tell(new MasterSwitched(_master), seat);
            FollowMaster();
        }
        Listing = List();
    }

    bool KeepsSeat(bool wantsTo) => _isBeginning || wantsTo && PlayerTimeToLive > 0;

    void Leave(RoomSeat seat, bool keepSeat)
    {
        keepSeat = KeepsSeat(keepSeat);
        if (seat.Peer != null)
            seat.Peer.Room = null;
        seat.AwaySince = _clock.Now;
        seat.Peer = null;
        if (keepSeat)
            _agenda.Add(this, seat.AwaySince + PlayerTimeToLive);
        else
            Free(seat);
        Tell(new MemberLeft(seat.Number, keepSeat));
        // A private table stays its host's for as long as he has a seat.
        if (seat.Number == _master && !(keepSeat && IsAmongFriends))
            FindMaster();
        Listing = List();
        Count();
    }

    void Free(RoomSeat seat)
    {
        if (Match == null && HasPassedBy(seat))
            FindConduct(seat.UserId).ChangeMind();
        _seats.Remove(seat);
        if (seat.UserId == Maker)
            _isMakers = _seats.Count == 0;
        _freedAt = _clock.Now;
        _expected.RemoveAll(expected => expected.By == seat.Number);
        _kept.RemoveAll(kept => ((EventSent)kept.Message).Sender == seat.Number);
        if (_table.Forget(seat.UserId) is { } changes)
            Tell(new RoomChanged(_master, changes, _table.MaxPlayers));
        // It may have been his table, where friends don't stay without him.
        _agenda.Add(this, _freedAt + (_seats.Count == 0 ? EmptyTimeToLive : Absence));
    }

    RoomSeat? FindHeir()
    {
        var heirs = _seats.FindAll(seat => seat.Peer != null && IsOpenTo(seat.UserId));
        return heirs.Find(IsAtHome) ?? heirs.FirstOrDefault();
    }

    void FindMaster()
    {
        if (FindHeir() is { } heir)
            Appoint(heir.Number);
    }

    void Appoint(int number)
    {
        if (number == _master || _seats.Find(seat => seat.Number == number) is not { Peer: not null } heir || !IsOpenTo(heir.UserId))
            return;
        _master = number;
        Tell(new MasterSwitched(number));
        FollowMaster();
    }

    void FollowMaster()
    {
        if (_seats.Find(seat => seat.Number == _master) is { } host && _table.Follow(host.UserId) is { } changes)
            Tell(new RoomChanged(_master, changes, _table.MaxPlayers));
    }

    /// <summary>False when the user has said more than any game would, by whatever lines.</summary>
    bool Allow(string userId, int length) => FindConduct(userId).Words.Take(length);

    /// <summary>
    /// Where everybody pays, no word of a lobby decides anything: the log begins with those who play. Else somebody could fill it before.
    /// </summary>
    bool IsLogged => !HasPrice || Match != null;

    void NoteDown(Letter letter)
    {
        if (IsLogged)
            _log.Add(letter);
    }

    /// <summary>
    /// What the members last said of themselves. It comes into the log as the lobby closes: till then somebody may change his pawn as often as he likes.
    /// </summary>
    IEnumerable<Letter> Cards => _kept.Where(kept => kept.Message is EventSent { Code: MatchProtocol.Card });

    /// <summary>Begins the log with the room as it is now, as if all had just come in.</summary>
    void OpenLog()
    {
        _log = new RoomLog();
        _logged = _table.Copy();
        // Whoever is away now may be so for some minutes, counted from here.
        void Add(RoomNews news) => _log.Add(new Letter(news with { Time = _clock.UnixTime }));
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

    /// <summary>
    /// Where everybody pays, a member says who he is, and the service who sits there. Only of two friends who still are by themselves the host can
    /// send the other away.
    /// </summary>
    bool MayTellInLobby(RoomPeer sender, SendEvent sent)
    {
        if (sent.Code != MatchProtocol.Removal)
            return MatchProtocol.IsSmallTalk(sent.Code);
        if (
            !IsOfFriendsAlone
            || _seats.Find(seat => $"{seat.Number}" == sent.Content as string) is not { } removed
            || sender.Number != _master && sender.Number != removed.Number
        )
            return false;
        Note(removed, isWilling: false);
        return true;
    }

    static bool IsCardOf(int number, Letter kept) => kept.Message is EventSent { Code: MatchProtocol.Card } card && card.Sender == number;

    /// <summary>False when the sender has to go.</summary>
    bool Spread(RoomPeer sender, SendEvent sent)
    {
        if (_gone.Contains(sender.UserId) || HasPrice && Match == null && !MayTellInLobby(sender, sent))
            return true;
        var chance = sent.Code == MatchProtocol.Decision ? _draw() : 0;
        var told = new EventSent(sender.Number, sent.Code, sent.Content, Math.Clamp(sent.Seen, 0, _lastPlace), chance);
        var letter = Number(told);
        // The server's own players hurry when nobody watches them.
        if (!sender.IsResident && !Allow(sender.UserId, letter.Bytes.Length) || letter.Bytes.Length > MatchProtocol.FindMost(sent.Code))
            return false;
        if (IsLogged && sent.Code != MatchProtocol.Card && MatchProtocol.IsDeciding(sent.Code, _table.State))
        {
            var isAskedFor =
                sent.Code == MatchProtocol.Decision
                    ? _guard.TakeDecision(sender.UserId, letter.Bytes.Length, Match == null ? null : () => _log.Copy(Name))
                    : _guard.Take(
                        sender.UserId,
                        letter.Bytes.Length,
                        isGuest: Match == null && sender.Number != _master,
                        isHost: Match == null && sender.Number == _master
                    );
            if (!isAskedFor)
                return false;
            _log.Add(letter);
        }
        var receivers = MatchProtocol.Correct(sent.Code, sent.Receivers);
        if (sent.Code == MatchProtocol.Card)
        {
            _kept.RemoveAll(kept => IsCardOf(sender.Number, kept));
            _kept.Add(letter);
            // By it he may get one after all.
            _seats.Find(seat => seat.Number == sender.Number)?.HasNoPlace = false;
            Listing = List();
        }
        else if (
            sent.Keep
            && letter.Bytes.Length <= MaxKeptLength
            && _kept.Count(kept => ((EventSent)kept.Message).Sender == sender.Number) < MaxKeptOfMember
        )
            _kept.Add(letter);
        foreach (var seat in _seats)
            if (
                receivers == EventReceivers.All
                || receivers == EventReceivers.Others && seat.Peer != sender
                || receivers == EventReceivers.Master && seat.Number == _master
            )
                seat.Peer?.Send(letter);
        if (sent.Code == MatchProtocol.NoPlace && sender.Number == _master && Match == null)
            _seats.Find(seat => seat.UserId == sent.Content as string)?.HasNoPlace = true;
        // He may have changed his seat so that nobody sees him any more.
        if (Match == null && IsLogged && MatchProtocol.IsDeciding(sent.Code, _table.State) && sent.Code != MatchProtocol.Card)
            SeekAgain(_seats.Find(seat => seat.Number == sender.Number)!);
        // Whom the host sends away goes, whatever his client makes of it. So does who gives up his seat: the host would give him one for ever.
        if (
            sent.Code == MatchProtocol.Removal
            && Match == null
            && _seats.Find(seat => seat.Number != _master && $"{seat.Number}" == sent.Content as string) is { } removed
            && (sender.Number == _master || sender.Number == removed.Number)
        )
            // Who was cut off before he could say who he is may come again, but not for ever.
            SendHome(
                removed,
                isForGood: sender.Number == _master
                    && !(removed.Peer == null && IsNameless(removed) && FindConduct(removed.UserId).Visits <= MostChanges)
            );
        if (sent.Code == MatchProtocol.Return)
            FindConduct(sender.UserId).Number = sender.Number;
        if (sent.Code == MatchProtocol.Farewell && $"{sender.Number}" == sent.Content as string)
            TakeLeave(_seats.Find(seat => seat.Peer == sender)!);
        return true;
    }

    void Spread(RoomPeer sender, SendVoice voice)
    {
        var letter = new Letter(new VoiceSent(sender.Number, voice.Frame));
        foreach (var seat in _seats)
            if (
                seat.Peer is { } peer
                && peer != sender
                && (voice.Group == 0 || peer.VoiceGroups.Contains(voice.Group) && sender.Friends.Contains(seat.UserId))
            )
                peer.Say(letter);
    }

    void Tell(RoomNews news, RoomSeat? except = null)
    {
        var letter = Number(news);
        NoteDown(letter);
        Send(letter, except);
    }

    void Send(Letter letter, RoomSeat? except = null)
    {
        foreach (var seat in _seats)
            if (seat != except)
                seat.Peer?.Send(letter);
    }

    Letter Number(RoomNews news) => new(news with { Place = ++_lastPlace, Time = _clock.UnixTime });

    ListedRoom List()
    {
        var properties = _table.CopyListed();
        if (IsForFriends)
            properties[MatchProtocol.AwaitsOthers] = IsWaiting;
        // Whom nobody sees keeps no friend away who doesn't play with his platform.
        if (IsAmongFriends)
            properties[MatchProtocol.Platforms] = Company.Join(
                _seats.Where(seat => !MakesRoom(seat)).Select(seat => _table.Company.Find(seat.UserId)).OfType<Company.Guest>()
            );
        // Whoever has blocked somebody doesn't come to his table, though that one has taken back who he is. But who doesn't play keeps nobody away for long.
        else if (HasPrice && Match == null)
        {
            var players = _seats.Where(seat => !IsIdle(seat)).Select(seat => seat.UserId).ToList();
            foreach (var (key, value) in _table.Company.Describe(players))
                properties[key] = value;
            // From a duel a resident goes when somebody comes.
            properties[MatchProtocol.Members] = string.Join(
                ' ',
                players.Where(user => _table.MaxPlayers > 2 || Residents.Find(user) == null)
            );
        }
        // Opposite a pair nobody sits down who is only invited, and nobody at a table whose mode no game can read.
        bool isFull = IsForFriends
            ? !AwaitsFriend
            : (IsForResidents ? _seats.Count : _seats.Count(seat => !MakesRoom(seat))) >= _table.MaxPlayers
                || HasPrice && _table.FewestPlayers > MatchProtocol.MostPlayers;
        return new(Name, _seats.Count, _table.MaxPlayers, properties, isFull);
    }
}
