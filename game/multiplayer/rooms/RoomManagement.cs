using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Why a room couldn't be made or joined.</summary>
public enum ConnectionReason
{
    UNDEFINED = 0,
    CrossPlatformPremission = 1,
    PhotonDeclined = 2,
    RoomDoesNotExist = 3,
    InvitationExpired = 4,
    RoomIsFull = 5,
}

/// <summary>Makes, finds, joins and leaves the rooms in which players meet.</summary>
public sealed class RoomManagement : Entity
{
    /// <summary>The lobby where all rooms are listed.</summary>
    public const string SqlLobby = "MVSqlLobby";

    readonly RoomClient _client;

    public RoomManagement(IContext context, RoomClient client)
        : base(context)
    {
        _client = client;
        client.RoomCreated += () => CreatedRoom.Raise(World, CurrentRoom = ReadRoom());
        client.RoomJoined += () =>
        {
            CurrentRoom = ReadRoom();
            JoinedRoom.Raise(World);
        };
        client.PropertiesChanged += _ =>
        {
            CurrentRoom = ReadRoom();
            CustomRoomPropertiesChanged.Raise(World);
        };
        client.RoomLeft += () =>
        {
            CurrentRoom = null;
            LeftRoom.Raise(World);
        };
        client.RoomRefused += (request, _, _) =>
            (
                request switch
                {
                    RoomRequest.Create => CreateRoomFailed,
                    RoomRequest.Join => JoinRoomFailed,
                    _ => RandomJoinFailed,
                }
            ).Raise(World, ConnectionReason.PhotonDeclined);
        client.RoomsReceived += rooms =>
        {
            Rooms = [.. rooms.Select(room => new Room(room.Name, room.PlayerCount, room.MaxPlayers, room.Properties))];
            ReceivedRoomListUpdate.Raise(World, Rooms);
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

    Room ReadRoom()
    {
        var room = _client.Room!;
        return new(room.Name, room.Members.Count, room.MaxPlayers, room.Properties);
    }

    /// <param name="roomName">Empty for a new one.</param>
    public bool CreateRoom(string roomName, IReadOnlyDictionary<string, object?> properties, int maxPlayers) => false;

    /// <param name="roomId">The room's name, or the short id by which players tell it each other.</param>
    public void JoinRoom(string roomId) { }

    /// <summary>Joins any room that fits a mode.</summary>
    public bool JoinRandomRoom(IReadOnlyDictionary<string, object?> properties) => false;

    public void LeaveRoom() => _client.LeaveRoom(keepSeat: true);

    /// <summary>The short id by which others join the room; without its region.</summary>
    public string GetIdForJoin(Room room) => "";

    /// <summary>A filter for rooms where nobody blocks anybody.</summary>
    public string BuildDefaultSqlFilter(bool addPlatformRestriction) => "";

    public void UpdateRoomListByFilter(string sqlFilter) => _client.ListRooms(SqlLobby, sqlFilter);

    /// <summary>Lists the rooms anew every ten seconds, until the player is in one. Run it as a routine.</summary>
    public System.Collections.IEnumerator StartBackgroundUpdate(string sqlFilter)
    {
        yield break;
    }

    /// <param name="lifeTime">Milliseconds for which the room outlives its last member.</param>
    public void SetCurrentRoomTtl(int lifeTime) => _client.SetEmptyRoomTimeToLive(Math.Max(0, lifeTime));
}
