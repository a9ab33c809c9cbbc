using System.Runtime.CompilerServices;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Tests.Match;

/// <summary>
/// A match of several clients over one room. Whenever a decision is handed over anywhere, the board there must be what it was everywhere
/// else at that decision.
/// </summary>
public sealed class RoomMatch : IDisposable
{
    /// <summary>With digits, as all have: the match's decisions are marked by them.</summary>
    public const string RoomName = "r47m";

    readonly Dictionary<int, BoardDigest> _digests = new();
    readonly Dictionary<int, string> _deeds = new();
    readonly ConditionalWeakTable<IBoardManager, SortedDictionary<(int Seat, string Task), long>> _deedsOfBoards = [];
    readonly ClientTable _table;
    int _frame;

    /// <param name="bots">Seats that the first client plays.</param>
    /// <param name="seed">Of all that clients decide by chance.</param>
    /// <param name="draw">Gives the service's numbers: one for the start, and one for each decision. Null for those that come with the seed.</param>
    public RoomMatch(int clients, int bots = 0, int seed = 1, Func<int>? draw = null)
    {
        Seed = seed;
        World = new World(new WorldOptions { StartTime = DateTimeOffset.UnixEpoch.AddYears(50) });
        Rooms = new InMemoryRooms(
            World.Time,
            draw: draw ?? new Random(seed).Next,
            counsel: new() { CountDecisions = Count },
            limits: Limits
        );
        _table = new ClientTable(Rooms, RoomName, (world, mode) => Load(world, mode), World.Time)
        {
            Decided = (client, entry) => Compare(client.Board!, entry.Index, client.Connection.UserId),
            Failed = fault => Fault ??= fault,
        };
        for (int i = 0; i < clients; i++)
        {
            var client = new TableClient(_table, $"user{i}", seed + i, makesRoom: i == 0) { Pace = 1 + i % 3 };
            client.Room.CreateRoomPlayerInfo = id => new RoomPlayerInfo { Id = id };
            Clients.Add(client);
            // They sit in this order.
            RunUntil(() => Clients.All(client => client.Room.RoomPlayersSettings.PlayerCount == Clients.Count));
        }
        Clients[0]
            .Do(() =>
            {
                for (int i = clients; i < clients + bots; i++)
                    Clients[0].Room.CreateBot(i);
            });
        RunUntil(() => Clients.All(client => client.Room.RoomPlayersSettings.PlayerCount == clients + bots));
    }

    /// <summary>One with every kind of cell and card, which nobody wins.</summary>
    public static RoomMatch WithEverything(int clients, int bots = 0, int seed = 1, Func<int>? draw = null)
    {
        var types = Enum.GetValues<CellType>().SelectMany(type => new[] { type, CellType.City, CellType.Chance });
        var match = new RoomMatch(clients, bots, seed, draw)
        {
            Map = TestMaps.Ring([.. types.OrderByDescending(type => type == CellType.Start)]),
        };
        match.Cards.Entries = [.. BotMatchTests.Cards.Select(card => new CardInfo(CardDeckType.Classic, card.Data, 1))];
        match.Rules.WinConditions = [];
        return match;
    }

    public int Seed { get; }
    public World World { get; }
    public InMemoryRooms Rooms { get; }
    public List<TableClient> Clients { get; } = [];

    /// <summary>Far below those of a server: nobody honest may come near them.</summary>
    public LimitWatch Limits { get; } =
        new()
        {
            Now = new ServerLimits { SpareDecisions = 20, LogEntries = 250 },
        };

    public MapConfig Map { get; set; } = TestMaps.Classic();
    public RulesConfig Rules { get; } = TestMaps.Rules();
    public CardsConfig Cards { get; } = new();

    public TimeSpan ReturnLimit
    {
        set => _table.ReturnLimit = value;
    }

    /// <summary>The first thing that went wrong: two boards that differ, or an exception.</summary>
    public string? Fault { get; set; }

    /// <summary>Decisions that all clients have.</summary>
    public int Length => Clients.Min(client => client.Match?.History.Length ?? 0);

    /// <summary>The first client's mode is the room's.</summary>
    /// <param name="late">Seconds that the last one's game needs longer than the others'.</param>
    /// <param name="meanwhile">Happens while it does.</param>
    public RoomMatch Start(double late = 0, Action? meanwhile = null)
    {
        var leader = Clients[0].Room;
        (leader.CurrentRoomState, leader.CurrentRoomState) = (RoomState.ConfirmStart, RoomState.InProgress);
        RunUntil(() => Clients.All(client => client.Room is { CurrentRoomState: RoomState.InProgress, Seed: not null }));
        foreach (var client in Clients.SkipLast(1))
            client.Start();
        RunFor(late);
        meanwhile?.Invoke();
        RunFor(meanwhile == null ? 0 : 1);
        Clients[^1].Start();
        return this;
    }

    /// <summary>How many times as fast as the service's clock all clients live.</summary>
    public double Haste { get; set; } = 1;

    /// <summary>Lets all clients run, each at a pace of its own.</summary>
    public void RunUntil(Func<bool> condition, double seconds = 3600)
    {
        for (double time = 0; !condition(); time += .1)
        {
            Assert.True(
                time < seconds,
                "The match stands still. The last lines of all:\n"
                    + string.Join(
                        "\n\n",
                        Clients.Select(client =>
                            $"{client.Connection.UserId}, {client.Connection.State}, {(client.Match?.GameView == null ? "catching up" : "playing")}: {string.Join('\n', client.Lines.TakeLast(12))}"
                        )
                    )
            );
            Assert.True(Fault == null, Fault);
            _frame++;
            World.Step(.1 / Haste);
            foreach (var client in Clients.ToArray())
                if (_frame % client.Pace == 0)
                    client.Step(.1 * client.Pace);
        }
    }

    public void RunFor(double seconds)
    {
        var end = World.Clock.Time + seconds;
        RunUntil(() => World.Clock.Time >= end);
    }

    /// <summary>Ends a client's program without a word.</summary>
    public void Kill(TableClient client)
    {
        client.Dispose();
        Clients.Remove(client);
    }

    /// <summary>Starts a program that comes back to its user's seat and plays the match again.</summary>
    public TableClient Return(string userId)
    {
        var client = new TableClient(_table, userId, Seed + Clients.Count, makesRoom: false) { Pace = 2, IsReturning = true };
        // Who says more at once, in a match for chips, loses his line.
        client.Connection.EventReceived += said =>
            Fault ??= said.Content is byte[] { Length: > 8 << 10 } words ? $"{(MessageCode)said.Code} takes {words.Length} bytes" : null;
        Clients.Add(client);
        return client;
    }

    void Compare(IBoardManager board, int index, string name)
    {
        var digest = new BoardDigest(board);
        if (!_digests.TryAdd(index, digest) && _digests[index].CompareWith(digest) is { } difference)
            Fault ??= $"At decision {index} {name} differs: {difference}";
        // Whoever comes back plays everything again, and must count the same.
        if (!_deedsOfBoards.TryGetValue(board, out var sums))
        {
            _deedsOfBoards.Add(board, sums = []);
            _ = new DeedWatch(board.Events, (player, task, value) =>
            {
                var deed = (player.NetPlayer.SlotIndex, task);
                sums[deed] = sums.GetValueOrDefault(deed) + value;
            });
            _ = new FeatWatch(board, (player, group, value) =>
            {
                var feat = (player.NetPlayer.SlotIndex, $"{group}");
                sums[feat] = sums.GetValueOrDefault(feat) + value;
            });
        }
        string deeds = string.Join(' ', sums);
        if (!_deeds.TryAdd(index, deeds) && _deeds[index] != deeds)
            Fault ??= $"At decision {index} {name} has counted {deeds}, others {_deeds[index]}";
    }

    MatchContent Load(World world, GameModeSettings mode) => IsAsModeSays ? MatchContentLoader.Load(world, mode) : MakeContent(world);

    /// <summary>Everybody loads what the room's mode names, in place of what is set here.</summary>
    public bool IsAsModeSays { get; init; }

    public MatchContent MakeContent(World world) => new(Map, Rules, Cards, new CardsCatalog(), new PricesConfig(), TestMaps.Times(world));

    Task<int?> Count(MatchLog log)
    {
        using var referee = new Referee(Load);
        return Task.FromResult(referee.Judge(log) is { Fault: null } verdict ? verdict.Decisions : (int?)null);
    }

    /// <summary>What the referee says of the match so far. His boards must be what those of the clients were.</summary>
    public MatchVerdict Judge()
    {
        using var referee = new Referee(Load);
        var verdict = referee.Judge(Rooms.FindMatch("user0")!.Value.Log, (board, entry) => Compare(board, entry.Index, "the referee"));
        Assert.True(Fault == null, Fault);
        Assert.Null(verdict.Fault);
        return verdict;
    }

    public void Dispose()
    {
        Clients.ForEach(client => client.Dispose());
        World.Dispose();
    }
}
