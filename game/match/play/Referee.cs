/*
 * Replays a room's log in a world of its own, whose clock stands still, and turns the outcome into
 * a MatchVerdict. Judge opens the log as a LogHearing, hands it to a Case that builds board and
 * watchers around it, and steps the world until the case has a result, a fault is logged or
 * entries stop coming. The case gathers deeds, feats and bankruptcies through event handlers while
 * the replay runs; Decide then reads them, and Dispose takes the board down. World and fault text
 * are shared by all calls, so calls mustn't overlap.
 */
using System.Diagnostics;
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

    /// <summary>
    /// A table where thousands of decisions lead nowhere mustn't keep a processor busy. Matches for chips take up to 800, and so do long ones, which are heard
    /// in a hundredth of that time.
    /// </summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    /// <summary>
    /// Entries a log may have before Patience counts: 2000 never stop a replay, however slow, while
    /// the 2001st does once more than three seconds have gone.
    /// </summary>
    const int Many = 2000;

    readonly World _world = new(new WorldOptions { StartTime = DateTimeOffset.UnixEpoch });
    readonly Func<World, GameModeSettings, MatchContent> _load;
    /// <summary>
    /// The first exception logged since the last reset; later ones don't replace it. Judge and
    /// FindPlayers clear it before they start, else one broken log would spoil the verdict on the
    /// next.
    /// </summary>
    string? _fault;

    /// <param name="load">What the match is made from; null for what its mode names.</param>
    public Referee(Func<World, GameModeSettings, MatchContent>? load = null)
    {
        _load = load ?? MatchContentLoader.Load;
        _world.Clock.Scale = 0;
        _world.Log.HasInfo = _world.Log.HasStacks = false;
        _world.Log.Written += line => _fault ??= line.Kind == LogKind.Exception ? $"{line.Message}\n{line.Stack}" : null;
        // Whatever touches Context.Instance here runs inside Do, and new code should keep to that.
        // The loop is persistent and registered once, for all matches to come.
        _world.Do(() =>
        {
            var loop = new SceneObject(_world, "GameLoop") { Persistent = true }.Add<GameLoop>();
            Context.Instance.Add<IGameLoop>(() => loop);
        });
    }

    /// <summary>Loads what most matches are made from.</summary>
    /// <exception cref="IOException">Some of it isn't there.</exception>
    public void GetReady()
    {
        MatchContent? content = null;
        _world.Do(() => content = _load(_world, new GameModeSettings()));
        if (content is not { Map: not null, Rules: not null, Cards: not null, CardsCatalog: not null, Prices: not null, Times: not null })
            throw new IOException("The folder content beside the program isn't whole: nobody could tell how a match has ended.");
    }

    /// <param name="watch">Sees the board before each decision changes it.</param>
    public MatchVerdict Judge(MatchLog log, Action<IBoardManager, ModelModification>? watch = null)
    {
        _fault = null;
        Case? match = null;
        _world.Do(() =>
        {
            // The hearing has one owner: with decisions the case takes it over and disposes it at
            // its end, without them it must go at once.
            var hearing = new LogHearing(Context.Instance, log);
            if (hearing.Decisions != null)
                match = new Case(hearing, hearing.Decisions, _load(_world, hearing.Room.GameModeSettings), watch);
            else
                hearing.Dispose();
        });
        if (match == null)
            return new MatchVerdict(WinType.None, [], 0, 0, null, _fault ?? "The match never began.");
        // Counts quiet frames. A log that yields nothing ends after three; a frame that brings
        // entries sets idle to 0, which the loop's own step makes 1, so two quiet frames after it
        // are enough.
        for (int idle = 0, length = 0; idle < PatienceInFrames && !match.IsOver && _fault == null; idle++)
        {
            _world.Step(0);
            if (length != match.Length)
                (idle, length) = (0, match.Length);
        }
        MatchVerdict verdict = null!;
        // Decide still reads the board, its turn counter and the log, so it has to come before
        // Dispose.
        _world.Do(() =>
        {
            verdict = match.Decide(_fault);
            match.Dispose();
        });
        return verdict;
    }

    /// <summary>Users who sit at the table, as the room service knows them. Null when the log can't be read.</summary>
    public IReadOnlyCollection<string>? FindPlayers(MatchLog log)
    {
        _fault = null;
        string[] users = [];
        _world.Do(() =>
        {
            using var hearing = new LogHearing(Context.Instance, log);
            // Seats without a known user, such as bots and guests, drop out here. A table of only
            // those gives an empty collection, not null.
            users = [.. hearing.Room.RoomPlayersSettings.RoomPlayerInfos.Select(seat => hearing.FindUser(seat.Id!)).OfType<string>()];
        });
        return _fault == null ? users : null;
    }

    public void Dispose() => _world.Dispose();

    /// <summary>One match on the referee's table.</summary>
    sealed class Case : IDisposable
    {
        readonly LogHearing _hearing;
        readonly PlayerDecisionReceiver _decisions;
        readonly BoardManager _board;
        readonly VictoryWatch _victory;
        readonly GameEndResolver _resolver;
        readonly Dictionary<(Player, string Task), long> _deeds = [];
        readonly Dictionary<(Player, AchievementGroup Group), long> _feats = [];
        readonly Dictionary<Player, DateTimeOffset> _out = [];
        readonly FeatWatch? _watch;
        readonly Stopwatch _clock = Stopwatch.StartNew();
        (WinType Type, IReadOnlyList<JudgedPlayer> Players, DateTimeOffset Ended)? _result;

        public Case(
            LogHearing hearing,
            PlayerDecisionReceiver decisions,
            MatchContent content,
            Action<IBoardManager, ModelModification>? watch
        )
        {
            (_hearing, _decisions) = (hearing, decisions);
            _board = new BoardManager(Context.Instance, hearing.Room, content, hearing.Seed, decisions);
            _resolver = new GameEndResolver(_board);
            _victory = new VictoryWatch(_board, decisions);
            _victory.Won += End;
            if (hearing.Room.GameModeSettings.HasTasks)
            {
                // Values for the same player and task add up: 1 and then 2 make 3. Without tasks
                // both tables stay empty, and so do those in the verdict.
                _ = new DeedWatch(_board.Events, (player, task, value) =>
                    _deeds[(player, task)] = _deeds.GetValueOrDefault((player, task)) + value
                );
                _watch = new FeatWatch(_board, (player, group, value) =>
                    _feats[(player, group)] = _feats.GetValueOrDefault((player, group)) + value
                );
            }
            // Once raised, the hold isn't lowered here. It is checked only as an entry arrives,
            // and Decide reports it as IsEndless.
            hearing.History.AddedModification += _ => decisions.IsOnHold |= Length > Many && _clock.Elapsed > Patience;
            if (watch != null)
                hearing.History.AddedModification += entry => watch(_board, entry);
            _board.BoardCommandsFacade.IsHurrying = true;
            _board.Initialize(isRebuild: true);
            // Overwrites the time at each change of state, even one back from bankruptcy; Identify
            // therefore asks IsBankrupt before it gives OutAt.
            foreach (var player in _board.PlayersHolder.Players)
                player.BankruptStateChanged += () => _out[player] = LastDecision;
        }

        /// <summary>
        /// Taken from the log, since the world's own clock stands still. An empty log gives the
        /// start of 1970.
        /// </summary>
        DateTimeOffset LastDecision =>
            DateTimeOffset.FromUnixTimeMilliseconds(_hearing.History.ModelModifications.LastOrDefault()?.Decision.TimeStamp ?? 0);

        public bool IsOver => _result != null;

        public int Length => _hearing.History.Length;

        public MatchVerdict Decide(string? fault)
        {
            // Without a winner the players are still listed, under WinType.None; this relies on
            // GetWinners not returning null for that type.
            var (type, players, ended) = _result ?? (WinType.None, [.. _resolver.GetWinners(WinType.None)!.Select(Identify)], LastDecision);
            return new MatchVerdict(
                type,
                players,
                _board.BoardTurnCounter.CurrentTurn,
                Length,
                _hearing.Room.GameModeSettings,
                fault,
                type == WinType.Last && _board.PlayedTime.IsOver
            )
            {
                Board = fault == null ? new BoardDigest(_board).Hash : 0,
                Ended = ended,
                IsEndless = _decisions.IsOnHold,
            };
        }

        public void Dispose()
        {
            _victory.Dispose();
            _board.Release();
            _hearing.Dispose();
        }

        void End(WinType type)
        {
            // No winners yet: nothing is stored, so IsOver stays false and the replay goes on.
            if (_resolver.GetWinners(type) is not { } players)
                return;
            // Has to come before Identify, which copies the feats: what is added later would be
            // missing from the result.
            _watch?.Finish(players, _hearing.Host);
            // Who goes now has stayed until the end.
            _result = (type, [.. players.Select(Identify)], LastDecision);
            _board.Stop();
            _decisions.IsGameOver = true;
            _decisions.Release();
            _board.BoardCommandsFacade.Release();
        }

        /// <summary>
        /// Ruin counts as seen when it came no later than AwaySince: out at 5000 with AwaySince
        /// 5000 is seen, out at 5001 isn't.
        /// </summary>
        JudgedPlayer Identify(Winner result)
        {
            var player = _board.PlayersHolder.GetPlayerById(result.PlayerSlot!)!;
            return new(
                _hearing.FindUser(player.Id),
                result,
                player.PlayerState == PlayerState.Left && !player.MayGo,
                player.PaidGadgets,
                _deeds.Where(deed => deed.Key.Item1 == player).ToDictionary(deed => deed.Key.Task, deed => deed.Value),
                _feats.Where(feat => feat.Key.Item1 == player).ToDictionary(feat => feat.Key.Group, feat => feat.Value),
                _board.TurnBook.WasThere(player, result),
                _board.TurnBook.HasPlayed(player, result)
            )
            {
                HasSeenRuin =
                    _out.TryGetValue(player, out var time) && !player.IsRuinedAway && !(time.ToUnixTimeMilliseconds() > player.AwaySince),
                OutAt = player.IsBankrupt ? time : null,
            };
        }
    }
}
