using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// A room inside this program, for a match that nobody else can join. Its one client hears what it sends itself, so that the match runs as in
/// any room.
/// </summary>
sealed class PrivateRoom : Entity, IDisposable
{
    const int Seats = 4;

    readonly RoomClient _client;

    public PrivateRoom(IContext context, string name)
        : base(context)
    {
        _client = new InMemoryRooms(World.Time, draw: () => World.Random.Next()).CreateClient(UserInfo.MasterId);
        Messages = new GameplayMessaging(_client, Log);
        Settings = new RoomSettings(_client, Messages, Seats, Log);
        _client.Connect(null, VersionNumberProvider.MultiplayerVersion);
        while (!_client.IsReady)
            _client.Pump();
        _client.CreateRoom(name, "", new RoomOptions(Seats, new Dictionary<string, object?>(), []));
        while (_client.Room == null)
            _client.Pump();
        GameLoop.Tick += OnTick;
    }

    public GameplayMessaging Messages { get; }

    public RoomSettings Settings { get; }

    public void Dispose()
    {
        GameLoop.Tick -= OnTick;
        Settings.Dispose();
        Messages.Dispose();
        _client.Dispose();
    }

    void OnTick(object? sender, double seconds) => _client.Pump();
}
