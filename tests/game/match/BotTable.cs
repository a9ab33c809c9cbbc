using Mercavia.Engine;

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
    // More than any match needs; only one that goes round in circles gets there.
    const int MaxSteps = 100_000;

    string? _fault;

    public BotTable()
    {
        // Only the time of day moves: what is animated costs nothing.
        World.Clock.Scale = 0;
        World.Log.HasInfo = false;
        World.Log.Written += line => _fault ??= line.Kind is LogKind.Error or LogKind.Exception ? line.Stack : null;
        World.Do(() =>
        {
            var loop = new SceneObject(World, "GameLoop") { Persistent = true }.Add<GameLoop>();
            Context.Instance.Add<IGameLoop>(() => loop);
        });
    }

    public World World { get; } = new(new WorldOptions { Seed = 1, StartTime = DateTimeOffset.UnixEpoch.AddYears(50) });

    /// <param name="watch">Gets the board before the first turn.</param>
    public PlayedMatch Play(GameModeSettings mode, int players, int seed, Action<BoardManager>? watch = null)
    {
        _fault = null;
        string? kind = null;
        IReadOnlyList<Winner> winners = [];
        int[] order = [];
        var begin = World.Time.GetUtcNow();
        BoardManager board = null!;
        HeadlessView view = null!;
        World.Do(() =>
        {
            var room = new TestRoom(World.Log, mode);
            for (int i = 0; i < players; i++)
                room.RoomPlayersSettings.SetPlayerProperties(i, new RoomPlayerInfo { Id = $"{1001 + i}", OwnerId = room.MyPlayerId, IsBot = true });
            var decisions = new LocalDecisions(seed);
            board = new BoardManager(Context.Instance, room, MatchContentLoader.Load(World, mode), seed, decisions);
            board.BoardCommandsFacade.IsHurrying = true;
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
            board.Events.PlayerCreated += player => player.PlayerBehaviour = new PlayerBehaviour(player, board, view, decisions, null);
            board.Events.FirstPlayerSelected += _ => order = [.. board.PlayersHolder.Players.Select(player => player.TurnOrder)];
            watch?.Invoke(board);
            board.Initialize();
        });
        int idle = 0;
        for (int step = 0; kind == null && _fault == null; step++)
        {
            double wait = (view.NextTime ?? World.Clock.RealTime) - World.Clock.RealTime;
            idle = view.NextTime == null ? idle + 1 : 0;
            if (idle > 10 || step > MaxSteps)
                _fault = "The match stands still.";
            World.Step(Math.Max(0, wait));
        }
        int rounds = (int)board.BoardPlayers.CurrentTurn;
        int[] places = [.. winners.Where(winner => winner.WinType != WinType.None).Select(winner => order[int.Parse(winner.PlayerSlot!) - 1001])];
        World.Do(() =>
        {
            view.Dispose();
            board.Release();
        });
        return new PlayedMatch(kind, places, rounds, World.Time.GetUtcNow() - begin, _fault);
    }

    public void Dispose() => World.Dispose();
}
