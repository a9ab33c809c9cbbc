using Mercavia.Services;

namespace Mercavia;

/// <summary>The room where the player is, with all that goes when he leaves it.</summary>
class PresentRoom : Entity, IDisposable
{
    public PresentRoom(IContext context, RoomClient client, GameplayMessaging messages)
        : base(context)
    {
        Messages = messages;
        Settings = new RoomSettings(client, messages, MatchmakingConst.MaxPlayersInGameRoom, Log);
        Hearing = new MatchHearing(context, client, Settings, messages);
    }

    public GameplayMessaging Messages { get; }

    public RoomSettings Settings { get; }

    public MatchHearing Hearing { get; }

    public virtual void Dispose()
    {
        Hearing.Dispose();
        Settings.Dispose();
    }
}

/// <summary>
/// One inside this program, for a match that nobody else can join. Its one client hears what it sends itself, so that the match runs as in any
/// room.
/// </summary>
sealed class PrivateRoom : PresentRoom
{
    readonly RoomClient _client;

    public PrivateRoom(IContext context, string user, string name)
        // By the clock that the board reads: this machine's may be an hour off the server's.
        : this(context, new InMemoryRooms(context.Get<TimeProvider>(), draw: () => context.World.Random.Next()).CreateClient(user), name)
    { }

    PrivateRoom(IContext context, RoomClient client, string name)
        : base(context, client, new GameplayMessaging(client, context.World.Log))
    {
        _client = client;
        client.Connect(null, VersionNumberProvider.MultiplayerVersion);
        while (!client.IsReady)
            client.Pump();
        client.CreateRoom(name, "", new RoomOptions(MatchmakingConst.MaxPlayersInGameRoom, new Dictionary<string, object?>(), []));
        while (client.Room == null)
            client.Pump();
        GameLoop.Tick += OnTick;
    }

    public override void Dispose()
    {
        GameLoop.Tick -= OnTick;
        base.Dispose();
        Messages.Dispose();
        _client.Dispose();
    }

    void OnTick(object? sender, double seconds) => _client.Pump();
}
