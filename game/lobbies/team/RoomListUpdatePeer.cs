using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Lists rooms while the player stays seated in his own: over a second line, which ends with the one answer.</summary>
public sealed class RoomListUpdatePeer : Entity, IDisposable
{
    readonly RoomClient _client;
    readonly Action<IReadOnlyList<Room>> _onDone;
    readonly Routine? _limit;

    /// <param name="timeLimit">Seconds for all of it.</param>
    /// <param name="onDone">Gets no rooms when there are none, and when no answer came in time.</param>
    public RoomListUpdatePeer(IContext context, string sqlFilter, float timeLimit, Action<IReadOnlyList<Room>> onDone)
        : base(context)
    {
        _onDone = onDone;
        _client = context.Get<IRooms>()!.CreateClient(UserInfo.MasterId);
        _client.ConnectedToMaster += () => _client.ListRooms(RoomManagement.SqlLobby, sqlFilter);
        _client.RoomsReceived += rooms =>
            Finish([.. rooms.Select(room => new Room(room.Name, room.PlayerCount, room.MaxPlayers, room.Properties))]);
        _client.Disconnected += _ => Finish([]);
        _limit = CoroutineManager.WaitForSeconds(timeLimit, () => Finish([]));
        GameLoop.Tick += OnTick;
        _client.Connect(RealtimeMultiplayerBackend.CurrentRegionCode, VersionNumberProvider.MultiplayerVersion);
    }

    public bool IsDone { get; private set; }

    /// <summary>Nobody wants to know any more.</summary>
    public void Dispose()
    {
        if (IsDone)
            return;
        IsDone = true;
        GameLoop.Tick -= OnTick;
        _limit?.Stop();
        _client.Dispose();
    }

    void OnTick(object? sender, double seconds) => _client.Pump();

    void Finish(IReadOnlyList<Room> rooms)
    {
        if (IsDone)
            return;
        Dispose();
        _onDone(rooms);
    }
}
