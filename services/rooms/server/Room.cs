namespace Mercavia.Services;

/// <summary>
/// What a client is in: who sits there, and what they say to each other. Any thread may call it: it handles one request at a time, and all members hear of them
/// in that order. What they may do depends on how far it has come: see <see cref="Phase"/>.
/// </summary>
sealed class Room
{
    public const int MaxUserLength = 100;

    /// <summary>Coming in counts like a message of so many bytes: who comes gets all that holds, everybody hears of him, and the log grows.</summary>
    const int EntryLength = 16 * 1024;

    /// <summary>Milliseconds after which a room is looked at again that was busy.</summary>
    const int Soon = 50;

    readonly Lock _lock = new();
    int _lastNumber;
    long _freedAt;

    // What its people do between Hold and Release; null at any other time.
    List<Action>? _held;

    /// <param name="maker">The user who asked for it; empty for the service.</param>
    /// <param name="listedIn">The lobby of that name.</param>
    public Room(string shard, string maker, string name, string listedIn, RoomTable table, RoomContext context)
    {
        (Shard, Maker, Name, ListedIn, Table, Context) = (shard, maker, name, listedIn, table, context);
        Talk = new(this);
        Phase = new Closed(this);
        Listing = Phase.List();
    }

    /// <summary>Takes up a room of an earlier process. All its members are away.</summary>
    public Room(SavedRoom saved, RoomContext context)
        : this(
            saved.Shard,
            saved.Maker,
            saved.Name,
            saved.ListedIn,
            RoomTable.Restore(saved.Options, saved.Company, context.Limits),
            context
        )
    {
        (_lastNumber, LastPlace) = (saved.LastNumber, saved.LastPlace);
        foreach (var bytes in saved.Kept)
            Talk.Keep(new Letter(RoomWire.Read(bytes)));
        Seats.AddRange(saved.Seats.Select(seat => new RoomSeat(seat, Now)));
        Seats.ForEach(seat => Talk.Know(seat.UserId));
        Master = Seats.Find(seat => seat.Number == saved.Master);
        _freedAt = Now - saved.EmptyFor;
        if (saved.Match != null)
            Become(new LiveMatch(this, saved));
        else
        {
            var lobby = Lobby.Create(this);
            lobby.Restore(saved);
            Become(lobby);
        }
        context.Agenda.Add(this, Now);
        context.Agenda.Add(this, Now + Phase.SeatTimeToLive);
        context.Agenda.Add(this, _freedAt + Phase.EmptyTimeToLive);
    }

    public string Shard { get; }

    public string Region => Shard[..Shard.IndexOf(' ')];

    /// <summary>Of the game that its members play.</summary>
    public string Version => Shard[(Shard.IndexOf(' ') + 1)..];

    public string Maker { get; }

    public string Name { get; }

    public string ListedIn { get; }

    public RoomTable Table { get; }

    public RoomContext Context { get; }

    public RoomTalk Talk { get; }

    public long Now => Context.Clock.Now;

    /// <summary>Any thread may read it.</summary>
    public Phase Phase
    {
        get => Volatile.Read(ref field);
        private set => Volatile.Write(ref field, value);
    }

    /// <summary>The only way from one phase to another.</summary>
    public void Become(Phase phase)
    {
        Phase = phase;
        Relist();
    }

    /// <summary>Null before it has begun.</summary>
    public LiveMatch? Match => Phase as LiveMatch;

    /// <summary>Its people wait for each other there, and for their host most of all.</summary>
    public bool IsAmongFriends => Phase is Lobby { Guests: not null };

    /// <summary>The room as it is now, for any thread to read.</summary>
    public ListedRoom Listing { get; private set; }

    public void Relist() => Listing = Phase.List();

    // What follows is the phases' to call, which hold the lock.

    public List<RoomSeat> Seats { get; } = [];

    /// <summary>Who leads; null before anybody has come.</summary>
    public RoomSeat? Master { get; set; }

    /// <summary>Of the last news in the room's order.</summary>
    public int LastPlace { get; set; }

    public int NextNumber() => ++_lastNumber;

    public RoomSeat? FindSeat(string userId) => Seats.Find(seat => seat.UserId == userId);

    /// <summary>What he says of himself; if nothing, he suits everybody.</summary>
    public Company.Guest WordOf(RoomSeat seat) => Table.Company.Find(seat.UserId) ?? new Company.Guest(seat.UserId, "", false, []);

    /// <summary>Why a user mayn't sit down here now. Null when he may.</summary>
    RoomRefusal? FindRefusal(RoomPeer peer) =>
        Phase switch
        {
            // Only who plays there.
            LiveMatch match when !match.IsOpenTo(peer.UserId) => RoomRefusal.UnknownRoom,
            // He takes his seat back.
            _ when FindSeat(peer.UserId) != null => RoomRefusal.UserInside,
            LiveMatch => null,
            Lobby lobby when !peer.IsResident && lobby.IsClosedTo(peer.UserId) => RoomRefusal.UnknownRoom,
            Lobby lobby when lobby.Guests?.IsSentAway(peer.UserId) == true => RoomRefusal.Uninvited,
            Lobby lobby => _held != null || lobby.FindPlace(peer) == null ? RoomRefusal.Full : null,
            _ => RoomRefusal.UnknownRoom,
        };

    /// <summary>Takes a user in, or tells why not.</summary>
    /// <param name="isNew">He has asked for a room of his own, and this is it.</param>
    public RoomRefusal? Join(RoomPeer peer, bool isNew = false)
    {
        lock (_lock)
        {
            if (FindRefusal(peer) is { } refusal)
                return refusal;
            if (!Talk.Allow(peer.UserId, EntryLength))
                return RoomRefusal.InvalidRequest;
            int place = Phase.FindPlace(peer)!.Value;
            if (Seats.Find(seat => seat.Place == place) is { } resident)
                SendOut(resident);
            var seat = new RoomSeat(NextNumber(), peer.UserId, peer.NickName, peer.IsResident, place, Now)
            {
                // He has lost his seat in a match that he has paid for, and is back.
                HasAgreed = Match != null && Table.HasPrice,
            };
            Seats.Add(seat);
            Sit(peer, seat, isNew);
            return null;
        }
    }

    /// <summary>Gives a user back the seat that he left or lost the line to. Or tells why not.</summary>
    public RoomRefusal? Rejoin(RoomPeer peer)
    {
        RoomPeer? former;
        lock (_lock)
        {
            if (FindSeat(peer.UserId) is not { } seat || Phase is Closed || Match?.IsOpenTo(peer.UserId) == false)
                return RoomRefusal.UnknownRoom;
            if (!Talk.Allow(peer.UserId, EntryLength))
                return RoomRefusal.InvalidRequest;
            former = seat.Peer;
            if (former != null)
            {
                // The line broke and the server hasn't noticed yet.
                former.Room = null;
                Tell(new MemberLeft(seat.Number, true), seat);
            }
            Sit(peer, seat, isNew: false);
        }
        former?.Cut();
        return null;
    }

    void Sit(RoomPeer peer, RoomSeat seat, bool isNew)
    {
        (seat.Peer, seat.CameAt) = (peer, Now);
        Phase.OnSeated(seat);
        bool leads = Master is not { } master || !Seats.Contains(master) || master.Peer == null && !Phase.AwaitsMaster;
        if (leads)
            Master = FindHeir() ?? seat;
        Greet(peer, seat, isNew);
        Tell(new MemberEntered(seat.Describe()), seat);
        if (leads)
        {
            Tell(new MasterSwitched(Master!.Number), seat);
            FollowMaster();
        }
        Relist();
        Phase.Heed();
    }

    /// <summary>Tells somebody who has come in what he finds.</summary>
    public void Greet(RoomPeer peer, RoomSeat seat, bool isNew = false)
    {
        (peer.Room, peer.Number) = (this, seat.Number);
        (peer.VoiceGroups, peer.Friends) = ([], []);
        RoomMember[] members = [.. Seats.Select(other => other.Describe()), .. Phase.Others.Select(other => other.Member)];
        peer.Send(
            new RoomEntered(Name, seat.Number, Master!.Number, Table.MaxPlayers, members, Phase.DescribeTable(), isNew)
            {
                Place = LastPlace + 1,
                Time = Context.Clock.UnixTime,
            }
        );
        foreach (var other in Phase.Others)
            peer.Send(
                new EventSent(other.Member.Number, MatchProtocol.Card, other.Player.Card, 0)
                {
                    Place = LastPlace,
                    Time = Context.Clock.UnixTime,
                }
            );
        foreach (var kept in Talk.Kept)
            peer.Send(kept);
    }

    /// <summary>A member's line is dead.</summary>
    /// <param name="hasHungUp">He ended it himself: no friend waits for him.</param>
    /// <returns>False when he sits elsewhere by now, as the service has called him there.</returns>
    public bool Lose(RoomPeer peer, bool hasHungUp)
    {
        lock (_lock)
        {
            if (peer.Room != this)
                return false;
            if (_held != null)
                _held.Add(() => peer.Room?.Lose(peer, hasHungUp));
            else if (Seats.Find(seat => seat.Peer == peer) is { } seat)
                Leave(seat, keepSeat: !(hasHungUp && Phase is Lobby));
            return true;
        }
    }

    public void Leave(RoomSeat seat, bool keepSeat)
    {
        keepSeat &= Phase.SeatTimeToLive > 0;
        if (!keepSeat)
            Phase.OnLeaving(seat);
        if (seat.Peer != null)
            seat.Peer.Room = null;
        (seat.AwaySince, seat.Peer) = (Now, null);
        if (keepSeat)
            Context.Agenda.Add(this, Now + Phase.SeatTimeToLive);
        else
            Free(seat);
        Tell(new MemberLeft(seat.Number, keepSeat));
        if (seat == Master && !(keepSeat && Phase.AwaitsMaster))
            FindMaster();
        Relist();
        Phase.Heed();
    }

    void Free(RoomSeat seat)
    {
        Seats.Remove(seat);
        _freedAt = Now;
        Talk.Forget(seat);
        if (Table.Forget(seat.UserId) is { } changes)
            TellTable(changes);
        if (Seats.Count == 0)
            Context.Agenda.Add(this, _freedAt + Phase.EmptyTimeToLive);
    }

    /// <summary>Frees a member's seat, and leaves him his line.</summary>
    public void SendOut(RoomSeat seat)
    {
        var peer = seat.Peer;
        Leave(seat, keepSeat: false);
        peer?.TellThatHeHasLeft();
    }

    /// <summary>A user was cut off and doesn't want to come back, or has sat down somewhere else: nobody waits at two tables.</summary>
    /// <param name="peer">By what line he says so. Else he may sit here by another one.</param>
    public void GiveUpSeat(RoomPeer peer)
    {
        lock (_lock)
            if (_held != null)
                _held.Add(() => GiveUpSeat(peer));
            else if (Phase is Lobby && FindSeat(peer.UserId) is { } seat && (seat.Peer == null || peer.Room != null))
                SendOut(seat);
    }

    /// <summary>
    /// The store has the last word: whoever is here may have paid by now. Until that's known nobody else comes in, and whatever they ask for waits, also to leave.
    /// </summary>
    public void Hold() => _held ??= [];

    /// <summary>They are heard where they are now: in the match, or still here.</summary>
    public void Release()
    {
        lock (_lock)
        {
            var held = _held ?? [];
            _held = null;
            held.ForEach(static act => act());
        }
    }

    /// <summary>Carries out what a member asks for. What no client of ours would ask for is passed over.</summary>
    /// <inheritdoc cref="Lose"/>
    public bool Receive(RoomPeer peer, RoomMessage message)
    {
        bool isOut = false;
        lock (_lock)
        {
            if (peer.Room != this)
                return false;
            var seat = Seats.Find(seat => seat.Peer == peer)!;
            bool isMaster = seat == Master;
            switch (message)
            {
                case not SendVoice when _held != null:
                    isOut = !Talk.Allow(peer.UserId, new Letter(message).Bytes.Length);
                    _held.Add(() => peer.Room?.Receive(peer, message));
                    break;
                case LeaveRoom leave:
                    Leave(seat, leave.KeepSeat);
                    peer.TellThatHeHasLeft();
                    break;
                case Agree answer when Phase is Lobby && answer.IsWilling != seat.HasAgreed:
                    isOut = !Talk.Allow(peer.UserId, 0);
                    if (!isOut)
                        Phase.Decide(seat, answer.IsWilling, answer.Seen);
                    break;
                case ChangeRoom change:
                    isOut = !Change(seat, change);
                    break;
                case SendEvent { Code: < RoomEvent.FirstOwnCode } sent:
                    isOut = !Talk.Say(seat, sent);
                    break;
                // A game asks when it comes back.
                case GetLog when Match is { } match && Talk.Allow(peer.UserId, EntryLength):
                    peer.Send(new LogSent(match.CopyLog().Parts));
                    break;
                case ChooseVoiceGroups choice:
                    Talk.Choose(peer, choice);
                    break;
                case SendVoice voice:
                    isOut = !Talk.Speak(peer, voice);
                    break;
                case Invite { UserId.Length: <= MaxUserLength } invite when isMaster && Talk.Allow(peer.UserId, 0):
                    (Phase as Lobby)?.Guests?.Invite(invite.UserId);
                    break;
                case AppointMaster appoint when isMaster && Talk.Allow(peer.UserId, EntryLength):
                    Appoint(Seats.Find(other => other.Number == appoint.Number));
                    break;
                case RemoveMember remove when isMaster && Seats.Find(other => other.Number == remove.Number) is { } removed:
                    Phase.Remove(removed);
                    break;
            }
        }
        if (isOut)
            peer.Cut();
        return true;
    }

    /// <summary>False when the member has to go.</summary>
    bool Change(RoomSeat seat, ChangeRoom change)
    {
        bool isMaster = seat == Master;
        int length = Table.Measure(change);
        // Before anything changes: the others have to hear of it.
        if (!Talk.Allow(seat.UserId, length) || !Phase.MayWrite(seat, length))
            return false;
        if (Table.Change(change, seat.UserId, isMaster) is not { } told)
            return true;
        Phase.OnChanged(seat, told);
        var letter = Number(new RoomChanged(seat.Number, told, Table.MaxPlayers));
        // Of what guests write no match depends on anything, nor of what the host has tried out before.
        if (isMaster && Match is { } match)
            match.Note(letter);
        Send(letter);
        if (Master is not { } master || !Phase.MayLead(master))
            FindMaster();
        Relist();
        Phase.Heed();
        return true;
    }

    /// <summary>Frees the seats of those who stayed away for too long. When nobody is left for whom the room would wait, it closes.</summary>
    /// <returns>Its last phase, if it's over.</returns>
    public Phase? Expire()
    {
        // It may take long to find out who sits there.
        if (!_lock.TryEnter())
        {
            Context.Agenda.Add(this, Now + Soon);
            return null;
        }
        try
        {
            foreach (var seat in Seats.FindAll(seat => seat.Peer == null && Now >= seat.AwaySince + Phase.SeatTimeToLive))
            {
                Phase.OnLeaving(seat);
                Free(seat);
                Tell(new SeatLost(seat.Number));
                if (seat == Master)
                    FindMaster();
                Phase.Heed();
            }
            Phase.Pass();
            Relist();
            var last = Phase;
            if (last is not Closed && (Seats.Count > 0 || Now < _freedAt + last.EmptyTimeToLive))
                return null;
            Become(new Closed(this));
            return last;
        }
        finally
        {
            _lock.Exit();
        }
    }

    /// <summary>Who leads when the master has gone.</summary>
    RoomSeat? FindHeir() => Seats.Find(seat => seat.Peer != null && Phase.MayLead(seat));

    public void FindMaster() => Appoint(FindHeir());

    public void Appoint(RoomSeat? heir)
    {
        if (heir is not { Peer: not null } || heir == Master || !Phase.MayLead(heir))
            return;
        Master = heir;
        Tell(new MasterSwitched(heir.Number));
        FollowMaster();
    }

    void FollowMaster()
    {
        if (Table.Follow(Master!.UserId) is { } changes)
            TellTable(changes);
    }

    /// <summary>The service has changed the table.</summary>
    public void TellTable(Dictionary<string, object?> changes) => Tell(new RoomChanged(Master?.Number ?? 0, changes, Table.MaxPlayers));

    public void Tell(RoomNews news, RoomSeat? except = null)
    {
        var letter = Number(news);
        Phase.Note(letter);
        Send(letter, except);
    }

    public void Send(Letter letter, RoomSeat? except = null)
    {
        foreach (var seat in Seats)
            if (seat != except)
                seat.Peer?.Send(letter);
    }

    public Letter Number(RoomNews news) => new(news with { Place = ++LastPlace, Time = Context.Clock.UnixTime });

    // What follows is the server's to call, by whatever thread.

    /// <summary>For whoever asks all tables. It takes long to find out who sits at some, and he doesn't wait for that.</summary>
    T AskSoon<T>(Func<T> question, T otherwise)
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

    public bool HasSeat(string userId) => AskSoon(() => FindSeat(userId) != null, false);

    /// <summary>Nobody avoids him there whose word counts, or he has been let in before.</summary>
    public bool Welcomes(string userId) =>
        Phase is not Lobby || AskSoon(() => Phase is not Lobby lobby || FindSeat(userId) != null || !lobby.TurnsAway(userId), true);

    /// <summary>The user plays here, and not for himself. Or friends wait here with him.</summary>
    public bool HasCompanyFor(string userId) =>
        Match?.HasCompanyFor(userId) ?? IsAmongFriends && Listing.PlayerCount > 1 && HasSeat(userId);

    /// <summary>The user is here, and the match runs.</summary>
    public bool IsPlaying(string userId) =>
        Match is { Noted.IsOver: false } match && AskSoon(() => FindSeat(userId) is { Peer: not null }, match.IsOpenTo(userId));

    /// <summary>Null unless a resident is missing in a match that goes on. Where it has a price, that it's over is no member's to say.</summary>
    public WaitingRoom? DescribeTorn() =>
        Match is { } match && (Table.HasPrice || !match.Noted.IsOver)
            ? AskSoon(
                () =>
                    Seats.Exists(seat => seat is { IsResident: true, Peer: null })
                        ? new WaitingRoom(Region, Version, Listing, [.. Seats.Select(seat => seat.Describe())])
                        : null,
                null
            )
            : null;

    /// <summary>Who ever sat here.</summary>
    public IReadOnlyList<string> Visitors
    {
        get
        {
            lock (_lock)
                return [.. Talk.Speakers];
        }
    }

    /// <summary>What is played there, for another room of the kind.</summary>
    public RoomOptions DescribeTerms()
    {
        lock (_lock)
            return Table.Describe() with { Properties = Table.CopyTerms() };
    }

    /// <summary>
    /// Ends it for this process, so that the next one can take it up. Its members hear nothing more: all that they have heard is saved. Null when nobody comes
    /// back to it.
    /// </summary>
    public SavedRoom? HandOver()
    {
        lock (_lock)
        {
            // They end with the process, and come back only to a match.
            if (Phase is Lobby)
                Seats.FindAll(seat => seat.IsResident).ForEach(SendOut);
            foreach (var seat in Seats.FindAll(seat => seat.Peer != null))
            {
                (seat.Peer!.Room, seat.Peer) = (null, null);
                Tell(new MemberLeft(seat.Number, true));
            }
            var saved = Phase.Save(
                new SavedRoom(
                    Shard,
                    Maker,
                    Name,
                    ListedIn,
                    Table.Describe(),
                    [.. Seats.Select(seat => seat.Describe())],
                    [.. Talk.Kept.Select(letter => letter.Bytes)],
                    _lastNumber,
                    LastPlace,
                    Master?.Number ?? 0,
                    Context.Clock.UnixTime,
                    Seats.Count == 0 ? Now - _freedAt : 0
                )
                {
                    Company = Table.Company.Guests,
                }
            );
            Become(new Closed(this));
            return saved;
        }
    }

    /// <summary>Lets somebody who isn't called by this room do something with its phase, if it's still that one.</summary>
    public void Do<TPhase>(Action<TPhase> work)
        where TPhase : Phase =>
        Ask<TPhase, bool>(phase =>
        {
            work(phase);
            return true;
        });

    /// <inheritdoc cref="Do"/>
    public T? Ask<TPhase, T>(Func<TPhase, T> question)
        where TPhase : Phase
    {
        if (Phase is not TPhase)
            return default;
        lock (_lock)
            return Phase is TPhase phase ? question(phase) : default;
    }
}
