using System.Globalization;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Plays a match again from the log of its room, on the model alone, in a few milliseconds: nobody who played has to be believed. One match
/// at a time.
/// </summary>
public sealed class Referee : IDisposable
{
    // Frames without a decision after which there will never be one.
    const int PatienceInFrames = 3;

    readonly World _world = new(new WorldOptions { StartTime = DateTimeOffset.UnixEpoch });
    readonly Func<World, GameModeSettings, MatchContent> _load;
    string? _fault;

    /// <param name="load">What the match is made from; null for what its mode names.</param>
    public Referee(Func<World, GameModeSettings, MatchContent>? load = null)
    {
        _load = load ?? MatchContentLoader.Load;
        _world.Clock.Scale = 0;
        _world.Log.HasInfo = false;
        _world.Log.Written += line => _fault ??= line.Kind == LogKind.Exception ? $"{line.Message}\n{line.Stack}" : null;
        _world.Do(() =>
        {
            var loop = new SceneObject(_world, "GameLoop") { Persistent = true }.Add<GameLoop>();
            Context.Instance.Add<IGameLoop>(() => loop);
        });
    }

    /// <param name="watch">Sees the board before each decision changes it.</param>
    public MatchVerdict Judge(MatchLog log, Action<IBoardManager, ModelModification>? watch = null)
    {
        _fault = null;
        using var client = log.Open();
        using var hearing = new Hearing(_world, client);
        _world.Do(hearing.HearAll);
        if (!hearing.HasBegun)
            return new MatchVerdict(WinType.None, [], 0, 0, "The match never began.");
        _world.Do(() => hearing.Begin(_load, watch));
        for (int idle = 0, length = 0; idle < PatienceInFrames && !hearing.IsOver && _fault == null; idle++)
        {
            _world.Step(0);
            if (length != hearing.Length)
                (idle, length) = (0, hearing.Length);
        }
        MatchVerdict verdict = null!;
        _world.Do(() => verdict = hearing.Decide(_fault));
        return verdict;
    }

    public void Dispose() => _world.Dispose();

    /// <summary>One match: the room as its log tells it, and the board.</summary>
    sealed class Hearing : IDisposable
    {
        readonly World _world;
        readonly RoomClient _client;
        readonly GameplayMessaging _messages;
        readonly RoomSettings _room;
        readonly ModelModificationHistory _history = new();
        readonly Dictionary<string, string> _users = [];
        readonly int _seed;
        PlayerDecisionReceiver? _decisions;
        BoardManager? _board;
        VictoryWatch? _victory;
        GameEndResolver? _resolver;
        (WinType Type, IReadOnlyList<Winner> Players)? _result;

        public Hearing(World world, RoomClient client)
        {
            (_world, _client) = (world, client);
            _messages = new GameplayMessaging(client, world.Log);
            _room = new RoomSettings(client, _messages, 4, world.Log);
            _seed = SeedByRoomIdCalculator.Calculate(_room.RoomId);
            client.MemberEntered += member => _users[member.Number.ToString(CultureInfo.InvariantCulture)] = member.UserId;
        }

        public bool HasBegun => _decisions != null;

        public bool IsOver => _result != null;

        public int Length => _history.Length;

        public void HearAll()
        {
            for (; _client.Room is { } room; _client.Pump())
            {
                bool isReady = new GameModeSettings(room.Properties).CurrentRoomState >= RoomState.ConfirmStart;
                if (isReady == HasBegun)
                    continue;
                _room.GameModeSettings.CurrentRoomState = isReady ? RoomState.InProgress : RoomState.Lobby;
                _decisions?.Dispose();
                var validator = new DecisionsValidator(Context.Instance, _room, _history, _seed);
                _decisions = isReady ? new PlayerDecisionReceiver(Context.Instance, _room, _messages, validator, _history) : null;
            }
        }

        public void Begin(Func<World, GameModeSettings, MatchContent> load, Action<IBoardManager, ModelModification>? watch)
        {
            _board = new BoardManager(Context.Instance, _room, load(_world, _room.GameModeSettings), _seed, _decisions!);
            _resolver = new GameEndResolver(_board);
            _victory = new VictoryWatch(_board, _decisions!);
            _victory.Won += End;
            if (watch != null)
                _history.AddedModification += entry => watch(_board, entry);
            _board.BoardCommandsFacade.IsHurrying = true;
            _board.Initialize(isRebuild: true);
        }

        public MatchVerdict Decide(string? fault)
        {
            var (type, players) = _result ?? (WinType.None, _resolver!.GetWinners(WinType.None)!);
            return new MatchVerdict(type, [.. players.Select(Identify)], _board!.BoardTurnCounter.CurrentTurn, Length, fault);
        }

        public void Dispose() =>
            _world.Do(() =>
            {
                _victory?.Dispose();
                _board?.Release();
                _decisions?.Dispose();
                _room.Dispose();
                _messages.Dispose();
            });

        void End(WinType type)
        {
            if (IsOver || _resolver!.GetWinners(type) is not { } players)
                return;
            _result = (type, players);
            _board!.Stop();
            _decisions!.IsGameOver = true;
            _decisions.Release();
            _board.BoardCommandsFacade.Release();
        }

        JudgedPlayer Identify(Winner result)
        {
            var player = _board!.PlayersHolder.GetPlayerById(result.PlayerSlot!)!;
            return new(_users.GetValueOrDefault(player.Id), result, player.PlayerState == PlayerState.Left);
        }
    }
}
