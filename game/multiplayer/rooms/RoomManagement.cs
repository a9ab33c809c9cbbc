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

    // What the next search looks for in place of its own wish.
    IReadOnlyDictionary<string, object?>? _cached;

    public RoomManagement(IContext context, RoomClient client)
        : base(context)
    {
        _client = client;
        client.RoomCreated += () =>
        {
            CurrentRoom = ReadRoom();
            Log.Info("Created room name: " + CurrentRoom.Id);
            CreatedRoom.Raise(World, CurrentRoom);
        };
        client.RoomJoined += OnJoined;
        client.PropertiesChanged += changes =>
        {
            PhotonLogger.Log<RoomManagement>(
                "OnRoomPropertiesUpdate, props: "
                    + string.Concat(changes.OrderBy(change => change.Key).Select(change => $"\n\t{change.Key}: {change.Value}"))
            );
            CurrentRoom = ReadRoom();
            CustomRoomPropertiesChanged.Raise(World);
        };
        client.MemberEntered += _ => CurrentRoom = ReadRoom();
        client.MemberLeft += _ => CurrentRoom = ReadRoom();
        client.RoomLeft += () =>
        {
            PhotonLogger.Log<RoomManagement>($"On Left Room state: {client.State}");
            // Whoever was cut off may come back.
            if (client.State != RoomClientState.Disconnecting)
                ForgetRoom();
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

    /// <summary>Gives null once he sits there, else why he doesn't.</summary>
    /// <param name="roomName">Empty for a new one.</param>
    /// <param name="properties">Its mode. What they say of players is replaced by what is true of this one.</param>
    public async Task<ConnectionReason?> CreateRoom(
        string roomName,
        IReadOnlyDictionary<string, object?> properties,
        int maxPlayers,
        CancellationToken giveUp = default
    )
    {
        bool isNew = roomName.Length == 0;
        if (isNew)
            roomName = GuidRoomUniqueDataProvider.GenerateRoomName(World.Random, new GameModeSettings(properties).ModeWithFriend);
        var table = properties.ToDictionary();
        table[MatchmakingConst.ShortName] = GuidRoomUniqueDataProvider.GetShortName(roomName);
        foreach (var (key, value) in OwnCard)
            table[key] = value;
        PhotonLogger.Log<RoomManagement>($"CreateRoom. Name: {roomName}");
        var options = new RoomOptions(
            maxPlayers,
            table,
            [.. table.Keys, MatchmakingConst.IsReady, .. ModificationConstants.AllModificationsKeys],
            PlayerTtl
        );
        var refusal = await _client.CreateRoom(roomName, SqlLobby, options, giveUp);
        // Once in a while somebody else's table has the same number.
        if (isNew && refusal == RoomRefusal.NameTaken)
            return await CreateRoom("", properties, maxPlayers, giveUp);
        return Tell(Read(refusal), CreateRoomFailed);
    }

    /// <inheritdoc cref="CreateRoom"/>
    /// <param name="roomId">The room's name, or the short id by which players tell it each other.</param>
    public async Task<ConnectionReason?> JoinRoom(string roomId, CancellationToken giveUp = default)
    {
        PhotonLogger.Log<RoomManagement>($"JoinRoom. Room id: {roomId}");
        return Tell(await Join(), JoinRoomFailed);

        async Task<ConnectionReason?> Join()
        {
            if (roomId.Length == 0)
                return ConnectionReason.RoomDoesNotExist;
            if (await List(BuildFilterFor(roomId)) is not { } rooms)
                return ConnectionReason.PhotonDeclined;
            if (rooms.FirstOrDefault(each => each.Id == roomId || GetIdForJoin(each) == roomId) is not { } room)
                return ConnectionReason.RoomDoesNotExist;
            // Nobody is kept from the match where he plays.
            if (room.CurrentRoomState < RoomState.ConfirmStart && !MayMeetPlatformsOf(room))
                return ConnectionReason.CrossPlatformPremission;
            return Read(await _client.JoinRoom(room.Id, giveUp));
        }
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

    /// <summary>Joins any room that fits a mode.</summary>
    /// <inheritdoc cref="CreateRoom"/>
    public async Task<ConnectionReason?> JoinRandomRoom(IReadOnlyDictionary<string, object?> properties, CancellationToken giveUp = default)
    {
        PhotonLogger.Log<RoomManagement>("MatchingProps:" + JsonParser.Serialize(properties));
        (properties, _cached) = (_cached ?? properties, null);
        string filter = BuildMatchmakingSqlCommand(properties, addPlatformRestriction: true);
        PhotonLogger.Log<RoomManagement>("Matching SqlCommand: " + filter);
        return Tell(Read(await _client.JoinRandomRoom(SqlLobby, filter, giveUp)), RandomJoinFailed);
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

    /// <summary>What the player says of himself at the table where he waits. The service tells others what follows from it.</summary>
    Dictionary<string, object?> OwnCard =>
        new()
        {
            [MatchmakingConst.CurrentPlayers] = _client.UserId,
            [MatchmakingConst.BlockedPlayers] = Unwanted,
            [MatchmakingConst.OwnPlatform] = $"{MVPlatform.Current}",
            [MatchmakingConst.IsWithoutCrossplay] = !Variables.IsCrossPlatformAllowed,
        };

    /// <summary>He has come, or wants to meet others than before. His line may have swallowed what he said last.</summary>
    public void TellWishes()
    {
        if (CurrentRoom is { CurrentRoomState: < RoomState.ConfirmStart })
            _client.SetProperties(OwnCard);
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
        if (_client.Room == null)
        {
            // Friends may wait for him there.
            if (isLobby)
                CoroutineManager.StartCoroutine(GiveUpSeats(isMatch: false));
            FastReconnector.Stop();
            ForgetRoom();
            return;
        }
        // A match takes him back; in a lobby somebody else wants the seat.
        _client.LeaveRoom(keepSeat: !isLobby);
    }

    /// <summary>He leaves the match from which he was cut off. The others hear of it as soon as somebody answers.</summary>
    internal void LeaveLostMatch() => CoroutineManager.StartCoroutine(GiveUpSeats(isMatch: true));

    IEnumerator GiveUpSeats(bool isMatch)
    {
        bool IsSeated() => CurrentRoom != null && !HasLeft;
        // Whoever is on his way may be coming back to his friends: they mustn't begin without him that very moment.
        bool MayGo() => isMatch || !StartupManager.IsTravelling;
        yield return Wait.Until(() => IsSeated() || MayGo() && _client.GiveUpSeats(isMatch));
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

    public async void UpdateRoomListByFilter(string sqlFilter)
    {
        if (sqlFilter.Length == 0)
        {
            Log.Error("RoomManagement.UpdateRoomListByFilter. Can't get custom room list: sql filter is empty");
            return;
        }
        PhotonLogger.Log<RoomManagement>("Updating room list by filter...\n" + sqlFilter);
        if (await List(sqlFilter) is not { } rooms)
        {
            Log.Error("Can't update room list by filter: connection issues");
            return;
        }
        Rooms = rooms;
        ReceivedRoomListUpdate.Raise(World, rooms);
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

    /// <summary>Null when nobody answers.</summary>
    async Task<List<Room>?> List(string filter) =>
        (await _client.ListRooms(SqlLobby, filter))
            ?.Select(room => new Room(room.Name, room.PlayerCount, room.MaxPlayers, room.Properties))
            .ToList();

    bool MayMeetPlatformsOf(Room room)
    {
        var allowed = room.IsCrossplatform() ? Variables.CrossPlayAllowedPlatforms : MVPlatform.Current;
        return allowed == MercaviaPlatform.Any || room.GetConnectedPlatforms().All(platform => platform == allowed);
    }

    ConnectionReason? Read(RoomRefusal? refusal)
    {
        if (refusal == null)
            return null;
        PhotonLogger.Log<RoomManagement>($"OnPhotonJoinRoomFailed. ErrorMessage\n\n{(int)refusal}\n{refusal}");
        return refusal switch
        {
            RoomRefusal.Full => ConnectionReason.RoomIsFull,
            RoomRefusal.Uninvited => ConnectionReason.NotInvited,
            RoomRefusal.UnknownRoom => ConnectionReason.RoomDoesNotExist,
            _ => ConnectionReason.PhotonDeclined,
        };
    }

    ConnectionReason? Tell(ConnectionReason? reason, Action<ConnectionReason>? failed)
    {
        if (reason is not { } told)
            return null;
        PhotonLogger.Log<RoomManagement>($"JOIN FAILED. Reason: {told}");
        failed.Raise(World, told);
        return told;
    }

    void OnJoined()
    {
        HasLeft = false;
        CurrentRoom = ReadRoom();
        PhotonLogger.Log<RoomManagement>($"OnJoinedRoom: {CurrentRoom.Id}. Region: {_client.Region}");
        TellWishes();
        if (!FastReconnector.Reconnecting)
            JoinedRoom.Raise(World);
    }

    Room ReadRoom()
    {
        var room = _client.Room!;
        return new(room.Name, room.Members.Count, room.MaxPlayers, room.Properties);
    }
}
