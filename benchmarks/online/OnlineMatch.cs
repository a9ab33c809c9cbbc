using System.Diagnostics;
using Mercavia.Services;
using Mercavia.Tests.Match;

namespace Mercavia.Benchmarks;

/// <summary>
/// One match over the server, from the bets to the payment. Meanwhile players lose their lines, close the program and come back, or go for
/// good, and the lead of the room changes hands.
/// </summary>
sealed class OnlineMatch : IRooms
{
    /// <summary>In seconds of the match. None lasts so long.</summary>
    const double Limit = 3 * 3600;

    static int _rooms;

    /// <summary>Seconds of the match from one step to the next.</summary>
    const double Frame = .2;

    /// <summary>Boards that are kept whole, to tell what differs.</summary>
    const int Remembered = 30;

    /// <summary>On a busy machine an answer may come too late, for time flies here.</summary>
    const int MostRefusals = 10;

    readonly OnlineServer? _server;
    readonly int _stake;
    readonly Action<OnlineMatch>? _mischief;
    readonly int _kills,
        _successions;
    readonly IReadOnlyList<OnlinePlayer> _players;
    readonly int _pace;
    readonly Random _random;
    readonly ClientTable _table;
    readonly List<TableClient> _clients = [];
    readonly List<(string User, double At)> _away = [];
    readonly Dictionary<int, int> _boards = [];
    readonly (int Index, BoardDigest Board)[] _latest = new (int, BoardDigest)[Remembered];
    readonly Dictionary<string, Seen> _results = [];
    readonly Stopwatch _clock = Stopwatch.StartNew();
    double _last;
    int _refusals;
    bool _hasBegun;
    bool _isWon;

    /// <param name="server">The one of the region; null for one that somebody else looks after.</param>
    /// <param name="pace">How many times as fast as life it goes.</param>
    /// <param name="stake">In chips; 0 for a match without a bet.</param>
    /// <param name="mischief">Called at each step of the match, in place of all that goes wrong by itself.</param>
    /// <param name="isLeague">It's played in the league of its stake.</param>
    public OnlineMatch(
        OnlineServer? server,
        IReadOnlyList<OnlinePlayer> players,
        string board,
        int pace,
        int seed,
        string region = "eu",
        int stake = 50,
        Action<OnlineMatch>? mischief = null,
        bool isLeague = false
    )
    {
        (_stake, _mischief) = (stake, mischief);
        (_kills, _successions) = (server?.Kills ?? 0, server?.Successions ?? 0);
        (_server, _players, _pace, _random) = (server, players, pace, new Random(seed));
        Mode = BotTable.ModeOf(board);
        Mode.TimeMode = GameTimeMode.QuickGame;
        Mode.ModeTwoWithTwo = players.Count == 4 && seed % 5 == 0;
        Mode.ModeWithBet = stake > 0 && !isLeague;
        Mode.League = isLeague;
        Mode.BetValue = stake;
        Mode.GadgetsMode = GadgetsMode.GadgetsStandard;
        int number = Interlocked.Increment(ref _rooms);
        // Each table has a number of its own, which the service reads out of its name.
        string room = $"{$"{Guid.NewGuid()}"[..14]}{number / 1000 % 1000:000}0-{number % 1000:000}0-000000000000";
        _table = new ClientTable(this, room, MatchContentLoader.Load, TimeProvider.System)
        {
            ReturnLimit = TimeSpan.FromSeconds(Limit),
            Decided = (client, entry) => Compare(client, entry.Index),
            Failed = fault => Fault ??= fault,
            Region = region,
            Version = MatchVersion.Current,
            Properties = stake > 0 ? Mode.ToTable() : new Dictionary<string, object?>(),
        };
    }

    public GameModeSettings Mode { get; }

    /// <summary>How many times as fast its players are once it has begun. The service counts at its own pace.</summary>
    public int Haste { get; init; } = 1;

    /// <summary>Everybody sits at the table, and has paid.</summary>
    public bool HasBegun => _hasBegun;

    public string Room => _table.Room;

    /// <summary>Those who are there.</summary>
    public IReadOnlyList<TableClient> Clients => _clients;

    /// <summary>Boards and results that weren't alike.</summary>
    public int Differences { get; private set; }

    /// <summary>Players whose program ended, and who came back into the match with another.</summary>
    public int Returned { get; private set; }

    /// <summary>Lines that broke. Their players found back by themselves.</summary>
    public int Cut { get; private set; }

    public bool HasEnded { get; private set; }

    /// <summary>Its server was killed: everybody has his stake again. Or it was replaced too early: so fast nobody finds back to a lobby.</summary>
    public bool IsBrokenOff { get; private set; }

    bool IsServerLost => _server != null && (_server.Kills != _kills || !_hasBegun && _server.Successions != _successions);

    /// <summary>The first thing that went wrong.</summary>
    public string? Fault { get; private set; }

    double Now => _clock.Elapsed.TotalSeconds * _pace;

    public RoomClient CreateClient(string userId) => _players.First(player => player.Id == userId).Rooms.CreateClient(userId);

    public void Play()
    {
        try
        {
            int before = _players.Sum(player => player.Chips);
            foreach (var player in _players.Where(_ => _stake > 0))
                player.Call("readyToStartV3", new GameInfo(Bet: new Bet("ch", _stake)));
            if (Gather() && Start())
                HasEnded = RunUntil(() => IsOver() || IsDeserted, Limit) && (!IsDeserted || AwaitServer());
            if (HasEnded && !IsServerLost)
                AskForVerdict();
            // Maybe while it was being judged.
            IsBrokenOff = IsServerLost;
            if (IsBrokenOff)
                (Fault, Differences) = (null, 0);
            else if (!HasEnded)
                Fault ??= $"It never ended: {string.Join("; ", _clients.Select(Describe))}. Away: {_away.Count}";
            _clients.ForEach(client => client.Dispose());
            _clients.Clear();
            // The next match needs the stakes.
            if (!HasEnded)
                AwaitServer();
            // Of a match without a winner, those who left don't get their stakes back.
            if (
                (HasEnded || IsBrokenOff)
                && _players.Sum(player => player.Chips) is var after
                && (_isWon && !IsBrokenOff ? after != before : after > before)
            )
                Differ($"The players had {before} chips before, and have {after} now");
        }
        catch (Exception e)
        {
            Fault ??= e.ToString();
        }
    }

    /// <summary>He comes, and says who he is.</summary>
    void Seat(int player)
    {
        var client = Add(player, makesRoom: player == 0);
        client.Room.CreateRoomPlayerInfo = id => new RoomPlayerInfo { Id = id, IconId = "character_01_01" };
        _clients.Add(client);
    }

    /// <summary>All come, each into his own lobby, and then agree to the stake. The service seats them together.</summary>
    bool Agree()
    {
        for (int i = 0; i < _players.Count; i++)
            Seat(i);
        bool areAllHere = false;
        return RunUntil(
            () =>
            {
                areAllHere |= _clients.TrueForAll(client => client.Connection.Room != null);
                // At this pace somebody may have been sent home meanwhile, and come again.
                if (areAllHere)
                    _clients.ForEach(client => client.Do(() => client.Room.ChangePlayerReady(client.Room.MyPlayerId, true)));
                return _clients.TrueForAll(client => client.Room.Seed != null);
            },
            1200
        );
    }

    bool Gather()
    {
        if (_stake > 0)
            return Agree();
        for (int i = 0; i < _players.Count; i++)
        {
            Seat(i);
            if (!RunUntil(() => _clients.TrueForAll(client => client.Room.RoomPlayersSettings.PlayerCount == _clients.Count), 600))
                return false;
        }
        var leader = _clients[0];
        leader.Do(() =>
        {
            leader.Room.GameModeSettings.UpdateByTable(Mode.ToTable());
            leader.Room.GameModeSettings.CurrentRoomState = RoomState.ConfirmStart;
            leader.Room.UpdateRoomProperties();
        });
        return RunUntil(
            () =>
                _clients.TrueForAll(client =>
                    client.Room.RoomPlayersSettings.PlayerCount == _players.Count
                    && client.Room.GameModeSettings.CurrentRoomState == RoomState.ConfirmStart
                ),
            600
        );
    }

    bool Start()
    {
        string? error = null;
        var room = new StartGameInfo(MatchProtocol.ShortNameOf(_clients[0].Connection.Room?.Name ?? ""));
        foreach (var player in _players)
        {
            player.TryCall(Mode.IsNoBetMode() ? "startGameV2NoBet" : "startGameV2", room, out error);
            Fault ??= error;
        }
        _clients.ForEach(client => client.Start());
        _hasBegun = true;
        return Fault == null;
    }

    TableClient Add(int player, bool makesRoom = false, bool isReturning = false)
    {
        var client = new TableClient(_table, _players[player].Id, _random.Next(), makesRoom) { IsReturning = isReturning };
        client.Made += () => client.Match!.StartFailed += reason => Fault ??= $"It couldn't begin: {reason}";
        client.Made += () =>
            client.Match!.BoardManagerCreated += () =>
                client.Match.GameEndResolver.GameFinished += result =>
                    _results[_players[player].Id] = new Seen(
                        $"{client.Match.History.Length} decisions: {string.Join(", ", result.Winners.Select(line => $"{line.PlayfabId} {line.Wealth} {line.WinType}"))}",
                        [.. result.Winners.Where(line => line.WinType != WinType.None).Select(line => line.PlayfabId!).Order()]
                    );
        client.World.Log.HasInfo = false;
        return client;
    }

    static string Describe(TableClient client) =>
        $"{client.Connection.State}, {(client.IsReturning ? "returning" : "here")}, {client.Match?.History.Length} decisions, \"{client.Lines.LastOrDefault()}\", refused: {client.Refusal}";

    bool RunUntil(Func<bool> condition, double seconds)
    {
        // Clients don't live on while the backend keeps them waiting.
        _last = Now;
        double end = _last + seconds;
        while (!condition())
        {
            if (Fault != null || Now > end || _server?.HasEnded == true || IsServerLost)
                return false;
            double now = Now;
            foreach (var client in _clients.ToArray())
            {
                bool wasAway = client.IsReturning;
                client.Step((now - _last) * (_hasBegun ? Haste : 1));
                Returned += wasAway && !client.IsReturning ? 1 : 0;
            }
            _last = now;
            if (_results.Count == 0 && _hasBegun)
            {
                BringBack();
                (_mischief ?? (_ => Disturb()))(this);
            }
            Thread.Sleep((int)(1000 * Frame / _pace / (_hasBegun ? Haste : 1)));
        }
        return true;
    }

    double _nextTrouble;

    void BringBack()
    {
        foreach (var client in _clients.FindAll(client => client.HasFailed))
        {
            if (client.IsReturning && ++_refusals > MostRefusals)
                Fault ??= $"A player couldn't come back: {Describe(client)}";
            Lose(client, 1);
        }
        foreach (var (user, _) in _away.FindAll(each => each.At <= Now))
        {
            _away.RemoveAll(each => each.User == user);
            _clients.Add(Add(_players.ToList().FindIndex(player => player.Id == user), isReturning: true));
        }
    }

    void Disturb()
    {
        if (Now < _nextTrouble)
            return;
        _nextTrouble = Now + _random.GetItems([1, 20, 120, 400, 400], 1)[0] * _random.NextDouble();
        var present = _clients.FindAll(client => !client.IsReturning);
        if (present.Count == 0)
            return;
        var chosen = present[_random.Next(present.Count)];
        switch (_random.Next(10))
        {
            case < 3:
                foreach (var client in present)
                    client.Do(() => client.Room.ChooseOtherMasterClient());
                break;
            case < 5:
                foreach (var client in _random.Next(4) == 0 ? present : [chosen])
                {
                    client.TimeAway = _random.GetItems([0, 1, 10], 1)[0];
                    client.Connection.Cut();
                    Cut++;
                }
                break;
            case < 9:
                Lose(chosen, _random.GetItems([0, 1, 4, 10, 60], 1)[0]);
                break;
            default:
                Leave(chosen);
                break;
        }
    }

    /// <summary>Lets a player go for good.</summary>
    public void Leave(TableClient client)
    {
        client.Do(() => client.Messages.SendEvent(MessageCode.Leave, client.Room.MyPlayerId, EventReceivers.All));
        Lose(client, double.MaxValue);
    }

    void Lose(TableClient client, double seconds)
    {
        client.Dispose();
        _clients.Remove(client);
        _away.Add((client.Connection.UserId, Now + seconds));
    }

    bool IsOver() =>
        _results.Count > 0
        && _clients.TrueForAll(client => _results.ContainsKey(client.Connection.UserId) || client.HasFailed || client.IsReturning);

    /// <summary>Nobody is there, and nobody will come back.</summary>
    bool IsDeserted => _clients.Count == 0 && _away.TrueForAll(each => each.At == double.MaxValue);

    /// <summary>It waits a while for players who are away, and then ends their match.</summary>
    bool AwaitServer()
    {
        for (double end = Now + 600; Now < end && _server?.HasEnded != true; Thread.Sleep(1000))
            if (_players[0].TryCall("finishGameV2", new FinishGameRequest(null, null, null, null, null), out _) != null)
                return true;
        return false;
    }

    void Compare(TableClient client, int index)
    {
        var digest = new BoardDigest(client.Board!);
        int board = digest.Hash;
        if (_boards.TryAdd(index, board))
        {
            _latest[index % Remembered] = (index, digest);
            return;
        }
        if (_boards[index] == board)
            return;
        var (known, seen) = _latest[index % Remembered];
        Differ(
            $"{client.Connection.UserId} has another board at decision {index}: {(known == index ? seen.CompareWith(digest) : "that was long ago")}"
        );
    }

    void AskForVerdict()
    {
        // A room may be gone and its match not paid yet. The game asks again, too.
        AwaitServer();
        string[] seen = [.. _results.Values.Select(result => result.What).Distinct()];
        if (seen.Length > 1)
            Differ($"Players saw different ends:\n{string.Join('\n', seen)}");
        string[]? expected = _results.Values.FirstOrDefault()?.Winners;
        foreach (var player in _players)
        {
            var verdict = player.TryCall("finishGameV2", new FinishGameRequest(null, null, null, null, null), out string? error);
            string[]? winners = verdict
                ?["players"]!.AsArray()
                .Where(line => (bool)line!["win"]!)
                .Select(line => (string)line!["playfabId"]!)
                .Order()
                .ToArray();
            expected ??= winners;
            if (error != null || !winners!.SequenceEqual(expected!))
                Differ(
                    $"The server says {error ?? verdict!.ToJsonString()}, the players {string.Join(", ", expected ?? [])} {seen.FirstOrDefault()}"
                );
        }
        _isWon = expected is { Length: > 0 };
    }

    /// <summary>How the match ended for one player.</summary>
    sealed record Seen(string What, string[] Winners);

    void Differ(string what)
    {
        Differences++;
        Fault ??= what;
    }
}
