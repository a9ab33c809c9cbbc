namespace Mercavia.Services;

/// <summary>
/// One player's connection to the realtime service. Who asks for a room or for a list awaits the answer; all else is told by the events. Both come only
/// while the owner runs <see cref="Pump"/>. Everything belongs to one thread.
/// </summary>
public sealed class RoomClient : IDisposable
{
    readonly Func<IRoomLink> _open;
    IRoomLink? _link;
    string? _wantedRegion;
    string _version = "";
    (string Region, string Name)? _lastRoom;
    bool _rejoins;
    TaskCompletionSource<RoomRefusal?>? _answer;
    readonly Queue<TaskCompletionSource<IReadOnlyList<ListedRoom>?>> _lists = [];
    int _lastViewId;
    int _seen;
    bool _isPinging;

    // Measures while the client is in no region.
    IRoomLink? _scout;

    internal RoomClient(string userId, Func<IRoomLink> open)
    {
        UserId = userId;
        _open = open;
    }

    /// <summary>Taken along at the next connection.</summary>
    public string UserId { get; set; }

    /// <summary>Taken along at the next connection.</summary>
    public string NickName { get; set; } = "";

    public RoomClientState State { get; private set; }

    /// <summary>Whether the client is in a region, from the first answer to the end of the line.</summary>
    public bool IsConnected => State is >= RoomClientState.OnMaster and <= RoomClientState.Leaving;

    /// <summary>Whether the service takes requests just now.</summary>
    public bool IsReady => State is RoomClientState.OnMaster or RoomClientState.InLobby or RoomClientState.InRoom;

    /// <summary>Code of the region that the client is or was last connected to.</summary>
    public string? Region { get; private set; }

    /// <summary>Known from the first connection on.</summary>
    public IReadOnlyList<RoomRegion> Regions { get; private set; } = [];

    /// <summary>The server plays by other rules: this game may end the match where its player is, and begins none.</summary>
    public bool IsOfOtherVersion { get; private set; }

    public string? Lobby { get; private set; }

    public JoinedRoom? Room { get; private set; }

    /// <summary>Where the room is that the client is in, or was in when the line broke.</summary>
    public string? RoomRegion => _lastRoom?.Region;

    public int PlayersOnline { get; private set; }

    public int PlayersOutsideRooms { get; private set; }

    public event Action<RoomClientState>? StateChanged;

    /// <summary>Also when nobody could tell any.</summary>
    public event Action? PingsMeasured;

    /// <summary>The client is in a region, outside lobbies and rooms; also after each room.</summary>
    public event Action? ConnectedToMaster;

    public event Action<DisconnectCause>? Disconnected;

    public event Action? LobbyJoined;

    /// <summary>Comes before <see cref="RoomJoined"/>.</summary>
    public event Action? RoomCreated;

    /// <summary>Also when the service has brought the client there, without its asking, and from another room.</summary>
    public event Action? RoomJoined;

    /// <summary>The room is gone for this client. When the line broke, <see cref="State"/> is still disconnecting.</summary>
    public event Action? RoomLeft;

    /// <summary>Somebody else came, or came back.</summary>
    public event Action<RoomMember>? MemberEntered;

    /// <summary>Somebody else left, or is inactive now.</summary>
    public event Action<RoomMember>? MemberLeft;

    public event Action<RoomMember>? MasterSwitched;

    /// <summary>Properties changed, whoever changed them; null values are gone.</summary>
    public event Action<IReadOnlyDictionary<string, object?>>? PropertiesChanged;

    public event Action<RoomEvent>? EventReceived;

    public event Action<MatchLog>? LogReceived;

    /// <summary>A member's number and a piece of his speech. Who wants to hear anything listens before he enters the room.</summary>
    public event Action<int, byte[]>? VoiceReceived;

    public event Action<IReadOnlyList<UserPresence>>? UsersFound;

    /// <param name="region">Null for the best one.</param>
    /// <param name="version">Only clients of one version meet.</param>
    public bool Connect(string? region, string version)
    {
        var choosesNow = State == RoomClientState.Connecting && Region == null;
        if (!choosesNow && State is not (RoomClientState.NeverConnected or RoomClientState.Disconnected))
            return false;
        _wantedRegion = region;
        _version = version;
        if (choosesNow)
            return true;
        _rejoins = false;
        Open();
        return true;
    }

    /// <summary>After a loss of the line: connects again and joins the last room, where a seat may still wait.</summary>
    /// <inheritdoc cref="JoinRoom"/>
    public Task<RoomRefusal?> ReconnectAndRejoin()
    {
        if (State != RoomClientState.Disconnected || _lastRoom is not { } room)
            return JoinRoom(_lastRoom?.Name ?? "");
        _wantedRegion = room.Region;
        _rejoins = true;
        Open();
        return (_answer = new()).Task;
    }

    void Open()
    {
        Region = null;
        _link = _open();
        Become(RoomClientState.Connecting);
    }

    public bool Disconnect()
    {
        if (_link == null || State == RoomClientState.Disconnecting)
            return false;
        _link.Close();
        Become(RoomClientState.Disconnecting);
        return true;
    }

    /// <summary>Breaks the line as a pulled plug does, to try out what follows.</summary>
    public void Cut() => _link?.Break();

    public bool JoinLobby(string name) => SendOutside(new EnterLobby(name));

    /// <summary>Gives the rooms of a lobby that pass a filter, or null when there is no line.</summary>
    /// <param name="filter">Such as <c>C0 &lt; 2 AND (C8 = True OR C4 == "Any") AND C6 NOT LIKE "%some id%"</c>.</param>
    public Task<IReadOnlyList<ListedRoom>?> ListRooms(string lobby, string filter)
    {
        var list = new TaskCompletionSource<IReadOnlyList<ListedRoom>?>();
        if (SendOutside(new ListRooms(lobby, filter)))
            _lists.Enqueue(list);
        else
            list.SetResult(null);
        return list.Task;
    }

    /// <inheritdoc cref="JoinRoom"/>
    public Task<RoomRefusal?> CreateRoom(string name, string lobby, RoomOptions options, CancellationToken giveUp = default) =>
        Ask(new CreateRoom(name, lobby, options with { Properties = RoomValue.Own(options.Properties) }), giveUp);

    /// <summary>
    /// Gives null once the client is inside. If it has a seat there it takes that one. Among strangers it gets a lobby of its own, and the service seats it
    /// with who is there.
    /// </summary>
    /// <param name="giveUp">Counts until there is an answer.</param>
    public Task<RoomRefusal?> JoinRoom(string name, CancellationToken giveUp = default) => Ask(new JoinRoom(name), giveUp);

    /// <summary>Only takes back the seat that was left as an inactive member.</summary>
    public Task<RoomRefusal?> RejoinRoom(string name) => Ask(new RejoinRoom(name));

    /// <summary>Joins the best room of a lobby that passes a filter.</summary>
    /// <inheritdoc cref="JoinRoom"/>
    public Task<RoomRefusal?> JoinRandomRoom(string lobby, string filter, CancellationToken giveUp = default) =>
        Ask(new JoinRandomRoom(lobby, filter), giveUp);

    /// <param name="keepSeat">Whether to stay an inactive member who may rejoin for a while.</param>
    public bool LeaveRoom(bool keepSeat)
    {
        if (!SendInside(new LeaveRoom(keepSeat)))
            return false;
        Become(RoomClientState.Leaving);
        return true;
    }

    /// <summary>He was cut off from a lobby, and doesn't come back: nobody there needs to wait for him.</summary>
    /// <param name="alsoMatch">He was cut off from a match, and has left it.</param>
    public bool GiveUpSeats(bool alsoMatch = false) => SendOutside(new GiveUpSeats(alsoMatch));

    /// <summary>Changes the properties that are given; null takes one away. They hold once <see cref="PropertiesChanged"/> tells them.</summary>
    public bool SetProperties(IReadOnlyDictionary<string, object?> changes) => SendInside(new ChangeRoom(RoomValue.Own(changes)));

    /// <param name="milliseconds">For how long the room outlives its last member.</param>
    public bool SetEmptyRoomTimeToLive(int milliseconds) => SendInside(new ChangeRoom(EmptyRoomTimeToLive: milliseconds));

    /// <summary>Only the master can: ends another member's connection, and his seat with it.</summary>
    public bool RemoveMember(int number) => Room is { IsMaster: true } && SendInside(new RemoveMember(number));

    /// <summary>Only the master can: a user may come, although he was sent away before.</summary>
    public bool Invite(string userId) => Room is { IsMaster: true } && SendInside(new Invite(userId));

    /// <summary>Only the master can.</summary>
    public bool AppointMaster(int number) => Room is { IsMaster: true } && SendInside(new AppointMaster(number));

    /// <summary>
    /// Says whether the player plays for what the table says at present. A match that costs something begins only with those who do, and when it
    /// changes nobody does any more.
    /// </summary>
    public bool Agree(bool isWilling) => SendInside(new Agree(isWilling, _seen));

    /// <summary>Sends an event reliably and in order. False outside a room, and for codes that are the service's own.</summary>
    /// <param name="content">Null or a value of a type that <see cref="RoomValue"/> names.</param>
    /// <param name="keep">Whether members who come later get it too, for as long as the sender has a seat.</param>
    public bool SendEvent(byte code, object? content, EventReceivers receivers, bool keep = false) =>
        code < RoomEvent.FirstOwnCode && SendInside(new SendEvent(code, RoomValue.Own(content), receivers, keep, _seen));

    /// <summary>Asks for the log of the match that is played in the room: see <see cref="LogReceived"/>.</summary>
    public bool RequestLog() => SendInside(new GetLog());

    /// <summary>Chooses whose voices to hear besides those of group 0, which everybody hears.</summary>
    /// <param name="friends">Users who may hear what this client says to a group: anybody could listen to it.</param>
    public bool ChooseVoiceGroups(IReadOnlyList<byte> groups, IReadOnlyList<string> friends) =>
        SendInside(new OpenVoice()) && SendInside(new ChooseVoiceGroups([.. groups], [.. friends]));

    /// <summary>Sends a piece of speech to the others who listen to a group. It may get lost: late words help nobody.</summary>
    public bool SendVoice(byte group, ReadOnlySpan<byte> frame) =>
        SendInside(new OpenVoice()) && SendInside(new SendVoice(group, frame.ToArray()));

    /// <summary>A number for something of this member's that the others refer to; no two in a room are alike. Null outside a room.</summary>
    public int? AllocateViewId() => Room is { } room ? room.OwnNumber * 1000 + ++_lastViewId : null;

    /// <summary>Asks which users are connected.</summary>
    public bool FindUsers(IReadOnlyList<string> userIds)
    {
        if (!IsReady)
            return false;
        _link!.Send(new FindUsers([.. userIds]));
        return true;
    }

    /// <summary>Also while the client's region doesn't answer: the player may want another. False while it's being done.</summary>
    public bool MeasurePings()
    {
        if (_isPinging || _scout != null)
            return false;
        if (IsConnected)
            MeasureHere();
        else
            _scout = _open();
        return true;
    }

    void MeasureHere()
    {
        _isPinging = true;
        _link!.Send(new MeasurePings());
    }

    async Task<RoomRefusal?> Ask(RoomMessage message, CancellationToken giveUp = default)
    {
        if (giveUp.IsCancellationRequested || !SendOutside(message))
            return RoomRefusal.Unanswered;
        _answer = new();
        Become(RoomClientState.Joining);
        using var _ = giveUp.Register(GiveUp);
        return await _answer.Task.ConfigureAwait(true);
    }

    /// <summary>If it still gets a room, it has left that again.</summary>
    void GiveUp()
    {
        if (State != RoomClientState.Joining)
            return;
        _link!.Send(new LeaveRoom(false));
        Become(RoomClientState.Leaving);
        Answer(RoomRefusal.Unanswered);
    }

    void Answer(RoomRefusal? refusal)
    {
        var answer = _answer;
        _answer = null;
        answer?.SetResult(refusal);
    }

    bool SendOutside(RoomMessage message)
    {
        if (State is not (RoomClientState.OnMaster or RoomClientState.InLobby))
            return false;
        _link!.Send(message);
        return true;
    }

    bool SendInside(RoomMessage message)
    {
        if (State != RoomClientState.InRoom)
            return false;
        _link!.Send(message);
        return true;
    }

    /// <summary>Messages for one frame. Honest ones bring a few; a flood mustn't hold up the game.</summary>
    const int MostAtOnce = 100;

    /// <summary>
    /// Raises the events of what has arrived by now. Call it once a frame: the echo of what a handler sends comes with the next call.
    /// </summary>
    public void Pump()
    {
        PumpScout();
        if (_link is not { } link)
            return;
        var end = link.End; // read first: whatever came before the end lies ready then
        var waiting = link.Waiting;
        for (var left = Math.Min(waiting, MostAtOnce); left > 0 && link == _link; left--)
            Take(link.Receive());
        if (waiting <= MostAtOnce && end is { } cause && link == _link)
            Finish(cause);
    }

    void PumpScout()
    {
        if (_scout is not { } scout)
            return;
        bool isOver = scout.End != null;
        IReadOnlyDictionary<string, int>? pings = null;
        while (pings == null && scout.Waiting > 0)
            switch (scout.Receive())
            {
                case Regions regions:
                    List(regions);
                    scout.Send(new MeasurePings());
                    break;
                case PingsMeasured measured:
                    pings = measured.Pings;
                    break;
            }
        if (pings == null && !isOver)
            return;
        _scout = null;
        scout.Close();
        Note(pings ?? new Dictionary<string, int>());
    }

    /// <summary>There are four.</summary>
    const int MostRegions = 16;

    void List(Regions regions) =>
        Regions = [
            .. regions
                .Codes.Take(MostRegions)
                .Select(code => Regions.FirstOrDefault(region => region.Code == code) ?? new RoomRegion(code, null)),
        ];

    void Note(IReadOnlyDictionary<string, int> pings)
    {
        Regions = [.. Regions.Select(region => region with { Ping = pings.TryGetValue(region.Code, out int ping) ? ping : null })];
        PingsMeasured?.Invoke();
    }

    void Finish(DisconnectCause cause)
    {
        _link = null;
        if (State == RoomClientState.Connecting)
            cause = DisconnectCause.ConnectFailed;
        Become(RoomClientState.Disconnecting);
        _isPinging = false;
        Lobby = null;
        if (Room != null)
        {
            Room = null;
            RoomLeft?.Invoke();
        }
        Become(RoomClientState.Disconnected);
        while (_lists.TryDequeue(out var list))
            list.SetResult(null);
        Answer(RoomRefusal.Unanswered);
        Disconnected?.Invoke(cause);
    }

    void Take(RoomMessage message)
    {
        // What was under way when the client hung up no longer concerns anybody.
        if (State == RoomClientState.Disconnecting)
            return;
        if (message is RoomNews news)
            _seen = news is RoomEntered ? news.Place : Math.Max(_seen, news.Place);
        switch (message)
        {
            case Regions regions:
                List(regions);
                if (State != RoomClientState.Connecting)
                    return;
                // The nearest is the best.
                if (_wantedRegion is { Length: > 0 })
                    EnterRegion(_wantedRegion);
                else
                    MeasureHere();
                break;
            case RegionEntered entered:
                Count(entered.Players);
                IsOfOtherVersion = entered.IsOfOtherVersion;
                if (_rejoins)
                {
                    _link!.Send(new JoinRoom(_lastRoom!.Value.Name));
                    Become(RoomClientState.Joining);
                }
                else
                    ReachMaster();
                break;
            case LobbyEntered entered when State is RoomClientState.OnMaster or RoomClientState.InLobby:
                Count(entered.Players);
                Lobby = entered.Lobby;
                Become(RoomClientState.InLobby);
                LobbyJoined?.Invoke();
                break;
            case RoomsListed list:
                Count(list.Players);
                _lists.Dequeue().SetResult(list.Rooms);
                break;
            // The service would have brought him elsewhere, but he is about to go.
            case RoomEntered when State == RoomClientState.Leaving:
                break;
            case RoomEntered entered:
                _rejoins = false;
                _lastRoom = (Region!, entered.Name);
                Lobby = null;
                if (Room != null)
                    Become(RoomClientState.Joining);
                Room = new JoinedRoom(entered);
                Become(RoomClientState.InRoom);
                if (VoiceReceived != null)
                    _link!.Send(new OpenVoice());
                if (entered.IsNew)
                    RoomCreated?.Invoke();
                RoomJoined?.Invoke();
                Answer(null);
                break;
            case RoomRefused refused:
                var wasRejoining = _rejoins;
                _rejoins = false;
                Become(Lobby == null ? RoomClientState.OnMaster : RoomClientState.InLobby);
                Answer(refused.Reason);
                if (wasRejoining && State == RoomClientState.OnMaster)
                    ConnectedToMaster?.Invoke();
                break;
            case RoomLeft left:
                Count(left.Players);
                Room = null;
                _lastRoom = null;
                Become(RoomClientState.OnMaster);
                RoomLeft?.Invoke();
                if (State == RoomClientState.OnMaster)
                    ConnectedToMaster?.Invoke();
                break;
            case UsersFound found:
                if (found.Players is { } players)
                    Count(players);
                UsersFound?.Invoke(found.Users);
                break;
            case PingsMeasured measured:
                _isPinging = false;
                Note(measured.Pings);
                if (State == RoomClientState.Connecting && Region == null)
                    EnterRegion(
                        _wantedRegion is { Length: > 0 } chosen ? chosen : Regions.MinBy(region => region.Ping ?? int.MaxValue)!.Code
                    );
                break;
            default:
                if (Room != null)
                    TakeInside(Room, message);
                break;
        }
    }

    void TakeInside(JoinedRoom room, RoomMessage message)
    {
        switch (message)
        {
            case EventSent sent:
                EventReceived?.Invoke(new RoomEvent(sent.Sender, sent.Code, sent.Content, sent.Time, sent.Place, sent.Seen, sent.Chance));
                break;
            case LogSent log:
                LogReceived?.Invoke(new MatchLog(room.Name, log.Parts));
                break;
            case VoiceSent voice:
                VoiceReceived?.Invoke(voice.Sender, voice.Frame);
                break;
            case MemberEntered entered:
                room.Put(entered.Member);
                MemberEntered?.Invoke(entered.Member);
                EventReceived?.Invoke(new RoomEvent(entered.Member.Number, RoomEvent.MemberEntered, null, entered.Time, entered.Place));
                break;
            case MemberDecided decided when room.Find(decided.Number) is { } member:
                room.Put(member with { HasAgreed = decided.HasAgreed });
                EventReceived?.Invoke(new RoomEvent(member.Number, RoomEvent.MemberDecided, null, decided.Time, decided.Place));
                break;
            case MemberLeft left when room.Find(left.Number) is { } member:
                member = member with { IsInactive = left.KeepsSeat };
                if (left.KeepsSeat)
                    room.Put(member);
                else
                    room.Drop(member.Number);
                MemberLeft?.Invoke(member);
                EventReceived?.Invoke(new RoomEvent(member.Number, RoomEvent.MemberLeft, null, left.Time, left.Place));
                break;
            case SeatLost lost when room.Find(lost.Number) is { } member:
                room.Drop(lost.Number);
                MemberLeft?.Invoke(member);
                // In a match he is only away.
                if (room.IsLobby)
                    EventReceived?.Invoke(new RoomEvent(lost.Number, RoomEvent.MemberLeft, null, lost.Time, lost.Place));
                break;
            case MasterSwitched switched when room.Find(switched.Number) is { } master:
                room.MasterNumber = master.Number;
                MasterSwitched?.Invoke(master);
                break;
            case RoomChanged changed:
                room.Change(changed);
                if (changed.Properties.Count == 0)
                    break;
                PropertiesChanged?.Invoke(changed.Properties);
                EventReceived?.Invoke(new RoomEvent(changed.Sender, RoomEvent.PropertiesChanged, null, changed.Time, changed.Place));
                break;
        }
    }

    void EnterRegion(string region)
    {
        Region = region;
        _link!.Send(new EnterRegion(region, _version, UserId, NickName));
    }

    void ReachMaster()
    {
        Become(RoomClientState.OnMaster);
        ConnectedToMaster?.Invoke();
    }

    void Count(PlayerCounts players) => (PlayersOnline, PlayersOutsideRooms) = players;

    void Become(RoomClientState state)
    {
        if (State == state)
            return;
        State = state;
        StateChanged?.Invoke(state);
    }

    /// <summary>Ends the connection without a further event.</summary>
    public void Dispose()
    {
        _link?.Close();
        _scout?.Close();
        _link = _scout = null;
        Room = null;
        State = RoomClientState.Disconnected;
    }
}
