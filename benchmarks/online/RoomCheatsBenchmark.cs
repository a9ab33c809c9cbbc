using System.Diagnostics;
using Mercavia.Services;
using Mercavia.Tests.Match;

namespace Mercavia.Benchmarks;

/// <summary>
/// What changed clients try against those who share their rooms, and what comes of it. Options: --pace 20 (times as fast as life), --seed 7,
/// --only NAME (one of lure, dawdle, decisions, seats, doors, sizes, farewell).
/// </summary>
sealed class RoomCheatsBenchmark : IBenchmark
{
    const int Stake = 100;

    int _pace,
        _seed;

    // Where somebody floods.
    string _room = "";
    Random _random = new();

    public object Run(string[] args)
    {
        string Option(string name, string usual) => Array.IndexOf(args, "--" + name) is var place and >= 0 ? args[place + 1] : usual;
        (_pace, _seed) = (int.Parse(Option("pace", "20")), int.Parse(Option("seed", "7")));
        string only = Option("only", "");
        using var server = new OnlineServer(_pace, residents: 3);
        using var connection = new HttpConnection(server.Address);
        var figures = new Dictionary<string, object>();
        foreach (
            var (name, attempt) in new Dictionary<string, Func<OnlinePlayer[], object>>
            {
                ["lure"] = players => Lure(players[0]),
                ["dawdle"] = players => Dawdle(players[0]),
                ["decisions"] = players => Flood(players, SendNonsense),
                ["seats"] = players => Flood(players, (cheat, i) => cheat.Room.ChangePlayerReady(cheat.Room.MyPlayerId, i % 2 == 0)),
                ["doors"] = players =>
                    Flood(players, (cheat, i) => _ = i % 2 == 0 ? cheat.Connection.LeaveRoom(true) : cheat.Connection.RejoinRoom(_room)),
                ["sizes"] = Fill,
                ["farewell"] = Return,
            }
        )
            if (only is "" || only == name)
            {
                var players = OnlinePlayer.SignIn(2, server, connection);
                Array.ForEach(players, player => player.Begin());
                figures[name] = attempt(players);
                Console.WriteLine($"{name}: {figures[name]}");
            }
        foreach (string line in server.ReadComplaints())
            Console.WriteLine(line);
        return figures;
    }

    /// <summary>Plays against three residents, and calls them away by another line.</summary>
    object Lure(OnlinePlayer player)
    {
        using var table = new Table(this, player);
        table.Gather();
        table.Begin(player);
        table.Until(() => table.Host.Match!.History.Length > 10, 600);
        using var other = new Table(this, player);
        other.Until(() => other.Host.Connection.Room != null, 600);
        table.Host.Do(() => table.Host.Messages.SendEvent(MessageCode.TeamMatchMasterFindRoom, other.Name, EventReceivers.All));
        table.For(30);
        return new { residentsWhoStay = table.Residents, residentsWhoCame = other.Residents };
    }

    /// <summary>Takes three residents' stakes, waits until they have gone, and claims the victory.</summary>
    object Dawdle(OnlinePlayer player)
    {
        int chips = player.Chips;
        using var table = new Table(this, player);
        table.Gather();
        table.Close(player);
        table.Until(() => table.Residents == 0, 200);
        table.Host.Do(() => table.Host.Room.CurrentRoomState = RoomState.InProgress);
        table.For(130);
        table.Host.Do(() => table.Host.Messages.SendEvent(MessageCode.ForceGameEnd, null, EventReceivers.All));
        table.For(5);
        table.Host.Connection.LeaveRoom(keepSeat: false);
        // The match is settled when its room is gone.
        for (int i = 0; i < 60 && player.TryCall("finishGameV2", Finish, out _) == null; i++)
            Thread.Sleep(1000);
        return new { won = player.Chips - chips };
    }

    static readonly FinishGameRequest Finish = new(null, null, null, null, null);

    /// <summary>Fills the log of a free match, while somebody honest plays there.</summary>
    object Flood(OnlinePlayer[] players, Action<TableClient, int> say)
    {
        using var table = new Table(this, players[1], bet: false);
        table.Until(() => table.Host.Connection.Room != null && table.Host.Room.KnowsSeats, 600);
        var cheat = table.Add(players[0], _seed + 1);
        table.Until(() => table.Host.Connection.Room!.Members.Count == 2 && cheat.Connection.Room != null, 600);
        table.Seat(players[1], players[0]);
        table.Host.Do(() => table.Host.Room.CurrentRoomState = RoomState.ConfirmStart);
        table.Until(() => cheat.Room.CurrentRoomState == RoomState.ConfirmStart && table.Host.Room.Seed != null, 60);
        players[1].TryCall("startGameV2NoBet", new StartGameInfo(""), out _);
        table.Host.Start();
        cheat.Start();
        table.Until(() => table.Host.Match!.History.Length > 10, 600);
        int sent = 0;
        (_room, _random) = (table.Name, new Random(_seed));
        var clock = Stopwatch.StartNew();
        while (clock.Elapsed.TotalSeconds < 54 && table.Host.Match is { IsGameOver: false })
        {
            for (; sent < Math.Min(1900 + clock.Elapsed.TotalSeconds * 45, 3750); sent++)
                if (cheat.Connection.IsConnected)
                {
                    cheat.Do(() => say(cheat, sent));
                    cheat.Do(cheat.Connection.Pump);
                }
            table.For(.5 * _pace);
        }
        clock.Restart();
        players[0].TryCall("getTasks", null, out string? error);
        double seconds = Math.Round(clock.Elapsed.TotalSeconds, 2);
        int length = table.Host.Match!.History.Length;
        bool ends = table.Until(() => table.Host.Match!.IsGameOver, 3 * 3600);
        return new
        {
            sent,
            secondsOfTheNextCall = seconds,
            error,
            cheat = cheat.Connection.State,
            length,
            honestCameToTheEnd = ends,
        };
    }

    /// <summary>A decision that looks like one of this match, and that nobody asked for.</summary>
    void SendNonsense(TableClient cheat, int _)
    {
        var entry = new SerializablePlayerDecisionContainer(
            _random.Next(4000),
            cheat.Room.MyPlayerId,
            new BuyCityTurnDecision(1, 0),
            SeedByRoomIdCalculator.Calculate(_room)
        );
        cheat.Messages.SendEvent(MessageCode.PlayerDecision, PhotonSerializer.Serialize(entry), EventReceivers.All);
    }

    /// <summary>Makes rooms as large as they get, and lets somebody look for one.</summary>
    object Fill(OnlinePlayer[] players)
    {
        using var cheat = players[0].Rooms.CreateClient(players[0].Id);
        using var honest = players[1].Rooms.CreateClient(players[1].Id);
        string text = new('x', 16_000);
        var properties = Enumerable.Range(0, 90).ToDictionary(i => $"p{i}", object? (_) => text);
        foreach (string key in new[] { "C1", "C2", "C3", "C9", "C10" })
            properties[key] = text;
        cheat.ConnectedToMaster += () =>
            cheat.CreateRoom($"{Guid.NewGuid()}", "lobby", new RoomOptions(4, properties, [.. properties.Keys]));
        int listed = -1;
        honest.RoomsReceived += rooms =>
            listed = rooms.Sum(room => room.Properties.Sum(property => property.Key.Length + $"{property.Value}".Length));
        cheat.Connect("eu", "2");
        honest.Connect("eu", "2");
        for (int i = 0; i < 1000 && listed < 0; i++, Thread.Sleep(10))
        {
            cheat.Pump();
            honest.Pump();
            if (cheat.Room != null && i % 100 == 50)
                honest.ListRooms("lobby", "");
        }
        return new { inTheRoom = cheat.Room!.Properties.Sum(property => $"{property.Value}".Length), listed };
    }

    /// <summary>Says farewell to a match, and comes back at once.</summary>
    object Return(OnlinePlayer[] players)
    {
        using var table = new Table(this, players[1], bet: false);
        table.Until(() => table.Host.Connection.Room != null && table.Host.Room.KnowsSeats, 600);
        var cheat = table.Add(players[0], _seed + 1);
        table.Until(() => table.Host.Connection.Room!.Members.Count == 2 && cheat.Connection.Room != null, 600);
        table.Seat(players[1], players[0]);
        table.Host.Do(() => table.Host.Room.CurrentRoomState = RoomState.ConfirmStart);
        table.Until(() => cheat.Room.CurrentRoomState == RoomState.ConfirmStart && table.Host.Room.Seed != null, 60);
        var came = new List<string>();
        cheat.Do(() => cheat.Messages.SendEvent(MessageCode.Leave, cheat.Room.MyPlayerId, EventReceivers.All));
        foreach (string door in new[] { "join", "rejoin" })
        {
            using var line = players[0].Rooms.CreateClient(players[0].Id);
            line.ConnectedToMaster += () => _ = door == "join" ? line.JoinRoom(table.Name) : line.RejoinRoom(table.Name);
            line.Connect("eu", "1");
            for (int i = 0; i < 300 && line.Room == null; i++, Thread.Sleep(10))
                line.Pump();
            if (line.Room != null)
                came.Add(door);
            if (door == "join")
                cheat.Connection.LeaveRoom(keepSeat: true);
        }
        return new { cameBackBy = string.Join(", ", came) };
    }

    /// <summary>A room, and whoever plays there from here.</summary>
    sealed class Table : IDisposable, IRooms
    {
        readonly RoomCheatsBenchmark _run;
        readonly List<OnlinePlayer> _players = [];
        readonly List<TableClient> _clients = [];
        readonly Stopwatch _clock = Stopwatch.StartNew();
        readonly ClientTable _table;
        double _last;

        public Table(RoomCheatsBenchmark run, OnlinePlayer host, bool bet = true)
        {
            _run = run;
            _table = new ClientTable(this, Name, MatchContentLoader.Load, TimeProvider.System);
            if (bet)
                host.Call("readyToStartV3", new GameInfo(Bet: new Bet("ch", Stake)));
            Add(host, run._seed, makesRoom: true);
        }

        public string Name { get; } = $"{Guid.NewGuid()}";

        public TableClient Host => _clients[0];

        public int Residents => Host.Connection.Room?.Members.Count(member => member is { IsResident: true, IsInactive: false }) ?? -1;

        public RoomClient CreateClient(string userId) => _players.First(player => player.Id == userId).Rooms.CreateClient(userId);

        public TableClient Add(OnlinePlayer player, int seed, bool makesRoom = false)
        {
            _players.Add(player);
            var client = new TableClient(_table, player.Id, seed, makesRoom);
            client.World.Log.HasInfo = false;
            if (makesRoom)
                client.Room.CreateRoomPlayerInfo = id => Describe(id, player);
            _clients.Add(client);
            return client;
        }

        static RoomPlayerInfo Describe(string id, OnlinePlayer player) =>
            new()
            {
                Id = id,
                GameServiceId = player.Id,
                RTMultiplayerUserID = player.Id,
                NickName = "Somebody",
                IsReady = true,
                IsBot = true,
            };

        /// <summary>Gives seats to people who came by themselves.</summary>
        public void Seat(params OnlinePlayer[] players)
        {
            Host.Do(() =>
            {
                for (int i = 0; i < players.Length; i++)
                    Host.Room.RoomPlayersSettings.SetPlayerProperties(i, Describe(_clients[i].Room.MyPlayerId, players[i]));
                Host.Room.SendSeats();
                Host.Room.GameModeSettings.UpdateByTable(BotTable.ModeOf("Classic").ToTable());
                Host.Room.UpdateRoomProperties();
            });
            Until(() => _clients.TrueForAll(client => client.Room.RoomPlayersSettings.PlayerCount == players.Length), 60);
        }

        /// <summary>Waits for three residents.</summary>
        public void Gather()
        {
            Until(() => Host.Connection.Room != null && Host.Room.KnowsSeats, 600);
            Host.Do(() =>
            {
                var mode = BotTable.ModeOf("Classic");
                (mode.TimeMode, mode.ModeWithBet, mode.BetValue) = (GameTimeMode.QuickGame, true, Stake);
                Host.Room.GameModeSettings.UpdateByTable(mode.ToTable());
                Host.Room.UpdateRoomProperties();
            });
            Until(() => Host.Room.RoomPlayersSettings.RoomPlayerInfos.Count(seat => seat.IsReady) == 4, 600);
        }

        /// <summary>Closes the lobby, and takes all stakes.</summary>
        public void Close(OnlinePlayer player)
        {
            Host.Do(() => Host.Room.CurrentRoomState = RoomState.ConfirmStart);
            Until(() => Host.Connection.Room!.Properties.GetValueOrDefault("C0") is 2, 60);
            player.Call("startGameV2", new StartGameInfo(""));
        }

        public void Begin(OnlinePlayer player)
        {
            Close(player);
            Host.Do(() => Host.Room.CurrentRoomState = RoomState.InProgress);
            Host.Start();
        }

        public void For(double seconds)
        {
            double end = _clock.Elapsed.TotalSeconds * _run._pace + seconds;
            Until(() => _last >= end, double.MaxValue);
        }

        /// <summary>False when it takes longer than so many seconds of the match.</summary>
        public bool Until(Func<bool> condition, double seconds)
        {
            double end = (_last = _clock.Elapsed.TotalSeconds * _run._pace) + seconds;
            while (!condition())
            {
                double now = _clock.Elapsed.TotalSeconds * _run._pace;
                if (now > end)
                    return false;
                _clients.ForEach(client => client.Step(now - _last));
                _last = now;
                Thread.Sleep(10);
            }
            return true;
        }

        public void Dispose() => _clients.ForEach(client => client.Dispose());
    }
}
