using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Tests.Match;

/// <summary>How a match of bots went.</summary>
/// <param name="Kind">How it was won; null for one that never ended.</param>
/// <param name="Winners">The places of the winners in the order of turns, from 0.</param>
/// <param name="Rounds">The last one's number, from 1.</param>
/// <param name="Time">How long it would have taken at a real table.</param>
/// <param name="Fault">The first thing that went wrong; null when nothing did.</param>
public sealed record PlayedMatch(string? Kind, IReadOnlyList<int> Winners, int Rounds, TimeSpan Time, string? Fault);

/// <summary>
/// Where bots play one match after another, as fast as the computer can. Nothing is shown, but the match's clock goes as in life: it jumps
/// from each thing that happens to the next.
/// </summary>
public sealed class BotTable : IDisposable
{
    // More than any match needs, in all and between two things that show; only one that is stuck gets there.
    const int MaxSteps = 100_000;
    const int MaxSilentSteps = 100;

    string? _fault;

    public BotTable()
    {
        // Only the time of day moves: what is animated costs nothing.
        World.Clock.Scale = 0;
        World.Log.HasInfo = false;
        World.Log.Written += line => _fault ??= line.Kind is LogKind.Error or LogKind.Exception ? $"{line.Message}\n{line.Stack}" : null;
        World.Do(() =>
        {
            var loop = new SceneObject(World, "GameLoop") { Persistent = true }.Add<GameLoop>();
            Context.Instance.Add<IGameLoop>(() => loop);
        });
    }

    public World World { get; } = new(new WorldOptions { StartTime = DateTimeOffset.UnixEpoch.AddYears(50) });

    /// <summary>A match on one of the game's boards. As the backend wants it, who waits for his first turn gets money for it.</summary>
    public static GameModeSettings ModeOf(string board)
    {
        var map = new MapSettings($"{board}Map", $"CardsConfig_{board}", $"RulesConfig_{board}", $"GameViewConfig_{board}");
        var mode = new GameModeSettings(mapSettings: map);
        mode.AddModification("startMoney", "MoneyForWait");
        return mode;
    }

    /// <summary>Plays a match. The same arguments always give the same one.</summary>
    /// <param name="carelessness">How often players decide anything whatever, from 0 to 1.</param>
    /// <param name="watch">Gets the board before the first turn.</param>
    public PlayedMatch Play(GameModeSettings mode, int players, int seed, double carelessness = 0, Action<BoardManager>? watch = null)
    {
        // Not the numbers that the dice get.
        World.Random = new Random(seed ^ 0x5555_5555);
        _fault = null;
        string? kind = null;
        IReadOnlyList<Winner> winners = [];
        int[] order = [];
        var begin = World.Time.GetUtcNow();
        using var client = new InMemoryRooms(World.Time, draw: new Random(seed).Next).CreateClient("host");
        BoardManager board = null!;
        HeadlessView view = null!;
        PlayerDecisionReceiver decisions = null!;
        World.Do(() =>
        {
            var messages = new GameplayMessaging(client, World.Log);
            var room = new RoomSettings(client, messages, 4, World.Log);
            room.GameModeSettings.UpdateByTable(mode.ToTable());
            client.Connect(null, "");
            Pump(() => client.IsReady);
            client.CreateRoom("12345678-0000-1234-5678-00", "", new RoomOptions(4, room.GameModeSettings.ToTable(), []));
            Pump(() => client.Room != null);
            for (int i = 0; i < players; i++)
            {
                var seat = new RoomPlayerInfo
                {
                    Id = $"{1001 + i}",
                    OwnerId = room.MyPlayerId,
                    IsBot = true,
                };
                room.RoomPlayersSettings.SetPlayerProperties(i, seat);
            }

            var history = new ModelModificationHistory();
            decisions = new PlayerDecisionReceiver(Context.Instance, room, messages, new(Context.Instance, room, history, seed), history);
            decisions.StepLost += () => _fault ??= "The board doesn't follow its log.";
            board = new BoardManager(Context.Instance, room, MatchContentLoader.Load(World, room.GameModeSettings), seed, decisions);
            view = new HeadlessView(Context.Instance, board.Events);
            var resolver = new GameEndResolver(board);
            resolver.GameFinished += result => winners = result.Winners;
            void End(string name, WinType type)
            {
                // One cell can win a match in two ways.
                if (kind != null)
                    return;
                kind = name;
                resolver.EndGame(type);
            }
            board.Events.PlayerWonLine += () => End("Line", WinType.Line);
            board.Events.PlayerWonTrippleMonopoly += () => End("Tripple", WinType.Tripple);
            board.Events.PlayerWonResorts += () => End("Resort", WinType.Resort);
            board.Events.PlayerWonBankrupts += () => End("Bankrupt", WinType.Last);
            board.Events.PlayerWonTime += () => End("Time", WinType.Last);
            IPlayerDecisionSender sender = new PlayerDecisionSender(Context.Instance, room, messages, history, seed);
            if (carelessness > 0)
                sender = new CarelessPlayers(board, sender, carelessness, World.Random);
            board.Events.PlayerCreated += player => player.PlayerBehaviour = new PlayerBehaviour(player, board, view, sender, null);
            board.Events.FirstPlayerSelected += _ => order = [.. board.PlayersHolder.Players.Select(player => player.TurnOrder)];
            watch?.Invoke(board);
            board.Initialize();
        });

        void Pump(Func<bool> until)
        {
            while (!until())
                client.Pump();
        }
        int idle = 0;
        for (int step = 0; kind == null && _fault == null; step++)
        {
            double wait = (view.NextTime ?? World.Clock.RealTime) - World.Clock.RealTime;
            idle = view.NextTime == null ? idle + 1 : 0;
            if (idle > MaxSilentSteps || step > MaxSteps)
                _fault = "The match stands still.";
            World.Step(Math.Max(0, wait));
            World.Do(client.Pump);
        }
        int rounds = (int)board.BoardTurnCounter.CurrentTurn;
        var won = winners.Where(winner => winner.WinType != WinType.None);
        int[] places = [.. won.Select(winner => order[int.Parse(winner.PlayerSlot!) - 1001])];
        World.Do(() =>
        {
            view.Dispose();
            board.Release();
            decisions.Dispose();
        });
        return new PlayedMatch(kind, places, rounds, World.Time.GetUtcNow() - begin, _fault);
    }

    public void Dispose() => World.Dispose();
}
