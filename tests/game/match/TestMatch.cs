using Mercavia.Engine;

namespace Mercavia.Tests.Match;

/// <summary>
/// A match of bots on one client, with a screen that nobody watches. Change what it's made from before <see cref="Start"/>.
/// </summary>
public sealed class TestMatch : IDisposable
{
    readonly TestGame _game = new(new WorldOptions { Seed = 1, StartTime = DateTimeOffset.UnixEpoch.AddYears(50) });

    public TestMatch(int players = 2, int seed = 48)
    {
        Seed = seed;
        Room = new TestRoom(_game.World.Log);
        for (int i = 0; i < players; i++)
            Room.RoomPlayersSettings.SetPlayerProperties(
                i,
                new RoomPlayerInfo
                {
                    Id = (1001 + i).ToString(),
                    OwnerId = Room.MyPlayerId,
                    IsBot = true,
                }
            );
    }

    /// <summary>A started match whose first player, with his throw made, stands on a cell where nothing has happened yet.</summary>
    public static TestMatch Open(out Player player, out Player other, params CellType[] cells) => Open([], out player, out other, cells);

    /// <param name="cards">The deck's.</param>
    public static TestMatch Open(CardType[] cards, out Player player, out Player other, params CellType[] cells)
    {
        var match = new TestMatch { Map = TestMaps.Ring([CellType.Start, .. cells]) };
        match.Cards.Entries = [.. cards.Select(card => new CardInfo(CardDeckType.Classic, card, 1))];
        match.Rules.MapModifyRules = [];
        match.Rules.WinConditions = [];
        match.Start().RunUntil(() => match.Decisions.Request != null);
        player = match.Board.CurrentActivePlayer;
        other = match[0] == player ? match[1] : match[0];
        foreach (var each in match.Board.PlayersHolder.Players)
        {
            each.PlayerBehaviour!.Release();
            each.IncrementLaps();
        }
        return match;
    }

    public static CardData Card(CardType type) => new(type, 1, new CardViewData(), CardDeckType.Classic);

    public int Seed { get; }
    public TestRoom Room { get; }
    public MapConfig Map { get; set; } = TestMaps.Classic();
    public RulesConfig Rules { get; } = TestMaps.Rules();
    public CardsConfig Cards { get; } = new();

    public BoardManagerBase Board { get; private set; } = null!;
    public HeadlessView View { get; private set; } = null!;
    public LocalDecisions Decisions { get; private set; } = null!;
    public TestGame Game => _game;

    /// <summary>A player by his seat.</summary>
    public Player this[int seat] => Board.PlayersHolder.Players[seat];

    /// <summary>Makes the board; listen to its events now.</summary>
    public TestMatch Build()
    {
        _game.Do(() =>
        {
            Decisions = new LocalDecisions(Seed);
            var content = new MatchContent(Map, Rules, Cards, new CardsCatalog(), new PricesConfig(), TestMaps.Times(_game.World));
            Board = new BoardManager(_game.Context, Room, content, Seed, Decisions);
            View = new HeadlessView(_game.Context, Board.Events);
            Board.Events.PlayerCreated += player => player.PlayerBehaviour = new PlayerBehaviour(player, Board, View, Decisions, null);
        });
        return this;
    }

    public TestMatch Start()
    {
        if (Board == null)
            Build();
        _game.Do(() => Board!.Initialize());
        return this;
    }

    /// <summary>Lets the match run until something is so; fails when it never is.</summary>
    public void RunUntil(Func<bool> condition, double seconds = 3600)
    {
        for (double time = 0; !condition(); time += .1)
        {
            Assert.True(time < seconds, "The match stands still. Its last lines:\n" + string.Join('\n', _game.Lines.TakeLast(15)));
            _game.Step();
        }
    }

    public void Do(Action action) => _game.Do(action);

    /// <summary>Lets the active player draw a card.</summary>
    public void PlayCard(CardType type) => new CardPlay(Board, Card(type)).Execute();

    public void Dispose() => _game.Dispose();
}
