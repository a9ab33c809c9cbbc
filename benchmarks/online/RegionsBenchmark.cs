using System.Diagnostics;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Benchmarks;

/// <summary>
/// What players of two regions notice of it that each has a server of its own, also when one is away: Ann and Bob by their lines alone, then Carl and
/// Dora with the whole game. With --png FILE it draws her list of regions.
/// </summary>
sealed class RegionsBenchmark : ICrowdBenchmark
{
    const double Frame = .05;

    static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    readonly List<RoomClient> _clients = [];
    readonly List<Guest> _guests = [];

    public object Run(string[] args)
    {
        using var store = new PostgresServer();
        using var servers = new OnlineRegions(2, store: store.Address);
        using var connection = servers.Connect();
        var players = OnlinePlayer.SignIn(2, servers[0], connection);
        var (ann, bob) = (players[0], players[1]);
        Array.ForEach(players, player => player.Begin());
        ann.Call("sendFriendRequest", bob.Id);
        bob.Call("respondToFriendRequest", new FriendResponse(ann.Id, IsAccepted: true));
        var (here, there) = (Enter(ann, "eu"), Enter(bob, "us"));
        var online = new Dictionary<string, bool>();
        void Note(IReadOnlyList<UserPresence> users) => online[users[0].UserId] = users[0].IsOnline;
        here.UsersFound += Note;
        there.UsersFound += Note;
        bool Sees(RoomClient client, OnlinePlayer friend) => client.FindUsers([friend.Id]) && online.GetValueOrDefault(friend.Id);

        double seen = Await("Ann in eu sees Bob in us", () => Sees(here, bob));
        Await("Bob sees Ann", () => Sees(there, ann));
        Await("both count as online", () => here.JoinLobby("") && here.PlayersOnline == 2);

        var second = Enter(ann, "us");
        double cutOff = Await("Ann, who has gone to us, is cut off in eu", () => here.State == RoomClientState.Disconnected);
        second.Dispose();
        _clients.Remove(second);
        here.Connect("eu", MatchVersion.Current);
        Await("Ann is back", () => here.IsConnected);

        Console.WriteLine($"A second server for asia says: {OnlineRegions.StartRival(store.Address, "asia")}");

        var (carl, dora) = (Open(servers, PvpRegionSetting.Eu), Open(servers, PvpRegionSetting.Us));
        carl.World.Do(() => carl.Game.StartupManager.StartGameWithoutBetMode());
        string? number = null;
        Await("Carl's table has a number", () => (number = carl.Game.StartupManager.IdForJoin) != null);
        dora.World.Do(() => dora.Game.StartupManager.JoinRoom(number!));
        Await($"{number} leads Dora from us to him", () =>
            carl.Game.RoomManagement.CurrentRoom?.PlayerCount == 2 && RegionOf(dora) == "eu"
        );
        double busy = Replace(servers[0], carl, dora);
        here.Connect("eu", MatchVersion.Current);
        Await("Ann, whose line does nothing by itself, is back, too", () => here.IsConnected);
        dora.World.Do(() => dora.Game.StartupManager.LeaveGame(GameState.MainMenu));
        Await("She leaves", () => dora.IsInMenu);
        Choose(dora, PvpRegionSetting.Us);

        servers[1].Kill();
        Await("Bob is cut off", () => there.State == RoomClientState.Disconnected);
        Await("Ann sees that he's away", () => !Sees(here, bob));
        there.Connect("eu", MatchVersion.Current);
        Await("Bob is in eu", () => there.IsConnected);
        Await("Ann sees him there", () => Sees(here, bob));

        dora.World.Do(() => dora.Game.LobbyUIManager.Show(new GameOptions()));
        dora.World.Do(() => dora.Game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndSelectServer));
        IReadOnlyList<RoomRegion> list = [];
        double listed = Await("Dora's list tells the regions that are there from those that aren't", () =>
            (list = dora.Game.Context.Get<IPvpRegionSettingService>()!.GetPings()).Count(region => region.Ping > 0) == 2
        );
        Console.WriteLine(string.Join(", ", list.Select(region => $"{region.Code} {region.Ping?.ToString() ?? "?"}")));
        if (args is ["--png", var file])
            Snapshot.Save(dora.World, file);
        dora.World.Do(() => Find(dora, PvpRegionSetting.Eu).Choice.Click());
        double changed = Await("She chooses eu, and is there", () => RegionOf(dora) == "eu");

        string[] faults = [.. _guests.SelectMany(guest => guest.Faults)];
        Array.ForEach(faults, Console.WriteLine);
        _guests.ForEach(guest => guest.World.Dispose());
        _clients.ForEach(client => client.Dispose());
        return new
        {
            busy,
            seen,
            cutOff,
            listed,
            changed,
            faults = faults.Length,
        };
    }

    /// <returns>For how many seconds Carl, who sits at a table there, was told that he waits.</returns>
    double Replace(OnlineServer server, Guest carl, Guest dora)
    {
        double busy = 0;
        var replacing = Task.Run(() => server.Replace());
        Await("The server of eu is replaced, and both sit at their table", () =>
        {
            busy += carl.Game.UIRoot.IsSpinnerVisible ? Frame : 0;
            return replacing.IsCompleted
                && new[] { carl, dora }.All(guest =>
                    guest.Game.RealtimeMultiplayerBackend.IsInsideRoom && guest.Game.RoomManagement.CurrentRoom?.PlayerCount == 2
                );
        });
        Console.WriteLine($"Nobody answered for {replacing.Result} s");
        return Math.Round(busy, 2);
    }

    static string RegionOf(Guest guest) => guest.Game.RealtimeMultiplayerBackend.CurrentRegionCode;

    static SelectServerRegionView Find(Guest guest, PvpRegionSetting region) =>
        guest
            .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<SelectServerRegionView>())
            .ElementAt(PhotonPvpRegionSettingRepository.RegionDefs.ToList().FindIndex(def => def.Id == region));

    RoomClient Enter(OnlinePlayer player, string region)
    {
        var client = player.Rooms.CreateClient(player.Id);
        _clients.Add(client);
        client.Connect(region, MatchVersion.Current);
        Await($"{player.Id} is in {region}", () => client.IsConnected);
        return client;
    }

    Guest Open(OnlineRegions servers, PvpRegionSetting region)
    {
        var world = new World(new WorldOptions { Seed = _guests.Count + 1 });
        world.Preferences.Set("TutorialIgnored", 1);
        var backend = new BackendClient(servers.Connect());
        var rooms = new NetworkRooms(_ => Task.FromResult(servers[0].Address), backend);
        Entry.Setup(world, new Launch(backend, rooms) { Greets = false });
        world.SetFocus(true);
        var guest = new Guest(world);
        _guests.Add(guest);
        Await("A game is in the menu", () => guest.IsInMenu);
        Choose(guest, region);
        return guest;
    }

    void Choose(Guest guest, PvpRegionSetting region)
    {
        var choice = PhotonPvpRegionSettingRepository.GetRegionDef(region);
        guest.World.Do(() => new SavePvpRegionSettingCommand(guest.Game.Context, choice).Execute());
        Await($"It's in {region}", () => RegionOf(guest) == choice.PhotonCode && guest.Game.RealtimeMultiplayerBackend.IsInsideLobby);
    }

    /// <returns>Seconds.</returns>
    double Await(string what, Func<bool> condition)
    {
        for (var clock = Stopwatch.StartNew(); ; Thread.Sleep(TimeSpan.FromSeconds(Frame)))
        {
            _clients.ForEach(client => client.Pump());
            _guests.ForEach(guest => guest.World.Step(Frame));
            if (condition())
            {
                Console.WriteLine($"{what}: after {clock.Elapsed.TotalSeconds:0.0} s");
                return Math.Round(clock.Elapsed.TotalSeconds, 1);
            }
            if (clock.Elapsed > Patience)
                throw new TimeoutException($"Not so: {what}");
        }
    }
}
