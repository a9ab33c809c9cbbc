/*
 * Routes each client's requests to the rooms of its shard and answers them. Connect adds a peer,
 * and until EnterRegion has given it a shard, only Ping is answered. After that Receive chooses by
 * peer.Room: ReceiveOutside finds, creates and joins rooms, ReceiveInside acts on the room the
 * peer sits in. The seats, and who is told what, are the business of ServerRoom. The lists have no
 * lock, so calls must come one after another.
 */
namespace Mercavia.Services;

/// <summary>
/// Keeps the rooms of all regions. It handles one message at a time, in the order in which its caller hands them over, and what it
/// tells its clients follows from that order alone.
/// </summary>
sealed class RoomServer(TimeProvider time)
{
    /// <summary>
    /// Offered to each new client, and the only regions that EnterRegion accepts.
    /// </summary>
    static readonly string[] Codes = ["eu", "us", "asia", "ru"];

    readonly List<RoomPeer> _peers = [];
    /// <summary>
    /// In order of creation, which settles ties when a random room is chosen.
    /// </summary>
    readonly List<ServerRoom> _rooms = [];

    /// <summary>The least number of players that clients are told. The game warns players when few are online.</summary>
    public int LeastPlayersShown { get; init; } = 100;

    public int Clients => _peers.Count;

    /// <param name="send">Takes what the server says to the new client.</param>
    /// <param name="cut">Ends the client's line.</param>
    public RoomPeer Connect(Action<RoomMessage> send, Action cut)
    {
        var peer = new RoomPeer(send, cut);
        _peers.Add(peer);
        send(new Regions(Codes));
        return peer;
    }

    /// <summary>The client's line is dead, whoever ended it.</summary>
    public void Disconnect(RoomPeer peer)
    {
        // False for a peer that RemoveMember has already taken out. Otherwise the seat is kept for
        // a RejoinRoom, if the room keeps seats at all.
        if (_peers.Remove(peer))
            peer.Room?.Leave(peer, keepSeat: true, time.GetTimestamp());
    }

    /// <summary>Does what falls due as time goes by.</summary>
    public void Update()
    {
        // Backwards, as RemoveAt moves the later rooms down by one.
        for (var i = _rooms.Count - 1; i >= 0; i--)
            if (_rooms[i].Expire(time))
                _rooms.RemoveAt(i);
    }

    /// <summary>Carries out a request. One that no client of ours would make is passed over.</summary>
    public void Receive(RoomPeer peer, RoomMessage message)
    {
        // A client who was thrown out may still deliver messages until his line has ended.
        if (!_peers.Contains(peer))
            return;
        // Seats and rooms whose time is up must be gone before the request looks at them, even if
        // the timer hasn't come round yet.
        Update();
        switch (message)
        {
            case Ping:
                peer.Send(new Pong());
                break;
            // Works once for each line: a second EnterRegion matches no case further down, so a
            // peer never changes shard.
            case EnterRegion enter when peer.Shard == null:
                if (!Codes.Contains(enter.Region))
                {
                    peer.Cut();
                    break;
                }
                peer.Enter(enter);
                peer.Send(new RegionEntered(Count()));
                break;
            // Whatever gets past this has a shard, which Create relies on.
            case var _ when peer.Shard == null:
                break;
            case FindUsers find:
                // Looks through the peers of all shards, and each id asked for gets an answer,
                // known or not.
                peer.Send(
                    new UsersFound([
                        .. find.UserIds.Select(id => new UserPresence(
                            id,
                            _peers.Exists(other => other.UserId == id && other.Shard != null)
                        )),
                    ])
                );
                break;
            default:
                if (peer.Room == null)
                    ReceiveOutside(peer, message);
                else
                    ReceiveInside(peer, peer.Room, message);
                break;
        }
    }

    void ReceiveOutside(RoomPeer peer, RoomMessage message)
    {
        switch (message)
        {
            case EnterLobby enter:
                peer.Send(new LobbyEntered(enter.Lobby, Count()));
                break;
            case ListRooms list:
                // A senseless filter gives an empty list here, while JoinRandomRoom refuses it.
                peer.Send(new RoomsListed([.. Find(peer, list.Lobby, list.Filter)?.Select(room => room.List()) ?? []], Count()));
                break;
            case CreateRoom create:
                Create(peer, create);
                break;
            case JoinRoom join:
                Join(peer, Find(peer, join.Name), join.ExpectedUsers);
                break;
            case RejoinRoom rejoin:
                if (Find(peer, rejoin.Name) is not { } left)
                    Refuse(peer, RoomRefusal.UnknownRoom);
                else if (!left.Rejoin(peer))
                    Refuse(peer, RoomRefusal.UnknownRoom, "The seat is lost.");
                break;
            case JoinRandomRoom random:
                // Takes the fullest room that still has space for the whole party, the oldest if
                // several are equal. With rooms of 3 and 2 out of 4, nobody else expected, a
                // player who brings one friend gets the second, as 3 + 2 is more than 4.
                if (Find(peer, random.Lobby, random.Filter) is not { } matches)
                    Refuse(peer, RoomRefusal.InvalidRequest, "The filter makes no sense.");
                else if (
                    matches.Where(room => room.Refusal(peer, random.ExpectedUsers) == null).MaxBy(room => room.PlayerCount) is { } best
                )
                    Join(peer, best, random.ExpectedUsers);
                else
                    Refuse(peer, RoomRefusal.NoMatch);
                break;
        }
    }

    void ReceiveInside(RoomPeer peer, ServerRoom room, RoomMessage message)
    {
        switch (message)
        {
            case LeaveRoom leave:
                // Leaves first, so that the counts sent next already have him outside.
                room.Leave(peer, leave.KeepSeat, time.GetTimestamp());
                peer.Send(new RoomLeft(Count()));
                break;
            case ChangeRoom change:
                room.Change(peer, change);
                break;
            // Events with codes from FirstOwnCode upwards match no case and are dropped.
            case SendEvent { Code: < RoomEvent.FirstOwnCode } sent:
                room.Spread(peer, sent);
                break;
            case ChooseVoiceGroups choice:
                peer.VoiceGroups = choice.Groups;
                break;
            case SendVoice voice:
                room.Spread(peer, voice);
                break;
            case AppointMaster appoint when room.IsMaster(peer):
                room.Appoint(appoint.Number);
                break;
            case RemoveMember remove when room.IsMaster(peer):
                // Null when the number is unknown or the member is away; there is no line to cut
                // then. Taking the peer off the list before the cut makes its later Disconnect do
                // nothing.
                if (room.Remove(remove.Number) is { } removed)
                {
                    _peers.Remove(removed);
                    removed.Cut();
                }
                break;
        }
    }

    void Create(RoomPeer peer, CreateRoom create)
    {
        // A name has to be unique only within its shard, as Find compares both.
        if (create.Name == "" || create.Options.MaxPlayers < 1)
            Refuse(peer, RoomRefusal.InvalidRequest);
        else if (Find(peer, create.Name) != null)
            Refuse(peer, RoomRefusal.NameTaken);
        else
        {
            var room = new ServerRoom(peer.Shard!, create);
            _rooms.Add(room);
            // The creator passes the same check as anybody: with MaxPlayers 2 and two others
            // expected he is refused as Full.
            Join(peer, room, create.ExpectedUsers);
        }
    }

    static void Join(RoomPeer peer, ServerRoom? room, IReadOnlyList<string> expectedUsers)
    {
        if (room == null)
            Refuse(peer, RoomRefusal.UnknownRoom);
        else if (room.Refusal(peer, expectedUsers) is { } refusal)
            Refuse(peer, refusal);
        else
            room.Join(peer, expectedUsers);
    }

    static void Refuse(RoomPeer peer, RoomRefusal reason, string? message = null) =>
        peer.Send(new RoomRefused(reason, message ?? reason.ToString()));

    ServerRoom? Find(RoomPeer peer, string name) => _rooms.Find(room => room.Shard == peer.Shard && room.Name == name);

    /// <summary>Null when the filter makes no sense.</summary>
    List<ServerRoom>? Find(RoomPeer peer, string lobby, string filter)
    {
        try
        {
            // Conditions see only the listed properties. FindAll runs at once, so a
            // FormatException from reading or from matching is caught here.
            var condition = new RoomFilter(filter);
            return _rooms.FindAll(room => room.Shard == peer.Shard && room.Lobby == lobby && condition.Matches(room.List().Properties));
        }
        catch (FormatException)
        {
            return null;
        }
    }

    /// <summary>
    /// Fills the numbers up to LeastPlayersShown and puts the added players outside of rooms. With
    /// 7 clients, 3 of them in rooms, and a least of 100, hidden is 93: 100 players, 97 outside.
    /// Clients of all regions count.
    /// </summary>
    PlayerCounts Count()
    {
        var outside = _peers.Count(peer => peer.Room == null);
        var hidden = Math.Max(0, LeastPlayersShown - _peers.Count);
        return new PlayerCounts(_peers.Count + hidden, outside + hidden);
    }
}
