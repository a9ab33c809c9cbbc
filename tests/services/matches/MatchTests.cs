using System.Text.Json;
using System.Text.Json.Nodes;

namespace Mercavia.Services.Tests;

/// <summary>Matches for chips, as the backend sees them. The test is who plays and who wins.</summary>
public sealed class MatchTests : IMatches, IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("mercavia-").FullName;
    BackendService _backend;
    NotedMatch? _match;
    MatchResult? _result;

    public MatchTests() => _backend = Open();

    NotedMatch? IMatches.Find(string playerId) => _match?.Players.Contains(playerId) == true ? _match : null;

    MatchResult? IMatches.Judge(string id, string playerId) => id == _match?.Id ? _result : null;

    [Fact]
    public void Stakes_are_taken_once_and_paid_once_to_who_has_won()
    {
        Player[] players = [new(this), new(this), new(this), new(this)];
        foreach (var player in players)
            player.Bet(300);
        Note(300, players);
        foreach (var player in players[..2])
            Assert.Null(player.Call("startGameV2").Error);
        Assert.All(players, player => Assert.Equal(4700, player.Chips));
        Assert.Equal("The match hasn't ended", players[3].Call("finishGameV2", new { winnerPlayerId = "4" }).Error);

        _result = End("Line", players, winners: 1);
        foreach (var player in players)
        {
            var reply = player.Call("finishGameV2").Result!;
            Assert.Equal("Line", (string?)reply["winFeedbackType"]);
            Assert.Equal([900, 0, 0, 0], reply["players"]!.AsArray().Select(line => (int)line!["reward"]!));
        }
        // A later match of the same players is another one.
        _result = End("Line", players, winners: 4);
        Assert.Equal([5900, 4700, 4700, 4700], players.Select(player => player.Chips));
    }

    [Fact]
    public void Nobody_pays_unless_all_have_set_the_bet_aside()
    {
        Player[] players = [new(this), new(this)];
        players[0].Bet(300);
        players[1].Bet(200);
        Note(300, players);
        Assert.Equal("A player has set no such bet aside", players[0].Call("startGameV2").Error);
        Assert.Equal("The player is in no match", new Player(this).Call("startGameV2").Error);
        players[1].Bet(300);
        Assert.Null(players[0].Call("startGameV2").Error);
        Assert.Equal([4700, 4700], players.Select(player => player.Chips));
    }

    [Fact]
    public void Of_a_match_that_was_broken_off_those_who_stayed_get_their_stakes_back()
    {
        Player[] players = [new(this), new(this), new(this)];
        foreach (var player in players)
            player.Bet(300);
        Note(300, players);
        players[0].Call("startGameV2");
        var broken = End(null, players, winners: 0);
        broken = broken with { Players = [broken.Players[0] with { HasLeft = true }, .. broken.Players.Skip(1)] };
        for (int i = 0; i < 2; i++)
            _backend.CloseMatch(_match!.Id, () => broken);
        Assert.Equal([4700, 5000, 5000], players.Select(player => player.Chips));
    }

    [Fact]
    public void A_match_that_ended_with_its_server_costs_nobody_anything()
    {
        Player[] players = [new(this), new(this)];
        foreach (var player in players)
            player.Bet(300);
        Note(300, players);
        players[0].Call("startGameV2");
        _backend.Dispose();
        _backend = Open();
        for (int i = 0; i < 2; i++)
            _backend.CloseAllMatches();
        Assert.Equal([5000, 5000], players.Select(player => player.Chips));
        Assert.Equal("None", (string?)players[0].Call("finishGameV2").Result!["winFeedbackType"]);
    }

    void Note(int stake, Player[] players) =>
        _match = new NotedMatch($"{Guid.NewGuid()}", "room", [.. players.Select(player => player.Id)], stake);

    static MatchResult End(string? type, Player[] players, int winners) =>
        new(type, [.. players.Select((player, i) => new MatchPlayer(player.Id, $"{i + 1}", i < winners, false, false, 100, 0))]);

    BackendService Open() => new(Path.Combine(_folder, "backend.db"), matches: this);

    public void Dispose()
    {
        _backend.Dispose();
        Directory.Delete(_folder, true);
    }

    sealed class Player
    {
        readonly MatchTests _test;
        readonly string _ticket;
        readonly string _sessionKey = "";

        public Player(MatchTests test)
        {
            _test = test;
            var signedIn = Ask("SignInWithCustomId", new { CustomId = $"{Guid.NewGuid()}", CreateAccount = true });
            (_ticket, Id) = ((string)signedIn["Ticket"]!, (string)signedIn["PlayerId"]!);
            _sessionKey = (string)Call("login").Result!["sessionKey"]!;
            Call("processLogin");
        }

        public string Id { get; }

        public int Chips => (int)Ask("GetInventory", new { })["Balances"]!["ch"]!;

        public void Bet(int amount) => Assert.Null(Call("readyToStartV3", new { bet = new { currency = "ch", amount } }).Error);

        public (string? Error, JsonNode? Result) Call(string function, object? argument = null)
        {
            var envelope = JsonSerializer.Serialize(new { sessionKey = _sessionKey, requestData = argument });
            var reply = JsonNode.Parse((string)Ask("RunFunction", new { Name = function, Argument = envelope })["Result"]!)!;
            return ((string?)reply["error"], (string?)reply["resultJSON"] is { } json ? JsonNode.Parse(json) : null);
        }

        JsonNode Ask(string operation, object request) =>
            JsonNode.Parse(_test._backend.Handle(operation, _ticket, JsonSerializer.Serialize(request)))!["Value"]!;
    }
}
