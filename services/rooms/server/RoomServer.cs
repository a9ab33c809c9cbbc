using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Mercavia.Services;

/// <summary>
/// Keeps the rooms of its regions. Any thread may call it, but only one at a time for each client: rooms work side by side, and what one of
/// them tells follows from the order in which it's asked.
/// </summary>
sealed class RoomServer
{
    /// <summary>Of one user, alive at the same time. Players leave a room before they make another.</summary>
    const int MaxRoomsOfUser = 8;

    const int MaxClientsOfUser = 8;
    const int MaxNameLength = 200;

    const int MaxUsersSought = 500;

    /// <summary>Nobody reads more tables, or needs more to find one.</summary>
    const int MostListed = 100;

    /// <summary>Milliseconds after which a room is looked at again that failed, and the store that couldn't tell whether stakes were taken.</summary>
    const int Recovery = 10_000,
        AskAgain = 500;

    /// <summary>For stakes that are being taken as this process ends.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    readonly IReadOnlyCollection<string> _regions;
    readonly LimitWatch _limits;
    readonly RoomClock _clock;
    readonly Func<int> _draw;
    readonly RoomCounsel _counsel;
    readonly MatchRegister _matches;
    readonly RoomDirectory _rooms;
    readonly Hall _hall;

    // Where each user sat down last before a match.
    readonly ConcurrentDictionary<string, Room> _homes = new();
    readonly Crowd _crowd = new();
    readonly Agenda _agenda = new();
    readonly Tally _clients = new();
    readonly Lock _updating = new();
    volatile bool _isClosed;

    /// <param name="draw">Gives the numbers from which the chance of matches comes; null for those that nobody can foresee.</param>
    /// <param name="regions">As in <see cref="RoomHost"/>, like the next.</param>
    public RoomServer(
        TimeProvider time,
        Func<int>? draw = null,
        RoomCounsel? counsel = null,
        IReadOnlyCollection<string>? regions = null,
        LimitWatch? limits = null
    )
    {
        (Time, _clock, _limits) = (time, new(time), limits ?? new());
        _draw = draw ?? (static () => RandomNumberGenerator.GetInt32(1, int.MaxValue));
        (_regions, _counsel) = (regions ?? RoomRegions.Codes, counsel ?? new());
        _matches = new(_counsel);
        _rooms = new(_matches, _clock, _limits);
        _hall = new(_clock, TakeStakes, (ticket, match) =>
        {
            var room = CreateBeside(ticket.Home, ticket.Terms, match.Room);
            _rooms.Add(room);
            return room;
        });
    }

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

    public TimeProvider Time { get; }

    /// <inheritdoc cref="Hall.FindWaiting"/>
    public IReadOnlyList<WaitingRoom> FindWaiting()
    {
        lock (_updating)
            return _hall.FindWaiting();
    }

    /// <inheritdoc cref="LiveMatch.IsDeserted"/>
    public bool IsDeserted(string region, string version, string name) =>
        _rooms.Find(RoomPeer.ShardOf(region, version), name)?.Match is { IsDeserted: true };

    public IEnumerable<Room> Rooms => _rooms.All;

    /// <summary>Matches that are played.</summary>
    public int Matches => _rooms.All.Count(room => room.Match is { Noted.IsOver: false });

    /// <summary>Rooms of running matches from which residents were torn, by the end of an earlier process.</summary>
    public IEnumerable<WaitingRoom> FindTorn() => _rooms.All.Select(room => room.DescribeTorn()).OfType<WaitingRoom>();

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

    /// <summary>The service may call him to his match just now.</summary>
    static void InRoom(RoomPeer peer, Func<Room, bool> isDone)
    {
        while (peer.Room is { } room && !isDone(room)) { }
    }

    /// <summary>Does what falls due as time goes by. No client's request waits for that: at others' tables it may take long.</summary>
    public void Update()
    {
        // The last time isn't over yet.
        if (!_updating.TryEnter())
            return;
        try
        {
            while (!_isClosed && _agenda.TakeDue(_clock.Now) is { } room)
                Try(room, () =>
                {
                    if (room.Expire() is { } last)
                        Remove(room, last);
                    _hall.Look(room);
                });
            if (!_isClosed)
                _hall.Update();
        }
        catch (Exception e)
        {
            Failed?.Invoke($"Nobody could be seated: {e}");
        }
        finally
        {
            _updating.Exit();
        }
    }

    /// <summary>What goes wrong at one table is nobody else's trouble.</summary>
    void Try(Room room, Action look)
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

    /// <summary>Takes the stakes, however long the store needs to tell whether it has.</summary>
    async Task<IReadOnlyList<string>> TakeStakes(NotedMatch match)
    {
        while (true)
        {
            if (await _matches.Begin(match).ConfigureAwait(false) is { } missing)
                return missing;
            await Task.Delay(AskAgain).ConfigureAwait(false);
        }
    }

    RoomContext CreateContext(long reached = 0) => new(_clock.Renew(reached), _agenda, _matches, _draw, _limits);

    /// <param name="terms">As <see cref="Room.DescribeTerms"/> has them.</param>
    Room CreateBeside(Room other, RoomOptions terms, string name, string maker = "") =>
        new(other.Shard, maker, name, other.ListedIn, new RoomTable(name, terms, maker, _limits), CreateContext());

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
            case FindUsers { UserIds.Count: > 0 } find when _counsel.FindFriends is { } findFriends && peer.Shard != null:
                message = find with { UserIds = await findFriends(peer.UserId, find.UserIds).ConfigureAwait(false) };
                break;
            case SendEvent said when peer.Room != null && _counsel.MaySay is { } maySay:
                if (!await maySay(peer.UserId, peer.Number, (said.Code, said.Content)).ConfigureAwait(false))
                    return;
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
                    peer.Send(new RegionEntered(_crowd.Count(), peer.VoiceKey) { IsOfOtherVersion = !Fits(enter.Version) });
                break;
            case var _ when peer.Shard == null:
                break;
            case FindUsers find:
                peer.Send(
                    new UsersFound([
                        .. find.UserIds.Take(MaxUsersSought).Where(user => user is { Length: <= Room.MaxUserLength }).Select(Look),
                    ])
                    {
                        Players = _crowd.Count(),
                    }
                );
                break;
            default:
                if (peer.Room != null)
                    InRoom(peer, room => room.Receive(peer, message));
                else
                    ReceiveOutside(peer, message);
                break;
        }
    }

    bool Fits(string version) => _counsel.Fits?.Invoke(version) != false;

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
                        [.. _rooms.Find(peer, list.Lobby, list.Filter)?.Take(MostListed).Select(room => room.Listing) ?? []],
                        _crowd.Count()
                    )
                );
                break;
            case CreateRoom create:
                Answer(peer, Create(peer, create));
                break;
            case JoinRoom join:
                Answer(peer, _rooms.Find(peer, join.Name) is { } room ? Join(peer, room) : RoomRefusal.UnknownRoom);
                break;
            case RejoinRoom rejoin:
                Answer(peer, _rooms.Find(peer, rejoin.Name)?.Rejoin(peer) ?? (peer.Room == null ? RoomRefusal.UnknownRoom : null));
                break;
            case GiveUpSeats given:
                if (_homes.TryGetValue(peer.UserId, out var home))
                    home.GiveUpSeat(peer);
                if (given.AlsoMatch && _matches.Find(peer.UserId) is { } match)
                    match.Do((LiveMatch live) => live.LeaveLost(peer.UserId));
                break;
            case JoinRandomRoom random:
                if (_rooms.Find(peer, random.Lobby, random.Filter) is not { } found)
                    Refuse(peer, RoomRefusal.InvalidRequest, "The filter makes no sense.");
                else if (!found.Exists(room => Join(peer, room) == null))
                    Refuse(peer, RoomRefusal.NoMatch);
                else
                    Settle(peer);
                break;
        }
    }

    void Answer(RoomPeer peer, RoomRefusal? refusal)
    {
        if (refusal is { } reason)
            Refuse(peer, reason);
        else
            Settle(peer);
    }

    /// <summary>He has sat down: nobody waits for him elsewhere.</summary>
    void Settle(RoomPeer peer)
    {
        if (peer.Room is not { Phase: Lobby } home)
            return;
        _homes.TryGetValue(peer.UserId, out var former);
        _homes[peer.UserId] = home;
        if (former != home)
            former?.GiveUpSeat(peer);
    }

    /// <summary>
    /// Lets somebody sit down in a room. Among strangers everybody has a lobby of his own, and so have the residents who play against two friends: the service
    /// seats them together.
    /// </summary>
    RoomRefusal? Join(RoomPeer peer, Room room)
    {
        if (
            room.Phase is not HomeLobby
            || room.HasSeat(peer.UserId)
            || room.Table.IsForFriends && !(peer.IsResident && room.Listing.PlayerCount > 1)
        )
        {
            var refusal = room.Join(peer);
            // He was cut off from his seat there, or his other device has left it.
            return refusal == RoomRefusal.UserInside ? room.Rejoin(peer) : refusal;
        }
        Room home;
        // He may tell his friends its number.
        do home = CreateBeside(room, room.DescribeTerms(), MatchProtocol.CreateName(room.Name), peer.UserId);
        while (!_rooms.Take(home));
        home.Become(new HomeLobby(home) { With = room });
        return home.Join(peer);
    }

    RoomRefusal? Create(RoomPeer peer, CreateRoom create)
    {
        // A name that reads like another table's number would lead its guests astray.
        if (
            create.Name.Length is 0 or > MaxNameLength
            || !create.Name.All(static sign => sign is >= ' ' and <= '~')
            || create.Name.All(char.IsAsciiDigit)
            || create.Lobby.Length > MaxNameLength
            || create.Options.MaxPlayers < 1
            || !MatchProtocol.IsSound(create.Name, create.Options.Properties)
            // Without a table there is nothing to join there but the matches of before an update.
            || !Fits(peer.Version)
            || _rooms.All.Count(room => room.Maker == peer.UserId) >= MaxRoomsOfUser
            // Who tries names finds out which numbers are taken.
            || !_rooms.MayLook(peer)
        )
            return RoomRefusal.InvalidRequest;
        var table = new RoomTable(create.Name, create.Options, peer.UserId, _limits);
        var room = new Room(peer.Shard!, peer.UserId, create.Name, create.Lobby, table, CreateContext());
        if (!_rooms.Take(room))
            return RoomRefusal.NameTaken;
        room.Become(Lobby.Create(room));
        var meeting = _rooms.Meet(room);
        if (meeting == room)
            return room.Join(peer, isNew: true);
        _rooms.Remove(room);
        return meeting.Join(peer);
    }

    /// <param name="last">What it was before it closed.</param>
    void Remove(Room room, Phase last)
    {
        // It may be looked at again after its end.
        if (!_rooms.Remove(room))
            return;
        foreach (string user in room.Visitors)
            _homes.TryRemove(KeyValuePair.Create(user, room));
        if (last is not LiveMatch match)
            return;
        _matches.Remove(room, match.Noted);
        MatchClosed?.Invoke(match.Noted, match.CopyLog());
    }

    /// <summary>Says nothing more to anybody, and hands over all rooms.</summary>
    public IReadOnlyList<SavedRoom> Close()
    {
        _isClosed = true;
        lock (_updating)
            _hall.Close(Patience);
        return [.. _rooms.All.Select(room => room.HandOver()).OfType<SavedRoom>()];
    }

    /// <summary>Takes up what an earlier process has handed over, before any client comes.</summary>
    public void TakeUp(SavedRoom saved)
    {
        // An update has come between: who waits there has to get the new game first.
        if (saved.Match == null && !Fits(saved.Version))
            return;
        var room = new Room(saved, CreateContext(saved.Time));
        _rooms.Add(room);
        if (saved.Match == null)
            foreach (var seat in saved.Seats)
                _homes[seat.UserId] = room;
    }

    /// <summary>The match that a user plays in. Whoever asks waits for nobody at its table.</summary>
    public NotedMatch? FindNoted(string userId) => _matches.Find(userId)?.Match?.Noted;

    /// <summary>The same, with what has been told in its room so far.</summary>
    public (NotedMatch Match, MatchLog Log)? FindMatch(string userId) => Open(_matches.Find(userId));

    /// <summary>One that somebody has played in, wherever he plays now; null when its room is gone.</summary>
    public (NotedMatch Match, MatchLog Log)? FindMatch(string userId, string id) =>
        _matches.FindByMatch(id) is { } room && room.Match?.Noted.Players.Contains(userId) == true ? Open(room) : null;

    /// <summary>It may close at any moment.</summary>
    static (NotedMatch Match, MatchLog Log)? Open(Room? room) =>
        room?.Ask<LiveMatch, (NotedMatch, MatchLog)?>(static match => (match.Noted, match.CopyLog()));

    /// <summary>Its log tells who has won.</summary>
    public void EndMatch(string id) => _matches.FindByMatch(id)?.Do((LiveMatch match) => match.End());

    void Refuse(RoomPeer peer, RoomRefusal reason, string? message = null)
    {
        // The room may have been closed for the next process since he asked.
        if (!_isClosed)
            peer.Send(new RoomRefused(reason, message ?? reason.ToString()));
    }
}
