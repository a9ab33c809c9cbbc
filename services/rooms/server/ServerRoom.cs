using System.Collections.Immutable;

namespace Mercavia.Services;

/// <summary>
/// One room of the server: who sits there, and what they say to each other. Any thread may call it: it handles one request at a time, and all members hear
/// of them in that order. Each kind of table says itself who may sit down before the match, and when that begins.
/// </summary>
abstract partial class ServerRoom
{
    const int MaxKeptOfMember = 4;

    /// <summary>In bytes. Everybody hears it who comes in.</summary>
    const int MaxKeptLength = 4096;

    public const int MaxUserLength = 100;

    /// <summary>Whose voices somebody may choose.</summary>
    const int MaxVoiceGroups = 8;

    /// <summary>Coming in counts like a message of so many bytes: who comes gets all that holds, everybody hears of him, and the log grows.</summary>
    const int EntryLength = 16 * 1024;

    /// <summary>Milliseconds after which a room is looked at again that was busy.</summary>
    protected const int Soon = 50;

    /// <summary>Who moves people between two rooms takes both, one such pair at a time.</summary>
    protected readonly Lock _lock = new();
    protected readonly RoomContext _context;
    protected readonly RoomTable _table;
    protected readonly List<RoomSeat> _seats = [];
    protected int _lastNumber,
        _lastPlace,
        _master;

    readonly List<Letter> _kept = [];

    // Of all who ever sat here.
    readonly Dictionary<string, Membership> _members = [];
    protected long _freedAt;

    /// <param name="maker">The user who asked for it.</param>
    protected ServerRoom(string shard, string maker, CreateRoom creation, RoomContext context)
    {
        (Shard, Maker, Name, Lobby, _context) = (shard, maker, creation.Name, creation.Lobby, context);
        _table = new RoomTable(creation.Name, creation.Options, maker, context.Limits);
        (_log, _guard, _invited) = (new RoomLog(), CreateGuard(), _table.HasHost ? new(context.Clock) : null);
        Listing = List();
        OpenLog();
    }

    /// <inheritdoc cref="ServerRoom(string, string, CreateRoom, RoomContext)"/>
    public static ServerRoom Create(string shard, string maker, CreateRoom creation, RoomContext context) =>
        creation.Options.Properties switch
        {
            var table when MatchProtocol.IsForFriends(table) => new PairRoom(shard, maker, creation, context),
            var table when MatchProtocol.HasPrice(table) => new StrangersRoom(shard, maker, creation, context),
            var table when MatchProtocol.IsPrivate(table) => new PrivateRoom(shard, maker, creation, context),
            _ => new FreeRoom(shard, maker, creation, context),
        };

    public string Shard { get; }

    public string Region => Shard[..Shard.IndexOf(' ')];

    public string Maker { get; }

    public string Name { get; }

    public string Lobby { get; }

    public Stage Stage { get; private set; }

    /// <summary>The only way from one stage to another.</summary>
    protected void Become(Stage stage)
    {
        if (Stage == Stage.Closed)
            return;
        Stage = stage;
        Listing = List();
    }

    protected long Now => _context.Clock.Now;

    // He sits there, or has left it empty.
    volatile bool _isMakers = true;

    /// <summary>
    /// It's there for its maker. Others may stay in it when he has gone: then it's theirs, also once they have left it empty. Else somebody could keep all
    /// tables that he has left, until he can't open another.
    /// </summary>
    public bool IsKeptBy(string userId) => Maker == userId && _isMakers;

    /// <summary>The room as it is now, for any thread to read.</summary>
    public ListedRoom Listing { get; protected set; }

    /// <summary>As a user finds it. Who has a seat there can take it.</summary>
    public ListedRoom ListFor(string userId)
    {
        if (!Listing.IsFull || Match != null)
            return Listing;
        lock (_lock)
            return Listing with { IsFull = FindSeat(userId) == null };
    }

    protected RoomSeat? FindSeat(string userId) => _seats.Find(seat => seat.UserId == userId);

    protected RoomSeat? Host => _seats.Find(seat => seat.Number == _master);

    /// <summary>Everybody pays for what is played there.</summary>
    public virtual bool HasPrice => false;

    /// <summary>Milliseconds for which an absent member keeps his seat.</summary>
    protected virtual int PlayerTimeToLive => IsAmongFriends ? Times.OfFriend : _table.PlayerTimeToLive;

    /// <summary>The user wouldn't be let in, whether there is a place or not.</summary>
    public bool TurnsAway(string userId)
    {
        if (Match != null)
            return false;
        lock (_lock)
            // Who was let in comes, whatever they think of him by now.
            return Match == null && FindSeat(userId) == null && Avoids(userId);
    }

    /// <summary>Who waits here, and for what; null where no match for chips may still begin.</summary>
    public virtual WaitingRoom? Describe() => null;

    /// <summary>Since when somebody waits here for others who play for the same. Null where nobody does.</summary>
    public virtual long? WaitsSince => null;

    /// <summary>
    /// The user plays here, and not for himself: somebody else is still there, or may come back. Or friends wait here with him.
    /// </summary>
    public bool HasCompanyFor(string userId)
    {
        if (Match is { } match)
            return match.Players.Contains(userId) && match.Players.Any(other => other != userId && !_gone.Contains(other));
        return IsAmongFriends && Listing.PlayerCount > 1 && AskSoon(() => FindSeat(userId) != null, false);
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

    /// <summary>Takes a user in, or tells why not.</summary>
    public RoomRefusal? Join(RoomPeer peer)
    {
        List<RoomPeer> yielding = [];
        lock (_lock)
        {
            if (Admit(peer, yielding) is { } refusal)
                return refusal;
            Heed();
        }
        yielding.ForEach(resident => resident.Cut());
        return null;
    }

    /// <summary>As <see cref="Join"/>, before the room heeds that he is there.</summary>
    /// <param name="yielding">Takes those who have made room for him: their lines end.</param>
    protected RoomRefusal? Admit(RoomPeer peer, List<RoomPeer> yielding)
    {
        if (FindRefusal(peer) is { } refusal)
            return refusal;
        if (FindPlace(peer) is not var (place, giveWay))
            return RoomRefusal.Full;
        if (!Allow(peer.UserId, EntryLength))
            return RoomRefusal.InvalidRequest;
        foreach (var seat in giveWay)
        {
            if (seat is { IsResident: true, Peer: { } resident })
                yielding.Add(resident);
            SendHome(seat);
        }
        // Nobody has asked for a table to which the service brings him.
        bool isNew = _lastNumber == 0 && peer.Room == null;
        _seats.Add(
            new RoomSeat(++_lastNumber, peer.UserId, peer.NickName, peer.IsResident, place, Now)
            {
                // Who has lost his seat in a match that he has paid for is back.
                HasAgreed = HasPrice && Match != null,
                Word = _table.Company.Find(peer.UserId),
                WaitsSince = _context.Matches.Line.FindBeginning(peer.UserId, Now),
            }
        );
        _isMakers |= peer.UserId == Maker;
        Sit(peer, _seats[^1], isNew);
        return null;
    }

    /// <summary>Why somebody mayn't come in, whether there's a place or not. Null when he may.</summary>
    RoomRefusal? FindRefusal(RoomPeer peer) =>
        Stage == Stage.Closed || !IsOpenTo(peer.UserId) ? RoomRefusal.UnknownRoom
        : FindSeat(peer.UserId) != null ? RoomRefusal.UserInside
        : Match != null ? null
        : _log.IsFull || Avoids(peer.UserId) ? RoomRefusal.UnknownRoom
        : Stage > Stage.Counting ? RoomRefusal.Full
        : FindObjection(peer);

    /// <summary>Where a newcomer sits, and who makes room for him; null when there is no place. In a match there's one for each of its players.</summary>
    protected virtual (int Place, IReadOnlyList<RoomSeat> Yielding)? FindPlace(RoomPeer peer)
    {
        RoomSeat[] yielding =
            Match != null || _seats.Count < _table.MaxPlayers ? []
            : _seats.Where(seat => Yields(seat, peer)).MinBy(seat => (seat.IsResident, seat.SatDownAt)) is { } other ? [other]
            : [];
        return Match == null && _seats.Count - yielding.Length >= _table.MaxPlayers
            ? null
            : (Enumerable.Range(0, _seats.Count + 1).First(place => _seats.Except(yielding).All(seat => seat.Place != place)), yielding);
    }

    /// <summary>A newcomer may have his seat. Residents give way to people, who hides to whoever doesn't, and who isn't invited to who is.</summary>
    protected virtual bool Yields(RoomSeat seat, RoomPeer peer) =>
        seat.IsResident && !peer.IsResident || IsNameless(seat) || seat.Number != _master && _invited?.Yields(seat, peer.UserId) == true;

    /// <summary>Gives a user back the seat that he left or lost the line to. Or tells why not: it's gone, or he comes too often, and has to wait a little.</summary>
    public RoomRefusal? Rejoin(RoomPeer peer)
    {
        RoomPeer? former;
        lock (_lock)
        {
            if (Stage == Stage.Closed || FindSeat(peer.UserId) is not { } seat || !IsOpenTo(peer.UserId))
                return RoomRefusal.UnknownRoom;
            // His pair is just being brought elsewhere.
            if (Stage == Stage.Away)
                return RoomRefusal.InvalidRequest;
            if (Match == null && seat.Number != _master && !Find(peer.UserId).Returns.Take(0) || !Allow(peer.UserId, EntryLength))
                return RoomRefusal.InvalidRequest;
            former = seat.Peer;
            if (former != null)
            {
                // The line broke and the server hasn't noticed yet.
                former.Room = null;
                Tell(new MemberLeft(seat.Number, true), seat);
            }
            Sit(peer, seat, false);
            Heed();
        }
        former?.Cut();
        return null;
    }

    /// <summary>False when he sits elsewhere by now, as the service has brought him there.</summary>
    public bool Leave(RoomPeer peer, bool keepSeat)
    {
        lock (_lock)
        {
            if (peer.Room != this)
                return false;
            if (_seats.Find(seat => seat.Peer == peer) is { } seat)
            {
                seat.HasGone = Stage == Stage.Beginning && !keepSeat;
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

    protected void Leave(RoomSeat seat, bool keepSeat)
    {
        keepSeat = Stage == Stage.Beginning || keepSeat && PlayerTimeToLive > 0;
        if (!keepSeat)
            OnLeaving(seat);
        if (seat.Peer != null)
            seat.Peer.Room = null;
        (seat.AwaySince, seat.Peer) = (Now, null);
        if (keepSeat)
            _context.Agenda.Add(this, seat.AwaySince + PlayerTimeToLive);
        else
            Free(seat);
        Tell(new MemberLeft(seat.Number, keepSeat));
        // A table of friends stays its host's for as long as he has a seat.
        if (seat.Number == _master && !(keepSeat && IsAmongFriends))
            FindMaster();
        Listing = List();
        Heed();
    }

    /// <summary>He is about to lose his seat, and others may have counted on him.</summary>
    protected virtual void OnLeaving(RoomSeat seat) { }

    protected void Free(RoomSeat seat)
    {
        _seats.Remove(seat);
        if (seat.UserId == Maker)
            _isMakers = _seats.Count == 0;
        _freedAt = Now;
        _kept.RemoveAll(kept => ((EventSent)kept.Message).Sender == seat.Number);
        if (_table.Forget(seat.UserId) is { } changes)
            Tell(new RoomChanged(_master, changes, _table.MaxPlayers));
        _context.Agenda.Add(this, _freedAt + (_seats.Count == 0 ? EmptyTimeToLive : Times.Absence));
    }

    /// <summary>Frees a member's seat, and leaves him his line.</summary>
    protected void SendHome(RoomSeat seat)
    {
        var peer = seat.Peer;
        Leave(seat, keepSeat: false);
        peer?.TellThatHeHasLeft();
    }

    /// <summary>He was cut off, and has sat down somewhere else, or doesn't want to come back.</summary>
    /// <param name="peer">By what line he says so.</param>
    public void GiveUpSeat(RoomPeer peer)
    {
        if (Match != null)
            return;
        lock (_lock)
            // Where he has just come in by another line he may be with his friends.
            if (FindLobbySeat(peer.UserId) is { } seat && seat.Peer != peer && (seat.Peer == null || peer.Room != null))
                SendHome(seat);
    }

    /// <summary>A seat that its owner can still give up.</summary>
    protected virtual RoomSeat? FindLobbySeat(string userId) => Stage < Stage.Beginning ? FindSeat(userId) : null;

    /// <summary>Carries out what a member asks for. What no client of ours would ask for is passed over.</summary>
    /// <inheritdoc cref="Leave(RoomPeer, bool)"/>
    public bool Receive(RoomPeer peer, RoomMessage message)
    {
        bool isOut = false;
        lock (_lock)
        {
            if (peer.Room != this)
                return false;
            var seat = _seats.Find(seat => seat.Peer == peer)!;
            bool isMaster = seat.Number == _master;
            switch (message)
            {
                // Until he has heard it himself, a game says it again whenever a seat changes: others could have it say so until his line is cut.
                case Agree { IsWilling: true } when seat.HasAgreed:
                    break;
                case Agree when !Allow(peer.UserId, 0):
                    isOut = true;
                    break;
                case Agree answer when Stage < Stage.Beginning:
                    // Whoever hasn't said who he is has no face at the table.
                    Decide(seat, answer.IsWilling && HasCard(seat) && HasHeardTerms(answer.Seen));
                    break;
                case ChangeRoom change when Stage != Stage.Beginning:
                    isOut = !Change(seat, change);
                    break;
                case SendEvent { Code: < RoomEvent.FirstOwnCode } sent:
                    isOut = !Spread(peer, sent);
                    break;
                // A game asks when it comes back.
                case GetLog when Match != null && Allow(peer.UserId, EntryLength):
                    peer.Send(new LogSent(_log.Copy(Name).Parts));
                    break;
                case ChooseVoiceGroups choice:
                    (peer.VoiceGroups, peer.Friends) = (
                        [.. choice.Groups.Take(MaxVoiceGroups)],
                        [.. _seats.Select(seat => seat.UserId).Intersect(choice.Friends)]
                    );
                    break;
                case SendVoice voice:
                    isOut = !Find(peer.UserId).Speech.Take(voice.Frame.Length);
                    if (!isOut)
                        Spread(peer, voice);
                    break;
                case Invite { UserId.Length: <= MaxUserLength } invite when isMaster && Allow(peer.UserId, 0):
                    _invited?.Invite(invite.UserId);
                    break;
                case AppointMaster appoint when isMaster && Allow(peer.UserId, EntryLength) && MayLead(appoint.Number):
                    Appoint(appoint.Number);
                    break;
                case RemoveMember remove when isMaster && _seats.Find(other => other.Number == remove.Number) is { } removed:
                    Remove(removed);
                    break;
            }
        }
        if (isOut)
            peer.Cut();
        return true;
    }

    /// <summary>He plays for what the table says, or does so no more.</summary>
    protected virtual void Decide(RoomSeat seat, bool isWilling)
    {
        Note(seat, isWilling);
        Listing = List();
        Heed();
    }

    /// <summary>Who hadn't heard of the last change of what is played here can't have agreed to it.</summary>
    protected virtual bool HasHeardTerms(int seen) => true;

    /// <summary>All see who plays by the service's word alone.</summary>
    protected void Note(RoomSeat seat, bool isWilling)
    {
        if (seat.HasAgreed == isWilling)
            return;
        seat.HasAgreed = isWilling;
        // No match depends on it: its log can do without.
        Send(Number(new MemberDecided(seat.Number, isWilling)));
    }

    /// <summary>A member may be given the lead.</summary>
    protected virtual bool MayLead(int number) => true;

    /// <summary>The master wants somebody to go.</summary>
    protected virtual void Remove(RoomSeat seat) { }

    /// <summary>What is played there is the master's to say.</summary>
    protected virtual bool AreTermsOpen => true;

    /// <summary>False when the member has to go.</summary>
    bool Change(RoomSeat seat, ChangeRoom change)
    {
        bool isMaster = seat.Number == _master;
        int length = _table.Measure(change);
        // Before anything changes: the others have to hear of it.
        if (!Allow(seat.UserId, length) || isMaster && Match != null && !_guard.Take(seat.UserId, length))
            return false;
        string? terms = HasPrice && Match == null ? _table.Terms : null;
        if (_table.Change(change, seat.UserId, isMaster, AreTermsOpen) is not { } told)
            return true;
        if (_table.State >= MatchProtocol.Ready && Match == null)
            Close(told);
        if (_table.State == MatchProtocol.Over && Stage == Stage.Playing)
            End();
        var letter = Number(new RoomChanged(seat.Number, told, _table.MaxPlayers));
        // Of what guests write no match depends on anything, nor of what the host has tried out before.
        if (isMaster && Match != null)
            NoteDown(letter);
        Send(letter);
        if (Host is not { } host || !IsOpenTo(host.UserId))
            FindMaster();
        if (terms != null && terms != _table.Terms)
            OnTermsChanged();
        if (_table.Company.Find(seat.UserId) is { } word)
            seat.Word = word;
        Listing = List();
        Heed();
        return true;
    }

    /// <summary>Something else is played here now.</summary>
    protected virtual void OnTermsChanged() { }

    /// <summary>Frees the seats of those who stayed away for too long. True when the room itself is over.</summary>
    public bool Expire()
    {
        // Its match may be played again just now, to count what it has taken. No other room waits for that.
        if (!_lock.TryEnter())
        {
            _context.Agenda.Add(this, Now + Soon);
            return false;
        }
        try
        {
            // It may have been planned before.
            if (Stage is Stage.Closed or Stage.Beginning or Stage.Away)
                return Stage == Stage.Closed && !_isHandedOver;
            foreach (var seat in _seats.FindAll(seat => seat.Peer == null && Now >= seat.AwaySince + PlayerTimeToLive && MayExpire(seat)))
            {
                OnLeaving(seat);
                if (seat.AwaySince < Find(seat.UserId).LeftAt + LongestDeath)
                    GiveUp(seat.UserId);
                Free(seat);
                Tell(new SeatLost(seat.Number));
                if (seat.Number == _master)
                    FindMaster();
            }
            if (Match != null)
                PassInMatch();
            else
            {
                Pass();
                SendForsakenHome();
            }
            Listing = List();
            if (_seats.Count == 0 && Now >= _freedAt + EmptyTimeToLive)
            {
                Become(Stage.Closed);
                OnClosed();
            }
            return Stage == Stage.Closed;
        }
        finally
        {
            _lock.Exit();
        }
    }

    protected virtual bool MayExpire(RoomSeat seat) => true;

    /// <summary>Nobody is there any more.</summary>
    protected virtual void OnClosed() { }

    /// <summary>Where a user sits or plays who belongs here: the service may have brought him to others. Null for everybody else.</summary>
    public virtual ServerRoom? FindSeatOf(string userId)
    {
        lock (_lock)
            return FindSeat(userId) != null || Match?.Players.Contains(userId) == true ? this : null;
    }

    /// <summary>Looks who is there and plays, after whatever may have changed that.</summary>
    protected virtual void Heed() { }

    /// <summary>Time has gone by in the lobby.</summary>
    protected virtual void Pass() { }

    protected void Sit(RoomPeer peer, RoomSeat seat, bool isNew)
    {
        (seat.Peer, seat.CameAt, seat.HasGone) = (peer, Now, false);
        NoteReturn(seat);
        peer.Room = this;
        peer.Number = seat.Number;
        (peer.VoiceGroups, peer.Friends) = ([], []);
        bool leads = Host is not { } master || master.Peer == null && !IsAmongFriends;
        if (leads)
            _master = (FindHeir() ?? seat).Number;
        RoomMember[] members = [.. _seats.Select(other => other.Describe())];
        peer.Send(
            new RoomEntered(Name, seat.Number, _master, _table.MaxPlayers, members, DescribeTable(), isNew)
            {
                Place = _lastPlace + 1,
                Time = _context.Clock.UnixTime,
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

    /// <summary>What it says to a newcomer.</summary>
    protected virtual Dictionary<string, object?> DescribeTable() => _table.Copy();

    /// <summary>Who leads when the master has gone.</summary>
    protected virtual RoomSeat? FindHeir() => _seats.Find(seat => seat.Peer != null && IsOpenTo(seat.UserId));

    void FindMaster()
    {
        if (FindHeir() is { } heir)
            Appoint(heir.Number);
    }

    protected void Appoint(int number)
    {
        if (number == _master || _seats.Find(seat => seat.Number == number) is not { Peer: not null } heir || !IsOpenTo(heir.UserId))
            return;
        _master = number;
        Tell(new MasterSwitched(number));
        FollowMaster();
    }

    void FollowMaster()
    {
        if (Host is { } host && _table.Follow(host.UserId) is { } changes)
            Tell(new RoomChanged(_master, changes, _table.MaxPlayers));
    }

    protected Membership Find(string userId)
    {
        if (!_members.TryGetValue(userId, out var member))
            _members[userId] = member = new(_context.Clock);
        return member;
    }

    /// <summary>False when the user has said more than any game would, by whatever lines.</summary>
    bool Allow(string userId, int length) => Find(userId).Words.Take(length);

    static bool IsCardOf(int number, Letter kept) => kept.Message is EventSent { Code: MatchProtocol.Card } card && card.Sender == number;

    protected bool HasCard(RoomSeat seat) => _kept.Exists(kept => IsCardOf(seat.Number, kept));

    /// <summary>What the members last said of themselves.</summary>
    protected IEnumerable<Letter> Cards => _kept.Where(kept => kept.Message is EventSent { Code: MatchProtocol.Card });

    /// <summary>What a member may say in the lobby.</summary>
    protected virtual bool MaySay(RoomSeat sender, SendEvent sent) => true;

    /// <summary>False when the sender has to go.</summary>
    bool Spread(RoomPeer sender, SendEvent sent)
    {
        var seat = _seats.Find(seat => seat.Peer == sender)!;
        if (_gone.Contains(sender.UserId) || Match == null && !MaySay(seat, sent))
            return true;
        int chance = sent.Code == MatchProtocol.Decision ? _context.Draw() : 0;
        var letter = Number(new EventSent(sender.Number, sent.Code, sent.Content, Math.Clamp(sent.Seen, 0, _lastPlace), chance));
        // The server's own players hurry when nobody watches them.
        if (!sender.IsResident && !Allow(sender.UserId, letter.Bytes.Length) || letter.Bytes.Length > MatchProtocol.FindMost(sent.Code))
            return false;
        if (!TakeDown(seat, sent, letter))
            return false;
        if (sent.Code == MatchProtocol.Card)
        {
            _kept.RemoveAll(kept => IsCardOf(sender.Number, kept));
            _kept.Add(letter);
            Listing = List();
        }
        else if (
            sent.Keep
            && letter.Bytes.Length <= MaxKeptLength
            && _kept.Count(kept => ((EventSent)kept.Message).Sender == sender.Number) < MaxKeptOfMember
        )
            _kept.Add(letter);
        var receivers = MatchProtocol.Correct(sent.Code, sent.Receivers);
        foreach (var other in _seats)
            if (
                receivers == EventReceivers.All
                || receivers == EventReceivers.Others && other.Peer != sender
                || receivers == EventReceivers.Master && other.Number == _master
            )
                other.Peer?.Send(letter);
        if (Match == null)
            OnSaid(seat, sent);
        if (sent.Code == MatchProtocol.Return)
            Find(sender.UserId).Number = sender.Number;
        if (sent.Code == MatchProtocol.Farewell && $"{sender.Number}" == sent.Content as string)
            TakeLeave(seat);
        return true;
    }

    /// <summary>Somebody has said something in the lobby.</summary>
    protected virtual void OnSaid(RoomSeat sender, SendEvent sent)
    {
        if (FindRemoved(sender, sent) is not { } removed)
            return;
        if (sender == removed)
            SendHome(removed);
        else
            SendAway(removed);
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

    protected void Tell(RoomNews news, RoomSeat? except = null)
    {
        var letter = Number(news);
        NoteDown(letter);
        Send(letter, except);
    }

    protected void Send(Letter letter, RoomSeat? except = null)
    {
        foreach (var seat in _seats)
            if (seat != except)
                seat.Peer?.Send(letter);
    }

    protected Letter Number(RoomNews news) => new(news with { Place = ++_lastPlace, Time = _context.Clock.UnixTime });

    /// <summary>What lists tell of it.</summary>
    protected virtual ListedRoom List() => new(Name, _seats.Count, _table.MaxPlayers, _table.CopyListed(), IsFull);

    /// <summary>Nobody who comes finds a place.</summary>
    protected virtual bool IsFull => _seats.Count(static seat => !seat.IsResident) >= _table.MaxPlayers;

    /// <summary>Brings a member from here to another table of the kind, with all that he has said of himself. Both rooms are taken.</summary>
    protected void Carry(RoomSeat from, ServerRoom there, RoomSeat to)
    {
        if (from.Word is { } word)
            there._table.Repeat(to.Word = word);
        if (_kept.Find(kept => IsCardOf(from.Number, kept))?.Message is not EventSent card)
            return;
        var letter = there.Number(card with { Sender = to.Number });
        there._kept.Add(letter);
        there.Send(letter);
    }
}
