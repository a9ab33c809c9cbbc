using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Makes, finds, joins and leaves the rooms in which players meet.</summary>
public sealed class RoomManagement : Entity
{
    /// <summary>The lobby where all rooms are listed.</summary>
    public const string SqlLobby = "MVSqlLobby";

    const double BackgroundRoomListUpdatePeriod = 10;

    /// <summary>Milliseconds for which the seat of somebody who was cut off stays his.</summary>
    const int PlayerTtl = 5000;

    readonly RoomClient _client;
    readonly MembershipWriter _membership;

    // What to do with the lists that were asked for. They come in this order.
    readonly Queue<Action<IReadOnlyList<Room>>> _lists = [];

    // Makes the room that the player wants by another name. Null when it has to be that one.
    Func<bool>? _makeAgain;

    // What the next search looks for in place of its own wish.
    IReadOnlyDictionary<string, object?>? _cached;

    // He is on his way to a table that he has given up meanwhile.
    bool _isUnwanted;

    // He has left a table while he was cut off from it: friends may wait for him there.
    bool _isAwaited;

    // It was a match, and he has said that he leaves it.
    bool _hasLeftMatch;

    // The room that the player wants to join, by name once it's found, and whether he asks for a seat that he had there.
    string _wanted = "";
    bool _isRejoining;

    // Counts how often he has looked for one by its name.
    int _search;

    public RoomManagement(IContext context, RoomClient client)
        : base(context)
    {
        _client = client;
        _membership = new MembershipWriter(context, client);
        client.RoomCreated += () =>
        {
            if (_isUnwanted)
                return;
            CurrentRoom = ReadRoom();
            Log.Info("Created room name: " + CurrentRoom.Id);
            CreatedRoom.Raise(World, CurrentRoom);
        };
        client.RoomJoined += OnJoined;
        client.LobbyJoined += () =>
        {
            // To a match that he has left he isn't on his way.
            if (_hasLeftMatch)
                GiveUpSeats();
            else if (_isAwaited)
                CoroutineManager.StartCoroutine(GiveUpSeatsSoon());
        };
        client.PropertiesChanged += changes =>
        {
            PhotonLogger.Log<RoomManagement>(
                "OnRoomPropertiesUpdate, props: "
                    + string.Concat(changes.OrderBy(change => change.Key).Select(change => $"\n\t{change.Key}: {change.Value}"))
            );
            CurrentRoom = ReadRoom();
            _membership.Enter(CurrentRoom);
            CustomRoomPropertiesChanged.Raise(World);
        };
        client.MemberEntered += _ => CurrentRoom = ReadRoom();
        client.MemberLeft += OnMemberLeft;
        client.RoomLeft += () =>
        {
            PhotonLogger.Log<RoomManagement>($"On Left Room state: {client.State}");
            // Whoever was cut off may come back.
            if (client.State != RoomClientState.Disconnecting)
                ForgetRoom();
        };
        client.RoomRefused += OnRefused;
        client.RoomsReceived += rooms =>
            _lists.Dequeue()([.. rooms.Select(room => new Room(room.Name, room.PlayerCount, room.MaxPlayers, room.Properties))]);
        client.Disconnected += _ =>
        {
            _lists.Clear();
            _isUnwanted = false;
        };
    }

    /// <summary>Comes before <see cref="JoinedRoom"/>.</summary>
    public event Action<Room>? CreatedRoom;

    public event Action? JoinedRoom;

    /// <summary>The player has no seat in the room any more.</summary>
    public event Action? LeftRoom;

    public event Action<ConnectionReason>? RandomJoinFailed;

    public event Action<ConnectionReason>? JoinRoomFailed;

    public event Action<ConnectionReason>? CreateRoomFailed;

    public event Action? CustomRoomPropertiesChanged;

    /// <summary>Tells all rooms of the last answer.</summary>
    public event Action<IReadOnlyCollection<Room>>? ReceivedRoomListUpdate;

    public Room? CurrentRoom { get; private set; }

    /// <summary>As they were listed last.</summary>
    public IReadOnlyCollection<Room> Rooms { get; private set; } = [];

    /// <summary>Whom the player can't meet at his next table, beside those whom he has blocked.</summary>
    public IReadOnlyCollection<string> Avoided { get; set; } = [];

    /// <summary>All of them, as rooms and filters name them: ids with blanks between them.</summary>
    public string Unwanted => string.Join(' ', [BlockPlayersService.GetSqlCommandValue(), .. Avoided]).Trim();

    /// <param name="roomName">Empty for a new one.</param>
    /// <param name="properties">Its mode. What they say of players is replaced by what is true of this one.</param>
    public bool CreateRoom(string roomName, IReadOnlyDictionary<string, object?> properties, int maxPlayers)
    {
        _makeAgain = roomName.Length == 0 ? () => CreateRoom("", properties, maxPlayers) : null;
        if (roomName.Length == 0)
            roomName = GuidRoomUniqueDataProvider.GenerateRoomName(World.Random, new GameModeSettings(properties).ModeWithFriend);
        var table = properties.ToDictionary();
        table[MatchmakingConst.ShortName] = GuidRoomUniqueDataProvider.GetShortName(roomName);
        foreach (var (key, value) in _membership.Alone)
            table[key] = value;
        PhotonLogger.Log<RoomManagement>($"CreateRoom. Name: {roomName}");
        var options = new RoomOptions(
            maxPlayers,
            table,
            [.. table.Keys, MatchmakingConst.IsReady, .. ModificationConstants.AllModificationsKeys],
            PlayerTtl
        );
        return _client.CreateRoom(roomName, SqlLobby, options);
    }

    /// <param name="roomId">The room's name, or the short id by which players tell it each other.</param>
    public void JoinRoom(string roomId)
    {
        PhotonLogger.Log<RoomManagement>($"JoinRoom. Room id: {roomId}");
        _wanted = roomId;
        if (roomId.Length == 0)
        {
            FailToJoin(ConnectionReason.RoomDoesNotExist);
            return;
        }
        int search = ++_search;
        bool isAsked = List(BuildFilterFor(roomId), rooms =>
        {
            if (search == _search)
                JoinOneOf(rooms, roomId);
        });
        if (!isAsked)
            FailToJoin(ConnectionReason.PhotonDeclined);
    }

    /// <param name="roomId">As in <see cref="JoinRoom"/>; not empty.</param>
    public static string BuildFilterFor(string roomId) =>
        MatchmakingFilter.Compare(
            MatchmakingConst.ShortName,
            // The id begins with a digit for the kind of the room.
            roomId.Contains('-')
                ? GuidRoomUniqueDataProvider.GetShortName(roomId)
                : roomId[1..]
        );

    void JoinOneOf(IReadOnlyList<Room> rooms, string roomId)
    {
        if ((rooms.FirstOrDefault(each => each.Id == roomId || GetIdForJoin(each) == roomId)) is not { } room)
            FailToJoin(ConnectionReason.RoomDoesNotExist);
        // Nobody is kept from the match where he plays.
        else if (room.CurrentRoomState < RoomState.ConfirmStart && !MayMeetPlatformsOf(room))
            FailToJoin(ConnectionReason.CrossPlatformPremission);
        else
        {
            (_wanted, _isRejoining) = (room.Id, false);
            if (!_client.JoinRoom(room.Id))
                FailToJoin(ConnectionReason.PhotonDeclined);
        }
    }

    /// <summary>Joins any room that fits a mode.</summary>
    /// <param name="properties">As <see cref="CreateRoom"/> takes them.</param>
    public bool JoinRandomRoom(IReadOnlyDictionary<string, object?> properties)
    {
        PhotonLogger.Log<RoomManagement>("MatchingProps:" + JsonParser.Serialize(properties));
        (properties, _cached) = (_cached ?? properties, null);
        string filter = BuildMatchmakingSqlCommand(properties, addPlatformRestriction: true);
        PhotonLogger.Log<RoomManagement>("Matching SqlCommand: " + filter);
        return _client.JoinRandomRoom(SqlLobby, filter);
    }

    /// <summary>Lets the next <see cref="JoinRandomRoom"/> look for a room like the present one.</summary>
    public void CacheRoomProperty()
    {
        // What is true of this very room is no condition.
        string[] passing =
        [
            MatchmakingConst.ConnectedPlatforms,
            MatchmakingConst.IsReady,
            MatchmakingConst.PlayersWithoutCrossplayCount,
            MatchmakingConst.ShortName,
        ];
        if (CurrentRoom is { Properties.Count: > 0 } room)
            _cached = room.Properties.Where(property => !passing.Contains(property.Key)).ToDictionary();
    }

    /// <summary>The player wants to meet others than before, at the table where he sits, too.</summary>
    public void TellWishes()
    {
        if (CurrentRoom != null)
            _membership.Tell(CurrentRoom);
    }

    /// <param name="userId">As the room service knows him.</param>
    public bool IsExistPlayer(string userId) => _client.Room?.Members.Any(member => member.UserId == userId) == true;

    /// <summary>He is on his way out of the present room, whether the service has heard so or not.</summary>
    internal bool HasLeft { get; private set; }

    public void LeaveRoom()
    {
        if (CurrentRoom == null)
            return;
        bool isLobby = CurrentRoom.CurrentRoomState < RoomState.ConfirmStart;
        // Its match may have begun with him that very moment. Then he has paid.
        if (isLobby && !HasLeft && !CurrentRoom.GameSettings.IsNoBetMode())
            new RunningMatch(Context).FindStake();
        HasLeft = true;
        if (_client.Room is not { } room)
        {
            _isAwaited |= isLobby;
            FastReconnector.Stop();
            ForgetRoom();
            return;
        }
        if (isLobby)
            _membership.Leave(room);
        // A match takes him back; in a lobby somebody else wants the seat.
        _client.LeaveRoom(keepSeat: !isLobby);
    }

    /// <summary>He leaves the match from which he was cut off. The others hear of it as soon as somebody answers.</summary>
    internal void LeaveLostMatch() => _isAwaited = _hasLeftMatch = true;

    /// <summary>Whoever is on his way may be coming back to his friends: they mustn't begin without him that very moment.</summary>
    IEnumerator GiveUpSeatsSoon()
    {
        yield return Wait.Until(() => !StartupManager.IsTravelling);
        GiveUpSeats();
    }

    void GiveUpSeats()
    {
        _isAwaited &= CurrentRoom == null && !_client.GiveUpSeats(_hasLeftMatch);
        _hasLeftMatch &= _isAwaited;
    }

    /// <summary>Nobody wants the table any more that is being looked for.</summary>
    public void GiveUpSearch()
    {
        _isUnwanted = CurrentRoom == null && _client.State == RoomClientState.Joining;
        _search++;
    }

    /// <summary>There is no way back into it.</summary>
    internal void ForgetRoom()
    {
        if (CurrentRoom == null)
            return;
        CurrentRoom = null;
        LeftRoom.Raise(World);
    }

    /// <summary>The short id by which others join the room; without its region.</summary>
    public string GetIdForJoin(Room room) => GuidRoomUniqueDataProvider.GetUniqueId(room);

    /// <summary>The filter for rooms that a mode fits.</summary>
    public string BuildMatchmakingSqlCommand(IReadOnlyDictionary<string, object?> properties, bool addPlatformRestriction) =>
        MatchmakingFilter.Build(properties, addPlatformRestriction ? MVPlatform.Current : null, Variables.IsCrossPlatformAllowed);

    /// <summary>A filter for rooms where nobody blocks anybody, or keeps the other's platform away.</summary>
    public string BuildDefaultSqlFilter(bool addPlatformRestriction) =>
        BuildMatchmakingSqlCommand(
            new Dictionary<string, object?>
            {
                [MatchmakingConst.CurrentPlayers] = UserInfo.MasterId,
                [MatchmakingConst.BlockedPlayers] = BlockPlayersService.GetSqlCommandValue(),
                [MatchmakingConst.IsCrossPlatform] = Variables.IsCrossPlatformAllowed,
            },
            addPlatformRestriction
        );

    public void UpdateRoomListByFilter(string sqlFilter) =>
        UpdateRoomListByFilter(sqlFilter, () => Log.Error("Can't update room list by filter: connection issues"));

    /// <param name="onFailure">There is no line on which to ask.</param>
    public void UpdateRoomListByFilter(string sqlFilter, Action onFailure)
    {
        if (sqlFilter.Length == 0)
            Log.Error("RoomManagement.UpdateRoomListByFilter. Can't get custom room list: sql filter is empty");
        else if (_lists.Count == 0)
        {
            PhotonLogger.Log<RoomManagement>("Updating room list by filter...\n" + sqlFilter);
            if (!List(sqlFilter, OnRoomList))
                onFailure();
        }
    }

    /// <summary>Lists the rooms anew every ten seconds, until the player is in one. Run it as a routine.</summary>
    public IEnumerator StartBackgroundUpdate(string sqlFilter)
    {
        while (_client is { IsReady: true, Room: null })
        {
            UpdateRoomListByFilter(sqlFilter);
            yield return Wait.RealSeconds(BackgroundRoomListUpdatePeriod);
        }
    }

    /// <param name="lifeTime">Milliseconds for which the room outlives its last member.</param>
    public void SetCurrentRoomTtl(int lifeTime)
    {
        PhotonLogger.Log<RoomManagement>($"SetCurrentRoomTtl. LifeTime: ({lifeTime})");
        if (!_client.SetEmptyRoomTimeToLive(lifeTime))
            Log.Warning("Current room is null. Can't set EmptyRoomTtl");
    }

    bool List(string filter, Action<IReadOnlyList<Room>> take)
    {
        if (!_client.ListRooms(SqlLobby, filter))
            return false;
        _lists.Enqueue(take);
        return true;
    }

    void OnRoomList(IReadOnlyList<Room> rooms)
    {
        Rooms = rooms;
        ReceivedRoomListUpdate.Raise(World, rooms);
    }

    bool MayMeetPlatformsOf(Room room)
    {
        var allowed = room.IsCrossplatform() ? Variables.CrossPlayAllowedPlatforms : MVPlatform.Current;
        return allowed == MercaviaPlatform.Any || room.GetConnectedPlatforms().All(platform => platform == allowed);
    }

    void FailToJoin(ConnectionReason reason)
    {
        PhotonLogger.Log<RoomManagement>($"JOIN FAILED. Reason: {reason}. RoomId: {_wanted}");
        JoinRoomFailed.Raise(World, reason);
    }

    void OnRefused(RoomRequest request, RoomRefusal refusal, string message)
    {
        _isUnwanted = false;
        if (FastReconnector.Reconnecting)
            return;
        PhotonLogger.Log<RoomManagement>(
            request == RoomRequest.Join
                ? $"OnPhotonJoinRoomFailed. ErrorMessage\n\n{(int)refusal}\n{message}"
                : $"{request} was refused: {refusal}. {message}"
        );
        // His seat still waits for him; or did so a moment ago.
        if (request == RoomRequest.Join && refusal == RoomRefusal.UserInside && !_isRejoining)
        {
            _isRejoining = true;
            _client.RejoinRoom(_wanted);
            return;
        }
        if (request == RoomRequest.Join && _isRejoining)
        {
            _isRejoining = false;
            _client.JoinRoom(_wanted);
            return;
        }
        // Once in a while somebody else's table has the same number.
        if (request == RoomRequest.Create && refusal == RoomRefusal.NameTaken && _makeAgain?.Invoke() == true)
            return;
        var reason = refusal switch
        {
            RoomRefusal.Full => ConnectionReason.RoomIsFull,
            RoomRefusal.Uninvited => ConnectionReason.NotInvited,
            RoomRefusal.UnknownRoom => ConnectionReason.RoomDoesNotExist,
            _ => ConnectionReason.PhotonDeclined,
        };
        var failed = request switch
        {
            RoomRequest.Create => CreateRoomFailed,
            RoomRequest.Join => JoinRoomFailed,
            _ => RandomJoinFailed,
        };
        failed.Raise(World, reason);
    }

    void OnJoined()
    {
        if (_isUnwanted)
        {
            _isUnwanted = false;
            _client.LeaveRoom(keepSeat: false);
            return;
        }
        HasLeft = false;
        CurrentRoom = ReadRoom();
        PhotonLogger.Log<RoomManagement>($"OnJoinedRoom: {CurrentRoom.Id}. Region: {_client.Region}");
        _membership.Tell(CurrentRoom);
        if (!FastReconnector.Reconnecting)
            JoinedRoom.Raise(World);
    }

    void OnMemberLeft(RoomMember member)
    {
        CurrentRoom = ReadRoom();
    }

    Room ReadRoom()
    {
        var room = _client.Room!;
        return new(room.Name, room.Members.Count, room.MaxPlayers, room.Properties);
    }
}
