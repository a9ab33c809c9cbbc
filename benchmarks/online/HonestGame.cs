using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Benchmarks;

/// <summary>The whole game of a new player, and what others make it cost him.</summary>
sealed class HonestGame : IDisposable
{
    readonly HttpConnection _connection;
    readonly BackendClient _backend;
    int _chips;

    public HonestGame(Uri server)
    {
        async Task<Uri> Find(CancellationToken cancel)
        {
            while (IsCutOff)
                await Task.Delay(10, cancel);
            return server;
        }
        _connection = new HttpConnection(server);
        _backend = new BackendClient(_connection);
        var world = new World(new WorldOptions { Seed = Random.Shared.Next() });
        world.Preferences.Set("TutorialIgnored", 1);
        Entry.Setup(world, new Launch(_backend, new NetworkRooms(Find, _backend)) { KeepsWindow = true, Greets = false });
        world.SetFocus(true);
        Guest = new Guest(world);
    }

    public Guest Guest { get; }

    /// <summary>Once it has started.</summary>
    public RoomClient Client { get; private set; } = null!;

    public bool HasStarted => Guest.Lines.Exists(line => line.Contains(" after the start")) && Guest.IsInMenu;

    public RoomSettings? Table => Guest.Game.StartupManager.CurrentRoomSettings;

    /// <summary>How often his line to the tables has broken.</summary>
    public int LinesLost { get; private set; }

    /// <summary>No new line to the tables reaches the server.</summary>
    public bool IsCutOff { get; set; }

    /// <summary>What the server has taken from him since he stood in the menu.</summary>
    public int ChipsLost => _chips - Chips;

    int Chips => _backend.Send(new GetInventory()).GetAwaiter().GetResult().Value!.Balances["ch"];

    /// <summary>From now on it counts what he loses.</summary>
    public void Watch()
    {
        // The evening lets it live as fast as its server already.
        Guest.World.Clock.Scale = 1;
        Guest.Game.Context.Add<TimeProvider>(() => (ServerClock)Guest.Game.TimeProvider);
        Client = Guest.Game.Context.Get<RoomClient>()!;
        Client.Disconnected += cause => LinesLost += cause == DisconnectCause.ClientLogic ? 0 : 1;
        _chips = Chips;
    }

    public void Dispose()
    {
        Client?.Cut();
        Guest.World.Dispose();
        _connection.Dispose();
    }
}
