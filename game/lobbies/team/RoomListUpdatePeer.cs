using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Lists rooms while the player stays seated in his own: over a second line, which ends with the one answer.</summary>
public sealed class RoomListUpdatePeer(IContext context) : Entity(context), IDisposable
{
    RoomClient? _client;
    Action<IReadOnlyList<Room>>? _onSuccess;
    Action? _onFailure;
    Routine? _limit;

    /// <summary>It has answered, or nobody wants to know any more.</summary>
    public bool IsDone { get; private set; }

    public RoomListUpdatePeer OnSuccess(Action<IReadOnlyList<Room>> callback)
    {
        _onSuccess += callback;
        return this;
    }

    /// <summary>There is no such room, or no answer came in time.</summary>
    public RoomListUpdatePeer OnFailure(Action callback)
    {
        _onFailure += callback;
        return this;
    }

    /// <summary>The service has answered, if only that there is no such room.</summary>
    public bool HasAnswer { get; private set; }

    /// <summary>Where it has asked.</summary>
    public string Region => _client?.Region ?? "";

    /// <summary>Asks, once.</summary>
    /// <param name="timeLimit">Seconds for all of it.</param>
    /// <param name="region">Null for that where the player is.</param>
    public void UpdateRoomList(string sqlFilter, float timeLimit, string? region = null)
    {
        _client = Context.Get<IRooms>()!.CreateClient(UserInfo.MasterId);
        _client.ConnectedToMaster += async () =>
        {
            var rooms = await _client.ListRooms(RoomManagement.SqlLobby, sqlFilter);
            HasAnswer = rooms != null;
            Finish([
                .. rooms?.Select(room => new Room(room.Name, room.PlayerCount, room.MaxPlayers, room.Properties) { IsFull = room.IsFull })
                    ?? [],
            ]);
        };
        _client.Disconnected += _ => Finish([]);
        _limit = CoroutineManager.WaitForSeconds(timeLimit, () => Finish([]));
        GameLoop.Tick += OnTick;
        bool isAccepted = _client.Connect(region ?? RealtimeMultiplayerBackend.CurrentRegionCode, VersionNumberProvider.MultiplayerVersion);
        Log.Info($"{nameof(RoomListUpdatePeer)}.{nameof(UpdateRoomList)}. connectResult: {isAccepted}");
    }

    public void Dispose()
    {
        if (IsDone)
            return;
        IsDone = true;
        GameLoop.Tick -= OnTick;
        _limit?.Stop();
        _client?.Dispose();
    }

    void OnTick(object? sender, double seconds) => _client!.Pump();

    void Finish(IReadOnlyList<Room> rooms)
    {
        if (IsDone)
            return;
        Dispose();
        if (rooms.Count > 0)
            _onSuccess?.Invoke(rooms);
        else
            _onFailure?.Invoke();
    }
}
