using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Mercavia.Services;

/// <summary>
/// Keeps the rooms of its regions. Any thread may call it, but only one at a time for each client: rooms work side by side, and what one of
/// them tells follows from the order in which it's asked.
/// </summary>
/// <param name="draw">Gives the numbers from which the chance of matches comes; null for those that nobody can foresee.</param>
/// <param name="regions">As in <see cref="RoomHost"/>, like the next.</param>
sealed class RoomServer(
    TimeProvider time,
    Func<int>? draw = null,
    RoomCounsel? counsel = null,
    IReadOnlyCollection<string>? regions = null,
    LimitWatch? limits = null
)
{
    /// <summary>Milliseconds for which somebody may come to a table that is gone: he was invited, or his program remembers it.</summary>
    const int Invitation = 2 * 3_600_000;

    /// <summary>Of one user, alive at the same time. Players leave a room before they make another.</summary>
    const int MaxRoomsOfUser = 8;

    /// <summary>Who looks for others finds a table, or waits at his own.</summary>
    const int MaxRoomsPerHour = 400;

    const int MaxClientsOfUser = 8;
    const int MaxNameLength = 200;

    /// <summary>In characters. Filters name everybody whom a player has blocked.</summary>
    const int MaxFilterLength = 16 * 1024;

    /// <summary>Times that a user may look for tables in a minute. A filter counts once more for each so many characters.</summary>
    const int MostSearches = 200,
        SearchLength = 4096;

    const int MaxUsersSought = 500;

    /// <summary>Tables that have closed, and the milliseconds in which somebody may still look for them.</summary>
    const int MostRemembered = 1000,
        Memory = 60_000;

    /// <summary>Nobody reads more tables, or needs more to find one.</summary>
    const int MostListed = 100;

    /// <summary>Milliseconds after which a room that failed is looked at again.</summary>
    const int Recovery = 10_000;

    readonly IReadOnlyCollection<string> _regions = regions ?? RoomRegions.Codes;
    readonly LimitWatch _limits = limits ?? new LimitWatch();
    readonly RoomClock _clock = new(time);
    readonly Crowd _crowd = new();
    readonly Agenda _agenda = new();
    readonly ConcurrentDictionary<(string Shard, string Name), ServerRoom> _rooms = new();
    readonly ConcurrentDictionary<(string Shard, string Number), ServerRoom> _numbers = new();
    readonly RoomCounsel _counsel = counsel ?? new RoomCounsel();
    readonly MatchRegister _matches = new(counsel ?? new RoomCounsel());
    readonly Tally _clients = new();

    // Nobody finds a private table by trying all numbers: neither by asking for them, nor by opening tables until one has a number already.
    readonly RecentCounts _wrongNumbers = new(RecentCounts.Hour),
        _opened = new(RecentCounts.Hour);
    readonly RecentCounts _searches = new(RecentCounts.Minute);
    readonly ConcurrentQueue<(IReadOnlyDictionary<string, object?> Table, long Until)> _gone = [];

    // Numbers of tables that are gone, who had made them, and until when nobody else gets them.
    readonly ConcurrentDictionary<(string Shard, string Number), (string Maker, long Until)> _former = [];
    readonly ConcurrentQueue<(string Shard, string Number)> _formerNumbers = [];
    readonly Lock _wishes = new(),
        _seating = new();
    volatile bool _isClosed;
    readonly Func<int> _draw = draw ?? (static () => RandomNumberGenerator.GetInt32(1, int.MaxValue));

    /// <summary>The room of a match is gone, and with it everybody who played there. This is its last log.</summary>
    public event Action<NotedMatch, MatchLog>? MatchClosed;

    /// <summary>Tells what went wrong in a room by itself. The others go on.</summary>
    public event Action<string>? Failed;

    /// <param name="send">Takes what the server says to the new client.</param>
    /// <param name="cut">Ends the client's line.</param>
    /// <param name="voiceKey">As in <see cref="RegionEntered"/>.</param>
    public RoomPeer Connect(Action<Letter> send, Action cut, string? voiceKey = null) => new(_crowd, send, cut) { VoiceKey = voiceKey };

    /// <summary>Connects a client of the server's own. It doesn't count among those who are online.</summary>
    public RoomPeer ConnectResident(Action<Letter> send, Action cut) => new(new Crowd(), send, cut) { IsResident = true };

    public TimeProvider Time => time;

    /// <summary>All rooms where a match may still begin.</summary>
    public IEnumerable<WaitingRoom> FindWaiting() => _rooms.Select(entry => entry.Value.Describe()).OfType<WaitingRoom>();

    /// <summary>One of them; null when there is none by that name.</summary>
    public WaitingRoom? FindWaiting(string region, string version, string name) => Find(region, version, name)?.Describe();

    /// <inheritdoc cref="ServerRoom.Deserters"/>
    public IReadOnlyList<string> FindDeserters(string region, string version, string name) => Find(region, version, name)?.Deserters ?? [];

    /// <inheritdoc cref="StrangersRoom.ExpectNoResident"/>
    public void ExpectNoResident(WaitingRoom table, string userId) =>
        (Find(table.Region, table.Version, table.Room.Name) as StrangersRoom)?.ExpectNoResident(userId);

    /// <summary>Matches that are played.</summary>
    public int Matches => _rooms.Count(entry => entry.Value.Match is { IsOver: false });

    /// <summary>Rooms of running matches from which residents were torn, by the end of an earlier process.</summary>
    public IEnumerable<WaitingRoom> FindTorn() => _rooms.Select(entry => entry.Value.DescribeTorn()).OfType<WaitingRoom>();

    /// <summary>People who are connected.</summary>
    public int Online => _crowd.Count().Online - _crowd.Elsewhere;

    /// <summary>Who is connected to the servers of other regions, and since when.</summary>
    public IReadOnlyDictionary<string, DateTime> Others
    {
        get;
        set
        {
            _crowd.Elsewhere = value.Count;
            field = value;
        }
    } = new Dictionary<string, DateTime>();

    /// <summary>The client's line is dead, whoever ended it. Call it once.</summary>
    /// <param name="hasHungUp">The client did, in due form.</param>
    public void Disconnect(RoomPeer peer, bool hasHungUp)
    {
        if (peer.Shard != null && _clients.Add(peer.UserId, -1) == 0 && !peer.IsResident)
            _crowd.Connect(-1);
        InRoom(peer, room => room.Lose(peer, hasHungUp));
    }

    /// <summary>The service may bring him to another room just now.</summary>
    static void InRoom(RoomPeer peer, Func<ServerRoom, bool> isDone)
    {
        while (peer.Room is { } room && !isDone(room)) { }
    }

    /// <summary>Does what falls due as time goes by. No client's request waits for that: at others' tables it may take long.</summary>
    public void Update()
    {
        // One for each game in which people wait.
        Dictionary<string, PricedRoom> changed = [];
        while (_agenda.TakeDue(_clock.Now) is { } room)
            Try(room, () =>
            {
                if (room.Expire())
                    Remove(room);
                else if (room is PricedRoom { Stage: <= Stage.Counting } lobby)
                    changed[lobby.Game] = lobby;
            });
        foreach (var (game, room) in changed)
            Try(room, () => Seat(game));
    }

    /// <summary>What goes wrong at one table is nobody else's trouble.</summary>
    void Try(ServerRoom room, Action look)
    {
        try
        {
            look();
        }
        catch (Exception e)
        {
            Failed?.Invoke($"The room {room.Name} failed: {e}");
            _agenda.Add(room, _clock.Now + Recovery);
        }
    }

    /// <summary>Seats all who wait for the same. See <see cref="Seating"/>.</summary>
    void Seat(string game)
    {
        // One at a time is brought anywhere.
        lock (_seating)
        {
            var rooms = _rooms.Values.OfType<PricedRoom>().Where(room => room.Match == null && room.Game == game).ToList();
            if (_isClosed)
                return;
            Seat(rooms.OfType<StrangersRoom>().ToList());
            Seat(rooms.OfType<PairRoom>().ToList());
        }
    }

    void Seat(List<StrangersRoom> rooms)
    {
        if (rooms is not [var like, ..])
            return;
        HashSet<StrangersRoom> taken = [];
        List<(Ticket Ticket, StrangersRoom There)> moves = [];
        foreach (var table in Seating.Arrange(rooms.SelectMany(room => room.Tickets), like.FewestPlayers, like.MaxPlayers))
        {
            // They meet where it's counted already, or where most are: somebody may still read there what is played.
            var there = table
                .Select(ticket => (StrangersRoom)ticket.Table)
                .OrderByDescending(room => (room.Stage, room.Listing.PlayerCount))
                .FirstOrDefault(taken.Add)
                ?? OpenTable(like);
            moves.AddRange(table.Where(ticket => ticket.Table != there).Select(ticket => (ticket, there)));
        }
        // Some have to go before others can come.
        while (moves.RemoveAll(move => ((StrangersRoom)move.Ticket.Table).Bring(move.Ticket.Players[0].UserId, move.There)) > 0) { }
    }

    static void Seat(List<PairRoom> rooms)
    {
        const int Players = MatchProtocol.MostPlayers;
        foreach (var table in Seating.Arrange(rooms.Select(room => room.FindTicket()).OfType<Ticket>(), Players, Players))
            if (table is [{ Table: PairRoom host }, { Table: PairRoom guest }])
                host.Welcome(guest);
    }

    /// <summary>The service opens one itself, where the same is played.</summary>
    StrangersRoom OpenTable(StrangersRoom like)
    {
        while (true)
        {
            var room = new StrangersRoom(like.Shard, "", like.Copy($"{Guid.NewGuid()}"), CreateContext());
            if (Add(room))
                return room;
        }
    }

    RoomContext CreateContext(long reached = 0) => new(_clock.Renew(reached), _agenda, _matches, _draw, _limits);

    /// <summary>By its number others find it, and find back: nobody makes another one that has the same.</summary>
    bool Add(ServerRoom room) =>
        !IsOfOther(room)
        && _numbers.TryAdd((room.Shard, MatchProtocol.ShortNameOf(room.Name)), room)
        && _rooms.TryAdd((room.Shard, room.Name), room);

    /// <summary>The best first: that where somebody waits longest, so that all who look for others meet.</summary>
    /// <param name="userId">For whom it's the best.</param>
    IEnumerable<ServerRoom> Sort(IEnumerable<ServerRoom> rooms, string userId)
    {
        var last = _matches.Find(userId);
        return rooms
            // Of running matches that where he staked last.
            .OrderByDescending(room => room.Match != null && room.HasPrice)
            .ThenByDescending(room => room.Match != null && room == last)
            .ThenBy(room => room.WaitsSince ?? long.MaxValue)
            .ThenByDescending(room => room.Listing.PlayerCount)
            .ThenBy(room => room.Name, StringComparer.Ordinal);
    }

    /// <summary>Asks about a request whatever only others know, and carries it out. Meanwhile the client's next one waits.</summary>
    public async ValueTask Hear(RoomPeer peer, RoomMessage message)
    {
        switch (message)
        {
            // Else others would have to read it first.
            case SendEvent { Content: byte[] content } said when content.Length > MatchProtocol.FindMost(said.Code):
                peer.Cut();
                return;
            // Nor may it break the lines of those who hear it.
            case SendVoice said when !VoiceLine.Carries(said.Frame):
                peer.Cut();
                return;
            case SendEvent said when peer.Room != null && _counsel.MaySay is { } maySay:
                if (!await maySay(peer.UserId, peer.Number, (said.Code, said.Content)).ConfigureAwait(false))
                    return;
                break;
            // Some say it again and again.
            case Agree { IsWilling: true } answer when peer.Room is PricedRoom room && room.Awaits(peer, answer):
                foreach (var other in _rooms.Values.OfType<PricedRoom>())
                    if (other != room)
                        other.LetGo(peer.UserId);
                break;
        }
        Receive(peer, message);
    }

    /// <summary>Carries out a request. One that no client of ours would make is passed over.</summary>
    public void Receive(RoomPeer peer, RoomMessage message)
    {
        // Who is refused gives up; who gets no answer asks the next process.
        if (_isClosed)
            return;
        switch (message)
        {
            case EnterRegion enter when peer.Shard == null:
                // Every room tells the name to all who are there.
                if (!_regions.Contains(enter.Region) || Math.Max(enter.Version.Length, enter.NickName.Length) > MaxNameLength)
                {
                    peer.Cut();
                    break;
                }
                peer.Enter(enter);
                int clients = _clients.Add(peer.UserId, 1);
                // A game looks round for tables with a second one.
                if (clients == 1 && !peer.IsResident)
                    _crowd.Connect(1);
                if (clients > MaxClientsOfUser)
                    peer.Cut();
                else
                    peer.Send(new RegionEntered(_crowd.Count(), peer.VoiceKey));
                break;
            case var _ when peer.Shard == null:
                break;
            case FindUsers find:
                peer.Send(
                    new UsersFound([
                        .. find.UserIds.Take(MaxUsersSought).Where(user => user is { Length: <= ServerRoom.MaxUserLength }).Select(Look),
                    ])
                );
                break;
            case LeaveRoom leave when peer.Room != null:
                InRoom(peer, room => room.Leave(peer, leave.KeepSeat));
                peer.Send(new RoomLeft(_crowd.Count()));
                break;
            default:
                if (peer.Room != null)
                    InRoom(peer, room => room.Receive(peer, message));
                else
                {
                    ReceiveOutside(peer, message);
                    if (peer.Room != null)
                        LeaveOthers(peer);
                }
                break;
        }
    }

    /// <summary>Friends from whom he was cut off wait for him no longer, in whatever region.</summary>
    void LeaveOthers(RoomPeer peer)
    {
        foreach (var other in _rooms.Values.Where(other => other != peer.Room && (other.IsAmongFriends || !other.HasPrice)))
            other.GiveUpSeat(peer);
    }

    UserPresence Look(string user) =>
        new(user, _clients.Has(user) || Others.ContainsKey(user), _matches.Find(user)?.IsPlaying(user) == true);

    void ReceiveOutside(RoomPeer peer, RoomMessage message)
    {
        switch (message)
        {
            case EnterLobby enter:
                peer.Send(new LobbyEntered(enter.Lobby, _crowd.Count()));
                break;
            case ListRooms list:
                peer.Send(
                    new RoomsListed(
                        [.. Find(peer, list.Lobby, list.Filter)?.Take(MostListed).Select(room => room.ListFor(peer.UserId)) ?? []],
                        _crowd.Count()
                    )
                );
                break;
            case CreateRoom { Instead: { } wish } create:
                // One after the other, so that the second finds the first one's room. No match makes them wait.
                lock (_wishes)
                    if (Find(peer, create.Lobby, wish)?.FindAll(room => room.Match == null) is not { } others || !JoinFirst(peer, others))
                        Create(peer, create);
                break;
            case CreateRoom create:
                Create(peer, create);
                break;
            case JoinRoom join:
                if (Find(peer, join.Name) is not { } room)
                    Refuse(peer, RoomRefusal.UnknownRoom);
                // He may belong there, and play elsewhere with his friend; or be at home again.
                else if ((FindSeat(peer, join.Name) ?? room).Join(peer) is { } refusal)
                    // Among strangers he waits at a table of his own, until the service has seated him.
                    if (refusal == RoomRefusal.Full && room is StrangersRoom table && !peer.IsResident)
                        OpenTable(table).Join(peer);
                    else
                        Refuse(peer, refusal);
                break;
            case RejoinRoom rejoin:
                if (FindSeat(peer, rejoin.Name) is not { } kept)
                    Refuse(peer, RoomRefusal.UnknownRoom);
                else if (kept.Rejoin(peer) is { } haste)
                    Refuse(peer, haste);
                break;
            // It looks at as many tables as a search.
            case GiveUpSeats given when _searches.Add(peer.UserId, _clock.Now) <= MostSearches:
                LeaveOthers(peer);
                if (given.AlsoMatch && _matches.Find(peer.UserId) is { } match)
                    match.LeaveLost(peer.UserId);
                break;
            case JoinRandomRoom random:
                if (Find(peer, random.Lobby, random.Filter) is not { } matches)
                    Refuse(peer, RoomRefusal.InvalidRequest, "The filter makes no sense.");
                else if (!JoinFirst(peer, matches))
                    Refuse(peer, RoomRefusal.NoMatch);
                break;
        }
    }

    /// <summary>He may have a seat there, from which he was cut off, or where his other device has left him.</summary>
    static bool JoinFirst(RoomPeer peer, List<ServerRoom> rooms) =>
        rooms.Exists(room => room.Join(peer) is not { } refusal || refusal == RoomRefusal.UserInside && room.Rejoin(peer) == null);

    void Create(RoomPeer peer, CreateRoom create)
    {
        // A name that reads like another table's number would lead its guests astray.
        if (
            create.Name.Length is 0 or > MaxNameLength
            || !create.Name.All(static sign => sign is >= ' ' and <= '~')
            || create.Name.All(char.IsAsciiDigit)
            || create.Lobby.Length > MaxNameLength
            || create.Options.MaxPlayers < 1
            || !MatchProtocol.IsSound(create.Name, create.Options.Properties)
        )
            Refuse(peer, RoomRefusal.InvalidRequest);
        else if (!peer.IsResident && _opened.Add(peer.UserId, _clock.Now) > MaxRoomsPerHour)
            Refuse(peer, RoomRefusal.InvalidRequest, "The user has opened too many rooms.");
        else if (_rooms.Values.Count(room => room.IsKeptBy(peer.UserId)) >= MaxRoomsOfUser)
            Refuse(peer, RoomRefusal.InvalidRequest, "The user has too many rooms.");
        else
        {
            var room = ServerRoom.Create(peer.Shard!, peer.UserId, create, CreateContext());
            bool isNew = Add(room);
            RoomRefusal? refusal = RoomRefusal.NameTaken;
            try
            {
                if (isNew)
                    refusal = room.Join(peer);
            }
            finally
            {
                if (refusal != null)
                    Remove(room);
            }
            if (refusal is { } reason)
                Refuse(peer, reason);
        }
    }

    void Remove(ServerRoom room)
    {
        // It may be looked at again after its end.
        if (!_rooms.TryRemove(KeyValuePair.Create((room.Shard, room.Name), room)))
            return;
        _gone.Enqueue((room.Listing.Properties, _clock.Now + Memory));
        while (_gone.Count > MostRemembered)
            _gone.TryDequeue(out _);
        if (room.Match is { } match)
        {
            _matches.Remove(room);
            MatchClosed?.Invoke(match, room.CopyLog());
        }
        var number = (room.Shard, MatchProtocol.ShortNameOf(room.Name));
        // Who finds a table of strangers in a list that is a moment old mustn't come to another one. No game opens such a one again.
        _former[number] = (room is StrangersRoom ? "" : room.Maker, _clock.Now + Invitation);
        _numbers.TryRemove(KeyValuePair.Create(number, room));
        _formerNumbers.Enqueue(number);
        while (_formerNumbers.TryPeek(out var oldest) && !(_former.GetValueOrDefault(oldest).Until > _clock.Now))
            if (_formerNumbers.TryDequeue(out oldest))
                _former.TryRemove(oldest, out _);
    }

    /// <summary>Somebody else's table had this number lately: who remembers it, or was invited there, would come here.</summary>
    bool IsOfOther(ServerRoom room) =>
        _former.TryGetValue((room.Shard, MatchProtocol.ShortNameOf(room.Name)), out var former)
        && former.Maker != room.Maker
        && _clock.Now < former.Until;

    /// <summary>Says nothing more to anybody, and hands over all rooms.</summary>
    public IReadOnlyList<SavedRoom> Close()
    {
        _isClosed = true;
        lock (_seating)
            foreach (var room in _rooms.Values.OfType<PairRoom>())
                room.EndVisit();
        return [.. _rooms.Values.Select(room => room.HandOver()).OfType<SavedRoom>()];
    }

    /// <summary>Takes up what an earlier process has handed over, before any client comes.</summary>
    public void TakeUp(SavedRoom saved)
    {
        var room = ServerRoom.TakeUp(saved, CreateContext(saved.Time));
        _rooms[(room.Shard, room.Name)] = room;
        _numbers[(room.Shard, MatchProtocol.ShortNameOf(room.Name))] = room;
    }

    /// <summary>The match that a user plays in, and what has been told in its room so far.</summary>
    public (NotedMatch Match, MatchLog Log)? FindMatch(string userId) =>
        _matches.Find(userId) is { Match: { } match } room ? (match, room.CopyLog()) : null;

    /// <summary>One that somebody has played in, wherever he plays now; null when its room is gone.</summary>
    public (NotedMatch Match, MatchLog Log)? FindMatch(string userId, string id) =>
        _matches.FindByMatch(id) is { Match: { } match } room && match.Players.Contains(userId) ? (match, room.CopyLog()) : null;

    /// <summary>Its log tells who has won.</summary>
    public void EndMatch(string id) => _matches.FindByMatch(id)?.EndMatch();

    void Refuse(RoomPeer peer, RoomRefusal reason, string? message = null)
    {
        // The room may have been closed for the next process since he asked.
        if (!_isClosed)
            peer.Send(new RoomRefused(reason, message ?? reason.ToString()));
    }

    ServerRoom? Find(string region, string version, string name) => _rooms.GetValueOrDefault((RoomPeer.ShardOf(region, version), name));

    ServerRoom? Find(RoomPeer peer, string name) => _rooms.GetValueOrDefault((peer.Shard!, name));

    /// <summary>Where somebody sits who was cut off from the room of that name: the service may have brought him elsewhere since.</summary>
    ServerRoom? FindSeat(RoomPeer peer, string name) =>
        Find(peer, name)?.FindSeatOf(peer.UserId)
        ?? _rooms.Values.FirstOrDefault(room =>
            room is PricedRoom { Match: null } && room.Shard == peer.Shard && room.FindSeatOf(peer.UserId) == room
        );

    /// <summary>Rooms for a user, the best first. Null when the filter makes no sense.</summary>
    List<ServerRoom>? Find(RoomPeer peer, string lobby, string filter)
    {
        if (filter.Length > MaxFilterLength)
            return null;
        if (!peer.IsResident && _searches.Add(peer.UserId, _clock.Now, 1 + filter.Length / SearchLength) > MostSearches)
        {
            peer.Cut();
            return [];
        }
        RoomFilter condition;
        try
        {
            condition = new RoomFilter(filter);
        }
        catch (FormatException)
        {
            return null;
        }
        // Who has guessed too often still finds back to where he plays.
        bool isGuessing = condition.IsByNumber && _wrongNumbers.Of(peer.UserId, _clock.Now) >= _limits.Now.WrongTablesPerHour;
        var matching = _rooms
            .Select(entry => entry.Value)
            .Where(room =>
                room.Shard == peer.Shard
                // Who plays there finds it whatever its maker called its lobby.
                && (room.Lobby == lobby || room.Match?.Players.Contains(peer.UserId) == true)
                && room.IsOpenTo(peer.UserId)
                && (!isGuessing || room.Match?.Players.Contains(peer.UserId) == true)
                // Only who knows of it comes back to an empty one, or plays there.
                && (room.Listing.PlayerCount > 0 || condition.IsByNumber || room.Match != null)
                && condition.Matches(room.Listing.Properties, () => room.HasCompanyFor(peer.UserId))
            )
            .ToList();
        List<ServerRoom> found = [.. Sort(matching.Where(room => !room.TurnsAway(peer.UserId)), peer.UserId)];
        if (isGuessing)
            return found;
        // A table may have closed while somebody was on his way there, or its match has begun without him.
        var tables = _rooms
            .Values.Where(room => room.Shard == peer.Shard && room.Match != null)
            .Concat(matching)
            .Select(room => room.Listing.Properties)
            .Concat(_gone.Where(gone => _clock.Now < gone.Until).Select(gone => gone.Table));
        for (int wrong = condition.IsByNumber ? condition.CountWrong(tables) : 0; wrong > 0; wrong--)
            if (_wrongNumbers.Add(peer.UserId, _clock.Now) >= _limits.Now.WrongTablesPerHour)
                _limits.Note(nameof(ServerLimits.WrongTablesPerHour), peer.UserId);
        return found;
    }
}
