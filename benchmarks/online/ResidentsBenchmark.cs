using System.Collections.Concurrent;
using System.Diagnostics;
using Mercavia.Services;
using Mercavia.Tests.Match;

namespace Mercavia.Benchmarks;

/// <summary>
/// People who wait alone for a match for chips, until residents sit down with them, and play it to its end. Options, with what they are when left
/// out: --matches 20, --together 10, --pace 20 (times as fast as life), --quits 0 (of how many matches one is left by its only person).
/// </summary>
sealed class ResidentsBenchmark : ICrowdBenchmark
{
    const int Stake = 100;

    public object Run(string[] args)
    {
        int Option(string name, int usual) => Array.IndexOf(args, "--" + name) is var place and >= 0 ? int.Parse(args[place + 1]) : usual;
        int matches = Option("matches", 20);
        int together = Math.Min(matches, Option("together", 10));
        int pace = Option("pace", 20);
        int quits = Option("quits", 0);

        using var server = new OnlineServer(pace, residents: 3 * together);
        using var connection = new HttpConnection(server.Address);
        var players = OnlinePlayer.SignIn(together, server, connection);
        long before = server.Megabytes;
        server.StartMeasuring();
        var played = new ConcurrentBag<(double Wait, double Length, int Won)>();
        int next = 0;
        Thread[] threads =
        [
            .. players.Select(player => new Thread(() =>
            {
                player.Begin();
                for (int number; (number = Interlocked.Increment(ref next)) <= matches; )
                    if (Play(server, player, pace, number, quits > 0 && number % quits == 0) is { } result)
                        played.Add(result);
            })),
        ];
        foreach (var thread in threads)
            thread.Start();
        foreach (var thread in threads)
            thread.Join();
        foreach (string line in server.ReadComplaints())
            Console.WriteLine(line);
        return new
        {
            matches,
            ended = played.Count,
            won = played.Count(each => each.Won > 0),
            secondsToFirstDecision = Math.Round(played.Average(each => each.Wait), 1),
            minutes = Math.Round(played.Average(each => each.Length) / 60, 1),
            peopleWonOrLost = played.Sum(each => each.Won),
            cores = server.Cores,
            megabytesAtRest = before,
            megabytes = server.Megabytes,
        };
    }

    /// <param name="mischief">Called once, when the match has begun.</param>
    /// <returns>Match seconds until it began, its length, and chips won.</returns>
    public static (double, double, int)? Play(
        OnlineServer server,
        OnlinePlayer player,
        int pace,
        int seed,
        bool quits,
        int stake = Stake,
        Action<TableClient>? mischief = null
    )
    {
        int chips = player.Chips;
        string? fault = null;
        var mode = BotTable.ModeOf("Classic");
        (mode.TimeMode, mode.ModeWithBet, mode.BetValue) = (GameTimeMode.QuickGame, true, stake);
        mode.GadgetsMode = GadgetsMode.GadgetsQuick;
        var table = new ClientTable(player.Rooms, $"{Guid.NewGuid()}", MatchContentLoader.Load, TimeProvider.System)
        {
            Version = MatchVersion.Current,
            Properties = mode.ToTable(),
            Failed = text => fault ??= text,
        };
        player.Call("readyToStartV3", new GameInfo(Bet: new Bet("ch", stake)));
        using var client = new TableClient(table, player.Id, seed, makesRoom: true);
        client.World.Log.HasInfo = false;
        client.Room.CreateRoomPlayerInfo = id => new RoomPlayerInfo
        {
            IconId = "character_01_01",
            Id = id,
            GameServiceId = player.Id,
            RTMultiplayerUserID = player.Id,
            NickName = "Somebody",
            IsReady = true,
        };
        var clock = Stopwatch.StartNew();
        double last = 0;
        bool RunUntil(Func<bool> condition, double seconds)
        {
            double end = last + seconds;
            while (!condition())
            {
                double now = clock.Elapsed.TotalSeconds * pace;
                if (fault != null || now > end)
                {
                    Console.WriteLine(
                        $"{seed}: {fault ?? "it stands still"}: {client.Connection.State}, {client.Match?.History.Length} decisions, {client.Lines.LastOrDefault()}"
                    );
                    return false;
                }
                client.Step(now - last);
                last = now;
                Thread.Sleep(10);
            }
            return true;
        }
        if (!RunUntil(() => client.Connection.Room != null && client.Room.RoomPlayersSettings.PlayerCount > 0, 600))
            return null;
        client.Do(() => client.Room.ChangePlayerReady(client.Room.MyPlayerId, true));
        if (!RunUntil(() => client.Room.Seed != null, 600))
            return null;
        player.TryCall("startGameV2", new StartGameInfo(MatchProtocol.ShortNameOf(client.Connection.Room!.Name)), out string? error);
        if (error != null)
        {
            Console.WriteLine($"{seed}: {error}");
            return null;
        }
        client.Start();
        if (!RunUntil(() => client.Match!.History.Length > 0, 600))
            return null;
        double begun = last;
        mischief?.Invoke(client);
        if (quits)
        {
            RunUntil(() => client.Match!.History.Length > 40, 3600);
            client.Do(() => client.Messages.SendEvent(MessageCode.Leave, client.Room.MyPlayerId, EventReceivers.All));
            client.Connection.LeaveRoom(keepSeat: false);
        }
        else if (!RunUntil(() => client.Match!.IsGameOver, 3 * 3600))
            return null;
        // The server pays when it's asked, or when the room is gone.
        for (
            int i = 0;
            i < 60 && player.TryCall("finishGameV2", new FinishGameRequest(null, null, null, null, null), out error) == null;
            i++
        )
            Thread.Sleep(500);
        if (error != null)
            Console.WriteLine($"{seed}: {error}");
        return (begun, last - begun, player.Chips - chips);
    }
}
